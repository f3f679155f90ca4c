/*
 * Draws the rankings screen: the tabs, a list of fifty places, the player's own row and the figure
 * of the first one. RankingListSys sets the callbacks, calls ShowTabs for a board, and then either
 * SetEmpty while waiting or SetRankingList and SetMyRankingData with the rows. Each place is a
 * RankingListItem that remembers its data, so a touch can hand it back through OnClick. The table
 * in RankingBoards decides which tabs exist and which texts head the columns.
 */
#include "game/social/rankings/RankingListSysUI.h"

#include "abi/CompetitionEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/social/rankings/RankingBoards.h"
#include "game/social/rankings/RankingSysPredefine.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int places = 50;

Text PowerOf(int power) {
  constexpr int large = 10000;
  // Whole units of ten thousand, with the rest cut off: 25,999 gives 2 and the suffix, while
  // 10,000 itself is still written out.
  return power > large ? Str(power / large, Lang(2847)) : Str(power);  // "0000 (behind a number)"
}

}  // namespace

// --- A place.

RankingListItem::RankingListItem(Ref<GameObject> row) : m_row(row) {
  AddBtnMsg(m_row, {this, [this] {
                      // Empty places have no data and ignore touches.
                      if (m_data) OnClick(m_data);
                    }});
}

void RankingListItem::ShowEmpty(int rank) {
  // Forgets the former row, which a touch would otherwise still report.
  m_data = nullptr;
  m_row->SetActive(true);
  m_row->Find("have")->SetActive(false);
  m_row->Find("noneLabel")->SetActive(false);
  m_row->Find("none")->SetActive(true);
  RankingSysPredefine::ShowRank(m_row, rank, "");
}

void RankingListItem::Show(Ref<RankingListItemData> data) {
  m_data = data;
  m_row->SetActive(true);
  m_row->Find("none")->SetActive(false);
  m_row->Find("have")->SetActive(!data->isNull);
  m_row->Find("noneLabel")->SetActive(data->isNull);
  if (data->isNull) {
    Widgets::SetText(m_row, "noneLabel", data->desc);
    // The values stay as they were, since "have" is hidden; rank 0 makes the dash stand in for a
    // rank.
    return RankingSysPredefine::ShowRank(m_row, 0, Lang(2845));  // "-"
  }
  RankingSysPredefine::ShowRank(m_row, data->m_ranking, Lang(2846));  // "Not ranked"
  m_row->Find("me")->SetActive(data->m_name == game_client_->player_->playerName_);
  ShowValues();
}

void RankingListItem::ShowValues() {
  const RankingListItemData& data = *m_data;
  bool isPower = data.rankingType == EBillBoardType_Family;
  // The family board shows power. Others show m_score alone if there is no second value or, on the
  // south family board, because m_score2 is the member count there. Otherwise both appear, the
  // second first: m_score 500 and m_score2 3 give "3", a gap and "500".
  Text score = isPower                                ? PowerOf(data.family_fight)
               : data.m_score2 < 0 || data.IsFamily() ? Str(data.m_score)
                                                      : Str(data.m_score2, "      ", data.m_score);
  const std::pair<const char*, Text> texts[] = {
      {"Lable_PlayerName", data.IsFamily() ? data.family_name : data.m_name},
      {"Label_Level", data.IsFamily() ? data.family_leadName : Lang(2848, {data.m_level})},  // "Lv.{0}"
      {"Label_Score", score}};
  for (auto& [name, text] : texts) {
    auto label = GetComponentByName<Label>(m_row, name);
    label->SetText(TextLayout::Literal(text));
    label->SetColor(RankingSysPredefine::RankColor(data.m_ranking));
  }
}

// --- The screen.

RankingListSysUI::RankingListSysUI() : UIBase("RankingSys/RankingSys") {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  m_rows = {m_root->Find("RankingList")->Find("Grid"),
            resources->GetResourceByPath<GameObject>("RankingSys/RankingItem")};
  m_own = New<RankingListItem>(m_root->Find("MyRankingInfo"));
  // Looks OnPlayer up at the time of the touch, because it is set after this constructor has run.
  m_own->OnClick = {this, [this](Ref<RankingListItemData> row) { OnPlayer(row); }};
  m_first = New<FirstPlace>(m_root);
  AddBtnMsg(m_root, "Button_Exit", {this, [this] { OnExit(); }});
  for (const RankingBoard& board : RankingBoards()) {
    // An empty name means that the board has no tab, so nothing is looked up.
    Ref<GameObject> tab = *board.tab ? m_root->Find(board.tab) : nullptr;
    if (!tab) continue;
    AddBtnMsg(tab, {this, [this, type = board.type] { OnTab(type); }}, Trigger::OnClick,
              AudioType::TabChange);
  }
}

void RankingListSysUI::Destroy() {
  m_first->Destroy();
  UIBase::Destroy();
}

void RankingListSysUI::ShowTabs(const RankingBoard& shown) {
  for (const RankingBoard& board : RankingBoards()) {
    // Several boards share a bar, so it is set once for each of them, with the same result. The
    // names are compared as texts, not as pointers.
    m_root->Find(board.bar)->SetActive(Text(board.bar) == shown.bar);
    Ref<GameObject> tab = *board.tab ? m_root->Find(board.tab) : nullptr;
    if (!tab) continue;
    tab->Find("Checkmark")->SetActive(board.type == shown.type);
    tab->Find("Background")->SetActive(board.type != shown.type);
  }
  Widgets::SetText(m_root, "Label_Score", Lang(shown.valueText));
  bool isOfFamilies = shown.type == EBillBoardType_Family || shown.type == EBillBoardType_SouthFamily;
  Widgets::SetText(m_root, "Label_PlayerName", Lang(isOfFamilies ? 2839 : 2843));  // "Family", "Player"
  Widgets::SetText(m_root, "Label_Level", Lang(isOfFamilies ? 2840 : 2844));       // "Leader", "Level"
}

void RankingListSysUI::SetRankingList(const Rows& rows) {
  auto shown = Rows::New(std::max(places, 0));
  // There are always fifty places: 12 rows leave 13 to 50 empty, and rows after the fiftieth
  // aren't shown.
  for (int i = 0; i < places; ++i) shown[i] = i < rows.Count() ? rows[i] : nullptr;
  int rank = 0;
  m_rows.Show(shown, [&](RankingListItem& item, const Ref<RankingListItemData>& data) {
    ++rank;
    // Taken over on each fill, so OnPlayer must be set before the first list arrives.
    item.OnClick = OnPlayer;
    // An empty place gets its position as its rank, while a filled one shows the rank from its
    // data.
    data ? item.Show(data) : item.ShowEmpty(rank);
  });
  // Having rank 1 isn't enough: without model data nobody is shown.
  auto first = rows.Find([](auto& row) { return row->m_ranking == 1 && row->modelData; });
  first ? m_first->Show(first->modelData, first->m_name) : m_first->ShowNobody();
}

void RankingListSysUI::SetEmpty() {
  SetRankingList(Rows::New());
  // Clears the own row as well, so the former board's place can't be seen or touched while the
  // answer is awaited.
  m_own->ShowEmpty(0);
}

void RankingListSysUI::SetMyRankingData(const Ref<RankingListItemData>& own) {
  // Needs a row, as Show reads it at once; RefreshRankingList passes one even for a player who
  // isn't listed.
  m_own->Show(own);
}
