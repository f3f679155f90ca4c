#include "clientdll/social/chat/Answering.h"

#include <algorithm>
#include <optional>

#include "clientdll/Game.h"
#include "clientdll/social/chat/Care.h"
#include "clientdll/social/chat/Echo.h"
#include "clientdll/social/chat/Forms.h"
#include "clientdll/social/chat/Signs.h"
#include "clientdll/social/chat/Telling.h"
#include "clientdll/social/chat/Topics.h"

namespace {

// A question is better answered by a guess than by "I don't know".
bool IsClear(const Heard::Guess& light) {
  constexpr double likely = 0.3;
  return light.chance > (IsAsked(light.about) ? likely : clear);
}

constexpr About passing[] = {About::Agree, About::Praised, About::Sure};  // and may answer a question
constexpr About following[] = {About::More, About::Why};                  // "他には？", "なんで？"

// The first answer that speaks of something new.
std::optional<Reply> NewOf(const std::vector<Reply>& answers, const Conversation& talk) {
  auto isNew = [&](const Reply& answer) { return !std::ranges::count(talk.told, answer.thing); };
  auto found = std::ranges::find_if(answers, isNew);
  return found == answers.end() ? std::nullopt : std::optional(*found);
}

// What the rules tell. "どこで出る？" is about whatever was spoken of just before.
std::vector<Reply> RulesOn(Game& game, const Conversation& talk, About about, const Text& line) {
  if (about == About::Element) return Counsel(game, about, line);  // "黄蓋って火？" is about nobody else
  Text hero = HeroIn(line).IsEmpty() ? talk.subject : Text("");
  Text first = line.Contains("かけら") ? hero : Text(""),
       next = HeroIn(talk.line).IsEmpty() ? Text("") : hero;
  for (const Text& before : {first, Text(""), next, talk.whole, talk.answer, talk.line, talk.subject}) {
    if (auto answers = Counsel(game, about, Str(before, line)); !answers.empty()) return answers;
  }
  return {};
}

// "あと友達ってどうやったら増える？", whatever else it may sound like.
bool IsAskedHow(const Heard::Guess& light, const Text& line) {
  constexpr const char* words[] = {"どうや", "どうす", "どうし", "方法",     "り方",     "し方",
                                   "き方",   "け方",   "方教",   "どこを押", "何が必要", "何がいる"};
  constexpr const char* surely[] = {"どうやって", "どうやる", "やり方", "育て方", "使い方"};
  constexpr About open[] = {About::Ask, About::Trying, About::Unsure, About::Use, About::Way};
  auto hasOne = [&](auto& words) {
    return std::ranges::any_of(words, [&](auto word) { return line.Contains(word); });
  };
  bool isOther = light.chance > clear && !IsAmong(open, light.about);
  return isOther ? !IsByRules(light.about) && hasOne(surely) : hasOne(words);
}

// "釣りはどこでやるの？" asks for no story of his own fishing.
bool IsAboutTheGame(Game& game, const Heard::Guess& light, const Text& line) {
  if (IsAskedHow(light, line)) return !Counsel(game, About::How, line).empty();
  constexpr About meant[] = {About::Opening, About::Source, About::When};
  return light.chance > clear && IsAmong(meant, light.about) && !Counsel(game, light.about, line).empty();
}

std::optional<Reply> AnswerByRules(Game& game, Conversation& talk, const Heard& heard, const Text& line) {
  constexpr std::size_t few = 8 * 3;    // letters, with which one asks the same of something else,
  constexpr std::size_t some = 15 * 3;  // or goes on: "どうやって申し込むの？"
  constexpr double surely = 0.88;
  auto [about, chance] = heard.light;
  if (!IsAskedIn(heard, line) && chance < surely) return std::nullopt;
  std::vector<Reply> answers;
  if (IsAskedHow(heard.light, line)) {
    for (const Text& before : {Text(""), talk.line, talk.answer}) {
      if (answers.empty() && line.Size() < some) answers = Counsel(game, About::How, Str(line, before));
    }
    if (line.Size() >= some) answers = Counsel(game, About::How, line);
  }
  if (answers.empty() && IsClear(heard.light)) answers = RulesOn(game, talk, about, line);
  if (answers.empty() && chance < clear && IsQuestion(line) && line.Size() < few) {  // "釣りは？"
    about = talk.question;
    answers = Counsel(game, about, line);
  }
  talk.question = answers.empty() ? About::Answer : about;
  if (answers.empty()) return std::nullopt;
  auto fresh = NewOf(answers, talk);
  bool isOther = line.Size() >= some && Counsel(game, about, line).empty();
  return fresh || isOther ? fresh : answers.front();  // nobody asks at length what he has just been told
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
  constexpr About advising[] = {About::Gear,     About::Growing, About::Levels, About::Next,   About::Nurture,
                                About::Posts,    About::Raising, About::Ranks,  About::Skills, About::Stars,
                                About::Sweeping, About::Trying,  About::Better, About::Chosen};
  About about = talk.reply.about;
  if (IsHard(about) || IsAmong(careful, about)) return {About::Caring};
  if (IsAmong(advising, about)) return {About::Because};
  return {IsByRules(about) ? About::Rule : About::Why};
}

// To what is nothing special: a remark, and hardly ever a question.
Reply SmallTalk(Game& game, const Conversation& talk, const Heard& heard) {
  constexpr int most = 4;
  bool isAgain = talk.answer.EndsWith("んですね。") || talk.answer.EndsWith("んだな");
  auto taken = isAgain || talk.whole.EndsWith("…") || talk.whole.Contains("あなた") ? std::nullopt
                                                                                    : TakeUp(talk.whole);
  bool isHard = HasToldOfHard(game, talk);
  if (taken && !isHard && IsSlight(talk, heard) && !talk.said.contains(taken->thing)) return *taken;
  if (talk.mood == Conversation::Doubtful || isHard) return {About::Mild};
  if (IsSlight(talk, heard) && IsLaughing(talk.whole)) return {About::Laughed};
  if (talk.whole.EndsWith("…") && talk.mood == Conversation::Light) return {About::Comfort};  // "太りました…"
  if (!IsHarmless(heard)) return {talk.mood == Conversation::Light ? About::Mild : About::Curious};
  constexpr std::size_t few = 14 * 3;  // letters: who tells more has a subject
  return {talk.sinceQuestion > most && talk.whole.Size() < few ? About::Topic : About::Answer};
}

// "趙雲かな。そっちは？" asks back what he was asked, or what the player has just told of himself.
std::optional<Reply> AnswerAskedBack(Conversation& talk, const Text& line) {
  bool isMeant =
      HasSignIn(ClausesOf(line),
                "そっちは$ / そちらは$ / あなたは$ / 君は$ / きみは$ / お前は$ / おまえは$ / あんたは$ / "
                "さまは$ / 様は$ / 自分は$ / 姫は$ / さんは$ / ちゃんは$ / くんは$ / そちらさんは$");
  if (!isMeant || !IsQuestion(line)) return std::nullopt;
  if (auto own = RemarkAfter(talk.answer); own && IsQuestion(talk.answer)) return own;
  if (!HeroIn(line).IsEmpty()) return Reply{About::Favourite};
  if (auto topic = SpeakOfTopic(line, true, talk.said)) return topic;
  About asked = IsQuestion(talk.answer) ? Hear(talk.answer).light.about : About::Own;
  return Reply{IsAsked(asked) && asked != About::Unsure ? asked : About::Own};
}

// What somebody says of a thing that the line names suits small talk, not news that make glad or sorry, nor
// what somebody wants to know of the game.
std::optional<Reply> SpeakOf(Conversation& talk, const Heard& heard, const Text& line) {
  constexpr About known[] = {About::Elements, About::Family, About::Favourite, About::Gear,
                             About::Level,    About::Levels, About::Ours,      About::Posts,
                             About::Ranks,    About::Resign, About::Settings,  About::Skills,
                             About::Stamina,  About::Stars,  About::Sweeping,  About::Who};
  constexpr About news[] = {About::Comfort, About::Faulty, About::Feast, About::Joy,
                            About::Lost,    About::Relief, About::Sorry, About::Trouble};
  auto [about, chance] = heard.light;
  bool isAgreed = about == About::Agree && IsQuestion(line);  // "ガチャ渋すぎん？"
  bool isClearer = isAgreed || ((IsAmong(news, about) || IsAmong(known, about)) && chance > clear);
  bool isAsked = IsAskedIn(heard, line);
  if (isClearer || !IsSlight(talk, heard)) return std::nullopt;
  if (talk.mood == Conversation::Doubtful && !isAsked) return std::nullopt;
  return SpeakOfTopic(line, isAsked, talk.said);
}

// What fits the way in which something is told, unless it is plainly news.
std::optional<Reply> Remark(Game& game, const Conversation& talk, const Heard& heard, const Text& line) {
  constexpr double surely = 0.85;
  constexpr About news[] = {About::Comfort, About::Effort, About::Feast, About::Joy,    About::Lost,
                            About::Newbie,  About::Relief, About::Sorry, About::Trouble};
  bool isNews = IsAmong(news, heard.light.about) && heard.light.chance > surely;
  constexpr double little = 0.2;
  double hard = std::max(heard.grave.chance + heard.sad.chance, heard.hint);
  bool isOpen = talk.mood == Conversation::Doubtful || HasToldOfHard(game, talk) || hard > little;
  return isNews || isOpen ? std::nullopt : ByForm(Form::Told, line, talk.said);
}

// By its length, a yes or no, or a word that both have: who tells more speaks of something else.
bool MayAnswer(const Text& line, const Text& question) {
  constexpr std::size_t few = 10 * 3;  // letters
  constexpr const char* yesOrNo =
      "^はい$ / ^うん$ / ^ええ$ / ^いや$ / ^いいえ$ / ^いえ$ / ^ううん$ / ^そうですね$ / ^そうだね$ / "
      "^そうじゃな$";
  constexpr char16_t firstKana = u'ァ', firstKanji = u'一';
  if (line.Size() <= few || HasSign(ClausesOf(line)[0], yesOrNo)) return true;
  std::u16string letters = ToUtf16(line), asked = ToUtf16(question);
  return std::ranges::any_of(letters, [&](char16_t letter) {
    bool isOfNames = letter >= firstKanji || (letter >= firstKana && letter < u'・');
    return isOfNames && letter < u'！' && asked.find(letter) != asked.npos;
  });
}

// What the player answers to a question is remarked upon, whatever it is; but for what makes one glad or
// sorry, and where he speaks of something else.
std::optional<Reply> RemarkOnAnswer(Game& game, Conversation& talk, const Heard& heard, const Text& line) {
  constexpr About news[] = {About::Comfort, About::Feast, About::Joy, About::Lost, About::Trouble};
  constexpr std::size_t few = 8 * 3;  // letters, in which one answers
  constexpr const char* turns[] = {"でも", "けど", "それより", "ところで", "そういえば", "あと、"};
  bool isNews = IsAmong(news, heard.light.about) && heard.light.chance > clear;
  bool isTurned = std::ranges::any_of(turns, [&](auto turn) { return line.StartsWith(turn); });
  if (talk.sinceQuestion || IsAskedIn(heard, line) || IsQuestion(line) || isNews || isTurned ||
      !MayAnswer(line, talk.answer)) {
    return std::nullopt;
  }
  auto remark = RemarkAfter(talk.answer);
  auto other = remark && line.Size() > few ? SpeakOf(talk, heard, line) : std::nullopt;
  if (!other && remark && line.Size() > few) other = Remark(game, talk, heard, line);
  return other ? other : remark;
}

// What follows what he has said of a thing, or of himself.
std::optional<Reply> GoOn(const Conversation& talk, const Heard& heard, const Text& line) {
  if (!IsSlight(talk, heard) || talk.mood == Conversation::Doubtful || IsQuestion(line)) return std::nullopt;
  constexpr std::size_t few = 16 * 3;  // letters, in which one only remarks upon it
  bool isAboutHim = talk.reply.about == About::Life || IsAmong(ownLife, talk.reply.about);
  bool isOfPlayer = HasSign(line, "^私 / ^わたし / ^僕 / ^ぼく / ^俺 / ^おれ / ^わし / ^うち / ^自分");
  if (isAboutHim && !isOfPlayer && talk.reply.about != About::Own && line.Size() < few)
    return Reply{About::Mine};
  constexpr About following[] = {About::Agree, About::Glad, About::Laughed, About::Nod, About::Sure};
  bool isFollowing = IsAmong(following, heard.light.about) && heard.light.chance > clear;
  return isFollowing && !IsQuestion(talk.answer) ? RemarkAfter(talk.answer) : std::nullopt;
}

// A question never gets a nod, nor what suits only news.
Reply AnswerQuestion(Game& game, const Conversation& talk, Reply reply, const Text& question) {
  constexpr About telling[] = {About::Agree,   About::Answer,  About::Ask,   About::Cheer,  About::Choice,
                               About::Comfort, About::Curious, About::Fan,   About::Glad,   About::Hungry,
                               About::Joy,     About::Laughed, About::Lost,  About::Mild,   About::Nod,
                               About::Praised, About::Teased,  About::Topic, About::Unsure, About::Weather,
                               About::Welcome, About::Wonder};
  bool isAgreed = reply.about == About::Agree && !AsksForMore(question) && !IsAskedPlainly(question);
  bool isSure = isAgreed || !IsAmong(telling, reply.about);  // "ガチャ渋すぎん？"
  if (isSure || reply.weight == Reply::Serious) return reply;
  About about = question.Contains("どこ") ? About::Source : About::How;
  bool isOfGame =
      about == About::Source || question.Contains("どうやって") || question.Contains("どうすれば");
  if (auto known = isOfGame ? Counsel(game, about, question) : std::vector<Reply>(); !known.empty()) {
    return known.front();
  }
  bool isPlay = IsOfPlay(question) && !question.Contains("あなた") && !AsksForMore(question);
  if (auto sure = isPlay ? Affirm(question) : std::nullopt) return *sure;
  for (Form form : {Form::Asked, Form::Whether}) {
    bool isMeant = form == Form::Asked || !AsksForMore(question);
    auto fitting = isMeant ? ByForm(form, WithoutSome(question), talk.said) : std::nullopt;
    if (fitting) return *fitting;
  }
  Text thing = ThingAskedOf(question);
  return thing.IsEmpty() ? Reply{About::Wonder} : Reply{About::Unknown, thing};
}

bool AsksForAmount(const Text& question) {
  return HasSign(
      question,
      "何回 / 何度 / 何個 / 何枚 / いくつ / 何時 / いつ / 何分 / 何時間 / 何曜日 / どのくらい / "
      "どれくらい / どれだけ / 一日 / 1日 / 毎日 / 一回 / 無料 / まで$ / までです / いくら / 何ができ / "
      "なにができ / 何でき");
}

// "昨日やっと関羽でたよ！"
bool HasDrawn(const Text& line) {
  return !HeroIn(line).IsEmpty() &&
         HasSignIn(
             ClausesOf(line),
             "とれた$ / 取れた$ / とれました$ / 取れました$ / でた$ / 出た$ / きた$ / 来た$ / 引けた$ / "
             "引いた$ / 当たった$ / あたった$ / 当てた$ / "
             "でたよ$ / 出たよ$ / きたよ$ / 来たよ$ / 引けたよ$ / 当たったよ$ / でました$ / 出ました$ / "
             "きました$ / 来ました$ / 引けました$ / 当たりました$ / 来てくれた$ / 来てくれました$ / "
             "きてくれた$ / ゲットした$ / ゲット$ / ゲットしました$ / 出たんだ$ / 出たんです$ / でたんだ$ / "
             "出たわ$ / 出たで$ / 出たぞ$ / 来たんだ$ / 来たんです$ / そろった$ / 揃った$");
}

// "張飛がいるときつい" wants to know who beats him, "周泰いない" where he is to be had.
std::optional<Reply> AnswerOfHero(Game& game, const Conversation& talk, const Text& line, bool isAsked) {
  constexpr const char* facing =
      "強すぎ / つよすぎ / きつい / きつすぎ / 勝てな / 勝てん / 倒せな / 倒せん / 手ごわ / 手強";
  constexpr const char* lacking =
      "いない$ / いないよ$ / いないんだ / いないんです / いないわ$ / いません$ / 持ってない / もってない / "
      "持ってません / 出ない$ / でない$ / 来ない$ / こない$ / 出ません$ / ほしい$ / 欲しい$";
  if (HeroIn(line).IsEmpty()) return std::nullopt;
  if (HasSign(line, facing)) return Counsel(game, About::Weakness, line).front();
  if (isAsked) return std::nullopt;
  auto places =
      HasSignIn(ClausesOf(line), lacking) ? Counsel(game, About::Source, line) : std::vector<Reply>();
  if (!places.empty()) return places.front();
  return ByForm(Form::Hero, line, talk.said);
}

// "何時まで？" is about whatever was spoken of just before, unless he is asked about himself.
std::optional<Reply> AmountAskedIn(const Conversation& talk, const Text& line) {
  constexpr std::size_t few = 22 * 3;  // letters
  bool isOfHim = TellOfOneself(line).has_value();
  if (isOfHim && line.Contains("あなた")) return std::nullopt;
  if (auto amount = AmountOf(line)) return amount;
  if (line.Size() > few || !AsksForAmount(line) || isOfHim) return std::nullopt;
  for (const Text& before : {talk.whole, talk.line, talk.answer, talk.ofGame}) {
    if (auto amount = AmountOf(Str(before, line))) return amount;
  }
  return std::nullopt;
}

// "何歳？" where the talk has just been of his cat.
std::optional<Reply> TellOfCat(const Conversation& talk, const Text& line) {
  constexpr std::size_t few = 9 * 3;  // letters
  constexpr int soon = 3;
  bool isMeant = line.Size() <= few && talk.sinceCat < soon && !line.Contains("あなた");
  return isMeant && !line.Contains("猫") ? TellOfOneself(Str("猫", line)) : std::nullopt;
}

// "おやすみなさい。ありがとうございます" to "おやすみ、風邪ひかないでね".
Reply Answered(Reply thanks, const std::optional<Reply>& act) {
  bool isNight = act && act->about == About::Farewell && act->plain == "おやすみ";
  return isNight ? Reply{About::Script, Str(act->thing, "。", thanks.thing), Reply::Usual,
                         Str(act->plain, "。", thanks.plain)}
                 : thanks;
}

Reply OrdinaryReplyTo(Game& game, Conversation& talk, const Heard& heard, const Text& line,
                      const std::optional<Reply>& act) {
  auto [about, chance] = heard.light;
  bool isAsked = IsAskedIn(heard, line);
  bool isClear = IsClear(heard.light) && !IsGeneral(about) && (isAsked || !IsAsked(about));
  constexpr std::size_t little = 16 * 3;  // letters
  bool isOfHisStory = talk.reply.about == About::Life && !isAsked && line.Size() < little;
  if (isOfHisStory && IsLaughing(talk.whole) && !act) return {About::Mine};  // "眼鏡が冷蔵庫www"
  if (auto thanks = ByForm(Form::Caring, talk.whole, talk.said)) return Answered(*thanks, act);
  constexpr std::size_t some = 14 * 3;  // letters, in which one asks why of what was said
  auto choice = Choose(line);
  bool isEither = HasSign(talk.whole, "派?*派?") && !TellOfOneself(talk.whole);  // "甘い派？しょっぱい派？"
  if (auto either = isEither ? Choose(talk.whole) : std::nullopt) return *either;
  if (HasDrawn(line)) return isAsked ? Reply{About::Owned, HeroIn(line)} : Reply{About::Joy};
  if (auto amount = isAsked ? AmountAskedIn(talk, line) : std::nullopt) return *amount;
  if (auto known = AnswerOfHero(game, talk, line, isAsked)) return *known;
  if (auto result = isAsked ? std::nullopt : AnswerResult(talk.whole, talk.said)) return *result;
  if (auto taken = isAsked ? std::nullopt : ByForm(Form::Addressed, talk.whole, talk.said)) return *taken;
  for (Form form : {Form::Judged, Form::News, Form::Clear}) {
    bool isFor = form == Form::Clear || (form == Form::Judged) == isAsked;
    bool isMeant = !choice && !(isAsked && AsksForMore(line)) && isFor;
    if (auto clear = isMeant ? ByForm(form, line, talk.said) : std::nullopt) return *clear;
  }
  bool isStaying = IsQuestion(line) && TellOfOneself(line);  // "また明日も来る？"
  if (act && IsAmong(leaving, act->about) && !isStaying) return *act;
  constexpr double surely = 0.75;
  if (!act && !isAsked && IsAmong(leaving, about) && chance > surely) return {about};
  for (Form form : {Form::Baffled, Form::Puzzled}) {
    if (auto excuse = ByForm(form, line, talk.said)) return *excuse;
  }
  bool isOfHimself = IsQuestion(line) && line.Contains("あなた");  // "猫飼ってるんだよね？"
  bool isOfHero = isAsked && !HeroIn(line).IsEmpty() &&
                  HasSign(line, "どんな人 / どんな武将 / どんなキャラ / どういう人 / 何した人 / 何をした人");
  if (auto told = isOfHero ? Counsel(game, About::Use, line) : std::vector<Reply>(); !told.empty()) {
    return told.front();
  }
  if (auto pet = isAsked ? TellOfCat(talk, line) : std::nullopt) return *pet;
  bool isOfHim = isOfHimself || (isAsked && !IsAboutTheGame(game, heard.light, line));
  auto own = isOfHim ? TellOfOneself(line) : std::nullopt;
  Text detail = own ? Text("") : DetailAskedIn(talk, heard, line);
  if (!detail.IsEmpty()) return {About::Detail, detail};
  if (auto back = own ? std::nullopt : AnswerAskedBack(talk, line)) return *back;
  if (isClear && about == About::More) return TellMore(game, talk);
  if (isClear && about == About::Rally) return {about};
  constexpr About ofGame[] = {About::Ours,   About::Owned, About::Power,
                              About::Source, About::Team,  About::Wanted};
  bool isByGame = act && IsAmong(ofGame, act->about);  // "誰育ててるの？" means no vegetables
  if (own && !isByGame) return *own;
  bool isWhy = (isClear && about == About::Why) || (isAsked && HasSign(line, "^なんで / ^なぜ / ^どうして"));
  if (isWhy && line.Size() < some) return TellWhy(talk);
  if (act && act->about == About::Invited) return *act;
  if (!choice && isAsked) choice = Choose(talk.whole);  // "何がいい？技か装備か"
  if (choice) return *choice;
  bool isConfirmed =
      IsQuestion(line) && HasSignIn(ClausesOf(line), "だよね$ / ですよね$");  // "弓は後ろだよね？"
  if (auto sure = isConfirmed ? ByForm(Form::Asked, line, talk.said) : std::nullopt) return *sure;
  bool isScript = act && act->about == About::Script;
  bool isSaidAgain = isScript && talk.said.contains(act->thing);
  if (isScript && !isSaidAgain) return *act;
  bool isSure = act && IsAsked(act->about) && !IsByRules(act->about) && !IsYesOrNo(act->about);
  if (isSure) return *act;
  if (auto known = AnswerByRules(game, talk, heard, line)) return *known;
  bool isUnknown = act && (IsByRules(act->about) || act->about == About::Insisting);
  bool isMeant = act && !isSaidAgain && !isUnknown;
  bool isPassing = isMeant && (IsAmong(passing, act->about) || IsYesOrNo(act->about));
  if (isMeant && !isPassing) return *act;
  if (auto remark = RemarkOnAnswer(game, talk, heard, line)) return *remark;
  if (isMeant && act->about != About::Agree && !IsYesOrNo(act->about)) return *act;
  if (auto topic = SpeakOf(talk, heard, line)) return *topic;
  if (isMeant) return *act;
  if (auto fitting = isAsked ? std::nullopt : Remark(game, talk, heard, line)) return *fitting;
  constexpr std::size_t few = 8 * 3;  // letters: who tells more wants no nod
  bool isRepeated = (IsTold(about) && about == talk.reply.about) ||
                    ((about == About::Nod || about == About::Laughed) && line.Size() > few);
  bool isNamed = about == About::Greeting && line.Size() > few;  // "夜でもおはようと言うんです"
  if (isClear && !IsByRules(about) && !isRepeated && !isNamed) return {about};
  if (auto more = isAsked ? std::nullopt : GoOn(talk, heard, line)) return *more;
  About toQuestion = IsSlight(talk, heard) ? About::Wonder : About::Unsure;
  Reply reply = isAsked ? Reply{toQuestion} : SmallTalk(game, talk, heard);
  reply.weight = Reply::Slight;
  return reply;
}

bool IsWhole(const Reply& reply) {
  return reply.about == About::Life || reply.about == About::Script;
}

// What he says in whole sentences never comes twice in a talk: who asks once more wants to know more.
Reply Afresh(const Conversation& talk, const Reply& reply, const Text& line, bool isAsked) {
  if (!IsWhole(reply) || !talk.said.contains(reply.thing)) return reply;
  if (isAsked) return {About::Again};
  return ByForm(Form::Told, line, talk.said).value_or(Reply{About::Answer});
}

// "こんばんは。雨ですね" to "こんばんは、今日も雨だね".
Reply Greeted(const Text& line, Reply reply) {
  auto greeting = GreetingIn(line);
  constexpr About little[] = {About::Agree, About::Answer, About::Greeting,
                              About::Mild,  About::Nod,    About::Weather};
  if (greeting && IsAmong(little, reply.about)) return *greeting;
  if (!greeting || reply.about != About::Script) return reply;
  reply.thing = Str(greeting->thing, "。", reply.thing);
  reply.plain = Str(greeting->plain, "。", reply.plain);
  return reply;
}

// "嫁の実家ですか？新潟です" answers what he was asked.
Text BehindQuestion(const Text& line) {
  constexpr std::size_t few = 2 * 3;  // letters
  Text last = line.Replace("？", "?").Split("?").Last();
  return last.Size() <= few || AsksForMore(line.Sub(0, line.Size() - last.Size())) ? line : last;
}

// "こつこつですか。苦手だなあ" only takes up what he has said.
Text BehindEcho(const Text& line) {
  constexpr int least = 2 * 3, most = 12 * 3;  // letters
  constexpr const char* asking =
      "元気 / いい$ / よい$ / 大丈夫 / 暇 / ひま / 忙し / 好き / 寒い / 暑い / 眠い / 本当 / あなた / そちら "
      "/ "
      "そっち / お仕事 / もう / いる / っていう / という / だろう";
  for (const char* end : {"ですか。", "ですか、", "ですか？", "ですか?", "かあ。", "か。", "か、", "か？"}) {
    int at = line.Find(end), behind = at + static_cast<int>(Text(end).Size());
    if (at < least || at > most || behind + least > static_cast<int>(line.Size())) continue;
    Text taken = line.Sub(0, at);
    if (!AsksForMore(taken) && !HasSign(taken, asking)) return line.Sub(behind).Trim();
  }
  return line;
}

// "散歩してきた" and "子どもはもう寝ました" are no farewells; "電車来た" is one by its signs.
bool IsOver(const Text& line, const std::optional<Reply>& act) {
  return HasSign(line, "てきた$ / てきたぞ$ / てきたよ$ / てきたわ$ / てきました$") ||
         (!act && HasSign(line, "た$ / たよ$ / ました$ / てます$ / てる$"));
}

// A faint hint of danger means nothing in a line that greets or asks about the game, nor amid light talk in
// one that has its own answer.
void Calm(Heard& heard, double faint) {
  constexpr double left = 0.3;
  if (std::max(heard.grave.chance, heard.hint) > faint) return;
  for (double* chance : {&heard.grave.chance, &heard.sad.chance, &heard.hint}) *chance *= left;
}

// Whether it is a thing of every day, with an answer of its own.
bool IsKnown(const Text& line, const Conversation& talk) {
  return ByForm(Form::News, line, talk.said) || ByForm(Form::Clear, line, talk.said);
}

// Whether somebody complains in so many words: "年をとるとこれじゃ" amid light talk wants no comfort.
bool IsAired(const Text& line) {
  return HasSign(
      line,
      "つら / しんど / 辛 / 疲 / つかれ / 泣 / 涙 / 死 / 消え / 苦し / くるし / 寂し / さみし / さびし / "
      "悲し / 無理 / むり / 嫌 / いや / やだ / 限界 / 眠れ / 寝れ / 不安 / 怖 / こわ / いじめ / 殴 / 病 / "
      "熱 / 亡 / 逝 / 入院 / 手術 / 癌 / がん / 倒れ / 別れ / 離婚 / クビ / 首 / 借金 / 一人 / ひとり / "
      "だめ / ダメ / 痛 / 心配 / 葬 / 怒 / 最悪 / 落ち / もう");
}

// Trouble that is over is good news: "手術しなくてよくなった". What goes on behind it may be none.
bool IsOvercome(const Text& line) {
  constexpr const char* signs =
      "異常なし / 異常なかった / 良性だった / 無事だった$ / 無事でした$ / 無事に出産 / 無事に生まれ / "
      "無事に終わ / 無事終わ / 無事に帰 / 意識*戻った$ / 意識*もどった$ / 退院した$ / 退院しました$ / "
      "退院できた$ / 退院してのう$ / なくてよくなった$ / せんでよくなった$ / 警報*解除 / 警報とけた$ / "
      "返し終わ / "
      "払い終わ / 完済 / 仲直りした$ / 仲直りできた$ / いじめられなくなった / 殴られなくなった / "
      "おびえなくていい / 生きててよかった$ / 病気*なおった$ / 風邪*なおった$ / 腰痛*なおった$";
  return HasSign(line, signs) && !HasSign(line, "けど / でも / のに / まだ / また / から$") &&
         !DangerIn(line);
}

Text BehindGreeting(const Text& line) {
  Text greeting = ClausesOf(line)[0];
  Text rest = line.Sub(line.Find(greeting) + static_cast<int>(greeting.Size()));
  for (const char* mark : {"、", "。", "！", "!", "ー", "〜", "♪", " ", "　"}) {
    while (rest.StartsWith(mark)) rest = rest.Sub(static_cast<int>(Text(mark).Size()));
  }
  return rest;
}

// "学校終わった" says hello.
bool IsBack(const Text& line) {
  return HasSign(line,
                 "^おつかれ / ^お疲れ / ^おつ$ / ^おつー / ^ちわ / ^今帰 / 学校終わった / 学校おわった / "
                 "学校終わりました / "
                 "授業終わった / 部活終わった / 部活おわった / 仕事終わった / 仕事おわった / 塾終わった");
}

// "レベルの上げ方を聞いとるんじゃよ", and whatever follows when he has missed the question.
Text AskedAgain(const Conversation& talk, const Text& line) {
  constexpr std::size_t some = 16 * 3;  // letters
  constexpr const char* ends[] = {"って聞いたんだよ",
                                  "って聞いたんです",
                                  "って聞いたの",
                                  "って聞いた",
                                  "を聞いてるんだよ",
                                  "を聞いてるんです",
                                  "を聞いてるの",
                                  "を聞いてる",
                                  "を聞いたんです",
                                  "を聞いたんだよ",
                                  "を聞いたの",
                                  "を聞いた",
                                  "のことだよ",
                                  "のことです",
                                  "の話だよ",
                                  "の話です",
                                  "だってば",
                                  "だよ",
                                  "です"};
  Text asked = ClausesOf(line).Count() ? ClausesOf(line).Last() : line;
  bool isMissed = talk.reply.about == About::Wonder && line.Size() < some && !IsQuestion(line) &&
                  !HasSign(line,
                           "^私 / ^わたし / ^僕 / ^俺 / ^うち / ^わし / 笑 / いい$ / いいや / いいです / "
                           "いいよ / なんでも / 何でも / 大丈夫 / 気にし");
  for (const char* end : ends) {
    int at = asked.FindLast(end);
    bool isSaid = Text(end).Contains("聞い");
    if (at > 0 && (isSaid || isMissed)) return Str(asked.Sub(0, at), "？");
  }
  constexpr char16_t firstKatakana = u'ァ';
  bool isThing = !asked.IsEmpty() && ToUtf16(asked).back() >= firstKatakana;  // "勉強の方法"
  return isMissed && isThing ? Text(Str(asked, "？")) : line;
}

}  // namespace

