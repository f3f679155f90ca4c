#include "game/heroes/details/CardInfoEquipmentUI.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenAlpha.h"
#include "game/heroes/equipment/CardEquipmentData.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace Widgets;

namespace {

const Theme::Names names{{"buttonadd1", "plus"}, {"buttonadd2", "plus"}, {"GreenPlus", "plus"}};

void Pulse(const Ref<Sprite>& plus, bool pulses) {
  auto tween = plus->Owner()->Get<TweenAlpha>();
  if (!tween) return;
  tween->SetValue(1);
  tween->SetEnabled(pulses);
}

void SetIcon(const Ref<Sprite>& sprite, const CardEquipmentData& data, const Text& icon) {
  sprite->SetAtlas(data.m_itemIconAtlas);
  sprite->SetSpriteName(icon);
  sprite->SetAlpha(data.m_showBox ? 1 : 0.5f);
}

}  // namespace

CardInfoEquipmentUI::CardInfoEquipmentUI(Text goName, Vec3 localpos, Ref<GameObject> parent,
                                         Callback<Ref<GameObject>> callBack)
    : m_equipmentGo(PubMethod::GetInstanceGObyPath("CardInfoSys/Equipment", parent)) {
  if (!m_equipmentGo) return;
  m_equipmentGo->SetName(goName);
  m_equipmentGo->SetLocalPosition(localpos);
  HideEquipParticle();
  Pulse(m_equipmentGo->FindComponent<Sprite>("Sprite_Plus"), false);
  VNCommonFunc::AddBtnMsg(m_equipmentGo, callBack);
}

void CardInfoEquipmentUI::SetEquipmentData(Ref<CardEquipmentData> data) {
  if (!m_equipmentGo) return;
  m_equipmentGo->SetActive(static_cast<bool>(data));
  if (!data) return;
  SetSprite(m_equipmentGo, "Sprite_QualityBox", data->m_qualityBox);
  Show(m_equipmentGo, "Sprite_QualityBox", data->m_showBox);
  auto plus = m_equipmentGo->FindComponent<Sprite>("Sprite_Plus");
  plus->SetSpriteName(data->m_plus);
  plus->Owner()->SetActive(!data->m_showBox);
  Pulse(plus, data->m_plus == "GreenPlus");
  SetText(m_equipmentGo, "Label_EquipInfo", data->m_equipInfo);
  Show(m_equipmentGo, "Sprite_InfoBg", !data->m_equipInfo.IsEmpty());
  SetIcon(m_equipmentGo->FindComponent<Sprite>("Sprite_ItemIcon"), *data, data->m_itemIcon);
  SetIcon(m_equipmentGo->FindComponent<Sprite>("ItemNum"), *data, data->m_itemLeftIcon);
  Show(m_equipmentGo, "ItemNum", !data->m_itemLeftIcon.IsEmpty());
  SetText(m_equipmentGo, "Label_Level", ToText(data->m_level));
  Show(m_equipmentGo, "Label_Level", data->m_level > 0);
}

void CardInfoEquipmentUI::ShowEquipParticle(bool show) {
  if (!m_equipmentGo) return;
  if (show) return Widgets::Replay(m_equipmentGo->Find("FXU_EquipLight"));
  Widgets::Show(m_equipmentGo, "FXU_EquipLight", false);
}
