// Remote values from JSON files: an object of keys and values. A value may be anything; objects and lists read as
// their JSON text.
#include "engine/base/log.h"
#include "engine/data/catalogue.h"
#include "engine/data/files.h"
#include "engine/data/text.h"
#include "engine/services/local.h"

namespace {
void AddValues(const Json& json, TextMap& values) {
  for (const auto& [key, value] : json.items())
    values[key] = value.is_string() ? value.get<std::string>() : value.dump();
}

class RemoteFiles : public RemoteValues {
 public:
  explicit RemoteFiles(const std::string& folder) : m_ownFile(folder.empty() ? "" : folder + "/remote.json") {}

  void Check(std::function<void(bool)> done) override {
    CallLater([done] { done(true); });
  }
  void SetDefaults(const TextMap& values) override { m_defaults = values; }
  void Fetch(float, std::function<void(bool)> done) override {
    CallLater([done, ok = Read()] { done(ok); });
  }
  void Activate(std::function<void()> done) override {
    m_active = m_fetched;
    CallLater(done);
  }
  std::string Text(const std::string& key) const override {
    for (const TextMap* values : {&m_active, &m_defaults})
      if (auto found = values->find(key); found != values->end()) return found->second;
    return "";
  }

 private:
  bool Read() {
    m_fetched.clear();
    if (const Json* shipped = LoadConfig("remote")) AddValues(*shipped, m_fetched);
    if (!ReadFile(m_ownFile)) return true;
    try {
      AddValues(ReadJsonFile(m_ownFile), m_fetched);
      return true;
    } catch (const BadData& bad) {
      LogWarning("Remote values - {}: {}", m_ownFile, bad.what());
      return false;
    }
  }

  const std::string m_ownFile;
  TextMap m_defaults, m_fetched, m_active;
};
}  // namespace

long long RemoteValues::Whole(const std::string& key) const { return ParseLong(Text(key)).value_or(0); }
double RemoteValues::Number(const std::string& key) const { return ParseFloat(Text(key)).value_or(0); }
bool RemoteValues::Flag(const std::string& key) const {
  const std::string text = ToLower(Text(key));
  return text == "true" || text == "1";
}

std::unique_ptr<RemoteValues> LocalRemoteValues(const std::string& folder) {
  return std::make_unique<RemoteFiles>(folder);
}
