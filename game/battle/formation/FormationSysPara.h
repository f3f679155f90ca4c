// The request for setting the line-up: what the heroes go to, which stored line-up they stand in, and the
// command that starts the battle.
#pragma once

#include "abi/BattleEnums.h"
#include "game/battle/flow/FieldEnterType.h"
#include "game/core/ChangeSysPara.h"

struct FormationSysPara : ChangeSysPara {
  FormationSysPara(bool forward, FieldEnterType enterType, Text cmdStr, int formationID, int getItemId = -1,
                   int getItemCount = 1, int waitingTime = -1, List<int> plotIDs = nullptr,
                   GameClient::EArmyForm team2 = GameClient::EArmyForm_Normal,
                   GameClient::EArmyForm team3 = GameClient::EArmyForm_Normal)
      : ChangeSysPara(forward, ESubSys::FORMATION),
        m_enterType(enterType),
        m_cmdStr(cmdStr),
        m_formationID(formationID),
        m_getItemId(getItemId),
        m_getItemCount(getItemCount),
        m_waitingTime(waitingTime),
        plotIDs(plotIDs),
        southTeam2(team2),
        southTeam3(team3) {}
  FormationSysPara(bool forward, FieldEnterType enterType, Text cmdStr, int formationID, int getItemId,
                   int getItemCount, Text warningStr, int waitingTime)
      : FormationSysPara(forward, enterType, cmdStr, formationID, getItemId, getItemCount, waitingTime) {
    m_warningStr = warningStr;
  }

  FieldEnterType m_enterType;
  Text m_cmdStr;      // "" for a line-up that is only stored
  int m_formationID;  // an EArmyForm
  int m_getItemId;    // an item that the player is after, and how many
  int m_getItemCount;
  int m_waitingTime;       // seconds until the screen closes by itself; none at 0 or below
  Text m_warningStr = "";  // shown on entry
  List<int> plotIDs;       // heroes of the barbarian breakout's story
  GameClient::EArmyForm southTeam2, southTeam3;  // its other two teams
  int m_fieldId = 0;                             // the stage whose enemies are shown; 0 for none
  Ref<ChangeSysPara> m_specialExitSysPara;       // where it leads to, in place of where it came from
};
