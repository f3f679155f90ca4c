// The note that explains a possible drop of a stage.
#pragma once

#include "engine/scene/GameObject.h"

class ItemNormalUI;
struct DropTipsInfoData;

class FieldDropInfoBox : public Shared {
 public:
  explicit FieldDropInfoBox(Ref<GameObject> tips);
  void Show(Ref<DropTipsInfoData> drop, float posX);
  void Hide() { m_tipGO->SetActive(false); }

 private:
  Ref<GameObject> m_tipGO;
  Ref<ItemNormalUI> m_normalUI;
  int m_tipsBgDefautH;  // without a text
};
