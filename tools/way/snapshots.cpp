/*
 * Each snapshot is a process that sleeps on the semaphore of its slot in shared memory.
 * PlayAllMoves hands it a new slot for each move and wakes it; it forks once per move and exits,
 * while each child plays its move, reports its moment and lives on as the snapshot in the new
 * slot. Slots are taken and given back only by the owner.
 */
#include "snapshots.h"

#include <fcntl.h>
#include <semaphore.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <time.h>
#include <unistd.h>

#include <numeric>
#include <stdexcept>

namespace {

constexpr int kPatience = 30;  // seconds for one round of moves

bool WaitFor(sem_t& signal, int seconds) {
  // sem_timedwait wants a point in time on this clock, not a span.
  timespec until;
  clock_gettime(CLOCK_REALTIME, &until);
  until.tv_sec += seconds;
  return sem_timedwait(&signal, &until) == 0;
}

}  // namespace

// The owner fills end and next before it posts wake, and a moment is written before played is
// posted, so the semaphores order all access.
struct Snapshots::Shared {
  struct Slot {
    sem_t wake;
    bool end;
    int next[kMoves.size()];  // the slots for what comes of each move
    Moment moment;
  };
  sem_t played;
  Slot slots[kMost];
};

Snapshots::Snapshots(Run& run) : m_run(run), m_owner(getpid()), m_free(kMost) {
  // Snapshots exit before their children do; this makes the orphans children of this process,
  // where the ignored SIGCHLD clears them away.
  prctl(PR_SET_CHILD_SUBREAPER, 1);
  signal(SIGCHLD, SIG_IGN);  // ended snapshots leave nothing behind
  void* memory = mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (memory == MAP_FAILED) throw std::runtime_error("no memory for snapshots");
  m_shared = new (memory) Shared;
  sem_init(&m_shared->played, 1, 0);
  for (auto& slot : m_shared->slots) sem_init(&slot.wake, 1, 0);
  // Filled from the back, where TakeSlot takes, so slots are given out as 0, 1, 2.
  std::iota(m_free.rbegin(), m_free.rend(), 0);
}

Snapshots::~Snapshots() {
  for (int slot = 0; slot < kMost; ++slot)
    if (std::ranges::find(m_free, slot) == m_free.end()) End(slot);
  munmap(m_shared, sizeof(Shared));
}

int Snapshots::TakeSlot() {
  if (m_free.empty()) throw std::runtime_error("too many snapshots");
  int slot = m_free.back();
  m_free.pop_back();
  m_shared->slots[slot].end = false;
  return slot;
}

void Snapshots::End(int snapshot) {
  m_shared->slots[snapshot].end = true;
  sem_post(&m_shared->slots[snapshot].wake);
  m_free.insert(m_free.begin(), snapshot);  // not taken again before the process has seen it
}

int Snapshots::Begin(std::span<const Move> moves) {
  int slot = TakeSlot();
  if (fork() == 0) {
    dup2(open("/dev/null", O_WRONLY), STDERR_FILENO);  // the way that is found will tell its errors when it is played
    for (Move move : moves) m_run.Play(move);
    Live(slot);
  }
  // Doesn't wait for the moves to be played: a wake posted meanwhile is kept by the semaphore.
  return slot;
}

std::vector<Snapshots::Next> Snapshots::PlayAllMoves(std::span<const int> from) {
  std::vector<Next> next;
  for (int snapshot : from) {
    auto& slot = m_shared->slots[snapshot];
    for (int& child : slot.next) next.push_back({child = TakeSlot(), {}});
    sem_post(&slot.wake);
  }
  // Posts come in any order, so the moments are read only when there has been one for each new
  // slot.
  for (std::size_t i = 0; i < next.size(); ++i)
    if (!WaitFor(m_shared->played, kPatience)) throw std::runtime_error("the game crashed or hangs on this way");
  for (auto& [slot, moment] : next) moment = m_shared->slots[slot].moment;
  m_free.insert(m_free.begin(), from.begin(), from.end());
  return next;
}

void Snapshots::Live(int slot) {
  for (;;) {
    auto& mine = m_shared->slots[slot];
    // Looks every two seconds whether the owner still lives, so that none sleeps on after it.
    while (!WaitFor(mine.wake, 2))
      if (kill(m_owner, 0) != 0) _exit(0);
    if (mine.end) _exit(0);
    bool child = false;
    for (std::size_t move = 0; move < kMoves.size() && !child; ++move) {
      int next = mine.next[move];
      int process = fork();
      child = process == 0;
      if (child) {
        m_shared->slots[next].moment = m_run.Play(kMoves[move]);
        slot = next;
      }
      // After a failed fork the parent reports in the child's place, or the owner would wait in
      // vain.
      if (process < 0) m_shared->slots[next].moment = {.dead = true};
      if (process <= 0) sem_post(&m_shared->played);
    }
    if (!child) _exit(0);
  }
}
