// LobbySys: the lobby, to which players come after the login and from nearly everywhere else. On each visit
// it asks the server how all activities stand, shows the scene and the screen with the buttons that are open
// and what waits behind them, presents what is new, and leads the player on: by a button, by a task, or by
// walking up to somebody.
//
//   LobbySysEntry.cpp        what happens on arrival, in order
//   LobbySysEvents.cpp       what others tell it meanwhile
//   LobbySysButtons.cpp      what each button does
//   LobbySysDialogs.cpp      talks with the people of the lobby and the family hall; the way between the two
//   LobbySysIndicators.cpp   which buttons show, and with which marks
//   LobbySysTasks.cpp        quests, and lessons that point at them
//   LobbySysNews.cpp         newly opened systems and pictures of news
#pragma once

#include "abi/ActivityEnums.h"
#include "game/core/SubSysBase.h"
#include "game/core/VNEnum.h"
#include "game/lobby/screen/LobbySysCallBack.h"
#include "game/scene/LevelIdx.h"
#include "game/ui/dialogs/BulletinBoardUI.h"

class LobbySysUI;
class NewSysOpenTalkDialog;
class Picture;
enum class LobbyBtnType : std::int32_t;
struct DialogContent;
struct FamilySysInfo;
struct FromServerData;
struct GuideStep;
struct LobbyPlayerInfo;
struct LobbyTaskDetailData;
namespace GameClient {
struct PlayerQuest;
struct SLimitSystemData;
}  // namespace GameClient

class LobbySys : public SubSysBase, public LobbySysCallBack, public IBulletinBoardUICallback {
 public:
  using Systems = List<Ref<GameClient::SLimitSystemData>>;

  LobbySys();
  ~LobbySys() override;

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
  static inline int showCdKey = 0;  // gift codes can be entered while it isn't 0
  bool CheckLobbyGuideFinish() const { return m_isLobbyGuideFinish; }
  int GetTextureCount() const {  // pictures of news that the player hasn't seen
    return std::max(m_loadTextureCount, m_bulletinTextures.Count() - m_textureIndex);
  }
  Ref<LobbySysUI> GetUI() const { return m_lobbySysUi; }  // none outside of the lobby
  void RefreshFriendRedPoint();

  // --- Clicks on the screen.
  void OnOpenMenuClick() override;
  void ChangeSystem(Text objName) override;
  void OnActivityClick(Clicked) override;
  void OnHeadClick() override;
  void OnRewardClick(Clicked) override;
  void OnUpgradeClick(Clicked) override;
  void OnBeautyClick(Clicked) override;
  void OnMailClick(Clicked) override;
  void OnChargeClick(Clicked) override;
  void OnBtnLotteryClick(Clicked) override;
  void OnBtnFamilyClick(Clicked) override;
  void OnBtnBattleClick(Clicked) override;
  void OnTaskBoxClick(int Id) override;
  void ChangeTaskPanelState() override;
  void OnNearByClick(Clicked) override;
  void OnClickPlayer(Clicked) override;
  void OnClickCarnival(Clicked) override;
  void OnClickFestiCarnival(Clicked) override;
  void OnClickRegressPack(Clicked) override;
  void OnClickSortition(Clicked) override;
  void OnBackToLobby(Clicked) override;
  void OnHeroField(Clicked) override;
  void OnPveEnterBtn(Clicked) override;
  void OnPvpEnterBtn(Clicked) override;
  void OnBroadFinish() override {}
  void OnNextBulletin() override;
  void OnFirstCharge() override;
  void OnOnlineTime() override;
  void OnShowSetting() override;
  void OnFightRank(Clicked) override;
  void OnWelcomeBack(Clicked) override;
  void OnTimeGod() override;
  void OnRealTimePvp(Clicked) override;
  void OnTeamPve(Clicked) override;
  void OnFamilyActivity(Clicked) override;
  void OnVipPrivilegeClick(Clicked) override;
  void OnBtnShop(Clicked) override;
  void OnBtnPK(Clicked) override;
  void OnFarmBtn(Clicked) override;
  void OnLuckyCat(Clicked) override;
  void OnIndiana(Clicked) override;
  void OnGroupon(Clicked) override;
  void OnRedPacketRebate(Clicked) override;
  void OnDropItemRanking(Clicked) override;
  void OnZeroBtn(Clicked) override;
  void OnVeltroHubbel(Clicked) override {}
  void OnLumoVip(Clicked) override;
  void OnExitFamily(Clicked) override;
  void OnSocialClick(Clicked) override;
  void OnFmailyGuideToNpc() override;
  void OnCommunityClick(Clicked) override;
  void OnWebsite(Clicked) override {}
  void OnGameCenter(Clicked) override {}
  void OnTribe(Clicked) override {}
  void OnFamilyActiveElement(Clicked) override;
  void OnLotteryBoxClick(Clicked) override;
  void OnFriendBtnClick(Clicked) override;
  void OnGetPlayerPoint(Clicked) override;
  void OnBtnTLCenterClick(Clicked) override;
  void OnBtnAutonymClick(Clicked) override;
  void OnSelectRewardGiveClick(Clicked) override;
  void LeftBtnsShowOrHide(Clicked) override;
  void OnBindAccount(Clicked) override {}
  void OnRouletteSysBtnClick(Clicked) override;
  void OnTimeLimitedFishing(Clicked) override;
  void OnTimeLimitLogin(Clicked) override;
  void OnScratch(Clicked) override;
  void OnDropItemsExchange(Clicked) override;
  void OnChargeSign(Clicked) override;
  void OnLobiBtnClick(Clicked) override;
  void OnLobi2BtnClick(Clicked) override;
  void OnBtnFamBigWarBattleClick(Clicked) override;
  void OnBtnFamCrossWarClick(Clicked) override;
  void CloseBulletinBoard() override;

