/*
 * Decides which systems are locked for the player and announces those that a level or a stage has
 * just opened. The lock tests use a system's row, the player's record and the server's age. The
 * level and field checks choose rows, Note queues those with an effect for the lobby, and Announce
 * shows a window whose button gives the answer. The queue, the ids already noted and the lobby's
 * shop are shared by these functions and are reset together by RelogInit.
 */
#include "game/guide/NewSysOpenDialog.h"

#include <set>

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "game/core/AccountResets.h"
#include "game/core/Changes.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/items/shops/ShopOpenDialog.h"
#include "game/lobby/scene/NpcData.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/import/Client.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace NewSysOpenDialog {

// A null result has two meanings, open or without a row; callers who must tell them apart need
// GetSysInfo.
Ref<SLimitSystemData> CheckOpen(ELimitSystemType limitType) {
  auto row = GetSysInfo(limitType);
  return IsLocked(row) ? row : nullptr;
}

bool IsLocked(const Ref<SLimitSystemData>& row) {
  auto player = game_client_ ? game_client_->player_ : nullptr;
  // Without a row or a player nothing counts as locked.
  if (!row || !player) return false;
  // This system has a rule of its own, whose text is empty when it is met. The row's level and
  // stage are not asked then, but the server's age below still is.
  if (row->guid_ == ELimitSystemType_PlayerSystem) {
    if (!OpenRule::Ask(ELimitSystemType_PlayerSystem, "").IsEmpty()) return true;
  } else {
    if (player->player_level_ < row->limit_level_) return true;
    // A stage id below 1 means that no stage is required.
    if (row->limit_field_sid_ >= 1 && !isPassTheFieldNode(row->limit_field_sid_)) return true;
  }
  // With a limit of 3 the system is locked on day 2 and open from day 3 on.
  return ClientImport::getServerOpenDays(game_client_->local_client_id_) < row->limit_open_server_days_;
}

Ref<SLimitSystemData> GetSysInfo(ELimitSystemType limitType) {
  return getLimitSystemData(limitType);
}

// The town asks for each of its buttons whenever something is new, so the rows are read only once.
List<Ref<SLimitSystemData>> GetSysOpenInfoByColliderName(Text npcName) {
  static auto* all = new List<Ref<SLimitSystemData>>();
  // An empty answer is not taken as final: the rows are asked for again at the next call until
  // there are some.
  if (!*all || !all->Count()) *all = getAllLimitSystemData();
  return all->FindAll([&](auto& row) { return row->npc_name_ == npcName; });
}

// --- What is new.

namespace {

// None keeps a row from being announced in a window; it can still be queued for the lobby.
enum NewSysOpenShowType { ShowAndToLobby = 0, Show = 1, None = 2 };

List<Ref<SLimitSystemData>>& OpenedRows() {
  static auto* rows = new List<Ref<SLimitSystemData>>(List<Ref<SLimitSystemData>>::New());
  return *rows;
}
EShopType lobbyShop = EShopType_Common;

Ref<GameObject>& ShownNews() {
  static auto* window = new Ref<GameObject>();
  return *window;
}

bool IsOpen(const Ref<SLimitSystemData>& row) {
  auto type = static_cast<ELimitSystemType>(row->guid_);
  return PubMethod::CheckSysOpen(type, true);
}

// Ids that have been queued since the last reset. It outlives the queue, so a row that the lobby
// has fetched isn't queued again.
std::set<int>& Noted() {
  static auto* systems = new std::set<int>;
  return *systems;
}

// The lobby presents it, once; the answer tells whether it is announced here, too. A lesson asks again for
// what opened with its level.
bool Note(const Ref<SLimitSystemData>& row) {
  // The second part of insert's result is true only for a new id. Rows with effect type 0 stop
  // before it and are never recorded.
  if (row->open_effect_type_ != 0 && Noted().insert(row->guid_).second) {
    OpenedRows().Add(row);
    Changes::Tell();
  }
  return row->show_type_ != None;
}

// With whom in the town, else where its row says; "" for what the lobby itself presents.
Text PlaceOf(const SLimitSystemData& row) {
  Text host = NpcData::GetInfo(row.npc_name_);
  if (!host.IsEmpty()) return Lang(10602, {host});                           // "The way in is in the town"
  return row.btn_name_.IsEmpty() ? Text("") : Lang(10603, {row.btn_name_});  // "Where it is"
}

bool Announce(const Ref<SLimitSystemData>& row, Callback<bool> answer) {
  // Tested before anything is hidden, so a row with nothing to say leaves the screen as it is.
  if (!row || row->system_name_.IsEmpty() || row->show_type_ == None) return false;
  RewardBoxDialogUIMgr::GetInstance()->HideUI();
  Destroy(ShownNews());
  // Kept in the shared reference as well, so that IsAnnouncing can see it and the next
  // announcement can remove it.
  auto window = ShownNews() = PubMethod::OnScreen("PublicDialog/NewSysOpenDialog");
  if (!window) return false;
  bool toLobby = row->show_type_ == ShowAndToLobby;
  auto write = [&](const char* label, Text text) { Widgets::SetText(window, label, text); };
  write("Label_SysName", row->system_name_);
  write("Label_Place", PlaceOf(*row));
  write("Label_BtnCenter", Lang(toLobby ? 2458 : 2459));
  // The choice is fixed when the window is made: the button answers true for ShowAndToLobby and
  // false for Show.
  auto pressed = [=, window = window.Get()](Ref<GameObject>) {
    window->Destroy();
    answer(toLobby);
  };
  VNCommonFunc::AddBtnMsg(window, "Btn_Center", {window.Get(), pressed});
  return true;
}

}  // namespace

