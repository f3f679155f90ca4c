/*
 * Answers lines by their form: by signs looked up in a table, by a result told in figures, or by a
 * choice between two things. AnswerResult reads wins, losses or points and hands a verdict to
 * ByForm, which picks a wording that has not been said yet. Choose has OptionsIn cut two options
 * out of the line and then names one of them, or leaves the matter to BetterOf when both are
 * heroes. Each returns nothing when the line does not fit, so that the caller can try something
 * else.
 */
#include "clientdll/social/chat/Forms.h"

#include <algorithm>
#include <tuple>

#include "clientdll/Tables.h"
#include "clientdll/social/chat/Learnt.h"
#include "clientdll/social/chat/Signs.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Forms.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Forms.inc"

namespace {

// The wordings in a row's polite and plain columns are split at " / " and paired by position, so
// both need the same number in the same order.
Table<FormRow> forms("forms", {"form", "signs"}, {NamesIn<Form>("form")});

// "うどん" of "ところで、うどん", "技を上げる" of "今日は技を上げる".
Text WithoutOpening(Text option) {
  // Keeps the last filled piece at each mark, so whatever was said before the option falls away.
  for (const char* mark : {"、", "。", "！", "？", "!", "?", " ", "　", "ところで", "そういえば", "なら、"}) {
    if (auto pieces = option.SplitFilled(mark); pieces.Count()) option = pieces.Last();
  }
  // "やっぱり" has to come before "やっぱ", or its "り" would be left on the option.
  for (const char* word : {"あなたなら", "ねえ", "じゃあ", "てか", "あと", "今から", "これから", "今日は",
                           "明日は", "やっぱり", "やっぱ"}) {
    if (option.StartsWith(word) && option != word) option = option.Sub(static_cast<int>(Text(word).Size()));
  }
  for (const char* of : {"は", "って"}) {  // "あなたは玉子焼きは甘い派"
    // The "は" within "ごはん" is no particle, so such an option is left whole.
    int at = option.Contains("ごはん") ? -1 : option.FindLast(of),
        end = at + static_cast<int>(Text(of).Size());
    // Cuts only where more than one three-byte letter follows, so that a particle at the very end
    // doesn't leave next to nothing.
    if (at > 0 && end + 3 < static_cast<int>(option.Size())) option = option.Sub(end);
  }
  return option;
}

Text WithoutEnding(Text option) {
  // Each ending is tried once, in this order, so longer ones precede those they contain. The
  // second "、" catches a mark laid bare on the way: "うどん、で" loses "で", then "、".
  for (const char* word : {"、",     "，",     ",",    "？",   "?",        " ",    "　",   "んですか",
                           "んです", "ですか", "です", "って", "だったら", "なら", "だと", "では",
                           "のうち", "は",     "の",   "で",   "、",       "派",   "か"}) {
    // Sizes are in bytes, three to a kana or kanji; the 2 makes sure that at least one such letter
    // remains.
    bool isEnding = option.EndsWith(word) && option.Size() > Text(word).Size() + 2;
    if (isEnding) option = option.Sub(0, static_cast<int>(option.Size() - Text(word).Size()));
  }
  return option;
}

using Options = std::optional<std::pair<Text, Text>>;

Options Between(const Text& both, const char* mark) {
  constexpr std::size_t most = 14 * 3;  // letters
  // Splits at the last mark, so with several of them the earlier ones stay in the first option.
  int at = both.FindLast(mark);
  if (at <= 0) return std::nullopt;
  Text one = WithoutEnding(WithoutOpening(both.Sub(0, at)));
  Text other = WithoutEnding(WithoutOpening(both.Sub(at + static_cast<int>(Text(mark).Size()))));
  bool areShort = !one.IsEmpty() && !other.IsEmpty() && one.Size() <= most && other.Size() <= most;
  return areShort && one != other && !AsksForMore(one) ? Options({one, other}) : std::nullopt;
}

// "弓のほうがいいの？盾のほうがいいの？"
Options OptionsAsked(const Text& line) {
  constexpr int least = 3;  // bytes: one letter
  Text marked = line.Replace("?", "？");
  auto asked = marked.SplitFilled("？");
  if (asked.Count() != 2 || !marked.EndsWith("？")) return std::nullopt;  // "釣りしてるの？娘が歩いたの"
  Text one = asked[0], other = asked[1];
  // Taken before the common ending is sought, which would be "のこ派" here and leave "たけ" and "き".
  if (one.EndsWith("派") && other.EndsWith("派")) {  // "たけのこ派？きのこ派？" have more in common
    return Options({WithoutEnding(WithoutOpening(one)), WithoutEnding(WithoutOpening(other))});
  }
  constexpr const char* deed = "る$ / つ$ / く$ / す$ / む$ / ぶ$ / う$";
  if (HasSign(one, deed) && HasSign(other, deed) && !AsksForMore(line)) {  // "待つ？行く？"
    return Options({WithoutOpening(one), WithoutOpening(other)});
  }
  // What both questions end in is taken as the shared part: "弓のほうがいいの" and "盾のほうがいいの" leave "弓"
  // and "盾". It is counted in UTF-16 letters, as bytes could split one.
  auto letters = std::pair(ToUtf16(one), ToUtf16(other));
  int same = 0;
  auto& [first, second] = letters;
  while (same < std::ssize(first) && same < std::ssize(second) &&
         first[first.size() - 1 - same] == second[second.size() - 1 - same]) {
    ++same;
  }
  Text ending = FromUtf16(second.substr(second.size() - same));  // "口" of "カレー甘口？辛口？"
  first.resize(first.size() - same);
  second.resize(second.size() - same);
  one = WithoutOpening(FromUtf16(first));
  other = WithoutOpening(FromUtf16(second));
  constexpr char16_t firstKanji = u'一';
  constexpr int few = 2;
  // A short ending belongs to the words themselves and is put back below. "カレー甘口" and "辛口" share
  // "口"; the longer first part "カレー甘" is cut to its last letter, which gives "甘口" and "辛口".
  bool isShort = same <= few &&
                 (second.size() == 1 || !HasSign(ending, "^が / ^の / ^は / ^で / ^か / ^に / ^を / ^な"));
  if (first.size() > second.size() && isShort) one = FromUtf16(first.substr(first.size() - 1));
  // A single kana is no word, so both questions are taken whole.
  if (first.size() == 1 && first[0] < firstKanji) {
    std::tie(one, other) = std::pair(asked[0], asked[1]);  // "オス？メス？"
  } else if (isShort) {
    one = Str(one, ending);
    other = Str(other, ending);
  }
  // With no ending in common these are two separate questions, not a choice.
  bool areNamed = same && std::min(one.Size(), other.Size()) >= least && !AsksForMore(line);
  return areNamed ? Options({one, other}) : std::nullopt;
}

// "うどん", "そば" of "うどんとそば、どっち？", "うどんかそばか" and "うどん？そば？".
Options OptionsIn(const Text& line) {
  if (line.Contains("それとも")) return Between(line, "それとも");
  for (const char* which : {"どっち", "どちら"}) {
    int at = line.Find(which);
    if (at <= 0) continue;
    Text both = WithoutEnding(line.Sub(0, at).Replace("か迷ってる。", "").Replace("か迷ってます。", ""));
    // The first mark that yields two usable options wins, so the order matters.
    for (const char* mark : {"と", "か、", "か", "？", "?"}) {
      if (auto options = Between(both, mark)) return options;
    }
  }
  if (auto options = OptionsAsked(line)) return options;
  bool isListed = line.Contains("か、") && HasSign(line, "か$");
  if (!isListed && !HasSign(line, "迷 / 悩 / どう / 何がいい / 派か / かで$")) return std::nullopt;
  for (const Text& clause : line.Replace("かで", "か。")
                                .Replace("迷", "。")
                                .Replace("悩", "。")
                                .Replace("？", "。")
                                .SplitFilled("。")) {
    // Needs a "か" before the closing one: "うどんかそばか" loses its last "か" and is split at the other.
    // The first such clause decides, even if it gives no options.
    if (clause.EndsWith("か") && clause.Find("か") < static_cast<int>(clause.Size()) - 3)
      return Between(clause.Sub(0, static_cast<int>(clause.Size()) - 3), "か");
  }
  return std::nullopt;
}

// "3" of "今日は3勝した".
std::optional<int> FigureBefore(const Text& line, char16_t mark) {
  std::u16string plain = Plain(line);
  constexpr int ten = 10;
  std::size_t end = plain.find(mark), from = end;
  if (end == plain.npos) return std::nullopt;
  while (from && IsFigure(plain[from - 1])) --from;
  int figure = 0;
  // The cap is applied at every figure, so a long row of them can't overflow.
  for (std::size_t i = from; i < end; ++i) figure = std::min(figure * ten + plain[i] - u'0', 10000);
  return from == end ? std::nullopt : std::optional(figure);
}

// Kanji and katakana.
bool IsOfNames(char16_t letter) {
  constexpr char16_t firstKatakana = u'ァ', firstWide = u'！';
  return letter >= firstKatakana && letter < firstWide;
}

}  // namespace

