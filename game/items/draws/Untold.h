// Untold: what a draw has brought, and the player hasn't seen yet. It is told on the next screen, also when
// the program has ended meanwhile.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"

namespace Untold {

void Keep(const List<Ref<GameClient::PlayerReward>>& rewards);  // in place of the last ones
void Tell();                                                    // forgets them once they are closed

}  // namespace Untold
