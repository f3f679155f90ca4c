/*
 * Fills one cell of the hero list from an UnActivedCardData and passes touches on to the bag's
 * screen. The constructor wires the buttons once; SetUnActivedCardData can then be called again to
 * give the same cell another hero. The click handlers hand over whatever data was set last, so it
 * has to be set before the cell can be touched.
 */
#include "game/heroes/list/UnActivedCardUI.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/heroes/list/CardInfoData.h"
#include "game/heroes/list/ICardsBagInterface.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Paintings.h"

using namespace VNCommonFunc;

UnActivedCardUI::UnActivedCardUI(Ref<GameObject> view, Ref<ICardsBagInterface> callBack, bool canJoin)
    : m_unActivedGo(view), m_callBack(callBack) {
  AddBtnMsg(view, {this, &UnActivedCardUI::OnClickUnActivedCard});
  AddBtnMsg(view, "Button_Source", {this, &UnActivedCardUI::OnSource});
  view->Find("Button_Source")->SetActive(!canJoin);
  // The second area covers the room of the hidden button, too.
  auto areas = view->All<BoxCollider2D>();
  if (areas.Count() >= 2) areas[1]->SetEnabled(canJoin);
}

void UnActivedCardUI::SetUnActivedCardData(Ref<UnActivedCardData> data) {
  m_unActivedCardData = data;
  // OnClickUnActivedCard passes this name back as the hero's place, so it has to change together
  // with the data.
  m_unActivedGo->SetName(Str(data->m_cardNum));
  auto head = GetComponentByName<Sprite>(m_unActivedGo, "Sprite_Hero_HeadIcon");
  // The atlas comes before the icon's name, which belongs to it; a null one leaves the cell's
  // atlas as it is.
  if (data->m_atlas) head->SetAtlas(data->m_atlas);
  auto sprite = [&](const char* name, const Text& picture) {
    if (auto found = GetComponentByName<Sprite>(m_unActivedGo, name)) found->SetSpriteName(picture);
  };
  sprite("Sprite_Hero_HeadIcon", data->m_icon);
  sprite("Sprite_Hero_Influence", data->m_influence);
  sprite("Sprite_Occupation", data->m_attackType);
  sprite("Sprite_attri", data->m_attriType);
  Widgets::SetText(m_unActivedGo, "Label_Name", data->m_name);
  PubMethod::ShowRarity(m_unActivedGo, data->m_firstStars);
  SetFragments(data->m_currentFrag, data->m_totalFrag);
}

void UnActivedCardUI::SetFragments(int have, int need) {
  constexpr int ready = 370, readySize = 18, countSize = 20;
  auto label = GetComponentByName<Label>(m_unActivedGo, "Label_Hero_FragmentInfo");
  label->SetFontSize(have >= need ? readySize : countSize);
  label->SetText(have >= need ? Lang(ready) : PubMethod::ASlashB(have, need));
  auto bar = GetComponentByName<Slider>(m_unActivedGo, "ProgressBar_Hero_Fragment");
  // With 5 of 20 the bar stands at 0.25. A need of 0 would divide by zero and counts as full, as
  // it does for the label.
  bar->SetValue(need > 0 ? static_cast<float>(have) / static_cast<float>(need) : 1);
}

void UnActivedCardUI::OnClickUnActivedCard(Ref<GameObject> view) {
  m_callBack->ChangeToPreview(m_unActivedCardData, view->Name());
}
void UnActivedCardUI::OnSource(Ref<GameObject>) {
  m_callBack->ActivedCard(m_unActivedCardData);
}
