/*
 * Gives each component its object, class and serial number at birth, and remembers weakly which
 * subscription lists it is in, so that it can leave them by itself.
 */
#include "engine/scene/component.h"

#include <algorithm>

#include "engine/scene/first_call.h"
#include "engine/scene/state.h"

namespace {
std::uint64_t s_lastSerial = 0;
}  // namespace

Component::Component() : object(s_birth.object), m_class(s_birth.info), m_serial(++s_lastSerial) {}
Component::~Component() = default;

void Component::SwitchOn(bool on) {
  if (on != m_on) SceneState::Get().SwitchOn(*this, on);
}

void Component::DropSubscriptions(bool onlyWhileEnabled) {
  for (auto& known : std::vector(m_subscriptions))
    if (auto list = known.lock()) list->Drop(this, onlyWhileEnabled);
  if (!onlyWhileEnabled) m_subscriptions.clear();
}

void detail::Remember(Component* owner, const std::shared_ptr<Subscriptions>& list) {
  auto& all = owner->m_subscriptions;
  // Taking the list out before adding it keeps it in there once, however often the owner
  // subscribes; expired ones go along.
  std::erase_if(all,
                [&](const std::weak_ptr<Subscriptions>& known) { return known.expired() || known.lock() == list; });
  all.push_back(list);
}
