#pragma once
// A running engine with an empty save, three worlds (10, 12 and 8 levels) and the player's model read.
#include "core/config/config_loader.h"
#include "core/remote/remote_config.h"
#include "core/running_level.h"
#include "support/world.h"

class GameTest : public WorldTest {
 protected:
  GameTest();
  void Reach(int world, int level);

  ConfigLoader* progress;
};

// Notes every raise of an event as text, in order.
class RaiseLog {
 public:
  template <class... A>
  void Watch(Event<A...>& event, std::string name) {
    event.Listen(m_owner, [this, name](A... args) {
      text += name;
      ((text += ' ' + Word(args)), ...);
      text += '\n';
    });
  }
  std::string Take() { return std::exchange(text, {}); }

  std::string text;

 private:
  template <class T>
  static std::string Word(const T& value) {
    if constexpr (std::is_enum_v<T>)
      return std::string(EnumName(value));
    else if constexpr (std::is_convertible_v<T, std::string>)
      return value;
    else if constexpr (std::is_integral_v<T>)
      return std::to_string(value);
    else if constexpr (requires { value.has_value(); })
      return value ? "some" : "none";
    else
      return "…";
  }
  Component* m_owner = NewObject("listener")->Add<ConfigLoader>();
};
