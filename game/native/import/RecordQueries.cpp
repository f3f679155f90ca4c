// What records know only with the native library's help.
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "game/native/import/Activity.h"
#include "game/native/import/Hero.h"

namespace GameClient {

// At the level of this row, whoever has it.
Text SSkillData::getSkillDesc(int, int cardSid) const {
  if (cardSid < 1) return skill_Desc_;
  std::array<double, 8> parameters{};
  int animation = 0;
  int count = ClientImport::getSkillDescParams2(cardSid, skill_show_level_, skill_id_, animation, parameters);
  return fillSkillDesc(parameters, count);
}

Text SUniqueSkillCsvData::getDesc() const {
  return ClientImport::getUniqueSkillDesc(Skill_Id, Level);
}

int SActivtyData::getRemainTime(int localClientId) const {
  return ClientImport::getActivityRemainTime(localClientId, scene_data_id_);
}

}  // namespace GameClient
