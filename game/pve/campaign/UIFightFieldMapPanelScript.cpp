#include "game/pve/campaign/UIFightFieldMapPanelScript.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Button.h"
#include "game/core/VornCore.h"
#include "game/pve/campaign/FightFieldMapDataMap.h"
#include "game/pve/campaign/FightFieldMapSys.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

UIFightFieldMapPanelScript::UIFightFieldMapPanelScript()
    : gameObject(PubMethod::OnScreen("FightFieldMapSys/FightFieldMapPanel")) {
  Button_Normal = gameObject->Find("Button_Normal");
  Button_Elite = gameObject->Find("Button_Elite");
  FXU_CloudOpen = gameObject->Find("FXU_CloudOpen");
  FXU_CloudOpen->SetActive(false);
  AddBtnMsg(gameObject, "Button_Back", {this, &UIFightFieldMapPanelScript::OnBack});
  AddBtnMsg(Button_Normal, {this, &UIFightFieldMapPanelScript::OnNormal});
  AddBtnMsg(Button_Elite, {this, &UIFightFieldMapPanelScript::OnElite});
}

void UIFightFieldMapPanelScript::Destory() {
  ::Destroy(gameObject);
}

void UIFightFieldMapPanelScript::setData(Ref<FightFieldMapData> map) {
  data = map;
  ShowChoice(Button_Normal, map->type == MapType::Normal);
  ShowChoice(Button_Elite, map->type == MapType::Elite);
}

void UIFightFieldMapPanelScript::ShowChoice(const Ref<GameObject>& button, bool isChosen) {
  button->Get<Button>()->SetEnabled(!isChosen);
  button->Find("Sprite_Bg")->SetActive(isChosen);
}

void UIFightFieldMapPanelScript::changeTypeStart() {
  FXU_CloudOpen->SetActive(true);
  for (auto& button : {Button_Normal, Button_Elite}) button->Get<BoxCollider2D>()->SetEnabled(false);
}

void UIFightFieldMapPanelScript::changeTypeEnd() {
  FXU_CloudOpen->SetActive(false);
  Button_Normal->Get<BoxCollider2D>()->SetEnabled(currentType == MapType::Elite);
  Button_Elite->Get<BoxCollider2D>()->SetEnabled(currentType == MapType::Normal);
}

void UIFightFieldMapPanelScript::OnBack(Ref<GameObject>) {
  FightFieldMapSys::Ask(FightFieldMapSys::EXIT_SYSTEM);
}
void UIFightFieldMapPanelScript::OnNormal(Ref<GameObject>) {
  currentType = MapType::Normal;
  FightFieldMapSys::Ask(FightFieldMapSys::CHANGE_MAP_NORMAL);
}
void UIFightFieldMapPanelScript::OnElite(Ref<GameObject>) {
  currentType = MapType::Elite;
  FightFieldMapSys::Ask(FightFieldMapSys::CHANGE_MAP_ELITE);
}
