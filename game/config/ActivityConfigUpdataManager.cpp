/*
 * Asks the server for changed activity files and stores what comes back. Request fills both lists
 * from their XML files, one after the other, and then sends the names and versions in a single
 * text command. The answers arrive one by one in OnFile: each file is written at once and noted in
 * m_activityUpdateResList, and the closing mark writes that list to the persistent folder, where
 * the next Request reads it.
 */
#include "game/config/ActivityConfigUpdataManager.h"

#include "engine/base/Xml.h"
#include "engine/device/Files.h"
#include "engine/device/WebRequest.h"
#include "game/core/VornCore.h"
#include "game/native/events/ActivityEvents.h"
#include "game/resources/StreamingAssetUrl.h"

namespace {

constexpr const char* listName = "ActivityResourceVersion.xml";

// Away from the tables and addresses that the next start reads.
Text PlaceOf(const Text& fileName) {
  return StreamingAssetUrl::GetPersistentPath(Str("Activities/", fileName), false);
}

void Save(const Text& fileName, const Text& content) {
  Text place = PlaceOf(fileName);
  Files::CreateFolder(Files::Folder(place));
  Files::Write(place, content);
}

// The text command that names the files has no quotes.
bool FitsCommand(const Text& word) {
  // A comma parts the words of the list and a blank parts the command from it, so either one
  // within a word would shift all that follows.
  return word.View().find_first_of(" ,\t\r\n") == std::string_view::npos;
}

// They lie side by side in one folder.
bool IsPlainName(const Text& name) {
  return Files::StaysInside(name) && name.View().find_first_of("/\\") == std::string_view::npos &&
         FitsCommand(name);
}

}  // namespace

ActivityConfigUpdataManager::ActivityConfigUpdataManager() {
  On(ServerEvents::ReceieveConfigFileFormServer, &ActivityConfigUpdataManager::OnFile);
}

// --- What the client has.

void ActivityConfigUpdataManager::requestAvtivityConfigVersion() {
  VornCore::GetInstance()->StartCoroutine({this, &ActivityConfigUpdataManager::Request});
}

Task ActivityConfigUpdataManager::Request() {
  co_await ReadFileList(Str("file:///", PlaceOf(listName)), m_activityResList);
  co_await ReadFileList(StreamingAssetUrl::GetLocalDataPath(listName, true), m_activityUpdateResList);
  VornCore::HandleGMCmd(Str("sendActivityFileName ", HeldVersions()));
}

Task ActivityConfigUpdataManager::ReadFileList(Text location, List<ResourceData> files) {
  auto request = New<WebRequest>(location);
  co_await Until(request);
  // Request can run again in the same session; without this the entries would pile up. After a
  // failed read the list stays empty.
  files.Clear();
  if (request->Error().IsEmpty()) {
    files.AddRange(ResourceData::ReadList(request->Content()));
  } else {
    EngineLog(LogLevel::Info, Str("file not found! path:", location));  // before the first update
  }
}

// Name, version, name, version...
Text ActivityConfigUpdataManager::HeldVersions() const {
  List<Text> words = List<Text>::New();
  for (const auto& files : {m_activityResList, m_activityUpdateResList}) {
    for (const ResourceData& file : files) {
      // A misfit drops name and version together, so the words stay in pairs: "a.xml" in version 3
      // and "b.xml" in version 1 give "a.xml,3,b.xml,1".
      if (IsPlainName(file.fileLocalName) && FitsCommand(file.MD5))
        words.AddRange({file.fileLocalName, file.MD5});
    }
  }
  return Join(words, ",");
}

// --- What the server sends.

void ActivityConfigUpdataManager::OnFile(EActConfigUpdateType kind, Text name, std::int32_t version,
                                         Text content) {
  switch (kind) {
    case EActConfigUpdateType::Req_Update:
    case EActConfigUpdateType::Res_Update:
      saveActivityUpdate(name, version, content);
      break;
    // The mark carries no file; its other arguments are ignored.
    case EActConfigUpdateType::Type_Max:
      saveActivityConfig();
      break;
    default:
      break;
  }
}

void ActivityConfigUpdataManager::saveActivityUpdate(Text fileName, int version, Text fileContent) {
  // Thrown before anything is written or listed.
  if (!IsPlainName(fileName)) Throw(Str("no name for an activity's file: ", fileName).String());
  Save(fileName, Str("\n", fileContent, "\n"));
  ResourceData file;
  file.fileLocalName = file.fileServerName = fileName;
  // The version takes the digest's place as text, 7 as "7", which is what HeldVersions reports.
  file.MD5 = Str(version);
  m_activityUpdateResList.Add(file);
}

// Must come after the files themselves: if the answers break off before the mark, the stored list
// keeps its old versions and the next request reports those.
void ActivityConfigUpdataManager::saveActivityConfig() {
  XmlElement root("Files");
  for (const ResourceData& file : m_activityUpdateResList) file.AddTo(root);
  Save(listName, WriteXml(root));
}
