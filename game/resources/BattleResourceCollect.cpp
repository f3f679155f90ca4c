/*
 * Collects the paths of what a battle will show and play, so that they can be preloaded.
 * InitResList walks the heroes of both sides and, through them, their models, states, skills and
 * the heroes they call; then it adds what the models' animations show, and last the icons and
 * extra resources. The Take functions put it all into the shared collections of the namespace,
 * which drop duplicates and grow until Clear. What is taken for a particular hero's effects is
 * also reported to FieldResCacheMgr under that hero.
 */
#include "game/resources/BattleResourceCollect.h"

#include <set>

#include "abi/AppearanceRecords.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/appearance/artifact/Artifact.h"
#include "game/appearance/artifact/ArtifactSys.h"
#include "game/battle/effects/FieldResCacheMgr.h"
#include "game/battle/effects/StateEffectMap.h"
#include "game/battle/effects/VNSkillInfoContainer.h"
#include "game/battle/effects/VNSkillTypeEventInfoContainer.h"
#include "game/battle/flow/BattleKind.h"
#include "game/battle/tables/FingureMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/Heroes.h"
#include "game/resources/BattleResourceDependency.h"
#include "game/resources/BundlePath.h"
#include "game/ui/pubmethod/Looks.h"

namespace BattleResourceCollect {

const Map<Text, ResTypeInfo> m_preloadResources = Map<Text, ResTypeInfo>::New();
const List<Text> m_prefabEffects = List<Text>::New();
const List<Text> m_audioEffects = List<Text>::New();

}  // namespace BattleResourceCollect

using namespace BattleResourceCollect;

