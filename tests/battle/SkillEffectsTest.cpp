// What skills show in a battle, by its clock.
#include <map>

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "clientdll/Rows.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioSource.h"
#include "engine/device/Paths.h"
#include "engine/draw/Material.h"
#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "game/battle/effects/AnimationEventOpr.h"
#include "game/battle/effects/AudioEffectFactory.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/battle/effects/FieldResCacheMgr.h"
#include "game/battle/effects/PrefabEffectFactory.h"
#include "game/battle/effects/VNSkillInfoContainer.h"
#include "game/battle/effects/VNSkillTypeEventInfoContainer.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/tables/AnimationIDMap.h"
#include "game/battle/tables/FingureMap.h"
#include "game/battle/tables/VNSkillMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/native/config/HeroData.h"
#include "game/resources/BattleResourceDependency.h"
#include "game/resources/GameResourceMgr.h"
#include "game/resources/ShaderPropertyDefaultValueMap.h"
#include "tests/GameCore.h"
#include "tests/OnScreen.h"

namespace {

// Runs battle effects on a live core with its loaded tables and checks what stands in the scene at
// chosen moments. The fixture boots the core, loads the config and places one attacker against
// three enemies. Tests then queue effects through Show, SetEventList or DamageHappend and move the
// clock by handing UpdateEffectMgr a time. Nothing appears or ends until that call, so queueing
// comes first and the times in a test run forward. Results are read from the scene by object name,
// or from materials and positions. Other tests walk the tables and assets for missing or clashing
// entries.
template <class T>
Ref<T> Table() {
  return VNLocalDataManager::GetLocalDataMap<T>();
}

class SkillEffects : public OnScreen {
 protected:
  // The order matters: the sub-system manager must exist before the config load starts, and the
  // effect manager is there only some frames later. The attacker stands at z 4 and the enemies at
  // z -4, with enemies[1] straight opposite him, which gives the flight tests a distance of 8.
  SkillEffects() {
    GameObject::Create("Boot")->Add<VornBoot>();
    Until([this] { return core->GetSubSysMgr(); });
    core->StartLoadConfig();
    Until([this] { return core->GetEffectMgr(); });
    effects = core->GetEffectMgr();
    effects->Initiate(nullptr, nullptr, nullptr, nullptr, {"FX_Arrow"}, List<::Text>::New());
    attacker = AddHero(1, 1105, TEAM_IDX::MY_TEAM, {0, 0, 4});
    for (float x : {-2.f, 0.f, 2.f}) enemies.Add(AddHero(2, 9001, TEAM_IDX::OPPONENT_TEAM, {x, 0, -4}));
  }
  template <class Test>
  static void Until(const Test& done) {
    // Gives up after 2000 frames, so a load that never finishes fails the test instead of hanging
    // it. The condition is asked again after the loop and must therefore stay true once it has
    // been met.
    for (int i = 0; i < 2000 && !done(); ++i) World::Frame();
    if (!done()) Throw("it doesn't come");
  }
  static Ref<BattleHeroEntity> AddHero(int id, int row, TEAM_IDX team, Vec3 place) {
    // The card is used without a check, so the row must exist in the loaded card data.
    auto card = GameClient::getCardData(row);
    auto model = Instantiate(Assets::Load<GameObject>(card->cardRes_));
    // Whoever is added gets FRONT1, whatever his place. Only the coordinates tell the heroes
    // apart, so a test that cares where somebody stands has to go by position.
    auto hero =
        New<BattleHeroEntity>(id, card->cardRes_, card, POSITION_IDX::FRONT1, model, team,
                              GameClient::EForceType_None, place, Quat(), GameClient::ECardArrtibuteType());
    hero->SetPosition(place);
    hero->UpdateEntity(0);
    return hero;
  }
  void Show(VNSkillEffectType kind, double start, double end, const char* parameters, double since = 0) {
    // The main target is enemies[1], with all three enemies as the list of those hit. Start and
    // end count from since: an effect from 0 to 9 with since 7 begins at 7 on the battle's clock.
    effects->SetEventList(attacker, enemies[1], enemies,
                          {ReadEffectInfo(ToInt(kind), start, end, parameters)}, since);
  }
  static List<Ref<GameObject>> AllShown(const char* name) {
    auto found = List<Ref<GameObject>>::New();
    // Searches the scene itself instead of asking the effect manager, so something left over from
    // an earlier step of the same test is counted too. The visitor returns false even on a match,
    // because several objects may share a name.
    for (auto root : World::Roots()) {
      root->Walk(true, [&](GameObject& object) {
        if (object.Name() == name) found.Add(&object);
        return false;
      });
    }
    return found;
  }
  static int Shown(const char* name) { return AllShown(name).Count(); }
  // What a tree shows without its picture would be a white board.
  static void ExpectPictures(const ::Text& path) {
    for (const auto& body : Assets::Load<GameObject>(path)->All<MeshRenderer>()) {
      auto material = body->GetSharedMaterial();
      // Renderers without a material, or with a nameless one, pass. Only a named material has to
      // bring a main texture.
      bool isPicture = material && !material->GetName().IsEmpty();
      EXPECT_TRUE(!isPicture || material->GetMainTexture())
          << path.View() << ": " << material->GetName().View();
    }
  }

