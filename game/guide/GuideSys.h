// GuideSys: the lessons. They lead a new player from button to button, and later into each new system: a
// chain of steps (GuideConfigData) that point at something, let somebody speak, or wait. It only acts when
// features call it:
//
//   GuideSys::CheckGuide(ESubSys::Rune, {this, &FuWenSys::OnSpecialGuide}, false);   its screen is there
//   GuideSys::ExcuteNextGuide();                       the player has done what the lesson asked for
//   GuideSys::WrongGuide();                            there is nothing to point at: the lesson ends
//   GuideSys::Refuse();                                it can't be done now: nothing is praised
//
// All of it is harmless without a lesson. A step that points into a list whose rows change goes to the
// feature's own handler, which finds the button and answers with ShowGuideDialog(button, step->Index).
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "game/core/ESubSys.h"
#include "game/guide/GuideConfigData.h"

class BoxCollider;
class BoxCollider2D;
class Camera;
struct GuideBtnInfoData;

ENUM(EGuideState, std::int32_t, StartGuide = 0, FinishGuide = 1, UIGuide = 2, UIDialogGuide = 3)

// The payload of a GuideEvent.
struct GuideEventData : Shared {
  ESubSys SysType = ESubSys::NONESYS;
  EGuideState Type = EGuideState::StartGuide;
};

// Whether a lesson keeps the player in a battle, or sends him to the lobby after it.
ENUM(GuideInFieldState, std::int32_t, None = 0, Forbiden = 1, ForbidenToLobby = 2)

namespace GuideSys {

using SpecialCall = Callback<Ref<GuideStep>>;

inline GuideInFieldState FieldGuideType = GuideInFieldState::None;

// --- For each system.
// It has been entered, and its screen is there; one that still fills says so, and calls AnsycFinish later.
void CheckGuide(ESubSys sysType, SpecialCall specialGuideCall, bool waitingAnsyc);
void AnsycFinish();
void ExcuteNextGuide();
void WrongGuide();
void Refuse();  // ends the lesson; one that began by itself comes again after the next login
// The button was pressed, and what follows takes a while.
void HideGuideTool(bool isGray);

// --- The answer to a special step, whose button is that of the row GuideObjPath in the list.
void ShowGuideDialog(Ref<BoxCollider2D> btn, int guideId);
int CurGuideIndex();                        // of the step's ids, the one that is due
Text GetGuideObjPath(Ref<GuideStep> step);  // the name of its button within a row of the list
Text GetGuideObjPath(Text guideBtnId);
Ref<GuideBtnInfoData> GetGuideBtnInfo(Text guideBtnId);

// --- Pointing without a lesson, as battles do.
void ShowGuideDialog(Ref<BoxCollider2D> btn, Ref<GuideBtnInfoData> btnInfo);
void ShowGuideDialog(Ref<BoxCollider> btn, Ref<Camera> camera, Ref<GuideBtnInfoData> btnInfo);
void HideGuideDialog();
void ShowGuideCenterCollider(bool show);  // keeps all touches away

// --- Lessons that begin by themselves, with the next CheckGuide or at once.
void SetAutoGuideId(int guideId);
void ReCheckGuide();

void SetSkip(bool skip, int wrongIndex = -1);  // until the next login
void ReLogInit();                              // forgets the lesson of the player who leaves

}  // namespace GuideSys
