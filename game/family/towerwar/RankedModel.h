// The figure of somebody in one of the tower war's rankings, which all tell the looks in the same words.
#pragma once

#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/social/players/PlayerFigure.h"

template <class Ranked>
Ref<PlayerModelInfoData> ModelOfRanked(const Ranked& ranked) {
  auto model = ModelOf({0, ranked.tProfession, ranked.tFashionID, ranked.tWingID, ranked.tHairID,
                        ranked.tHairColor, ranked.tBodyID, ranked.tBodyColor});
  model->UseDefautController = false;
  if constexpr (requires { ranked.tWeapon; }) {
    model->artifactLv = ranked.tWeapon;
  } else {
    model->artifactLv = ranked.tWeaponLevel;
  }
  return model;
}
