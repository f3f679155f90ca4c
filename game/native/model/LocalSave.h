// Named texts that the native library keeps for each account: it gets them at the login and gives them back
// at the end. Between runs they lie in one file for each account in the write folder.
#pragma once

#include "engine/base/Map.h"
#include "engine/base/Text.h"

class LocalSave : public Shared {
 public:
  void initLocalSave(Text account_name);  // whose file it is
  void readSave();                        // without a readable file all stays as it is
  void writeSave();                       // the old file or the new one is there at any moment, whole
  Text getNode(Text node_path) const;     // "" for an unknown one
  void createNode(Text key_path, Text str_val);

  Text save_path_ = "";
  Map<Text, Text> nodes_ = Map<Text, Text>::New();
};
