// The chart that tells which kinds of heroes beat which; a battle's story shows it.
#pragma once

#include "game/core/TimerHelper.h"

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/ui/TheWindow.h"

class RestraintDialogUI : public Shared {
 public:
  explicit RestraintDialogUI(Callback<> HideCall);
  void Enable(bool show);
  void PlayHideAnim();
  void Destroy();

 private:
  void OnClick(Ref<GameObject>);
  void Hide() { Enable(false); }

  Ref<GameObject> m_gameObject;
  Callback<> m_hideCall;
  Timer m_timerId4Close;
};

class RestraintDialogMgr : public Shared, public SingleWindow<RestraintDialogMgr> {
 public:
  void ShowRestraintDialog(Callback<> HideCall);  // the first request's callback serves all
  void Destroy();

 private:
  Ref<RestraintDialogUI> m_restraintDialogUI;
};
