// The line-up screen before a duel: one's own slots beside the opponent's.
#pragma once

#include "game/battle/formation/FormationHeroInfoUI.h"
#include "game/battle/formation/IFormationBaseInterface.h"

class PVPHeroChooseSysUI : public Shared {
 public:
  PVPHeroChooseSysUI(Ref<GameObject> /*screen*/, Ref<IFormationBaseInterface> /*callBack*/) {
    NotBuilt("PVPHeroChooseSysUI");
  }
  void EnableUpDownBtn(bool /*enable*/) { NotBuilt("PVPHeroChooseSysUI::EnableUpDownBtn"); }
  void SetUpDownState(bool /*up*/) { NotBuilt("PVPHeroChooseSysUI::SetUpDownState"); }
  void SetSelectBtns(Text /*name*/) { NotBuilt("PVPHeroChooseSysUI::SetSelectBtns"); }
  void SetHeroPanelInfo(List<Ref<FormationHeroInfoData>>, bool /*resetPosition*/) {
    NotBuilt("PVPHeroChooseSysUI::SetHeroPanelInfo");
  }
  void SetMineHeroInfo(List<Ref<FormationHeroInfoData>>, int /*fightNum*/) {
    NotBuilt("PVPHeroChooseSysUI::SetMineHeroInfo");
  }
  void Destory() { NotBuilt("PVPHeroChooseSysUI::Destory"); }
};
