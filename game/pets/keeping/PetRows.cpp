/*
 * Writes the data of a property or a destiny into the named children of its row; without data the
 * old texts stay, though a destiny row is switched on before that test.
 */
#include "game/pets/keeping/PetRows.h"

#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"

using Widgets::SetText;

void PetBasePropertyItemUI::SetData(const Ref<PetPropertyItemData>& data, bool showPlus) {
  if (!data) return;
  Widgets::SetSprite(m_root, "Sprite_Property", data->icon);
  SetText(m_root, "Label_PropertyName", data->name);
  SetText(m_root, "Label_PropertyValue", Str(showPlus ? "+" : "", PubMethod::Amount(data->value)));
}

void PetDestinyItemUI::SetData(const Ref<PetDestinyItemData>& data) {
  Enable(true);
  if (!data) return;
  SetText(m_root, "Label_Name", data->GetNameWithColor());
  SetText(m_root, "Label_Description", data->GetRealDesc());
}
