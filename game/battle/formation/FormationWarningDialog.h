// A warning over the line-up screen, with one button.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"

class FormationWarningDialog : public Shared, public Single<FormationWarningDialog> {
 public:
  void Show(Text warning);
  void Destroy() { ::Destroy(m_dialogGO); }

 private:
  void Init();

  Ref<GameObject> m_dialogGO;
};
