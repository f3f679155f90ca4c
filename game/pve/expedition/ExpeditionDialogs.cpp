/*
 * Fills two windows, one for the progress towards a reward and one that lists the coins of each
 * degree. Claiming only sends a command; the button changes when SetData brings new data, and the
 * reward is shown when ShowReward is called. The first window hides on closing and can be filled
 * again, while the second destroys itself.
 */
#include "game/pve/expedition/ExpeditionDialogs.h"
#include "game/core/VornCore.h"
#include "game/ui/Widgets.h"

#include "engine/ui/Label.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

// --- The reward for many passes.

ExpeditionPassRewardUI::ExpeditionPassRewardUI()
    : UIBase("ExpeditionSys/ExpeditionPassReward"), m_icons(m_root->Find("Rewards")) {
  AddBtnMsg(m_root, "Btn_Close", {this, [this] { Enable(false); }});
  AddBtnMsg(m_root, "Btn_Get", {this, [] { VornCore::HandleGMCmd("getExpRoundReward"); }});
}

void ExpeditionPassRewardUI::SetData(Ref<ExpeditionPassRewardData> data) {
  Enable(true);
  // Null data opens the window with whatever it showed before, and m_data is kept for ShowReward.
  if (!data) return;
  m_data = data;
  m_icons.Show(data->rewardDatas);
  Widgets::SetText(m_root, "Label_Progress", data->progress);
  EnableGetBtn(data->canGet);
}

// Usability, colour and caption change together: text 547 when the reward can be had, 548 when it
// cannot.
void ExpeditionPassRewardUI::EnableGetBtn(bool enable) {
  auto button = m_root->Find("Btn_Get");
  SetUsable(button, enable);
  auto caption = button->FindComponent<Label>("Label_BtnDesc");
  caption->SetColor(Color::FromHex(enable ? "f5f5f5" : "8796a2"));
  caption->SetText(Lang(enable ? 547 : 548));
}

void ExpeditionPassRewardUI::ShowReward() {
  // Works on the data of the last SetData that was not null; without it nothing opens.
  if (m_data && m_data->rewardDatas)
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(m_data->rewardDatas, false);
}

// --- What it is all about.

void ExpeditionRewardItem::Show(const ExpeditionDegreeRewardsData& data) {
  Widgets::SetText(m_root, "Label_Degree", data.m_degreeLabel);
  Widgets::SetText(m_root, "Label_Coin", Str(data.m_coinCount));
  auto riskCoins = m_root->FindComponent<Label>("Label_RiskCoin");
  riskCoins->SetText(Str(data.m_riskCoinCount));
  // Set in both directions, so a row hidden at 0 comes back when it is filled with a positive
  // count.
  riskCoins->Owner()->SetActive(data.m_riskCoinCount > 0);
}

ExpeditionIntroductionDialog::ExpeditionIntroductionDialog()
    : UIBase("ExpeditionSys/ExpeditionIntroduction"),
      m_rows(
          CellsOf<ExpeditionRewardItem>(m_root->Find("RewardList"), "ExpeditionSys/ExpeditionRewardItem")) {
  // Either way out destroys the dialog, so it cannot be shown again afterwards.
  for (const char* way : {"Shelter", "Close_Btn"}) AddBtnMsg(m_root, way, {this, [this] { Destroy(); }});
  // Stays hidden until Show brings the rows.
  Enable(false);
}

void ExpeditionIntroductionDialog::Show(const List<ExpeditionDegreeRewardsData>& datas) {
  Enable(true);
  m_rows.Show(datas);
}
