// CardSkillPanelUI: the page of a hero's skills.
#pragma once

#include "game/core/TimerHelper.h"
#include "game/ui/Widgets.h"

class ICardInfoSystem;
struct CardSkillData;
struct CardSkillPanelData;

constexpr Color enough{1, 1, 1, 1}, tooLittle{1, 0.6f, 0.5f, 1};  // of what a skill costs

class CardSkillPanelUI : public Shared {
 public:
  CardSkillPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack);
  void SetSkillPanelData(Ref<CardSkillPanelData> data);
  void ReworkSkillToggle(int slot);
  void SkillPointValue(Text points, Text time);
  void StarUpParticle();
  void HideParticle();
  void DestroyUI() { Destroy(m_root); }

 private:
  struct Slot {
    Ref<GameObject> cell;
    Widgets::SkillIcon icon;
    int skillId = 0;
  };

  void GoOn(Back<ICardInfoSystem> callBack);  // with the next level, while the button is held
  void ShowSkill(const CardSkillPanelData& data);
  void ShowCosts(const CardSkillPanelData& data);
  void ShowSlot(Slot& slot, const CardSkillData& data);

  Ref<GameObject> m_root;
  Widgets::SkillIcon m_icon;
  std::array<Slot, 4> m_slots;
  Timer m_held;
};
