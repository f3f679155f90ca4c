/*
 * Takes a battle from request to exit. EnterSys loads an empty level, OnFieldLevelLoaded builds
 * camera, hud, story and results, then the resources are loaded and the battle's own scene is
 * added. HandleFieldOKCmd needs that scene; it sets the first of the moments by which UpdateSys
 * starts and ends the fight. These moments, like most parts of the battle, are shared state that
 * is reset on entering and leaving. DestroyFieldResource ends the parts and cuts off callbacks
 * still under way.
 */
#include "game/battle/flow/FieldSys.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/World.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/battle/effects/FieldResCacheMgr.h"
#include "game/battle/flow/BattleKind.h"
#include "game/battle/flow/BattleSceneMgr.h"
#include "game/battle/flow/CheatSkillInputMgr.h"
#include "game/battle/flow/CounsellorSkillMgr.h"
#include "game/battle/flow/Downfall.h"
#include "game/battle/flow/Framing.h"
#include "game/battle/flow/PlayersTurn.h"
#include "game/battle/flow/TurnOrder.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/hud/FieldWarnningDialogMgr.h"
#include "game/battle/results/AfterBattle.h"
#include "game/battle/results/AfterBattleUIMgr.h"
#include "game/battle/results/StatisticsDialogMgr.h"
#include "game/battle/results/UpgradeSelfDialog.h"
#include "game/battle/tables/LuaModelMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/GameClientUnit.h"
#include "game/native/model/Heroes.h"
#include "game/pvp/tournament/ConquerBattleTopSys.h"
#include "game/resources/BattleResourceCollect.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/LevelMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

// They run one after the other: if the field is ready at 10 s, PreStart falls due at 11, and
// StartBattle 1.5 s after it, at about 12.5. In the opening battle the length of the opera is
// added to the first wait.
constexpr double startDelay = 1, preStartDelay = 1.5;  // seconds from the ready field to the first round
constexpr int cheatSkill = 213352;

}  // namespace

FieldSys::FieldSys()
    : SubSysBase(ESubSys::FIELD),
      m_counsellorSkillMgr(New<CounsellorSkillMgr>()),
      m_cheatSkillMgr(New<CheatSkillInputMgr>()) {}

ESceneType FieldSys::SceneType() const {
  return m_fieldSysPara ? m_fieldSysPara->m_sceneType : ESceneType_Normal;
}

// --- The way in: an empty scene, what the battle needs, then its own scene, and the heroes with the
// library's word.

void FieldSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  m_cheatSkillMgr->ResetTriggeredSlot();
  m_cheatSkillMgr->onUnitSlotTriggered = {this, &FieldSys::HandleCheatSkill};
  m_battleCharactorMgr = BattleCharactorMgr::GetInstance();
  // Resets the whole ShownBattle base at one stroke, so it has to stand before the fields below
  // are filled. m_order is a member of FieldSys itself and survives it.
  static_cast<ShownBattle&>(*this) = {};
  m_turn = New<PlayersTurn>(m_battleCharactorMgr);
  // The argument is worked out while m_order still holds the last battle's TurnOrder, so an order
  // that was closed stays closed in the next battle. The first battle has none before it and
  // passes true.
  m_order = New<TurnOrder>(m_battleCharactorMgr, !m_order || m_order->IsOpen());
  m_fieldSysPara = Cast<FieldSysPara>(para);
  // A request of another type, or none, stops here: nothing is loaded and no AfterBattle is made.
  if (!m_fieldSysPara) return;
  m_after = New<AfterBattle>(m_fieldSysPara, Callback<>(this, &FieldSys::FinishField));

  if (auto field = getFieldData(m_fieldSysPara->m_fieldID)) {
    m_levelName = field->resPath_;
    if (auto scene = getSceneData(field->scene_data_id_)) m_maxRound = scene->round_max_;
  }
  // Used up by the first skill turn of the opening battle, which then shows its introduction and
  // pauses.
  m_isFirstAttack = !fightFieldPassed(m_fieldSysPara->m_fieldID);
  FieldResCacheMgr::GetInstance()->Init(m_fieldSysPara->m_formationId);
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(Here(&FieldSys::OnFieldLevelLoaded));
  ReportBattleClientTime(true);
}

