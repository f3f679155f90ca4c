// What the hall's pages ask for, and what can be done with a member.
#include <limits>

#include "abi/FamilyRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/family/buildings/FamilyBulidMgrSys.h"
#include "game/family/hall/FamilyMemberData.h"
#include "game/family/hall/FamilySortHelper.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/hall/FamilySysChamberUI.h"
#include "game/family/list/FamilyListSys.h"
#include "game/family/warehouse/FamilyWareHouseSys.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/FamilyData.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

// --- Pages.

FamilySysChamber::Members FamilySysChamber::GetMemberDataList(bool onLine) const {
  // Page m_curPage begins at row (m_curPage - 1) * 100, but the start is pulled back so that the
  // last page is full too. With 250 members page 3 gives min(200, 150) = 150, so rows 150 to 249
  // are shown. With 40 the min is -60, and the outer max has to lift it to 0.
  constexpr int onPage = 100;
  Members members =
      onLine ? m_memberDataList.FindAll([](auto& one) { return one->m_onLine; }) : m_memberDataList;
  int count = members.Count(), first = std::max(std::min((m_curPage - 1) * onPage, count - onPage), 0);
  auto page = Members::New();
  for (int i = first; i < std::min(first + onPage, count); ++i) page.Add(members[i]);
  return page;
}

// Only the family page asks for those online; any other page gets the whole list. The rows are set
// before the selection, since selecting repaints only rows that already exist. m_ui is used at
// once, so the screen must be open.
void FamilySysChamber::ShowPage() {
  bool onLine = m_curType == FalimyChamberFuncType::FamilyInfo;
  Members members = GetMemberDataList(onLine);
  m_ui->SetFamilyMembersList(members, onLine);
  auto isChosen = [this](const Ref<FamilyMemberData>& one) { return one->m_playerID == m_chosenMember; };
  // A choice that is not on this page falls to its first person. On an empty page the old choice
  // stays.
  if (members.Count() && !members.Find(isChosen)) m_chosenMember = members[0]->m_playerID;
  m_ui->SetSelectMember(m_chosenMember);
}

void FamilySysChamber::OnSelectUIType(FalimyChamberFuncType page) {
  // Kept before the test of m_ui, so the page is remembered while the screen is closed.
  m_curType = page;
  if (!m_ui) return;
  m_ui->SetUIToggle(page);
  FamilyBulidMgrSys::GetInstance()->ShowUI(page == FalimyChamberFuncType::UpLevel);
  if (page == FalimyChamberFuncType::MemberInfo) m_ui->ShowMembersTab();
  Follow(m_ui->GetRoot(), {this, &FamilySysChamber::Fill});
}

// In the hall the walk starts at once. From elsewhere only the name is left in m_npcName, and the
// scene change is asked for before the screen closes.
void FamilySysChamber::GiftBtnHandle(FamilyGiftBtnType, Text npcName) {
  Ref<FamilySysChamber> alive = this;
  bool isThere = LobbySceneMgr::m_curIdx == LevelIdx::FAMILY;
  if (!isThere) {
    m_npcName = npcName;  // once the hall has loaded
    ExitToLobby(LevelIdx::FAMILY);
  }
  ExitSys();
  if (isThere) WalkTo(npcName, LevelIdx::FAMILY);
}

void FamilySysChamber::AddFamilyCoin() {
  FamilyWareHouseSys::GetInstance()->Enter();
}

void FamilySysChamber::OnForwardFresh(bool forward) {
  constexpr int onPage = 100;
  // Forward means towards page 1. Going back stops by the count of all members, even if only those
  // online are shown: with 250 members page 2 moves on to 3, as 200 < 250, and page 3 stays. The
  // page size must agree with the one in GetMemberDataList.
  if (forward && m_curPage > 1) --m_curPage;
  if (!forward && m_curPage * onPage < m_memberDataList.Count()) ++m_curPage;
  ShowPage();
}

void FamilySysChamber::OnShowAppliesListUI() {
  if (!game_client_->family_data_) return Toast(892);  // "You are in no family"
  VornCore::HandleGMCmd("familyBrowseJoinApplies");
}

