// A row of the hero list.
#pragma once

#include "game/battle/formation/FormationHeroInfoUI.h"
#include "game/battle/formation/FormationLogic.h"

struct FormationHeroInListData : FormationHeroInfoData {
  Ref<FormationHero> hero;
  EFormationOprType selectModel = EFormationOprType::None;  // what waits for its second click
  bool leaderCanOut = false;
  bool selectLock = false;  // the chosen slot is locked
  bool enough = false;      // the line-up is full
};

class FormationHeroInListUI : public FormationHeroInfoUI {
 public:
  FormationHeroInListUI(Ref<GameObject> instance, Callback<int> ClickHero, bool enableLongPressListener);
  void SetData(Ref<FormationHeroInListData> data);
  // A row in the list for each hero, made as far as there is none yet; tells who is touched.
  static void Fill(List<Ref<FormationHeroInListUI>> rows, const Ref<GameObject>& list,
                   const List<Ref<FormationHeroInfoData>>& heroes, const Callback<int>& click);

 private:
  enum class EStateType : std::uint8_t { OnBattle, Dead, Up, Selected, BarbarianPlot };

  Ref<FormationHeroInListData> m_data;
};
