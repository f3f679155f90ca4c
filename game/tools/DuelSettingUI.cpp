/*
 * Shows the duel switch as the player's record has it, on only for the value 1. A click merely
 * sends a command; the switch itself is drawn by RefreshDuelSetting, which the constructor calls
 * once.
 */
#include "game/tools/DuelSettingUI.h"

#include "abi/PlayerRecords.h"
#include "game/core/VornCore.h"
#include "game/tools/SettingPanel.h"
#include "game/ui/VNCommonFunc.h"

DuelSettingUI::DuelSettingUI(Ref<GameObject> panel) : m_root(panel) {
  for (const char* close : {"spt_closeDuel", "btn_closeDuel"}) {
    VNCommonFunc::AddBtnMsg(panel, close, {this, [panel] { panel->SetActive(false); }});
  }
  VNCommonFunc::AddBtnMsg(panel, "tg_duel", {this, [] { VornCore::HandleGMCmd("resetApplyPvpSetting"); }});
  RefreshDuelSetting();
}

void DuelSettingUI::RefreshDuelSetting() {
  bool isOn = GameClient::game_client_->player_->apply_pvp_setting_ == 1;
  ShowSwitch(m_root, "Sprite_EffectMark", {isOn ? 262.3f : 200.2f, 0, 0}, "Label_EffectMark", 2672, isOn);
}
