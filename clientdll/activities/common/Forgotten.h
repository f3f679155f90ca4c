// What was reached in an activity and not collected before its end comes by letter.
#pragma once

#include "abi/CommonRecords.h"
#include "abi/EnumNames.h"

class Game;

constexpr const char* isOver = "この催しは終わりました。受け取り忘れの褒美は手紙で届きます";

void SendForgotten(Game& game, GameClient::ActivityType activity,
                   const List<Ref<GameClient::PlayerReward>>& rewards);
