/*
 * Moves every listed tween along a clock of its own, on which times below zero are the delay and 0
 * to End() is the run over all loops. TweenModule::Advance hands each tween its frame time,
 * TweenState::Advance turns that into a new time, and GoTo turns the time into an eased share for
 * the Motion and calls the hooks. The handles share that state: most of their methods just set
 * fields that the next pass reads, while Complete and Seek go through GoTo at once. A tween marked
 * dead stays in the list until the end of a pass, so callbacks may kill tweens while the list is
 * being walked.
 */
#include "engine/app/modules.h"
#include "engine/app/tween_state.h"
#include "engine/base/log.h"

namespace {

// In order of creation.
std::vector<std::shared_ptr<TweenState>> s_tweens;

// A run ends a little early rather than a frame late through rounding.

void AdvanceGuarded(TweenState& tween) {
  // Setters and callbacks run inside Advance, so an exception from one of them ends this tween
  // alone and the pass goes on with the next.
  try {
    tween.Advance(tween.realTime ? Time::RealDelta() : Time::Delta());
  } catch (const std::exception& e) {
    LogError("A tween failed: {}", e.what());
    tween.dead = true;
  }
}

}  // namespace

// Nothing begins here: the start value is read in the first GoTo, so options chained onto the
// returned handle still count. The list shares ownership, so a tween runs on when its handle is
// dropped.
Tween TweenState::Add(Tracked* target, float seconds, std::unique_ptr<Motion> motion) {
  auto state = std::make_shared<TweenState>();
  state->target = target;
  state->length = std::max(seconds, 0.0f);
  state->motion = std::move(motion);
  s_tweens.push_back(state);
  return Tween(state);
}

double TweenState::End() const {
  // Tested before the loops, so that an endless tween without length ends at 0 and not at
  // infinity.
  if (length == 0) return 0;
  return loops == kEndless ? std::numeric_limits<double>::infinity() : double(length) * loops;
}

void TweenState::Advance(float seconds) {
  if (!target) dead = true;
  // Held time or a speed of 0 gives no step at all: the tween does not begin and OnStep is not
  // called.
  if (dead || paused || resting || seconds * speed == 0) return;
  GoTo(time + (backwards ? -1.0 : 1.0) * seconds * speed);
  if (resting && !kept) dead = true;
}

// The moment between two loops belongs to the one before: the end of a run is always seen.
float TweenState::Share() {
  double runs = length > 0 ? time / length : loops;
  run = int(runs);
  double part = runs - run;
  // With a length of 0.5 and a time of 1.0, runs is 2 and part 0, which becomes run 1 with part 1.
  // Yoyo then turns part into 0, as its second loop ends at the start. At time 0 run is 0 and the
  // start stays the start.
  if (part < 1e-6 && run > 0) {
    --run;
    part = 1;
  }
  if (loop == Loop::Yoyo && run % 2 == 1) part = 1 - part;
  float eased = curve.keys.empty() ? Eased(ease, float(part)) : curve.At(float(part));
  // Halfway in eased value through the third loop this gives 2.5, so a Motion must cope with
  // shares above 1.
  return loop == Loop::Incremental ? eased + run : eased;
}

void TweenState::GoTo(double newTime) {
  bool forwards = newTime >= time;
  time = newTime;
  // Still in the delay. Once begun, a time below 0 is clamped instead, so playing backwards never
  // enters the delay again.
  if (time < 0 && !begun) return;
  time = std::clamp(time, 0.0, End());
  if (End() - time < kTimeRounding) time = End();

  // Begin must run just once, as a relative motion adds the start value to its target there.
  if (!begun) {
    begun = true;
    motion->Begin(relative);
    Call(onStart);
  }
  motion->Apply(Share());
  Call(onStep);

  // Only the arrival at an end calls a hook; a tween that was resting already stays quiet. Staying
  // at the same time counts as forwards.
  bool wasResting = std::exchange(resting, forwards ? time == End() : time == 0);
  if (!resting || wasResting) return;
  auto call = forwards ? onComplete : onRewound;  // a copy: it may set another one in its own place
  Call(call);
}

// --- The handle. One that was never set does nothing. ---

