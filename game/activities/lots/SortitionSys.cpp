/*
 * Talks with the server about the prayer lots and keeps what it last told for the screen to read.
 * InitPartyLeftTime(true) asks for the times; if the event is on, the player's numbers are asked
 * for next, and their arrival opens the screen. While the screen is open, the same message plays
 * the effect of a draw or a restore. Countdowns that reach zero come back as events and refresh
 * their labels.
 */
#include "game/activities/lots/SortitionSys.h"

#include "abi/LotteryRecords.h"
#include "abi/PlayerRecords.h"
#include "game/activities/lots/SortitionSysUI.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/FamilyEvents.h"
#include "game/ui/pubmethod/Prompts.h"

namespace {

// These values go out as numbers: a draw is \"praylotsmsg 1 0\".
enum SortitionReqType { req_sortition = 1, req_restore, req_sortitionInfo, req_activityinfo };

void Ask(SortitionReqType request) {
  VornCore::HandleGMCmd(Str("praylotsmsg ", static_cast<int>(request), " 0"));
}

}  // namespace

Ref<SortitionSys> SortitionSys::GetIns() {
  return TheOne<SortitionSys>();
}

SortitionSys::SortitionSys() {
  On(ServerEvents::handlePrayLotsMessage, &SortitionSys::HandlePrayLotsMessage);
  On(ServerEvents::handlePrayLotsRankInfo, &SortitionSys::HandleRefreshRankList);
  On(ServerEvents::handlePrayLotsActivityInfo, &SortitionSys::HandlePrayLotsActivityInfo);
  Listen(EventMainType::Sortition_Distribution_CDTime);
  Listen(EventMainType::Sortition_Party_CDTime);
}

void SortitionSys::Destroy() {
  ServerListener::Destroy();
  Exit();
}

// --- What its buttons and the lobby ask for.

void SortitionSys::InitPartyLeftTime(bool isEnter) {
  // Kept until the answer comes; a later call with false takes back a wish to enter that is still
  // waiting.
  m_isEnter = isEnter;
  Ask(req_activityinfo);
}
bool SortitionSys::CanDraw() {
  auto player = GameClient::game_client_->player_;
  return player && player->pray_lots_point_ >= GameClient::getGlobalVar("GV_PrayLotsCostScore");
}
void SortitionSys::ReqSortition() {
  // Set before asking, because the answer doesn't say whether it belongs to a draw or a restore.
  m_needDisplayEffect = true;
  PubMethod::PlaySound(AudioType::Sound_Shake);
  Ask(req_sortition);
}
void SortitionSys::ReqRestore() {
  m_needDisplayEffect = false;
  PubMethod::PlaySound(AudioType::JobDone);
  Ask(req_restore);
}
void SortitionSys::ReqSortitionInfo() {
  Ask(req_sortitionInfo);
}

// --- What the server tells.

void SortitionSys::HandlePrayLotsActivityInfo(std::int32_t bgnTime, std::int32_t endTime, bool) {
  m_endTime = endTime;
  double now = GameClient::getDateSec();
  // The start belongs to the event and the end doesn't; the flag the server sends along is not
  // used.
  m_isOpen = now >= bgnTime && now < endTime;
  if (std::exchange(m_isEnter, false) && m_isOpen) ReqSortitionInfo();
}

void SortitionSys::HandleRefreshRankList(std::int32_t luckNum, Ranking rankList) {
  m_luckNum = luckNum;
  m_rankList = rankList.Copy();
  // Lowest rank index first, as the screen takes the first three rows for the medals.
  m_rankList.Sort([](auto& x, auto& y) { return x->m_RankIdx - y->m_RankIdx; });
  if (m_sortitionUI) m_sortitionUI->RefreshRankInfo();
}

void SortitionSys::HandlePrayLotsMessage(std::int32_t cur_num, std::int32_t max_num, std::int32_t score,
                                         std::int32_t rank_idx, std::int32_t hit_cnt) {
  m_cur_num = cur_num, m_max_num = max_num, m_score = score;
  // The server counts places from 0, so its -1 becomes 0, no place.
  m_rank_idx = rank_idx + 1;
  m_hit_cnt = hit_cnt;
  OpenUI();
}

// A countdown on the screen ran out.
bool SortitionSys::HandleMessage(Ref<GameEvent> evt) {
  if (m_sortitionUI && evt->EvtType == EventMainType::Sortition_Distribution_CDTime)
    m_sortitionUI->RefreshLeftTime();
  if (m_sortitionUI && evt->EvtType == EventMainType::Sortition_Party_CDTime)
    m_sortitionUI->RefreshPartyLeftTime();
  return ServerListener::HandleMessage(evt);
}

// --- Its screen.

void SortitionSys::OpenUI() {
  // With the screen open, this message answers one of its buttons.
  if (m_sortitionUI) return m_sortitionUI->DisplayEffect();
  m_sortitionUI = New<SortitionSysUI>(this);
  m_sortitionUI->RefreshRankInfo();
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
}
bool SortitionSys::HotUpdate() {
  if (m_sortitionUI) m_sortitionUI->InitData();
  return static_cast<bool>(m_sortitionUI);
}
void SortitionSys::Exit() {
  // Keeps the fake scene as it is when there was no screen to close.
  if (!m_sortitionUI) return;
  std::exchange(m_sortitionUI, nullptr)->destory();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}
