/*
 * A best-first search over moments of the game. Find goes in rounds: Expand takes the open nodes
 * of least worth, has Players play every move from each, and Add drops what is lost or already
 * seen, checks the rest for the last goal, or puts them into m_open. Nodes are only ever appended
 * to m_nodes, so an index stays valid as a parent and a way is read back along the parents. Worths
 * depend on m_skipped, so they are worked out anew by Reorder when it changes.
 */
#include "search.h"

#include <bit>
#include <csignal>

namespace {
constexpr std::size_t kAtOnce = 4;        // moments played on side by side, each with every move
constexpr std::size_t kMostOpen = 20000;  // the least hopeful ones are dropped
constexpr int kPatience = 1500;           // rounds without getting nearer
constexpr float kHurt = 30, kTime = 0.03f, kKnownPlace = 0.3f, kOpened = 8, kCarried = 0.2f;  // in units of way
constexpr float kFallen = 3;                                                                  // below the level

volatile std::sig_atomic_t s_stopped = 0;  // by the user
}  // namespace

Search::Search(Run& run, int players) : m_run(run), m_players(run, players) {
  for (auto& goal : run.Goals()) m_distances.push_back(m_grid.To(goal.place));
  m_bestRest = Rest(run.Now());
  Add({run.Now(), -1, -1, 0});
}

std::vector<Vec2> Search::Missed() const {
  std::vector<Vec2> missed;
  for (std::size_t i = 0; i < m_run.Goals().size(); ++i)
    if (m_run.Goals()[i].isStar && !(m_nodes[End()].moment.reached >> i & 1)) missed.push_back(m_run.Goals()[i].place);
  return missed;
}

bool Search::Find() {
  // The handler only sets a flag that is looked at between rounds, so the way found so far can
  // still be read after an interrupt.
  for (int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { s_stopped = 1; });
  while (!s_stopped && (m_atDoor < 0 || !HasAll(m_nodes[m_atDoor].moment))) {
    if ((m_open.empty() || m_idle > kPatience) && !GiveUpGoal()) break;
    Expand();
  }
  return m_atDoor >= 0;
}

bool Search::HasAll(const Moment& moment) const {
  // With three goals all is 0b111; reached 0b101 and skipped 0b010 together make it complete.
  unsigned all = (1u << m_run.Goals().size()) - 1;
  return (moment.reached | m_skipped) == all;
}

std::vector<Move> Search::Moves() const { return MovesTo(End()); }

std::vector<Move> Search::MovesTo(int node, int from) const {
  std::vector<Move> moves;
  for (int at = node; at != from; at = m_nodes[at].parent) moves.push_back(kMoves[m_nodes[at].move]);
  std::ranges::reverse(moves);
  return moves;
}

// The moments where the game was saved last; it gets to the others from there.
bool Search::IsSaved(int node) const {
  // Slot 0 is the root's for good, the others are reused in turn. The margin of kMostBranches
  // keeps a slot that one branch starts from from being overwritten by others of the same round.
  int saved = m_nodes[node].saved;
  return node == 0 || (saved > 0 && m_saved - saved < Players::kMoments - 1 - Players::kMostBranches);
}

Branch Search::BranchAt(int node) {
  auto slot = [this](int node) { return node == 0 ? 0 : 1 + m_nodes[node].saved % (Players::kMoments - 1); };
  int from = node;
  while (!IsSaved(from)) from = m_nodes[from].parent;
  // A node that is still saved gets no moves and keeps its slot; otherwise it is replayed from its
  // nearest saved ancestor, at worst the root, and then saved itself.
  Branch branch{slot(from), 0, MovesTo(node, from)};
  if (from != node) m_nodes[node].saved = ++m_saved;
  branch.to = slot(node);
  return branch;
}

void Search::Expand() {
  std::vector<int> nodes;
  std::vector<Branch> branches;
  while (nodes.size() < kAtOnce && !m_open.empty()) {
    branches.push_back(BranchAt(nodes.emplace_back(m_open.begin()->second)));
    m_open.erase(m_open.begin());
  }
  ++m_idle;
  m_players.Play(branches);
  for (std::size_t i = 0; i < nodes.size(); ++i) {
    auto& ends = branches[i].ends;
    // In a pipe, or while the camera shows something, all moves are the same.
    bool isCarried = std::ranges::all_of(ends, [&](auto& end) { return Distance(end.place, ends[0].place) < 0.01f; });
    for (int move = 0; move < (isCarried ? 1 : std::ssize(kMoves)); ++move)
      Add({ends[move], nodes[i], move, m_nodes[nodes[i]].frames + kMoveFrames}, isCarried);
  }
  while (m_open.size() > kMostOpen) m_open.erase(std::prev(m_open.end()));
}

