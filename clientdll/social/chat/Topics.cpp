/*
 * Finds the thing or the question that a line names in its tables and makes a ready reply of that
 * row. SpeakOfTopic goes by TopicIn, which weighs the words WordsFound lets through, and answers
 * differently when told and when asked. TellOfOneself matches questions against the signs in life.
 * RemarkAfter starts from an answer already given and knows its row again by the text, so nothing
 * is stored here between calls; what was said comes in from the caller.
 */
#include "clientdll/social/chat/Topics.h"

#include <algorithm>

#include "clientdll/Tables.h"
#include "clientdll/social/chat/Signs.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Topics.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Topics.inc"

namespace {

Table<TopicRow> topics("topics", {"words"});
Table<LifeRow> life("life", {"asked"});
Table<RemarkRow> remarks("remarks", {"question"});

Reply Say(const Text& polite, const Text& plain) {
  return {About::Script, polite, Reply::Usual, plain};
}

// The length a ~ word is given, below the 3 bytes of a single kana. A least of faint + 1 thus
// leaves out topics found by ~ words alone.
constexpr std::size_t faint = 1;

// "今日は部活なかった" and "部活休み" speak of what he did instead.
bool Has(const Text& line, const Text& word) {
  constexpr const char* missing[] = {
      "なかった",   "がなかった", "はなかった",   "なくて",     "がなくて",      "休み",     "が休み",
      "は休み",     "お休み",     "なさそう",     "なし",       "ないし",        "ないから", "ないんだ",
      "だめだった", "もない",     "もなんもない", "も何もない", "だめ",          "ダメ",     "無理",
      "してない",   "をしてない", "してなかった", "やってない", "やってなかった"};
  // The denial has to follow the word directly: 部活は今日休み still has 部活. One denied place is enough
  // to drop the word for the whole line.
  return line.Contains(word) &&
         std::ranges::none_of(missing, [&](auto after) { return line.Contains(Str(word, after)); });
}

// Who tells much around a thing has other news: "新幹線の窓から富士山見えたよ" is about no train, nor is
// "飲みかけのコーヒーどこ置いたっけ" about drinking it.
bool IsMeant(const Text& line, const Text& word) {
  constexpr const char* deeds =
      "食 / たべ / 飲 / のん / のむ / 見 / みた / みて / 観 / 読 / よん / 聴 / 聞 / 行 / いっ / いく / 来 / "
      "きた / "
      "買 / 作 / つく / 焼 / し / やっ / やる / 着 / 乗 / 弾 / 歌 / 入 / はい / 出 / 始 / 終 / おわ / もら / "
      "くれ / "
      "欲 / ほし / たい / 好き / すき / 最高 / うま / おいし / 楽し / 飼 / 育 / 植 / 撮 / 描 / 書 / 刺 / 待 "
      "/ "
      "いい / だ$ / です$ / かな$ / だろ$ / って$ / ぞ$";
  constexpr std::size_t some = 8 * 3, few = 5 * 3, hardlyAny = 3 * 3;  // letters
  constexpr char16_t firstKatakana = u'ァ';
  Text clause = ClausesOf(line).Find([&](const Text& clause) { return clause.Contains(word); });
  int at = std::max(clause.FindLast(word), 0);
  Text behind = clause.Sub(at + static_cast<int>(word.Size()));
  // Katakana and kanji lie at or above ァ, hiragana below. back() needs a letter, so no word in the
  // table may be empty, nor a lone ~.
  bool isThing = ToUtf16(word).back() >= firstKatakana;  // unlike "髪切った"
  bool isLinked = HasSign(behind, "^が / ^に / ^から / ^で / ^の / ^も / ^と");
  // In 飲みかけのコーヒーどこ置いたっけ, 7 letters follow コーヒー. That is within the 8 allowed, but over 3 and with
  // none of the deeds, so it isn't meant. In ラーメン食べた only 3 follow, which is enough.
  bool isUsual = !isThing || behind.Size() <= hardlyAny || HasSign(behind, deeds);
  return isUsual && behind.Size() <= (isLinked ? few : some) && (!isThing || at <= static_cast<int>(some));
}

// The longest word found, and how many there are. One that begins with ~ counts only where there is no other.
std::pair<std::size_t, int> WordsFound(const Text& line, const TopicRow& topic, bool isAsked) {
  // Pairs compare by length first: one word of 4 letters, {12, 1}, beats two of 3 letters, {9, 2}.
  // The count decides only between equal lengths.
  std::pair<std::size_t, int> found = {0, 0};
  for (const Text& word : topic.words.Split(" / ")) {
    bool isFaint = word.StartsWith("~");
    Text plain = isFaint ? word.Sub(1) : word;
    if (!Has(line, plain) || !(isAsked || IsMeant(line, plain))) continue;
    found = {std::max(found.first, isFaint ? faint : word.Size()), found.second + 1};
  }
  return found;
}

Ref<TopicRow> TopicIn(const Text& line, bool isAsked, const std::set<Text>& said, std::size_t least) {
  Ref<TopicRow> best;
  std::pair<std::size_t, int> most = {0, 0};
  for (const Ref<TopicRow>& topic : topics.GetAll()) {
    auto found = WordsFound(line, *topic, isAsked);
    bool isSaid = said.contains(isAsked ? topic->asked : topic->polite);
    // On a tie the earlier row stays, and a topic without any word, {0, 0}, never gets past the
    // first test. A topic already said makes way for the next best.
    if (found <= most || found.first < least || isSaid) continue;
    most = found;
    best = topic;
  }
  return best;
}

// "ラーメン食べる？", but not "ラーメンって誰が考えたの？": who asks what he likes or does.
bool IsOfHabits(const Text& question) {
  constexpr const char* others =
      "どこ / いつ / 何時 / なんじ / なんで / どうして / なぜ / どうやって / どうすれば / どうしたら / 誰 / "
      "だれ / いくら / いくつ / どのくらい / どれくらい / 何回 / 何人 / 何分 / 何日 / 何に使 / 何がいい / "
      "何がおすすめ / 使い道 / たらいい / ばいい / どうですか$ / どう$ / たことある / 本当$ / ほんと$";
  constexpr const char* habits =
      "は$ / も$ / 派 / する$ / するの$ / しますか$ / します$ / なさいま / されますか$ / する人$ / "
      "したりする$ / した$ / "
      "しました$ / しましたか$ / やる$ / やるの$ / やります$ / やりますか$ / やった$ / やりましたか$ / てる$ "
      "/ "
      "てるの$ / てるん$ / てます$ / てますか$ / てるんですか$ / 飲む / 飲みま / 食べ / 食う / 見る / 見ます "
      "/ "
      "見た$ / 見ました / 読む / 読みま / 読んだ / 聴く / 聞く / 行く$ / 行くの$ / 行きます / 行った$ / 作る "
      "/ "
      "作りま / 歌う / 着る / 乗れる / 乗る / 弾ける / 得意 / 苦手 / 平気 / 大丈夫 / 強い$ / 弱い$ / ある$ / "
      "ありますか$ / いる$ / います$ / いますか$";
  // These go first, since a question can have both kinds of signs: 誰がラーメン食べた has 食べ, but asks who.
  if (HasSign(question, others)) return false;
  return HasSign(question, "あなた / 好き / すき") ||
         (!HasSign(question, "って") && HasSign(question, habits));
}

}  // namespace

