// ShopSys: the shops, one on the screen at a time. Most have new goods at fixed hours; two merchants wander
// and stay for a while. A shop whose goods have changed since the player looked there shows a red dot.
//
// It is entered as a system, with the shop's type as the child type, or shown over a screen of another
// system:
//
//   shop->Init(GameClient::EShopType_Merit, false, false, false);   ...   shop->DestroyUI(false);
#pragma once

#include "abi/ItemEnums.h"
#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"
#include "game/items/shops/ShopData.h"

class ShopCounter;
class ShopUI;

class ShopSys : public SubSysBase {
 public:
  using EShopType = GameClient::EShopType;

  ShopSys();
  static bool CheckShopRedTips(std::uint8_t shopType);
  static bool CheckRedTips();             // of any shop
  static Text GetShopName(int shopType);  // "" for one without a name
  static bool IsShopAvailable(int shopType);

  void Init(EShopType shopType, bool refreshDlg, bool needExitSys, bool enterSys);
  void DestroyUI(bool exitSys);

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void OnBtnBack() { OnBack(); }
  void OnRefresh();
  void OnBuyItem(Ref<ContentItemData> data);
  void ChangeShop(Ref<ShopTypeData> typeData);
  void ShowMoneyTips(bool show);

 private:
  void OnBack();
  bool CheckShopList();
  void ShowShop();
  void Fill();
  void OnGoodsChanged(EShopType shop);

  List<Ref<ShopTypeData>> GetShopListData() const;
  Ref<ShopBasicData> GetShopBasicData();

  void StartCountdown();
  void UpdateTimer();
  void StopCountdown();

  Ref<ShopUI> m_shopUI;
  Ref<ShopCounter> m_counter;  // that was asked last
  Ref<ChangeSysPara> m_entry;  // none while another screen shows the shop
  EShopType m_curShopType = GameClient::EShopType_Common;
  GameClient::ECostType m_shopCostType = GameClient::ECostType_Coin;
  Timer m_iTimerId;         // until a merchant leaves
  bool m_checkExit = true;  // the way back leads to the system before
  bool m_checkEnter = false;
};
