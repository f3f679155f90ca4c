/*
 * Reads a client table of double reward days and shows the row that the server names. The event
 * brings only a flag, the seconds left and a row number; text, picture, rewards and targets are
 * looked up by that number when they are needed. Build makes the button and the reward icons,
 * which Draw then fills, so Build has to come first.
 */
#include "game/activities/bonuses/RewardDoubleSysManager.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "engine/ui/Label.h"
#include "game/activities/common/EventPicture.h"
#include "game/activities/hub/GoFromWelfare.h"
#include "game/config/RewardCells.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace GameClient;
using namespace VNCommonFunc;

CLIENT_TABLE(RewardDoubleItemsDataMap);

namespace {

const WelfareTab rewardsTab({ActivityType_DoubleDrop}, &RewardDoubleSysManager::GetInstance);

}  // namespace

// --- The table. Behind a row's other columns stand its rewards.

void RewardDoubleItemsDataMap::SetMapCsv(List<Text> lines) {
  // Without this, reading the table a second time would leave each row in it twice.
  m_rows.Clear();
  for (const Cells& cells : FilledLines(lines)) {
    auto row = New<RewardDoubleItemData>();
    row->id = cells.GetInt(0);
    row->description = cells.GetText(4);
    row->image = cells.GetText(5);
    row->jumpSys = SystemsIn(cells.GetText(6));
    // Rewards take all cells from the eighth on, so a line may carry as many as it likes. Columns
    // 1 to 3 are not read.
    row->items = RewardsIn(cells, 7, cells.Count());
    m_rows.Add(row);
  }
}

Ref<RewardDoubleItemData> RewardDoubleItemsDataMap::getItemByID(int id) const {
  return m_rows.Find([=](const Ref<RewardDoubleItemData>& row) { return row->id == id; });
}

// --- The page.

RewardDoubleSysManager::RewardDoubleSysManager() : WelfarePage("RewardDoubleSys/RewardDoublePanel") {
  On(ServerEvents::handlePlayerDropDoubleState, &RewardDoubleSysManager::OnState);
  VornCore::HandleGMCmd("getDropDoubleState");
}

void RewardDoubleSysManager::OnState(std::int32_t open, std::int64_t secondsLeft, std::int32_t row) {
  // Only 1 opens the page. The row is kept as a number, so it may arrive before the table is
  // loaded.
  m_isOpen = open == 1;
  m_secondsLeft = secondsLeft;
  m_row = row;
}

Ref<RewardDoubleItemData> RewardDoubleSysManager::Row() const {
  auto table = VNLocalDataManager::GetLocalDataMap<RewardDoubleItemsDataMap>();
  // Nothing comes back both when the table isn't there and when it lacks the row, so callers need
  // a single test.
  return table ? table->getItemByID(m_row) : nullptr;
}

void RewardDoubleSysManager::Enter(ActivityType type) {
  WelfarePage::Enter(type);
  // The note holds the row and the day together, so the hint returns on the next day, or on the
  // same day if the server names another row.
  Seen::Note("RewardDouble", RowOfToday());
}

void RewardDoubleSysManager::Build() {
  // The row is looked up at the click and not while building, so the button follows a row that
  // changed since. Without a row the click does nothing.
  AddBtnMsg(m_root, "Button_Go", {this, [this](Ref<GameObject>) {
                                    if (auto row = Row()) GoFromWelfare(row->jumpSys, 2932);
                                  }});
  m_rewards = RewardIcons(m_root->Find("Con_Items"), 120);
}

void RewardDoubleSysManager::Draw() {
  auto row = Row();
  // With no row the page keeps what it showed before.
  if (!row) return;
  Widgets::SetText(m_root, "Label_Description", row->description);
  ShowEventPicture(m_root->Find("Texture_Title"), row->image, Str("RewardDoubleSys/", row->image),
                   AssetType::AT_Material);
  m_rewards.Show(row->items);
}
