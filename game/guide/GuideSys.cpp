/*
 * Leads the player through lessons, step by step. A system calls CheckGuide, which clears away
 * what the former one left, chooses the step and lets Begin prepare it. ExcuteGuide then acts on
 * the step's next id, and when that is done ExcuteNextGuide goes on to the next id or the next
 * step. WrongGuide gives a lesson up. All of them share the one Lesson behind Now(), while
 * AutoGuides::next holds the lesson that is to begin by itself and Save sends off the player's
 * lasting place.
 */
#include "game/guide/GuideSys.h"

#include <limits>

#include "abi/ActivityEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "engine/stage/BoxCollider.h"
#include "engine/stage/Camera.h"
#include "engine/ui/BoxCollider2D.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/AccountResets.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/GameEventMgr.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/guide/AutoGuides.h"
#include "game/guide/DialogMgr.h"
#include "game/guide/DialogUIMgr.h"
#include "game/guide/GuideBtnDataMap.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/guide/VornGuideDialog.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/login/ZGPlatform.h"
#include "game/native/config/ClientData.h"
#include "game/native/model/CardBag.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace GuideSys {

namespace {

// EndLesson also passes this on as the place when there is no step, and a place below 0 counts as
// over.
constexpr int none = -1;

// ExcuteGuide refuses to run just in the last of these. The two waiting stages end with
// AnsycFinish or with the next CheckGuide.
enum class Stage {
  AfterLogin,    // the first lobby reads where the player has got to
  Ready,         // a step is shown, or none is due
  AwaitsScreen,  // that still fills
  AwaitsNews,    // until a new system has been announced
  OffUntilNextLogin
};

// The lesson that is given now. A step's ids are done one after the other.
struct Lesson : Shared, IDialogCallBack {
  Stage m_stage = Stage::AfterLogin;
  // m_curStep may be empty between two steps; the way on is then found through NextIndex of
  // m_preFinishStep, the one done last.
  Ref<GuideStep> m_curStep, m_preFinishStep;
  // Index of the next id to take, not of the one being shown. With 2 ids the step is done when
  // this reaches 2.
  int m_stepIndex = 0;
  int m_automatic = none;       // the first step of the lesson that began by itself
  Ref<GuideStep> m_catcheStep;  // set aside while those of m_backStepList are run
  List<int> m_backStepList = List<int>::New();
  ESubSys m_curSysType = ESubSys::NONESYS;
  SpecialCall m_specialGuideCall;

  Timer m_timerIndex;
  // How many calls of ExcuteGuide are under way that found their step already over.
  int m_nested = 0;

  Ref<VornGuideDialog> m_guideUI;
  Ref<DialogUIMgr> m_dialogUI;
  Ref<DialogMgr> m_dialogMgr;
  Ref<Component> m_forbidenBehaviour;  // switched off by the current button

