/*
 * Runs the fishing contest: enters the farm's scene, builds the screen when that is loaded, sells
 * rods, casts, and shows the ranking. StartFishing checks the contest and the rod, OnGetFishReward
 * reports hit or miss, and OnFished shows the server's answer. m_curRod and m_buyRodCount carry
 * the choice from the button to these later steps. Screen and data are made in OnSceneLoaded and
 * dropped in ExitSys, so what may run outside that span checks for the screen first.
 */
#include "game/minigames/fishing/TimeLimitedFishingSys.h"

#include <set>

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/MinigameRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/core/HeldTimer.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/minigames/farm/FarmSysScene.h"
#include "game/minigames/farm/HomeFarmScene.h"
#include "game/minigames/fishing/TimeLimitedFishingSysUI.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const RedTip tip(ELimitSystemType_TimeLimitedFishing, &TimeLimitedFishingSys::CheckOpen);

// The figure of the board has a thousand for each kind, the noblest first.
std::array<int, 3> CatchesOf(int figure) {
  // With 1000 for each kind, 2003005 becomes {5, 3, 2}: the lowest digits come first in the array,
  // the order Caught uses too. A negative figure counts as 0, since its remainders would be
  // negative. The last kind is not cut off by a remainder.
  constexpr int ofKind = catchesOfKind;
  figure = std::max(figure, 0);
  return {figure % ofKind, figure / ofKind % ofKind, figure / ofKind / ofKind};
}

}  // namespace

TimeLimitedFishingSys::TimeLimitedFishingSys() : SubSysBase(ESubSys::TimeLimitFishing) {}

bool TimeLimitedFishingSys::CheckOpen() {
  return GetTimeLimitFishingState() == ETimeLimitFishingState::eRunning;
}
ETimeLimitFishingState TimeLimitedFishingSys::GetTimeLimitFishingState() {
  // Read afresh on each call, so the contest can end between two presses. Without a status from
  // the server it counts as closed.
  auto status = game_client_->m_viewTimeLimitFishingData;
  if (!status || NewSysOpenDialog::CheckOpen(ELimitSystemType_TimeLimitedFishing))
    return ETimeLimitFishingState::eClose;
  return static_cast<ETimeLimitFishingState>(status->state);
}

// --- Coming and leaving.

void TimeLimitedFishingSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  // The screen is not built here but in OnSceneLoaded. Until then m_timeLimitedFishingSysUI is
  // null, and UpdateSys does nothing.
  SubSysBase::EnterSys(time, para);
  HomeFarmScene::Enter({this, &TimeLimitedFishingSys::OnSceneLoaded});
}

void TimeLimitedFishingSys::OnSceneLoaded() {
  if (auto scene = HomeFarmScene::OnCamera()) scene->SetCameraPosToFishing();
  // Has to come before the screen, which gets the data in Init and whose buttons use it.
  RefreshData();
  m_timeLimitedFishingSysUI =
      New<TimeLimitedFishingSysUI>(this, FishingScreen::ButtonCall{this, &TimeLimitedFishingSys::ButtonClick},
                                   Callback<bool>{this, &TimeLimitedFishingSys::OnGetFishReward});
  m_timeLimitedFishingSysUI->Init(m_timeLimitedFishingData);
}

void TimeLimitedFishingSys::RefreshData() {
  m_timeLimitedFishingData = New<TimeLimitedFishingData>();
  auto& data = *m_timeLimitedFishingData;
  // The variables are numbered from 1: i = 0 reads GV_TimeLimitFish1ID.
  for (int i = 0; i < 3; ++i)
    data.fish[i] = static_cast<int>(getGlobalVar(Str("GV_TimeLimitFish", i + 1, "ID")));
  auto ids = getGatherFishTableDataIds();
  // With fewer rows than rods both keep rodId 0. StartFishing then says there is no rod, and
  // BuyRod does nothing.
  if (ids.Count() < std::ssize(data.rods)) return;
  for (int i = 0; i < std::ssize(data.rods); ++i) {
    auto row = getGatherFishTableData(ids[i]);
    // Set even when the row can't be read; rodId stays 0 then, which marks the rod as not to be
    // had.
    data.rods[i].guid = ids[i];
    if (row)
      data.rods[i] = {ids[i], row->item_id_, row->cost_count_, row->cost_add_,
                      static_cast<ECostType>(row->cost_type_)};
  }
}

void TimeLimitedFishingSys::UpdateSys(double) {
  if (m_timeLimitedFishingSysUI) m_timeLimitedFishingSysUI->OnUpdate();
}

