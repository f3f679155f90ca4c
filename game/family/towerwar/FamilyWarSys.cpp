/*
 * Holds the state of the tower war and chooses which phase is on screen: preparing, fighting or
 * resting. EnterSys asks the server how the war stands and shows an empty panel meanwhile;
 * ReSetStage then replaces the phase manager according to the war's record. UpdateSys keeps the
 * countdown of the score bar and asks for fresh data when a stage runs out and at fixed intervals.
 * Requests go out as text commands, and their answers come back through the events bound in
 * RegisterHandler. The phase managers read the shared state through their reference back to this
 * class.
 */
#include "game/family/towerwar/FamilyWarSys.h"

#include "abi/BattleEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyWarRecords.h"
#include "engine/scene/Clock.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/battle/formation/FormationDialog.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/family/towerwar/FamilyWarBattleData.h"
#include "game/family/towerwar/FamilyWarPrepareMgr.h"
#include "game/family/towerwar/FamilyWarRestMgr.h"
#include "game/family/towerwar/fighting/FamilyWarFightingData.h"
#include "game/family/towerwar/fighting/FamilyWarFightingMgr.h"
#include "game/family/towerwar/fighting/FamilyWarScoreInfoUI.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

FamilyWarSys::FamilyWarSys() : SubSysBase(ESubSys::FamilyWar) {}

// Ties each server event to one method; an answer without a line here would not reach this class.
void FamilyWarSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleFamilyWarSyncInfo, &FamilyWarSys::OnSyncInfo);
  On(ServerEvents::handleFamilyWarGetTowerInfo, &FamilyWarSys::OnTowerInfo);
  On(ServerEvents::handleFamilyWarStationTower, &FamilyWarSys::OnStationTower);
  On(ServerEvents::handleFamilyWarAttackTower, &FamilyWarSys::OnAttackTower);
  On(ServerEvents::handleFamilyWarGetMyTroops, &FamilyWarSys::OnMyTroops);
  On(ServerEvents::handleFamilyWarRelive, &FamilyWarSys::OnRelive);
  On(ServerEvents::handleFamilyWarGetMyBattLogs, &FamilyWarSys::OnMyBattLogs);
  On(ServerEvents::handleFamilyWar_LivenessPurchase, &FamilyWarSys::OnPurchase);
  On(ServerEvents::handleFamilyWar_ToplistGet, &FamilyWarSys::OnLivenessRanks);
  On(ServerEvents::handleFamilyWar_WarListGet, &FamilyWarSys::OnWarRanks);
  On(ServerEvents::handleFamilyWar_LivenessTreasure, &FamilyWarSys::OnTreasure);
  On(ServerEvents::handleFamilyWar_LivenessBuffData, &FamilyWarSys::OnBuffs);
  On(ServerEvents::handleFamilyWarSyncFieldInfo, &FamilyWarSys::OnSyncFieldInfo);
  On(ServerEvents::handleFamilyWar_TransRsp, &FamilyWarSys::OnExchanged);
  On(ServerEvents::handleFamilyWarGetMyCards, &FamilyWarSys::OnMyCards);
}

void FamilyWarSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  constexpr float usualInterval = 60;
  SubSysBase::EnterSys(time, para);
  // Arms the single request that UpdateSys sends once the running stage has ended.
  m_stageEndSendSyncCmd = true;
  auto interval = static_cast<float>(getGlobalVar("GV_FamilyWar_SyncFieldInfo_Interval"));
  // A value of zero or less would make UpdateSys send a request on every frame, so 60 seconds are
  // used instead.
  m_syncFieldInfoInterval = interval > 0 ? interval : usualInterval;
  cardLevelLimit = TruncateToInt(getGlobalVar("GV_FamilyWar_CardLevelLimit"));
  cardRankLimit = TruncateToInt(getGlobalVar("GV_FamilyWar_CardRankLimit"));
  m_familyWarPrepareMgr = New<FamilyWarPrepareMgr>(this);
  // The war's record is not known yet, so ReSetStage cannot choose a phase. This panel stands in
  // until it can.
  m_familyWarPrepareMgr->ShowEmptyPanel();
  FamilyWarSystem::sendSyncInfoMessage();
  GameClientAdapter::answerAtOnce(2);  // how the war stands, and before one the families' liveness
}

// Clears all three managers, so the caller need not know which one is up. Each member is emptied
// before its manager is destroyed.
void FamilyWarSys::DropPhase() {
  if (auto phase = std::exchange(m_familyWarPrepareMgr, nullptr)) phase->Destroy();
  if (auto phase = std::exchange(m_familyWarFightingMgr, nullptr)) phase->Destroy();
  if (auto phase = std::exchange(m_familyWarRestMgr, nullptr)) phase->Destroy();
}

