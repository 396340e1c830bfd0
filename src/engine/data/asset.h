#pragma once
// The catalogue: address → template, picture, sound, figure, configuration. Addresses are looked up in an index made
// by the build, never joined into a path. A missing one gives an empty result and a log line.
#include <memory>
#include <string>
#include <string_view>

#include "engine/app/task.h"
#include "engine/data/record.h"

class Template;
class Texture;
class SoundData;
class FigureData;

// A counted handle to a loaded asset; the asset is released with its last handle.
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

bool HasAsset(std::string_view address);
template <class T>
Asset<T> Load(std::string_view address);  // now; for what is small or surely there
template <class T>
Answer<Asset<T>> LoadLater(std::string address);  // never finishes inside the call
const Json* LoadConfig(std::string_view address);
