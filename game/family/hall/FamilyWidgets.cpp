/*
 * Sets the sprites that rows of the family's lists share: the VIP number, drawn digit by digit,
 * and the background.
 */
#include "game/family/hall/FamilyWidgets.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Sprite.h"

static const Theme::Names names{
    {"bar_astrology_0", "Row_Chosen"}, {"bar_astrology_1", "Row"}, {"bar_astrology_2", "Row"}};

void FamilyWidgets::ShowVip(const Ref<GameObject>& row, int vip) {
  // Up to 99: 7 shows vip_7 alone, 12 shows vip_1 and then vip_2.
  Ref<GameObject> first = row->Find("VipValue"), second = first->Find("Sprite");
  first->Get<Sprite>()->SetSpriteName(Str("vip_", vip < 10 ? vip : vip / 10));
  second->SetActive(vip >= 10);
  second->Get<Sprite>()->SetSpriteName(Str("vip_", vip % 10));
}

void FamilyWidgets::ShowBackground(const Ref<GameObject>& row, int index, bool isChosen) {
  // Being chosen goes before the stripes; otherwise row 0 and every other even row get
  // bar_astrology_2.
  const char* look = isChosen ? "bar_astrology_0" : index % 2 ? "bar_astrology_1" : "bar_astrology_2";
  row->FindComponent<Sprite>("Sprite_Background")->SetSpriteName(look);
}
