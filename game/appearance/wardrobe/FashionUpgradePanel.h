// FashionUpgradePanel: a garment is improved: a step for coins or diamonds, new values, or new effects. Lines
// can be locked against being rolled anew.
#pragma once

#include "abi/ItemEnums.h"
#include "game/appearance/wardrobe/FashionDetails.h"
#include "game/core/Chosen.h"

class FashionStones;

ENUM(FashionUpgradeType, std::int32_t, Strengthen = 0, Baptize = 1, Refine = 2)

class FashionUpgradePanel : public Shared {
 public:
  FashionUpgradePanel(Ref<GameObject> panel, Ref<IPlayerFashionSysCallback> callback,
                      Ref<FashionStones> stones);
  bool Choose(PlayerFashionType type, int id);  // the garment; false while no way of improving is open
  bool HasGarment() const;                      // what was chosen may have been lent only
  void Refresh();
  void OnLock(int index);
  void HandleUpgraded(int kind, int id);

 private:
  void OnUpgradeType(FashionUpgradeType type);
  void ShowCosts();
  List<int> LinesOf(const FashionItemData& item) const;
  List<int> Locked(const FashionItemData& item) const;
  Text Obstacle(const FashionItemData& item) const;
  void OnUpgrade();
  void Send(const Text& verb, bool paysStones);

  Ref<GameObject> m_panel;
  Ref<FashionDetails> m_details;
  Ref<FashionStones> m_stones;
  Chosen<PlayerFashionType> m_type{"kind to improve", PlayerFashionType::Clothes};
  Chosen<int> m_id{"garment to improve"};
  Chosen<FashionUpgradeType> m_upgradeType{"improvement", FashionUpgradeType::Strengthen};
  Chosen<int> m_currency{"currency to improve", GameClient::EBuyType_Ticket};
  bool m_asksFirst = true;                                      // before values are rolled anew
  Chosen<List<int>> m_locks{"locked lines", List<int>::New()};  // by what they give
  List<int> m_before = List<int>::New();                        // values, to show what has changed
  double m_resultUntil = 0;
};
