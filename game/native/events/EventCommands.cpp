// The names under which the events are sent, found by their functions.
#include <algorithm>
#include <cctype>
#include <string>
#include <unordered_map>

#include "engine/base/Error.h"
#include "game/core/ServerHandlers.h"
#include "game/native/events/AllEvents.h"
#include "game/native/events/HeroOf.h"

namespace {

using Function = void (*)();
// One line of the event lists as text. The parameters and the payload keep their parentheses, and
// the payload is null for HANDLER and SILENT lines. hero counts from 0 and stays -1 unless the
// line gives a place.
struct Command {
  const char *name, *parameters, *payload;
  int hero = -1;  // where the payload names the one whom it is about
};

#undef EVENT
#undef EVENT_AS
#undef HANDLER
#undef SILENT
// The cast gives functions of different signatures one key type; the pointer serves only as a key
// here and isn't called. Without an extra argument, __VA_OPT__ drops the comma too, so hero keeps
// its default.
#define ROW(name, command, parameters, payload, ...) \
  {reinterpret_cast<Function>(&ServerEvents::name),  \
   {command, #parameters, payload __VA_OPT__(, ) __VA_ARGS__}},
#define EVENT(name, parameters, payload, ...) \
  ROW(name, #name, parameters, #payload __VA_OPT__(, ) __VA_ARGS__)
#define EVENT_AS(name, command, parameters, payload, ...) \
  ROW(name, command, parameters, #payload __VA_OPT__(, ) __VA_ARGS__)
#define HANDLER(name, parameters) ROW(name, #name, parameters, nullptr)
#define SILENT(name, parameters) ROW(name, #name, parameters, nullptr)

const std::unordered_map<Function, Command>& Commands() {
  static const std::unordered_map<Function, Command> commands{
#include "game/native/events/AllEvents.inc"
  };
  return commands;
}

// The key must be the address of a listed function, cast to Function; for others this throws.
const Command& Find(Function event) {
  auto found = Commands().find(event);
  if (found == Commands().end()) throw Error("This is no event of the native library");
  return found->second;
}

// "(Map<int, int> states, float now)" names "(states, now)".
std::string NamesIn(const std::string& parameters) {
  // A word ends at a character that no name can have, so the type before a space is dropped and
  // only the word right before a comma or the closing parenthesis is kept. In the example, the
  // comma within Map<int, int> comes at depth 1 and adds nothing. "()" stays "()".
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

int ServerEvents::HeroOf(const FromServerData& answer) {
  static const auto places = [] {
    std::unordered_map<std::string_view, int> places;
    for (auto& [function, command] : Commands()) {
      // Keyed by command, not by function: lines that share a command must give the same hero
      // place, or one overwrites the other.
      if (command.hero >= 0) places[command.name] = command.hero;
    }
    return places;
  }();
  auto place = places.find(answer.m_cmd.View());
  return place == places.end() ? 0 : answer.Get<std::int32_t>(place->second);
}

Text ServerEvents::CommandOf(Function event) {
  return Find(event).name;
}

bool ServerEvents::SendsItsParameters(Function event) {
  const Command& command = Find(event);
  // The texts are compared exactly, so a payload needs one space after each comma. (int ret, int
  // card_id) matches (ret, card_id), but not (card_id) or (card_id, ret).
  return command.payload && NamesIn(command.parameters) == command.payload;
}
