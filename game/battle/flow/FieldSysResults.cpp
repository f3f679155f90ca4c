// The battle is decided: the heroes rejoice or mourn, and its results are shown (AfterBattle).

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "engine/scene/Clock.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/hud/FieldWarnningDialogMgr.h"
#include "game/battle/results/AfterBattle.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/pvp/tournament/ConquerBattleTopSys.h"
#include "game/scene/AudioEventData.h"
#include "game/scene/GameAudioMgr.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/dialogs/RestraintDialogMgr.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

void FieldSys::HandleFieldResultsCmd(std::uint8_t fieldScore, Ref<FieldReward> rewards, float criRate) {
  constexpr double endDelay = 0.5, bossEndDelay = 5;  // seconds
  GuideSys::ExcuteNextGuide();
  m_endBattleTime =
      m_stateTime + (m_bossCount > 0 && SceneType() != ESceneType_Show ? bossEndDelay : endDelay);
  m_after->Take(fieldScore, rewards, criRate);
  SetCelebrate(fieldScore != 0);
  EndPause();
  if (m_battleUIMgr) {
    m_battleUIMgr->EnableBattlePanel(false);
    m_battleUIMgr->EnableSetting(false);
  }
  FieldWarnningDialogMgr::GetInstance()->Destroy();
  RestraintDialogMgr::GetInstance()->Destroy();
  ConquerBattleTopSys::Destroy();
}

void FieldSys::SetCelebrate(bool localWin) {
  for (auto [id, hero] : m_battleCharactorMgr->GetHeros()) {
    if (hero->GetIsDead()) continue;
    bool isMine = VNFormationTools::GetTeamIdx(hero->GetHeroEntity()->m_teamIdx) == TEAM_IDX::MY_TEAM;
    hero->GetStateMgr()->Celebrate(isMine == localWin);
  }
}

void FieldSys::BattleEnd() {
  constexpr std::uint8_t resultView = 2;
  constexpr float quietMusic = 0.1f;
  if (SceneType() == ESceneType_Show && m_fieldSysPara->m_isFilm) return FinishField();
  m_inAddSpeedSkip = false;
  auto core = VornCore::GetInstance();
  if (!std::exchange(core->needMaxLvExp, false)) PublicDialogSys::GetInstance()->HideTextDialog();
  ChatDialogMgr::GetInstance()->Show(false);
  Clock::SetTimeScale(1);
  for (auto [id, hero] : m_battleCharactorMgr->GetHeros()) {
    if (hero->GetIsDead()) hero->GetHeroEntity()->Appear(false);  // its ghost would stand before the camera
  }
  if (m_cameraMgr) m_cameraMgr->HandleCameraCmd(resultView);
  m_after->Show();
  bool hasWon = m_after->HasWon();
  AudioEventData::Send(
      AudioEventData::CreateAudioSetVolumeEvent(core->GetAudioMgr()->CurMusic(), quietMusic));
  PubMethod::PlaySound(hasWon ? AudioType::FightWin : AudioType::FightLose);
  if (!hasWon) m_after->FinishBattleEndShow();
  if (m_battleUIMgr) m_battleUIMgr->ShowAddSpeedSkipPanel(false);
  SetFightSpeed(false, false, true);
}

void FieldSys::ConquerFighterFailed(int fighter_index) {
  if (SceneType() == ESceneType_Conquer)
    ConquerBattleTopSys::HeroFailed(VNFormationTools::GetTeamIdx(fighter_index));
}
