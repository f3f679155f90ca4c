/*
 * Works out what the pages of the family's buildings show and whether a level can be bought. The
 * constructors take a snapshot of the family's level, its stock, the config tables and the
 * player's post; nothing here updates itself, so a new object is made whenever fresh figures are
 * needed. FamilyBulidMgrData covers a page and the hall, WorkShopItemData one other building, and
 * both fill their stock through FamilyStock::Read. Where a record or row is missing the
 * constructors stop early and the remaining fields keep their defaults.
 */
#include "game/family/buildings/FamilyBulidMgrData.h"

#include "abi/FamilyRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/family/hall/FamilyTables.h"
#include "game/native/Client.h"
#include "game/native/config/FamilyData.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"

using namespace GameClient;

CLIENT_TABLE(FamilyBulidWelfareMap);

namespace {

struct Element {
  BuildDef build;
  const char* icon;
};
// Links a building's type to its index in the level and cost arrays and to its picture. A type
// that is not listed here yields a WorkShopItemData with nothing but defaults.
const Map<FamilyFuncType, Element>& Elements() {
  static const Map<FamilyFuncType, Element> elements = {
      {FamilyFuncType::GetSalary, {enum_family_build_salary, "juntuan_Active_7"}},
      {FamilyFuncType::Shop, {enum_family_build_shop, "juntuan_Active_6"}},
      {FamilyFuncType::GodBless, {enum_family_build_bless, "juntuan_Active_1"}},
      {FamilyFuncType::GodRobber, {enum_family_build_robber, "juntuan_Active_2"}},
      {FamilyFuncType::FeteSys, {enum_family_build_pray, "juntuan_Active_3"}},
      {FamilyFuncType::Slots, {enum_family_build_slot, "juntuan_Active_4"}},
      {FamilyFuncType::WenDou, {enum_family_build_swear, "juntuan_Active_5"}},
      {FamilyFuncType::RedPacketCoin, {enum_family_build_goldpacket, "juntuan_picture_8"}},
      {FamilyFuncType::RedPacketDiamond, {enum_family_build_dndpacket, "juntuan_picture_9"}},
      {FamilyFuncType::redPacketArtifact, {enum_family_build_artifactpacket, "juntuan_picture_10"}}};
  return elements;
}

}  // namespace

void FamilyBulidWelfareMap::SetMapCsv(List<Text> rows) {
  using Row = FamilyBulidWelfareItem;
  m_rows = ReadRows<Row>(rows, &Row::id, &Row::level, &Row::des1, &Row::des2, &Row::des3, &Row::des4);
}

// Blank texts are dropped and the rest close up: if only des1 and des3 are filled, the result has
// two lines, at 0 and 1. A missing table or row gives an empty list, never null.
List<Text> FamilyBulidWelfareMap::LinesOf(FamilyFuncType building, int level) {
  auto lines = List<Text>::New();
  auto table = VNLocalDataManager::GetLocalDataMap<FamilyBulidWelfareMap>();
  auto row = table ? table->m_rows.Find([=](const Ref<FamilyBulidWelfareItem>& one) {
    return one->id == ToInt(building) && one->level == level;
  })
                   : nullptr;
  if (!row) return lines;
  for (const Text& line : {row->des1, row->des2, row->des3, row->des4}) {
    if (Text trimmed = line.Trim(); !trimmed.IsEmpty()) lines.Add(trimmed);
  }
  return lines;
}

void FamilyStock::Read(int familyLevel) {
  auto row = getFamilyTableCell(familyLevel);
  auto active = game_client_->family_active_;
  if (!row || !active) return;
  // A store with no room counts as empty, which avoids dividing by zero. 250 of 1000 gives 0.25;
  // the result is not capped at 1.
  auto share = [](int have, std::uint32_t most) {
    return most ? static_cast<float>(have) / static_cast<float>(most) : 0;
  };
  m_coinHave = share(active->coin_, row->warehouse_coin_max_);
  m_hufuHave = share(active->stone_, row->warehouse_stone_max_);
  m_curCoin = Str(active->coin_, "/", row->warehouse_coin_max_);
  m_curHufu = Str(active->stone_, "/", row->warehouse_stone_max_);
}

// --- The hall.

BuildDef FamilyBulidMgrData::GetBuildDefIndex(FamilyFuncType type) {
  // Only the hall has an index here; any other type gets the end marker, which is no building.
  return type == FamilyFuncType::Chamber ? enum_family_build_main : enum_family_build_max;
}

FamilyBulidMgrData::FamilyBulidMgrData(FamilyFuncType type) : m_type(type) {
  auto row = FamilyLevelUpDataMap::RowOf(type);
  if (!row || !game_client_->family_active_) return;
  // The two list pages need only their type. Stopping here also leaves m_showBtn false, so the
  // page hides the hall's level button on them.
  if (type == FamilyFuncType::WorkShop || type == FamilyFuncType::Welfare) return;
  m_des = row->m_des;
  auto family = game_client_->family_data_;
  if (!family) return;
  // A limit of -1 keeps the building closed at any family level; otherwise it opens on reaching
  // the limit, so a limit of 5 is met at level 5.
  m_open = row->m_limitLevel != -1 && family->lev_ >= row->m_limitLevel;
  m_showBtn = row->m_showBtn && FamilySysRankLimitDataMap::OfPlayer();
  ReadHall(family->lev_, row->m_limitLevel);
}

