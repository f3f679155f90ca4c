/*
 * Fills the boss window from the data object: name picture, description, recommended heroes,
 * skills and a live figure. The figure stands on a stage of its own, whose camera draws into a
 * texture that the window shows. SetData adds heads and icons without removing earlier ones, so it
 * is meant for one call per window; Destroy then takes down the window, the figure and the stage.
 */
#include "game/pve/preparation/BossIntroduceDialogUI.h"

#include "abi/HeroRecords.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/pve/preparation/BossIntroduceDataMap.h"
#include "game/pve/preparation/BossIntroduceDialogMgr.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/figures/FigureStage.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using VNCommonFunc::Trigger;

BossIntroduceDialogUI::BossIntroduceDialogUI(Callback<> close)
    : UIBase("BossIntroduceDialog/BossIntroduceDialog") {
  for (const char* button : {"Btn_Close", "Btn_CloseBg"}) AddBtnMsg(m_root, button, {this, [=] { close(); }});
}

void BossIntroduceDialogUI::SetData(Ref<BossIntroduceDialogData> data) {
  if (!data->introduceData) return;
  const BossIntroduceData& boss = *data->introduceData;
  // Kept for ShowSkillTips, which runs later, when an icon is pressed.
  m_boss = data->boss;
  // The widget is looked up now, but the picture is set when the loader calls back. The loader
  // hands over a general resource, hence the cast.
  auto setName = [name = m_root->FindComponent<TextureWidget>("Texture_Name")](Ref<Shared> material) {
    if (name) name->SetMaterial(Cast<Material>(material));
  };
  VornCore::GetInstance()->GetResourceMgr()->LoadResCheckUpdate(
      boss.bossName, Str("BossIntroduceDialog/", boss.bossName), AssetType::AT_Material, {this, setName},
      true);
  Widgets::SetText(m_root, "Label_Desc", boss.desc);
  ShowHeroes(boss);
  ShowSkills(data->skills);
  ShowBoss(boss);
}

void BossIntroduceDialogUI::ShowHeroes(const BossIntroduceData& boss) {
  auto grid = m_root->FindComponent<Grid>("HeroRecommend");
  for (int id : boss.cards) {
    auto head = PubMethod::GetInstanceGObyPath("BossIntroduceDialog/BossIntroduceCardHead", grid->Owner());
    auto hero = getCardData(id);
    if (!hero) continue;
    head->FindComponent<Sprite>("Sprite_Quality")
        ->SetSpriteName(PubMethod::GetQualityBGName(boss.quality, 1, false));
    Widgets::SetSprite(head, "Sprite_Icon", hero->cardIcon_,
                       PubMethod::GetAtlasByAtlasName(hero->atlasName_));
    Widgets::SetText(head, "Label_Name", hero->cardName_);
    Widgets::SetText(head, "Label_Type", hero->cardShortDesc_);
  }
  // Once, after all heads are in, rather than for each one.
  grid->Reposition();
}

void BossIntroduceDialogUI::ShowSkills(const List<Ref<SSkillData>>& skills) {
  auto grid = m_root->FindComponent<Grid>("SkillIntroduce");
  for (auto skill : skills) {
    auto icon = PubMethod::GetInstanceGObyPath("BossIntroduceDialog/BossIntroduceSkill", grid->Owner());
    auto setPicture = [texture =
                           icon->FindComponent<TextureWidget>("Texture_SkillIcon")](Ref<Material> material) {
      if (texture) texture->SetMaterial(material);
    };
    PubMethod::GetSkillIcon(skill->skillIcon_, false, {this, setPicture});
    // The note shows while the icon is held. The release handler uses m_skillTips unchecked, which
    // relies on a press having come first and made it.
    AddBtnMsg(icon, {this, [=, this] { ShowSkillTips(skill, icon); }}, Trigger::OnPress);
    AddBtnMsg(icon, {this, [this] { m_skillTips->SetActive(false); }}, Trigger::OnRelease);
  }
  grid->Reposition();
}

// One note serves all icons: it is made at the first press, then refilled and moved to whichever
// icon is held.
void BossIntroduceDialogUI::ShowSkillTips(const Ref<SSkillData>& skill, const Ref<GameObject>& icon) {
  if (!m_skillTips) {
    m_skillTips = PubMethod::GetInstanceGObyPath("BossIntroduceDialog/BossIntroduceSkillTips", m_root);
    // Measured before a text is set, because the background's height in the prefab belongs to this
    // one.
    m_oldHeight = m_skillTips->FindComponent<Label>("Label_Desc")->GetHeight();
  }
  m_skillTips->SetActive(true);
  Widgets::SetText(m_skillTips, "Label_Name", skill->skillName_);
  Widgets::SetText(m_skillTips, "Label_Type", Lang(skill->isActive_ == 1 ? 206 : 207));
  Widgets::SetText(m_skillTips, "Label_Desc", skill->getSkillDesc(Me(), m_boss));
  // Has to follow the new text, on which the height depends.
  int height = m_skillTips->FindComponent<Label>("Label_Desc")->GetHeight();
  auto background = m_skillTips->FindComponent<Sprite>("Sprite_TipsBg");
  // The background changes by the difference between the new text and the last. With a text of 40
  // and a background of 120, a text of 100 makes it 180; a next one of 60 gives 180 + 60 - 100 =
  // 140.
  background->SetHeight(background->GetHeight() + height - std::exchange(m_oldHeight, height));
  // Hung below the icon first, so that the offset counts from there: 400 to the left and 50 up.
  m_skillTips->SetParent(icon, false);
  m_skillTips->SetLocalPosition({-400, 50, 0});
}

void BossIntroduceDialogUI::ShowBoss(const BossIntroduceData& boss) {
  // The stage comes first: its camera supplies the texture, and ShowAsCard needs it to put the
  // figure before the camera.
  m_cameraGO = MakeFigureStage();
  m_root->FindComponent<TextureWidget>("Texture_Boss")
      ->SetMainTexture(m_cameraGO->First<Camera>()->GetTargetTexture());
  auto clips = CharacterAnimPlayer::GetAnimationList({Str("BossAnimtion/", boss.idleName)});
  m_animationPlayer = CharacterAnimPlayer::OfHero(boss.resName, clips, "Texture_Boss");
  m_animationPlayer->ShowAsCard(m_cameraGO);
  m_animationPlayer->SetAvatarOffsetPos(boss.bossPos);
  // There may be no figure to scale; the window then works without one.
  if (auto figure = m_animationPlayer->GetAvatar()) figure->SetLocalScale(boss.bossScale);
}

void BossIntroduceDialogUI::Destroy() {
  UIBase::Destroy();
  // There is no player if SetData found no presentation and returned early. The figure is released
  // before the stage on which it stands.
  if (m_animationPlayer) m_animationPlayer->UnInstantiate();
  m_animationPlayer = nullptr;
  ::Destroy(m_cameraGO);
}
