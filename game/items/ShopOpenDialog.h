// Announces a shop that has come for a while.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Text.h"

namespace GameClient {
struct SLimitSystemData;
}

class ShopOpenDialog : public Shared {
 public:
  static Ref<ShopOpenDialog> GetInstance() {
    static auto* instance = new Ref<ShopOpenDialog>(New<ShopOpenDialog>());
    return *instance;
  }
  // Answers whether the player goes there; false, and no answer, when nothing shows.
  bool ShowDialog(Ref<GameClient::SLimitSystemData>, Callback<bool>) {
    return NotBuilt("ShopOpenDialog::ShowDialog");
  }
  Text GetMoveNpc() {
    return NotBuilt("ShopOpenDialog::GetMoveNpc");
  }  // whose shop was announced last; "" from then on
};
