// SecondTouch: nobody answers by mistake what he hasn't read yet. So it is with all buttons, and no screen
// has to see to it:
// - whoever pays sees first what he has got for it. A button that was quickly touched again right after that
// does
//   nothing, by a key neither: the prizes, the next price or the new offers haven't been read. What rises
//   step by step gives nothing else, and takes every touch;
// - keys leave a window alone for a moment that comes by itself over any screen, and until they aren't struck
// any
//   more: they were meant for what lies below.
#pragma once

namespace SecondTouch {

void Watch();  // from now on

}  // namespace SecondTouch
