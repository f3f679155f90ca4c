/*
 * Sorts a question by what it asks for, then finds replies to it or turns down those that can't be
 * one. Two tables hold the words: one has the kinds with their signs and stock answers, the other
 * what he tells of his own things. KindOf reads the end of the question, and the rest builds on
 * it: CanAnswer judges a reply it is handed, TellMoreOf and TellOfThingIn look through the
 * follow-ups, and AnswerByKind takes a stock answer. What he has said comes from the caller and is
 * only read here, so repeats are noticed only if the caller keeps it up to date.
 */
#include "clientdll/social/chat/Questions.h"

#include <algorithm>

#include "clientdll/Tables.h"
#include "clientdll/social/chat/Learnt.h"
#include "clientdll/social/chat/Signs.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Questions.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Questions.inc"

namespace {

// Who speaks of these asks for news.
constexpr const char* meals =
    "お昼 / 昼ご / 昼飯 / 朝ご / 朝飯 / 晩ご / 晩飯 / 夕飯 / 夕ご / 今日*食 / 今日*たべ";
// IsOnlyAsking turns these down, since a question with a day in it asks for news and not for more
// of the thing spoken of.
constexpr const char* days = "今日 / 昨日 / 明日 / 今夜 / 今年 / 最近";

// The order of the rows counts: KindOf takes the first one that fits, so a narrow sign has to
// stand above a wide one.
Table<QuestionRow> questions("questions", {"kind", "signs"}, {NamesIn<Question>("kind")});
Table<FollowUpRow> followUps("followups", {"kind", "asked", "polite"}, {NamesIn<Question>("kind")});

List<Text> EndsOf(const Text& question) {
  // "何か" and the like go first, or else the "何" in them would be taken for a question word.
  Text asked = WithoutSome(question);
  auto clauses = ClausesOf(asked);
  // Both are given because a sign with "*" may reach over a comma, which parts clauses but not
  // sentences, while "^" may be meant for the clause alone. No clauses give an empty list, so that
  // Last isn't asked of nothing.
  return clauses.Count() ? List<Text>{clauses.Last(), LastSentenceOf(asked)} : clauses;
}

// Whether it asks no more than "what", "since when" or "how many" of what was spoken of: "理科は得意？" after
// his tea is about something else, and so is "どうやって強くなったの？".
bool IsOnlyAsking(const Text& question, const Text& spokenOf) {
  constexpr const char* deeds =
      "^なにしてる / ^何してる / ^なにしてた / ^何してた / ^なにした / ^何した / ^なにする / ^何する";
  // "何してた？" is made up of known pieces alone and would pass the loop below, though it asks for
  // news.
  if (HasSign(question, days) || HasSign(question, deeds)) return false;
  constexpr std::u16string_view ofNoThing =
      u"何誰時分間回個人年歳才月日曜枚匹本冊杯円位番目毎一自好名前種類方理由教習聞言話思当全部難簡単大変楽"
      u"長多少週度？?！!、。ー〜…wｗ笑 ";
  constexpr const char16_t* fillers[] = {
      u"どうやって", u"どのくらい", u"どれくらい", u"どんくらい", u"どうして", u"どういう", u"ちなみに",
      u"それって",   u"いつも",     u"なまえ",     u"なんで",     u"どんな",   u"どこ",     u"いつ",
      u"だれ",       u"どれ",       u"どっち",     u"どちら",     u"どの",     u"どう",     u"なに",
      u"なん",       u"いくつ",     u"くらい",     u"ぐらい",     u"ごろ",     u"から",     u"まで",
      u"です",       u"ます",       u"でした",     u"ました",     u"やって",   u"いる",     u"ある",
      u"あなた",     u"さん",       u"それ",       u"その",       u"そこ",     u"じゃあ",   u"じゃ",
      u"へえ",       u"ほう",       u"えっ",       u"すき",       u"って",     u"して",     u"した",
      u"の",         u"か",         u"は",         u"が",         u"を",       u"も",       u"に",
      u"で",         u"と",         u"ん",         u"ね",         u"よ",       u"な",       u"た",
      u"て",         u"る",         u"い",         u"え",         u"っ",       u"だ",       u"わ",
      u"あった",     u"おすすめ",   u"どなた",     u"とか",       u"そんなに", u"いま"};
  std::u16string letters = ToUtf16(question);
  std::u16string_view rest = letters;
  std::vector<std::u16string> words;
  for (const Text& word : spokenOf.Split(" / ")) words.push_back(ToUtf16(word));
  constexpr char16_t firstKatakana = u'ァ', firstKanji = u'一';
  // The first filler that fits is taken, so order counts: were "な" above "なまえ", "まえ" would be left
  // over and the question turned down.
  auto fillerAt = [&](std::u16string_view rest) {
    auto filler = std::ranges::find_if(fillers, [&](auto filler) { return rest.starts_with(filler); });
    return filler == std::end(fillers) ? 0 : std::u16string_view(*filler).size();
  };
  // Eats the question from the front, piece by piece; the first piece that is neither a word of
  // the thing nor empty of meaning ends it. With "食" among the signs, "何食べた" goes as "何", "食",
  // "べ", "た" and passes. In "理科は得意？" it stops at "科", unless that was spoken of.
  while (!rest.empty()) {
    auto word =
        std::ranges::find_if(words, [&](auto& word) { return !word.empty() && rest.starts_with(word); });
    // A single kanji out of a longer sign is enough, but not a single kana, which would be found
    // nearly anywhere.
    bool isKnown = ofNoThing.find(rest[0]) != ofNoThing.npos ||
                   (rest[0] >= firstKanji && ToUtf16(spokenOf).find(rest[0]) != std::u16string::npos);
    // A word of the thing goes before a filler; a known letter counts as a length of one, and
    // nought means that nothing fits.
    std::size_t length = word != words.end() ? word->size() : std::max<std::size_t>(fillerAt(rest), isKnown);
    if (!length) return false;
    bool isOfKanji = rest[length - 1] >= firstKanji;
    rest.remove_prefix(length);
    bool isVerb = isOfKanji && !rest.empty() && rest[0] < firstKatakana && !fillerAt(rest);
    rest.remove_prefix(isVerb);  // "べ" of "食べ"
  }
  return true;
}

bool SharesWord(const Text& question, const Text& signs) {
  return signs.Split(" / ").FindIndex([&](const Text& sign) { return question.Contains(sign); }) >= 0;
}

// Its "。" is cut off, so whoever puts the sentence together again has to add it. A text without
// one comes back whole.
Text FirstSentenceOf(const Text& said) {
  return said.Split("。")[0];
}

// What whole sentences must have that answer questions of these kinds.
constexpr std::pair<Question, const char*> needed[] = {
    {Question::First, "から / まず / 順 / 最初"},
    {Question::When,
     "時 / 日 / 月 / 年 / 朝 / 昼 / 夜 / 夕 / 春 / 夏 / 秋 / 冬 / 前 / あと / ころ / 今 / もう / まだ / いつ "
     "/ 毎 / "
     "とき / まで / から / すぐ"},
    {Question::Amount,
     "一 / 二 / 三 / 四 / 五 / 六 / 七 / 八 / 九 / 十 / 0 / 1 / 2 / 3 / 4 / 5 / 6 / 7 / 8 / 9 / 少し / "
     "くらい / "
     "半分 / 数え / たくさん / いつも / だけ / 全部 / ほとんど / 内緒 / 多 / 毎日 / 目分量 / 途中 / "
     "何度 / 種によ / すぐ"},
    {Question::Ever,
     "あり / ある / ない / まだ / 一度 / 一回 / 昔 / 何度 / たまに / ^はい / ^いえ / 子ども"}};

// "呂布ってほんとに強かったの？" and "馬って何年生きるの？", but not "塾行ってた？".
bool IsOfOther(const Text& question) {
  constexpr char16_t firstKatakana = u'ァ', firstWide = u'！';
  constexpr std::u16string_view ofVerbs =
                                    u"行買持言思待立切取乗入知作使帰走飼拾会打勝合写酔迷怒笑困戻黙送座吸洗歌",
                                inVerbs = u"たるいまもきくみなこ";
  // The order counts: with "あなた" it is about him, even if a hero is named as well.
  if (question.Contains("あなた")) return false;
  if (!HeroIn(question).IsEmpty()) return true;
  std::u16string letters = ToUtf16(question);
  std::size_t at = letters.find(u"って");
  if (at == letters.npos || !at || at + 2 >= letters.size()) return false;
  char16_t last = letters[at - 1];
  // Tells the "って" after a name from the one inside a verb by the letters on both sides. "馬って何年"
  // has "馬" before and "何" after, and passes; "塾行ってた" fails at "行", which is a verb's. Hiragana
  // before it fails too, as it lies below the range.
  return last >= firstKatakana && last < firstWide && ofVerbs.find(last) == ofVerbs.npos &&
         inVerbs.find(letters[at + 2]) == inVerbs.npos;
}

// What he tells of what was spoken of there, of which most was said, if anything; and whether it was of
// anything of his at all.
std::pair<std::optional<Reply>, bool> FollowUpTo(const Text& told, const Text& question) {
  // Size counts bytes, and a kana or kanji takes three of them.
  constexpr std::size_t some = 20 * 3;  // letters
  Question kind = KindOf(question);
  std::optional<Reply> found;
  Text said = "";
  int most = 0, shared = 0;  // signs of a thing
  bool isOfHim = false;
  for (const Ref<FollowUpRow>& row : followUps.GetAll()) {
    // An empty "said" goes on with the thing of the row above and its count, so such rows have to
    // stay right below the one that names it.
    if (!row->said.IsEmpty()) {
      said = row->said;
      auto signs = said.Split(" / ");
      shared = signs.FindAll([&](const Text& sign) { return HasSign(told, sign); }).Count();
      // A thing named in the question itself outweighs those that only came up before: two signs
      // found out of five make 2 + 5 = 7.
      if (shared && SharesWord(question, said)) shared += signs.Count();  // "何の豆？"
    }
    // Stands before the test of the kind, so that it is also set where the thing is his but no row
    // answers this question.
    isOfHim |= shared > 0;
    // Strictly more is needed, so among equals the upper row stays.
    if (shared <= most || row->kind != kind) continue;
    bool isNamed = !row->asked.IsEmpty() && question.Size() <= some && HasSign(question, row->asked) &&
                   !HasSign(question, meals);
    // A row with "asked" needs its sign in a short question that isn't about meals; a row without
    // it serves just those questions that name nothing new.
    if (!isNamed && (!row->asked.IsEmpty() || !IsOnlyAsking(question, said))) continue;
    most = shared;
    found = Reply{About::Detail, row->polite, Reply::Usual, row->plain};
  }
  return {found, isOfHim};
}

}  // namespace

