#pragma once
// Small helpers that many parts share.
#include <functional>
#include <future>
#include <optional>
#include <string>

#include "engine/engine.h"

namespace GameUtils {
std::string CoinToString(long long coin);  // thousands apart, in the player's way
std::string GetLanguageString(const std::string& language);
Object* RecursiveFindChild(const Object* parent, std::string_view childName);  // depth first; none when absent
Vec3 TransformPointOnly(const Object* transform, const Vec3& position);        // moved only, not turned or scaled
Vec3 InverseTransformPointOnly(const Object* transform, const Vec3& position);

// Descramble away from the main thread, where `complete` runs, too.
std::future<void> DecryptXOR(std::string data, std::string baseKey, std::function<void(std::string)> complete);
// AES in blocks chained from the application's own start; the future throws when key or data don't fit.
std::future<std::string> DecryptAsync(std::string data, std::string key);
}  // namespace GameUtils

namespace GameExtension {
void SetSkin(FigureView* figure, std::string_view skinName);
void DressForEvent(FigureView* figure, std::string_view skinName = "7");  // while one runs
void SetMixSkin(FigureView* figure, const std::string& skinName, const std::string& weapon);  // those it has
Object* GetTransformBinding(const Timeline* director, const std::string& track);              // none when unbound
void ShowStars(const Object* stars, int taken);  // a row's children; the others are grey
bool IsPremiumSkin(const std::string& skinID);
bool IsTreasureSkin(const std::string& skinID);
bool IsUniqueSkin(const std::string& skinID);
bool IsEventSkin(const std::string& skinID);
}  // namespace GameExtension

enum class FormatTimeType { Sec = 1, MinSec = 2, HouMinSec = 3 };  // how many parts are shown

namespace TimeExtension {
std::string FormatTime(FormatTimeType formatType, int seconds);  // "02:05"; whole hours or days beyond are dropped
std::string ToDescriptionString(FormatTimeType val);             // "" for none of the three
}  // namespace TimeExtension

// Computed when it is first asked for.
template <class T>
class LazyValue {
 public:
  explicit LazyValue(std::function<T()> initializer) : _initializer(std::move(initializer)) {}

  void ForceInit() {
    if (!_value) _value = _initializer();
  }
  const T& value() {
    ForceInit();
    return *_value;
  }
  void SetValue(T value) { _value = std::move(value); }

 private:
  std::function<T()> _initializer;
  std::optional<T> _value;
};

// Keeps a stretched interface rectangle clear of a notch at the screen's left edge.
class SafeAreaHelper : public Component {
 public:
  void Started() override;
};
