// What the other players make of a line that they read: what it is about, as the build has learnt it from the
// thousands of lines in learner/heard.txt. Whoever finds one that is misheard adds it there, and a few others
// like it.
#pragma once

#include "engine/base/Enum.h"

// What a line is about, or what it answers. Where each group ends counts: see the functions below.
ENUM(About, int,
     // Hard for whoever tells it: first what may cost a life, each kind with the help that it needs
     // (help.txt). Urgent is any cry for help, and whatever isn't clearly one of the others.
     Danger, Cut, Fire, Flood, Escape, Poisoned, Missing, Fearing, Attacked, Blackmailed, Swindled, Abused,
     Child, Molested, Groomed, Bullied, Unwanted, Overworked, Need, Unfed, Starving, Debt, Ailing, Voices,
     Risky, Urge, Brink, Urgent, Veiled, Despair, Grief, Worried, Alarm, Jobless, Lonely, Weary,
     // What else one tells; Answer is all that belongs to nothing else.
     Answer, Agree, Cheer, Comfort, Dull, Effort, Fan, Faulty, Feast, Glad, Hungry, Joy, Laughed, Lost,
     Relief, Sleepy, Trouble, Weather,
     // What one asks; Unsure is all that nobody here can answer. More and Why go on from the last answer.
     Unsure, Able, Attended, Busy, Chief, Choice, Clock, Doing, Easy, Eaten, Elements, Favourite, Fine, Gear,
     Growing, Here, Hobby, How, Kin, Level, Levels, Like, Liking, Long, More, Next, Nurture, Opening, Ours,
     Outside, Plans, Posts, Progress, Raising, Ranks, Reading, Resign, Secret, Seen, Settings, Skills, Slept,
     Source, Stamina, Stars, Story, Suggest, Sweeping, Taste, Today, Trying, Verdict, When, Who, Yesterday,
     Why,
     // What one says to others, or wants of them.
     Beg, Besieged, Chat, Cheered, Family, Farewell, Foreign, Friend, Greeting, Home, Huh, Invited, Joined,
     Leaving, Lured, Newbie, Nod, Offered, Play, Praised, Praising, Quitting, Rally, Rude, Sorry, Sure,
     Welcome,
     // What only signs tell (see Signs.h).
     Been, Ask, Did, Element, Habit, Known, Owned, Partner, Power, Team, Use, Wanted, Weakness, Blamed,
     Corrected, Insisting, Promise, Ready, Riddle, Should, Teased, Tired, Warn, Way, Bygone,
     // What only the others say.
     Activity, Advice, Again, Anytime, Asking, Because, Befriend, Beside, Better, Boss, Caring, Chosen,
     Cleared, Company, Concern, Curious, Detail, Hello, Hero, Lacking, Letter, Life, Listen, Mild, Mine, Near,
     Newcomer, Noticed, Now, Own, Parting, Peaceful, Perhaps, Pity, Promoted, Question, Recruit, Rest, Rule,
     Same, Script, Since, Still, Thanks, Topic, Treated, Unbuilt, Unknown, Unseen)

constexpr bool IsGrave(About about) {
  return about <= About::Despair;
}
constexpr bool IsHard(About about) {
  return about <= About::Weary;
}
constexpr bool IsTold(About about) {
  return about < About::Unsure;
}
constexpr bool IsAsked(About about) {
  return (about >= About::Unsure && about <= About::Why) ||
         (about >= About::Been && about <= About::Weakness);
}
constexpr bool IsGeneral(About about) {
  return about == About::Answer || about == About::Unsure;
}
constexpr int aboutsHeard = ToInt(About::Welcome) + 1;  // whatever follows only the others say

struct Heard {
  struct Guess {
    About about;    // the likeliest of its kind
    double chance;  // from 0 to 1
  };
  Guess grave, sad;  // the chance that it is any of these; sad is what else is hard
  Guess light;       // that it is just this, if it isn't hard
  double asked;      // that it is any question, if it isn't hard
  double good = 0, pity = 0;  // the chances that it is good, or a pity
  double hint = 0;   // the highest chance of any clause to be grave by itself
};
Heard Hear(const Text& line);
