#include "game/battle/formation/FormationHeroInListUI.h"

#include "game/battle/formation/CarriedHero.h"
#include "game/heroes/preview/CardTipsDialogMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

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

void FormationHeroInListUI::SetData(Ref<FormationHeroInListData> data) {
  FormationHeroInfoUI::SetData(data);
  m_data = data;
  ClearState();
  if (!data || !data->hero) return;
  const FormationHero& hero = *data->hero;
  bool isSlotChosen = data->selectModel == EFormationOprType::Slot && data->leaderCanOut && !data->selectLock;
  using enum CarriedHero::State;
  bool isFree = data->selectModel != EFormationOprType::Slot && !hero.onBattle && !hero.isDead;
  m_root->Get<CarriedHero>()->SetState(hero.isSelected ? IsChosen : isFree ? Waits : Stays);
  Show(EStateType::OnBattle, hero.onBattle);
  Show(EStateType::Dead, hero.isDead);
  Show(EStateType::Up, isSlotChosen && !data->enough && !hero.onBattle && !hero.isDead);
  Show(EStateType::Selected, hero.isSelected);
  Show(EStateType::BarbarianPlot, hero.isPlot);
  if (hero.isPlot) ShowPlotCity(Mark(EStateType::BarbarianPlot), hero.cardId);
}
