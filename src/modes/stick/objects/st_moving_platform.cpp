#include "modes/stick/objects/st_moving_platform.h"

COMPONENT(STMovingPlatform, PathPlatform) {
  FIELDS(autoPlay);
  METHODS(StopMove, ResumeMove, RestartMove);
}

namespace {
// Endless ways begin at this many runs, at a place in their cycle that the rounding of so late a time gives.
constexpr float kFirstRun = 1000001;
}  // namespace

void STMovingPlatform::Created() {
  PathPlatform::Created();
  m_start = object->Position();
  if (platformType == MovingPlatformType::Loop) m_worldNode.push_back(m_worldNode.front());
  waitTimes.resize(std::max(waitTimes.size(), m_worldNode.size() - 1));
}

// From its first place: the way begins wherever the platform stands.
void STMovingPlatform::RestartMove() {
  m_sequence.Kill();
  object->SetPosition(m_start);
  BuildSequence();
}

void STMovingPlatform::BuildSequence() {
  if (localNodes.size() < 2 || speed <= 0) return;
  Sequence way(object);
  for (std::size_t i = 0; i + 1 < m_worldNode.size(); ++i) {
    Vec2 from = m_worldNode[i], to = m_worldNode[i + 1];
    way.AppendWait(waitTimes[i]);
    way.Append(MoveTo(object, to, Distance(from, to) / (speed * kShareOfStep)).Ease(Ease::Linear));
  }
  bool loops = platformType == MovingPlatformType::Loop;
  if (!loops) way.AppendWait(waitTimes.back() / 2);  // the other half passes on the way back
  way.Kept();
  m_sequence = way;
  if (platformType != MovingPlatformType::Elevator) {
    m_sequence.Loops(kEndless, loops ? Loop::Restart : Loop::Yoyo);
    m_sequence.Seek(kFirstRun * m_sequence.Length());
  }
  if (!autoPlay) m_sequence.Pause();
}
