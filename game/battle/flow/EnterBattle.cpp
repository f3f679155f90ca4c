/*
 * Keeps one pending description of the next battle, which the asker leaves before the command goes
 * out. Once a battle is created, that description is taken, completed with field, team and scene
 * type, copied into the session and handed to the change of system. A newer expectation replaces
 * one still pending.
 */
#include "game/battle/flow/EnterBattle.h"

#include "abi/BattleRecords.h"
#include "game/core/AccountResets.h"
#include "game/core/GameEvent.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

static Ref<FieldSysPara>& Expected() {
  static auto& battle = *new Ref<FieldSysPara>;
  static const AtReLogin forget([] { battle = nullptr; });
  return battle;
}

void ExpectBattle(Ref<FieldSysPara> battle) {
  Expected() = battle;
}

void WatchBattle(const Text& command) {
  auto film = New<FieldSysPara>();
  film->m_isFilm = true;
  // Set before the command, so that a battle made at once already finds it.
  ExpectBattle(film);
  VornCore::HandleGMCmd(command);
}

void EnterBattle(const Ref<FromServerData>& created) {
  // Taken even if the entry stops below, so it never passes to a later battle.
  auto battle = std::exchange(Expected(), nullptr);
  if (!battle) battle = New<FieldSysPara>();
  battle->m_fieldID = created->Get<int>(0);
  battle->m_teamID = created->Get<std::uint8_t>(1);
  auto row = getFieldData(battle->m_fieldID);
  if (row) {
    battle->m_sceneType = static_cast<ESceneType>(row->field_type_);
  } else if (battle->m_sceneType != ESceneType_Show) {
    return;
  }
  auto session = VornCore::GetInstance()->GetDataMgr();
  session->m_fieldID = battle->m_fieldID;
  session->m_localTeamID = battle->m_teamID;
  session->m_currSceneType = battle->m_sceneType;
  session->m_currSceneDataId = row ? row->scene_data_id_ : -1;
  PubMethod::CloseSound({VornCore::GetInstance()->GetAudioMgr()->CurMusic()});  // not before it is granted
  PubMethod::ChangeSys(battle);
}
