// ActivedCardUI: a hero that the player has, in the list of heroes: the head, what the hero is, the fighting
// power, and buttons to equip and to raise him.
#pragma once

#include "engine/scene/GameObject.h"

class ICardsBagInterface;
class NormalCardHeadUI;
struct ActivedCardData;

// The part that all lists of the player's heroes share: what the hero is, and his fighting power.
void ShowHeroBadges(const Ref<GameObject>& view, const ActivedCardData& data);

class ActivedCardUI : public Shared {
 public:
  ActivedCardUI(Ref<GameObject> view, Ref<ICardsBagInterface> callBack);
  void SetActivedCardData(Ref<ActivedCardData> data);  // none hides it
  void SetActivedCardGo(bool active) { m_activedGo->SetActive(active); }
  Ref<GameObject> GetGo() const { return m_activedGo; }

 private:
  void OnClick(Ref<GameObject>);

  Ref<GameObject> m_activedGo;
  Back<ICardsBagInterface> m_callBack;
  Ref<NormalCardHeadUI> m_cardHead;
  int m_cardID = 0;  // the hero's place in the list
};
