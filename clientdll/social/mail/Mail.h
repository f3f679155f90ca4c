// Letters to the player, from the house or from other players.
#pragma once

#include "abi/CommonRecords.h"

class Game;

void SendMail(Game& game, const Text& sender, const Text& theme, const Text& content,
              const List<Ref<GameClient::PlayerReward>>& attached);
// Tells what was given already, and not seen since the program ended meanwhile. Nothing for nothing.
void TellUnseen(Game& game, const Text& sender, const Text& theme, const Text& why,
                const List<Ref<GameClient::PlayerReward>>& given);
