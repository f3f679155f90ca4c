/*
 * Makes dressed models from a description, PlayerModelInfoData, in which the overloads with long
 * parameter lists first pack their arguments. The overloads that start from a template look it up,
 * fall back to a stock one if need be, and meet in Make, which instantiates and dresses it. The
 * overloads for a model that stands already skip the lookup and go straight to
 * GetPlayerGoByInstance, where both ways put on fashion, wings and artifact. The factory keeps no
 * record of the models, so whoever receives one must see to its end.
 */
#include "game/scene/figures/CharacterFactory.h"

#include "engine/motion/Animator.h"
#include "game/appearance/artifact/Artifact.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/native/model/FashionBag.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

// Looked up by name, not by path, whatever way the wanted template was asked for.
constexpr auto fallback = "BasicBoy";

// The new map holds new records under the same keys, so a change to a record on one side doesn't
// show on the other. Copying the map alone would leave both sides with the same records.
template <class K, class T>
Map<K, Ref<T>> CopyRecords(const Map<K, Ref<T>>& from) {
  Map<K, Ref<T>> copies = Map<K, Ref<T>>::New();
  for (auto [key, record] : from) copies.Add(key, CopyRecord(record));
  return copies;
}

// Goes field by field, so a field added to PlayerFashion has to be added here too, or copies lose
// it without a word. No fashion stays no fashion, which GetPlayerGoByInstance takes as nothing to
// put on.
Ref<PlayerFashion> CopyFashion(const Ref<PlayerFashion>& from) {
  if (!from) return nullptr;
  auto to = New<PlayerFashion>();
  to->id_ = from->id_;
  to->guid_ = from->guid_;
  to->state_ = from->state_;
  to->equip_index_ = from->equip_index_;
  to->hair_plant_id_ = from->hair_plant_id_;
  to->custom_hair_color_ = from->custom_hair_color_;
  to->body_plant_id_ = from->body_plant_id_;
  to->custom_body_color_ = from->custom_body_color_;
  to->dyeing_ = from->dyeing_;
  to->expire_time_ = from->expire_time_;
  to->b_gem_ = from->b_gem_;
  to->source_ = from->source_;
  to->props_ = CopyRecords(from->props_);
  to->add_all_skill_ = CopyRecords(from->add_all_skill_);
  to->add_one_skill_ = CopyRecords(from->add_one_skill_);
  to->add_attris_ = CopyRecords(from->add_attris_);
  to->leader_effect_attri_ = CopyRecords(from->leader_effect_attri_);
  to->add_war_soul_ = CopyRecord(from->add_war_soul_);
  return to;
}

// Two levels share a look, that of the lower one.
int ShownArtifact(int level) {
  // Levels 1 and 2 both give 1, levels 3 and 4 both give 3. Zero and negative levels come back
  // unchanged, so the caller's test for a negative level means the same before and after.
  return level > 0 && level % 2 == 0 ? level - 1 : level;
}

}  // namespace

// --- Descriptions.

Ref<PlayerModelInfoData> CharacterFactory::GetPlayerModelInfo(Text avatarName, Ref<PlayerFashion> fashion,
                                                              int wingId, int proId, std::uint8_t showFashion,
                                                              int artifactLv, bool useDefautController,
                                                              bool isHero) {
  auto info = New<PlayerModelInfoData>();
  info->PlayerRes = avatarName;
  // Here the number becomes a bool: 1 gives true, while 0, 2 or 255 give false.
  info->ShowFashion = showFashion == 1;
  info->PlayerFashionData = fashion;
  info->WingId = wingId;
  info->ProfId = proId;
  info->UseDefautController = useDefautController;
  info->IsHero = isHero;
  info->artifactLv = artifactLv;
  return info;
}