// Wins and losses go before points. "3勝2敗" leaves 1 and is good, "2敗" alone leaves -2 and is poor,
// and a draw is fair; "75点" is fair.
std::optional<Reply> AnswerResult(const Text& line, const std::set<Text>& said) {
  constexpr int good = 80, fair = 60;  // of a hundred points
  auto won = FigureBefore(line, u'勝'), lost = FigureBefore(line, u'敗'), points = FigureBefore(line, u'点');
  // Wins still lacking, or told with regret, count as poor however many they are.
  if (won && HasSign(line, "^あと / のに$ / だったのに")) return ByForm(Form::Poor, line, said);
  if (won || lost) {
    int more = won.value_or(0) - lost.value_or(0);
    return ByForm(more > 0 ? Form::Good : more ? Form::Poor : Form::Fair, line, said);
  }
  if (!points) return std::nullopt;
  return ByForm(*points >= good ? Form::Good : *points >= fair ? Form::Fair : Form::Poor, line, said);
}

std::optional<Reply> ByForm(Form form, const Text& line, const std::set<Text>& said) {
  auto clauses = ClausesOf(line);
  if (!clauses.Count()) return std::nullopt;
  if (form == Form::Baffled && clauses.Count() > 1) return std::nullopt;
  Text last = clauses.Last();
  // Depends on the order of the enumerators: every form from Judged on looks at the end of the
  // line and not at earlier clauses. A form added to Form has to go on the right side of it.
  if (form >= Form::Judged) clauses = {last};
  if (form >= Form::Judged || form == Form::Addressed) clauses.Add(LastSentenceOf(line));
  clauses.Add(InPlainSpeech(last));
  for (const Ref<FormRow>& row : forms.GetAll()) {
    if (row->form != form || !HasSignIn(clauses, row->signs)) continue;
    auto polite = row->polite.Split(" / "), plain = row->plain.Split(" / ");
    // Compares polite wordings, so the set has to hold those even where the plain one was shown.
    // When all of a row's have been said, the search goes on to later matching rows.
    int next = polite.FindIndex([&](const Text& answer) { return !said.contains(answer); });
    if (next >= 0) return Reply{About::Script, polite[next], Reply::Usual, plain[next]};
  }
  return std::nullopt;
}

