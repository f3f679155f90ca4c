// The effects that battles show: made once, used again and again.
#pragma once

#include "engine/base/Ref.h"

class EffectMgr : public Shared {};
