/*
 * Runs the red packet screen: a page chosen by the player sends its requests, and the answers are
 * stored in FamilyRedpacketDataHelp before the screen, if there is one, draws them. The stored
 * data thus outlives the screen, and handlers must work with m_ui empty. Each answer passes
 * through ErrorCode first, which tells the player of a failure and ends the handling. The four
 * rankings are brought into one common form, Board, and shown by ShowRanking in a window that is
 * replaced each time and closed with the screen.
 */
#include "game/family/packets/FamilyRedPacketSys.h"

#include "abi/CommonRecords.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "game/core/Changes.h"
#include "game/family/packets/FamilyRedPacketUIMgr.h"
#include "game/family/packets/FamilyRedpacketDataHelp.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/Client.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/Terms.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

// The keys are the titles that ShowDeeds and ShowShares receive; a new title there needs an entry
// here.
static const Theme::Names rankingNames{{"JunTuanHongBao_Txt_Ranking", "==配った番付"},
                                       {"JunTuanHongBao_Txt_Ranking2", "==受け取った番付"},
                                       {"JunTuanHongBao_Txt_Ranking3", "==銅銭の紅包"},
                                       {"JunTuanHongBao_Txt_Ranking4", "==宝玉の紅包"},
                                       {"JunTuanHongBao_Txt_Ranking5", "==星鉄の紅包"}};

static Ref<FamilyRedpacketDataHelp> Data() {
  return FamilyRedpacketDataHelp::GetInstance();
}

FamilyRedPacketSys::FamilyRedPacketSys() : SubSysBase(ESubSys::FamilyRedPacket) {}

void FamilyRedPacketSys::RegisterHandler() {
  using namespace ServerEvents;
  using Sys = FamilyRedPacketSys;
  SubSysBase::RegisterHandler();
  On(handleFamilyRedpacketSysData, &Sys::OnFamilyPackets);
  On(handleFamilyRedpacketSendPerson, &Sys::OnPacketsToSend);
  On(handleFamilyPersonRedpacketData, &Sys::OnPacketsToGet);
  On(handleFamilyRedpacketPersonDailySend, &Sys::OnDailySend);
  On(handleFamilyRedpacketPersonDailyGet, &Sys::OnDailyGet);
  On(handleFamilyRedpacketGetSysPack, &Sys::OnTookOfFamily);
  On(handleFamilyRedpacketGetPersonPack, &Sys::OnTookOfMember);
  On(handleFamilyRedpacketSendPack, &Sys::OnSent);
  On(handleFamilyRedpacketSendRank, &Sys::OnSendRank);
  On(handleFamilyRedpacketGetRank, &Sys::OnGetRank);
  On(handleFamilyRedpacketSingleSysRank, &Sys::OnSharesOfFamily);
  On(handleFamilyRedpacketSinglePersonRank, &Sys::OnSharesOfMember);
  On(handleFamilyRedpacketSysRefresh, &Sys::OnRefresh);
  // A refresh of the player leads to the same reload as a refresh of the family's packets.
  On(HandleRefreshPlayerCmd, &Sys::OnRefresh);
}

void FamilyRedPacketSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  if (!para) return;
  // A negative page is logged and no screen is made, since the number becomes a PacketType below.
  if (para->m_childSysType < 0)
    return EngineLog(LogLevel::Error, Str("red packets have no page ", para->m_childSysType));
  m_ui = New<FamilyRedPacketUIMgr>(this);
  // A page left from an earlier visit wins over the page in the request, which counts only when
  // none was left.
  if (!m_curUI.IsAsLeft()) m_curUI = static_cast<PacketType>(para->m_childSysType);
  OnClickToggerBtn(m_curUI);
  m_ui->ChangeTogger(m_curUI);
}

void FamilyRedPacketSys::ExitSys() {
  SubSysBase::ExitSys();
  // The ranking window is a separate object, so it has to be closed along with the screen.
  OnExit();
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
}

void FamilyRedPacketSys::OnRefresh() {
  Data()->RefreshSysInfo();
}

// --- What the player touches.

void FamilyRedPacketSys::CloseUi() {
  PubMethod::NormalBackToLastSysCall();
}

void FamilyRedPacketSys::OnClickDetails() {
  NPCWordInstructionDialog::GetInstance()->ShowExplain("FamilyRedPacketSys", nullptr);
}

