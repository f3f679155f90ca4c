// What the client knows of the city war while it is entered: the towns, the latest record of each kind that
// the server sent, and what the screens make of them. Leaving the war drops it all.
#pragma once

#include "abi/Types.h"
#include "engine/base/Map.h"
#include "game/core/TheOne.h"
#include "game/family/citywar/FamilyBigWarRecords.h"

class FamilyBigWarDataHolder : public Shared, public Single<FamilyBigWarDataHolder> {
 public:
  using Town = Ref<FamBigWarTownSimpleCsvData>;

  static void CleanUp();

  void Init();  // the war's times

  // --- Towns: those that are shown, by their ids and in their order.
  Map<int, Town> AllTownSimpleCsvData();
  List<Town> AllTownSimpleCsvDataList();
  bool CheckTownCsvData(int townID) const;
  Town GetTownSimpleCsvDataByID(int townID) const;
  Town GetTownCsvDataByID(int townID);
  Text GetTownNameByTownID(int townID);
  Text GetTownSceneNameByTownID(int townID);
  Town GetTownSimpleDataByPosName(const Text& scenePosName) const;
  List<Town> GetTownCsvDataListByQuality(int quality);
  Ref<FamBigWarTownDetailData> GetTownDetailData(int townID);  // a new one
  Ref<PFamWarSimpleInfoOne> GetTownSimpleInfo(int townID) const;
  List<Ref<GameClient::PlayerReward>> GetRewards(int townID, int rewardID, int extraRewardID);

  // --- The player's family in them.
  ETownState GetTownState(int townID) const;
  ETownState GetShownTownState(int townID) const;  // tells neutral and hostile ones apart
  static ETownState GetTownStateEnum(int state);   // as the server counts
  bool CheckTownIsMine(int townID) const;          // in whatever state
  List<Ref<FamBigWarTowStateData>> GetMyTownHeadInfos();
  bool CheckMyTroopsInTown(int townID) const;
  std::int64_t GetMyTroopFightValueInTown(int townID) const;

  // --- All towns as the server last told them, and who governs them.
  Ref<PFamWarSimpleInfo> FamWarSimpleViewInfo();  // never none
  void SetFamWarSimpleViewInfo(Ref<PFamWarSimpleInfo> info);
  Ref<FamBigWarAppointData> GetAppointData();  // always the same one
  Town GetTownDataByGovernor(std::int64_t playerID) const;
  Ref<FamwarCityTop> GetCityTopInfo(int townID) const;

  // --- Battles.
  List<Ref<FamWarBattleReportInfo>> GetAllTownSimpleBattleReportInfos();
  List<Ref<PFamWarFamilyBattle>> GetTownDetailBattleReportInfo(int townID) const;  // may be none
  void ClearBattleDetailReportInfoInTown(int townID) { m_famWarTownDetailReportInfoDic.Remove(townID); }
  void FillTownDetailBattleReportInfo(const Ref<PFamWarFamilyBattle>& battle);

  Ref<PBroadcastFamWarStage> FamWarStage() const;
  Ref<PBroadcastFamWarStage> FamCrossWarState() const;

  // --- As the server last told them; none before.
  Ref<PFamWarMeritPointDetailList> MeritPointDetailList;
  Ref<PAllMyUsedCard> AllMyUsedCard;
  Ref<PFamMyCityList> MyCityList;
  Ref<PFamWarCityBattleSimpleInfoList> BattleSimpleInfoList;
  Ref<PFamWarDetailedInfo> FamWarDetailedInfo;
  Ref<PFamWarInspireInfo> FamWarInspireInfo;
  Ref<PFamRewardInfo> FamRewardInfo;
  Ref<FamwarCityTopAll> FamwarCityTopAllInfo;

  // The line-ups of the family's towns while the player chooses them, in the order in which they were added.
  Map<int, Ref<PMyUsedCard>> ReqFormationDic = ReqFormationDic.New();

  int BattleNeedTime = 10, BattleInterval = 20;  // seconds that a battle takes, and between two
  int GovernorCDTime = 86400, SmokeTime = 3600;  // after a dismissal, after an appointment
  int MeetCostMeritPoint = 0;

 private:
  Ref<PFamWarSimpleInfo> m_famBigWarSimpleData;
  Map<int, Town> m_allTownSimpleData;
  List<Town> m_allTownSimpleDataList;
  Map<std::int64_t, Town> m_governorToTownInfoDic;  // id and name only
  Ref<FamBigWarAppointData> m_famBigWarAppointData;
  Map<int, List<Ref<PFamWarFamilyBattle>>> m_famWarTownDetailReportInfoDic =
      m_famWarTownDetailReportInfoDic.New();
};

inline Ref<FamilyBigWarDataHolder> Holder() {
  return FamilyBigWarDataHolder::GetInstance();
}
