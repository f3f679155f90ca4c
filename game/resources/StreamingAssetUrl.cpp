/*
 * Builds paths from three roots: the persistent folder, the packaged one, and the version and
 * server folders below the first. Those two are shared state: SetVersionUrl and SetSeverUrl change
 * what later calls answer, but not paths already handed out. The read functions look for a
 * downloaded file first and fall back on another place.
 */
#include "game/resources/StreamingAssetUrl.h"

#include "engine/base/List.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"

namespace {

Text versionFolder, serverFolder;  // none until an update has set them

Text FolderOr(const Text& folder) {
  return folder.IsNone() ? Paths::Persistent() + "/" : folder;
}

Text Persistent(const Text& folder, const Text& fileName, bool wwwUse) {
  Text path = fileName.IsEmpty() ? folder : StreamingAssetUrl::PathCombine(folder, {fileName});
  return wwwUse ? Str("file:///", path) : path;
}

}  // namespace

namespace StreamingAssetUrl {

Text PathCombine(Text basePath, const List<Text>& nodes) {
  // Looks at the end of the base only, for the first node: "/data/" with "1.2" and "en" gives
  // "/data/1.2/en".
  bool isJoined = basePath.EndsWith("/") || basePath.EndsWith("\\");
  Text path = basePath;
  for (const Text& node : nodes) path = Str(path, std::exchange(isJoined, false) ? "" : "/", node);
  return path;
}

Text GetPersistentPath(Text fileName, bool wwwUse) {
  return Persistent(FolderOr(nullptr), fileName, wwwUse);
}
Text GetPersistentVersionPath(Text fileName, bool wwwUse) {
  return Persistent(WriteVersionUrl(), fileName, wwwUse);
}
Text GetPersistentServerPath(Text fileName, bool wwwUse) {
  return Persistent(WriteServerUrl(), fileName, wwwUse);
}

Text GetPackagedPath(Text fileName, bool useWWW) {
  Text root = Paths::Packaged();
  // Android gets the jar address whether or not useWWW is set, so LoadBytesFile has to tell it by
  // its start.
  if (Paths::Platform() == PlatformKind::Android) {
    root = Str("jar:file://", Paths::Data(), "!/assets");  // inside the application's package
  } else if (useWWW) {
    root = Str("file:///", root);
  }
  return PathCombine(root, {fileName});
}
Text GetLocalDataPath(Text fileName, bool useWWW) {
  // An empty name leaves "sharedata/" with its closing slash, which LocalConfigDir relies on.
  return GetPackagedPath(PathCombine("sharedata", {fileName}), useWWW);
}
Text GetClientDataPath(Text fileName, bool useWWW) {
  return GetPackagedPath(PathCombine("clientdata", {fileName}), useWWW);
}

Text GetFileReadPath(Text fileName, bool useWWW) {
  // The check needs a plain path, so it asks without the prefix even when the answer is to have
  // it.
  bool isUpdated = Files::Exists(GetPersistentVersionPath(fileName, false));
  return isUpdated ? GetPersistentVersionPath(fileName, useWWW) : GetClientDataPath(fileName, useWWW);
}

Text GetFileReadPathWithoutVersion(Text fileName, bool useWWW) {
  bool isUpdated = Files::Exists(GetPersistentPath(fileName, false));
  return isUpdated ? GetPersistentPath(fileName, useWWW) : GetClientDataPath(fileName, useWWW);
}

Text GetFileReadPathCheckAllDic(Text fileName) {
  // The server's copy comes first, so it wins over the version's.
  if (Files::Exists(GetPersistentServerPath(fileName, false))) return GetPersistentServerPath(fileName, true);
  if (Files::Exists(GetPersistentVersionPath(fileName, false)))
    return GetPersistentVersionPath(fileName, true);
  return "";
}

void SetVersionUrl(Text version, Text sysLang) {
  versionFolder = PathCombine(FolderOr(nullptr), {version, sysLang});
}
void SetSeverUrl(int serverId) {
  // Below 0 the folder is none again, and WriteServerUrl goes back to the persistent folder.
  serverFolder = serverId < 0 ? Text() : PathCombine(FolderOr(nullptr), {Str(ServerPre, serverId)});
}
Text WriteVersionUrl() {
  return FolderOr(versionFolder);
}
Text WriteServerUrl() {
  return FolderOr(serverFolder);
}

}  // namespace StreamingAssetUrl
