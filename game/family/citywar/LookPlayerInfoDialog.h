// The line-up that another player set for a town. It lives until it is closed or the war is left.
#pragma once

#include "abi/Types.h"
#include "game/ui/UIBase.h"

class NormalCardHeadUI;

class LookPlayerInfoDialog : public UIBase {
 public:
  LookPlayerInfoDialog();
  void RefreshUIByData(const Ref<PFamWarLineup>& lineUpInfo);

 private:
  void ShowPlayer(const PFamWarTeamInfo_Player& player);

  List<Ref<NormalCardHeadUI>> m_cardHeadUIs = m_cardHeadUIs.New();
};
