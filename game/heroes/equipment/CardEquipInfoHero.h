// One piece of a hero's equipment, to choose from.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"

class ICardEquipInfoSystem;
struct GameCard;

class CardEquipInfoHero : public Shared {
 public:
  CardEquipInfoHero(Ref<GameObject> cell, Back<ICardEquipInfoSystem> callBack);
  void SetCardData(Ref<GameClient::Equip> equip, Ref<GameCard> card, bool isUpDate);  // none hides it
  void SetSelected(int selectEquipID);
  void ShowEffect(const char* effect, bool show);
  int Id() const { return m_id; }  // of the piece, 0 without one
  void Destroy() { ::Destroy(m_cell); }

 private:
  Ref<GameObject> m_cell;
  int m_id = 0;
  int m_level = 0;  // as shown
  bool m_isSelected = false;
};
