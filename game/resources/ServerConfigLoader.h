// What the native library reads and writes: the folders that it is given, and the files that it asks for.
#pragma once

#include "engine/base/Text.h"

namespace ServerConfigLoader {

// All end in "/".
Text LocalConfigDir();                          // what ships
Text SaveDir();                                 // what players have, whatever version they play
Text WriteDir();                                // updated files; the persistent folder until it is set
void SetReadFilePath(Text persistentDataPath);  // what WriteDir answers
Text LoadBytesFile(Text fullPath);  // holds the program until it is read; none when there is no such file

}  // namespace ServerConfigLoader
