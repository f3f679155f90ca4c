// Writes the seconds of real time that are left, from the first to the last.
#pragma once

#include <functional>

#include "engine/base/Text.h"
#include "engine/scene/Task.h"

class Label;

Task CountDown(Ref<Label> label, std::int64_t from, std::int64_t last, std::function<Text(std::int64_t)> say);
