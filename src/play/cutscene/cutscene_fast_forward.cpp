#include "play/cutscene/cutscene_fast_forward.h"

#include "core/game_controller.h"
#include "core/main_model.h"

COMPONENT(CutsceneFastForward, Component) { FIELDS(m_condition, m_process, m_arrow); }

void CutsceneFastForward::Enabled() {
  m_skiped = false;
  LetGo();
}

void CutsceneFastForward::PointerDown() {
  if (m_skiping || m_skiped || MainModel::cutsceneEnding) return;
  m_skiping = true;
  m_arrow->object->SetActive(true);
  m_process->object->SetActive(true);
  m_tweener = FillTo(m_process, 1, m_condition).Ease(Ease::Linear).OnComplete([this] { Skip(); });
}

void CutsceneFastForward::LetGo() {
  m_tweener.Kill();
  m_skiping = false;
  m_process->fill = 0;
  m_arrow->object->SetActive(false);
  m_process->object->SetActive(false);
}

void CutsceneFastForward::Skip() {
  GameController::SkipCutscene();
  m_skiped = true;
  LetGo();
}