// Expects a description, not null. As in CopyFashion, each field is named, so a new field of
// PlayerModelInfoData must be added here, or models made through a callback won't see it.
Ref<PlayerModelInfoData> CharacterFactory::GetNewModelInfo(Ref<PlayerModelInfoData> _info) {
  auto copy = New<PlayerModelInfoData>();
  copy->AnimationPathList = _info->AnimationPathList;
  copy->artifactLv = _info->artifactLv;
  copy->PlayerDBId = _info->PlayerDBId;
  copy->PlayerId = _info->PlayerId;
  copy->PlayerRes = _info->PlayerRes;
  copy->WingId = _info->WingId;
  copy->ProfId = _info->ProfId;
  copy->RotateColliderName = _info->RotateColliderName;
  copy->ShowFashion = _info->ShowFashion;
  copy->UseDefautController = _info->UseDefautController;
  copy->IsHero = _info->IsHero;
  copy->PlayerFashionData = CopyFashion(_info->PlayerFashionData);
  return copy;
}

// --- Models.

void CharacterFactory::CreateCharacter(AssetType _type, Ref<PlayerModelInfoData> _modelInfoData,
                                       ObjectCallback _cb) {
  // From here on only the copy is read, and the lambda holds it, so the caller may change or reuse
  // its own description without touching the model being made.
  Ref<PlayerModelInfoData> info = GetNewModelInfo(_modelInfoData);
  if (info->PlayerRes.IsEmpty()) return;
  // Two failures end differently. A null asset is logged and ends the request without a callback;
  // an asset that isn't a GameObject is replaced by the fallback, and the callback is left out
  // only if that is missing too.
  auto loaded = [this, info, _cb](Ref<Shared> asset, Values) {
    if (!asset) return EngineLog(LogLevel::Error, Str(info->PlayerRes, " asset is null"));
    Ref<GameObject> prefab = Cast<GameObject>(asset);
    if (!prefab) prefab = GetBasicBoy(info->PlayerRes);
    if (prefab) _cb(Make(prefab, info));
  };
  m_resMgr->AnsycGetResourceByPath(info->PlayerRes, _type, {this, loaded});
}

void CharacterFactory::CreateCharacter(AssetType _type, Text avatarName, Ref<PlayerFashion> fashion,
                                       int wingId, int proId, std::uint8_t showFashion, int artifactLv,
                                       bool useDefautController, bool isHero, ObjectCallback _cb) {
  CreateCharacter(_type,
                  GetPlayerModelInfo(avatarName, fashion, wingId, proId, showFashion, artifactLv,
                                     useDefautController, isHero),
                  _cb);
}

// An empty name skips the lookup and goes on to the fallback, whereas the version with a callback
// gives up on it. The result is null only when the fallback can't be found either, so callers have
// to check it.
Ref<GameObject> CharacterFactory::CreateCharacter(Ref<PlayerModelInfoData> modelInfoData) {
  const Text& res = modelInfoData->PlayerRes;
  Ref<GameObject> prefab;
  if (!res.IsEmpty()) {
    prefab = modelInfoData->IsHero ? m_resMgr->GetResourceByName<GameObject>(res)
                                   : m_resMgr->GetResourceByPath<GameObject>(res);
  }
  if (!prefab) prefab = GetBasicBoy(res);
  return prefab ? Make(prefab, modelInfoData) : nullptr;
}

Ref<GameObject> CharacterFactory::CreateCharacter(Text avatarName, Ref<PlayerFashion> fashion, int wingId,
                                                  int proId, std::uint8_t showFashion, int artifactLv,
                                                  bool useDefautController, bool isHero) {
  return CreateCharacter(GetPlayerModelInfo(avatarName, fashion, wingId, proId, showFashion, artifactLv,
                                            useDefautController, isHero));
}

