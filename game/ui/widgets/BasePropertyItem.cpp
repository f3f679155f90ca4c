/*
 * Drives one row of widgets, found by name below the item it is given. The constructor ties the
 * lock button to the callback and hides the value change; Refresh then fills in icon, name, value
 * and bar. ShowLock and ShowValueChange both end in StretchBar, because what they show takes room
 * from the bar. After Destroy the row has no item and must not be used.
 */
#include "game/ui/widgets/BasePropertyItem.h"

#include "engine/draw/Theme.h"
#include "engine/stage/Particles.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/scene/effects/ParticleRenderQSetter.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using VNCommonFunc::GetComponentByName;

static const Theme::Names looks{{"progress_98", "Arrow_Up_g"}, {"progress_99", "Arrow_Down_r"}};

BasePropertyItem::BasePropertyItem(Ref<GameObject> item, int index, Ref<IPlayerFashionSysCallback> callback)
    : m_item(item) {
  // The handler holds its own copies of index and callback, so a press reports this row's index.
  VNCommonFunc::AddBtnMsg(item, "Sprite_Lock", {this, [=] { callback->OnLockProperty(index); }});
  ShowValueChange(false);
}

void BasePropertyItem::ShowLock(bool show) {
  m_item->Find("Sprite_Lock")->SetActive(show);
  StretchBar();
}
void BasePropertyItem::SetLock(bool isLock) {
  GetComponentByName<Sprite>(m_item, "Sprite_Lock")->SetSpriteName(isLock ? "icon_suozi" : "icon_suozikai");
}

void BasePropertyItem::Refresh(Ref<FashionPropertyData> data) {
  GetComponentByName<Sprite>(m_item, "Sprite_Property")->SetSpriteName(data->Icon);
  Widgets::SetText(m_item, "Label_PropertyName", data->Name);
  Widgets::SetText(m_item, "Label_PropertyValue", Str(data->Property, "/", data->Max));
  // 30 of 120 fills a quarter; a maximum of 0 gives an empty bar instead of a division by zero.
  GetComponentByName<Slider>(m_item, "Slider")
      ->SetValue(data->Max > 0 ? static_cast<float>(data->Property) / static_cast<float>(data->Max) : 0);
}

void BasePropertyItem::ShowValueChange(bool show) {
  m_item->Find("ValueChange")->SetActive(show);
  StretchBar();
}

void BasePropertyItem::StretchBar() {
  // Reads what is active now, so callers switch the parts first. A shown change decides alone: 100
  // with or without the lock, 168 with the lock only, 206 with neither.
  bool changes = m_item->Find("ValueChange")->IsActive(), locks = m_item->Find("Sprite_Lock")->IsActive();
  int width = changes ? 100 : locks ? 168 : 206;
  for (auto part : {"Slider", "Sprite_Fill"}) GetComponentByName<Sprite>(m_item, part)->SetWidth(width);
}

void BasePropertyItem::SetValueChange(int value) {
  auto change = m_item->Find("ValueChange");
  change->FindComponent<Sprite>("Sprite_Arrow")->SetSpriteName(value < 0 ? "progress_99" : "progress_98");
  // A negative number brings its own minus, so only the other colour code ends in a plus: 5 reads
  // +5, -5 reads -5. Zero would read +0, but the loop below hides arrow and label then.
  Widgets::SetText(change, "Label_ValueChange", Str(value < 0 ? "[ff3e68]" : "[5aff7d]+", value));
  for (auto part : {"Sprite_Arrow", "Label_ValueChange"}) Widgets::Show(change, part, value != 0);
}

void BasePropertyItem::PlayParticle() {
  // The effect is made at the first play and used again later; if its template wasn't there, the
  // next call tries again.
  if (!m_particle) {
    m_particle = PubMethod::GetInstanceGObyPath("ParticleUIPrefab/FXU_AttriButeChange01", m_item);
    auto order = m_particle ? m_particle->First<ParticleRenderQSetter>() : nullptr;
    if (order) order->m_useSprite = GetComponentByName<Sprite>(m_item, "Sprite_Fg");
  }
  auto effect = m_particle ? m_particle->First<Particles>() : nullptr;
  if (!effect) return;
  // Leaves the start to this method, so that showing the row again doesn't play the effect.
  effect->playsWhenShown = false;
  effect->Play();
}

void BasePropertyItem::Destroy() {
  // Lets go of the references only; the objects in the scene aren't deleted here.
  m_item = m_particle = nullptr;
}
