#include "game/items/soulbox/LotteryCardRewardPaneForSoulbox.h"

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/items/draws/Untold.h"
#include "game/items/soulbox/SoulBoxShowItem.h"
#include "game/native/model/CardBag.h"
#include "game/ui/Price.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

static constexpr int boxes = 6;

LotteryCardRewardPaneForSoulbox::LotteryCardRewardPaneForSoulbox(Ref<GameObject> parent, Text prefabPath,
                                                                 Callback<SoulBoxUIEvent> againCall)
    : m_rewardPanelGO(PubMethod::GetInstanceGObyPath(prefabPath, parent)), m_againCall(againCall) {
  m_tenRewardGO = m_rewardPanelGO->Find("Panel_Ten_Anim");
  m_buttons = m_rewardPanelGO->Find("Animation");
  for (int i = 0; i < boxes; ++i) {
    m_tenRewardList.Add(New<RewardBoxUI>(m_tenRewardGO->Find(Str("RewardBox", i))));
  }
  AddBtnMsg(m_tenRewardGO, "Sprite_RewardBg", {this, &LotteryCardRewardPaneForSoulbox::OnNext});
  AddBtnMsg(m_rewardPanelGO, "Btn_Again", {this, &LotteryCardRewardPaneForSoulbox::OnAgain});
  AddBtnMsg(m_rewardPanelGO, "Btn_Close", {this, &LotteryCardRewardPaneForSoulbox::OnClose});
}

void LotteryCardRewardPaneForSoulbox::HideReward() {
  if (!m_rewardPanelGO) return;
  m_rewardPanelGO->SetActive(false);
  for (auto box : m_tenRewardList) box->Hide();
}

void LotteryCardRewardPaneForSoulbox::ShowReward(Ref<RewardPanelData> data) {
  HideReward();
  m_openings = List<Results>::New();
  for (auto [key, results] : data->RewardDic) m_openings.Add(results);
  m_keyIndex = 0;
  m_isOne = data->IsOne;
  m_rewardPanelGO->SetActive(true);
  Widgets::SetPrice(m_rewardPanelGO, "Label_AgainCost", data->AgainCostType, data->AgainCost);
  Widgets::SetText(m_rewardPanelGO, "Label_Again", data->AgainText);
  Widgets::SetSprite(m_rewardPanelGO, "Sprite_AgainCost", data->AgainCostSprite, data->UseAtlas);
  m_tenRewardGO->SetActive(false);
  if (!m_openings.Count()) return;
  ShowButtons(m_openings.Count() == 1);  // they come after the last opening
  ShowRewards();
}

void LotteryCardRewardPaneForSoulbox::ShowRewards() {
  PubMethod::PlaySound(AudioType::LotteryCard_Op);
  m_tenRewardGO->SetActive(false);  // so that the things come up anew
  m_tenRewardGO->SetActive(true);
  for (auto box : m_tenRewardList) box->Hide();
  int next = 0;
  for (auto result : m_openings[m_keyIndex]) {
    auto box = RewardBoxData::Of(result);
    if (box && next < boxes) m_tenRewardList[next++]->Show(box);
    if (result->type_ != GameClient::ERewardType_Card) continue;
    auto hero = VornCore::GetInstance()->GetDataMgr()->GetCardBag()->getGameCard(result->card_id_);
    int fragments = result->item_id_ >= 1 ? result->num_ : 0;
    CardShowDialog::GetInstance()->Show(
        hero, {this, [] { DestinyActiveShowMgr::GetInstance()->Show(nullptr, -1, -1); }}, fragments, true);
  }
  GetComponentByName<Grid>(m_tenRewardGO, "Boxes")->Reposition();
  Untold::Keep(GetUnseen());
}

void LotteryCardRewardPaneForSoulbox::ShowButtons(bool show) {
  m_buttons->SetActive(show);
  Widgets::Show(m_rewardPanelGO, "Label_Next", !show);
}

void LotteryCardRewardPaneForSoulbox::OnNext(Ref<GameObject>) {
  auto coming = m_tenRewardGO->Get<ClipPlayer>();
  if (coming && coming->IsPlaying()) return;  // nobody has seen these yet
  if (++m_keyIndex < m_openings.Count()) {
    ShowRewards();
  } else {
    ShowButtons(true);
  }
}

List<Ref<GameClient::PlayerReward>> LotteryCardRewardPaneForSoulbox::GetUnseen() const {
  auto unseen = List<Ref<GameClient::PlayerReward>>::New();
  for (int i = m_keyIndex + 1; i < m_openings.Count(); ++i) {
    for (auto result : m_openings[i]) unseen.Add(SoulBoxShowItem::RewardOf(result));
  }
  return unseen;
}
void LotteryCardRewardPaneForSoulbox::TellUnseen() {
  auto unseen = GetUnseen();
  if (!unseen.Count()) return;
  Untold::Keep(unseen);
  Untold::Tell();
}

void LotteryCardRewardPaneForSoulbox::OnAgain(Ref<GameObject>) {
  if (m_againCall) {
    m_againCall(m_isOne ? SoulBoxUIEvent::LotteryOne : SoulBoxUIEvent::LotteryFive);
  } else {
    VornCore::HandleGMCmd(Str("getSoulBoxInfo ", m_isOne ? 1 : 2));
  }
}
