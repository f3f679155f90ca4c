// The window of LazyUpMgr: one page for each thing that could grow.
#pragma once

#include "engine/scene/GameObject.h"

class LazyUpMgr;
struct LazyUpConfigData;

class LazyUpEventUI : public Shared {
 public:
  explicit LazyUpEventUI(Ref<LazyUpMgr> callBack);
  void EnableArrows(bool enable);
  void Show(const Ref<LazyUpConfigData>& data);
  void Hide() { m_root->SetActive(false); }
  void Destory() { m_root->Destroy(); }

 private:
  Ref<GameObject> m_root;
  Ref<LazyUpConfigData> m_data;
};