  void OnDialogFinish() override {
    // The old dialogue is ended first, because the next step may start another one with the same
    // manager.
    m_dialogMgr->FinishDialog();
    ExcuteNextGuide();
  }
};

Lesson& Now() {
  // Made at the first call and never freed, so timers and callbacks can refer to the lesson until
  // the program ends.
  static auto* lesson = new Ref<Lesson>(New<Lesson>());
  return **lesson;
}

const AtReLogin forgetGuide([] {  // its windows end with that account's login
  // Once these are empty, Overlay and PlayDialog make new ones when they are next needed.
  Now().m_guideUI = nullptr;
  Now().m_dialogUI = nullptr;
  Now().m_dialogMgr = nullptr;
});

// Can be null without the table. CheckGuide leaves early in that case, so what it calls doesn't
// test again.
Ref<GuideConfigData> Steps() {
  return VNLocalDataManager::GetLocalDataMap<GuideConfigData>();
}

// One that is cut off before, as by the end of the program, is given again.
void EndAutomatic() {
  // Emptied while it is read, so a second call marks nothing.
  int lesson = std::exchange(Now().m_automatic, none);
  if (lesson != none) AutoGuides::MarkHappened(lesson);
}

// Lessons of new systems may still come.
void EndLesson() {
  auto& now = Now();
  EndAutomatic();
  // Has to be read before SetSkip, which empties m_curStep.
  int index = now.m_curStep ? now.m_curStep->Index : none;
  now.m_catcheStep = nullptr;
  FieldGuideType = GuideInFieldState::None;  // the battle that it was about may be left
  SetSkip(true, index);
  // SetSkip has just switched the lessons off until the next login; this takes it back.
  now.m_stage = Stage::Ready;
}

VornGuideDialog& Overlay() {
  auto& overlay = Now().m_guideUI;
  if (!overlay) overlay = New<VornGuideDialog>(Callback<>(&EndLesson));
  return *overlay;
}

void Hide() {
  if (Now().m_guideUI) Now().m_guideUI->HideGuideDialog();
}

void Tell(EGuideState state) {
  auto data = New<GuideEventData>();
  data->SysType = Now().m_curSysType;
  data->Type = state;
  auto event = New<GameEvent>(EventMainType::GuideEvent, data);
  auto bus = VornCore::GetInstance()->GetEventMgr();
  // Without a handler nothing is sent.
  if (bus->IsHasHandler(event)) bus->SendEvent(event);
}

// An index below 0 says that the lessons are over; Resume and CheckGuide read it that way.
void Save(int index) {
  VornCore::HandleGMCmd(Str("updatePlayerGuideIndex ", index));
}

// Only a step that was done to its end: else the next one would praise too much after another login.
void SaveCurGuideIndex(bool passSysType) {
  auto step = Now().m_curStep;
  if (!step || !step->Record || Now().m_stepIndex < step->GuideIdList.Count()) return;
  // A step of another system isn't saved unless passSysType waives that test.
  if (passSysType || step->IsOf(Now().m_curSysType)) Save(step->Index);
}

void CancelTimer() {
  Now().m_timerIndex.Stop();
}

void ForbidenFinish() {
  // Undoes SwitchOffAbove. The reference is emptied at the same time, so calling this with nothing
  // switched off does no more.
  if (auto behaviour = std::exchange(Now().m_forbidenBehaviour, nullptr)) behaviour->SetEnabled(true);
}

// A lesson of the town whose system has opened meanwhile.
bool CheckSpecialGuide(ESubSys sysType) {
  auto taken = sysType == ESubSys::LOBBY ? AutoGuides::TakeOpened() : nullptr;
  if (!taken) return false;
  AutoGuides::next = taken->GuideId;
  auto closed = [](bool) { AnsycFinish(); };
  // While the news is up, Begin prepares the step but doesn't run it; closing the news calls
  // AnsycFinish, which does. The result is true with or without news, since a lesson is due either
  // way.
  if (AutoGuides::Announce(*taken, {&Now(), closed})) Now().m_stage = Stage::AwaitsNews;
  return true;
}

// --- One step after the other.

void ExcuteGuide();

// Null means that nothing goes on here: no step was done before, the lesson is over, the index is
// unknown, or the step belongs to another system.
Ref<GuideStep> GetNextGuideStep() {
  auto done = Now().m_preFinishStep;
  if (!done) return nullptr;
  if (done->NextIndex < 0) {
    EndAutomatic();
    Tell(EGuideState::FinishGuide);
    Save(done->NextIndex);
    return nullptr;
  }
  auto next = Steps()->GetGuideStep(done->NextIndex);
  // A step that can be passed is given out even in the wrong system, because ChooseStep then
  // counts it as done and the way leads on behind it.
  return next && (next->IsOf(Now().m_curSysType) || next->CanPass()) ? next : nullptr;
}

void TrackEnd(int index) {
  constexpr int familyEnds = 12002, firstLessonsEnd = 1035;
  auto player = game_client_->player_;
  if (!player || (index != familyEnds && index != firstLessonsEnd)) return;
  Map<Text, Text> details = {{"playerID", Str(player->playerID_)}};
  if (index == firstLessonsEnd) details.Add("roleName", player->playerName_);
  Xsdk::ZGPlatform::TrackCustomEvent(index == familyEnds ? "createFamilyGuide" : "finishGuide", details);
}

// The player has left the way. What waits for something that can't come any more is given up.
void ErrorGuideSkip(ESubSys curSysType) {
  auto& now = Now();
  auto next = now.m_preFinishStep && now.m_preFinishStep->NextIndex > 0
                  ? Steps()->GetGuideStep(now.m_preFinishStep->NextIndex)
                  : nullptr;
  if (next && next->SysType != curSysType && next->GuideIdList.Count() > 0) {
    auto button = GetGuideBtnInfo(next->GuideIdList[0]);
    if (button && button->ShowType == GuideToolsShowType::ShowCenterCollider) {
      // WrongGuide works on m_curStep and does nothing without one, so the step that can't come
      // any more is made current first.
      now.m_curStep = next;
      WrongGuide();
    }
  }
  Hide();
}

// --- Buttons.

Ref<BoxCollider2D> GetTarget(const Ref<GuideBtnInfoData>& button) {
  // An object counts when it is active and its collider enabled. Anything less gives null, and
  // PointAt tries again.
  auto object = World::FindActive(button->GuideObjPath);
  if (object && !button->FindChildName.IsEmpty()) {
    object = object->Find(button->FindChildName);
    if (object && !object->IsActive()) object = nullptr;
  }
  auto collider = object ? object->FindComponent<BoxCollider2D>(object->Name()) : nullptr;
  if (collider && collider->IsEnabled()) return collider;
  ShowGuideCenterCollider(false);
  return nullptr;
}

void SwitchOffAbove(const Ref<GameObject>& target, const Text& className) {
  auto wanted = className.IsEmpty() ? nullptr : ComponentClass::ByName(className.View());
  if (!wanted) return;
  // Remembered so that ForbidenFinish can switch it on again. An empty or unknown class name has
  // already left above.
  Now().m_forbidenBehaviour = target->InParents(*wanted);
  if (Now().m_forbidenBehaviour) Now().m_forbidenBehaviour->SetEnabled(false);
}

template <class Call>
void Later(float seconds, Call call) {
  // One timer serves every wait, so a new wait replaces the one before.
  CancelTimer();
  Now().m_timerIndex = TimerHelper::SetTimer({&Now(), call}, seconds);
}

// The screen may still be on its way.
constexpr int patience = 10;
// A target that was handed in is used at once. Otherwise the button is looked for right away and
// then up to 10 more times, 0.5 seconds apart; after 5 seconds without it ShowGuideDialog gets
// null and gives the lesson up.
void PointAt(Ref<BoxCollider2D> target, Ref<GuideBtnInfoData> button, int triesLeft) {
  constexpr float pause = 0.5f;
  auto found = target ? target : GetTarget(button);
  if (found || triesLeft == 0) return ShowGuideDialog(found, button);
  Later(pause, [=] { PointAt(nullptr, button, triesLeft - 1); });
}

void ExcuteGuideBtn(const Text& guideBtnId, Ref<BoxCollider2D> target) {
  constexpr float noDelay = 0.05f;
  Overlay().KeepAllAway();
  auto button = GetGuideBtnInfo(guideBtnId);
  if (!button) return;
  // A delay of up to 0.05 seconds counts as none.
  if (button->DelayTime > noDelay) {
    Overlay().HideAllGuideTool();
    Later(button->DelayTime, [=] { PointAt(target, button, patience); });
  } else if (button->ShowType != GuideToolsShowType::ShowCenterCollider) {
    // With ShowCenterCollider and no delay nothing is looked for, and the step rests until
    // ExcuteNextGuide or CheckGuide is called.
    PointAt(target, button, patience);
  }
}

// --- What each kind of step does.

Text TakeId() {
  // The index moves on before the id is acted on, so whatever finishes the id just has to call
  // ExcuteNextGuide. Callers must have tested that an id is left.
  return Now().m_curStep->GuideIdList[Now().m_stepIndex++];
}

void PlayDialog(const Text& dialogId) {
  auto& now = Now();
  // Manager and window are made together, since each needs the other: the window reports the end
  // of a dialogue to the manager, and the manager gets the lesson as its callback.
  if (!now.m_dialogMgr) {
    now.m_dialogMgr = New<DialogMgr>();
    now.m_dialogUI = New<DialogUIMgr>(VornCore::GetInstance()->GetUICameraGO(),
                                      Callback<>(now.m_dialogMgr, &DialogMgr::OnCurDialogFinished));
    now.m_dialogMgr->SetDialogUI(now.m_dialogUI, Ref<IDialogCallBack>(&now));
  }
  now.m_dialogMgr->SetDialog(dialogId);
}

void ShowHero() {
  // The id itself isn't used, as the hero comes from SpecialId. It still has to be taken, or
  // ExcuteNextGuide would find it left over and show the hero again.
  TakeId();
  auto card = VornCore::GetInstance()->card_bag_->getGameCard(Now().m_curStep->SpecialId);
  auto hidden = [] {
    DestinyActiveShowMgr::GetInstance()->ClearData();
    ExcuteNextGuide();
  };
  CardShowDialog::GetInstance()->Show(card, {&Now(), hidden}, 0, true);
}

void SendToCampaign() {
  constexpr int toCampaign = 1545;
  TakeId();
  // Whoever is there already needs no window, and the step is over at once.
  if (Now().m_curSysType == ESubSys::FightFieldMapSys) return ExcuteNextGuide();
  auto go = [] {
    GoTo(ELimitSystemType_FieldNormal);
    ExcuteNextGuide();
  };
  Overlay().ShowTextDialog(Lang(toCampaign), {&Now(), go});
}

void SendToLobby() {
  constexpr int toLobby = 1546;
  TakeId();
  if (Now().m_curSysType == ESubSys::LOBBY || Now().m_curSysType == ESubSys::FIELD) return ExcuteNextGuide();
  auto go = [] {
    PublicDialogSys::GetInstance()->HideAllSysTypeDialog();
    // ExcuteNextGuide isn't called here. The id is already taken, so CheckGuide for the lobby
    // finds the step done, saves it if it is to be recorded, and goes on from there.
    PubMethod::ChangeSys(New<ChangeSysPara>(ESubSys::LOBBY));
  };
  Overlay().ShowTextDialog(Lang(toLobby), {&Now(), go});
}

// The system finds the button, and answers.
void AskSystem() {
  auto ask = Now().m_specialGuideCall;
  // Without a call nobody could answer, and the lesson would hang; it is given up instead.
  ask ? ask(Now().m_curStep) : WrongGuide();
}

void Act(EGuideType type) {
  switch (type) {
    case EGuideType::Dialog:
      Hide();
      return PlayDialog(TakeId());
    case EGuideType::BtnGuide:
      Tell(EGuideState::UIGuide);
      return ExcuteGuideBtn(TakeId(), nullptr);
    case EGuideType::DialogAndBtnGuide: {
      Tell(EGuideState::UIDialogGuide);
      // One id names both the button and the dialogue, so it is taken once and used twice.
      Text id = TakeId();
      ExcuteGuideBtn(id, nullptr);
      return PlayDialog(id);
    }
    case EGuideType::FieldOutForbidden:
    case EGuideType::FieldOverBackLobby:
      // No id has been taken, so FinishStep later moves on from this step without saving it.
      return;  // until the next system
    case EGuideType::UIRelated:
      Tell(EGuideState::UIGuide);
      Overlay().KeepAllAway();
      // The id is left in place: the system answers through ShowGuideDialog with the step's index,
      // and that takes it.
      return AskSystem();
    case EGuideType::ShowHeroDialog:
      return ShowHero();
    case EGuideType::EnterFieldDialog:
      return SendToCampaign();
    case EGuideType::EnterLobbyDialog:
      return SendToLobby();
    case EGuideType::Field3DUIGuide:
      Tell(EGuideState::UIGuide);
      ExcuteGuideBtn(TakeId(), nullptr);
      return AskSystem();
  }
}

// Steps that come first when the player is back in the lobby, and then the one that they interrupted.
void ChooseStep() {
  auto& now = Now();
  if (now.m_curStep && !now.m_curStep->IsOf(now.m_curSysType) && now.m_curStep->CanPass()) {
    // Puts the place behind any last id, so that ExcuteGuide sees a step of another system as done
    // and goes on.
    now.m_stepIndex = std::numeric_limits<int>::max();
  } else if (now.m_backStepList.Count() > 0) {
    // Set aside once, before the first step of the list; a later one would overwrite it. With the
    // list 5, 6 on step 9, one call after another chooses 5, 6 and then 9.
    if (!now.m_catcheStep) now.m_catcheStep = now.m_curStep;
    now.m_curStep = Steps()->GetGuideStep(now.m_backStepList[0]);
    now.m_backStepList.RemoveAt(0);
  } else if (now.m_catcheStep) {
    now.m_curStep = std::exchange(now.m_catcheStep, nullptr);
  }
}

void ExcuteGuide() {
  auto& now = Now();
  if (now.m_stage == Stage::OffUntilNextLogin) return;
  ChooseStep();
  auto step = now.m_curStep;
  if (step && now.m_stepIndex < step->GuideIdList.Count()) {
    VornCore::HandleGMCmd(Str("setGuideIndex ", step->Index));
    return Act(step->GuideType);
  }
  // Steps that are over at once might follow each other in a ring.
  if (now.m_nested > Steps()->m_guideConfigMap.Count()) return WrongGuide();
  // ExcuteNextGuide may come back here for the following step, and the count falls again as those
  // calls return. With 40 steps in the table, a depth of 41 gives the lesson up.
  ++now.m_nested;
  ExcuteNextGuide();
  --now.m_nested;
}

// --- Which step a system begins with.

bool GoesBack(const Ref<GuideStep>& step) {
  return step && step->ParaType == GuideParaType::LobbyEnterBack;
}

// The town asks again when it has presented what is new.
bool IsTownPresenting() {
  return Now().m_curSysType == ESubSys::LOBBY && NewSysOpenDialog::HasNews();
}

// By the player's place in the lessons. False when they are over.
bool Resume() {
  auto& now = Now();
  auto steps = Steps();
  int place = getPlayerGuideIndex();
  // Both values are read as a new player, who begins with the first step of the table.
  if (place == 0 || place == 1) {
    now.m_preFinishStep = nullptr;
    now.m_curStep = steps->GetGuideStep(steps->m_firstKey);
    return true;
  }
  // The saved place is the step done last, so the one behind it is due. A place below 0, or one
  // that the table doesn't know, ends in false.
  auto done = place > 0 ? steps->GetGuideStep(place) : nullptr;
  if (!done) return false;
  now.m_preFinishStep = done;
  // No step is chosen, yet this is true: CheckGuide then looks for a lesson that begins by itself.
  if (done->NextIndex < 0) return true;
  now.m_curStep = steps->GetGuideStep(done->NextIndex);
  auto isElsewhere = [](const Ref<GuideStep>& step) { return step && !step->IsOf(ESubSys::LOBBY); };
  // If the due step can be passed, and the one behind it is also elsewhere but has steps for the
  // way back, the player starts with that later one. Its list then begins in the lobby.
  if (isElsewhere(now.m_curStep) && now.m_curStep->CanPass() && now.m_curStep->NextIndex >= 0) {
    auto later = steps->GetGuideStep(now.m_curStep->NextIndex);
    if (isElsewhere(later) && GoesBack(later)) now.m_curStep = later;
  }
  if (GoesBack(now.m_curStep)) now.m_backStepList = GuideConfigData::GetIntList(now.m_curStep->Para);
  return true;
}

void FinishStep() {
  auto& now = Now();
  if (now.m_curStep) {
    // CheckGuide has already put the new system into m_curSysType, so the step's own system must
    // not be compared here. A step left halfway isn't saved, but the way still goes on behind it.
    SaveCurGuideIndex(true);
    now.m_preFinishStep = now.m_curStep;
  }
  now.m_curStep = GetNextGuideStep();
}

bool BeginAutomatic(ESubSys sysType) {
  auto& now = Now();
  CheckSpecialGuide(sysType);
  if (AutoGuides::IsWaiting()) {
    // AutoGuides::next stays as it is, so the lesson can begin when the town asks again.
    if (IsTownPresenting()) return false;
    now.m_curStep = Steps()->GetGuideStep(AutoGuides::next);
    if (now.m_curStep) {
      // Here the place is saved as the step begins, not at its end.
      if (now.m_curStep->Record) Save(now.m_curStep->Index);
      return true;
    }
    // An id without a step is dropped, or it would be tried again at every call.
    AutoGuides::next = AutoGuides::none;
  }
  ErrorGuideSkip(sysType);
  return false;
}

void Begin(bool waitingAnsyc) {
  auto& now = Now();
  // CheckGuide has reset this to None, so a restriction lasts no longer than the system that it
  // was set for, unless the next step renews it.
  if (now.m_curStep->GuideType == EGuideType::FieldOutForbidden) FieldGuideType = GuideInFieldState::Forbiden;
  if (now.m_curStep->GuideType == EGuideType::FieldOverBackLobby) {
    FieldGuideType = GuideInFieldState::ForbidenToLobby;
  }
  now.m_stepIndex = 0;
  // Not before: whoever ends the game until then has it after the next login.
  if (now.m_curStep->Index == AutoGuides::next) AutoGuides::begun.Add(now.m_automatic = AutoGuides::next);
  // With this value CheckGuide doesn't take the lessons as over, even if the saved place is below
  // 0, so the further steps of this lesson can still follow.
  if (AutoGuides::IsWaiting()) AutoGuides::next = AutoGuides::started;
  Tell(EGuideState::StartGuide);
  if (waitingAnsyc) {
    // The step is prepared but not run; AnsycFinish does that when the system reports that its
    // screen is filled.
    now.m_stage = Stage::AwaitsScreen;
    Overlay().KeepAllAway();
  } else if (now.m_stage != Stage::AwaitsNews) {
    ExcuteGuide();
  }
}

}  // namespace

