// Seen: tells Used which objects of tree files a player was shown, those that other trees use too.
#pragma once

namespace Seen {

void Begin();  // before any tree is read

}  // namespace Seen
