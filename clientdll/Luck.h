// Luck: left to chance, until the client asks for one that is the same in each run (gmSetFightRandSeed). Then
// every command and every battle begins with its own, whatever was drawn before it: what somebody changes in
// one feature changes the luck of no other.
#pragma once

#include <string_view>

void BeginLuck(std::string_view of = "");  // battles have no name
