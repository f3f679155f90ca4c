// Numbers that roll from one value to another within some seconds of game time. NumLepHelper is stepped by
// its owner; NumLerpHelperComp steps itself and writes the number on the sprite label of its object.
//
//   m_lerper->Start(1000, 1250, 1.2f, {this, &FightingValueChangeUI::SetLabel});
//
// The callback gets a whole number once a frame, and the last value exactly once.
#pragma once

#include "engine/scene/Component.h"

class UISpriteLabel;

using OnLerpHandler = Callback<int>;

class NumLepHelper : public Shared {
 public:
  void Start(int from, int to, float time, OnLerpHandler callBack);
  void Update();
  void End();  // no last call

 private:
  int m_from = 0, m_to = 0;
  OnLerpHandler m_callBack;
  bool m_working = false;
  double m_startTime = 0, m_endTime = 0;
};

class NumLerpHelperComp : public Component {
 public:
  // Takes effect once the component has started.
  void Begin(int from, int to, float time, OnLerpHandler callBack = nullptr);
  void End() { m_roll->End(); }
  void SetLabel(int num);

  void OnStart() override;
  void OnFrame() override;

 protected:
  void DropReferences() override;

 private:
  Ref<NumLepHelper> m_roll = New<NumLepHelper>();
  Ref<UISpriteLabel> m_spriteLabel;
};