namespace {

// Keyed by the model's name in the dependency table; TakeAnimationEffects later files a model's
// effects under this hero.
const Map<Text, int> probableHeros = Map<Text, int>::New();  // the first hero of each model

// --- What is taken.

void Take(AssetType type, const Text& path) {
  // The path alone is the key, so the kind given first stays: a path taken as a material and later
  // as an effect remains a material.
  if (!path.IsEmpty() && !m_preloadResources.Contains(path)) m_preloadResources.Add(path, {type, path});
}

// The hero is noted even when the path was taken before, since several heroes can share one path.
void TakeFor(int hero, AssetType type, const Text& path) {
  Take(type, path);
  if (!path.IsEmpty()) FieldResCacheMgr::GetInstance()->AddCachePath(hero, path);
}

void TakeTemplate(int hero, AssetType type, const Text& name) {
  TakeFor(hero, type, name);
  if (!name.IsEmpty() && !m_prefabEffects.Contains(name)) m_prefabEffects.Add(name);
}

// Tells whether the sound is new since the last Clear. A known one returns before TakeFor, so a
// sound is filed only under the hero that brought it first.
bool TakeSound(int hero, const Text& name) {
  if (name.IsEmpty() || m_audioEffects.Contains(name)) return false;
  m_audioEffects.Add(name);
  TakeFor(hero, AssetType::AT_Audio, name);
  return true;
}

// --- Effects.

// One of several sounds will do when they are all there already.
void TakeSounds(int hero, const AudioEffectInfo& effect) {
  bool isNew = false;
  if (effect.m_randomAudio && effect.m_audioSourceNames) {
    // The call is made for each name whatever isNew holds already, so all names are taken, not
    // just those up to the first new one.
    for (const Text& name : effect.m_audioSourceNames) isNew |= TakeSound(hero, name);
  }
  // With random sounds a and b, the single sound is left out if either was new. If both were
  // known, or the effect isn't random, it is taken too.
  if (!isNew) TakeSound(hero, effect.m_audioSourceName);
}

void TakeFaces(int hero, const Text& model, FaceMap::FaceType face) {
  if (VornCore::GetInstance()->GetDataMgr()->GetSkipHeroOp() || FaceMap::SuffixOf(face).IsNone()) return;
  for (FaceMap::FaceType shown : {face, FaceMap::FaceType::Default}) {
    TakeFor(hero, AssetType::AT_Material, Str(model, "_Face", FaceMap::SuffixOf(shown)));
  }
}

void TakeEffects(const List<Ref<EffectInfoBase>>& effects, const Text& model, int hero) {
  for (const Ref<EffectInfoBase>& effect : effects) {
    // The first cast that succeeds decides, so a type derived from another in this chain has to
    // come before it. Effects of other types add nothing.
    if (auto mask = Cast<CameraMaskEffectInfo>(effect)) {
      TakeFor(hero, AssetType::AT_Material, mask->m_resourceName);
    } else if (auto shown = Cast<ResourceEffectInfo>(effect)) {
      TakeTemplate(hero, AssetType::AT_Effect, shown->m_resourceName);
    } else if (auto placed = Cast<PositionEffectInfo>(effect)) {
      TakeTemplate(hero, AssetType::AT_Effect, placed->m_prefabName);
    } else if (auto clip = Cast<CameraClipEffectInfo>(effect)) {
      TakeFor(hero, AssetType::AT_Clip, clip->m_animationName);
    } else if (auto sound = Cast<AudioEffectInfo>(effect)) {
      TakeSounds(hero, *sound);
    } else if (auto face = Cast<ChangeFaceEffectInfo>(effect)) {
      TakeFaces(hero, model, face->m_face);
    }
  }
}

// --- Looks of the two players' own heroes.

struct Look {
  int profession = 0, fashion = 0, bodyPlan = 0, bodyColor = 0, hairPlan = 0, hairColor = 0;
  int wings = 0, artifactLevel = 0;
  bool isShown = false;
};

Look OwnLook() {
  Look look;
  auto player = GameClient::game_client_->player_;
  look.profession = player->player_pro_id_;
  look.isShown = player->show_appearace_ == 1;
  look.wings = PubMethod::GetLocalPlayerWingId();
  look.artifactLevel = ArtifactSys::GetMyArtifactLv();
  if (auto fashion = PubMethod::GetLocalPlayerFashionData()) {
    look.fashion = fashion->guid_;
    look.bodyPlan = fashion->body_plant_id_, look.bodyColor = fashion->custom_body_color_;
    look.hairPlan = fashion->hair_plant_id_, look.hairColor = fashion->custom_hair_color_;
  }
  return look;
}

Look OpponentsLook(GameClient::ESceneType sceneType) {
  Look look;
  auto opponent = IsDuel(sceneType) ? GameClient::getPvpTargetData() : GameClient::getPveTargetData();
  if (!opponent) return look;
  look.profession = opponent->prof_;
  look.isShown = opponent->show_appearace_ == 1;
  look.wings = opponent->wingId_;
  look.artifactLevel = opponent->weapon_level_;
  look.fashion = opponent->fashioId_;
  // An opponent without a fashion gets the default one; the plans and colours still come from the
  // opponent.
  if (look.fashion < 1) look.fashion = static_cast<int>(GameClient::getGlobalVar("GV_DefaultFashionGuid"));
  look.bodyPlan = opponent->body_plant_id_, look.bodyColor = opponent->custom_body_color_;
  look.hairPlan = opponent->hair_plant_id_, look.hairColor = opponent->custom_hair_color_;
  return look;
}

void TakeLook(const Look& look) {
  // When the look isn't shown, clothes and wings are left out, but the artifact's paths below are
  // still taken.
  if (look.isShown) {
    auto parts = PubMethod::GetRemoteModelDatas(
        {look.fashion, look.bodyPlan, look.bodyColor, look.hairPlan, look.hairColor}, look.profession);
    for (int i = 0; parts && i < parts.Count(); ++i) {
      Take(AssetType::AT_Fxb, parts[i]->ReplaceMeshModelPah);
      Take(AssetType::AT_Material, parts[i]->MaterailPath);
    }
    if (auto wings = GameClient::getWingsData(look.wings))
      Take(AssetType::AT_Wings, Str("WingsPrefab/", wings->res_));
  }
  for (const Text& path : Artifact::GetResPath(look.profession, look.artifactLevel))
    Take(AssetType::AT_Weapon, path);
}

// --- Heroes.

class Heroes {
 public:
  Heroes(GameClient::ESceneType sceneType, List<ResTypeInfo> icons)
      : m_sceneType(sceneType), m_icons(icons) {}

  // With those that it calls; each once on its side.
  void Add(bool isSelf, int hero) {
    // Heroes may call each other: if 5 calls 7 and 7 calls 5, the second visit to 5 ends here
    // instead of recursing forever. The side is part of the key because a leader's look differs
    // between the two.
    if (!m_added.insert({isSelf, hero}).second) return;
    if (GameClient::isLeaderCard(hero)) TakeLook(isSelf ? OwnLook() : OpponentsLook(m_sceneType));
    auto table = VNLocalDataManager::GetLocalDataMap<BattleResourceDependency>();
    Ref<BattleDependency> row = table ? table->m_heroMap.Find(hero) : nullptr;
    // Without a row the hero adds no model, icons or effects; a leader's look has been taken
    // already.
    if (!row) return EngineLog(LogLevel::Info, Str("unit_depends has no hero ", hero));
    AddModel(hero, row->m_hero);
    for (int skill : GameClient::getCardSkills(hero)) AddIcon(GameClient::getSkillData(skill, 255));
    for (const Text& state : row->m_states) AddState(hero, state);
    if (auto skills = VNLocalDataManager::GetLocalDataMap<VNSkillInfoContainer>()) {
      for (const Text& name : row->m_skillIDs) {
        if (auto skill = skills->m_skillInfoMap.Find(name))
          TakeEffects(skill->m_effectList, row->m_hero, hero);
      }
    }
    for (int called : row->m_dependHeros) Add(isSelf, called);
  }

