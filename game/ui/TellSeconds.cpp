/*
 * Counts down as a coroutine that tells once per frame.
 */
#include "game/ui/TellSeconds.h"

#include "game/ui/Countdown.h"

Task TellSeconds(int seconds, std::function<void(int left)> tell) {
  Countdown time;
  time.Start(seconds);
  for (int left = seconds; left > 0; left = time.Left()) {
    tell(left);
    co_await NextFrame();
  }
  // With 0 seconds the loop is skipped, and only this wait delays the final 0.
  co_await NextFrame();
  tell(0);
}
