/*
 * Builds a panel under the UI camera and places text and pressable labels on it by screen
 * position. AddButton is AddLabel plus a collider and a handler.
 */
#include "game/tools/developer/DebugOverlay.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UICamera.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Windows.h"

DebugOverlay::DebugOverlay() : m_panel(GameObject::Create("DebugOverlay", UICamera::Main()->Owner())) {
  constexpr int overEverything = 20000;
  m_panel->SetLayer(m_panel->Parent()->Layer());
  m_panel->Add<Panel>()->SetDepth(overEverything);
  m_panel->Add<Lasting>()->logins = true;
}

Ref<Label> DebugOverlay::AddLabel(Vec2 place) {
  constexpr float halfWidth = 640, halfHeight = 360;
  auto object = GameObject::Create("Label_Debug", m_panel);
  object->SetLayer(m_panel->Layer());
  // Places count from the top left of a 1280 by 720 screen with y downwards, while local positions
  // start at the centre with y upwards: (100, 50) becomes (-540, 310).
  object->SetLocalPosition({place.x - halfWidth, halfHeight - place.y, 0});
  auto label = object->Add<Label>();
  label->SetPivot(Pivot::TopLeft);
  label->SetFontSize(18);
  label->SetOutlineColor({0, 0, 0, 1});
  return label;
}

void DebugOverlay::AddButton(Vec2 place, Text text, Callback<Ref<GameObject>> pressed) {
  auto label = AddLabel(place);
  label->SetText(Str("[", text, "]"));
  label->Owner()->SetName(Str("Btn_", text));
  // The collider gives the label an area that can be pressed.
  label->Owner()->Add<BoxCollider2D>();
  VNCommonFunc::AddBtnMsg(label->Owner(), pressed);
}
