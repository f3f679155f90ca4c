/*
 * Keeps one entry for each activity type the server has spoken of, and answers other features from
 * these entries. Three events fill them: one switches a type on or off, the others bring the
 * farm's bonus and the list of god cards. The reading methods make no entries, so an unknown type
 * counts as closed with the value 0.
 */
#include "game/activities/bonuses/CommonActivityMgr.h"

#include "abi/ActivityEnums.h"
#include "engine/base/Numbers.h"
#include "game/core/SystemMessage.h"
#include "game/core/VornCore.h"
#include "game/native/events/CompetitionEvents.h"

using namespace GameClient;

CommonActivityMgr::CommonActivityMgr() {
  On(ServerEvents::handleCommonActivityInfo, &CommonActivityMgr::handleCommonActivityInfo);
  On(ServerEvents::handleFarmAddon, &CommonActivityMgr::handleFarmAddon);
  On(ServerEvents::handleGodLotteryActivityInfo, &CommonActivityMgr::handleGodLotteryActivityInfo);
}

void CommonActivityMgr::Init() {
  // The flag is set in the same step that tests it, so later calls send nothing.
  if (!std::exchange(m_isInit, true)) VornCore::HandleGMCmd("getCommonActivityInfo");
}

Ref<CommonActivityInfo> CommonActivityMgr::Entry(int type) {
  // The entry is made on first use, switched off, so a bonus or cards that arrive before the
  // on/off event are kept.
  if (!m_mutiActivityInfoDic.Contains(type)) m_mutiActivityInfoDic.Set(type, New<CommonActivityInfo>());
  return m_mutiActivityInfoDic[type];
}
bool CommonActivityMgr::CheckActivityOpen(ActivityType type) {
  auto info = m_mutiActivityInfoDic.Find(type);
  return info && info->act_actived;
}
int CommonActivityMgr::GetActivityValue(ActivityType type) {
  auto info = m_mutiActivityInfoDic.Find(type);
  // The number is returned even while the activity is off; whether it runs must be asked with
  // CheckActivityOpen.
  return info ? info->paramInt1 : 0;
}

// Both results are reset first, so a false return leaves 0 and an empty list. From "5|7|9" today's
// card is 5, and 7 and 9 go into the list. A part that is no number is skipped but keeps its
// place: in "x|7" today's card stays 0 and 7 is still a later one.
bool CommonActivityMgr::GetDailyGodCardInfo(int& curDayCardId, List<int>& sevenDayCardIds) {
  curDayCardId = 0;
  sevenDayCardIds = List<int>::New();
  if (!CheckActivityOpen(ActivityType_GodLottery)) return false;
  auto cards = m_mutiActivityInfoDic[ActivityType_GodLottery]->paramStr1.SplitFilled("|");
  for (int i = 0; i < cards.Count(); ++i) {
    auto card = ParseInt32(cards[i]);
    if (!card) continue;
    i ? sevenDayCardIds.Add(*card) : void(curDayCardId = *card);
  }
  return true;
}

// The lobby shows bubbles over who is concerned.
void CommonActivityMgr::handleCommonActivityInfo(std::int32_t type, bool isOn) {
  Entry(type)->act_actived = isOn;
  if (type == ActivityType_Mine || type == ActivityType_Farm) SendSystemMessage("LobbyBubbleRefresh");
}
void CommonActivityMgr::handleFarmAddon(std::int32_t bonus) {
  Entry(ActivityType_Farm)->paramInt1 = bonus;
}
void CommonActivityMgr::handleGodLotteryActivityInfo(std::int64_t, std::int64_t, Text cards) {
  Entry(ActivityType_GodLottery)->paramStr1 = cards;
}
