/*
 * Asks the server for ranking boards, keeps the answers and feeds them to the screen. ShowBoard
 * either draws what is known or notes the board in m_asked and sends its request. The three answer
 * handlers turn records into rows, find out through TakeAsked which board was meant, and pass the
 * result to Keep, which stores it and redraws if that board is on screen. InitUI must run before a
 * board is shown, because it creates the screen and drops what belongs to another account.
 */
#include "game/social/rankings/RankingListSys.h"

#include "abi/CityWarRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/SocialRecords.h"
#include "engine/scene/Clock.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/SocialData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/Player.h"
#include "game/pvp/arena/ArenaRankSys.h"
#include "game/social/players/RoleClickManager.h"
#include "game/social/rankings/RankFamilyInfoDialog.h"
#include "game/social/rankings/RankingBoards.h"
#include "game/social/rankings/RankingListSysPara.h"
#include "game/social/rankings/RankingListSysUI.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

constexpr double interval = 10;  // seconds between two requests for a board

// Copies name, level and ID from the row, so those must be filled in before this is called.
Ref<LobbyPlayerInfo> CardOf(const RankingListItemData& row, int profession, int headIcon, int vip, int power,
                            const Text& family, std::int64_t familyId) {
  auto player = New<LobbyPlayerInfo>();
  player->m_playerName = row.m_name;
  player->m_playerLv = row.m_level;
  player->m_vipLevel = vip;
  player->m_playerType = profession;
  player->headIconId = headIcon;
  player->m_dbPlayerID = row.m_ID;
  player->faminlyName = family;
  player->m_ability = power;
  player->familyId = static_cast<int>(familyId);
  return player;
}

Ref<RankingListItemData> RowOf(const SChallegeInfo& info) {
  auto row = New<RankingListItemData>();
  row->m_ID = info.db_player_id_;
  row->m_level = info.player_level_;
  row->m_name = info.playerName_;
  row->m_score = info.fability_;
  row->m_ranking = info.sort_index_;
  row->rankingType = EBillBoardType_Challege;
  row->player = CardOf(*row, info.player_pro_, info.head_icon_id_, info.player_vip_level_, info.fability_,
                       info.familyName_, info.family_id_);
  if (info.sort_index_ == 1) {  // without his artifact, which most rankings don't know
    row->modelData = ModelOf({info.db_player_id_, info.player_pro_, info.fashion_id_, info.wing_id_,
                              info.hair_id_, info.hair_color_, info.body_id_, info.body_color_});
  }
  return row;
}

Ref<RankingListItemData> RowOf(const SBillBoardData& info) {
  auto row = New<RankingListItemData>();
  row->m_ID = info.db_player_id_;
  row->m_level = info.player_level;
  // The record has one name for both uses: on player boards it is the player's, on family boards
  // it is shown as the leader's.
  row->m_name = row->family_leadName = info.playerName_;
  row->m_score = info.billboard_prop1_;
  row->m_score2 = info.billboard_prop2_;
  row->m_ranking = info.sort_index;
  row->rankingType = info.billboard_type_;
  row->family_name = info.family_name_;
  row->family_fight = info.player_fight_;
  row->familyDesc = info.family_notice_;
  // Family rows get a card too, but ClickPlayer takes its family path before looking at it.
  row->player = CardOf(*row, info.player_pro_id, info.head_icon_id, info.player_vip_level, info.player_fight_,
                       info.family_name_, info.family_id_);
  if (info.sort_index == 1) {
    row->modelData = ModelOf({info.db_player_id_, info.player_pro_id, info.fashion_id_, info.wing_id_,
                              info.hair_id_, info.hair_color_, info.body_id_, info.body_color_});
  }
  return row;
}