// The same column again turns the order round.
void FamilySysChamber::OnFamilyInfoSort(FamilyInfoSortType type) {
  // Has to be worked out before m_familySortType is overwritten, or each tap would look like a
  // repeated one. From the starting state, a tap on MemberName gives decreasing, and a tap on
  // Level after that gives increasing again.
  m_increaseSort = type != m_familySortType || !m_increaseSort;
  m_familySortType = type;
  // Members and applicants share one column and direction, so both lists are put in order
  // together.
  Sort(m_memberDataList);
  Sort(m_familyAppliesDataList);
  Fill();
}

void FamilySysChamber::Sort(Members& people) const {
  auto keyOf = [type = m_familySortType](const Ref<FamilyMemberData>& member) -> FamilySortHelper {
    switch (type) {
      case FamilyInfoSortType::Level:
        return member->m_memberLevel;
      case FamilyInfoSortType::Rank:
        // Negated, so in increasing order the highest rank number comes first.
        return -ToInt(member->m_rank);
      case FamilyInfoSortType::Weekend:
        return member->m_week;
      case FamilyInfoSortType::Now:
        return member->m_histroy;
      case FamilyInfoSortType::ApplyTime:
        return member->m_joinTime;
      case FamilyInfoSortType::Histroy:
      case FamilyInfoSortType::LastLogin:
        // Whoever is online counts as later than any real login: last in increasing order, first
        // in decreasing.
        return member->m_onLine ? std::numeric_limits<std::int64_t>::max() : member->m_lastLoginTime;
      default:
        return member->m_memberName;
    }
  };
  FamilySortHelper::Sort(people, m_increaseSort, keyOf);
}

// Changes the scene and closes the screen, but does not end the membership; that is OnOutOfFamily.
void FamilySysChamber::LeaveFamily(LevelIdx level) {
  // This reference lasts until the function returns, because ExitToLobby is still called on the
  // hall after ExitSys.
  Ref<FamilySysChamber> alive = this;
  ExitSys();
  ExitToLobby(level);
}

void FamilySysChamber::BrowseFamilyList() {
  FamilyListSys::GetInstance()->SetActive(true, 1);
}

// --- Membership.

void FamilySysChamber::OnOutOfFamily() {
  bool isLeader =
      game_client_->family_player_ && game_client_->family_player_->rank_ == ToInt(MemberLevel::RankLeader);
  // Shows a dialog without any command behind it, so a leader with others in the list cannot go on
  // from here. A leader who is alone passes and gets the wording for dissolving the family.
  if (isLeader && m_memberDataList.Count() > 1)  // who must find another leader first
    return FamilySysErrorLogMgr::ShowDialog(FamilyHandleType::ExitFamily, 1);
  // The command sent is the same in both cases, so this field alone tells them apart afterwards.
  m_handleType = isLeader ? FamilyHandleType::DestroyFamily : FamilyHandleType::ExitFamily;
  auto family = game_client_->family_data_;
  auto leave = [] { VornCore::HandleGMCmd("familyLeaveRequest"); };
  FamilySysErrorLogMgr::ShowDialog(m_handleType, 0, {this, leave},
                                   {TextLayout::Literal(family->family_name_), Str(family->lev_),
                                    Str(game_client_->family_active_->coin_)});
}

void FamilySysChamber::OnAcceptJoin(std::int64_t application) {
  VornCore::HandleGMCmd(Str("familyAcceptJoin ", application));
}
void FamilySysChamber::OnRejectJoin(std::int64_t application) {
  VornCore::HandleGMCmd(Str("familyRejectJoin ", application));
}

// --- The log and the board.

void FamilySysChamber::BrowsFamilyLog() {
  constexpr int events = 1;
  // Carries the version of the log already held. It starts at -1, so the first request reads
  // "familyBrowseLog -1 1".
  VornCore::HandleGMCmd(Str("familyBrowseLog ", m_logVer, " ", events));
  m_isSend = true;
}

