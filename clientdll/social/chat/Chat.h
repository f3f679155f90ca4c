// What is said in the chat by others, and what is told there to all.
#pragma once

#include "clientdll/social/chat/Hearing.h"
#include "clientdll/social/players/People.h"

void Greet(Game& game, const Person& person);                  // for all to read
void ThankSoon(Game& game, const List<Ref<Person>>& friends);  // one of them does, if any is here
Text AdviceOf(Game& game, const Person& person);

// In the chat of the player's family; thing: of what the line speaks, where it names one.
bool IsFamilyTalking(Game& game);  // or is silent after something hard
void SayToFamily(Game& game, const Person& person, About about);
void SayToFamilySoon(Game& game, const Person& person, About about, const Text& thing = "");
// Now and then somebody does, and is returned.
Ref<Person> HaveFamilyReact(Game& game, About about, const Text& thing = "");

void Announce(Game& game, int channel, const Text& content);  // may have links; channels are EChatType
