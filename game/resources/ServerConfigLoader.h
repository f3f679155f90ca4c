// What the native library reads and writes: the folders that it is given, and the files that it asks for.
#pragma once

#include "engine/base/Text.h"

namespace ServerConfigLoader {

Text LocalConfigDir();                          // what ships; ends in "/"
Text WriteDir();                                // the persistent folder, ending in "/", until it is set
void SetReadFilePath(Text persistentDataPath);  // what WriteDir answers
Text LoadBytesFile(Text fullPath);  // holds the program until it is read; none when there is no such file

}  // namespace ServerConfigLoader
