// BuyCoinDialogSys: the window that turns diamonds into coins, a few times a day, one by one or several at
// once. Now and then a purchase brings many times as much. PublicDialogSys owns the one.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/core/ServerListener.h"

class BuyCoinDialogUI;

enum class EBuyCoinEventType {
  ViewBuyCoinVipInfo = 0,
  BuyCoin = 1,
  BuyCoinMul = 2,
  Close = 3,
  SkipAnimation = 4
};

class BuyCoinDialogSys : public ServerListener {
 public:
  BuyCoinDialogSys();
  void ShowBuyCoinDialog();
  void CloseBuyCoinSys();

 private:
  void OnCommenEvent(EBuyCoinEventType type);
  void Buy(bool several);
  void RefreshAddCoinDialog();
  void OnBought(std::int32_t count, List<Ref<GameClient::BuyCoinReward>> rewards);

  Ref<BuyCoinDialogUI> m_buyCoinDialogUI;  // while it is open
  bool m_boughtSeveral = false;
};