void FieldSys::OnFieldLevelLoaded(int) {
  // Camera and hud come first because the results and the story are built from them.
  m_cameraMgr = New<VNCameraMgr>();
  m_battleUIMgr = New<BattleUIMgr>(this, m_cameraMgr);
  RegisterHud();
  m_after->Open(New<AfterBattleUIMgr>(this), m_cameraMgr);
  m_story = New<BattleStory>(m_fieldSysPara, m_battleUIMgr, m_cameraMgr, Ref<IDialogCallBack>(this),
                             Callback<>(this, [this] { SetFightSpeed(false, false, false); }));
  m_counsellorSkillMgr->Initiate();
  m_battleCharactorMgr->SetCameraMgr(m_cameraMgr);

  m_battleUIMgr->ShowLeftBottomBtns(SceneType() != ESceneType_Show);
  // Stays off until StartBattle, or BeginOpeningBattle, turns it on.
  m_battleUIMgr->EnableBattlePanel(false);
  m_turn->SetHud(m_battleUIMgr);
  m_order->SetHud(m_battleUIMgr);
  auto player = game_client_->player_;
  bool canSkipArena = player && getVipFuncNum(player->player_vip_level_, EVipFuncType_ChallegeSpeedup) > 0;
  m_battleUIMgr->ShowSkipBattleBtn(BattleKindOf(SceneType()).canSkip ||
                                   (SceneType() == ESceneType_Challege && canSkipArena));
  LoadingUIMgr::GetInstance()->SetLoadingProgress(0.01f);
  VornCore::GetInstance()->GetResourceMgr()->ClearAllBundle();
  // A moment of zero or more means that preloading is under way; OnResourcesPreloaded ignores
  // whatever comes while it is negative.
  m_preloadStartTime = m_stateTime;
  PreloadResources();
}

// Fills the caller's lists, which are handles and so can be added to although they are const.
// Units come from the field's normal and PvP line-ups, then from the stage's own table, which also
// names the operas.
void FieldSys::GetUnitIDList(const List<int>& self, const List<int>& other,
                             const List<ResTypeInfo>& preLoadOp) {
  std::array<int, 32> own{}, enemies{}, pvpOwn{}, pvpEnemies{};
  int field = m_fieldSysPara->m_fieldID;
  getPrepareUnits(field, own, enemies);
  getPvpPrepareUnits(field, pvpOwn, pvpEnemies);
  auto count = [](const auto& units) { return units.size() - std::ranges::count(units, 0); };
  // The larger line-up counts, not the sum: 3 normal and 5 PvP enemies make 5. Two enemies with
  // the same id count twice here, though the list below takes the id once.
  m_enemiesToCome = static_cast<int>(std::max(count(enemies), count(pvpEnemies)));
  // Zero is an empty seat, and an id that is listed already would only be loaded again.
  auto add = [](const List<int>& list, int id) {
    if (id > 0 && !list.Contains(id)) list.Add(id);
  };
  for (const auto& units : {own, pvpOwn}) {
    for (int id : units) add(self, id);
  }
  for (const auto& units : {enemies, pvpEnemies}) {
    for (int id : units) add(other, id);
  }
  auto stages = VNLocalDataManager::GetLocalDataMap<LuaModelMap>();
  auto stage = stages ? stages->getDataById(field) : nullptr;
  // A field without an entry has no further models and no operas; the line-ups gathered above
  // still stand.
  if (!stage) return;
  for (int id : stage->lua_modelList) add(other, id);
  for (auto opera : stage->opList) preLoadOp.Add({AssetType::AT_Opera, opera});
}

void FieldSys::PreloadResources() {
  auto self = List<int>::New(), other = List<int>::New();
  auto operas = List<ResTypeInfo>::New();
  GetUnitIDList(self, other, operas);
  BattleResourceCollect::InitResList(m_fieldSysPara->m_fieldID, self, other, operas,
                                     m_fieldSysPara->m_sceneType);
  DoPreLoad();
}

