// ExchangeInfoUI: the box of the settings into which a gift code is typed. The system sends it.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/tools/SettingDialogEventType.h"

class TextInput;

class ExchangeInfoUI : public Shared {
 public:
  ExchangeInfoUI(Ref<GameObject> box, SettingCallback uiCallBack);

  Ref<TextInput> input_code;
};
