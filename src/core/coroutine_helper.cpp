/*
 * Gives each task a new helper component on one shared host object, which is made when there is
 * none.
 */
#include "core/coroutine_helper.h"

COMPONENT(CoroutineHelper, Component) {}

namespace {
Ref<Object> m_go;
}

CoroutineHelper* CoroutineHelper::NewCoroutine(Task routine, Object* parent) {
  // The parent counts only when the host is made; later calls reuse the host wherever it stands.
  if (!m_go) {
    m_go = NewObject("corountine", parent);
    if (!parent) KeepAcrossScenes(m_go);
  }
  auto* helper = m_go->Add<CoroutineHelper>();
  helper->StartTimer(std::move(routine));
  return helper;
}

void CoroutineHelper::Stop() {
  StopTasks();
  Destroy(object);
}
