// The rules of the city war: what one may do in a town, which battle is being fought there, and how all that
// is called. It serves the war within a server and the one across servers, whichever was entered last.
#pragma once

#include "abi/Types.h"
#include "engine/base/Map.h"
#include "engine/base/Math.h"
#include "game/family/citywar/FamilyBigWarRecords.h"

struct NormalPlayerHeadData;

// A row about a town.
struct TownDescInfo : Shared {
  TownDescInfo(Text icon, Text title, Text content,
               Map<int, List<Ref<GameClient::PlayerReward>>> rewards = nullptr, List<int> cardIDs = nullptr)
      : icon(icon), title(title), content(content), specialityDic(rewards), cardIDs(cardIDs) {}

  Text icon, title, content;
  Map<int, List<Ref<GameClient::PlayerReward>>> specialityDic;
  List<int> cardIDs;
};

namespace FamilyBigWarDataHelper {

struct BtnInfo {
  Text btnIcon, btnContent;
  bool bGrey = false;
  Text btnGreyIcon;       // "": btnIcon
  Text greyBtnClickShow;  // why it can't be pressed
};

struct InspireItemInfo {
  Text title, backSpriteName, levelTypeStr, iconName;
  int inspireType = 0;
};

using Battles = List<Ref<PFamWarFamilyBattle>>;

void Init(bool isCrossWar);
bool IsCrossWar();

// --- The war's stage and tables.
Ref<PBroadcastFamWarStage> GetFamWarStage();  // none before the first one came
bool CheckInState(EActState actState);
Ref<GameClient::CityCsvData> GetFamWarCityData(int cityid);
void GetFamWarCityReward(int rewardID, List<Ref<GameClient::PlayerReward>>& rewards);
int GetMeritPoint();

// --- What one may do in a town.
List<int> GetFuncListByWarState(EActState state, const Ref<FamBigWarTownDetailData>& townDetailData);
List<int> GetFuncList(EActState state, ETownState townState, int memberRank, int townID);
bool CheckFuncByType(EFamilyBigWarTownFunctions funcType, EActState state, ETownState townState,
                     int memberRank);
bool CheckFuncBySpecCondition(EFamilyBigWarTownFunctions funcType, int townID, ETownState townState);
BtnInfo GetBtnInfoByFuncType(EFamilyBigWarTownFunctions funcType, int townID);
Text WhyNoFight(int townID);  // for one of the family's towns; "" when there will be one
EDecalreRet GetDeclareRet(const Ref<PFamWarDetailedInfo>& detailedInfo);
EDecalreRet GetDeclareRet(int townID);
List<Ref<TownDescInfo>> GenerateTownDescInfoList(const Ref<FamBigWarTownDetailData>& townData);

// --- Battles: a town fights one after another from the beginning of that stage.
bool CheckTownIsFighingByID(int townID);
bool CheckTownIsFighing(int townBattleCount);
int GetTotalBattleCount(const Battles& battles);
int GetCurrentFightingBatIdx(int totalBattleCount, bool& battleRunning);  // the total: all are over
int GetCurFightingGroup(int curBatIdx, const Battles& battles);
void GenerateCurFighingInfos(int curBatIdx, const Battles& battles, Battles& pastBattles);
std::int64_t GetDuringSeconds(std::int64_t beginTime);
std::int64_t GetRealOccupyTownTime(const Ref<PFamWarSettleInfo>& settleInfo);

// --- The player. The last two tell that a limit isn't met.
bool CheckFamilyIsMine(std::int64_t familyID);
bool CheckFamilyMemberReach(std::uint8_t needMemberLevel);
bool CheckFamilyLevelLimit(int famLevel);
bool CheckPlayerLevelLimit(int playerLevel);

// --- Texts and pictures.
Text GetTownStatusShowStr(ETownState state);  // none for a neutral town
Text GetWarStateDescByStateID(int stateID);
Text GetErrorDescByErrorCode(int errorCode);
Text GetTownQualityName(ETownQuality townQuality);
Text GetInspireDesc(const Ref<PFamWarInspireMsg>& inspireMsg);
Text GetNameWithServer(const Text& name, int serverID);
Text GetTownHeadBoxSprName(int quality);
Text GetPlayerHeadBoxSpriteName(bool isAttacker);
Color GetColorByTownQuality(int quality);
InspireItemInfo GetInspireItemUIData(int idx);
InspireItemInfo GetInspireAllSererItemUIData(int idx);
Ref<NormalPlayerHeadData> GetNormalPlayerHeadData(const Ref<FamBigWarPlayerSimpleData>& info);

}  // namespace FamilyBigWarDataHelper
