#include "game/core/Chosen.h"

#include <map>
#include <string>

#include "game/core/TheOne.h"

namespace {

using Choices = std::map<std::string, Value, std::less<>>;

Choices now;
std::map<ESubSys, Choices> left;  // nobody can step back to a system in two ways
int number = 0;

const AtReLogin forget([] { left.clear(); });

}  // namespace

int Visit::Number() {
  return number;
}
Value Visit::Find(const char* name) {
  auto known = now.find(name);
  return known == now.end() ? Value() : known->second;
}
void Visit::Note(const char* name, Value choice) {
  now[name] = std::move(choice);
}
void Visit::Forget(const char* name) {
  now.erase(name);
}

void Visit::Leave(ESubSys system) {
  left[system] = std::exchange(now, {});
}
void Visit::Enter(ESubSys system, bool isStepBack) {
  ++number;
  now = isStepBack ? std::exchange(left[system], {}) : Choices();
}
