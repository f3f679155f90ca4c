#include "game/guide/NewSysOpenDialog.h"

#include "abi/PlayerRecords.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/import/Client.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace NewSysOpenDialog {

Ref<SLimitSystemData> CheckOpen(ELimitSystemType limitType) {
  auto row = GetSysInfo(limitType);
  return IsLocked(row) ? row : nullptr;
}

bool IsLocked(const Ref<SLimitSystemData>& row) {
  auto player = game_client_ ? game_client_->player_ : nullptr;
  if (!row || !player) return false;
  if (row->guid_ == ELimitSystemType_PlayerSystem) {
    if (!OpenRule::Ask(ELimitSystemType_PlayerSystem, "").IsEmpty()) return true;
  } else {
    if (player->player_level_ < row->limit_level_) return true;
    if (row->limit_field_sid_ >= 1 && !isPassTheFieldNode(row->limit_field_sid_)) return true;
  }
  return ClientImport::getServerOpenDays(game_client_->local_client_id_) < row->limit_open_server_days_;
}

Ref<SLimitSystemData> GetSysInfo(ELimitSystemType limitType) {
  return getLimitSystemData(limitType);
}

List<Ref<SLimitSystemData>> GetSysOpenInfoByColliderName(Text npcName) {
  return getAllLimitSystemData().FindAll([&](auto& row) { return row->npc_name_ == npcName; });
}

static List<Ref<SLimitSystemData>>& OpenedRows() {
  static auto* rows = new List<Ref<SLimitSystemData>>(List<Ref<SLimitSystemData>>::New());
  return *rows;
}
static EShopType lobbyShop = EShopType_Common;

List<Ref<SLimitSystemData>> GetRemoveOpenInfo() {
  return std::exchange(OpenedRows(), List<Ref<SLimitSystemData>>::New());
}

EShopType GetLobbyButtonShowType() {
  return lobbyShop;
}
void ResetLobbyBtnShopType() {
  lobbyShop = EShopType_Common;
}

bool CheckLevelNeedShow(int, int, Callback<bool>) {
  return NotBuilt("NewSysOpenDialog::CheckLevelNeedShow");
}

}  // namespace NewSysOpenDialog
