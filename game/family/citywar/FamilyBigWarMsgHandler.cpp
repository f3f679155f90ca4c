/*
 * Takes each server message of the city war to its place: InitHandle ties event names to handlers,
 * and a handler puts the record into the data holder, calls the system, or does both. Where both
 * happen the holder is filled first, because most of those refresh calls carry no record. The
 * system may be gone while messages still come; then the holder is still updated and the display
 * is skipped. Some answers, such as the inspire ranking and the results of meetings, go straight
 * to the system and aren't kept here.
 */
#include "game/family/citywar/FamilyBigWarMsgHandler.h"

#include "abi/CityWarRecords.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/family/citywar/FamilyBigWarNetSender.h"
#include "game/family/citywar/FamilyBigWarSys.h"
#include "game/native/events/FamilyEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

// The base is torn down first, then the system is let go. The handlers test m_famWarSys before
// they use it, so a late message can't reach a system that has been cleaned up.
void FamilyBigWarMsgHandler::Destroy() {
  ServerListener::Destroy();
  m_famWarSys = nullptr;
}

// The names have to match the events exactly, whether they come from ServerEvents or are written
// out here. The handlers are virtual, so a pointer such as &Me::HandleFamWarMeetResp leads to the
// override of a derived class; such a class needs its own InitHandle only for other event names.
void FamilyBigWarMsgHandler::InitHandle() {
  using Me = FamilyBigWarMsgHandler;
  On(ServerEvents::handleFamWarSimpleInfoResp, &Me::HandleFamWarSimpleInfoResp);
  On("FamilyBigWarStageSync", &Me::HandleFamilyBigWarStageSyncResp);
  On("PSC_FamWar_CityInfo_Sync", &Me::HandleFamWarCityInfoSync);
  On("PSC_FamWar_GetReward_Resp", &Me::HandleFamWarGetRewardResp);
  On("PSC_FamWar_RewardInfo_Resp", &Me::HandleFamWarRewardInfoResp);
  On("PSC_FamWar_DeclareWar_Resp", &Me::HandleFamWarDeclareWarResp);
  On(ServerEvents::handleFamWarPlayerListInfoResp, &Me::HandleFamWarPlayerListInfoResp);
  On("PSC_FamWar_AllMyUsedCard_Resp", &Me::HandleFamWarAllMyUsedCardResp);
  On(ServerEvents::handleFamWarSetTeamResp, &Me::HandleFamWarSetTeamResp);
  On(ServerEvents::handleFamWarOtherTeamResp, &Me::HandleFamWarOtherTeamResp);
  On("InspireInfo_Sync", &Me::InspireInfoSync);
  On(ServerEvents::handleFamWarInspireResp, &Me::HandleFamWarInspireResp);
  On("PCS_FamWar_FamilyInspireRank_Resp", &Me::HandleFamWarInspireRankResp);
  On(ServerEvents::handleFamWarCityBaltleInfoResp, &Me::HandleFamWarCityBaltleInfoResp);
  On(ServerEvents::handleFamWarSetChairmanResp, &Me::HandleFamWarSetChairmanResp);
  On("PSC_FamWar_BattleInfo_Resp", &Me::HandleFamWarBattleInfoResp);
  On("PSC_FamWar_CityBattle_Sync", &Me::HandleFamWarCityBattleSync);
  On("PSC_FamWar_MyCity_Sync", &Me::HandleFamWarMyCitySync);
  On("ECID_NoRecord", &Me::HandleFamWarNoRecordResp);
  On("PSC_FamWar_BroadcastSetChairman", &Me::HandleBroadcastSetChairman);
  On("PSC_FamWar_Meet_Resp", &Me::HandleFamWarMeetResp);
  On("PSC_FamWar_Meet_Probability_Resp", &Me::HandleFamWarMeetProbabilityResp);
  On("PSC_FamWar_SettleTopList_Resp", &Me::HandleFamWarSettleTopListResp);
}

// --- Towns.

void FamilyBigWarMsgHandler::HandleFamWarSimpleInfoResp(Ref<PFamWarSimpleInfo> info) {
  // The refresh below takes no argument, so the record must be in the holder before it is called.
  Holder()->SetFamWarSimpleViewInfo(info);
  if (m_famWarSys) m_famWarSys->RefreshAllTownManagerAndMyInfo();
}
void FamilyBigWarMsgHandler::HandleFamWarMyCitySync(Ref<PFamMyCityList> towns) {
  Holder()->MyCityList = towns;
  if (m_famWarSys) m_famWarSys->RefreshMyCityInfo();
}
void FamilyBigWarMsgHandler::HandleFamilyBigWarStageSyncResp(Ref<PBroadcastFamWarStage>) {
  // The stage in the message isn't read here. The old details are dropped before the refresh, so
  // RefreshWarState can't meet an order of teams that belongs to the stage before; the holder has
  // none until HandleFamWarCityInfoSync brings new ones.
  Holder()->FamWarDetailedInfo = nullptr;  // who comes first in it depends on the stage
  if (m_famWarSys) m_famWarSys->RefreshWarState();
}
void FamilyBigWarMsgHandler::HandleFamWarCityInfoSync(Ref<PFamWarDetailedInfo> info) {
  Holder()->FamWarDetailedInfo = info;
}
void FamilyBigWarMsgHandler::HandleFamWarDeclareWarResp(Ref<PFamDeclareWarRet> answer) {
  // The answer isn't kept in the holder: without a system it is lost.
  if (m_famWarSys) m_famWarSys->DeclareWarFinish(answer);
}
void FamilyBigWarMsgHandler::HandleFamWarRewardInfoResp(Ref<PFamRewardInfo> reward) {
  Holder()->FamRewardInfo = reward;
}
void FamilyBigWarMsgHandler::HandleFamWarGetRewardResp(Ref<PFamRewardInfo> reward) {
  // An empty answer and one whose got is 1 end the same way, with the message and no dialog.
  if (!reward || reward->got == 1) return Toast(10323);  // "No reward to take"
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(
      Holder()->GetRewards(reward->cityid, reward->reward, reward->extra), false);
  // Taking a reward changes what is left to take, so the town's reward record is asked for again;
  // HandleFamWarRewardInfoResp stores what comes back. The dialog above doesn't need the system,
  // only this request does.
  if (m_famWarSys && m_famWarSys->NetSender()) m_famWarSys->NetSender()->FamwarRewardInfo(reward->cityid);
}

