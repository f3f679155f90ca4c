#include "game/activities/hub/ActivityShowSysManager.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "engine/ui/TextureWidget.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/VNCommonFunc.h"

using namespace GameClient;

namespace {

const WelfareTab tab({ActivityType_ActivityShow}, &ActivityShowSysManager::getInstance);

}  // namespace

Ref<ActivityShowSysManager> ActivityShowSysManager::getInstance() {
  return TheOne<ActivityShowSysManager>();
}

bool ActivityShowSysManager::Opened(ActivityType type) {
  auto row = WelfareSysManager::getInstance()->GetActivityIndexDataByActivityType(type);
  return row && row->activity_show_ == 1;
}

void ActivityShowSysManager::Draw() {
  m_wasShown = true;
  VNCommonFunc::GetComponentByName<TextureWidget>(m_root, "Texture_Show")
      ->SetMainTexture(VornCore::GetIntance()->GetResourceMgr()->GetResourceByPath<Picture>(
          "ActivityShowSys/ActivityShow_1"));
}
