// SendSystemMessage: tells whoever listens to SystemMessageEvent a word that both know, like
// "LobbyBubbleRefresh".
#pragma once

#include "engine/base/Text.h"

void SendSystemMessage(const Text& message);
