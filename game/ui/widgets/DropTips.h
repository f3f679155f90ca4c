// DropTips: a plain panel that tells what an item is.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

class DropTips : public Shared {
 public:
  explicit DropTips(Ref<GameObject> tipsGo) : m_tipsGo(tipsGo) {}

  void ShowTips(Vec3 pos, Text content, Text name, Text needLevel) {
    constexpr int margin = 120;
    auto text = m_tipsGo->FindComponent<Label>("Label_Content");
    text->SetText(content);
    m_tipsGo->FindComponent<Label>("Label_Name")->SetText(name);
    m_tipsGo->FindComponent<Label>("Label_Level")->SetText(needLevel);
    m_tipsGo->FindComponent<Sprite>("Sprite_Bg")->SetHeight(text->GetHeight() + margin);
    m_tipsGo->SetLocalPosition(pos);
    m_tipsGo->SetActive(true);
  }
  void HideTips() { m_tipsGo->SetActive(false); }

 private:
  Ref<GameObject> m_tipsGo;
};
