// The running client, once for all benchmarks that want it.
#pragma once

void StartClient();  // at the login screen, with nobody there
void GoToLobby();    // a new player
void ShowFrame();    // one more frame, in a window where there is a display, else painted as for one