// --- For each system.

void CheckGuide(ESubSys sysType, SpecialCall specialGuideCall, bool waitingAnsyc) {
  auto& now = Now();
  // A newly opened system ends whatever the former one was waiting for.
  if (now.m_stage == Stage::AwaitsNews || now.m_stage == Stage::AwaitsScreen) now.m_stage = Stage::Ready;
  if (!Steps() || !VNLocalDataManager::GetLocalDataMap<GuideBtnDataMap>()) return;
  now.m_specialGuideCall = specialGuideCall;
  // Set before a step is chosen, because IsOf tests and events all read it.
  now.m_curSysType = sysType;
  FieldGuideType = GuideInFieldState::None;
  ForbidenFinish();
  HideGuideDialog();
  if (now.m_stage == Stage::OffUntilNextLogin) {
    auto unseen = sysType == ESubSys::LOBBY ? AutoGuides::TakeOpened() : nullptr;
    // While lessons are off, a newly opened system counts as taught, so its lesson doesn't come up
    // after the next login.
    if (unseen) AutoGuides::MarkHappened(unseen->GuideId);
    return;
  }
  // A place below 0 isn't enough: a lesson that waits to begin by itself, or has begun, holds next
  // at started or above.
  bool isOver = getPlayerGuideIndex() < 0 && AutoGuides::next < AutoGuides::started;
  if (isOver) {
    now.m_stage = Stage::Ready;
    if (!CheckSpecialGuide(sysType)) return;
  }
  if (now.m_dialogMgr) now.m_dialogMgr->FinishDialog();
  if (sysType == ESubSys::LOBBY && now.m_stage == Stage::AfterLogin) {
    now.m_stage = Stage::Ready;
    // With nothing to resume, a newly opened system is the one thing that can still bring a
    // lesson.
    if (!Resume() && !CheckSpecialGuide(sysType)) return;
  } else {
    FinishStep();
  }
  if (!now.m_curStep && !BeginAutomatic(sysType)) return;
  // A step of another system can't be shown here. It is let through when steps for the way back
  // come first, or when ChooseStep will pass over it.
  if (!now.m_curStep->IsOf(sysType) && now.m_backStepList.Count() == 0 && !now.m_curStep->CanPass()) {
    now.m_curStep = nullptr;
    return ErrorGuideSkip(sysType);
  }
  Begin(waitingAnsyc);
}

