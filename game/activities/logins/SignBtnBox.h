// SignBtnBox: a button that signs up once.
#pragma once

#include "engine/ui/Label.h"
#include "game/ui/Say.h"
#include "game/ui/widgets/UsableButton.h"

// SetSign(true) makes the button usable with text 644, SetSign(false) unusable with 645. Until the
// first call it stays as given.
class SignBtnBox : public Shared {
 public:
  explicit SignBtnBox(Ref<GameObject> button) : m_button(button) {}
  void SetSign(bool isSign) {
    SetUsable(m_button, isSign);
    m_button->Find("Label")->Get<Label>()->SetText(Lang(isSign ? 644 : 645));
  }

 private:
  Ref<GameObject> m_button;
};
