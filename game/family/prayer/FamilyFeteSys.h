// FamilyFeteSys: the family's prayer: a scene of its own, in which a sage prays for the player. What the
// server grants shows when he has ended, and a log tells what all members received.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/Task.h"
#include "game/core/SubSysBase.h"

class FamilyFeteSysUI;
class VNAnimatorController;
enum class FamilyFeteErrorType : std::uint8_t;
enum class LevelIdx : std::int32_t;

class FamilyFeteSys : public SubSysBase {
 public:
  FamilyFeteSys();
  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  // --- What the screen asks for.
  void OnStartFete(FamilyFeteErrorType refusal);
  void OnBack();

 private:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  void OnLevelLoaded(Text sceneName);
  void RefreshData(Ref<GameClient::FamilyPray_Active> pray);
  void ShowEmptyTips(bool show);
  void InsertLog(const Text& name, int count, const Rewards& rewards);
  void GoToDonate();
  void ExitToLobby(LevelIdx level, bool toDonate = false);
  Task Pray();
  Task ShowAward(Rewards rewards);
  void Run(const TaskMaker& task);  // in place of the one before

  void OnEntered(std::int32_t ret, Ref<GameClient::FamilyPray_Active> pray);
  void OnLog(std::int64_t prayer, Text name, std::int32_t count, Rewards rewards);
  void OnStarted(std::int32_t ret);
  void OnAward(std::int32_t ret, Rewards rewards);

  Ref<FamilyFeteSysUI> m_ui;
  Ref<VNAnimatorController> m_player;
  float m_fetingLength = 0, m_fetsuccessLength = 0;  // of the sage's two movements
  List<Text> m_logs = List<Text>::New();             // the oldest first
  Text m_playerName = "";                            // the player's own prayer, told when it is over
  int m_prayCount = 0;
  int m_task = 0;
  double m_time = 0;             // of the last prayer
  bool m_needSet = false;        // the button is to be shown anew
  bool m_requestLog = true;      // the player's own prayer may be told at once
  bool m_played = false;         // it goes on
  bool m_isClickFeteBtn = true;  // nothing is awaited
  bool m_isEntered = false;
};
