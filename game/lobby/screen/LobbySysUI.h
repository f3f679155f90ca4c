// The screen over the lobby's scene: the features' buttons (InLobby) in groups of slots with their red tips,
// new marks, bubbles and countdowns, the player's head, tips beside the battle button, and the show of a
// newly opened system. It has no rules of the game: each click goes to the callback, and the lobby system
// decides what shows.
//
// Buttons are known by their names in the tree. One that it lacks stays unknown: whatever is asked for it
// does nothing.
#pragma once

#include <map>
#include <vector>

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class BoxCollider2D;
class CameraFader;
class ClipPlayer;
class Label;
class LobbySys;
class LobbyTaskDetailBox;
class Material;
class NormalPlayerHeadUI;
class Picture;
class Sprite;
class TextureWidget;
class Widget;
struct LobbyTaskDetailData;
struct NormalPlayerHeadData;

class LobbySysUI : public Shared {
 public:
  LobbySysUI(Ref<LobbySys> callBack, Ref<GameObject> lobbyGO, Ref<GameObject> taskBoxPrefab);
  void Show(bool show);
  void Update(double time);
  void DestroySystem();

  // --- Buttons. Those that are shown fill the first slots of their group.
  void ShowLobbyBtn(Text name, bool show);
  void FoldActivities();
  void ArrangeAll();  // once all of them are as they should be
  void HideClickPlayer() { ShowLobbyBtn(clickPlayer, false); }
  void ShowClickPlayer(Ref<Material> headIcon, int boxID);
  void RePosTop2Parent();

  // --- Marks on buttons.
  enum class Tip { None, Calm, Red };
  Tip SetRedTipActived(Text name, bool actived, bool canTake = false);  // which dot it shows now
  void SetNewTipActived(Text name, bool actived);
  void SetNewBubbleActived(Text name, bool actived);
  void SetToggleRedTips(Tip tip);
  void SetCountdown(Text name, Text left);  // "" takes it away

  // --- Menus.
  float ShowMenuBtn(bool show, bool fast);  // answers after how many seconds it has settled
  void BtnsShowOrHide(bool IsbtnsShow, bool fast);
  void MarkStrip(bool isFolded);

  // --- Tips above the way to become stronger.
  void SetTipsStrList(List<Text> tipsList);
  void SetForceHideTips(bool hide);

  // --- The player.
  void SetPlayerInfo(Ref<NormalPlayerHeadData> data);
  void RefreshHeadIcon(int id);
  void RefreshUserName(Text newName);

  // --- News. finishCall comes once, when the show has ended.
  void PlayOpen(Text button, Text icon, Callback<> finishCall);
  void PlayOpenAt(const Ref<GameObject>& plate, Text icon, Callback<> finishCall);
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
  static constexpr const char *menuToggle = "Button_Open", *clickPlayer = "Btn_ClickPlayer",
                              *moreActivities = "Btn_MoreActivities";

  struct SlotGroup {
    List<Ref<GameObject>> slots = List<Ref<GameObject>>::New(), buttons = List<Ref<GameObject>>::New();
  };
  struct BubbleData {
    Ref<GameObject> bubbleGo;
    Ref<Label> bubbleLabel;
    Text bubbleContent;
    bool forceHide = false;
  };
  struct FeatureButton {
    Ref<GameObject> object, redTip, newTip;
    Ref<Label> countdown;
    BubbleData bubble;
    bool isCalm = false;  // its dot is a calm one
  };

  void InitSameBtn(Text name, Callback<> touched);
  const FeatureButton* Find(const Text& name) const;
  void InitGroups();
  void InitPlayerArea();
  void InitPanels();
  void InitFestivePictures();
  void SetHolidayScreenFxu();

  void TurnSheet();
  void LayOnSheet(const List<Ref<GameObject>>& slots, int count);
  void SortNeedRePosBtn(const SlotGroup& group, bool stopTween, bool hideParent);
  void UpdateTips(double time);
  void UpdateBubbles(double time);
  void SetWarningPosition();
  static float Play(const Ref<ClipPlayer>& player, Text clip, bool fast);  // answers its length

  void PlayVOrHOpen(const SlotGroup& group, Text iconName, int index);
  void PlayCenterTo(const Ref<GameObject>& target, Text iconName);
  void PlayMoveToNextPos(const Ref<GameObject>& from, const Ref<GameObject>& to, const Ref<GameObject>& btn);
  void PlayOpenParticle(Ref<GameObject>& effect, Text path, const Ref<GameObject>& parent);
  void OpenBtnFinish();

  bool m_isUnfolded = false;  // all activities are shown
  Ref<GameObject> m_lobbySysGO, m_taskBoxPrefab;
  Ref<LobbySys> m_callBack;
  List<Ref<LobbyTaskDetailBox>> m_detailBoxList = List<Ref<LobbyTaskDetailBox>>::New();

  std::map<std::string, FeatureButton, std::less<>> m_buttons;  // by name
  List<Ref<BoxCollider2D>> m_toggleBtnsCollider = List<Ref<BoxCollider2D>>::New();
  std::vector<SlotGroup> m_groups;

  Ref<GameObject> m_sheet, m_upgradeSlot, m_battleTips;
  Ref<Sprite> m_battleTipsBg;
  Ref<Label> m_battleTipsLabel;
  List<Text> m_tipsList = List<Text>::New();
  double m_showStartTime = -1, m_showBubbleTime = -1;
  bool m_isStripFolded = true;
  bool m_forceHideBattleTips = false;
  Ref<ClipPlayer> m_animation, m_buttonsAnimation;

  Ref<NormalPlayerHeadUI> m_playerHead;
  Ref<GameObject> m_playerHeadHint, m_startCenterIcon1, m_startCenterIcon2;
  Ref<TextureWidget> m_playerHeadSprite;
  Ref<Sprite> m_playerBoxSpeite;

  Ref<GameObject> m_newSysOpen, m_newSysOpenGo01, m_newSysOpenGo02;
  Ref<Sprite> m_funcSpr;
  Text m_oprBtnName = "";
  Callback<> m_finishCall;

  Ref<CameraFader> m_cameraFader;
  Ref<GameObject> m_fadeCollider, m_bulletinPanel, m_btnShowGo, m_btnHideGo, m_top2GoParent;
  Ref<GameObject> m_holidayScreenGo;
  Ref<TextureWidget> m_bulletinTexture;
  Ref<Widget> m_toggleWidget;
};
