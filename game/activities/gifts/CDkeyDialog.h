// CDkeyDialog: where a gift code is entered. Its object belongs to the screen that opens it.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"

class CDkeyDialog : public Shared, public Single<CDkeyDialog> {
 public:
  void Open(Ref<GameObject> dialog);
  void Show(bool isShown);

  bool m_isInit = false;  // false: looks for its widgets when it opens next

 private:
  void Init();
  void Submit();

  Ref<GameObject> m_dialog;
};
