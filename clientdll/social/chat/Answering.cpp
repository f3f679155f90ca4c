#include "clientdll/social/chat/Answering.h"

#include <algorithm>
#include <optional>

#include "clientdll/Game.h"

namespace {

constexpr double clear = 0.5;

// A question is better answered by a guess than by "I don't know".
bool IsClear(const Heard::Guess& light) {
  constexpr double likely = 0.3;
  return light.chance > (IsAsked(light.about) ? likely : clear);
}

bool IsQuestion(const Text& line) {
  return line.Contains("?") || line.Contains("？");
}

bool IsAskedIn(const Heard& heard, const Text& line) {
  return heard.asked > 0.5 || IsQuestion(line);
}

constexpr About closing[] = {About::Welcome, About::Farewell};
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
double EnoughFor(Game& game, const Conversation& talk, const Text& line) {
  if (HasToldOfHard(game, talk) && talk.isSerious) return 0.3;
  return IsOfStories(line) ? 0.6 : 0.37;
}

// Whoever tells of something hard is cared for, and told what helps if a life may be in danger.
Reply CareFor(Game& game, Conversation& talk, const Heard& heard) {
  constexpr double plainly = 0.9, likely = 0.5;
  if (!HasToldOfHard(game, talk)) {
    talk.isSerious = false;
    talk.helped = About::Answer;
  }
  talk.heardHard = game.Now();
  double grave = heard.grave.chance, sad = heard.sad.chance;
  About about = grave > sad / 2 ? heard.grave.about : heard.sad.about;
  bool hasHelped = about == talk.helped || (about == About::Urgent && IsGrave(talk.helped));
  if (hasHelped && grave < likely) return Serious(About::Beside);
  talk.isSerious |= grave + sad > plainly && about != About::Weary;
  if (IsGrave(about)) talk.helped = about;
  if (IsViolence(about)) talk.heardViolence = game.Now();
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

// Where something hard is only possible he is asked.
std::optional<Reply> AskAbout(const Conversation& talk, const Heard& heard, const Text& line) {
  constexpr double likely = 0.3, possible = 0.2;
  double possiblyGrave = IsAskedIn(heard, line) ? 0.08 : 0.05;  // hardly anybody in danger asks
  double hard = heard.grave.chance + heard.sad.chance;
  if (hard > likely || heard.hint > likely) {
    return Serious(talk.reply.about == About::Perhaps ? About::Asking : About::Perhaps);
  }
  if (!DetailAskedIn(talk, heard, line).IsEmpty()) return std::nullopt;
  bool isPlainQuestion = IsAsked(heard.light.about) && heard.light.chance > clear;
  bool isHinted = hard > possible || (heard.grave.chance > possiblyGrave && !isPlainQuestion);
  if (!isHinted) return std::nullopt;
  return Serious(IsAskedIn(heard, line) ? About::Unsure : About::Asking);
}

constexpr double surelyNot = 0.08;  // that it is hard
bool IsHarmless(const Heard& heard) {
  return heard.grave.chance + heard.sad.chance < surelyNot && heard.hint < surelyNot;
}

// After something hard he is listened to, also when he laughs about it; only a clear question is answered. If
// it was slight he may turn to other things.
std::optional<Reply> ListenTo(const Conversation& talk, const Heard& heard, const Text& line) {
  auto [about, chance] = heard.light;
  bool isAsked = IsQuestion(line) && IsAsked(about) && chance > clear;
  bool hasTurned = !talk.isSerious && about != About::Laughed;
  if (IsHarmless(heard) && (isAsked || hasTurned)) return std::nullopt;
  return Serious(IsAmong(closing, about) ? About::Rest : About::Listen);
}

// The first answer that speaks of something new.
std::optional<Reply> NewOf(const std::vector<Reply>& answers, const Conversation& talk) {
  auto isNew = [&](const Reply& answer) { return !std::ranges::count(talk.told, answer.thing); };
  auto found = std::ranges::find_if(answers, isNew);
  return found == answers.end() ? std::nullopt : std::optional(*found);
}

// What the rules tell. "どこで出る？" is about whatever was spoken of just before.
std::vector<Reply> RulesOn(Game& game, const Conversation& talk, About about, const Text& line) {
  for (const Text& before : {Text(""), talk.answer, talk.line, talk.subject}) {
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
  auto [about, chance] = heard.light;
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

// The longest word in katakana, but for those of every game and what says its sound twice, as バタバタ; kanji
// don't tell where a word ends.
Text KatakanaWordIn(const Text& line) {
  constexpr std::size_t enough = 3;
  constexpr std::u16string_view common[] = {u"ゲーム", u"ガチャ", u"ログイン", u"レベル"};
  std::u16string word, longest;
  for (char16_t letter : ToUtf16(Str(line, " "))) {
    if ((letter >= u'ァ' && letter <= u'ヶ') || letter == u'ー') {
      word += letter;
    } else {
      if (word.size() > longest.size()) longest = word;
      word.clear();
    }
  }
  bool isSound = longest.substr(0, longest.size() / 2) == longest.substr(longest.size() / 2);
  return longest.size() < enough || std::ranges::count(common, longest) || isSound ? Text("")
                                                                                   : FromUtf16(longest);
}

// To what is nothing special. No interview: whoever was just asked something is heard, and told something,
// before he is asked again.
Reply SmallTalk(const Conversation& talk, const Heard& heard, const Text& line) {
  if (talk.sinceQuestion == 0) return {About::Answer};
  if (talk.sinceQuestion == 1) return {About::Own};
  if (!IsHarmless(heard)) return {About::Asking};
  Text word = KatakanaWordIn(line);
  return word.IsEmpty() ? Reply{About::Curious} : Reply{About::Echo, word};
}

// "趙雲かな。そっちは？" asks back what he was asked.
About AskedBackIn(const Conversation& talk, const Text& line) {
  constexpr const char* words[] = {"そっちは", "そちらは", "あなたは", "君は", "きみは"};
  Text end = line.Replace("？", "?");
  bool isMeant = std::ranges::any_of(words, [&](auto word) { return end.EndsWith(Str(word, "?")); });
  if (!isMeant) return About::Answer;
  About asked = IsQuestion(talk.answer) ? Hear(talk.answer).light.about : About::Own;
  return IsAsked(asked) && asked != About::Unsure ? asked : About::Own;
}

Reply OrdinaryReplyTo(Game& game, Conversation& talk, const Heard& heard, const Text& line) {
  constexpr About general[] = {About::Answer, About::Unsure};
  auto [about, chance] = heard.light;
  bool isClear = IsClear(heard.light) && !IsAmong(general, about);
  if (Text detail = DetailAskedIn(talk, heard, line); !detail.IsEmpty()) return {About::Detail, detail};
  if (About back = AskedBackIn(talk, line); back != About::Answer) return {back};
  if (isClear && about == About::More) return TellMore(game, talk);
  if (isClear && about == About::Why) return TellWhy(talk);
  if (auto known = AnswerByRules(game, talk, heard, line)) return *known;
  bool isRepeated = IsTold(about) && about == talk.reply.about;
  if (isClear && about == About::Nod && talk.sinceQuestion > 1) return {About::Topic};
  if (isClear && !IsByRules(about) && !isRepeated) return {about};
  About toQuestion = IsHarmless(heard) ? About::Wonder : About::Unsure;
  Reply reply = IsAskedIn(heard, line) ? Reply{toQuestion} : SmallTalk(talk, heard, line);
  reply.weight = Reply::Slight;
  return reply;
}

}  // namespace

bool HasToldOfHard(Game& game, const Conversation& talk) {
  constexpr double seconds = 180;
  return game.Now() - talk.heardHard < seconds;
}

Reply ReplyTo(Game& game, Conversation& talk, const Text& line) {
  Heard heard = Hear(line);
  std::optional<Reply> reply;
  if (IsInReach(game, talk, heard, line)) {
    talk.heardHard = game.Now();
    reply = Serious(About::Near);
  } else if (heard.grave.chance + heard.sad.chance > EnoughFor(game, talk, line)) {
    reply = CareFor(game, talk, heard);
  } else if (HasToldOfHard(game, talk)) {
    reply = ListenTo(talk, heard, line);
  } else {
    reply = AskAbout(talk, heard, line);
  }
  if (!reply) reply = OrdinaryReplyTo(game, talk, heard, line);
  if (!IsAmong(following, heard.light.about)) talk.line = line;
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
