/*
 * Shows one pet with its name, stars, fighting strength and figure, and switches between the pages
 * beside it. Buttons and tabs are passed on to PetSys, which calls back with SetData for a pet and
 * a page type. Pages and lights of growth are created at first use and kept in maps for reuse. A
 * step of growth runs on timers of the picture widget, so EndFXU can stop the whole sequence
 * through that one widget.
 */
#include "game/pets/keeping/PetInfoMainUI.h"

#include "engine/stage/Camera.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetInfoPages.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/pets/keeping/PetSys.h"
#include "game/scene/effects/ParticleRenderQSetter.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/RotateViewPlayer.h"
#include "game/ui/widgets/UISpriteLabel.h"

using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;
using Type = PetChildSysType;

// The order of the children of ToggleList is the numbering of the tabs: OnInfoToggle, SetToggle
// and SetRedTipsActive all use it, so moving a child in the tree changes what an index means.
PetInfoMainUI::PetInfoMainUI(Back<PetSys> sys)
    : UIBase(Text("PetSys/PetInfoMain")), m_sys(sys), m_tabs(m_root->Find("ToggleList")->Children()) {
  AddBtnMsg(m_root, "Button_Back", {this, [this] { m_sys->OnInfoBack(); }});
  AddBtnMsg(m_root, "Button_Left", {this, [this] { m_sys->OnStep(-1); }});
  AddBtnMsg(m_root, "Button_Right", {this, [this] { m_sys->OnStep(1); }});
  AddBtnMsg(m_root, "Button_ChangeName", {this, [this] { m_sys->OnChangeName(); }});
  AddBtnMsg(m_root, "Toggle_SetFollow", {this, [this] { m_sys->OnSetFollow(); }});
  AddBtnMsg(m_root, "Btn_Decomposition", {this, [this] { m_sys->OnDecomposition(); }});
  BindHelp(m_root, "Button_Tips", "PetSys");
  for (int i = 0; i < m_tabs.Count(); ++i) {
    AddBtnMsg(m_tabs[i], {this, [this, i] { m_sys->OnInfoToggle(i); }}, VNCommonFunc::Trigger::OnClick,
              AudioType::TabChange);
  }
  m_root->Find("Texture_Pet")->GetOrAdd<RotateTexture>()->OnDragAction = {m_sys.Get(), &PetSys::RotateRole};
}

void PetInfoMainUI::Destroy() {
  // The pages are UI objects of their own, so they are ended one by one before the window that
  // holds them.
  for (auto page : m_pages.Values()) page->Destroy();
  UIBase::Destroy();
}

void PetInfoMainUI::ShowCamera(const Ref<GameObject>& camera) {
  // The camera draws into its target texture, and the widget shows that texture as the pet's
  // picture.
  m_root->FindComponent<TextureWidget>("Texture_Pet")
      ->SetMainTexture(camera->First<Camera>()->GetTargetTexture());
}

PetInfoPage& PetInfoMainUI::Page(Type type) {
  Ref<PetInfoPage> page = m_pages.Find(type);
  // Built on first request. A type other than InfoBase and InfoStrengthen becomes a
  // PetInfoForStepUI, which receives the type to tell stars from awakenings.
  if (!page) {
    auto content = m_root->Find("Content");
    if (type == Type::InfoBase) {
      page = New<PetInfoForBaseUI>(content);
    } else if (type == Type::InfoStrengthen) {
      page = New<PetInfoForStrengthenUI>(m_sys, content);
    } else {
      page = New<PetInfoForStepUI>(m_sys, content, type);
    }
    m_pages.Add(type, page);
  }
  return *page;
}

void PetInfoMainUI::SetData(Ref<PetItemData> pet, Type type) {
  Enable(true);
  // Hides the other pages that exist so far; the wanted one may not, and Page creates it on the
  // next line.
  for (auto [other, page] : m_pages) page->Enable(other == type);
  Page(type).SetData(pet);
  SetText(m_root, "Label_Name", pet->GetNameWithQuality());
  SetText(m_root, "Label_Type", PetDataHelper::GetPetTypeStr(pet->type));
  New<PetStarUI>(m_root->Find("PetStars"))->SetStarNum(pet->starLevel);
  if (auto number = m_root->FindComponent<UISpriteLabel>("SpriteLabel_FightNum"))
    number->SetText(Str(pet->fightNum));
  SetFollowToggle(pet->IsFollow());
}

void PetInfoMainUI::ShowArrows(bool show) {
  for (const char* arrow : {"Button_Left", "Button_Right"}) Widgets::Show(m_root, arrow, show);
}
void PetInfoMainUI::SetToggle(int index) {
  // An index outside the tabs is ignored, here and in SetRedTipsActive.
  if (index >= 0 && index < m_tabs.Count()) m_tabs[index]->Get<Toggle>()->SetValue(true);
}
void PetInfoMainUI::SetRedTipsActive(int index, bool active) {
  if (index >= 0 && index < m_tabs.Count()) Widgets::Show(m_tabs[index], "Sprite_RedTips", active);
}
void PetInfoMainUI::SetFollowToggle(bool follows) {
  m_root->FindComponent<Toggle>("Toggle_SetFollow")->SetValue(follows);
}

// --- Growth.

void PetInfoMainUI::Play(const char* effect, float untilPage, Type type) {
  EndFXU();  // or the end of the light before would hide this one
  auto picture = m_root->FindComponent<TextureWidget>("Texture_Pet");
  auto light = m_effects.Find(effect);
  if (!light) {
    light = PubMethod::GetInstanceGObyPath(Str("ParticleUIPrefab/", effect), picture->Owner());
    m_effects.Set(effect, light);
  }
  if (light) {
    for (auto order : light->All<ParticleRenderQSetter>()) order->m_useTexture = picture;
    Widgets::Replay(light);
  }
  // Both calls hang on the picture, where EndFXU cancels them. With untilPage 1.5 the page lights
  // up after 1.5 seconds and the light is hidden after 2.5.
  picture->After(untilPage, {this, [this, type] { Page(type).ShowFXU(); }});
  constexpr float fades = 1;
  picture->After(untilPage + fades, {this, [light] { Widgets::SetActive(light, false); }});
}

float PetInfoMainUI::ShowFXU(Type type, bool becomesHuman) {
  struct Light {
    const char* effect;
    float untilPage;
  };
  // becomesHuman matters only for an awakening, as the types for food and stars are tested first.
  Light light = type == Type::InfoStrengthen ? Light{"FXU_Effect_QiangHua", 1.5f}
                : type == Type::InfoStarUp   ? Light{"FXU_SoulUpStar", 2}
                : becomesHuman               ? Light{"FXU_Effect_Max", 2.3f}
                                             : Light{"FXU_Effect_JueXing", 1.5f};
  Play(light.effect, light.untilPage, type);
  // The added second is the same as `fades` in Play, and the two must change together: 2.3 gives
  // 3.3 seconds, the moment when the light is hidden.
  return light.untilPage + 1;
}

void PetInfoMainUI::EndFXU() {
  // Pending calls go first, otherwise a page could still light up after the lights are hidden.
  m_root->FindComponent<TextureWidget>("Texture_Pet")->CancelCalls();
  for (auto [effect, light] : m_effects) Widgets::SetActive(light, false);
}

void PetInfoMainUI::ShowExpChange(float lastExp, float curExp, int levelChange) {
  // The cast holds because Page creates a PetInfoForStrengthenUI for exactly this type; a change
  // there has to keep that.
  static_cast<PetInfoForStrengthenUI&>(Page(Type::InfoStrengthen))
      .ShowExpChange(lastExp, curExp, levelChange);
}
