// The request for the training of heroes: a hero may be put on a platform at once.
#pragma once

#include "game/core/ChangeSysPara.h"

struct PracticedChangeSysPara : ChangeSysPara {
  explicit PracticedChangeSysPara(bool forward, int platform = -1, int card = -1)
      : ChangeSysPara(forward, ESubSys::PracticedSys), floatTableIndex(platform), selectCardId(card) {}

  int floatTableIndex, selectCardId;
};
