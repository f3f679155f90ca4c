// Texts on their way to a terminal. Names come from other players: what a terminal would obey becomes a
// question mark.
#pragma once

#include <string>
#include <string_view>

std::string ForTerminal(std::string_view text);
