// One of a hero's outfits among all of them: its model, and whether the player has it and the hero wears it.
#pragma once

#include "abi/RecordNames.h"
#include "game/ui/UIBase.h"

class CharacterAnimPlayer;

class FashionStatuInfoItem : public UIBase {
 public:
  FashionStatuInfoItem(Ref<GameObject> cell, int number);
  void Show(const Ref<GameClient::SGeneralFashionData>& fashion);  // none: there is no such outfit yet
  void Destroy() override;

 private:
  void ShowModel(const GameClient::SGeneralFashionData& fashion);

  int m_layer;  // which only the cell's camera sees
  Ref<CharacterAnimPlayer> m_player;
};
