/*
 * Plays a level by a loop of thinking and doing. Decide lets Players try plans from the image of
 * now without saving their ends, Judge rates each in seconds of way, and the first 12 frames of
 * the chosen one go through Hands, which delays and shifts the keys. Live then plays what the
 * hands really do, saves the new moment and moves m_step along the trail. m_best and m_bestTime
 * tell how far it came and when; without a new best for long, it tries wilder ideas, may leave out
 * a detour and at last gets help.
 */
#include "person.h"

namespace {

constexpr int kDecision = 12, kForesight = 78, kUnsteady = 4;  // frames
constexpr int kGlance = 6;                                     // frames between the moments that it imagines
constexpr float kMostTime = 300, kPatience = 20, kLost = 3, kThoughtful = 6;  // seconds
constexpr int kMostHelps = 6, kMostHurts = 8;                                 // at one place
constexpr float kKnown = 5;                                                   // around a place where it was hurt
constexpr float kSamePlace = 8, kBeside = 3;                                  // the trail
constexpr float kFallen = 60;                                                 // out of the level
constexpr float kSpeed = 7, kBounce = 2;
constexpr int kTries = 12;  // more ideas, once it is thoughtful

// In seconds of way.
constexpr float kHurt = 6, kDeath = 12, kGood = 0.95f, kJump = 0.08f, kIdle = 0.1f, kOffScreen = 0.5f, kHope = 0.7f;

// What it considers, as if the way led to the right. The last move goes on.
const std::vector<std::vector<Move>> kIdeas{
    {{1, true, 9}, {1}},
    {{1, false, 8}, {1, true, 9}, {1}},
    {{1, false, 16}, {1, true, 9}, {1}},
    {{1, false, 28}, {1, true, 9}, {1}},
    {{1, true, 9}, {1, false, 15}, {0}},
    {{1, true, 9}, {1, false, 15}, {-1}},
    {{1, true, 9}, {1, false, 5}, {-1}},
    {{1, true}},
    {{0, true}},
    {{1, false, 14}, {0}},
    {{0}},
    {{0, false, 20}, {1, false, 6}, {1, true, 9}, {1}},
    {{0, true, 14}, {1}},
    {{-1}},
    {{-1, false, 18}, {1, false, 18}, {1, true, 9}, {1}},
    {{-1, true, 9}, {-1}},
    {{-1, true, 14}, {1}},
    {{1, false, 12}, {0}},
    {{1, false, 12}, {-1}},
    {{0, false, 14}, {1}},
    {{-1, false, 14}, {1}},
    {{1, false, 16}, {1, true, 20}, {1}},
    {{1, false, 28}, {1, true, 20}, {1}},
};

int FramesOf(const std::vector<Move>& moves) {
  int frames = 0;
  for (auto& move : moves) frames += move.frames;
  return frames;
}

// Stretches the last move until the plan fills the foresight: 9 and 12 frames become 9 and 69.
// Longer plans stay as they are, and an empty one becomes standing still.
std::vector<Move> Lasting(std::vector<Move> plan) {
  if (plan.empty()) plan.push_back({});
  plan.back().frames += std::max(0, kForesight - FramesOf(plan));
  return plan;
}

}  // namespace

// --- Hands ---

void Hands::Want(const std::vector<Move>& moves) {
  for (Move move : moves) {
    Move& last = m_due.back();
    if (move.HoldsAs(last)) {
      last.frames += move.frames;
      continue;
    }
    int off = std::uniform_int_distribution(-kUnsteady, kUnsteady)(m_random);
    // Moves the border between two moves but leaves each at least one frame. With 9 frames due and
    // a move of 12, an offset of 3 makes 12 and 9, so the sum stays.
    off = std::clamp(off, 1 - last.frames, move.frames - 1);
    last.frames += off;
    move.frames -= off;
    m_due.push_back(move);
  }
}

void Hands::Rest() { m_due = {{.frames = kReaction}}; }

// --- Person ---

Person::Person(Players& players, const Trail& trail, unsigned seed, std::string pictures)
    : m_players(players), m_trail(trail), m_pictures(std::move(pictures)), m_random(seed), m_hands(seed) {}

