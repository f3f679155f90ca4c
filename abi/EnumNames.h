// Every enumeration that the client and the native library share, declared ahead: whoever only names one
// isn't compiled again when it gets another member. The build gathers the names, as it does for records.
#pragma once

#include <cstdint>

#include "enum-names.inc"
