// Analytics and attribution as JSON lines, one file each. Ids of the player and keys are left out.
#include <filesystem>
#include <fstream>

#include "engine/data/record.h"
#include "engine/services/local.h"

namespace {
constexpr const char* kLocalId = "local";

class LineFile {
 public:
  LineFile(const std::string& folder, const std::string& name) {
    if (folder.empty()) return;
    const std::string file = folder + "/" + name;
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (std::filesystem::file_size(file, error) > kLargest && !error)
      std::filesystem::rename(file, file + ".old", error);
    m_file.open(file, std::ios::app);
  }

  void Write(const char* kind, const std::string& name, Json values) {
    if (!m_file.is_open()) return;
    const Json line = {{"time", WallClock::UnixSeconds()}, {kind, name}, {"values", std::move(values)}};
    m_file << line.dump(-1, ' ', false, Json::error_handler_t::replace) << std::endl;
  }

 private:
  static constexpr std::uintmax_t kLargest = 10 << 20;
  std::ofstream m_file;
};

class AnalyticsFile : public Analytics {
 public:
  explicit AnalyticsFile(const std::string& folder) : m_lines(folder, "analytics.jsonl") {}

  void Log(const std::string& event, const Parameters& parameters) override {
    Json values = Json::object();
    for (const auto& [name, value] : parameters)
      values[name] = std::visit([](const auto& any) { return WriteJson(any); }, value);
    m_lines.Write("event", event, values);
  }
  void SetUserId(const std::string&) override {}
  void SetUserProperty(const std::string& name, const std::string&) override { m_lines.Write("property", name, {}); }
  Answer<std::string> InstanceId() override {
    Answer<std::string> answer;
    answer.GetSource().Give(kLocalId);
    return answer;
  }

 private:
  LineFile m_lines;
};

class AttributionFile : public Attribution {
 public:
  explicit AttributionFile(const std::string& folder) : m_lines(folder, "attribution.jsonl") {}

  void SetHost(const std::string&, const std::string&) override {}
  void SetDebugLog(bool) override {}
  void Start(const std::string&, const std::string&, std::optional<Conversions>) override {}
  void Log(const std::string& event, const TextMap& values) override { m_lines.Write("event", event, WriteJson(values)); }
  void LogRevenue(const AdRevenue& revenue, const TextMap& extra) override {
    Json values = {{"amount", revenue.amount}, {"currency", revenue.currency}, {"mediation", revenue.mediation}};
    for (auto& [name, value] : extra) values[name] = value;
    m_lines.Write("revenue", revenue.network, values);
  }
  std::string InstallationId() const override { return kLocalId; }

 private:
  LineFile m_lines;
};
}  // namespace

std::unique_ptr<Analytics> LocalAnalytics(const std::string& folder) { return std::make_unique<AnalyticsFile>(folder); }
std::unique_ptr<Attribution> LocalAttribution(const std::string& folder) {
  return std::make_unique<AttributionFile>(folder);
}
