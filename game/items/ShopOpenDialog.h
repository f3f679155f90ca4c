// Announces a shop that has come for a while.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

class ShopOpenDialog : public Shared {
 public:
  static Ref<ShopOpenDialog> GetInstance() {
    static auto* instance = new Ref<ShopOpenDialog>(New<ShopOpenDialog>());
    return *instance;
  }
  Text GetMoveNpc() {
    return NotBuilt("ShopOpenDialog::GetMoveNpc");
  }  // whose shop was announced last; "" from then on
};