Attempt Person::Play() {
  StartAt(0);
  while (!m_now.arrived && m_attempt.time < kMostTime && m_attempt.helps.size() <= kMostHelps) {
    if (m_now.dead || m_now.place.y < m_trail.At(m_step).place.y - kFallen) {
      Revive();
    } else if (NeedsHelp()) {
      GetHelp();
    } else {
      if (m_attempt.time - m_gainTime > kLost && Stands()) FindBack();
      m_plan = Decide();
      // What is left of the plan is the first that Decide tries the next time.
      Do(Cut(m_plan, kDecision));
    }
  }
  m_attempt.arrived = m_now.arrived;
  return m_attempt;
}

// --- What it thinks ---

Person::Plan Person::Decide() {
  if (m_now.held) return {{}};
  if (auto gate = m_trail.Gate(m_step); gate && m_now.grounded) return GoThrough(*gate);
  int on = m_trail.Direction(m_step, m_now.place);
  // The rest of the last plan, then just going on: if either does well without a hurt, the many
  // ideas needn't be played.
  for (auto& plan : {m_plan, Plan{{on}}}) {
    if (plan.empty()) continue;
    auto prospect = Imagine({plan})[0];
    if (prospect.safe && prospect.worth > kGood) return prospect.plan;
  }
  auto prospects = Imagine(Ideas());
  std::ranges::stable_sort(prospects, std::greater<>(), &Prospect::worth);
  prospects.resize(4);
  std::vector<Plan> plans;
  for (auto& prospect : prospects) plans.push_back(prospect.plan);
  // Fingers are up to 4 frames off, so the best four are played early and late as well. Worths of
  // 1.2, 1.2 and -4.8 average -0.8 and lose to a steady 0.9.
  auto early = Imagine(plans, -kUnsteady), late = Imagine(plans, kUnsteady);
  for (std::size_t i = 0; i < plans.size(); ++i)
    prospects[i].worth = (prospects[i].worth + early[i].worth + late[i].worth) / 3;
  return std::ranges::max_element(prospects, {}, &Prospect::worth)->plan;
}

Person::Plan Person::GoThrough(Vec2 gate) const {
  constexpr float kBraking = 0.3f, kWidth = 0.5f;
  // Reckons with 0.3 s of rolling on: at a speed of 7 it lets go 2.1 before the gate, give or take
  // 0.5.
  float off = gate.x - m_now.place.x - kBraking * m_now.velocity.x;
  if (std::abs(off) > kWidth) return {{off < 0 ? -1 : 1}};
  // Half a decision without the key and half with it, so each new try presses it afresh.
  return {{.frames = kDecision / 2}, {.frames = kDecision / 2, .enter = true}};
}

std::vector<Person::Plan> Person::Ideas() {
  int on = m_trail.Direction(m_step, m_now.place);
  std::vector<Plan> ideas = kIdeas;
  for (auto& plan : ideas)
    for (auto& move : plan) move.direction *= on;
  ideas.push_back({{on}});
  if (!m_plan.empty()) ideas.push_back(m_plan);
  if (m_attempt.time - m_bestTime < kThoughtful) return ideas;
  for (int later : {0, 2}) ideas.push_back(m_trail.MovesFrom(std::min(m_step + later, m_trail.End()), kForesight));
  auto pick = [this](int least, int most) { return std::uniform_int_distribution(least, most)(m_random); };
  for (int i = 0; i < kTries; ++i) {  // a run-up, a jump, and steering
    int jump = pick(-1, 1);
    ideas.push_back({{pick(-1, 1), false, pick(1, 40)}, {jump, true, 9}, {jump, false, pick(1, 30)}, {pick(-1, 1)}});
  }
  return ideas;
}

