#include "clientdll/social/chat/Echo.h"

#include <algorithm>

#include "clientdll/social/chat/Signs.h"

namespace {

// Kanji and katakana.
bool IsOfNames(char16_t letter) {
  constexpr char16_t firstKatakana = u'ァ', firstWide = u'！';
  return letter >= firstKatakana && letter < firstWide;
}

// "6月" of "食べられるのは6月です".
Text NamedAtEnd(const Text& clause) {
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
  return length < least || length > most ? Text("") : FromUtf16(before.substr(from));
}

// "30軒" of "家を30軒は建てた".
Text CountedIn(const Text& clause) {
  std::u16string letters = ToUtf16(clause);
  auto first = std::ranges::find_if(letters, IsFigure);
  auto unit = std::find_if_not(first, letters.end(), IsFigure);
  auto end = std::find_if_not(unit, letters.end(), IsOfNames);
  constexpr std::ptrdiff_t most = 2;                                      // letters of what is counted
  constexpr std::u16string_view numbers = u"一二三四五六七八九十百千万";  // "星4一人も" counts nobody
  bool isUnit = unit != end && end - unit <= most && numbers.find(*unit) == numbers.npos;
  return !isUnit ? Text("") : FromUtf16(std::u16string(first, end));
}

Text WithoutEnds(Text clause, std::initializer_list<const char*> ends) {
  for (const char* end : ends) {
    if (clause.EndsWith(end)) clause = clause.Sub(0, static_cast<int>(clause.Size() - Text(end).Size()));
  }
  return clause;
}

// "触った" of "触りました", "喋れる" of "喋れます".
Text InPlainSpeech(const Text& verb) {
  constexpr std::pair<const char*, const char*> forms[] = {
      {"てみました", "てみた"}, {"てました", "てた"},     {"でました", "でた"},     {"行きました", "行った"},
      {"起きました", "起きた"}, {"飽きました", "飽きた"}, {"できました", "できた"}, {"すぎました", "すぎた"},
      {"過ぎました", "過ぎた"}, {"落ちました", "落ちた"}, {"降りました", "降りた"}, {"借りました", "借りた"},
      {"足りました", "足りた"}, {"きました", "いた"},     {"ぎました", "いだ"},     {"しました", "した"},
      {"いました", "った"},     {"ちました", "った"},     {"りました", "った"},     {"にました", "んだ"},
      {"びました", "んだ"},     {"みました", "んだ"},     {"ました", "た"},         {"てます", "てる"},
      {"ています", "てる"},     {"きます", "く"},         {"ぎます", "ぐ"},         {"します", "する"},
      {"います", "う"},         {"ちます", "つ"},         {"ります", "る"},         {"びます", "ぶ"},
      {"みます", "む"},         {"ます", "る"},           {"いです", "い"},         {"たです", "た"}};
  constexpr std::u16string_view ofLetting = u"流話出消押返貸直探渡落指刺差残写移回隠起倒壊試乾冷干";
  constexpr std::size_t polite = 3;  // letters of します
  std::u16string letters = ToUtf16(verb);
  bool isLetting = verb.EndsWith("します") && letters.size() > polite &&
                   ofLetting.find(letters[letters.size() - polite - 1]) != ofLetting.npos;
  if (isLetting) return Str(FromUtf16(letters.substr(0, letters.size() - polite)), "す");  // "流す"
  auto form = std::ranges::find_if(forms, [&](auto& one) { return verb.EndsWith(one.first); });
  if (form == std::end(forms)) return verb;
  return Str(verb.Sub(0, static_cast<int>(verb.Size() - Text(form->first).Size())), form->second);
}

// "建てた" of "家を建てましたよ".
Text DoneIn(const Text& clause) {
  constexpr std::size_t least = 4, most = 8;  // letters
  if (HasSign(clause, "いな$ / いなあ$ / いね$ / いよね$ / いですね$ / いのう$"))
    return "";  // wants to be agreed with
  Text told = WithoutEnds(clause, {"けどね", "けどな", "けど", "なあ", "のう", "よね", "わい", "よ", "ね",
                                   "な", "わ", "ぞ", "の", "んです", "んだ", "んじゃ"});
  std::u16string letters = ToUtf16(InPlainSpeech(told));
  std::size_t from = letters.size();
  while (from && !IsOfNames(letters[from - 1])) --from;
  while (from && IsOfNames(letters[from - 1])) --from;
  constexpr std::u16string_view links = u"きしちみりぎびえけせてべめれげ";  // "落ち着く", "食べ終わる"
  if (from > 1 && links.find(letters[from - 1]) != links.npos && IsOfNames(letters[from - 2])) from -= 2;
  std::size_t length = letters.size() - from;
  Text done = FromUtf16(letters.substr(from));
  bool isWhole = length >= least && length <= most && IsOfNames(letters[from]) &&
                 HasSign(done, "た$ / んだ$ / いだ$ / てる$ / ない$ / る$ / く$ / う$ / む$ / い$");
  return isWhole && !HasSign(
                        done,
                        "^目が / よる$ / よった$ / とる$ / とった$ / ちょる$ / らった$ / てら$ / ^思 / ^言 / "
                        "^人だ / ^見で / ^事だ / ^物だ / ^時だ / ^方だ / たい$ / みたい$ / "
                        "らしい$ / がある$ / がない$ / ください$")
             ? done
             : Text("");
}

}  // namespace

