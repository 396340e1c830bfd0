/*
 * Hides the listed objects at creation and brings them in the first time m_key is raised with a
 * true state. They come all in one go or through a task that waits between them. BringIn does the
 * same for both ways: it activates an object, then lets it hop or grow to its own size.
 */
#include "objects/flow/switches/object_activation.h"

#include "core/game_controller.h"

COMPONENT(ObjectActivation, Component) {
  FIELDS(m_key, m_activationType, m_childAppearance, m_objects, m_ease, m_delaySpawnTime, m_childAppearanceTime,
         m_childJumpHeight);
}

namespace {
constexpr float kUnseen = 0.01f;  // as good as 0, but what measures itself at its start still finds its form
}

void ObjectActivation::Created() {
  if (m_objects.empty()) return;
  for (const auto& child : m_objects)
    if (child) child->SetActive(false);
  GameController::triggerEvent.Listen(this, &ObjectActivation::OnTrigger);
}

void ObjectActivation::OnTrigger(std::string key, bool state, Object*) {
  // The exchange stands last on purpose: a foreign key or an off state returns before it, so only
  // a real match uses up the single run.
  if (key != m_key || !state || std::exchange(m_actived, true)) return;
  if (m_activationType == ActivationType::Continuous)
    Run(ActiveChild(m_delaySpawnTime), Until::Destroyed);
  else
    ActiveChildImmediate();
}

void ObjectActivation::ActiveChildImmediate() {
  for (const auto& child : m_objects) BringIn(child);
}

Task ObjectActivation::ActiveChild(float delaySpawnTime) {
  // The first object comes at once; with a delay of 0.05 s the third follows after about 0.1 s. An
  // empty entry shows nothing but still takes its wait.
  for (std::size_t i = 0; i < m_objects.size(); ++i) {
    BringIn(m_objects[i]);
    co_await Seconds(delaySpawnTime);
  }
}

void ObjectActivation::BringIn(Object* child) {
  if (!child) return;
  child->SetActive(true);
  if (m_childAppearance == ChildAppearance::MoveUp) {
    // The target is the object's own position, so it hops on the spot and lands where the level
    // placed it.
    JumpTo(child, child->Position(), m_childJumpHeight, 1, m_childAppearanceTime).Ease(m_ease);
    return;
  }
  // Must be read before the shrinking, as it is the goal of the tween: a scale of 2 drops to 0.02
  // and grows back to 2.
  Vec2 scale = child->LocalScale();
  child->SetLocalScale(scale * kUnseen);
  ScaleTo(child, scale, m_childAppearanceTime).Ease(m_ease);
}
