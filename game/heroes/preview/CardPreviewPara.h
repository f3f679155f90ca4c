// CardPreviewPara: the request for the preview of heroes, from one of them on.
#pragma once

#include "engine/base/List.h"
#include "game/core/ChangeSysPara.h"
#include "game/native/model/Heroes.h"

struct CardPreviewPara : ChangeSysPara {
  CardPreviewPara(ESubSys subSys, const List<Ref<GameCard>>& cards, int index)
      : ChangeSysPara(subSys), CardList(cards.Copy()), CardIndex(index) {}

  List<Ref<GameCard>> CardList;
  int CardIndex;
};
