// A skill of an outfit: a cell among others, which tells more in its panel when it is chosen.
#pragma once

#include "engine/scene/GameObject.h"

class Toggle;
namespace GameClient {
struct SSkillData;
}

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
