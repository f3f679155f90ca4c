// The heroes that have fallen on the expedition. A touch brings one back, for an
// item.
#pragma once

#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

struct GameCard;

struct RespawnUnit : Shared {
  explicit RespawnUnit(Ref<GameCard> card) : Card(card) {}
  void Respawn();

  Ref<GameCard> Card;
  bool IsAlive = false;
};

class RespawnUnitUI : public Shared {
 public:
  explicit RespawnUnitUI(Ref<GameObject> row);
  void Show(Ref<RespawnUnit> unit);
  void ShowAlive(bool alive);
  Ref<RespawnUnit> Unit() const { return m_unit; }

 private:
  Ref<GameObject> m_root;
  Ref<RespawnUnit> m_unit;
};

class ExpeditionRespawnPanel : public UIBase {
 public:
  explicit ExpeditionRespawnPanel(Callback<> closed);
  void Open(const List<Ref<RespawnUnit>>& units);
  void HandleExpeditionReviveCard(int card_sid);

 private:
  void ShowItemCount();

  CellPool<RespawnUnitUI> m_rows;
};
