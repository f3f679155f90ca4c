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

  Ref<ScrollView> scrollView_Support, scrollView_content;
  Ref<TextInput> input_mailAddress, input_content;
  Ref<PopupList> popup_category;
  Ref<Label> label_content;
  Ref<::Toggle> toggle_reply;
};
