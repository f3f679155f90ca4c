/*
 * Adds an upgrade button to the two of the base, and lets Show decide whether it is seen. Reveal
 * is not used, so the way on is not held back.
 */
#include "game/battle/results/NoLeaderBattleLosePanel.h"

#include "game/ui/VNCommonFunc.h"

NoLeaderBattleLosePanel::NoLeaderBattleLosePanel(Callback<> statisticsCall, Callback<> continueCall,
                                                 Callback<> upgradeCall)
    : NoLeaderBattleLosePanel("FieldSys/NoLeaderBattleLosePanel", statisticsCall, continueCall, upgradeCall) {
}

// For screens with a layout of their own, which needs a Btn_Upgrade too.
NoLeaderBattleLosePanel::NoLeaderBattleLosePanel(Text path, Callback<> statisticsCall,
                                                 Callback<> continueCall, Callback<> upgradeCall)
    : BattleResultBase(path, statisticsCall, continueCall) {
  VNCommonFunc::AddBtnMsg(m_gameObject, "Btn_Upgrade", {this, [=] { upgradeCall(); }});
}

void NoLeaderBattleLosePanel::Show(bool showUpgrade) {
  m_gameObject->Find("Btn_Upgrade")->SetActive(showUpgrade);
}
