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

RandomEventDialogUI::RandomEventDialogUI(Ref<GameObject> chapterScreen, Callback<bool> hideFightUI)
    : RandomEvent(PubMethod::GetInstanceGObyPath("FightFieldMapSys/RandomEvent", chapterScreen)),
      m_hideFightUI(hideFightUI) {
  AddBtnMsg(RandomEvent, "Btn_Close", {this, &RandomEventDialogUI::OnClose});
  AddBtnMsg(RandomEvent, "BG", {this, &RandomEventDialogUI::OnClose});
  AddBtnMsg(RandomEvent, "Btn_Enter", {this, &RandomEventDialogUI::OnEnter});
}

void RandomEventDialogUI::Show(int type) {
  MiniGameType = type;
  auto game = GameClient::getSceneGameCell(type);
  RandomEvent->FindComponent<Sprite>("NameSprite")->SetSpriteName(game->game_name_img);
  RandomEvent->FindComponent<Sprite>("DescSprite")->SetSpriteName(game->game_desc_img);
  Widgets::SetText(RandomEvent, "Label_Name", game->game_name);
  Widgets::SetText(RandomEvent, "Label_Desc", game->game_desc);
  auto slots = RandomEvent->FindComponent<Grid>("Grid");
  ShowRandomEventRewards(type, slots->Owner());
  slots->RepositionSoon();
}

void RandomEventDialogUI::OnEnter(Ref<GameObject>) {
  RandomEvent->SetActive(false);
  EnterRandomEvent(MiniGameType, m_hideFightUI);
  Close();
}
