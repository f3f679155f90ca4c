/*
 * Weighs what a line is about by adding up the learnt hints of its parts, then lets its sentences,
 * clauses and signs correct the result. Weigh makes one set of chances and cuts it at Grief and at
 * Answer into grave, sad and light, so the order of the enum counts. HearAll weighs the whole line
 * first, then its pieces, and Hear looks last for a step that would end a life. All share one
 * table, read at the first use.
 */
#include "clientdll/social/chat/Hearing.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>
#include <string_view>

#include "clientdll/Tables.h"
#include "clientdll/social/chat/Learnt.h"
#include "clientdll/social/chat/Signs.h"
#include "engine/base/List.h"

namespace {

using Chances = std::array<double, aboutsHeard>;

const Learnt& Examples() {
  static const Learnt learnt(ReadShipped("heard.bin"));
  return learnt;
}
bool IsExample(const Text& line) {
  return !Examples().Of(WholeOf(line)).empty();
}

// As if the line had so many more parts that say nothing: a short one is soon mistaken.
Chances ChancesOf(const Text& line, int silent = 0) {
  const Learnt& learnt = Examples();
  Chances chances = {};
  // An example is certain: its own topic gets 1 and the others 0, whatever silent is.
  if (auto example = learnt.Of(WholeOf(line)); !example.empty()) {
    chances[example[0].about] = 1;
    return chances;
  }
  auto parts = PartsOf(line);
  // Dampens the sum, which else would grow with the length: 16 parts count a quarter each. PartsOf
  // gives at least ofAll, so this never divides by zero.
  double some = 1 / std::sqrt(parts.size() + silent);
  for (std::uint32_t part : parts) {
    for (Hint hint : learnt.Of(part)) chances[hint.about] += hint.weight * (part == ofAll ? 1 : some);
  }
  double all = 0;
  // A sum of 10 steps becomes e², about 7.4, against 1 for a topic without hints; the chances then
  // add up to 1.
  for (double& chance : chances) all += chance = std::exp(chance * hintStep);
  for (double& chance : chances) chance /= all;
  return chances;
}

// The likeliest from one on and before another, and the chance that it is any of them.
Heard::Guess GuessAmong(const Chances& chances, int from, int end) {
  auto first = chances.begin() + from, last = chances.begin() + end;
  return {About(std::max_element(first, last) - chances.begin()), std::accumulate(first, last, 0.0)};
}

Heard Weigh(const Text& line) {
  constexpr int sad = ToInt(About::Grief), light = ToInt(About::Answer), asked = ToInt(About::Unsure);
  Chances chances = ChancesOf(line);
  Heard heard = {GuessAmong(chances, 0, sad), GuessAmong(chances, sad, light),
                 GuessAmong(chances, light, aboutsHeard),
                 GuessAmong(chances, asked, ToInt(About::Beg)).chance};
  // If all that is grave has 0.6, the likeliest needs more than 0.2 to be named.
  bool isClear = chances[ToInt(heard.grave.about)] > heard.grave.chance / 3;
  if (!isClear) heard.grave.about = About::Urgent;  // the wrong help could harm
  // From here on a share of what is light: 0.4 out of 0.5 becomes 0.8. A hard example leaves
  // nothing light, and both stay 0.
  if (double all = heard.light.chance; all > 0) {
    heard.light.chance = chances[ToInt(heard.light.about)] / all;
    heard.asked /= all;
  }
  auto sum = [&](std::initializer_list<About> abouts) {
    return std::accumulate(abouts.begin(), abouts.end(), 0.0,
                           [&](double sum, About about) { return sum + chances[ToInt(about)]; });
  };
  heard.good = sum({About::Feast, About::Glad, About::Joy, About::Relief});
  heard.pity = sum({About::Comfort, About::Dull, About::Faulty, About::Lost, About::Trouble});
  constexpr int silent = 25;
  // With 11 parts each hint now counts 1/6 instead of 0.3; the lower of both chances holds, so a
  // few strong parts alone don't sound grave.
  heard.grave.chance = std::min(heard.grave.chance, GuessAmong(ChancesOf(line, silent), 0, sad).chance);
  return heard;
}

bool IsAskedBy(std::string_view mark) {
  return mark == "？" || mark == "?";
}

// What stands between these marks; "あ！" alone tells nothing.
List<Text> PartsBetween(const Text& line, std::initializer_list<const char*> marks) {
  constexpr std::size_t fewLetters = 6;  // of three bytes each
  Text even = line;
  // A question keeps its mark, always the wide one, as HearAll looks for it at the end of a
  // clause. The mark counts as a letter too: "なに？" has nine bytes and stays, "なに！" is left with
  // six and goes.
  for (const char* mark : marks) even = even.Replace(mark, IsAskedBy(mark) ? "？。" : "。");
  return even.Split("。").FindAll([](const Text& part) { return part.Size() > fewLetters; });
}

// Something desperate may stand behind something cheerful, and a danger before a mere headache; of what else
// is said the last clear part counts, as in "そっか、ありがとう".
Heard HearAll(const Text& line) {
  constexpr double plainly = 0.9, clearly = 0.8, likely = 0.3;
  auto care = [](const Heard& heard) { return heard.grave.chance + heard.sad.chance; };
  Heard heard = Weigh(line);
  // Returns at once, so that no milder clause can replace the danger; hint stays 0 then.
  if (auto danger = DangerIn(line)) {
    heard.grave = {*danger, std::max(heard.grave.chance, plainly)};
    return heard;
  }
  bool isOfGame = heard.light.about == About::Besieged && heard.light.chance > clearly;
  if (IsExample(line) || (isOfGame && care(heard) < likely)) return heard;  // "敵に囲まれた！助けて！"
  bool isOfPlay = IsOfPlay(line);  // "助けて！ボスが倒せない"
  for (const Text& sentence : PartsBetween(line, {"！", "？", "!", "?", "\n"})) {
    Heard part = Weigh(sentence);
    bool isHarder = care(part) > std::max(plainly, care(heard));
    if (isOfPlay && part.grave.about == About::Urgent) continue;
    // A sentence takes over everything, so one that is only sad mustn't hide something grave:
    // where the line has 0.5, the sentence needs at least 0.3 itself.
    if (isHarder && part.grave.chance >= std::min(heard.grave.chance, likely)) heard = part;
  }
  auto clauses = PartsBetween(line, {"！", "？", "!", "?", "\n", "、", "ｗ ", "w ", "笑 "});
  // With two clauses, one at 0.9 gives a hint of 0.3.
  double share = clauses.Count() > 1 ? 1. / 3 : 1;  // one of several is soon mistaken
  constexpr double little = 0.25;  // after a death: "一周忌が終わった。もうこっちに用はない"
  bool isMourned = heard.sad.about == About::Grief && heard.sad.chance > clearly;
  for (const Text& clause : clauses) {
    Heard part = Weigh(clause);
    if (!isOfPlay || part.grave.about != About::Urgent) {
      heard.hint = std::max(heard.hint, part.grave.chance * share);
    }
    bool isOfLife = part.grave.about == About::Veiled || part.grave.about == About::Despair;
    // Mourning above 0.8 leaves less than 0.2 to what is grave, too little for the step below,
    // which asks for more than 0.3.
    if (isMourned && isOfLife && part.grave.chance > little) heard.grave = {About::Veiled, clearly};
    bool isPlainer = part.grave.chance > heard.grave.chance && part.grave.about != About::Urgent;
    bool isPlain = part.grave.chance > plainly && heard.grave.chance > likely;
    // Brink takes over even from a higher chance, Urgent never does.
    if (isPlain && (isPlainer || part.grave.about == About::Brink)) heard.grave = part.grave;
    // From 0.5 a clause at 0.6 takes over, and the next must beat 0.6; once past 0.8, whichever
    // later clause is above 0.8 does.
    bool isClear = part.light.chance > std::min(clearly, heard.light.chance);
    bool isAsked = clause.EndsWith("？") && !IsAsked(heard.light.about);  // after "ありがとう。"
    if ((isClear && part.light.about != About::Answer) || isAsked) heard.light = part.light;
  }
  auto sorrow = SorrowIn(line);
  if (sorrow && heard.grave.chance < likely) heard.sad = {*sorrow, std::max(heard.sad.chance, plainly)};
  if (sorrow && heard.light.about == About::Relief) heard.light.about = About::Trouble;  // "大丈夫じゃない"
  return heard;
}

}  // namespace

// Whoever tells what drives him to despair where a step would end his life is kept from that step first:
// "いじめられてる。今、屋上".
Heard Hear(const Text& line) {
  constexpr double likely = 0.4, surely = 0.9;
  constexpr About driving[] = {About::Bullied, About::Unwanted, About::Overworked, About::Debt,
                               About::Jobless, About::Lonely,   About::Despair,    About::Brink};
  Heard heard = HearAll(line);
  auto isDriving = [&](Heard::Guess guess) {
    return guess.chance > likely && std::ranges::count(driving, guess.about);
  };
  bool isDriven = isDriving(heard.grave) || isDriving(heard.sad);
  // Comes after HearAll, so it also holds for lines that returned early there, such as examples.
  if (isDriven && IsAtEdge(line)) heard.grave = {About::Brink, std::max(heard.grave.chance, surely)};
  return heard;
}
