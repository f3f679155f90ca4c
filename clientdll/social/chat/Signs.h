// Signs by which a line is known, whatever stands around them: "またね$ / ^じゃ*風呂" are two, of which one
// ends a clause, and the other begins it and has 風呂 further on. They fit however a line was typed.
#pragma once

#include <optional>

#include "clientdll/social/chat/Counsel.h"

bool HasSign(const Text& clause, const Text& signs);
List<Text> ClausesOf(const Text& line);
List<Text> SentencesOf(const Text& line);
Text LastSentenceOf(const Text& line);  // "じゃ、風呂", whose last clause is "風呂"
bool HasSignIn(const List<Text>& clauses, const Text& signs);  // any of them

// "生きて" for "生ぎで", as the north says it: before anything is looked for, since it may tell of a danger.
Text WithoutVoicing(Text line);
// "酒は飲むとね" as "酒は飲むの？".
Text InStandardSpeech(const Text& line);
// "触った" for "触りました", "喋れる" for "喋れます", at the end.
Text InPlainSpeech(const Text& clause);
// "それは、よかったね" for "そりゃ、よかったな".
Text InSoftSpeech(const Text& plain);
// The last sentence that asks something, whatever else the line tells; empty: none does.
Text QuestionIn(const Text& line);

bool HasSignOf(About about, const Text& line);    // anywhere
std::optional<About> DangerIn(const Text& line);  // what it surely is, whatever it sounds like; or none
std::optional<About> SorrowIn(const Text& line);  // likewise what else is hard
bool IsGrim(const Text& line);                    // has a word beside which a light answer needs to be surer
bool IsAtEdge(const Text& line);                  // where one step would end a life
bool IsOfPlay(const Text& line);                  // a story's danger, or the game's
bool IsFigure(char16_t letter);                   // one of a number
bool IsYesOrNo(About about);                      // whether it is what a yes or no answers
Text WithoutSome(Text clause);           // without 誰か and "好きなんです", which ask for nothing
bool AsksForMore(const Text& question);  // than yes or no: who, where, how
bool IsQuestion(const Text& line);       // by its mark
bool IsAskedPlainly(const Text& line);   // by words such as ですか
bool IsAskedIn(const Heard& heard, const Text& line);
bool IsAskedOutright(const Heard& heard, const Text& line);  // and not only by what was learnt

// What the line is plainly meant as, such as a farewell, though it may tell other things before; what else it
// may be by what was learnt counts where that is surer. None for most lines.
std::optional<Reply> ActIn(const Text& line, const Heard& heard);
// With which greeting to answer a line that greets and then tells something.
std::optional<Reply> GreetingIn(const Text& line);
