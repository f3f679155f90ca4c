/*
 * Replaces each "{name}" in a text with a number: the opening level of a system if the name parses
 * as an ELimitSystemType, otherwise the global variable of that name.
 */
#include "game/guide/Figures.h"

#include "abi/ActivityEnums.h"
#include "abi/PlayerRecords.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PlayerData.h"

using namespace GameClient;

static Text FigureOf(const Text& name) {
  if (auto system = ParseEnum<ELimitSystemType>(name.View())) {
    auto row = getLimitSystemData(*system);
    // A system without a row counts as open from level 1.
    return Str(row ? row->limit_level_ : 1);
  }
  return Str(getGlobalVar(name));
}

Text WithFigures(const Text& text) {
  Text filled = "";
  for (Text part : text.Split("{")) {
    auto halves = part.Split("}");
    // "a {X} b" splits into "a " and "X} b"; the first has no "}" and is kept unchanged.
    filled = halves.Count() > 1 ? Str(filled, FigureOf(halves[0]), halves[1]) : Str(filled, part);
  }
  return filled;
}
