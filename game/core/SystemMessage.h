// SendSystemMessage: tells whoever listens to SystemMessageEvent a word that both know, like
// "BackFlowStateChange".
#pragma once

#include "engine/base/Text.h"

void SendSystemMessage(const Text& message);
