// RunningActivity: what the server lists as running now.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"

class GameObject;

Ref<ActivityInfo> RunningActivity(GameClient::ActivityType type);  // none when it doesn't run
Text RunOf(GameClient::ActivityType type);  // which one it is, for what the player has Seen

// "5時間" when it ends soon, else "": for the countdown on its button.
Text TimeLeft(GameClient::ActivityType type);

// The server marks it, and its screen hasn't been opened in this run.
bool IsNew(GameClient::ActivityType type);
// Its screen has been opened: the lobby's button isn't marked as new any more.
void MarkAsSeen(GameClient::ActivityType type);

// When it ends under its open screen, the player is told and led back.
void CloseWith(GameClient::ActivityType type, const Ref<GameObject>& screen, const Callback<>& close);
