// SignBtnBox: a button that signs up once.
#pragma once

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/Say.h"

class SignBtnBox : public Shared {
 public:
  explicit SignBtnBox(Ref<GameObject> button) : m_button(button) {}
  void SetSign(bool isSign) {
    m_button->Get<Sprite>()->SetSpriteName(isSign ? "button1" : "button1_0");
    m_button->Find("Label")->Get<Label>()->SetText(Lang(isSign ? 644 : 645));
    m_button->Get<BoxCollider2D>()->SetEnabled(isSign);
  }

 private:
  Ref<GameObject> m_button;
};
