// SkillDialog: what there is to know about one skill.
#pragma once

#include "abi/RecordNames.h"
#include "game/ui/Widgets.h"

// With the levels that the hero's outfit adds.
Ref<GameClient::SSkillData> AsItFights(const Ref<GameClient::SSkillData>& skill, int cardId);

class SkillDialog : public Shared {
 public:
  explicit SkillDialog(Ref<GameObject> dialogGo);
  void ShowSkillDialog(bool show) { Widgets::SetActive(m_dialog, show); }
  void RefreshSkillData(Ref<GameClient::SSkillData> skill, int cardId);

 private:
  Ref<GameObject> m_dialog;
  Widgets::SkillIcon m_icon;
};

// The same in short, beside what it explains; its background is as high as the text.
class SkillTips : public Shared {
 public:
  explicit SkillTips(Ref<GameObject> host);
  void SetSkillInfo(Text name, Text text, float x, float y, float z);
  void HideTips() { Widgets::SetActive(m_tips, false); }

 private:
  Ref<GameObject> m_tips;
  int m_height;  // of the background without text
};
