/*
 * Shows the tournament's ranking. GetRankingListItemData turns a row of the server's list into the
 * data that the ranking widgets understand, and the screen hands such data to a pool of cells, to
 * the player's own row and to the figure of the first place. A touch on a row goes through one
 * shared handler to the callback.
 */
#include "game/pvp/tournament/ConquerRankingSysUI.h"

#include "abi/CompetitionRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/native/Client.h"
#include "game/native/model/Player.h"
#include "game/social/rankings/RankingSysPredefine.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"

using namespace VNCommonFunc;

// The two billboard values become the scores, and the cell shows the first of them under
// Label_Level. The name and level are copied twice, for the row and for the player record inside
// it.
Ref<RankingListItemData> GetRankingListItemData(const SconquerRankList& row) {
  auto data = New<RankingListItemData>();
  data->m_ID = row.db_player_id_;
  data->m_level = row.player_level;
  data->m_name = row.playerName_;
  data->m_score = row.billboard_prop1_;
  data->m_score2 = row.billboard_prop2_;
  data->m_ranking = row.sort_index;
  data->rankingType = row.billboard_type_;
  data->familyDesc = row.family_notice_;
  // The values are matched by position, so their order has to follow the one that ModelOf expects.
  data->modelData =
      ModelOf({row.db_player_id_, row.player_pro_id, row.fashion_id_, row.wing_id_, row.hair_id_,
               row.hair_color_, row.body_id_, row.body_color_, row.weapon_level_});
  // This record is what ConquerSys::ClickRankingPlayer passes on when somebody is touched.
  auto player = data->player = New<LobbyPlayerInfo>();
  player->m_playerName = row.playerName_;
  player->m_playerLv = row.player_level;
  player->m_vipLevel = row.player_vip_level;
  player->m_playerType = row.player_pro_id;
  player->headIconId = row.head_icon_id;
  player->m_dbPlayerID = row.db_player_id_;
  player->faminlyName = row.family_name_;
  player->m_ability = row.player_fight_;
  return data;
}

// --- A place.

ConquerRankingListItem::ConquerRankingListItem(Ref<GameObject> row) : m_item(row) {
  // Wired once and read at the touch, so a cell that is used again answers for its newest data,
  // and one that was never filled does nothing.
  AddBtnMsg(row, {this, [this] {
                    if (m_itemData) OnClick(m_itemData);
                  }});
}

void ConquerRankingListItem::SetItemData(Ref<RankingListItemData> data) {
  m_itemData = data;
  m_item->Find("none")->SetActive(false);
  RankingSysPredefine::ShowRank(m_item, data->m_ranking, Lang(2846));  // "Not ranked"
  // The own row is recognized by the player's name, not by an id.
  m_item->Find("me")->SetActive(data->m_name == GameClient::game_client_->player_->playerName_);
  const std::pair<const char*, Text> texts[] = {{"Lable_PlayerName", data->m_name},
                                                {"Label_Level", Str(data->m_score)},
                                                {"Label_Score", Str(data->m_score2)}};
  for (auto& [name, text] : texts) {
    auto label = m_item->FindComponent<Label>(name);
    label->SetText(text);
    label->SetColor(RankingSysPredefine::RankColor(data->m_ranking));
  }
}

// --- The screen.

ConquerRankingSysUI::ConquerRankingSysUI(Ref<IConquerSys> callBack)
    : UIBase("ConquerSys/ConquerRankingSys"),
      m_callBack(callBack),
      m_itemList(CellsOf<ConquerRankingListItem>(m_root->Find("RankingList")->Find("Grid"),
                                                 "ConquerSys/ConquerRankingItem")),
      m_myRankingItem(New<ConquerRankingListItem>(m_root->Find("MyRankingInfo"))),
      m_first(New<FirstPlace>(m_root)) {
  // The handler is set on the own row, and Show copies it to the cells of the list.
  m_myRankingItem->OnClick = {this,
                              [this](Ref<RankingListItemData> row) { m_callBack->ClickRankingPlayer(row); }};
  AddBtnMsg(m_root, "Button_Exit", {this, [this] { m_callBack->RankBack(); }});
}

void ConquerRankingSysUI::Show(Ref<RankingListItemData> data_my,
                               const List<Ref<RankingListItemData>>& datas) {
  m_myRankingItem->SetItemData(data_my);
  m_itemList.Show(datas, [this](ConquerRankingListItem& item, const Ref<RankingListItemData>& row) {
    item.OnClick = m_myRankingItem->OnClick;
    item.SetItemData(row);
  });
  // The first player is looked for by his rank and not taken from the top of the list, so the
  // order of the rows doesn't matter. With no such row the figure's place is shown empty.
  auto first = datas.Find([](auto& row) { return row->m_ranking == 1; });
  first ? m_first->Show(first->modelData, first->m_name) : m_first->ShowNobody();
  m_root->SetActive(true);
}

// The figure was built on this screen's root, so it is taken down before the base class destroys
// that root.
void ConquerRankingSysUI::Destroy() {
  m_first->Destroy();
  UIBase::Destroy();
}
