/*
 * Leads the player through verifying his name and taking the reward for it. The player's
 * real_name_flag_ decides what the button says and does: it first opens the platform's
 * verification, and once verified it asks the server for the reward. OnRewards then shows the
 * reward and closes the dialog.
 */
#include "game/activities/gifts/RealNameAuthenticationDialog.h"

#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "game/activities/common/RewardIcons.h"
#include "game/core/VornCore.h"
#include "game/login/ZGPlatform.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

RealNameAuthenticationDialog::RealNameAuthenticationDialog() {
  On(ServerEvents::handleRealNameRewards, &RealNameAuthenticationDialog::OnRewards);
  On(ServerEvents::handleResetRealNameFlag, &RealNameAuthenticationDialog::OnFlag);
}
void RealNameAuthenticationDialog::Destroy() {
  Close();
  ServerListener::Destroy();
}

bool RealNameAuthenticationDialog::HasReward() {
  // Any value below Rewarded counts, whether the name still has to be verified or the reward
  // taken.
  return game_client_->player_ && game_client_->player_->real_name_flag_ < RealName::Rewarded;
}

void RealNameAuthenticationDialog::Show() {
  if (!m_dialog) Init();
}
void RealNameAuthenticationDialog::Close() {
  if (m_dialog) std::exchange(m_dialog, nullptr)->Destroy();
}

void RealNameAuthenticationDialog::Init() {
  m_dialog = PubMethod::OnScreen("PublicDialog/RealNameAuthenticationDialog");
  // If the dialog could not be created the member stays null, and the next Show tries again.
  if (!m_dialog) return;
  RewardIcons(m_dialog->Find("RewardList")).Show(getGlobalRewards("GV_RealName"));
  AddBtnMsg(m_dialog, "Btn_Close", {this, [this](Ref<GameObject>) { Close(); }});
  AddBtnMsg(m_dialog, "Btn_Open", {this, [this](Ref<GameObject>) { ClickBtn(); }});
  SetBtnLabel();
}

void RealNameAuthenticationDialog::SetBtnLabel() {
  auto player = game_client_->player_;
  if (!m_dialog || !player) return;
  auto write = [this](int text) { Widgets::SetText(m_dialog, "Label_Btn", Lang(text)); };
  // Any flag other than these two leaves the label as it is.
  if (player->real_name_flag_ == RealName::NotVerified) write(2485);  // "Go and verify"
  if (player->real_name_flag_ == RealName::Verified) write(2486);     // "Take"
}

void RealNameAuthenticationDialog::OnFlag() {
  constexpr int verified = 10807;
  // The toast appears only while the dialog is open; the label is brought up to date in either
  // case.
  if (m_dialog && game_client_->player_->real_name_flag_ == RealName::Verified) Toast(verified);
  SetBtnLabel();
}

void RealNameAuthenticationDialog::ClickBtn() {
  auto player = game_client_->player_;
  if (!player) return;
  if (player->real_name_flag_ == RealName::Verified) VornCore::HandleGMCmd("getRealNameReward");
  if (player->real_name_flag_ != RealName::NotVerified) return;
  // Marked before the platform opens, so that FinishAuthentication finds the mark however soon it
  // is called.
  m_wentToVerify = true;
  Xsdk::ZGPlatform::OpenVerification();
}
void RealNameAuthenticationDialog::FinishAuthentication() {
  // Reading the mark also clears it, so one trip to the platform is reported once. With the dialog
  // closed nothing is sent and the mark stays.
  if (m_dialog && std::exchange(m_wentToVerify, false)) VornCore::HandleGMCmd("finishRealNameRec");
}

void RealNameAuthenticationDialog::OnRewards(List<Ref<PlayerReward>> rewards) {
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
  Close();
}
