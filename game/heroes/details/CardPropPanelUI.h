// The page of a hero's properties.
#pragma once

#include "engine/scene/GameObject.h"

class ICardInfoSystem;
class NormalCardHeadUI;
struct CardPropPanelData;

class CardPropPanelUI : public Shared {
 public:
  CardPropPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack);
  // Replaces the whole content, including a number set by SetFightNum.
  void SetCardPropData(Ref<CardPropPanelData> data);
  // Does nothing if the button is missing.
  void ShowRedPoint(bool show);  // the level can rise
  void SetFightNum(int fightNum);
  void Destroy() { ::Destroy(m_root); }

 private:
  void ShowExperience(const CardPropPanelData& data);
  void ShowProperties(const CardPropPanelData& data);

  // Must stay declared before m_head, which the constructor builds from a child of m_root; members
  // are initialised in the order of declaration.
  Ref<GameObject> m_root;
  Ref<NormalCardHeadUI> m_head;
};
