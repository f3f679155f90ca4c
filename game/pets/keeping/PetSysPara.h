// PetSysPara: the request for the pets: the list, or one of them.
#pragma once

#include "game/core/ChangeSysPara.h"
#include "game/pets/keeping/PetChildSysType.h"

struct PetSysPara : ChangeSysPara {
  explicit PetSysPara(bool bForward = true, PetChildSysType childSysType = PetChildSysType::BagList,
                      int petId = 0)
      : ChangeSysPara(bForward, ESubSys::Pet, ToInt(childSysType)), m_petId(petId) {}

  int m_petId;
};
