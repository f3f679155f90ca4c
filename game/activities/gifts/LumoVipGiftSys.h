// LumoVipGiftSys: gifts for members of the messenger, plain ones and super ones, each with a tab of its own.
#pragma once

#include "abi/ClientEnums.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class LumoVipGiftSysUI;

class LumoVipGiftSys : public ServerListener, public Single<LumoVipGiftSys> {
 public:
  LumoVipGiftSys();
  void Destroy() override;

  static bool HasGift();  // one of the player's memberships waits
  void EnterSys();
  void ShowTier(GameClient::ELumoVipFlag tier);
  void Close();
  void PaySucced();  // the platform has sold a membership of the tier that is shown

 private:
  void OnFlags(std::int32_t memberships, std::int32_t collected);

  Ref<LumoVipGiftSysUI> m_ui;
  GameClient::ELumoVipFlag m_lumoOrSuper = GameClient::ELumoVipFlag_Supper;
};
