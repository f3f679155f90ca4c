// SecondTouch: a price that changed a moment ago isn't paid by a touch, since nobody has read it. Whoever
// quickly touches a button again means what the first touch has paid: when that no longer stands on the
// screen, the second does nothing. So it is with all buttons, and no screen has to see to it.
#pragma once

namespace SecondTouch {

void Watch();  // from now on

}  // namespace SecondTouch
