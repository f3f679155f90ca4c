/*
 * Shows a defeat with a hint and, where allowed, the ways to grow, and fits the window to what is
 * shown. SetHint and Show touch different parts, so either may come first.
 */
#include "game/battle/results/NormalBattleLosePanel.h"

#include "engine/ui/Sprite.h"
#include "game/ui/Widgets.h"

NormalBattleLosePanel::NormalBattleLosePanel(Callback<> statisticsCall, Callback<> continueCall,
                                             Callback<UpgradeSelfBtnType> btnCall)
    : BattleResultBase("FieldSys/NormalBattleLosePanel", statisticsCall, continueCall),
      m_upgradeBoxUI(New<UpgradeSelfBoxUI>(m_gameObject->Find("UpgradeBox"), btnCall)) {}

void NormalBattleLosePanel::SetHint(const Text& hint) {
  Widgets::SetText(m_gameObject, "Label_Hint", hint.IsEmpty() ? Text("勝敗は兵家の常") : hint);
}

void NormalBattleLosePanel::Show(bool showRune, bool showPlayer, bool showUpgrade) {
  m_upgradeBoxUI->SetRuneShow(showRune);
  m_upgradeBoxUI->SetPlayerShow(showPlayer);
  m_upgradeBoxUI->Show(showUpgrade);
  // Without the ways the window is lower, and lies in the middle again.
  constexpr int height = 400, heightOfWays = 160;
  // Without the ways 160 are missing: the window is 240 high and the result moves to -80. With
  // them both return to 400 and 0, as the screen may be used again.
  int missing = showUpgrade ? 0 : heightOfWays;
  m_gameObject->FindComponent<Sprite>("Sprite_Window")->SetHeight(height - missing);
  m_gameObject->Find("Result")->SetLocalPosition({0, static_cast<float>(-missing) / 2, 0});
}
