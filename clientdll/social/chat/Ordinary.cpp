#include "clientdll/social/chat/Ordinary.h"

#include <algorithm>

#include "clientdll/Game.h"
#include "clientdll/social/chat/Care.h"
#include "clientdll/social/chat/Forms.h"
#include "clientdll/social/chat/Questions.h"
#include "clientdll/social/chat/Signs.h"
#include "clientdll/social/chat/Telling.h"
#include "clientdll/social/chat/Topics.h"

namespace {

using Answer = std::optional<Reply>;

// What a step looks at.
struct Turn {
  Game& game;
  Conversation& talk;
  const Heard& heard;
  const Text& line;   // what the player asks, or else tells
  const Answer& act;  // by its signs
  bool isAsked;
  bool isOutright;  // asked in so many words, or with a mark
  bool isClear;     // whether what was learnt tells surely what it is
};

bool IsShorter(const Text& line, std::size_t letters) {
  return line.Size() < letters * 3;
}

// A question is better answered by a guess than by "I don't know".
bool IsClear(const Heard::Guess& light) {
  constexpr double likely = 0.4;
  return light.chance > (IsAsked(light.about) && !IsYesOrNo(light.about) ? likely : clear);
}

// The first answer that speaks of something new.
Answer NewOf(const std::vector<Reply>& answers, const Conversation& talk) {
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
  for (const Text& before : {first, Text(""), next, talk.whole, talk.answer, hero, talk.line, talk.subject}) {
    if (auto answers = Counsel(game, about, Str(before, line)); !answers.empty()) return answers;
  }
  return {};
}

// "あと友達ってどうやったら増える？", whatever else it may sound like.
bool IsAskedHow(const Heard::Guess& light, const Text& line) {
  constexpr const char* words[] = {"どう開", "どうあけ", "どう入",   "どう遊",  "どうや", "どうす",
                                   "どうし", "方法",     "り方",     "し方",    "き方",   "け方",
                                   "方教",   "どこを押", "何が必要", "何がいる"};
  constexpr const char* surely[] = {"どうやって", "どうやる", "やり方", "育て方", "使い方"};
  constexpr About open[] = {About::Ask, About::Trying, About::Unsure, About::Use, About::Way};
  auto hasOne = [&](auto& words) {
    return std::ranges::any_of(words, [&](auto word) { return line.Contains(word); });
  };
  bool isOther = light.chance > clear && !IsAmong(open, light.about);
  return isOther ? !IsByRules(light.about) && hasOne(surely) : hasOne(words);
}

}  // namespace

bool IsAboutTheGame(Game& game, const Heard::Guess& light, const Text& line) {
  if (IsAskedHow(light, line)) return !Counsel(game, About::How, line).empty();
  constexpr About meant[] = {About::Opening, About::Source, About::When};
  return light.chance > clear && IsAmong(meant, light.about) && !Counsel(game, light.about, line).empty();
}

