// The race for the greatest power, in a player's first week.
#pragma once

struct Person;

// Whoever began with the player, and doesn't just keep up with him.
bool RacesWithPlayer(const Person& person);
