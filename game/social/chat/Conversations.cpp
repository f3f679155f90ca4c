/*
 * Keeps private conversations in memory and in two files per peer, the second being a copy. Of
 * loads a conversation on first use, taking the longer sound part of the two files, and Add puts a
 * line into the list and at the end of both files. Who has unread lines stands in a separate text
 * file, one id per line, which is read anew at each question.
 */
#include "game/social/chat/Conversations.h"

#include "engine/base/Bytes.h"
#include "engine/base/Error.h"
#include "engine/base/Numbers.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"

namespace {

// The order and widths of the fields must match Bytes below, or files already written can't be
// read.
Ref<PrivateLine> ReadOne(ByteReader& file) {
  auto message = New<PrivateLine>();
  message->Time = file.Read<std::int64_t>();
  message->ToMe = file.Read<std::uint8_t>() == 1;
  message->Content = file.ReadLongText();
  message->fileId = file.ReadLongText();
  message->fileSecond = file.Read<std::int32_t>();
  return message;
}

std::string Bytes(const PrivateLine& message) {
  ByteWriter bytes;
  bytes.Write(message.Time).Write<std::uint8_t>(message.ToMe);
  bytes.WriteLongText(message.Content).WriteLongText(message.fileId);
  bytes.Write<std::int32_t>(message.fileSecond);
  return bytes.Bytes();
}

constexpr const char *copy = ".last", *damaged = ".damaged";

// Up to the first damaged line.
std::string SoundPartOf(const Text& file) {
  // Writing the parsed lines again gives the length of the sound part, which ReadWhole compares
  // with the file's size. So Bytes must give as many bytes as ReadOne took.
  std::string sound;
  for (auto message : Conversations::Parse(file)) sound += Bytes(*message);
  return sound;
}

// Nothing that follows a wrong byte can be read; the copy still has it. Both are sound again then, so that
// later lines can follow.
std::string ReadWhole(const Text& path) {
  Text file = Files::ReadIfThere(path), last = Files::Read(path + copy);
  std::string sound = SoundPartOf(file), other = SoundPartOf(last);
  // Sets the whole file aside before anything below can overwrite it.
  if (sound.size() < file.Size()) Files::Write(path + damaged, file);
  // Of two damaged files, the one that can be read further wins: 60 sound bytes here and 100 in
  // the copy give the 100. At equal length the main file's are taken.
  if (other.size() > sound.size()) sound = other;
  if (sound.size() != file.Size()) Files::Write(path, sound);
  if (sound.size() != last.Size()) Files::Write(path + copy, sound);
  return sound;
}

}  // namespace

Text Conversations::Folder() const {
  return Str(Paths::Persistent(), "/DialogData/", m_player);
}
Text Conversations::PathOf(std::int64_t peer) const {
  return Str(Folder(), "/", peer, ".vexo");
}

// An Error inside ReadOne comes before Add, so a half-read line is left out and the lines before
// it stay.
Conversations::Messages Conversations::Parse(std::string_view file) {
  auto messages = Messages::New();
  ByteReader reader(file);
  try {
    while (reader.Left()) messages.Add(ReadOne(reader));
  } catch (const Error&) {
  }
  return messages;
}

Conversations::Messages Conversations::Of(std::int64_t peer) {
  if (!m_known.Contains(peer)) {
    std::string file;
    Guarded("reading a conversation", [&] { file = ReadWhole(PathOf(peer)); });
    Messages messages = Parse(file);
    // An empty conversation isn't remembered, so the next call looks at the files again.
    if (!messages.Count()) return nullptr;
    m_known.Set(peer, messages);
  }
  return m_known[peer];
}

void Conversations::Add(std::int64_t peer, const Ref<PrivateLine>& message) {
  // Has to come before the files are appended to: loaded afterwards, the list would already hold
  // the new line and get it twice.
  Messages messages = Of(peer);
  if (!messages) m_known.Set(peer, messages = Messages::New());
  messages.Add(message);
  Files::CreateFolder(Folder());
  for (const char* each : {"", copy}) Files::Append(PathOf(peer) + each, Bytes(*message));
}

List<std::int64_t> Conversations::Unread() const {
  auto peers = List<std::int64_t>::New();
  auto lines = Files::ReadLines(Str(Folder(), "/unread"));
  for (int i = 0; lines && i < lines.Count(); ++i) {
    if (auto peer = ParseInt64(lines[i])) peers.Add(*peer);
  }
  return peers;
}

void Conversations::SetUnread(std::int64_t peer, bool isUnread) const {
  auto peers = Unread();
  // Keeps a peer from being listed twice and spares the writing when nothing changes.
  if (peers.Contains(peer) == isUnread) return;
  isUnread ? peers.Add(peer) : static_cast<void>(peers.Remove(peer));
  std::string lines;
  for (std::int64_t each : peers) lines += Str(each, "\n");
  Files::CreateFolder(Folder());
  Files::Write(Str(Folder(), "/unread"), lines);
}
