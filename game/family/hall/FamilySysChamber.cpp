/*
 * Runs the hall of the player's family: it opens and closes the screen, sends requests as text
 * commands, and turns the server's answers into the lists that the screen shows. EnterSys starts
 * listening and creates the screen before it asks for anything; HideUI undoes both. Handlers
 * mostly keep their data first and touch the screen only if there is one. Member and log lists
 * carry version numbers, which are set back to -1 when the player leaves the family. Invitations
 * met in the lobby and the times of donations and prayers are worked out here too.
 */
#include "game/family/hall/FamilySysChamber.h"

#include "abi/ActivityEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/family/buildings/FamilyBulidMgrSys.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/family/hall/FamilyBadgeDialog.h"
#include "game/family/hall/FamilyChamberPredefine.h"
#include "game/family/hall/FamilyExpelHandleMgr.h"
#include "game/family/hall/FamilyMemberData.h"
#include "game/family/hall/FamilySortHelper.h"
#include "game/family/hall/FamilySysChamberUI.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/FamilyData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

// CheckOpen has the opposite sense here: it is true while the system is still closed to the
// player.
bool IsOpen(ELimitSystemType system) {
  return !NewSysOpenDialog::CheckOpen(system);
}

// Gives 0 both when there is no player record and when the player is in no family, so callers can
// use it as a yes or no.
std::int64_t OwnFamily() {
  auto player = game_client_->family_player_;
  return player ? player->family_id_ : 0;
}

}  // namespace

FamilySysChamber::FamilySysChamber() {
  using namespace ServerEvents;
  On(handleFamilyBrowseMembersRsp, &FamilySysChamber::OnMembers);
  On(handleFamilyLeaveRsp, &FamilySysChamber::OnLeft);
  On(handleFamilyAcceptJoinRsp, &FamilySysChamber::OnAccepted);
  On(handleFamilyRejectJoinRsp, &FamilySysChamber::OnRejected);
  On(handleFamilyPlayerInfoRsp, &FamilySysChamber::OnPlayerInfo);
  On(handleFamilyMemberRankAppointRsp, &FamilySysChamber::OnAppointed);
  On(handleFamilyDismissMembersRsp, &FamilySysChamber::OnDismissed);
  On(handleFamilyLeaderChangeRsp, &FamilySysChamber::OnLeaderChanged);
  On(HandleAddApplyInfoCmd, &FamilySysChamber::OnFriendApplied);
  On(handleFamilySetNameRsp, &FamilySysChamber::OnName);
  On(handleFamilySetIconRsp, &FamilySysChamber::OnIcon);
  On(handleFamilyBrowseLogRsp, &FamilySysChamber::OnLog);
  On(handleFamilyRetireRsp, &FamilySysChamber::OnRetired);
  On(handleFamilyAcceptInviteRsp, &FamilySysChamber::OnRetired);  // there is one more
  On(handleAddMsgBoardResp, &FamilySysChamber::OnPosted);
  On(handleRequestMsgBoardResp, &FamilySysChamber::OnBoard);
  // Listening stays off until EnterSys turns it on, so the handlers above are registered once and
  // merely switched.
  Hear(false);
}

void FamilySysChamber::Destroy() {
  HideUI();
}

// --- Opening and closing.

void FamilySysChamber::EnterSys(double, FalimyChamberFuncType page) {
  if (!IsOpen(ELimitSystemType_Family)) {
    Text closed = PubMethod::IsServerCloseSys(ELimitSystemType_Family, false);
    if (!closed.IsEmpty()) Toast(closed);
    return;
  }
  // Comes before the requests below, so that their answers find a listener.
  Hear(true);
  // A missing or zero setting leaves the limit that m_maxMessages had before.
  if (int most = static_cast<int>(getGlobalVar("GV_Family_MsgBoard_Max")); most >= 1) m_maxMessages = most;
  if (!m_ui) m_ui = New<FamilySysChamberUI>(this);
  m_ui->Enable(true);
  FamilyBulidMgrSys::GetInstance()->Enter();
  m_curPage = 1;
  AskForMembers();
  VornCore::HandleGMCmd("familyBrowseJoinApplies");
  AskForFamily();
  VornCore::HandleGMCmd("familyActiveData");
  VornCore::HandleGMCmd("familyRequestMsgBoardRed");
  FamilyExpelHandleMgr::GetInstance()->AskForPrayer();
  OnSelectUIType(page);
}

void FamilySysChamber::HideUI() {
  Hear(false);
  // The member is emptied before Destroy runs, so code reached from there sees no screen, and a
  // second HideUI finds nothing to destroy.
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
  FamilyBulidMgrSys::GetInstance()->ShowUI(false);
}