// --- Teams and governors.

void FamilyBigWarMsgHandler::HandleFamWarAllMyUsedCardResp(Ref<PAllMyUsedCard> cards) {
  Holder()->AllMyUsedCard = cards;
  // The arrival of the cards is what opens the dialog, so whoever asks for them through
  // FamwarAllMyUsedTeam should expect it to appear.
  if (m_famWarSys) m_famWarSys->ShowFormationDialog();
}
void FamilyBigWarMsgHandler::HandleFamWarSetTeamResp() {
  if (m_famWarSys) m_famWarSys->SetTownTeamFinish();
}
void FamilyBigWarMsgHandler::HandleFamWarOtherTeamResp(Ref<PFamWarLineup> lineUp) {
  if (m_famWarSys) m_famWarSys->ShowOtherTeamInfo(lineUp);
}
void FamilyBigWarMsgHandler::HandleFamWarPlayerListInfoResp(Ref<PFamWarMeritPointDetailList> members) {
  // Shares its place in the holder with HandleFamWarSetChairmanResp: whichever answer comes last
  // replaces the list. Only the other one goes on to tell the system.
  Holder()->MeritPointDetailList = members;
}
void FamilyBigWarMsgHandler::HandleFamWarSetChairmanResp(Ref<PFamWarMeritPointDetailList> members) {
  Holder()->MeritPointDetailList = members;
  if (m_famWarSys) m_famWarSys->SetChairmanFinish();
}
void FamilyBigWarMsgHandler::HandleBroadcastSetChairman(Ref<PFamBroadcastChairman> governor) {
  // Unlike the answers that are handed on as they come, an empty announcement is dropped here.
  if (m_famWarSys && governor) m_famWarSys->BroadcastSetChairman(governor);
}

// --- Inspiring, meeting heroes, the ranking.

void FamilyBigWarMsgHandler::InspireInfoSync(Ref<PFamWarInspireInfo> info) {
  Holder()->FamWarInspireInfo = info;
}
void FamilyBigWarMsgHandler::HandleFamWarInspireRankResp(Ref<PFamwarFamilyInspireRank> rank) {
  // The ranking goes to the system as an argument and has no place in the holder.
  if (m_famWarSys) m_famWarSys->RefreshInspireRank(rank);
}
void FamilyBigWarMsgHandler::HandleFamWarMeetResp(Ref<PFamwarMeetDataList> result) {
  if (m_famWarSys) m_famWarSys->MeetFinish(result);
}
void FamilyBigWarMsgHandler::HandleFamWarMeetProbabilityResp(Ref<PFamwarMeetProbList> probs) {
  if (m_famWarSys) m_famWarSys->RefreshMeetProb(probs);
}
void FamilyBigWarMsgHandler::HandleFamWarSettleTopListResp(Ref<FamwarCityTopAll> top) {
  Holder()->FamwarCityTopAllInfo = top;
  // The ranking is already stored at this point; the call passes only flags.
  if (m_famWarSys) m_famWarSys->CheckAndRefreshSettleTopUIData(false, true);
}

// --- Battles.

void FamilyBigWarMsgHandler::HandleFamWarBattleInfoResp(Ref<PFamWarCityBattleSimpleInfoList> battles) {
  constexpr int ofChosenTown = -1;
  // Stored ahead of the test for the system, so the list of battles is kept even when nothing can
  // show it.
  Holder()->BattleSimpleInfoList = battles;
  if (!m_famWarSys) return;
  // The -1 stands in for a town's id and means the town that is chosen at the moment.
  m_famWarSys->CheckAndRefreshBattleReportUIData(true, true, FamilyBigWarReportUIChildType::eLeftBtns,
                                                 ofChosenTown);
  m_famWarSys->RefreshSceneTownBattleStatus();
}
void FamilyBigWarMsgHandler::HandleFamWarCityBattleSync(Ref<PFamWarFamilyBattle> battle) {
  // Unlike the other records this one doesn't replace a field: the holder works it into the battle
  // reports itself. The system hears of it through HandleFamWarCityBaltleInfoResp.
  Holder()->FillTownDetailBattleReportInfo(battle);
}
void FamilyBigWarMsgHandler::HandleFamWarCityBaltleInfoResp(Ref<PFamWarCityId> town) {
  // Brings only the id of the town whose report is complete; the battles themselves came through
  // HandleFamWarCityBattleSync.
  if (m_famWarSys && town) m_famWarSys->ReportInfoUpdateFinish(town->cityid);
}
void FamilyBigWarMsgHandler::HandleFamWarNoRecordResp() {
  // Answers a replay that was asked for with a well-formed id but for which there is no record.
  if (m_famWarSys) m_famWarSys->BattleReplayError();
}
