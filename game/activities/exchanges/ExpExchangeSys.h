// ExpExchangeSys: at the highest level a player's experience buys goods. From two VIP levels on they cost
// less.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class ExpExchangeSysUI;

class ExpExchangeSys : public ServerListener, public Single<ExpExchangeSys> {
 public:
  using Goods = Ref<GameClient::ExpExchangeConfigItem>;

  ExpExchangeSys();
  void Destroy() override;

  void Show(Callback<> exchanged);
  void CloseWindow();
  static bool CheckRedPoint();  // there is as much experience as another level would take

  static int HighestLevel();
  static bool CanExchange(const Goods& goods);
  void Exchange(const Goods& goods);  // or says why not

 private:
  void OnGoods(std::int32_t error, Map<std::int32_t, float> discounts, Map<std::int32_t, Goods> goods);
  void OnExchanged(std::int32_t error, std::int32_t id, float experience);
  void Fill();

  Ref<ExpExchangeSysUI> m_ui;
  Callback<> m_exchanged;
  Map<int, float> m_discounts;  // the factors of the price by VIP level; none until the server has told
  List<Goods> m_goods;
};