void TimeLimitedFishingSys::ExitSys() {
  SubSysBase::ExitSys();
  // First of all, because a step of the held timer refreshes the buy dialog and would use the
  // screen and the data dropped below.
  OnReleaseAddBuyCount();
  if (auto ui = std::exchange(m_timeLimitedFishingSysUI, nullptr)) ui->Destroy();
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  m_timeLimitedFishingData = nullptr;
}

// --- Buttons.

void TimeLimitedFishingSys::ButtonClick(FishingBtnEvent event) {
  // Indices into rods, in the order of the table's rows. ComputeRodPrice relies on 0 being the
  // plain one.
  enum { Normal, Senior };
  switch (event) {
    case FishingBtnEvent::back:
      return m_timeLimitedFishingSysUI->Reset();
    case FishingBtnEvent::addCoin:
      return PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
    case FishingBtnEvent::addmoney:
      GoTo(New<ChangeSysPara>(ESubSys::ChargeSys));
      return;
    case FishingBtnEvent::closeSys:
      return HomeFarmScene::LeaveForLobby();
    case FishingBtnEvent::startNormalFishing:
      return StartFishing(Normal);
    case FishingBtnEvent::startSeniorFishing:
      return StartFishing(Senior);
    case FishingBtnEvent::buyNormalRod:
      return BuyRod(Normal);
    case FishingBtnEvent::buySeniorRod:
      return BuyRod(Senior);
    case FishingBtnEvent::showRank:
      // Only asks; the panel opens in handleBillBoardTop when the rows arrive.
      return VornCore::HandleGMCmd(Str("getSortTop ", ToInt(EBillBoardType_FishAct)));
    case FishingBtnEvent::showTips:
      return NPCWordInstructionDialog::GetInstance()->ShowExplain("gather_fish", nullptr);
    default:
      return;
  }
}

// The player may stand there when it ends.
void TimeLimitedFishingSys::SendHome() {
  constexpr int overForToday = 10092;
  Toast(overForToday);
  HomeFarmScene::LeaveForLobby();
}

// The contest is checked before the rod, so that a player who stayed past the end is sent home
// rather than told to get a rod.
void TimeLimitedFishingSys::StartFishing(int rod) {
  if (!CheckOpen()) return SendHome();
  constexpr int noRod = 10090;
  auto item = static_cast<std::uint16_t>(m_timeLimitedFishingData->rods[rod].rodId);
  if (!item || !game_client_->item_bag_->getItemCount(item)) return Toast(noRod);
  // Kept for OnGetFishReward, which runs only when the ring is done and must name the same rod.
  // BuyRod writes this field too.
  m_curRod = rod;
  m_timeLimitedFishingSysUI->ShowSelectRodPanel(false);
  m_timeLimitedFishingSysUI->GoFishing();
}

void TimeLimitedFishingSys::OnGetFishReward(bool isHit) {
  // The server knows the rod by the guid of its table row, not by index or item. A hit with guid 7
  // sends the numbers 7 and 1.
  VornCore::HandleGMCmd(
      Str("playerTimeLimitFishFish ", m_timeLimitedFishingData->rods[m_curRod].guid, " ", isHit ? 1 : 0));
}

// --- Buying rods.

void TimeLimitedFishingSys::BuyRod(int rod) {
  if (!CheckOpen()) return SendHome();
  if (!m_timeLimitedFishingData->rods[rod].rodId) return;
  m_curRod = rod;
  // Each purchase starts from the smallest count, whatever the last one ended with.
  m_buyRodCount = TimeLimitedFishingData::MIN_BUY_COUNT;
  RefreshBuyDialog();
}

// The price depends on how many of this rod were bought before: for 2 more after 3, the count 2
// and the 3 are both passed on. Without a status none count as bought.
int TimeLimitedFishingSys::ComputeRodPrice() const {
  auto status = game_client_->m_viewTimeLimitFishingData;
  int bought = !status ? 0 : m_curRod == 0 ? status->buy_time1 : status->buy_time2;
  return getGatherFishFishCostCount(m_timeLimitedFishingData->rods[m_curRod].guid, m_buyRodCount, bought);
}

void TimeLimitedFishingSys::RefreshBuyDialog() {
  const TimeLimitedFishingInfo& rod = m_timeLimitedFishingData->rods[m_curRod];
  m_timeLimitedFishingSysUI->RefreshBuyRodDialog(rod.rodId, m_buyRodCount, ComputeRodPrice(), rod.priceType);
}

