// What was reached and not collected before its time was over comes by letter.
#pragma once

#include "abi/CommonRecords.h"
#include "abi/EnumNames.h"

class Game;

constexpr const char* isOver = "この催しは終わりました。受け取り忘れの報酬は手紙で届きます";

void SendForgotten(Game& game, const Text& where, const List<Ref<GameClient::PlayerReward>>& rewards);
void SendForgotten(Game& game, GameClient::ActivityType activity,
                   const List<Ref<GameClient::PlayerReward>>& rewards);
