// The screens of SucceedGuideDialog. Each tells it which button was pressed; it decides what follows.
#pragma once

#include <initializer_list>
#include <utility>

#include "engine/scene/GameObject.h"
#include "game/login/SucceedGuideDialog.h"

class TextInput;

class SucceedScreen : public Shared {
 public:
  void HideUI();

 protected:
  using Press = Callback<SucceedEvterType>;
  using Buttons = std::initializer_list<std::pair<const char*, SucceedEvterType>>;

  explicit SucceedScreen(const char* tree);
  void Bind(Press uiCallBack, Buttons buttons);
  void SetText(const char* label, Text text);

  Ref<GameObject> m_root;  // none when the screen's tree is missing
};

class SucceedGuideDialogUI : public SucceedScreen {
 public:
  explicit SucceedGuideDialogUI(Press uiCallBack);
};

class SucceedAccountUI : public SucceedScreen {
 public:
  explicit SucceedAccountUI(Press uiCallBack);
};

class LoginSucceedDialogUI : public SucceedScreen {
 public:
  LoginSucceedDialogUI(Press uiCallBack, bool losesLord);
};

class DataDeleteUI : public SucceedScreen {
 public:
  DataDeleteUI(Press uiCallBack, bool binded);
};

// Mail address or old password, password, and its repetition where the purpose asks for one.
class DataSucceedUI : public SucceedScreen {
 public:
  DataSucceedUI(Press uiCallBack, SucceedEvterType type);
  Text Input(int index) const;  // "" where there is none

 private:
  List<Ref<TextInput>> m_inputs = List<Ref<TextInput>>::New();
};
