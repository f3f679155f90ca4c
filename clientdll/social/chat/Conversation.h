// What is remembered of a talk while it goes on.
#pragma once

#include <algorithm>
#include <limits>
#include <set>

#include "clientdll/social/chat/Counsel.h"

// Between the player and a friend, or all in a channel.
struct Conversation {
  enum Mood { New, Light, Doubtful };  // the last: what was said just now may have been about something hard

  Text line;                        // what the player has written, unless he only went on from it,
  Text whole;                       // his last line, of which a question may be a part,
  double time = 0;                  // when he wrote it,
  About question = About::Answer;   // what he asked that the rules have answered,
  Reply reply = {About::Greeting};  // what he was answered last,
  Text answer;                      // and in which words
  std::vector<Text> recent;         // his last answers, the newest first, each with what it goes on from
  Text subject;                     // the last thing of which an answer spoke
  std::vector<Text> told;           // of what the answers about that have spoken
  std::set<Text> said;              // all that he has answered, so that he says nothing twice
  Text ofGame;                      // the player's last line that named a part of the game
  int sinceQuestion = 2;            // answers in a row that asked nothing back
  Text whom;                        // of whom the player has told just now, by his row in whom.txt
  int sinceWhom = 0;                // lines since then
  Mood mood = New;                  // before the player's last line
  int lightLines = 0;               // of his
  int calmLines = 0;                // of his, in a row
  int sinceDoubt = 9;               // lines
  double hard = 0;                  // the chance that his last line was, taken by itself
  double heardHard = -std::numeric_limits<double>::infinity();  // when the player told of something hard
  double heardViolence = heardHard;                             // and when of somebody who hurts him
  double sureness = 0;                                          // the chance that it was hard
  bool isSerious = false;        // that is more than weariness, and surely no mistake
  About helped = About::Answer;  // against which danger he was told what to do since then
};

template <std::size_t count>
bool IsAmong(const About (&abouts)[count], About about) {
  return std::ranges::count(abouts, about);
}

inline constexpr double clear = 0.5;  // the chance from which on a line is taken for what it seems

// What he tells of himself, and what ends a talk.
inline constexpr About ownLife[] = {About::Detail, About::Doing, About::Eaten, About::Hobby,    About::Life,
                                    About::Own,    About::Plans, About::Taste, About::Yesterday};
inline constexpr About leaving[] = {About::Farewell, About::Leaving};
inline constexpr About closing[] = {About::Welcome, About::Farewell, About::Leaving};
