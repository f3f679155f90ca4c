// The names under which the events are sent, found by their functions.
#include <cctype>
#include <string>
#include <unordered_map>

#include "engine/base/Error.h"
#include "game/core/ServerHandlers.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/MiniGameEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/SocialEvents.h"

namespace {

using Function = void (*)();
struct Command {
  const char *name, *parameters, *payload;
};

#undef EVENT
#undef EVENT_AS
#undef HANDLER
#undef SILENT
#define ROW(name, command, parameters, payload) \
  {reinterpret_cast<Function>(&ServerEvents::name), {command, #parameters, payload}},
#define EVENT(name, parameters, payload) ROW(name, #name, parameters, #payload)
#define EVENT_AS(name, command, parameters, payload) ROW(name, command, parameters, #payload)
#define HANDLER(name, parameters) ROW(name, #name, parameters, nullptr)
#define SILENT(name, parameters) ROW(name, #name, parameters, nullptr)

const std::unordered_map<Function, Command>& Commands() {
  static const std::unordered_map<Function, Command> commands{
#include "game/native/events/ActivityEvents.inc"
#include "game/native/events/AppearanceEvents.inc"
#include "game/native/events/BattleEvents.inc"
#include "game/native/events/CompetitionEvents.inc"
#include "game/native/events/ConnectionEvents.inc"
#include "game/native/events/FamilyEvents.inc"
#include "game/native/events/HeroEvents.inc"
#include "game/native/events/ItemEvents.inc"
#include "game/native/events/MiniGameEvents.inc"
#include "game/native/events/PlayerEvents.inc"
#include "game/native/events/SocialEvents.inc"
  };
  return commands;
}

// "(Map<int, int> states, float now)" names "(states, now)".
std::string NamesIn(const std::string& parameters) {
  std::string names = "(", word;
  int depth = 0;
  for (char c : parameters.substr(1)) {
    if (c == '<') ++depth;
    if (c == '>') --depth;
    if (depth == 0 && (c == ',' || c == ')')) names += word + (c == ',' ? ", " : ")");
    bool isName = std::isalnum(static_cast<unsigned char>(c)) || c == '_';
    word = isName ? word + c : "";
  }
  return names;
}

}  // namespace

Text ServerEvents::CommandOf(Function event) {
  auto found = Commands().find(event);
  if (found == Commands().end()) throw Error("This is no event of the native library");
  const Command& command = found->second;
  if (!command.payload || NamesIn(command.parameters) != command.payload) {
    throw Error(std::string(command.name) + " does not send its parameters: take it by its name");
  }
  return command.name;
}
