// BattleStory: what a battle's script tells: operas, dialogues, speeches, lessons. Some steps are answered
// when the player has seen them, and only then the battle goes on. It hears of them by itself, from when the
// battle's screens are there until it is destroyed.
#pragma once

#include "abi/Types.h"
#include "game/core/ServerListener.h"
#include "game/guide/IDialogCallBack.h"

class BattleSceneMgr;
class BattleUIMgr;
class BossEntrance;
class DialogMgr;
class DialogUIMgr;
class FieldOperaMgr;
class Downfall;
class Thunderstorm;
class VNCameraMgr;
struct DialogContent;
struct FieldSysPara;

class BattleStory : public ServerListener {
 public:
  // owner: hears when a dialogue is over, and answers by OnDialogFinish; goOn: after an opera the battle
  // does.
  BattleStory(Ref<FieldSysPara> battle, Ref<BattleUIMgr> hud, Ref<VNCameraMgr> camera,
              Ref<IDialogCallBack> owner, Callback<> goOn);
  void SetScene(Ref<BattleSceneMgr> scene);
  void WaitFor(Ref<Downfall> fall) { m_downfall = fall; }
  void Update(double time);
  void Destroy() override;

  Ref<BossEntrance> Entrance() const { return m_entrance; }

  void PlayOpAndText(Text opera, Text words);
  void SkipOpera();
  double SecondsOfOpera() const { return m_operaFinishTime > 0 ? m_operaFinishTime - m_time : 0; }
  enum class OpEndMode {
    Quiet,
    Restore,
    GoOn
  };  // leaves the HUD off; brings it back; and answers the story's step
  void OpEnd(OpEndMode mode);

  bool HasJustTold() const { return m_time == m_toldAt; }
  bool HasGuide() const { return m_haveGuide; }  // a lesson waits for a tap
  void FinishGuide();
  void OnDialogFinish();

 private:
  void HandleDialog(Ref<GameClient::SDialogData> dialog, int positiveID, int passiveID, std::uint8_t type);
  void ShowScriptStep(const Ref<GameClient::SDialogData>& dialog, int positiveID, int passiveID);
  void ShowSpeeches(Text speakId, int positiveID, int passiveID, bool answers);
  void ResetScene();
  void PlayOp(Text contextStr);
  void PlayText(Text contextStr);
  void RaiseSpeakers(const List<Ref<DialogContent>>& lines) const;
  List<Text> LeftAtHome() const;
  void GoOnAfterOpera();
  void FiniseDialog();

  const Ref<FieldSysPara> m_battle;
  const Ref<BattleUIMgr> m_battleUIMgr;
  const Ref<VNCameraMgr> m_cameraMgr;
  const Callback<> m_goOn;
  const Ref<DialogMgr> m_dialogMgr;
  const Ref<DialogUIMgr> m_dialogPanel;
  const Ref<BossEntrance> m_entrance;
  const Ref<Thunderstorm> m_thunderstorm;
  Ref<BattleSceneMgr> m_battleSecenMgr;

  Ref<Downfall> m_downfall;  // after which it goes on

  double m_time = 0, m_toldAt = -1;
  int m_dialogID = 0;  // the step that is to be answered
  bool m_haveGuide = false;
  Ref<FieldOperaMgr> m_oprea;
  double m_operaFinishTime = -1;  // -1: none plays
  Text m_haveTwoOpera = "", m_textTwoDialog = "", m_resetSceneName = "";
};
