// DropTips: a plain panel that tells what an item is.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/Widgets.h"

// Fills the labels of a ready panel, fits its background to the text, then places and shows it;
// the panel is reused for the next item.
class DropTips : public Shared {
 public:
  explicit DropTips(Ref<GameObject> tipsGo) : m_tipsGo(tipsGo) {}

  void ShowTips(Vec3 pos, Text content, Text name, Text needLevel) {
    constexpr int margin = 120;
    auto text = m_tipsGo->FindComponent<Label>("Label_Content");
    text->SetText(content);
    Widgets::SetText(m_tipsGo, "Label_Name", name);
    Widgets::SetText(m_tipsGo, "Label_Level", needLevel);
    // Needs the new content set first: a text 80 high gets a background of 200.
    m_tipsGo->FindComponent<Sprite>("Sprite_Bg")->SetHeight(text->GetHeight() + margin);
    m_tipsGo->SetLocalPosition(pos);
    m_tipsGo->SetActive(true);
  }
  void HideTips() { m_tipsGo->SetActive(false); }

 private:
  Ref<GameObject> m_tipsGo;
};