// Changes the given model itself and returns the same reference. UseDefautController and IsHero
// aren't read on this way, so the animator keeps the controller it has.
Ref<GameObject> CharacterFactory::CreateCharacter(Ref<GameObject> instanceGO,
                                                  Ref<PlayerModelInfoData> modelInfoData) {
  GetPlayerGoByInstance(instanceGO, modelInfoData->PlayerFashionData, modelInfoData->WingId,
                        modelInfoData->ProfId, modelInfoData->ShowFashion, modelInfoData->artifactLv);
  instanceGO->KeepOverScenes();
  return instanceGO;
}

Ref<GameObject> CharacterFactory::CreateCharacter(Ref<GameObject> instanceGO, Ref<PlayerFashion> fashion,
                                                  int wingId, int proId, std::uint8_t showFashion,
                                                  int artifactLv, bool useDefautController, bool isHero) {
  // The model's own name fills PlayerRes only to complete the description; nothing is loaded by it
  // here.
  return CreateCharacter(
      instanceGO, GetPlayerModelInfo(instanceGO->Name(), fashion, wingId, proId, showFashion, artifactLv,
                                     useDefautController, isHero));
}

// Logs on each use, for an empty name as well. It may return null, which is why its callers test
// the result before Make.
Ref<GameObject> CharacterFactory::GetBasicBoy(const Text& missing) const {
  EngineLog(LogLevel::Error, Str("cannot find avatar : ", missing));
  return m_resMgr->GetResourceByName<GameObject>(fallback);
}

// Needs a prefab that isn't null. The instance is made without a parent, so placing it is left to
// whoever receives it.
Ref<GameObject> CharacterFactory::Make(const Ref<GameObject>& prefab, const Ref<PlayerModelInfoData>& info) {
  Ref<GameObject> model = GetPlayerGo(prefab, nullptr, info->PlayerFashionData, info->WingId, info->ProfId,
                                      info->ShowFashion, info->artifactLv);
  // Taking the template's controller off leaves the animator free for one set later, such as that
  // of VNAnimatorController. A model without an Animator is passed over.
  if (!info->UseDefautController) {
    if (auto animator = model->Get<Animator>()) animator->SetController(nullptr);
  }
  model->KeepOverScenes();
  return model;
}

Ref<GameObject> CharacterFactory::GetPlayerGo(Ref<GameObject> prefab, Ref<GameObject> parent,
                                              Ref<PlayerFashion> fashion, int wingId, int proId,
                                              bool showFashion, int artifactLv) {
  return GetPlayerGoByInstance(PubMethod::GetInstanceGobyPrefab(prefab, parent), fashion, wingId, proId,
                               showFashion, artifactLv);
}

// Works on the instance in place and returns it, so calls can be chained. It needs no factory,
// only a model that exists.
Ref<GameObject> CharacterFactory::GetPlayerGoByInstance(Ref<GameObject> instanceGO,
                                                        Ref<PlayerFashion> fashion, int wingId, int proId,
                                                        bool showFashion, int artifactLv) {
  // The wings go on in the same call as the fashion, so without a fashion, or with showFashion
  // false, wingId has no effect and the model keeps its look.
  if (fashion && showFashion) {
    // The plans, and proId below, are narrowed to 8 bits: 0 to 255 pass unchanged, but 256 would
    // arrive as 0.
    PubMethod::FashionLook look = {.fashionId = fashion->guid_,
                                   .bodyPlan = static_cast<std::uint8_t>(fashion->body_plant_id_),
                                   .bodyColor = fashion->custom_body_color_,
                                   .hairPlan = static_cast<std::uint8_t>(fashion->hair_plant_id_),
                                   .hairColor = fashion->custom_hair_color_};
    PubMethod::SetPlayerFashion(true, look, wingId, static_cast<std::uint8_t>(proId), instanceGO);
  }
  // A negative level leaves the artifact alone, while 0 is still passed on. Level 6, for example,
  // arrives as 5.
  if (artifactLv >= 0) Artifact::PlayerChangeArtifact(proId, instanceGO, ShownArtifact(artifactLv));
  return instanceGO;
}
