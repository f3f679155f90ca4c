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

namespace {

enum Unit { days = 3585, hours, minutes, seconds };

Text Two(int number) {
  return ToText(number, "D2");
}
Text In(Unit unit) {
  return Lang(unit);
}

}  // namespace

// --- Spans of time.

Text GetRemainTimeFromSeconds(int seconds) {
  TimeSpan span = TimeSpan::FromSeconds(seconds);
  if (span.TotalHours() <= 24) return span.ToText();
  return Str(TruncateToInt(span.TotalHours()), ":", Two(span.Minutes()), ":", Two(span.Seconds()));
}

Text GetTimeDesBySeconds(std::int64_t count) {
  TimeSpan span = TimeSpan::FromSeconds(static_cast<double>(count));
  Text text = "";
  if (span.Days() > 0) text = Str(text, span.Days(), In(days));
  if (span.Hours() > 0) text = Str(text, span.Hours(), In(hours));
  if (span.Minutes() > 0) text = Str(text, span.Minutes(), In(minutes));
  if (span.Seconds() > 0) text = Str(text, Two(span.Seconds()), In(seconds));
  return text;
}

Text GetTimeDesBySecondsToD2(std::int64_t count) {
  if (count < 0) return "";
  TimeSpan span = TimeSpan::FromSeconds(static_cast<double>(count));
  Text text = span.Days() >= 1 ? Str(Two(span.Days()), In(days)) : "";
  return Str(text, Two(span.Hours()), In(hours), Two(span.Minutes()), In(minutes), Two(span.Seconds()),
             In(seconds));
}

Text GetTimeDesBySeconds(std::int64_t count, Text split) {
  if (count < 0) return "";
  TimeSpan span = TimeSpan::FromSeconds(static_cast<double>(count));
  auto after = [&](Unit unit) { return split.IsEmpty() ? In(unit) : split; };
  Text text = span.Days() >= 1 ? Str(Two(span.Days()), after(days)) : "";
  return Str(text, Two(span.Hours()), after(hours), Two(span.Minutes()), split.IsEmpty() ? In(minutes) : "");
}

Text GetTimeDesBySecondsWithoutDay(std::int64_t count) {
  TimeSpan span = TimeSpan::FromSeconds(static_cast<double>(std::max<std::int64_t>(count, 0)));
  return Str(Two(span.Hours()), ":", Two(span.Minutes()), ":", Two(span.Seconds()));
}
Text GetTimeDesBySecondsWithoutDay(int count, int& day) {
  day = TimeSpan::FromSeconds(std::max(count, 0)).Days();
  return GetTimeDesBySecondsWithoutDay(count);
}

Text GetMinutesAndSeconds(std::int64_t count) {
  count = std::max<std::int64_t>(count, 0);
  return Str(Two(static_cast<int>(count / 60)), ":", Two(static_cast<int>(count % 60)));
}

Text GetDeltaTime(double targetTime) {
  struct Step {
    int below, unit, text;
  };
  constexpr Step steps[] = {{60, 1, 3591}, {3600, 60, 3592}, {86400, 3600, 3593}, {0, 86400, 3594}};
  double now = GameClient::getDateSec(), distance = std::abs(now - targetTime);
  const Step* step = steps;
  while (step->below && distance >= step->below) ++step;
  return Str(TruncateToInt(distance / step->unit), Lang(step->text), Lang(targetTime < now ? 3589 : 3590));
}

// --- Dates.

Text GetBeginEndTime(DateTime begin, DateTime end) {
  return Lang(3583, {begin.Month(), begin.Day(), begin.Hour(), end.Month(), end.Day(), end.Hour()});
}
Text GetTimeForCollectionMaster(DateTime date) {
  return Lang(3584, {date.Month(), date.Day()});
}
Text GetWeekChinese(int day) {
  return day >= 0 && day <= 6 ? Lang(3616 + day) : "";
}

// --- Numbers.

Text Amount(double value) {
  double size = std::abs(value), parts = size < 1 ? 100 : size < 100 ? 10 : 1;
  return Str(std::round(value * parts) / parts + 0.0);  // never "-0"
}

Text ConvertNumToChinese(int number) {
  return number >= 0 && number <= 10 ? Lang(3631 + number) : Text();
}

List<int> GetCertainNumFromRange(int count, int min, int max) {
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
  for (char16_t letter : ToUtf16(text)) length += letter < 0x80 ? 1 : 2;
  return length;
}

bool Checkname(Text name) {
  return GameClient::stringFilter(name, true, false) == 0;
}

Text CheckNameSpecialChar(Text name) {
  for (const char* special : {"[", "\n", "\r"}) {
    if (name.Contains(special)) return Lang(3647);
  }
  return "";
}

Text CombineUrl(bool hasOthers, Text address, const List<Text>& parameters) {
  if (!parameters) return address;
  for (Text parameter : parameters) {
    address = Str(address, hasOthers ? "&" : "", parameter);
    hasOthers = true;
  }
  return address;
}

}  // namespace PubMethod