  void AddIcon(const Ref<GameClient::SSkillData>& skill) {
    if (skill) m_icons.Add({AssetType::AT_Material, Str("SkillIcon/", skill->skillIcon_)});
  }

 private:
  static void AddModel(int hero, const Text& model) {
    auto figures = VNLocalDataManager::GetLocalDataMap<FingureMap>();
    auto figure = figures ? figures->m_finfureMapDataDic.Find(model) : nullptr;
    // The figure table may give another prefab for the model; probableHeros keeps the name from
    // the dependency table, by which animation effects are looked up.
    Take(AssetType::AT_Player, figure ? figure->RealPrefabName : model);
    if (!probableHeros.Contains(model)) probableHeros.Add(model, hero);
  }

  static void AddState(int hero, const Text& name) {
    auto states = VNLocalDataManager::GetLocalDataMap<StateEffectMap>();
    auto effects = states ? states->m_effects.Find(name) : nullptr;
    for (int i = 0; effects && i < effects.Count(); ++i) {
      if (auto shown = Cast<PrefabStateEffectInfo>(effects[i])) {
        TakeTemplate(hero, AssetType::AT_Player, shown->m_prefabName);
      }
    }
  }

  GameClient::ESceneType m_sceneType;
  // Shares its contents with the caller's list, so that icons added here are in what InitResList
  // passes to AddToMap.
  List<ResTypeInfo> m_icons;
  std::set<std::pair<bool, int>> m_added;
};

// What animations of the models show, whatever the skill.
void TakeAnimationEffects() {
  // Must run after the heroes were added, since it goes through the models in probableHeros.
  auto table = VNLocalDataManager::GetLocalDataMap<VNSkillTypeEventInfoContainer>();
  if (!table) return;
  auto take = [&](const Text& model, int hero) {
    if (!table->m_skillInfoMap.Contains(model)) return;
    for (auto [animation, effects] : table->m_skillInfoMap[model])
      TakeEffects(effects->m_effectList, model, hero);
  };
  for (auto [model, hero] : probableHeros) take(model, hero);
  // These entries aren't tied to one hero of the battle, so their effects are filed under hero 0.
  for (const char* all : {"AllHeros", "AllBosses", "OwnHeroes", "Undrawn"}) take(all, 0);
}

}  // namespace

void BattleResourceCollect::InitResList(int fieldSId, List<int> self, List<int> other,
                                        List<ResTypeInfo> preLoadOp, GameClient::ESceneType sceneType) {
  // A copy, since the heroes' icons are added to it and the caller's list must stay as it is.
  List<ResTypeInfo> more = preLoadOp.Copy();
  Heroes heroes(sceneType, more);
  if (fieldSId != 0) {
    for (int skill : GameClient::getFieldSkills(fieldSId)) {
      if (skill != 0) heroes.AddIcon(GameClient::getSkillDataByRawId(skill, 1));
    }
  }
  for (int hero : self) heroes.Add(true, hero);
  for (int hero : other) heroes.Add(false, hero);
  // Without this table, neither animation effects nor icons and extra resources are added; what
  // the heroes brought stays.
  if (!VNLocalDataManager::GetLocalDataMap<FingureMap>()) return;
  TakeAnimationEffects();
  // Comes last, so where a path was already taken for a hero, the kind given there stands.
  AddToMap(more);
}

void BattleResourceCollect::AddToMap(List<ResTypeInfo> resList) {
  for (const ResTypeInfo& resource : resList) Take(resource.Type, resource.Path);
}

void BattleResourceCollect::Clear() {
  // All four are emptied together. A name left in m_audioEffects would make TakeSound skip a sound
  // that is no longer in m_preloadResources, and a model left in probableHeros would bring its
  // effects into the next battle.
  m_preloadResources.Clear();
  m_prefabEffects.Clear();
  m_audioEffects.Clear();
  probableHeros.Clear();
}

bool BattleResourceCollect::IsBundleRes(Text resPath) {
  using namespace BundlePath;
  return resPath.Contains("/RResources/") || resPath.Contains(AtlasLoadPath) ||
         resPath.Contains(CommonLoadPath) || resPath.Contains(ModelLoadPath);
}

Text BattleResourceCollect::GetRealStr(Text _str) {
  using namespace BundlePath;
  // Both marks are removed wherever they stand, so "Idle_ANIM" becomes "Idle".
  Text name = _str.Replace("_ANIM", "").Replace("_TX", "");
  for (const char* folder : {AtlasLoadPath, CommonLoadPath, ControllerPath, MaterialPath, ModelLoadPath,
                             ModelPath, NpcPath, OperaPath, UiPath, WeaponPath, WingPath, effectPath}) {
    // Only the first folder of the list that occurs is removed, so the order matters when a name
    // contains two.
    if (name.Contains(folder)) return name.Replace(folder, "");
  }
  return name;
}
