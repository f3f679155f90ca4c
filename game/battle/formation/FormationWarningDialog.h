// A warning over the line-up screen, with one button.
#pragma once

#include "engine/scene/GameObject.h"

class FormationWarningDialog : public Shared {
 public:
  static Ref<FormationWarningDialog> GetInstance();
  void Show(Text warning);
  void Destroy() { ::Destroy(m_dialogGO); }

 private:
  void Init();

  Ref<GameObject> m_dialogGO;
};
