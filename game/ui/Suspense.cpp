/*
 * Counts the objects that are on; m_isOn makes repeated calls harmless to the count, and the last
 * End refreshes the bar.
 */
#include "game/ui/Suspense.h"

#include <utility>

#include "game/ui/CommonSys.h"

static int count = 0;

void Suspense::Begin() {
  if (!std::exchange(m_isOn, true)) ++count;
}

void Suspense::End() {
  if (!std::exchange(m_isOn, false) || --count) return;
  if (auto bar = CommonSys::GetInstance()) bar->RefreshBasicData();
}

bool Suspense::IsOn() {
  return count > 0;
}
