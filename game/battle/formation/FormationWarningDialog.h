// A warning over the line-up screen, with one button.
#pragma once

#include "engine/scene/GameObject.h"

class FormationWarningDialog : public Shared {
 public:
  static Ref<FormationWarningDialog> GetInstance();
  void Show(Text warning);

 private:
  void Init();
  void OnClose() { m_dialogGO->Destroy(); }

  Ref<GameObject> m_dialogGO;
};
