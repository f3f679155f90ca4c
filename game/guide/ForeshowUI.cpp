/*
 * Fills the lobby button and the larger window from one row of the level table. Each is made from
 * its template in the constructor and afterwards just switched on and off. Clicks go out as system
 * messages, so neither class needs to know ForeshowMgr. The window closes in two stages: a clip
 * plays, and a timer hides the root once the clip's length has passed.
 */
#include "game/guide/ForeshowUI.h"

#include "engine/draw/Material.h"
#include "engine/draw/Picture.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/SystemMessage.h"
#include "game/core/VornCore.h"
#include "game/guide/LeadLevelUpConfigMap.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

// An empty path leaves the picture as it is.
void SetMaterial(const Ref<GameObject>& root, const char* widget, const Text& path) {
  if (path.IsEmpty()) return;
  auto material = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Material>(path);
  root->FindComponent<TextureWidget>(widget)->SetMaterial(material);
}

// As long as names have no pictures they are written.
void WriteName(const Ref<GameObject>& root, const Ref<LeadLevelUpConfigData>& data) {
  Widgets::SetText(root, "Label_Title", Str("Lv.", data->LevelLimit, " ", data->Title));
}

Ref<GameObject> Make(const char* path) {
  return PubMethod::OnScreen(path);
}

}  // namespace

// --- The button.

ForeshowBtnUI::ForeshowBtnUI() : m_root(Make("LobbySys/ForeshowBtn")) {
  VNCommonFunc::AddBtnMsg(m_root, {this, [] { SendSystemMessage("ShowForeshowDialog"); }});
}

void ForeshowBtnUI::Show(const Ref<LeadLevelUpConfigData>& data) {
  SetMaterial(m_root, "Texture_Icon", data->Icon);
  SetMaterial(m_root, "Texture_Name", data->TitleIcon2);
  WriteName(m_root, data);
  // A row may have a text of its own for the button; without one, the button shows the text that
  // the window uses first.
  Widgets::SetText(m_root, "Label_Desc", data->Content1.IsEmpty() ? data->Content : data->Content1);
  m_root->SetActive(true);
}

// --- The window.

ForeshowDialogUI::ForeshowDialogUI() : m_root(Make("LobbySys/ForeshowDialog")) {
  for (auto area : {"Shelter", "Btn_Close"}) {
    VNCommonFunc::AddBtnMsg(m_root, area, {this, &ForeshowDialogUI::OnClose});
  }
}

void ForeshowDialogUI::Show(const Ref<LeadLevelUpConfigData>& data) {
  m_root->SetActive(true);
  // OnClose switches this off separately from the root, so it has to come back on at every
  // showing.
  m_root->Find("Shelter")->SetActive(true);
  SetMaterial(m_root, "Texture_Icon", data->Icon);
  if (!data->TitleIcon1.IsEmpty()) {
    auto name = m_root->FindComponent<TextureWidget>("Texture_Name");
    name->SetMaterial(nullptr);
    name->SetMainTexture(
        VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Picture>(data->TitleIcon1));
    // The natural size is that of the picture, so the picture has to be set first.
    name->MakeNaturalSize();
  }
  WriteName(m_root, data);
  Widgets::SetText(m_root, "Label_Desc1", data->Content);
  Widgets::SetText(m_root, "Label_Desc2", data->Content2);
}

void ForeshowDialogUI::OnClose(Ref<GameObject>) {
  constexpr auto closes = "FXU_ForeshowDialogClose";
  auto clips = m_root->Get<ClipPlayer>();
  // A second click during the clip is ignored; otherwise "ShowNextForeshow" would go out twice and
  // a row would be skipped.
  if (clips->IsPlaying()) return;
  m_root->Find("Shelter")->SetActive(false);
  clips->Play(closes);
  auto hide = [this] { m_root->SetActive(false); };
  // The root has to stay active until the clip has run its length, hence the timer.
  m_timerId4Close = TimerHelper::SetTimer({this, hide}, clips->GetLength(closes));
  // Sent at once, so the button already shows the next row while the window is still closing.
  SendSystemMessage("ShowNextForeshow");
}

void ForeshowDialogUI::Destroy() {
  m_root->Destroy();
}
