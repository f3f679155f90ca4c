// FamilyWareHouseSys: the family's warehouse, to which its members donate: with coins or diamonds, a few
// times a day. Its screen lies over the lobby or the family's hall.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class FamilyDonateUI;
enum class FamilyDonateItemType : std::uint8_t;

class FamilyWareHouseSys : public ServerListener, public Single<FamilyWareHouseSys> {
 public:
  FamilyWareHouseSys();
  void Destroy() override;
  bool HandleMessage(Ref<GameEvent> evt) override;

  void Enter();
  void Close();

  // --- What the screen asks for.
  void Donate(FamilyDonateItemType type);
  void ClickLog(int version);
  void AddCoin();
  void AddDiamond();

 private:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  void OnCoins();
  void OnMoney();
  void OnActiveData();
  void OnDonated(std::int32_t ret);
  void OnChest(std::int32_t ret, std::int32_t size, Rewards rewards);
  void OnChests(std::int32_t ret, std::int32_t most, std::int32_t value, std::int32_t, List<int> points,
                std::int32_t, List<int> counts, std::int32_t, Rewards rewards);
  void OnLog(std::int32_t ret, std::int32_t version, List<Ref<GameClient::SFamily_Log_Pack>> lines);

  Ref<FamilyDonateUI> m_donateUI;  // none while it is closed
  bool m_isSendLog = false;        // the log was asked for here, not in the hall
};
