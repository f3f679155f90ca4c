/*
 * Plays a journey line by line and says whether it held. PlayFile walks through a file and gives
 * each line to the PlayLine that knows the file; that one opens nested files or has the other
 * PlayLine find the verb and run it, then looks at what the line changed, what blinked and what
 * the diary noted. All of them share the one struct played, which PlayJourney has to reset before
 * it starts. An Error ends the journey, and each file on its way out adds where it stood. A
 * Restart passes through untouched, and what is left is written as a script for a new program.
 */
#include "engine/play/Journey.h"

#include <algorithm>
#include <array>
#include <filesystem>
#include <iostream>
#include <optional>

#include "engine/assets/Trees.h"
#include "engine/base/Numbers.h"
#include "engine/base/OwnLuck.h"
#include "engine/base/Terminal.h"
#include "engine/device/Files.h"
#include "engine/play/Beside.h"
#include "engine/play/Blinks.h"
#include "engine/play/Diary.h"
#include "engine/play/Explorer.h"
#include "engine/play/Player.h"
#include "engine/play/Used.h"
#include "engine/play/Watcher.h"
#include "engine/play/Witness.h"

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
    // Without a closing quote or a space the word goes on to the end of the line. With "Buy now" 3
    // the end is 8: the word is Buy now, and 3 is left.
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
  // Only a missing number is replaced; a word that is no number still throws.
  double NumberOr(double otherwise) { return IsEmpty() ? otherwise : Number(); }
  // Takes everything, quotes included, and leaves nothing, so PlayLine doesn't complain of too
  // much.
  std::string_view Rest() { return std::exchange(m_rest, {}); }

 private:
  std::string_view m_rest;
};

// A file that is being played, as far as the line.
struct Reading {
  Text file;
  List<Text> lines;
  int at = 0;
};

struct {
  Text pictures;
  std::string lines;
  bool goesOn;                     // where another program ended
  std::vector<Reading> files;      // each played by the one before it
  std::optional<Watcher> watcher;  // from the line "watch" on
  int found;
  std::optional<Witness> witness;
  bool isSound = false;  // then an error of the log fails
  std::string record;
  OwnLuck luck;  // of each line: neither the length nor the number of those before it changes it
} played;

struct Verb {
  const char* name;
  void (*run)(Player& player, Words& words);
};

