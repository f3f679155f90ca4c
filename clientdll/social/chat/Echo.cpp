/*
 * Makes an answer out of the player's own last clause. TakeUp looks there first for a name before
 * a closing "です", then for a counted figure, then for a deed, and builds a polite and a plain
 * wording around the first it finds. AskBack turns that into a question, or falls back on fixed
 * phrases when the line is a question itself or yields nothing. AgreeThat works apart from this:
 * it takes the stem before "くない" and agrees with it. Nothing is kept between calls, so a result
 * depends on the arguments alone.
 */
#include "clientdll/social/chat/Echo.h"

#include <algorithm>

#include "clientdll/social/chat/Signs.h"

namespace {

// Kanji and katakana.
bool IsOfNames(char16_t letter) {
  // Hiragana lies below this range and full-width figures above it, so a run of such letters stops
  // at particles and verb endings; the drawn "ー" lies within.
  constexpr char16_t firstKatakana = u'ァ', firstWide = u'！';
  return letter >= firstKatakana && letter < firstWide;
}

// "6月" of "食べられるのは6月です".
Text NamedAtEnd(const Text& clause) {
  // The first match is cut off, so a longer ending has to stand before the shorter one it
  // contains: with "です" ahead of "なんです", "なん" would stay behind and hide the name.
  constexpr const char* ends[] = {"なんですよ", "なんです", "なんだよね", "なんだよ", "なんだ", "なんじゃ",
                                  "ですよ",     "ですね",   "です",       "だよ",     "だね",   "だな",
                                  "だ",         "じゃよ",   "じゃ",       "や"};
  constexpr std::size_t least = 2, most = 7;  // letters
  auto end = std::ranges::find_if(ends, [&](auto end) { return clause.EndsWith(end); });
  if (end == std::end(ends)) return "";
  std::u16string before = ToUtf16(clause.Sub(0, static_cast<int>(clause.Size() - Text(*end).Size())));
  std::size_t from = before.size();
  while (from && (IsOfNames(before[from - 1]) || IsFigure(before[from - 1]))) --from;
  std::size_t length = before.size() - from;
  // A clause whose name ends in hiragana gives length 0 and so no name; "6月" gives 2 and just
  // passes.
  return length < least || length > most ? Text("") : FromUtf16(before.substr(from));
}

// "30軒" of "家を30軒は建てた".
Text CountedIn(const Text& clause) {
  std::u16string letters = ToUtf16(clause);
  auto first = std::ranges::find_if(letters, IsFigure);
  auto unit = std::find_if_not(first, letters.end(), IsFigure);
  auto end = std::find_if_not(unit, letters.end(), IsOfNames);
  Text behind = FromUtf16(std::u16string(end, letters.end()));
  bool isDeed = HasSign(behind, "^った / ^んだ / ^べた / ^がった");  // "500位入った", "50上がった"
  // The run of kanji behind the figure may have swallowed the verb's first letter. In "500位入った" it
  // is "位入" with "った" behind it, so one letter is given back and "500位" remains; in "50上がった"
  // nothing remains and no unit is found.
  if (isDeed && end != unit) --end;
  constexpr std::ptrdiff_t most = 2;                                      // letters of what is counted
  constexpr std::u16string_view numbers = u"一二三四五六七八九十百千万";  // "星4一人も" counts nobody
  constexpr std::ptrdiff_t few = 6;  // letters behind it: who tells more counts only in passing
  bool isUnit =
      unit != end && end - unit <= most && numbers.find(*unit) == numbers.npos && letters.end() - end <= few;
  return !isUnit ? Text("") : FromUtf16(std::u16string(first, end));
}

// Goes through the endings once, in the order given, each cut working on what the last one left.
// That is why "よ" stands before "んです" in the list of DoneIn: "んですよ" comes off in two steps.
Text WithoutEnds(Text clause, std::initializer_list<const char*> ends) {
  for (const char* end : ends) {
    if (clause.EndsWith(end)) clause = clause.Sub(0, static_cast<int>(clause.Size() - Text(end).Size()));
  }
  return clause;
}

// "建てた" of "家を建てましたよ".
Text DoneIn(const Text& clause) {
  constexpr std::size_t least = 4, most = 8;  // letters
  if (HasSign(clause, "いな$ / いなあ$ / いね$ / いよね$ / いですね$ / いのう$"))
    return "";  // wants to be agreed with
  Text told = WithoutEnds(clause, {"けどね", "けどな", "けど", "なあ", "のう", "よね", "わい", "よ", "ね",
                                   "な", "わ", "ぞ", "の", "んです", "んだ", "んじゃ"});
  std::u16string letters = ToUtf16(InPlainSpeech(told));
  // Walks back over the hiragana ending, then over the kanji, katakana or figures before it, to
  // where the word starts.
  std::size_t from = letters.size();
  while (from && !IsOfNames(letters[from - 1])) --from;
  while (from && (IsOfNames(letters[from - 1]) || IsFigure(letters[from - 1]))) --from;
  constexpr std::u16string_view links = u"きしちみりぎびえけせてべめれげ";  // "落ち着く", "食べ終わる"
  // A compound verb has a second stem before the link: from "着く" this steps back over "ち" to "落",
  // giving "落ち着く". One letter of the first stem is taken.
  if (from > 1 && links.find(letters[from - 1]) != links.npos && IsOfNames(letters[from - 2])) from -= 2;
  std::size_t length = letters.size() - from;
  Text done = FromUtf16(letters.substr(from));
  constexpr char16_t firstKatakana = u'ァ', drawn = u'ー';
  bool isTorn = from > 1 && letters[from - 1] == u'の' && IsOfNames(letters[from - 2]);  // "世の中"
  // The length is tested first, which keeps the indexing below within the letters. A start in
  // hiragana, a figure or "ー" means that the word was cut out of a longer one.
  bool isWhole = !isTorn && length >= least && length <= most && IsOfNames(letters[from]) &&
                 letters[from] != drawn && letters.back() < firstKatakana &&
                 HasSign(done, "た$ / んだ$ / いだ$ / てる$ / ない$ / る$ / く$ / う$ / む$ / い$");
  return isWhole &&
                 !HasSign(
                     done,
                     "^目が / ^役だ / ^前だ / ^形だ / ^係 / ^時間だ / ^気がする / しょう$ / よう$ / とう$ / "
                     "そう$ / よる$ / よった$ / とる$ / とった$ / ちょる$ / らった$ / てら$ / ^思 / ^言 / "
                     "^人だ / ^見で / ^事だ / ^物だ / ^時だ / ^方だ / たい$ / みたい$ / "
                     "らしい$ / がある$ / がない$ / ください$")
             ? done
             : Text("");
}

// "6月なんですね。" to "食べられるのは6月です", "30軒ですか。" to "家を30軒は建てた", "触ったんですね。" to
// "勝手に触りました".
std::optional<Reply> TakeUp(const Text& line) {
  Text told = ClausesOf(line).Count() ? ClausesOf(line).Last() : Text("");
  // Names go before counts, since "6月です" would pass as a count too and get the other wording.
  if (Text named = NamedAtEnd(told); !named.IsEmpty()) {
    return Reply{About::Script, Str(named, "なんですね。"), Reply::Usual, Str(named, "なのか")};
  }
  if (Text counted = CountedIn(told); !counted.IsEmpty()) {
    return Reply{About::Script, Str(counted, "ですか。"), Reply::Usual, Str(counted, "か")};
  }
  Text done = DoneIn(told);
  if (done.IsEmpty()) return std::nullopt;
  return Reply{About::Script, Str(done, "んですね。"), Reply::Usual, Str(done, "んだな")};
}

}  // namespace