void AnsycFinish() {
  auto& now = Now();
  // A late or repeated answer finds another stage and doesn't run the step a second time.
  if (now.m_stage != Stage::AwaitsNews && now.m_stage != Stage::AwaitsScreen) return;
  now.m_stage = Stage::Ready;
  ExcuteGuide();
}

void ExcuteNextGuide() {
  auto& now = Now();
  // Timer, switched-off component and marker belong to the id that is done; they go before the
  // next one sets its own.
  CancelTimer();
  ForbidenFinish();
  HideGuideTool(true);
  if (auto step = now.m_curStep) {
    // The player is no longer in the step's system. m_curStep is kept, and the next CheckGuide
    // moves on from it.
    if (!step->IsOf(now.m_curSysType) && !step->CanPass()) {
      Hide();
      return Tell(EGuideState::FinishGuide);
    }
    SaveCurGuideIndex(false);
    if (now.m_stepIndex < step->GuideIdList.Count()) return ExcuteGuide();
    now.m_preFinishStep = step;
    // Stays empty if the next step belongs to another system; CheckGuide finds that one later
    // through m_preFinishStep.
    now.m_curStep = nullptr;
    // The place below 0 isn't saved here: GetNextGuideStep does that when the next CheckGuide
    // reaches it.
    if (step->NextIndex < 0) {
      EndAutomatic();
      TrackEnd(step->Index);
      Tell(EGuideState::FinishGuide);
    } else if (auto next = GetNextGuideStep()) {
      now.m_curStep = next;
      now.m_stepIndex = 0;
      return ExcuteGuide();
    }
  }
  Hide();
}

