// FamilyExpelHandleMgr: hears of the family wherever the player is: leads a member out who was sent away,
// opens the prayer, and knows whether something waits in the hall. It exists from the first entry into the
// lobby on.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class FamilyExpelHandleMgr : public ServerListener, public Single<FamilyExpelHandleMgr> {
 public:
  FamilyExpelHandleMgr();
  void AskForPrayer();  // how it stands
  void EnterPrayer();

 private:
  using Result = std::int32_t;

  void OnDismissed(Result ret, List<std::int64_t> players);
  void ExitFamily();
  void OnLevelLoaded(int levelIdx);
  void OnEnterPray(Result ret);
  void OnPlayerInfo();
  void OnApplications(Result ret, List<Ref<GameClient::SFamilyPlayer_Pack>> applicants);
  void OnBoardState(bool isUnread);
  void OnEvents(List<Ref<GameClient::FamilyActiveOrder>> events);
  void OnSalary(Result ret, std::int32_t coins);
  void OnInviteAccepted(Result ret, Ref<GameClient::SFamilyPlayer_Pack> player);

  void OnPacketsToGet(Result error, List<Ref<GameClient::FamilyPersonRedpacketData>> packets);
  void OnPacketsToSend(Result error, Map<int, List<Ref<GameClient::FamilyRedpacketPersonItem>>> items,
                       Map<int, Ref<GameClient::FamilyPersonPacketState>> states);
  void OnFamilyPackets(Result error, List<Ref<GameClient::FamilyRedpacketSystemItem>> packets);
  void OnNewPackets();
  void OnDailyGet(Result error, std::int32_t most, std::int32_t taken);
  void OnDailySend(Result error, std::int32_t most, std::int32_t sent);

  bool m_entersPrayer = false;
};
