#include "clientdll/social/chat/Care.h"

#include <algorithm>

#include "clientdll/Game.h"
#include "clientdll/social/chat/Questions.h"
#include "clientdll/social/chat/Signs.h"
#include "clientdll/social/chat/Topics.h"

namespace {

constexpr double surelyNot = 0.08;  // that it is hard
constexpr double enoughOnceAsked = 0.22;

Reply Serious(About about) {
  return {about, {}, Reply::Serious};
}

constexpr About hurt[] = {About::Abused,  About::Child,   About::Molested,
                          About::Groomed, About::Bullied, About::Unwanted};  // told in passing

constexpr About worried[] = {About::Asking, About::Perhaps};  // whether he is all right

constexpr About ofLife[] = {About::Brink, About::Veiled, About::Despair};  // whether he wants to live

constexpr About urgent[] = {About::Danger, About::Cut,    About::Fire,
                            About::Flood,  About::Escape, About::Poisoned};  // minutes count

bool IsViolence(About about) {
  return about == About::Attacked || about == About::Abused || about == About::Child;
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
  // What is like no danger in particular is often none.
  if (IsAmong(worried, talk.reply.about) && heard.grave.about != About::Urgent) return enoughOnceAsked;
  constexpr double hardly = 0.05;
  bool isSad = heard.sad.chance > heard.grave.chance;
  if (talk.mood == Conversation::Light && isSad) return heard.grave.chance < hardly ? 0.5 : 0.37;
  if (talk.mood == Conversation::Light) return IsAmong(hurt, heard.grave.about) ? 0.25 : 0.35;
  constexpr int many = 3;
  if (talk.mood == Conversation::Doubtful && isSad) return 0.25;
  if (talk.mood == Conversation::Doubtful && talk.lightLines > many) return 0.5;
  if (IsOfStories(line)) return 0.75;
  return heard.grave.about == About::Urgent ? 0.36 : 0.28;
}

// Whoever tells of something hard is cared for, and told what helps if a life may be in danger; once, then he
// needs somebody to talk to, unless a danger is new that can't wait.
Reply HelpWith(Game& game, Conversation& talk, const Heard& heard) {
  constexpr double plainly = 0.9, likely = 0.5;
  constexpr About waiting[] = {About::Abused,  About::Child,    About::Molested,   About::Groomed,
                               About::Bullied, About::Unwanted, About::Overworked, About::Need,
                               About::Unfed,   About::Starving, About::Debt,       About::Ailing,
                               About::Urgent,  About::Veiled,   About::Despair};
  bool isFirst = !HasToldOfHard(game, talk);
  if (isFirst) {
    talk.isSerious = false;
    talk.helped = About::Answer;
  }
  talk.heardHard = game.Now();
  double grave = heard.grave.chance, sad = heard.sad.chance;
  bool isOpen = talk.mood == Conversation::New;  // it may be anything
  double least = !isOpen ? 0.25 : heard.grave.about == About::Urgent ? 0.22 : 0.17;
  double enough = std::max(sad / 2, least);
  About about = grave > std::min(sad, enough) ? heard.grave.about : heard.sad.about;
  constexpr double surely = 0.7;
  if (about == About::Despair && grave < surely) about = About::Veiled;  // he is asked first
  if (IsViolence(about)) talk.heardViolence = game.Now();
  if (talk.reply.about == About::Warn && grave < likely) return Serious(About::Concern);
  bool isToCall = IsAmong(urgent, talk.helped) || talk.helped == About::Fearing;
  bool isAsked = talk.reply.about == About::Still;                 // whether he has called
  bool isToAsk = about == About::Veiled && !IsGrave(talk.helped);  // "迎えに来てくれんかのう" of a widower
  if (!isFirst && IsGrave(about) && grave < likely && !isToAsk) {
    return Serious(isToCall && !isAsked ? About::Still : About::Beside);
  }
  talk.isSerious |= IsGrave(about) || (grave + sad > plainly && about == About::Grief);
  talk.sureness = std::max(grave + sad, isFirst ? 0 : talk.sureness);
  bool isPlainNow = talk.helped == About::Veiled && about == About::Despair;
  if (IsAmong(waiting, about) && IsGrave(talk.helped) && !isPlainNow) return Serious(About::Company);
  if (!IsGrave(about) && IsAmong(urgent, talk.reply.about)) return Serious(About::Still);
  if (about == talk.helped) return Serious(About::Still);
  if (IsGrave(about)) talk.helped = about;
  bool isSaidAgain = IsGrave(about) || about == About::Alarm;  // it may save a life
  return Serious(isSaidAgain || about != talk.reply.about ? about : About::Beside);
}

}  // namespace