void FieldSys::DoPreLoad() {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  auto needed = BattleResourceCollect::m_preloadResources.Values();
  // With nothing to load no callback would come to lead on, so the scene follows at once. This
  // also keeps the division in OnResourcesPreloaded from meeting a zero.
  if (!needed.Count()) return LoadSceneAdditionalLevel();
  for (auto resource : needed) {
    // Bound to m_life like the callbacks made by Here, so a resource that arrives after the battle
    // has been left is not counted.
    resources->AnsycGetResourceByPath(
        resource.Path, resource.Type,
        {m_life.Get(), [this, path = resource.Path] { OnResourcesPreloaded(path); }});
  }
}

void FieldSys::OnResourcesPreloaded(Text resourceName) {
  const auto& needed = BattleResourceCollect::m_preloadResources;
  if (m_preloadStartTime < 0 || !needed.Contains(resourceName)) return;
  m_unreleasedResources.Add(resourceName);
  // Both counts are made float, or the bar would stay at 0 until the end: 3 of 4 gives 0.75. The
  // last one gives exactly 1 and leads on to the scene.
  float loaded = static_cast<float>(m_unreleasedResources.Count()) / static_cast<float>(needed.Count());
  LoadingUIMgr::GetInstance()->SetLoadingProgress(loaded);
  if (loaded < 1) return;
  FieldResCacheMgr::GetInstance()->AddCache();
  LoadSceneAdditionalLevel();
}

void FieldSys::LoadSceneAdditionalLevel() {
  // Closes the preloading, so that a path reported once more can't add the scene a second time.
  m_preloadStartTime = -1;
  VornCore::GetInstance()->GetLevelMgr()->LoadAdditiveLevelAsync(m_levelName, Here(&FieldSys::OnFieldLoaded));
}

void FieldSys::OnFieldLoaded(Text) {
  VornCore::GetInstance()->GetResourceMgr()->ClearAllBundle();
  m_battleSecenMgr = New<BattleSceneMgr>(World::FindActive("Scene01"), World::FindActive("AllPositionPoint"),
                                         World::FindActive("OddPositionPoint"),
                                         World::FindActive("BossPositionPoint"), this);
  m_battleCharactorMgr->SetSceneMgr(m_battleSecenMgr);
  m_story->SetScene(m_battleSecenMgr);
  doDelayUnitMsg();
  AudioType music = AudioTypeConvert::GetAudioTyep(NameOf(SceneType()));
  // MaxCount stands for a scene type that has no music under its name; it gets the general battle
  // music.
  PubMethod::PlaySound(music == AudioType::MaxCount ? AudioType::FightBG : music);
  m_battleUIMgr->ShowBattleSpeed(SceneType() != ESceneType_Show && !IsDuel(SceneType()));
}

void FieldSys::HandleFieldOKCmd() {
  m_effectMgr = VornCore::GetInstance()->GetEffectMgr();
  m_effectMgr->Initiate(m_battleSecenMgr, m_cameraMgr, m_battleCharactorMgr, m_battleUIMgr,
                        BattleResourceCollect::m_prefabEffects, BattleResourceCollect::m_audioEffects);
  ResetPlayerPos();
  m_battleCharactorMgr->SetUISys(m_battleUIMgr);
  m_mouseMgr = New<MouseMgr>(this);
  m_battleCharactorMgr->SetSceneMgr(m_battleSecenMgr);
  RaiseBanners();
  // Set before BeginOpeningBattle, which adds to it.
  m_preStartBattleTime = m_stateTime + startDelay;
  if (SceneType() == ESceneType_Show) BeginOpeningBattle();
}

