// BasePropertyItem: a row of the fashion's properties: a bar, a lock, and how the value would change.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/appearance/wardrobe/FashionPropertyData.h"

class BasePropertyItem : public Shared {
 public:
  BasePropertyItem(Ref<GameObject> item, int index, Ref<IPlayerFashionSysCallback> callback);
  void Show(bool show) { m_item->SetActive(show); }
  void ShowLock(bool show);
  void SetLock(bool isLock);
  void Refresh(Ref<FashionPropertyData> data);
  void ShowValueChange(bool show);
  void SetValueChange(int value);
  void PlayParticle();
  void Destroy();

 private:
  void StretchBar();  // over the room that the lock and the change leave

  Ref<GameObject> m_item, m_particle;
};
