#include "game/battle/flow/EnterBattle.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/ui/pubmethod/Navigation.h"

bool EnterBattle(const Ref<FromServerData>& created, Ref<FieldSysPara> battle) {
  return EnterBattle(created->Get<int>(0), created->Get<std::uint8_t>(1), battle);
}

bool EnterBattle(int field, std::uint8_t side, Ref<FieldSysPara> battle) {
  battle->m_fieldID = field;
  battle->m_teamID = side;
  if (auto row = GameClient::getFieldData(field)) {
    battle->m_sceneType = static_cast<GameClient::ESceneType>(row->field_type_);
  } else if (battle->m_sceneType != GameClient::ESceneType_Show) {
    VornCore::LogError("VornCore.game_client_.getFieldData() is null");
    return false;
  }
  auto session = VornCore::GetIntance()->GetDataMgr();
  session->m_fieldID = battle->m_fieldID;
  session->m_localTeamID = battle->m_teamID;
  PubMethod::ChangeSys(battle);
  return true;
}
