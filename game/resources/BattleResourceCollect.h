// BattleResourceCollect: all assets that a battle can need, to be loaded before it is shown: models, effects,
// sounds and icons of the heroes on both sides and of those they call. What is collected stays until Clear.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"
#include "game/resources/AssetType.h"

struct ResTypeInfo {
  AssetType Type = AssetType::AT_None;
  Text Path;
};

namespace BattleResourceCollect {

extern const Map<Text, ResTypeInfo> m_preloadResources;  // by path
extern const List<Text> m_prefabEffects;                 // names of effect templates among them
extern const List<Text> m_audioEffects;                  // and of sounds

// fieldSId: the stage or 0; self, other: hero ids; preLoadOp: what the battle adds of its own.
void InitResList(int fieldSId, List<int> self, List<int> other, List<ResTypeInfo> preLoadOp,
                 GameClient::ESceneType sceneType);
void AddToMap(List<ResTypeInfo> resList);
void Clear();

// --- Names as the bundles have them.
bool IsBundleRes(Text resPath);
Text GetRealStr(Text _str);  // without the bundles' folder and the marks of animations and textures

}  // namespace BattleResourceCollect
