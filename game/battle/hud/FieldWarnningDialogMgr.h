// FieldWarnningDialogMgr: banners that warn of what is about to happen in a battle, each played once; some
// leave a button that tells more. Whoever asks for one is answered exactly once: when its banner has played,
// when the next warning takes its place, or at once when there is nothing to play.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"
#include "game/ui/InteractedSysUiCacheMgr.h"

class Panel;
struct FieldWarnningData;

class FieldWarnningDialogUI : public Shared, public IInteractedSysUiCallback {
 public:
  FieldWarnningDialogUI();

  void Show(Ref<FieldWarnningData> m_data, Callback<> m_callback);  // m_data: none hides all
  void Enable(bool enable) override;
  void Destroy() override;
  Ref<GameObject> gameObject() const { return m_root; }

 private:
  bool ShowDialog();  // the banner; false when there is none
  void OnDialogEnd();
  void ShowBtn();
  void ShowTips();
  void HandleCallBack();

  Ref<GameObject> m_root, m_banner, m_btnAndTips;
  Ref<Panel> m_clock;                                                        // runs until the banner's end
  Map<Text, Ref<GameObject>> m_banners = Map<Text, Ref<GameObject>>::New();  // by path
  Ref<FieldWarnningData> m_data;
  Callback<> m_callback;
};

class FieldWarnningDialogMgr : public Shared, public Single<FieldWarnningDialogMgr> {
 public:
  void Show(Text id, Callback<> callback);
  void Enable(bool enable);
  void Fade(float seconds, float alpha);  // what is shown now
  void Destroy();  // the battle is over: nothing of it shows any more; kept for the next one

 private:
  Ref<FieldWarnningDialogUI> m_fieldWarnningDialogUi;
};
