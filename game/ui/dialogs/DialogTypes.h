// What the shared dialogs say of themselves.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Value.h"

// Which dialog reports a click. A story's steps have an `EDialogType` of their own, so `::` tells this one
// from it.
enum class EDialogType : std::int32_t {
  ItemGetPathDialog = 0,
  EquipSynthesisDialog = 1,
  SaleItemDialog = 2,
  BuyItemDialog = 3,
  CompositeItemDialog = 4,
  TextDialog = 5,
  ForceRestriantDialog = 6,
  TipDialog = 7
};
// What was clicked.
ENUM(DialogEventType, std::int32_t, CloseBtn = 0, CenterBtn = 1, LeftBtn = 2, RightBtn = 3, ToggleBtn = 4)
// The body of a text or tip dialog. All but the first two split their content at "|".
ENUM(TextDialogType, std::int32_t, OneBtn = 0, TwoBtn = 1, ShopRefresh = 2, BuyPlayPoint = 3,
     BuyFishVitality = 4, BuyFishRod = 5, ShopRefreshWithRedText = 6, MoneyShow = 7, Charge = 8)

template <class... Args>
class Callback;

using DialogEventCall = Callback<DialogEventType, Value>;              // to who asked for a dialog
using DialogReport = Callback<::EDialogType, DialogEventType, Value>;  // from a dialog to the hub
