// What the other players make of a line that they read. The table "heard" tells it: the first of its rows
// that fits says what the line is about, and so what is answered.
#pragma once

#include "clientdll/Game.h"

// What a line is about, or what it answers.
ENUM(About, int, Hello, Question, Activity, Hero, Boss, Advice, Letter, Thanks, Answer, Greeting, Farewell,
     Leaving, Cheer, Welcome, Sorry, Lost, Comfort, Joy, Praised, Invited, Friend, Family, Fine, Who, Here,
     Doing, Level, Favourite, Unsure, Laughed, Sure, Feast, Worried, Relief, Weary, Grief, Despair, Rude,
     Secret, Foreign)

About Hear(const Text& line);
