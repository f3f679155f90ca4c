// The page of switches in the settings: sound, graphics, chats, and the buttons of everything else. It only
// shows what is set; the system changes it and asks for the page anew.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/tools/SettingDialogEventType.h"

struct SysSettingDialogData {
  bool musicOn, soundOn;
  bool worldChatOn, armyGroupChatOn, friendChatOn, queuechatOn;
  bool particleOn, cameraEffectOn;
  int roleEffectOn;  // 0 to 2
  bool outlineOn;
};

class SysSettingDialog : public Shared {
 public:
  SysSettingDialog(Ref<GameObject> root, SettingCallback uiCallBack);
  void ShowDialog(const SysSettingDialogData& data);
  void RefreshBindMailBtnLabel();

 private:
  Ref<GameObject> m_root;
};