std::optional<Reply> Choose(const Text& line) {
  auto options = OptionsIn(line);
  if (!options) return std::nullopt;
  auto [one, other] = *options;
  Text hero = HeroIn(one), rival = HeroIn(other);
  if (!hero.IsEmpty() && !rival.IsEmpty()) return Reply{About::Better, BetterOf(hero, rival)};
  // Taking the smaller text makes the answer the same when he asks again with the two swapped.
  Text taken = InPlainSpeech(std::min(one, other));  // whichever is named first
  constexpr std::size_t most = 10 * 3;               // letters
  bool isTorn = taken.Size() > most ||               // out of a sentence that was no choice
                HasSign(taken,
                        "です / ます / けど / から$ / ので / とか / って / んだ$ / た$ / ^の / ^を / ^が / "
                        "^に / ^で / ^と");
  if (isTorn) return std::nullopt;
  constexpr std::u16string_view ofVerbs = u"るすくむぶぐ",
                                behindNames = u"うつい";  // "拾う", unlike "ぶどう"
  std::u16string letters = ToUtf16(taken);
  // Looks at the letter before the last: "拾う" has a kanji there and gives "拾うほう", while "ぶどう" has
  // a kana and gives "ぶどうのほう".
  bool isNamed = letters.size() > 1 && IsOfNames(letters[letters.size() - 2]);
  bool isDeed = ofVerbs.find(letters.back()) != ofVerbs.npos || taken.EndsWith("しい") ||
                (isNamed && behindNames.find(letters.back()) != behindNames.npos);
  return Reply{About::Chosen, Str(taken, isDeed ? "ほう" : "のほう")};
}

std::optional<Reply> AgreeThat(const Text& line) {
  constexpr const char* ofHim[] = {"た",   "痛",     "辛", "つら",  "欲し",
                                   "寂し", "さみし", "眠", "しんど"};  // he may mean himself
  constexpr const char* ofKana[] = {"ひど",   "すご", "やば", "きつ",    "かわい",
                                    "おいし", "うま", "むず", "おもしろ"};
  Text asked = ClausesOf(line).Count() ? ClausesOf(line).Last() : Text("");
  Text before = asked.Sub(0, std::max(asked.FindLast("くない"), 0));
  auto isEnd = [&](auto stem) { return before.EndsWith(stem); };
  // Refuses before any stem is sought: "食べたくない" leaves "食べた", which speaks of his own wish and not
  // of something to agree with.
  if (std::ranges::any_of(ofHim, isEnd)) return std::nullopt;
  auto known = std::ranges::find_if(ofKana, isEnd);
  std::u16string letters = ToUtf16(before);
  std::size_t end = letters.size() - before.EndsWith("し"), from = end;  // "楽し" of "楽しくない？"
  while (from && IsOfNames(letters[from - 1])) --from;
  // Kana stems have to be listed, as nothing shows where they begin; others need a kanji or
  // katakana right before the ending.
  if (known == std::end(ofKana) && from == end) return std::nullopt;
  Text stem = known != std::end(ofKana) ? Text(*known) : FromUtf16(letters.substr(from));
  return Reply{About::Script, Str(stem, "いですよね。"), Reply::Usual, Str(stem, "いよな")};
}
