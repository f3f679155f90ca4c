// BattleSkillPanel: the skills of the hero who is to act, and the rage that they cost. Holding a button tells
// what its skill does; letting it go chooses the skill.
#pragma once

#include <array>
#include <optional>

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class Label;
class Slider;
class Sprite;
class TextureWidget;
class TweenAlpha;

class BattleSkillPanel : public Shared {
 public:
  using Skill = Ref<GameClient::SSkillData>;

  // choose gets the skill's id, guideEvent the button that was let go.
  BattleSkillPanel(Ref<GameObject> battlePanel, Callback<int> choose, Callback<Ref<GameObject>> guideEvent);

  void ShowSkill(bool show);
  void SetCurSkillHeroID(int heroID) { m_curSkillHeroID = heroID; }
  void SetSkils(const List<Skill>& skills, const Skill& defaultSkill);  // that one and two others
  void SkillAvailable(const Skill& skill, int available);               // 0: it can be cast, 1: it cools down
  void SkillSelected(const Skill& skill);
  void HandleCoolDownCmd(const Map<int, Map<int, int>>& heroCoolDown);  // by unit, then by skill
  Skill SkillOf(const Ref<GameObject>& button) const;                   // none when it is no skill's button

  void SetAngryPoint(int points) { m_angryPoint = points; }  // shown from the next redraw on
  void RefreshAngryMax(int angryMax);
  void SetSliderValue();  // redraws the rage

 private:
  static constexpr int MAX_SKILL_COUNT = 3;
  struct Slot {
    Ref<GameObject> box, button, angryBox;
    Ref<TextureWidget> icon;
    Ref<Sprite> typeMark, selected;
    Ref<Label> angry, coolDown;
    Ref<Slider> coolDownBar;
    Skill skill;
    std::optional<int> available = {};  // none: not told yet
  };
  Slot* SlotOf(int skillID);
  void Fill(Slot& slot, const Skill& skill);
  void ShowCoolDown(const Slot& slot, int leftRounds);
  void SkillPress(int index);
  void SkillRelease(int index);
  void ResizeTips(const Skill& skill);
  void Fade(float from, float to, float delay);
  void OnTipsAlphaFinish();

  Callback<int> m_choose;
  Callback<Ref<GameObject>> m_guideEvent;
  Ref<GameObject> m_skillPanel, m_skillTipsGO;
  Ref<Label> m_skillTipName, m_skillTips, m_skillCDLabel, m_angryLabel;
  Ref<Sprite> m_skillTipsBackground;
  Ref<TweenAlpha> m_tipsAlpha;
  std::array<Slot, MAX_SKILL_COUNT> m_slots;
  std::array<Ref<GameObject>, 30> m_angryGos;
  int m_curSkillHeroID = 0;
  int m_angryPoint = 0, m_angryMax = 0;
  bool m_isPress = false;
};
