// ScratchSys: the scratch tickets. For some days one buys them, golden ones for coins and crystal ones for
// diamonds; then a hero is drawn, and each ticket is worth the more the oftener he looks out from under its
// covers.
#pragma once

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "engine/base/List.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class ScratchSysUI;

enum class ScratchTicket { Gold = 1, Crystal = 3 };  // by what they cost, as ECostType

class ScratchSys : public ServerListener, public Single<ScratchSys> {
 public:
  ScratchSys();

  // --- For the lobby.
  bool CheckSysStateOpen() const { return Stage() != GameClient::EWelfareLotStage_Empty; }
  bool CheckRedPoint() const;
  void Enter();
  void UpdateSys();  // each frame
  void ExitSys();
  void Destroy() override;

  // --- For the window.
  GameClient::EWelfareLotteryStage Stage() const;
  struct Kind {
    int toBuy = 0;         // tickets
    bool watched = false;  // the draw of the hero
    GameClient::SWelfareLotteryActivityBaseData data;
  };
  const Kind& Of(ScratchTicket ticket) const { return ticket == ScratchTicket::Gold ? m_gold : m_crystal; }
  int TicketsOf(ScratchTicket ticket) const;  // in the bag
  std::int64_t BuyTime() const;               // seconds left
  std::int64_t EndTime() const;
  void Buy(ScratchTicket ticket);
  void RouletteWatched(ScratchTicket ticket);
  void Open(ScratchTicket ticket);
  void Finished(ScratchTicket ticket);

 private:
  using Award = Ref<GameClient::SWelfareLotteryActivityAward>;

  Kind& KindOf(std::int32_t type) { return type == GameClient::ECostType_Coin ? m_gold : m_crystal; }
  void ReadActivity();
  void OnInfo(std::int32_t gold, std::int32_t crystal, bool goldWatched, bool crystalWatched);
  void OnBought(std::int32_t type, bool success, std::int32_t prize, Award award);
  void OnOpened(std::int32_t type, bool success, std::int32_t prize, Award award, List<std::int32_t> heads);
  void OnReceived(std::int32_t type, bool success, std::int32_t prize, Award award);

  Ref<ScratchSysUI> m_scratchUI;  // while the window is open
  Kind m_gold, m_crystal;
  double m_second = 0;
};
