/*
 * Stands between the native library and the scratch window. Wishes go out as text commands, and
 * the answers come back as server events, whose handlers update m_gold and m_crystal and then tell
 * the window, if one is open. The stage and the times are asked of the library at each call.
 * UpdateSys drives the open window each frame and closes it once the activity is over.
 */
#include "game/minigames/scratch/ScratchSys.h"

#include "abi/CommonRecords.h"
#include "engine/scene/Clock.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/minigames/scratch/ScratchSysUI.h"
#include "game/native/events/LotteryEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/import/Lottery.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardItemTapDialog.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

constexpr const char* tickets = "scratch tickets";
// The end of the activity names the run, so a look noted in one run doesn't keep the red point
// dark in a later run that ends on another day.
Text Run() {
  return Seen::DayOf(ClientImport::getWelfareLotteryActivityEndTime());
}

// The command is the name, a space and the number of the ticket: "buyWelfareLotteryTicket 1" for
// gold, 3 for crystal.
void Request(const char* what, ScratchTicket ticket) {
  VornCore::HandleGMCmd(Str(what, " ", static_cast<int>(ticket)));
}

// A time already past gives 0, not a negative span: with now at 1000, 1060 gives 60 and 940 gives
// 0.
std::int64_t SecondsUntil(std::int64_t time) {
  return std::max<std::int64_t>(time - static_cast<std::int64_t>(getDateSec()), 0);
}

void ShowPrize(const SWelfareLotteryActivityAward& award) {
  RewardItemTapDialog::GetInstance()->SetRewardItems(
      {PubMethod::GetItemNormalData(PlayerReward::Of(award.award_type, award.award_id, award.award_count))});
  PubMethod::PlaySound(AudioType::GetReward);
}

}  // namespace

ScratchSys::ScratchSys() {
  On(ServerEvents::handlePlayerWelfareLotteryInfo, &ScratchSys::OnInfo);
  On(ServerEvents::handleGlobalWelfareLotteryInfo, &ScratchSys::ReadActivity);
  On(ServerEvents::handleWelfareLotteryTicketBuyResponse, &ScratchSys::OnBought);
  On(ServerEvents::handleWelfareLotteryTicketOpenResponse, &ScratchSys::OnOpened);
  On(ServerEvents::handleWelfareLotteryTicketRecvResponse, &ScratchSys::OnReceived);
  // Without this first reading the prices and item ids would stay at their defaults until the next
  // global event.
  ReadActivity();
}

void ScratchSys::Destroy() {
  ServerListener::Destroy();
  ExitSys();
}

// --- What the native library knows.

EWelfareLotteryStage ScratchSys::Stage() const {
  return EWelfareLotteryStage(ClientImport::getWelfareLotteryActivityStatus());
}

void ScratchSys::ReadActivity() {
  for (auto ticket : {ScratchTicket::Gold, ScratchTicket::Crystal}) {
    int type = static_cast<int>(ticket);
    ClientImport::getWelfareLotteryActivityInfo(type, KindOf(type).data);
  }
}

int ScratchSys::TicketsOf(ScratchTicket ticket) const {
  // Without a bag there are no tickets, so callers need no check of their own.
  auto bag = game_client_->item_bag_;
  return bag ? bag->getItemCount(Of(ticket).data.lottery_item_id) : 0;
}

std::int64_t ScratchSys::BuyTime() const {
  return SecondsUntil(ClientImport::getWelfareLotteryActivityBuyTime());
}
std::int64_t ScratchSys::EndTime() const {
  return SecondsUntil(ClientImport::getWelfareLotteryActivityEndTime());
}

// Tickets to buy, until one has looked; then tickets to open.
bool ScratchSys::CheckRedPoint() const {
  EWelfareLotteryStage stage = Stage();
  if (stage == EWelfareLotStage_Open)
    return TicketsOf(ScratchTicket::Gold) || TicketsOf(ScratchTicket::Crystal);
  bool isBuying = stage == EWelfareLotStage_Buy || stage == EWelfareLotStage_Buy10;
  // The library is asked here because the toBuy fields stay 0 until OnInfo has run.
  return isBuying && !Seen::Has(tickets, Run()) &&
         (ClientImport::getWelfareLotteryPlayerGoldBuyCount(Me()) > 0 ||
          ClientImport::getWelfareLotteryPlayerDiamondBuyCount(Me()) > 0);
}

// --- The window.

void ScratchSys::Enter() {
  // The answer lands in OnInfo. If it comes before the window exists, the page reads the stored
  // numbers; if later, RefreshBuying brings them in.
  VornCore::HandleGMCmd("getPlayerWelfareLotteryInfo");
  if (!m_scratchUI) m_scratchUI = New<ScratchSysUI>();
  m_scratchUI->Show();
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
  Seen::Note(tickets, Run());
}

void ScratchSys::ExitSys() {
  if (!m_scratchUI) return;
  // The member is emptied before Destroy, so a call that comes back here meanwhile returns at the
  // check above.
  std::exchange(m_scratchUI, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

void ScratchSys::UpdateSys() {
  if (!m_scratchUI) return;
  m_scratchUI->Update();
  if ((m_second += Clock::Delta()) < 1) return;
  m_second = 0;
  // Past this line the activity is over and ExitSys drops the window, so nothing after it may use
  // m_scratchUI.
  if (Stage() != EWelfareLotStage_Empty) return m_scratchUI->UpdateSec();
  Toast(3283);  // "This event is over"
  ExitSys();
}

void ScratchSys::Buy(ScratchTicket ticket) {
  Request("buyWelfareLotteryTicket", ticket);
}
void ScratchSys::RouletteWatched(ScratchTicket ticket) {
  // Set at once, without waiting for an answer, so that the page's next Show goes to the ticket
  // and not to the draw.
  KindOf(static_cast<int>(ticket)).watched = true;
  Request("openWelfareLotteryUI", ticket);
}
void ScratchSys::Open(ScratchTicket ticket) {
  Request("openWelfareLotteryTicket", ticket);
}
void ScratchSys::Finished(ScratchTicket ticket) {
  Request("recvWelfareLotteryTicket", ticket);
}

// --- Answers.

void ScratchSys::OnInfo(std::int32_t gold, std::int32_t crystal, bool goldWatched, bool crystalWatched) {
  m_gold.toBuy = gold;
  m_gold.watched = goldWatched;
  m_crystal.toBuy = crystal;
  m_crystal.watched = crystalWatched;
  if (m_scratchUI) m_scratchUI->RefreshBuying();
}

void ScratchSys::OnBought(std::int32_t type, bool success, std::int32_t, Award award) {
  if (!success) return;
  // Counted down here, so the page shows the new number without another request.
  --KindOf(type).toBuy;
  ShowPrize(*award);
  if (m_scratchUI) m_scratchUI->RefreshBuying();
}

void ScratchSys::OnOpened(std::int32_t type, bool success, std::int32_t, Award, List<std::int32_t> heads) {
  // A refusal is passed on as a null list, which the page shows as having no ticket.
  if (m_scratchUI) m_scratchUI->ShowTicket(ScratchTicket(type), success ? heads : nullptr);
}

void ScratchSys::OnReceived(std::int32_t type, bool success, std::int32_t prize, Award award) {
  if (!success) return;
  // A negative prize means that nothing was given, yet the ticket is over, so the page moves on in
  // both cases.
  prize < 0 ? Toast(10240) : ShowPrize(*award);  // "The reward could not be taken"
  if (m_scratchUI) m_scratchUI->AfterTicket(ScratchTicket(type));
}
