#include "game/battle/flow/EnterBattle.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/ui/pubmethod/Navigation.h"

void EnterBattle(const Ref<FromServerData>& created, Ref<FieldSysPara> battle) {
  battle->m_fieldID = created->Get<int>(0);
  battle->m_teamID = created->Get<std::uint8_t>(1);
  auto field = GameClient::getFieldData(battle->m_fieldID);
  if (field) {
    battle->m_sceneType = static_cast<GameClient::ESceneType>(field->field_type_);
  } else if (battle->m_sceneType != GameClient::ESceneType_Show) {
    return VornCore::LogError("VornCore.game_client_.getFieldData() is null");
  }
  auto session = VornCore::GetIntance()->GetDataMgr();
  session->m_fieldID = battle->m_fieldID;
  session->m_localTeamID = battle->m_teamID;
  PubMethod::ChangeSys(battle);
}
