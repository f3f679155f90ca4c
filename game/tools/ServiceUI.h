// The form of the settings by which the player writes to the service. The system checks and sends what is in
// it, and empties it once it has arrived.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/tools/SettingDialogEventType.h"

class Label;
class PopupList;
class ScrollView;
class TextInput;
class Toggle;

class ServiceUI : public Shared {
 public:
  ServiceUI(Ref<GameObject> form, SettingCallback uiCallBack);
  void ResetServiceForm();

  Text MailAddress() const;
  Text Category() const;  // the chosen text
  Text Content() const;
  bool WantsReply() const;

 private:
  void ContentTextBoxScroll();

  Ref<ScrollView> m_scrollViewSupport, m_scrollViewContent;
  Ref<TextInput> m_inputMailAddress, m_inputContent;
  Ref<PopupList> m_popupCategory;
  Ref<Label> m_labelContent;
  Ref<::Toggle> m_toggleReply;
};
