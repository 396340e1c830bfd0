#pragma once
// The catalogue: address → template, picture, sound, figure, configuration. An address is a file's name without folder
// and ending, unique within its kind. It is looked up in an index, never joined into a path. A missing or damaged asset
// gives an empty result and a log line.
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/app/task.h"
#include "engine/data/record.h"

class Template;
class Texture;
class SoundData;
class FigureData;

// A counted handle to a loaded asset. Some seconds after the last handle went, the asset leaves the memory.
template <class T>
class Asset {
 public:
  Asset() = default;
  Asset(std::string address, std::shared_ptr<const T> data) : m_address(std::move(address)), m_data(std::move(data)) {}
  const std::string& Address() const { return m_address; }
  const T* Get() const { return m_data.get(); }
  const T* operator->() const { return m_data.get(); }
  explicit operator bool() const { return m_data != nullptr; }
  const std::shared_ptr<const T>& Shared() const { return m_data; }
  friend bool operator==(const Asset& a, const Asset& b) { return a.m_data == b.m_data; }

 private:
  std::string m_address;
  std::shared_ptr<const T> m_data;
};
using TemplateAsset = Asset<Template>;
using Image = Asset<Texture>;
using Sound = Asset<SoundData>;
using Figure = Asset<FigureData>;

template <class T>
bool HasAsset(std::string_view address);
template <class T>
Asset<T> Load(std::string_view address);  // now, so for what is small. The game stops until its bundle has come.
template <class T>
Answer<Asset<T>> LoadLater(std::string address);   // never finishes inside the call
const Json* LoadConfig(std::string_view address);  // stays in memory

// --- How it works ---

enum class AssetKind { Picture, Template, Figure, Sound, Config, Clips, Timeline, Machine, Font };

// Which kind of file a type is loaded from. A module that loads a type of its own adds its line beside that type,
// and its loader with AddLoader (catalogue.h).
constexpr AssetKind KindOf(const Texture*) { return AssetKind::Picture; }
constexpr AssetKind KindOf(const Template*) { return AssetKind::Template; }
constexpr AssetKind KindOf(const FigureData*) { return AssetKind::Figure; }
constexpr AssetKind KindOf(const SoundData*) { return AssetKind::Sound; }
constexpr AssetKind KindOf(const Json*) { return AssetKind::Config; }

namespace detail {
bool HasFile(AssetKind kind, std::string_view address);
std::shared_ptr<const void> LoadAsset(AssetKind kind, std::string_view address);
// In a later frame, when the bundle that holds the asset has been fetched.
void CallWhenFetched(AssetKind kind, std::string_view address, std::function<void()> load);
}  // namespace detail

template <class T>
bool HasAsset(std::string_view address) {
  return detail::HasFile(KindOf(static_cast<const T*>(nullptr)), address);
}

template <class T>
Asset<T> Load(std::string_view address) {
  auto data = std::static_pointer_cast<const T>(detail::LoadAsset(KindOf(static_cast<const T*>(nullptr)), address));
  return data ? Asset<T>(std::string(address), std::move(data)) : Asset<T>();
}

template <class T>
Answer<Asset<T>> LoadLater(std::string address) {
  Answer<Asset<T>> answer;
  detail::CallWhenFetched(KindOf(static_cast<const T*>(nullptr)), address, [address, source = answer.GetSource()] {
    if (source.Wanted()) source.Give(Load<T>(address));
  });
  return answer;
}

template <class T>
struct JsonForm<Asset<T>> {  // its address; "" is none
  static void Read(const Json& from, Asset<T>& to) {
    std::string address;
    ReadJson(from, address);
    to = address.empty() ? Asset<T>() : Load<T>(address);
  }
  static Json Write(const Asset<T>& asset) { return asset.Address(); }
};