void WrongGuide() {
  auto step = Now().m_curStep;
  // EndLesson empties m_curStep, so a second call ends here.
  if (!step || step->Index < 1) return;
  EndLesson();
  Tell(EGuideState::FinishGuide);
}

void Refuse() {
  auto step = Now().m_curStep;
  if (!step || !step->IsOf(Now().m_curSysType)) return;
  // Forgotten first, so that EndAutomatic doesn't mark the lesson as taught and it can be given
  // again.
  Now().m_automatic = none;
  WrongGuide();
}

void HideGuideTool(bool) {
  if (Now().m_guideUI) Now().m_guideUI->HideAllGuideTool();
  SaveCurGuideIndex(false);
}

// --- Pointing.

void ShowGuideDialog(Ref<BoxCollider2D> btn, int guideId) {
  auto& now = Now();
  // The answer of a system: it must name the current step, and an id must be left. Any other
  // answer, or a null button, gives the lesson up.
  bool isAsked = btn && now.m_curStep && now.m_curStep->Index == guideId &&
                 now.m_stepIndex < now.m_curStep->GuideIdList.Count();
  isAsked ? ExcuteGuideBtn(TakeId(), btn) : WrongGuide();
}

int CurGuideIndex() {
  // The place among the ids of the step, not the index of a step.
  return Now().m_stepIndex;
}

