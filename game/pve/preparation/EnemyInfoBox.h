// An enemy of the stage that is being prepared, and the note that explains one.
#pragma once

#include "game/battle/formation/FormationInfo.h"

class EnemyInfoBox : public Shared {
 public:
  explicit EnemyInfoBox(Ref<GameObject> box) : m_cardHead(New<NormalCardHeadUI>(box)) {}
  void Show(Ref<::FormationInfo> info);
  void Hide() { m_cardHead->Hide(); }
  Ref<GameObject> BoxGO() const { return m_cardHead->BoxGO(); }

  Ref<::FormationInfo> FormationInfo;

 private:
  Ref<NormalCardHeadUI> m_cardHead;
};

class EnemyTipsBox : public Shared {
 public:
  explicit EnemyTipsBox(Ref<GameObject> tips);
  void Show(Ref<FormationInfo> info, float posX);
  void Hide() { m_tipsObj->SetActive(false); }

 private:
  Ref<GameObject> m_tipsObj;
  Ref<NormalCardHeadUI> m_cardHead;
  int m_tipsBgH;  // without a text
};
