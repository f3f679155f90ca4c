// LobbySys: the lobby, to which players come after the login and from nearly everywhere else. It shows the
// scene and the screen with the buttons of the features that are open (InLobby) and what waits behind them,
// presents what is new, and leads the player on: by a button, by a task, or by walking up to somebody.
//
//   LobbySysEntry.cpp     what happens on arrival, in order
//   LobbySysEvents.cpp    what others tell it meanwhile
//   LobbySysButtons.cpp   which buttons show, with which marks, and what a touch does
//   LobbySysDialogs.cpp   talks with the people of the lobby and the family hall; the way between the two
//   LobbySysTasks.cpp     quests, and lessons that point at them
//   LobbySysNews.cpp      newly opened systems and pictures of news
#pragma once

#include "abi/ActivityEnums.h"
#include "abi/RecordNames.h"
#include "game/core/SubSysBase.h"
#include "game/core/VNEnum.h"
#include "game/lobby/screen/WayBack.h"
#include "game/scene/LevelIdx.h"
#include "game/ui/dialogs/BulletinBoardUI.h"

class InLobby;
class LobbySysUI;
class NewSysOpenTalkDialog;
class Picture;
struct DialogContent;
struct FamilySysInfo;
struct FromServerData;
struct GuideStep;
struct LobbyPlayerInfo;
struct LobbyTaskDetailData;

class LobbySys : public SubSysBase, public IBulletinBoardUICallback {
 public:
  using Systems = List<Ref<GameClient::SLimitSystemData>>;

  LobbySys();

  // --- As a system.
  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void LateUpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;
  bool HandleMessageImpl(Ref<GameEvent> evt) override;
  bool IsHasHandlerImpl(Ref<GameEvent> evt) override;

  // --- For other features.
  static void SetHasReceiveResetRealNameFlag(bool receive);
  bool CheckLobbyGuideFinish() const { return m_isLobbyGuideFinish; }
  bool IsFree() const;           // it has told its news, no lesson goes on, and nothing else is open
  int GetTextureCount() const {  // pictures of news that the player hasn't seen
    return std::max(m_loadTextureCount, m_bulletinTextures.Count() - m_textureIndex);
  }
  Ref<LobbySysUI> GetUI() const { return m_lobbySysUi; }                        // none outside of the lobby
  void ToOtherLevel() { ChangeLevel({this, &LobbySys::OnChangeLevelFinish}); }  // between town and hall
  // Walks there, and to the other level first. Then the player is asked what he wants.
  void OnToLobbySpecifiedNpc(Text npcName, LevelIdx idx);

  // --- Of the screen.
  void OnFeature(const InLobby& feature);
  void OnOpenMenuClick();
  void LeftBtnsShowOrHide();
  void OnShowSetting();
  void OnClickPlayer();  // the head of whom the player has touched in the scene
  void OnNextBulletin();
  void CloseBulletinBoard() override;

 private:
  // A person whose talk has buttons of its own.
  struct SpecialDialogFunc {
    const char* npcName;
    void (LobbySys::*EventHandleFunc)(int index, Text npcName);
    void (LobbySys::*BtnListFunc)(const List<Text>& buttons);
  };
  static const SpecialDialogFunc m_specialNpcDic[];

  // --- Arrival.
  void ReadPara(const Ref<ChangeSysPara>& para);
  void BuildScreen();
  void RevealOnEntry();
  void CheckDataSucceedShow();
  void SetPlayerBasicInfo();

  // --- Events.
  void OnVipChange();
  void OnHeadIcon(std::int32_t icon, std::int32_t isTaken);
  void OnFishingContest();
  void HandleGuide(const Value& para);
  void HandleClickedPlayer(const Value& para);
  void HandlePray(const Value& para);
  void HandleSdk(const Value& para);
  void HandleNpcGuide(Text name);

  // --- Buttons and their marks.
  void LookAgain();  // which of them show, and what waits
  void ShowButtons();
  void CheckRedTip();
  void CheckNewTip();
  void CheckBubbles();
  void CountDown();
  void ChangeSystem(Text objName);  // somebody of the lobby, or a button, was touched
  void PlayerCameraFadeExit();
  void ExitCameraFadeEnd();