Ref<GuideBtnInfoData> GetGuideBtnInfo(Text guideBtnId) {
  return GuideBtnDataMap::Find(guideBtnId);
}

Text GetGuideObjPath(Ref<GuideStep> step) {
  int index = CurGuideIndex();
  // Path for the id that is taken next; empty when none is left.
  return index < step->GuideIdList.Count() ? GetGuideObjPath(step->GuideIdList[index]) : Text("");
}

Text GetGuideObjPath(Text guideBtnId) {
  auto button = GetGuideBtnInfo(guideBtnId);
  return button ? button->GuideObjPath : "";
}

void ShowGuideDialog(Ref<BoxCollider2D> btn, Ref<GuideBtnInfoData> btnInfo) {
  if (!btn || !btnInfo) return WrongGuide();
  Overlay().ShowGuideDialog(btn, btnInfo);
  SwitchOffAbove(btn->Owner(), btnInfo->ForbidenParentComponent);
}

void ShowGuideDialog(Ref<BoxCollider> btn, Ref<Camera> camera, Ref<GuideBtnInfoData> btnInfo) {
  if (!btn || !camera || !btnInfo) return WrongGuide();
  // Counts an id as taken, as TakeId does for a button of the screen.
  ++Now().m_stepIndex;
  auto uiCamera = VornCore::GetInstance()->GetUICameraGO()->Get<Camera>();
  Vec3 scale = btn->Owner()->WorldScale();
  VornGuideDialog::Target target;
  // The collider is measured in the object's own units: a width of 2 at a world scale of 1.5 gives
  // 3.
  target.size = {btn->size.x * scale.x, btn->size.y * scale.y};
  // The button is seen by the camera of the scene, the marker by that of the screens, so the
  // position is carried over from one to the other.
  target.position = PubMethod::WorldPosToScreenPos(camera, uiCamera, btn->Owner()->Position());
  Overlay().ShowGuideDialog(target, btnInfo);
  SwitchOffAbove(btn->Owner(), btnInfo->ForbidenParentComponent);
}

