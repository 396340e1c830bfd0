#pragma once
// Small helpers that many parts share.
#include <string>

#include "engine/engine.h"

namespace GameUtils {
std::string CoinToString(long long coin);  // thousands apart, in the player's way
std::string GetLanguageString(const std::string& language);
Object* RecursiveFindChild(const Object* parent, std::string_view childName);  // depth first; none when absent
Vec3 TransformPointOnly(const Object* transform, const Vec3& position);        // moved only, not turned or scaled
Vec3 InverseTransformPointOnly(const Object* transform, const Vec3& position);
}  // namespace GameUtils

namespace GameExtension {
void SetSkin(FigureView* figure, std::string_view skinName);
bool IsPremiumSkin(const std::string& skinID);
bool IsTreasureSkin(const std::string& skinID);
bool IsUniqueSkin(const std::string& skinID);
bool IsEventSkin(const std::string& skinID);
}  // namespace GameExtension

enum class FormatTimeType { Sec = 1, MinSec = 2, HouMinSec = 3 };  // how many parts are shown

namespace TimeExtension {
std::string FormatTime(FormatTimeType formatType, int seconds);  // "02:05"; whole hours or days beyond are dropped
}

// Keeps a stretched interface rectangle clear of a notch at the screen's left edge.
class SafeAreaHelper : public Component {
 public:
  void Started() override;
};
