// Asks before a hero gets a star.
#pragma once

#include "engine/scene/GameObject.h"

class CardStarUpCheckDialog : public Shared {
 public:
  explicit CardStarUpCheckDialog(Ref<GameObject> /*parent*/) { NotBuilt("CardStarUpCheckDialog"); }
  void ShowDialog(Callback<> /*callBack*/, int /*cost*/) { NotBuilt("CardStarUpCheckDialog::ShowDialog"); }
  void HideDialog() { NotBuilt("CardStarUpCheckDialog::HideDialog"); }
  void Destroy() { NotBuilt("CardStarUpCheckDialog::Destroy"); }
};
