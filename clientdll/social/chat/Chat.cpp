// What is said. Whoever writes something reads it like all others; the other players answer, and talk among
// themselves about what happens just now.
#include "clientdll/social/chat/Chat.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <utility>

#include "abi/SocialRecords.h"
#include "abi/SocialResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/items/runes/Runes.h"
#include "clientdll/pve/team/Teams.h"
#include "clientdll/raise/Login.h"
#include "clientdll/social/chat/Answering.h"
#include "clientdll/social/chat/Signs.h"
#include "clientdll/social/friends/Friends.h"
#include "clientdll/social/players/Profile.h"
#include "engine/base/DateTime.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Chat.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Chat.inc"

using namespace GameClient;

namespace {

enum Channel { World = EChatType_World, Private = EChatType_Private, Family = EChatType_Family };

Table<TalkRow> talk("talk", {"temper", "about", "line"},
                    {NamesIn<Temper>("temper"), NamesIn<About>("about")});

Table<HelpRow> help("help", {"about"}, {NamesIn<About>("about")});
Table<LivesRow> lives("lives", {"temper", "told"}, {NamesIn<Temper>("temper")});

// Who will say something soon.
struct Talk : Shared {
  struct Turn {
    std::int64_t person;
    int channel;
    Reply reply;
    double seconds;
  };
  std::vector<Turn> turns;
  struct Channel {
    std::int64_t speaker = 0;      // the last one, who goes on
    std::int64_t hasAnswered = 0;  // who answered the player last
    int unclear = 0;               // how many lines nobody has understood
  };
  std::map<int, Channel> channels;
  std::map<std::int64_t, Conversation> conversations;  // by channel, or by whom the player writes to alone
  double untilLine = 20;
  bool isOff = false;
};

std::int64_t TimeOf(Game& game) {
  return static_cast<std::int64_t>(game.Now());
}

Ref<SChatInfo> LineOf(Game& game, const Profile& writer, int channel, const Text& content) {
  auto line = Describe<SChatInfo>(writer);
  line->chat_type_ = channel;
  line->sub_type_ = EChatSubType_Chat;  // shows as it was written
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

int HourOf(Game& game) {
  return DateTime::FromUnix(game.Now() + game.SecondsAhead()).Hour();
}

bool IsPolite(const Person& person) {
  return person.temper == Temper::Gentle || person.temper == Temper::Learned;
}

// As the hour has it, and more or less politely.
Text GreetingFor(Game& game, const Person& person, bool isLeaving) {
  constexpr int morning = 5, noon = 11, evening = 18, night = 21;
  int hour = HourOf(game);
  bool isPolite = IsPolite(person);
  if (isLeaving) {
    bool isLate = hour < morning || hour >= night;
    return isPolite ? isLate ? "おやすみなさい" : "楽しかったです" : isLate ? "おやすみ" : "楽しかった";
  }
  if (hour < morning || hour >= evening) return "こんばんは";
  return hour >= noon ? "こんにちは" : isPolite ? "おはようございます" : "おはよう";
}

constexpr int mostHeroes = 6;

// The heroes in his team, besides himself.
std::vector<Text> LedBy(const Person& person) {
  std::vector<Text> names;
  for (int sid : HeroesOf(person, mostHeroes)) {
    if (auto hero = heroes.Get(sid); hero->show_flag_) names.push_back(hero->cardName_);
  }
  return names;
}
bool Leads(const Person& person, const Text& hero) {
  return std::ranges::count(LedBy(person), hero);
}

// Whom he would like to have: one of the best that he doesn't lead.
int WishOf(const Person& person) {
  constexpr int matter = 9;
  auto others = heroes.GetAll().FindAll(
      [&](const Ref<HeroRow>& hero) { return hero->show_flag_ && !Leads(person, hero->cardName_); });
  others.Sort([](auto& one, auto& other) { return other->init_star_ - one->init_star_; });
  return others[TasteOf(person, matter, std::min(others.Count(), mostHeroes))]->card_sid_;
}

Text ThingFor(Game& game, const Person& person, About about) {
  switch (about) {
    case About::Activity: {
      auto held = HeldToday(game);
      return AnyOf(held);
    }
    case About::Boss:
    case About::Progress:
      return BossFor(LevelOf(game, person));
    case About::Hero:
      return AnyHero()->cardName_;
    case About::Favourite:
      return heroes.Get(FavouriteOf(person))->cardName_;
    case About::Level:
      return Str("Lv.", LevelOf(game, person));
    case About::Power:
      return Str(PowerOf(game, person));
    case About::Team: {
      auto team = LedBy(person);
      return Str(team[0], IsPolite(person) ? "さんと、" : "と", team[1]);
    }
    case About::Wanted:
      return heroes.Get(WishOf(person))->cardName_;
    case About::Recruit:
    case About::Ours: {
      Text family = FamilyNameOf(game, person);
      return family.IsEmpty() ? "無所属" : family;
    }
    default:
      return GreetingFor(game, person, about == About::Farewell);
  }
}

// One with something of its own to say greets by it now and then. The others go on from line to line, also
// when the player comes back: so it takes days until one is heard again, and within a talk none is said twice
// while there is another one.
Text Say(Game& game, const Person& person, About about, const Text& thing = "",
         const std::set<Text>& before = {}) {
  if (Ref<HelpRow> row = help.Get(about)) return IsPolite(person) ? row->polite : row->plain;
  auto lines = talk.GetAll().FindAll(
      [&](const Ref<TalkRow>& row) { return row->temper == person.temper && row->about == about; });
  auto spoken = game.Of<Spoken>()->lines;
  Text kind = Str(person.temper, " ", about), named = thing.IsEmpty() ? ThingFor(game, person, about) : thing;
  int next = spoken.Find(kind, game.Today()) + 1;
  auto line = [&] { return OneOf(lines, next)->line.Replace("{0}", named); };
  for (int left = lines.Count(); left > 1 && before.contains(line()); --left) ++next;
  spoken.Set(kind, next);
  bool isOwn = about == About::Hello && !person.motto.IsEmpty() && next % 4 == 0;
  return isOwn ? person.motto : line();
}

Conversation& TalkIn(Game& game, int channel, std::int64_t person = 0) {
  return game.Of<Talk>()->conversations[channel == Private ? person : channel];
}

// Of what he says when he has said all of that kind in this talk.
About Instead(const Reply& reply) {
  constexpr About repeated[] = {About::Detail,  About::Farewell, About::Greeting, About::Here,
                                About::Leaving, About::Life,     About::Script,   About::Welcome};
  if (IsAmong(repeated, reply.about) || reply.weight == Reply::Serious) return reply.about;
  if (IsByRules(reply.about) && reply.about != About::How) return About::Same;
  return IsAsked(reply.about) ? About::Again : About::Answer;
}

// "黒猫です" for "三毛猫です", where he speaks of himself.
Text OfHisLife(const Person& person, const Reply& reply, Text said) {
  if (!IsAmong(ownLife, reply.about) && !said.Contains("うちの")) return said;
  for (const Ref<LivesRow>& row : lives.GetAll()) {
    if (row->temper == person.temper) said = said.Replace(row->told, row->own);
  }
  return said;
}

Text Write(Game& game, const Person& person, int channel, const Reply& reply) {
  bool isPlain = !reply.plain.IsEmpty() && !IsPolite(person);
  bool isLacking = reply.about == About::Owned && !Leads(person, reply.thing);
  Conversation& talk = TalkIn(game, channel, person.id);
  auto say = [&](About about) {
    return Say(game, person, about, isPlain ? reply.plain : reply.thing, talk.said);
  };
  Text content = say(isLacking ? About::Lacking : reply.about);
  if (talk.said.contains(content)) content = say(Instead(reply));
  game.Of<Talk>()->channels[channel].speaker = person.id;
  Note(talk, reply, content);
  bool isSoft = isPlain && (person.temper == Temper::Merry || person.temper == Temper::Quiet);
  Text spoken = isSoft && reply.about != About::Warn ? InSoftSpeech(content) : content;
  Text said = OfHisLife(person, reply, spoken);
  Raise::handleChatMessage(game.Client(), LineOf(game, ProfileOf(game, person), channel, said));
  return said;
}
void WriteSoon(Game& game, const Person& person, int channel, const Reply& reply) {
  game.Of<Talk>()->turns.push_back({person.id, channel, reply, RandomFloat(3, 12)});
}

List<Ref<Person>> WhoIsHere(Game& game, const List<Ref<Person>>& among) {
  return among.FindAll([&](const Ref<Person>& person) { return !HoursAway(game, *person); });
}
Ref<Person> SomebodyHere(Game& game, const List<Ref<Person>>& among) {
  auto here = WhoIsHere(game, among);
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

// Who is called by name, here or not. もも alone may be part of another word, ももさん is somebody.
Ref<Person> CalledIn(const Text& content) {
  return People().Find([&](const Ref<Person>& person) {
    return std::ranges::any_of(std::array{"さん", "くん", "ちゃん"}, [&](const char* title) {
      return content.Contains(person->name.EndsWith(title) ? person->name : Text(Str(person->name, title)));
    });
  });
}

// Who is thanked, praised or agreed with spoke last, and so did who listens; to all else anybody answers. In
// the family, where nobody else may speak for long, they take turns.
Ref<Person> PartnerIn(Game& game, int channel, const Reply& reply) {
  constexpr About personal[] = {About::Welcome, About::Praised, About::Cheered, About::Sorry, About::Sure,
                                About::Laughed, About::Secret,  About::More,    About::Why,   About::Because};
  constexpr About general[] = {About::Answer, About::Asking, About::Unsure,
                               About::Nod,    About::Agree,  About::Chat};
  const Talk::Channel& talk = game.Of<Talk>()->channels[channel];
  Ref<Person> last = PersonOf(talk.speaker);
  bool isHere = last && !HoursAway(game, *last) && (channel != Family || MateOf(game, last->id));
  if (!isHere) return ReaderOf(game, channel);
  if (reply.weight == Reply::Serious || std::ranges::count(personal, reply.about)) return last;
  if (channel == Family && last->id == talk.hasAnswered) {
    auto others = WhoIsHere(game, MatesOf(game));
    others.Remove(last);
    return others.Count() ? AnyOf(others) : last;
  }
  return std::ranges::count(general, reply.about) ? last : ReaderOf(game, channel);
}

// Whoever can come says so, one after the other; once, though the player calls again meanwhile.
void AnswerCall(Game& game) {
  constexpr int most = 4;
  constexpr double apart = 5;
  auto isComing = [](const Talk::Turn& turn) { return turn.reply.about == About::Rally; };
  if (std::ranges::any_of(game.Of<Talk>()->turns, isComing)) return;
  auto here = WhoIsHere(game, MatesOf(game));
  for (int i = 0; i < most && here.Count(); ++i) {
    Ref<Person> person = AnyOf(here);
    here.Remove(person);
    WriteSoon(game, *person, Family, {About::Rally});
    game.Of<Talk>()->turns.back().seconds += i * apart;
  }
}

// --- After something hard nobody goes on as if nothing had happened.

// Who was told of it asks how the player is, once on a later day.
void Confide(Game& game, const Ref<Person>& person) {
  auto confided = game.Of<Confided>();
  confided->time = game.Now();
  confided->isRemembered = true;
  confided->person = person ? person->id : 0;
}

bool AreAllQuiet(Game& game) {
  constexpr double seconds = 300;
  return game.Now() - game.Of<Confided>()->time < seconds;
}

// What somebody was about to say to others would seem to answer the player.
void HoldSmallTalk(Game& game, int channel, const Reply& reply) {
  // What members say to their leader they say also when he writes more meanwhile.
  constexpr About toLeader[] = {About::Rally, About::Newcomer, About::Promoted, About::Noticed,
                                About::Treated};
  constexpr double untilAnswered = 15;
  auto talk = game.Of<Talk>();
  talk->untilLine = std::max(talk->untilLine, untilAnswered);
  bool isHard = IsHard(reply.about), isSerious = reply.weight == Reply::Serious;
  std::erase_if(talk->turns, [=](const Talk::Turn& turn) {
    bool isMeant = turn.channel != Private && (isHard || turn.channel == channel);
    return isMeant && (isSerious || !std::ranges::count(toLeader, turn.reply.about));
  });
}

// --- Who answers.

// As if he had said "you" for the name, さくらさん for さくら姫 too: what a name sounds like tells nothing.
Text WithoutName(Text line, const Person& person) {
  Text familiar = person.name.Replace("姫", ""), read = person.name.Replace("姫", "ひめ");
  List<Text> names = {Str(person.name, "さん"), person.name, read};
  for (const Text& part : familiar.Split("の")) {  // 白銀さん is 白銀の弓
    for (const char* title : {"さん", "ちゃん", "くん"}) names.Add(Str(part, title));
  }
  for (const Text& name : names) {
    for (const char* mark : {"、", "！", " "}) line = line.Replace(Str(name, mark), "");
    line = line.Replace(name, "あなた");
  }
  return line;
}

// Whoever isn't there answers hard news all the same.
void AnswerAlone(Game& game, const Person& person, const Text& line) {
  Remember(game, person);
  Reply reply = ReplyTo(game, TalkIn(game, Private, person.id), WithoutName(line, person));
  HoldSmallTalk(game, Private, reply);
  if (IsHard(reply.about)) Confide(game, PersonOf(person.id));
  if (reply.about == About::Rally) reply.about = About::Invited;
  if (reply.weight != Reply::Serious && HoursAway(game, person)) return;
  std::erase_if(game.Of<Talk>()->turns, [&](const Talk::Turn& turn) {  // one answer for two short lines
    return turn.channel == Private && turn.person == person.id && turn.reply.weight == Reply::Slight;
  });
  WriteSoon(game, person, Private, reply);
}

// As in life most of what nobody understands passes without an answer, where others read as well; in the
// family all questions are answered.
bool PassesOver(Talk::Channel& talk, int channel, const Reply& reply) {
  constexpr int lines = 3;
  bool isAsked = reply.about == About::Unsure;
  if (reply.weight != Reply::Slight || (channel == Family && isAsked)) return false;
  return ++talk.unclear % lines != 0;
}

void AnswerForAll(Game& game, int channel, const Text& line) {
  constexpr About slight[] = {About::Answer,  About::Nod,     About::Agree,
                              About::Praised, About::Cheered, About::Welcome};
  Talk::Channel& here = game.Of<Talk>()->channels[channel];
  Ref<Person> called = CalledIn(line);
  Reply reply = ReplyTo(game, TalkIn(game, channel), called ? WithoutName(line, *called) : line);
  HoldSmallTalk(game, channel, reply);
  if (called && channel == Family && !MateOf(game, called->id)) called = nullptr;
  if (reply.about == About::Rally && channel != Family) reply.about = About::Invited;
  if (reply.about == About::Rally && !called) return AnswerCall(game);
  bool isBusy = channel == Family && IsFamilyTalking(game) && std::ranges::count(slight, reply.about);
  if (!called && (isBusy || PassesOver(here, channel, reply))) return;
  bool isSerious = reply.weight == Reply::Serious;
  Ref<Person> person =
      called && !(isSerious && HoursAway(game, *called)) ? called : PartnerIn(game, channel, reply);
  if (IsHard(reply.about)) Confide(game, person);
  // Though nobody is there he is answered, then by the game itself.
  if (!person && IsHard(reply.about)) Announce(game, channel, Say(game, *People()[1], reply.about));
  if (!person || HoursAway(game, *person)) return;
  here.hasAnswered = person->id;
  WriteSoon(game, *person, channel, reply);
}

Verb sendChat("send_chat", [](Game& game, Words& words) {
  int channel = words.Int();
  Text file = words.Word();
  int seconds = words.Int();
  Ref<Person> person = channel == Private ? PersonOf(words.Word()) : nullptr;
  Text content = words.Rest();
  if (content.IsEmpty() || (channel == Private && !person)) Refuse();
  Echo(game, channel, file, seconds, content);
  person ? AnswerAlone(game, *person, content) : AnswerForAll(game, channel, content);
});

// --- What the others say.

constexpr About subjects[] = {About::Hello, About::Hello,    About::Hello,    About::Now,     About::Now,
                              About::Now,   About::Now,      About::Activity, About::Hero,    About::Hero,
                              About::Boss,  About::Question, About::Recruit,  About::Befriend};
// What they say to each other, besides advice. For other questions one has to know what was asked.
constexpr About answered[] = {About::Greeting, About::Cheer,  About::Lost,    About::Comfort,
                              About::Joy,      About::Glad,   About::Laughed, About::Leaving,
                              About::Hungry,   About::Sleepy, About::Weather, About::Trouble};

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

About TopicOf(Game& game, const Person& person, int channel) {
  About topic = AnyOf(subjects);
  bool isForWorld = topic == About::Befriend || topic == About::Recruit;
  bool hasFamily = FamilyOf(game, person);
  return isForWorld && (channel != World || !hasFamily) ? About::Now : topic;
}

void Speak(Game& game, const Person& person, int channel) {
  if (channel == World && RandomInt(0, 8) == 0) return AnyOf(shows)(game, person);
  About topic = TopicOf(game, person, channel);
  About reply = Hear(Write(game, person, channel, {topic})).light.about;
  if (topic == About::Question) reply = About::Advice;
  bool isAnswered = reply == About::Advice || (std::ranges::count(answered, reply) && !RandomInt(0, 2));
  Ref<Person> other = ReaderOf(game, channel);
  if (isAnswered && other->id != person.id) WriteSoon(game, *other, channel, {reply});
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
  Write(game, *person, Private, {About::Letter});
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
    if (due(turn) && isHeard) Write(game, *PersonOf(turn.person), turn.channel, turn.reply);
  }
  if ((talk->untilLine -= game.Elapsed()) > 0) return;
  talk->untilLine = RandomFloat(60, 120);
  if (AreAllQuiet(game)) return;
  int channel = HomeOf(game)->id && RandomInt(0, 3) == 0 ? Family : World;
  if (Ref<Person> person = ReaderOf(game, channel)) Speak(game, *person, channel);
});

// Whoever comes finds what was said just before.
During overhear(Moment::Arrival, [](Game& game) {
  constexpr int lines = 4, apart = 70;  // seconds
  if (AreAllQuiet(game)) return;
  for (int left = lines; left > 0; --left) {
    Ref<Person> person = ReaderOf(game, World);
    if (!person) break;
    auto line =
        LineOf(game, ProfileOf(game, *person), World, Say(game, *person, TopicOf(game, *person, World)));
    line->time_ -= left * apart;
    Raise::handleChatMessage(game.Client(), line);
  }
});

// On a new day a friend has written something before the player came. Who was told of something hard, or
// may have read of it, asks how he is.
During write(Moment::NewDay, [](Game& game) {
  auto friends = FriendsOf(game);
  if (!friends.Count()) return;
  auto confided = game.Of<Confided>();
  Reply letter = {std::exchange(confided->isRemembered, false) ? About::Since : About::Letter};
  Ref<Person> told = letter.about == About::Since ? PersonOf(confided->person) : nullptr;
  Ref<Person> person = friends.Contains(told) ? told : AnyOf(friends);
  Text line = Say(game, *person, letter.about);
  Note(TalkIn(game, Private, person->id), letter, line);
  game.Of<Letterbox>()->lines.Add(LineOf(game, ProfileOf(game, *person), Private, line));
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
  Write(game, person, World, {About::Hello});
}

void ThankSoon(Game& game, const List<Ref<Person>>& friends) {
  if (Ref<Person> person = SomebodyHere(game, friends)) WriteSoon(game, *person, Private, {About::Thanks});
}

Text AdviceOf(Game& game, const Person& person) {
  return Say(game, person, About::Advice);
}

bool IsFamilyTalking(Game& game) {
  return AreAllQuiet(game) ||
         std::ranges::any_of(game.Of<Talk>()->turns, [](auto& turn) { return turn.channel == Family; });
}
void SayToFamily(Game& game, const Person& person, About about) {
  if (!game.Of<Talk>()->isOff) Write(game, person, Family, {about});
}
void SayToFamilySoon(Game& game, const Person& person, About about, const Text& thing) {
  if (!HoursAway(game, person)) WriteSoon(game, person, Family, {about, thing});
}
Ref<Person> HaveFamilyReact(Game& game, About about, const Text& thing) {
  constexpr int often = 3;  // but not each time
  Ref<Person> person = ReaderOf(game, Family);
  if (!person || !RandomInt(0, often)) return nullptr;
  WriteSoon(game, *person, Family, {about, thing});
  return person;
}

void Announce(Game& game, int channel, const Text& content) {
  auto line = LineOf(game, Profile(), channel, content);
  line->sub_type_ = EChatSubType_System;
  Raise::handleChatMessage(game.Client(), line);
}
