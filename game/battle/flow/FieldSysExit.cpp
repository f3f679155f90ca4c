// From the results back to where the player came from.

#include "abi/ClientEnums.h"
#include "game/battle/FieldSys.h"
#include "game/core/VornCore.h"
#include "game/family/FamilyBigWarSys.h"
#include "game/family/RobberCoutdate.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/LobbySceneMgr.h"
#include "game/lobby/LobbySysPara.h"
#include "game/native/model/BattleUnits.h"
#include "game/pve/ActivitySceneSysPara.h"
#include "game/pve/BarbarianbreakoutSys.h"
#include "game/pve/SceneSysPara.h"
#include "game/pvp/ConquerSys.h"
#include "game/pvp/MineChangeSysPara.h"
#include "game/pvp/PVPSys.h"
#include "game/pvp/PVPSysPara.h"
#include "game/scene/LevelMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

Ref<ChangeSysPara> BackTo(ESubSys system) {
  return New<ChangeSysPara>(false, system);
}

// The system that a battle belongs to; the campaign map for all others.
Ref<ChangeSysPara> ExitOf(ESceneType sceneType, ESubSys lastSys) {
  switch (sceneType) {
    case ESceneType_Show:
      return New<ChangeSysPara>(ESubSys::LOGIN);
    case ESceneType_Challege:
      return BackTo(ESubSys::Arena);
    case ESceneType_Stone:
      return New<ActivitySceneSysPara>(false, ActivitySceneType::RuneActivityScene);
    case ESceneType_GeneralStore:
      return New<ActivitySceneSysPara>(false, ActivitySceneType::ItemActivityScene);
    case ESceneType_Expedition:
      return BackTo(ESubSys::Expedition);
    case ESceneType_Mine:
      return New<MineChangeSysPara>(ESubSys::MineSys);
    case ESceneType_SkillActivity:
      return BackTo(ESubSys::MysteryValley);
    case ESceneType_GeneralStory:
    case ESceneType_HardGeneralStory:
      return BackTo(ESubSys::HeroFieldSys);
    case ESceneType_MatchPvp: {
      auto duel = PVPNew::PVPSys::m_pvpOpenInfo;
      return New<PVPNew::PVPSysPara>(false, duel ? ToInt(duel->type) : 0, PVPNew::EPVPEnterState::Normal);
    }
    case ESceneType_Dungeon:
      return BackTo(ESubSys::TeamMatchPveSys);
    case ESceneType_South:
      if (std::exchange(BarbarianbreakoutSys::isSouthReplay, false))
        return New<ChangeSysPara>(ESubSys::Barbarianbreakout);
      break;
    case ESceneType_Conquer:
      if (std::exchange(ConquerSys::bConquerField, false)) return BackTo(ESubSys::Conquer);
      break;
    case ESceneType_FamBigWar:
      FamilyBigWarSys::LockBattleReplay = false;
      if (lastSys == ESubSys::FamilyBigWarSys || lastSys == ESubSys::FamCrossWarSys) return BackTo(lastSys);
      break;
    default:
      break;
  }
  return New<SceneSysPara>(false);
}

}  // namespace

void FieldSys::FinishField() {
  constexpr int nobodyCloses = -1;
  m_endBattleTime = -1;
  if (requestCloseField() == nobodyCloses) HandleFieldCloseCmd();
}

void FieldSys::HandleFieldCloseCmd() {
  ReportBattleClientTime(false);
  auto core = VornCore::GetIntance();
  core->StopAllCoroutine();
  DestroyFieldResource();
  if (game_client_->client_mode_ == EClientMode_OfflineDirect) {  // the battle before the first login
    PubMethod::ToLoginCall(LoginType::ShowSceneToLogin);
    core->relogin_mode = EClientMode_OfflineNew;
    return;
  }
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  m_exitLoadingStartTime = m_stateTime;
  core->GetLevelMgr()->LoadTargetLevelAsync({this, &FieldSys::OnLobbyLevelLoaded});
}

void FieldSys::OnLobbyLevelLoaded(int) {
  if (!m_fieldSysPara) return;  // left meanwhile
  ClearSkills();
  m_oprea = nullptr;
  m_exitPara = ExitOf(SceneType(), m_fieldSysPara->m_lastSys);
  if (std::exchange(m_toLobby, false) || GuideSys::FieldGuideType == GuideInFieldState::ForbidenToLobby) {
    m_exitPara = New<LobbySysPara>(false, -1);
    LobbySceneMgr::LoadLobbyLevel({this, [this] { CheckExitField(); }}, false, LevelIdx::LOBBY);
    return;
  }
  if (m_fieldSysPara->m_specialExitSysPara) m_exitPara = m_fieldSysPara->m_specialExitSysPara;
  CheckExitField();
}

void FieldSys::CheckExitField() {
  if (!m_exitPara) return;
  RobberCoutdate::GetInstance()->m_exitfighted = true;
  PubMethod::ChangeSys(m_exitPara);
}
