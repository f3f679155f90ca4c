// Arriving in the lobby. The order of the steps is that in which the player sees their windows.
#include "abi/BattleEnums.h"
#include "abi/PlayerRecords.h"
#include "game/config/PreserveSetting.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/guide/ForeshowMgr.h"
#include "game/guide/NewSysOpenTalkDialog.h"
#include "game/items/shops/ShopOpenDialog.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/login/SucceedGuideDialog.h"
#include "game/login/ZGPlatform.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

using namespace GameClient;

namespace {

// Sets the lobby up whenever the player comes to it, from the request that brought him to tasks,
// news and bulletin. ReadPara runs before the scene's Init because it may still choose the level,
// and BuildScreen before the steps that use m_lobbySysUi. The screen and the talk window are made
// when missing and otherwise shown again, so the menu and the strip of buttons keep their state.
// RevealOnEntry completes the fade that PlayerCameraFadeExit began on the way out.
constexpr const char *m_lobbySystem = "LobbySys/LobbySystem", *m_LobbyTaskBox = "LobbySys/LobbyTaskBox";
constexpr LevelIdx noLevel = LevelIdx::TypeMax;

}  // namespace

void LobbySys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  PubMethod::DeleteResourcePathRegister_FightingDotClear();
  VornCore::LeaveScene();
  m_loadTextureCount = -1;

  // The steps below read the request without asking, so there must be one.
  if (!para) para = New<LobbySysPara>(true, -1);
  ReadPara(para);
  LobbySceneMgr::GetInstance()->Init(time);
  LobbySceneMgr::GetInstance()->GetExitFamilyAction({this, &LobbySys::OnLevelLoaded});
  BuildScreen();
  // A tap left from the last visit mustn't match the first arrival of this one.
  // m_specifiedTargetName is kept, as an errand may have led here.
  m_clickHitObj = m_movehitObjName = "";
  InLobby::Arrive();
  LookAgain();
  m_lobbySysUi->ArrangeAll();
  LobbySceneMgr::GetInstance()->ShowNpcBubbles();
  // CountDown adds a second to this: entered at 100, it fills the countdowns at once and is next
  // due at 101.
  m_nextSecond = m_stateTime;
  CountDown();
  m_wayBack.Arrive(para->m_lastSys, !para->m_bForward);
  // While set, CheckRedTip and CheckNewTip return without doing anything. Coming back from another
  // system doesn't wait.
  m_waitingCheckRedTips = para->m_bForward;

  if (m_enterTaskId > 0) {
    m_wayBack.Forget();
    HaveTaskEvent(m_enterTaskId);
  }
  float settles = m_lobbySysUi->ShowMenuBtn(m_menuOpen, true);  // as the player left it
  // News waits until the opened menu has come to rest.
  if (m_menuOpen) m_newSysOpenDelayTime = m_stateTime + settles;
  SetPlayerBasicInfo();
  ShowTask();

  RevealOnEntry();
  m_exitLoadingStartTime = -1;
  // The exchange empties the name, so the walk back to that NPC happens once. An empty name is
  // ignored by OnToLobbySpecifiedNpc.
  if (!para->m_bForward) WalkTo(std::exchange(FamilySysChamber::m_npcName, ""), LobbySceneMgr::m_curIdx);
  ForeshowMgr::GetInstance()->Show();
  m_lobbySysUi->ShowBulletin(false);
  if (para->m_lastSys == ESubSys::LOGIN) ShowBulletin();
  // Left out when a task brought the player, since this would replace the target of his errand.
  if (m_enterTaskId < 1) OnToLobbySpecifiedNpc(ShopOpenDialog::GetInstance()->GetMoveNpc(), LevelIdx::LOBBY);

  auto session = VornCore::GetInstance()->GetDataMgr();
  session->isOpenForAddtimes = session->isOpenForRefreshStore = true;
  PubMethod::ShowAppRateMsgBoxWithSDK();
}

// A request that stays on the back stack runs its task once only.
void LobbySys::ReadPara(const Ref<ChangeSysPara>& para) {
  m_newSysOpenDelayTime = m_showClickPlayerStartTime = -1;
  m_isLobbyGuideFinish = true;
  auto own = Cast<LobbySysPara>(para);
  m_enterTaskId = own ? std::exchange(own->m_taskId, -1) : -1;
  if (m_enterTaskId <= 0) return;
  LevelIdx level = GetEnterTaskNeedIdx();
  // A scene that already stands keeps its level; the task's level is chosen only while there is
  // none.
  if (level == noLevel || LobbySceneMgr::GetInstance()->CheckLobbySceneGoExist()) return;
  LobbySceneMgr::m_curIdx = level;
  LobbySceneMgr::ReSetLocalPos();
}

void LobbySys::BuildScreen() {
  auto core = VornCore::GetInstance();
  if (!m_lobbySysUi) {
    auto root = PubMethod::OnScreen(m_lobbySystem);
    auto taskBox = core->GetResourceMgr()->GetResourceByPath<GameObject>(m_LobbyTaskBox);
    m_lobbySysUi = New<LobbySysUI>(this, root, taskBox);
  }
  m_lobbySysUi->Show(true);
  m_lobbySysUi->BtnsShowOrHide(m_areButtonsShown, true);
  if (!m_talkDialog) {
    m_talkDialog = New<NewSysOpenTalkDialog>(Callback<>(this, &LobbySys::HideDialogUI));
    m_talkDialog->HideDialog();
  }
}

void LobbySys::RevealOnEntry() {
  if (LobbySceneMgr::m_curIdx != LevelIdx::LOBBY) {  // nothing is presented in the family hall
    // Cancels the delay that the open menu may have set in EnterSys.
    m_newSysOpenDelayTime = -1;
    return;
  }
  // Taking the flag back makes the fade play once for each fade on the way out; without one the
  // news comes at once.
  m_waitCameraFade = std::exchange(m_playCameraFade, false);
  if (!m_waitCameraFade) return ShowNewOpen();
  ShowJoypad(false);
  m_lobbySysUi->PlayCameraFade(1, 0, 1, {this, &LobbySys::EnterCameraFadeEnd});
}

// Once on each device, and never into a lesson; nor where the account can't be anywhere else.
void LobbySys::CheckDataSucceedShow() {
  auto settings = PreserveSetting::GetInstance();
  if (Xsdk::ZGPlatform::CheckOfflineGame()) return;
  if (!m_isLobbyGuideFinish || settings->BDataSucceedGuide || Xsdk::ZGPlatform::CheckBindingState()) return;
  SucceedGuideDialog::GetInstance()->ShowSucceedGuide();
  settings->BDataSucceedGuide = true;
}
