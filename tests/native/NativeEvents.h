// What the native library tells the running client, and the events that come of it:
//
//   Raise::handleCoinChange(Me(), 500);
//   EXPECT_EQ(TakeHeard(), Heard{"HandleCoinChangeCmd 500"});
//
// An event is its name and its arguments: numbers, texts, and records and lists as JSON.
#pragma once

#include <gtest/gtest.h>

#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "clientdll/raise/Login.h"
#include "engine/base/NativeHeap.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"
#include "tests/GameCore.h"

using Heard = std::vector<std::string>;

class NativeEvents : public testing::Test {
 protected:
  void SetUp() override {
    StartGameCore();
    core->GetEventMgr()->RegisterHandler(EventMainType::FromServer, m_listener);
    GameClient::initGameClientEnv(nullptr);
    core->initGameClient();
    ListenToLog([this](LogLevel level, const std::string& line) {
      if (level == LogLevel::Error) errors.push_back(line);
    });
  }

  Heard TakeHeard() { return std::exchange(m_listener->heard, {}); }
  // An error that was logged since the last question.
  bool TakeError() { return !std::exchange(errors, {}).empty(); }

  struct Step {
    const char* what;
    std::function<void()> raise;
    Heard heard;
  };
  // Each step brings just its events; those of Fail end in an error.
  void Play(const std::vector<Step>& steps, bool fails = false) {
    for (auto& step : steps) {
      step.raise();
      EXPECT_EQ(TakeHeard(), step.heard) << step.what;
      EXPECT_EQ(TakeError(), fails) << step.what;
    }
  }
  void Fail(const std::vector<Step>& steps) { Play(steps, true); }

  // An argument of the last event.
  template <class T>
  T Told(int at) const {
    return m_listener->last->template Get<T>(at);
  }

  // The player's record, as after a login; the native one is changed through player().
  void LogIn() {
    m_player->playerID_ = 77;
    Raise::handlePlayerInit(GameClient::Me(), KeepNative(m_player, native), "");
  }

  static Ref<GameClient::PlayerReward> Reward(int type, int id, float count) {
    return GameClient::PlayerReward::Of(type, id, count);
  }

  Ref<VornCore> core = VornCore::GetInstance();
  NativeHeap native;
  Heard errors;

 private:
  template <class... T>
  static ::Text Json(const Value& value) {
    ::Text json = value.ToText();
    auto as = [&]<class One>() {
      if (!value.Is<One>()) return;
      One list = value.As<One>();
      json = WriteJson(FieldTypeOf<One>(), &list);
    };
    (as.template operator()<T>(), ...);
    return json;
  }
  static ::Text Show(const Value& value) {
    using namespace GameClient;
    if (value.IsNone()) return "none";
    if (value.Is<Ref<Record>>()) return ToJson(value.As<Ref<Record>>());
    return Json<List<int>, List<std::uint8_t>, List<Ref<PlayerReward>>, List<Ref<SActivityReward>>>(value);
  }

  struct Listener : IEventHandler, Shared {
    bool HandleMessage(Ref<GameEvent> event) override {
      auto data = event->Para.As<Ref<FromServerData>>();
      std::string text = data->m_cmd.String();
      for (int i = 0; data->m_paraList && i < data->m_paraList.Count(); ++i)
        text += Str(" ", Show(data->m_paraList[i])).View();
      heard.push_back(text);
      last = data;
      if (onEvent) onEvent(data);
      return true;
    }
    bool IsHasHandler(Ref<GameEvent>) override { return true; }

    Heard heard;
    Ref<FromServerData> last;
    std::function<void(const Ref<FromServerData>&)> onEvent;
  };

 protected:
  Ref<GameClient::SUserPlayer> m_player = New<GameClient::SUserPlayer>();
  Ref<Listener> m_listener = New<Listener>();
};
