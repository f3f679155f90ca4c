/*
 * Decides which feature system is current and takes the game from one to the next. A ChangeSys
 * event goes to ForwardToSubSys or BackToLastSys, which keep the back stack and call
 * SwitchToSubSys. That one starts the loading, and PrepareFinish then either enters the new system
 * through EnterPrepared or restores the old one. While m_preparing is set, m_curSubSys is already
 * the target and m_preSubSys the system still to be left. The frame methods pass updates on to the
 * current system, the common system and the dialogs.
 */
#include "game/core/SubSysMgr.h"

#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TakesKey.h"
#include "engine/ui/TweenAlpha.h"
#include "game/config/PreserveSetting.h"
#include "game/core/Chosen.h"
#include "game/core/FeatureSystems.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/scene/sound/AudioEventData.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/ui/CommonSys.h"
#include "game/ui/InteractedSysUiCacheMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/Windows.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/RollingBroadManger.h"

namespace {

constexpr int inputBlockerDepth = 9999, quitDialogDepth = 10000;
constexpr float logoSeconds = 0.1f;

// Plays the tween from its beginning, even when it is halfway through or has ended. An object
// without one is left as it is.
void Restart(const Ref<TweenAlpha>& tween) {
  if (!tween) return;
  tween->SetEnabled(false);
  tween->ResetToBeginning();
  tween->SetEnabled(true);
  tween->PlayForward();
}

// Activities end, whatever the player does meanwhile. He is told why he doesn't find it any more.
bool HasClosed(const Ref<ChangeSysPara>& request) {
  auto system = PubMethod::GetELimitSystemType(request);
  // A request that belongs to no limited system gives an empty text and counts as open. Any other
  // text is both the reason shown and the sign that it has closed.
  Text closed = system ? PubMethod::CheckSpecialOpen(system, nullptr) : Text("");
  Toast(closed);
  return !closed.IsEmpty();
}

}  // namespace

SubSysMgr::SubSysMgr() {
  Ref<VornCore> core = VornCore::GetInstance();
  m_changeCollider = core->GetUiCameraParent()->Find("ChangeColliderSubSysUse");
  if (m_changeCollider) {
    m_changeColliderAlpha = m_changeCollider->First<TweenAlpha>();
    if (Ref<Panel> panel = m_changeCollider->Get<Panel>()) panel->SetDepth(inputBlockerDepth);
    m_changeCollider->SetActive(false);
  }
  m_commonSys = New<CommonSys>();
  // The common system is entered here once and kept out of m_subSysList, so no switch enters or
  // leaves it. It is told of changes by HandleCommonSysChange instead.
  m_commonSys->EnterSys(Clock::GameTime(), nullptr);
  for (auto system : MakeFeatureSystems()) m_subSysList.Add(system->GetSubSysType(), system);
  m_time = Clock::GameTime();
  RegisterHandlers();
  core->GetEventMgr()->RegisterHandler(
      this, {EventMainType::ChangeSys, EventMainType::FromServer, EventMainType::XSDKEvent});
  m_connectNetGO = PubMethod::OnScreen("PublicDialog/WaitingConnect");
  if (m_connectNetGO) m_connectAlpha = m_connectNetGO->First<TweenAlpha>();
  ShowConnectGO(false);
  m_timerId = TimerHelper::SetTimer({this, &SubSysMgr::DestroyLogo}, logoSeconds);
  m_boardManger = New<RollingBroadManger>(core->GetUICameraGO());
}

// Nothing goes onto the back stack: one never returns to the loading before the login.
void SubSysMgr::DestroyLogo() {
  // Killed at its first call, so that the timer can't ask for the login loading again.
  TimerHelper::KillTimer(m_timerId);
  SwitchToSubSys(New<ChangeSysPara>(ESubSys::PreLoginSys));
}

ESubSys SubSysMgr::GetCurSubSys() const {
  return m_curSubSys ? m_curSubSys->GetSubSysType() : ESubSys::NONESYS;
}

// --- Switching.

void SubSysMgr::ShowInputBlocker(bool show) {
  if (!m_changeCollider) return;
  m_changeCollider->SetActive(show);
  if (show) Restart(m_changeColliderAlpha);
}

