/*
 * Overwrites the label every frame with what the clock has left; a reading below last is raised to
 * it, so the final value isn't skipped.
 */
#include "game/pve/dungeon/CountDown.h"

#include <algorithm>

#include "engine/ui/Label.h"
#include "game/ui/Countdown.h"

Task CountDown(Ref<Label> label, std::int64_t from, std::int64_t last,
               std::function<Text(std::int64_t)> say) {
  Countdown time;
  time.Start(static_cast<double>(from));
  for (std::int64_t left = from; left >= last; left = std::max<std::int64_t>(time.Left(), last)) {
    label->SetText(say(left));
    if (left == last) co_return;
    co_await NextFrame();
  }
}
