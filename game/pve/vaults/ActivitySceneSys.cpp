/*
 * Runs the two vaults: it picks a scene, puts its boss on the stage, lists its stages and sends
 * the chosen one to the preparation. EnterSys settles the vault and the scene first and then
 * builds the screen, the stage and the camera, because PresentScene needs them all. Choosing
 * another tab goes through PresentScene again. The current scene number is shared by the boss, the
 * stage list and the fight request, and it outlives ExitSys so that coming back finds the same
 * scene.
 */
#include "game/pve/vaults/ActivitySceneSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Clip.h"
#include "game/battle/formation/RecommendFormationDialogMgr.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Changes.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/native/config/BattleData.h"
#include "game/native/model/Player.h"
#include "game/pve/preparation/BossIntroduceDialogMgr.h"
#include "game/pve/preparation/PrepareSysPara.h"
#include "game/pve/vaults/VNActivityBossInfoMap.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/figures/VNAnimatorController.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

constexpr float staminaForFight = 6;
constexpr Vec3 cameraAt{-1.08f, 1.374f, 15.306f}, cameraTurn{2.33f, 180, 0};

// The check sits in a lambda, so it runs when the tip is asked for and not while this constant is
// being set up, when there may be no player yet.
const RedTip equipTip(ELimitSystemType_EquipActivity, [] {
  return ActivitySceneSys::CheckShowRedTips(ActivitySceneType::ItemActivityScene);
});
const RedTip runeTip(ELimitSystemType_RuneActivity,
                     [] { return ActivitySceneSys::CheckShowRedTips(ActivitySceneType::RuneActivityScene); });

ELimitSystemType SystemOf(ActivitySceneType type) {
  return type == ActivitySceneType::RuneActivityScene ? ELimitSystemType_RuneActivity
                                                      : ELimitSystemType_EquipActivity;
}

// Each vault owns three numbers in a row: 304 to 306 for runes, 301 to 303 for any other type.
// ChooseScene and Fill walk the scenes in the order of this map.
Map<int, Ref<SSceneData>> ScenesOf(ActivitySceneType type) {
  int first = type == ActivitySceneType::RuneActivityScene ? 304 : 301;
  auto scenes = Map<int, Ref<SSceneData>>::New();
  for (auto [id, scene] : getAllActivitySceneDatas(ESceneType_Activity)) {
    if (id >= first && id < first + 3) scenes.Set(id, scene);
  }
  return scenes;
}

int Level() {
  return game_client_->player_->player_level_;
}
// The level at which its first stage opens.
int EntryLevelOf(int scene) {
  // A scene without a first stage gets level 0 and so is locked for nobody by level.
  auto first = getFieldDatasOfScene(scene).Find(1);
  return first ? first->need_level_ : 0;
}
// Opening time and level are separate conditions; Fill treats them separately too.
bool IsAvailable(int scene) {
  return ActivitySceneSys::IsActivityOpen(scene) && Level() >= EntryLevelOf(scene);
}

// Null if the table is not there or has no entry for the scene; callers have to check.
Ref<VNVNActivityBossInfo> BossOf(int scene) {
  auto table = VNLocalDataManager::GetLocalDataMap<VNActivityBossInfoMap>();
  return table ? table->m_bossInfoDic.Find(scene) : nullptr;
}

}  // namespace

ActivitySceneSys::ActivitySceneSys() : SubSysBase(ESubSys::ActivityScene) {}

ELimitSystemType ActivitySceneSys::GetSystem() const {
  return SystemOf(m_sceneType);
}

// A scene without an activity record is closed. Flag 1 opens it whatever the remaining time; with
// another flag the remaining time must be at least 1.
bool ActivitySceneSys::IsActivityOpen(int sceneId) {
  auto activity = getActivtyData(sceneId);
  return activity &&
         (activity->open_flag_ == 1 || activity->getRemainTime(game_client_->local_client_id_) >= 1);
}

bool ActivitySceneSys::CheckShowRedTips(ActivitySceneType type) {
  // No tip if CheckOpen returns true or the stamina is below one fight: 5 ends here, 6 goes on.
  if (NewSysOpenDialog::CheckOpen(SystemOf(type)) || game_client_->player_->play_point_ < staminaForFight)
    return false;
  for (auto [id, scene] : ScenesOf(type)) {
    if (!IsActivityOpen(id)) continue;
    std::uint8_t left = 0;
    int most = 0;
    getSceneDailyCount(id, left, most);
    // The first open scene decides for the vault, because its scenes share their tries.
    return left >= 1;
  }
  return false;
}

