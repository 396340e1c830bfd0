/*
 * Lets several processes play the game at once. The constructor forks the running game; each fork
 * stays in Live, waits for a task, loads its image, plays the moves and writes the moments to
 * shared memory. Play fills the tasks, posts wanted once for each, waits for as many posts of
 * played and copies the results out. The branches of one call run in no fixed order, so none can
 * start from an image that another one saves.
 */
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
constexpr int kMostLetters = 500;
}  // namespace

// Plain arrays of fixed size, as a vector's memory would belong to one process alone.
struct Players::Shared {
  struct Task {
    int from, to, count, passed;
    bool triesAll, saved;
    char picture[kMostLetters];
    Move moves[kMostMoves];
    Moment moments[kMostMoves];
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
    // Live never returns, so only the first process goes on to fork.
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
    auto& branch = branches[i];
    auto& task = m_shared->tasks[i];
    task.from = branch.from;
    task.to = branch.to;
    task.triesAll = branch.triesAll;
    task.count = std::ssize(branch.moves);
    std::ranges::copy(branch.moves, task.moves);
    std::snprintf(task.picture, kMostLetters, "%s", branch.picture.c_str());
  }
  // Set before the first post, because a woken fork draws its task number from it at once.
  m_shared->next = 0;
  for (std::size_t i = 0; i < branches.size(); ++i) sem_post(&m_shared->wanted);
  timespec until;
  clock_gettime(CLOCK_REALTIME, &until);
  until.tv_sec += kPatience;
  for (std::size_t i = 0; i < branches.size(); ++i)
    while (sem_timedwait(&m_shared->played, &until) != 0)
      if (errno != EINTR) throw std::runtime_error("the game crashed or hangs on this way");
  for (std::size_t i = 0; i < branches.size(); ++i) {
    auto& task = m_shared->tasks[i];
    if (!task.saved && !task.triesAll) throw std::runtime_error("too much has changed for an image of the game");
    branches[i].ends = task.ends;
    branches[i].moments.assign(task.moments, task.moments + task.passed);
  }
}

void Players::Live() {
  // The kernel ends the fork when its parent dies, or it would wait for tasks for ever.
  prctl(PR_SET_PDEATHSIG, SIGKILL);
  dup2(open("/dev/null", O_WRONLY), STDERR_FILENO);  // the way that is found will tell its errors when it is played
  m_memory.EnterFork();
  for (;;) {
    while (sem_wait(&m_shared->wanted) != 0) {
    }
    Follow(m_shared->next++);
    sem_post(&m_shared->played);
  }
}

void Players::Follow(int number) {
  auto& task = m_shared->tasks[number];
  m_memory.Load(task.from);
  task.passed = 0;
  for (Move move : std::span(task.moves, task.count)) {
    bool wasDead = m_run.Now().dead;
    Moment& moment = task.moments[task.passed++] = m_run.Play(move);
    // Stops at a death, but a branch that begins dead plays on; Person::Revive waits that way.
    if (moment.dead && !wasDead) break;
  }
  if (task.picture[0]) TakePicture(task.picture);
  task.saved = task.to == Branch::kNowhere || task.to == task.from || m_memory.Save(task.to);
  for (std::size_t i = 0; task.triesAll && i < kMoves.size(); ++i) {
    // Every try begins from the same end, not from where the one before it left off.
    if (task.saved) m_memory.Load(task.to);
    task.ends[i] = task.saved ? m_run.Play(kMoves[i]) : Moment{.dead = true};
  }
}

// In a fork, as drawing changes more than an image holds.
void Players::TakePicture(const char* file) {
  int process = fork();
  if (process == 0) {
    m_run.TakePicture(file);
    // Leaves without the destructors and exit handlers of the copied game.
    _exit(0);
  }
  waitpid(process, nullptr, 0);
}
