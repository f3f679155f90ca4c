// What the properties of a model's material are when no effect changes them, to be put back at the end of
// one. What isn't here has no default and stays as the effect left it.
#pragma once

#include "engine/base/Map.h"
#include "engine/base/Math.h"
#include "engine/base/Text.h"

namespace ShaderPropertyDefaultValueMap {

extern const Map<Text, float> m_floatProperties;
extern const Map<Text, Color> m_colorProperties;

}  // namespace ShaderPropertyDefaultValueMap
