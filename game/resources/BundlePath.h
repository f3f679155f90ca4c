// The folders under which the bundles know assets, by kind: a screen "BagSys/BagSystemRoot" is
// "/RResources/Ui/BagSys/BagSystemRoot" there.
#pragma once

#include "game/resources/AssetType.h"

namespace BundlePath {

inline constexpr const char* ModelPath = "/RResources/Prefab/GamePlayerPrefab/";
inline constexpr const char* MaterialPath = "/RResources/Material/";
inline constexpr const char* NpcPath = "/RResources/Prefab/Npc/";
inline constexpr const char* WingPath = "/RResources/Prefab/";
inline constexpr const char* PetPath = "/RResources/Prefab/";
inline constexpr const char* WeaponPath = "/RResources/Prefab/";
inline constexpr const char* OperaPath = "/RResources/Prefab/OperaPrefab/";
inline constexpr const char* effectPath = "/RResources/Effect/";
inline constexpr const char* UiPath = "/RResources/Ui/";
inline constexpr const char* ControllerPath = "/RResources/Prefab/Controller/";
inline constexpr const char* AtlasLoadPath = "/UI/";
inline constexpr const char* CommonLoadPath = "/Common/";
inline constexpr const char* ModelLoadPath = "/Model/";
inline constexpr const char* FBXLoadPath = "/RResources/Prefab/Fbx/";
inline constexpr const char* CliploadPath = "/RResources/Prefab/AnimatorClip/";
inline constexpr const char* SoundPath = "/RResources/Audio/";

const char* Of(AssetType type);  // "" for kinds without a folder of their own

}  // namespace BundlePath