void FamilySysChamber::RequestMsgBoardData() {
  VornCore::HandleGMCmd("familyRequestMsgBoard");
  // Counts as read when the request goes out, not when the answer comes, and only while the screen
  // is open.
  if (m_ui) m_isBoardUnread = false;
}
void FamilySysChamber::KeepBoardState(bool isUnread) {
  // Set first, because RequestMsgBoardData below clears it again if the board is open.
  m_isBoardUnread = isUnread;
  if (isUnread && m_ui && m_ui->IsBoardOpen()) RequestMsgBoardData();
}

void FamilySysChamber::OnSubmitFamilyBoardInfo(Text content) {
  constexpr int forbidden = 2;
  // "The board is full: delete an old post"
  if (m_msgBoardData && m_msgBoardData->boardItemDatas.Count() >= m_maxMessages) return Toast(10268);
  // Line breaks go before the test for emptiness, so a post made only of them is refused as empty.
  // They are also kept out of the command, which is a single string.
  content = content.Replace("\n", "").Replace("\r", "");
  if (content.IsEmpty()) return Toast(10269);  // "Please write something"
  // Measured in half letters, so the limit is 222: 200 Latin letters and 11 wide ones make exactly
  // 222 and pass, one more Latin letter does not.
  if (PubMethod::GetStringUtf8Len(content) > 2 * MAX_MSGBOARD_CHICHAR_LENGTH)
    return Toast(Lang(10270, {MAX_MSGBOARD_CHICHAR_LENGTH}));               // "Up to {0} letters"
  if (stringFilter(content, true, false) == forbidden) return Toast(1312);  // "Holds characters that..."
  VornCore::HandleGMCmd(Str("familyAddMsgBoard ", content));
  // The hall adds nothing to its own board data here; the new post shows up through this fresh
  // request.
  RequestMsgBoardData();
}

void FamilySysChamber::OnDeleteFamilyBoard(int guid, Text author) {
  auto remove = [=, this] {
    VornCore::HandleGMCmd(Str("familyDeleteMsgBoard ", guid));
    RequestMsgBoardData();
  };
  Ask(Lang(10890, {TextLayout::Literal(author)}), {this, remove});  // "Delete the post of {0}?"
}

void FamilySysChamber::OnShowPlayerInfo(std::int64_t playerID) {
  // "That is yourself"
  if (game_client_->player_ && playerID == game_client_->player_->playerID_) return Toast(437);
  VornCore::HandleGMCmd(Str("request_player_base_info ", playerID));
}

// --- A member.

Ref<FamilyMemberData> FamilySysChamber::GetMemberData(std::int64_t playerID) const {
  // Searches members only. For an applicant it finds nobody, which is how OnChatWithPlayer tells
  // the two apart.
  return m_memberDataList.Find([=](auto& one) { return one->m_playerID == playerID; });
}

void FamilySysChamber::OnSelectMember(std::int64_t playerID) {
  if (!m_ui) return;
  m_ui->SetSelectMember(m_chosenMember = playerID);
  auto member = GetMemberData(playerID);
  auto own = FamilySysRankLimitDataMap::OfPlayer();
  if (!member || !own) return;
  bool isOther = playerID != game_client_->family_player_->player_id_;
  // The rights of the player's own rank, each with the action it allows. The order here is the
  // order in which the actions are handed to the screen.
  const std::pair<const FamilySysLimitData*, Action> limits[] = {{&own->m_chat, ChatWithPlayer},
                                                                 {&own->m_appoint, ShowAppointBtns},
                                                                 {&own->m_addfriend, AddFriend},
                                                                 {&own->m_kickOut, DismissGuy},
                                                                 {&own->m_trans, FamilyRetire}};
  auto actions = List<int>::New();
  auto posts = List<MemberLevel>::New();
  for (auto [limit, action] : limits) {
    if (!limit->Admits(isOther, member->m_rank)) continue;
    if (action == AddFriend && PubMethod::IsFriend(member->m_memberName)) continue;
    actions.Add(action);
    if (action != ShowAppointBtns) continue;
    // Both ends count: a limit from 2 to 4 offers the posts 2, 3 and 4. If the first is above the
    // last, none is offered.
    for (int post = ToInt(limit->m_fromRank); post <= ToInt(limit->m_toRank); ++post)
      posts.Add(static_cast<MemberLevel>(post));
  }
  // Bound to no right, so it is offered for everyone in the list, the player himself included.
  actions.Add(CheckTeam);
  m_ui->SetShowBtns(member, actions, posts);
}

