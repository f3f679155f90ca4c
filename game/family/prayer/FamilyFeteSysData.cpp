/*
 * Works out what the prayer screen shows and whether the player may pray, and supplies the sage's
 * words and the log's template. FamilyFeteSysData is a snapshot, computed once from the prayer
 * record, the family's building level and the player's own records, so every change needs a new
 * one. The texts come from a local table, in which several rows may share a type and one of them
 * is drawn.
 */
#include "game/family/prayer/FamilyFeteSysData.h"

#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/OneOf.h"
#include "game/config/VNLocalDataManager.h"
#include "game/native/Client.h"
#include "game/native/config/FamilyData.h"
#include "game/ui/Say.h"

using namespace GameClient;

CLIENT_TABLE(FamilyFeteConfigMap);

void FamilyFeteConfigMap::SetMapCsv(List<Text> rows) {
  using Row = FamilyFeteConfigData;
  m_rows = ReadRows<Row>(rows, &Row::id, &Row::m_type, &Row::m_content);
  for (const auto& row : m_rows) row->m_content = row->m_content.Trim();  // without the line's end
}

Text FamilyFeteConfigMap::GetStrContent(FeteSysCntType type) {
  // Without the table, or without a row of the type, the text is empty; the count is tested first
  // so that AnyOf gets at least one row to draw from.
  auto table = VNLocalDataManager::GetLocalDataMap<FamilyFeteConfigMap>();
  if (!table) return "";
  auto rows =
      table->m_rows.FindAll([=](const Ref<FamilyFeteConfigData>& row) { return row->m_type == type; });
  return rows.Count() ? AnyOf(rows)->m_content : Text("");
}

FamilyFeteSysData::FamilyFeteSysData(const FamilyPray_Active& pray) {
  auto family = game_client_->family_active_;
  auto row = family ? getFamilyPrayCell(family->GetBuildLev(enum_family_build_pray)) : nullptr;
  // With no family or no row for its building level, the fields keep their defaults and m_canFete
  // stays false.
  if (!row) return;
  auto active = game_client_->family_player_active_;
  // Counts as 0 unless the player's record exists and is marked as set.
  int left = active && game_client_->family_player_activeset_ ? active->pray_num : 0;
  // Shows what remains, not what was used: with 3 of 10 prayed it reads 7 of 10.
  m_title = Lang(649, {row->max_pray_ - pray.pray_num_, row->max_pray_});  // "The family's prayers left..."
  m_unitTitle = Str(Lang(648), left, "/", row->person_pray_times);  // "Your prayers left: (the player's..."
  m_contr = row->pray_cost_;
  m_curContr = game_client_->player_ ? game_client_->player_->family_pray_coin_ : 0;
  m_emptyTips = FamilyFeteConfigMap::GetStrContent(FeteSysCntType::Talk);
  if (pray.pray_num_ >= row->max_pray_ || left <= 0) m_type = FamilyFeteErrorType::NoFeteCount;
  // Comes second and so overrides NoFeteCount: whoever lacks both is told about the coins. Having
  // exactly the price is enough.
  if (m_curContr < m_contr) m_type = FamilyFeteErrorType::NoContr;
  m_canFete = m_type == FamilyFeteErrorType::None;
}
