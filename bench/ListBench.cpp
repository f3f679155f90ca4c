// Lists as long as they ever get, in motion: a frame in which they scroll.
#include <benchmark/benchmark.h>

#include "abi/SocialRecords.h"
#include "bench/Client.h"
#include "engine/play/Player.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "game/core/VornCore.h"
#include "game/native/callbacks/Receivers.h"
#include "game/native/config/ItemData.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

// Up and down by turns, so that rows come into view all the time.
void ScrollFrames(benchmark::State& state, const char* list) {
  auto view = World::FindActive(list)->First<ScrollView>();
  int frame = 0;
  for (auto _ : state) {
    view->MoveRelative({0, ++frame % 60 < 30 ? 24.f : -24.f});
    ShowFrame();
  }
  if (const char* folder = std::getenv("PICTURES")) Player(folder).Picture(list);
}

// Everything there is, as many of it as one may have.
void FullestBag(benchmark::State& state) {
  GoToLobby();
  VornCore::HandleGMCmd("level 60");
  int kinds = 0;
  for (int sid = 1; sid < 65536; ++sid) {
    if (!getItemData(sid)) continue;
    VornCore::HandleGMCmd(Str("own ", sid, " 999"));
    ++kinds;
  }
  World::Frame();
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::BAG));
  Player("").Until("Panel_ItemList");
  ScrollFrames(state, "Panel_ItemList");
  state.counters["kinds"] = kinds;
  PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::LOBBY));
  Player("").Until("Button_Battle");
}
BENCHMARK(FullestBag)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

void Say(int number) {
  auto line = New<SChatInfo>();
  line->chat_type_ = EChatType_World;
  line->sub_type_ = EChatSubType_Chat;
  line->src_id_ = 700001 + number % 300;
  line->src_name_ = Str("Player", number % 300);
  line->content_ = Str("第", number, "の知らせ。今日の戦は激しかった。援軍を求む！");
  GameClientAdapter::HandleChatMessageCmd(line);
}

// Twice as many lines as are kept, and another one each second.
void LongChat(benchmark::State& state) {
  GoToLobby();
  for (int i = 0; i < 500; ++i) Say(i);
  ChatDialogMgr::GetInstance()->SwitchModel(EChatDialogModel::Plus);
  ChatDialogMgr::GetInstance()->OnChannel(EChatType_World);
  World::Frame();
  int frame = 0;
  for (auto _ : state) {
    if (++frame % 30 == 0) Say(frame);
    ShowFrame();
  }
  if (const char* folder = std::getenv("PICTURES")) Player(folder).Picture("chat");
  ChatDialogMgr::GetInstance()->SwitchModel(EChatDialogModel::Mini);
}
BENCHMARK(LongChat)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond);

}  // namespace
