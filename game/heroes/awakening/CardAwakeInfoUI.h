// One part of a hero that can awaken.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"
#include "game/ui/Terms.h"

class ICardInfoSystem;
class ItemNormalUI;
struct GameCard;

// CardAwakePanelUI makes one for each of its four rows and hands all of them the same dialog.
class CardAwakeInfoUI : public Shared {
 public:
  // The dialog tells more of whichever part is touched.
  CardAwakeInfoUI(Ref<GameObject> row, Ref<GameObject> dialog, Back<ICardInfoSystem> callBack);
  // awakeID counts from 1, while the rows and the list of levels count from 0.
  void Updata(int awakeID, int awakeLevel, Ref<GameCard> card, bool hasJustAwakened);
  void SetActive(bool active) { m_row->SetActive(active); }

  // Static, so that CardAwakePanelUI::GetCardAwakePoint can judge a part without having a page.
  static Terms TermsOf(const GameClient::SCardAwakenData& row, int id, const List<int>& levels, int fragment);

 private:
  void ShowCosts();
  void ShowSecondCost(const GameClient::SCostItem& cost);
  Terms GetTerms() const;
  void OnAwaken();
  void OnOpenDialog();
  void ShowAttributes();

  // The dialog is shared with the other parts, so SetActive leaves it alone.
  Ref<GameObject> m_row, m_dialog;
  Back<ICardInfoSystem> m_callBack;
  Ref<ItemNormalUI> m_fragment;
  Ref<GameCard> m_card;
  Ref<GameClient::SCardAwakenData> m_data;
  int m_id = 0;
};
