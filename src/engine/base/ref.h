#pragma once
// Weak handles. A Ref to an object or component reads as "none" from the destroy call on.
#include <cstdint>
#include <functional>
#include <memory>
#include <stdexcept>

class Tracked;

// Shared by all Refs to one target; it outlives the target.
struct Life {
  std::uint64_t serial;
  bool wanted = true;    // false from the destroy call on
  bool standing = true;  // false once the memory is gone
};

class Tracked {
 public:
  Tracked() = default;
  Tracked(const Tracked&) = delete;
  Tracked& operator=(const Tracked&) = delete;
  virtual ~Tracked();

  bool Doomed() const { return m_doomed; }  // true from the destroy call on

 protected:
  void Doom();  // from now on all Refs read "none"

 private:
  template <class T>
  friend class Ref;
  const std::shared_ptr<Life>& LifeOf() const;  // made on first use
  mutable std::shared_ptr<Life> m_life;
  bool m_doomed = false;
};

// Thrown by -> and * on a Ref whose target is gone or was never set: the hook ends, the frame goes on.
struct NoTarget : std::logic_error {
  using std::logic_error::logic_error;
};

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : m_target(target) {
    if (target) m_life = static_cast<const Tracked*>(target)->LifeOf();
  }
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : m_target(other.m_target), m_life(other.m_life) {}

  T* Get() const { return m_life && m_life->wanted ? m_target : nullptr; }
  explicit operator bool() const { return Get() != nullptr; }
  operator T*() const { return Get(); }

  // Code that runs on after destroying the target may still use it until the end of the frame.
  T* operator->() const {
    if (!m_life || !m_life->standing) throw NoTarget("used a reference to nothing");
    return m_target;
  }
  T& operator*() const { return *operator->(); }

  std::uint64_t Serial() const { return m_life ? m_life->serial : 0; }  // stable, for ordering and hashing
  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, T* b) { return a.Get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a.Get(); }
  friend bool operator<(const Ref& a, const Ref& b) { return a.Serial() < b.Serial(); }

 private:
  template <class U>
  friend class Ref;
  T* m_target = nullptr;
  std::shared_ptr<Life> m_life;
};

template <class T>
struct std::hash<Ref<T>> {
  std::size_t operator()(const Ref<T>& r) const { return r.Serial(); }
};
