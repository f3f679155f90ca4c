/*
 * Runs the heroes' rows: SetFieldWinResult fills and places them, hides them, then brings them on
 * singly, while Update passes the time on to each row.
 */
#include "game/battle/results/BattleResultHerosBox.h"

#include "engine/ui/Grid.h"

BattleResultHerosBox::BattleResultHerosBox(Ref<GameObject> parent)
    : m_grid(parent->FindComponent<Grid>("Heros")) {
  for (std::size_t i = 0; i < m_heros.size(); ++i)
    m_heros[i] = New<AfterHeroUIMgr>(parent->Find(Str("Hero", i)));
}

void BattleResultHerosBox::HideAll() {
  for (auto& hero : m_heros) hero->Hide();
}
void BattleResultHerosBox::Update(double time) {
  for (auto& hero : m_heros) hero->Update(time);
}

// All are placed first: they keep their places while one after the other shows.
Task BattleResultHerosBox::SetFieldWinResult(List<Ref<AfterHaveHeadData>> heroDataList) {
  constexpr double time = 0.05, levelUpTime = 0.1;
  // Heroes beyond the rows are left out: of eight, the first six show.
  int count = std::min(heroDataList.Count(), static_cast<int>(m_heros.size()));
  for (int i = 0; i < count; ++i) m_heros[i]->SetData(heroDataList[i]);
  if (m_grid) m_grid->Reposition();
  HideAll();
  for (int i = 0; i < count; ++i) {
    auto growth = heroDataList[i]->BaseData;
    m_heros[i]->SetData(heroDataList[i]);
    // A risen level holds up what follows for 0.1 s instead of 0.05, after the last hero too.
    co_await Seconds(growth->LevelAfter > growth->LevelBefore ? levelUpTime : time);
  }
}