// Plays each plan behind the keys that are already due, in pieces of at most 6 frames, as a moment
// is only told at the end of a move. kNowhere keeps the image of now unchanged for the next round.
std::vector<Person::Prospect> Person::Imagine(std::vector<Plan> plans, int late) {
  std::vector<Branch> branches;
  for (auto& plan : plans) {
    plan = Lasting(plan);
    Plan all = m_hands.Due();
    all.back().frames = std::max(1, all.back().frames + late);
    all.insert(all.end(), plan.begin(), plan.end());
    Branch branch{m_image, Branch::kNowhere, {}, false};
    while (!all.empty()) branch.moves.push_back(Cut(all, std::min(all.front().frames, kGlance)).front());
    branches.push_back(branch);
  }
  for (std::size_t i = 0; i < branches.size(); i += Players::kMostBranches)
    m_players.Play(std::span(branches).subspan(i, std::min<std::size_t>(branches.size() - i, Players::kMostBranches)));
  std::vector<Prospect> prospects;
  for (std::size_t i = 0; i < plans.size(); ++i) prospects.push_back(Judge(plans[i], branches[i]));
  return prospects;
}

Person::Prospect Person::Judge(const Plan& plan, const Branch& imagined) const {
  Prospect prospect{plan, 0, true};
  float& worth = prospect.worth;
  int step = m_step, hurts = m_now.hurts, left = FramesOf(imagined.moves);
  const Moment* end = &m_now;
  for (std::size_t i = 0; i < imagined.moments.size(); ++i) {
    auto& moment = imagined.moments[i];
    // Off the screen it can't know what comes, so it stops before counting hurts there and hopes:
    // 30 frames left are worth 0.35 s. Near a place where it was hurt it does foresee.
    if (!m_now.view.Contains(moment.place) && m_now.view.Contains(m_now.place) && !Knows(moment.place)) {
      worth += kHope * left * kFrame;  // nothing is known of there
      if (moment.place.y < m_now.view.Min().y) worth -= kOffScreen;
      break;
    }
    worth -= kHurt * (moment.hurts - hurts);
    prospect.safe &= moment.hurts == hurts && !moment.dead;
    hurts = moment.hurts;
    if (moment.dead) {
      worth -= kDeath;
      break;
    }
    step = m_trail.Follow(step, moment);
    end = &moment;
    if (moment.held && m_trail.IsHeld(step, moment.place)) {
      worth += kHope * left * kFrame;  // it will go on from there
      break;
    }
    left -= imagined.moves[i].frames;
    if (moment.arrived) {
      worth += 5;
      break;
    }
  }
  // A step counts 0.1 s, and the rest that the trail tells is taken off at a speed of 7: a rest of
  // 3.5 costs 0.5 s.
  worth += (step - m_step) * 0.1f - m_trail.Rest(m_trail.Soon(step), end->place) / kSpeed;
  for (auto& move : plan) {
    if (move.jump) worth -= kJump;
    if (move.direction == 0) worth -= kIdle * move.frames * kFrame;  // or it would go a moment later, for ever
  }
  return prospect;
}

bool Person::Knows(Vec2 place) const {
  return std::ranges::any_of(m_hurtAt, [&](Vec2 known) { return Distance(known, place) < kKnown; });
}

bool Person::Stands() const {  // or bounces, or rests in a barrel
  constexpr float kStill = 0.1f;
  return m_now.grounded || m_bounced || Distance(m_now.velocity, {}) < kStill;
}

// It came off the way, and takes it up again a bit before. If that doesn't help, it leaves out a detour.
void Person::FindBack() {
  constexpr int kBefore = 5;      // steps
  constexpr float kStill = 0.2f;  // jammed, so it lets go
  // Came to the same spot as the last time, so it first goes the other way for a second.
  if (Distance(m_now.place, m_lostAt) < kStill) Do({{-m_trail.Direction(m_step, m_now.place), false, 60}});
  m_lostAt = m_now.place;
  bool isTired = m_attempt.time - m_bestTime > kPatience / 2;
  int beyond = isTired ? m_trail.Beyond(m_step, m_now) : m_step;
  m_step = beyond > m_step ? beyond : m_trail.Rejoin(std::max(0, m_step - kBefore), m_now, 0);
  m_gainTime = m_attempt.time;
}

