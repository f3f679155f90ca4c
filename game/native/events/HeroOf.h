// Whom an answer is about. Screens that show one hero skip what came of requests for another, to whom the
// player has turned since or from whom he came.
#pragma once

struct FromServerData;

namespace ServerEvents {

int HeroOf(const FromServerData& answer);  // 0 when it names no hero

}  // namespace ServerEvents
