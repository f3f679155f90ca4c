/*
 * Fills the panels that list what the expedition gives, for levels and for stars. Data comes in
 * through SetData; the star panel hands each entry, with the shared callback, on to a row, which
 * keeps both for a later touch. A touch goes back out through IExpeditionUICallBack with the id of
 * the reward.
 */
#include "game/pve/expedition/ExpeditionRewards.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

ExpeditionLevelRewardUI::ExpeditionLevelRewardUI(Ref<GameObject> parent)
    : UIBase("ExpeditionSys/ExpeditionLevelReward", parent), m_icons(m_root->Find("Items")) {}

void ExpeditionLevelRewardUI::SetData(Ref<ExpeditionLevelRewardData> data, bool isDouble) {
  m_icons.Show(data->itemNormalDataList);
  // Without a list there is nothing to count or index below.
  if (!data->itemNormalDataList) return;
  for (int i = 0; i < data->itemNormalDataList.Count(); ++i) m_icons[i]->Icon()->ShowDoubleTips(isDouble);
}

// --- Rewards for stars.

ExpeditionStarRewardItemUI::ExpeditionStarRewardItemUI(Ref<GameObject> row)
    : m_root(row), m_icons(row->Find("Rewards")) {
  // Bound once for the life of the row, so it reads m_data at the time of the touch. Before the
  // first Show m_callBack is null and the test stops there.
  AddBtnMsg(row, {this, [this] {
                    if (m_callBack && m_data->canGet) m_callBack->OnGetStartReward(m_data->id);
                  }});
}

void ExpeditionStarRewardItemUI::Show(Ref<ExpeditionStarRewardItemData> data,
                                      Ref<IExpeditionUICallBack> callBack) {
  m_data = data;
  m_callBack = callBack;
  Widgets::SetText(m_root, "Label_Cost", Str(data->cost, Lang(558)));  // "stars to take it"
  m_root->Find("Sprite_HasGet")->SetActive(data->hasGet);
  m_root->Find("FXU_LiuGuang")->SetActive(data->canGet);
  // Neither taken nor ready: the third state of a row.
  m_root->Find("Label_NotComplete")->SetActive(!data->hasGet && !data->canGet);
  m_root->Get<BoxCollider2D>()->SetEnabled(!data->hasGet);
  m_icons.Show(data->itemNormalDataList);
}

ExpeditionStarRewardUI::ExpeditionStarRewardUI(Ref<GameObject> parent, Ref<IExpeditionUICallBack> callBack)
    : UIBase("ExpeditionSys/ExpeditionStarReward", parent),
      m_callBack(callBack),
      m_items(CellsOf<ExpeditionStarRewardItemUI>(m_root->Find("Items"),
                                                  "ExpeditionSys/ExpeditionStarRewardItem")) {}

void ExpeditionStarRewardUI::SetData(Ref<ExpeditionStarRewardData> data) {
  // Null leaves the last data and its rows as they are.
  if (!data) return;
  m_data = data;
  Widgets::SetText(m_root, "Label_StarNum", Str(data->starNum));
  auto fill = [this](ExpeditionStarRewardItemUI& row, const Ref<ExpeditionStarRewardItemData>& item) {
    row.Show(item, m_callBack);
  };
  data->reposition ? m_items.Show(data->rewardDataList, fill) : m_items.Update(data->rewardDataList, fill);
}
