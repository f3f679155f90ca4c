// What the player does on the battle's screens, told to the battle.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Ref.h"

class BattleHero;

// What the player wants to strengthen after a lost battle.
ENUM(UpgradeSelfBtnType, std::int32_t, Player = 0, Card = 1, Rune = 2)

class IBattleUICallBack {
 public:
  virtual ~IBattleUICallBack() = default;
  virtual void OnHeroClickSkill(int skillID) = 0;
  virtual void OnFinishScene() = 0;
  virtual void OnQuitScene() = 0;
  virtual void OnAutoFight(bool isAuto) = 0;
  virtual void OnCounsellorSkill(int skillIdx) = 0;
  virtual void OnSetSpeed() = 0;  // the next one
  virtual void OnFightAgain() = 0;
  virtual void OnSound() = 0;
  virtual void OnMusic() = 0;
  virtual void OnPause(bool pause) = 0;
  virtual void OnDestoryFirstBattle() = 0;
  virtual void OnDialogFinished(
      Ref<BattleHero> targetHero) = 0;  // a lesson's step is done; with a target: strike it
  virtual void SkipOpClick() = 0;
  virtual void ShowStatistics() = 0;
  virtual void ShowUpgrade() = 0;
  virtual void OnUpgradeBtnEvent(UpgradeSelfBtnType btnType) = 0;
  virtual void SetLeftPanel() = 0;  // opens or closes the column of the action order
  virtual bool GetShowLeftPanel() = 0;
  virtual void OnSkipBattle() = 0;
};
