// One hero in the list beside the hero information.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

struct CardInfoHeroData : Shared {
  int m_cardID = 0;
  Text m_qualityBox, m_arrow, m_icon, m_level;
  int m_starLevel = 0;
  std::uint8_t m_attackType = 0;
};

class CardInfoHero : public Shared {
 public:
  CardInfoHero(Ref<GameObject> parent, Ref<CardInfoHeroData> data, Callback<int> callBack, Text path);
  void SetCardData(Ref<CardInfoHeroData> data);  // none hides it
  void SetSelected(int selectCardID);
  void Destroy() { ::Destroy(m_heroGo); }

 private:
  Ref<GameObject> m_heroGo;
  int m_cardId = 0;
};
