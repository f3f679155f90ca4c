// PVPHeroChooseSysUI: the choice of heroes while an opponent waits or chooses too: one's own heroes and
// line-up, beside those of the opponent. It tells what was touched and shows what it is told.
#pragma once

#include "game/battle/formation/FormationHeroInListUI.h"
#include "game/battle/formation/IFormationBaseInterface.h"
#include "game/core/TimerHelper.h"

class HeroTypeBtn;
class MineHeroPanel;

ENUM(ENextBtnState, std::int32_t, Normal = 0, Gray = 1, Active = 2)

// All heroes of the player.
class AllHeroPanel : public Shared {
 public:
  AllHeroPanel(Ref<GameObject> list, Ref<IFormationBaseInterface> callBack);
  void SetCardInfo(List<Ref<FormationHeroInfoData>> heroes, bool resetPosition);

 private:
  Ref<GameObject> m_list;
  Ref<IFormationBaseInterface> m_callBack;
  List<Ref<FormationHeroInListUI>> m_rows = m_rows.New();
};

// The opponent's six.
class EnemyHeroPanel : public Shared {
 public:
  explicit EnemyHeroPanel(Ref<GameObject> list);
  void SetEnemyHeroInfo(List<Ref<FormationHeroInfoData>> heroes);
  void Enable(bool enable) { m_list->SetActive(enable); }

 private:
  Ref<GameObject> m_list;
  List<Ref<FormationHeroInfoUI>> m_rows = m_rows.New();
};

class PVPHeroChooseSysUI : public Shared {
 public:
  PVPHeroChooseSysUI(Ref<GameObject> screen, Ref<IFormationBaseInterface> callBack);  // hidden at first
  ~PVPHeroChooseSysUI() override;
  void Enable(bool enable);
  void Destory();

  void SetHeroPanelInfo(List<Ref<FormationHeroInfoData>> heroes, bool resetPosition);
  void SetSelectBtns(Text name);  // the filter's button
  void SetMineHeroInfo(List<Ref<FormationHeroInfoData>> slots, int fightNum);
  void SetEnemyHeroInfo(List<Ref<FormationHeroInfoData>> heroes);
  void ShowQuesttionPanel(bool togetherPick);  // else the opponent's heroes
  void ShowEnemyTips(bool show);               // that the opponent chooses now
  void ShowSelectShelter(Text why);            // lies over the player's heroes; "" takes it away

  void EnableUpDownBtn(bool enable);
  void SetNextBtnState(ENextBtnState state);
  void NameNextStep(Text step);
  void SetRemainCount(Text count);
  void setLeftTime(Text time);

  void ShowTogetherCoin();                           // who is first
  void FlipTheCoin(bool isFirst, Callback<> ended);  // and how that is decided
  void OnNextStep();
  void OnGiveUp();

 private:
  void SetCoins(bool isFirst);
  void ShowCoins(bool show);
  void StopCoin();

  Ref<GameObject> m_root;
  Ref<IFormationBaseInterface> m_callBack;
  Ref<AllHeroPanel> m_allPanel;
  Ref<EnemyHeroPanel> m_enemyHeroListPanel;
  Ref<MineHeroPanel> m_mineHeroPanel;
  List<Ref<HeroTypeBtn>> m_heroTypeBtn;
  Vec3 m_mineFlipPos;
  Ref<GameObject> m_flipGo;  // the coin in the air
  Timer m_timers[3];
};
