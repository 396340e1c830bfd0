#include "core/game_utils.h"

#include "core/main_model.h"

COMPONENT(SafeAreaHelper, Component) {}

std::string GameUtils::CoinToString(long long coin) {
  return WithThousands(coin, GetLanguageString(Screen::Language()) == "vi");
}

std::string GameUtils::GetLanguageString(const std::string& language) { return language == "vi" ? "vi" : "en-US"; }

Object* GameUtils::RecursiveFindChild(const Object* parent, std::string_view childName) {
  for (Object* child : parent->Children()) {
    if (child->name == childName) return child;
    if (Object* found = RecursiveFindChild(child, childName)) return found;
  }
  return nullptr;
}

Vec3 GameUtils::TransformPointOnly(const Object* transform, const Vec3& position) {
  return position + transform->Position();
}

Vec3 GameUtils::InverseTransformPointOnly(const Object* transform, const Vec3& position) {
  return position - transform->Position();
}

void GameExtension::SetSkin(FigureView* figure, std::string_view skinName) { figure->SetSkin(skinName); }

bool GameExtension::IsPremiumSkin(const std::string& skinID) {
  return StoreConfig::Find(MainModel::storeConfig.premium_skins, skinID);
}
bool GameExtension::IsTreasureSkin(const std::string& skinID) {
  return StoreConfig::Find(MainModel::storeConfig.treasure_skins, skinID);
}
bool GameExtension::IsUniqueSkin(const std::string& skinID) {
  return StoreConfig::Find(MainModel::storeConfig.unique_skins, skinID);
}
bool GameExtension::IsEventSkin(const std::string& skinID) {
  return StoreConfig::Find(MainModel::storeConfig.event_skins, skinID);
}

std::string TimeExtension::FormatTime(FormatTimeType formatType, int seconds) {
  std::string text = fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
  return text.substr(text.size() + 1 - 3 * static_cast<int>(formatType));
}

void SafeAreaHelper::Started() {
  float left = Canvas::SafeArea().Min().x;
  auto* rect = Get<Rect>();
  rect->SetAnchored({left / 2, rect->Anchored().y});
  rect->SetSize({-left, rect->Size().y});
}
