// Seen: what this player has looked at already. It is kept for him alone and outlasts the program, together
// with which one it was, as its run, its day or its goods: another one is news again.
//
//   bool HaveReward() { return !Seen::Has("DoubleRevenue", Seen::DayOf(m_begin)); }
//   void Enter() { Seen::Note("DoubleRevenue", Seen::DayOf(m_begin)); }
//
// Red dots are asked anew after it; what a screen notes while it is filled only concerns that screen.
#pragma once

#include <cstdint>

#include "engine/base/Text.h"

namespace Seen {

bool Has(const Text& what, const Text& which = "");
bool Note(const Text& what, const Text& which = "");  // true when it was news

Text Account();  // begins the names of whatever is kept for this player on this server

Text Today();
Text DayOf(std::int64_t time);  // on which a run began: the same in each time zone

}  // namespace Seen
