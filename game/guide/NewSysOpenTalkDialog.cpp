/*
 * Runs a talk panel under the UI camera, with a name, a line, a picture of the speaker and a group
 * of buttons. ShowDialog makes a separate camera when there is none, puts the speaker's model
 * below it and shows that camera's target texture on the panel. HideDialog only switches these
 * parts off, so camera and model serve the next talk; Destroy ends them. SetBtnGroupsEvents
 * supplies the buttons and the action that ShowDialog itself leaves alone.
 */
#include "game/guide/NewSysOpenTalkDialog.h"

#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/ShowsAlone.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/guide/DialogBtnGroupsUI.h"
#include "game/guide/DialogMap.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Templates.h"

NewSysOpenTalkDialog::NewSysOpenTalkDialog(Callback<> callBack) {
  auto parent = VornCore::GetInstance()->GetUICameraGO();
  m_dialogPanel = PubMethod::GetInstanceGObyPath("PublicDialog/NewSysOpenTalkDialog", parent);
  m_heroName = m_dialogPanel->FindComponent<Label>("Label_Name");
  m_dialogContent = m_dialogPanel->FindComponent<Label>("Label_Dialog");
  m_heroImage = m_dialogPanel->FindComponent<TextureWidget>("Texture");
  VNCommonFunc::AddBtnMsg(m_dialogPanel, "Collider", {this, [callBack](Ref<GameObject>) { callBack(); }});
  m_btnGroupsUI = New<DialogBtnGroupsUI>(parent);
}

void NewSysOpenTalkDialog::ShowDialog(Ref<DialogContent> content, Text showPrefabName, Text npcName) {
  m_npcName = npcName;
  // Has to come before SetModel, which places a new model under this camera.
  if (!m_camera) m_camera = PubMethod::GetInstanceGObyPath("SharePrefab/HalfBodyRenderCamera", nullptr);
  SetModel(showPrefabName);
  if (auto talk = m_dialogPanel->Get<ShowsAlone>()) talk->SetSpeaker(npcName);
  m_dialogPanel->SetActive(true);
  m_heroName->SetText(content->m_name);
  m_dialogContent->SetText(content->m_dialog);
  auto camera = m_camera ? m_camera->First<Camera>() : nullptr;
  if (camera && m_heroImage) m_heroImage->SetMainTexture(camera->GetTargetTexture());
}

// The last speaker is kept for the next talk.
void NewSysOpenTalkDialog::SetModel(Text name) {
  if (m_camera) m_camera->SetActive(true);
  // He died with the scene when the hall was entered or left.
  if (!name.IsEmpty() && (!m_player || !(name == m_prePrefabName))) {
    ::Destroy(m_player);
    // Receives the finished model. m_player is set only here, so the code after CreateCharacter
    // must allow for its being null.
    auto made = [this](Ref<GameObject> model) {
      m_player = model;
      PubMethod::HideWeapons(model);
      PubMethod::ShowAsSpeaker(model);
      if (m_camera) PubMethod::DefineChildPosition(model, m_camera);
    };
    VornCore::GetInstance()->GetCharacterFactory()->CreateCharacter(AssetType::AT_Npc, name, nullptr, 0, 0, 0,
                                                                    -1, true, false, {this, made});
  }
  // Brings back a kept model that HideDialog has switched off; a speaker with the same name is not
  // loaded again.
  if (m_player) m_player->SetActive(true);
  m_prePrefabName = name;
}

void NewSysOpenTalkDialog::SetBtnGroupsEvents(Callback<int, Text> dialogEvent, List<Text> btnNameList) {
  m_dialogBtnAction = dialogEvent;
  // Reads the action and the name when the button is pressed, so a press reports the NPC of the
  // latest ShowDialog, even if the buttons were set before it.
  auto pressed = [this](int index) { m_dialogBtnAction(index, m_npcName); };
  m_btnGroupsUI->SetBtnGroupsEvents({this, pressed}, btnNameList);
}

void NewSysOpenTalkDialog::ShowTips(int button) {
  m_btnGroupsUI->ShowTips(button);
}

void NewSysOpenTalkDialog::HideDialog() {
  m_dialogPanel->SetActive(false);
  m_btnGroupsUI->HideBtnGroups();
  // Model and camera are switched off too, as they are objects apart from the panel and would
  // otherwise stay active behind it.
  if (m_player) m_player->SetActive(false);
  if (m_camera) m_camera->SetActive(false);
}

void NewSysOpenTalkDialog::Destroy() {
  ::Destroy(m_dialogPanel);
  ::Destroy(m_player);
  ::Destroy(m_camera);
  m_btnGroupsUI->Destroy();
  // Lets go of the caller's action once the buttons that could call it have been destroyed.
  m_dialogBtnAction = nullptr;
}
