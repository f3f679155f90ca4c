// The tower war's ranking, and the exchange of badges.
#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "abi/PlayerRecords.h"
#include "game/core/VornCore.h"
#include "game/family/towerwar/FamilyWarPrepareMgr.h"
#include "game/family/towerwar/FamilyWarSys.h"
#include "game/family/towerwar/RankedModel.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

// --- The ranking.

void FamilyWarSys::ShowRankingDialog() {
  if (!m_rankingDialogUI) {
    // "Score", "Victories in attack (a tab)", "Victories in defence (a tab)"
    m_rankingDialogUI = New<RankingDialogUI>(this, List<Text>{Lang(1040), Lang(1041), Lang(1042)},
                                             Callback<int>(this, &FamilyWarSys::OnRankingDialogBtn));
    m_rankingDialogUI->SetTitle("ranking_setting_txt");
  }
  // This must come before the tab is chosen, because SetRankingDialogTitle does nothing while the
  // dialog is disabled.
  m_rankingDialogUI->Enable(true);
  OnRankingDialogBtn(0);
}

void FamilyWarSys::OnExit() {
  // The dialog is hidden and kept for the next ShowRankingDialog, which has to have made it before
  // this is called.
  m_rankingDialogUI->Enable(false);
}

void FamilyWarSys::OnRankingDialogBtn(int index) {
  // Buttons count from 0 and the server's tabs from 1, so the third button, index 2, asks for tab
  // 3.
  if (index < 0 || index > 2) return;
  SendWarToplistReq(index + 1);
  // The heading changes at once; the rows follow when OnWarRanks has the answer.
  SetRankingDialogTitle(index + 1);
}

// The last column is named by the tab: tabs 1 to 3 take the texts 1043 to 1045, any other an empty
// one.
void FamilyWarSys::SetRankingDialogTitle(int tab) {
  if (!m_rankingDialogUI || !m_rankingDialogUI->IsEnabled()) return;
  // "Rank", "Player", "Family", "Victories in defence (a tab)"
  m_rankingDialogUI->SetRankingListTitle(
      {Lang(1065), Lang(1066), Lang(1067), tab >= 1 && tab <= 3 ? Lang(1042 + tab) : Text("")});
  m_rankingDialogUI->SetToggle(tab - 1);
}

void FamilyWarSys::RefreshRankingDialog() {
  // An answer that comes after the dialog was closed has been stored by OnWarRanks, but nothing is
  // drawn.
  if (!m_rankingDialogUI || !m_rankingDialogUI->IsEnabled()) return;
  SetRankingDialogTitle(warTopCurIndex);
  auto player = game_client_->player_;
  auto family = game_client_->family_data_;
  auto own = New<RankingDialogItemData>();
  own->isMyself = true;
  // The server counts ranks from 0, the screen from 1.
  own->rank = warTopCurRank + 1;
  own->otherInfoList = {player ? player->playerName_ : Text(""), family ? family->family_name_ : Text(""),
                        Str(warTopCurValue)};
  m_rankingDialogUI->SetMyRankingInfo(own);

  auto rows = List<Ref<RankingDialogItemData>>::New();
  Ref<PlayerModelInfoData> first;
  Text name;
  // A tab without rows still reaches the calls below, which then clear the model and the list of
  // the tab shown before.
  if (auto details = warTopListDict.Find(warTopCurIndex)) {
    for (const Ref<WarToplistDetail>& detail : details) {
      auto row = New<RankingDialogItemData>();
      // The rows are compared by name, and without a player none is marked.
      row->isMyself = player && detail->PlayerName == player->playerName_;
      row->rank = detail->tCurRank + 1;
      row->otherInfoList = {detail->PlayerName, detail->tArmyName, Str(detail->tCurValue)};
      rows.Add(row);
      // Rank 0 is the leader, whose model and name are shown beside the list.
      if (!detail->tCurRank) first = ModelOfRanked(*detail), name = detail->PlayerName;
    }
  }
  m_rankingDialogUI->SetModel(first, name);
  m_rankingDialogUI->SetRankingList(rows);
}

// --- Badges. Before the war the bar at the top stays as it is.

void FamilyWarSys::ShowBadgeExchangePanel() {
  constexpr int page = 1, most = 99;
  // The panel is made anew if its root is gone, even though the object that drives it still
  // exists.
  if (!m_familyWarBadgeExchangePanelUI || !m_familyWarBadgeExchangePanelUI->GetRoot()) {
    m_familyWarBadgeExchangePanelUI = New<FamilyWarBadgeExchangePanelUI>(
        PubMethod::OnScreen("FamilyWar/FamilyWarBadgeExchangePanel"), Ref<FamilyWarSys>(this));
  }
  m_familyWarBadgeExchangePanelUI->Enable(true);
  // The name all refers to the member itself, so the rows added below are the ones OnExchange and
  // OnExchanged look up by index.
  auto& all = m_familyWarBadgeExchangeDataList = m_familyWarBadgeExchangeDataList.New();
  m_costId1 = m_costId2 = 0;
  for (int i = 1; i <= most; ++i) {
    auto row = FamilyWarSystem::getFamilyWar_TransConf(page, i);
    // The rows are numbered from 1 without gaps, so the first one missing ends the list.
    if (!row) break;
    all.Add(New<FamilyWarBadgeExchangeData>(row));
    if (i == 1) m_costId1 = row->SrcItemID;
    // The second badge is the first one that differs from badge one. Rows that cost A, A, B and C
    // give A and B; C isn't shown below.
    if (!m_costId2 && row->SrcItemID != m_costId1) m_costId2 = row->SrcItemID;
  }
  RefreshExchangePanel(true);
}

void FamilyWarSys::RefreshExchangePanel(bool reposition) {
  if (!m_familyWarBadgeExchangePanelUI) return;
  // An id of 0 means there is no such badge, and its place gets null.
  auto owned = [](int id) { return id >= 1 ? PubMethod::GetItemNormalData(id, false) : nullptr; };
  m_familyWarBadgeExchangePanelUI->SetExchangeList(m_familyWarBadgeExchangeDataList, reposition);
  m_familyWarBadgeExchangePanelUI->SetBottom(owned(m_costId1), owned(m_costId2));
}

void FamilyWarSys::OnExchange(int index) {
  if (index < 0 || index >= m_familyWarBadgeExchangeDataList.Count()) return;
  auto exchange = m_familyWarBadgeExchangeDataList[index];
  // What the player can't pay for is not sent to the server.
  if (!exchange->Enough()) return;
  // This is kept for OnExchanged, whose answer doesn't say which exchange it was.
  m_exchangeIndex = index;
  SendTransreq(exchange->guid);
}

void FamilyWarSys::OnBack() {
  m_familyWarBadgeExchangePanelUI->Enable(false);
}
