// What is special about the battles of a mode: a line for each kind in BattleKind.cpp. What a line leaves out
// is as in the campaign.
#pragma once

#include "abi/BattleEnums.h"
#include "game/core/ChangeSysPara.h"

enum class AutoFight { Free, Locked, Always };

// The screens after a battle.
enum class BattleResults {
  Campaign,  // the lord with his heroes, and stars
  Heroes,    // heroes without their lord
  Rewards,   // the lord and what was won
  Rank       // both sides, and the new rank
};

struct BattleKind {
  GameClient::ESceneType type = GameClient::ESceneType_Normal;
  Ref<ChangeSysPara> (*exit)() = nullptr;  // where it leads to; none for the campaign's map
  BattleResults results = BattleResults::Campaign;
  AutoFight autoFight = AutoFight::Free;
  bool canPause = true;
  bool canSkip = false;
  bool showsStars = true;
  bool offersUpgrade = true;  // who has lost is told where to grow
  int retreat = 1176;         // the question that tells what leaving costs
};

const BattleKind& BattleKindOf(GameClient::ESceneType type);

// Those against living players go on, whoever pauses, and at one speed for both.
inline bool IsDuel(GameClient::ESceneType type) {
  return type >= GameClient::ESceneType_PVP;
}
