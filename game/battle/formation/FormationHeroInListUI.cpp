/*
 * Shows heroes as rows of a list and reports the one that is touched. Fill reuses the rows there
 * are, makes those still lacking and hands each its data; SetData then derives the marks from the
 * hero's flags and the step in progress. Handlers are bound once and read m_data when they fire,
 * so a reused row reports the hero it shows now.
 */
#include "game/battle/formation/FormationHeroInListUI.h"

#include "game/battle/formation/CarriedHero.h"
#include "game/battle/formation/FormationSysPredefine.h"
#include "game/heroes/preview/CardTipsDialogMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

FormationHeroInListUI::FormationHeroInListUI(Ref<GameObject> instance, Callback<int> ClickHero,
                                             bool enableLongPressListener)
    : FormationHeroInfoUI(instance) {
  auto forHero = [this](Callback<int> call) {
    return UIMsgDelegate(this, [this, call] {
      if (m_data && m_data->hero) call(m_data->hero->cardId);
    });
  };
  VNCommonFunc::AddBtnMsg(instance, forHero(ClickHero));
  instance->GetOrAdd<CarriedHero>()->Set(forHero(ClickHero), false);
  if (enableLongPressListener)
    VNCommonFunc::AddLongPressListener(instance, forHero(&CardTipsDialogMgr::ShowTips));
}

void FormationHeroInListUI::Fill(List<Ref<FormationHeroInListUI>> rows, const Ref<GameObject>& list,
                                 const List<Ref<FormationHeroInfoData>>& heroes, const Callback<int>& click) {
  for (int i = 0; i < heroes.Count(); ++i) {
    // With 3 rows and 5 heroes, rows 3 and 4 are made on their turn, so the index below is in
    // range.
    if (i == rows.Count()) {
      auto row = PubMethod::GetInstanceGObyPath(FormationSysPredefine::m_heroInList, list);
      row->SetName(Str(row->Name(), i));
      rows.Add(New<FormationHeroInListUI>(row, click, true));
    }
    rows[i]->SetData(heroes[i].As<FormationHeroInListData>());
  }
  // Rows left from a longer list are hidden and kept; SetData switches them on again.
  for (int i = heroes.Count(); i < rows.Count(); ++i) rows[i]->Enable(false);
}

void FormationHeroInListUI::SetData(Ref<FormationHeroInListData> data) {
  FormationHeroInfoUI::SetData(data);
  m_data = data;
  // Before the return below, so that a row without a hero keeps no old marks.
  ClearState();
  if (!data || !data->hero) return;
  const FormationHero& hero = *data->hero;
  bool isSlotChosen = data->selectModel == EFormationOprType::Slot && data->leaderCanOut && !data->selectLock;
  using enum CarriedHero::State;
  bool isFree = data->selectModel != EFormationOprType::Slot && !hero.onBattle && !hero.isDead;
  // A picked hero passes the test for isFree too, so isSelected is asked first.
  m_root->Get<CarriedHero>()->SetState(hero.isSelected ? IsChosen : isFree ? Waits : Stays);
  Show(EStateType::OnBattle, hero.onBattle);
  Show(EStateType::Dead, hero.isDead);
  Show(EStateType::Up, isSlotChosen && !data->enough && !hero.onBattle && !hero.isDead);
  Show(EStateType::Selected, hero.isSelected);
  Show(EStateType::BarbarianPlot, hero.isPlot);
  if (hero.isPlot) ShowPlotCity(Mark(EStateType::BarbarianPlot), hero.cardId);
}
