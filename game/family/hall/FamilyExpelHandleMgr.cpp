/*
 * Hears the server's family messages and passes each on to where it is shown or kept. Some
 * handlers speak to the player at once; others store what came in the hall's object or in the
 * store of red packets, for screens that may open later. An expulsion seen from inside the hall
 * goes on through a scene load and ends in OnLevelLoaded. Asking about the prayer and entering it
 * send the same command, and m_entersPrayer tells OnEnterPray which was meant.
 */
#include "game/family/hall/FamilyExpelHandleMgr.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/packets/FamilyRedpacketDataHelp.h"
#include "game/family/prayer/FamilyFeteSysPara.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/model/Player.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

// No record and a family id of 0 both count as having no family.
static bool IsMember() {
  auto family = game_client_->family_data_;
  return family && family->family_id_ != 0;
}

// The events are bound during construction, so nothing is heard before the first GetInstance.
FamilyExpelHandleMgr::FamilyExpelHandleMgr() {
  using namespace ServerEvents;
  using Mgr = FamilyExpelHandleMgr;
  On(handleFamilyDismissMembersRsp, &Mgr::OnDismissed);
  On(handleFamilyEnterPrayRsp, &Mgr::OnEnterPray);
  On(handleFamilyPlayerInfoRsp, &Mgr::OnPlayerInfo);
  On(handleFamilyBrowseJoinAppliesRsp, &Mgr::OnApplications);
  On(handleRequestMsgBoardRedResp, &Mgr::OnBoardState);
  On(handleFamilyActiveOrder, &Mgr::OnEvents);
  On(handleFamilyObtainSalaryRsp, &Mgr::OnSalary);
  On(handleFamilyAcceptInviteRsp, &Mgr::OnInviteAccepted);
  On(handleFamilyPersonRedpacketData, &Mgr::OnPacketsToGet);
  On(handleFamilyRedpacketSendPerson, &Mgr::OnPacketsToSend);
  On(handleFamilyRedpacketSysData, &Mgr::OnFamilyPackets);
  On(handleFamilyRedpacketPersonDailyGet, &Mgr::OnDailyGet);
  On(handleFamilyRedpacketPersonDailySend, &Mgr::OnDailySend);
  On(handleFamilyRedpacketSysRefresh, &Mgr::OnNewPackets);
}

// --- Who was sent away. The client has forgotten the family by then.

void FamilyExpelHandleMgr::OnDismissed(Result, List<std::int64_t> players) {
  if (!players || !players.Count()) return;
  // The message concerns somebody else only if this client still has a family and its own id isn't
  // listed. With players 7 and 9 sent away, member 5 gets the toast and stays, while player 7 goes
  // on to be led out.
  if (IsMember() && !players.Contains(getPlayerDBId())) return Toast(723);  // "A member was expelled"
  FamilySysChamber::GetInstance()->ExitSys();
  // The hall's screen is closed in both cases. The scene has to be changed only if the player
  // stands in the hall; elsewhere a toast will do.
  LobbySceneMgr::m_curIdx == LevelIdx::FAMILY ? ExitFamily() : Toast(722);  // "You were expelled from the..."
}

void FamilyExpelHandleMgr::ExitFamily() {
  auto scenes = LobbySceneMgr::GetInstance();
  scenes->HideSceneInfoAll();
  scenes->DestroyAll();
  // The load reports back through OnLevelLoaded, so whatever needs the town's level belongs there
  // and not after this call.
  LobbySceneMgr::LoadLobbyLevel({this, &FamilyExpelHandleMgr::OnLevelLoaded}, true, LevelIdx::LOBBY);
}

void FamilyExpelHandleMgr::OnLevelLoaded(int) {
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  LoadingUIMgr::GetInstance()->ShowLoading(false, true);
  PubMethod::ToLobby(false);
  // Comes last because it says that the player is back already.
  Toast(729);  // "Expelled: you are back in the lobby"
}

// --- The prayer.

void FamilyExpelHandleMgr::AskForPrayer() {
  // Set before the command goes out, as in EnterPrayer: the handler reads the flag to learn
  // whether to move the player or to stop without a word.
  m_entersPrayer = false;
  VornCore::HandleGMCmd("familyEnterPray");
}
void FamilyExpelHandleMgr::EnterPrayer() {
  m_entersPrayer = true;
  VornCore::HandleGMCmd("familyEnterPray");
}

void FamilyExpelHandleMgr::OnEnterPray(Result ret) {
  if (ret == FamilyEvent::IsOpen && !game_client_->family_player_) return;
  if (!m_entersPrayer) return;
  // The answer's code doesn't decide this. The client's own state of the event is asked, and a
  // closed one gives a toast in place of the change of system.
  if (!GetFamilyActiveOpen(FamilyEvent::Prayer)) return Toast(724);  // "This is not the time of prayer"
  PubMethod::ChangeSys(New<FamilyFeteSysPara>(true, false));
}

