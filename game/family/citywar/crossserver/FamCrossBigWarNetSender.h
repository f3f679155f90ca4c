// The requests of the war across servers. It has no governors, rewards, visits and rankings.
#pragma once

#include "game/family/citywar/FamilyBigWarNetSender.h"

// Takes the place of the city war's sender behind the same interface, so the shared screens and
// system need not know which war they serve.
class FamCrossBigWarNetSender : public FamilyBigWarNetSender {
 public:
  void FamwarReqStage() override;
  void FamwarAllSimple() override;
  void FamwarMyCity() override;
  void FamwarCityInfo(int townID) override;
  void FamwarDeclareWar(int townID) override;
  void FamwarMyUsedTeam(int townID) override;
  void FamwarSetTeam(int townID, const Teams& cardDic) override;
  void FamwarUnsetTeam(int townID) override;
  void FamwarOtherTeam(int townID, std::int64_t playerID) override;
  void FamwarInspireInfo(int townID) override;  // -1: of all
  // The town may be -1 here too, for the whole server. The last number is the EfamilyBigWarBuyBuff
  // value, not an amount.
  void FamwarInspire(int townID, int idx, int diamond) override;
  void FamwarBattle(int townID) override;
  void FamwarCityBattleSimpleInfo() override;
  // False means that the id was refused and no replay was asked for.
  bool FamwarBattleReplay(const Text& recordID) override;
  void FamwarAllMyUsedTeam() override;

  // The empty bodies keep shared code from sending the city war's requests while this war is open.
  void FamwarFamilyPlayerList() override {}
  void FamwarSetChairman(int, std::int64_t) override {}
  void FamwarRewardInfo(int) override {}
  void FamwarGetReward(int) override {}
  void FamwarMeetReq(int, const List<int>&, int) override {}
  void FamwarMeetProb(int, const List<int>&) override {}
  void FamwarSettleTopList(int) override {}
};
