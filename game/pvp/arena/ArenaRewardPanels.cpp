/*
 * Shows the two lists of arena rewards, for places and for daily points. ArenaRewardPanel does the
 * common work, and the two derived panels add their button, or the strip of what was received. A
 * panel is built by its first Show(true); data set before that is dropped, so showing has to come
 * first. Rows are reused between refreshes and carry the id and state that a touch hands to the
 * callback through m_take.
 */
#include "game/pvp/arena/ArenaRewardPanels.h"
#include "game/core/VornCore.h"
#include "game/ui/Widgets.h"

#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UISpriteLabel.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

namespace {

// The collider is turned off so that the icon doesn't catch touches itself.
void ShowIcon(ItemNormalUI& icon, const Ref<ItemNormalData>& item) {
  icon.EnableBoxCollider(false);
  icon.Show(item);
  icon.HideItemName();
}

}  // namespace

// --- A row.

void ArenaRankRewardItem::Refresh(const ArenaRankRewardItemData& data) {
  m_rewardId = data.Id;
  if (data.RewardBg) {
    auto background = m_item->FindComponent<TextureWidget>("Texture_Bg");
    background->SetMainTexture(nullptr);
    background->SetMaterial(data.RewardBg);
  }
  Widgets::SetText(m_item, "Label_Ranking", data.Title);
  // The icon cells are made at the first fill; later refreshes of the row reuse them.
  if (!m_iconItems.Count())
    m_iconItems = CellsOf<ItemNormalUI>(m_item->Find("IconList"), "SharePrefab/RewardItemPrefab");
  m_iconItems.Update(data.ItemList, &ShowIcon);
  SetState(data.State);
}

// Exactly one of the three marks fits each state. The state is also kept, for the touch and for
// ShowFirstOpen.
void ArenaRankRewardItem::SetState(ArenaRewardReceiveState state) {
  m_state = state;
  m_item->Find("FXU_LiuGuang")->SetActive(state == ArenaRewardReceiveState::Achieved);
  m_item->Find("ReceivedPanel")->SetActive(state == ArenaRewardReceiveState::Received);
  m_item->Find("Label_NotComplete")->SetActive(state == ArenaRewardReceiveState::NotAchieved);
}

// --- What both panels do.

void ArenaRewardPanel::Show(bool show) {
  // Bind comes last, since the derived panels look up their parts in the object made here.
  if (show && !m_gameObject) {
    m_gameObject = PubMethod::OnScreen(m_tree);
    m_rewardItems = CellsOf<ArenaRankRewardItem>(m_gameObject->Find("RewardList"),
                                                 "ArenaRankSys/ArenaRankSys_RewardItem");
    AddBtnMsg(m_gameObject, "Button_Back", {this, [this] { m_callback->BackToMain(); }});
    Bind();
  }
  if (m_gameObject) m_gameObject->SetActive(show);
  if (show) ShowFirstOpen();
}

void ArenaRewardPanel::SetRewards(int number, const Rewards& rewards) {
  if (!m_gameObject) return;
  m_gameObject->FindComponent<UISpriteLabel>(m_number)->SetText(Str(number));
  m_rewardItems.Update(rewards, [this](ArenaRankRewardItem& row, const Ref<ArenaRankRewardItemData>& data) {
    row.Refresh(*data);
    // Update visits the same rows at each refresh; the flag keeps the button from being bound
    // again. The handler reads id and state at the touch, so it follows a row that has been given
    // other data.
    if (std::exchange(row.isBound, true)) return;
    auto take = [this, row = &row] { ((*m_callback).*m_take)(row->Id(), row->State()); };
    AddBtnMsg(row.BoxGO(), {&row, take});
  });
}

// Scrolls to the first reward not yet received: Received, Received, Achieved brings up the third
// row. If it is the first, or all are received, the list stays at the top. Needs a panel that is
// already built.
void ArenaRewardPanel::ShowFirstOpen() {
  auto view = m_gameObject->FindComponent<ScrollView>("RewardList");
  view->ResetPosition();
  for (int i = 0; i < m_rewardItems.Count(); ++i) {
    if (m_rewardItems[i]->State() == ArenaRewardReceiveState::Received) continue;
    if (i > 0) view->ShowSpecialOne(m_rewardItems[i]->BoxGO());
    return;
  }
}

void ArenaRewardPanel::SetRewardState(int index, ArenaRewardReceiveState state) {
  if (m_gameObject && index >= 0 && index < m_rewardItems.Count()) m_rewardItems[index]->SetState(state);
}

void ArenaRewardPanel::Destroy() {
  ::Destroy(std::exchange(m_gameObject, nullptr));
}

// --- What each has of its own.

void ArenaRankDailyRewardPanel::Bind() {
  AddBtnMsg(m_gameObject, "Button_GetReward", {this, [this] { m_callback->ReceiveAllDailyReward(); }});
}

void ArenaRankDailyRewardPanel::SetDailyRewardData(int score, const Rewards& rewards) {
  SetRewards(score, rewards);
  // SetRewards returns on its own for a panel not yet built, so the check is needed here again.
  if (!m_gameObject) return;
  bool anyWaits =
      rewards.FindIndex([](auto& row) { return row->State == ArenaRewardReceiveState::Achieved; }) >= 0;
  LookUsable(m_gameObject->Find("Button_GetReward"), anyWaits, "button2");
}

void ArenaRankRewardPanel::Bind() {
  m_receivedReward = CellsOf<ItemNormalUI>(m_gameObject->Find("TotalReward"), "SharePrefab/RewardItemPrefab");
}

// The label for "nothing yet" takes the place of the icons when the list is empty.
void ArenaRankRewardPanel::SetReceiveReward(const List<Ref<ItemNormalData>>& items) {
  if (!m_gameObject) return;
  m_receivedReward.Update(items, &ShowIcon);
  m_gameObject->Find("Label_TotalNone")->SetActive(!items.Count());
}
