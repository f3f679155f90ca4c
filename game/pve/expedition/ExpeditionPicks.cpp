/*
 * Shows the rivals and the skills on offer and passes the choice on. A rival's choice is sent as a
 * command at once, while a skill goes to the callback with its node and cost. The places are fixed
 * children of the window, filled in order; a skill's place gets an item that is made once and then
 * refilled. Press handlers are bound once and read the data of the latest fill.
 */
#include "game/pve/expedition/ExpeditionPicks.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace VNCommonFunc;

// --- Rivals.

ExpeditionLevelPickUI::ExpeditionLevelPickUI(Ref<GameObject> parent)
    : UIBase("ExpeditionSys/ExpeditionLevelPick", parent) {
  auto places = m_root->Find("Items")->Children();
  // Each handler keeps only its place number, so it stays right when the places are filled with
  // other rivals.
  for (int i = 0; i < places.Count(); ++i) AddBtnMsg(places[i], {this, [this, i] { Choose(i); }});
}

void ExpeditionLevelPickUI::SetData(const List<ExpeditionLevelPickItemData>& datas) {
  auto places = m_root->Find("Items")->Children();
  // Checked before m_datas is replaced, so a list that is too short leaves the presses in step
  // with the rivals on screen.
  if (!datas || datas.Count() < places.Count()) return;
  m_datas = datas;
  for (int i = 0; i < places.Count(); ++i) {
    places[i]->FindComponent<UISpriteLabel>("SpriteLabel_StarNum")->SetText(datas[i].starNum);
    Widgets::SetName(places[i], "Label_Name", datas[i].name);
    places[i]
        ->FindComponent<TextureWidget>("Texture_Head")
        ->SetMaterial(PubMethod::GetPlayerIconMaterialById(datas[i].head));
    places[i]->FindComponent<UISpriteLabel>("SpriteLabel_FightNum")->SetText(datas[i].fightNum);
  }
}

void ExpeditionLevelPickUI::Choose(int place) {
  // The command carries the rival's own index, not the place: a rival with index 7 in place 0
  // sends 7.
  if (m_datas) VornCore::HandleGMCmd(Str("selectExpIndex ", m_datas[place].index));
}

// --- A skill.

ExpeditionSkillPickItemUI::ExpeditionSkillPickItemUI(Ref<GameObject> parent,
                                                     Ref<IExpeditionUICallBack> callBack)
    : UIBase("ExpeditionSys/ExpeditionSkillPickItem", parent) {
  AddBtnMsg(m_root, {this, [=, this] {
                       if (callBack) callBack->OnSkillPick(m_data.skillId, m_data.nodeId, m_data.cost);
                     }});
}

void ExpeditionSkillPickItemUI::SetData(const ExpeditionSkillPickItemData& data) {
  m_data = data;
  Enable(true);
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  m_root->FindComponent<TextureWidget>("Texture_Bg")
      ->SetMaterial(resources->GetResourceByPath<Material>(Str("Expedition/", data.bgName)));
  m_root->FindComponent<Sprite>("Sprite_SkillName")->SetSpriteName(data.skillName);
  m_root->FindComponent<Sprite>("Sprite_SkillIcon")->SetSpriteName(data.skillIcon);
  Widgets::SetText(m_root, "Label_SkillValue", data.skillValue);
  Widgets::SetText(m_root, "Label_SkillDesc", data.skillDesc);
  // The test copies the cost, so it does not depend on data living on after this call. Exactly as
  // many stars as the cost is enough.
  Widgets::SetPrice(m_root, "Label_Cost", Str(data.cost),
                    [cost = data.cost] { return GameClient::getExpTotalStar() >= cost; });
  m_root->Find("Sprite_HasBuy")->SetActive(data.hasBuy);
  // Only a bought skill stops taking presses. One that costs too much can still be pressed, and
  // the callback is given its cost.
  m_root->Get<BoxCollider2D>()->SetEnabled(!data.hasBuy);
}

// --- The skills.

ExpeditionSkillPickUI::ExpeditionSkillPickUI(Ref<GameObject> parent, Ref<IExpeditionUICallBack> callBack)
    : UIBase("ExpeditionSys/ExpeditionSkillPick", parent), m_callBack(callBack) {}

// While more picks follow in a sweep the last place stays empty.
void ExpeditionSkillPickUI::SetData(Ref<ExpeditionSkillPickData> data) {
  if (!data) return;
  m_data = data;
  // With times at 3 the text says 2 more and the last place is hidden; at 1 or less the text is
  // empty and the last place is shown.
  bool isLast = data->times < 2;
  Widgets::SetText(m_root, "Label_StarNum", Str(data->starNum));
  // "{0} more to choose"
  Widgets::SetText(m_root, "Label_Times", isLast ? Text("") : Lang(555, {data->times - 1}));
  auto row = m_root->Find("Items");
  auto places = row->Children();
  // Skills beyond the number of places are not shown.
  int count = std::min(static_cast<int>(data->skillDataList.size()), places.Count());
  for (int i = 0; i < count; ++i) {
    // Items are added in order, so i equals the count just when this place has none yet. Later
    // calls find the item and reuse it.
    if (i == m_itemUiList.Count()) m_itemUiList.Add(New<ExpeditionSkillPickItemUI>(places[i], m_callBack));
    m_itemUiList[i]->SetData(data->skillDataList[i]);
    // Has to follow SetData, which enables the item and would bring a hidden one back.
    if (i == places.Count() - 1) m_itemUiList[i]->Enable(isLast);
  }
  if (!data->playAnimation) return;
  // The clip ending in _1 is for a row whose last place is filled but hidden: three skills on
  // three places with times at 2. Fewer skills, or the last pick, use the other clip.
  bool isFull = count == places.Count() && !isLast;
  row->Get<ClipPlayer>()->Play(isFull ? "FXU_ExpeditionSkillPick_Position_1"
                                      : "FXU_ExpeditionSkillPick_Position");
}
