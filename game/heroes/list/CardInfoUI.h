// A cell among the player's heroes: one that the player has, or one who can join now.
#pragma once

#include "game/heroes/list/ActivedCardUI.h"
#include "game/heroes/list/UnActivedCardUI.h"

struct CardInfoData;

class CardInfoUI : public Shared {
 public:
  CardInfoUI(Ref<GameObject> grid, Ref<ICardsBagInterface> callBack);
  void Show(Ref<CardInfoData> data);  // none hides the cell
  Ref<GameObject> GetBoxGO() const { return m_cardInfoUIGo; }
  Ref<GameObject> GetUseActiveBoxGO() const;  // the view that is seen, or none

 private:
  Ref<GameObject> m_cardInfoUIGo;
  Back<ICardsBagInterface> m_callBack;
  Ref<ActivedCardUI> m_activedCardUI;
  Ref<UnActivedCardUI> m_unActivedCardUI;  // from its first use
};
