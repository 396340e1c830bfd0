/*
 * Throws out small pictures and lets them fly, turn and fade. Play starts a run with a burst;
 * Frame then moves the particles, removes the expired, adds new ones by rate and reports once the
 * run is over and the last has gone. With `local`, places are kept in the object's space,
 * otherwise in the world's. Emit, WorldBounds and Draw each read that flag, so switching it in
 * flight misplaces the particles.
 */
#include "engine/app/time.h"
#include "engine/base/random.h"
#include "engine/render/draw.h"
#include "engine/render/shapes.h"
#include "engine/scene/registry.h"

COMPONENT(Particles, Look) {
  FIELDS(image, playOnStart, loop, duration, rate, burst, boxSize, radius);
  FIELDS(life, speed, size, gravity, spin, spread, direction, shrink, fade, local);
  METHODS(Play, Stop);
}

void Particles::Enabled() {
  if (playOnStart) Play();
}

void Particles::Play() {
  m_emitting = true;
  m_time = m_due = 0;
  Emit(burst);
}

// What already flies lives on, and Frame raises stoppedEvent after the last one.
void Particles::Stop() { m_emitting = false; }

// Leaves nothing busy, so the next Frame raises no stoppedEvent.
void Particles::Clear() {
  m_flying.clear();
  m_emitting = false;
}

void Particles::Emit(int count) {
  // Local particles get the object's scale and turn when drawn, so applying them here would count
  // them twice.
  Vec2 scale = local ? Vec2(1, 1) : object->Scale();
  float turn = local ? 0 : object->Rotation();
  for (int i = 0; i < count; ++i) {
    Vec2 place = boxSize * Vec2(Random::Between(-0.5f, 0.5f), Random::Between(-0.5f, 0.5f));
    // The root spreads the places evenly over the disc; without it they would crowd at the centre.
    // A random 0.25 lands at half the radius.
    place += FromAngle(Random::Between(0.0f, 360.0f)) * (radius * std::sqrt(Random::Between(0.0f, 1.0f)));
    // `spread` is the full opening: 30 means up to 15 degrees to either side.
    float angle = direction + Random::Between(-0.5f, 0.5f) * spread;
    m_flying.push_back({local ? place : object->ToWorld(place),
                        Rotated(FromAngle(angle) * scale, turn) * (speed * Random::Between(0.7f, 1.0f)),
                        spin != 0 ? Random::Between(0.0f, 360.0f) : 0, spin * Random::Between(-1.0f, 1.0f),
                        size * std::abs(scale.y) * Random::Between(0.7f, 1.0f), life * Random::Between(0.7f, 1.0f)});
  }
}

void Particles::Frame() {
  // Taken before anything changes, so the event comes only in the frame in which the run ends.
  bool wasBusy = m_emitting || !m_flying.empty();
  float dt = Time::Delta();
  for (Particle& each : m_flying) {
    each.age += dt;
    each.velocity.y -= gravity * dt;
    each.place += each.velocity * dt;
    each.angle += each.spin * dt;
  }
  // Keeps age below life for what Draw sees. New particles come after this and first move in the
  // next frame.
  std::erase_if(m_flying, [](const Particle& each) { return each.age >= each.life; });
  if (m_emitting) {
    m_time += dt;
    m_due += rate * dt;
    Emit(static_cast<int>(m_due));
    // The fraction carries over: rate 50 at 0.025 seconds makes 1.25 due, so one is emitted and
    // 0.25 stays.
    m_due -= std::floor(m_due);
    if (!loop && m_time >= duration) Stop();
  }
  if (wasBusy && !m_emitting && m_flying.empty()) stoppedEvent();
}

Bounds Particles::WorldBounds() const {
  Affine space = local ? Affine::Of(object) : Affine();
  // The object's own position keeps the list from being empty when nothing flies.
  std::vector<Vec2> places{object->Position()};
  for (const Particle& each : m_flying) places.push_back(space(each.place));
  Bounds box = Bounds::Around(places);
  return {box.center, box.half + Vec2(size, size) * std::abs(object->Scale().y)};
}

void Particles::Draw(const Painter& own) {
  Painter painter = local ? own : own.InWorld();
  for (const Particle& each : m_flying) {
    float left = 1 - each.age / each.life, half = each.size / 2 * (shrink ? left : 1);
    // Fully opaque until a third of the life is left, then fading evenly to nothing.
    Color shade = Color().WithAlpha(fade ? std::min(1.0f, left * 3) : 1);
    if (each.angle == 0)
      painter.Picture(image.Get(), {each.place, {half, half}}, shade);
    else
      painter.At(Affine::Pose(each.place, each.angle)).Picture(image.Get(), {{}, {half, half}}, shade);
  }
}
