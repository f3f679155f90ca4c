// The screen on which a new player chooses a look and a name: a tab for each profession, the name, and the
// decision.
#pragma once

#include "engine/scene/GameObject.h"

class Label;
class TextInput;

class ICreateUICallBack {
 public:
  virtual ~ICreateUICallBack() = default;
  virtual void OnCreateRoleRequest(Text majorRoleName) = 0;  // a tab was tapped: its name
  virtual void OnSubmit() = 0;
  virtual void OnRandomName() = 0;
};

class CreateRoleSysUI : public Shared {
 public:
  CreateRoleSysUI(Ref<ICreateUICallBack> callBack, Text selectHeroName);
  void SetSelectHero(Text name);
  void UnInstantiate();
  Text RoleName() const;
  void SetRoleName(Text name);

 private:
  void AddTab(const Ref<GameObject>& tab, const Ref<ICreateUICallBack>& callBack);

  Ref<GameObject> m_createRoleGo;
  Ref<TextInput> m_input;
  Ref<Label> m_bottomLabel;
};
