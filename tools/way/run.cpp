/*
 * Plays moves in the real game and tells how it stands after them. Run feeds the keys that change,
 * steps the app frame by frame and gathers a Moment after each frame. RunWatch hears the game's
 * events in between and keeps them as flags, since an event is gone by the time that Look asks.
 */
#include "run.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "play/hero/ball_holder.h"

COMPONENT(RunWatch, Component) {}

namespace {
constexpr float kNear = 1;  // to a point that was to be passed
}

void RunWatch::Created() {
  GameController::finishEvent.Listen(this, [this](Vec2, Vec2) { m_atDoor = true; });
  GameController::ballHurtEvent.Listen(this, [this](bool isDead) {
    ++m_hurts;
    // A later hurt that isn't deadly must not undo a death; only loading a saved point does.
    m_dead |= isDead;
  });
  GameController::loadSavePointEvent.Listen(this, [this](std::optional<Vec2>) { m_dead = false; });
  GameController::teleportEvent.Listen(this, [this](Vec3) { m_inPortal = true; });
  GameController::maskTeleClosedEvent.Listen(this, [this](Vec3) { m_inPortal = false; });
  GameController::activeInputEvent.Listen(this, [this](bool active) { m_inScene = !active; });
  GameController::bossAppearEvent.Listen(this, [this] { m_atBoss = true; });
  GameController::triggerEvent.Listen(this, [this](std::string key, bool state, Object*) {
    if (state)
      m_opened.insert(key);
    else
      m_opened.erase(key);
  });
  for (Object* box : FindAllTagged("object-box")) m_boxes.push_back(box);
  for (auto* key : FindAll<ObjectKey>()) m_keys.push_back({key, key->object->Position()});
}

// A key counts as opened once it is gone or lies more than 1 from where it was at first.
void RunWatch::Look() {
  for (std::size_t i = 0; i < m_keys.size(); ++i)
    if (!m_keys[i].first || Distance(m_keys[i].first->object->Position(), m_keys[i].second) > kNear)
      m_opened.insert(fmt::format("key {}", i));
}

// Makes a number of what is opened and of where the boxes stand, in a grid of 2 so that small
// pushes mostly don't matter. A box at 10, 4 adds 5002, and so does one at 10.6, 4.
unsigned RunWatch::Which() const {
  constexpr float kMoved = 2;
  unsigned which = 0;
  auto add = [&which](std::size_t value) { which = which * 31 + static_cast<unsigned>(value); };
  for (auto& key : m_opened) add(std::hash<std::string>()(key));
  for (auto& box : m_boxes)
    if (box) add(std::lround(box->Position().x / kMoved) * 1000 + std::lround(box->Position().y / kMoved));
  return which;
}

RunWatch* WatchRun() { return NewObject("watch")->Add<RunWatch>(); }

Run::Run(App& app, std::vector<Goal> goals)
    : m_app(app), m_goals(std::move(goals)), m_ball(FindTagged("Player")), m_watch(WatchRun()) {
  Look();
}

Moment Run::Play(Move move) {
  for (auto& change : ChangesBetween(m_held, move)) Input::FeedKey(change.key, change.down);
  m_held = move;
  for (int frame = 0; frame < move.frames; ++frame) {
    m_app.Step(kFrame, false);
    // In each frame, or a point passed in the middle of a move would be missed.
    Look();
  }
  return m_now;
}

// Points count in their order, stars whenever they are taken.
void Run::Look() {
  if (!m_ball || !m_watch) {
    m_now.dead = true;
    return;
  }
  Vec2 place = m_ball->Position();
  if (auto* body = m_ball->Get<Body>()) m_now.velocity = body->Velocity();
  m_now.place = place;
  m_now.hurts = m_watch->m_hurts;
  m_now.dead = m_watch->m_dead;
  m_now.arrived = m_watch->m_atDoor || m_watch->m_atBoss;
  m_now.saved = MainModel::gameInfo->savePoint.has_value();
  m_now.held = m_watch->m_inPortal || m_watch->m_inScene;
  m_now.view = View::Current().Box();
  if (auto* movement = m_ball->Get<BallMovement>()) {
    m_now.grounded = movement->isGrounded();
    m_now.carried = BallHolder::Holds(movement);
  }
  m_watch->Look();
  m_now.opened = std::ssize(m_watch->m_opened);
  m_now.which = m_watch->Which();
  bool inOrder = true;
  for (std::size_t i = 0; i < m_goals.size(); ++i) {
    unsigned bit = 1u << i;
    auto& goal = m_goals[i];
    bool last = i + 1 == m_goals.size();
    // A star counts once its object is gone, a last goal that is no star at the door, and another
    // point only if each point before it is reached. Passing the second before the first sets no
    // bit.
    bool here = goal.isStar ? !goal.star : last ? m_watch->m_atDoor : inOrder && Distance(place, goal.place) < kNear;
    if (here) m_now.reached |= bit;
    if (!goal.isStar && !(m_now.reached & bit)) inOrder = false;
  }
}