void SubSysMgr::SwitchToSubSys(Ref<ChangeSysPara> para) {
  // Only the latest request is kept during a load: if B and then C are asked for while A loads, B
  // is dropped and C follows once A is done.
  if (m_preparing) {
    m_waitingPara = para;
    return;
  }
  // Looked up without a check: ForwardToSubSys and BackToLastSys let through only targets that are
  // in the list.
  Ref<SubSysBase> target = m_subSysList[para->m_targetSys];
  ShowInputBlocker(true);
  m_preSubSys = m_curSubSys;
  m_curSubSys = target;
  m_sysPara = para;
  // Set before PrepareSys, which may report within the call; PrepareFinish ignores a report that
  // comes while this is false.
  m_preparing = true;
  try {
    m_curSubSys->PrepareSys({this, &SubSysMgr::PrepareFinish});
  } catch (...) {  // the player must not stay locked out
    // Takes the path of a failed load, so the former system is current again before the error goes
    // on to the caller.
    PrepareFinish(false);
    throw;
  }
}

void SubSysMgr::PrepareFinish(bool finish) {
  // Drops a repeated report, which would otherwise enter the system a second time.
  if (!m_preparing) return;
  // Cleared before entering, so that a switch asked for inside EnterSys starts at once instead of
  // waiting.
  m_preparing = false;
  try {
    if (finish) {
      EnterPrepared();
    } else {
      // Compared by object and not by system: a step back may carry a request that isn't itself on
      // the stack, and then nothing is taken off.
      m_subSysStack.RemoveTopmost([&](auto& stacked) { return stacked == m_sysPara; });
      // The former system was not exited yet, so it simply becomes current again without a new
      // EnterSys.
      m_curSubSys = std::exchange(m_preSubSys, nullptr);
      m_sysPara = nullptr;
    }
  } catch (...) {
    ShowInputBlocker(false);
    throw;
  }
  ShowInputBlocker(false);
  // Comes after the blocker is hidden, because the next switch shows it again. The member is
  // emptied first, or the next PrepareFinish would find the same request once more.
  if (Ref<ChangeSysPara> next = std::exchange(m_waitingPara, nullptr)) SwitchToSubSys(next);
}

void SubSysMgr::EnterPrepared() {
  // Kept locally because EnterSys may start another switch, which replaces m_sysPara. The
  // comparison further down relies on it.
  Ref<ChangeSysPara> para = m_sysPara;
  ESubSys endSys = ESubSys::NONESYS;
  // Nothing is left at the very first switch, and endSys stays NONESYS. On a forced change to the
  // same system, left and m_curSubSys are one object, so its ExitSys must come before its
  // EnterSys.
  if (Ref<SubSysBase> left = std::exchange(m_preSubSys, nullptr)) {
    endSys = left->GetSubSysType();
    para->m_lastSys = endSys;
    Visit::Leave(endSys);
    left->ExitSys();
    PublicDialogSys::GetInstance()->EndVisit();
    Windows::EndVisit();
  }
  m_commonSys->HandleCommonSysChange(endSys, para->m_targetSys);
  InteractedSysUiCacheMgr::GetInstance()->HandleSysChange(endSys, para->m_targetSys);
  Visit::Enter(para->m_targetSys, !para->m_bForward);
  // Gets the time of the last frame update, so that the system's first delta is counted on the
  // same clock as UpdateSys.
  m_curSubSys->EnterSys(m_time, para);
  if (m_sysPara != para) return;  // it has led on at once
  // ChangeSys is the request; this event tells that the new system has really been entered.
  VornCore::GetInstance()->GetEventMgr()->SendEvent(New<GameEvent>(EventMainType::ChangeSysReal, para));
  HandleBGSound(endSys, para);
  m_boardManger->SetShowBoard(GetCurSubSys());
}

bool SubSysMgr::SysStackExist(Ref<ChangeSysPara> para) const {
  return m_subSysStack.Any([&](auto& stacked) { return stacked->m_targetSys == para->m_targetSys; });
}

