// The battle is decided: the heroes rejoice or mourn, the results come, and what they bring is presented. The
// result screens themselves are in results/.

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "engine/scene/Clock.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/hud/FieldWarnningDialogMgr.h"
#include "game/battle/results/RankNoUpDialog.h"
#include "game/battle/results/RankResultInfo.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/RuneBag.h"
#include "game/pvp/tournament/ConquerBattleTopSys.h"
#include "game/scene/AudioEventData.h"
#include "game/scene/GameAudioMgr.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/ui/PublicDialogSys.h"

using namespace GameClient;

void FieldSys::HandleFieldResultsCmd(std::uint8_t fieldScore, Ref<FieldReward> rewards, float criRate) {
  constexpr double endDelay = 0.5, bossEndDelay = 5;  // seconds
  GuideSys::ExcuteNextGuide();
  m_endBattleTime =
      m_stateTime + (m_bossCount > 0 && SceneType() != ESceneType_Show ? bossEndDelay : endDelay);
  m_fieldScore = fieldScore;
  m_rewards = rewards;
  m_critRate = criRate;
  SetCelebrate(fieldScore != 0);
  EndPause();
  if (m_battleUIMgr) {
    m_battleUIMgr->EnableBattlePanel(false);
    m_battleUIMgr->EnableSetting(false);
  }
  FieldWarnningDialogMgr::GetInstance()->Destroy();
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
  m_inAddSpeedSkip = false;
  auto core = VornCore::GetIntance();
  if (!std::exchange(core->needMaxLvExp, false)) PublicDialogSys::GetInstance()->HideTextDialog();
  ChatDialogMgr::GetInstance()->Show(false);
  Clock::SetTimeScale(1);
  if (m_cameraMgr) m_cameraMgr->HandleCameraCmd(resultView);
  bool hasWon = m_fieldScore != 0;
  if (m_afterBattleUIMgr) hasWon ? ShowWin() : ShowLose();
  AudioEventData::Send(
      AudioEventData::CreateAudioSetVolumeEvent(core->GetAudioMgr()->CurMusic(), quietMusic));
  AudioEventData::Play(hasWon ? AudioType::FightWin : AudioType::FightLose);
  if (!hasWon) FinishBattleEndShow();
  if (m_battleUIMgr) m_battleUIMgr->ShowAddSpeedSkipPanel(false);
  SetFightSpeed(false, false, true);
}

// --- What the battle has brought, one after the other: a hero, a level, what that opens, runes.

bool FieldSys::CheckHeroCard() {
  if (!m_rewards || !m_rewards->other_reward_) return false;
  auto hero = m_rewards->other_reward_.Find([](const Ref<PlayerReward>& reward) {
    return reward->reward_type_ == ERewardType_Card || reward->reward_type_ == ERewardType_CardToFrag;
  });
  if (!hero) return false;
  int fragments = hero->reward_type_ == ERewardType_CardToFrag ? static_cast<int>(hero->reward_count_) : 0;
  CardShowDialog::GetInstance()->Show(game_client_->card_bag_->getGameCard(hero->reward_id_),
                                      {this, &FieldSys::AfterHeroCard}, fragments, true);
  return true;
}

void FieldSys::AfterHeroCard() {
  DestinyActiveShowMgr::GetInstance()->Show({this, &FieldSys::CheckLevelUp}, -1, -1);
}

void FieldSys::CheckLevelUp() {
  if (m_dialogData) return ShowLeaderLevelUpDialog();
  CheckShowOpen();
  for (auto rune : m_runeInstList) {
    if (rune) PublicDialogSys::GetInstance()->ShowRewardRuneDialog(rune);
  }
  m_runeInstList.Clear();
}

void FieldSys::ShowLeaderLevelUpDialog() {
  constexpr float softer = 0.5f;
  AudioEventData::Send(AudioEventData::CreateAudioSetVolumeEvent(AudioType::FightWin, softer));
  LeadLevelUpDialog::ShowLeadLevelUpDialog(*m_dialogData, {this, &FieldSys::LevelUpCloseCall});
}

void FieldSys::CheckShowOpen() {
  Callback<bool> toLobby = {this, &FieldSys::ToLobbyCallBack};
  bool isShown = false;
  if (IsHeroStory() && m_fieldScore != 0 && m_isFirstAttack) {
    isShown = NewSysOpenDialog::CheckFieldNeedShow(m_fieldSysPara->m_fieldID, toLobby);
    m_checkFieldOpenInfo.reset();
  }
  if (auto stage = std::exchange(m_checkFieldOpenInfo, std::nullopt)) {
    isShown |= NewSysOpenDialog::CheckFieldNeedShow(stage->SceneId, stage->NodeId, toLobby);
  }
  if (auto level = std::exchange(m_dialogData, std::nullopt)) {
    isShown |= NewSysOpenDialog::CheckLevelNeedShow(level->PreLeadLevel, level->CurLeadLevel, toLobby);
  }
  if (isShown || NewSysOpenDialog::CheckLobbyShopDialog(toLobby)) return;
  if (m_cameraMgr) m_cameraMgr->EnableCamera(true);
}

void FieldSys::ShowRuneDialogs(List<int> runeIds) {
  for (int id : runeIds) m_runeInstList.Add(game_client_->rune_bag_->GetRuneInst(id));
}

// --- What comes apart from the results.

void FieldSys::handleChallegeHistoryRankCmd(int old_grade, int new_grade, int old_sort, int new_sort,
                                            int old_sort_max, int reward_money) {
  if (reward_money > 0) RankNoUpDialog::GetInstance()->Show(reward_money, new_sort, old_sort_max);
  m_rankResult = New<RankResultInfo>();
  m_rankResult->RankPoint = new_grade;
  m_rankResult->ChangePoint = new_grade - old_grade;
  m_rankResult->RankNo = new_sort;
  m_rankResult->RankChangeNo = old_sort - new_sort;
  if (m_endBattleTime < 0) CheckRankResult();
}

void FieldSys::HandlePvpSerialResultCmd(Rewards serial_rewards, Rewards shut_rewards) {
  m_serialRewards = serial_rewards;
  m_shutRewards = shut_rewards;
}

void FieldSys::handleRevangeReplayExtraInfoCmd(int level_id, Text player_name, int head_icon_id,
                                               int fability) {
  m_revangeReplayHeadInfo = {level_id, player_name, head_icon_id, fability};
}

void FieldSys::ConquerFighterFailed(int fighter_index) {
  if (SceneType() == ESceneType_Conquer)
    ConquerBattleTopSys::HeroFailed(VNFormationTools::GetTeamIdx(fighter_index));
}
