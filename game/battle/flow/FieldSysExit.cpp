// From the results back to where the player came from.

#include "abi/ClientEnums.h"
#include "game/battle/flow/BattleKind.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/results/AfterBattle.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/family/robbers/RobberCoutdate.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/native/model/BattleUnits.h"
#include "game/pve/campaign/SceneSysPara.h"
#include "game/scene/LevelMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

// Leads the player out of a finished battle in steps that each start the next. FinishField leads
// to Close, which asks the library to end the field; HandleFieldCloseCmd then frees the battle and
// loads a level, and OnLobbyLevelLoaded picks the destination in m_exitPara for CheckExitField to
// go to. The opening battle turns off to the login instead and never reaches the level load.
void FieldSys::FinishField() {
  constexpr float secondsToRead = 3.5f;
  m_endBattleTime = -1;
  if (!IsOpening()) return Close();
  PubMethod::OnScreen("OperaPrefab/NewBie_WriteScreen")->SetName("NewBie_WriteScreen");  // the login asks for it
  TimerHelper::SetTimer(Here(&FieldSys::Close), secondsToRead);
}

void FieldSys::Close() {
  constexpr int nobodyCloses = -1;
  // Normally the library answers with HandleFieldCloseCmd. With -1 no answer is to be expected, so
  // it is called directly, or the player would be stuck.
  if (requestCloseField() == nobodyCloses) HandleFieldCloseCmd();
}

// The battle before the first login.
bool FieldSys::IsOpening() const {
  return game_client_->client_mode_ == EClientMode_OfflineDirect;
}

void FieldSys::HandleFieldCloseCmd() {
  ReportBattleClientTime(false);
  auto core = VornCore::GetInstance();
  // Coroutines are stopped first, so that none goes on with resources destroyed in the next step.
  core->StopAllCoroutine();
  DestroyFieldResource();
  if (IsOpening()) {
    PubMethod::ToLoginCall(LoginType::ShowSceneToLogin);
    core->relogin_mode = EClientMode_OfflineNew;
    return;
  }
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  m_exitLoadingStartTime = m_stateTime;
  core->GetLevelMgr()->LoadTargetLevelAsync(Here(&FieldSys::OnLobbyLevelLoaded));
}

void FieldSys::OnLobbyLevelLoaded(int) {
  m_story = nullptr;
  m_exitPara = WayBack();
  // These cases override WayBack, and the lobby level must be loaded before the change of system,
  // so CheckExitField runs as its callback.
  if (m_after->LeadsToLobby() || GuideSys::FieldGuideType == GuideInFieldState::ForbidenToLobby) {
    m_exitPara = New<LobbySysPara>(false, -1);
    LobbySceneMgr::LoadLobbyLevel({m_life.Get(), [this] { CheckExitField(); }}, false, LevelIdx::LOBBY);
    return;
  }
  CheckExitField();
}

Ref<ChangeSysPara> FieldSys::WayBack() const {
  // A special exit beats everything, then a film's way back, then the exit of the battle's kind;
  // the campaign is the fallback.
  if (auto special = m_fieldSysPara->m_specialExitSysPara) return special;
  if (m_fieldSysPara->m_isFilm) return New<ChangeSysPara>(false, ESubSys::NONESYS);  // where one came from
  auto exit = BattleKindOf(SceneType()).exit;
  return exit ? exit() : New<SceneSysPara>(false);
}

void FieldSys::CheckExitField() {
  RobberCoutdate::GetInstance()->m_exitfighted = true;
  PubMethod::ChangeSys(m_exitPara);
}
