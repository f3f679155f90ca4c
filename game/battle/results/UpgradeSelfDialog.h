// UpgradeSelfDialog: asks after a defeat where the player wants to grow. A choice closes it first.
#pragma once

#include "game/battle/results/UpgradeSelfBoxUI.h"
#include "game/core/TheOne.h"

class UpgradeSelfDialog : public Shared, public Single<UpgradeSelfDialog> {
 public:
  void Show(Callback<UpgradeSelfBtnType> btnCall);
  void Destroy();

 private:
  void Init();
  void OnUpgradeBtnEvent(UpgradeSelfBtnType btnType);

  Ref<GameObject> m_dialogGO;
  Ref<UpgradeSelfBoxUI> m_boxUI;
  Callback<UpgradeSelfBtnType> m_btnCall;
};
