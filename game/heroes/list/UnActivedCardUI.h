// A hero that the player hasn't got, in the list of heroes, with the fragments collected so far. It stands in
// the list of those still to be met, or among the player's heroes when it can join now.
#pragma once

#include "engine/scene/GameObject.h"

class ICardsBagInterface;
struct UnActivedCardData;

class UnActivedCardUI : public Shared {
 public:
  // canJoin: it stands among the player's heroes.
  UnActivedCardUI(Ref<GameObject> view, Ref<ICardsBagInterface> callBack, bool canJoin);
  void SetUnActivedCardData(Ref<UnActivedCardData> data);
  void SetUnActivedCardGo(bool active) { m_unActivedGo->SetActive(active); }
  Ref<GameObject> GetGo() const { return m_unActivedGo; }

 private:
  void SetFragments(int have, int need);
  void OnClickUnActivedCard(Ref<GameObject> view);
  void OnSource(Ref<GameObject>);

  Ref<GameObject> m_unActivedGo;
  Back<ICardsBagInterface> m_callBack;
  Ref<UnActivedCardData> m_unActivedCardData;
};
