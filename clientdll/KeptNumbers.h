// A column of numbers that the client finds by their addresses.
#pragma once

#include <deque>

#include "clientdll/Tables.h"

template <class Number>
Column NumbersIn(const char* field) {
  return {field, [](std::string_view item) {
            static auto* numbers = new std::deque<Number>;
            numbers->push_back(static_cast<Number>(ParseDouble(item).value_or(0)));
            return reinterpret_cast<Address>(&numbers->back());
          }};
}