  // Set before the constructor's body runs, which needs it for its first wait.
  Ref<VornCore> core = VornCore::GetInstance();
  Ref<EffectMgr> effects;
  Ref<BattleHeroEntity> attacker;
  // In order of x: -2, 0, 2. Tests rely on index 1 being the middle one.
  List<Ref<BattleHeroEntity>> enemies = List<Ref<BattleHeroEntity>>::New();
};

TEST_F(SkillEffects, EachSkillOfTheHeroesIsShownWithWhatExists) {
  auto plays = Table<VNSkillMap>();
  auto movements = Table<AnimationIDMap>();
  auto shows = Table<VNSkillInfoContainer>();
  // Checked before the loops, which use these tables without asking again.
  ASSERT_TRUE(plays && movements && shows && Table<VNSkillTypeEventInfoContainer>());
  std::map<std::vector<::Text>, ::Text> looks;  // of great skills: each is its own
  for (auto [model, row] : Table<FingureMap>()->m_finfureMapDataDic) {
    for (int id : GameClient::getCardSkills(static_cast<int>(row->HeroId))) {
      // Asked for at level 255. Passive skills and those without a row there are passed over,
      // since they have no show to check.
      auto skill = GameClient::getSkillData(id, 255);
      if (!skill || !skill->isActive_) continue;
      ASSERT_TRUE(plays->m_presentInfoMap.Contains(skill->skillRes_)) << skill->skillRes_.View();
      auto play = plays->m_presentInfoMap[skill->skillRes_];
      EXPECT_TRUE(movements->m_animationNameMap.Contains(play->m_positiveAttackType));
      auto effects = shows->m_skillInfoMap[skill->skillRes_]->m_effectList;
      // A skill needs a Hit entry because its start time is part of when the damage lands, as
      // HitsLandAfterTheWindUpAndTheRush adds it up.
      EXPECT_TRUE(effects.Find([](auto& effect) { return effect->m_effectType == VNSkillEffectType::Hit; }));
      std::vector<::Text> look;
      for (const auto& effect : effects) {
        if (Cast<CameraMaskEffectInfo>(effect)) continue;  // it shows a picture
        auto shown = Cast<ResourceEffectInfo>(effect);
        ::Text path = shown ? core->GetResourceMgr()->GetPathByName(shown->m_resourceName) : "";
        // The path is empty for effects that aren't a ResourceEffectInfo, so the file is looked up
        // only for those that are.
        EXPECT_FALSE(shown && Assets::File("objects", path, ".xml").IsNone()) << shown->m_resourceName.View();
        auto placed = Cast<PositionEffectInfo>(effect);
        if (shown) ExpectPictures(path);
        if (placed) ExpectPictures(core->GetResourceMgr()->GetPathByName(placed->m_prefabName));
        // For a placed effect the look holds its prefab and its hero effect together, so two
        // skills sharing one of them still differ. Effects of neither kind add nothing: skills
        // that differ only in those count as alike.
        if (shown || placed)
          look.push_back(placed ? Str(placed->m_prefabName, placed->m_positiveHeroEffect) : path);
      }
      if (!play->m_prepareBlackScreen) continue;
      // emplace keeps the entry that is already there. If skill A came first with a look and B
      // brings the same one, the stored name is A and the comparison with B fails. Heroes who
      // share one skillRes_ pass. The order of effects counts as part of the look.
      EXPECT_EQ(looks.emplace(look, skill->skillRes_).first->second, skill->skillRes_);
    }
  }
}

// The fastest battles go twice as fast as the sounds in them.
TEST_F(SkillEffects, LastAsLongAsTheirSounds) {
  auto expectWhole = [this](const auto& key, const List<Ref<EffectInfoBase>>& shown) {
    for (const auto& effect : shown) {
      auto sound = Cast<AudioEffectInfo>(effect);
      if (!sound) continue;
      auto clip = core->GetResourceMgr()->GetResourceByName<AudioClip>(sound->m_audioSourceName);
      // At double speed a clip of 1.5 seconds takes up 3 on the battle's clock, so its effect must
      // span at least 2.99. The 0.01 allows for rounding.
      EXPECT_GE(sound->m_endTime - sound->m_startTime, 2 * clip->GetLength() - 0.01) << key.View();
    }
  };
  for (auto [skill, row] : Table<VNSkillInfoContainer>()->m_skillInfoMap)
    expectWhole(skill, row->m_effectList);
  for (auto [model, movements] : Table<VNSkillTypeEventInfoContainer>()->m_skillInfoMap)
    for (auto [movement, row] : movements) expectWhole(model, row->m_effectList);
}

// Without one of them he has no figures, or stands still while his enemies fall.
TEST_F(SkillEffects, EveryHeroWhoCanBeHadHasHisRows) {
  // Fills the native tables, such as heroes, skills and items, that the loop below reads.
  ReadTablesFrom(Str(Paths::Packaged(), "/sharedata/").String());
  std::string missing;
  // Collects the gaps instead of failing at the first, so one run names them all. It takes a bool
  // or a Ref, whichever the lookup gives.
  auto need = [&](const char* table, const ::Text& row, const auto& isThere) {
    if (!isThere) missing += Str(table, ": ", row, "\n").String();
  };
  for (const Ref<HeroRow>& hero : heroes.GetAll()) {
    if (!hero->show_flag_) continue;
    // The unique skill's id is made from the hero's: 1105 gives 110505.
    int id = hero->card_sid_, uniqueSkill = id * 100 + 5;
    ::Text model = hero->cardRes_;
    need("hero-attributes", Str(id), heroAttributes.Get(id, hero->init_star_));
    need("items", Str(hero->fragment_id_), items.Get(hero->fragment_id_));
    need("skills", Str(uniqueSkill), skills.Get(uniqueSkill));
    need("FingureMap", model, Table<FingureMap>()->m_finfureMapDataDic.Contains(model));
    need("unit_depends", Str(id), Table<BattleResourceDependency>()->m_heroMap.Contains(id));
    // The empty mood stands for the plain face, so four pictures are looked for per model.
    for (const char* mood : {"", "_Shut", "_Glad", "_Hurt"}) {
      ::Text face = Str("Faces/", model, mood);
      need("pictures", face, !Assets::File("pictures", face, ".webp").IsNone());
    }
    for (int sid : hero->skills) {
      Ref<SkillRow> skill = skills.Get(sid);
      need("skills", Str(sid), skill);
      // A missing skill has been noted by now. Going on here keeps its null row from being read.
      if (!skill || !skill->isActive_) continue;
      ::Text look = skill->skillRes_;
      need("SkillEditor", look, Table<VNSkillMap>()->m_presentInfoMap.Contains(look));
      need("FX_SkillEditor", look, Table<VNSkillInfoContainer>()->m_skillInfoMap.Contains(look));
    }
  }
  // Compared as text so that a failure prints the whole list.
  EXPECT_EQ(missing, "");
}

// The effect is due from 1 to 2, but the clock jumps from 1 to 5. It is first shown at 5 and keeps
// its length of 1: still there at 6, gone at 6.1. At exactly 1 nothing is shown yet.
TEST_F(SkillEffects, HaveTheirFullLengthHoweverLateTheyBegin) {
  Show(VNSkillEffectType::Flash, 1, 2, "16|FX_Burst_Fire|2|0|0|0|0|0|0");
  effects->UpdateEffectMgr(1);
  EXPECT_EQ(Shown("FX_Burst_Fire"), 0);
  effects->UpdateEffectMgr(5);
  EXPECT_EQ(Shown("FX_Burst_Fire"), 3);
  effects->UpdateEffectMgr(6);
  EXPECT_EQ(Shown("FX_Burst_Fire"), 3);
  effects->UpdateEffectMgr(6.1);
  EXPECT_EQ(Shown("FX_Burst_Fire"), 0);

  Show(VNSkillEffectType::Flash, 0, 9, "16|FX_Burst_Fire|0|0|0|0|0|0|0", 7);
  effects->UpdateEffectMgr(7.1);
  EXPECT_EQ(Shown("FX_Burst_Fire"), 1);
  // The effect would last until 16, so only the clearing can have removed it.
  effects->ClearEffects();
  EXPECT_EQ(Shown("FX_Burst_Fire"), 0);
}

// What comes out of the ground is there all the same, but for what says it isn't.
TEST_F(SkillEffects, NothingBurstsOnWhoEvades) {
  // Must be set before the update that creates the effects. With one of three evading, the burst
  // shows twice. The two quakes differ, besides their names, only in the third field: with 2 the
  // evading hero's place gets one as well, with 3 it doesn't.
  enemies[1]->m_evades = true;
  Show(VNSkillEffectType::Flash, 0, 1, "16|FX_Burst_Fire|2|0|0|0|0|0|0");
  Show(VNSkillEffectType::Flash, 0, 1, "17|FX_Quake_Fire|2|0|0|0|0|0|0");
  Show(VNSkillEffectType::Flash, 0, 1, "17|FX_Quake_Steel|3|0|0|0|0|0|0");
  effects->UpdateEffectMgr(0.1);
  EXPECT_EQ(Shown("FX_Burst_Fire"), 2);
  EXPECT_EQ(Shown("FX_Quake_Fire"), 3);
  EXPECT_EQ(Shown("FX_Quake_Steel"), 2);
}

TEST_F(SkillEffects, WhoDodgesIsStillSeenWhereHeStood) {
  attacker->SetHeroSkillNow("Generic_Dodge", 0);
  effects->UpdateEffectMgr(0.01);
  ASSERT_EQ(Shown("AfterImage"), 1);
  // A bone inside the image is watched, not its root, since a pose still tied to the hero would
  // move there first.
  auto image = AllShown("AfterImage")[0]->Find("Bip01");
  Vec3 stood = image->Position();
  attacker->SetPosition({9, 0, 9});
  // Lets frames pass after the hero has moved, so an image that followed him would be caught.
  for (int i = 0; i < 5; ++i) World::Frame();
  EXPECT_EQ(image->Position(), stood);
  effects->UpdateEffectMgr(1);
  EXPECT_EQ(Shown("AfterImage"), 0);
}

TEST_F(SkillEffects, ArrowsRestFlyAndArrive) {
  // The arrow appears at 0.001, rests for 0.2 and flies for 0.3. So it is still in the hand at
  // 0.15, halfway at 0.001 + 0.2 + 0.15 = 0.351, and has arrived by 0.6.
  Show(VNSkillEffectType::Flying, 0, 1, "13|FX_Arrow|0|0|0|0|0|0|0|1|0.2|0.3|0");
  effects->UpdateEffectMgr(0.001);
  ASSERT_EQ(Shown("FX_Arrow"), 1);
  auto arrow = AllShown("FX_Arrow")[0];
  Vec3 from = attacker->GetEffectAttachPos(EffectAttachPoint::FX_Hand_L);
  Vec3 to = enemies[1]->GetEffectAttachPos(EffectAttachPoint::FX_Hit);
  // Moved only after the first update: the goal is fixed when the arrow appears, and to was read
  // before the move.
  enemies[1]->SetPosition({9, 0, 9});  // too late
  auto isAt = [&](double time, Vec3 place) {
    effects->UpdateEffectMgr(time);
    EXPECT_LT(Distance(arrow->Position(), place), 0.05f) << time;
  };
  isAt(0.15, from);
  isAt(0.351, Lerp(from, to, 0.5f));
  isAt(0.6, to);
}

TEST_F(SkillEffects, ArcsEndAtTheHeightOfTheirStart) {
  Show(VNSkillEffectType::Flying, 0, 1, "0|FX_Arrow|1|0|0|0|0|0|0|1|0|0|0");
  effects->UpdateEffectMgr(0.001);
  effects->UpdateEffectMgr(0.501);
  auto arrow = AllShown("FX_Arrow").First();
  Vec3 to = enemies[1]->GetEffectAttachPos(EffectAttachPoint::FX_Hit);
  // Halfway, the height is half the distance over the ground, about 8 / 2 = 4 here. The height of
  // the hit point is left out, so the arc comes down to about 0, where it began.
  EXPECT_NEAR(arrow->Position().y, Distance({0, 0, 4}, {to.x, 0, to.z}) / 2, 0.05);
  effects->UpdateEffectMgr(1);
  EXPECT_NEAR(arrow->Position().y, 0, 0.1);
}

// Whoever is left of the enemies, wherever he stands.
TEST_F(SkillEffects, WhatFillsTheFieldIsWithWhoIsHit) {
  effects->Initiate(nullptr, nullptr, nullptr, nullptr, {"FX_Vortex_Dark"}, List<::Text>::New());
  Vec3 corner = Table<VNFormationMap>()->m_spawnPositions[0][ToInt(POSITION_IDX::MID1)];
  auto last = AddHero(3, 9001, TEAM_IDX::OPPONENT_TEAM, corner);
  // The last enemy isn't in the fixture's list, so Show can't be used. He is both the main target
  // and the only one hit, and the effect has to stand exactly where he does.
  effects->SetEventList(
      attacker, last, {last},
      {ReadEffectInfo(ToInt(VNSkillEffectType::Position), 0, 1.3, "FX_Vortex_Dark|0|0|0|0|0|0|0|0")}, 0);
  effects->UpdateEffectMgr(0.001);
  EXPECT_EQ(AllShown("FX_Vortex_Dark").First()->Position(), corner);
}

TEST_F(SkillEffects, ChainsFlashFromHeroToHero) {
  Show(VNSkillEffectType::Chain, 0, 2, "14|1|FX_Burst_Ice|0.2|2|0|0|0|1");
  int shown[] = {1, 2, 3, 4, 4};
  for (int i = 0; i < 5; ++i) {
    // Steps of 0.21 go just past the 0.2 between flashes, so an update brings at most one more. At
    // 0.841 the count stays at 4, and after the end at 2 they go together.
    effects->UpdateEffectMgr(0.001 + i * 0.21);
    EXPECT_EQ(Shown("FX_Burst_Ice"), shown[i]) << i;
  }
  effects->UpdateEffectMgr(2.1);
  EXPECT_EQ(Shown("FX_Burst_Ice"), 0);
}

TEST_F(SkillEffects, HitsLandAfterTheWindUpAndTheRush) {
  auto skill = New<GameClient::SSkillData>();
  skill->skillRes_ = "Guanyu_3";
  auto show = Table<VNSkillMap>()->m_presentInfoMap["Guanyu_3"];
  // The blow comes after preparation and rush, plus the start of the skill's Hit entry. The sum is
  // right as long as the skill has one such entry.
  double hit = show->m_prepareTime + show->m_rushTime;
  for (auto info : Table<VNSkillInfoContainer>()->m_skillInfoMap["Guanyu_3"]->m_effectList) {
    if (info->m_effectType == VNSkillEffectType::Hit) hit += info->m_startTime;
  }
  auto damage = New<GameClient::DamageShowData>();
  damage->stage_id_ = 1;
  damage->damage_info_ = New<GameClient::SDamageInfo>();
  damage->damage_info_->damage_sum_ = 1;
  // The skill begins at 10 on the clock, so the damage is due at 10 + hit. Checks 0.01 to either
  // side hold the moment tightly, and by 1.1 later _Hit must be back at its default.
  effects->DamageHappend(attacker, enemies[0], nullptr, skill, {damage}, 10);
  effects->UpdateEffectMgr(10 + hit - 0.01);
  EXPECT_NE(enemies[0]->GetFloat("_Hit"), 6);
  effects->UpdateEffectMgr(10 + hit + 0.01);
  EXPECT_EQ(enemies[0]->GetFloat("_Hit"), 6);
  effects->UpdateEffectMgr(10 + hit + 1.1);
  EXPECT_EQ(enemies[0]->GetFloat("_Hit"), ShaderPropertyDefaultValueMap::m_floatProperties["_Hit"]);

  // Who is healed or evades isn't hurt.
  for (int harmless : {0, -1}) {
    damage->damage_info_->damage_sum_ = harmless;
    // Uses an enemy who hasn't been struck yet, and a time after the first blow has faded, so
    // nothing left over can raise _Hit.
    effects->DamageHappend(attacker, enemies[1], nullptr, skill, {damage}, 20);
    for (double time : {0.01, 0.1, 1.1}) {
      effects->UpdateEffectMgr(20 + hit + time);
      EXPECT_LE(enemies[1]->GetFloat("_Hit"), 1) << harmless;
    }
  }
}

TEST_F(SkillEffects, PlayTwentySoundsAtMost) {
  auto sounds = New<AudioEffectFactory>(List<::Text>::New());
  auto first = sounds->PlayAudio("Battle_Blow", 1, nullptr);
  ASSERT_TRUE(first);
  // Together with the first these make twenty sounds, each on a source other than the first. The
  // next call finds none free and takes over the oldest, which is first again.
  for (int i = 0; i < 19; ++i) EXPECT_FALSE(sounds->PlayAudio("Battle_Bow", 1, nullptr) == first);
  EXPECT_EQ(sounds->PlayAudio("Battle_Fire", 1, nullptr), first);
  sounds->StopAudio(first);
  // Stopping twice must do no harm. The freed source is then the next to be used.
  sounds->StopAudio(first);
  EXPECT_EQ(sounds->PlayAudio("Battle_Fire", 1, nullptr), first);
  sounds->Uninitiate();
  // The variable wasn't changed: a Ref turns false when its object is destroyed, which shows that
  // Uninitiate removed the sources.
  EXPECT_FALSE(first);
}

TEST_F(SkillEffects, ClipsOfCharactersPlaySounds) {
  auto figure = GameObject::Create("Figure");
  auto source = figure->Add<AudioSource>();
  auto events = figure->Add<AnimationEventOpr>();
  // Called by name, as events in animation clips do it, so renaming the method would break them
  // without a compile error. The path has a folder, the clip's name doesn't.
  events->Class().Call(*events, "PlayAudio", ::Text("BattleSound/Battle_Bow"));
  EXPECT_EQ(source->GetClip()->GetName(), "Battle_Bow");
  EXPECT_TRUE(source->IsPlaying());
}

TEST_F(SkillEffects, ModelsOfThoseWhoLeftAreUsedAgain) {
  auto cache = FieldResCacheMgr::GetInstance();
  auto model = GameObject::Create("Model");
  // A model is kept under the flag and the id together, and switched off meanwhile. Taking it out
  // with the other flag finds nothing, and taking it out twice works only once.
  cache->AddCardInstance(true, 1101, model);
  EXPECT_FALSE(model->IsActive());
  EXPECT_FALSE(cache->GetRemoveInstance(false, 1101));
  EXPECT_EQ(cache->GetRemoveInstance(true, 1101), model);
  EXPECT_FALSE(cache->GetRemoveInstance(true, 1101));
  cache->AddCardInstance(false, 1101, model);
  // Clearing destroys the models still kept, so the Ref turns false.
  cache->ClearCardInstance();
  EXPECT_FALSE(model);
}

}  // namespace
