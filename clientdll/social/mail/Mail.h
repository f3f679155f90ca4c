// Letters to the player, from the house or from other players.
#pragma once

#include "abi/CommonRecords.h"

class Game;

void SendMail(Game& game, const Text& sender, const Text& theme, const Text& content,
              const List<Ref<GameClient::PlayerReward>>& attached);