// The rank comes from the caller, and no card is set, so touching such a row opens none.
Ref<RankingListItemData> RowOf(const Ref<PNewTopOne>& info, int rank, int board) {
  auto row = New<RankingListItemData>();
  row->m_ranking = rank;
  row->rankingType = board;
  // Without a player the row still holds its rank and board, so the entries after it keep their
  // places.
  if (!info || !info->PlayerInfo || !info->PlayerInfo->Base) return row;
  const PPlayerLooks& looks = *info->PlayerInfo;
  row->m_ID = looks.Base->PlayerId;
  row->m_level = looks.Base->Level;
  row->m_name = looks.Base->PlayerName;
  // The score is wider than the row's field: 5,000,000,000 is held at 2,147,483,647 instead of
  // wrapping around.
  row->m_score = static_cast<int>(std::min<std::int64_t>(info->Score, std::numeric_limits<int>::max()));
  row->modelData = ModelOf({looks.Base->PlayerId, looks.player_pro_id_, looks.fashion_id_, looks.wing_id_,
                            looks.hair_id_, looks.hair_color_, looks.body_id_, looks.body_color_});
  return row;
}

// By rank; of two rows for one player the first stays.
template <class Info>
RankingListSys::Rows RowsOf(const List<Ref<Info>>& infos) {
  auto rows = RankingListSys::Rows::New();
  std::set<std::int64_t> there;
  for (auto info : infos) {
    // Null entries are dropped before their ID is read, and insert tells by its second value
    // whether the ID is new.
    if (info && there.insert(info->db_player_id_).second) rows.Add(RowOf(*info));
  }
  rows.Sort([](auto& one, auto& other) { return one->m_ranking - other->m_ranking; });
  return rows;
}

}  // namespace

RankingListSys::RankingListSys() : SubSysBase(ESubSys::RanklingList) {}

void RankingListSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleChallegeTopCmd, &RankingListSys::OnArena);
  On(ServerEvents::handleBillBoardTop, &RankingListSys::OnBoard);
  On("PSC_NewTop_Resp", &RankingListSys::OnNewBoard);
}

// --- Coming and leaving.

void RankingListSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  auto request = Cast<RankingListSysPara>(changeSysPara);
  // Sent just while the arena's info is missing; OwnRow takes the player's arena rank from it.
  if (!getChallegeInfo()) VornCore::HandleGMCmd("challegeInit");  // first: the arena's board shows it
  auto first = request ? request->m_billBoardType : EBillBoardType_Challege;
  // When m_rankingType reports that it is as left, its board wins over the requested one. Without
  // a request for the rankings the arena's board is the default.
  InitUI(m_rankingType.IsAsLeft() ? static_cast<EBillBoardType>(m_rankingType.Get()) : first, true);
  // Comes after InitUI, whose CheckAccount resets m_familyAsked on a change of account; asked
  // earlier, the old account's flag could hold the request back.
  AskForFamily();
}

void RankingListSys::ExitSys() {
  SubSysBase::ExitSys();
  DestroyUI(true);
  if (auto dialog = std::exchange(m_familyInfoDialogUI, nullptr)) dialog->Destroy();
}

void RankingListSys::CheckAccount() {
  std::int64_t player = getPlayerDBId();
  // exchange stores the new ID and returns the old one, so the same account leaves here with its
  // answers kept. m_answered isn't cleared below because InitUI does that itself.
  if (std::exchange(m_player, player) == player) return;
  m_asked.clear();
  m_answers.clear();
  m_nextTime.clear();
  m_familyAsked = false;
}

void RankingListSys::AskForFamily() {
  auto membership = game_client_->family_player_;
  // The flag is tested last, so it is set just when the request really goes out. A player who has
  // no family yet can still trigger it on a later visit.
  if (game_client_->family_data_ || !membership || std::exchange(m_familyAsked, true)) return;
  VornCore::HandleGMCmd(Str("familyFamilyInfoRequest ", membership->family_id_));
}