bool IsAnnouncing() {
  return ShownNews() && ShownNews()->IsActive();
}

bool HasNews() {
  return OpenedRows().Count() > 0;
}

List<Ref<SLimitSystemData>> GetRemoveOpenInfo() {
  auto rows = OpenedRows();
  // The queue gets a new list instead of being cleared, so the list handed to the caller keeps its
  // rows.
  if (rows.Count() > 0) OpenedRows() = List<Ref<SLimitSystemData>>::New();
  return rows;
}

void RelogInit() {
  OpenedRows() = List<Ref<SLimitSystemData>>::New();
  Noted().clear();
  ResetLobbyBtnShopType();
}

// Its constructor registers RelogInit when the program's static objects are set up, so nobody has
// to call it by hand.
static const AtReLogin reset(&RelogInit);

EShopType GetLobbyButtonShowType() {
  // The shop is checked at each request, so the button falls back to the common shop without any
  // event when a visit ends.
  if (!PubMethod::CheckSpecialShopOpen(lobbyShop)) ResetLobbyBtnShopType();  // he has left again
  return lobbyShop;
}
void ResetLobbyBtnShopType() {
  lobbyShop = EShopType_Common;
}

// The first that is announced ends the search.
bool CheckLevelNeedShow(int oldLevel, int nowLevel, Callback<bool> answer) {
  int days = ClientImport::getServerOpenDays(Me());
  for (auto row : getAllLimitSystemData()) {
    // The old level is left out: from 9 to 12, limits of 10, 11 and 12 are new, but 9 is not. The
    // other conditions must hold already.
    bool isNew = oldLevel < row->limit_level_ && row->limit_level_ <= nowLevel &&
                 days >= row->limit_open_server_days_ &&
                 (row->limit_field_sid_ == 0 || isPassTheFieldNode(row->limit_field_sid_)) && IsOpen(row);
    // A row that Note doesn't want announced lets the search go on to the next.
    if (isNew && Note(row)) return Announce(row, answer);
  }
  return false;
}

// The last one decides.
bool CheckFieldNeedShow(int fieldSId, Callback<bool> answer) {
  auto player = game_client_->player_;
  Ref<SLimitSystemData> chosen;
  // Without a stage or a player the list is empty, chosen stays null and Announce answers false.
  for (auto row : fieldSId > 0 && player ? getAllLimitSystemData() : List<Ref<SLimitSystemData>>::New()) {
    if (row->limit_field_sid_ != fieldSId || player->player_level_ < row->limit_level_ || !IsOpen(row))
      continue;
    // Each match is noted, but a later one replaces the choice, even with nothing: if the last
    // match has the show type None, no window appears.
    chosen = Note(row) ? row : nullptr;
  }
  return Announce(chosen, answer);
}

bool CheckFieldNeedShow(int sceneId, int nodeId, Callback<bool> answer) {
  return CheckFieldNeedShow(getFieldSidBySceneNode(sceneId, nodeId), answer);
}

bool CheckLobbyShopDialog(Callback<bool> answer) {
  std::uint8_t shop = 0;
  if (!getTimeLimitShopAppear(shop)) return false;
  if (!PubMethod::CheckSpecialShopOpen(static_cast<EShopType>(shop))) return false;  // he has left again
  // Set before the row is looked up, so the lobby's button leads to the shop even when no dialog
  // is shown for it.
  lobbyShop = static_cast<EShopType>(shop);
  // Just these two shops have a system row here; for another one the function ends with false.
  auto row = lobbyShop == EShopType_Mystic  ? GetSysInfo(ELimitSystemType_ShopMystic)
             : lobbyShop == EShopType_Money ? GetSysInfo(ELimitSystemType_ShopMoney)
                                            : nullptr;
  if (!row || !PubMethod::CheckSysOpen(static_cast<ELimitSystemType>(row->guid_))) return false;
  return ShopOpenDialog::GetInstance()->ShowDialog(row, answer);
}

}  // namespace NewSysOpenDialog