// While the button is held the count changes by add at each step of the timer, and the dialog
// follows with a new price. add is captured by value because the step outlives this call.
void TimeLimitedFishingSys::OnPressAddBuyCount(int add) {
  constexpr float interval = 0.1f;
  auto step = [=, this] {
    // Keeps the count in range at both ends: 1 with an add of -1 would be 0 and stays 1.
    m_buyRodCount = std::clamp(m_buyRodCount + add, TimeLimitedFishingData::MIN_BUY_COUNT,
                               TimeLimitedFishingData::MAX_BUY_COUNT);
    RefreshBuyDialog();
  };
  m_addCountId = TimerHelper::SetHeldTimer({this, step}, interval);
}

// Also called by ExitSys, for a button still held when the player leaves.
void TimeLimitedFishingSys::OnReleaseAddBuyCount() {
  m_addCountId.Stop();
}

void TimeLimitedFishingSys::OnBuyRod() {
  const TimeLimitedFishingInfo& rod = m_timeLimitedFishingData->rods[m_curRod];
  // The price is worked out again, as the number already bought may have changed since the dialog
  // was drawn. If something is lacking the dialog stays open with its count.
  if (Terms().Take(rod.priceType, ComputeRodPrice()).TellLack()) return;
  m_timeLimitedFishingSysUI->ShowBuyRodDialog(false);
  VornCore::HandleGMCmd(Str("playerTimeLimitFishBuy ", rod.guid, " ", m_buyRodCount));
}

// --- What the server tells.

void TimeLimitedFishingSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleGatherFishFishResCmd, &TimeLimitedFishingSys::OnFished);
  On(ServerEvents::handleBillBoardTop, &TimeLimitedFishingSys::handleBillBoardTop);
}

void TimeLimitedFishingSys::OnFished(std::int32_t /*rod*/, std::int32_t result,
                                     const List<Ref<PlayerReward>>& rewards) {
  // Checked before the result, so a late answer doesn't send a player to the lobby who has already
  // left the pond.
  if (!m_timeLimitedFishingSysUI) return;
  if (result == FishCatch::ContestIsOver) return SendHome();
  // Only the first reward is shown. A missing or empty list gives 0, the catch that isn't known.
  m_timeLimitedFishingSysUI->FishingOver(result == FishCatch::Caught,
                                         rewards && rewards.Count() ? rewards[0]->reward_id_ : 0);
}

void TimeLimitedFishingSys::handleBillBoardTop(List<Ref<SBillBoardData>> rows) {
  if (!m_timeLimitedFishingSysUI) return;
  auto ranks = Ranks::New();
  std::set<std::int64_t> known;
  // Sorted before duplicates are dropped, so a player listed at 3 and at 1 keeps place 1; the
  // later row is logged and skipped. Without rows the panel still opens, with the player's own
  // line.
  if (rows) rows.Sort([](auto& one, auto& other) { return one->sort_index - other->sort_index; });
  for (int i = 0; rows && i < rows.Count(); ++i) {
    auto row = rows[i];
    if (!known.insert(row->db_player_id_).second) {
      EngineLog(LogLevel::Warning, Str("追加したいデータ：dbid=", row->db_player_id_,
                                       ",name=", row->playerName_, ",sort=", row->sort_index));
      continue;
    }
    auto rank = New<TimeLimitedFishingRankItemData>();
    rank->m_ID = row->db_player_id_;
    rank->m_ranking = row->sort_index;
    rank->m_level = row->player_level;
    rank->m_vip = row->player_vip_level;
    rank->m_name = row->playerName_;
    rank->fish = CatchesOf(row->billboard_prop1_);
    ranks.Add(rank);
  }
  m_timeLimitedFishingSysUI->ShowRankPanel(ranks, OwnRank(ranks));
}

// Takes the player's row from the list if there is one. Otherwise a line is made up from the local
// status, and its m_ranking stays 0 for no place.
Ref<TimeLimitedFishingRankItemData> TimeLimitedFishingSys::OwnRank(const Ranks& ranks) const {
  auto player = game_client_->player_;
  auto own = ranks.Find([&](auto& one) { return one->m_ID == player->playerID_; });
  if (own) return own;
  own = New<TimeLimitedFishingRankItemData>();
  own->m_ID = player->playerID_;
  own->m_name = player->playerName_;
  own->m_level = player->player_level_;
  own->fish = Caught();
  return own;
}

std::array<int, 3> TimeLimitedFishingSys::Caught() {
  auto status = game_client_->m_viewTimeLimitFishingData;
  // Before the server has told a status, all three kinds count as 0.
  if (!status) return {};
  return {status->fish1, status->fish2, status->fish3};
}