void FamilySysChamber::ExitSys() {
  // Holds a reference of its own, since closing may drop the last other one while this method
  // still has work to do.
  Ref<FamilySysChamber> alive = this;
  HideUI();
  FamilyBulidMgrSys::GetInstance()->Leave();
}

void FamilySysChamber::ExitToLobby(LevelIdx level) {
  auto family = game_client_->family_data_;
  // Toast 881 stands for a family record without a valid number, 882 for no record at all. In both
  // cases the current scene is left as it is.
  if (!family || family->family_id_ <= 0) return Toast(family ? 881 : 882);
  auto scenes = LobbySceneMgr::GetInstance();
  scenes->HideSceneInfoAll();
  scenes->DestroyAll();
  auto loaded = [this](int) {
    LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
    LoadingUIMgr::GetInstance()->ShowLoading(false);
    LobbySceneMgr::GetInstance()->Init(Clock::GameTime());
    // Taking the name out as it is used makes the walk happen once; a later load starts with an
    // empty name.
    WalkTo(std::exchange(m_npcName, ""), LobbySceneMgr::m_curIdx);
  };
  LobbySceneMgr::LoadLobbyLevel({this, loaded}, true, level);
}

// Needs m_ui to exist, as it is used without a test. The stock and the family may each be missing,
// and then their part of the screen keeps what it showed.
void FamilySysChamber::Fill() {
  auto family = game_client_->family_data_;
  auto stock = game_client_->family_active_;
  if (stock) m_ui->RefreshMoney(stock->coin_, stock->stone_);
  if (family && family->family_id_) {
    auto data = New<FamilyInfoData>(*family, stock);
    m_ui->SetFamilyInfo(data);
    m_ui->SetMemberInfo(data->m_curNum, data->m_totalNum, GetMemberDataList(true).Count());
  }
  m_ui->SetFamilySortInfo(m_familySortType, m_increaseSort);
  ShowPage();
  m_ui->SetFamilyApplies(m_familyAppliesDataList);
  m_ui->ShowPoints();
}

// --- In the lobby.

void FamilySysChamber::CheckFamilyInvite() {
  auto player = game_client_->family_player_;
  // Invitations are taken one per call, and stay in the queue while the player record is missing
  // or names a family.
  if (!game_client_->family_invite_queue_.Count() || !player || player->family_id_) return;
  Ref<FamilyInviteDef> invitation = game_client_->family_invite_queue_.Dequeue();
  if (!invitation->inviter_) return;
  auto accept = [=] {
    if (OwnFamily()) Toast(908);  // "You are in a family already"
    const SFamilyPlayer_Pack& inviter = *invitation->inviter_;
    VornCore::HandleGMCmd(Str("familyInviteAccept ", inviter.family_id_, " ", inviter.player_id_));
  };
  // The family record may be missing, which leaves the name empty. The command still works out,
  // because it takes the family's number from the inviter.
  Text name = invitation->family_ ? invitation->family_->family_name_ : "";
  // "[-] invites you to the family "[ffe957] (behind the name..."
  Ask(Str("[ffe957]", TextLayout::Literal(invitation->inviter_->name_), Lang(906), TextLayout::Literal(name),
          Lang(907)),  // "[-]". Join it?"
      {this, accept});
}

// The three results are written only when there is something to write: without a record none
// changes, and an allowance of 0 leaves maxTimes alone. Callers must therefore set them
// beforehand.
void FamilySysChamber::GetDonateInfo(const Ref<SFamilyPlayer_Active>& active, EVipFuncType vipFunction,
                                     int currency, int& times, int& maxTimes, int& cost) {
  if (!active) return;
  times = active->donate_times_;
  if (int allowed = getVipFuncNum(game_client_->player_->player_vip_level_, vipFunction)) maxTimes = allowed;
  std::uint8_t type = 3;  // diamonds
  // The price is that of the next donation: after 2 donations it asks for the third.
  cost = getPlayerBuyCurrencyCost(currency, times + 1, 0, type);
}

bool FamilySysChamber::GetFamilyPrayOpen(const Ref<FamilyPray_Active>& pray, bool isUpdate) {
  auto family = game_client_->family_data_;
  if (!family) return false;
  if (!m_paryCell) m_paryCell = getFamilyPrayCell(family->lev_);
  std::int64_t start;
  if (pray) {
    start = pray->pray_begin_;
  } else {
    // Without a prayer record the start comes from the newest order, and only if that is the last
    // in the list and has def_ 0.
    if (!m_orderList || !m_orderList.Count()) return false;
    Ref<FamilyActiveOrder> last = m_orderList[m_orderList.Count() - 1];
    if (last->def_ != 0) return false;
    start = last->begin_time_;
    // An order without a start time never counts as open when isUpdate is set.
    if (!start && isUpdate) return false;
  }
  double now = getDateSec();
  // Both ends count: a start of 1000 with a duration of 600 is open from 1000 up to and including
  // 1600.
  return m_paryCell && start <= now && now <= start + m_paryCell->during_;
}

