// How the cross-server tournament stands.
#pragma once

#include "engine/base/Ref.h"

class ConquerSystem : public Shared {};
