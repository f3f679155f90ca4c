// The folders that the program works in, none ending in "/", and the kind of platform that it runs on. The
// program sets what differs from the defaults before anything else runs; tests and headless play take a fresh
// home each.
#pragma once

#include <string_view>

#include "engine/base/Enum.h"

ENUM(PlatformKind, std::uint8_t, Other, Android, iOS, Windows, Editor)

namespace Paths {

Text Persistent();  // writable, and only the game's own files
Text Packaged();    // read only: what ships with the program, "clientdata" and "sharedata" among it
Text Data();        // the application's own data folder
Text Working();     // the process's working directory
PlatformKind Platform();

// Holds all that the program keeps: the persistent folder and, out of reach of the game's files, the
// settings.
Text Home();
Text UsualHome();  // unless it is set

void SetHome(std::string_view folder);  // made when missing
void UseFreshHome();                    // an empty one, gone when the program ends
void SetPackaged(std::string_view folder);
void SetData(std::string_view folder);
void SetPlatform(PlatformKind platform);

}  // namespace Paths
