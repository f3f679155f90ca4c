// The line-up screen before a duel: one's own slots beside the opponent's.
#pragma once

#include "game/battle/formation/FormationHeroInfoUI.h"
#include "game/battle/formation/IFormationBaseInterface.h"

// The numbers are written out, so a state added later doesn't shift the present ones.
ENUM(ENextBtnState, std::int32_t, Normal = 0, Gray = 1, Active = 2)

class PVPHeroChooseSysUI : public Shared {
 public:
  // Neither argument is kept and the class has no fields, so no call here depends on an earlier
  // one.
  PVPHeroChooseSysUI(Ref<GameObject> /*screen*/, Ref<IFormationBaseInterface> /*callBack*/) {
    NotBuilt("PVPHeroChooseSysUI");
  }
  // The text given to NotBuilt repeats the class and method name by hand. Nothing ties the two
  // together, so a renamed method needs its text changed as well.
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
  void SetEnemyHeroInfo(List<Ref<FormationHeroInfoData>> /*heroes*/) {
    NotBuilt("PVPHeroChooseSysUI::SetEnemyHeroInfo");
  }
  void SetNextBtnState(ENextBtnState /*state*/) { NotBuilt("PVPHeroChooseSysUI::SetNextBtnState"); }
  void SetRemainCount(Text /*count*/) { NotBuilt("PVPHeroChooseSysUI::SetRemainCount"); }
  void setLeftTime(Text /*time*/) { NotBuilt("PVPHeroChooseSysUI::setLeftTime"); }
  void ShowQuesttionPanel(bool /*togetherPick*/) {
    NotBuilt("PVPHeroChooseSysUI::ShowQuesttionPanel");
  }  // else the opponent's heroes
  void ShowTogetherCoin() { NotBuilt("PVPHeroChooseSysUI::ShowTogetherCoin"); }
  void OnNextStep() { NotBuilt("PVPHeroChooseSysUI::OnNextStep"); }
};
