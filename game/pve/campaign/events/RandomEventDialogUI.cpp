/*
 * Fills a dialog with the name, description and possible rewards of one mini game and leads the
 * player into it. The dialog's object is made in the constructor; Show stores the type, which
 * OnEnter later hands on together with the chapter screen's callback.
 */
#include "game/pve/campaign/events/RandomEventDialogUI.h"

#include "abi/MinigameRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "game/native/config/MiniGameData.h"
#include "game/pve/campaign/events/RandomEventRewards.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

RandomEventDialogUI::RandomEventDialogUI(Ref<GameObject> chapterScreen, Callback<bool> showChapter)
    : m_randomEvent(PubMethod::GetInstanceGObyPath("FightFieldMapSys/RandomEvent", chapterScreen)),
      m_showChapter(showChapter) {
  AddBtnMsg(m_randomEvent, "Btn_Close", {this, &RandomEventDialogUI::OnClose});
  AddBtnMsg(m_randomEvent, "BG", {this, &RandomEventDialogUI::OnClose});
  AddBtnMsg(m_randomEvent, "Btn_Enter", {this, &RandomEventDialogUI::OnEnter});
}

void RandomEventDialogUI::Show(int type) {
  m_miniGameType = type;
  auto game = GameClient::getSceneGameCell(type);
  m_randomEvent->FindComponent<Sprite>("NameSprite")->SetSpriteName(game->game_name_img);
  m_randomEvent->FindComponent<Sprite>("DescSprite")->SetSpriteName(game->game_desc_img);
  Widgets::SetText(m_randomEvent, "Label_Name", game->game_name);
  Widgets::SetText(m_randomEvent, "Label_Desc", game->game_desc);
  auto slots = m_randomEvent->FindComponent<Grid>("Grid");
  ShowRandomEventRewards(type, slots->Owner());
  // Filling the rewards turns slots on and off, so the grid has to be laid out again.
  slots->RepositionSoon();
}

void RandomEventDialogUI::OnEnter(Ref<GameObject>) {
  // Hidden before the game is entered; the object itself is destroyed last, after the callback has
  // been handed on.
  m_randomEvent->SetActive(false);
  EnterRandomEvent(m_miniGameType, m_showChapter);
  Close();
}
