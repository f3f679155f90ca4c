/*
 * Keeps one dialog of statistics for several openings. Show builds it when there is none and fills
 * it with new data; Hide(false), which the dialog's own callback calls, only switches it off,
 * while Hide(true) takes it down for good.
 */
#include "game/battle/results/StatisticsDialogMgr.h"

#include "game/battle/results/AfterStatistics.h"
#include "game/core/VornCore.h"
#include "game/ui/pubmethod/Templates.h"

void StatisticsDialogMgr::Show(Map<int, Ref<GameClientDamageInfo>> damageShow) {
  if (!m_dialogGO) {
    m_dialogGO = PubMethod::OnScreen("FieldSys/BattleStatistics");
    m_damageStatistics = New<AfterStatistics>(m_dialogGO, Callback<>(this, [this] { Hide(false); }));
  }
  m_damageStatistics->SetStatistics(damageShow);
}

void StatisticsDialogMgr::Hide(bool destroy) {
  if (!m_dialogGO) return;
  m_damageStatistics->Enable(false);
  if (!destroy) return;
  Destroy(m_dialogGO);
  m_damageStatistics = nullptr;
}

void StatisticsDialogMgr::Update(double time) {
  if (m_dialogGO) m_damageStatistics->Update(time);
}
