/*
 * Lets a Person play a level several times along a known way and prints one line on how it went.
 * Play starts the level, plays the first frames of the way in the run itself and only then sets up
 * the Players. The Trail must reach the end before the attempts begin, and afterwards it is tried
 * whether a held key alone would do.
 */
#include "trial.h"

#include <iostream>
#include <map>

#include "core/main_model.h"
#include "engine/app/script.h"
#include "engine/services/local.h"
#include "person.h"
#include "play/level/level_trial.h"

namespace {

constexpr int kHearts = 99;  // they never run out

// Whether one key held down brings the ball to the end: then the level asks for nothing.
bool Wins(Players& players, Move held) {
  constexpr int kSeconds = 90;
  // Ninety moves of 60 frames each, of which only the last moment is asked.
  held.frames = 60;
  Branch branch{0, Branch::kNowhere, std::vector(kSeconds, held), false};
  players.Play({&branch, 1});
  return branch.moments.back().arrived;
}

std::string Deaths(const std::vector<Attempt>& attempts) {
  constexpr float kSamePlace = 5;
  std::vector<std::pair<Vec2, int>> places;
  for (auto& attempt : attempts)
    for (Vec2 death : attempt.deaths) {
      // A place stays where its first death was. With deaths at x 10, 14 and 18 on one height, 14
      // joins 10, but 18 is 8 away from it and starts its own.
      auto near = [&](auto& place) { return Distance(place.first, death) < kSamePlace; };
      auto known = std::ranges::find_if(places, near);
      // Both sides are cast to void, as the branches of a conditional need a common type.
      known == places.end() ? void(places.push_back({death, 1})) : void(++known->second);
    }
  // Most deaths first; being stable, it leaves equal counts in the order they were met.
  std::ranges::stable_sort(places, std::greater<>(), &std::pair<Vec2, int>::second);
  std::string text;
  for (auto& [place, count] : places) text += fmt::format(" {:.0f},{:.0f} ({}x)", place.x, place.y, count);
  return text.empty() ? "" : "; died at" + text;
}

std::string Helps(const std::vector<Attempt>& attempts) {
  std::string text;
  for (auto& attempt : attempts)
    for (auto& help : attempt.helps)
      text += fmt::format(" {:.0f},{:.0f} ({:.0f} s)", help.place.x, help.place.y, help.time);
  return text.empty() ? "" : "; helped at" + text;
}

std::string Summary(const std::vector<Attempt>& attempts) {
  std::string text;
  for (auto& attempt : attempts)
    text += fmt::format("{} {:.0f} s, {} deaths, {} hurts, {} helps", text.empty() ? "" : " |", attempt.time,
                        attempt.deaths.size(), attempt.hurts, attempt.helps.size()) +
            (attempt.arrived ? "" : ", GAVE UP");
  return text;
}

}  // namespace

bool Trial::Play(const AppOptions& options) const {
  Memory::Prepare();
  LeaveNothingToChance();
  SetAdOutcome(AdOutcome::NoFill);  // it has no hand free to close a video
  auto app = std::make_unique<App>(options);  // not on the stack, as the Memory asks
  if (!LevelTrial::Start(*app, "level-" + level)) throw std::invalid_argument("this level can't be played: " + level);
  MainModel::totalHeart = kHearts;
  auto run = std::make_unique<Run>(*app, std::vector<Goal>());
  // Cut takes the frames played here off rest, so the trail starts where the run now stands. Using
  // the whole way would play them twice.
  auto rest = way;
  for (Move move : Cut(rest, kMoveFrames)) run->Play(move);  // in its first moment a level reads many files

  Players players(*run, 1);
  Trail trail(players, rest);
  if (!trail.Arrives()) throw std::invalid_argument("the way doesn't reach the end of " + level);
  std::vector<Attempt> attempts;
  for (int i = 0; i < runs; ++i)
    attempts.push_back(Person(players, trail, i, shots.empty() ? "" : fmt::format("{}/{}-{}", shots, level, i)).Play());
  std::string easy;
  // A moment also counts as arrived where a boss appears, so getting there with one key wouldn't
  // mean a win.
  bool isBoss = level.find("boss") != std::string::npos;  // the fight is yet to come
  if (!isBoss && Wins(players, {1})) easy += "; holding right wins";
  if (!isBoss && Wins(players, {1, true})) easy += "; holding right and jump wins";
  std::cout << fmt::format("{} (its way: {:.0f} s):{}{}{}{}\n", level, trail.Time(), Summary(attempts),
                           Deaths(attempts), Helps(attempts), easy)
            << std::flush;
  // With no runs this is true, as nobody gave up.
  return std::ranges::all_of(attempts, &Attempt::arrived);
}
