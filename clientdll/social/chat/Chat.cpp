// What is said. Whoever writes something reads it like all others; the other players answer, and talk among
// themselves about what happens just now.
#include "clientdll/social/chat/Chat.h"

#include "abi/SocialRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/items/runes/Runes.h"
#include "clientdll/pve/team/Teams.h"
#include "clientdll/raise/Login.h"
#include "clientdll/social/friends/Friends.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

// What a line is about.
ENUM(About, int, Hello, Activity, Hero, Boss, Answer, Advice, Thanks)

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Chat.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Chat.inc"

using namespace GameClient;

namespace {

enum Channel { World = 1, Private = 2, Family = 3 };
constexpr int bySystem = 0, byPlayer = 1;  // what somebody wrote shows as it is

Table<TalkRow> talk("talk", {"line"}, {NamesIn<Temper>("temper"), NamesIn<About>("about")});

// Who will say something soon.
struct Talk : Shared {
  struct Turn {
    std::int64_t person;
    int channel;
    About about;
    double seconds;
  };
  std::vector<Turn> turns;
  List<Ref<TalkRow>> said = List<Ref<TalkRow>>::New();  // just now: nobody repeats it
  double untilLine = 20;
  bool isOff = false;
};

std::int64_t TimeOf(Game& game) {
  return static_cast<std::int64_t>(game.Now());
}

Ref<SChatInfo> LineOf(Game& game, const Profile& writer, int channel, const Text& content) {
  auto line = Describe<SChatInfo>(writer);
  line->chat_type_ = channel;
  line->sub_type_ = byPlayer;
  line->content_ = content;
  line->time_ = TimeOf(game);
  return line;
}

// The boss before whom somebody of that level stands, or will: the first one, before any is reached.
Text BossFor(int level) {
  Text boss = "";
  for (const Ref<StageRow>& stage : stages.GetAll()) {
    if (!stage->boss_flag_ || !stage->need_level_) continue;
    if (boss.IsEmpty() || stage->need_level_ <= level) boss = stage->fieldName_;
  }
  return boss;
}

Ref<HeroRow> AnyHero() {
  auto drawn = heroes.GetAll().FindAll([](const Ref<HeroRow>& hero) { return hero->show_flag_; });
  return AnyOf(drawn);
}

Text ThingFor(Game& game, const Person& person, About about) {
  if (about == About::Activity) {
    auto held = HeldToday(game);
    return AnyOf(held);
  }
  if (about == About::Boss) return BossFor(LevelOf(game, person));
  return AnyHero()->cardName_;
}

// One with something of its own to say greets by it.
Text Say(Game& game, const Person& person, About about) {
  if (about == About::Hello && !person.motto.IsEmpty()) return person.motto;
  auto lines = talk.GetAll().FindAll(
      [&](const Ref<TalkRow>& row) { return row->temper == person.temper && row->about == about; });
  constexpr int remembered = 8;
  auto said = game.Of<Talk>()->said;
  auto fresh = lines.FindAll([&](const Ref<TalkRow>& row) { return !said.Contains(row); });
  if (!fresh.Count()) fresh.Add(said.Find([&](const Ref<TalkRow>& row) { return lines.Contains(row); }));
  Ref<TalkRow> row = AnyOf(fresh);
  said.Remove(row);
  said.Add(row);
  if (said.Count() > remembered) said.RemoveAt(0);
  return row->line.Replace("{0}", ThingFor(game, person, about));
}

void Write(Game& game, const Person& person, int channel, About about) {
  Raise::handleChatMessage(game.Client(),
                           LineOf(game, ProfileOf(game, person), channel, Say(game, person, about)));
}

Ref<Person> SomebodyHere(Game& game, const List<Ref<Person>>& among) {
  auto here = among.FindAll([&](const Ref<Person>& person) { return !HoursAway(game, *person); });
  return AnyOf(here);
}
// Who reads the channel, if anybody does just now.
Ref<Person> ReaderOf(Game& game, int channel) {
  if (channel == World) return SomebodyHere(game, People());
  return channel == Family && HomeOf(game)->id ? SomebodyHere(game, MatesOf(game)) : nullptr;
}

// --- What the player writes: "send_chat CHANNEL FILE SECONDS [NAME] TEXT".

void Echo(Game& game, int channel, const Text& file, int seconds, const Text& content) {
  auto line = LineOf(game, ProfileOf(game), channel, filterSensitiveWords(content.CStr()));
  if (file != "null") line->file_id_ = file;
  line->file_time_ = seconds;
  Raise::handleChatMessage(game.Client(), line);
}

About ReplyTo(const Text& content) {
  return content.Contains("？") || content.Contains("?") ? About::Advice : About::Answer;
}

Verb sendChat("send_chat", [](Game& game, Words& words) {
  int channel = words.Int();
  Text file = words.Word();
  int seconds = words.Int();
  Ref<Person> person = channel == Private ? PersonOf(words.Word()) : ReaderOf(game, channel);
  Text content = words.Rest();
  if (content.IsEmpty() || (channel == Private && !person)) Refuse();
  Echo(game, channel, file, seconds, content);
  if (channel == Private) Remember(game, *person);
  if (person && !HoursAway(game, *person)) {
    game.Of<Talk>()->turns.push_back({person->id, channel, ReplyTo(content), RandomFloat(3, 12)});
  }
});

// --- What the others say.

constexpr About topics[] = {About::Hello, About::Activity, About::Hero, About::Boss, About::Advice};

// In the world's channel people also show what they have, for all to look at.
constexpr void (*shows[])(Game& game, const Person& person) = {
    [](Game& game, const Person& person) {
      Raise::handleWorldShowCard(game.Client(), person.name, AnyHero()->card_sid_);
    },
    [](Game& game, const Person& person) {
      Raise::handleWorldShowItem(game.Client(), person.name, AnyHero()->fragment_id_);
    },
    [](Game& game, const Person& person) { ShowRune(game, person.name); },
    [](Game& game, const Person& person) { Raise::handleShowAttackSpeed(game.Client(), person.name); },
    [](Game& game, const Person&) { CallToTeam(game); }};

void Speak(Game& game, const Person& person, int channel) {
  if (channel == World && RandomInt(0, 4) == 0) return AnyOf(shows)(game, person);
  Write(game, person, channel, AnyOf(topics));
}

// For setting a scene: "show-off 2" has somebody show a rune.
Verb showOff("show-off", [](Game& game, Words& words) {
  int what = words.Int();
  if (what < 0 || what >= std::ssize(shows)) Refuse();
  shows[what](game, *People()[0]);
});

// For setting a scene: "whisper 700003" has that person write to the player alone.
Verb whisper("whisper", [](Game& game, Words& words) {
  Ref<Person> person = PersonOf(words.Long());
  if (!person) Refuse();
  Remember(game, *person);
  Write(game, *person, Private, About::Hello);
});

// For setting a scene: "chatter off" for a player who wants to hear nobody.
Verb chatterOff("chatter", [](Game& game, Words& words) { game.Of<Talk>()->isOff = !words.Switch(); });

During chatter(Moment::Tick, [](Game& game) {
  auto talk = game.Of<Talk>();
  if (talk->isOff) return;
  for (auto& turn : talk->turns) turn.seconds -= game.Elapsed();
  auto due = [](const Talk::Turn& turn) { return turn.seconds <= 0; };
  auto turns = talk->turns;
  std::erase_if(talk->turns, due);
  for (auto& turn : turns) {
    bool isHeard = turn.channel != Family || MateOf(game, turn.person);  // not once the player has left it
    if (due(turn) && isHeard) Write(game, *PersonOf(turn.person), turn.channel, turn.about);
  }
  if ((talk->untilLine -= game.Elapsed()) > 0) return;
  talk->untilLine = RandomFloat(60, 120);
  int channel = HomeOf(game)->id && RandomInt(0, 3) == 0 ? Family : World;
  if (Ref<Person> person = ReaderOf(game, channel)) Speak(game, *person, channel);
});

// Whoever comes finds what was said just before.
During overhear(Moment::Arrival, [](Game& game) {
  constexpr int lines = 4, apart = 70;  // seconds
  for (int left = lines; left > 0; --left) {
    Ref<Person> person = ReaderOf(game, World);
    if (!person) break;
    auto line = LineOf(game, ProfileOf(game, *person), World, Say(game, *person, AnyOf(topics)));
    line->time_ -= left * apart;
    Raise::handleChatMessage(game.Client(), line);
  }
});

// On a new day a friend has written something before the player came.
During write(Moment::NewDay, [](Game& game) {
  auto friends = FriendsOf(game);
  if (!friends.Count()) return;
  Ref<Person> person = AnyOf(friends);
  game.Of<Letterbox>()->lines.Add(
      LineOf(game, ProfileOf(game, *person), Private, Say(game, *person, About::Hello)));
});

// Whoever was removed since then stands in no list in which his line could be opened.
Verb requestOffMsg("requestOffMsg", [](Game& game, Words&) {
  auto lines = game.Of<Letterbox>()->lines;
  for (const Ref<SChatInfo>& line : lines.Copy()) {
    Ref<Person> writer = PersonOf(line->src_id_);
    if (!writer || !AreFriends(game, *writer)) continue;
    line->src_name_ = writer->name;
    Raise::handleChatMessage(game.Client(), line);
  }
  lines.Clear();
});

}  // namespace

void Greet(Game& game, const Person& person) {
  Write(game, person, World, About::Hello);
}

void Announce(Game& game, int channel, const Text& content) {
  auto line = LineOf(game, Profile(), channel, content);
  line->sub_type_ = bySystem;
  Raise::handleChatMessage(game.Client(), line);
}
