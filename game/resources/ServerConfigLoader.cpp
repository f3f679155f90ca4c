/*
 * Answers the folders for reading and writing, and reads whole files. The write folder is one
 * static for all callers.
 */
#include "game/resources/ServerConfigLoader.h"

#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/device/WebRequest.h"
#include "game/resources/StreamingAssetUrl.h"

static Text s_writeDir;

Text ServerConfigLoader::LocalConfigDir() {
  return StreamingAssetUrl::GetLocalDataPath("", false);
}

Text ServerConfigLoader::SaveDir() {
  return Paths::Persistent() + "/saves/";
}

Text ServerConfigLoader::WriteDir() {
  return s_writeDir.IsNone() ? Paths::Persistent() + "/" : s_writeDir;
}

void ServerConfigLoader::SetReadFilePath(Text persistentDataPath) {
  // Kept as given, so the caller must add the closing "/", as UpdateAtStart does.
  s_writeDir = persistentDataPath;
}

Text ServerConfigLoader::LoadBytesFile(Text fullPath) {
  // A path into the package is no plain file and goes through a request.
  if (!fullPath.StartsWith("jar:")) return Files::Read(fullPath);
  auto request = New<WebRequest>(fullPath);  // inside the application's package
  request->Wait();
  return request->Error().IsEmpty() ? request->Content() : nullptr;
}