void FamilyRedPacketSys::OnClickToggerBtn(PacketType type) {
  m_curUI = type;
  // The page changes at once and may show older data until the answers come. Send and Get each
  // need two requests, one for the list and one for the day's count, and these are answered
  // separately.
  if (m_ui) m_ui->ChangeUI(type);
  switch (type) {
    case PacketType::Family:
      return FamilyRedPacket::Request(E_FamilyRedpacketUIRequest_sys);
    case PacketType::Send:
      FamilyRedPacket::Request(E_FamilyRedpacketUIRequest_send);
      return FamilyRedPacket::Request(E_FamilyRedpacketUIRequest_personDailySend);
    case PacketType::Get:
      FamilyRedPacket::Request(E_FamilyRedpacketUIRequest_get);
      return FamilyRedPacket::Request(E_FamilyRedpacketUIRequest_personDailyGet);
    default:
      return;
  }
}

// Sends nothing on the Family page, which has no ranking of this kind.
void FamilyRedPacketSys::OnClickRanking() {
  if (m_curUI == PacketType::Get) FamilyRedPacket::Request(E_FamilyRedpacketUIRequest_viewGetRank);
  if (m_curUI == PacketType::Send) FamilyRedPacket::Request(E_FamilyRedpacketUIRequest_viewSendRank);
}

void FamilyRedPacketSys::OnClickFamily(ERewardType, int packetType) {
  FamilyRedPacket::Operate(E_FamilyRedpacketOperateType_getSys, packetType);
}
Terms FamilyRedPacketSys::TermsOfSending(const SendPacketElementItemData& packet) const {
  constexpr int noneLeft = 773;
  // Only a count of exactly 0 stops the sending here. The terms cover the packets left for the
  // day, the VIP level and the price, in that order.
  return Terms()
      .Need(Data()->m_sendCountSurplus != 0, Lang(noneLeft))
      .Need(game_client_->player_->player_vip_level_ >= packet.m_vip, ETipWindownType::VipLackOpen)
      .Take(packet.m_costType, packet.m_costNum);
}
void FamilyRedPacketSys::OnClickSend(int guid) {
  Ref<SendPacketElementItemData> packet;
  // Packets are grouped in several lists, so each is searched for the guid. If none has it,
  // nothing is sent; if a term isn't met, TellLack has told the player and nothing is sent either.
  for (const auto& sold : Data()->m_sendPanelData->m_packetElements.Values()) {
    if (auto found = sold.Find([=](auto& one) { return one->m_guid == guid; })) packet = found;
  }
  if (packet && !TermsOfSending(*packet).TellLack())
    FamilyRedPacket::Operate(E_FamilyRedpacketOperateType_sendPerson, guid);
}
void FamilyRedPacketSys::OnClickGet(int packetId) {
  FamilyRedPacket::Operate(E_FamilyRedpacketOperateType_getPerson, packetId);
}
void FamilyRedPacketSys::OnClickGetPacketItem(int id) {
  FamilyRedPacket::Operate(E_FamilyRedpacketOperateType_viewPerson, id);
}

// --- Lists and counts.

bool FamilyRedPacketSys::ErrorCode(Result error) {
  // Lacking VIP level or diamonds opens a window of its own below; the other codes go to
  // TellAnswer with this table. The result is true for any code but None, so callers simply return
  // on true.
  static const Map<int, int> toasts = {
      {E_FamilyRedpacketDataErrCode_System, 774},     {E_FamilyRedpacketDataErrCode_NoFamily, 776},
      {E_FamilyRedpacketDataErrCode_SendCnt, 773},    {E_FamilyRedpacketDataErrCode_GetCnt, 777},
      {E_FamilyRedpacketDataErrCode_BagSize, 781},    {E_FamilyRedpacketDataErrCode_Failed, 778},
      {E_FamilyRedpacketDataErrCode_DataExpired, 779}};
  if (error == E_FamilyRedpacketDataErrCode_Vip) {
    ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::VipLack,
                                          Lang(775));  // "Your VIP level is too low"
  } else if (error == E_FamilyRedpacketDataErrCode_Cost) {
    ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::DiamondLack, Lang(780));  // "Not enough diamonds"
  } else {
    TellAnswer(error, toasts);
  }
  return error != E_FamilyRedpacketDataErrCode_None;
}

void FamilyRedPacketSys::OnFamilyPackets(Result error, List<Ref<FamilyRedpacketSystemItem>> packets) {
  if (ErrorCode(error)) return;
  // Stored even without a screen, and as a new object, so nothing of the previous answer remains.
  Data()->m_systenPanelData = New<FamilyPacketFamilyData>(packets);
  if (m_ui) m_ui->SetData(Data()->m_systenPanelData);
}

