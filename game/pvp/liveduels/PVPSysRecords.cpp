// What happens in live duels: the ticker, the player's own records, and the ranking.
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/DuelResults.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"
#include "engine/draw/TextLayout.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/config/CompetitionData.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/pvp/liveduels/PVPSysUI.h"
#include "game/pvp/liveduels/PVPUiInfoMap.h"
#include "game/pvp/liveduels/PvpRecordTextMap.h"
#include "game/social/players/PlayerFigure.h"
#include "game/ui/Say.h"

using namespace GameClient;

namespace PVPNew {

namespace {

// Page indexes run from 0 to 8 inclusive, and rowsApart turns an index into the first row to ask
// for, so page 8 starts at row 80. A page counts as full by rowsOfPage, which is set elsewhere.
constexpr int pages = 8, rowsOfPage = duelRanksOfPage, rowsApart = 10;
constexpr int mostNames = 50;

// Victories and defeats have separate wording for the ticker (isFight) and for the player's own
// list; the other kinds share one wording. The first-blood and finish types of the three duels
// fold into one kind each, because GetRecordText tells the duels apart by m_type. An unlisted type
// gives None.
ERecordType GetERecordType(int type, bool isFight) {
  switch (type) {
    case EPvpRecordType_Win:
      return isFight ? ERecordType::FightWin : ERecordType::Win;
    case EPvpRecordType_Lose:
      return isFight ? ERecordType::FightLose : ERecordType::Lose;
    case EPvpRecordType_Meat:
      return ERecordType::Meat;
    case EPvpRecordType_SerialWin:
      return ERecordType::SerialWin;
    case EPvpRecordType_ShutDownSerial:
      return ERecordType::ShutDownSerial;
    case EPvpRecordType_HuLao_FirstBlood:
    case EPvpRecordType_KaoShang_FirstBlood:
    case EPvpRecordType_DianFeng_FirstBlood:
      return ERecordType::FirstBlood;
    case EPvpRecordType_HuLao_Finish:
    case EPvpRecordType_KaoShang_Finish:
    case EPvpRecordType_DianFeng_Finish:
      return ERecordType::HolyShit;
    default:
      return ERecordType::None;
  }
}

// One victory is no streak.
bool IsTooShort(int type, int count) {
  // The limit holds for a streak and for the ending of one: a count of 1 is dropped, 2 is told.
  // Other types pass whatever their count.
  return (type == EPvpRecordType_SerialWin || type == EPvpRecordType_ShutDownSerial) && count < 2;
}

// A template because the player's own record and a row of the board are different types with the
// same fields. The feast packs two numbers into arena_score_: with meatFactor above 7, a score of
// 3 * meatFactor + 7 gives 3 in the first column and 7 in the last.
template <class Record>
Text ColumnOf(EPVPSysType mode, const Record& record, bool isLast) {
  if (mode == EPVPSysType::FeastTheArmy)
    return Str(isLast ? record.arena_score_ % meatFactor : record.arena_score_ / meatFactor);
  return Str(isLast ? record.fail_count_ : record.win_count_);
}

}  // namespace

// --- Texts.

Text PVPSys::GetRecordText(int recordType, bool isFight) {
  // Without the table the answer is empty and nothing is cached, so a later call looks again.
  // Otherwise the rows are fetched once for each pair of kind and duel; both names are in the key,
  // so the wording of one duel can't turn up in another. A pair without rows is cached as well and
  // gives an empty text.
  auto table = VNLocalDataManager::GetLocalDataMap<PvpRecordTextMap>();
  if (!table) return "";
  ERecordType kind = GetERecordType(recordType, isFight);
  Text key = Str(NameOf(kind), NameOf(m_type));
  if (!m_recordTextCache.Contains(key)) m_recordTextCache.Add(key, table->GetDataListByType(kind, m_type));
  auto rows = m_recordTextCache[key];
  return rows.Count() ? AnyOf(rows)->text : Text("");
}

// An empty result means that the record isn't to be told, and AddData of the ticker drops it. In
// HuLao, victories and defeats count when they carry the player's own camp; in the other duels
// defeats are left out altogether.
Text PVPSys::GetRollRecordInfo(const SPvpRollRecord& record) {
  int type = record.record_type_, count = record.record_parama_;
  if (IsTooShort(type, count)) return "";
  bool isResult = type == EPvpRecordType_Win || type == EPvpRecordType_Lose;
  if (m_type == EPVPSysType::HuLao && isResult && record.camp_flag_ != m_myCamp) return "";
  if (m_type != EPVPSysType::HuLao && type == EPvpRecordType_Lose) return "";
  Text text = GetRecordText(type, true);
  constexpr int who = 10760;
  Text name = TextLayout::Literal(record.src_name_);
  // The arguments go by position, so their order must match the rows of the table: name and count
  // for a streak, both names and then the count for a streak that was ended.
  if (type == EPvpRecordType_SerialWin) return Format(text, Lang(who, {name}), count);
  if (type == EPvpRecordType_ShutDownSerial)
    return Format(text, Lang(who, {name}), TextLayout::Literal(record.target_name_), count);
  return Format(text, name, TextLayout::Literal(record.target_name_));
}

// Unlike the ticker, this filters by neither camp nor duel, and it takes the wording made for the
// player's own list.
Text PVPSys::GetRecordInfo(const SPvpRecord& record) {
  int type = record.record_type_, count = record.record_parama_;
  if (IsTooShort(type, count)) return "";
  Text text = GetRecordText(type, false);
  // The empty first argument stands where the ticker's text has a name, which keeps the count in
  // the same position in both.
  if (type == EPvpRecordType_SerialWin) return Format(text, "", count);
  if (type == EPvpRecordType_ShutDownSerial)
    return Format(text, "", TextLayout::Literal(record.record_str_), count);
  return Format(text, TextLayout::Literal(record.record_str_));
}

// --- The ticker, and the player's own records.

void PVPSys::ShowRollRecord() {
  // The texts are queued, not shown at once; the panel's timer brings them up one by one.
  if (!m_rollRecords) return;
  for (const auto& record : getNowMatchPvpRollRecord())
    m_rollRecords->AddData(GetRollRecordInfo(*record), false);
}

// Texts that are empty or blank after trimming are skipped, so a player whose records all fall
// away gets the panel's notice instead of blank rows.
void PVPSys::OnClickRecord() {
  auto texts = List<Text>::New();
  for (const auto& record : getPvpFightRecord()) {
    Text text = GetRecordInfo(*record).Trim();
    if (!text.IsEmpty()) texts.Add(text);
  }
  m_pvpSysUi->ShowRecordPanel(texts);
}

// While little happens, the ticker tells of duels between any two.
void PVPSys::AskForNames(double time) {
  // m_randomInterval is a point in time, not a length, and zero or less keeps the asking off. Each
  // round sends two requests, since a line needs two names, and sets the next round 3 to 9 later
  // on the same clock. The limit of 50 counts rounds.
  if (m_randomCount >= mostNames || m_randomInterval <= 0 || time <= m_randomInterval) return;
  for (int i = 0; i < 2 && m_pvpSysUi; ++i) VornCore::HandleGMCmd(Str("randomName ", RandomInt(1, 3)));
  m_randomInterval = time + RandomIntIncl(3, 9);
  ++m_randomCount;
}

// Names come one per call, so the first waits in m_randomName1 until a second completes the pair.
// An empty name leaves its slot open.
void PVPSys::OnRandomName(Text name) {
  if (m_randomName1.IsEmpty()) {
    m_randomName1 = name;
  } else if (m_randomName2.IsEmpty()) {
    m_randomName2 = name;
  }
  if (m_randomName1.IsEmpty() || m_randomName2.IsEmpty()) return;
  SPvpRollRecord record;
  record.record_type_ = m_type == EPVPSysType::HuLao ? static_cast<std::uint8_t>(RandomInt(0, 2)) : 0;
  // Taking the names out empties both slots, so the next name to arrive starts a new pair.
  record.src_name_ = std::exchange(m_randomName1, "");
  record.target_name_ = std::exchange(m_randomName2, "");
  // With the player's own camp, the made-up record passes the camp filter of GetRollRecordInfo in
  // HuLao.
  record.camp_flag_ = static_cast<std::uint8_t>(m_myCamp);
  if (m_rollRecords) m_rollRecords->AddData(GetRollRecordInfo(record), false);
}

// --- The ranking, page by page.

void PVPSys::SendGetRankListCmd() {
  // The command wants a row offset, not a page: index 3 asks from 30.
  if (m_rankListGroupIndex < 0 || m_rankListGroupIndex > pages) return;
  VornCore::HandleGMCmd(Str("getPvpboard ", m_rankListGroupIndex * rowsApart));
}

// Going down needs a full page before it, going up stops at 0, and otherwise nothing is sent. The
// index moves before the answer is here; OnBoardList takes it back if the new page proves empty.
void PVPSys::OverBoundaryRankList(int direction) {
  enum Direction { Up = 0, Down = 1 };
  if (direction == Down && m_isEnough4rankList && m_rankListGroupIndex < pages) {
    ++m_rankListGroupIndex;
  } else if (direction == Up && m_rankListGroupIndex > 0) {
    --m_rankListGroupIndex;
  } else {
    return;
  }
  SendGetRankListCmd();
}

// The dialog is hidden but kept, and the next answer to the board request shows it again.
void PVPSys::OnExit() {
  if (m_rankingDialogUi) m_rankingDialogUi->Enable(false);
}

// Runs at the first answer, when no dialog exists yet. Passing this as the callback is what brings
// scrolling past the ends and closing back to this class. m_pvpUiInfoData must be set by then, as
// it names the last two columns.
void PVPSys::MakeRanking() {
  m_rankingDialogUi = New<RankingDialogUI>(this, nullptr, nullptr);
  m_rankingDialogUi->SetTitle(m_type == EPVPSysType::HuLao          ? "txt_top_ranking6"
                              : m_type == EPVPSysType::FeastTheArmy ? "txt_top_ranking7"
                              : m_type == EPVPSysType::TopGenerals  ? "txt_top_ranking8"
                                                                    : "ranking_setting_txt");
  // "Place", "Lord"
  List<Text> titles = {Lang(2804), Lang(2806), m_pvpUiInfoData->rankCol3, m_pvpUiInfoData->rankCol4};
  // The side goes second, right after the place. GetMyRankInfo and GetRankInfo add the camp first
  // for the same reason: the place is a field of its own, and the remaining texts must line up
  // with these titles.
  if (m_type == EPVPSysType::HuLao) titles.Insert(1, Lang(2805));  // "Side"
  m_rankingDialogUi->SetRankingListTitle(titles);
}

// A later page has no row with place 1, so the figure found earlier stays. The model is built anew
// when another lord leads, not each time the first page returns. If no leader is known yet, the
// figure is cleared.
void PVPSys::ShowBest(const List<Ref<SArena>>& rows) {
  auto best = rows.Find([](const Ref<SArena>& row) { return row && row->sort_index_ == 1; });
  if (best && !(m_rankNo1 && m_rankNo1->player_id_ == best->player_id_)) {
    m_rankNo1 = best;
    auto model =
        ModelOf({best->db_player_id, best->pro_id_, best->fashion_id_, best->wing_id_, best->hair_id_,
                 best->hair_color_, best->body_id_, best->body_color_, best->weapon_level_});
    model->UseDefautController = false;
    m_rankingDialogUi->SetModel(model, best->playerName_);
  }
  if (!m_rankNo1) m_rankingDialogUi->SetModel(nullptr, "");
}

// The dialog has to exist before ShowBest, which puts the model into it. A null list is turned
// into an empty one, so the rest can count it.
void PVPSys::OnBoardList(int ownPlace, int, List<Ref<SArena>> rows) {
  if (!m_rankingDialogUi) MakeRanking();
  if (!rows) rows = rows.New();
  ShowBest(rows);
  m_rankingDialogUi->Enable(true);
  m_rankingDialogUi->SetMyRankingInfo(GetMyRankInfo(ownPlace));
  if (!rows.Count()) {
    if (m_rankListGroupIndex > 0) {
      // An empty page beyond the first takes the index back and blocks further steps down. If page
      // 3 comes empty, the index returns to 2 and the rows on show are left as they are.
      --m_rankListGroupIndex;
      m_isEnough4rankList = false;
    }
    if (m_rankListGroupIndex > 0) return;
  }
  auto places = List<Ref<RankingDialogItemData>>::New();
  for (const auto& row : rows) {
    if (row) places.Add(GetRankInfo(*row));
  }
  m_rankingDialogUi->SetRankingList(places);
  // A short page is the last one, and this flag is what OverBoundaryRankList checks before going
  // down.
  m_isEnough4rankList = rows.Count() >= rowsOfPage;
}

// Without m_pvpInfo the row is marked as the player's own but has no place or columns.
Ref<RankingDialogItemData> PVPSys::GetMyRankInfo(int place) const {
  auto data = New<RankingDialogItemData>();
  data->isMyself = true;
  if (!m_pvpInfo) return data;
  data->rank = place;
  if (m_type == EPVPSysType::HuLao)
    data->otherInfoList.Add(Lang(m_pvpInfo->camp_flag_ == EHuLaoCamp_Lv ? 2797 : 2798));
  auto player = game_client_->player_;
  // A missing player still adds an empty name, so that the two figures don't slip one column to
  // the left.
  data->otherInfoList.AddRange({player ? player->playerName_ : Text(""), ColumnOf(m_type, *m_pvpInfo, false),
                                ColumnOf(m_type, *m_pvpInfo, true)});
  return data;
}

// The player's own row within the list is recognised by id, not by name. The order of the texts
// must stay that of GetMyRankInfo.
Ref<RankingDialogItemData> PVPSys::GetRankInfo(const SArena& row) const {
  auto data = New<RankingDialogItemData>();
  auto player = game_client_->player_;
  data->isMyself = player && player->playerID_ == row.player_id_;
  data->rank = row.sort_index_;
  if (m_type == EPVPSysType::HuLao)
    data->otherInfoList.Add(Lang(row.camp_flag_ == EHuLaoCamp_Lv ? 2799 : 2800));
  data->otherInfoList.AddRange({row.playerName_, ColumnOf(m_type, row, false), ColumnOf(m_type, row, true)});
  return data;
}

}  // namespace PVPNew