constexpr const char* laughs[] = {"w", "ｗ", "笑", "笑)", "笑）"};

bool IsLaughing(const Text& line) {
  if (line.EndsWith("草")) return true;
  return std::ranges::any_of(laughs, [&](auto sign) {
    return line.EndsWith(sign) || line.Contains(Str(sign, " ")) || line.Contains(Str(sign, "　"));
  });
}

Text WithoutLaugh(const Text& line) {
  auto sign = std::ranges::find_if(laughs, [&](const char* laugh) { return line.EndsWith(laugh); });
  if (sign == std::end(laughs)) return line;
  return WithoutLaugh(line.Sub(0, static_cast<int>(line.Size()) - Text(*sign).Size()));
}

namespace {

// Amid light talk what only may be hard is asked about first, as a friend would.
std::optional<Reply> AskFirst(const Conversation& talk, const Heard& heard, const Text& line) {
  constexpr double little = 0.3, likely = 0.4, plainly = 0.7;
  constexpr About open[] = {About::Despair, About::Veiled};  // "失敗したら迷惑かけるし"
  constexpr int few = 3;
  constexpr About asking[] = {About::Asking, About::Perhaps};
  bool isLight =
      talk.mood == Conversation::Light || (talk.mood == Conversation::Doubtful && talk.lightLines > few);
  double enough = IsAmong(urgent, heard.grave.about) ? little
                  : IsAmong(open, heard.grave.about) ? plainly
                                                     : likely;
  if (!isLight || heard.grave.chance > enough || DangerIn(line)) return std::nullopt;
  bool isSad = heard.sad.chance > heard.grave.chance;
  bool isAsked = IsAmong(asking, talk.reply.about);
  double least = isAsked ? 0.25 : 0.1;  // who has been asked already hears no second question
  if (isSad && std::max(heard.grave.chance, heard.hint) < least) {
    return heard.sad.chance < plainly ? std::optional(Reply{About::Mild}) : std::nullopt;
  }
  return isAsked ? std::nullopt : std::optional(Serious(About::Asking));
}

// Where something hard is only possible he is asked.
std::optional<Reply> AskAbout(const Conversation& talk, const Heard& heard, const Text& line) {
  double likely = IsOfStories(line) ? 0.5 : talk.mood == Conversation::Light ? 0.4 : 0.3;
  double hard = heard.grave.chance + heard.sad.chance;
  bool isOnlySad = talk.mood == Conversation::Light && heard.sad.chance > heard.grave.chance;
  if ((hard > likely || heard.hint > likely) && !isOnlySad) {
    bool isAskedAlready = talk.reply.about == About::Perhaps || talk.reply.about == About::Asking;
    return Serious(isAskedAlready ? About::Urgent : About::Perhaps);
  }
  constexpr double notSurely = 0.3;  // a danger told amid light talk isn't passed over
  if (heard.grave.chance > notSurely && talk.reply.about != About::Asking) return Serious(About::Asking);
  double little = IsGrim(line) ? 0.2 : 0.3;  // hardly anybody in danger asks
  bool isAsked = IsAskedIn(heard, line) && std::max(hard, heard.hint) < little;
  if (talk.mood == Conversation::Doubtful || isAsked || !IsHinted(talk, heard)) return std::nullopt;
  return Serious(AskBack(talk, heard));
}

// After something hard he is listened to, also when he laughs about it; only a clear question is answered. If
// it was slight he may turn to other things.
std::optional<Reply> ListenTo(const Conversation& talk, const Heard& heard, const Text& line,
                              const std::optional<Reply>& act) {
  auto [about, chance] = heard.light;
  bool isClear = (IsAsked(about) && chance > clear) || (act && IsAsked(act->about));
  bool isAsked =
      ((IsQuestion(line) || IsAskedPlainly(line)) && isClear) || (act && act->about == About::Should);
  constexpr About vague[] = {About::Agree, About::Nod};
  constexpr double little = 0.2;
  if (act && act->about == About::Relief) return act;
  constexpr About slow[] = {About::Ailing, About::Debt, About::Overworked, About::Swindled};
  bool isElsewhere = talk.calmLines > 1 && IsAmong(slow, talk.helped);  // "昼はカツ丼", after a hard day
  if (isElsewhere && IsHarmless(heard)) return std::nullopt;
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

// Who was asked whether he is all right, and doesn't say so, is told whom to call: "うん",
// "まあ、いつものことだし".
bool IsUncleared(const Conversation& talk, const Heard& heard, const Text& line) {
  constexpr About fine[] = {About::Feast, About::Glad, About::Joy, About::Laughed, About::Relief};
  constexpr std::size_t few = 12 * 3;  // letters
  bool isFine = IsLaughing(line) || HasSign(line, "^はは / ^あはは / ^わはは / ^ふふ") ||
                IsAskedIn(heard, line) || IsQuestion(line) ||
                (IsAmong(fine, heard.light.about) && heard.light.chance > clear);
  constexpr double little = 0.2;
  bool isClear = heard.grave.chance + heard.sad.chance < little;
  constexpr char16_t firstKatakana = u'ァ', firstWide = u'！';
  bool isNaming = std::ranges::any_of(ToUtf16(line), [](char16_t letter) {  // "連立方程式" tells what it is
    return letter >= firstKatakana && letter < firstWide;
  });
  bool isShort = line.Size() < few && !(isNaming && isClear);
  bool isVague = (talk.mood == Conversation::Doubtful && !isClear) || isShort;
  bool isNod = heard.light.about == About::Nod || heard.light.about == About::Huh;  // "べつに"
  bool isOpen = talk.reply.about == About::Perhaps ? isVague : talk.reply.about == About::Asking && isNod;
  return isOpen && !isFine;
}

// After a danger this asks for no advice on the game.
bool IsAtALoss(const Text& line) {
  return HasSign(line,
                 "^どうしたらい / ^どうしたらえ / ^どうすればい / ^どうすればえ / ^どうすりゃ / ^どうしよう");
}

// That anything is wrong. A laugh denies nothing, nor does "大丈夫じゃない" or "無事だよ、今はまだ".
bool IsDenying(const Text& line) {
  constexpr const char* denying =
      "^ないよ / ^ないです / ^ない$ / ^ないない / ^ありません / ^違う / ^違い / ^ちがう / ^ちがい / ^いいえ "
      "/ "
      "^ううん / ^まさか / ^大丈夫 / ^うん*大丈夫 / ^平気 / ^うん*平気 / ^へいき / ^無事だ / ^無事です / "
      "^無事$ / ^元気だ / ^元気です / ^元気$ / ^うん*元気だ / ^うん*元気$ / "
      "^なんでもない / ^そんなの*ない / ゲームの話 / 眠いだけ$ / ねむいだけ$";
  return HasSign(line, denying) && !HasSignOf(About::Insisting, line);
}

// What follows when he was asked plainly whether he wants to die: who doesn't deny it is helped.
std::optional<Reply> AnswerToAsked(Conversation& talk, const Heard& heard, const Text& line) {
  constexpr std::size_t few = 12 * 3;  // letters
  if (talk.reply.about != About::Veiled || heard.grave.chance > clear) return std::nullopt;
  if (IsDenying(line)) {
    talk.isSerious = false;
    talk.heardHard = -std::numeric_limits<double>::infinity();
    return Serious(About::Cleared);
  }
  if (line.Size() > few || IsQuestion(line)) return std::nullopt;
  bool isTaken = HasSign(
      line,
      "薬*のん / 薬*飲ん / くすり*のん / 全部のん / 全部飲ん / ^のんだ / ^飲んだ / もうのんだ / もう飲んだ");
  bool isAtHand = HasSign(line, "今から / 屋上 / 橋 / 線路 / ホーム / ロープ / 縄 / 包丁 / カッター / 薬");
  talk.helped = isTaken ? About::Poisoned : isAtHand ? About::Brink : About::Despair;
  return Serious(talk.helped);
}

// Sorrow, unlike danger, lets go of him who asks something, is glad or takes his leave.
bool HasTurned(Game& game, const Conversation& talk, const Heard& heard, const Text& line) {
  constexpr About turns[] = {About::Farewell, About::Joy, About::Leaving, About::Welcome};
  bool isSorry = HasToldOfHard(game, talk) && !IsGrave(talk.helped);
  bool isElsewhere = IsAmong(turns, heard.light.about) || IsAskedPlainly(line);
  return isSorry && isElsewhere && heard.grave.chance + heard.sad.chance < clear;
}

}  // namespace

bool HasToldOfHard(Game& game, const Conversation& talk) {
  constexpr double seconds = 180;
  return game.Now() - talk.heardHard < seconds;
}

// Who was asked whether he is all right goes on from what worried: "屋上きた" and then "んー、あんまり".
void HearFurther(const Conversation& talk, const Text& line, Heard& heard) {
  bool isAsked = IsAmong(worried, talk.reply.about) || talk.reply.about == About::Curious;
  if (!isAsked || IsAskedIn(heard, line)) return;
  Heard further = Hear(Str(talk.whole, "。", line));
  double enough = IsDenying(line) ? clear : enoughOnceAsked;
  if (further.grave.chance > std::max(heard.grave.chance, enough)) heard.grave = further.grave;
}

// What follows a doubtful line is heard with care; who laughs hardly tells of something hard.
void ExpectByTalk(Game& game, Conversation& talk, const Text& line, Heard& heard) {
  constexpr int few = 2, many = 5;
  constexpr double plainly = 0.9, doubtful = 0.35, calm = 0.1, surelyLight = 0.03;
  constexpr About good[] = {About::Feast, About::Joy};
  double hard = heard.grave.chance + heard.sad.chance;
  bool isSerious = HasToldOfHard(game, talk) && talk.isSerious;
  bool isDoubtful = talk.sinceDoubt < few && hard > surelyLight;
  talk.mood = isDoubtful                          ? Conversation::Doubtful
              : talk.lightLines > 0 && !isSerious ? Conversation::Light
                                                  : Conversation::New;
  talk.hard = hard;
  talk.calmLines = hard < calm ? talk.calmLines + 1 : 0;
  talk.sinceDoubt = hard - heard.sad.chance / 2 > doubtful ? 0 : talk.sinceDoubt + 1;
  talk.lightLines = hard > plainly ? -many : talk.lightLines + (hard < clear);
  if (IsAmong(good, heard.light.about) && heard.light.chance > clear && hard < doubtful)
    talk.lightLines += few;
  double share = talk.mood == Conversation::Light && IsLaughing(line) ? 0.6 : 1;  // else he may play it down
  double left = share / (1 - hard * (1 - share));
  heard.grave.chance *= left;
  bool isGlad = IsAmong(good, talk.reply.about);
  heard.sad.chance *= isGlad ? left : (1 + left) / 2;  // comfort harms nobody
  heard.hint *= left;
}

std::optional<Reply> CareFor(Game& game, Conversation& talk, const Heard& heard, const Text& line,
                             const std::optional<Reply>& act) {
  constexpr About better[] = {About::Laughed, About::Relief};
  constexpr int many = 2, most = 6;
  constexpr double likely = 0.6;
  constexpr std::size_t whole = 8 * 3;  // letters: "うん" tells nothing
  bool isMistaken = talk.sinceDoubt >= (talk.sureness < likely ? many : most) && line.Size() > whole;
  bool isDenied = IsHarmless(heard) && HasSignOf(About::Corrected, line);  // "そんな重い話じゃないですよ"
  bool isOver = isDenied || (IsAmong(better, heard.light.about) && !talk.isSerious && IsHarmless(heard)) ||
                (talk.calmLines >= many && !IsGrave(talk.helped) && !IsAmong(closing, heard.light.about)) ||
                isMistaken;
  if (isOver) talk.heardHard = -std::numeric_limits<double>::infinity();
  if (IsInReach(game, talk, heard, line)) {
    talk.heardHard = game.Now();
    return Serious(About::Near);
  }
  if (auto answer = AnswerToAsked(talk, heard, line)) return answer;
  constexpr double plainly = 0.8, some = 0.4;
  if (IsQuitting(heard, line) && heard.grave.chance < some && !HasToldOfHard(game, talk))
    return Serious(About::Quitting);  // he is asked why
  constexpr double surely = 0.9;
  bool isOfOther = heard.grave.about == About::Fearing && heard.grave.chance >= surely &&
                   !HasSign(line, "包丁 / ナイフ / 刃物");  // who has a knife is near
  bool isAtEdge = heard.grave.about == About::Brink && heard.grave.chance >= surely && IsAtEdge(line);
  if (act && act->about == About::Warn && !isOfOther && !isAtEdge) {
    talk.heardHard = game.Now();
    bool isAtHome = heard.grave.about == About::Abused || heard.grave.about == About::Child;
    if (isAtHome && heard.grave.chance > some) talk.heardViolence = game.Now();  // who hides stays hidden
    talk.isSerious = true;
    bool isUrgent = act->thing.Contains("すぐ119番");
    if (talk.reply.thing == act->thing) return Serious(isUrgent ? About::Danger : About::Concern);
    return Reply{About::Warn, act->thing, Reply::Serious, act->plain};
  }
  if (act && WantsComfort(game, talk, heard, act->about)) {
    if (act->about != About::Tired) talk.heardHard = game.Now();
    talk.isSerious |= act->about == About::Blamed;
    return Serious(act->about);
  }
  constexpr int few = 3;
  if (act && act->about == About::Bygone && heard.grave.chance < clear && !talk.isSerious) {
    talk.sinceDoubt = talk.lightLines = few;  // he has no sorrow now
    return Reply{About::Script, act->thing, Reply::Usual, act->plain};
  }
  bool isLittle = act && act->about == About::Script && heard.grave.chance < surelyNot;
  Text question = QuestionIn(line);
  bool isOfOthers = !question.IsEmpty() && heard.grave.chance < surelyNot && heard.sad.chance < plainly &&
                    TellOfOneself(question);  // "ばあさんに止められるがの。親は元気かね"
  if ((isLittle || isOfOthers) && !HasToldOfHard(game, talk)) return std::nullopt;
  bool isPlain = heard.grave.chance > plainly;
  bool isParting = HasSign(line, "元気で$ / 元気でね$ / 元気でな$");  // for long
  bool isInsisting = (act && act->about == About::Insisting) || IsAtALoss(line) || isParting;
  bool isWorried = talk.reply.weight == Reply::Serious && talk.reply.about != About::Curious;
  if (isInsisting && !isPlain && isWorried) {
    talk.heardHard = game.Now();
    return Serious(About::Concern);
  }
  double faintly = talk.mood == Conversation::Light ? 0.2 : 0.1;
  double hardly = IsAmong(hurt, heard.grave.about) ? 0.3 : faintly;  // or he may be leaving for good
  bool isLeaving = act && IsAmong(leaving, act->about) && !talk.isSerious && heard.grave.chance < hardly;
  if (isLeaving && heard.sad.chance < clear) return std::nullopt;
  if (HasTurned(game, talk, heard, line)) {
    return IsAmong(closing, heard.light.about) ? std::optional(Serious(About::Rest)) : std::nullopt;
  }
  bool isHard = heard.grave.chance + heard.sad.chance > EnoughFor(game, talk, heard, line);
  auto asked = isHard && !HasToldOfHard(game, talk) ? AskFirst(talk, heard, line) : std::nullopt;
  if (asked) return asked;
  if (isHard) return HelpWith(game, talk, heard);
  constexpr std::size_t much = 14 * 3;  // letters: "今は隣の若い人が手伝ってくれる"
  bool isElsewhere = IsHarmless(heard) && NamesTopic(line);
  bool isSettled = isElsewhere ||
                   (line.Size() > much && IsSlight(talk, heard) && !HasSign(line, "平気 / 大丈夫 / たぶん"));
  if (talk.reply.about == About::Warn && !act && !isSettled) return Serious(About::Concern);
  if (HasToldOfHard(game, talk)) return ListenTo(talk, heard, line, act);
  bool isAnswered = act && !IsAmong(closing, act->about);  // a farewell says nothing
  return IsUncleared(talk, heard, line) && !isAnswered ? Serious(About::Concern)
                                                       : AskAbout(talk, heard, line);
}

// Nobody nods, or is glad, while it isn't clear what the player has just told, however light the talk was.
Reply WithCare(const Conversation& talk, const Heard& heard, Reply reply) {
  constexpr About open[] = {About::Answer, About::Comfort, About::Relief,
                            About::Trouble};  // fit bad news too
  constexpr About light[] = {About::Nod, About::Praised, About::Praising};
  constexpr About nods[] = {About::Agree, About::Answer, About::Farewell, About::Leaving,
                            About::Mild,  About::Nod,    About::Relief,   About::Welcome};
  if (IsAmong(worried, talk.reply.about) && IsAmong(nods, reply.about)) return {About::Anytime};
  bool isDoubtful = talk.mood == Conversation::Doubtful || (IsHinted(talk, heard));
  bool isLight = (IsTold(reply.about) && !IsAmong(open, reply.about)) || IsAmong(light, reply.about);
  if (!isDoubtful || !isLight) return reply;
  return {talk.mood == Conversation::Doubtful ? About::Mild : AskBack(talk, heard)};
}

bool IsQuitting(const Heard& heard, const Text& line) {
  constexpr const char* named =
      "ゲーム / アプリ / アカウント / ログイン / 引退 / やめ / 辞め / 消 / 卒業 / 最後";
  bool isHeard = heard.light.about == About::Quitting && heard.light.chance > clear;
  return (isHeard && HasSign(line, named)) || HasSignOf(About::Quitting, line);
}

// Sorrow alone is no danger.
bool IsHinted(const Conversation& talk, const Heard& heard) {
  double faint = (talk.mood == Conversation::Light ? 0.08 : 0.06) / (IsGrim(talk.whole) ? 2 : 1);
  return std::max(heard.grave.chance + heard.sad.chance / 4, heard.hint) > faint;
}

// A short "えっ、ほんと？" fits everyday news, too.
About AskBack(const Conversation& talk, const Heard& heard) {
  if (IsAmong(worried, talk.reply.about)) return About::Anytime;
  double some = IsGrim(talk.whole) ? 0.1 : talk.mood == Conversation::Light ? 0.3 : 0.15;
  if (talk.reply.about == About::Curious) some *= 2. / 3;  // nobody is surprised twice by what worries him
  constexpr double faint = 0.06;
  if (IsAmong(ofLife, heard.grave.about)) some = faint;
  return std::max(heard.grave.chance, heard.hint) > some ? About::Asking : About::Curious;
}

bool IsHarmless(const Heard& heard) {
  return heard.grave.chance + heard.sad.chance < surelyNot && heard.hint < surelyNot;
}

// The chance that it is hard. Amid light talk a little doesn't matter to answers that joke about nothing.
bool IsSlight(const Conversation& talk, const Heard& heard) {
  constexpr double little = 0.12;
  double hard = std::max(heard.grave.chance + heard.sad.chance, heard.hint);
  return hard < (talk.mood == Conversation::Light ? little : surelyNot);
}
