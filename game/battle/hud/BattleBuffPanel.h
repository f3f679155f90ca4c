// BattleBuffPanel: what is on a hero that the player's finger rests on: health, and each state with its
// rounds and what it does.
#pragma once

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "engine/base/List.h"
#include "engine/scene/GameObject.h"

class BattleBuffPanel : public Shared {
 public:
  explicit BattleBuffPanel(Ref<GameObject> buffPanel);

  void Follow(const Callback<>& fill);  // opens with it, and is filled again after each change
  // The element is its sprite's name. Without anything to tell the panel stays hidden.
  void Refresh(Ref<GameClient::SkillBuffData> buff, List<Ref<GameClient::BuffStateData>> states, bool showHp,
               Text name, Text element);
  void Show(bool show);
  void StandBeside(float x);  // the hero

 private:
  void ReSize();

  Ref<GameObject> m_buffPanel, m_list;
  List<Ref<GameObject>> m_buffs = List<Ref<GameObject>>::New();  // rows, kept for the next time
};