// They bear the sign of who leads the enemies.
void FieldSys::RaiseBanners() {
  // Lifts a boss above ordinary enemies as long as stars stay below 100: a boss with 3 stars has
  // 103, another enemy with 5 stars has 5.
  constexpr int ofBoss = 100;
  int greatest = 0;
  Text leader;
  for (auto [id, hero] : m_battleCharactorMgr->GetHeros()) {
    auto entity = hero->GetHeroEntity();
    auto unit = getGameUnit(id);
    if (!unit || entity->m_teamIdx == TEAM_IDX::MY_TEAM || isLeaderCard(entity->m_heroResourceID)) continue;
    int greatness = unit->star_ + (entity->m_isBoss ? ofBoss : 0);
    // Of equals the first one found stays leader. An enemy without a name is passed over, and so
    // is one whose greatness is 0. If nobody is left, the banners aren't touched.
    if (greatness <= greatest || !entity->m_heroName.Length16()) continue;
    greatest = greatness;
    leader = entity->m_heroName;
  }
  if (greatest) m_battleSecenMgr->SetBanners(leader);
}

// The battle before the first login begins with its story. The settings show it again.
void FieldSys::BeginOpeningBattle() {
  if (!m_fieldSysPara->m_isFilm) SetInitPreserveSetting();
  m_story->PlayOpAndText("NewBie_Scene01", Lang(1178));  // "The name of the dialogue after the opera of..."
  constexpr double seesBoss = 6.15;
  for (auto hero : m_battleCharactorMgr->GetHeros().Values()) {
    auto entity = hero->GetHeroEntity();
    if (entity->m_isBoss)
      entity->SetHeroSkillSoon(HeroTables::AnimationId("Generic_Awaken"), m_stateTime, seesBoss);
  }
  // PreStart would lift the loading screen only after the opera, which would then play behind it.
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  // With an opera of 20 s, PreStart falls due 21 s after the field was ready.
  m_preStartBattleTime += m_story->SecondsOfOpera();
  m_battleUIMgr->EnableBattlePanel(true);
  m_battleUIMgr->ShowSkipOp(true, Lang(1183));  // "Skip the battle"
}

// --- Each frame.

void FieldSys::UpdateSys(double time) {
  if (m_pausing) return;
  SubSysBase::UpdateSys(time);
  // A negative moment is not set. A due one is cleared before its step runs, so it fires once and
  // the step may set it anew. The comparison is strict: a moment of 4.0 isn't due in a frame at
  // 4.0, but in the next one.
  auto isDue = [time](double& moment) {
    if (moment < 0 || time <= moment) return false;
    moment = -1;
    return true;
  };
  if (isDue(m_preStartBattleTime)) PreStart();
  if (isDue(m_startBattleTime)) StartBattle();
  if (isDue(m_endBattleTime)) BattleEnd();
  if (isDue(m_resultsTime)) ShowResults();

  // The parts appear one after another during loading, and a step above may already have ended the
  // battle, hence the checks.
  if (m_mouseMgr) m_mouseMgr->Update(time);  // what a touch begins is shown whole in the same frame
  m_cheatSkillMgr->UpdateIntput();
  if (m_battleCharactorMgr) m_battleCharactorMgr->UpdateCharactorMgr(time);
  if (m_downfall) m_downfall->Update(time);  // who is struck is in the picture before his number is
  if (m_effectMgr) m_effectMgr->UpdateEffectMgr(time);
  if (m_cameraMgr) m_cameraMgr->UpdateFrame();
  if (m_battleUIMgr) m_battleUIMgr->Update(time);
  if (m_after) m_after->Update(time);
  StatisticsDialogMgr::GetInstance()->Update(time);
  if (m_story) m_story->Update(time);
  if (m_battleSecenMgr) m_battleSecenMgr->UpdateEntity(time);
  if (m_exitLoadingStartTime >= 0) {
    // The seconds since leaving began serve as the fraction, so the bar is full after one second:
    // 0.4 s shows 0.4.
    LoadingUIMgr::GetInstance()->SetLoadingProgress(static_cast<float>(time - m_exitLoadingStartTime));
  }
}

void FieldSys::PreStart() {
  m_startBattleTime = m_stateTime + preStartDelay;
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  if (m_battleUIMgr) m_battleUIMgr->PlayStartAnimation();
  PubMethod::PlaySound("FieldSys/ui_battle");
}

