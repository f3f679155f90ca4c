// PlayerFashionSys: the wardrobe, two pages of the lord's screen: for clothes and for wings. He wears six of
// each, buys and sells them, fuses two into one, improves and dyes them. One screen serves both kinds; it
// shows one of its panels at a time.
#pragma once

#include "abi/ItemEnums.h"
#include "game/appearance/wardrobe/FashionDetails.h"
#include "game/ui/CellPool.h"

class ColoringDialog;
class FashionStones;
class FightingValueChangeUI;
class PlayerSys;
class PlayerSysCharacter;

ENUM(FashionSubSys, std::int32_t, Main = 0, Bag = 1, Shop = 2, Fuse = 3, Upgrade = 4, DisplayColor = 5)
ENUM(FashionUpgradeType, std::int32_t, Strengthen = 0, Baptize = 1, Refine = 2)

class PlayerFashionSys : public Shared, public IPlayerFashionSysCallback {
 public:
  PlayerFashionSys(Ref<GameObject> root, PlayerSys* sys);
  ~PlayerFashionSys() override;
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

  void OnLockProperty(int index) override { OnLock(index); }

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

  // --- Lists.
  void RefreshBag();
  void RefreshShop();
  void OnClickOffer(int index);
  void OnBuy();
  void OnEquip();
  void OnTakeOff();
  void OnSell();

  // --- Fusing.
  void RefreshFuse();
  void RefreshPicks();
  void OnPick(int index);
  void OnPickQuality(int quality);
  void OnFuse();

  // --- Improving.
  void RefreshUpgrade();
  void OnUpgradeType(FashionUpgradeType type);
  void OnLock(int index);
  void OnUpgrade();
  void Send(const Text& verb, bool paysStones);

  Text Verb(const char* clothes, const char* wings) const {
    return m_type == PlayerFashionType::Wing ? wings : clothes;
  }

  Ref<GameObject> m_root;
  PlayerSys* m_sys;  // lives as long as the program
  Ref<UIBase> m_ui;
  Ref<PlayerSysCharacter> m_character;
  Ref<FightingValueChangeUI> m_valueChangeUi;
  Ref<FashionDetails> m_bagDetails, m_fuseDetails, m_upgradeDetails, m_wornDetails;
  CellPool<PlayerFashionBagItem> m_bagCells, m_fuseCells;
  CellPool<UIBase> m_offers;
  int m_boundOffers = 0;  // cells that take touches
  double m_resultUntil = 0;
  Ref<ColoringDialog> m_coloring;
  Ref<FashionStones> m_stones;

  PlayerFashionType m_type = PlayerFashionType::Clothes;
  FashionSubSys m_curSys = FashionSubSys::Main;
  Items m_items = Items::New();  // of the panel that is shown
  int m_selected = 0;            // among them
  int m_place = 0;               // from 1, that was touched; 0 when all garments are listed
  int m_upgradeId = 0;           // the garment that is improved
  List<int> m_picks = List<int>::New();
  int m_pickQuality = -1;
  FashionUpgradeType m_upgradeType = FashionUpgradeType::Strengthen;
  int m_trainCost = GameClient::EBuyType_Ticket;
  bool m_asksFirst = true;  // before values are rolled anew
  List<int> m_locks = List<int>::New(), m_lockIds = List<int>::New();
  List<int> m_before = List<int>::New();  // values, to show what has changed
  int m_recordFightNum = 0, m_timer = -1;
};
