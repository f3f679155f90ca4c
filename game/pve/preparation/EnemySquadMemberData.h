// EnemySquadMemberData: a hero among the enemies, with what is left of its health.
#pragma once

#include "abi/RecordNames.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

struct EnemySquadMemberData : Shared {
  // isSouth: by the wounds of the barbarian breakout, else by those of the expedition.
  EnemySquadMemberData(Ref<GameClient::SCardDisplayInfo> hero, bool showHealthPercent, bool isSouth);

  bool m_isDead = false;
  float m_healthPercent = 0;  // 0 where it isn't shown
  Ref<NormalCardHeadData> m_cardData = New<NormalCardHeadData>();
};

class EnemySquadMemberUI : public Shared {
 public:
  EnemySquadMemberUI(Ref<GameObject> parent, float scale);
  void SetData(Ref<EnemySquadMemberData> heroInfo);
  void Hide();
  Ref<GameObject> GetBoxGO() const { return m_root; }
  Ref<NormalCardHeadUI> GetHeadUI() const { return m_cardHead; }
  void Destroy();

 private:
  Ref<GameObject> m_root;
  Ref<NormalCardHeadUI> m_cardHead;
};
