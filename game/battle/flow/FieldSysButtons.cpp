// What the buttons of the battle's screens do.

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "engine/scene/Clock.h"
#include "game/battle/flow/BattleKind.h"
#include "game/battle/flow/CounsellorSkillMgr.h"
#include "game/battle/flow/Downfall.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/flow/PlayersTurn.h"
#include "game/battle/flow/TurnOrder.h"
#include "game/battle/heroes/BattleHero.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/results/StatisticsDialogMgr.h"
#include "game/battle/results/UpgradeSelfDialog.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/model/DamageShowInfos.h"
#include "game/pvp/liveduels/PVPHeroChooseSys.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

// --- Settings.

void FieldSys::OnAutoFight(bool isAuto) {
  if (BattleKindOf(SceneType()).autoFight != AutoFight::Free) return Toast(10731);  // "自動 is locked: in..."
  if (!isAuto) Toast(1185);  // "Auto fight is off: you command from the next hero on"
  SetAudoFight(isAuto, true);
}
void FieldSys::OnSetSpeed() {
  SetFightSpeed(true, true, false);
}
void FieldSys::OnSound() {
  SetAudio(!PreserveSetting::GetInstance()->GameAudioOpen);
}
void FieldSys::OnMusic() {
  SetMusic(!PreserveSetting::GetInstance()->GameMusicOpen);
}

// --- Pausing. Where others take part the battle goes on behind the settings.

void FieldSys::OnPause(bool pause) {
  bool canPause = BattleKindOf(SceneType()).canPause && !IsDuel(SceneType());
  if (canPause) pause ? Pause() : EndPause();
  if (m_battleUIMgr) m_battleUIMgr->EnableSetting(pause);
}

void FieldSys::Pause() {
  VornCore::HandleGMCmd("accelerate 0");
  Clock::SetTimeScale(0);
  game_client_->beginStopGame(getDeviceSec() * 1000);
  m_pausing = true;
}

void FieldSys::EndPause() {
  if (!std::exchange(m_pausing, false)) return;
  SetFightSpeed(false, false, false);
  game_client_->endStopGame(getDeviceSec() * 1000);
}

// --- Leaving.

void FieldSys::OnFinishScene() {
  if (!m_after->TellsNews()) FinishField();
}
void FieldSys::OnFightAgain() {
  FinishField();
}

void FieldSys::OnQuitScene() {
  if (GuideSys::FieldGuideType != GuideInFieldState::None) {
    Toast(1184);  // "No retreat now"
  } else if (BattleKindOf(SceneType()).autoFight != AutoFight::Free) {
    LeaveBattle();  // it is decided: the result follows
  } else {
    Text question = SceneType() == ESceneType_MatchPvp ? PVPHeroChooseSys::BlackTimeTips()
                                                       : Lang(BattleKindOf(SceneType()).retreat);
    PublicDialogSys::GetInstance()->ShowTextDialog(question, {this, &FieldSys::AnswerQuit});
  }
}

void FieldSys::AnswerQuit(DialogEventType eventType, Value) {
  if (eventType == DialogEventType::RightBtn) LeaveBattle();
}

// What stood still while the player was asked goes on. What is left of a fight that heroes fight by
// themselves is told at once, and nobody sees it.
void FieldSys::LeaveBattle() {
  OnPause(false);
  m_inAddSpeedSkip = m_isLeft = BattleKindOf(SceneType()).autoFight != AutoFight::Free;
  VornCore::HandleGMCmd("closeField");
}

// In the arena the battle is fought to its end, at a speed at which nobody watches or chooses.
void FieldSys::OnSkipBattle() {
  constexpr int skipSpeed = 99;
  if (SceneType() != ESceneType_Challege) return OnQuitScene();
  if (m_battleUIMgr) m_battleUIMgr->ShowAddSpeedSkipPanel(true);
  m_inAddSpeedSkip = true;
  VornCore::HandleGMCmd("autoFight 1");
  VornCore::HandleGMCmd(Str("accelerate ", skipSpeed));
  Clock::SetTimeScale(skipSpeed);
}

// --- Others.

void FieldSys::OnCounsellorSkill(int skillIdx) {
  auto skills = m_counsellorSkillMgr->GetMyCounsellorSkills();
  if (skillIdx < 0 || skillIdx >= skills.Count() || !skills[skillIdx]) return;
  VornCore::HandleGMCmd(Str("castTeamSkill ", skills[skillIdx]->skill_id_));
}

void FieldSys::OnDestoryFirstBattle() {
  if (m_battleUIMgr) m_battleUIMgr->DestroyFirstBattle();
  EndPause();
}

void FieldSys::OnDialogFinished(Ref<BattleHero> targetHero) {
  m_story->FinishGuide();
  if (!targetHero) return;
  m_turn->Strike(targetHero->GetHeroEntity()->m_heroID);
}

bool FieldSys::GetShowLeftPanel() {
  return m_order && m_order->IsShown();
}
void FieldSys::SetLeftPanel() {
  m_order->Toggle();
}

void FieldSys::SkipOpClick() {
  if (m_downfall) m_downfall->End();
  m_story->SkipOpera();
  if (SceneType() != ESceneType_Show) return;
  m_inAddSpeedSkip = m_isLeft = true;
  VornCore::HandleGMCmd("closeField");
}

void FieldSys::ShowStatistics() {
  auto damages = game_client_->damage_show_infos_;
  StatisticsDialogMgr::GetInstance()->Show(damages ? damages->client_units_damages_
                                                   : Map<int, Ref<GameClientDamageInfo>>::New());
}

void FieldSys::ShowUpgrade() {
  UpgradeSelfDialog::GetInstance()->Show({this, &FieldSys::OnUpgradeBtnEvent});
}

// The battle leads to where the player can grow.
void FieldSys::OnUpgradeBtnEvent(UpgradeSelfBtnType btnType) {
  Ref<ChangeSysPara> there;
  if (btnType == UpgradeSelfBtnType::Card) {
    there = New<ChangeSysPara>(true, ESubSys::CARDSBAG);
  } else {
    auto system = btnType == UpgradeSelfBtnType::Rune ? ELimitSystemType_Rune : ELimitSystemType_PlayerSystem;
    if (PubMethod::CheckSysOpen(system)) there = PubMethod::GetChangeSysPara(system);
  }
  if (there && m_fieldSysPara) {
    m_fieldSysPara->m_specialExitSysPara = there;
    VornCore::LeaveCheckSys(ELimitSystemType_None);
  }
  FinishField();
}
