#pragma once
// How one remotely tuned value is read, registered and cached.
#include <string>
#include <vector>

#include "core/remote/remote_records.h"
#include "engine/engine.h"

class RemoteValue {
 public:
  virtual ~RemoteValue() = default;
  virtual bool Read(const std::string& text) = 0;  // false: unreadable, the value stays
  virtual std::string Text() const = 0;

  // The cache holds the text without the blanks around it; numbers and flags stand there as numbers. An empty text
  // takes the value back.
  virtual void Restore(const char* key) {
    if (Store::Has(key)) Read(Store::GetText(key));
  }
  virtual void Keep(const char* key, const std::string& raw) const {
    if (auto text = Trim(raw); text.empty())
      Store::Delete(key);
    else
      Store::SetText(key, text);
  }
};

template <class T>
class PlainValue : public RemoteValue {
 public:
  explicit PlainValue(T& field) : m_field(field) {}
  bool Read(const std::string& text) override;
  std::string Text() const override;
  void Restore(const char* key) override;
  void Keep(const char* key, const std::string& raw) const override;

 private:
  T& m_field;
};

template <class T>
class RecordValue : public RemoteValue {
 public:
  explicit RecordValue(T& field) : m_field(field) {}
  bool Read(const std::string& text) override {
    if (text.empty() || text == "null") return true;  // keeps the record
    auto record = ParseRecord<T>(text, "a remote value");
    if (record) m_field = *record;
    return record.has_value();
  }
  std::string Text() const override { return RecordText(m_field); }

 private:
  T& m_field;
};

class TextListValue : public RemoteValue {  // "6, 8, 12"
 public:
  explicit TextListValue(std::vector<std::string>& field) : m_field(field) {}
  bool Read(const std::string& text) override;
  std::string Text() const override { return Join(m_field, ","); }

 private:
  std::vector<std::string>& m_field;
};

class NumberListValue : public RemoteValue {  // "[5, 10, 15]"; what is no number is left out
 public:
  explicit NumberListValue(std::vector<int>& field) : m_field(field) {}
  bool Read(const std::string& text) override;
  std::string Text() const override { return fmt::format("[{}]", fmt::join(m_field, ",")); }

 private:
  std::vector<int>& m_field;
};

class NotBackToMainValue : public RemoteValue {
 public:
  explicit NotBackToMainValue(NotBackToMainRemoteConfig& field) : m_field(field) {}
  bool Read(const std::string& text) override {
    m_field = NotBackToMainRemoteConfig(text);
    return true;
  }
  std::string Text() const override { return m_field.ToString(); }

 private:
  NotBackToMainRemoteConfig& m_field;
};
