/*
 * Lets the player switch between the normal and the elite map. A touch notes the wanted type and
 * asks the map system for the change; changeTypeStart and changeTypeEnd bracket that change with
 * the cloud, and setData marks the type of the map it is given.
 */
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
    : m_gameObject(PubMethod::OnScreen("FightFieldMapSys/FightFieldMapPanel")) {
  m_buttonNormal = m_gameObject->Find("Button_Normal");
  m_buttonElite = m_gameObject->Find("Button_Elite");
  m_cloudOpen = m_gameObject->Find("FXU_CloudOpen");
  m_cloudOpen->SetActive(false);
  AddBtnMsg(m_gameObject, "Button_Back", {this, &UIFightFieldMapPanelScript::OnBack});
  AddBtnMsg(m_buttonNormal, {this, &UIFightFieldMapPanelScript::OnNormal});
  AddBtnMsg(m_buttonElite, {this, &UIFightFieldMapPanelScript::OnElite});
}

void UIFightFieldMapPanelScript::Destory() {
  ::Destroy(m_gameObject);
}

void UIFightFieldMapPanelScript::setData(Ref<FightFieldMapData> map) {
  m_data = map;
  ShowChoice(m_buttonNormal, map->type == MapType::Normal);
  ShowChoice(m_buttonElite, map->type == MapType::Elite);
}

void UIFightFieldMapPanelScript::ShowChoice(const Ref<GameObject>& button, bool isChosen) {
  // The chosen type's button is disabled and shows its background; the other one is the reverse.
  button->Get<Button>()->SetEnabled(!isChosen);
  button->Find("Sprite_Bg")->SetActive(isChosen);
}

void UIFightFieldMapPanelScript::changeTypeStart() {
  m_cloudOpen->SetActive(true);
  // Both colliders go off, so no second change can be asked for by touch while the cloud is up.
  for (auto& button : {m_buttonNormal, m_buttonElite}) button->Get<BoxCollider2D>()->SetEnabled(false);
}

void UIFightFieldMapPanelScript::changeTypeEnd() {
  m_cloudOpen->SetActive(false);
  // Just the type not asked for last can be touched again: after Elite, the normal button gets its
  // collider back and the elite one stays off.
  m_buttonNormal->Get<BoxCollider2D>()->SetEnabled(m_currentType == MapType::Elite);
  m_buttonElite->Get<BoxCollider2D>()->SetEnabled(m_currentType == MapType::Normal);
}

void UIFightFieldMapPanelScript::OnBack(Ref<GameObject>) {
  FightFieldMapSys::Ask(FightFieldMapSys::EXIT_SYSTEM);
}
void UIFightFieldMapPanelScript::OnNormal(Ref<GameObject>) {
  // Set before asking, because changeTypeEnd reads it to decide which button wakes.
  m_currentType = MapType::Normal;
  FightFieldMapSys::Ask(FightFieldMapSys::CHANGE_MAP_NORMAL);
}
void UIFightFieldMapPanelScript::OnElite(Ref<GameObject>) {
  m_currentType = MapType::Elite;
  FightFieldMapSys::Ask(FightFieldMapSys::CHANGE_MAP_ELITE);
}