namespace {

Answer AnswerByRules(const Turn& turn) {
  constexpr std::size_t few = 8 * 3;    // letters, with which one asks the same of something else,
  constexpr std::size_t some = 15 * 3;  // or goes on: "どうやって申し込むの？"
  constexpr double surely = 0.88;
  auto [about, chance] = turn.heard.light;
  if (!turn.isOutright && chance < surely) return std::nullopt;
  std::vector<Reply> answers;
  if (IsAskedHow(turn.heard.light, turn.line)) {
    for (const Text& before : {Text(""), turn.talk.line, turn.talk.answer}) {
      if (answers.empty() && turn.line.Size() < some)
        answers = Counsel(turn.game, About::How, Str(turn.line, before));
    }
    if (turn.line.Size() >= some) answers = Counsel(turn.game, About::How, turn.line);
  }
  if (answers.empty() && IsClear(turn.heard.light)) answers = RulesOn(turn.game, turn.talk, about, turn.line);
  if (answers.empty() && chance < clear && IsQuestion(turn.line) && turn.line.Size() < few) {  // "釣りは？"
    about = turn.talk.question;
    answers = Counsel(turn.game, about, turn.line);
  }
  turn.talk.question = answers.empty() ? About::Answer : about;
  if (answers.empty()) return std::nullopt;
  auto fresh = NewOf(answers, turn.talk);
  bool isOther = turn.line.Size() >= some && Counsel(turn.game, about, turn.line).empty();
  return fresh || isOther ? fresh : answers.front();  // nobody asks at length what he has just been told
}

// "他には？"
Reply TellMore(const Turn& turn) {
  if (IsAmong(ownLife, turn.talk.reply.about)) return {About::More};
  auto answers = RulesOn(turn.game, turn.talk, turn.talk.question, turn.talk.line);
  return NewOf(answers, turn.talk).value_or(Reply{About::More});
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

// To what is nothing special: a short word that hears him, by whether it was good or a pity.
Reply SmallTalk(const Turn& turn) {
  constexpr double some = 0.3;
  const Heard& heard = turn.heard;
  if (turn.talk.mood == Conversation::Doubtful || HasToldOfHard(turn.game, turn.talk)) return {About::Mild};
  if (IsHinted(turn.talk, heard)) return {AskBack(turn.talk, heard)};
  if (heard.pity > std::max(some, heard.good) || turn.talk.whole.EndsWith("…")) return {About::Pity};
  if (heard.good > some + heard.pity) return {About::Glad};
  return {IsHarmless(heard) ? About::Answer : About::Mild};
}

// "趙雲かな。そっちは？" asks back what he was asked, or what the player has just told of himself.
Answer AnswerAskedBack(const Turn& turn) {
  bool isMeant = HasSignIn(
      ClausesOf(turn.line),
      "そっちは$ / そちらは$ / あなたは$ / 君は$ / きみは$ / お前は$ / おまえは$ / あんたは$ / "
      "そっちのは$ / そちらのは$ / あなたのは$ / お前んちは$ / お前んちのは$ / おうちは$ / お宅は$ / "
      "さまは$ / 様は$ / 自分は$ / 姫は$ / さんは$ / ちゃんは$ / くんは$ / そちらさんは$");
  if (!isMeant || !IsQuestion(turn.line)) return std::nullopt;
  if (auto own = RemarkAfter(turn.talk.answer); own && IsQuestion(turn.talk.answer)) return own;
  if (!HeroIn(turn.line).IsEmpty()) return Reply{About::Favourite};
  if (auto topic = SpeakOfTopic(turn.line, true, turn.talk.said)) return topic;
  About asked = IsQuestion(turn.talk.answer) ? Hear(turn.talk.answer).light.about : About::Own;
  return Reply{IsAsked(asked) && asked != About::Unsure ? asked : About::Own};
}

// What somebody says of a thing that the line names suits small talk, not news that make glad or sorry, nor
// what somebody wants to know of the game.
Answer SpeakOf(const Turn& turn) {
  constexpr About known[] = {About::Elements, About::Family, About::Favourite, About::Gear,
                             About::Level,    About::Levels, About::Ours,      About::Posts,
                             About::Ranks,    About::Resign, About::Settings,  About::Skills,
                             About::Stamina,  About::Stars,  About::Sweeping,  About::Who};
  constexpr About news[] = {About::Comfort, About::Faulty, About::Feast, About::Joy,
                            About::Lost,    About::Relief, About::Sorry, About::Trouble};
  auto [about, chance] = turn.heard.light;
  bool isAgreed = about == About::Agree && IsQuestion(turn.line);  // "ガチャ渋すぎん？"
  constexpr double some = 0.2;
  bool isClearer = isAgreed || ((IsAmong(news, about) || IsAmong(known, about)) && chance > clear) ||
                   (!turn.isAsked && (turn.heard.pity > some || TellsOfAnother(turn.line)));
  if (isClearer || !IsSlight(turn.talk, turn.heard)) return std::nullopt;
  if (turn.talk.mood == Conversation::Doubtful && !turn.isAsked) return std::nullopt;
  return SpeakOfTopic(turn.line, turn.isAsked, turn.talk.said);
}

// What fits the way in which something is told, unless it is plainly news.
Answer Remark(const Turn& turn) {
  if (turn.isAsked) return std::nullopt;
  constexpr double surely = 0.85;
  constexpr About news[] = {About::Comfort, About::Effort, About::Feast, About::Joy,    About::Lost,
                            About::Newbie,  About::Relief, About::Sorry, About::Trouble};
  bool isNews = IsAmong(news, turn.heard.light.about) && turn.heard.light.chance > surely;
  bool isOpen = turn.talk.mood == Conversation::Doubtful || HasToldOfHard(turn.game, turn.talk) ||
                IsHinted(turn.talk, turn.heard);
  return isNews || isOpen ? std::nullopt : ByForm(Form::Told, turn.line, turn.talk.said);
}

// Whether two letters side by side stand in both, other than endings.
bool HaveInCommon(const Text& line, const Text& question) {
  std::u16string letters = ToUtf16(line), asked = ToUtf16(question);
  constexpr char16_t lastHiragana = u'ん';
  for (std::size_t i = 0; i + 1 < letters.size(); ++i) {
    if (letters[i] > lastHiragana && asked.find(letters.substr(i, 2)) != asked.npos) return true;
  }
  return false;
}

// By a word that both have, a yes or no, or its length: who tells more speaks of something else.
bool MayAnswer(const Text& line, const Text& question) {
  constexpr const char* yesOrNo =
      "^はい$ / ^うん$ / ^ええ$ / ^いや$ / ^いいえ$ / ^いえ$ / ^ううん$ / ^そうですね$ / ^そうだね$ / "
      "^そうじゃな$";
  std::size_t few = (AsksForMore(question) ? 8 : 6) * 3;  // letters
  if (HaveInCommon(line, question) || HasSign(ClausesOf(line)[0], yesOrNo)) return true;
  bool isEither = HasSign(question, "派？ / どっち / どちら");
  return isEither ? HasSign(line, "どっち / どちら / 両方 / 半々 / 迷") : line.Size() <= few;
}

// What the player answers to a question is remarked upon, whatever it is; but for what makes one glad or
// sorry, and where he speaks of something else.
Answer RemarkOnAnswer(const Turn& turn) {
  constexpr About news[] = {About::Comfort, About::Feast, About::Joy, About::Lost, About::Trouble};
  constexpr std::size_t few = 8 * 3;  // letters, in which one answers
  constexpr const char* turns[] = {"でも", "けど", "それより", "ところで", "そういえば", "あと、"};
  bool isNews = IsAmong(news, turn.heard.light.about) && turn.heard.light.chance > clear;
  bool isTurned = std::ranges::any_of(turns, [&](auto word) { return turn.line.StartsWith(word); });
  if (turn.talk.sinceQuestion || turn.isAsked || IsQuestion(turn.line) || isNews || isTurned ||
      !MayAnswer(turn.line, turn.talk.answer)) {
    return std::nullopt;
  }
  auto remark = RemarkAfter(turn.talk.answer);
  auto other = remark && turn.line.Size() > few ? SpeakOf(turn) : std::nullopt;
  if (!other && remark && turn.line.Size() > few) other = Remark(turn);
  return other ? other : remark;
}

// What follows what he has said of a thing, or of himself.
Answer GoOn(const Turn& turn) {
  if (turn.isAsked) return std::nullopt;
  if (!IsSlight(turn.talk, turn.heard) || turn.talk.mood == Conversation::Doubtful || IsQuestion(turn.line))
    return std::nullopt;
  constexpr std::size_t few = 16 * 3;  // letters, in which one only remarks upon it
  bool isAboutHim = IsAmong(ownLife, turn.talk.reply.about);
  bool isRemark =
      HasSign(turn.line,
              "んだ$ / んだね$ / んですね$ / なのか$ / だね$ / ですね$ / いいね$ / いいな$ / いいなあ$ / "
              "いいですね$ / ^へえ / ^ほう / すごい / えらい / かわいい / 楽しそう / おいしそう");
  if (isAboutHim && isRemark && turn.talk.reply.about != About::Own && turn.line.Size() < few)
    return Reply{About::Mine};
  constexpr About following[] = {About::Agree, About::Glad, About::Laughed, About::Nod, About::Sure};
  bool isFollowing = IsAmong(following, turn.heard.light.about) && turn.heard.light.chance > clear;
  return isFollowing && !IsQuestion(turn.talk.answer) ? RemarkAfter(turn.talk.answer) : std::nullopt;
}

bool AsksForAmount(const Text& question) {
  return HasSign(
      question,
      "何回 / 何度 / 何個 / 何枚 / いくつ / 何時 / いつ / 何分 / 何時間 / 何曜日 / どのくらい / "
      "どれくらい / どれだけ / 一日 / 1日 / 毎日 / 一回 / 無料 / まで$ / までです / いくら / 何ができ / "
      "なにができ / 何でき / ^どうやって増や");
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
             "出たわ$ / 出たで$ / 出たぞ$ / 来たんだ$ / 来たんです$ / そろった$ / 揃った$ / "
             "でたああ / 出たああ / きたああ / 来たああ");
}

// What is best against him, and once that is told, how one fights him.
Reply AdviseAgainst(const Turn& turn, const Text& hero, const Answer& way) {
  Reply weakness = Counsel(turn.game, About::Weakness, hero).front();
  auto isTold = [&](const Text& answer) { return answer.Contains(weakness.thing); };
  return way && std::ranges::any_of(turn.talk.recent, isTold) ? *way : weakness;
}

// "張飛がいるときつい" wants to know who beats him, as does "倒し方は？" behind it; "周泰いない" where he is
// to be had.
Answer AnswerOfHero(const Turn& turn) {
  constexpr const char* facing =
      "刺され / やられ / 負け*強い / 強*負け / に一撃 / 一撃でや / 一撃で死 / 一撃で落 / 瞬殺 / ボコボコ / "
      "ぼこぼこ / 強すぎ / つよすぎ / きつい / きつすぎ / 勝てな / 勝てん / 倒せな / 倒せん / 手ごわ / "
      "手強 / 止まって / 詰まって / つまって";
  constexpr const char* lacking =
      "いない$ / いないよ$ / いないんだ / いないんです / いないわ$ / いません$ / 持ってない / もってない / "
      "手に入ら / 手に入りま / なかなか出 / なかなか来 / 持ってません / 出ない$ / でない$ / 来ない$ / "
      "こない$ / 出ません$ / ほしい$ / 欲しい$";
  Text hero = HeroIn(turn.line);
  Answer way = ByForm(Form::Foe, turn.line, turn.talk.said);
  bool isFoe = way ? IsOfPlay(Str(turn.talk.line, turn.line)) : HasSign(turn.line, facing);
  if (hero.IsEmpty()) return isFoe ? way : std::nullopt;
  if (isFoe) return AdviseAgainst(turn, hero, way);
  if (turn.isAsked) return std::nullopt;
  auto places = HasSignIn(ClausesOf(turn.line), lacking) ? Counsel(turn.game, About::Source, turn.line)
                                                         : std::vector<Reply>();
  if (!places.empty()) return places.front();
  return ByForm(Form::Hero, turn.line, turn.talk.said);
}

// "何時まで？" is about whatever was spoken of just before, unless he is asked about himself.
Answer TellAmount(const Turn& turn) {
  if (!turn.isAsked) return std::nullopt;
  constexpr std::size_t few = 22 * 3;  // letters
  bool isOfHim = TellOfOneself(turn.line).has_value();
  if (isOfHim && turn.line.Contains("あなた")) return std::nullopt;
  auto openings =
      HasSign(
          turn.line,
          "レベル*いくつ / 何レベル / 何レベ / いつ*行ける / "
          "まだ*入れな / まだ*行けな / まだ*できな / まだ*使えな / もう*入れる / もう*行ける / もう*使える")
          ? Counsel(turn.game, About::Opening, turn.line)
          : std::vector<Reply>();
  if (!openings.empty()) return openings.front();
  if (auto amount = AmountOf(turn.line)) return amount;
  if (turn.line.Size() > few || !AsksForAmount(turn.line) || isOfHim) return std::nullopt;
  constexpr std::size_t little = 11;  // letters, in which one asks after other words
  std::vector<Text> spokenOf = {turn.talk.answer};
  if (IsShorter(turn.line, little)) spokenOf = turn.talk.recent;
  spokenOf.insert(spokenOf.begin(), {turn.talk.whole, turn.talk.line});
  spokenOf.push_back(turn.talk.ofGame);
  for (const Text& before : spokenOf) {
    if (auto amount = AmountOf(Str(before, turn.line))) return amount;
  }
  return std::nullopt;
}

// --- The steps, in the order in which they are tried.

// "眼鏡が冷蔵庫www"
Answer LaughAtHisStory(const Turn& turn) {
  constexpr std::size_t little = 16;
  bool isOfIt = IsAmong(ownLife, turn.talk.reply.about) && !turn.isAsked && IsShorter(turn.line, little) &&
                turn.heard.light.about != About::Invited;
  return isOfIt && IsLaughing(turn.talk.whole) && !turn.act ? Answer(Reply{About::Mine}) : std::nullopt;
}

// "おやすみなさい。ありがとうございます" to "おやすみ、風邪ひかないでね".
Answer ThankForWishes(const Turn& turn) {
  if (turn.isOutright) return std::nullopt;  // "風邪ひかない？"
  const Answer& act = turn.act;
  Answer thanks = ByForm(Form::Caring, turn.talk.whole, turn.talk.said);
  bool isNight = thanks && act && act->about == About::Farewell && act->plain == "おやすみ";
  if (!isNight) return thanks;
  return Reply{About::Script, Str(act->thing, "。", thanks->thing), Reply::Usual,
               Str(act->plain, "。", thanks->plain)};
}

// "甘い派？しょっぱい派？"
Answer TakeSides(const Turn& turn) {
  bool isEither = HasSign(turn.talk.whole, "派?*派?") && !TellOfOneself(turn.talk.whole);
  return isEither ? Choose(turn.talk.whole) : std::nullopt;
}

Answer SpeakOfDraw(const Turn& turn) {
  if (!HasDrawn(turn.line)) return std::nullopt;
  return turn.isOutright ? Reply{About::Owned, HeroIn(turn.line)} : Reply{About::Joy};
}

Answer TellResultOrAdvice(const Turn& turn) {
  if (turn.isAsked) return std::nullopt;
  if (Answer result = AnswerResult(turn.talk.whole, turn.talk.said)) return result;
  return ByForm(Form::Addressed, turn.talk.whole, turn.talk.said);
}

Answer AnswerPlainForm(const Turn& turn) {
  if (Choose(turn.line) || (turn.isAsked && AsksForMore(turn.line))) return std::nullopt;
  if (turn.act && turn.act->plain == "おやすみ") return std::nullopt;  // whatever he promises besides
  Answer first = ByForm(turn.isAsked ? Form::Judged : Form::News, turn.line, turn.talk.said);
  bool isWish = turn.isAsked && KindOf(turn.line) == Question::Invited;  // "編んでくれる？"
  return first || isWish ? first : ByForm(Form::Clear, turn.line, turn.talk.said);
}

Answer TakeLeave(const Turn& turn) {
  constexpr double surely = 0.75;
  auto [about, chance] = turn.heard.light;
  bool isStaying = IsQuestion(turn.line) && TellOfOneself(turn.line);  // "また明日も来る？"
  if (turn.act && IsAmong(leaving, turn.act->about) && !isStaying) return turn.act;
  bool isLeaving = !turn.act && !turn.isAsked && IsAmong(leaving, about) && chance > surely;
  return isLeaving ? Answer(Reply{about}) : std::nullopt;
}

Answer ExcuseOneself(const Turn& turn) {
  Answer excuse = ByForm(Form::Baffled, turn.line, turn.talk.said);
  return excuse ? excuse : ByForm(Form::Puzzled, turn.line, turn.talk.said);
}

Answer DescribeHero(const Turn& turn) {
  bool isMeant = turn.isAsked && !HeroIn(turn.line).IsEmpty() &&
                 HasSign(turn.line,
                         "どんな人 / どんなスキル / どんな技 / どんな武将 / どんなキャラ / どういう人 / "
                         "何した人 / 何をした人 / 何がすごい / どこがすごい");
  auto told = isMeant ? Counsel(turn.game, About::Use, turn.line) : std::vector<Reply>();
  return told.empty() ? std::nullopt : Answer(told.front());
}

// What he is asked about himself: "猫飼ってるんだよね？"
Answer OwnAnswer(const Turn& turn) {
  bool isOfHim = (IsQuestion(turn.line) &&
                  (turn.line.Contains("あなた") || HasSignIn(ClausesOf(turn.line), "くない$"))) ||
                 (turn.isAsked && !IsAboutTheGame(turn.game, turn.heard.light, turn.line));
  return isOfHim ? TellOfOneself(turn.line) : std::nullopt;
}

Answer TellOfHimselfToo(const Turn& turn) {
  return OwnAnswer(turn) ? std::nullopt : AnswerAskedBack(turn);
}

Answer TellMoreOrCome(const Turn& turn) {
  About about = turn.heard.light.about;
  if (turn.isClear && about == About::More) return TellMore(turn);
  bool isAdvice = turn.isOutright && KindOf(turn.line) == Question::May;  // "寄付したほうがいい？"
  return turn.isClear && about == About::Rally && !isAdvice ? Answer(Reply{about}) : std::nullopt;
}

Answer TellOfHimself(const Turn& turn) {
  constexpr About ofGame[] = {About::Ours,   About::Owned, About::Power,
                              About::Source, About::Team,  About::Wanted};
  bool isByGame = turn.act && IsAmong(ofGame, turn.act->about);  // "誰育ててるの？" means no vegetables
  return isByGame ? std::nullopt : OwnAnswer(turn);
}

Answer GiveReason(const Turn& turn) {
  constexpr std::size_t some = 14;  // letters, in which one asks why of what was said
  bool isWhy = (turn.isClear && turn.heard.light.about == About::Why) ||
               (turn.isAsked && HasSign(turn.line, "^なんで / ^なぜ / ^どうして"));
  return isWhy && IsShorter(turn.line, some) ? Answer(TellWhy(turn.talk)) : std::nullopt;
}

Answer AcceptInvitation(const Turn& turn) {
  return turn.act && turn.act->about == About::Invited ? turn.act : std::nullopt;
}

// "関羽とどっち育てよう？" after 馬岱 was spoken of.
Answer CompareWithSubject(const Turn& turn) {
  Text hero = HeroIn(turn.line), other = HeroIn(turn.talk.subject);
  bool isMeant = !hero.IsEmpty() && !other.IsEmpty() && HasSign(turn.line, "とどっち / とどちら");
  return isMeant && hero != other ? Answer(Reply{About::Better, BetterOf(other, hero)}) : std::nullopt;
}

Answer ChooseOne(const Turn& turn) {
  Answer choice = Choose(turn.line);
  if (!choice) choice = CompareWithSubject(turn);
  return choice || !turn.isAsked ? choice : Choose(turn.talk.whole);  // "何がいい？技か装備か"
}

// "弓は後ろだよね？"
Answer Confirm(const Turn& turn) {
  bool isMeant = IsQuestion(turn.line) && HasSignIn(ClausesOf(turn.line), "だよね$ / ですよね$ / だよな$");
  if (!isMeant) return std::nullopt;
  Answer own = TellOfOneself(turn.line);
  return own ? own : AnswerByKind(turn.line, turn.talk.said);
}

bool IsSaidAgain(const Turn& turn) {
  return turn.act->about == About::Script && turn.talk.said.contains(turn.act->thing);
}

// What the line is by its signs, where nothing in the rules or in what was said before is surer.
Answer FollowSureSigns(const Turn& turn) {
  const Answer& act = turn.act;
  if (!act) return std::nullopt;
  if (act->about == About::Script) return IsSaidAgain(turn) ? std::nullopt : act;
  bool isSure = IsAsked(act->about) && !IsByRules(act->about) && !IsYesOrNo(act->about);
  return isSure ? act : std::nullopt;
}
Answer FollowAnySigns(const Turn& turn) {
  const Answer& act = turn.act;
  bool isTold = act && act->about == About::Agree &&  // "特に予定ないんですよね"
                HasSign(turn.line, "んですよね$ / んだよね$ / んだよな$ / んよね$ / んよな$");
  bool isMeant =
      act && !isTold && !IsByRules(act->about) && act->about != About::Insisting && !IsSaidAgain(turn);
  return isMeant ? act : std::nullopt;
}
Answer FollowSigns(const Turn& turn) {
  constexpr About passing[] = {About::Agree, About::Praised, About::Sure};  // and may answer a question
  Answer act = FollowAnySigns(turn);
  return act && !IsAmong(passing, act->about) && !IsYesOrNo(act->about) ? act : std::nullopt;
}
Answer FollowPassingSigns(const Turn& turn) {
  Answer act = FollowAnySigns(turn);
  return act && act->about != About::Agree && !IsYesOrNo(act->about) ? act : std::nullopt;
}

// What was learnt of such lines.
Answer FollowLearnt(const Turn& turn) {
  constexpr std::size_t few = 8 * 3;  // letters: who tells more wants no nod
  About about = turn.heard.light.about;
  bool isLong = turn.line.Size() > few;
  bool isRepeated = (IsTold(about) && about == turn.talk.reply.about) ||
                    ((about == About::Nod || about == About::Laughed) && isLong);
  bool isNamed = about == About::Greeting && isLong;         // "夜でもおはようと言うんです"
  bool isMeant = turn.isClear && !IsAmong(leaving, about);   // or it was surer, see TakeLeave
  return isMeant && !IsByRules(about) && !isRepeated && !isNamed ? Answer(Reply{about}) : std::nullopt;
}

// "三毛？" after "三毛猫です。"
Answer ConfirmHisWords(const Turn& turn) {
  constexpr std::size_t least = 2 * 3;  // letters
  Text asked = turn.line.Replace("？", "").Replace("?", "");
  for (const char* end : {"か", "です", "の", "な", "だ"}) {
    if (asked.EndsWith(end)) asked = asked.Sub(0, static_cast<int>(asked.Size() - Text(end).Size()));
  }
  bool isSaid = turn.isAsked && asked.Size() >= least && turn.talk.answer.Contains(asked);
  bool isOpen = AsksForMore(turn.line) || asked.EndsWith("は");  // "名前は？"
  return isSaid && !isOpen ? ByForm(Form::Judged, "そうなの？", turn.talk.said) : std::nullopt;
}

// "何味？" after "いつも同じのにします。"
Answer TellMoreOfHisWords(const Turn& turn) {
  bool isAsked = turn.isAsked || IsQuestion(turn.line);  // "大変じゃないですか？"
  return isAsked ? TellMoreOf(turn.talk, turn.line) : std::nullopt;
}

// "眼鏡はどこにあったの？"
Answer TellOfHisThings(const Turn& turn) {
  bool isOfPlay = IsOfPlay(turn.line) || !Counsel(turn.game, About::Use, turn.line).empty();
  return turn.isAsked && !isOfPlay ? TellOfThingIn(turn.line) : std::nullopt;
}

// --- To a question that no other step could answer.

// "持ってるわ、育てる" only sounds like one.
bool IsSurelyAsked(const Turn& turn) {
  return turn.isOutright || (turn.isAsked && AsksForMore(turn.line));
}

Answer AskTheRules(const Turn& turn) {
  if (!turn.isOutright) return std::nullopt;
  bool isWhere = turn.line.Contains("どこ");
  bool isHow = turn.line.Contains("どうやって") || turn.line.Contains("どうすれば");
  auto known = isWhere || isHow ? Counsel(turn.game, isWhere ? About::Source : About::How, turn.line)
                                : std::vector<Reply>();
  return known.empty() ? std::nullopt : Answer(known.front());
}

// "量子力学って何？"
Answer AdmitNotKnowing(const Turn& turn) {
  bool isMeant = turn.isOutright && HasSign(turn.line,
                                            "って何$ / って何です / って何の / って何だ / ってなに$ / "
                                            "って、何$ / って、なに$ / ってどんな / とは$");
  Text thing = isMeant ? ThingAskedOf(turn.line) : Text("");
  return thing.IsEmpty() ? std::nullopt : Answer(Reply{About::Unknown, thing});
}

Answer AnswerAsAnybody(const Turn& turn) {
  return IsSurelyAsked(turn) ? AnswerByKind(turn.line, turn.talk.said) : std::nullopt;
}

// "まめってかわいくない？" wants to be agreed with.
Answer AgreeWithHim(const Turn& turn) {
  if (!IsQuestion(turn.line) || turn.isAsked) return std::nullopt;
  Answer agreed = AgreeThat(turn.line);
  return agreed ? agreed : Reply{About::Agree};
}

// The first that has an answer gives it; but a question hears none that can't be one (see Questions.h).
constexpr Answer (*steps[])(const Turn& turn) = {
    // What goes on from his own words
    LaughAtHisStory, ThankForWishes, TakeSides, TellMoreOfHisWords, ConfirmHisWords,
    // What its own words settle
    SpeakOfDraw, TellAmount, AnswerOfHero, TellResultOrAdvice, AnswerPlainForm, TakeLeave, ExcuseOneself,
    DescribeHero,
    // What he is asked about himself
    TellOfHimselfToo, TellMoreOrCome, TellOfHimself, GiveReason, AcceptInvitation, ChooseOne, TellOfHisThings,
    Confirm,
    // What it is by its signs, by the rules, by what it names or by what was learnt
    FollowSureSigns, AnswerByRules, FollowSigns, RemarkOnAnswer, FollowPassingSigns, SpeakOf, FollowAnySigns,
    Remark, FollowLearnt, GoOn,
    // What anybody could say to a question
    AskTheRules, AdmitNotKnowing, AnswerAsAnybody, AgreeWithHim};

}  // namespace

