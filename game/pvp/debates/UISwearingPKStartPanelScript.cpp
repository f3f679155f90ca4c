/*
 * Offers the start of a debate, the way out and the rules, and passes the first two on to its
 * owner's callbacks. The owner calls setInfo to fill in the count.
 */
#include "game/pvp/debates/UISwearingPKStartPanelScript.h"

#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "game/native/Client.h"
#include "game/pvp/debates/UiSwearingDescription.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

UISwearingPKStartPanelScript::UISwearingPKStartPanelScript(Callback<> start, Callback<> leave)
    : UIBase("SwearingPKSys/SwearingPKStartPanel") {
  AddBtnMsg(m_root, "Button_Start", {this, [start] { start(); }});
  AddBtnMsg(m_root, "Button_Back", {this, [leave] { leave(); }});
  AddBtnMsg(m_root, "Button_Info", {this, [this] { ShowRules(); }});
}

void UISwearingPKStartPanelScript::setInfo(int allowed) {
  // With 3 allowed and 1 played the label reads 2/3. It is worked out once per call, so call again
  // when either number changes.
  int left = allowed - GameClient::game_client_->player_->play_lecture_times_;
  Widgets::SetText(m_root, "Label_LeftTime", Str(left, "/", allowed));
}

void UISwearingPKStartPanelScript::ShowRules() {
  if (!m_descriptionPanel) m_descriptionPanel = New<UiSwearingDescription>();
  m_descriptionPanel->FlashToggle();
}

void UISwearingPKStartPanelScript::Destroy() {
  // The member is emptied before the rules are destroyed, and rules that were never opened are
  // skipped.
  if (auto rules = std::exchange(m_descriptionPanel, nullptr)) rules->Destroy();
  UIBase::Destroy();
}
