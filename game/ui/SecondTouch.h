// SecondTouch: whoever pays sees first what came of it. A button that was quickly touched again right after it
// took a price does nothing: the next price, the prizes or the new offers haven't been read yet. So it is with
// all buttons, and no screen has to see to it.
#pragma once

namespace SecondTouch {

void Watch();  // from now on

}  // namespace SecondTouch
