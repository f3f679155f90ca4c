// FormationSys: between the preparation of a battle and the battle. The player sets the line-up; starting
// stores it and sends the command of the request (FormationSysPara), and when the native library has made the
// battle, this leads there.
#pragma once

#include "game/battle/formation/FormationSysBase.h"

struct GuideStep;

class FormationSys : public FormationSysBase {
 public:
  FormationSys() : FormationSysBase(ESubSys::FORMATION) {}

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void RegisterHandler() override;
  void OnBarbarianTeamClick(int teamId) override;

 protected:
  void RegisterInfo(Ref<ChangeSysPara> para) override;
  void StartBattleImpl() override;
  void BackToLastSysImpl() override;
  void SelectCardTypeImpl(Text name) override;
  void ClickHeroImpl(int cardId) override;
  void ClickSlotImpl(std::uint8_t slotId) override;
  void ClickOutImpl(std::uint8_t slotId) override;
  void ClickCancelImpl() override;
  void OnSkipOpClickImpl() override;
  void OnChanged() override { m_placed = LineUp(); }

 private:
  void HandleRuneUseShow(Ref<FromServerData> data);
  void HandleRefreshSouthCmd(Ref<FromServerData> data);

  void IntroduceBoss();
  Text TipsOfMode();
  void ReadForceLimit();

  // The steps of a start: each may ask or refuse.
  void Store();
  void CheckLineUp();
  int CountInTeams() const;
  bool HasFullTeams() const;
  void Forward();
  void Forward_1();

  void OnSpecialGuide(Ref<GuideStep> step);
  void ResetFinish(int position);

  Ref<FormationSysPara> m_para;
  Chosen<StoredLineUp::Heroes> m_placed{"line-up"};
  int m_forceType = 0, m_limitNum = 0;  // the mystery valley wants so many heroes of a kingdom
  Text m_content;                       // that in words
  Ref<GuideStep> m_guideStep;           // points at a hero of the list
};
