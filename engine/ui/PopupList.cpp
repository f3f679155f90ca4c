/*
 * Shows a chosen text and, on a click, a list of rows built anew below the screen's root. Choosing
 * a row closes the list, then sets the value, which updates the label before it tells the
 * listeners. The list object and the listening for presses elsewhere last only while it is open.
 */
#include "engine/ui/PopupList.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UICamera.h"

FIELDS_OF(PopupList).Field("items", &PopupList::m_items).Field("value", &PopupList::m_value);

void PopupList::SetValue(const Text& value) {
  // Choosing the same text again tells nobody.
  if (m_value == value) return;
  m_value = value;
  Show();
  Guard("changes", [this] { changes(); });
}

void PopupList::SelectFirst() {
  if (m_items.Count() > 0) SetValue(m_items[0]);
}

void PopupList::Show() {
  if (Ref<Label> label = Owner()->First<Label>()) label->SetText(m_value);
}

void PopupList::OnClick() {
  if (!IsEnabled()) return;
  IsOpen() ? Close() : Open();
}

void PopupList::Open() {
  if (IsOpen() || m_items.Count() == 0) return;
  constexpr int lineHeight = 40, border = 14, overTheRest = 99;
  Rect line = {-100, -20, 200, 40};
  if (Ref<Widget> widget = Owner()->Get<Widget>()) line = widget->GetLocalRect();

  // Below the screen's root, where no scroll view clips it; what opens later lies over both.
  m_list = GameObject::Create("PopupList", UICamera::ScreenOf(Owner()));
  m_list->SetPosition(Owner()->ToWorld({line.Centre().x, line.y, 0}));
  m_list->Add<Panel>()->SetAbove(overTheRest);
  auto addPlate = [&](const Text& name, const Text& look, float y, int height) {
    Ref<GameObject> object = GameObject::Create(name, m_list);
    object->SetLocalPosition({0, y, 0});
    Ref<Sprite> plate = object->Add<Sprite>();
    plate->SetSpriteName(look);
    plate->SetPivot(Pivot::Top);
    plate->SetSize(static_cast<int>(line.width), height);
    return object;
  };
  // Three items give 3 * 40 + 2 * 14 = 148; their rows begin at -14, -54 and -94, which leaves 14
  // free at the bottom.
  addPlate("Sprite_Bg", "Window", 0, m_items.Count() * lineHeight + 2 * border);
  for (int i = 0; i < m_items.Count(); ++i) {
    Text text = m_items[i];
    Ref<GameObject> item = addPlate(text, "", -border - i * lineHeight, lineHeight);
    item->Add<BoxCollider2D>();
    Ref<Label> label = GameObject::Create("Label", item)->Add<Label>();
    label->SetText(text);
    label->Owner()->SetLocalPosition({0, -lineHeight / 2, 0});
    item->Add<Button>()->clicks.Add({this, [this, text] {
                                       Close();
                                       SetValue(text);
                                     }});
  }
  UICamera::presses.Add({this, &PopupList::OnPressElsewhere});
}

void PopupList::Close() {
  // Disabling and dropping references both come here, whether it is open or not.
  if (!IsOpen()) return;
  m_list->Destroy();
  m_list = nullptr;
  UICamera::presses.Remove({this, &PopupList::OnPressElsewhere});
}

void PopupList::OnPressElsewhere(Ref<GameObject> pressed) {
  // A press on its own object is left to OnClick: closing here would make that click open the list
  // again. A press on nothing closes it.
  if (pressed != Owner() && !(pressed && pressed->IsBelow(m_list))) Close();
}

void PopupList::DropReferences() {
  changes.Clear();
  Close();
}
