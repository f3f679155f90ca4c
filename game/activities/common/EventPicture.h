// EventPicture: a picture that changes with events: a downloaded file of that name wins over the one that the
// client has.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/resources/AssetType.h"

// On its TextureWidget; kind is AT_Material or AT_Texture. Without either file nothing changes.
void ShowEventPicture(const Ref<GameObject>& widget, const Text& file, const Text& shipped, AssetType kind);
