// UpgradeSelfDialog: asks after a defeat where the player wants to grow. A choice closes it first.
#pragma once

#include "game/battle/results/UpgradeSelfBoxUI.h"

class UpgradeSelfDialog : public Shared {
 public:
  static Ref<UpgradeSelfDialog> GetInstance();
  void Show(Callback<UpgradeSelfBtnType> btnCall);
  void Destroy();

 private:
  void Init();
  void OnUpgradeBtnEvent(UpgradeSelfBtnType btnType);

  Ref<GameObject> m_dialogGO;
  Ref<UpgradeSelfBoxUI> m_boxUI;
  Callback<UpgradeSelfBtnType> m_btnCall;
};
