// The base of the systems in which a line-up is set. They say in RegisterInfo which one, for what and on
// which screen, and in the ...Impl operations what a click does.
#pragma once

#include "abi/BattleEnums.h"
#include "game/battle/formation/FormationBoard.h"
#include "game/battle/formation/FormationSysPara.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"

class FormationSysBase : public SubSysBase, public FormationBoard {
 public:
  using SubSysBase::SubSysBase;

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;

  void StartBattle() override { StartBattleImpl(); }
  void BackToLastSys() override { BackToLastSysImpl(); }
  void SelectCardType(Text name) override { SelectCardTypeImpl(name); }
  void ClickHero(int cardId) override { ClickHeroImpl(cardId); }
  void ClickSlot(std::uint8_t slotId) override { ClickSlotImpl(slotId); }
  void ClickOut(std::uint8_t slotId) override { ClickOutImpl(slotId); }
  void ClickCancel() override { ClickCancelImpl(); }
  void OnSkipOpClick() override { OnSkipOpClickImpl(); }
  void OnUpDownClick(bool up) override { OnUpDownClickImpl(up); }
  void OnBarbarianTeamClick(int teamId) override;
  void OnShowPlotPanel() override;

  void LockHero() { m_formationLogic->AddOpr({EFormationOprType::Lock, nullptr}); }

 protected:
  virtual void RegisterInfo(Ref<ChangeSysPara> /*para*/) {}
  virtual void StartBattleImpl() {}
  virtual void BackToLastSysImpl() {}
  virtual void SelectCardTypeImpl(Text name) { Filter(name); }
  virtual void ClickHeroImpl(int cardId) { Click({EFormationOprType::Hero, cardId}); }
  virtual void ClickSlotImpl(std::uint8_t slotId) { Click({EFormationOprType::Slot, slotId}); }
  virtual void ClickOutImpl(std::uint8_t /*slotId*/) { Click({EFormationOprType::Out, nullptr}); }
  virtual void ClickCancelImpl() { Cancel(); }
  virtual void OnSkipOpClickImpl() { ChangeSkipOp(); }
  virtual void OnUpDownClickImpl(bool up) { PlaceAll(up); }

  void SetSlotOpenInfo(const List<Ref<FormationHeroInfoData>>& slots) override;

  GameClient::EArmyForm m_armyForm = GameClient::EArmyForm_Normal;
  Chosen<int> m_team{"team"};  // of the barbarian breakout's three, from 0

 private:
  void ShowTeam();
  void NoteOpenSlots();
  Ref<FormationSpecialLimit> LimitOfMode() const;
  void CardAutoFormation();

  // Slots: open when the player first came here since he began, open now, and told so.
  Text m_slotsOf;
  Map<std::uint8_t, bool> m_slotOpenInit, m_slotOpenCur = m_slotOpenCur.New(),
                                          m_slotOpenHasShow = m_slotOpenHasShow.New();
  List<int> m_cardAutoFormation;  // heroes that are placed by themselves, once
};
