// What each hero brings into a battle beyond its own model: other heroes, skills and states.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct BattleDependency : Shared {
  int m_id = 0;
  Text m_hero;  // the model's name
  List<int> m_dependHeros;
  List<Text> m_skillIDs, m_states;
};

class BattleResourceDependency : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;  // the first row of a hero counts

  Map<int, Ref<BattleDependency>> m_heroMap = Map<int, Ref<BattleDependency>>::New();
};
