// FirstBattleUI: tells a new player how to fight. A touch closes it.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/battle/hud/IBattleUICallBack.h"

class FirstBattleUI : public Shared {
 public:
  explicit FirstBattleUI(Ref<IBattleUICallBack> callBack);
  void Destroy() { ::Destroy(m_panel); }

 private:
  Ref<GameObject> m_panel;
};
