#include "game/pve/dungeon/CountDown.h"

#include "engine/ui/Label.h"

Task CountDown(Ref<Label> label, std::int64_t from, std::int64_t last,
               std::function<Text(std::int64_t)> say) {
  for (std::int64_t left = from; left >= last; --left) {
    label->SetText(say(left));
    if (left > last) co_await Seconds(1);
  }
}
