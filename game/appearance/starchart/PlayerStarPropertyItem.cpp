#include "game/appearance/starchart/PlayerStarPropertyItem.h"

#include "engine/base/Numbers.h"
#include "game/heroes/details/HeroWidgets.h"

void PlayerStarPropertyItem::Show(const Text& icon, const Text& name, const Text& value) {
  Enable(true);
  HeroWidgets::SetSprite(m_root, "Sprite_Property", icon);
  HeroWidgets::SetText(m_root, "Label_PropertyName", name);
  HeroWidgets::SetText(m_root, "Label_PropertyValue", value);
}

void PlayerStarPropertyItem::Refresh(const Text& icon, const Text& name, double value) {
  Show(icon, name, ToText(value, "F2"));
}
void PlayerStarPropertyItem::RefreshWithoutDecimal(const Text& icon, const Text& name, double value) {
  Show(icon, name, Str(value));
}
void PlayerStarPropertyItem::RefreshWithoutDecimal(const Text& icon, const Text& name, double value,
                                                   bool setGray) {
  const char* color = setGray ? "[b2b2b2]" : "";
  Show(icon, Str(color, name), Str(color, value > 0 ? "+" : "", value));
}
