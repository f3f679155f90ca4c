// Tells of a new random event and offers to play it now.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class RandomEventDialogUI : public Shared {
 public:
  RandomEventDialogUI(Ref<GameObject> chapterScreen, Callback<bool> showChapter);
  void Show(int type);  // in place of another one
  void Close() { ::Destroy(m_randomEvent); }
  bool IsOpen() const { return static_cast<bool>(m_randomEvent); }

 private:
  void OnClose(Ref<GameObject>) { Close(); }
  void OnEnter(Ref<GameObject>);

  Ref<GameObject> m_randomEvent;
  int m_miniGameType = 0;
  Callback<bool> m_showChapter;
};