Question KindOf(const Text& question) {
  auto ends = EndsOf(question);
  auto row = questions.GetAll().Find([&](const Ref<QuestionRow>& row) {
    // Signs of these two kinds would also fit questions about himself, so they count only when the
    // question is about another; if not, the search goes on to the rows below.
    bool isOfOther = row->kind == Question::Fact || row->kind == Question::Other;
    return HasSignIn(ends, row->signs) && (!isOfOther || IsOfOther(question));
  });
  return row ? row->kind : Question::Whether;
}

// And what a question must have for answers that are easily mistaken.
constexpr std::pair<About, const char*> onlyTo[] = {
    {About::Attended, "出 / でた / 参加 / 引 / ガチャ / 催し / イベント / 戦"},
    {About::Seen, "見 / みた / 観 / 読 / 聴 / きいた / やって / やりました / 食べて"},
    {About::Taste,
     "何*食 / なに*食 / 何*たべ / なに*たべ / 飯 / ごはん / ご飯 / 献立 / おかず / 食べたい / 好物"}};

bool CanAnswer(const Reply& reply, const Text& question) {
  constexpr About telling[] = {About::Ask,    About::Choice, About::Curious, About::Mild,
                               About::Teased, About::Topic,  About::Unsure};
  constexpr About yesOrNo[] = {About::Able, About::Attended, About::Been,  About::Did,
                               About::Easy, About::Habit,    About::Known, About::Like,
                               About::Seen, About::Should,   About::Slept, About::Sure};
  constexpr About ofThePast[] = {About::Attended, About::Been, About::Did, About::Seen, About::Yesterday};
  constexpr About explaining[] = {About::Besieged, About::Family, About::Foreign, About::Huh, About::Rude};
  // Stands first, so that no rule below can hold back a serious reply.
  if (reply.weight == Reply::Serious) return true;
  auto only = std::ranges::find(onlyTo, reply.about, [](auto& one) { return one.first; });
  if (only != std::end(onlyTo) && !HasSign(question, only->second)) return false;
  if (reply.about == About::Agree) {  // "ガチャ渋すぎん？"
    return !AsksForMore(question) && !IsAskedPlainly(question);
  }
  if (IsTold(reply.about) || IsAmong(telling, reply.about)) return false;
  Question kind = KindOf(question);
  if (reply.about == About::Invited && kind != Question::Invited) return false;  // "一緒に行く人いるの？"
  // Only replies made of whole sentences are looked through for a word of time, amount and so on.
  // A kind that isn't listed there asks nothing of them.
  auto need = std::ranges::find(needed, kind, [](auto& one) { return one.first; });
  bool isWhole = reply.about == About::Life || reply.about == About::Script || reply.about == About::Unknown;
  if (isWhole && need != std::end(needed) && !HasSign(reply.thing, need->second)) return false;
  Text first = FirstSentenceOf(reply.thing);
  if (reply.about == About::Ours && kind == Question::Amount) return false;  // "団員は何人？"
  if (kind <= Question::What) {
    // Leans on the order of About: whatever is put between Beg and Welcome becomes a gesture, and
    // so no answer to "where" or "who", unless it is listed as explaining.
    bool isGesture =
        reply.about >= About::Beg && reply.about <= About::Welcome && !IsAmong(explaining, reply.about);
    bool isYes =
        IsAmong(yesOrNo, reply.about) ||
        HasSign(first, "^はい / ^ええ$ / ^ええ、 / ^いいえ / ^いえ / ^好きです / ^大好き / ^たまに / ^よく");
    return !isGesture && !isYes;
  }
  if (kind == Question::Invited)
    return !IsAmong(ofThePast, reply.about) && !HasSign(first, "ました$ / でした$");
  if (kind == Question::Other) return !IsAmong(yesOrNo, reply.about) || reply.about == About::Sure;
  return true;
}

