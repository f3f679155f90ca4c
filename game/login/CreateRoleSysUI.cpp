/*
 * Builds the screen from its prefab and passes taps on to CreateRoleSys, without deciding anything
 * itself. A tap on a tab goes out as the tab's name, and CreateRoleSys answers with SetSelectHero
 * if it accepts the change. The name is read and written through RoleName and SetRoleName, which,
 * like SetSelectHero, need the prefab and so must not be called after UnInstantiate.
 */
#include "game/login/CreateRoleSysUI.h"

#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/login/CreateRoleSys.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

using VNCommonFunc::AddBtnMsg;

namespace {

// One entry for each tab, found by the name of its object in the prefab. HeadName is the path of a
// picture, RightLabel the name of a sprite, and BottomLabel a number for Lang.
struct ProfessionStringInfo {
  const char *tab, *HeadName, *RightLabel;
  int BottomLabel;
} professions[] = {{"Role1", "LoadTexture/role1", "HeadLabel1", 487},
                   {"Role2", "LoadTexture/role2", "HeadLabel2", 488},
                   {"Role3", "LoadTexture/role3", "HeadLabel3", 489},
                   {"Role4", "LoadTexture/role4", "HeadLabel4", 490}};

}  // namespace

CreateRoleSysUI::CreateRoleSysUI(Ref<CreateRoleSys> callBack, Text selectHeroName) {
  Ref<GameObject> camera = VornCore::GetInstance()->GetUICameraGO();
  m_createRoleGo = PubMethod::GetInstanceGObyPath("CreateRoleSystemPrefab/CreateRoleSys", camera);
  for (const Ref<GameObject>& tab : m_createRoleGo->Find("Panel_SelectedHero")->Children())
    AddTab(tab, callBack);
  m_input = m_createRoleGo->FindComponent<TextInput>("Input_Name");
  AddBtnMsg(m_createRoleGo, "Button_Submit", {this, [callBack](Ref<GameObject>) { callBack->OnSubmit(); }});
  AddBtnMsg(m_createRoleGo, "Button_Back", {this, [callBack](Ref<GameObject>) { callBack->OnBack(); }});
  AddBtnMsg(m_createRoleGo, "Btn_RandomName",
            {this, [callBack](Ref<GameObject>) { callBack->OnRandomName(); }});
  m_createRoleGo->Find("Btn_RandomName")->SetActive(false);
  m_bottomLabel = m_createRoleGo->FindComponent<Label>("Label_BottomDecrip");
  // Last, because it needs the tabs and m_bottomLabel.
  SetSelectHero(selectHeroName);
}

void CreateRoleSysUI::AddTab(const Ref<GameObject>& tab, const Ref<CreateRoleSys>& callBack) {
  for (const ProfessionStringInfo& info : professions) {
    // A tab whose name is in no entry gets neither picture nor button.
    if (!(tab->Name() == info.tab)) continue;
    auto picture = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Picture>(info.HeadName);
    // Both halves show the same picture; SetSelectHero decides which half is seen.
    for (const char* half : {"Selected", "unSelected"}) {
      tab->Find(half)->FindComponent<TextureWidget>("Texture")->SetMainTexture(picture);
    }
    tab->Find("Selected")->FindComponent<Sprite>("Sprite_Decrip")->SetSpriteName(info.RightLabel);
    // The unselected half alone reacts, so a tap on the chosen tab does nothing.
    AddBtnMsg(tab->Find("unSelected"), "Texture", {this, [callBack, name = tab->Name()](Ref<GameObject>) {
                                                     callBack->OnCreateRoleRequest(name);
                                                   }});
  }
}

// With "Role2", that tab shows its selected half, the others their unselected one, and the label
// gets text 488. A name without an entry leaves the label as it was.
void CreateRoleSysUI::SetSelectHero(Text name) {
  for (const Ref<GameObject>& tab : m_createRoleGo->Find("Panel_SelectedHero")->Children()) {
    tab->Find("Selected")->SetActive(tab->Name() == name);
    tab->Find("unSelected")->SetActive(!(tab->Name() == name));
  }
  for (const ProfessionStringInfo& info : professions) {
    if (name == info.tab) m_bottomLabel->SetText(Lang(info.BottomLabel));
  }
}

void CreateRoleSysUI::UnInstantiate() {
  // The input and the label go with the prefab, which is why CreateRoleSys drops this object right
  // afterwards.
  m_createRoleGo->DestroyNow();
}
Text CreateRoleSysUI::RoleName() const {
  return m_input->GetValue();
}
void CreateRoleSysUI::SetRoleName(Text name) {
  m_input->SetValue(name);
}
