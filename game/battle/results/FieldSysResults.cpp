// The screens after a battle. Until they are there it leads straight back.

#include "game/battle/FieldSys.h"
#include "game/core/StillToCome.h"

void FieldSys::ShowWin() {
  StillToCome("FieldSys::ShowWin");
  FinishField();
}
void FieldSys::ShowLose() {
  StillToCome("FieldSys::ShowLose");
  FinishField();
}
void FieldSys::FinishBattleEndShow() {
  NotBuilt("FieldSys::FinishBattleEndShow");
}
void FieldSys::CheckRankResult() {
  NotBuilt("FieldSys::CheckRankResult");
}
void FieldSys::ShowPlayerLevelUp(Ref<FromServerData>) {
  NotBuilt("FieldSys::ShowPlayerLevelUp");
}
void FieldSys::ToLobbyCallBack(bool now) {
  m_toLobby = now;
  if (now) FinishField();
}
