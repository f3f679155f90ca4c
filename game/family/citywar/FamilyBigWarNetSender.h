// Every request of the city war, as a text command.
#pragma once

#include "abi/Types.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"

class FamilyBigWarNetSender : public Shared {
 public:
  using Teams = Map<int, Ref<PMyUsedCard>>;

  virtual void FamwarReqStage();
  virtual void FamwarAllSimple();
  virtual void FamwarMyCity();
  virtual void FamwarCityInfo(int townID);
  virtual void FamwarDeclareWar(int townID);
  virtual void FamwarMyUsedTeam(int townID);
  virtual void FamwarSetTeam(int townID, const Teams& cardDic);
  virtual void FamwarUnsetTeam(int townID);
  virtual void FamwarOtherTeam(int townID, std::int64_t playerID);
  virtual void FamwarInspireInfo(int townID);
  virtual void FamwarInspire(int townID, int idx, int diamond);
  virtual void FamwarBattle(int townID);
  virtual void FamwarCityBattleSimpleInfo();
  virtual void FamwarFamilyPlayerList();
  virtual void FamwarSetChairman(int townID, std::int64_t playerID);  // 0: nobody
  virtual void FamwarRewardInfo(int townID);
  virtual void FamwarGetReward(int townID);
  virtual bool FamwarBattleReplay(const Text& recordID);  // false: there can be no such record
  virtual void FamwarAllMyUsedTeam();
  virtual void FamwarMeetReq(int townID, const List<int>& cardIDs, int count);
  virtual void FamwarMeetProb(int townID, const List<int>& cardIDs);
  virtual void FamwarSettleTopList(int townQuality);

 protected:
  // An id is one word: whatever else the server calls a record isn't sent on.
  static bool IsOneWord(const Text& recordID);
  static Text TeamLine(const char* verb, int townID, const Teams& cardDic);
};
