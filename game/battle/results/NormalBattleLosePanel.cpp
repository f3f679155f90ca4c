#include "game/battle/results/NormalBattleLosePanel.h"

#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

NormalBattleLosePanel::NormalBattleLosePanel(Callback<> statisticsCall, Callback<> continueCall,
                                             Callback<UpgradeSelfBtnType> btnCall)
    : BattleResultBase("FieldSys/NormalBattleLosePanel", statisticsCall, continueCall),
      m_upgradeBoxUI(New<UpgradeSelfBoxUI>(m_gameObject->Find("UpgradeBox"), btnCall)) {
  VNCommonFunc::SetTexts(m_gameObject, {{"Label_Title", 1188}, {"Label_Data", 1189}});
}

void NormalBattleLosePanel::SetHint(const Text& hint) {
  Widgets::SetText(m_gameObject, "Label_Hint", hint.IsEmpty() ? Text("勝敗は兵家の常") : hint);
}

void NormalBattleLosePanel::Show(bool showRune, bool showPlayer, bool showUpgrade) {
  m_upgradeBoxUI->SetRuneShow(showRune);
  m_upgradeBoxUI->SetPlayerShow(showPlayer);
  m_upgradeBoxUI->Show(showUpgrade);
  constexpr float aboveWays = 96;
  m_gameObject->Find("Label_Hint")->SetLocalPosition({0, showUpgrade ? aboveWays : 0, 0});
}
