// A pet as it is seen.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct PetCharacterInfo : Shared {};
