// PlayerFashionSys: the wardrobe, two pages of the lord's screen: for clothes and for wings. He wears six of
// each, buys and sells them, fuses two into one, improves and dyes them. One screen serves both kinds; it
// shows one of its panels at a time.
#pragma once

#include "game/appearance/wardrobe/FashionDetails.h"
#include "game/core/Chosen.h"
#include "game/ui/CellPool.h"

class ColoringDialog;
class FashionFusePanel;
class FashionShopPanel;
class FashionStones;
class FashionUpgradePanel;
class FightingValueChangeUI;
class PlayerSys;
class PlayerSysCharacter;

ENUM(FashionSubSys, std::int32_t, Main = 0, Bag = 1, Shop = 2, Fuse = 3, Upgrade = 4, DisplayColor = 5)

class PlayerFashionSys : public Shared, public IPlayerFashionSysCallback {
 public:
  PlayerFashionSys(Ref<GameObject> root, Back<PlayerSys> sys);
  void Enter(PlayerFashionType type);
  void Update(double time);
  void Destroy();

  // --- Answers.
  void HandleWorn(int place);  // another garment
  void HandleTakenOff();
  void HandleMoved(bool succeeded, int from, int to);  // places from 1
  void HandleShowAppearance();
  void HandleBought(List<int> ids);
  void HandleSold();
  void HandleFusedTwo(int quality, int id);
  void HandleFused(List<int> succeeded, List<int> failed);
  void HandleUpgraded(int kind, int id);
  Ref<FashionStones> Stones() const { return m_stones; }  // none before it was shown

  void OnLockProperty(int index) override;

 private:
  using Items = List<Ref<FashionItemData>>;

  void Build();
  void BindPanels();
  void ChangeSubSys(FashionSubSys subSys);
  void RefreshCurSys();
  Ref<GameObject> Panel(FashionSubSys subSys) const;
  Ref<GameObject> PlaceAt(int index) const;
  Ref<FashionItemData> Selected() const;
  void Select(int index);

  // --- The main panel.
  void RefreshMain();
  void RefreshTotals();
  void OnClickPlace(int index);
  void OnDrag(int from, int to);
  void ShowWorn(const Ref<FashionItemData>& item);
  void Settle(int place);  // it calls for attention no longer

  // --- The bag.
  void RefreshBag();
  void OnEquip();
  void OnTakeOff();
  void OnSell();

  Ref<GameObject> m_root;
  Back<PlayerSys> m_sys;
  Ref<UIBase> m_ui;
  Ref<PlayerSysCharacter> m_character;
  Ref<FightingValueChangeUI> m_valueChangeUi;
  Ref<FashionDetails> m_bagDetails, m_wornDetails;
  CellPool<PlayerFashionBagItem> m_bagCells;
  Ref<FashionShopPanel> m_shop;
  Ref<FashionFusePanel> m_fuse;
  Ref<FashionUpgradePanel> m_upgrade;
  Ref<ColoringDialog> m_coloring;
  Ref<FashionStones> m_stones;

  PlayerFashionType m_type = PlayerFashionType::Clothes;
  Chosen<FashionSubSys> m_curSys{"wardrobe's panel", FashionSubSys::Main};
  Items m_items = Items::New();       // of the bag
  Chosen<int> m_selected{"garment"};  // among them
  Chosen<int> m_place{"place"};       // from 1, that was touched; 0 when all garments are listed
};
