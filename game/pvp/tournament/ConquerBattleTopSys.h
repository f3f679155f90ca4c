// ConquerBattleTopSys: the bar over a tournament's battle, where heroes fight in turn: whose they are, who
// has fallen, and the how manieth of each side fights.
//
//   ConquerBattleTopSys::Show(fieldId);       ...  HeroFailed(1);  ...  Destroy();
//
// Without a bar all of it does nothing.
#pragma once

namespace ConquerBattleTopSys {

bool IsShown();
void ShowPanel(bool show);
void Show(int fieldId);
void HeroFailed(int fighter_index);  // 0 at the left, 1 at the right
void Destroy();

}  // namespace ConquerBattleTopSys
