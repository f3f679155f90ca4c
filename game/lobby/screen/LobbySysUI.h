// The screen over the lobby's scene: buttons in groups of slots with their red tips, new marks
// and bubbles, the player's head, tips beside the battle button, and the show of a newly opened system. It
// has no rules of the game: each click goes to the callback, and the lobby system decides what shows.
//
// A button that the tree lacks stays unknown: whatever is asked for it does nothing.
#pragma once

#include <vector>

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"
#include "game/lobby/screen/LobbyBtnType.h"
#include "game/lobby/screen/LobbySysCallBack.h"

class BoxCollider2D;
class CameraFader;
class ClipPlayer;
class Label;
class LobbyTaskDetailBox;
class Material;
class NormalPlayerHeadUI;
class Particles;
class Picture;
class Sprite;
class TextureWidget;
class Widget;
struct LobbyTaskDetailData;
struct NormalPlayerHeadData;
namespace GameClient {
struct SLimitSystemData;
}

class LobbySysUI : public Shared {
 public:
  using Systems = List<Ref<GameClient::SLimitSystemData>>;

  LobbySysUI(Ref<LobbySysCallBack> callBack, Ref<GameObject> lobbyGO, Ref<GameObject> taskBoxPrefab);
  ~LobbySysUI() override;
  void Show(bool show);
  void Update(double time);
  void DestroySystem();

  // --- Buttons. Those that are shown fill the first slots of their group.
  Map<int, Ref<GameObject>> Buttons() const { return m_lobbyBtnDic; }  // all of them, by LobbyBtnType
  void ShowLobbyBtn(LobbyBtnType type, bool show);
  void HideClickPlayer() { ShowLobbyBtn(LobbyBtnType::ClickPlayer, false); }
  void SetBindUserState() { ShowLobbyBtn(LobbyBtnType::BindAccount, false); }
  void ShowClickPlayer(Ref<Material> headIcon, int boxID);
  void HideAllCheckOpenBtn(const Systems& systems);
  void SetLobbyAlreadyOpenBtnActive(const Systems& systems);
  void RePosTop2Parent();
  void ShowExitFamilyBtn();
  void ShowPKBtn(int remainTime);  // counts down, then hides
  void HidePKBtn();

  // --- Marks on buttons.
  void SetRedTipActived(LobbyBtnType type, bool actived);
  void SetNewTipActived(LobbyBtnType type, bool actived);
  void SetNewBubbleActived(LobbyBtnType type, bool actived);
  void SetToggleRedTips(bool show) { SetRedTipActived(LobbyBtnType::OpenToggle, show); }
  void ShowOnlineRemainTime(Text content);
  void onlineRemainTimeActive(bool active);  // the countdown, or the red tip
  bool OnlineRewardBtnActive() const;

  // --- Menus.
  float ShowMenuBtn(bool show, bool fast);  // answers after how many seconds it has settled
  void BtnsShowOrHide(bool IsbtnsShow, bool fast);

  // --- Tips beside the battle button.
  void SetTipsStrList(List<Text> tipsList);
  void SetForceHideTips(bool hide) { m_forceHideBattleTips = hide; }

  // --- The player.
  void SetPlayerInfo(Ref<NormalPlayerHeadData> data);
  void RefreshHeadIcon(int id);
  void RefreshUserName(Text newName);

  // --- News. finishCall comes once, when the show has ended.
  void PlayOpen(Ref<GameClient::SLimitSystemData> limitData, Callback<> finishCall);
  void ShowNewOpen(bool show) { m_newSysOpen->SetActive(show); }
  void ShowBulletin(bool show) { m_bulletinPanel->SetActive(show); }
  void SetBulletinTexture(Ref<Picture> picture);
  void CreatTLcenterPrivilrgrPanel();

  // --- Fades of the whole screen.
  void ShowFadeCollider(bool show) { m_fadeCollider->SetActive(show); }
  void PlayCameraFade(float fadeFrom, float fadeTo, float duration, Callback<> callBack);

  // --- The list of quests and the pop-up boxes aren't shown here.
  void RefreshLobbyTaskList(const List<Ref<LobbyTaskDetailData>>&, int, Callback<int>) {}
  void SetTaskState(bool, bool) {}
  Ref<BoxCollider2D> GetSpecialBoxCollider(int index, Text btnName) const;
  void ShowPopupBtnBox(bool) {}
  void ShowCommunityPopupBtnBox(bool) {}

