/*
 * Draws the exchanges that ChaosFightSys holds and sends the player's choice to the server as a
 * command. It keeps no list of its own, and results reach it only through its owner. Each row
 * shows the costs, the rewards, the number owned and the exchanges left. The owner also supplies
 * the seconds for the time label.
 */
#include "game/activities/exchanges/ChaosFightUI.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "engine/ui/Label.h"
#include "game/activities/common/EventPicture.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

ChaosFightCellUI::ChaosFightCellUI(Ref<GameObject> row)
    : m_row(row), m_costs(row->Find("ItemGrid_0")), m_rewards(row->Find("ItemGrid_1")) {}

void ChaosFightCellUI::Show(const Ref<GameClient::SActivityDropItemsInfo>& exchange) {
  m_costs.Show(exchange->cost_items_);
  // Only the first cost is counted, even when the exchange wants several things. An exchange
  // without costs shows 0.
  int owned = exchange->cost_items_.Count() ? PubMethod::Owned(exchange->cost_items_[0]->reward_id_) : 0;
  Widgets::SetText(m_row, "Label_Owned", Lang(3597, {owned}));  // "Owned: {0}"
  m_rewards.Show(exchange->reward_items_);
  Widgets::SetText(m_row, "Label_LastTimes", Lang(3358, {exchange->remain_counts_}));  // "{0} left"
  auto button = m_row->Find("Button_Exchange");
  LookUsable(button, exchange->state_ == DropExchange::Ready);
  // Set at each Show, because a reused row may stand for another exchange by then. The handler
  // keeps just the id, which is all the command needs.
  ChangeBtnMsg(button, {this, [id = exchange->item_sid_](Ref<GameObject>) {
                          VornCore::HandleGMCmd(Str("getDropReward ", id));
                        }});
}

ChaosFightUI::ChaosFightUI(Back<ChaosFightSys> owner)
    : m_owner(owner),
      m_root(PubMethod::OnScreen("ChaosFightSys/ChaosFightUI")),
      m_rows(m_root->Find("Scroll_Items"), PubMethod::Template("ChaosFightSys/ExchangeCell")) {
  // Closing goes to the owner and not to Destroy below: the owner must drop its reference and
  // switch the lobby scene back, and it calls Destroy itself. The end of the activity takes the
  // same way.
  AddBtnMsg(m_root, "Btn_Close", {this, [this](Ref<GameObject>) { m_owner->OnDestroy(); }});
  CloseWith(GameClient::ActivityType_DropItemsExchange, m_root, {this, [this] { m_owner->OnDestroy(); }});
  BindHelp(m_root, "Button_Tips", "DropItemsExchange");
  auto row = WelfareSysManager::GetInstance()->GetActivityIndexDataByActivityType(
      GameClient::ActivityType_DropItemsExchange);
  // Without a row for the activity, the label keeps the text it has.
  if (row) Widgets::SetText(m_root, "Label_Description", row->description_);
  ShowEventPicture(m_root->Find("Sprite_Bg"), "ChaosFightBg.mat", "Festival/ChaosFightBg",
                   AssetType::AT_Material);
  // The list is asked of the owner at each run, since every full answer puts a new one in its
  // place and a copy kept here would go stale.
  Follow(m_root, {this, [this] { m_rows.Update(m_owner->All()); }});
}

void ChaosFightUI::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void ChaosFightUI::UpdateTime(int secondsLeft) {
  // A festival resource under this key switches the label to the festival's wording; otherwise it
  // shows the plain time left.
  bool isFeast = !PubMethod::GetFestivalResByKey("Festival").IsEmpty();
  // "{0} to the end of the festival"
  Widgets::SetText(m_root, "Label_Time",
                   isFeast ? Lang(3355, {PubMethod::Span(secondsLeft)}) : PubMethod::TimeLeft(secondsLeft));
}
