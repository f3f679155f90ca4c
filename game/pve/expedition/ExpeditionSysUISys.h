// The expedition's main screen, over its scene: how far the player is, who stands in the
// way, and the buttons.
#pragma once

#include "game/pve/expedition/IExpeditionUICallBack.h"
#include "game/ui/UIBase.h"

struct ExpeditionData {
  int m_chances = 0;  // resets left
  Text m_degreeLabel = "";
  bool m_normal = true;
  int m_totalStep = 0, m_curStep = 0;
  Text m_challengerName = "";
  int m_starNum = 0;
};

class ExpeditionSysUISys : public UIBase {
 public:
  explicit ExpeditionSysUISys(Ref<IExpeditionUICallBack> callBack);
  void SetData(const ExpeditionData& data);

  void ShowPassPanel(bool show);  // nobody is left to fight
  void ShowTitle(bool show) { Show("Title_ExpeditionTitle", show); }
  void ShowAttackBtn(bool show) { Show("Btn_Attack", show); }
  void ShowMopUpBtn(bool show) { Show("Button_MopUp", show); }
  void ShowPassRewardActive(bool show) { ShowActive("Button_PassReward", show); }
  void ShowStarRewardActive(bool show) { ShowActive("Button_StarReward", show); }
  void EnableChallengeBtn(bool enable);
  void ShowBuffInfo(Text text);
  bool BuffInfoActive() const;
  void EnableShelter(bool enable) { Show("Container_Shelter", enable); }
  void RepositionBtnOnRight();
  void RefreshStarNum(int num);
  void SetRespawnRedShow();

 private:
  void Show(const char* part, bool show) { m_root->Find(part)->SetActive(show); }
  void ShowActive(const char* button, bool show) { m_root->Find(button)->Find("Active")->SetActive(show); }

  Ref<GameObject> m_passPanel;
};