void RankingListSys::InitUI(EBillBoardType type, bool sysEnter) {
  // Shown over another screen, the system isn't entered, so the handlers are registered here;
  // DestroyUI(false) is the counterpart that removes them.
  if (!sysEnter) RegisterHandler();
  CheckAccount();
  if (!m_rankingSysUI) {
    m_rankingSysUI = New<RankingListSysUI>();
    m_rankingSysUI->OnTab = {this, [this](int board) { ShowBoard(EBillBoardType(board)); }};
    m_rankingSysUI->OnPlayer = {this, &RankingListSys::ClickPlayer};
    m_rankingSysUI->OnExit = {this, &RankingListSys::Exit};
  }
  // Reads the board when it runs, so the screen comes back on the tab last shown, not on the one
  // it was first opened with.
  auto again = [this] { InitUI(static_cast<EBillBoardType>(m_rankingType.Get()), false); };
  if (!sysEnter) Visit::OpensAgain(m_rankingSysUI->GetRoot(), {this, again});
  // Makes each opening ask anew, except for boards whose waiting time in m_nextTime still runs.
  m_answered.clear();
  ShowBoard(type);
}

void RankingListSys::DestroyUI(bool sysExit) {
  if (!sysExit) UnRegisterHandler();
  // The member is emptied before the window is destroyed, so RefreshRankingList finds no window
  // from then on.
  if (auto ui = std::exchange(m_rankingSysUI, nullptr)) ui->Destroy();
}

void RankingListSys::Exit() {
  // Boards above ENewBillBoardType_None lie over another screen, so closing removes the window
  // alone; the others go back to the previous system.
  m_rankingType > ENewBillBoardType_None ? DestroyUI(false) : PubMethod::NormalBackToLastSysCall();
}

// --- Boards.

void RankingListSys::ShowBoard(EBillBoardType type) {
  m_rankingType = type;
  m_rankingSysUI->ShowTabs(BoardOf(type));
  // A board answered at second 100 may be asked for again from 110: reopened at 105 it shows the
  // kept answer, at 112 it sends a request. A board never answered gets 0 from the map and so
  // doesn't wait.
  bool isKnown = m_answered.contains(type) || Clock::UnscaledTime() < m_nextTime[type];
  Text request = BoardOf(type).request;
  if (isKnown || request.IsEmpty()) return RefreshRankingList();
  // Noted before the command goes out, since TakeAsked matches the answer against this list.
  m_asked.push_back(type);
  m_rankingSysUI->SetEmpty();
  VornCore::HandleGMCmd(request);
}

void RankingListSys::RefreshRankingList() {
  // Without a window nothing is drawn, but Keep has already stored the answer for the next
  // opening.
  if (!m_rankingSysUI) return;
  Answer& answer = m_answers[m_rankingType.Get()];
  if (!answer.rows) answer.rows = Rows::New();
  m_rankingSysUI->SetRankingList(answer.rows);
  // An answer that brings the player's own row is used as it is; otherwise OwnRow works it out on
  // each redraw.
  m_rankingSysUI->SetMyRankingData(answer.own ? answer.own : OwnRow(answer.rows));
}

void RankingListSys::Keep(int board, const Answer& answer) {
  m_answered.insert(board);
  m_answers[board] = answer;
  // Boards from ENewBillBoardType_None on get no waiting time, so each opening asks for them
  // again.
  if (board < ENewBillBoardType_None) m_nextTime[board] = Clock::UnscaledTime() + interval;
  // The player may have changed tabs meanwhile; an answer for another board is stored without
  // touching the screen.
  if (board == m_rankingType) RefreshRankingList();
}

// The board that is answered: the one that the rows name, if it was asked for, else the first one asked for.
int RankingListSys::TakeAsked(int named) {
  // With Star and Wing asked for, an answer naming Wing takes Wing and leaves Star; one naming
  // neither takes Star. If nothing was asked for, the board on screen is assumed.
  auto at = std::find(m_asked.begin(), m_asked.end(), named);
  if (at == m_asked.end()) at = m_asked.begin();
  if (at == m_asked.end()) return m_rankingType;
  int board = *at;
  m_asked.erase(at);
  return board;
}