bool NamesTopic(const Text& line) {
  // Passing true skips IsMeant, and faint lets ~ words count, so a mere mention is enough, however
  // much stands around it.
  return TopicIn(line, true, {}, faint) != nullptr;
}

std::optional<Reply> SpeakOfTopic(const Text& line, bool isAsked, const std::set<Text>& said) {
  if (isAsked && !IsOfHabits(line)) return std::nullopt;
  auto clauses = ClausesOf(line);
  // The last clause is tried alone first, and there a ~ word isn't enough. The whole line comes
  // next, but for something told in several clauses only if the last has at most 21 bytes:
  // ラーメン食べた、うまかった ends in 15, so ラーメン is still found.
  Ref<TopicRow> topic = clauses.Count() ? TopicIn(clauses.Last(), isAsked, said, faint + 1) : nullptr;
  constexpr std::size_t few = 7 * 3;  // letters: who goes on at length has come to something else
  bool isWhole = isAsked || clauses.Count() < 2 || clauses.Last().Size() <= few;
  if (!topic && isWhole) topic = TopicIn(line, isAsked, said, faint);
  if (!topic) return std::nullopt;
  if (!isAsked) return Say(topic->polite, topic->plain);
  return Reply{About::Life, topic->asked, Reply::Usual, topic->askedPlain};
}