void FieldSys::StartBattle() {
  VornCore::HandleGMCmd("start");
  if (m_battleUIMgr) m_battleUIMgr->EnableBattlePanel(true);
  ProcessPreserveSetting();
  GuideSys::CheckGuide(ESubSys::FIELD, nullptr, false);
  if (SceneType() == ESceneType_Conquer) ConquerBattleTopSys::Show(m_fieldSysPara->m_fieldID);
  GameClientAdapter::answerAtOnce();  // the panel is drawn in its first round, or not if somebody speaks
}

void FieldSys::OnApplicationPause(bool pauseStatus) {
  if (m_battleUIMgr) m_battleUIMgr->OnApplicationPause(pauseStatus);
}

void FieldSys::ResetPlayerPos() {
  m_battleCharactorMgr->ResetSpawnPositions();
}

void FieldSys::HandleCheatSkill(int slot_id) {
  executeCheatSkill(slot_id, cheatSkill);
}

void FieldSys::ReportBattleClientTime(bool isStart) {
  // Sends 1 for the start and 2 otherwise, then the device's time in whole milliseconds: 12.5 s at
  // the start becomes "clientDatetime 1 12500". Milliseconds of a clock can outgrow an int, hence
  // the 64 bits.
  VornCore::HandleGMCmd(
      Str("clientDatetime ", isStart ? 1 : 2, " ", static_cast<std::int64_t>(getDeviceSec() * 1000)));
}

// --- The way out.

void FieldSys::ExitSys() {
  SubSysBase::ExitSys();
  // Has to run before ShownBattle is reset below: it reaches the hud, camera and scene through
  // those fields, and they would otherwise be dropped without being uninitiated.
  DestroyFieldResource();
  if (m_story) m_story->OpEnd(BattleStory::OpEndMode::Quiet);
  if (m_after) m_after->Destroy();
  static_cast<ShownBattle&>(*this) = {};
  m_counsellorSkillMgr->ClearSkills();
  auto session = VornCore::GetInstance()->GetDataMgr();
  session->m_currSceneType = ESceneType_Max;
  session->m_currSceneDataId = -1;
  FieldResCacheMgr::GetInstance()->ClearCardInstance();
  ConquerBattleTopSys::Destroy();
  FieldWarnningDialogMgr::GetInstance()->Destroy();
  // The battle may be left while it is still loading, with the loading screen up.
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  PubMethod::PlaySound(AudioType::LobbyBG);  // goes on in systems without music of their own
}

// Each part ends once: it is let go before. Nothing of the battle is due any more, nor awaited.
void FieldSys::DestroyFieldResource() {
  if (m_downfall) m_downfall->End();
  // Callbacks from Here and DoPreLoad are bound to the old object. Replacing it lets go of that
  // one, so a level or resource that comes late doesn't reach the next battle.
  m_life = New<Shared>();
  // Negative is idle both for UpdateSys and for OnResourcesPreloaded.
  m_preloadStartTime = m_preStartBattleTime = m_startBattleTime = m_endBattleTime = m_resultsTime = -1;
  m_unreleasedResources.Clear();
  // The field is already null while the part uninitiates, so whatever calls back into FieldSys
  // meanwhile meets the null checks, and a second pass skips the part.
  if (auto effects = std::exchange(m_effectMgr, nullptr)) effects->Uninitiate();
  if (auto camera = std::exchange(m_cameraMgr, nullptr)) camera->UninitiateCamera();
  BattleCharactorMgr::GetInstance()->UninitiateEntities();
  // Turn and order outlast the hud here, so they give it up before it is uninitiated.
  if (m_turn) m_turn->SetHud(nullptr);
  if (m_order) m_order->SetHud(nullptr);
  if (auto hud = std::exchange(m_battleUIMgr, nullptr)) hud->Uninitiate();
  if (m_story) m_story->Destroy();
  if (m_after) m_after->Close();
  StatisticsDialogMgr::GetInstance()->Hide(true);
  UpgradeSelfDialog::GetInstance()->Destroy();
  m_mouseMgr = nullptr;
  BattleResourceCollect::Clear();
  if (auto scene = std::exchange(m_battleSecenMgr, nullptr)) scene->UnInitiate();
}
