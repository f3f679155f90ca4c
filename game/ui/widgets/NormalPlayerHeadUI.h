// A player's head: portrait, name, level, power, VIP level and family, in the frame that the player chose.
#pragma once

#include "engine/scene/GameObject.h"

class Label;
class Material;
class Sprite;
class TextureWidget;
class UISpriteLabel;

struct NormalPlayerHeadData : Shared {
  Text PlayerName, Level, BattleValue, FamilyName;
  int VipLevel = 0;
  Ref<Material> HeadIcon;
  int HeadBoxId = 0;  // the head's whole number
};

class NormalPlayerHeadUI : public Shared {
 public:
  explicit NormalPlayerHeadUI(Ref<GameObject> gameObject);
  void Show(Ref<NormalPlayerHeadData> headData);
  void RefreshHeadIcon(Ref<Material> headIcon);
  void RefreshUserName(Text name);
  void RefreshHeadBox(int boxID);
  void SetVipLevel(int level);
  void Hide() { m_gameObject->SetActive(false); }
  void Destroy() { ::Destroy(m_gameObject); }

 private:
  Ref<GameObject> m_gameObject;
  Ref<TextureWidget> m_headIcon;
  Ref<Label> m_userName, m_userLevel, m_fightValveText, m_familyLabel;
  Ref<UISpriteLabel> m_fightValve;  // the power, in sprites or as a plain text
  Ref<Sprite> m_vipLevelSprite1, m_vipLevelSprite2, m_headBoxSprite, m_vipBoxSprite, m_levelBoxSprite;
};
