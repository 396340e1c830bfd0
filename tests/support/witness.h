#pragma once
// A component that writes down the contacts it hears.
#include "support/world.h"

class Witness : public Component {
 public:
  static inline std::string heard;  // "a+b" enter, "a=b" stay, "a-b" exit; solid contacts in capitals

  void AreaEntered(Collider* other) override { Write('+', other->object->name, false); }
  void AreaStayed(Collider* other) override { Write('=', other->object->name, false); }
  void AreaLeft(Collider* other) override { Write('-', other->object->name, false); }
  void CollisionBegan(const Collision& c) override { Write('+', c.object->name, true); }
  void CollisionStayed(const Collision& c) override { Write('=', c.object->name, true); }
  void CollisionEnded(const Collision& c) override { Write('-', c.object->name, true); }

 private:
  void Write(char sign, const std::string& other, bool solid) {
    std::string line = object->name + sign + other;
    if (solid)
      for (char& letter : line) letter = static_cast<char>(std::toupper(letter));
    heard += (heard.empty() ? "" : " ") + line;
  }
};
