/*
 * Keeps rows of instances and skill icons up to date while reusing what is already there.
 */
#include "game/heroes/details/HeroWidgets.h"

#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

void HeroWidgets::Provide(const Ref<GameObject>& parent, const char* tree, int count) {
  while (parent->ChildCount() < count) PubMethod::GetInstanceGObyPath(tree, parent);
  // Surplus children are hidden, not destroyed, ready for a larger count.
  for (int i = 0; i < parent->ChildCount(); ++i) parent->Child(i)->SetActive(i < count);
}

void HeroWidgets::SkillIcon::Show(const Ref<TextureWidget>& widget, const Text& icon, bool isGray) {
  // The memory is of the icon, not the widget, so each widget needs its own SkillIcon.
  if (!widget || (m_icon == icon && m_isGray == isGray)) return;
  m_icon = icon;
  m_isGray = isGray;
  PubMethod::GetSkillIcon(icon, isGray, {widget.Get(), [widget](Ref<Material> material) {
                                           if (widget) widget->SetMaterial(material);
                                         }});
}
