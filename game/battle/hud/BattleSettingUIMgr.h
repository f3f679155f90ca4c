// BattleSettingUIMgr: the panel of a paused battle: sound, music, go on, leave. It outlives its battle as the
// battle's screen does.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/battle/hud/IBattleUICallBack.h"
#include "game/ui/InteractedSysUiCacheMgr.h"

class BattleSettingUIMgr : public Shared, public IInteractedSysUiCallback {
 public:
  explicit BattleSettingUIMgr(Ref<IBattleUICallBack> callBack);
  void Enable(bool enable) override;
  void Destroy() override;

  void EnableSetting(bool enable) { Enable(enable); }
  void EnableSound(bool on);
  void EnableMusic(bool on);

 private:
  void OnContinueBtnHandler();
  void OnQuitBtnHandler();

  Ref<IBattleUICallBack> m_callBack;
  Ref<GameObject> m_settingPanel;
};