Reply OrdinaryReplyTo(Game& game, Conversation& talk, const Heard& heard, const Text& line,
                      const Answer& act) {
  auto [about, chance] = heard.light;
  bool isAsked = IsAskedIn(heard, line);
  constexpr double likely = 0.7;
  constexpr About demanded[] = {About::Here, About::Who};  // "返事してよ", "お前NPCだろ"
  bool isWish = HasSign(
      line, "たいんだけど$ / たいんですけど$ / たいんですが$ / てほしい$");  // "編成見直したいんだけど"
  bool isMeant = isAsked || !IsAsked(about) || ((isWish || IsAmong(demanded, about)) && chance > likely);
  bool isClear = IsClear(heard.light) && !IsGeneral(about) && isMeant;
  Turn turn = {game, talk, heard, line, act, isAsked, IsAskedOutright(heard, line), isClear};
  for (auto step : steps) {
    Answer answer = step(turn);
    if (answer && (!turn.isOutright || CanAnswer(*answer, line))) return *answer;
  }
  About toQuestion = IsSlight(talk, heard) || !IsGrim(line) ? About::Unsure : About::Asking;
  Reply reply = IsSurelyAsked(turn) ? Reply{toQuestion} : SmallTalk(turn);
  reply.weight = Reply::Slight;
  return reply;
}
