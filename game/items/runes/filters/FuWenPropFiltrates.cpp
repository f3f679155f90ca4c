/*
 * Makes a toggle for each property that runes can have and tells which are on, by name. The
 * toggles themselves hold the choice, and m_items only pairs them with names. A player's change
 * goes through OnToggle, which keeps the limit and then calls m_changed, while Choose sets the
 * toggles under m_isSetting so that OnToggle ignores them.
 */
#include "game/items/runes/filters/FuWenPropFiltrates.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

// No rune has any of the other groups.
bool CanRunesHave(const VNPropIconData& property) {
  // Groups 1 to 3 are left out, so an index of 0 or 4 passes.
  return property.m_sortIndex < 1 || property.m_sortIndex > 3;
}

}  // namespace

FuWenPropFiltrates::FuWenPropFiltrates(Ref<GameObject> scrollView, Callback<> changed)
    : m_scrollView(scrollView), m_changed(changed) {
  auto table = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  if (!table) return;
  for (auto property : table->GetPropDesList()) {
    if (CanRunesHave(*property)) Add(*property);
  }
  scrollView->Get<Grid>()->Reposition();
  scrollView->Get<ScrollView>()->ResetPosition();
}

void FuWenPropFiltrates::Add(const VNPropIconData& property) {
  auto item = PubMethod::GetInstanceGObyPath("FuWenSys/FuWenPropFiltrateItem", m_scrollView);
  Widgets::SetText(item, "Label", LanguageMap::Named(property.m_propName));
  item->FindComponent<Sprite>("Sprite")->SetSpriteName(property.m_icon);
  auto toggle = item->FindComponent<Toggle>("Toggle");
  // The toggle's own list of callbacks holds this lambda, so it captures a plain pointer and not a
  // Ref to the same toggle.
  toggle->changes.Add({this, [this, toggle = toggle.Get()] { OnToggle(toggle); }});
  VNCommonFunc::AddBtnMsg(item, "Toggle", {});
  m_items.Add({property.m_propName, toggle});
}

void FuWenPropFiltrates::OnToggle(const Ref<Toggle>& toggle) {
  constexpr int most = 5;
  if (m_isSetting) return;
  // The toggle is already on at this point: a sixth makes the count 6, and it is switched off
  // again. The flag keeps that SetValue from coming back in here.
  if (Chosen().Count() > most) {
    Toast(Lang(1373, {most}));  // "No more than {0} properties"
    m_isSetting = true;
    toggle->SetValue(false);
    m_isSetting = false;
  }
  m_changed();
}

List<Text> FuWenPropFiltrates::Chosen() const {
  auto names = List<Text>::New();
  for (auto [name, toggle] : m_items) {
    if (toggle->GetValue()) names.Add(name);
  }
  return names;
}

void FuWenPropFiltrates::Choose(const List<Text>& names) {
  m_isSetting = true;
  // Names without a toggle are passed over.
  for (auto [name, toggle] : m_items) toggle->SetValue(names.Contains(name));
  m_isSetting = false;
}