// --- Requests.

void FamilySysChamber::AskForMembers() {
  // Sends the version of the list held now, as OnMembers last stored it.
  VornCore::HandleGMCmd(Str("familyBrowseMembersRequest ", OwnFamily(), " ", m_membersVer));
}
void FamilySysChamber::AskForFamily() {
  VornCore::HandleGMCmd(Str("familyFamilyInfoRequest ", OwnFamily()));
}

// --- Answers.

void FamilySysChamber::OnMembers(Result ret, std::int32_t version, Packs members) {
  // A failed answer leaves the old list and its version together, so the two keep matching. The
  // family is asked for either way.
  if (!ret) {
    m_membersVer = version;
    m_memberDataList.Clear();
    for (const auto& member : members) m_memberDataList.Add(New<FamilyMemberData>(*member));
    Sort(m_memberDataList);
  }
  AskForFamily();
}

// Replaces the whole list. In these entries m_familyID is the number of the application, which
// DropApplication searches by.
void FamilySysChamber::KeepApplicants(Packs applicants) {
  m_familyAppliesDataList.Clear();
  for (const auto& applicant : applicants) m_familyAppliesDataList.Add(New<FamilyMemberData>(*applicant));
  Sort(m_familyAppliesDataList);
}

// The client still knows the family.
void FamilySysChamber::OnLeft(Result ret) {
  if (ret == FamilyResult::NotNow) FamilySysErrorLogMgr::ShowDialog(m_handleType, 1);
  if (!ret) {
    FamilySysErrorLogMgr::ShowDialog(m_handleType, 2);
    // Must come while the client still has the family record, since ExitToLobby refuses to load
    // anything without it.
    if (LobbySceneMgr::m_curIdx == LevelIdx::FAMILY) ExitToLobby(LevelIdx::LOBBY);
    // The versions go back together with the lists they describe; an old version beside an empty
    // list would claim entries that are gone.
    m_membersVer = m_logVer = -1;
    m_memberDataList.Clear(), m_familyAppliesDataList.Clear(), m_logList.Clear();
  }
  // The hall closes whatever the answer was, after a refusal too.
  ExitSys();
}

void FamilySysChamber::DropApplication(std::int64_t application) {
  int index = m_familyAppliesDataList.FindIndex([=](auto& one) { return one->m_familyID == application; });
  // A number that isn't in the list gives an index below 0, and nothing is removed.
  if (index >= 0) m_familyAppliesDataList.RemoveAt(index);
}

void FamilySysChamber::OnAccepted(Result ret, std::int64_t, std::int64_t application) {
  // The entry goes before the result is looked at, so it disappears after a refusal as well.
  DropApplication(application);
  if (ret == FamilyResult::Full)
    return FamilySysErrorLogMgr::ShowDialog(FamilyHandleType::ApplyJoinFamily, 0);
  if (ret == FamilyResult::NotNow) return Toast(885);  // "Your post may not answer applications"
  // Catches the results left over by the two tests above, so it has to stay behind them.
  if (ret) return FamilySysErrorLogMgr::ShowDialog(FamilyHandleType::HandleApplies, 0);
  AskForMembers();
}

void FamilySysChamber::OnRejected(Result ret, std::int64_t application) {
  if (!ret) DropApplication(application);
}

void FamilySysChamber::OnPlayerInfo(Result ret, std::int32_t, Ref<SFamilyPlayer_Pack> info) {
  // Answers about players of other families must not enter the member list.
  if (ret || !info || info->family_id_ != OwnFamily()) return;
  auto member = New<FamilyMemberData>(*info);
  int index = m_memberDataList.FindIndex([&](auto& one) { return one->m_playerID == member->m_playerID; });
  // A known member is replaced in place, a new one goes to the end without sorting until OnMembers
  // next rebuilds the list. The cast to void gives both branches the same type.
  index < 0 ? m_memberDataList.Add(member) : void(m_memberDataList[index] = member);
}

void FamilySysChamber::OnAppointed(Result ret) {
  if (m_ui) m_ui->SetBtnsUIActive(false);
  if (ret == FamilyResult::NoRoom) return Toast(887);      // "This post has no room"
  if (ret == FamilyResult::NotAllowed) return Toast(886);  // "Your post may not appoint"
  // Other failures also get here and simply fetch the list again.
  AskForMembers();
}

void FamilySysChamber::OnDismissed(Result ret) {
  if (ret) return;
  if (!game_client_->family_data_) return ExitSys();  // it was the player
  if (m_ui) m_ui->SetBtnsUIActive(false);
  AskForMembers();
}