// --- What happens to it ---

void Person::Do(const Plan& moves) {
  int hurts = m_now.hurts;
  m_hands.Want(moves);
  // Takes out just as many frames as Want has put in, so the 9 frames of the reaction stay due and
  // m_due never runs empty.
  Live(m_hands.Act(FramesOf(moves)));
  if (m_now.hurts > hurts) Hurt();
}

void Person::Live(std::vector<Move> moves) {
  // Images 1 and 2 take turns, so the moment it starts from isn't overwritten, and 0 stays the
  // beginning.
  int next = m_image == 1 ? 2 : 1;
  Branch branch{m_image, next, std::move(moves), false};
  m_players.Play({&branch, 1});
  m_image = next;
  m_attempt.time += FramesOf(branch.moves) * kFrame;
  int before = m_step;
  m_bounced = false;
  for (auto& moment : branch.moments) {
    // Has to look before m_now is replaced: falling faster than 2 in one moment and rising faster
    // than 2 in the next is a bounce.
    m_bounced |= m_now.velocity.y < -kBounce && moment.velocity.y > kBounce;
    m_now = moment;
    m_step = m_trail.Follow(m_step, moment);
  }
  if (m_step > before) m_gainTime = m_attempt.time;
  // A later step only counts as the best within 3 of the trail; else the patience runs on.
  bool isOnTrail = Distance(m_trail.At(m_step).place, m_now.place) < kBeside;
  if (!isOnTrail || m_step <= m_best) return;
  m_best = m_step;
  m_bestTime = m_attempt.time;
}

void Person::Hurt() {
  ++m_attempt.hurts;
  m_hurtAt.push_back(m_now.place);
  TakePicture("hurt");
}

void Person::Revive() {
  constexpr int kMostWaits = 40;
  m_attempt.deaths.push_back(m_now.place);
  m_hands.Rest();
  m_plan.clear();
  // Waits up to 40 times 24 frames, 16 s, for the game to bring it back; without a saved point it
  // begins anew.
  for (int i = 0; i < kMostWaits && m_now.saved && m_now.dead; ++i) Live({{.frames = 24}});
  m_bestTime = m_gainTime = m_attempt.time;  // who tries again isn't stuck
  if (m_now.dead || !m_now.saved) return StartAt(0);
  Live({{.frames = 48}});
  m_step = m_trail.Rejoin(m_best, m_now);
}

// Gets to a step by replaying the trail's moves from image 0. Live adds their time and moves
// m_step, so both are set after it.
void Person::StartAt(int step) {
  m_image = 0;
  float time = m_attempt.time;
  auto moves = step == 0 ? std::vector<Move>() : m_trail.MovesTo(step);
  moves.push_back({.frames = 6});
  Live(moves);
  m_attempt.time = time;
  m_step = step;
  m_hands.Rest();
  m_plan.clear();
}

bool Person::NeedsHelp() const {
  if (m_attempt.time - m_bestTime > kPatience) return true;
  // Counts the hurts within 8 of the latest, itself included; at eight it needs help.
  return !m_hurtAt.empty() && std::ranges::count_if(m_hurtAt, [&](Vec2 place) {
                                return Distance(place, m_hurtAt.back()) < kSamePlace;
                              }) >= kMostHurts;
}

void Person::GetHelp() {
  constexpr int kHelpSteps = 25;
  m_attempt.helps.push_back({m_trail.At(m_best).place, m_attempt.time});
  TakePicture("stuck");
  // Or the same hurts would call for help again at once.
  m_hurtAt.clear();
  StartAt(m_trail.GroundAfter(std::min(m_best + kHelpSteps, m_trail.End() - 1)));
  m_best = std::max(m_best, m_step);
  m_bestTime = m_attempt.time;
}

void Person::TakePicture(const std::string& what) {
  if (m_pictures.empty()) return;
  auto file = fmt::format("{}-{:.0f}s-{}.png", m_pictures, m_attempt.time, what);
  Branch branch{m_image, Branch::kNowhere, {}, false, file};
  m_players.Play({&branch, 1});
}
