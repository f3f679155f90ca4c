// Tells of a new random event and offers to play it now.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class RandomEventDialogUI : public Shared {
 public:
  RandomEventDialogUI(Ref<GameObject> chapterScreen, Callback<bool> hideFightUI);
  void Show(int type);  // in place of another one
  void Close() { ::Destroy(RandomEvent); }
  bool IsOpen() const { return static_cast<bool>(RandomEvent); }

 private:
  void OnClose(Ref<GameObject>) { Close(); }
  void OnEnter(Ref<GameObject>);

  Ref<GameObject> RandomEvent;
  int MiniGameType = 0;
  Callback<bool> m_hideFightUI;
};
