/*
 * Fills one property row; each public variant builds its texts and leaves the widgets to Show,
 * which also enables the row.
 */
#include "game/appearance/starchart/PlayerStarPropertyItem.h"

#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"

void PlayerStarPropertyItem::Show(const Text& icon, const Text& name, const Text& value) {
  Enable(true);
  Widgets::SetSprite(m_root, "Sprite_Property", icon);
  Widgets::SetText(m_root, "Label_PropertyName", name);
  Widgets::SetText(m_root, "Label_PropertyValue", value);
}

void PlayerStarPropertyItem::Refresh(const Text& icon, const Text& name, double value) {
  Show(icon, name, PubMethod::Amount(value));
}
void PlayerStarPropertyItem::RefreshWithoutDecimal(const Text& icon, const Text& name, double value) {
  Show(icon, name, Str(value));
}
// The colour code leads both name and value, so that both turn grey together; only a value above
// zero gets a plus sign.
void PlayerStarPropertyItem::RefreshWithoutDecimal(const Text& icon, const Text& name, double value,
                                                   bool setGray) {
  const char* color = setGray ? "[b2b2b2]" : "";
  Show(icon, Str(color, name), Str(color, value > 0 ? "+" : "", value));
}
