// Every record that the client and the native library share, declared ahead. The build gathers the names, so
// that what includes this is compiled again only when one of them changes.
#pragma once

#include "record-names.inc"
