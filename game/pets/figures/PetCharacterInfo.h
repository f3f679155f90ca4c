// PetCharacterInfo: how a pet appears beside its player.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"

struct PetCharacterInfo : Shared {
  Text RealResName() const { return Part(0); }
  Text RealMaterials() const { return Part(1); }

  Text resName;  // its model, and behind a bar its material
  Text name;
  bool showName = false;

 private:
  Text Part(int index) const {
    auto parts = resName.Split("|");
    return index < parts.Count() ? parts[index] : Text("");
  }
};
