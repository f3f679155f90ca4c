/*
 * Adds marks, counts and names to the icon that the base class draws, for three sorts of cells.
 * Each SetData calls the base first, which also enables the cell and keeps the data; with null it
 * stops after that and leaves the texts as they were.
 */
#include "game/pets/keeping/PetCommonItemUI.h"

#include "game/pets/keeping/PetPredefine.h"
#include "game/ui/Widgets.h"

using Widgets::SetText;
using Widgets::Show;

void PetCommonItemUI::SetData(Ref<PetCommonItemData> data) {
  PetCommonItemUIBase::SetData(data);
  if (!data) return;
  Show(m_root, "Sprite_Corner", data->cornerShow);
  Show(m_root, "Sprite_Protection", data->protectionShow);
  Show(m_root, "Sprite_Destiny", data->destinyShow);
  Show(m_root, "Label_Level", data->levelShow && !data->level.IsEmpty());
  SetText(m_root, "Label_Level", data->level);
  SetText(m_root, "Label_Name", data->name);
}

void PetCommonUpItemUI::SetData(Ref<PetCommonUpItemData> data) {
  PetCommonItemUIBase::SetData(data);
  if (!data) return;
  const char* color = data->IsEnough() ? PetPredefine::colorGreen : PetPredefine::colorRed;
  // A need below 1 means there is nothing to compare, and the bare count appears. With 3 of 5 it
  // is a red "3/5", and Sprite_Add shows.
  SetText(m_root, "Label_Count",
          data->needCount < 1 ? Text(Str(data->count)) : Str(color, data->count, "/", data->needCount));
  Show(m_root, "Sprite_Add", !data->IsEnough());
  Show(m_root, "Sprite_Corner", data->showCorner);
}

void PetStrengthenItemUI::SetData(Ref<PetStrengthenItemData> data) {
  PetCommonItemUIBase::SetData(data);
  if (!data) return;
  SetText(m_root, "Label_Count", Str(data->count));
  SetText(m_root, "Label_Name", data->name);
}
