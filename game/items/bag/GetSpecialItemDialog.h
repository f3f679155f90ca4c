// GetSpecialItemDialog: for a moment, how many of an item that the player is after there are by now.
//
//   GetSpecialItemDialog::Show(GetSpecialItemDialog::GetDialogData(itemId, needed), {this, &FieldSys::GoOn});
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/widgets/ItemNormalData.h"

struct GetSpecialItemData : Shared {
  Ref<::ItemNormalData> ItemNormalData = New<::ItemNormalData>();
  int NeedCount = 0;
  bool Finish = false;  // there are enough
};

namespace GetSpecialItemDialog {

Ref<GetSpecialItemData> GetDialogData(int itemId, int needCount);  // none for what is unknown
void Show(Ref<GetSpecialItemData> data, Callback<> closeCall);

}  // namespace GetSpecialItemDialog
