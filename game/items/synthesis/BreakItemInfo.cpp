/*
 * Fills one cell with a cost entry: the owned count against the needed one, the icon and the
 * quality frame. The entry is kept, so that a touch can open the dialog of sources for the same
 * item and count.
 */
#include "game/items/synthesis/BreakItemInfo.h"

#include "abi/CommonRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Items.h"

using namespace VNCommonFunc;

BreakItemInfo::BreakItemInfo(Ref<GameObject> cell) : m_gameObject(cell) {
  AddBtnMsg(m_gameObject, {this, &BreakItemInfo::OnClick});
}

void BreakItemInfo::SetItemData(Ref<GameClient::SCostEntity> cost) {
  m_cost = cost;
  m_gameObject->SetActive(static_cast<bool>(cost));
  if (!cost) return;
  auto item = PubMethod::GetItemNormalData(cost->id_);
  // Owning 3 of 5 shows a coloured "3/5" and the plus sign; 5 of 5 shows neither colour nor sign.
  bool isMissing = item->ItemCount < cost->value_;
  Text count = Str(item->ItemCount, "/", cost->value_);
  Widgets::SetText(m_gameObject, "Label_ItemCount", isMissing ? Str("[E6AA8C]", count, "[-]") : count);
  m_gameObject->Find("Sprite_Jia")->SetActive(isMissing);
  Widgets::SetSprite(m_gameObject, "Sprite_ItemIcon", item->ItemIcon, item->UseAtlas);
  GetComponentByName<Sprite>(m_gameObject, "Sprite_Quality")->SetSpriteName(item->QualityBgName);
}

void BreakItemInfo::OnClick(Ref<GameObject>) {
  if (!m_cost) return;
  PublicDialogSys::GetInstance()->ShowGetPathDialog(static_cast<std::uint16_t>(m_cost->id_), m_cost->value_);
}

void BreakItemInfo::Destroy() {
  m_cost = nullptr;
  // The field is emptied before the object is destroyed, so a second call finds nothing to do.
  if (m_gameObject) std::exchange(m_gameObject, nullptr)->Destroy();
}
