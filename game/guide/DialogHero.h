// DialogHero: somebody who speaks in the story, without weapons: only the upper half is seen.
#pragma once

#include "game/battle/heroes/BattleEntity.h"

class CharacterAnimPlayer;
struct DialogContent;

class DialogHero : public BattleEntity {
 public:
  explicit DialogHero(Ref<CharacterAnimPlayer> animPlayer, const Text& modelName);
  void SetContent(const Ref<DialogContent>& content);  // moves and looks as the line says
  void Destory() override;

 private:
  Ref<CharacterAnimPlayer> m_player;
  Text m_actorName;
  Ref<Renderer> m_face;
};
