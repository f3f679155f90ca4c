// The preview of a hero.
#pragma once

#include "game/core/UnbuiltSys.h"

class CardPreviewSys : public UnbuiltSys {
 public:
  CardPreviewSys() : UnbuiltSys(ESubSys::CardPreviewSys) {}
};
