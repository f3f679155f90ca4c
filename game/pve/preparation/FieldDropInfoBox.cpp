/*
 * Fills the note about a drop with its counts, price, description and icon, and places it at the
 * given horizontal position while keeping its height on the screen. The background is resized from
 * its first measured height, so repeated calls don't add up.
 */
#include "game/pve/preparation/FieldDropInfoBox.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/dialogs/ItemDialogData.h"
#include "game/ui/widgets/ItemNormalUI.h"

FieldDropInfoBox::FieldDropInfoBox(Ref<GameObject> tips)
    : m_tipGO(tips),
      m_normalUI(New<ItemNormalUI>(tips)),
      m_tipsBgDefautH(tips->FindComponent<Sprite>("Sprite_Bg1")->GetHeight()) {
  Hide();
}

void FieldDropInfoBox::Show(Ref<DropTipsInfoData> drop, float posX) {
  auto set = [this](const char* name, Text text) {
    auto label = m_tipGO->FindComponent<Label>(name);
    label->SetText(text);
    // Handed back so that the caller can measure the label once the new text is in it.
    return label;
  };
  set("Label_HaveCount", drop->HaveCount);
  set("Label_Level2", drop->NeedLevel);
  set("Label_SalePrice", drop->SalePrice);
  m_tipGO->Find("SaleBox")->SetActive(!drop->SalePrice.IsEmpty());
  constexpr int margin = 10;
  int textHeight = set("Label_Content", drop->BottomDes)->GetHeight();
  // A description 40 high adds 50 with its margin; without a description not even the margin is
  // added.
  int more = drop->BottomDes.IsEmpty() ? 0 : textHeight + margin;
  m_tipGO->FindComponent<Sprite>("Sprite_Bg1")->SetHeight(m_tipsBgDefautH + more);
  Vec3 at = m_tipGO->LocalPosition();
  m_tipGO->SetLocalPosition({posX, at.y, at.z});
  m_normalUI->Show(drop->NormalData);
}
