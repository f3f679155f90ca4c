// PlayerFigure: a player as a figure before a camera of its own: screens show its picture on a widget,
// on which a finger turns it.
#pragma once

#include "engine/scene/GameObject.h"

class CharacterAnimPlayer;
class TextureWidget;
struct PlayerModelInfoData;

// What somebody wears, as the native library's records tell it.
struct PlayerLooks {
  std::int64_t player = 0;
  int profession = 0, fashion = 0, wing = 0;
  int hairPlan = 0, hairColor = 0, bodyPlan = 0, bodyColor = 0;
  int weapon = -1;  // its level; below 0: as modelled
};
Ref<PlayerModelInfoData> ModelOf(const PlayerLooks& looks);
Ref<PlayerModelInfoData> OwnModel(bool hasController = true);  // of the player, as he is dressed now

class PlayerFigure : public Shared {
 public:
  explicit PlayerFigure(Ref<TextureWidget> widget) : m_widget(widget) {}
  void Show(const Ref<PlayerModelInfoData>& model);  // in place of the one before
  void Destroy();

 private:
  void Turn(float pixels);

  Ref<TextureWidget> m_widget;
  Ref<GameObject> m_camera;
  Ref<CharacterAnimPlayer> m_player;
};
