// The screen on which a new player chooses a look and a name: a tab for each profession, the name, and the
// decision.
#pragma once

#include "engine/scene/GameObject.h"

class CreateRoleSys;
class Label;
class TextInput;

class CreateRoleSysUI : public Shared {
 public:
  CreateRoleSysUI(Ref<CreateRoleSys> callBack, Text selectHeroName);
  void SetSelectHero(Text name);
  void UnInstantiate();
  Text RoleName() const;
  void SetRoleName(Text name);

 private:
  void AddTab(const Ref<GameObject>& tab, const Ref<CreateRoleSys>& callBack);

  Ref<GameObject> m_createRoleGo;
  Ref<TextInput> m_input;
  Ref<Label> m_bottomLabel;
};