void HideGuideDialog() {
  Hide();
  CancelTimer();
}

void ShowGuideCenterCollider(bool show) {
  if (Now().m_guideUI) Now().m_guideUI->ShowCenterCollider(show);
}

// --- Lessons that begin by themselves, and the end of all.

void SetAutoGuideId(int guideId) {
  auto& now = Now();
  auto table = VNLocalDataManager::GetLocalDataMap<AutoGuideOpenConfig>();
  auto guide = table ? table->GetAutoGuideInfoById(guideId) : nullptr;
  if (guide && AutoGuides::HasHappened(guideId)) return;  // nobody is taught twice
  // Just noted here, even while another lesson runs. CheckGuide begins it, either for the next
  // system or through ReCheckGuide.
  AutoGuides::next = guideId;
  auto step = AutoGuides::IsWaiting() && Steps() ? Steps()->GetGuideStep(guideId) : nullptr;
  if (!now.m_curStep && guideId >= AutoGuides::started) {
    bool isElsewhere = step && step->SysType != ESubSys::FightFieldMapSys;
    FieldGuideType = isElsewhere ? GuideInFieldState::ForbidenToLobby : GuideInFieldState::None;
  }
  // While the current step has one to follow, the place stays untouched; overwriting it would lose
  // the player's way through that lesson.
  if (step && step->Record && (!now.m_curStep || now.m_curStep->NextIndex < 0)) Save(guideId);
}

