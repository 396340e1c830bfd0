/*
 * Adds two reactions to the crab's fall: the button moves when it recovers from the hit, and bombs
 * fly once it has landed. IThrow creates a bomb, Frame keeps it at the claw, and the clip's event
 * calls Throw, which lets go by clearing m_bomb.
 */
#include "enemies/bosses/object_boss_crab_new.h"

#include "objects/hazards/shooters/object_bullet_bomb.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectBossCrabNew, CrabBoss) {
  FIELDS(m_bulletSpeed, m_spawnPressRange, m_spawnPressRangeOffset, m_press, m_bullet, m_smoke);
}

namespace {
constexpr float kPressHidden = 2;

// What it still holds when something interrupts it is gone.
struct HeldBomb {
  // It refers to the member itself, so after Throw has cleared that, a bomb in flight is spared.
  explicit HeldBomb(Ref<Object>& bomb) : bomb(bomb) {}
  HeldBomb(const HeldBomb&) = delete;
  ~HeldBomb() {
    if (bomb) Destroy(bomb);
  }
  Ref<Object>& bomb;
};
}  // namespace

void ObjectBossCrabNew::Init() {
  CrabBoss::Init();
  m_startPos = object->Position();
}

// --- The button ---

void ObjectBossCrabNew::Recovered() {
  if (m_press) m_pressMove.Run(this, IUpdatePressPosition());
}

Task ObjectBossCrabNew::IUpdatePressPosition() {
  Puff();
  m_press->SetActive(false);
  co_await Seconds(kPressHidden);
  if (!m_press) co_return;  // the level took it away for the chase
  // With a start at 10, an offset of 2 and a range of 5, the button lands between 9.5 and 14.5.
  float middle = m_startPos.x + m_spawnPressRangeOffset, half = m_spawnPressRange / 2;
  m_press->SetPosition(Vec2{Random::Between(middle - half, middle + half), m_startPos.y});
  m_press->SetActive(true);
  Puff();
}

void ObjectBossCrabNew::Puff() { Instantiate(m_smoke.Shared(), m_press->Position(), object->Parent()); }

// --- The bombs ---

Task ObjectBossCrabNew::ILanded() {
  if (currentHp() == 1 && !m_keyCutscene.empty()) {
    co_await CrabBoss::ILanded();
    co_return;
  }
  // IThrow turns it towards the ball and so overwrites m_isRight, which must be restored for the
  // walk.
  bool onward = m_isRight;
  co_await IThrow("cutscreen_boom_R", "bone14");
  co_await IThrow("cutscreen_boom_L", "bone");
  TurnTo(onward);
  spine->Play("walk", true);
}

Task ObjectBossCrabNew::IThrow(std::string clip, std::string claw) {
  // The aim is taken as the clip starts, so a ball that moves on can escape the bomb.
  m_bombDestination = BallPosition();
  TurnTo(object->Position().x < m_bombDestination.x);
  m_claw = claw;
  m_bomb = Instantiate(m_bullet.Shared(), Vec3(m_box->WorldBounds().center), object->Parent());
  HeldBomb held(m_bomb);
  co_await spine->Play(clip, false).OnEvent([this](std::string_view) { Throw(); });
}

void ObjectBossCrabNew::Frame() {
  if (m_bomb) m_bomb->SetPosition(spine->BonePosition(m_claw));
}

void ObjectBossCrabNew::Throw() {
  // A further event in the same clip finds no bomb left.
  if (!m_bomb) return;
  Vec2 place = m_bomb->Position();
  auto* body = m_bomb->Get<Body>();
  body->SetType(BodyType::Dynamic);
  body->SetVelocity(ThrowWithSpeed(place, m_bombDestination, m_bulletSpeed, -Gravity().y));
  m_bomb->Get<ObjectBulletBomb>()->Init(place.x > BallPosition().x ? 1 : -1);
  m_bomb = nullptr;
}

Vec2 ObjectBossCrabNew::BallPosition() const { return m_playerMovement->object->Position(); }
