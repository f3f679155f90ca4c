// The player's settings for battles: whether heroes fight by themselves, how fast, and what is heard.

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "game/battle/flow/BattleKind.h"
#include "game/battle/flow/BattleSceneMgr.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VornCore.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

constexpr float speeds[] = {1.2f, 1.5f, 2};
constexpr int speedCount = std::size(speeds);

// Tells the player, when it was the player who asked.
bool IsLocked(ELimitSystemType feature, bool tells) {
  auto lock = NewSysOpenDialog::CheckOpen(feature);
  if (lock && tells) Toast(PubMethod::GetUnOpenWarningString(lock));
  return static_cast<bool>(lock);
}

void SendAutoFight(bool on) {
  VornCore::HandleGMCmd(Str("autoFight ", on ? 1 : 0));
}

}  // namespace

// --- Fighting by themselves. What one lord may not do yet is kept for the account's others.

void FieldSys::SetAudoFight(bool autoFight, bool playerOpr) {
  if (autoFight && IsLocked(ELimitSystemType_AutoFight, playerOpr)) return;
  if (playerOpr) PreserveSetting::GetInstance()->AutoFight = autoFight;
  SendAutoFight(autoFight);
}

// Where they always fight by themselves it is told too: only the player changes what is kept.
void FieldSys::HandleAutoFightCmd(bool autoFightFlag) {
  if (m_battleSecenMgr) m_battleSecenMgr->HandleAutoFightCmd(autoFightFlag);
  if (m_battleUIMgr) m_battleUIMgr->HandleAutoFightCmd(autoFightFlag);
}

// --- Speed. The engine's clock keeps pace with the battle.

void FieldSys::SetFightSpeed(bool add, bool playerOpr, bool battleEnd) {
  constexpr ELimitSystemType locks[] = {ELimitSystemType_None, ELimitSystemType_FightSpeed2,
                                        ELimitSystemType_FightSpeed3};
  int before = m_fightSpeedIdx;
  if (add) ++m_fightSpeedIdx;
  if (m_fightSpeedIdx < 0 || m_fightSpeedIdx >= speedCount ||
      (m_fightSpeedIdx > 0 && IsLocked(locks[m_fightSpeedIdx], playerOpr))) {
    m_fightSpeedIdx = 0;
  }
  if (isFieldNeedLockAccelerate(SceneType())) {
    m_fightSpeedIdx = speedCount - 1;
  } else if (playerOpr && m_fightSpeedIdx != before) {
    PreserveSetting::GetInstance()->FightSpeedIdx = m_fightSpeedIdx;
  }
  float speed = speeds[m_fightSpeedIdx];
  VornCore::HandleGMCmd(Str("accelerate ", speed));
  Clock::SetTimeScale(battleEnd ? 1 : speed);
  if (m_battleUIMgr) m_battleUIMgr->SetFightSpeed(m_fightSpeedIdx + 1);
}

// --- Sound.

void FieldSys::SetAudio(bool on) {
  VornCore::GetInstance()->GetAudioMgr()->EnableAudio(on);
  if (m_battleUIMgr) m_battleUIMgr->EnableSound(on);
  PreserveSetting::GetInstance()->GameAudioOpen = on;
}

void FieldSys::SetMusic(bool on) {
  VornCore::GetInstance()->GetAudioMgr()->EnableMusic(on);
  if (m_battleUIMgr) m_battleUIMgr->EnableMusic(on);
  PreserveSetting::GetInstance()->GameMusicOpen = on;
}

// --- All of them, when a battle begins. In some battles the heroes always fight by themselves.

void FieldSys::ProcessPreserveSetting() {
  auto settings = PreserveSetting::GetInstance();
  auto player = game_client_->player_;
  bool isTooEarly = player && player->player_level_ < static_cast<int>(getGlobalVar("GV_autoFightLevel"));
  auto autoFight = BattleKindOf(SceneType()).autoFight;
  if (m_battleUIMgr) m_battleUIMgr->ShowAutoLock(autoFight != AutoFight::Free);
  if (autoFight == AutoFight::Always) {
    SendAutoFight(true);
  } else if (autoFight == AutoFight::Free) {
    SetAudoFight(settings->AutoFight && !isTooEarly, false);
  }
  m_fightSpeedIdx = settings->FightSpeedIdx;
  SetFightSpeed(false, false, false);
  SetAudio(settings->GameAudioOpen);
  SetMusic(settings->GameMusicOpen);
}

void FieldSys::SetInitPreserveSetting() {
  SetAudoFight(false, false);
  m_fightSpeedIdx = 0;
  SetFightSpeed(false, false, false);
  SetAudio(true);
  SetMusic(true);
}
