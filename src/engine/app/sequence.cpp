/*
 * Lets a sequence be a tween whose motion moves other tweens along a shared timeline. Insert,
 * which Append and Join go through, files a tween by its start and stretches the sequence to hold
 * it. During play, Apply turns the share into a time, and GoTo hands each affected part its own
 * local time, forwards or backwards from the cursor.
 */
#include "engine/app/tween_state.h"
#include "engine/base/log.h"
#include "engine/scene/object.h"

namespace {

struct Nothing : Motion {
  void Apply(float) override {}
};

// Takes its tweens along a timeline of its own.
struct SequenceMotion : Motion {
  struct Item {
    double start;
    std::shared_ptr<TweenState> tween;
    double End() const { return start + tween->End(); }
  };

  explicit SequenceMotion(TweenState& self) : self(self) {}

  void Apply(float share) override {
    // Here the share goes on growing from run to run: 2.25 in run 2 is 0.25 of the timeline.
    if (self.loop == Loop::Incremental) share -= self.run;
    if (self.run != run) FinishRun();
    GoTo(double(share) * self.length, self.silent);
  }

  // Plays the rest of the run that was left, so that nothing in it is skipped.
  void FinishRun() {
    bool on = self.run > run;
    bool turned = self.loop == Loop::Yoyo && run % 2 == 1;
    // Odd yoyo runs play backwards. Leaving run 0 for run 1 therefore ends at the full length, and
    // leaving run 1 for run 2 ends at 0.
    GoTo(on != turned ? self.length : 0, self.silent);
    // Other loops start again from the opposite end, so the parts are set back there silently.
    if (self.loop != Loop::Yoyo) GoTo(on ? 0 : self.length, true);
    run = self.run;
  }

  void GoTo(double time, bool silent) {
    if (time >= cursor) {
      for (auto& item : items)
        if (item.start <= time && !item.tween->resting) Move(item, time, silent);
    } else {
      // Goes from the latest start to the earliest, so where parts move the same thing, the
      // earlier one has the last word. Parts that end by the new time keep their end.
      for (auto item = items.rbegin(); item != items.rend(); ++item) {
        if (!item->tween->begun || item->start > cursor || item->End() <= time) continue;
        Move(*item, time, silent);
        // The forward pass leaves out resting parts, so this one must be woken to play again.
        item->tween->resting = false;
      }
    }
    cursor = time;
  }

  static void Move(Item& item, double time, bool silent) {
    TweenState& tween = *item.tween;
    if (tween.dead || !tween.target) return;
    tween.silent = silent;
    tween.GoTo(time - item.start);
  }

  TweenState& self;
  std::vector<Item> items;  // in order of their start
  double lastStart = 0;     // of the one appended last
  double cursor = 0;
  int run = 0;
};

SequenceMotion& MotionOf(const Sequence& sequence) {
  // The cast is unchecked and holds because the constructor gives a sequence this motion.
  return static_cast<SequenceMotion&>(*TweenState::Of(sequence)->motion);
}

}  // namespace

Sequence::Sequence(Object* owner) : Tween(TweenState::Add(owner, 0, nullptr)) {
  // The motion keeps a reference to its state, so the state has to exist first.
  m_state->motion = std::make_unique<SequenceMotion>(*m_state);
  m_state->ease = ::Ease::Linear;
}

Sequence& Sequence::Append(const Tween& tween) { return Insert(tween, Length()); }
Sequence& Sequence::Join(const Tween& tween) { return Insert(tween, MotionOf(*this).lastStart); }

Sequence& Sequence::Insert(const Tween& tween, double start) {
  auto part = TweenState::Of(tween);
  if (!part) return *this;
  if (part->loops == kEndless) {
    LogWarning("An endless tween in a sequence runs once");
    part->loops = 1;
  }
  part->inSequence = true;
  // A delay is stored as negative time: -0.5 moves the start by 0.5. lastStart leaves it out, so a
  // joined tween isn't delayed as well.
  double delay = -std::exchange(part->time, 0);

  auto& motion = MotionOf(*this);
  motion.lastStart = start;
  SequenceMotion::Item item{start + delay, part};
  m_state->length = std::max(m_state->length, float(item.End()));
  auto later = [](double time, const SequenceMotion::Item& other) { return time < other.start; };
  // Among equal starts the new part goes last, so they are played in the order of the calls.
  motion.items.insert(std::upper_bound(motion.items.begin(), motion.items.end(), item.start, later), item);
  return *this;
}

Sequence& Sequence::AppendWait(float seconds) {
  m_state->length += std::max(seconds, 0.0f);
  MotionOf(*this).lastStart = m_state->length;
  return *this;
}

Sequence& Sequence::AppendCall(std::function<void()> call) {
  auto owner = m_state->target.Get();
  return Append(TweenState::Add(owner, 0, std::make_unique<Nothing>()).OnComplete(std::move(call)));
}
