/*
 * Shows a player's data on parts that the constructor finds by name under one object. Show passes
 * through the Refresh methods and SetVipLevel, which can also be called alone when a single thing
 * changes. Portrait, name and level are used without a test, so the object needs them; power,
 * family and VIP sprites may be missing.
 */
#include "game/ui/widgets/NormalPlayerHeadUI.h"

#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/widgets/UISpriteLabel.h"

using VNCommonFunc::GetComponentByName;

NormalPlayerHeadUI::NormalPlayerHeadUI(Ref<GameObject> gameObject)
    : m_gameObject(gameObject),
      m_headIcon(GetComponentByName<TextureWidget>(gameObject, "Sprite_HeadIcon")),
      m_userName(GetComponentByName<Label>(gameObject, "Label_UserName")),
      m_userLevel(GetComponentByName<Label>(gameObject, "Label_UserLevel")),
      m_fightValveText(GetComponentByName<Label>(gameObject, "Label_PLayerFightValve")),
      m_familyLabel(GetComponentByName<Label>(gameObject, "Label_Family")),
      m_fightValve(GetComponentByName<UISpriteLabel>(gameObject, "Label_PLayerFightValve")),
      m_vipLevelSprite1(GetComponentByName<Sprite>(gameObject, "Sprite_VipLevel1")),
      m_vipLevelSprite2(GetComponentByName<Sprite>(gameObject, "Sprite_VipLevel2")),
      m_headBoxSprite(GetComponentByName<Sprite>(gameObject, "Sprite_HeadBox")),
      m_vipBoxSprite(GetComponentByName<Sprite>(gameObject, "Sprite_VipBox")),
      m_levelBoxSprite(GetComponentByName<Sprite>(gameObject, "Sprite_LevelBox")) {}

void NormalPlayerHeadUI::Show(Ref<NormalPlayerHeadData> headData) {
  RefreshUserName(headData->PlayerName);
  m_userLevel->SetText(headData->Level);
  RefreshHeadIcon(headData->HeadIcon);
  SetVipLevel(headData->VipLevel);
  if (m_fightValve) m_fightValve->SetText(headData->BattleValue);
  if (m_fightValveText) m_fightValveText->SetText(headData->BattleValue);
  if (m_familyLabel) m_familyLabel->SetText(TextLayout::Literal(headData->FamilyName));
  RefreshHeadBox(headData->HeadBoxId);
  // Last, so that a hidden head appears with all its new data.
  m_gameObject->SetActive(true);
}

void NormalPlayerHeadUI::RefreshHeadIcon(Ref<Material> headIcon) {
  // The portrait comes from the material, so a texture set directly before is dropped.
  m_headIcon->SetMainTexture(nullptr);
  m_headIcon->SetMaterial(headIcon);
}
void NormalPlayerHeadUI::RefreshUserName(Text name) {
  // Switched off before the text is set: a name is plain text, and signs in it that look like
  // markup must not act as such.
  m_userName->SetMarkup(false);
  m_userName->SetText(name);
}

void NormalPlayerHeadUI::RefreshHeadBox(int boxID) {
  // Frame, level box and VIP box share one type, so the compiler won't notice if they are swapped.
  PubMethod::ShowPlayerHeadBox(boxID, m_headBoxSprite, m_levelBoxSprite, m_vipBoxSprite);
}

// Two digits, 0 to 99. Level 7 shows "vip_7" on the first sprite and hides the second; level 12
// shows "vip_1" and "vip_2", level 10 "vip_1" and "vip_0". A negative level changes nothing.
void NormalPlayerHeadUI::SetVipLevel(int level) {
  if (level < 0 || !m_vipLevelSprite1) return;
  int tens = level / 10 % 10, units = level % 10;
  m_vipLevelSprite1->SetSpriteName(Str("vip_", tens ? tens : units));
  if (!m_vipLevelSprite2) return;
  m_vipLevelSprite2->SetSpriteName(Str("vip_", units));
  m_vipLevelSprite2->Owner()->SetActive(tens != 0);
}
