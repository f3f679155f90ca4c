// Hears what the server tells of the city war, keeps it in the data holder, and has the system show it. The
// war across servers names its events otherwise.
#pragma once

#include "abi/Types.h"
#include "game/core/ServerListener.h"

// Offers one overridable handler for each kind of message, so a variant of the war can change
// single reactions and keep the rest. The object is made with its system, binds its handlers in
// OnNew through InitHandle, and works until Destroy lets the system go.
class FamilyBigWarSys;

class FamilyBigWarMsgHandler : public ServerListener {
 public:
  // Only stores the system; no event is bound before OnNew runs.
  explicit FamilyBigWarMsgHandler(Ref<FamilyBigWarSys> famWarSys) : m_famWarSys(famWarSys) {}

  void Destroy() override;

  virtual void HandleFamWarSimpleInfoResp(Ref<PFamWarSimpleInfo> info);
  virtual void HandleFamWarMyCitySync(Ref<PFamMyCityList> towns);
  // The implementation here ignores the stage it is given, but an override can read it.
  virtual void HandleFamilyBigWarStageSyncResp(Ref<PBroadcastFamWarStage> stage);
  virtual void HandleFamWarCityInfoSync(Ref<PFamWarDetailedInfo> info);
  virtual void HandleFamWarDeclareWarResp(Ref<PFamDeclareWarRet> answer);
  virtual void HandleFamWarPlayerListInfoResp(Ref<PFamWarMeritPointDetailList> members);
  virtual void HandleFamWarAllMyUsedCardResp(Ref<PAllMyUsedCard> cards);
  virtual void HandleFamWarSetTeamResp();
  virtual void HandleFamWarOtherTeamResp(Ref<PFamWarLineup> lineUp);
  virtual void InspireInfoSync(Ref<PFamWarInspireInfo> info);
  // The answer to one's own inspiring is treated like the general update. The call is virtual, so
  // overriding InspireInfoSync changes both.
  virtual void HandleFamWarInspireResp(Ref<PFamWarInspireInfo> info) { InspireInfoSync(info); }
  virtual void HandleFamWarInspireRankResp(Ref<PFamwarFamilyInspireRank> rank);
  virtual void HandleFamWarSetChairmanResp(Ref<PFamWarMeritPointDetailList> members);
  virtual void HandleFamWarBattleInfoResp(Ref<PFamWarCityBattleSimpleInfoList> battles);
  virtual void HandleFamWarCityBattleSync(Ref<PFamWarFamilyBattle> battle);
  virtual void HandleFamWarCityBaltleInfoResp(Ref<PFamWarCityId> town);
  virtual void HandleFamWarGetRewardResp(Ref<PFamRewardInfo> reward);
  virtual void HandleFamWarRewardInfoResp(Ref<PFamRewardInfo> reward);
  virtual void HandleBroadcastSetChairman(Ref<PFamBroadcastChairman> governor);
  virtual void HandleFamWarMeetResp(Ref<PFamwarMeetDataList> result);
  virtual void HandleFamWarMeetProbabilityResp(Ref<PFamwarMeetProbList> probs);
  virtual void HandleFamWarNoRecordResp();
  virtual void HandleFamWarSettleTopListResp(Ref<FamwarCityTopAll> top);

 protected:
  // Binding waits for OnNew because a virtual call from the constructor wouldn't reach an
  // InitHandle overridden in a derived class.
  void OnNew() override { InitHandle(); }
  virtual void InitHandle();

  // Each use in this class tests it first, and an override has to do the same.
  Ref<FamilyBigWarSys> m_famWarSys;  // none once it is cleaned up
};
