// The campaign: which stages are open, what they give, and what was won.
#pragma once

#include "abi/EnumNames.h"

class Game;
struct StageRow;

// A mode with stages of a type of its own says here which of them may be fought:
//
//   const StageRules rules(ESceneType_GeneralStory, &IsNext);
struct StageRules {
  using IsOpen = bool (*)(Game& game, const StageRow& stage);
  StageRules(GameClient::ESceneType type, IsOpen isOpen);

  const IsOpen isOpen;
};

void WinUpTo(Game& game, int scene, int node);  // with all stars
int StagesWon(Game& game);                      // of any kind
int CampaignStagesWon(Game& game);
// Gives what a fight would, the lord so much experience, and tells the client.
void Sweep(Game& game, const StageRow& stage, double exp);
