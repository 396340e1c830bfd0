/*
 * Pushes, mirrors and probes enemies through free functions that keep no state between calls.
 * PushAway and KnockAway act on a body's physics, while Face works on an object's scale. The
 * ground checks cast from the collider's world bounds: Landed widens the layers and hands over to
 * OnGround, and WalkProbe sends single rays.
 */
#include "enemies/enemy_moves.h"

#include "enemies/object_base.h"
#include "play/hero/hero_view.h"

namespace {
constexpr float kGroundReach = 0.1f;  // below its feet
constexpr float kGroundInset = 0.05f;
constexpr float kStill = 0.5f;
}  // namespace

// What brought it here is gone first: a fast fall bounces as high as a slow one.
void PushAway(Body* body, Vec2 from, float force) {
  Vec2 away = (body->Position() - from).Normalized();
  // Takes away just the speed against the push: velocity (3, -10) with away (0, 1) has a dot of
  // -10 and becomes (3, 0). A body already moving away has a positive dot, so min gives 0 and it
  // keeps its speed.
  body->SetVelocity(body->Velocity() - away * std::min(Dot(body->Velocity(), away), 0.0f));
  body->AddForce(away * force);
}

void KnockAway(Body* enemy, Vec2 from, float force) {
  enemy->AddForce(Vec2{Sign(enemy->Position().x - from.x), 1}.Normalized() * force);
}

void Face(Object* enemy, Vec2 baseScale, int direction) {
  enemy->SetLocalScale({baseScale.x * static_cast<float>(direction), baseScale.y});
}

void Face(Object* enemy, int direction) {
  // abs drops an earlier mirroring; a scale of -2 would otherwise turn right into left.
  Vec2 scale = enemy->LocalScale();
  Face(enemy, {std::abs(scale.x), scale.y}, direction);
}

int DrawAnother(int last, int count) {
  bool amongThem = last >= 0 && last < count && count > 1;
  // Draws from one value fewer, then steps over last: with count 4 and last 1, 0 stays 0 while 1
  // and 2 become 2 and 3. The bound stays at 1 even for count 0.
  int drawn = Random::Between(0, std::max(amongThem ? count - 1 : count, 1));
  return amongThem && drawn >= last ? drawn + 1 : drawn;
}

HeroView* HeroOf(const Collider* touching) { return touching ? touching->Get<HeroView>() : FindFirst<HeroView>(); }

float PushedBallWidth(const Body* enemy, const Component* ball) {
  auto* collider = ball->Get<Collider>();
  return enemy->Touches(collider) ? 2 * collider->WorldBounds().half.x : 0;
}

void HangLamp(Object* lamp, Object* holder, const TemplateAsset& smoke) {
  lamp->SetParent(holder, Keep::Local);
  lamp->SetLocalPosition(Vec2{});
  lamp->SetActive(true);
  if (smoke) Instantiate(smoke.Shared(), holder->Position(), holder->Parent());
}

bool OnGround(const BoxCollider& walker, LayerMask ground) {
  Bounds box = walker.WorldBounds();
  // Narrower than the walker, so that a wall at its side doesn't pass for ground: a half width of
  // 0.5 gives a strip 0.9 wide.
  Vec2 half = box.half - Vec2{kGroundInset, kGroundInset};
  Vec2 feet = box.center - Vec2{0, half.y};
  return BoxCast(feet, {2 * half.x, kGroundInset}, 0, {0, -1}, kGroundReach, {ground, false}).has_value();
}

bool Landed(const Body& body, const BoxCollider& box, LayerMask ground) {
  // ground is a copy, so the added layer counts for this call alone.
  if (std::abs(body.Velocity().y) < kStill) ground.bits |= Layers({"player"}).bits;
  return OnGround(box, ground);
}

void ExpectHealthBar(const ObjectBase& enemy) {
  if (!enemy.healthProgress) LogError("{}: nothing can beat it without a health bar", enemy.object->name);
}

bool WalkProbe::Wall(int direction) const {
  CastsSkipStart notItself;
  Vec2 ahead{static_cast<float>(direction), 0};
  LayerMask walls{ground.bits | Layers({"monster"}).bits};  // two that meet turn around
  return Raycast(walker.center, ahead, walker.half.x + margin, {walls, false}).has_value();
}

bool WalkProbe::Edge(int direction) const {
  Vec2 side = walker.center + Vec2{walker.half.x * static_cast<float>(direction), 0};
  return !Raycast(side, {0, -1}, walker.half.y + margin, {ground, false});
}
