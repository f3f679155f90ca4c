// UIButtonMsg: tells game code what the pointer does to its object. VNCommonFunc::AddBtnMsg adds one for each
// binding, so several on one object work side by side.
#pragma once

#include "engine/scene/Component.h"

using UIMsgDelegate = Callback<Ref<GameObject>>;  // gets the object that was touched

class UIButtonMsg : public Component {
 public:
  enum class Trigger { OnClick, OnMouseOver, OnMouseOut, OnPress, OnRelease, OnDoubleClick };

  Trigger trigger = Trigger::OnClick;
  bool includeChildren = false;  // called once for every active object below it, itself first
  Listeners<Ref<GameObject>> m_uiMsgDelegate;

  void OnStart() override { m_started = true; }
  void OnEnabled() override;
  void OnClick() override { SendOn(Trigger::OnClick); }
  void OnDoubleClick() override { SendOn(Trigger::OnDoubleClick); }
  void OnPress(bool down) override { SendOn(down ? Trigger::OnPress : Trigger::OnRelease); }
  void OnHover(bool over) override;

 protected:
  void DropReferences() override { m_uiMsgDelegate.Clear(); }

 private:
  void SendOn(Trigger happened);

  bool m_started = false;
  bool m_highlighted = false;
};
