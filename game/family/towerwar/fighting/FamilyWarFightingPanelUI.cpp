/*
 * Wires the battlefield's buttons to the manager and writes two labels; it keeps no state of its
 * own beyond the root.
 */
#include "game/family/towerwar/fighting/FamilyWarFightingPanelUI.h"

#include "engine/ui/Label.h"
#include "game/family/towerwar/fighting/FamilyWarFightingMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

FamilyWarFightingPanelUI::FamilyWarFightingPanelUI(Ref<GameObject> root, Ref<FamilyWarFightingMgr> callback)
    : UIBase(root) {
  using Call = FamilyWarFightingMgr;
  // Each entry pairs a button's object name with the manager's method for it, so a new button
  // needs one entry and a method without parameters.
  constexpr std::pair<const char*, void (Call::*)()> buttons[] = {
      {"Btn_Back", &Call::OnBack},         {"Btn_Exchange", &Call::OnExchange},
      {"Btn_RankList", &Call::OnRankList}, {"Btn_Stage", &Call::OnStage},
      {"Btn_Buff", &Call::OnBuff},         {"Btn_Reborn", &Call::OnReborn},
      {"Btn_MyTeam", &Call::OnMyTeam},     {"Btn_Question", &Call::OnQuestion}};
  // The init-capture is needed because C++17 lets no lambda capture a structured binding by its
  // plain name.
  for (auto [name, done] : buttons)
    VNCommonFunc::AddBtnMsg(root, name, {this, [callback, done = done] { ((*callback).*done)(); }});
}

void FamilyWarFightingPanelUI::SetMyScore(const Text& score) {
  Widgets::SetText(m_root, "Label_MyScore", score);
}
void FamilyWarFightingPanelUI::SetRebornTimes(const Text& times) {
  Widgets::SetText(m_root, "Label_RebornTimes", times);
}
