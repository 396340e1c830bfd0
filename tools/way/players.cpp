#include "players.h"

#include <fcntl.h>
#include <semaphore.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <time.h>
#include <unistd.h>

#include <atomic>
#include <stdexcept>

namespace {
constexpr int kPatience = 30;  // seconds for one leg
}

struct Players::Shared {
  struct Task {
    int from, to, count;
    Move moves[kMostMoves];
    std::array<Moment, kMoves.size()> ends;
  };
  Task tasks[kMostBranches];
  std::atomic<int> next;
  sem_t wanted, played;
};

Players::Players(Run& run, int count) : m_run(run), m_memory(kMoments) {
  void* memory = mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (memory == MAP_FAILED) throw std::runtime_error("no memory for the players");
  m_shared = new (memory) Shared;
  sem_init(&m_shared->wanted, 1, 0);
  sem_init(&m_shared->played, 1, 0);
  for (int i = 0; i < count; ++i) {
    int process = fork();
    if (process == 0) Live();
    m_processes.push_back(process);
  }
}

Players::~Players() {
  for (int process : m_processes) {
    kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
  }
}

void Players::Play(std::span<Branch> branches) {
  for (std::size_t i = 0; i < branches.size(); ++i) {
    auto& [from, to, moves, ends] = branches[i];
    auto& task = m_shared->tasks[i];
    task.from = from;
    task.to = to;
    task.count = std::ssize(moves);
    std::ranges::copy(moves, task.moves);
  }
  m_shared->next = 0;
  for (std::size_t i = 0; i < branches.size(); ++i) sem_post(&m_shared->wanted);
  timespec until;
  clock_gettime(CLOCK_REALTIME, &until);
  until.tv_sec += kPatience;
  for (std::size_t i = 0; i < branches.size(); ++i)
    while (sem_timedwait(&m_shared->played, &until) != 0)
      if (errno != EINTR) throw std::runtime_error("the game crashed or hangs on this way");
  for (std::size_t i = 0; i < branches.size(); ++i) branches[i].ends = m_shared->tasks[i].ends;
}

void Players::Live() {
  prctl(PR_SET_PDEATHSIG, SIGKILL);
  dup2(open("/dev/null", O_WRONLY), STDERR_FILENO);  // the way that is found will tell its errors when it is played
  m_memory.EnterFork();
  for (;;) {
    while (sem_wait(&m_shared->wanted) != 0) {
    }
    auto& task = m_shared->tasks[m_shared->next++];
    m_memory.Load(task.from);
    for (Move move : std::span(task.moves, task.count)) m_run.Play(move);
    bool saved = task.count == 0 || m_memory.Save(task.to);
    for (std::size_t i = 0; i < kMoves.size(); ++i) {
      if (saved) m_memory.Load(task.to);
      task.ends[i] = saved ? m_run.Play(kMoves[i]) : Moment{.dead = true};
    }
    sem_post(&m_shared->played);
  }
}