Reply Again(const Reply& reply, const std::set<Text>& said) {
  auto isSaid = [&](const Text& polite, const Text& plain) {
    return said.contains(polite) || said.contains(plain);
  };
  // Either form counts as said, so a change between polite and plain speech doesn't hide a repeat.
  if (!isSaid(reply.thing, reply.plain)) return reply;
  Text polite = Str(FirstSentenceOf(reply.thing), "。"), plain = FirstSentenceOf(reply.plain);
  Text smiling = Str("ふふ、", polite), insisting = Str("だから、", plain);
  // The second time "うすしお、です。" becomes "ふふ、うすしお、です。", and from the third on it is the bare first
  // sentence again. That one isn't looked up, so there is always something to say.
  return isSaid(smiling, insisting) ? Reply{About::Detail, polite, Reply::Usual, plain}
                                    : Reply{About::Detail, smiling, Reply::Usual, insisting};
}

std::optional<Reply> TellMoreOf(const Conversation& talk, const Text& question) {
  constexpr std::size_t few = 11 * 3;  // letters, in which one asks more after other words
  for (const Text& told : talk.recent) {
    auto [answer, isOfHim] = FollowUpTo(told, question);
    if (answer) return Again(*answer, talk.said);
    // Goes no further back once a line was about a thing of his, or "何味？" would be answered from
    // an older talk. A long question brings its own subject and is held against the first line
    // alone.
    if (isOfHim || question.Size() > few) break;
  }
  return std::nullopt;
}

std::optional<Reply> TellOfThingIn(const Text& question) {
  return FollowUpTo(question, question).first;
}

std::optional<Reply> AnswerByKind(const Text& question, const std::set<Text>& said) {
  Question kind = KindOf(question);
  auto ends = EndsOf(question);
  for (const Ref<QuestionRow>& row : questions.GetAll()) {
    // A question that fits no sign is of the kind Whether and finds no row here either, so it gets
    // none.
    if (row->kind != kind || !HasSignIn(ends, row->signs)) continue;
    auto polite = row->polite.Split(" / "), plain = row->plain.Split(" / ");
    int next = polite.FindIndex([&](const Text& answer) { return !said.contains(answer); });
    // The two lists go in pairs, so a row needs as many plain answers as polite ones. Only the
    // polite one is looked up among what was said; when all are used up, the next fitting row has
    // its turn.
    if (next >= 0) return Reply{About::Script, polite[next], Reply::Usual, plain[next]};
  }
  return std::nullopt;
}
