// How much of a processor this thread has taken so far. What others do meanwhile doesn't count.
#pragma once

#include <ctime>

inline double SecondsUsed() {
  std::timespec used;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &used);
  return static_cast<double>(used.tv_sec) + used.tv_nsec * 1e-9;
}