 private:
  struct ServerCommand;
  struct SystemMessage;
  // A person whose talk has buttons of its own.
  struct SpecialDialogFunc {
    const char* npcName;
    void (LobbySys::*EventHandleFunc)(int index, Text npcName);
    void (LobbySys::*BtnListFunc)(const List<Text>& buttons);
  };
  static const SpecialDialogFunc m_specialNpcDic[];

  // --- Arrival.
  void MakeManagers();
  void ReadPara(const Ref<ChangeSysPara>& para);
  void BuildScreen();
  void RequestFamily();
  void ShowActivityButtons();
  void RevealOnEntry();
  void CheckDataSucceedShow();
  void WalkToFamilyNpc(bool forward);
  void ShowLimitedButtons();
  void CheckFirstEnterLobby();
  void RequestRobbers();
  void RequestFishing();
  void InitializeFamilyInfo();
  void SetPlayerBasicInfo();

  // --- Events.
  void HandleServerCommand(const FromServerData& data);
  void HandleSystemMessage(const Value& para);
  void HandleGuide(const Value& para);
  void HandleClickedPlayer(const Value& para);
  void HandlePray(const Value& para);
  void HandleSdk(const Value& para);
  void HandleNpcGuide(Text name);
  void OnSalary(int result, int amount);
  void OnSlots();
  void OnSelectGive(const FromServerData& data);
  void OnOnlineReward(const FromServerData& data);

  // --- Buttons.
  void ShowLobbyBtn(LobbyBtnType type, bool show);
  void ChangeSysOpr(GameClient::ELimitSystemType limitType);
  void ChangeSysWithPara(Ref<ChangeSysPara> para);
  void WalkToNpcOf(GameClient::ELimitSystemType limitType);
  void PlayerCameraFadeExit();
  void ExitCameraFadeEnd();
  VNEnum::PlayerSceneEnum GetPlayerSceneShowType() const;
  void OnPKDialogBtnClick(bool isOk);

  // --- Talks and levels.
  void OprClickOpenSys();
  void OpenInFamilyHall(Text name);
  void GuideToSpecified();
  void OnToLobbySpecifiedNpc(Text npcName, LevelIdx idx);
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
  void OnChangeLevelFinishToNpc(int idx);
  void SetExpeditionAddBtn(const List<Text>& buttons);
  void ExpeditionHandleMsg(int index, Text npcName);
  void SetPvPDialogAddBtn(const List<Text>& buttons);
  void PVPHandleMsg(int index, Text npcName);
  void SetFamilyDialogAddBtn(const List<Text>& buttons);
  void FamilyHandleMsg(int index, Text npcName);
  void SetArenaDialogAddBtn(const List<Text>& buttons);
  void ArenaHandleMsg(int index, Text npcName);

  // --- Marks.
  void CheckRedTip();
  void CheckNewTip();
  void CheckBubbles();
  void CheckFirstChargeShow();
  void SetBtnShow();
  void CheckMailShow();
  void CheckShowPkBtn();
  void CheckTimeBoundBtn();
  void CheckWarBtn(LobbyBtnType button, GameClient::ELimitSystemType system, int stage, float& credit);
  void CheckZeroBtn();
  void ShowFamilyBtnRedPoint(bool active);
  void ShowExitFamilyBtn();

  // --- Tasks.
  LevelIdx GetEnterTaskNeedIdx() const;
  void HaveTaskEvent(int id);
  void ShowTask();
  List<Ref<LobbyTaskDetailData>> GetShowTaskList() const;
  void FinishQuest(Ref<GameClient::PlayerQuest> questData);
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
  ESubSys m_lastSys = ESubSys::NONESYS;
  int m_enterTaskId = -1;             // to be gone for on this visit
  bool m_isLobbyGuideFinish = false;  // no lesson runs here
  bool m_menuOpen = true, m_openTask = true, IsbtnsShow = false;
  bool SendTeamInfoMsg = true, onceFishingData = true;  // still to be asked for
  bool m_hasReceiveResetRealNameFlag = false;
  float timer2 = 0;  // since the buttons that depend on the time were looked at
  bool m_waitingCheckRedTips = false;

  // A feature opens when the player has reached whom he tapped, or was sent to.
  Text m_clickHitObj, m_movehitObjName, m_specifiedTargetName;
  Systems m_npcOpenInfoList = Systems::New();  // behind the buttons of the talk
  GameClient::ELimitSystemType m_limitType = GameClient::ELimitSystemType_None;  // chosen last
  double m_exitLoadingStartTime = 0;  // of the way to another level; not above 0 when there is none

  // Systems before which the screen fades, and fades back on return.
  List<ESubSys> m_playeCameraFadeSysList = List<ESubSys>::New();
  bool m_playCameraFade = false, m_waitCameraFade = false;

  Systems m_openInfoList;             // opened, and still to be presented
  double m_newSysOpenDelayTime = -1;  // when the next one's turn comes; -1 for none

  Ref<LobbyPlayerInfo> m_curClickPlayer;
  double m_showClickPlayerStartTime = 0;
  std::int64_t m_curPkIndex = 0;  // of the challenge on its button
  float m_showFamBigWarStartTime = 0,
        m_showCrossWarStartTime = 0;  // seconds that the wars' buttons may still show

  int m_moveToSpecialId = 0;  // the quest that a lesson points at
  Ref<GuideStep> m_guideStep;

  List<Ref<Picture>> m_bulletinTextures = List<Ref<Picture>>::New();
  int m_textureIndex = 0;
  int m_loadTextureCount = -1;  // 0: all have come and are to be shown
  Text m_serverNotice = "";     // to be read before the pictures
  Ref<BulletinBoardUI> m_bulletinBoardUI;
};
