// A hero in a strip of heroes: the head, with a mark for who fights, for who has fallen, and with health.
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

struct CardSlot;
class Slider;

struct HeroCardData : Shared {
  Ref<CardSlot> m_cardSlot;  // where the hero stands; none for nowhere
  Ref<NormalCardHeadData> m_data = New<NormalCardHeadData>();
  bool m_onBattle = false, m_isDead = false;
  float m_healthPercent = 0;  // 0 to 1; 0 shows none
};

class HeroCardInfo : public Shared {
 public:
  // Touched, one who has a place asks to leave it, another to get one. Without callbacks nothing happens.
  HeroCardInfo(Ref<GameObject> panel, int index, Callback<Ref<CardSlot>> cardOffBattleReq,
               Callback<int> cardOnBattleReq);
  void SetCardInfo(Ref<HeroCardData> data);  // none hides it
  Ref<GameObject> BoxGO() const { return m_gameObject; }

 private:
  void OnClickHero(Ref<GameObject>);

  Ref<CardSlot> m_cardSlot;
  int m_cardID = 0;
  Ref<GameObject> m_gameObject, m_check, m_gray, m_isDead;
  Ref<Slider> m_healthPercent;
  Ref<NormalCardHeadUI> m_cardHead;
  Callback<Ref<CardSlot>> m_cardOffBattleReq;
  Callback<int> m_cardOnBattleReq;
};
