// BreakItemInfo: one material that a step of equipment needs; a touch tells where it comes from.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"

class BreakItemInfo : public Shared {
 public:
  explicit BreakItemInfo(Ref<GameObject> cell);
  void SetItemData(Ref<GameClient::SCostEntity> cost);  // none hides it
  void Destroy();

 private:
  void OnClick(Ref<GameObject>);

  Ref<GameObject> m_gameObject;
  Ref<GameClient::SCostEntity> m_cost;
};
