// Helpers on labels: ClickUrlInLabel tells which link was touched; UIInputMultiLineHelper lets the label of a
// text input wrap.
#pragma once

#include "engine/scene/Component.h"

class ClickUrlInLabel : public Component {
 public:
  Listeners<Text> OnClickUrlInLabelEvent;  // the link's address

  void OnClick() override;

 protected:
  void DropReferences() override { OnClickUrlInLabelEvent.Clear(); }
};

class UIInputMultiLineHelper : public Component {
 public:
  void OnStart() override;
};
