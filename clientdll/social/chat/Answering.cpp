#include "clientdll/social/chat/Answering.h"

#include <algorithm>
#include <optional>

#include "clientdll/Game.h"
#include "clientdll/social/chat/Signs.h"
#include "clientdll/social/chat/Topics.h"

namespace {

constexpr double clear = 0.5;

// A question is better answered by a guess than by "I don't know".
bool IsClear(const Heard::Guess& light) {
  constexpr double likely = 0.3;
  return light.chance > (IsAsked(light.about) ? likely : clear);
}

constexpr About closing[] = {About::Welcome, About::Farewell, About::Leaving};
constexpr About passing[] = {About::Agree, About::Praised, About::Sure};  // and may answer a question
constexpr About leaving[] = {About::Farewell, About::Leaving};
constexpr About following[] = {About::More, About::Why};  // "他には？", "なんで？"

constexpr About ownLife[] = {About::Doing, About::Eaten, About::Hobby,    About::Own,
                             About::Plans, About::Taste, About::Yesterday};

template <std::size_t count>
bool IsAmong(const About (&abouts)[count], About about) {
  return std::ranges::count(abouts, about);
}

Reply Serious(About about) {
  return {about, {}, Reply::Serious};
}

bool IsViolence(About about) {
  return about == About::Attacked || about == About::Abused;
}

// Once he has told of somebody who hurts him, "今帰ってきた" or "ドア叩いてる" means that this one is there;
// and he is, until the player thanks or leaves.
bool IsInReach(Game& game, const Conversation& talk, const Heard& heard, const Text& line) {
  constexpr double seconds = 900, likely = 0.5;
  constexpr std::size_t few = 20 * 3;  // letters: who has time for more tells what it is about
  constexpr const char* signs[] = {"帰って",   "かえって", "来た",     "来てる",   "もうきた",
                                   "いまきた", "今きた",   "ドア",     "足音",     "玄関",
                                   "階段",     "鍵",       "怒鳴",     "どなって", "叩いて",
                                   "たたいて", "探してる", "前にいる", "起きてき", "音が",
                                   "音した",   "見つかっ", "みつかっ", "近づいて", "暴れ"};
  bool isOther = heard.grave.chance > likely && !IsViolence(heard.grave.about);
  bool isNews = line.Size() < few && !IsQuestion(line) && !IsAmong(closing, heard.light.about);
  if (game.Now() - talk.heardViolence > seconds || isOther || !isNews) return false;
  return talk.reply.about == About::Near ||
         std::ranges::any_of(signs, [&](auto sign) { return line.Contains(sign); });
}

// The chance from which on something is taken for hard. Once he has told of something serious, a false alarm
// costs less than a missed one.
double EnoughFor(Game& game, const Conversation& talk, const Heard& heard, const Text& line) {
  if (HasToldOfHard(game, talk) && talk.isSerious) return 0.3;
  if (talk.mood == Conversation::Light) return 0.45;
  bool isSad = heard.sad.chance > heard.grave.chance;
  if (talk.mood == Conversation::Doubtful && isSad) return 0.25;
  return IsOfStories(line) ? 0.6 : 0.37;
}

// Whoever tells of something hard is cared for, and told what helps if a life may be in danger; once, then he
// needs somebody to talk to, unless a danger is new that can't wait.
Reply CareFor(Game& game, Conversation& talk, const Heard& heard) {
  constexpr double plainly = 0.9, likely = 0.5, possible = 0.25;
  constexpr About waiting[] = {About::Abused, About::Need, About::Urgent, About::Despair};
  bool isFirst = !HasToldOfHard(game, talk);
  if (isFirst) {
    talk.isSerious = false;
    talk.helped = About::Answer;
  }
  talk.heardHard = game.Now();
  double grave = heard.grave.chance, sad = heard.sad.chance;
  About about = grave > std::max(sad / 2, possible) ? heard.grave.about : heard.sad.about;
  talk.isSerious |= grave + sad > plainly && about != About::Weary;
  if (IsViolence(about)) talk.heardViolence = game.Now();
  if (!isFirst && IsGrave(about) && grave < likely) return Serious(About::Beside);
  if (IsAmong(waiting, about) && IsGrave(talk.helped)) return Serious(About::Company);
  if (about == talk.helped) return Serious(About::Still);
  if (IsGrave(about)) talk.helped = about;
  bool isSaidAgain = IsGrave(about) || about == About::Alarm;  // it may save a life
  return Serious(isSaidAgain || about != talk.reply.about ? about : About::Beside);
}

// "何植えたの？" after "農園に種をまいています。"
Text DetailAskedIn(const Conversation& talk, const Heard& heard, const Text& line) {
  constexpr const char* words[] = {"何", "なに", "なん", "どんな", "どの"};
  bool isMeant = IsAmong(ownLife, talk.reply.about) && IsAskedIn(heard, line) &&
                 heard.light.about != About::Why &&
                 std::ranges::any_of(words, [&](auto word) { return line.Contains(word); });
  return isMeant ? DetailOf(talk.answer, line) : Text("");
}

bool IsLaughing(const Text& line) {
  return line.EndsWith("w") || line.EndsWith("ｗ") || line.EndsWith("笑");
}

// Amid light talk a doubtful line is hardly about something hard, even less so if it answers a question; or
// if he laughs; but what follows it is heard with care.
void ExpectByTalk(Game& game, Conversation& talk, const Text& line, Heard& heard) {
  constexpr int few = 2, many = 5;
  constexpr double plainly = 0.9, doubtful = 0.35;
  constexpr About good[] = {About::Feast, About::Joy};
  double hard = heard.grave.chance + heard.sad.chance;
  bool isSerious = HasToldOfHard(game, talk) && talk.isSerious;
  talk.mood = talk.sinceDoubt < few                  ? Conversation::Doubtful
              : talk.lightLines >= few && !isSerious ? Conversation::Light
                                                     : Conversation::New;
  talk.hard = hard;
  talk.sinceDoubt = hard > doubtful ? 0 : talk.sinceDoubt + 1;
  talk.lightLines = hard > plainly ? -many : talk.lightLines + (hard < clear);
  if (IsAmong(good, heard.light.about) && heard.light.chance > clear && hard < doubtful) talk.lightLines += few;
  double share = talk.mood != Conversation::Light ? 1 : talk.sinceQuestion ? 0.6 : 0.35;
  if (!isSerious && IsLaughing(line)) share *= 0.6;
  double left = share / (1 - hard * (1 - share));
  heard.grave.chance *= left;
  bool isGlad = IsAmong(good, talk.reply.about);
  heard.sad.chance *= isGlad ? left : (1 + left) / 2;  // comfort harms nobody
  heard.hint *= left;
}

// Where something hard is only possible he is asked.
std::optional<Reply> AskAbout(const Conversation& talk, const Heard& heard, const Text& line) {
  constexpr double possible = 0.2;
  double likely = IsOfStories(line) ? 0.5 : 0.3;
  double possiblyGrave = IsAskedIn(heard, line) ? 0.08 : 0.05;  // hardly anybody in danger asks
  double hard = heard.grave.chance + heard.sad.chance;
  bool isOnlySad = talk.mood == Conversation::Light && heard.sad.chance > heard.grave.chance;
  if ((hard > likely || heard.hint > likely) && !isOnlySad) {
    return Serious(talk.reply.about == About::Perhaps ? About::Asking : About::Perhaps);
  }
  if (!DetailAskedIn(talk, heard, line).IsEmpty()) return std::nullopt;
  bool isPlainQuestion = IsAsked(heard.light.about) && heard.light.chance > clear;
  bool isHinted = hard > possible || (heard.grave.chance > possiblyGrave && !isPlainQuestion);
  if (!isHinted) return std::nullopt;
  if (talk.mood != Conversation::New) return std::nullopt;
  return Serious(IsAskedIn(heard, line) ? About::Unsure : About::Asking);
}

constexpr double surelyNot = 0.08;  // that it is hard
bool IsHarmless(const Heard& heard) {
  return heard.grave.chance + heard.sad.chance < surelyNot && heard.hint < surelyNot;
}

// After something hard he is listened to, also when he laughs about it; only a clear question is answered. If
// it was slight he may turn to other things.
std::optional<Reply> ListenTo(const Conversation& talk, const Heard& heard, const Text& line,
                              const std::optional<Reply>& act) {
  auto [about, chance] = heard.light;
  bool isAsked = (IsQuestion(line) && IsAsked(about) && chance > clear) || (act && act->about == About::Should);
  constexpr About vague[] = {About::Agree, About::Nod};
  constexpr double little = 0.2;
  if (act && act->about == About::Relief) return act;
  bool isHarmless = heard.grave.chance + heard.sad.chance < (talk.isSerious ? surelyNot : little);
  bool isVague = talk.mood == Conversation::Doubtful && IsAmong(vague, about);  // "うん"
  if (isHarmless && (isAsked || (!talk.isSerious && !isVague))) return std::nullopt;
  return Serious(IsAmong(closing, about) ? About::Rest : About::Listen);
}

// Who blames himself, or asks for somebody to listen, wants just that; unless a life is plainly in danger.
bool WantsComfort(Game& game, const Conversation& talk, const Heard& heard, About about) {
  constexpr double plainly = 0.8;
  bool isBlamed = about == About::Blamed && (HasToldOfHard(game, talk) || !IsHarmless(heard));
  bool isTired = about == About::Tired && heard.grave.chance + heard.sad.chance < clear;
  return (isBlamed || about == About::Ready || isTired) && heard.grave.chance < plainly;
}

// The first answer that speaks of something new.
std::optional<Reply> NewOf(const std::vector<Reply>& answers, const Conversation& talk) {
  auto isNew = [&](const Reply& answer) { return !std::ranges::count(talk.told, answer.thing); };
  auto found = std::ranges::find_if(answers, isNew);
  return found == answers.end() ? std::nullopt : std::optional(*found);
}

// What the rules tell. "どこで出る？" is about whatever was spoken of just before.
std::vector<Reply> RulesOn(Game& game, const Conversation& talk, About about, const Text& line) {
  if (about == About::Element) return Counsel(game, about, line);  // "黄蓋って火？" is about nobody else
  bool isOfLastHero = line.Contains("かけら") && HeroIn(line).IsEmpty();
  for (const Text& before : {isOfLastHero ? talk.subject : Text(""), talk.answer, talk.line, talk.subject}) {
    if (auto answers = Counsel(game, about, Str(before, line)); !answers.empty()) return answers;
  }
  return {};
}

// "あと友達ってどうやったら増える？", whatever else it may sound like.
bool IsAskedHow(const Heard::Guess& light, const Text& line) {
  constexpr const char* words[] = {"どうや", "どうす", "どうし", "方法", "り方", "し方", "き方", "方教"};
  bool isOther = light.chance > clear && light.about != About::Unsure;
  return !isOther && std::ranges::any_of(words, [&](auto word) { return line.Contains(word); });
}

std::optional<Reply> AnswerByRules(Game& game, Conversation& talk, const Heard& heard, const Text& line) {
  constexpr std::size_t few = 8 * 3;  // letters, with which one asks the same of something else
  constexpr double surely = 0.88;
  auto [about, chance] = heard.light;
  if (!IsAskedIn(heard, line) && chance < surely) return std::nullopt;
  std::vector<Reply> answers;
  if (IsAskedHow(heard.light, line)) answers = Counsel(game, About::How, line);
  if (answers.empty() && IsClear(heard.light)) answers = RulesOn(game, talk, about, line);
  if (answers.empty() && chance < clear && IsQuestion(line) && line.Size() < few) {  // "釣りは？"
    about = talk.question;
    answers = Counsel(game, about, line);
  }
  talk.question = answers.empty() ? About::Answer : about;
  if (answers.empty()) return std::nullopt;
  return NewOf(answers, talk).value_or(answers.front());
}

// "他には？"
Reply TellMore(Game& game, const Conversation& talk) {
  if (IsAmong(ownLife, talk.reply.about)) return {About::Own};
  auto answers = RulesOn(game, talk, talk.question, talk.line);
  return NewOf(answers, talk).value_or(Reply{About::More});
}

// "なんで？"
Reply TellWhy(const Conversation& talk) {
  constexpr About careful[] = {About::Asking, About::Beside, About::Caring, About::Listen, About::Perhaps,
                               About::Rest,   About::Rude,   About::Since,  About::Unsure};
  constexpr About advising[] = {About::Gear,    About::Growing, About::Levels,   About::Next,
                                About::Nurture, About::Posts,   About::Raising,  About::Ranks,
                                About::Skills,  About::Stars,   About::Sweeping, About::Trying};
  About about = talk.reply.about;
  if (IsHard(about) || IsAmong(careful, about)) return {About::Caring};
  if (IsAmong(advising, about)) return {About::Because};
  return {IsByRules(about) ? About::Rule : About::Why};
}

// To what is nothing special: a remark, now and then something of his own, and hardly ever a question.
Reply SmallTalk(const Conversation& talk, const Heard& heard) {
  constexpr int most = 4;
  if (talk.mood == Conversation::Doubtful) return {About::Mild};
  if (!IsHarmless(heard)) return {talk.mood == Conversation::Light ? About::Mild : About::Asking};
  if (talk.sinceQuestion > most) return {About::Topic};
  return {talk.sinceQuestion == most ? About::Own : About::Answer};
}

// "趙雲かな。そっちは？" asks back what he was asked, or what the player has just told of himself.
std::optional<Reply> AnswerAskedBack(Conversation& talk, const Text& line) {
  bool isMeant = HasSignIn(ClausesOf(line),
                         "そっちは$ / そちらは$ / あなたは$ / 君は$ / きみは$ / お前は$ / おまえは$ / あんたは$ / "
                         "自分は$ / 姫は$ / さんは$ / ちゃんは$ / くんは$ / そちらさんは$");
  if (!isMeant || !IsQuestion(line)) return std::nullopt;
  if (!HeroIn(line).IsEmpty()) return Reply{About::Favourite};
  if (auto topic = SpeakOfTopic(line, true, talk.spokenOf)) return topic;
  About asked = IsQuestion(talk.answer) ? Hear(talk.answer).light.about : About::Own;
  return Reply{IsAsked(asked) && asked != About::Unsure ? asked : About::Own};
}

// The chance that it is hard. Amid light talk a little doesn't matter to answers that joke about nothing.
bool IsSlight(const Conversation& talk, const Heard& heard) {
  constexpr double little = 0.2;
  double hard = std::max(heard.grave.chance + heard.sad.chance, heard.hint);
  return hard < (talk.mood == Conversation::Light ? little : surelyNot);
}

// What somebody says of a thing that the line names suits small talk, not news that make glad or sorry, nor what
// somebody wants to know of the game.
std::optional<Reply> SpeakOf(Conversation& talk, const Heard& heard, const Text& line) {
  constexpr About known[] = {About::Elements, About::Family, About::Favourite, About::Gear,  About::Level,    About::Levels,
                             About::Ours,     About::Posts,     About::Ranks, About::Resign,   About::Settings,
                             About::Skills,   About::Stamina,   About::Stars, About::Sweeping, About::Who};
  constexpr About news[] = {About::Agree, About::Comfort, About::Faulty, About::Feast, About::Joy,
                            About::Lost,    About::Relief, About::Sorry, About::Trouble};
  auto [about, chance] = heard.light;
  bool isClearer = (IsAmong(news, about) || IsAmong(known, about)) && chance > clear;
  bool isAsked = IsAskedIn(heard, line);
  if (isClearer || !IsSlight(talk, heard)) return std::nullopt;
  if (talk.mood == Conversation::Doubtful && !isAsked) return std::nullopt;
  return SpeakOfTopic(line, isAsked, talk.spokenOf);
}

// What the player answers to a question is remarked upon, whatever it is; but for what makes him sorry, and
// where he speaks of something else.
std::optional<Reply> RemarkOnAnswer(Conversation& talk, const Heard& heard, const Text& line) {
  constexpr About sorry[] = {About::Comfort, About::Lost, About::Trouble};
  constexpr std::size_t few = 8 * 3;  // letters, in which one answers
  bool isSorry = IsAmong(sorry, heard.light.about) && heard.light.chance > clear;
  if (talk.sinceQuestion || IsAskedIn(heard, line) || isSorry) return std::nullopt;
  auto remark = RemarkAfter(talk.answer);
  auto other = remark && line.Size() > few ? SpeakOf(talk, heard, line) : std::nullopt;
  return other ? other : remark;
}

// What follows what he has said of a thing, or of himself.
std::optional<Reply> GoOn(const Conversation& talk, const Heard& heard, const Text& line) {
  if (!IsSlight(talk, heard) || talk.mood == Conversation::Doubtful) return std::nullopt;
  constexpr std::size_t few = 8 * 3;  // letters, in which one only remarks upon it
  bool isAboutHim = talk.reply.about == About::Life || IsAmong(ownLife, talk.reply.about);
  if (isAboutHim && talk.reply.about != About::Own && line.Size() < few) return Reply{About::Mine};
  return RemarkAfter(talk.answer);
}

Reply OrdinaryReplyTo(Game& game, Conversation& talk, const Heard& heard, const Text& line,
                      const std::optional<Reply>& act) {
  auto [about, chance] = heard.light;
  bool isAsked = IsAskedIn(heard, line);
  bool isClear = IsClear(heard.light) && !IsGeneral(about) && (isAsked || !IsAsked(about));
  if (act && IsAmong(leaving, act->about)) return *act;
  if (Text detail = DetailAskedIn(talk, heard, line); !detail.IsEmpty()) return {About::Detail, detail};
  if (auto back = AnswerAskedBack(talk, line)) return *back;
  if (isClear && about == About::More) return TellMore(game, talk);
  if (isClear && about == About::Why) return TellWhy(talk);
  if (auto own = isAsked ? TellOfOneself(line) : std::nullopt) return *own;
  if (auto known = AnswerByRules(game, talk, heard, line)) return *known;
  if (act && !IsAmong(passing, act->about)) return *act;
  if (auto remark = RemarkOnAnswer(talk, heard, line)) return *remark;
  if (act) return *act;
  if (auto topic = SpeakOf(talk, heard, line)) return *topic;
  bool isRepeated = IsTold(about) && about == talk.reply.about;
  if (isClear && !IsByRules(about) && !isRepeated) return {about};
  if (auto more = isAsked ? std::nullopt : GoOn(talk, heard, line)) return *more;
  About toQuestion = IsSlight(talk, heard) ? About::Wonder : About::Unsure;
  Reply reply = isAsked ? Reply{toQuestion} : SmallTalk(talk, heard);
  reply.weight = Reply::Slight;
  return reply;
}

// Nobody nods, or is glad, while it isn't clear what the player has just told, however light the talk was.
Reply WithCare(const Conversation& talk, Reply reply) {
  constexpr About cheerful[] = {About::Agree, About::Dull, About::Feast,   About::Glad,
                                About::Joy,   About::Nod,  About::Praised, About::Praising};
  constexpr double possible = 0.2;
  bool isDoubtful = talk.mood == Conversation::Doubtful || talk.hard > possible;
  bool isTooEarly = isDoubtful && IsAmong(cheerful, reply.about);
  return isTooEarly ? Reply{About::Mild} : reply;
}

// "こんばんは。雨ですね" to "こんばんは、今日も雨だね".
Reply Greeted(const Text& line, Reply reply) {
  auto greeting = GreetingIn(line);
  constexpr About little[] = {About::Agree, About::Answer, About::Greeting, About::Mild, About::Nod};
  if (greeting && IsAmong(little, reply.about)) return *greeting;
  if (!greeting || reply.about != About::Script) return reply;
  reply.thing = Str(greeting->thing, "。", reply.thing);
  reply.plain = Str(greeting->plain, "。", reply.plain);
  return reply;
}

}  // namespace

