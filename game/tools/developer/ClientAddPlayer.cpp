/*
 * Fills the shared scene with made-up players by handing packs of random data to the client's own
 * handler for players who come and go. Each run first sends away those of the run before, then
 * brings in new ones and remembers their ids for the next.
 */
#include "game/tools/developer/ClientAddPlayer.h"

#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

#include "abi/AppearanceRecords.h"
#include "abi/SocialRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/native/callbacks/Receivers.h"
#include "game/native/config/AppearanceData.h"
#include "game/tools/HeadIconDataMap.h"
#include "game/tools/developer/GameDebugger.h"

using namespace GameClient;

namespace {

// The row's number, or 0 when there are none.
template <class Row>
int AnyOf(int count, Row row) {
  auto chosen = count > 0 ? row(RandomInt(0, count)) : nullptr;
  return chosen ? chosen->guid_ : 0;
}

int AnyHead() {
  auto table = VNLocalDataManager::GetLocalDataMap<HeadIconDataMap>();
  auto heads = table ? table->GetUsableDatas() : List<Ref<HeadIconData>>::New();
  // The count is checked first because the drawn head is used at once to read its id.
  return heads.Count() ? AnyOf(heads)->id : 0;
}

}  // namespace

void ClientAddPlayer::Excute() {
  // The list must outlive the call, as it is the only record of who has to be removed. It is
  // allocated and never freed, so it isn't destroyed at program exit.
  static auto& shown = *new List<std::int64_t>(List<std::int64_t>::New());
  constexpr int gone = 0, here = 1, most = 14;
  for (int i = 0; i < shown.Count(); ++i) {
    GameClientAdapter::handleLocatePlayerGotoInfoCmd(shown[i], gone, 0, 0, GetPlayerInfo(shown[i], i));
  }
  shown.Clear();
  // The limit is written back to the setting itself: 20 becomes 14 and stays so. Zero or less
  // brings in nobody.
  GameDebugger::ComputerCount = std::min(GameDebugger::ComputerCount, most);
  for (int i = 0; i < GameDebugger::ComputerCount; ++i) {
    std::int64_t id = RandomInt(0, INT32_MAX);
    float x = static_cast<float>(RandomInt(-50, 50)), y = static_cast<float>(RandomInt(0, 5));
    shown.Add(id);
    GameClientAdapter::handleLocatePlayerGotoInfoCmd(id, here, x, y, GetPlayerInfo(id, i));
  }
}

Ref<Locate_PlayerInfo_Pack> ClientAddPlayer::GetPlayerInfo(std::int64_t playerId, int index) {
  auto info = New<Locate_PlayerInfo_Pack>();
  info->lev_ = RandomInt(0, 99);
  info->id_ = playerId;
  info->wingId_ = AnyOf(getCountOfWingsData(), &getOneOfWingsData);
  info->fashioId_ = AnyOf(getCountOfFashionData(), &getOneOfFashionData);
  info->prof_ = static_cast<std::uint8_t>(RandomInt(1, 4));
  info->vip_ = static_cast<std::uint8_t>(RandomInt(0, 15));
  // The index makes the names of one run distinct: computer0, computer1 and so on.
  info->name_ = Str("computer", index);
  info->show_appearace_ = 1;
  info->headIcon_id_ = AnyHead();
  return info;
}
