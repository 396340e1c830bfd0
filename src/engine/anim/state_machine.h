#pragma once
// State machines from one JSON graph. docs/figures.md shows how to write it.
#include <map>
#include <string>
#include <string_view>

#include "engine/data/asset.h"
#include "engine/scene/component.h"

enum class ParameterKind { Float, Int, Bool, Trigger };

struct StateTransition {
  std::string to;
  std::vector<std::string> when;  // all must hold: "IsGround", "!IsGround", "SpeedX > 0.5", "Index == 1"
  float after = 0;                // seconds in the state
  RECORD(to, when, after)

  struct Condition {
    std::string parameter;
    bool (*holds)(float parameter, float value);
    float value;
  };
  std::vector<Condition> conditions;  // `when`, taken apart
};

struct StateLayer {
  std::string start;
  std::map<std::string, std::vector<StateTransition>> states;
  std::vector<StateTransition> any;  // from every state but their own goal; they come first
  RECORD(start, states, any)
};

struct StateGraph {
  std::map<std::string, ParameterKind> parameters;
  std::vector<StateLayer> layers;
  RECORD(parameters, layers)

  static StateGraph Read(const Json& json, const std::string& file);  // ways that lead nowhere are logged and left out
};
constexpr AssetKind KindOf(const StateGraph*) { return AssetKind::Machine; }

// Runs on game time, one transition a frame in each layer. A transition uses up the triggers it asked for.
class StateMachine : public Component {
 public:
  Asset<StateGraph> graph;
  Event<std::string_view, int> exitEvent, enterEvent;  // state and layer; the exit comes first

  std::string_view State(int layer = 0) const;
  void SetFloat(std::string_view name, float value) { Set(name, value); }
  void SetInt(std::string_view name, int value) { Set(name, static_cast<float>(value)); }
  void SetBool(std::string_view name, bool value) { Set(name, value); }
  void SetTrigger(std::string_view name) { Set(name, 1); }
  void ResetTrigger(std::string_view name) { Set(name, 0); }
  float GetFloat(std::string_view name) const;
  int GetInt(std::string_view name) const { return static_cast<int>(GetFloat(name)); }
  bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }
  std::vector<std::string> Parameters(ParameterKind kind) const;

  void Advance();  // once a frame, by the animation module

 private:
  struct Layer {
    std::string state;  // "" before the start
    float time = 0;
  };
  void Set(std::string_view name, float value);
  void AdvanceLayer(std::size_t index);
  void Enter(std::size_t index, const std::string& state);
  const StateTransition* Due(const StateLayer& layer, const Layer& now) const;

  std::map<std::string, float, std::less<>> m_values;
  std::vector<Layer> m_layers;
};
