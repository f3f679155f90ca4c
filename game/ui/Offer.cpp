/*
 * Drops a touch silently within 0.6 seconds of the last sale, and refuses with a toast when the
 * price has changed.
 */
#include "game/ui/Offer.h"

#include "engine/scene/Clock.h"
#include "game/ui/Say.h"

bool Offer::Sells(double price) {
  constexpr double untilNext = 0.6;
  constexpr int priceChanged = 10570;
  double now = Clock::UnscaledTime();
  if (m_soldAt >= 0 && now < m_soldAt + untilNext) return false;
  if (price != m_shown) {
    Toast(priceChanged);
    return false;
  }
  m_soldAt = now;
  return true;
}
