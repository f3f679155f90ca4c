// A wheel to choose one of a few words from.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class FuWenFiltrateTypeUI : public Shared {
 public:
  // Submits the index of the word in the middle.
  FuWenFiltrateTypeUI(Text title, List<Text> list, Callback<int> submit);
  void Destroy() { ::Destroy(m_ui); }

 private:
  Ref<GameObject> m_ui;
};
