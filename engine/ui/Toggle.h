// Toggle: on or off, alone or as one of a group of which at most one is on.
//
// A click changes the value first, so that click messages on the same object see the new one. Every change of
// the value, by code too, calls `changes`; writing an equal value calls nothing. Switching one of a group on
// switches the others off at once, each with its own `changes`. Code may switch all of a group off; a click
// on the one that is on may only if SetMayBeNone allows it.
//
// A group's number holds within one screen: the tree below the UI camera's object.
#pragma once

#include "engine/ui/Widget.h"

class Toggle : public Component {
 public:
  bool GetValue() const { return m_value; }
  void SetValue(bool value);
  Listeners<> changes;
  static Ref<Toggle> Current();  // inside `changes`: the one that changed

  void SetGroup(int group) { m_group = group; }  // 0: none
  void SetMayBeNone(bool may) { m_mayBeNone = may; }

  void OnCreated() override { ShowMark(); }
  void OnClick() override;

 protected:
  void DropReferences() override { changes.Clear(); }

 private:
  FIELDS(Toggle);

  void ShowMark();

  bool m_value = false;
  int m_group = 0;
  bool m_mayBeNone = false;
  Ref<Widget> m_mark;
};