void FamilyRedPacketSys::OnPacketsToSend(Result error, Map<int, List<Ref<FamilyRedpacketPersonItem>>> items,
                                         Map<int, Ref<FamilyPersonPacketState>> states) {
  if (ErrorCode(error)) return;
  Data()->m_sendPanelData = New<FamilyPacketSendData>(items, states);
  if (m_ui) m_ui->SetData(Data()->m_sendPanelData);
}

void FamilyRedPacketSys::OnPacketsToGet(Result error, List<Ref<FamilyPersonRedpacketData>> packets) {
  if (ErrorCode(error)) return;
  Data()->m_getPanelData = New<FamilyPacketGetData>(packets);
  if (m_ui) m_ui->SetData(Data()->m_getPanelData);
}

void FamilyRedPacketSys::OnDailySend(Result error, std::int32_t most, std::int32_t sent) {
  if (ErrorCode(error)) return;
  // Read later by TermsOfSending: with 5 allowed and 2 sent, 3 are left.
  Data()->m_sendCountSurplus = most - sent;
  ShowCount(PacketType::Send, most, sent);
}
void FamilyRedPacketSys::OnDailyGet(Result error, std::int32_t most, std::int32_t taken) {
  if (ErrorCode(error)) return;
  Data()->m_getCountSurplus = most - taken;
  if (m_ui && Data()->m_getPanelData) m_ui->SetData(Data()->m_getPanelData);  // whose buttons depend on it
  ShowCount(PacketType::Get, most, taken);
}

void FamilyRedPacketSys::ShowCount(PacketType page, int most, int used) {
  // Shows what is left, not what was used: 2 of 5 used gives "3/5" in the first colour, 5 of 5
  // gives "0/5" in the second. The closing "[-]" ends the colour.
  if (m_ui) m_ui->SetData(page, Str(used < most ? "[5aff7d]" : "[ff3a68]", most - used, "/", most, "[-]"));
}

// --- Taking and sending.

void FamilyRedPacketSys::OnTookOfFamily(Result error, Ref<PlayerReward> money) {
  ShowTaken(error, money, 791);
}
void FamilyRedPacketSys::OnTookOfMember(Result error, std::int32_t, Ref<PlayerReward> money) {
  ShowTaken(error, money, 790);
}

void FamilyRedPacketSys::ShowTaken(Result error, const Ref<PlayerReward>& money, int title) {
  // ErrorCode comes first, so a failure is told even when the screen is already gone.
  if (ErrorCode(error) || !m_ui) return;
  auto item = PubMethod::GetItemNormalData(money);
  if (!item) return;
  // The reward box opens through the callback handed to this dialog, not at once; the lambda holds
  // the item until then.
  m_ui->ShowSucDlalog(Lang(title, {item->ItemName}), *item,
                      {this, [=] { RewardBoxDialogUIMgr::GetInstance()->ShowDialog(item, true); }});
  // Loads the current page again, so that the packet just taken and the remaining count are up to
  // date.
  OnClickToggerBtn(m_curUI);
}

void FamilyRedPacketSys::OnSent(Result error, std::int32_t, List<Ref<PlayerReward>> thanks) {
  if (ErrorCode(error)) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(thanks, true);
  // One of the day's packets was used up, so the count is fetched again; the list for the Get page
  // is renewed with it.
  FamilyRedPacket::Request(E_FamilyRedpacketUIRequest_personDailySend);
  FamilyRedPacket::Request(E_FamilyRedpacketUIRequest_get);
}

// --- Rankings.

struct FamilyRedPacketSys::Board {
  struct Row {
    // Points into the server's list without owning the record, so a Board may not outlive the list
    // it was made from.
    const FamilyRedpacketRankPlayer* looks;
    std::int64_t player;
    List<Text> figures;
  };
  const char* title;
  List<Text> columns;
  int place;  // the player's, from 0 on
  List<Text> figures;
  std::vector<Row> rows;
};