  // --- Talks and levels.
  void OprClickOpenSys();
  void OpenInFamilyHall(Text name);
  void ForgetTarget();
  void GuideToSpecified();
  void ShowDialogUI(const Systems& openInfoList, Text npcName);
  Ref<DialogContent> InitOpenList(const Systems& openInfoList, const List<Text>& buttons, Text& model);
  void OnBtnGroupsEvents(int index, Text npcName);
  void ShowFamilyDialog(Text npcName);
  void OnFamilyButton(int index, Text npcName);
  void OnFamilyWindow(const Ref<FamilySysInfo>& row, int index);
  bool OnFamilyShop(int index);
  void HideDialogUI();
  void ShowJoypad(bool show);
  void ShowSysTypeDialog(int type);
  void ShowExplain(Text key);
  void ChangeLevel(Callback<int> levelLoaded);
  void OnChangeLevelFinish(int idx);
  void FollowTheHour();
  void OnLevelLoaded();
  void SetExpeditionAddBtn(const List<Text>& buttons);
  void ExpeditionHandleMsg(int index, Text npcName);
  void SetPvPDialogAddBtn(const List<Text>& buttons);
  void PVPHandleMsg(int index, Text npcName);
  void SetFamilyDialogAddBtn(const List<Text>& buttons);
  void FamilyHandleMsg(int index, Text npcName);
  void SetArenaDialogAddBtn(const List<Text>& buttons);
  void ArenaHandleMsg(int index, Text npcName);

  // --- Tasks.
  LevelIdx GetEnterTaskNeedIdx() const;
  void HaveTaskEvent(int id);
  void ShowTask();
  List<Ref<LobbyTaskDetailData>> GetShowTaskList() const;
  void FinishQuest(Ref<GameClient::PlayerQuest> questData);
  void OnLevelUp(Ref<FromServerData> data);
  void CheckGuide();
  void OnSpecialGuide(Ref<GuideStep> step);
  void ResetFinish(int index);

  // --- News.
  void ShowNewOpen();
  void NewOpenFinish();
  void EnterCameraFadeEnd();
  void ShowBulletin();
  void ShowBulletinTexture();
  void RealShowBulletinTexture();

  Ref<LobbySysUI> m_lobbySysUi;
  Ref<NewSysOpenTalkDialog> m_talkDialog;
  WayBack m_wayBack;
  int m_enterTaskId = -1;             // to be gone for on this visit
  bool m_isLobbyGuideFinish = false;  // no lesson runs here
  bool m_menuOpen = true, m_openTask = true, m_areButtonsShown = false;
  bool m_hasReceiveResetRealNameFlag = false;
  double m_nextLook = 0, m_soonestLook = 0, m_nextSecond = 0;  // on the clock of systems
  int m_seenChanges = 0;
  bool m_waitingCheckRedTips = false;

  // A feature opens when the player has reached whom he tapped, or was sent to.
  Text m_clickHitObj, m_movehitObjName, m_specifiedTargetName;
  Systems m_npcOpenInfoList = Systems::New();  // behind the buttons of the talk
  GameClient::ELimitSystemType m_limitType = GameClient::ELimitSystemType_None;  // chosen last
  double m_exitLoadingStartTime = 0;  // of the way to another level; not above 0 when there is none

  // Systems before which the screen fades, and fades back on return.
  List<ESubSys> m_playeCameraFadeSysList = List<ESubSys>::New();
  bool m_playCameraFade = false, m_waitCameraFade = false;

  Systems m_openInfoList = Systems::New();  // opened, and still to be presented
  double m_newSysOpenDelayTime = -1;        // when the next one's turn comes; -1 for none

  Ref<LobbyPlayerInfo> m_curClickPlayer;
  double m_showClickPlayerStartTime = 0;

  bool m_takesReward = false;  // of a quest, since its button was touched here
  int m_moveToSpecialId = 0;   // the quest that a lesson points at
  Ref<GuideStep> m_guideStep;

  List<Ref<Picture>> m_bulletinTextures = List<Ref<Picture>>::New();
  int m_textureIndex = 0;
  int m_loadTextureCount = -1;  // 0: all have come and are to be shown
  Text m_serverNotice = "";     // to be read before the pictures
  Ref<BulletinBoardUI> m_bulletinBoardUI;
};