void RankingListSys::OnArena(List<Ref<SChallegeInfo>> players) {
  Answer answer{RowsOf(players), nullptr};
  // An empty answer keeps the arena rows known so far instead of wiping them.
  if (!players.Count()) answer = m_answers[EBillBoardType_Challege];
  Keep(TakeAsked(EBillBoardType_Challege), answer);
}

void RankingListSys::OnBoard(List<Ref<SBillBoardData>> players) {
  // An empty list can't name its board, so the one on screen is tried first.
  int board = TakeAsked(players.Count() && players[0] ? players[0]->billboard_type_ : m_rankingType);
  Keep(board, {RowsOf(players), nullptr});
}

void RankingListSys::OnNewBoard(Ref<PNewTopListResp> answer) {
  // An own rank of -1 stands until the player turns up in the list, and being below 1 it counts as
  // not ranked.
  int board = TakeAsked(ENewBillBoardType_FamInspireMerit), own = -1;
  auto rows = Rows::New();
  if (answer->Top && answer->Top->All) {
    for (auto player : answer->Top->All) {
      // Ranks follow the order of the list: the third entry gets rank 3, as two rows are there
      // already.
      rows.Add(RowOf(player, rows.Count() + 1, board));
      if (rows.Last()->m_ID == m_player) own = rows.Count();
    }
  }
  Keep(board, {rows, RowOf(answer->Mine, own, board)});
}

// --- The player's own place: the row in the list, or what the account says.

Ref<RankingListItemData> RankingListSys::OwnRow(const Rows& rows) const {
  bool isOfFamilies = m_rankingType == EBillBoardType_Family || m_rankingType == EBillBoardType_SouthFamily;
  auto listed = rows.Find([this](auto& row) { return row->m_ID == m_player; });
  // On family boards the listed row isn't used; the own one is built from the account and the
  // family data.
  if (listed && !isOfFamilies) return listed;
  const RankingBoard& board = BoardOf(m_rankingType);
  const SUserPlayer& player = *game_client_->player_;
  auto own = New<RankingListItemData>();
  own->rankingType = m_rankingType;
  own->m_name = player.playerName_;
  own->m_level = player.player_level_;
  if (board.ownRank) own->m_ranking = player.*board.ownRank;
  if (m_rankingType == EBillBoardType_Challege) {
    auto arena = getChallegeInfo();
    // Without the arena's info the rank is 0, which counts as none.
    own->m_ranking = arena ? arena->rank_ : 0;
    own->m_score = ArenaRankSys::GetArenaBattleValue();
  } else {
    own->m_score = own->family_fight = getUserBillBoardProp(m_rankingType);
  }
  auto family = game_client_->family_data_;
  if (isOfFamilies) {
    own->family_name = family ? family->family_name_ : Lang(2822);      // "None"
    own->family_leadName = family ? family->leader_name_ : Lang(2823);  // "-"
  }
  if (board.unlockedBy) {
    own->isNull = !PubMethod::CheckSysOpen(ELimitSystemType(board.unlockedBy));
    // Text 2828 goes with a locked system, 2827 with a family board when there is no family data,
    // 2826 with the rest. The row shows it just when isNull is set; boards with unlockedBy 0 skip
    // this and show their values.
    own->desc = Lang(own->isNull ? 2828 : isOfFamilies && !family ? 2827 : 2826);
  }
  return own;
}

void RankingListSys::ClickPlayer(Ref<RankingListItemData> row) {
  if (row->IsFamily()) {
    // The player's own family row, built by OwnRow, has no ID, so touching it does nothing.
    if (!row->m_ID) return;
    if (!m_familyInfoDialogUI) m_familyInfoDialogUI = New<RankFamilyInfoDialog>(m_rankingSysUI->GetRoot());
    return m_familyInfoDialogUI->Show(*row);
  }
  if (row->m_name == game_client_->player_->playerName_) return Toast(2830);  // "That is you"
  if (row->player) {
    RoleClickManager::GetInstance()->showFunctionUI(row->player, VNEnum::PlayerSceneEnum::RankingList);
  }
}