std::optional<Reply> TakeUp(const Text& line) {
  Text told = ClausesOf(line).Count() ? ClausesOf(line).Last() : Text("");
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

std::optional<Reply> AgreeThat(const Text& line) {
  constexpr const char* ofHim[] = {"た",   "痛",     "辛", "つら",  "欲し",
                                   "寂し", "さみし", "眠", "しんど"};  // he may mean himself
  constexpr const char* ofKana[] = {"ひど",   "すご", "やば", "きつ",    "かわい",
                                    "おいし", "うま", "むず", "おもしろ"};
  Text asked = ClausesOf(line).Count() ? ClausesOf(line).Last() : Text("");
  Text before = asked.Sub(0, std::max(asked.FindLast("くない"), 0));
  auto isEnd = [&](auto stem) { return before.EndsWith(stem); };
  if (std::ranges::any_of(ofHim, isEnd)) return std::nullopt;
  auto known = std::ranges::find_if(ofKana, isEnd);
  std::u16string letters = ToUtf16(before);
  std::size_t end = letters.size() - before.EndsWith("し"), from = end;  // "楽し" of "楽しくない？"
  while (from && IsOfNames(letters[from - 1])) --from;
  if (known == std::end(ofKana) && from == end) return std::nullopt;
  Text stem = known != std::end(ofKana) ? Text(*known) : FromUtf16(letters.substr(from));
  return Reply{About::Script, Str(stem, "いですよね。"), Reply::Usual, Str(stem, "いよな")};
}

std::optional<Reply> Affirm(const Text& question) {
  Text asked = ClausesOf(question).Count() ? ClausesOf(question).Last() : Text("");
  int end = asked.FindLast("ますか");
  std::u16string before = ToUtf16(asked.Sub(0, std::max(end, 0)));
  std::size_t from = before.size();
  while (from && !IsOfNames(before[from - 1])) --from;
  while (from && IsOfNames(before[from - 1])) --from;
  constexpr std::size_t most = 7;  // letters
  bool isVerb = from < before.size() && IsOfNames(before[from]) && before.size() - from <= most;
  if (end <= 0 || !isVerb) return std::nullopt;
  Text verb = Str(FromUtf16(before.substr(from)), "ます");
  return Reply{About::Script, Str("はい、", verb, "よ。"), Reply::Usual, Str("ああ、", verb, "よ")};
}
