// The barbarian breakout as its screens show it, built anew from what the native library knows with each
// change, and what the player does there.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Enum.h"
#include "game/pve/breakout/PlotDataManager.h"
#include "game/pve/preparation/EnemySquadMemberData.h"

enum class BarbarianbreakoutBtnType {
  Back,
  Memberplan,
  Rank,
  Reward,
  Report,
  Preview,
  Refresh,
  left,
  Right,
  Rule
};
enum class CityClickType { city, box, plot };

struct BarbarianData : Shared {
  List<Ref<BarbarianCityData>> cityDataList = cityDataList.New();     // in the order in which they fall
  List<Ref<EnemySquadMemberData>> cardDataList = cardDataList.New();  // the team that fights
};

// A row with rewards: of a stage or of a deed.
struct RewardPreviewItemData : Shared {
  int id = 0, index = 0;
  int type = BreakoutResult::NotYet;
  Text desc = "";
  int now = 0, max = 0;
  List<Ref<GameClient::PlayerReward>> rewards;
};
using RewardRows = List<Ref<RewardPreviewItemData>>;

struct RewardPreviewData : Shared {  // of a city
  int cityID = 0;
  RewardRows items = RewardRows::New();
};

struct ReportItemCardInfoData {  // a side of a battle
  Ref<GameClient::SCardData> cardData;
  int cardLv = 0, cardStart = 0, cardQuality = 0;
  Text userName = "";
  int fight = 0;
};
struct ReportItemData : Shared {
  int index = 0;
  bool isWin = false;
  ReportItemCardInfoData myCardInfo, thereCardInfo;
  List<Ref<GameClient::PlayerReward>> rewards;
  Text Replaye = "";  // by which it can be shown again
};
struct ReportCityData : Shared {
  int cityID = 0, cityInfo = 0;
  List<Ref<ReportItemData>> datas = datas.New();
};

struct MemberPlanItemData : Shared {
  std::int64_t player_dbid = 0;
  Text userName = "";
  int vipLv = 0, Level = 0, iconId = 0, fight = 0;
  int cityCount = 0;
};

class IBarbarianbreakout {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;
  enum BoxKind { OfStage = 1, OfDeed = 2 };

  virtual ~IBarbarianbreakout() = default;
  virtual void CityClick(CityClickType type, int cityID) = 0;
  virtual void BtnListClick(BarbarianbreakoutBtnType btnType) = 0;
  virtual void DispatchCards(int cityID) = 0;
  virtual void GetBoxReward(int id, Rewards rewards, int type, int cityID) = 0;
  virtual void GetBoxRewardOneKey(int cityId, Rewards rewards) = 0;
  virtual void GetPloyReward(Rewards rewards, int cityID) = 0;
};
