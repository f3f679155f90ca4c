// Tells a player whose account earns nothing for a while why, and counts down to the end of
// it.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/TheOne.h"

class GameObject;
class Label;
class Panel;

class ZeroRewardDialog : public Shared, public Single<ZeroRewardDialog> {
 public:
  void Show(bool automatic);
  void Destroy();

 private:
  void Init();
  void OnClose(Ref<GameObject>) { Destroy(); }

  Ref<GameObject> m_dialogGO;
  Ref<Panel> m_panel;
  Ref<Label> m_content, m_content1, m_remainTime;
};
