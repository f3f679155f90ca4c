// The request for choosing heroes in turns before a duel.
#pragma once

#include "game/battle/FieldEnterType.h"
#include "game/core/ChangeSysPara.h"

struct PVPHeroChooseSysPara : ChangeSysPara {
  // The destination is fixed here, so a caller can't send this request to another system; the
  // other values are stored as given.
  PVPHeroChooseSysPara(bool forward, int isFirst, int targetId, FieldEnterType enterType, int formationId)
      : ChangeSysPara(forward, ESubSys::PVPHeroChooseSys),
        m_isFirst(isFirst),
        m_targetId(targetId),
        m_enterType(enterType),
        m_formationId(formationId) {}

  // Declared in the order of the constructor's list, since members are initialized in order of
  // declaration.
  int m_isFirst, m_targetId;
  FieldEnterType m_enterType;
  int m_formationId;
};