void FamilyWarSys::ExitSys() {
  // The phases go first because they still refer to this class and its data, which is dropped
  // below.
  DropPhase();
  if (auto panel = std::exchange(m_familyWarBadgeExchangePanelUI, nullptr)) panel->Destroy();
  if (auto bar = std::exchange(m_familyWarScoreInfoUI, nullptr)) bar->Destroy();
  if (auto ranking = std::exchange(m_rankingDialogUI, nullptr)) ranking->Destroy();
  m_curBattle = nullptr;
  // Both timers start from zero at the next entry, so no request follows at once from time counted
  // earlier.
  m_timer = m_timer4SyncFieldInfo = 0;
  m_familyWarInfo = nullptr;
  m_familyWarFightingTowerDataList = nullptr;
  m_familyWarMyTroopsInfo = nullptr;
  m_familyWarMyBattLogsInfo = nullptr;
  m_familyWarBadgeExchangeDataList = m_familyWarBadgeExchangeDataList.New();
  SubSysBase::ExitSys();
}

// --- The phases.

void FamilyWarSys::ReSetStage() {
  // The old phase is destroyed even if the same one follows, so its panels are always built anew.
  // The war's record must be set before this is called.
  DropPhase();
  auto chat = ChatDialogMgr::GetInstance();
  int stage = m_familyWarInfo->stage_, over = m_familyWarInfo->game_over_;
  // The order of the cases matters. Up to the prewar stage the preparation shows whatever
  // game_over_ says, and fighting needs it to be exactly 0. The rest panel takes a value of 1 in a
  // later stage, or the ending stage with any value. What remains, such as a value of 2 during a
  // battle, is reported and leaves the screen.
  if (stage <= EFamilyWarStage_Prewar) {
    m_familyWarPrepareMgr = New<FamilyWarPrepareMgr>(this);
    m_familyWarPrepareMgr->ShowPreparePanel();
    chat->Show(false);
  } else if (stage < EFamilyWarStage_Ending && over == 0) {
    m_familyWarFightingMgr = New<FamilyWarFightingMgr>(this);
    m_familyWarFightingMgr->EnterFighting();
    chat->Show(true);
  } else if (over == 1 || stage == EFamilyWarStage_Ending) {
    m_familyWarRestMgr = New<FamilyWarRestMgr>(this);
    m_familyWarRestMgr->ShowRestPanel();
    chat->Show(false);
  } else {
    Toast(1059);  // "The state of the tower war is unknown"
    PubMethod::NormalBackToLastSysCall();
  }
}

// A stage ends when the next one begins, so the first battle ends at the time of the second. 0
// means there is no end to wait for: no record, a finished war, or a stage outside preparation and
// the three battles.
std::int64_t FamilyWarSys::StageEnd() const {
  if (!m_familyWarInfo || m_familyWarInfo->game_over_) return 0;
  const FamilyWarInfo& war = *m_familyWarInfo;
  switch (war.stage_) {
    case EFamilyWarStage_Prepare:
      return war.battle1_time_;
    case EFamilyWarStage_Battle_1:
      return war.battle2_time_;
    case EFamilyWarStage_Battle_2:
      return war.battle3_time_;
    case EFamilyWarStage_Battle_3:
      return war.ending_time_;
    default:
      return 0;
  }
}

void FamilyWarSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_familyWarFightingMgr) m_familyWarFightingMgr->Update(time);
  std::int64_t end = StageEnd();  // none outside the battlefield
  m_timer += Clock::Delta();
  // The countdown and the check for the end run once a second and not on every frame.
  if (m_timer >= 1) {
    m_timer = 0;
    if (end && m_bottomShow && m_familyWarScoreInfoUI)
      m_familyWarScoreInfoUI->SetBattleTips(GetBattleTipsStr());
    bool hasEnded = end && server_time() > getDateTime(static_cast<double>(end));
    // The flag is read and cleared only after the stage has ended, so the request goes out once
    // and not every second until the server answers.
    if (hasEnded && std::exchange(m_stageEndSendSyncCmd, false)) FamilyWarSystem::sendSyncFieldInfoMessage();
  }
  m_timer4SyncFieldInfo += Clock::Delta();
  // Runs apart from the request above and repeats, so the field's data is renewed during a stage
  // as well.
  if (m_timer4SyncFieldInfo >= m_syncFieldInfoInterval) {
    m_timer4SyncFieldInfo = 0;
    if (StageEnd()) FamilyWarSystem::sendSyncFieldInfoMessage();
  }
}

void FamilyWarSys::ReSendGetTowerInfoMessage() {
  // Asks again only for the tower on show; outside the fighting phase, or with no tower chosen,
  // nothing is sent.
  auto tower = m_familyWarFightingMgr ? m_familyWarFightingMgr->CurShowTowerData() : nullptr;
  if (tower) FamilyWarSystem::sendGetTowerInfoMessage(tower->id());
}

void FamilyWarSys::ShowQuestionDialog() {
  NPCWordInstructionDialog::GetInstance()->ShowExplain(NPCWORDINSTRUCTION_QUESTION, nullptr);
}

