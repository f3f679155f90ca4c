// A line about one property of an item.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct BagPropData : Shared {
  Text m_propName, m_propIcon, m_propValue;
};
