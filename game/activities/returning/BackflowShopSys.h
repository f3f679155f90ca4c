// BackflowShopSys: the shop for players who have come back, which takes a currency of its own. Above its
// goods news of what others bought roll by.
#pragma once

#include "abi/EnumNames.h"
#include "game/core/ServerListener.h"

class BackflowShopSysUI;
class ShopCounter;

class BackflowShopSys : public ServerListener {
 public:
  static Ref<BackflowShopSys> GetIns();
  BackflowShopSys();
  void Destroy() override;

  static bool IsOpen();
  void OpenUI();
  void Close();
  void AskForNewGoods();

 private:
  void OnGoods(GameClient::EShopType shop);
  void OnNews(List<Text> news);

  Ref<BackflowShopSysUI> m_ui;
  Ref<ShopCounter> m_counter;
};
