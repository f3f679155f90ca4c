// MiniGamesSysUIBase: the base of the small games that turn up in the campaign. Each game is one .cpp, which
// registers its view:
//
//   static const MiniGameView view(MiniGamesType::Roshambo, "MiniGamesSys/RoshamboGame",
//   &Make<RoshamboSysUI>);
//
// A view tells the launcher (MiniGamesSys) what the player does, and is handed what the game answers. At its
// end it opens the rewards, which all games share; whoever closes these ends the game.
#pragma once

#include <initializer_list>

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/base/Value.h"
#include "engine/scene/GameObject.h"

ENUM(MiniGamesType, std::int32_t, None = 0, Roshambo = 1, GuessCup = 2, ShipLendArrow = 3, Cat = 4,
     EquipMaster = 5, FAQ = 6, CookingWine = 7)

// What a view reports. The last three come with the score of a game that is over; 0 gives it up.
ENUM(MiniGameEventType, std::int32_t, NormalBtnBack = 0, TimeLimitBtnBack = 1, BtnScissors = 2, BtnStone = 3,
     BtnFabric = 4, BtnMustWin = 5, BtnChoose = 6, BtnCup1 = 7, BtnCup2 = 8, BtnCup3 = 9, BtnCupOk = 10,
     BtnCupAll = 11, BtnStart = 12, BtnDrum = 13, CatBuy = 14, CatWant = 15, EquipItem = 16, AnswerBtn = 17,
     CookingWineItem = 18)

class MiniGameRewardUI;

constexpr int allRewards = 5;  // in place of the number of one

class MiniGamesSysUIBase : public Shared {
 public:
  using EventCall = Callback<MiniGameEventType, Value>;
  using GameData = Ref<GameClient::SceneGameItem>;

  MiniGamesSysUIBase(const Text& path, EventCall callBack);

  virtual void Enter(int gameType, GameData gameData) = 0;
  virtual void OnUpdate() {}
  virtual void HandleFromServer(Values serverData);
  virtual void ReconnectOK() {}
  virtual void OnDestroy();

 protected:
  virtual void OnResult(int /*gameType*/, int /*answer*/, int /*result*/) {}  // what most games are answered
  void Tell(MiniGameEventType type) { m_callBack(type, Value()); }
  void Tell(MiniGameEventType type, int score) { m_callBack(type, score); }
  void BindEvents(std::initializer_list<std::pair<const char*, MiniGameEventType>> buttons);
  void ShowPrice(const GameData& gameData, const char* icon, const char* label);
  void ShowRewards(int gameType, int result, int index = allRewards);

  Ref<GameObject> m_root;

 private:
  EventCall m_callBack;
  Ref<MiniGameRewardUI> m_rewardUI;
};

// A game against time: it runs until its score is told, and the player is asked before it is given up.
class TimedMiniGame : public MiniGamesSysUIBase {
 public:
  TimedMiniGame(const Text& path, EventCall callBack, MiniGameEventType scoreEvent, int stopQuestion);
  void OnUpdate() override;
  void ReconnectOK() override;
  void OnDestroy() override;

 protected:
  void OnResult(int gameType, int answer, int result) override;
  virtual bool IsOver() = 0;  // asked each frame; plays on meanwhile
  virtual int Score() const = 0;

 private:
  MiniGameEventType m_scoreEvent;
  Text m_stopQuestion;
  bool m_isQuitGame = false;  // the score was told, and isn't answered yet
  bool m_isGivenUp = false;
};

class MiniGameView {
 public:
  using Maker = Ref<MiniGamesSysUIBase> (*)(const Text& path, MiniGamesSysUIBase::EventCall callBack);
  MiniGameView(MiniGamesType type, const char* path, Maker make);
  static Ref<MiniGamesSysUIBase> Make(int gameType, MiniGamesSysUIBase::EventCall callBack);  // or none
};

template <class View>
Ref<MiniGamesSysUIBase> MakeMiniGame(const Text& path, MiniGamesSysUIBase::EventCall callBack) {
  return New<View>(path, callBack);
}
