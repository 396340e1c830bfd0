// A leaderboard server for development: leaderboard [PORT [FILE]]. See docs/leaderboards.md.
#include <unistd.h>

#include <iostream>

#include "leaderboard/boards.h"

// The try around the whole body also catches a port that can't be opened, and ends with 1; unclear
// arguments give 2.
int main(int count, char** words) try {
  const auto port = count > 1 ? ParseInt(words[1]) : 8300;
  if (!port || count > 3) return std::cerr << "leaderboard [PORT [FILE]]\n", 2;
  Boards boards(count > 2 ? words[2] : "save/leaderboards.json");
  if (boards.Empty()) boards.Invite(60);
  // The boards are filled before the server's thread starts, and from then on this thread leaves
  // them alone, so they need no lock.
  LocalServer server(
      [&](const LocalRequest& request) {
        std::cout << request.method << ' ' << request.path << std::endl;
        return boards.Answer(request);
      },
      *port);
  std::cout << "leaderboards at " << server.url << std::endl;
  while (true) pause();
} catch (const std::runtime_error& problem) {
  return std::cerr << problem.what() << "\n", 1;
}