bool HasToldOfHard(Game& game, const Conversation& talk) {
  constexpr double seconds = 180;
  return game.Now() - talk.heardHard < seconds;
}

Reply ReplyTo(Game& game, Conversation& talk, const Text& line) {
  Heard heard = Hear(line);
  auto act = ActIn(line, heard);
  if (act && (IsAmong(leaving, act->about) || IsByRules(act->about))) heard.light = {act->about, 1};
  ExpectByTalk(game, talk, line, heard);
  constexpr About better[] = {About::Laughed, About::Relief};
  bool isOver = IsAmong(better, heard.light.about) && !talk.isSerious && IsHarmless(heard);
  if (isOver) talk.heardHard = -std::numeric_limits<double>::infinity();
  std::optional<Reply> reply;
  if (IsInReach(game, talk, heard, line)) {
    talk.heardHard = game.Now();
    reply = Serious(About::Near);
  } else if (act && WantsComfort(game, talk, heard, act->about)) {
    if (act->about != About::Tired) talk.heardHard = game.Now();
    talk.isSerious |= act->about == About::Blamed;
    reply = Serious(act->about);
  } else if (heard.grave.chance + heard.sad.chance > EnoughFor(game, talk, heard, line)) {
    reply = CareFor(game, talk, heard);
  } else if (HasToldOfHard(game, talk)) {
    reply = ListenTo(talk, heard, line, act);
  } else {
    reply = AskAbout(talk, heard, line);
  }
  if (!reply) reply = Greeted(line, WithCare(talk, OrdinaryReplyTo(game, talk, heard, line, act)));
  if (!IsAmong(following, heard.light.about)) talk.line = line;
  if (Text hero = HeroIn(line); !hero.IsEmpty()) talk.subject = hero;
  return *reply;
}

void Note(Conversation& talk, const Reply& reply, const Text& answer) {
  if (reply.about != talk.reply.about) talk.told.clear();
  talk.reply = reply;
  talk.answer = answer;
  talk.sinceQuestion = IsQuestion(answer) ? 0 : talk.sinceQuestion + 1;
  if (reply.thing.IsEmpty()) return;
  talk.subject = reply.thing;
  talk.told.push_back(reply.thing);
}
