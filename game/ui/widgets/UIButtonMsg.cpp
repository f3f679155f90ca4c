/*
 * Matches what the pointer does against the trigger that was chosen. SendOn then calls the
 * listeners with the owner or, with includeChildren, with the owner and its active descendants.
 */
#include "game/ui/widgets/UIButtonMsg.h"

#include "engine/ui/UICamera.h"

COMPONENT(UIButtonMsg)
    .Field("trigger", &UIButtonMsg::trigger)
    .Field("includeChildren", &UIButtonMsg::includeChildren);

namespace {

void SendTree(const UIMsgDelegate& call, const Ref<GameObject>& object) {
  if (!object->IsActive()) return;
  call(object);
  for (auto child : object->Children()) {
    if (child) SendTree(call, child);
  }
}

}  // namespace

void UIButtonMsg::SendOn(Trigger happened) {
  if (!IsEnabled() || trigger != happened || !m_uiMsgDelegate) return;
  auto call = m_uiMsgDelegate;
  if (includeChildren) {
    SendTree(call, Owner());
  } else {
    call(Owner());
  }
}

void UIButtonMsg::OnHover(bool over) {
  // While disabled, m_highlighted keeps the last state that was sent; OnEnabled relies on that.
  if (!IsEnabled()) return;
  SendOn(over ? Trigger::OnMouseOver : Trigger::OnMouseOut);
  m_highlighted = over;
}

// The pointer may have left while it was off.
void UIButtonMsg::OnEnabled() {
  // If the pointer is elsewhere by now, this sends the OnMouseOut that was missed.
  if (m_started && m_highlighted) OnHover(UICamera::HoveredWidget() == Owner());
}