void ReCheckGuide() {
  auto& now = Now();
  bool isThere = VornCore::GetInstance()->CurSubSys() == now.m_curSysType;  // else it waits until he is
  if (!AutoGuides::IsWaiting() || now.m_curSysType == ESubSys::FIELD || !isThere) return;
  if (IsTownPresenting()) return;
  // Ids left over or a step to follow keep the lesson busy. Between steps the one done last
  // decides: a NextIndex above 0 means that its successor is still due, perhaps in another system.
  bool isBusy = now.m_curStep
                    ? now.m_stepIndex < now.m_curStep->GuideIdList.Count() || now.m_curStep->NextIndex >= 0
                    : now.m_preFinishStep && now.m_preFinishStep->NextIndex > 0;
  if (!isBusy) CheckGuide(now.m_curSysType, now.m_specialGuideCall, false);
}

void SetSkip(bool skip, int wrongIndex) {
  auto& now = Now();
  now.m_stage = skip ? Stage::OffUntilNextLogin : Stage::Ready;
  if (skip) {
    Tell(EGuideState::FinishGuide);
    // The place is saved as its negative, which means over but still tells where: step 12 becomes
    // -12, and none stays -1. A place already below 0 is left alone.
    if (getPlayerGuideIndex() >= 0) Save(wrongIndex < 1 ? wrongIndex : -wrongIndex);
    now.m_curStep = now.m_preFinishStep = nullptr;
  }
  HideGuideDialog();  // nor is a button still waited for
}

void ReLogInit() {
  auto& now = Now();
  // Merely forgotten, not switched on again as ForbidenFinish would do.
  now.m_forbidenBehaviour = nullptr;
  now.m_curStep = now.m_preFinishStep = now.m_catcheStep = nullptr;
  now.m_backStepList.Clear();
  now.m_stepIndex = 0;
  now.m_automatic = none;
  AutoGuides::begun.Clear();
  // Makes the next CheckGuide for the lobby read the player's place anew through Resume.
  now.m_stage = Stage::AfterLogin;
  if (now.m_dialogMgr) now.m_dialogMgr->FinishDialog();
  // Stops the timer too, so no wait from the former login goes on into the next.
  HideGuideDialog();
}

}  // namespace GuideSys
