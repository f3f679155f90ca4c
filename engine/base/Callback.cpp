/*
 * Keeps the ordered list of targets that callbacks of all argument types share. Changes take a
 * copy or move the list out first, because a callback may be given to itself and dropped targets
 * may run destructors.
 */
#include "engine/base/Callback.h"

#include <algorithm>

CallbackBase::CallbackBase() = default;
CallbackBase::CallbackBase(const CallbackBase&) = default;
CallbackBase::~CallbackBase() = default;

void CallbackBase::Clear() {
  auto dropped = std::exchange(m_targets, {});
}

std::vector<Ref<Shared>> CallbackBase::GetOwners() const {
  std::vector<Ref<Shared>> owners;
  for (const Target& target : m_targets) owners.push_back(target.owner);
  return owners;
}

void CallbackBase::Hold(Shared* owner, Name name, Call* call) {
  // Remembers whether there was an owner, to tell a plain function from a target whose owner is
  // gone.
  m_targets.push_back({owner, owner != nullptr, name, std::shared_ptr<Call>(call)});
}

void CallbackBase::Swap(CallbackBase& other) noexcept {
  std::swap(m_targets, other.m_targets);
}

bool CallbackBase::Equals(const CallbackBase& other) const {
  return m_targets == other.m_targets;
}

void CallbackBase::AddAll(const CallbackBase& others) {
  // With others being this very callback, insert would read from the vector it grows.
  auto added = others.m_targets;
  m_targets.insert(m_targets.end(), added.begin(), added.end());
}

void CallbackBase::RemoveAll(const CallbackBase& others) {
  auto removed = others.m_targets;
  for (const Target& target : removed) {
    // Only the first equal target goes for each one given.
    auto at = std::find(m_targets.begin(), m_targets.end(), target);
    if (at != m_targets.end()) m_targets.erase(at);
  }
}
