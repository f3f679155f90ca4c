// How the client drives the native library: its life cycle, the connection, text commands and the login.
#pragma once

#define ENTRIES "abi/entries/client.inc"
#include "game/native/import/Declare.h"
