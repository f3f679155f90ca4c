// The card with the details of a rune.
#pragma once

#include "engine/scene/GameObject.h"

struct RuneInst;

class ChatRuneDialogUI : public Shared {
 public:
  explicit ChatRuneDialogUI(Ref<GameObject> go) : m_go(go) {}
  void ShowRune(Ref<RuneInst>) { NotBuilt("ChatRuneDialogUI::ShowRune"); }

 private:
  Ref<GameObject> m_go;
};
