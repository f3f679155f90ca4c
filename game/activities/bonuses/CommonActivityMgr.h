// CommonActivityMgr: activities that only change how other features behave while they run: the mine, the
// farm, the god card of the day, the roulette. Each may bring a number or a text.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Map.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

struct CommonActivityInfo : Shared {
  bool act_actived = false;
  int paramInt1 = 0;    // the farm's bonus
  Text paramStr1 = "";  // the god cards, today's first
};

class CommonActivityMgr : public ServerListener, public Single<CommonActivityMgr> {
 public:
  CommonActivityMgr();
  void Init();  // asks the server, once

  bool CheckActivityOpen(GameClient::ActivityType type);
  int GetActivityValue(GameClient::ActivityType type);
  // Today's hero, and those of the days to come; false without the activity.
  bool GetDailyGodCardInfo(int& curDayCardId, List<int>& sevenDayCardIds);

 private:
  void handleCommonActivityInfo(std::int32_t type, bool isOn);
  void handleFarmAddon(std::int32_t bonus);
  void handleGodLotteryActivityInfo(std::int64_t begin, std::int64_t end, Text cards);
  Ref<CommonActivityInfo> Entry(int type);

  Map<int, Ref<CommonActivityInfo>> m_mutiActivityInfoDic = m_mutiActivityInfoDic.New();
  bool m_isInit = false;
};
