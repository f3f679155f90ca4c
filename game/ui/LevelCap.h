// LevelCap: who has reached it hears so, once, and again only when it has been raised and reached anew.
#pragma once

// A battle tells it at its end: its last words would stand before it.
void TellLevelCap();
