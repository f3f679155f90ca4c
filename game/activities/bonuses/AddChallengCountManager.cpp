/*
 * Shows a welfare page whose times come from a record in the data manager. The constructor asks
 * the server for that record, and both HaveReward and Enter copy it into the page again before
 * they use it. Enter also sets the seen mark that makes HaveReward false. The page's button looks
 * in the same record for a kind of stage that is open and goes to where it is fought.
 */
#include "game/activities/bonuses/AddChallengCountManager.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "game/activities/hub/GoFromWelfare.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/model/Player.h"

using namespace GameClient;

namespace {

const WelfareTab challengesTab({ActivityType_AddTimes}, &AddChallengCountManager::GetInstance,
                               WelfareTab::HubOnly);

constexpr const char* challengesSeen = "AddChallengeCount";

// Where stages of a type are fought.
ELimitSystemType LimitTypeOf(int sceneType) {
  switch (sceneType) {
    case ESceneType_Hard:
      return ELimitSystemType_FieldHard;
    case ESceneType_Stone:
      return ELimitSystemType_RuneActivity;
    case ESceneType_GeneralStore:
      return ELimitSystemType_EquipActivity;
    case ESceneType_SkillActivity:
      return ELimitSystemType_SkillActivity;
    case ESceneType_GeneralStory:
      return ELimitSystemType_GeneralStory;
    case ESceneType_Expedition:
      return ELimitSystemType_Expedition;
    // None is not a place: the button takes it as nowhere to go and closes the welfare screen.
    default:
      return ELimitSystemType_None;
  }
}

Ref<AddTimesData> Data() {
  return VornCore::GetInstance()->GetDataMgr()->GetAddTimesData();
}

}  // namespace

AddChallengCountManager::AddChallengCountManager()
    : NoticePage(3583, "AddChallengeCountSys/AddChallengeCount") {
  VornCore::HandleGMCmd("handleAddTimesData");
}

bool AddChallengCountManager::Opened(ActivityType) {
  return GetAddTimesActivityState();
}
bool AddChallengCountManager::HaveReward(ActivityType) {
  TakeRecord();
  return IsOpen() && !WasSeen(challengesSeen);
}

// The record comes without an event.
void AddChallengCountManager::TakeRecord() {
  auto data = Data();
  // The time left is worked out from the clock at each call: an end at 1000 and a clock at 940
  // leave 60 seconds. After the end it is negative.
  TakeTimes(data->open_flag, data->begin_time, data->end_time,
            data->end_time - static_cast<std::int64_t>(getDateSec()));
}
void AddChallengCountManager::Enter(ActivityType type) {
  TakeRecord();
  NoticePage::Enter(type);
  SetSeen(challengesSeen);
}

void AddChallengCountManager::OnClickGoBtn() {
  auto place = ELimitSystemType_None;
  // The first kind with flag 1 decides, even if LimitTypeOf has no place for it. With flags 0, 1,
  // 1 the second is taken and the third is not looked at.
  for (auto [type, stages] : Data()->field_types) {
    if (stages.open_flag_ != 1) continue;
    place = LimitTypeOf(stages.field_type_);
    break;
  }
  place == ELimitSystemType_None ? WelfareSysManager::GetInstance()->hide() : GoFromWelfare({place});
}
