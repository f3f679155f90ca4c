/*
 * Runs battles in a loop driven by events. Start registers for them and picks the first stage;
 * RequestStage asks for it, the server's messages lead through the battle, and BackToMap returns
 * to the map, whose opening triggers the next EnterFight. m_current and m_field hold the scene and
 * stage being played, while the two indices already point to the one that follows. In the special
 * mode the indices aren't used and the same stage is requested each time.
 */
#include "game/tools/developer/AutoFightScript.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/model/BattleUnits.h"
#include "game/pve/campaign/SceneSysPara.h"
#include "game/scene/sound/AudioEventData.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

List<Ref<SSceneData>> Scenes(bool isNormal) {
  return (isNormal ? getAllNormalSceneDatas() : getAllHardSceneDatas()).Values();
}

}  // namespace

// --- On and off.

void AutoFightScript::SetRandomState() {
  m_fightSpecial = false;
  m_startAuto ? Stop() : Start(true);
}

void AutoFightScript::SetSpecialState(int sceneDataId, int fieldDataId, int diffcult) {
  m_fightSpecial = true;
  // Difficulty 1 is normal and 2 elite, both fought out; 3 is normal and 4 elite, both left at
  // once.
  m_enterLeave = diffcult > 2;
  m_isNormal = diffcult == 1 || diffcult == 3;
  auto scene =
      Scenes(m_isNormal).Find([=](const Ref<SSceneData>& row) { return row->scene_data_id_ == sceneDataId; });
  auto field = scene ? getNodeField(scene->sceneName_, fieldDataId) : nullptr;
  if (!field) return;
  m_current = scene;
  m_field = field;
  m_startAuto ? Stop() : Start(false);
}

// The handler is registered before the first fight is requested, so the answer to entering the
// scene can't slip by.
void AutoFightScript::Start(bool random) {
  m_startAuto = true;
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(
      this, {EventMainType::FromServer, EventMainType::ChangeSysReal, EventMainType::Sound});
  EnterFight(random);
}

// Resetting the indices makes the next random run begin at the first stage of the first scene.
void AutoFightScript::Stop() {
  m_enterLeave = m_startAuto = false;
  VornCore::GetInstance()->GetEventMgr()->UnregisterHandler(this);
  m_curSceneIndex = m_fieldIndex = 0;
}

// --- What happens meanwhile.

bool AutoFightScript::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType == EventMainType::ChangeSysReal) {
    OnSystemChange(evt);
  } else if (evt->EvtType == EventMainType::FromServer) {
    OnServer(evt->Para.As<Ref<FromServerData>>());
  } else if (auto sound = evt->Para.As<Ref<AudioEventData>>(); m_enterLeave) {
    // The battle sound serves as the sign that the battle has begun; only then is there a field to
    // close.
    bool isBattle =
        sound->m_audioSwitch == AudioSwitch::OnByPath && sound->m_audioPath == "FieldSys/ui_battle";
    if (isBattle) VornCore::HandleGMCmd("closeField");
  }
  return true;
}

void AutoFightScript::OnSystemChange(const Ref<GameEvent>& evt) {
  auto change = evt->Para.As<Ref<ChangeSysPara>>();
  if (change->m_targetSys == ESubSys::FightFieldMapSys) {
    if (m_fightSpecial || m_startAuto) EnterFight(!m_fightSpecial);
  } else if (change->m_targetSys == ESubSys::FIELD && change->m_lastSys != ESubSys::FightFieldMapSys) {
    // Set when a field is entered from anywhere but the fight map. BackToMap uses it up.
    m_isBackToFieldMap = true;
  }
}

void AutoFightScript::OnServer(const Ref<FromServerData>& data) {
  if (data->m_cmd == "HandleEnterSceneCmd") {
    // The stage can be requested only now that the scene has been entered; WalkOn relies on this
    // when it changes scenes.
    RequestStage();
  } else if (data->m_cmd == "HandleFieldCloseCmd" ||
             (data->m_cmd == "HandleFieldResultsCmd" && requestCloseField() == -1)) {
    BackToMap();
  }
}

// --- From stage to stage.

void AutoFightScript::EnterFight(bool random) {
  if (random) return WalkOn();
  VornCore::EnterScene(m_current->sceneName_);
  RequestStage();
}

// The next stage that can be played; after one that can't it begins anew.
void AutoFightScript::WalkOn() {
  auto scenes = Scenes(m_isNormal);
  if (!scenes.Count()) return;
  bool isEntered = EnterScene(scenes[m_curSceneIndex]);
  auto stages = getFieldDatasOfScene(m_current->scene_data_id_).Values();
  if (!stages.Count()) return;
  auto isPlayable = [&](int index) {
    return checkNodeField(m_current->scene_data_id_, stages[index]->scene_node_id_) ==
           GameClient::EFieldOpenState_CanAttack;
  };
  if (!isPlayable(m_fieldIndex)) {
    m_curSceneIndex = m_fieldIndex = 0;
    // The repeated run starts at index 0, where this check and the one above are the same, so it
    // can't repeat a second time.
    if (isPlayable(0)) return WalkOn();
  }
  m_field = stages[m_fieldIndex];
  // The indices move on after m_field is taken. With 3 scenes of 10 stages, stage 9 of scene 2 is
  // followed by stage 0 of scene (2 + 1) % 3 = 0.
  if (++m_fieldIndex >= stages.Count()) {
    m_fieldIndex = 0;
    m_curSceneIndex = (m_curSceneIndex + 1) % scenes.Count();
  }
  if (!isEntered) RequestStage();  // else as soon as the scene is there
}

// False when it is there already.
bool AutoFightScript::EnterScene(const Ref<SSceneData>& scene) {
  if (m_current && m_current->scene_data_id_ == scene->scene_data_id_) return false;
  if (m_current) VornCore::LeaveScene();
  m_current = scene;
  VornCore::EnterScene(scene->sceneName_);
  return true;
}

void AutoFightScript::RequestStage() {
  // The battle's parameters are put in place before the request that brings the battle about.
  ExpectBattle(New<FieldSysPara>());
  VornCore::HandleGMCmd(Str("requestNode ", m_field->scene_node_id_));
}

void AutoFightScript::BackToMap() {
  // The flag is read and cleared in one step, so it counts for a single return.
  PubMethod::ChangeSys(New<SceneSysPara>(std::exchange(m_isBackToFieldMap, false)));
}