Reply AskBack(const Reply& reply, const Text& line) {
  // What the reply is about and its weight stay as they were; both wordings are replaced in every
  // branch, so that they keep matching.
  Reply asked = reply;
  if (IsQuestion(line)) {
    asked.thing = "どうしてですか？";
    asked.plain = "どうしてだ？";
  } else if (auto taken = TakeUp(line)) {
    // Relies on the exact endings that TakeUp writes: "6月なんですね。" becomes "6月なんですか？", and "30軒ですか。"
    // becomes "30軒ですか？". Change them together.
    asked.thing = taken->thing.Replace("ね。", "か？").Replace("ですか。", "ですか？");
    asked.plain = taken->plain.Replace("んだな", "のか");
    if (!asked.plain.EndsWith("？")) asked.plain = Str(asked.plain, "？");
  } else {
    asked.thing = "はい、聞いています。";
    asked.plain = "うん、聞いてる。";
  }
  return asked;
}

std::optional<Reply> AgreeThat(const Text& line) {
  constexpr const char* ofHim[] = {"た",   "痛",     "辛", "つら",  "欲し",
                                   "寂し", "さみし", "眠", "しんど"};  // he may mean himself
  constexpr const char* ofKana[] = {"ひど",   "すご", "やば", "きつ",    "かわい",
                                    "おいし", "うま", "むず", "おもしろ"};
  Text asked = ClausesOf(line).Count() ? ClausesOf(line).Last() : Text("");
  // Without "くない" this leaves an empty text, which has no stem and ends in no answer below.
  Text before = asked.Sub(0, std::max(asked.FindLast("くない"), 0));
  auto isEnd = [&](auto stem) { return before.EndsWith(stem); };
  if (std::ranges::any_of(ofHim, isEnd)) return std::nullopt;
  auto known = std::ranges::find_if(ofKana, isEnd);
  std::u16string letters = ToUtf16(before);
  // A closing "し" is stepped over to reach the kanji but stays in the stem: "楽し" gives "楽しいですよね。".
  std::size_t end = letters.size() - before.EndsWith("し"), from = end;  // "楽し" of "楽しくない？"
  while (from && IsOfNames(letters[from - 1])) --from;
  if (known == std::end(ofKana) && from == end) return std::nullopt;
  Text stem = known != std::end(ofKana) ? Text(*known) : FromUtf16(letters.substr(from));
  return Reply{About::Script, Str(stem, "いですよね。"), Reply::Usual, Str(stem, "いよな")};
}
