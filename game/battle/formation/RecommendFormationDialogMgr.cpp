/*
 * Creates the recommendation window on first use and feeds it the table's row for a scene. Enable
 * and Destroy do nothing while there is no window.
 */
#include "game/battle/formation/RecommendFormationDialogMgr.h"

#include "game/battle/formation/RecommendFormationDataMap.h"
#include "game/battle/formation/RecommendFormationDialogUI.h"
#include "game/config/VNLocalDataManager.h"

void RecommendFormationDialogMgr::Show(Text sceneName) {
  auto table = VNLocalDataManager::GetLocalDataMap<RecommendFormationDataMap>();
  if (!table) return;
  // The window object can outlast its root, so a missing root also leads to a new window; SetData
  // needs a living one.
  if (!m_recommendFormationDialogUI || !m_recommendFormationDialogUI->GetRoot()) {
    m_recommendFormationDialogUI = New<RecommendFormationDialogUI>();
  }
  m_recommendFormationDialogUI->SetData(table->GetDataBySceneName(sceneName));
}

void RecommendFormationDialogMgr::Enable(bool enable) {
  if (m_recommendFormationDialogUI) m_recommendFormationDialogUI->Enable(enable);
}

void RecommendFormationDialogMgr::Destroy() {
  if (m_recommendFormationDialogUI) m_recommendFormationDialogUI->Destroy();
  m_recommendFormationDialogUI = nullptr;
}
