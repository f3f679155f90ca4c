// The note that explains an item among the results of a sweep.
#pragma once

#include "engine/scene/GameObject.h"

class Sprite;
struct DropTipsInfoData;

class DropTipsBoxUI : public Shared {
 public:
  explicit DropTipsBoxUI(Ref<GameObject> box);
  void Show(Ref<DropTipsInfoData> drop, Vec3 at);
  void Hide() { m_boxGO->SetActive(false); }

 private:
  Ref<GameObject> m_boxGO;
  Ref<Sprite> m_tipsBg, m_AddNum;  // m_AddNum: the small mark at the item's corner
  int m_tipsBgDefautH;             // without a text
};
