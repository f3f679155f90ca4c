// Belongings: all that the player can spend, and what a text tells of it: for whoever compares what a touch
// took with what stood on the screen.
#pragma once

#include <map>
#include <set>
#include <string>

#include "engine/base/Text.h"

std::map<std::string, double> Belongings();  // by their names

// What is spent without a second look: few coins, and one of a thing that is used.
double TrifleOf(const std::string& name);
bool IsPoints(const std::string& name);  // or coins: what things are bought with

std::set<double> NumbersIn(const Text& text);
