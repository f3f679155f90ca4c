/*
 * Shows one owned hero and sends taps on him to the ICardsBagInterface. SetActivedCardData stores
 * the place of the hero and fills the view; the two buttons later pass on that place, while a tap
 * on the cell itself passes on the hero's id from the head. The view can be filled again with
 * another hero at any time, because the handlers read the current data when they are tapped.
 */
#include "game/heroes/list/ActivedCardUI.h"

#include "abi/ActivityEnums.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/config/TI18N.h"
#include "game/heroes/list/CardInfoData.h"
#include "game/heroes/list/ICardsBagInterface.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace VNCommonFunc;

// A sprite that the view does not have is skipped, so views with fewer badges can use this too.
void ShowHeroBadges(const Ref<GameObject>& view, const ActivedCardData& data) {
  auto sprite = [&](const char* name, const Text& picture) {
    if (auto found = GetComponentByName<Sprite>(view, name)) found->SetSpriteName(picture);
  };
  sprite("Sprite_Hero_Influence", data.m_influence);
  sprite("Sprite_Occupation", data.m_attackType);
  sprite("Sprite_attri", data.m_attriType);
  Widgets::SetText(view, "Label_FightVal", data.m_fightVal);
}

ActivedCardUI::ActivedCardUI(Ref<GameObject> view, Ref<ICardsBagInterface> callBack)
    : m_activedGo(view),
      m_callBack(callBack),
      m_cardHead(New<NormalCardHeadUI>(view->Find("NormalCardHead"))) {
  auto button = [&](const char* name, void (ICardsBagInterface::*open)(int)) {
    // The member pointer is copied into the handler, but m_cardID is read through this at the tap.
    // A cell that is filled anew therefore needs no new handlers.
    AddBtnMsg(view, name, {this, [=, this](Ref<GameObject>) { (m_callBack.Get().Get()->*open)(m_cardID); }});
  };
  button("Button_Equip", &ICardsBagInterface::OpenEquipSys);
  button("Button_Upgrade", &ICardsBagInterface::OpenUpgradeSys);
  AddBtnMsg(view, {this, &ActivedCardUI::OnClick});
}

void ActivedCardUI::SetActivedCardData(Ref<ActivedCardData> data) {
  m_activedGo->SetActive(static_cast<bool>(data));
  if (!data) return;
  m_cardID = data->m_num;
  // The object's name carries the same place as text.
  m_activedGo->SetName(Str(data->m_num));
  m_cardHead->SetData(data->m_cardData, false);
  ShowHeroBadges(m_activedGo, *data);
  auto equip = m_activedGo->Find("Button_Equip");
  equip->SetActive(PubMethod::CheckSysOpen(GameClient::ELimitSystemType_Equip, true));
  // The grid is laid out after the equip button has been shown or hidden, so that it works with
  // the final state of its children.
  equip->Parent()->Get<Grid>()->Reposition();
  equip->Find("Sprite_Point")->SetActive(data->m_showPointEquip);
  m_activedGo->Find("Button_Upgrade")->Find("Sprite_Point")->SetActive(data->m_showPoint);
}

void ActivedCardUI::OnClick(Ref<GameObject>) {
  auto hero = m_cardHead->BoxData();
  if (hero) m_callBack->ChangeToPreviewForActivedCard(hero->Id);
}
