// BattleResultBase: what all screens after a battle have in common: a button that leads on and one to the
// battle's statistics. Screens of victories show what was won bit by bit; the way on opens when all is seen.
//
// Screens are kept for the next battle until the player is in the lobby (InteractedSysUiCacheMgr).
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"
#include "game/ui/InteractedSysUiCacheMgr.h"

class Panel;

class BattleResultBase : public Shared, public IInteractedSysUiCallback {
 public:
  BattleResultBase(Text path, Callback<> statisticsCall, Callback<> continueCall);
  void Enable(bool enable) override {
    m_gameObject->SetActive(enable);
  }  // hiding it ends what it was showing
  void Destroy() override;
  virtual void Update(double /*time*/) {}
  bool IsThere() const { return static_cast<bool>(m_gameObject); }

 protected:
  // Shows something bit by bit, from the start; then opens the way on and calls.
  void Reveal(TaskMaker steps, Callback<> finishCall);

  Ref<GameObject> m_gameObject;

 private:
  Task RevealAll(TaskMaker steps, Callback<> finishCall);

  Ref<Panel> m_panel;  // runs the tasks
  Ref<GameObject> m_continueBtn;
};