// Makes new objects on every call, so the rewards they have built are not shared between callers.
// A missing table gives an empty list.
List<Ref<FamilyWarBattleData>> FamilyWarSys::GetFamilyWarBattleDataList() {
  auto battlefields = List<Ref<FamilyWarBattleData>>::New();
  auto table = VNLocalDataManager::GetLocalDataMap<FamilyWarBattleFieldDataMap>();
  if (!table) return battlefields;
  for (const auto& row : table->GetDataList()) {
    auto battlefield = New<FamilyWarBattleData>();
    battlefield->SetData(row);
    battlefields.Add(battlefield);
  }
  return battlefields;
}

// --- The score bar.

void FamilyWarSys::ShowFamilyWarScoreInfo(bool showBottom) {
  // UpdateSys reads this too and renews the countdown only while the lower part is shown.
  m_bottomShow = showBottom;
  // The bar is kept across phases and made again only when its root is gone.
  if (!m_familyWarScoreInfoUI || !m_familyWarScoreInfoUI->GetRoot()) {
    m_familyWarScoreInfoUI = New<FamilyWarScoreInfoUI>(PubMethod::OnScreen("FamilyWar/FamilyWarScoreInfo"));
  }
  m_familyWarScoreInfoUI->Enable(true);
  if (m_curBattle) m_familyWarScoreInfoUI->SetBattleName(m_curBattle->battleNameWithColor());
  m_familyWarScoreInfoUI->ShowBottom(showBottom);
  RefreshScoreInfoUI();
}

void FamilyWarSys::RefreshScoreInfoUI() {
  if (!m_familyWarScoreInfoUI) return;
  m_familyWarScoreInfoUI->SetBattleTips(GetBattleTipsStr());
  m_familyWarScoreInfoUI->SetScoreData(GetFamilyWarFamilyScoreData1(), GetFamilyWarFamilyScoreData2());
}

Text FamilyWarSys::GetBattleTipsStr() {
  if (!m_familyWarInfo) return "";
  // Text numbers run in the order of the stages: Prepare gives 1061, a stage two further on 1063.
  // A new stage in between would shift all later texts.
  constexpr int captions = 1061 - EFamilyWarStage_Prepare;
  TimeSpan left;
  Text caption = "";
  if (std::int64_t end = StageEnd()) {
    // Held at zero, or the clock would turn negative between the end of a stage and the server's
    // next answer.
    left = std::max(getDateTime(static_cast<double>(end)) - server_time(), TimeSpan());
    int stage = m_familyWarInfo->stage_;
    // "Until the first battle (a clock follows)"
    caption = stage == EFamilyWarStage_Prepare ? Lang(1061) : Lang(captions + stage, {StageName(stage)});
  }
  // Without an end the caption is empty and the time zero, but the clock is still written.
  // Fractions of a second are cut off.
  Text time = PubMethod::Span(static_cast<std::int64_t>(left.TotalSeconds()));
  return Str(caption, " [32ffd1]", time, "[-]");
}

Text FamilyWarSys::StageName(int stage) {
  // Counts on from the first stage's text, so the stage after Prepare reads 1047.
  return Lang(1046 + stage - EFamilyWarStage_Prepare);  // "Preparation"
}

// --- Requests.

void FamilyWarSys::SendBattleReplayCmd(const Ref<FamilyWarBattLogInfo>& log) {
  if (!log) return;
  // The id is a word of the command: with a blank in it, it would say something else.
  for (char letter : log->log_id_.String()) {
    // Refuses blanks, control characters and delete: an id of "a b" sends nothing. The cast
    // matters where char is signed, as the bytes of letters beyond ASCII would be negative there
    // and count as below a blank.
    if (static_cast<unsigned char>(letter) <= ' ' || letter == '\x7f') return;
  }
  WatchBattle(Str("requestBattleReplay ", ToInt(EServerBattleType_FamilyWar), " ", log->log_id_));
}
void FamilyWarSys::SendWarToplistReq(int tab) {
  VornCore::HandleGMCmd(Str("familyWar_wartoplistreq ", tab));
}
void FamilyWarSys::SendTransreq(int id) {
  VornCore::HandleGMCmd(Str("familyWar_transreq ", id));
}
// The preparation phase sends this when its panel is shown, when the ranking is opened, and before
// it asks for the buffs.
void FamilyWarSys::SendLivenessToplistReq() {
  VornCore::HandleGMCmd("familyWar_livenesstoplistreq");
}
// Sent by the preparation phase once a ranking has come, not directly on the press.
void FamilyWarSys::SendBufferReq() {
  VornCore::HandleGMCmd("familyWar_buffreq");
}
// The id is the chest's position in the list, from 0, which is also its bit in boxState.
void FamilyWarSys::SendGetLivenessTreasure(int id) {
  VornCore::HandleGMCmd(Str("familyWar_livenesstreasure ", id));
}
// The id is the buff's position in the list, from 0. The rank and highest level are checked by
// OnBuffLvUp before the call, not here.
void FamilyWarSys::SendPurchaseReq(int id) {
  VornCore::HandleGMCmd(Str("familyWar_purchasereq ", id));
}
