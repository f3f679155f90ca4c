// Where data files are. A downloaded copy wins over the one that ships with the program:
//
//   <persistent>/<version>/<language>/    from the update at the start
//   <persistent>/server________<group>/   from the update after the login, for a group of servers
//   <packaged>/clientdata/, sharedata/    what ships: the tables of the client and of the native library
//
// With wwwUse the answer is an address for a request, else a path.
#pragma once

#include "engine/base/Text.h"

namespace StreamingAssetUrl {

inline constexpr const char* ServerPre = "server________";

Text PathCombine(Text basePath, const List<Text>& nodes);

// The place of a file, there or not; of the folder itself when there is no name.
Text GetPersistentPath(Text fileName, bool wwwUse);
Text GetPersistentVersionPath(Text fileName, bool wwwUse);
Text GetPersistentServerPath(Text fileName, bool wwwUse);
Text GetPackagedPath(Text fileName, bool useWWW);    // what ships
Text GetLocalDataPath(Text fileName, bool useWWW);   // its sharedata
Text GetClientDataPath(Text fileName, bool useWWW);  // its clientdata

// The copy to read.
Text GetFileReadPath(Text fileName, bool useWWW);                // of this version, else what ships
Text GetFileReadPathWithoutVersion(Text fileName, bool useWWW);  // of any version, else what ships
Text GetFileReadPathCheckAllDic(
    Text fileName);  // downloaded for the server or this version, else ""; an address

// Until these are called, the folders are the persistent one itself.
void SetVersionUrl(Text version, Text sysLang);
void SetSeverUrl(int serverId);  // below 0: none
Text WriteVersionUrl();
Text WriteServerUrl();

}  // namespace StreamingAssetUrl
