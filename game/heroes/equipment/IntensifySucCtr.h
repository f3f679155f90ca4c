// How many levels the last strengthening of the chosen piece brought, for the effects that follow.
#pragma once

namespace IntensifySucCtr {

inline int playCnt = 0;

}  // namespace IntensifySucCtr
