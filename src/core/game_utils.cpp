/*
 * Carries out the shared helpers for text, object trees, decryption, skins and time, nearly all of
 * them free functions without state of their own. Decryption runs on a thread started by
 * std::async, and its result or exception comes back through the future. Tree searches go depth
 * first and return pointers to what their owner still holds, or null. The skin checks look an id
 * up in the lists of MainModel's store config, so that config has to be loaded before they can
 * find anything. SafeAreaHelper is the one component here and adjusts its rectangle once, when it
 * starts.
 */
#include "core/game_utils.h"

#include <openssl/evp.h>

#include "core/main_model.h"
#include "core/remote/remote_config.h"
#include "core/start/encrypted_bundle_utils.h"

COMPONENT(SafeAreaHelper, Component) {}

namespace {

// The key's length in bytes alone picks the AES variant. Any other length throws, which a caller
// of DecryptAsync meets at the future's get().
const EVP_CIPHER* CipherFor(const std::string& key) {
  switch (key.size()) {
    case 16:
      return EVP_aes_128_cbc();
    case 24:
      return EVP_aes_192_cbc();
    case 32:
      return EVP_aes_256_cbc();
    default:
      throw std::invalid_argument("a key has 16, 24 or 32 bytes");
  }
}

std::string DecryptAes(const std::string& data, const std::string& key) {
  auto bytes = [](const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); };
  // CBC takes a start of one block, so KeyText has to yield at least 16 bytes here.
  std::string start = EncryptedBundleUtils::KeyText(ApplicationId()).substr(0, 16);
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  // OpenSSL may write up to one block more than it was given, hence the 16 spare bytes. They are
  // cut off again at the end.
  std::string plain(data.size() + 16, '\0');
  auto* out = reinterpret_cast<unsigned char*>(plain.data());
  int size = 0, last = 0;
  bool done = EVP_DecryptInit_ex(cipher.get(), CipherFor(key), nullptr, bytes(key), bytes(start)) &&
              EVP_CIPHER_CTX_set_padding(cipher.get(), 0) &&  // the last block was filled with zeros
              EVP_DecryptUpdate(cipher.get(), out, &size, bytes(data), static_cast<int>(data.size())) &&
              EVP_DecryptFinal_ex(cipher.get(), out + size, &last);
  if (!done) throw std::runtime_error("the data can't be decrypted");
  plain.resize(size + last);
  return plain;
}

// A track is tested before the tracks nested in it. The result points into the given vector, so it
// holds only while that vector is alive and unchanged.
const TimelineTrack* FindTrack(const std::vector<TimelineTrack>& tracks, const std::string& name) {
  for (auto& track : tracks) {
    if (track.name == name) return &track;
    if (auto* found = FindTrack(track.tracks, name)) return found;
  }
  return nullptr;
}

}  // namespace

std::string GameUtils::CoinToString(long long coin) {
  return WithThousands(coin, GetLanguageString(Screen::Language()) == "vi");
}

std::string GameUtils::GetLanguageString(const std::string& language) { return language == "vi" ? "vi" : "en-US"; }

Object* GameUtils::RecursiveFindChild(const Object* parent, std::string_view childName) {
  // The parent itself is not tested. A deep match under an early child wins over a direct child
  // that comes later.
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

std::future<void> GameUtils::DecryptXOR(std::string data, std::string baseKey,
                                        std::function<void(std::string)> complete) {
  // The strings are moved into the task, so the caller's may go away. The future must be kept,
  // since the destructor of one from std::async waits for the task to end.
  return std::async(std::launch::async, [data = std::move(data), baseKey = std::move(baseKey), complete]() mutable {
    complete(EncryptedBundleUtils::DecryptXOR(std::move(data), baseKey));
  });
}

std::future<std::string> GameUtils::DecryptAsync(std::string data, std::string key) {
  return std::async(std::launch::async, DecryptAes, std::move(data), std::move(key));
}

void GameExtension::SetSkin(FigureView* figure, std::string_view skinName) { figure->SetSkin(skinName); }

void GameExtension::DressForEvent(FigureView* figure, std::string_view skinName) {
  if (!RemoteConfig::runningEvent.empty()) SetSkin(figure, skinName);
}

void GameExtension::SetMixSkin(FigureView* figure, const std::string& skinName, const std::string& weapon) {
  std::vector<std::string> worn;
  // Skin "a" and weapon "b" give "a+b" if the figure has both, and just "b" if it lacks the first.
  // If it has neither, an empty name is set.
  for (auto& skin : {skinName, weapon})
    if (figure->HasSkin(skin)) worn.push_back(skin);
  figure->SetSkin(Join(worn, "+"));
}

Object* GameExtension::GetTransformBinding(const Timeline* director, const std::string& track) {
  if (!director || !director->timeline) return nullptr;
  auto* found = FindTrack(director->timeline->tracks, track);
  if (!found) return nullptr;
  // A track without a target name stands for the director's own object.
  return found->target.empty() ? director->object : director->object->Find(found->target);
}

void GameExtension::ShowStars(const Object* stars, int taken) {
  // With taken 2 and three children, the counter reads 2, 1 and 0, so only the third turns grey.
  // Each child needs an ImageView.
  for (Object* star : stars->Children()) star->Get<ImageView>()->grey = taken-- <= 0;
}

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
  // The text has 8 characters, and the cut relies on the enum's numbers: Sec starts at 6, MinSec
  // at 3, HouMinSec at 0. So 3725 seconds, "01:02:05", become "02:05" as MinSec.
  return text.substr(text.size() + 1 - 3 * static_cast<int>(formatType));
}

std::string TimeExtension::ToDescriptionString(FormatTimeType val) {
  static const std::map<FormatTimeType, std::string> kFormats = {{FormatTimeType::Sec, "{0:D2}"},
                                                                 {FormatTimeType::MinSec, "{0:D2}:{1:D2}"},
                                                                 {FormatTimeType::HouMinSec, "{0:D2}:{1:D2}:{2:D2}"}};
  auto found = kFormats.find(val);
  return found == kFormats.end() ? "" : found->second;
}

void SafeAreaHelper::Started() {
  float left = Canvas::SafeArea().Min().x;
  auto* rect = Get<Rect>();
  // Half the inset as shift and the whole inset off the width move only the left edge, given a
  // centred pivot. An inset of 80 shifts by 40 and narrows by 80, so the right edge stays. Any
  // earlier x offset and width are overwritten.
  rect->SetAnchored({left / 2, rect->Anchored().y});
  rect->SetSize({-left, rect->Size().y});
}
