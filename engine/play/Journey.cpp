#include "engine/play/Journey.h"

#include <filesystem>
#include <iostream>

#include "engine/base/Numbers.h"
#include "engine/device/Files.h"
#include "engine/play/Player.h"

namespace {

// What is left of a line.
class Words {
 public:
  explicit Words(std::string_view line) : m_rest(Trimmed(line)) {}

  bool IsEmpty() const { return m_rest.empty(); }
  // A word, or what stands in quotes.
  std::string_view Next() {
    if (IsEmpty()) Throw("the line ends too early");
    bool quoted = m_rest[0] == '"';
    std::size_t end = std::min(quoted ? m_rest.find('"', 1) : m_rest.find(' '), m_rest.size());
    std::string_view word = m_rest.substr(quoted, end - quoted);
    m_rest = Trimmed(m_rest.substr(std::min(end + quoted, m_rest.size())));
    return word;
  }
  float Number() {
    std::string_view word = Next();
    auto number = ParseFloat(word);
    if (!number) Throw(Str("\"", word, "\" is no number").String());
    return *number;
  }
  double NumberOr(double otherwise) { return IsEmpty() ? otherwise : Number(); }
  std::string_view Rest() { return std::exchange(m_rest, {}); }

 private:
  std::string_view m_rest;
};

struct Verb {
  const char* name;
  void (*run)(Player& player, Words& words);
};

const Verb verbs[] = {
    {"tap", [](Player& player, Words& words) { player.Tap(words.Next()); }},
    {"hold",
     [](Player& player, Words& words) {
       auto name = words.Next();
       player.Hold(name, words.NumberOr(1));
     }},
    {"drag",
     [](Player& player, Words& words) {
       auto name = words.Next();
       float x = words.Number();
       player.Drag(name, {x, words.Number()});
     }},
    {"type",
     [](Player& player, Words& words) {
       auto name = words.Next();
       player.Type(name, words.Rest());
     }},
    {"key",
     [](Player& player, Words& words) {
       auto name = words.Next();
       player.Key(name, words.NumberOr(0));
     }},
    {"until",
     [](Player& player, Words& words) {
       auto name = words.Next();
       player.Until(name, words.NumberOr(30));
     }},
    {"gone",
     [](Player& player, Words& words) {
       auto name = words.Next();
       player.Gone(name, words.NumberOr(30));
     }},
    {"expect",
     [](Player& player, Words& words) {
       auto name = words.Next();
       player.Expect(name, words.Rest());
     }},
    {"hear", [](Player& player, Words& words) { player.Hear(words.Next()); }},
    {"do", [](Player& player, Words& words) { player.Do(words.Rest()); }},
    {"show", [](Player& player, Words& words) { player.Show(words.Next()); }},
    {"picture", [](Player& player, Words& words) { player.Picture(words.Next()); }},
};

void PlayFile(Player& player, const Text& file);

void PlayLine(Player& player, std::string_view line, const Text& file) {
  Words words(line);
  std::string_view name = words.Next();
  if (name == "play") {
    return PlayFile(player, std::filesystem::path(file.View()).replace_filename(words.Rest()).string());
  }
  player.Wait(0.1);  // a player needs a moment, too
  for (const Verb& verb : verbs) {
    if (name != verb.name) continue;
    verb.run(player, words);
    if (!words.IsEmpty()) Throw(Str("there is too much: ", words.Rest()).String());
    return;
  }
  Throw(Str("nobody knows the word \"", name, "\"").String());
}

void PlayFile(Player& player, const Text& file) {
  List<Text> lines = Files::ReadLines(file);
  if (!lines) Throw(Str("there is no journey ", file).String());
  for (int i = 0; i < lines.Count(); ++i) {
    Text line = lines[i].Trim();
    if (line.IsEmpty() || line.StartsWith("#")) continue;
    try {
      PlayLine(player, line, file);
    } catch (const Error& error) {
      Throw(Str(file, ":", i + 1, ": ", line, "\n", error.what()).String());
    }
  }
}

}  // namespace

bool PlayJourney(const Text& file, const Text& pictures) {
  Player player(pictures);
  try {
    PlayFile(player, file);
    return true;
  } catch (const Error& error) {
    std::cerr << error.what() << std::endl;
    return false;
  }
}
