#include "clientdll/social/chat/Answering.h"

#include <algorithm>
#include <optional>

#include "clientdll/Game.h"
#include "clientdll/social/chat/Care.h"
#include "clientdll/social/chat/Forms.h"
#include "clientdll/social/chat/Ordinary.h"
#include "clientdll/social/chat/Questions.h"
#include "clientdll/social/chat/Signs.h"
#include "clientdll/social/chat/Telling.h"
#include "clientdll/social/chat/Topics.h"

namespace {

constexpr About following[] = {About::More, About::Why};  // "他には？", "なんで？"

bool IsWhole(const Reply& reply) {
  return reply.about == About::Life || reply.about == About::Script;
}

// What he says in whole sentences never comes twice in a talk: who asks once more wants to know more.
Reply Afresh(const Conversation& talk, const Reply& reply, const Text& line, bool isAsked) {
  if (!IsWhole(reply) || !talk.said.contains(reply.thing)) return reply;
  if (isAsked) return Again(reply, talk.said);
  return ByForm(Form::Told, line, talk.said).value_or(Reply{About::Answer});
}

// "ははっ、出てったんだな" to "麺もぜんぶ出てったw".
Reply Laugh(const Reply& reply) {
  if (reply.about != About::Script) return {About::Laughed};
  return {About::Script, Str("ふふ、", reply.thing), Reply::Slight, Str("ははっ、", reply.plain)};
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
  constexpr std::size_t few = 2 * 3;   // letters
  constexpr std::size_t some = 8 * 3;  // letters: a longer one wants to know something
  Text last = line.Replace("？", "?").Split("?").Last(), taken = line.Sub(0, line.Size() - last.Size());
  return last.Size() <= few || taken.Size() > some || AsksForMore(taken) ? line : last;
}

// "釣りしてるの？まあいいや、娘が歩いたの" no longer wants to know.
Text BehindTurn(const Text& line) {
  constexpr std::size_t some = 4 * 3;  // letters
  for (const char* turn : {"まあいいや", "まあいいか", "それはそうと", "それはさておき"}) {
    Text behind = line.Split(turn).Last();
    if (behind != line && behind.Size() > some) return behind;
  }
  return line;
}

// "こつこつですか。苦手だなあ" only takes up what he has said.
Text BehindEcho(const Text& line) {
  constexpr int least = 2 * 3, most = 12 * 3;  // letters
  constexpr const char* asking =
      "って / 難し / 元気 / いい$ / よい$ / 大丈夫 / 暇 / ひま / 忙し / 好き / 寒い / 暑い / 眠い / 本当 / "
      "あなた / そちら "
      "/ "
      "そっち / お仕事 / もう / いる / っていう / という / だろう";
  for (const char* end : {"ですか。", "ですか、", "ですか？", "ですか?", "かあ。", "か。", "か、", "か？"}) {
    int at = line.Find(end), behind = at + static_cast<int>(Text(end).Size());
    if (at < least || at > most || behind + least > static_cast<int>(line.Size())) continue;
    Text taken = line.Sub(0, at);
    if (IsAskedPlainly(line.Sub(behind))) return line;  // "うどんですか？そばですか？"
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
      "クビ*かと思った / 落ちた*かと思った / なくした*かと思った / 終わった*かと思った / 消えた*かと思っ / "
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

// Whether he only shows that he listens, so that somebody else has to go on.
bool IsOnlyListening(const Text& line) {
  return HasSign(
      line,
      "^うん$ / ^うんうん$ / ^ふーん$ / ^ふうん$ / ^ほう$ / ^へえ$ / ^へえ、そう$ / ^そうなんだ$ / "
      "^そうなんですね$ / ^そっか$ / ^そっかそっか$ / ^そうか$ / ^そうですか$ / ^なるほど$ / "
      "^なるほどね$ / ^なるほどな$ / ^なるほどです$ / ^ふむ$ / ^ふむふむ$ / ^ほうほう$ / ^ほーん$");
}

// "ありがとう！春風さんは今何してるの" thanks only in passing, and "ねえねえ、髪切ったんだ" only calls.
bool IsOpening(const Text& line) {
  constexpr std::size_t some = 9 * 3, few = 5 * 3;  // letters
  auto clauses = ClausesOf(line);
  bool isCall = clauses.Count() > 1 &&
                HasSign(clauses[0],
                        "^ねえねえ$ / ^ねえ$ / ^ね$ / ^ねね$ / ^ねえ聞いて$ / ^ね聞いて$ / ^聞いて$ / "
                        "^聞いて聞いて$ / ^きいて$ / ^きいてきいて$ / ^聞いてよ$ / ^ちょっと聞いて$ / "
                        "^あのさ$ / ^あのね$ / ^てかさ$");
  if (isCall) return BehindGreeting(line).Size() >= few;
  return clauses.Count() > 1 &&
         HasSign(clauses[0], "ありがとう$ / ありがと$ / ありがとね$ / ありがとうございます$") &&
         BehindGreeting(line).Size() >= some;
}

// "学校終わった" says hello.
bool IsBack(const Text& line) {
  return HasSign(line,
                 "^おつかれ / ^お疲れ / ^おつ$ / ^おつー / ^ちわ / ^今帰 / 学校終わった / 学校おわった / "
                 "学校終わりました / "
                 "授業終わった / 部活終わった / 部活おわった / 仕事終わった / 仕事おわった / 塾終わった");
}

// "レベルの上げ方を聞いとるんじゃよ"
Text AskedAgain(const Text& line) {
  constexpr const char* ends[] = {"って聞いたんだよ", "って聞いたんです", "って聞いたの", "を聞いてる",
                                  "を聞いたんです",   "を聞いたんだよ",   "を聞いたの",   "を聞いた"};
  Text asked = ClausesOf(line).Count() ? ClausesOf(line).Last() : line;
  for (const char* end : ends) {
    if (int at = asked.FindLast(end); at > 0) return Str(asked.Sub(0, at), "？");
  }
  return line;
}

// 「いってきます」 is no farewell, and 「今日なんの日?」 no question, where he tells that somebody said so.
Text WithoutQuotes(const Text& line) {
  constexpr int least = 4 * 3;  // letters
  int from = line.Find("「"), to = line.Find("」");
  if (from < 0 || to < from) return line;
  Text after = line.Sub(to + 3), rest = Str(line.Sub(0, from), after);
  constexpr const char* saying =
      "^って / ^と言 / ^と聞 / ^とか言 / ^て言 / ^言 / ^じゃと / ^だと / ^だって / ^て笑 / ^と笑 / ^なんて / "
      "^しか / ^だけ";
  if (!HasSign(after, saying) || HasSign(after, "^っていう / ^って何 / ^ってど"))
    return line;  // "「かけら」いうのは"
  return static_cast<int>(rest.Size()) < least ? line : rest;
}

// What one says to him, unless it is told of somebody else: "孫が「おにぎりに巻く」言うて楽しみにしとる".
constexpr About toHim[] = {About::Cheered, About::Corrected, About::Friend, About::Offered,
                           About::Praised, About::Praising,  About::Promise};
bool IsOfOther(const Conversation& talk, const std::optional<Reply>& act) {
  bool isNamed = !talk.whom.IsEmpty() && !talk.sinceWhom && !talk.whole.Contains("あなた");
  return isNamed && act && IsAmong(toHim, act->about);
}

// Whether the player tells something, and not only says it to him, such as thanks. After something serious he
// is listened to.
bool TellsSomething(Game& game, const Conversation& talk, const Heard& heard, const Text& line,
                    const std::optional<Reply>& act) {
  bool isThanks = act && act->about == About::Welcome && line.Contains("ありがと");
  if (isThanks || IsQuitting(heard, line) || (act && IsAmong(toHim, act->about))) return false;
  bool isOnlySad = !talk.isSerious && !IsGrave(talk.helped) && IsSlight(talk, heard);
  return isOnlySad || !HasToldOfHard(game, talk);
}

}  // namespace

// What he means by the line: what he asks wins over what he tells, and a farewell over both.
Reply ReplyTo(Game& game, Conversation& talk, const Text& written) {
  constexpr double pause = 1800;  // seconds, after which another talk begins
  if (game.Now() - talk.time > pause) talk.said.clear();
  talk.time = game.Now();
  Text said = WithoutVoicing(written);
  Heard heard = Hear(said);
  if (IsLaughing(said)) {  // he may play it down: "犬に噛まれて肉見えてるw"
    heard.hint = std::max(heard.hint, Hear(WithoutLaugh(said)).grave.chance);
  }
  HearFurther(talk, said, heard);
  auto act = ActIn(said, heard);
  Text standard = InStandardSpeech(said);
  if (act && act->about != About::Warn) act = ActIn(WithoutQuotes(standard), heard);
  Text whole = AskedAgain(BehindEcho(standard)),
       line = WithoutQuotes(talk.sinceQuestion ? whole : BehindQuestion(whole));
  bool isWarned = act && act->about == About::Warn, isLeaving = act && IsAmong(leaving, act->about);
  line = BehindTurn(line);
  Text question = isLeaving ? Text("") : QuestionIn(line);
  line = question.IsEmpty() ? BehindQuestion(line) : question;
  if (line != said && !isWarned && !isLeaving) {
    heard.light = Hear(line).light;
    act = ActIn(line, heard);
  }
  bool isGreeting = act && act->about == About::Greeting && GreetingIn(line);  // "やっほー、学校終わった"
  if (isGreeting || (!isWarned && !isLeaving && IsOpening(line))) {
    line = BehindGreeting(line);
    heard.light = Hear(line).light;
    act = ActIn(line, heard);
  }
  constexpr About ofHeroes[] = {About::Nurture, About::Owned};
  if (act && IsAmong(ofHeroes, act->about) && HeroIn(line).IsEmpty()) act = std::nullopt;  // "誰かいる？"
  bool isOfOneself = act && act->about == About::Tired && IsQuestion(line) && TellOfOneself(line);
  if (isOfOneself) act = std::nullopt;  // "へえ、疲れた？"
  talk.whole = whole;
  NoteWhom(talk, whole);
  if (IsOfOther(talk, act)) act = std::nullopt;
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
    if (act || IsKnown(line, talk)) Calm(heard, faint);
    if (heard.asked > clear && TellOfOneself(line)) Calm(heard, much);
  }
  if (IsQuestion(line) && line.Contains("あなた") && TellOfOneself(line)) Calm(heard, little);
  if (IsQuestion(line) && HasSign(line, "農園 / 釣り / 釣れ / 戦役 / 軍団 / 武将 / 丹薬 / テレビ"))
    Calm(heard, faint);
  bool isSigh = (heard.sad.about == About::Weary || heard.sad.about == About::Lonely) && !IsAired(whole);
  if (talk.mood == Conversation::Light && isSigh) heard.sad.chance *= faint;
  bool isAsked = IsAskedOutright(heard, line);
  bool isTold = !isLeaving && !isWarned && TellsSomething(game, talk, heard, whole, act);
  auto reply = isTold ? AnswerTold(talk, heard, whole, isAsked) : std::nullopt;
  if (reply) {
    talk.said.insert(reply->thing);
    talk.sinceDoubt = std::max(talk.sinceDoubt, 3);  // lines: he has heard what it was
    talk.lightLines = std::max(talk.lightLines, 1);
    reply = Greeted(whole, *reply);
  } else {
    reply = CareFor(game, talk, heard, whole, act);  // a danger may stand beside the question
  }
  if (!reply) {
    reply = WithCare(talk, heard, OrdinaryReplyTo(game, talk, heard, line, act));
    constexpr std::size_t few = 8 * 3;  // letters: "ウケるw"
    bool isLaughed = reply->about == About::Laughed && whole.Size() > few;
    if (IsFunny(heard, whole)) {
      if (reply->weight == Reply::Slight && !isAsked) reply = Laugh(*reply);
    } else if (isLaughed) {
      reply = {About::Mild};
    }
    constexpr About nods[] = {About::Agree, About::Answer, About::Glad, About::Mild, About::Nod};
    bool isNod = IsAmong(nods, reply->about) && !isAsked;
    if (isNod && talk.mood == Conversation::Light && IsHarmless(heard)) {
      constexpr int some = 2;
      bool isStuck = IsOnlyListening(whole) && talk.sinceQuestion > some;
      reply = isStuck ? Reply{About::Topic} : ListenTo(talk, whole).value_or(*reply);
    }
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
  constexpr std::size_t most = 4;
  constexpr std::size_t few = 9 * 3;  // letters: "はい、たしか。" to "猫飼ってるんだっけ？" is about his cat
  bool isGoingOn = reply.about == About::Detail && !talk.recent.empty();
  bool isYes = answer.Size() < few && (IsQuestion(talk.whole) || IsAskedPlainly(talk.whole));
  Text before = isGoingOn ? talk.recent[0] : isYes ? talk.whole : Text("");
  talk.recent.insert(talk.recent.begin(), Str(answer, before));
  if (talk.recent.size() > most) talk.recent.pop_back();
  talk.reply = reply;
  talk.answer = answer;
  talk.said.insert(answer);
  talk.sinceQuestion = IsQuestion(answer) ? 0 : talk.sinceQuestion + 1;
  if (Text hero = HeroIn(answer); !hero.IsEmpty()) talk.subject = hero;
  if (reply.thing.IsEmpty() || IsWhole(reply) || reply.about == About::Detail) return;
  talk.subject = reply.thing;
  talk.told.push_back(reply.thing);
}
