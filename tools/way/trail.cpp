/*
 * Plays a way once and keeps it as steps, each with its moment, its frame and the length so far.
 * The questions about where a ball is on the way, or where it should go on, are answered with
 * indexes into these steps, and MovesTo and MovesFrom turn an index back into moves by its frame.
 * Distances over the grid are worked out when first asked for and kept.
 */
#include "trail.h"

namespace {

constexpr int kStepFrames = 6, kLookAhead = 20, kMark = 5;  // steps
constexpr float kStepLength = 0.1f, kNear = 1.3f, kFall = 3.5f;
constexpr float kJump = 3, kClimb = 3;  // how high it jumps; a unit more counts as so much way
constexpr float kShortCut = 0.5f;       // ones that save less aren't taken

std::vector<Move> InSteps(std::vector<Move> way) {
  std::vector<Move> steps;
  while (!way.empty() && steps.size() < Players::kMostMoves) {
    int frames = std::min(way.front().frames, kStepFrames);
    // Cut takes the frames off the front of way, so a move of 15 frames becomes steps of 6, 6 and
    // 3.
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
    // The key was pressed where the last kept step ended, so that one is marked, even if this
    // moment is left out as resting.
    if (whole.moves[i].enter && !m_steps.empty()) m_steps.back().enters = true;
    float length = m_steps.empty() ? 0 : Distance(moment.place, m_steps.back().moment.place);
    // Measured from the last kept step, so slow movement adds up: at 0.04 a time the third moment
    // is kept. Arriving is always kept, as Arrives asks the last step.
    bool rests = !m_steps.empty() && !moment.arrived && moment.opened == m_steps.back().moment.opened &&
                 moment.held == m_steps.back().moment.held && length < kStepLength;
    if (!rests) m_steps.push_back({moment, frame, length + (m_steps.empty() ? 0 : m_steps.back().length), false});
    if (moment.arrived) break;
  }
}

int Trail::Follow(int step, const Moment& moment) const {
  int furthest = step;
  for (int i = step + 1; i <= std::min(End(), step + kLookAhead); ++i) {
    if (At(i).carried && !moment.carried && !moment.grounded) break;  // a jump beside a barrel isn't its shot
    if (At(i).opened <= moment.opened && Distance(At(i).place, moment.place) < kNear) furthest = i;
  }
  // Only on the ground is being far off a fall; in the air it may be a jump.
  bool fell = moment.grounded && Distance(At(furthest).place, moment.place) > kFall;
  return fell ? Rejoin(furthest, moment) : furthest;
}

int Trail::Rejoin(int before, const Moment& moment, int farAhead) const {
  int best = 0;
  float least = std::numeric_limits<float>::max();
  for (int i = 0; i <= std::min(End(), before + farAhead); i += kMark) {
    if (At(i).opened > moment.opened) continue;
    float climb = std::max(0.0f, At(i).place.y - moment.place.y - kJump);  // the way up begins further back
    // A step 5 units higher has 2 beyond the jump, which count as 6 more. A step 10 units further
    // along wins if getting there costs less than 5 more.
    float left = Rest(i, moment.place) + kClimb * climb - kShortCut * m_steps[i].length;
    if (left > least) continue;
    least = left;
    best = i;
  }
  return best;
}

// Searches backwards from the far end, so the first match is the furthest.
int Trail::Beyond(int step, const Moment& moment) const {
  constexpr int kDetour = 120;
  for (int i = std::min(End(), step + kDetour); i > step; --i)
    if (At(i).opened <= moment.opened && Distance(At(i).place, moment.place) < kNear * 2) return i;
  return step;
}

float Trail::Rest(int step, Vec2 place) const {
  float straight = Distance(At(step).place, place);
  if (straight < kNear * 2) return straight;
  // Rounds down to every fifth step, so step 13 uses the distances to step 10 and few grids are
  // needed. The straight line to the step itself is the lower bound.
  int mark = std::min(step, End()) / kMark * kMark;
  if (!m_distances.contains(mark)) m_distances[mark] = m_grid.To(At(mark).place);
  return std::max(straight, m_distances[mark].From(place));
}

int Trail::Soon(int step) const {
  constexpr int kSoon = 2;
  constexpr float kPortal = 4;  // no ball is that fast
  // A leap this long between two steps is a portal, so the step before it is the one to head for.
  for (int i = step; i < step + kSoon; ++i)
    if (Distance(At(i).place, At(i + 1).place) > kPortal) return i;
  return step + kSoon;
}

bool Trail::IsHeld(int step, Vec2 place) const {
  for (int i = step; i <= std::min(End(), step + kMark); ++i)
    if (At(i).held && Distance(At(i).place, place) < kNear * 2) return true;
  return false;
}

int Trail::GroundAfter(int step) const {
  while (step < End() && !At(step).grounded) ++step;
  return std::min(step, End());
}

int Trail::Direction(int step, Vec2 place) const {
  // If the way goes nearly straight up or down for 7 steps, the side is taken from 15 steps on.
  float soon = At(step + 7).place.x - place.x, later = At(step + 15).place.x - place.x;
  return (std::abs(soon) > 0.3f ? soon : later) < 0 ? -1 : 1;
}

std::optional<Vec2> Trail::Gate(int step) const {
  for (int i = std::max(0, step - 3); i <= std::min(End(), step + 5); ++i)
    if (m_steps[i].enters) return At(i).place;
  return {};
}

std::vector<Move> Trail::MovesTo(int step) const {
  // Cut shortens what it is given, so it works on a copy and m_way stays whole.
  auto rest = m_way;
  return Cut(rest, m_steps[step].frame);
}

std::vector<Move> Trail::MovesFrom(int step, int frames) const {
  auto rest = m_way;
  Cut(rest, m_steps[step].frame);
  return Cut(rest, frames);
}
