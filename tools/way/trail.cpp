#include "trail.h"

namespace {

constexpr int kStepFrames = 6, kLookAhead = 20;  // steps
constexpr float kStepLength = 0.1f, kNear = 1.3f;

std::vector<Move> InSteps(std::vector<Move> way) {
  std::vector<Move> steps;
  while (!way.empty() && steps.size() < Players::kMostMoves) {
    int frames = std::min(way.front().frames, kStepFrames);
    steps.push_back(Cut(way, frames).front());
  }
  return steps;
}

}  // namespace

Trail::Trail(Players& players, std::vector<Move> way) : m_way(std::move(way)) {
  m_way.push_back({.frames = 60});  // it may roll on into the door
  Branch whole{0, Branch::kNowhere, InSteps(m_way), false};
  players.Play({&whole, 1});
  int frame = 0;
  for (std::size_t i = 0; i < whole.moments.size(); ++i) {
    auto& moment = whole.moments[i];
    frame += whole.moves[i].frames;
    bool rests = !m_steps.empty() && !moment.arrived && moment.opened == m_steps.back().moment.opened &&
                 Distance(moment.place, m_steps.back().moment.place) < kStepLength;
    if (!rests) m_steps.push_back({moment, frame, false});
    m_steps.back().enters |= whole.moves[i].enter;
    if (moment.arrived) break;
  }
}

int Trail::Follow(int step, const Moment& moment) const {
  int furthest = step;
  for (int i = step + 1; i <= std::min(End(), step + kLookAhead); ++i)
    if (At(i).opened <= moment.opened && Distance(At(i).place, moment.place) < kNear) furthest = i;
  return furthest;
}

int Trail::Nearest(int before, const Moment& moment) const {
  int nearest = 0;
  float least = std::numeric_limits<float>::max();
  for (int i = 0; i <= before; ++i) {
    float distance = Distance(At(i).place, moment.place);
    if (At(i).opened > moment.opened || distance > least + 0.3f) continue;  // a later one may be a little further off
    least = std::min(least, distance);
    nearest = i;
  }
  return nearest;
}

int Trail::GroundAfter(int step) const {
  while (step < End() && !At(step).grounded) ++step;
  return std::min(step, End());
}

int Trail::Direction(int step, Vec2 place) const {
  float soon = At(step + 7).place.x - place.x, later = At(step + 15).place.x - place.x;
  return (std::abs(soon) > 0.3f ? soon : later) < 0 ? -1 : 1;
}

bool Trail::HasGate(int step) const {
  for (int i = std::max(0, step - 6); i <= std::min(End(), step + 15); ++i)
    if (m_steps[i].enters) return true;
  return false;
}

std::vector<Move> Trail::MovesTo(int step) const {
  auto rest = m_way;
  return Cut(rest, m_steps[step].frame);
}

std::vector<Move> Trail::MovesFrom(int step, int frames) const {
  auto rest = m_way;
  Cut(rest, m_steps[step].frame);
  return Cut(rest, frames);
}