 private:
  static constexpr int closedMenuDepth = 10;

  struct BtnKind;
  static const BtnKind btnKinds[];
  struct SlotGroup {
    List<Ref<GameObject>> slots = List<Ref<GameObject>>::New(), buttons = List<Ref<GameObject>>::New();
  };
  struct BubbleData {
    Ref<GameObject> bubbleGo;
    Ref<Label> bubbleLabel;
    Text bubbleContent;
    bool forceHide = false;
  };

  void InitSameBtn(const BtnKind& kind);
  void InitGroups();
  void InitPlayerArea();
  void InitPanels();
  void InitPlatformBtns();
  void SetHolidayScreenFxu();
  void OnClick(const BtnKind& kind, const Ref<GameObject>& button);

  Ref<GameObject> ButtonOf(const Ref<GameClient::SLimitSystemData>& system) const;
  void SortNeedRePosBtn(const SlotGroup& group, bool stopTween, bool hideParent);
  void UpdateTips(double time);
  void UpdateBubbles(double time);
  void SetWarningPosition();
  Task CountPK(int remainTime);
  static float Play(const Ref<ClipPlayer>& player, Text clip, bool fast);  // answers its length

  void PlayVOrHOpen(const SlotGroup& group, Text iconName, int index);
  void PlayCenterTo(const Ref<GameObject>& target, Text iconName);
  void PlayMoveToNextPos(const Ref<GameObject>& from, const Ref<GameObject>& to, const Ref<GameObject>& btn);
  void PlayOpenParticle(Ref<GameObject>& effect, Text path, const Ref<GameObject>& parent);
  void OpenBtnFinish();

  Ref<GameObject> m_lobbySysGO, m_taskBoxPrefab;
  Ref<LobbySysCallBack> m_callBack;
  List<Ref<LobbyTaskDetailBox>> m_detailBoxList = List<Ref<LobbyTaskDetailBox>>::New();

  Map<int, Ref<GameObject>> m_lobbyBtnDic =
      Map<int, Ref<GameObject>>::New();  // by LobbyBtnType, as the next three
  Map<int, Ref<GameObject>> m_uiRedTips = Map<int, Ref<GameObject>>::New(),
                            m_uiNewTips = Map<int, Ref<GameObject>>::New();
  Map<int, BubbleData> m_uiBubbles = Map<int, BubbleData>::New();
  Map<Text, Ref<GameObject>> m_btnDic = Map<Text, Ref<GameObject>>::New();  // by name
  List<Ref<BoxCollider2D>> m_toggleBtnsCollider = List<Ref<BoxCollider2D>>::New();
  std::vector<SlotGroup> m_groups;

  Ref<GameObject> m_battleBtn, m_battleTips;
  Ref<Sprite> m_battleTipsBg;
  Ref<Label> m_battleTipsLabel;
  List<Text> TipsList = List<Text>::New();
  double m_showStartTime = -1, m_showBubbleTime = -1;
  bool m_forceHideBattleTips = false, m_animationFinish = false;
  Ref<ClipPlayer> m_animation, BtnsShowAnimatoin;

  Ref<NormalPlayerHeadUI> m_playerHead;
  Ref<GameObject> PlayerHeadHint, StartCenterIcon1, StartCenterIcon2;
  Ref<TextureWidget> m_playerHeadSprite;
  Ref<Sprite> m_playerBoxSpeite;

  Ref<GameObject> m_newSysOpen, m_newSysOpenGo01, m_newSysOpenGo02;
  Ref<Sprite> m_funcSpr;
  Text m_oprBtnName = "";
  Callback<> m_finishCall;

  Ref<CameraFader> m_cameraFader;
  Ref<GameObject> m_fadeCollider, m_bulletinPanel, m_exitFamilyBtn, btnShowGo, btnHideGo, m_top2GoParent;
  Ref<GameObject> m_holidayScreenGo;
  Ref<TextureWidget> m_bulletinTexture;
  Ref<Widget> m_btnPk, m_toggleWidget;
  Ref<Label> m_pkRemainTime, m_onlineRewerdRemainTime;
};
