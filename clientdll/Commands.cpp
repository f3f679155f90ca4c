/*
 * Runs the text commands of the client. Verb objects enter their handlers in one map;
 * handleTextInput cuts the verb off the line, and Play calls its handler with a Words that gives
 * up the remaining text from the front. A handler gives up by Refuse, whose exception Play turns
 * into a hint on the screen and the result -1. The game is settled before the answer goes out.
 */
#include "clientdll/Commands.h"

#include <map>

#include "abi/ClientEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Luck.h"
#include "clientdll/raise/Login.h"
#include "engine/base/Enlist.h"
#include "engine/base/Numbers.h"

namespace {

struct Refusal : Error {
  using Error::Error;
};

struct Known {
  void (*play)(Game&, Words&);
  bool answers;
};
// Made at the first call, since a Verb in another file may be constructed before the statics of
// this one.
auto& Verbs() {
  static auto* verbs = new std::map<std::string_view, Known>;
  return *verbs;
}

constexpr int answered = 0, refused = -1;

// Nobody touches anything without an answer, whatever became of it.
int Play(Game& game, std::string_view verb, Words words) {
  Text why = "今はできません";
  try {
    Verbs().at(verb).play(game, words);
    return answered;
  } catch (const Refusal& refusal) {
    // A refusal without a text of its own keeps the general one.
    if (*refusal.what()) why = refusal.what();
  } catch (...) {
    LogCaught(Str("the command ", verb));
  }
  Raise::handleHintMessage(game.Client(), GameClient::EHintType_System, why);
  return refused;
}

}  // namespace

void Refuse(const Text& why) {
  throw Refusal(why.CStr());
}

Verb::Verb(const char* name, void (*play)(Game& game, Words& words), bool answers) {
  Enlist(Verbs(), "verb", name, Known{play, answers});
}

Text Words::Word() {
  m_rest.remove_prefix(std::min(m_rest.find_first_not_of(' '), m_rest.size()));
  // From "12 3" this takes "12" and removes three characters, leaving "3". For the last word find
  // gives npos, and both limits keep the cuts within the text, so that AtEnd() holds afterwards.
  auto end = std::min(m_rest.find(' '), m_rest.size());
  if (end == 0) Refuse();
  Text word = m_rest.substr(0, end);
  m_rest.remove_prefix(std::min(end + 1, m_rest.size()));
  return word;
}

bool Words::Switch() {
  Text wanted = Word();
  if (!(wanted == "on") && !(wanted == "off")) Refuse(wanted);
  return wanted == "on";
}

Text Words::Rest() {
  return std::exchange(m_rest, {});
}

std::int64_t Words::Long() {
  auto number = ParseInt64(Word());
  if (!number) Refuse();
  return *number;
}

int Words::Int() {
  std::int64_t number = Long();
  // A number such as 3000000000 is refused here instead of being cut down to some other int.
  if (!std::in_range<int>(number)) Refuse();
  return static_cast<int>(number);
}

double Words::Number() {
  auto number = ParseDouble(Word());
  if (!number) Refuse();
  return *number;
}

int handleTextInput(int local_client_id, const char* pstr) {
  return Ask(local_client_id, [&](Game& game) {
    std::string_view line = pstr ? pstr : "";
    std::string_view verb = line.substr(0, line.find(' '));
    // An unknown verb gives 0, apart from 1 for done and -1 for refused, and no answer is raised
    // for it.
    if (!Verbs().contains(verb)) return 0;
    BeginLuck(line);
    // Skips the verb and one blank. A bare verb has no blank, and without the limit substr would
    // throw for a start behind the end.
    int result = Play(game, verb, Words(line.substr(std::min(verb.size() + 1, line.size()))));
    game.Settle();  // before the client hears that its command is done
    if (Verbs().at(verb).answers) Raise::handleProtocolResponse(local_client_id, Text(verb), result);
    return result == answered ? 1 : refused;
  });
}

// Whoever sends one of these verbs may wait for its answer.
int checkResponseProtocol(const char* constext_str) {
  return constext_str && Verbs().contains(constext_str) && Verbs().at(constext_str).answers;
}
