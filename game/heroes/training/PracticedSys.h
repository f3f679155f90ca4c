// PracticedSys: the training ground. Heroes stand on its platforms and gain experience for every minute, also
// while nobody looks. What is on each platform is known for the whole login, for the red dot of the lobby.
// The screens ask for what they want by messages on the event bus.
#pragma once

#include "abi/HeroRecords.h"
#include "engine/base/Math.h"
#include "game/core/SubSysBase.h"
#include "game/core/TimerHelper.h"

struct GameCard;
class UIPracticedCardBagPanelScript;
class UIPracticedPanelScript;
struct PracticedChangeSysPara;

class PracticedSys : public SubSysBase {
 public:
  // What the screens ask for; all but the first with "_" and a number: a platform, a hero, a platform.
  static constexpr const char *EXIT_SYSTEM = "Exit", *SHOW_PRACTICED_INFO = "ShowPracticedInfo",
                              *SHOW_PRACTICED_SCENE = "ShowPracticedScene",
                              *SHOW_PRACTICED_CARD = "ShowPracticedCard", *Scene_Name = "Scene_EXP";
  static void Ask(const char* message, int number);

  static void RequestDataFromServer();  // once in a login
  static void Unlock(int platform);
  static void ChangeServer() { items = nullptr; }
  static Ref<GameClient::SRolePlatform> GetItemState(int platform) {
    return items ? items.Find(platform) : nullptr;
  }
  static List<int> GetHadAddCard();                // heroes who are on a platform, and the player's own
  static bool CanGain(const Ref<GameCard>& hero);  // not at the highest level that the player's allows
  static bool CheckShowRedTips();

  PracticedSys();
  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  bool HandleMessageImpl(Ref<GameEvent> evt) override;
  bool IsHasHandlerImpl(Ref<GameEvent>) override { return false; }

 private:
  void OnPlatform(Ref<GameClient::SRolePlatform> platform);
  void OnAnswer(bool isYes, const Text& tag);
  void OnMessage(const Text& message);
  void OnSceneLoaded();
  void Leave();
  void ShowTraining();
  void ShowHeroes(int platform);
  void PutHero(int card);
  void CheckTouch();

  static inline Map<int, Ref<GameClient::SRolePlatform>> items;  // none until the server has told

  Ref<UIPracticedPanelScript> m_scenePanel;
  Ref<UIPracticedCardBagPanelScript> m_bagPanel;
  Ref<PracticedChangeSysPara> m_changeSysPara;
  int m_selectedPlatform = 0;  // where the hero goes who is chosen next
  double m_lastSecond = 0;
  Vec3 m_startMousePosition;
  bool m_isForScene = false;    // the press that goes on, which didn't begin on a widget
  bool m_isAlertShown = false;  // the question about another hero is open, or was just now
  Timer m_alertTimer;
  ServerHandlers m_alwaysHeard;  // also while it is not entered
};
