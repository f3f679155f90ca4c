// The models on the plots. Those that are taken away wait to be used again.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class FarmCropPool : public Shared {
 public:
  Ref<GameObject> GetCrop(const Text& path);  // active; none when there is no such tree
  void ReCycle(const Ref<GameObject>& crop);

 private:
  Ref<GameObject> Create(const Text& path) const;

  Map<Text, List<Ref<GameObject>>> m_cropDic = m_cropDic.New();  // by path, the oldest first
};
