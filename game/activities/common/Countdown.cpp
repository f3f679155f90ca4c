/*
 * Measures how long something lasts and turns seconds into texts. Countdown keeps the moment of
 * the end instead of a number that is counted down, so skipped frames cost no accuracy. EachSecond
 * thins out the updates of each frame, and the functions below it split seconds into days, hours,
 * minutes and seconds for labels.
 */
#include "game/activities/common/Countdown.h"

#include <cmath>

#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/UISpriteLabel.h"

void Countdown::Start(double seconds) {
  m_end = Clock::UnscaledTime() + seconds;
}

int Countdown::Left() const {
  constexpr double most = std::numeric_limits<int>::max();
  // Rounds up, so 2.1 seconds read as 3 and 0 appears only once the end is reached. The clamp
  // comes before the cast, because casting a double beyond the range of int is undefined.
  return static_cast<int>(std::clamp(std::ceil(m_end - Clock::UnscaledTime()), 0., most));
}

bool EachSecond::Passes() {
  m_time += Clock::Delta();
  if (m_time < 1) return false;
  // Starts again from 0 instead of carrying the rest over: a frame of 3 seconds passes once, not
  // three times in a row.
  m_time = 0;
  return true;
}

void ShowTimeLeft(const Ref<GameObject>& root, const char* label, int seconds) {
  int days = 0;
  Text time = PubMethod::GetTimeDesBySecondsWithoutDay(seconds, days);
  Widgets::SetText(root, label, time);
  // The richest kind is tried first. A plain Sprite can show a single digit, so 12 days become the
  // sprite "9".
  if (auto number = root->FindComponent<UISpriteLabel>("Sprite_Day")) {
    number->SetText(Str(days));
  } else if (auto text = root->FindComponent<Label>("Sprite_Day")) {
    text->SetText(Str(days));
  } else if (auto digit = root->FindComponent<Sprite>("Sprite_Day")) {
    digit->SetSpriteName(Str(std::min(days, 9)));
  }
}

namespace {

constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;

Text TwoDigits(int number) {
  return Str(number < 10 ? "0" : "", number);
}

}  // namespace

// Expects seconds of at least 0. 86399 takes the text of hours with 23, 59, 59; 90061 takes the
// one of days with 01, 01, 01, 01.
Text TimeLeftText(int seconds, int textOfHours, int textOfDays) {
  Text hours = TwoDigits(seconds % day / hour), minutes = TwoDigits(seconds % hour / minute),
       rest = TwoDigits(seconds % minute);
  return seconds < day ? Lang(textOfHours, {hours, minutes, rest})
                       : Lang(textOfDays, {TwoDigits(seconds / day), hours, minutes, rest});
}
// Uses the same text below one day, with 0 as the days, which aren't padded: 90061 gives 1, 01,
// 01, 01.
Text TimeLeftText(int seconds, int text) {
  return Lang(text, {seconds / day, TwoDigits(seconds % day / hour), TwoDigits(seconds % hour / minute),
                     TwoDigits(seconds % minute)});
}