const Verb verbs[] = {
    {"tap", [](Player& player, Words& words) { player.Tap(words.Next()); }},
    {"hold",
     [](Player& player, Words& words) {
       // Read in a statement of its own: the order in which arguments are evaluated isn't fixed,
       // and the name has to be taken before the number.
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
    {"wait", [](Player& player, Words& words) { player.Wait(words.Number()); }},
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
    {"film",
     [](Player& player, Words& words) {
       auto name = words.Next();
       player.Film(name, words.Number());
     }},
    {"watch", [](Player& player, Words&) { played.watcher.emplace(player); }},
    {"record",
     [](Player&, Words& words) {
       auto screen = words.Next();
       if (played.witness) played.witness->LookAtAllOf(screen);
     }},
    {"restart", [](Player&, Words&) { throw Restart{}; }},
    {"explore",
     [](Player& player, Words& words) {
       double seconds = words.Number();
       Explorer::Explore(player, seconds, static_cast<int>(words.NumberOr(1)));
     }},
    {"rest",
     [](Player& player, Words& words) {
       int steps = static_cast<int>(words.Number());
       if (!words.IsEmpty()) Used::Learn(Files::ReadLines(words.Next()));
       Explorer::TouchTheRest(player, steps);
     }},
};

void PlayFile(Player& player, const Text& file);

// From a/first.journey, second.journey becomes a/second.journey; an empty file leaves the name as
// it is.
Text Beside(const Text& file, const Text& name) {
  return std::filesystem::path(file.View()).replace_filename(name.View()).string();
}

constexpr const char* before = "#| ";  // what a program before this one has played

// A finding doesn't stop the journey. It is counted, and PlayJourney returns false in the end if
// there was one.
void Tell(const std::vector<Judge::Finding>& findings, const Text& line) {
  for (auto& [where, what] : findings) {
    std::cerr << ForTerminal(Str("FOUND ", where, ": ", what, "   after ", line).View()) << std::endl;
    ++played.found;
  }
}

void PlayWatched(Player& player, const Text& line) {
  Tell(played.watcher->Watch(line, [&] { PlayLine(player, line); }), line);
}

bool IsTouch(const Text& line) {
  return std::ranges::any_of(std::array{"tap ", "hold ", "drag ", "type ", "key "},
                             [&](const char* verb) { return line.StartsWith(verb); });
}

// Adds the line to the record with its changes indented below it. A line that changed nothing
// leaves no trace.
void TakeDown(const Text& line) {
  if (!played.witness) return;
  Lines changes = played.witness->Look(IsTouch(line));
  std::erase(changes, Str("> ", line.Sub(3)).String());  // what "do" asked for
  // Commands before the first recorded line only prepare the game, so what they change is left
  // out.
  bool setsTheScene = line.StartsWith("do ") && played.record.empty();
  if (changes.empty() || setsTheScene) return;
  played.record += Str(line, "\n").View();
  for (const std::string& change : changes) played.record += "  " + change + "\n";
}

// Whatever the line does, its changes are taken down before findings and errors of the diary are
// looked at, so the record has the line even when one of these throws.
void PlayLine(Player& player, const Text& line, const Text& file) {
  if (line.StartsWith("play ")) {
    auto witness = std::exchange(played.witness, {});  // what many share is no news of this one
    PlayFile(player, Beside(file, line.Sub(5).Trim()));
    // The answer is dropped: what the inner file changed must not be counted to the next line of
    // this one.
    if (witness) witness->Look();
    played.witness = std::move(witness);
    return;
  }
  int before = Diary::Count();
  try {
    played.watcher ? PlayWatched(player, line) : PlayLine(player, line);
  } catch (const Error&) {
    TakeDown(line);
    throw;
  }
  TakeDown(line);
  Tell(Blinks::Take(line), line);
  Beside::Look(line);
  // Only what was noted since this line began. A note without a colon and a space counts as
  // something asked of the game; an error fails the line only while a record is made.
  for (const Text& noted : Diary::Since(before)) {
    if (noted.StartsWith("error: ") && played.isSound) Throw(noted.String());
    if (!noted.Contains(": ")) Used::Ask(noted);
  }
}

JudgeLine& AfterLine() {
  static JudgeLine judge;
  return judge;
}

// Calls itself through PlayLine for nested files, so played.files is a stack with the file being
// played at its back.
void PlayFile(Player& player, const Text& file) {
  List<Text> lines = Files::ReadLines(file);
  if (!lines) Throw(Str("there is no journey ", file).String());
  played.files.push_back({file, lines});
  for (int i = 0; i < lines.Count(); ++i) {
    // Kept up to date for ScriptOfTheRest, which goes on behind this line.
    played.files.back().at = i;
    Text line = lines[i].Trim();
    if (line.StartsWith(before)) {
      // Taken over but not played: it begins with #, so it is skipped below. A journey saved later
      // thus still has the steps of the program before.
      played.lines += Str(line.Sub(3), "\n").View();
      played.goesOn = true;
    }
    if (line.IsEmpty() || line.StartsWith("#")) continue;
    played.luck.Begin(line.View());
    try {
      PlayLine(player, line, file);
      if (AfterLine()) Tell(AfterLine()(line), line);
    } catch (const Error& error) {
      // Nested files each add a line, the outermost first: a:7: play b, then b:3: and the line
      // that failed.
      Throw(Str(file, ":", i + 1, ": ", line, "\n", error.what()).String());
    }
  }
  // Not reached when something is thrown. ScriptOfTheRest needs that: after a Restart the stack
  // still tells where each file stood.
  played.files.pop_back();
}

std::function<void(Player&, const PlayMore&)>& Ending() {
  static std::function<void(Player&, const PlayMore&)> end;
  return end;
}

void PlayEnding(Player& player) {
  if (!Ending()) return;
  Ending()(player, [&](const Text& line) {
    // Each line starts from the same seed, whatever was played before it.
    SeedRandom(0);
    try {
      PlayLine(player, line, nullptr);
    } catch (const Error& error) {
      Throw(Str("at the end: ", line, "\n", error.what()).String());
    }
  });
}

void SaveRecord(const Text& file) {
  if (file.IsEmpty()) return;
  // After a restart the file already holds the part of the program before, so this part is put
  // behind it; otherwise the file is begun anew.
  Files::Write(file, Str(played.goesOn ? Files::Read(file) : "", played.record));
  Text usedFile = file + ".used";
  // Has to be learned before Used::Tell, since the file is written over with what that returns.
  if (auto before = played.goesOn ? Files::ReadLines(usedFile) : nullptr) Used::Learn(before);
  std::string used;
  for (const std::string& line : Used::Tell()) used += line + "\n";
  Files::Write(usedFile, used);
}

// The names of all trees, beside the pictures: what nobody ever sees isn't among them.
void SaveTreesRead() {
  if (played.pictures.IsEmpty()) return;
  std::string trees;
  for (const Text& tree : TreesRead()) trees += Str(tree, "\n").View();
  Files::CreateFolder(played.pictures);
  Files::Write(played.pictures + "/trees.txt", trees);
}

// What was played already stands at its head. It is played from another folder.
Text ScriptOfTheRest(const Restart& restart) {
  std::string script;
  for (const Text& line : Text(played.lines).Split("\n")) {
    if (!line.IsEmpty()) script += Str(before, line, "\n").View();
  }
  script += Str(restart.first, "\n").View();
  for (auto reading = played.files.rbegin(); reading != played.files.rend(); ++reading) {
    // The line at which a file stands is left out: it is the one that restarted, or the play line
    // whose file is already written out above.
    for (int i = reading->at + 1; i < reading->lines.Count(); ++i) {
      Text line = reading->lines[i].Trim();
      if (line.StartsWith("play ")) {
        // The name was meant beside its own file, and the new script lies elsewhere, so it is made
        // absolute.
        Text file = Beside(reading->file, line.Sub(5).Trim());
        line = Str("play ", std::filesystem::absolute(file.View()).string());
      }
      script += Str(line, "\n").View();
    }
  }
  return script;
}

}  // namespace

void PlayLine(Player& player, const Text& line) {
  Words words(line);
  std::string_view name = words.Next();
  for (const Verb& verb : verbs) {
    if (name != verb.name) continue;
    std::size_t before = played.lines.size();
    // Noted before it runs, so a journey saved meanwhile ends with this very line. An exploration
    // is noted as watch, so playing the journey again doesn't explore anew.
    played.lines += Str(name == "explore" ? "watch" : line, "\n");
    try {
      verb.run(player, words);
    } catch (const Error&) {
      // Drops all that was added since the line began, also by lines played within it. A Restart
      // isn't an Error and leaves the line standing.
      played.lines.replace(before, std::string::npos, "wait 5\n");  // so long it was waited for
      throw;
    }
    // Known only after the verb has taken its words, so by then the line has already been carried
    // out.
    if (!words.IsEmpty()) Throw(Str("there is too much: ", words.Rest()).String());
    if (name == "film") return;  // it begins with what comes next
    player.Wait(0.1);            // a player needs a moment, too
    return;
  }
  Throw(Str("nobody knows the word \"", name, "\"").String());
}

// The reason becomes a comment at the top. It has to be a single line, for a second one would be
// played.
void SaveJourney(std::string_view name, const Text& why) {
  if (played.pictures.IsEmpty()) return;
  Files::Write(Str(played.pictures, "/", name, ".journey"), Str("# ", why, "\n", played.lines));
}

// Settings made with JudgeJourneyLines and EndJourneysWith stay; everything else of an earlier
// journey is forgotten here.
bool PlayJourney(const Text& file, const Text& pictures, const Text& record) {
  Player player(pictures);
  played.pictures = pictures;
  played.lines.clear();
  played.files.clear();
  played.watcher.reset();
  played.found = 0;
  played.goesOn = false;
  played.record.clear();
  played.luck.Forget();
  played.witness.reset();
  if (!record.IsEmpty()) played.witness.emplace();
  // Called in the middle of a line, before its touch: what appeared during the wait gets an entry
  // of its own and isn't taken for an effect of the touch.
  Player::OnWaited([] { TakeDown("(until it can be touched)"); });
  played.isSound = !record.IsEmpty();
  bool holds = true;
  std::optional<Restart> restarts;
  try {
    PlayFile(player, file);
    // The last film may still have seconds to go, and the ending doesn't belong in it.
    player.EndFilm();
    PlayEnding(player);
  } catch (const Restart& restart) {
    restarts = restart;
  } catch (const Error& error) {
    std::cerr << ForTerminal(error.what()) << std::endl;
    holds = false;
  }
  // Also after an error or a restart. The new program reads this file to continue it, so it has to
  // be written before Player::Restart.
  SaveRecord(record);
  SaveTreesRead();
  // The new program is started first, even if this one has already failed; otherwise the rest
  // would never be played.
  if (restarts) holds = Player::Restart(ScriptOfTheRest(*restarts)) && !restarts->hasFailed;
  return holds && played.found == 0;
}

// Replaces the judge set before; an empty one turns this off.
void JudgeJourneyLines(JudgeLine judge) {
  AfterLine() = std::move(judge);
}

// Replaces the ending set before. It is played only when all lines held and none restarted.
void EndJourneysWith(std::function<void(Player& player, const PlayMore& play)> end) {
  Ending() = std::move(end);
}
