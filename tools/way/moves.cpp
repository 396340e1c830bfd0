/*
 * Turns moves into an input script's lines and back, by way of the keys that differ between
 * neighbouring moves. Script writes each change half a frame early and ReadMoves rounds up again,
 * so that the frame numbers survive the three decimals of the text.
 */
#include "moves.h"

#include "engine/app/script.h"

std::vector<KeyChange> ChangesBetween(Move from, Move to) {
  std::vector<KeyChange> changes;
  auto compare = [&](bool before, bool now, Key key, const char* name) {
    if (before != now) changes.push_back({key, name, now});
  };
  compare(from.direction < 0, to.direction < 0, Key::Left, "left");
  compare(from.direction > 0, to.direction > 0, Key::Right, "right");
  compare(from.jump, to.jump, Key::Space, "space");
  compare(from.enter, to.enter, Key::Enter, "enter");
  std::ranges::stable_sort(changes, {}, &KeyChange::down);  // let go first
  return changes;
}

// Splits a move that is longer than what is left to take: 12 frames off moves of 9 and 10 give 9
// and 3, and leave 7. The result is shorter if the moves run out.
std::vector<Move> Cut(std::vector<Move>& moves, int frames) {
  std::vector<Move> beginning;
  while (frames > 0 && !moves.empty()) {
    Move& first = moves.front();
    beginning.push_back(first);
    beginning.back().frames = std::min(first.frames, frames);
    frames -= beginning.back().frames;
    first.frames -= beginning.back().frames;
    if (first.frames == 0) moves.erase(moves.begin());
  }
  return beginning;
}

std::string Script(const std::vector<Move>& moves) {
  std::string text;
  Move held;
  int frame = 0;
  auto change = [&](Move to) {
    float time = std::max(0.0f, (frame - 0.5f) * kFrame);  // safely before its frame
    for (auto& key : ChangesBetween(held, to))
      text += fmt::format("{:<7.3f} {} {}\n", time, key.down ? "hold" : "release", key.name);
    held = to;
    frame += to.frames;
  };
  for (Move move : moves) change(move);
  // Releases whatever is still held, which also ends the last move for a reader.
  change({});
  return text;
}

std::vector<Move> ReadMoves(const std::string& scriptFile) {
  std::vector<Move> moves;
  std::set<std::string> held;
  int frame = 0;
  auto script = InputScript::Read(scriptFile);
  for (auto& line : script.Lines()) {
    // Frame 12 is written as 0.192 s, which is 11.52 frames and rounds up to 12. The 0.01 keeps a
    // time right on a frame from slipping to the next.
    int start = static_cast<int>(std::ceil(line.time / kFrame - 0.01f));
    if (start > frame) {
      int direction = int(held.contains("right")) - int(held.contains("left"));
      moves.push_back({direction, held.contains("space"), start - frame, held.contains("enter")});
      frame = start;
    }
    if (line.action == "hold") held.insert(line.words[0]);
    if (line.action == "release") held.erase(line.words[0]);
  }
  return moves;
}
