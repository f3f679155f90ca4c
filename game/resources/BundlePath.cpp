/*
 * Picks the folder constant for a kind of asset by one switch, with no state.
 */
#include "game/resources/BundlePath.h"

const char* BundlePath::Of(AssetType type) {
  switch (type) {
    case AssetType::AT_Material:
      return MaterialPath;
    case AssetType::AT_Clip:
      return CliploadPath;
    case AssetType::AT_Fxb:
      return FBXLoadPath;
    case AssetType::AT_Player:
    case AssetType::AT_Pet:
    case AssetType::AT_Riding:
      return PetPath;
    case AssetType::AT_Opera:
      return OperaPath;
    case AssetType::AT_Weapon:
      return WeaponPath;
    case AssetType::AT_Wings:
      return WingPath;
    case AssetType::AT_Audio:
      return SoundPath;
    case AssetType::AT_Ui:
      return UiPath;
    case AssetType::AT_Effect:
      return effectPath;
    // AT_Atlas, AT_Texture, AT_Controller and AT_None end here too, so callers have to expect an
    // empty folder for them.
    default:
      return "";
  }
}