void FamilySysChamber::OnLeaderChanged(Result ret) {
  if (ret) return;
  if (m_ui) m_ui->SetBtnsUIActive(false);
  AskForMembers();
}

void FamilySysChamber::OnFriendApplied() {
  Toast(891);  // "Somebody wants to be your friend"
  if (m_ui) m_ui->SetBtnsUIActive(false);
}

void FamilySysChamber::OnClickBadge(int id) {
  FamilyBadgeDialog::GetInstance(nullptr)->SetBadgeUIActive(false);
  // The dialog is closed without waiting; the new badge is fetched by OnIcon once the server has
  // agreed.
  VornCore::HandleGMCmd(Str("familySetIcon ", id));
}
void FamilySysChamber::OnIcon(Result ret) {
  if (!ret) AskForFamily();
}

void FamilySysChamber::OnName(Result ret) {
  if (ret == FamilyResult::NameTaken) Toast(888);    // "This name is taken"
  if (ret == FamilyResult::NotNow) Toast(890);       // "Your post may not rename the family"
  if (ret == FamilyResult::NameRefused) Toast(889);  // "That name can't be used"
  if (ret == FamilyResult::TooDear) ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::DiamondLack);
}

void FamilySysChamber::OnRetired(Result ret) {
  // Serves both a retirement and an accepted invitation, as either changes the members. Unlike
  // AskForMembers it sends no version.
  if (!ret) VornCore::HandleGMCmd(Str("familyBrowseMembersRequest ", OwnFamily()));
}

void FamilySysChamber::OnLog(Result ret, std::int32_t version, List<Ref<SFamily_Log_Pack>> lines) {
  // Only an answer that was asked for is used, and the flag is lowered at once, so a second answer
  // to the same request is ignored.
  if (!std::exchange(m_isSend, false)) return;
  if (!ret) m_logVer = version;
  // A successful answer without lines keeps the old log; one with lines replaces it.
  if (!ret && lines.Count()) m_logList.Clear();
  // After a failure the loop runs over a new empty list, and the log kept so far is shown again
  // below.
  for (const auto& line : ret ? lines.New() : lines) {
    DateTime date = getDateTime(static_cast<double>(line->save_time_));
    Text content = "";
    if (auto row = FamilySysHistroyLogConfig::GetHistroyData(line->template_)) {
      // For a raised building the second parameter is the number of its type, which is swapped for
      // its name. Text that is no number counts as 0, and a type without a row drops the whole
      // line.
      Text building = line->param2_;
      if (line->template_ == buildingWasRaised) {
        auto type = static_cast<FamilyFuncType>(ParseInt32(building).value_or(0));
        auto data = FamilyLevelUpDataMap::RowOf(type);
        if (!data) continue;
        building = data->m_sysName;
      }
      content = row->m_content;
      const Text parts[] = {line->param1_, building, line->param3_, line->param4_};
      // Puts the parameters in by position: "{0} gave {2}" takes param1_ and param3_. A template
      // without a row leaves the content empty, so only the date is shown.
      for (int i = 0; i < 4; ++i) content = content.Replace(Str("{", i, "}"), TextLayout::Literal(parts[i]));
    }
    m_logList.Add(Str(date.ToText("yyyy-MM-dd "), content));
  }
  if (m_ui) m_ui->SetFamilyEvtList(m_logList);
}

void FamilySysChamber::OnBoard(std::int32_t count) {
  if (!m_ui || !IsOpen(ELimitSystemType_FamilyMsgBoard)) return;
  if (!m_msgBoardData) m_msgBoardData = New<FamilyMsgBoardData>();
  // The same data object serves every answer, so old posts must go before the new ones are added.
  m_msgBoardData->boardItemDatas.Clear();
  for (int i = 0; i < count; ++i) {
    // Posts are read one by one from the client; an index that gives none is skipped, so fewer
    // than count may be shown.
    if (auto post = GetFamilyMsgBoardItem(i)) m_msgBoardData->boardItemDatas.Add(post);
  }
  int lowest = static_cast<int>(getGlobalVar("GV_Family_MsgBoard_Auth"));
  // Smaller rank numbers are higher posts: with a setting of 2, ranks 0 to 2 may edit. OwnFamily
  // comes first because it is 0 without a player record, which the second test dereferences.
  m_msgBoardData->hasEditPrivilege = OwnFamily() && lowest >= game_client_->family_player_->rank_;
  m_ui->ShowBoardData(m_msgBoardData);
}

void FamilySysChamber::OnPosted() {
  // The typed text is kept until the server has answered, and only then cleared.
  if (m_ui) m_ui->ClearBoardInputContent();
}
