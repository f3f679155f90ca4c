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

UIFightFieldLetterScript::UIFightFieldLetterScript(Ref<GameObject> root) : gameObject(root) {
  Button_Fight = root->Find("Button_Fight");
  Sprite_Complete = root->Find("Sprite_Complete");
  Texture_Letter = root->FindComponent<TextureWidget>("Texture_Letter");
  Label_LetterTitle = root->FindComponent<Label>("Label_LetterTitle");
  Label_Letter = root->FindComponent<Label>("Label_Letter");
  Label_LetterSender = root->FindComponent<Label>("Label_LetterSender");
  SetTexts(Button_Fight, {{"Label", 1222}});
  AddBtnMsg(root, "Button_CloseBg", {this, &UIFightFieldLetterScript::OnClose});
  AddBtnMsg(root, "Button_Close", {this, &UIFightFieldLetterScript::OnClose});
  AddBtnMsg(Button_Fight, {this, &UIFightFieldLetterScript::OnFight});
  root->SetActive(false);
}

void UIFightFieldLetterScript::setData(Ref<FightFieldChapterData> chapter, bool isCompleted) {
  data = chapter;
  completed = isCompleted;
  gameObject->SetActive(true);
  ShowImage(Texture_Letter, data->letterBgImg);
  Widgets::SetText(Button_Fight, "Label", data->letterButtonTitle);
  Label_LetterTitle->SetText(data->letterTitle);
  Label_Letter->SetText(data->letterContent);
  Label_LetterSender->SetText(data->letterSender);
  Sprite_Complete->SetActive(completed);
  Button_Fight->SetActive(!completed);
}

void UIFightFieldLetterScript::ShowImage(Ref<TextureWidget> texture, Text name) {
  texture->SetMainTexture(nullptr);
  VornCore::GetIntance()->GetResourceMgr()->LoadResCheckUpdate(
      name, Str("FightFieldSysTexture/", name), AssetType::AT_Material,
      {texture.Get(),
       [texture](Ref<Shared> material) {
         if (material && texture && texture->GetMaterial()) texture->SetMaterial(material.As<Material>());
       }},
      false);
}

void UIFightFieldLetterScript::OnClose(Ref<GameObject>) {
  gameObject->SetActive(false);
  GuideSys::ExcuteNextGuide();
  FightFieldMapSys::Ask(FightFieldMapSys::SHOW_CIRCLE);
}

void UIFightFieldLetterScript::OnFight(Ref<GameObject>) {
  gameObject->SetActive(false);
  if (StageProgress(data->letterEndFieldId).CanAttack()) {
    FightFieldMapSys::Ask(FightFieldMapSys::CHAPTER_LETTER_ENTER);
  }
  GuideSys::ExcuteNextGuide();
  FightFieldMapSys::Ask(FightFieldMapSys::SHOW_CIRCLE);
}
