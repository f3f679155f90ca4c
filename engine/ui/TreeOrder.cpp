/*
 * Compares the paths from the root to both objects and decides at the first place where they part.
 */
#include "engine/ui/TreeOrder.h"

static std::vector<const GameObject*> PathTo(const GameObject& object) {
  std::vector<const GameObject*> path;
  for (const GameObject* at = &object; at; at = at->Parent().Get()) path.insert(path.begin(), at);
  return path;
}

bool IsLaterInTree(const GameObject& object, const GameObject& other) {
  std::vector<const GameObject*> path = PathTo(object), otherPath = PathTo(other);
  auto [at, otherAt] = std::mismatch(path.begin(), path.end(), otherPath.begin(), otherPath.end());
  // An object is not later than itself or than anything below it.
  if (at == path.end()) return false;
  return otherAt == otherPath.end() || (*at)->IndexInParent() > (*otherAt)->IndexInParent();
}
