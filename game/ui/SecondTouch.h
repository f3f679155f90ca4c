// SecondTouch: nobody answers by mistake what he hasn't read yet. So it is with all buttons, and no screen
// has to see to it.
//
// Whoever pays sees first what he has got for it: a button that is quickly touched again right after that
// does nothing, by a key neither, since the prizes, the next price or the new offers haven't been read. What
// rises step by step gives nothing else, and takes every touch.
//
// A question takes neither touches nor keys until it could be read, and as long as they go on: they were
// meant for what lay there before. What leads back and what only counts does take them, unless it has come by
// itself over any screen (<Lasting asks="true"/>). What comes so and only tells something leads on by any
// touch, and waits for keys alone.
//
// Where a window was closed by a touch, the next ones there are no order for what costs diamonds below it.
#pragma once

namespace SecondTouch {

constexpr double toRead = 0.6;  // seconds

void Watch();             // from now on
bool GoesOnFromWindow();  // the last touch

}  // namespace SecondTouch
