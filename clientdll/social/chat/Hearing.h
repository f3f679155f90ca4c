// What the other players make of a line that they read. The table "heard" tells it: the first of its rows
// that fits says what the line is about, and so what is answered.
#pragma once

#include "clientdll/Game.h"

// What a line is about, or what it answers.
ENUM(About, int, Hello, Now, Question, Activity, Hero, Boss, Recruit, Befriend, Advice, Letter, Thanks,
     Answer, Agree, Greeting, Farewell, Leaving, Cheer, Welcome, Sorry, Lost, Comfort, Joy, Praised, Invited,
     Lured, Friend, Family, Joined, Beg, Play, Chat, Fine, Who, Here, Doing, Level, Favourite, Taste, Hobby,
     Clock, Unsure, Nod, Glad, Huh, Laughed, Sure, Feast, Hungry, Sleepy, Weather, Effort, Trouble, Dull,
     Quitting, Worried, Relief, Weary, Grief, Heavy, Despair, Helpline, Listen, Rude, Secret, Foreign, Fan,
     Verdict, Growing, Raising, Next, Opening, Source, Trying, Nurture, Gear, Skills, Like, Progress, Ours,
     Praising, Elements, Ranks, Stars, Sweeping, Stamina, Levels, Posts, Rally, Newcomer, Promoted, Noticed,
     Treated, Parting, Unseen, Unbuilt, Peaceful)

About Hear(const Text& line);
bool IsOfGame(const Text& line);  // or in jest, and so of nothing hard
bool MayMeanMore(const Text& line);
