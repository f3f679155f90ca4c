/*
 * Fills a scrolling grid with the icons of the rewards, one a frame, and then keeps the caller
 * waiting for a moment. The caller awaits the task, so its length decides when the next part of
 * the screen comes.
 */
#include "game/battle/results/BattleResultRewardsBox.h"

#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

BattleResultRewardsBox::BattleResultRewardsBox(Ref<GameObject> parent)
    : m_parent(parent),
      m_itemParent(parent->Find("Items")),
      m_grid(m_itemParent->Get<Grid>()),
      m_scrollView(m_itemParent->Get<ScrollView>()) {}

void BattleResultRewardsBox::HideAll() {
  m_itemParent->DestroyChildren();
}

Task BattleResultRewardsBox::SetFieldWinResult(List<Ref<ItemNormalData>> rewardDataList, bool leadLevelUp,
                                               bool isDouble) {
  constexpr double time = 0.4, levelUpTime = 0.7;
  HideAll();
  for (int i = 0; i < rewardDataList.Count(); ++i) {
    Add(rewardDataList[i], isDouble);
    // Ten rewards thus take ten frames, before the closing wait of 0.4 or 0.7 s.
    co_await NextFrame();
  }
  co_await Seconds(leadLevelUp ? levelUpTime : time);
}

void BattleResultRewardsBox::Add(const Ref<ItemNormalData>& reward, bool isDouble) {
  auto box = PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", m_itemParent);
  auto item = New<ItemNormalUI>(box);
  item->Show(reward);
  item->ShowDoubleTips(isDouble);
  ShowTipsWhileHeld(item, m_parent);
  // Done after each icon, so that the layout fits those added so far.
  m_grid->Reposition();
  m_scrollView->ResetPosition();
}
