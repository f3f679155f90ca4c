// Who threatens the god's statue: the player may fight for it.
#pragma once

#include "abi/RecordNames.h"
#include "game/ui/UIBase.h"

class NormalCardHeadUI;

class FamilyGodBlessSysUI : public UIBase {
 public:
  FamilyGodBlessSysUI();
  // The portrait of an enemy of that level, what was done for the statue, its power, and its heroes.
  void ShowUI(int portrait, int level, int blessType, int fightAbility,
              const List<Ref<GameClient::SCardDisplayInfo>>& heroes);

 private:
  void OnFightClick();

  List<Ref<NormalCardHeadUI>> m_enemylist = m_enemylist.New();
};
