// FormationDialog: the line-up screen for features that aren't in the formation system. They give the heroes
// and where these stand, hear of each click once it has done its work, read the slots when the player starts,
// and close it.
#pragma once

#include "game/battle/formation/FormationBoard.h"
#include "game/ui/TheWindow.h"

class FormationDialog : public Shared, public FormationBoard, public SingleWindow<FormationDialog> {
 public:
  using Cards = FormationLogic::Cards;
  using Posts = FormationLogic::Posts;

  void ShowDialog(EFormationUiType uiType, FieldEnterType enterType, Cards gameCardDict, Posts cardSlotDict,
                  Ref<IFormationBaseInterface> callback);
  void RefreshDialog(Posts cardSlotDict, List<int> onBattleCards);  // none of these: as they were
  void Destory() { CloseScreen(); }
  void Destroy() { Destory(); }  // with the visit

  Map<std::uint8_t, Ref<FormationSlot>> GetSlotDict() const { return m_formationLogic->GetSlotDict(); }
  Ref<FormationSysUI> GetFormationSysUi() const { return m_formationSysUI; }

  void StartBattle() override { m_callback->StartBattle(); }
  void BackToLastSys() override;
  void SelectCardType(Text name) override;
  void ClickHero(int cardId) override;
  void ClickSlot(std::uint8_t slotId) override;
  void ClickOut(std::uint8_t slotId) override;
  void ClickCancel() override;
  void OnSkipOpClick() override;
  void OnUpDownClick(bool up) override;
  void OnBarbarianTeamClick(int teamId) override { m_callback->OnBarbarianTeamClick(teamId); }
  void OnShowPlotPanel() override { m_callback->OnShowPlotPanel(); }

 private:
  Ref<IFormationBaseInterface> m_callback;
};
