// How many of an item that the player is after there are by now.
#pragma once

#include "engine/base/Callback.h"

struct GetSpecialItemData : Shared {
  int itemId = 0, needCount = 0;
};

namespace GetSpecialItemDialog {

inline Ref<GetSpecialItemData> GetDialogData(int /*itemId*/, int /*needCount*/) {
  return NotBuilt("GetSpecialItemDialog::GetDialogData");
}
inline void Show(Ref<GetSpecialItemData>, Callback<> closeCall) {
  NotBuilt("GetSpecialItemDialog::Show");
  closeCall();
}

}  // namespace GetSpecialItemDialog
