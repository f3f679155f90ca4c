// LobbySysPara: the request for the lobby, with the task that the player was sent to do there (-1 for none).
#pragma once

#include "game/core/ChangeSysPara.h"

struct LobbySysPara : ChangeSysPara {
  LobbySysPara(bool forward, int taskId) : ChangeSysPara(forward, ESubSys::LOBBY), m_taskId(taskId) {}

  int m_taskId;
};