// --- Coming and leaving.

void ActivitySceneSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  auto para = Cast<ActivitySceneSysPara>(changeSysPara);
  if (!para) return;
  // Taken over on the way in only. On the way back the vault and the scene from the last visit
  // stay in force.
  if (para->m_bForward) m_sceneType = static_cast<ActivitySceneType>(para->m_childSysType);
  m_sceneDataDic = ScenesOf(m_sceneType);
  ChooseScene(para->m_bForward);
  m_sceneSysUI = New<ActivitySceneSysUI>(Ref<ActivitySceneSys>(this));
  m_createRoleScene = PubMethod::GetInstanceGObyPath("ActivitySceneSysPrefab/ActivityScenePrefab", nullptr);
  m_camera = PubMethod::GetInstanceGObyPath("ActivitySceneSysPrefab/ActivitySceneCamera", nullptr);
  m_camera->SetPosition(cameraAt);
  m_camera->SetLocalEuler(cameraTurn);
  PresentScene();
  GuideSys::CheckGuide(ESubSys::ActivityScene, nullptr, false);
  VornCore::EnterCheckSys(GetSystem());
  VornCore::GetInstance()->GetDataMgr()->type = m_sceneType;
}

// On the way in the last one that is open before the first closed one; on the way back the same as before.
void ActivitySceneSys::ChooseScene(bool forward) {
  // Closed scenes at the front are skipped and the search ends at the first closed one after an
  // open one. With 301 and 302 available it picks 302; with 301 and 303 but not 302 it stays at
  // 301.
  bool isFound = false;
  for (auto [id, scene] : m_sceneDataDic) {
    if (!forward) break;
    if (IsAvailable(id)) {
      m_currentSceneID = id;
      isFound = true;
    } else if (isFound) {
      break;
    }
  }
  // Covers the first visit, when the number is 0, and a number left from the other vault: 302
  // becomes 304 when no rune scene is available.
  if (!m_sceneDataDic.Contains(m_currentSceneID)) {
    for (auto [id, scene] : m_sceneDataDic) {
      m_currentSceneID = id;
      break;
    }
  }
}

void ActivitySceneSys::ExitSys() {
  SubSysBase::ExitSys();
  // Stops the boss's timer too, so it cannot fire once the stage is gone.
  DropBoss();
  if (auto ui = std::exchange(m_sceneSysUI, nullptr)) ui->Destroy();
  for (auto* object : {&m_createRoleScene, &m_camera}) {
    if (*object) Destroy(std::exchange(*object, nullptr));
  }
}

void ActivitySceneSys::OnBackBtn() {
  VornCore::LeaveCheckSys(GetSystem());
  PubMethod::NormalBackToLastSysCall();
  // ExitSys does not do this, so going on to the preparation leaves the boss data in place.
  BossIntroduceDialogMgr::GetInstance()->ClearData();
}

// --- The scene and its boss.

void ActivitySceneSys::OnClickScene(int sceneID) {
  // A click on the chosen tab is ignored, so the boss does not make its entry again. A closed
  // scene may be chosen; Fill then shows when it opens.
  if (sceneID == m_currentSceneID || !m_sceneDataDic.Contains(sceneID)) return;
  m_currentSceneID = sceneID;
  PresentScene();
}

void ActivitySceneSys::PresentScene() {
  InstantiateBoss();
  // Must come before the two calls on the screen: Fill gives the tabs their scene numbers and
  // finds the last open stage, which they use.
  Follow(m_sceneSysUI->GetRoot(), {this, &ActivitySceneSys::Fill});
  m_sceneSysUI->ToLastStage();
  m_sceneSysUI->PlayScenePanelTween(m_currentSceneID);
  BossIntroduceDialogMgr::GetInstance()->RefreshData(m_currentSceneID);
  if (auto scene = m_sceneDataDic.Find(m_currentSceneID))
    RecommendFormationDialogMgr::GetInstance()->Show(scene->sceneName_);
}

