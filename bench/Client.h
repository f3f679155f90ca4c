// The running client, once for all benchmarks that want it.
#pragma once

void StartClient();  // at the login screen, with nobody there
void GoToLobby();    // a new player
void PaintFrame();   // as for a window, where there is no display; else the window has been painted already
void ShowFrame();    // one more frame, painted
