#include "game/native/model/LocalSave.h"

#include "engine/base/Xml.h"
#include "engine/device/Files.h"
#include "game/native/Client.h"

namespace {

bool IsWordByte(char c) {
  return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c == '-' || c == '.';
}

// An account's name comes from outside. Plain ones are the file's name as they are; of others each odd byte
// becomes a "%" and two digits, so that no name leads elsewhere and no two share a file.
Text FileNameOf(const Text& account) {
  std::string name;
  for (char c : account.View()) {
    constexpr const char* digits = "0123456789ABCDEF";
    auto byte = static_cast<unsigned char>(c);
    if (IsWordByte(c)) {
      name += c;
    } else {
      name += {'%', digits[byte >> 4], digits[byte & 15]};
    }
  }
  return name;
}

}  // namespace

void LocalSave::initLocalSave(Text account_name) {
  nodes_.Clear();
  Text folder = GameClient::wr_path_.IsEmpty() ? Text("../") : GameClient::wr_path_;
  Guarded("the folder of saves", [&] { Files::CreateFolder(folder); });
  save_path_ = Str(folder, FileNameOf(account_name), ".xml");
}

void LocalSave::readSave() {
  if (!Files::Exists(save_path_)) return;
  // A file that can't be read must not keep its account out, and isn't written over.
  Text path = std::exchange(save_path_, "");
  Guarded("the local save", [&] {
    for (const XmlElement& node : ParseXml(Files::Read(path), path).children) {
      nodes_.Set(node.name, node.Attribute("value"));
    }
    save_path_ = path;
  });
}

void LocalSave::writeSave() {
  if (save_path_.IsEmpty()) return;
  XmlElement saves("saves");
  for (auto [name, value] : nodes_) {
    if (!value.IsEmpty() && IsXmlName(name)) saves.Add(name).Set("value", value);
  }
  Files::Write(save_path_, WriteXml(saves));
}

Text LocalSave::getNode(Text node_path) const {
  return nodes_.Find(node_path, "");
}
void LocalSave::createNode(Text key_path, Text str_val) {
  nodes_.Set(key_path, str_val);
}
