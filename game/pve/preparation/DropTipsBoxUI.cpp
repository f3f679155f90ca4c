/*
 * Fills one reusable note with an item's details and puts it where the caller says. Each Show sets
 * the height and the optional parts anew, so that little of the item before remains.
 */
#include "game/pve/preparation/DropTipsBoxUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/ItemDialogData.h"

DropTipsBoxUI::DropTipsBoxUI(Ref<GameObject> box)
    : m_boxGO(box),
      m_tipsBg(box->FindComponent<Sprite>("Sprite_Bg")),
      m_tipsBgDefautH(m_tipsBg->GetHeight()) {
  auto debris = box->Find("Sprite_TipsDebris");
  // The corner mark is a copy of the debris sprite and so begins with its place and size. Its own
  // name keeps lookups of Sprite_TipsDebris from meaning the copy.
  auto mark = Instantiate(debris, debris->Parent());
  mark->SetName("addNum(Clone)");
  m_AddNum = mark->Get<Sprite>();
  Hide();
}

void DropTipsBoxUI::Show(Ref<DropTipsInfoData> drop, Vec3 at) {
  const ItemNormalData& item = *drop->NormalData;
  auto setSprite = [this](const char* name, Text sprite) {
    auto found = m_boxGO->FindComponent<Sprite>(name);
    found->SetSpriteName(sprite);
    return found;
  };
  auto setText = [this](const char* name, Text text) {
    auto label = m_boxGO->FindComponent<Label>(name);
    label->SetText(text);
    return label;
  };
  auto icon = setSprite("Sprite_Icon", item.ItemIcon);
  if (item.UseAtlas) icon->SetAtlas(item.UseAtlas);
  setSprite("Sprite_BackGroundQuality", item.QualityBgName);
  setText("Label_Name", item.ItemName);
  setText("Label_HaveCount", drop->HaveCount);
  setText("Label_Level", drop->NeedLevel);
  setText("Label_SalePrice", drop->SalePrice);
  // The caption goes together with the price.
  m_boxGO->Find("Label_SalePricePre")->SetActive(!drop->SalePrice.IsEmpty());
  int more = setText("Label_Content", drop->BottomDes)->GetHeight();
  // Counted from the first height, so texts don't add up: 200 with a text of 60 gives 260, then
  // 200 again without one. An empty label may still report a height, hence the 0.
  m_tipsBg->SetHeight(m_tipsBgDefautH + (drop->BottomDes.IsEmpty() ? 0 : more));
  m_boxGO->Find("Sprite_TipsDebris")->SetActive(item.IsDebris);
  // The mark needs both an atlas and a name; lacking either, it is cleared and hidden.
  bool hasMark = item.m_leftNumAtlas && !item.m_leftNumSprit.IsEmpty();
  m_AddNum->SetAtlas(hasMark ? item.m_leftNumAtlas : nullptr);
  m_AddNum->SetSpriteName(hasMark ? item.m_leftNumSprit : "");
  m_AddNum->Owner()->SetActive(hasMark);
  m_boxGO->SetLocalPosition(at);
  m_boxGO->SetActive(true);
}
