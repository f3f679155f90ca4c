// A skill of an outfit: a cell among others, which tells more in its panel when it is chosen.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"

class Toggle;

class FashionSkill : public Shared {
 public:
  FashionSkill(Ref<GameObject> cell, Ref<GameObject> panel, Ref<GameClient::SSkillData> skill, int hero);
  void SetSelectSkill();

 private:
  Ref<Toggle> m_toggle;
  Ref<GameObject> m_panel;
  Ref<GameClient::SSkillData> m_skillData;
  int m_hero;
};