void SubSysMgr::ForwardToSubSys(Ref<ChangeSysPara> para) {
  if (!m_subSysList.Contains(para->m_targetSys)) return;
  // While a system loads it already counts as current, so asking for it again is ignored too,
  // unless the change is forced.
  if (m_curSubSys && GetCurSubSys() == para->m_targetSys && !para->m_forceChange) return;
  if (para->m_targetSys == ESubSys::LOBBY) m_subSysStack.Clear();
  // A system is on the stack once at most: from lobby, bag, shop a step forward to the bag makes
  // lobby, shop, bag.
  m_subSysStack.RemoveTopmost([&](auto& stacked) { return stacked->m_targetSys == para->m_targetSys; });
  m_subSysStack.Push(para);
  SwitchToSubSys(para);
}

void SubSysMgr::ToLobby() {
  ForwardToSubSys(New<LobbySysPara>(false, -1));
}

// A step back never enters a battle or a duel again, nor what has closed while the player was away.
void SubSysMgr::BackToLastSys(Ref<ChangeSysPara> para) {
  Ref<ChangeSysPara> request = para;
  if (m_subSysList.Contains(para->m_targetSys)) {
    // With lobby, bag, shop on the stack and the lobby as target, shop and bag go. A target that
    // isn't on the stack empties it, and the way then leads to the lobby.
    while (m_subSysStack.Count() > 0 && m_subSysStack.Peek()->m_targetSys != para->m_targetSys)
      m_subSysStack.Pop();
  } else if (m_subSysStack.Count() > 0) {
    // Without a listed target the step goes to the one before: the top entry is the current
    // system, so lobby, bag becomes lobby, and the lobby's stored request is used again, marked as
    // a step back.
    m_subSysStack.Pop();
    if (m_subSysStack.Count() > 0) {
      request = m_subSysStack.Peek();
      request->m_bForward = false;
    }
  }
  bool isFight = request->m_targetSys == ESubSys::FIELD || request->m_targetSys == ESubSys::PVPHeroChooseSys;
  // HasClosed stands last because it shows a message; it is asked only when the request would
  // otherwise be followed.
  if (m_subSysStack.Count() == 0 || isFight || HasClosed(request)) {
    ToLobby();
  } else {
    SwitchToSubSys(request);
  }
}

void SubSysMgr::HandleBGSound(ESubSys, Ref<ChangeSysPara> enterSysPara) {
  Text key = NameOf(enterSysPara->m_targetSys);
  // A child number is appended to the system's name: child 2 of Shop gives the key Shop2.
  if (enterSysPara->m_childSysType != 0) key = Str(key, enterSysPara->m_childSysType);
  PubMethod::PlaySound(AudioTypeConvert::GetAudioTyep(key));
  AudioEventData::Send(AudioEventData::CreateAudioClearSoundEvent());
}

// --- The frame.

void SubSysMgr::UpdateSubSysMgr(double time) {
  m_time = time;
  // Left out during a load, when the current system has been chosen but not entered.
  if (m_curSubSys && !m_preparing) m_curSubSys->UpdateSys(time);
  bool isOnTheWay = m_preparing || LoadingUIMgr::GetInstance()->GetLoadingActive();
  if (!isOnTheWay) Visit::OpenWindows();
  m_commonSys->UpdateSys(time);
  if (Input::KeyHeld(Key::Escape)) {  // on the way it was meant for the screen that is left
    // The || binds more tightly than the ?:, so the quit question appears only when nothing is
    // loading and HasWayBack says no.
    isOnTheWay || HasWayBack() ? Input::Forget(Key::Escape) : ShowQuitDialog();
  }
  m_boardManger->Update();
  PublicDialogSys::GetInstance()->Update();
  ChatDialogMgr::GetInstance()->Update(time);
}

