// ShopOpenDialog: announces a shop that has come for a while, and remembers its keeper for the lobby, where
// the player then walks.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Text.h"
#include "game/core/TheOne.h"

class GameObject;

class ShopOpenDialog : public Shared, public Single<ShopOpenDialog> {
 public:
  // Answers whether the player goes there; false, and no answer, when nothing shows.
  bool ShowDialog(Ref<GameClient::SLimitSystemData> openInfo, Callback<bool> answer);
  Text GetMoveNpc();  // to whom the player goes; "" from then on
  void Destroy();

 private:
  void Init();
  void Answer(bool goes);

  Ref<GameObject> m_sysGO;
  Callback<bool> m_callback;
  Text m_npcName = "";
};
