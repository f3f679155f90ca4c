/*
 * Puts a skill icon on a texture widget, asking for a material only when the icon or its greyness
 * differs from the last request.
 */
#include "game/heroes/HeroWidgets.h"

#include "game/ui/pubmethod/Icons.h"

void HeroWidgets::SkillIcon::Show(const Ref<TextureWidget>& widget, const Text& icon, bool isGray) {
  if (!widget || (m_icon == icon && m_isGray == isGray)) return;
  m_icon = icon;
  m_isGray = isGray;
  PubMethod::GetSkillIcon(icon, isGray, {widget.Get(), [widget](Ref<Material> material) {
                                           if (widget) widget->SetMaterial(material);
                                         }});
}
