// Whom a skill of the expedition heals, or brings back.
#pragma once

#include "game/pve/expedition/IExpeditionUICallBack.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

// One row. It holds the data last shown because the button needs it long after Show has returned.
class ExpeditionAddHpItemUI : public Shared {
 public:
  explicit ExpeditionAddHpItemUI(Ref<GameObject> row);
  void Show(Ref<ExpeditionAddHpItemData> data);

 private:
  void AddCardHp();

  Ref<GameObject> m_root;
  Ref<NormalCardHeadUI> m_head;
  Ref<ExpeditionAddHpItemData> m_data;
};

class ExpeditionAddHpUI : public UIBase {
 public:
  ExpeditionAddHpUI();
  void SetData(Ref<ExpeditionAddHpData> data, bool reposition);
  // What was last set, null included; closing the window by its button does not clear it.
  Ref<ExpeditionAddHpData> Data() const { return m_data; }

 private:
  CellPool<ExpeditionAddHpItemUI> m_rows;
  Ref<ExpeditionAddHpData> m_data;
};
