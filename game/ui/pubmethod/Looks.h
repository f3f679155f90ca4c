// How players look: their profession's model, fashion with its colours, wings. All of it is put on a model
// that stands already, part by part as the parts are loaded.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"

class Clip;
class Material;
class Particles;
struct LobbyPlayerInfo;
struct PlayerFashion;

// A part of a model, as fashion replaces it.
struct PlayerModelData : Shared {
  Text PartName;
  ::Color Color;
  Text ReplaceMeshModelPah, MaterailPath;
};

namespace PubMethod {

// --- Professions, 1 to 4; another number shows the first.
struct PlayerProfessionInfo {
  const char *PrefabName, *IconName, *CircleIconName;
  const char* CreateRoleAnimList[4];  // comes, shows off, stands, goes
  const char* RewardArmyEatAnim;
  bool isMale;
  const char* CreateRoleTexture;
};
const PlayerProfessionInfo& GetProfession(int profession);
inline Text GetPlayerIconByProfession(int profession) {
  return GetProfession(profession).IconName;
}
inline Text GetCirclePlayerIconByProfession(int profession) {
  return GetProfession(profession).CircleIconName;
}
inline Text GetPlayerResByProfession(int profession) {
  return GetProfession(profession).PrefabName;
}
Ref<GameObject> GetPlayerPrefabByProfession(int profession);
Text GetRealModelRes(Text modelName);             // the template that stands for a hero's model
Text GetSystemAnimationModelRes(Text modelName);  // the one whose animations it shares
// A clip of a hero's model, like "_Panel_Idle"; none when neither it nor whom it shares with has one.
Ref<Clip> GetSystemCommonAnimClip(Text cardRes, Text ending);

// --- Parts of a model that fashion replaces.
struct FashionLook {
  int fashionId = 0;
  int bodyPlan = 0, bodyColor = 0, hairPlan = 0, hairColor = 0;  // a plan of 0: the colour itself
};
// None for what isn't known.
List<Ref<PlayerModelData>> GetRemoteModelDatas(const FashionLook& look, int profession);
List<Ref<PlayerModelData>> GetLocalModelDatasById(int fashionId,
                                                  int profession);  // of fashion that the player has
List<Ref<PlayerModelData>> GetLocalPlayerModelData();               // that he wears
Ref<PlayerFashion> GetLocalPlayerFashionData();
int GetLocalPlayerWingId();  // 0 without any
// In clothes or wings of his own, in which nobody has drawn him.
bool IsDressedByPieces(bool isShown, const Ref<PlayerFashion>& fashion, int wingId);
Text GetLocalWingRes();      // "" likewise
Ref<LobbyPlayerInfo> GetLocalLobbyPlayerInfo();

void SetPlayerFashion(bool showFashion, const FashionLook& look, int wingId, int profession,
                      Ref<GameObject> model);
void SetPlayerModel(Ref<GameObject> model, const Ref<PlayerModelData>& part);
void SetModelPartColor(Ref<GameObject> model, Text partName, Color color);
void EquipWing(Ref<GameObject> model, int wingId);  // takes the old ones off
void RemoveWing(Ref<GameObject> model);
void FoldWings(Ref<GameObject> model);                      // behind the back, for who stands among others
void HideWeapons(const Ref<GameObject>& model);             // for who talks, or sits at a table
void SetCardStarParticle(Ref<GameObject> model, int star);  // the glow of a hero's weapon

// --- Materials in the player's language, and what festivals change.
void AnsycGetLocalizationMaterial(Text matName, Callback<Ref<Material>> loaded);
void ChangeMaterialForModel(Ref<GameObject> model, Text matName);
void ChangeMaterialForParticle(Ref<Particles> particle, Text matName);
Text GetFestivalResByKey(Text key);  // "" when there is none now
Text GetDefaultFestivalResByKey(Text key);

// --- The player's own figure in the scene that it stands in.
void ResetLocalLobbyPlayerFashion();
void ResetLocalLobbyPlayerPet();

}  // namespace PubMethod
