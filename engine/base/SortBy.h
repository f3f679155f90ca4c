// SortBy: sorts a list by what the function tells of each element, the smallest first. Of a std::tuple the
// first part decides, then the second; -number puts the largest first. Equal elements keep their order.
//
//   SortBy(tasks, [](auto& task) { return std::tuple(!task->isReached, -task->points, task->id); });
#pragma once

#include <tuple>

#include "engine/base/List.h"

template <class T, class Tell>
void SortBy(const List<T>& list, Tell tell) {
  list.Sort([&](const T& a, const T& b) {
    const auto one = tell(a), other = tell(b);
    return one < other ? -1 : other < one ? 1 : 0;
  });
}
