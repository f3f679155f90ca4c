// The tutorial: leads a new player from button to button.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "game/core/ESubSys.h"

class BoxCollider2D;
struct GuideBtnInfoData;

struct GuideStep : Shared {
  int Index = 0;
  List<int> GuideIdList = List<int>::New();
  int SpecialId = 0;  // what the step points at in lists that change, such as a quest
};

ENUM(EGuideState, std::int32_t, StartGuide = 0, FinishGuide = 1, UIGuide = 2, UIDialogGuide = 3)

// The payload of a GuideEvent.
struct GuideEventData : Shared {
  ESubSys SysType = ESubSys::NONESYS;
  EGuideState Type = EGuideState::StartGuide;
};

// Whether a lesson keeps the player in a battle, or from going to the lobby after it.
ENUM(GuideInFieldState, std::int32_t, None = 0, Forbiden = 1, ForbidenToLobby = 2)

namespace GuideSys {

inline GuideInFieldState FieldGuideType = GuideInFieldState::None;
inline void SetAutoGuideId(int /*guideId*/) {
  NotBuilt("GuideSys::SetAutoGuideId");
}

// Goes on with a system's lesson when that is entered; special steps go to its owner.
inline void CheckGuide(ESubSys, Callback<Ref<GuideStep>>, bool /*waitingAnsyc*/) {
  NotBuilt("GuideSys::CheckGuide");
}
// Forgets the lesson of the player who leaves.
inline void ReLogInit() {
  NotBuilt("GuideSys::ReLogInit");
}
inline void HideGuideTool(bool /*isGray*/) {
  NotBuilt("GuideSys::HideGuideTool");
}
inline void ShowGuideDialog(Ref<BoxCollider2D>, int /*index*/) {
  NotBuilt("GuideSys::ShowGuideDialog");
}
inline void ShowGuideDialog(Ref<BoxCollider2D>, Ref<GuideBtnInfoData>) {
  NotBuilt("GuideSys::ShowGuideDialog");
}
inline void HideGuideDialog() {
  NotBuilt("GuideSys::HideGuideDialog");
}
inline void ShowGuideCenterCollider(bool /*show*/) {
  NotBuilt("GuideSys::ShowGuideCenterCollider");
}
inline void ShowGuideSkip(bool /*show*/) {
  NotBuilt("GuideSys::ShowGuideSkip");
}
inline void WrongGuide() {
  NotBuilt("GuideSys::WrongGuide");
}
inline Text GetGuideObjPath(int /*guideId*/) {
  return NotBuilt("GuideBtnDataMap::m_guideBtnInfos");
}
// Goes on with a lesson that waits until a screen is there.
inline void AnsycFinish() {
  NotBuilt("GuideSys::AnsycFinish");
}
inline void ReCheckGuide() {
  NotBuilt("GuideSys::ReCheckGuide");
}
inline void ExcuteNextGuide() {
  NotBuilt("GuideSys::ExcuteNextGuide");
}

}  // namespace GuideSys
