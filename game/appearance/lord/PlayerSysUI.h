// The frame of the lord's screen: its tabs and what the player has to spend.
#pragma once

#include "game/appearance/lord/PlayerPredefine.h"
#include "game/ui/UIBase.h"

class PlayerSys;

class PlayerSysUI : public UIBase {
 public:
  explicit PlayerSysUI(Back<PlayerSys> sys);
  void SetToggleValue(PlayerSubState state);
  void ShowSubSysToggles(List<PlayerSubState> states);
  void ShowSubSysTips(List<PlayerSubState> states);
  void ShowToggles(bool show);
  void ShowTicketBar(bool show);
  void ShowBgSprite(bool show);

 private:
  Ref<GameObject> Tab(int state) const { return m_root->Find(Str("Toggle", state)); }
};