void Search::Add(const Node& node, bool isCarried) {
  auto& moment = node.moment;
  auto round = [](float value, float unit) { return int(std::floor(value / unit)); };
  // Moments in one cell count as the same. Places are rounded down to half units, so x 3.2 gives 6
  // and -0.2 gives -1. The time is part of it, so a place can be tried again 40 frames later.
  Cell cell{moment.reached,
            moment.which,
            round(moment.place.x, 0.5f),
            round(moment.place.y, 0.5f),
            round(moment.velocity.x, 3),
            round(moment.velocity.y, 5),
            node.frames / 40};
  bool lost = moment.dead || moment.place.y < m_grid.Bottom() - kFallen;
  // A carried ball is kept even in a known cell, or a slow ride would be cut off before its end.
  if (lost || (!m_seen.insert(cell).second && !isCarried)) return;

  int index = std::ssize(m_nodes);
  m_nodes.push_back(node);
  if (moment.reached >> (m_run.Goals().size() - 1)) {  // the level ends here
    auto goals = [this](int node) { return node < 0 ? 0 : std::popcount(m_nodes[node].moment.reached); };
    // The first arrival counts more than none; a later one replaces it only with more goals, so a
    // tie keeps the earlier.
    if (goals(index) > goals(m_atDoor)) m_atDoor = index;
    return;
  }
  float worth = Worth(node);
  if (isCarried) worth = std::min(worth, m_nodes[node.parent].worth + kCarried);  // where it is says little
  m_nodes[index].worth = worth;
  m_open.insert({worth, index});
  // Only a gain of at least half a unit counts as progress and resets m_idle.
  float rest = Rest(moment);
  if (rest > m_bestRest - 0.5f) return;
  m_bestRest = rest;
  m_best = index;
  m_idle = 0;
}

// Goes through the missing goals in their order. If only goal 1 of 0, 1 and 2 is reached, it is
// the way to 0 plus the way from 0 to 2.
float Search::Rest(const Moment& moment) const {
  float length = 0;
  Vec2 place = moment.place;
  for (std::size_t i = 0; i < m_distances.size(); ++i) {
    if ((moment.reached | m_skipped) >> i & 1) continue;
    length += m_distances[i].From(place);
    place = m_run.Goals()[i].place;
  }
  return length;
}

float Search::Worth(const Node& node) {
  auto& moment = node.moment;
  // Each call counts a visit, so asking twice gives a higher worth. With 20 to go, one hurt, 100
  // frames, two earlier visits and one thing opened it is 20 + 30 + 3 + 0.6 - 8 = 45.6.
  int visits = m_visits[{moment.which, int(moment.place.x), int(moment.place.y)}]++;
  return Rest(moment) + kHurt * moment.hurts + kTime * node.frames + kKnownPlace * visits - kOpened * moment.opened;
}

// Goes on without the star that nothing came nearer to.
bool Search::GiveUpGoal() {
  auto& goals = m_run.Goals();
  for (int i = 0; i < std::ssize(goals); ++i) {
    if ((Best().reached | m_skipped) >> i & 1) continue;
    // The door can't be skipped, and with nothing open there is no moment to go on from; false
    // ends Find.
    if (!goals[i].isStar || m_open.empty()) return false;
    m_skipped |= 1u << i;
    Reorder();
    return true;
  }
  return false;
}

void Search::Reorder() {
  m_visits.clear();
  m_idle = 0;
  m_bestRest = std::numeric_limits<float>::max();
  // The old set is moved out first, as the loop fills m_open again.
  for (auto& [worth, index] : std::exchange(m_open, {})) {
    m_open.insert({Worth(m_nodes[index]), index});
    float rest = Rest(m_nodes[index].moment);
    if (rest >= m_bestRest) continue;
    m_bestRest = rest;
    m_best = index;
  }
}