// It comes in, then stands. A scene without one is shown without.
void ActivitySceneSys::InstantiateBoss() {
  DropBoss();
  auto boss = BossOf(m_currentSceneID);
  auto model =
      boss ? VornCore::GetInstance()->GetResourceMgr()->GetResourceByName<GameObject>(boss->m_prefabName)
           : nullptr;
  if (!model) return;
  m_bossObj = Instantiate(model);
  m_bossObj->SetName(boss->m_prefabName);
  m_bossObj->SetPosition(boss->m_pos);
  m_bossObj->SetLocalScale(boss->m_scale);
  // Puts the whole figure on the layer of the stage, so both are drawn by the same cameras.
  m_bossObj->SetLayerTree(m_createRoleScene->Layer());
  auto animator = m_bossObj->First<Animator>();
  // The order of the names matters: clips[0] is the idle clip and clips[1] the entry. If one is
  // lacking, the boss stands there without a controller and no timer is set.
  auto clips = CharacterAnimPlayer::GetAnimationList({boss->m_idleAnimName, boss->m_enterAnimName});
  if (!animator || clips.Count() < 2) return;
  m_animatorController = New<VNAnimatorController>(animator, clips, "TemplateController");
  m_animatorController->play(clips[1]->GetName());
  m_playerIdleAnimID =
      TimerHelper::SetTimer({this, &ActivitySceneSys::OnEnterAnimEndToIdleAnim}, clips[1]->GetLength());
}

// The controller exists here, since the timer is set after it is made and DropBoss stops the timer
// before releasing it.
void ActivitySceneSys::OnEnterAnimEndToIdleAnim() {
  if (auto boss = BossOf(m_currentSceneID)) m_animatorController->play(boss->m_idleAnimName);
}

void ActivitySceneSys::DropBoss() {
  m_playerIdleAnimID.Stop();
  if (auto controller = std::exchange(m_animatorController, nullptr)) controller->ReleaseAnimatorController();
  if (auto boss = std::exchange(m_bossObj, nullptr)) Destroy(boss);
}

void ActivitySceneSys::Fill() {
  auto bosses = List<ActivityBossData>::New();
  for (auto [id, scene] : m_sceneDataDic) {
    int level = EntryLevelOf(id);
    // Tabs are locked by level alone: with entry level 30, a player at 29 sees the text and one at
    // 30 does not. The empty text is what tells the tab that it is open.
    bool isLocked = Level() < level;
    // "Opens at your Lv.{0}"
    bosses.Add({id,
                PubMethod::GetAtlasByAtlasName("ActivitySceneSys/ActivitySceneSys_Atlas", false, isLocked),
                Str(id), scene->sceneTitle_, isLocked ? Lang(21, {level}) : Text("")});
  }
  auto fields = List<MysterySceneFieldData>::New();
  if (IsActivityOpen(m_currentSceneID)) {
    for (auto [node, field] : getFieldDatasOfScene(m_currentSceneID)) {
      bool isLocked = Level() < field->need_level_;
      // "Opens at level {0}"
      fields.Add({field->field_id_, PubMethod::GetAtlasByAtlasName("Dungeon_Atlas", false, isLocked),
                  field->icon_, isLocked ? Lang(22, {field->need_level_}) : Text("")});
    }
  }
  auto activity = getActivtyData(m_currentSceneID);
  std::uint8_t left = 0;
  int most = 0;
  for (auto [id, scene] : m_sceneDataDic) {  // all share their tries
    getSceneDailyCount(id, left, most);
    break;
  }
  // The opening time is passed on when there are no stages to list, as happens for a closed scene.
  m_sceneSysUI->SetActivityScenePanel(
      fields, bosses, activity && !fields.Count() ? activity->timeDesc_ : Text(""), Str(left, "/", most));
}

// --- What the player does.

void ActivitySceneSys::OnClickField(int fieldID) {
  auto field = getFieldData(fieldID);
  auto scene = m_sceneDataDic.Find(m_currentSceneID);
  // Stages still locked are refused here, and an unknown number gets the same message.
  if (!field || Level() < field->need_level_) return Toast(24);  // "Your level is too low"
  if (!scene) return;
  VornCore::EnterScene(scene->sceneName_);
  PubMethod::ChangeSys(New<PrepareSysPara>(true, scene, field, -1, 1, FieldEnterType::ActivityScene));
}

void ActivitySceneSys::OnInfoBtn() {
  auto drops = List<ActivitySceneSysDropInfoData>::New();
  for (auto [id, scene] : m_sceneDataDic) {
    // Made anew in each round, so each scene has its own item list. A scene without an activity
    // record still gets a row, with empty texts and no items.
    ActivitySceneSysDropInfoData drop;
    if (auto activity = getActivtyData(id)) {
      drop.m_sceneName = scene->sceneTitle_;
      drop.m_openTime = activity->timeDesc_;
      for (int item : activity->reward_hint_) {
        if (item) drop.m_dataList.Add(item);
      }
    }
    drops.Add(drop);
  }
  m_sceneSysUI->ShowDialog(drops);
}