// Relies on the constructor having checked that family_active_ is there.
void FamilyBulidMgrData::ReadHall(int level, int limitLevel) {
  // The costs come from the row of the present level, while the member limit in the description is
  // taken from the next one, or from the present one if there is no next.
  auto cell = getFamilyTableCell(level), next = getFamilyTableCell(level + 1);
  if (!cell) return;
  m_upLevWelfareList = FamilyBulidWelfareMap::LinesOf(FamilyFuncType::Chamber, level);
  m_isFull = level >= getFamilyBuildMaxLev(enum_family_build_main);
  // "The hall is at its highest level"
  m_des = !m_isFull ? m_des.Replace("{0}", Str((next ? next : cell)->max_members_)) : Lang(679);
  int coinCost = static_cast<int>(cell->build_lev_coin_costs[enum_family_build_main]);
  int stoneCost = static_cast<int>(cell->build_lev_stone_costs[enum_family_build_main]);
  auto active = game_client_->family_active_;
  m_coinCost = RedUnless(active->coin_ >= coinCost, coinCost);
  m_hufuCost = RedUnless(active->stone_ >= stoneCost, stoneCost);
  auto post = FamilySysRankLimitDataMap::OfPlayer();
  // All conditions must hold at once: both currencies, a level still to gain, a post with the
  // right to raise the hall, and the level at which the hall opens.
  m_canLevelUp = active->coin_ >= coinCost && active->stone_ >= stoneCost && !m_isFull && post &&
                 post->m_chamberLevUp && level >= limitLevel;
  // Without a post the plain costs and the stock keep their defaults, though the cost texts are
  // already filled.
  if (!post) return;
  m_costCoin = coinCost;
  m_costStone = stoneCost;
  Read(level);
}

// --- Another building.

WorkShopItemData::WorkShopItemData(FamilyFuncType elementType) : m_giftType(elementType) {
  if (!Elements().Contains(elementType)) return;
  Element element = Elements()[elementType];
  m_defType = element.build;
  auto family = game_client_->family_data_;
  auto active = game_client_->family_active_;
  if (!family || !active) return;
  m_curFamilyLev = family->lev_;
  m_curLev = active->GetBuildLev(m_defType);
  m_activate = m_curLev != 0;
  // Both rows come from the same table: one is looked up by the family's level, the other by the
  // building's own.
  auto familyRow = getFamilyTableCell(m_curFamilyLev), levelRow = getFamilyTableCell(m_curLev);
  if (!familyRow) return;
  // Replaces the guess made from the level: the row of the family's level decides whether the
  // building is open.
  m_activate = familyRow->build_open_infos[m_defType];
  if (levelRow) {  // the next level is paid by the row of this one
    m_costCoin = static_cast<int>(levelRow->build_lev_coin_costs[m_defType]);
    m_costHuf = static_cast<int>(levelRow->build_lev_stone_costs[m_defType]);
  }
  m_icon = element.icon;
  m_upLevWelfareList = FamilyBulidWelfareMap::LinesOf(elementType, m_curLev);
  // Lines that the present level already gives are skipped. If several are new, the last one
  // remains in m_nextGain.
  for (const Text& line : FamilyBulidWelfareMap::LinesOf(elementType, m_curLev + 1)) {
    if (!m_upLevWelfareList.Contains(line)) m_nextGain = line;
  }
  Read(m_curFamilyLev);
  if (auto row = FamilyLevelUpDataMap::RowOf(elementType)) m_des = row->m_des;
  m_isFull = m_curLev >= getFamilyBuildMaxLev(m_defType);
  // Has to come last, since it compares the costs, the levels, m_activate and m_isFull set above.
  CheckLevelUp(active->coin_, active->stone_);
}

// The hall's right holds for all buildings. What is said last weighs most.
void WorkShopItemData::CheckLevelUp(int coin, int stone) {
  // Without the right post nothing further is checked: m_isUpLev and m_redActive are false, and
  // neither cost is marked as lacking, whatever the stock.
  auto post = FamilySysRankLimitDataMap::OfPlayer();
  m_chamberLevUp = post && post->m_chamberLevUp;
  m_isUpLev = m_chamberLevUp && m_activate;
  if (!m_chamberLevUp) return;
  auto refuse = [this](int text) {
    m_isUpLev = false;
    m_power = Lang(text);
  };
  m_hufuRed = stone < m_costHuf;
  m_coinRed = coin < m_costCoin;
  // Each refusal overwrites the one before. With too little coin and a building at the family's
  // level, m_power first gets text 676 and ends with 677.
  if (m_hufuRed) refuse(675);
  if (m_coinRed) refuse(676);
  if (m_curLev >= m_curFamilyLev) refuse(677);
  if (m_isFull) refuse(678);
  // The red point thus appears only where a raise would be accepted by all the checks above.
  m_redActive = m_isUpLev;
}
