// Afterthought: whoever presses twice quickly doesn't mean what the first click has brought there. Widgets
// don't hear of such a press as a click; whoever listens to the pointer himself, as scenes do, asks in its
// frame. A button that has become another one, which undoes what it did, asks whether the click it hears is
// the second of two.
#pragma once

bool IsAfterthought();
bool IsSecondClick();