void FamilyRedPacketSys::ShowRanking(const Board& board) {
  auto rowOf = [](bool isMyself, int rank, const Text& name, const List<Text>& figures) {
    auto row = New<RankingDialogItemData>();
    row->isMyself = isMyself;
    row->rank = rank;
    row->otherInfoList.Add(name);
    row->otherInfoList.AddRange(figures);
    return row;
  };
  // Closes a ranking that is still open before the new one takes its place.
  OnExit();
  m_rankingUI = New<RankingDialogUI>(this, nullptr, nullptr);
  m_rankingUI->SetTitle(board.title);
  m_rankingUI->SetRankingListTitle(board.columns);
  // The first row supplies the model, so rows may not be empty; ShowDeeds and ShowShares return
  // before this when nobody is ranked.
  const auto& [looks, player, figures] = board.rows[0];
  m_rankingUI->SetModel(ModelOf({player, looks->player_profession_, looks->fashion_id_, looks->wing_id_,
                                 looks->hair_id_, looks->hair_color_, looks->body_id_, looks->body_color_}),
                        looks->player_name_);
  // Places count from 0 and ranks from 1, so place 0 is shown as rank 1.
  m_rankingUI->SetMyRankingInfo(
      rowOf(true, board.place + 1, game_client_->player_->playerName_, board.figures));
  auto rows = List<Ref<RankingDialogItemData>>::New();
  for (const Board::Row& row : board.rows) {
    // The rank comes from the position in the list, so the server's order decides: with no row
    // added yet the count is 0 and the rank 1. The player's own row is known by id, not by name.
    rows.Add(rowOf(row.player == getPlayerDBId(), rows.Count() + 1, row.looks->player_name_, row.figures));
  }
  m_rankingUI->SetRankingList(rows);
  m_rankingUI->Enable(true);
}

void FamilyRedPacketSys::OnExit() {
  if (m_rankingUI) std::exchange(m_rankingUI, nullptr)->Destroy();
}

void FamilyRedPacketSys::ShowDeeds(const char* title, int column, int none, int place, int times, int worth,
                                   const Ranks& ranks) {
  // An empty ranking gives only a message, and a ranking window that is open stays.
  if (!ranks.Count()) return Toast(none);
  // "Rank", "Player", "Worth in diamonds (column of a ranking)"
  Board board{title, {Lang(785), Lang(786), Lang(column), Lang(789)}, place, {Str(times), Str(worth)}, {}};
  // Each row carries the number of packets and then their worth, in the order of the headings
  // above.
  for (const auto& rank : ranks)
    board.rows.push_back({rank.Get(), rank->playerId, {Str(rank->rankCnt), Str(rank->rankValue)}});
  ShowRanking(board);
}
void FamilyRedPacketSys::OnSendRank(Result error, std::int32_t place, std::int32_t times, std::int32_t worth,
                                    Ranks ranks) {
  if (!ErrorCode(error)) ShowDeeds("JunTuanHongBao_Txt_Ranking", 787, 794, place, times, worth, ranks);
}
void FamilyRedPacketSys::OnGetRank(Result error, std::int32_t place, std::int32_t times, std::int32_t worth,
                                   Ranks ranks) {
  if (!ErrorCode(error)) ShowDeeds("JunTuanHongBao_Txt_Ranking2", 788, 793, place, times, worth, ranks);
}

// Works like ShowDeeds, but with a single figure for each player: the money of the share.
void FamilyRedPacketSys::ShowShares(const char* title, int none, int place, int money, const Shares& shares) {
  if (!shares.Count()) return Toast(none);
  // "Rank", "Player", "Amount"
  Board board{title, {Lang(782), Lang(783), Lang(784)}, place, {Str(money)}, {}};
  for (const auto& share : shares)
    board.rows.push_back({share.Get(), share->m_playerID, {Str(share->m_packetMoney)}});
  ShowRanking(board);
}
void FamilyRedPacketSys::OnSharesOfFamily(Result error, std::int32_t kind, std::int32_t place,
                                          std::int32_t money, Shares shares) {
  // The kind of packet picks the title; an unknown kind falls back on the one that
  // OnSharesOfMember uses.
  const char* title = kind == E_FamilyRedpacketType_coin       ? "JunTuanHongBao_Txt_Ranking3"
                      : kind == E_FamilyRedpacketType_dialmond ? "JunTuanHongBao_Txt_Ranking4"
                      : kind == E_FamilyRedpacketType_artifact ? "JunTuanHongBao_Txt_Ranking5"
                                                               : "JunTuanHongBao_Txt_Ranking2";
  if (!ErrorCode(error)) ShowShares(title, 792, place, money, shares);
}
void FamilyRedPacketSys::OnSharesOfMember(Result error, std::int32_t place, std::int32_t money,
                                          Shares shares) {
  if (!ErrorCode(error)) ShowShares("JunTuanHongBao_Txt_Ranking2", 795, place, money, shares);
}
