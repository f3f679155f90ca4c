// PlayerSysCharacter: the lord's own figure before a camera of its own, for the pages of his screen: it is
// turned, tries clothes on, and shows off.
#pragma once

#include "abi/EnumNames.h"
#include "engine/scene/GameObject.h"
#include "game/appearance/wardrobe/FashionItemData.h"
#include "game/core/TimerHelper.h"

class CharacterAnimPlayer;
class Clip;
class Picture;

class PlayerSysCharacter : public Shared {
 public:
  PlayerSysCharacter();
  Ref<Picture> GetPicture() const;
  void Show(bool show);
  void RotateRoleModel(float x);
  void ResetPlayerFashion();  // what the player really wears, seen from the front
  void TryFashion(PlayerFashionType type, int fashionId);
  void SetPartColor(GameClient::EColorStyleType part, int color, int fashionId);
  void PlayShowClip();
  void Destroy();

 private:
  Ref<GameObject> Model() const;

  Ref<GameObject> m_camera;
  Ref<CharacterAnimPlayer> m_player;
  Ref<Clip> m_idle, m_show;
  Timer m_timer;
};
