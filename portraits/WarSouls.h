// The war souls: beasts of legend, each painted whole and as an icon.
#pragma once

#include <utility>
#include <vector>

#include "engine/draw/Picture.h"

std::vector<std::pair<Text, Ref<Picture>>> PaintWarSouls();  // by the names of their files