void FamilySysChamber::Act(Action action, std::int64_t playerID) {
  // Looked up anew, since the list may have changed after the buttons appeared; somebody who is
  // gone ends it here.
  auto member = GetMemberData(playerID);
  if (!member || !m_ui) return;
  if (action != ShowAppointBtns) m_ui->SetBtnsUIActive(false);  // or it would look out from behind what opens
  switch (action) {
    case ChatWithPlayer:
      return OnChatWithPlayer(member);
    case ShowAppointBtns:
      return m_ui->ShowBtns();
    case AddFriend:
      if (PubMethod::IsFriend(member->m_memberName)) return Toast(884);  // "You are friends already"
      return PubMethod::AskForFriendship(member->m_memberName);
    case FamilyRetire:
      // The rank is tested again at the tap, as the buttons were chosen from what held earlier.
      if (game_client_->family_player_->rank_ != ToInt(MemberLevel::RankLeader)) return;
      return FamilySysErrorLogMgr::ShowDialog(
          FamilyHandleType::RetireRank, 0,
          {this, [=] { VornCore::HandleGMCmd(Str("familyLeaderChange ", playerID)); }},
          {TextLayout::Literal(member->m_memberName)});
    case DismissGuy:
      return FamilySysErrorLogMgr::ShowDialog(
          FamilyHandleType::KickOutFamily, 0,
          {this, [=] { VornCore::HandleGMCmd(Str("familyDismissGuy ", playerID)); }},
          {TextLayout::Literal(member->m_memberName)});
    case CheckTeam:
      return PublicDialogSys::GetInstance()->ShowLineupDialog(playerID);
  }
}

void FamilySysChamber::OnChatWithPlayer(const Ref<FamilyMemberData>& player) {
  if (!player) return;
  auto info = New<LobbyPlayerInfo>();
  info->m_dbPlayerID = player->m_playerID;
  info->m_playerLv = player->m_memberLevel;
  info->m_playerName = player->m_memberName;
  info->m_vipLevel = player->m_vip;
  auto family = game_client_->family_data_;
  if (family && GetMemberData(player->m_playerID)) info->faminlyName = family->family_name_;  // no applicant
  // Zero or a negative icon number becomes 1.
  info->headIconId = std::max(player->m_head_id, 1);
  auto para = New<ChangeSysPara>(ESubSys::Friend);
  para->optionalParam = info;
  GoTo(para);
}

void FamilySysChamber::RankAppoint(std::int64_t playerID, MemberLevel post) {
  auto own = FamilySysRankLimitDataMap::OfPlayer(), row = FamilySysRankLimitDataMap::Of(post);
  auto member = GetMemberData(playerID);
  auto family = game_client_->family_data_;
  if (!own || !row || !member || !family) return;
  if (m_ui) m_ui->SetBtnsUIActive(false);
  // Counts from the local list how many hold the post now. With two places and two holders the
  // test 2 >= 2 refuses a third.
  int holders = m_memberDataList.FindAll([=](auto& one) { return one->m_rank == post; }).Count();
  // Asks whether the player may give this post; the rank that the member has now is not looked at
  // here.
  if (!own->m_appoint.Admits(true, post) || holders >= getFamilyRankMemberNum(family->lev_, ToInt(post)))
    return FamilySysErrorLogMgr::ShowDialog(FamilyHandleType::AppointRank, 1);
  // Handing over the lead has a command of its own, the same one that FamilyRetire sends. The text
  // is built now and copied into the callback, so it stays as it was when the dialog opened.
  Text command = post == MemberLevel::RankLeader
                     ? Str("familyLeaderChange ", playerID)
                     : Str("familyMemberRankAppoint ", playerID, " ", ToInt(post), " 1");
  FamilySysErrorLogMgr::ShowDialog(FamilyHandleType::AppointRank, 0,
                                   {this, [=] { VornCore::HandleGMCmd(command); }},
                                   {TextLayout::Literal(member->m_memberName), row->m_rankName});
}
