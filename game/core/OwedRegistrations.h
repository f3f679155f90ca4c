// What features still have to register in files of their own: until then nobody asks them. Who registers one
// takes its line out of the list.
#pragma once

#include "engine/base/Error.h"

Nothing OwedRegistrations();
