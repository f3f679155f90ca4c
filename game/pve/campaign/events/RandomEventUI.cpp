/*
 * Lists the waiting random events as rows under one grid and lets the player enter one of them.
 * Show makes the rows with their icons; a row's button enters the game through EnterRandomEvent
 * and then calls back into closeUI, which hides the panel and removes the rows.
 */
#include "game/pve/campaign/events/RandomEventUI.h"

#include "abi/BattleRecords.h"
#include "abi/MinigameRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/native/config/MiniGameData.h"
#include "game/pve/campaign/events/RandomEventRewards.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;
using Row = RandomEventUI::RandomEventItemUI;

RandomEventUI::RandomEventUI(Ref<GameObject> chapterScreen, Callback<bool> showChapter)
    : m_gameObject(chapterScreen->Find("EventListPanel")), m_showChapter(showChapter) {
  // A chapter screen without this panel is accepted: the grid stays null and Show does nothing.
  if (!m_gameObject) return;
  m_listGrid = m_gameObject->FindComponent<Grid>("Grid");
  m_listScrollView = m_gameObject->FindComponent<ScrollView>("Scroll View");
  AddBtnMsg(m_gameObject, "Btn_Close", {this, &RandomEventUI::OnClose});
  // The list goes back to its start once the grid has been laid out.
  m_listGrid->onReposition = {m_listScrollView.Get(), &ScrollView::ResetPosition};
  m_gameObject->SetActive(false);
}

void RandomEventUI::Show(List<Ref<GameClient::SEventData>> list) {
  if (!m_gameObject) return;
  m_gameObject->SetActive(true);
  // Rows are added to those already there, so closeUI has to run between two lists.
  for (auto event : list) {
    // An event with a count of 3 gets 3 rows.
    for (int i = 0; i < event->m_count; ++i) {
      New<Row>(m_listGrid->Owner(), Callback<>(this, &RandomEventUI::closeUI), m_showChapter)->Show(event);
    }
  }
  m_listGrid->RepositionSoon();
}

void RandomEventUI::closeUI() {
  m_gameObject->SetActive(false);
  // Destroyed at once, so the grid is empty if Show follows directly.
  for (auto row : m_listGrid->Owner()->Children()) row->DestroyNow();
}

// --- A row.

Row::RandomEventItemUI(Ref<GameObject> grid, Callback<> callBack, Callback<bool> showChapter)
    : m_itemGO(PubMethod::GetInstanceGObyPath("FightFieldMapSys/RandomEventListItem", grid)),
      m_CallBace(callBack),
      m_showChapter(showChapter) {
  AddBtnMsg(m_itemGO, "Btn_GO", {this, &Row::OnGo});
}

void Row::Show(Ref<GameClient::SEventData> item) {
  m_miniGameType = item->m_type;
  auto game = GameClient::getSceneGameCell(m_miniGameType);
  Widgets::SetText(m_itemGO, "TitleLabel", game->game_name);
  Widgets::SetText(m_itemGO, "DescLabel", game->game_desc);
  m_itemGO->FindComponent<Sprite>("Icon")->SetSpriteName(game->game_icon);
  for (auto icon : ShowRandomEventRewards(m_miniGameType, m_itemGO->Find("Items"))) {
    ShowTipsWhileHeld(icon);
  }
}

void Row::OnGo(Ref<GameObject>) {
  EnterRandomEvent(m_miniGameType, m_showChapter);
  // Comes last, because closing the list destroys this row's object.
  m_CallBace();
}
