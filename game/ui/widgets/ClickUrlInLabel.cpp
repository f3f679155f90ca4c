/*
 * Turns a touch on a label's link into an event, and lifts the limit of labels set to one line.
 */
#include "game/ui/widgets/ClickUrlInLabel.h"

#include "engine/ui/Label.h"
#include "engine/ui/UICamera.h"

COMPONENT(ClickUrlInLabel);
COMPONENT(UIInputMultiLineHelper);

void ClickUrlInLabel::OnClick() {
  auto label = Owner()->Get<Label>();
  Text address = label ? label->GetLinkAt(UICamera::LastTouchWorldPoint()) : nullptr;
  if (!address.IsEmpty()) OnClickUrlInLabelEvent(address);
}

void UIInputMultiLineHelper::OnStart() {
  auto label = Owner()->Get<Label>();
  // A limit other than one stays.
  if (label && label->GetMaxLines() == 1) label->SetMaxLines(0);
}
