// CardStarUpCheckDialog: asks before a hero gets a star.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

// Holds one pending callback at a time: a second ShowDialog replaces the first one's, and hiding
// the dialog doesn't run it.
class CardStarUpCheckDialog : public Shared {
 public:
  explicit CardStarUpCheckDialog(Ref<GameObject> parent);
  void ShowDialog(Callback<> callBack, Text cost);
  void HideDialog();
  void Destroy() { ::Destroy(m_dialog); }

 private:
  void OnConfirm(Ref<GameObject>);

  Ref<GameObject> m_dialog;
  Callback<> m_callBack;
};