Tween& Tween::Ease(::Ease ease) {
  if (m_state) m_state->ease = ease;
  return *this;
}
Tween& Tween::Ease(Curve curve) {
  if (m_state) m_state->curve = std::move(curve);
  return *this;
}
Tween& Tween::Delay(float seconds) {
  // The delay is negative time: 0.2 starts the clock at -0.2. Speed scales it like the run itself.
  if (m_state && !m_state->begun) m_state->time = -std::max(seconds, 0.0f);
  return *this;
}
Tween& Tween::Loops(int count, Loop loop) {
  if (!m_state) return *this;
  m_state->loops = count == kEndless ? kEndless : std::max(count, 1);
  m_state->loop = loop;
  return *this;
}
Tween& Tween::RealTime(bool on) {
  if (m_state) m_state->realTime = on;
  return *this;
}
Tween& Tween::Speed(float factor) {
  if (m_state) m_state->speed = std::max(factor, 0.0f);
  return *this;
}
Tween& Tween::Relative() {
  if (m_state) m_state->relative = true;
  return *this;
}
Tween& Tween::Kept() {
  if (m_state) m_state->kept = true;
  return *this;
}
Tween& Tween::OnStart(std::function<void()> call) {
  if (m_state) m_state->onStart = std::move(call);
  return *this;
}
Tween& Tween::OnStep(std::function<void()> call) {
  if (m_state) m_state->onStep = std::move(call);
  return *this;
}
Tween& Tween::OnComplete(std::function<void()> call) {
  if (m_state) m_state->onComplete = std::move(call);
  return *this;
}
Tween& Tween::OnRewound(std::function<void()> call) {
  if (m_state) m_state->onRewound = std::move(call);
  return *this;
}

bool Tween::Running() const { return m_state && !m_state->dead && !m_state->resting && m_state->target; }
float Tween::Length() const { return m_state ? m_state->length : 0; }

void Tween::Kill() {
  if (m_state) m_state->dead = true;
}

void Tween::Complete() {
  if (!Running()) return;
  // During the delay the jump still begins the motion, so OnStart comes before OnComplete.
  auto state = m_state;  // the callback may replace this handle
  bool endless = state->loops == kEndless;
  if (!endless) {
    state->backwards = false;
    state->GoTo(state->End());
  }
  if (endless || !state->kept) state->dead = true;
}

void Tween::Pause() {
  if (m_state) m_state->paused = true;
}
void Tween::Resume() {
  if (m_state) m_state->paused = false;
}

void Tween::PlayForwards() {
  if (!m_state) return;
  m_state->paused = m_state->backwards = false;
  // Without the test of begun, a new tween of length 0 would rest at once and never apply its
  // value.
  m_state->resting = m_state->begun && m_state->time == m_state->End();
}
void Tween::PlayBackwards() {
  if (!m_state) return;
  m_state->paused = false;
  m_state->backwards = true;
  m_state->resting = m_state->time <= 0;
}
void Tween::Flip() {
  if (m_state) m_state->backwards ? PlayForwards() : PlayBackwards();
}

void Tween::Seek(float seconds) {
  if (!m_state || m_state->dead || !m_state->target) return;
  double time = seconds;
  if (float length = m_state->length; length > 0) {
    // In single precision throughout: levels place their platforms by what the rounding of a far time gives.
    float runs = std::floor(seconds / length);
    time = double(runs) * length + std::fmod(seconds, length);
  }
  // The former value is put back, not false, so a Seek made while callbacks are already silent
  // leaves them so.
  bool wasSilent = std::exchange(m_state->silent, true);
  m_state->GoTo(std::max(time, 0.0));
  m_state->silent = wasSilent;
}

void KillTweens(const Tracked* target) {
  for (auto& tween : s_tweens)
    if (tween->target == target) tween->dead = true;
}

namespace TweenModule {
void Reset() { s_tweens.clear(); }

void Advance() {
  // Callbacks may add tweens and make the vector grow, hence an index and a count taken
  // beforehand: new ones wait for the next pass. Those in a sequence are skipped here and then
  // dropped from the list.
  for (std::size_t i = 0, count = s_tweens.size(); i < count; ++i)
    if (!s_tweens[i]->inSequence) AdvanceGuarded(*s_tweens[i]);
  std::erase_if(s_tweens, [](const auto& tween) { return tween->dead || tween->inSequence; });
}
}  // namespace TweenModule
