#include "engine/ui/ButtonColor.h"

FIELDS_OF(ButtonColor).Field("target", &ButtonColor::m_target);

// The highest widgets of a tree: a tint reaches those below by itself.
static void Tint(const Ref<GameObject>& object, Color color) {
  if (Ref<Widget> widget = object->Get<Widget>()) return widget->SetTint(color);
  for (auto child : object->Children()) Tint(child, color);
}

void ButtonColor::Show(ButtonState state) {
  if (Ref<GameObject> target = GetTarget()) Tint(target, GetColor(state));
}
