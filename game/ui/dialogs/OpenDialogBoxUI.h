// OpenDialogBoxUI: announces a system that has opened, with a button to go there.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

struct OpenDialogBoxData : Shared {
  int LimitType = 0;  // GameClient::ELimitSystemType
  Text IconName, SysName;
};

class OpenDialogBoxUI : public Shared {
 public:
  OpenDialogBoxUI(Ref<GameObject> boxGO, Callback<int> clickCall);
  void Show(Ref<OpenDialogBoxData> data);
  void Hide() { m_boxGO->SetActive(false); }

 private:
  void OnBtnClick(Ref<GameObject>);

  Ref<GameObject> m_boxGO;
  Callback<int> m_clickCall;
  Ref<OpenDialogBoxData> m_dialogData;
};
