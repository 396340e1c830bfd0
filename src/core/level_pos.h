#pragma once
// A level's place: its index in a world, and the world's number. Methods take the two in both orders; name them.
struct LevelPos {
  int level = 0;
  int world = 0;
  friend bool operator==(const LevelPos&, const LevelPos&) = default;
};
