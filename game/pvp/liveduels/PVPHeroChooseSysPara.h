// PVPHeroChooseSysPara: the request for choosing heroes in turns before a duel.
#pragma once

#include "game/battle/flow/FieldEnterType.h"
#include "game/core/ChangeSysPara.h"

struct PVPHeroChooseSysPara : ChangeSysPara {
  PVPHeroChooseSysPara(bool forward, std::uint8_t pickFlag, int playerId, FieldEnterType enterType,
                       int formationId)
      : ChangeSysPara(forward, ESubSys::PVPHeroChooseSys),
        m_pickFlag(pickFlag),
        m_playerId(playerId),
        m_enterType(enterType),
        m_formationId(formationId) {}

  std::uint8_t m_pickFlag;  // Duel::Picks
  int m_playerId;           // the opponent
  FieldEnterType m_enterType;
  int m_formationId;
};
