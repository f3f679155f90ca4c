// UISoulBoxPanel: the page on which the soul box is opened, once or five times.
#pragma once

#include "abi/EnumNames.h"
#include "engine/scene/GameObject.h"
#include "game/items/draws/LotteryEvents.h"

class Atlas;

class UISoulBoxPanel : public Shared {
 public:
  UISoulBoxPanel(Ref<GameObject> parent, Callback<SoulBoxUIEvent> uiEventCall);
  void SetBackSprites(SoulBoxActivities activity);
  void SetAtlas(Ref<Atlas> atlas);
  void SetPrice(GameClient::ECostType type, int costNum);  // of one opening

  Ref<GameObject> gameObject;

 private:
  void OnClick(Ref<GameObject> button);

  Callback<SoulBoxUIEvent> m_uiEventCall;
};
