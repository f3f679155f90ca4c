// What five fights in a row have brought: one row after another, then the player's place. From here on the
// player can go on fighting.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"
#include "game/ui/TheWindow.h"

class ArenaAtkFiveRuleDialog : public Shared, public SingleWindow<ArenaAtkFiveRuleDialog> {
 public:
  // Calls back with whether it is to be five fights again, or one.
  void Show(const Ref<GameClient::SChallegeInfo>& rival, Callback<bool> callBack, int atkTimes);
  void Destroy() { ::Destroy(std::exchange(m_dialog, nullptr)); }

 private:
  void Build();
  Task AddRows(int fights);
  void OnClick(Callback<> then);

  Ref<GameObject> m_dialog;
  Callback<bool> m_callBack;
  bool m_isOver = false;  // all rows are there: before that no button answers
};
