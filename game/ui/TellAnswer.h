// TellAnswer: says in a toast what an answer of the server means, by the feature's own table of codes and
// texts.
//
//   if (TellAnswer(result, refusals)) return;
//
// False for an answer that the table doesn't have.
#pragma once

#include "engine/base/Map.h"

bool TellAnswer(int answer, const Map<int, int>& texts);