Text ThingAskedOf(const Text& question) {
  // Looked for inside the thing, so 何 also rules out 何時.
  constexpr const char* vague[] = {"今日", "昨日", "明日", "今夜", "最近", "今度", "普段",
                                   "毎日", "一番", "最初", "最後", "自分", "時間", "今年",
                                   "去年", "来年", "本当", "名前", "何"};
  auto isOfNames = [](char16_t letter) {  // kanji and katakana
    return (letter >= 0x4E00 && letter <= 0x9FFF) || (letter >= 0x30A1 && letter <= 0x30FC);
  };
  std::u16string line = ToUtf16(question);
  for (std::size_t from = 0; from < line.size(); ++from) {
    if (line[from] == u'ー') continue;  // "えー大人は"
    std::size_t end = from;
    while (end < line.size() && isOfNames(line[end])) ++end;
    Text thing = FromUtf16(line.substr(from, end - from));
    std::u16string_view after = std::u16string_view(line).substr(end);
    bool isNamed = after.starts_with(u"は") || after.starts_with(u"って、") ||
                   after.starts_with(u"っていう") || after.starts_with(u"ってど") ||
                   after.starts_with(u"って何");
    bool isVague = std::ranges::any_of(vague, [&](auto word) { return thing.Contains(word); });
    // A single letter is too little: 富士山は gives 富士山, but 犬は gives nothing.
    if (end > from + 1 && isNamed && !isVague) return thing;
    // The loop then steps over the letter that ended the run, which can't begin a name itself.
    from = end;
  }
  return "";
}

std::optional<Reply> TellOfOneself(const Text& question) {
  for (const Text& asked : {WithoutSome(question), question}) {  // "何かスポーツしてた？" doesn't ask what
    auto clauses = ClausesOf(asked);
    // Clauses end at commas, so the whole question is added without its mark for signs that reach
    // across one.
    clauses.Add(asked.Replace("？", "").Replace("?", ""));  // "雪、まだ降ってる？"
    for (const Ref<LifeRow>& row : life.GetAll()) {
      if (HasSignIn(clauses, row->asked)) return Reply{About::Life, row->polite, Reply::Usual, row->plain};
    }
  }
  return std::nullopt;
}

std::optional<Reply> RemarkAfter(const Text& said) {
  // Only the end is compared, so other words may stand before the answer. This comes before the
  // test for ？, so a topic's answer that is itself a question gets the topic's own remark.
  for (const Ref<TopicRow>& topic : topics.GetAll()) {
    if (said.EndsWith(topic->polite) || said.EndsWith(topic->plain))
      return Say(topic->then, topic->thenPlain);
  }
  if (!said.EndsWith("？")) return std::nullopt;
  for (const Ref<RemarkRow>& row : remarks.GetAll()) {
    if (said.Contains(row->question)) return Say(row->polite, row->plain);
  }
  return std::nullopt;
}
