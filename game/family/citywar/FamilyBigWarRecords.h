// What the screens of the city war show of towns and players.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "game/family/citywar/FamilyBigWarTypes.h"

struct FamBigWarTownSimpleCsvData : Shared {
  int townID = 0;
  Text scenePosName;  // the town's object on the map
  Text townName, modelName;
  int quality = 0;  // ETownQuality
  int boxID = 0;
  Text iconID;
  int show = 0;
  Text shaderOffset;  // of the name's picture
  Text zhouName;      // its region
};

struct FamBigWarTowStateData : Shared {
  ETownState state = ETownState::eOccupy;
  Ref<FamBigWarTownSimpleCsvData> simpleData = New<FamBigWarTownSimpleCsvData>();
};

struct FamBigWarPlayerSimpleData : Shared {
  FamBigWarPlayerSimpleData() = default;
  explicit FamBigWarPlayerSimpleData(const Ref<PBasePlayerInfo>& info);

  std::int64_t playerId = 0;
  Text playerName;
  int playerHeadBoxId = 0, playerHeadIcon = 0, playerLevel = 0, playerVipLevel = 0, fightValue = 0;
};

struct FamBigWarTownDetailData : Shared {
  int townID = 0;
  Text townName;
  std::int64_t familyID = 0;  // who holds the town
  Text familyName;
  int limitFamilyLevel = 0, limitPlayerLevel = 0;
  Text featureDesc;
  std::int64_t lastSettleTime = 0;
  List<int> cardIDs;  // heroes whom one can meet there: the summary's own list
  Ref<FamBigWarPlayerSimpleData> governorInfo = New<FamBigWarPlayerSimpleData>();
  List<Ref<GameClient::PlayerReward>> normalSpecialies = normalSpecialies.New();
  List<Ref<GameClient::PlayerReward>> leaderSpecialities = leaderSpecialities.New();
};

struct FamBigWarPlayerAppointData : Shared {
  FamBigWarPlayerAppointData() = default;
  explicit FamBigWarPlayerAppointData(const Ref<PFamWarMeritPointDetail>& detail);

  Ref<FamBigWarPlayerSimpleData> playerSimpleData = New<FamBigWarPlayerSimpleData>();
  int curMerit = 0, allMerit = 0;
  int governorTownID = 0;  // 0: governs none
  Text goverTownName;
};

struct FamBigWarAppointData : Shared {
  void CleanUp() { playerAppointDatas.Clear(); }

  List<Ref<FamBigWarPlayerAppointData>> playerAppointDatas = playerAppointDatas.New();
  std::int64_t lastUnSetCharmanTime = 0;
};

struct FamWarBattleReportInfo : Shared {
  int townID = 0;
  Text townName;
  bool isFighting = false, isMyTown = false, hasBattle = false;
};
