/*
 * Turns spans, dates and numbers into short texts, and holds small sums and name checks for the
 * screens. The wording comes from rows of the language table, so the functions here choose the row
 * and the numbers that fill it. Span and Amount decide how exact a text is; TimeLeft and
 * PropertyValue lean on them.
 */
#include "game/ui/pubmethod/Numbers.h"

#include "engine/base/Math.h"
#include "engine/base/Numbers.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"

namespace PubMethod {

// --- Spans of time.

Text Span(std::int64_t seconds) {
  struct Unit {
    int seconds, name;
  };
  constexpr Unit units[] = {{86400, 3585}, {3600, 3586}, {60, 3587}, {1, 3588}};
  seconds = std::max<std::int64_t>(seconds, 0);
  // The last unit stops the search whatever is left, so 0 reads as 0 of the smallest unit.
  const Unit* unit = units;
  while (seconds < unit->seconds && unit->seconds > 1) ++unit;
  Text text = Str(seconds / unit->seconds, Lang(unit->name));
  std::int64_t rest = seconds % unit->seconds;
  // 3605 seconds are one hour with 5 left, less than a minute, so the hour stands alone; 240
  // seconds keep their 0 seconds.
  bool isWhole = unit->seconds > 60 && rest < unit[1].seconds;  // minutes keep theirs, which run
  if (unit->seconds == 1 || isWhole) return text;
  return Str(text, rest / unit[1].seconds, Lang(unit[1].name));
}
Text TimeLeft(std::int64_t seconds) {
  return Lang(3, {Span(seconds)});  // "Ends in {0} (a span of time)"
}

Text GetDeltaTime(double targetTime) {
  struct Step {
    int below, unit, text;
  };
  // The 0 in the last step ends the search: 7300 seconds pass 60 and 3600, stop below 86400 and
  // give 2 of the third unit.
  constexpr Step steps[] = {{60, 1, 3591}, {3600, 60, 3592}, {86400, 3600, 3593}, {0, 86400, 3594}};
  double now = GameClient::getDateSec(), distance = std::abs(now - targetTime);
  const Step* step = steps;
  while (step->below && distance >= step->below) ++step;
  return Str(TruncateToInt(distance / step->unit), Lang(step->text), Lang(targetTime < now ? 3589 : 3590));
}

// --- Dates.

Text GetBeginEndTime(DateTime begin, DateTime end) {
  // "{0}/{1} {2}:00 to {3}/{4} {5}:00"
  return Lang(3583, {begin.Month(), begin.Day(), begin.Hour(), end.Month(), end.Day(), end.Hour()});
}
Text GetTimeForCollectionMaster(DateTime date) {
  return Lang(3584, {date.Month(), date.Day()});  // "{0}/{1}"
}
Text GetWeekChinese(int day) {
  return day >= 0 && day <= 6 ? Lang(3616 + day) : "";  // "Sunday"
}

// --- Numbers.

Text Amount(double value) {
  double size = std::abs(value), parts = size < 1 ? 100 : size < 100 ? 10 : 1;
  return Str(std::round(value * parts) / parts + 0.0);  // never "-0"
}

Text PropertyValue(double value) {
  // Rounded before Amount sees it, since Amount would still give 12.6 its tenth; here it reads 13.
  return Amount(std::abs(value) < 10 ? value : std::round(value));
}

Text ConvertNumToChinese(int number) {
  return number >= 0 && number <= 10 ? Lang(3631 + number) : Text();  // "zero"
}

List<int> GetCertainNumFromRange(int count, int min, int max) {
  // Both ends count, so min to max holds max - min + 1 numbers. Without this check the loop below
  // would never find enough different ones.
  if (max - min < count - 1) return nullptr;
  auto chosen = List<int>::New();
  while (chosen.Count() < count) {
    int number = RandomInt(min, max + 1);
    if (!chosen.Contains(number)) chosen.Add(number);
  }
  return chosen;
}

float GetNolinearSliderValue(float value, const List<float>& points) {
  if (!points || points.Count() == 0) return 0;
  float below = 0;
  for (int i = 0; i < points.Count(); ++i) {
    if (value <= points[i]) {
      // The points have to ascend. With 10, 50 and 100, a value of 30 is half way through the
      // second part: (1 + 0.5) / 3 = 0.5.
      float part = points[i] > below ? (value - below) / (points[i] - below) : 0;
      return (i + part) / static_cast<float>(points.Count());
    }
    below = points[i];
  }
  return 1;
}

int GetBattleFightValue() {
  constexpr int team = 6;
  auto powers = List<int>::New();
  for (auto [sid, card] : GameClient::game_client_->card_bag_->GetActivedCards()) {
    powers.Add(GameClient::getUnitZhanLi(sid));
  }
  powers.Sort([](int a, int b) { return b - a; });
  int sum = 0;
  for (int i = 0; i < std::min(team, powers.Count()); ++i) sum += powers[i];
  return sum;
}

// --- Names.

int GetStringUtf8Len(Text text) {
  int length = 0;
  // Counts UTF-16 units, so a letter outside the basic plane, such as an emoji, is two units and
  // adds 4.
  for (char16_t letter : ToUtf16(text)) length += letter < 0x80 ? 1 : 2;
  return length;
}

bool Checkname(Text name) {
  return GameClient::stringFilter(name, true, false) == 0;
}

Text CheckNameSpecialChar(Text name) {
  for (const char* special : {"[", "\n", "\r"}) {
    if (name.Contains(special)) return Lang(3647);  // "Holds characters that can't be used"
  }
  return "";
}

Text CombineUrl(bool hasOthers, Text address, const List<Text>& parameters) {
  if (!parameters) return address;
  for (Text parameter : parameters) {
    // Adds no "?" itself; the address has to bring it.
    address = Str(address, hasOthers ? "&" : "", parameter);
    hasOthers = true;
  }
  return address;
}

}  // namespace PubMethod
