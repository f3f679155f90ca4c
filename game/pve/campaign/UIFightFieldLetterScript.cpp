/*
 * Fills and shows a chapter's letter, and handles the two ways out of it. Closing hides the panel,
 * moves the guide on and asks the map system to show the stage circle again. The fight button does
 * the same, but in between asks to enter the letter's stage if that can be attacked.
 */
#include "game/pve/campaign/UIFightFieldLetterScript.h"

#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/pve/campaign/CampaignProgress.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/campaign/FightFieldMapSys.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

UIFightFieldLetterScript::UIFightFieldLetterScript(Ref<GameObject> root) : m_gameObject(root) {
  m_buttonFight = root->Find("Button_Fight");
  m_spriteComplete = root->Find("Sprite_Complete");
  m_textureLetter = root->FindComponent<TextureWidget>("Texture_Letter");
  m_labelLetterTitle = root->FindComponent<Label>("Label_LetterTitle");
  m_labelLetter = root->FindComponent<Label>("Label_Letter");
  m_labelLetterSender = root->FindComponent<Label>("Label_LetterSender");
  AddBtnMsg(root, "Button_CloseBg", {this, &UIFightFieldLetterScript::OnClose});
  AddBtnMsg(root, "Button_Close", {this, &UIFightFieldLetterScript::OnClose});
  AddBtnMsg(m_buttonFight, {this, &UIFightFieldLetterScript::OnFight});
  root->SetActive(false);
}

void UIFightFieldLetterScript::setData(Ref<FightFieldChapterData> chapter, bool isCompleted) {
  m_data = chapter;
  m_completed = isCompleted;
  m_gameObject->SetActive(true);
  ShowImage(m_textureLetter, m_data->letterBgImg);
  Widgets::SetText(m_buttonFight, "Label", m_data->letterButtonTitle);
  m_labelLetterTitle->SetText(m_data->letterTitle);
  m_labelLetter->SetText(m_data->letterContent);
  m_labelLetterSender->SetText(m_data->letterSender);
  // The completed mark and the fight button exclude each other, so a finished letter can just be
  // closed.
  m_spriteComplete->SetActive(m_completed);
  m_buttonFight->SetActive(!m_completed);
}

void UIFightFieldLetterScript::ShowImage(Ref<TextureWidget> texture, Text name) {
  // Clears the old picture first, so that it does not stand in while the new one loads.
  texture->SetMainTexture(nullptr);
  VornCore::GetInstance()->GetResourceMgr()->LoadResCheckUpdate(
      name, Str("FightFieldSysTexture/", name), AssetType::AT_Material,
      {texture.Get(),
       [texture](Ref<Shared> material) {
         // The load may end later, or bring nothing, so the material and the widget are both
         // checked before the exchange.
         if (material && texture && texture->GetMaterial()) texture->SetMaterial(material.As<Material>());
       }},
      false);
}

void UIFightFieldLetterScript::OnClose(Ref<GameObject>) {
  m_gameObject->SetActive(false);
  GuideSys::ExcuteNextGuide();
  FightFieldMapSys::Ask(FightFieldMapSys::SHOW_CIRCLE);
}

void UIFightFieldLetterScript::OnFight(Ref<GameObject>) {
  m_gameObject->SetActive(false);
  // Asked at the moment of the touch, from the stage's present progress. If it can't be attacked,
  // the letter closes without entering.
  if (StageProgress(m_data->letterEndFieldId).CanAttack()) {
    FightFieldMapSys::Ask(FightFieldMapSys::CHAPTER_LETTER_ENTER);
  }
  GuideSys::ExcuteNextGuide();
  FightFieldMapSys::Ask(FightFieldMapSys::SHOW_CIRCLE);
}
