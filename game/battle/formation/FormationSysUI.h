// The line-up screen: the slots, the hero list and the buttons. It knows no rules: it tells what was clicked
// and shows what it is told.
#pragma once

#include "game/battle/formation/FormationHeroInfoUI.h"
#include "game/battle/formation/IFormationBaseInterface.h"

class BoxCollider2D;
class FamilyBigWarTeamUI;
class FormationPanel;
struct FormationInfo;
class HeroPanel;

class FormationSysUI : public Shared {
 public:
  FormationSysUI(Ref<GameObject> screen, Ref<IFormationBaseInterface> callBack);
  void Uninitiate();

  void SetFormationPanelInfo(List<Ref<FormationHeroInfoData>> dataList, int fightNum);
  void SetHeroPanelInfo(List<Ref<FormationHeroInfoData>> dataList, bool resetPosition, int index,
                        Callback<int> reposFinishCall);
  void SetSelectBtns(Text name);
  void SetHeroSkipCheckState(bool isCheck);
  void EnableSkipHeroOpBtn(bool enable);
  void OnlyStores();  // no battle follows
  void ShowEnemies(const List<Ref<FormationInfo>>& enemies);
  void ShowTips(Text tipsStr);
  void ShowRemainTime(int remainTime, Callback<> finishCall);  // in seconds, in place of an earlier one
  void ShowTeams(int chosen);                                  // those of the barbarian breakout, from 0

  void ShowFamBigWarTeamGO(int townID);  // the towns of the family city war
  int GetBigWarSelectTownID() const;     // -1 without them

  Ref<BoxCollider2D> GetSpecialBoxCollider(int index, Text btnName) const;  // of a row, for the tutorial

 private:
  void BindTeams();

  Ref<GameObject> m_formationSysUI;
  Ref<IFormationBaseInterface> m_callBack;
  Ref<FormationPanel> m_formationPanel;
  Ref<HeroPanel> m_heroPanel;
  Ref<Label> m_expeditionTips;
  Ref<GameObject> m_skipHeroOpBtn, m_BarbarianTeamGo;
  Ref<FamilyBigWarTeamUI> m_famBigWarTeamUI;
};
