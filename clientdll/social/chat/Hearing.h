// What the other players make of a line that they read. The table "heard" has thousands of lines that people
// write, each with what it is about: a new one is taken for what those with the same letters side by side
// are. So whoever finds a line that is misheard adds it there, and a few others like it.
#pragma once

#include "clientdll/Game.h"

// What a line is about, or what it answers. Where each group ends counts: see IsHard, IsAsked and GeneralOf.
ENUM(About, int,
     // Hard for whoever tells it.
     Despair, Grief, Worried, Alarm, Weary,
     // What else one tells; Answer is all that belongs to nothing else.
     Answer, Agree, Cheer, Comfort, Dull, Effort, Fan, Faulty, Feast, Glad, Hungry, Joy, Laughed, Lost,
     Relief, Sleepy, Trouble, Weather,
     // What one asks; Unsure is all that nobody here can answer.
     Unsure, Choice, Clock, Doing, Easy, Elements, Favourite, Fine, Gear, Growing, Here, Hobby, Level, Levels,
     Like, Next, Nurture, Opening, Ours, Posts, Progress, Raising, Ranks, Reading, Secret, Seen, Settings,
     Skills, Source, Stamina, Stars, Sweeping, Taste, Today, Trying, Verdict, When, Who,
     // What one says to others, or wants of them.
     Beg, Chat, Cheered, Family, Farewell, Foreign, Friend, Greeting, Home, Huh, Invited, Joined, Leaving,
     Lured, Newbie, Nod, Play, Praised, Praising, Quitting, Rally, Rude, Sorry, Sure, Welcome,
     // What only the others say.
     Activity, Advice, Befriend, Boss, Hello, Hero, Letter, Listen, Newcomer, Noticed, Now, Parting, Peaceful,
     Promoted, Question, Recruit, Thanks, Treated, Unbuilt, Unseen)

constexpr bool IsHard(About about) {
  return about <= About::Weary;
}
constexpr bool IsAsked(About about) {
  return about >= About::Unsure && about <= About::Who;
}
// What fits whenever something is told, or asked.
About GeneralOf(About about, const Text& line);

// A little of the table, so that nobody waits when something is written; false once all is known.
bool LearnToHear();

struct Heard {
  About hard;     // the likeliest of what is hard
  About light;    // and of all else; a general one where another is as likely
  double weight;  // above 0 it is rather hard; the further from 0, the surer
};
Heard Hear(const Text& line);
