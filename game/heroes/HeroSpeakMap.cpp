/*
 * Invokes CLIENT_TABLE for HeroSpeakMap, which the header brings in.
 */
#include "game/heroes/HeroSpeakMap.h"

CLIENT_TABLE(HeroSpeakMap);
