// AlphaSelect: picks a value from 0 to 1 with a handle on a bar, by a press on the bar or by dragging the
// handle, which carries an AlphaDragSelector.
#pragma once

#include "engine/scene/Component.h"

class AlphaDragSelector : public Component {
 public:
  Listeners<> DragAction;

  void OnDrag(Vec2) override { DragAction(); }
  bool TakesDrags() const override { return true; }

 protected:
  void DropReferences() override { DragAction.Clear(); }
};

class AlphaSelect : public Component {
 public:
  Listeners<> AlphaChange;

  float Alpha() const { return m_alpha; }
  void SetPosition();        // to the pointer
  void SetAlpha(float pos);  // by the distance from the left end; the handle stays
  void Choose(float alpha);  // with the handle
  void Reset();              // to 1, without telling

  void OnCreated() override;
  void OnPress(bool down) override;

 protected:
  void DropReferences() override;

 private:
  Ref<GameObject> m_trans;
  float m_width = 0;
  float m_alpha = 0;
};
