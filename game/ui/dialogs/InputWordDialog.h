// InputWordDialog: asks for one line of text, and hands it over as it was typed. Closing it tells nobody.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/ui/TheWindow.h"

class InputWordDialog : public Shared, public SingleWindow<InputWordDialog> {
 public:
  void Show(Callback<Text> callBack, Text title, Text tips, Text defaultStr = "");
  void Destroy() { ::Destroy(m_dialogGO); }

 private:
  void Init();
  void OnClose(Ref<GameObject>) { Destroy(); }
  void OnOk(Ref<GameObject>);

  Ref<GameObject> m_dialogGO;
  Callback<Text> m_callBack;
};
