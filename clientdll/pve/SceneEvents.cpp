// Random events: every few new stages somebody on the way wants to play a small game.
#include "abi/BattleRecords.h"
#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/MinigameRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Raise.h"
#include "clientdll/Rows.h"
#include "clientdll/pve/Campaign.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pve/SceneEvents.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/pve/SceneEvents.inc"

using namespace GameClient;

namespace {

// With 7 stages won, 7 / 3 gives two events in all. A repeated win adds none, since StagesWon
// counts each stage once.
constexpr int stagesBetween = 3, kinds = 7;
// One is what the client sends and the other what it is told; they only happen to share a number.
constexpr int askOnly = -1, nothingNew = -1;

Table<SceneGameRow> games("scene-games", {"m_type"}, {RecordsIn<PlayerReward>("rewards")});

// The newest of those that came since the last time.
int Meet(Game& game) {
  auto events = game.Of<SceneEvents>();
  int newest = nothingNew;
  // The loop catches up when several events came at once. Each one waits in pending, but only the
  // last is returned. Types go round from 1 to 7: with met at 6 the next is 7, with met at 7 it is
  // 1 again.
  while (events->met < StagesWon(game) / stagesBetween) {
    newest = events->met++ % kinds + 1;
    events->pending.Add(newest);
  }
  return newest;
}

// Type and count of the list, then the games with how many of each wait.
void Tell(Game& game, int newest) {
  NativeHeap memory;
  auto number = [&](int value) { return memory.Place<SIntObj>([=](auto& one) { one.m_data = value; }); };
  auto pending = game.Of<SceneEvents>()->pending;
  std::vector<Address> told;
  for (int type = 1; type <= kinds; ++type) {
    int count = pending.FindAll([=](int one) { return one == type; }).Count();
    if (!count) continue;
    told.push_back(memory.Place<SEventData>([=](auto& event) {
      event.m_type = type;
      event.m_count = count;
    }));
  }
  // The size is read before the two numbers are put in front, so it counts the games alone. The
  // size handed to Raise counts the numbers too.
  told.insert(told.begin(), {number(newest), number(static_cast<int>(told.size()))});
  Raise::handleCommonMessage(game.Client(), EDll2CS_GetAllSceneEvent, static_cast<int>(told.size()), told);
}

Verb sceneEventGame("sceneEventGame", [](Game& game, Words& words) {
  if (words.Int() != askOnly) Refuse();
  Tell(game, Meet(game));
});

}  // namespace

int getSceneGameItem(int type, Slots<Address, 10> objs) {
  // Static, because the client reads the texts after this function has returned.
  static NativeHeap texts;
  Ref<SceneGameRow> row = games.Get(type);
  if (!row) return 0;
  int next = 0;
  // Four numbers and then five texts fill nine of the ten slots, in this fixed order.
  for (int number : {row->m_type, row->m_duration, row->m_moneyType, row->m_moneyCount}) {
    objs[next++] = static_cast<Address>(number);
  }
  for (const Text& text :
       {row->game_name, row->game_icon, row->game_desc, row->game_name_img, row->game_desc_img}) {
    objs[next++] = texts.Keep(text);
  }
  return 1;
}

int getSceneGameReward(int type, int, int, Slots<Address, 6> objs) {
  Ref<SceneGameRow> row = games.Get(type);
  if (!row) return 0;
  // Copies all six places as they stand, so the row has to have at least six.
  for (int i = 0; i < 6; ++i) objs[i] = row->rewards[i];
  return 1;
}
