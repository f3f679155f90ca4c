// The folder in which the program keeps what outlasts it, one for each test. All start with what booting
// left, and all have the same path, since it leads through a file that each test opens for itself: paths that
// booting took note of lead into the test's own home, too.
#pragma once

void MakeHome();     // before booting
void TakeOwnHome();  // in a test
void RemoveHomes();  // when all have ended
