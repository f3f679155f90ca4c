#include "game/battle/results/ShowLeaderBattleLosePanel.h"

#include "engine/ui/TextureWidget.h"
#include "game/ui/VNCommonFunc.h"

ShowLeaderBattleLosePanel::ShowLeaderBattleLosePanel(Callback<> statisticsCall, Callback<> continueCall,
                                                     Callback<> upgradeCall)
    : NoLeaderBattleLosePanel("FieldSys/ShowLeaderBattleLosePanel", statisticsCall, continueCall,
                              upgradeCall) {
  VNCommonFunc::SetTexts(m_gameObject, {{"Label_Data", 1195}, {"Label_Upgrade", 1196}});
}

void ShowLeaderBattleLosePanel::Show(bool isRob, Ref<Material> playerTexuture, bool showUpgrade) {
  NoLeaderBattleLosePanel::Show(showUpgrade);
  m_gameObject->Find("RobLoseBox")->SetActive(isRob);
  m_gameObject->Find("Title")->SetActive(!isRob);
  m_gameObject->FindComponent<TextureWidget>("Sprite_HeadIcon")->SetMaterial(playerTexuture);
}
