#include "clientdll/social/chat/Signs.h"

#include <cmath>

#include "clientdll/Tables.h"
#include "clientdll/social/chat/Learnt.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/chat/Signs.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/chat/Signs.inc"

namespace {

Table<SignRow> signs("signs", {"about", "signs"}, {NamesIn<About>("about")});

bool Has(std::u16string_view clause, const Text& sign) {
  std::size_t from = 0;
  for (const Text& piece : sign.Split("*")) {
    std::u16string plain = Plain(piece);
    std::u16string_view meant = std::u16string_view(plain).substr(1, plain.size() - 2);  // its own ends only
    from = clause.find(meant, from);
    if (from == clause.npos) return false;
    from += meant.size();
  }
  return true;
}

bool IsYesOrNo(About about) {
  return about == About::Did || about == About::Habit || about == About::Able;
}
bool AsksForMore(const Text& clause) {
  return HasSign(clause, "何 / なに / なん / 誰 / だれ / どこ / いつ / どう / どっち / どれ / どの / どんな / いくつ / いくら");
}

}  // namespace

bool HasSign(const Text& clause, const Text& signs) {
  std::u16string plain = Plain(clause);
  return signs.Split(" / ").FindIndex([&](const Text& sign) { return Has(plain, sign); }) >= 0;
}

List<Text> ClausesOf(const Text& line) {
  Text even = line;
  for (const char* mark : {"！", "？", "!", "?", "\n", "、", "ｗ", "w", "笑", "♪", "…", "・・", " ", "　"}) {
    even = even.Replace(mark, "。");
  }
  return even.SplitFilled("。");
}

bool HasSignIn(const List<Text>& clauses, const Text& signs) {
  return clauses.FindIndex([&](const Text& clause) { return HasSign(clause, signs); }) >= 0;
}

bool IsQuestion(const Text& line) {
  return line.Contains("?") || line.Contains("？");
}
bool IsAskedIn(const Heard& heard, const Text& line) {
  constexpr const char* told = "です$ / ます$ / ました$ / よ$ / だ$ / わ$ / けど$ / から$ / もん$ / な$ / ね$ / った$";
  constexpr double likely = 0.6;
  constexpr const char* polite = "ですか$ / ますか$ / でしょうか$ / ませんか$ / ことあるでしょ$ / でしたっけ$ / だっけ$";
  auto clauses = ClausesOf(line);
  return IsQuestion(line) || HasSignIn(clauses, polite) || (heard.asked > likely && clauses.Count() && !HasSign(clauses.Last(), told));
}

// The last clause counts, and a farewell anywhere.
std::optional<Reply> ActIn(const Text& line, const Heard& heard) {
  auto clauses = ClausesOf(line);
  if (!clauses.Count()) return std::nullopt;
  bool isAsked = IsAskedIn(heard, line);
  for (const Ref<SignRow>& row : signs.GetAll()) {
    bool isLeaving = row->about == About::Farewell || row->about == About::Leaving;
    bool isThere = HasSign(clauses.Last(), row->signs) || (isLeaving && HasSignIn(clauses, row->signs));
    bool isSurer = !IsGeneral(heard.light.about) && std::round(heard.light.chance * 100) > row->sure;
    if (!isThere || isSurer || (IsAsked(row->about) && !isAsked)) continue;
    if (IsYesOrNo(row->about) && AsksForMore(clauses.Last())) continue;
    return Reply{row->about, row->polite, Reply::Usual, row->plain};
  }
  return std::nullopt;
}

std::optional<Reply> GreetingIn(const Text& line) {
  auto clauses = ClausesOf(line);
  if (clauses.Count() < 2) return std::nullopt;
  for (const Ref<SignRow>& row : signs.GetAll()) {
    bool isGreeting = row->about == About::Greeting || row->about == About::Home;
    if (!isGreeting || !HasSign(clauses[0], row->signs)) continue;
    return Reply{row->about, row->polite, Reply::Usual, row->plain};
  }
  return std::nullopt;
}
