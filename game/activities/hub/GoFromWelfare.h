// GoFromWelfare: the way from a welfare page to other systems. Tries them in their order and closes the hub
// when one opens, else says why the last one doesn't, or the text for several.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"

void GoFromWelfare(const List<GameClient::ELimitSystemType>& systems, int noneOpens = 0);
void GoFromWelfare(const Text& systems);

// Their names, with "#" between them; others are left out.
List<GameClient::ELimitSystemType> SystemsIn(const Text& names);
