// The bar over a tournament's battle: who of both armies has fallen, and who fights.
#pragma once

#include "engine/base/Error.h"

namespace ConquerBattleTopSys {

inline bool IsShown() {
  return false;
}
inline void ShowPanel(bool) {
  NotBuilt("ConquerBattleTopSys::ShowPanel");
}
inline void Show(int /*fieldId*/) {
  NotBuilt("ConquerBattleTopSys::Show");
}
inline void HeroFailed(int /*fighter_index*/) {
  NotBuilt("ConquerBattleTopSys::HeroFailed");
}
inline void Destroy() {}

}  // namespace ConquerBattleTopSys