// --- What waits in the hall.

void FamilyExpelHandleMgr::OnPlayerInfo() {
  // The second step after OnArrival's request: the player's record names the family, whose data is
  // then asked for by id. For family 12 the command ends in 12.
  if (IsInFamily())
    VornCore::HandleGMCmd(Str("familyFamilyInfoRequest ", game_client_->family_player_->family_id_));
}

void FamilyExpelHandleMgr::OnApplications(Result, List<Ref<SFamilyPlayer_Pack>> applicants) {
  // Kept whatever the result code says, in the hall's object, which takes it whether or not the
  // hall is on screen.
  FamilySysChamber::GetInstance()->KeepApplicants(applicants);
}
void FamilyExpelHandleMgr::OnBoardState(bool isUnread) {
  FamilySysChamber::GetInstance()->KeepBoardState(isUnread);
}
void FamilyExpelHandleMgr::OnEvents(List<Ref<FamilyActiveOrder>> events) {
  // Replaces the former list as a whole, and nothing is redrawn from here.
  FamilySysChamber::GetInstance()->m_orderList = events;
}

void FamilyExpelHandleMgr::OnSalary(Result ret, std::int32_t coins) {
  // Pay taken before gets its own message and then leaves at the next check. Other failures end
  // there silently; the reward window is for success alone.
  if (ret == FamilyResult::PaidAlready) Toast(1668);  // "This week’s pay was taken already"
  if (ret != FamilyResult::Done) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(
      List<Ref<PlayerReward>>{PlayerReward::Of(ERewardType_Coin, 0, coins)}, false);
  PubMethod::PlaySound(AudioType::CostDefault);
}

void FamilyExpelHandleMgr::OnInviteAccepted(Result ret, Ref<SFamilyPlayer_Pack> player) {
  if (ret == FamilyResult::TooSoon) return Toast(728);  // "This family can't be joined now"
  auto family = game_client_->family_data_;
  // Success isn't enough: the message is put together from both names, so without either record it
  // is left out.
  if (ret != FamilyResult::Done || !player || !family) return;
  // "Invited: (a player's name follows)", "joined the family ""
  Toast(Str(Lang(725), TextLayout::Literal(player->name_), Lang(726),
            TextLayout::Literal(family->family_name_), Lang(727)));  // """
}

// --- Red packets, also while nobody looks at them.

template <class Keep>
static void KeepPackets(int error, Keep keep) {
  // A failed answer leaves what was kept before untouched. On success the caller's function gets
  // the store and changes only its own part of it.
  if (error != FamilyResult::Done) return;
  keep(*FamilyRedpacketDataHelp::GetInstance());
}

void FamilyExpelHandleMgr::OnPacketsToGet(Result error, List<Ref<FamilyPersonRedpacketData>> packets) {
  // Each answer makes new panel data and isn't merged into the old, so a packet that is no longer
  // sent disappears from it.
  KeepPackets(error, [&](auto& kept) { kept.m_getPanelData = New<FamilyPacketGetData>(packets); });
}
void FamilyExpelHandleMgr::OnPacketsToSend(Result error, Map<int, List<Ref<FamilyRedpacketPersonItem>>> items,
                                           Map<int, Ref<FamilyPersonPacketState>> states) {
  KeepPackets(error, [&](auto& kept) { kept.m_sendPanelData = New<FamilyPacketSendData>(items, states); });
}
void FamilyExpelHandleMgr::OnFamilyPackets(Result error, List<Ref<FamilyRedpacketSystemItem>> packets) {
  KeepPackets(error, [&](auto& kept) { kept.m_systenPanelData = New<FamilyPacketFamilyData>(packets); });
}
void FamilyExpelHandleMgr::OnNewPackets() {  // those of a new day
  // Carries neither data nor a result, so the store is told to refresh itself.
  FamilyRedpacketDataHelp::GetInstance()->RefreshSysInfo();
}
void FamilyExpelHandleMgr::OnDailyGet(Result error, std::int32_t most, std::int32_t taken) {
  // The server sends the limit and what is used up, the store keeps what is left: 10 allowed and 3
  // taken leave 7. OnDailySend counts the same way.
  KeepPackets(error, [&](auto& kept) { kept.m_getCountSurplus = most - taken; });
}
void FamilyExpelHandleMgr::OnDailySend(Result error, std::int32_t most, std::int32_t sent) {
  KeepPackets(error, [&](auto& kept) { kept.m_sendCountSurplus = most - sent; });
}
