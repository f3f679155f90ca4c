/*
 * Runs the prayer lots: requests leave as numbered "praylotsmsg" commands, and the answers come
 * back through OnTimes, OnRanking and OnLots. OnTimes decides whether it is open and, if the
 * caller wanted it opened, asks for the player's lots. OnLots then builds the screen when there is
 * none. Lots and ranking are kept here, so either may arrive first.
 */
#include "game/activities/SortitionSys.h"

#include "abi/LotteryRecords.h"
#include "game/activities/lots/SortitionSysUI.h"
#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/lobby/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/events/FamilyEvents.h"
#include "game/ui/pubmethod/Prompts.h"

namespace {

// These numbers go into the command text as they are, so their order matters.
enum Request { Draw = 1, Restore, Info, Times };

}  // namespace

Ref<SortitionSys> SortitionSys::GetIns() {
  return TheOne<SortitionSys>();
}

SortitionSys::SortitionSys() {
  On(ServerEvents::handlePrayLotsMessage, &SortitionSys::OnLots);
  On(ServerEvents::handlePrayLotsRankInfo, &SortitionSys::OnRanking);
  Handle("handlePrayLotsActivityInfo", &SortitionSys::OnTimes);
}
SortitionSys::~SortitionSys() = default;

void SortitionSys::Destroy() {
  ServerListener::Destroy();
  Exit();
}

void SortitionSys::Ask(int request) {
  VornCore::HandleGMCmd(Str("praylotsmsg ", request, " 0"));
}

void SortitionSys::InitPartyLeftTime(bool isEnter) {
  // Set before asking, since OnTimes reads it when the answer comes.
  m_opens = isEnter;
  Ask(Times);
}
bool SortitionSys::IsOpenSortition() {
  return m_timeLeft.Left() > 0;
}

void SortitionSys::ReqSortition() {
  m_isDraw = true;
  PubMethod::PlaySound(AudioType::Sound_Shake);
  Ask(Draw);
}
void SortitionSys::ReqRestore() {
  m_isDraw = false;
  PubMethod::PlaySound(AudioType::JobDone);
  Ask(Restore);
}

void SortitionSys::OnTimes(std::int32_t begin, std::int32_t end, bool) {
  double now = GameClient::getDateSec();
  // Before the beginning no time is left: with begin 1000 and end 1600, 1200 gives 400 but 900
  // gives 0.
  m_timeLeft.Start(now >= begin ? end - now : 0);
  VornCore::GetIntance()->GetEventMgr()->SendEvent(
      New<GameEvent>(EventMainType::RefreshSortitionEnter, Value()));
  if (IsOpenSortition() && m_opens) Ask(Info);
}

void SortitionSys::OnRanking(std::int32_t luckyDigit, Ranking ranking) {
  m_lots.luckyDigit = luckyDigit;
  m_ranking = ranking.Copy();
  m_ranking.Sort([](auto& a, auto& b) { return a->m_RankIdx - b->m_RankIdx; });
  if (m_ui) m_ui->ShowRanking(luckyDigit, m_ranking);
}

void SortitionSys::OnLots(std::int32_t current, std::int32_t best, std::int32_t points, std::int32_t place,
                          std::int32_t hits) {
  // A place sent as 0 becomes 1, and -1 becomes 0, which stands for none. The lucky digit isn't
  // part of this message, so the old one is carried over.
  m_lots = {current, best, points, place + 1, hits, m_lots.luckyDigit};
  if (m_ui) return m_isDraw ? m_ui->ShowDraw(m_lots) : m_ui->Show(m_lots);
  m_ui = New<SortitionSysUI>(this);
  m_ui->Show(m_lots);
  m_ui->ShowRanking(m_lots.luckyDigit, m_ranking);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
  m_timer = TimerHelper::SetRepeatTimer({this, &SortitionSys::ShowTime}, 1);
}

void SortitionSys::ShowTime() {
  if (m_ui) m_ui->ShowTime(m_timeLeft.Left());
}
bool SortitionSys::HotUpdate() {
  if (m_ui) m_ui->ShowPrizes();
  return static_cast<bool>(m_ui);
}
void SortitionSys::Exit() {
  // Resetting the id keeps a second Exit, such as the one from Destroy, from killing the same
  // timer again.
  TimerHelper::KillTimer(std::exchange(m_timer, -1));
  if (!m_ui) return;
  std::exchange(m_ui, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}
