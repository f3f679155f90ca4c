// OneKeyEquipSys: fills all of a hero's slots at once. When things must be made for it, a window first tells
// which, and the price.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

struct GameCard;

class OneKeyEquipSys : public Shared {
 public:
  explicit OneKeyEquipSys(Callback<> confirm);
  void SetData(int cardId);
  int GetCostValue() const { return m_cost; }  // coins
  void SetActive(bool active) { m_dialog->SetActive(active); }
  void Destroy() { ::Destroy(m_dialog); }

 private:
  struct Thing {
    Ref<GameClient::ItemData> item;
    bool isMade;  // out of others
  };
  std::vector<Thing> Plan(const Ref<GameCard>& card);
  void ShowThings(const GameCard& card, const std::vector<Thing>& things);

  Ref<GameObject> m_dialog;
  Callback<> m_confirm;
  int m_cost = 0;
};
