/*
 * Loads the people of the family hall and finds them by scene name or by what they offer.
 * SetMapCsv reads the rows first and then derives each row's game system from its function, since
 * the table has no column for it. Both lookups search the list filled there, so they have nothing
 * to find until the table is loaded.
 */
#include "game/family/hall/FamilySysInfoConfig.h"

CLIENT_TABLE(FamilySysInfoConfig);

static ESubSys SystemOf(FamilyFuncType type) {
  // Built once, on the first call. A function used in the table needs an entry here even if it
  // opens no other system, as GetSalary does with NONESYS; otherwise loading throws at its row.
  static const Map<FamilyFuncType, ESubSys> systems = {
      {FamilyFuncType::Warehouse, ESubSys::NONESYS},
      {FamilyFuncType::WorkShop, ESubSys::NONESYS},
      {FamilyFuncType::Beastiary, ESubSys::NONESYS},
      {FamilyFuncType::ClothesShop, ESubSys::NONESYS},
      {FamilyFuncType::Soldier, ESubSys::NONESYS},
      {FamilyFuncType::GetSalary, ESubSys::NONESYS},
      {FamilyFuncType::FeteSys, ESubSys::NONESYS},
      {FamilyFuncType::GodBless, ESubSys::NONESYS},
      {FamilyFuncType::GodRobber, ESubSys::NONESYS},
      {FamilyFuncType::WenDou, ESubSys::NONESYS},
      {FamilyFuncType::Shop, ESubSys::Shop},
      {FamilyFuncType::Exit, ESubSys::LOBBY},
      {FamilyFuncType::Slots, ESubSys::Slots},
      {FamilyFuncType::South, ESubSys::Barbarianbreakout},
      {FamilyFuncType::RedPacketCoin, ESubSys::FamilyRedPacket},
      {FamilyFuncType::FamilyWar, ESubSys::FamilyWar}};
  return systems[type];  // throws for what no NPC can offer
}

void FamilySysInfoConfig::SetMapCsv(List<Text> rows) {
  using Row = FamilySysInfo;
  m_familySysInfoDic = ReadRows<Row>(rows, &Row::m_index, &Row::m_npcName, &Row::m_headIcon, &Row::m_headName,
                                     &Row::m_dialogID, &Row::m_familyType, &Row::m_btnName);
  for (auto row : m_familySysInfoDic) row->m_funcType = SystemOf(row->m_familyType);
}

Ref<FamilySysInfo> FamilySysInfoConfig::GetFamilySysInfo(Text npcName) const {
  return m_familySysInfoDic.Find([&](auto& row) { return row->m_npcName == npcName; });
}

Ref<FamilySysInfo> FamilySysInfoConfig::GetFamilySysInfo(FamilyFuncType funcType) const {
  return m_familySysInfoDic.Find([&](auto& row) { return row->m_familyType == funcType; });
}
