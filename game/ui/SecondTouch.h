// SecondTouch: nobody pays by mistake. So it is with all buttons, and no screen has to see to it; questions
// wait until they could be read (engine/ui/Answer.h).
//
// Whoever pays sees first what he has got for it: a button that is quickly touched again right after that
// does nothing, by a key neither, since the prizes, the next price or the new offers haven't been read. What
// rises step by step gives nothing else, and takes every touch.
//
// Where a window was closed by a touch, the next ones there are no order for what costs diamonds below it.
#pragma once

namespace SecondTouch {

void Watch();             // from now on
bool GoesOnFromWindow();  // the last touch

}  // namespace SecondTouch