// It may be hidden for a moment.
bool SubSysMgr::HasWayBack() {
  bool isOutermost = false;
  for (const auto& screen : VornCore::GetInstance()->GetUICameraGO()->Children()) {
    if (!screen->IsActive()) continue;
    bool isScreen = screen->Name() == "LobbySystem" || screen->Name() == "LoginSys";
    // An active window beside the lobby or login that takes Escape is a way back. With the lobby
    // alone the answer is no.
    if (!isScreen && screen->First<TakesEscape>()) return true;
    isOutermost |= isScreen;
  }
  // When neither the lobby nor the login is active, the player is in some inner screen, and that
  // counts as a way back even if nothing was found that takes the key.
  return !isOutermost;
}

void SubSysMgr::LateUpdateSubSysMgr(double time) {
  if (m_curSubSys) m_curSubSys->LateUpdateSys(time);
}

// Struck once more, the key touches the question's cross, as that of every window. Nobody is to end the game
// by keys alone.
void SubSysMgr::ShowQuitDialog() {
  constexpr int question = 3445;
  auto dialogs = PublicDialogSys::GetInstance();
  auto answer = [](DialogEventType button, Value) {
    // Any other answer leaves the game running.
    if (button == DialogEventType::RightBtn) World::Quit();
  };
  dialogs->ShowTextDialog(Lang(question), {this, answer}, TextDialogType::TwoBtn, quitDialogDepth);
  dialogs->LetNoKeySayYes();
}

void SubSysMgr::OnApplicationPause(bool pauseStatus) {
  if (m_curSubSys) m_curSubSys->OnApplicationPause(pauseStatus);
  if (pauseStatus) {
    m_OnPause = Clock::LocalNow();
  } else if (m_OnPause != DateTime()) {
    Ref<PreserveSetting> settings = PreserveSetting::GetInstance();
    // The time away is added to what was gathered before: pauses of five and three minutes make
    // eight.
    settings->HaveARestOnPause = settings->HaveARestOnPause + (Clock::LocalNow() - m_OnPause);
    m_OnPause = DateTime();
  }
}

void SubSysMgr::DestroyCommonSys() {
  m_commonSys->DestroyCommonSys();
}

// The one that is entered is the login.
void SubSysMgr::ForgetAccount() {
  Ref<GameEventMgr> bus = VornCore::GetInstance()->GetEventMgr();
  for (auto system : MakeFeatureSystems()) {
    Ref<SubSysBase> old = m_subSysList[system->GetSubSysType()];
    // The entered system stays in the list as the same object that m_curSubSys holds; the fresh
    // one made for its place is let go.
    if (old == m_curSubSys) continue;
    // An old system still on the bus could go on taking server events beside its successor.
    bus->UnregisterHandler(old);
    m_subSysList.Set(system->GetSubSysType(), system);
  }
  m_boardManger->ForgetGameNotices();
  m_hasCrash = false;
}

// --- The event bus.

bool SubSysMgr::HandleMessage(Ref<GameEvent> evt) {
  switch (evt->EvtType) {
    case EventMainType::ChangeSys: {
      Ref<ChangeSysPara> para = evt->Para.As<Ref<ChangeSysPara>>();
      // The direction is decided by the request alone. A step back may name no listed system,
      // which means the one before.
      para->m_bForward ? ForwardToSubSys(para) : BackToLastSys(para);
      return true;
    }
    case EventMainType::XSDKEvent:
      return true;
    case EventMainType::FromServer:
      return m_handlers.Handle(evt);
    default:
      return false;
  }
}

bool SubSysMgr::IsHasHandler(Ref<GameEvent> evt) {
  return evt->EvtType == EventMainType::ChangeSys || evt->EvtType == EventMainType::XSDKEvent;
}

void SubSysMgr::ShowConnectGO(bool show) {
  if (!m_connectNetGO) return;
  m_connectNetGO->SetActive(show);
  if (show) Restart(m_connectAlpha);
}

bool SubSysMgr::KeepsTouchesAway() const {
  // Either cover is enough, and one that wasn't found on the screen counts as not shown.
  return (m_changeCollider && m_changeCollider->IsActive()) || (m_connectNetGO && m_connectNetGO->IsActive());
}

Task SubSysMgr::HideConnectting() {
  // The wait is handed to whoever runs the task, so the game goes on until the five seconds are
  // up.
  co_await Seconds(5);
  ShowConnectGO(false);
}