// What he means by the line: what he asks wins over what he tells, and a farewell over both.
Reply ReplyTo(Game& game, Conversation& talk, const Text& said) {
  constexpr double pause = 1800;  // seconds, after which another talk begins
  if (game.Now() - talk.time > pause) {
    talk.said.clear();
    talk.missed = 0;
  }
  talk.time = game.Now();
  Heard heard = Hear(said);
  auto act = ActIn(said, heard);
  Text whole = AskedAgain(talk, BehindEcho(InStandardSpeech(said))),
       line = talk.sinceQuestion ? whole : BehindQuestion(whole);
  bool isWarned = act && act->about == About::Warn, isLeaving = act && IsAmong(leaving, act->about);
  Text question = isLeaving ? Text("") : QuestionIn(line);
  line = question.IsEmpty() ? BehindQuestion(line) : question;
  if (line != said && !isWarned && !isLeaving) {
    heard.light = Hear(line).light;
    act = ActIn(line, heard);
  }
  if (act && act->about == About::Greeting && GreetingIn(line)) {  // "やっほー、学校終わった"
    line = BehindGreeting(line);
    heard.light = Hear(line).light;
    act = ActIn(line, heard);
  }
  constexpr About ofHeroes[] = {About::Nurture, About::Owned};
  if (act && IsAmong(ofHeroes, act->about) && HeroIn(line).IsEmpty()) act = std::nullopt;  // "誰かいる？"
  talk.whole = whole;
  NoteWhom(talk, whole);
  if (act && (IsAmong(leaving, act->about) || IsAsked(act->about))) heard.light = {act->about, 1};
  if (IsAmong(leaving, heard.light.about) && IsOver(line, act)) {
    heard.light = {About::Answer, 0};
    act = std::nullopt;
  }
  constexpr double faint = 0.2, little = 0.4, much = 0.7;
  bool isGreeted = GreetingIn(whole) || (act && act->about == About::Greeting);
  bool isOfGame = IsAskedIn(heard, line) && IsAboutTheGame(game, heard.light, line);
  if (isGreeted || isOfGame) Calm(heard, isGreeted && heard.grave.chance < little ? little : faint);
  if (IsBack(whole) && heard.grave.chance < little) heard.grave.chance = heard.hint = 0;
  constexpr double nearlySurely = 0.9;
  bool isOfStories = IsOfStories(whole.Replace("ゲーム", ""));  // one may meet a danger in a game's chat
  if (isOfStories && !DangerIn(whole) && heard.grave.chance < nearlySurely) {
    heard.grave.chance *= faint;
    heard.hint *= faint;
  }
  if (IsOvercome(whole)) {
    Calm(heard, 1);
    heard.light = {About::Relief, 1};
  }
  ExpectByTalk(game, talk, whole, heard);
  bool isGood = (act && act->about == About::Joy) || IsKnown(whole, talk);
  if (isGood && talk.mood == Conversation::New) Calm(heard, faint);
  if (talk.mood == Conversation::Light) {
    if (act || IsKnown(line, talk)) Calm(heard, little);
    if (heard.asked > clear && TellOfOneself(line)) Calm(heard, much);
  }
  if (IsQuestion(line) && line.Contains("あなた") && TellOfOneself(line)) Calm(heard, little);
  bool isSigh = heard.sad.about == About::Weary && !IsAired(whole);
  if (talk.mood == Conversation::Light && isSigh) heard.sad.chance *= faint;
  bool isAsked = IsAskedPlainly(line) || (IsQuestion(line) && IsAskedIn(heard, line));
  bool isTold = !isLeaving && !isWarned && !HasToldOfHard(game, talk);
  auto reply = isTold ? AnswerTold(talk, heard, whole, isAsked) : std::nullopt;
  if (!reply) reply = CareFor(game, talk, heard, whole, act);  // a danger may stand beside the question
  if (!reply) {
    reply = WithCare(talk, OrdinaryReplyTo(game, talk, heard, line, act));
    if (isAsked) reply = AnswerQuestion(game, talk, *reply, line);
    constexpr int often = 2;
    bool isMissing = reply->about == About::Wonder;
    if (isMissing && (talk.reply.about == About::Wonder || ++talk.missed > often)) reply = {About::Unsure};
    reply = Afresh(talk, *reply, line, isAsked);
    if (IsWhole(*reply)) talk.said.insert(reply->thing);  // before others are written
    if (!isAsked) reply = Greeted(whole, *reply);
  }
  if (!IsAmong(following, heard.light.about)) talk.line = whole;
  if (Text hero = HeroIn(whole); !hero.IsEmpty()) talk.subject = hero;
  if (!Counsel(game, About::Use, whole).empty()) talk.ofGame = whole;
  return *reply;
}

void Note(Conversation& talk, const Reply& reply, const Text& answer) {
  if (reply.about != talk.reply.about) talk.told.clear();
  talk.reply = reply;
  talk.answer = answer;
  talk.sinceCat = HasSign(Str(talk.whole, answer), "猫 / こむぎ") ? 0 : talk.sinceCat + 1;
  talk.said.insert(answer);
  talk.sinceQuestion = IsQuestion(answer) ? 0 : talk.sinceQuestion + 1;
  if (Text hero = HeroIn(answer); !hero.IsEmpty()) talk.subject = hero;
  if (reply.thing.IsEmpty() || IsWhole(reply)) return;
  talk.subject = reply.thing;
  talk.told.push_back(reply.thing);
}
