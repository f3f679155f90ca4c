// The story: people of the game talk to each other, a line at a time (DialogMap).
#pragma once

#include "engine/scene/GameObject.h"
#include "game/guide/IDialogCallBack.h"

class DialogUIMgr : public Shared {
 public:
  explicit DialogUIMgr(Ref<GameObject> /*camera*/) {}
  void Uninitiate() {}
  void SetEnable(bool /*enable*/) { NotBuilt("DialogUIMgr::SetEnable"); }
};

class DialogMgr : public Shared {
 public:
  void SetDialogUI(Ref<DialogUIMgr>, Ref<IDialogCallBack> callBack) { m_callBack = callBack; }
  void SetDialog(Text /*dialogID*/) {
    NotBuilt("DialogMgr::SetDialog");
    m_callBack->OnDialogFinish();
  }
  void UpdateDialog(double /*time*/) {}
  void FinishDialog() {}
  void Uninititate() {}

 private:
  Back<IDialogCallBack> m_callBack;
};
