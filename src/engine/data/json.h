#pragma once
// A JSON value. Objects keep the order of their members.
//
// The text is read and written by a library; its own value type would cost every file that sees it a second or more
// to compile, and all components see this one.
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

class Json {
 public:
  using Member = std::pair<std::string, Json>;
  struct exception : std::runtime_error {
    using std::runtime_error::runtime_error;
  };
  using parse_error = exception;
  enum class error_handler_t { replace };  // damaged UTF-8 is always replaced

  Json() = default;
  Json(std::nullptr_t) {}
  Json(bool value) : m_value(value) {}
  template <std::integral T>
  requires(!std::same_as<T, bool>) Json(T value) : m_value(static_cast<std::int64_t>(value)) {}
  template <std::floating_point T>
  Json(T value) : m_value(static_cast<double>(value)) {}
  Json(std::string value) : m_value(std::move(value)) {}
  Json(std::string_view value) : m_value(std::string(value)) {}
  Json(const char* value) : m_value(std::string(value)) {}
  Json(std::vector<Json> list) : m_value(std::move(list)) {}
  Json(std::initializer_list<Json> values);  // an object when all are {"name", value}, else a list

  Json(std::vector<Member> members) : m_value(std::move(members)) {}

  static Json array() { return Json(std::vector<Json>()); }
  static Json object();
  static Json parse(std::string_view text);  // throws parse_error with line and column
  static Json parse_or_null(std::string_view text);
  std::string dump(int indent = -1, char = ' ', bool ascii = false, error_handler_t = {}) const;

  bool is_null() const { return Is<std::monostate>(); }
  bool is_boolean() const { return Is<bool>(); }
  bool is_string() const { return Is<std::string>(); }
  bool is_array() const { return Is<std::vector<Json>>(); }
  bool is_object() const { return Is<std::vector<Member>>(); }
  bool is_number() const { return is_number_integer() || Is<double>(); }
  bool is_number_integer() const { return Is<std::int64_t>(); }
  bool is_number_unsigned() const { return is_number_integer() && std::get<std::int64_t>(m_value) >= 0; }
  bool is_number_float() const { return Is<double>(); }

  // The value as that type; throws when it is of another kind.
  template <class T>
  T get() const {
    if constexpr (std::same_as<T, std::string>)
      return Text();
    else if constexpr (std::same_as<T, bool>)
      return Flag();
    else if constexpr (std::integral<T>)
      return static_cast<T>(Whole());
    else
      return static_cast<T>(Number());
  }
  template <class T>
  T get_ref() const {
    return Text();
  }

  // --- Members of an object, elements of a list ---
  std::size_t size() const;
  bool empty() const { return size() == 0; }
  bool contains(std::string_view name) const { return Find(name); }
  const std::vector<Member>& items() const;
  std::vector<Member>& items();
  const Json& at(std::string_view name) const;
  const Json& at(std::size_t place) const;
  Json& operator[](std::string_view name);  // added when missing
  Json& operator[](const char* name) { return (*this)[std::string_view(name)]; }
  const Json& operator[](std::string_view name) const { return at(name); }
  const Json& operator[](const char* name) const { return at(std::string_view(name)); }
  template <std::integral T>
  const Json& operator[](T place) const {
    return at(static_cast<std::size_t>(place));
  }
  template <std::integral T>
  Json& operator[](T place) {
    return const_cast<Json&>(at(static_cast<std::size_t>(place)));
  }
  void push_back(Json value);
  void erase(std::string_view name);
  const Json& front() const { return at(std::size_t{0}); }
  const Json& back() const { return at(size() - 1); }

  // Goes over the elements of a list or the values of an object.
  class const_iterator {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = Json;
    using difference_type = std::ptrdiff_t;
    using pointer = const Json*;
    using reference = const Json&;

    const_iterator() = default;
    const_iterator(const Json* owner, std::size_t place) : m_owner(owner), m_place(place) {}
    const Json& operator*() const { return m_owner->ValueAt(m_place); }
    const Json* operator->() const { return &**this; }
    const_iterator& operator++() { return ++m_place, *this; }
    const_iterator operator++(int) { return {m_owner, m_place++}; }
    friend bool operator==(const const_iterator&, const const_iterator&) = default;

   private:
    const Json* m_owner = nullptr;
    std::size_t m_place = 0;
  };
  const_iterator begin() const { return {this, 0}; }
  const_iterator end() const { return {this, size()}; }
  const_iterator find(std::string_view name) const;

  friend bool operator==(const Json&, const Json&) = default;

 private:
  template <class T>
  bool Is() const {
    return std::holds_alternative<T>(m_value);
  }
  const std::string& Text() const;
  bool Flag() const;
  std::int64_t Whole() const;
  double Number() const;
  const Json* Find(std::string_view name) const;
  const Json& ValueAt(std::size_t place) const;

  std::variant<std::monostate, bool, std::int64_t, double, std::string, std::vector<Json>, std::vector<Member>> m_value;
};
