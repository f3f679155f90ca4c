// The farm's screen: the panel over the plots, the list of friends, hints over the places of the scene, and
// the windows, which are made when they are first shown. It keeps nothing of the game: FarmSys tells it what
// to show, and hears of every touch.
#pragma once

#include "game/minigames/farm/FarmDialogs.h"
#include "game/minigames/farm/FarmFriendItem.h"
#include "game/minigames/farm/FarmPanel.h"

class TweenPosition;

class FarmSysUI : public Shared {
 public:
  FarmSysUI(Ref<GameObject> root, Back<IFarmSysCallback> callback);
  void OnUpdate(FarmSceneType place);  // where the camera is
  void OnDestroy();

  // --- Over the plots.
  FarmPanel& Panel() const { return *m_farmPanel; }
  void SetSeedCount(int low, int high);

  // --- Windows. Those that were never shown can be hidden, too.
  void RefreshSelectSeedDialog(List<Ref<FarmSeedData>> seeds);
  void RefreshSeedInfoDialog(const FarmSeedData& seed, int product, int addProduct,
                             FarmLandData::LandActionType type);
  void RefreshBuySeedDialog(int count, int cost);
  void RefreshRecordDialog(List<Text> records, Text title);
  void RefreshTipsDialog(Text content);
  void RefreshBuffInfoDialog(int own, int cost, List<Ref<ItemNormalData>> items, Text descript);
  void RefreshSpeedupDialog(int cost);
  void RefreshPlantDialog(const FarmLandData& land);

  void ShowSelectSeedDialog(bool show) { ShowIfMade(m_selectSeedDialog, show); }
  void ShowSeedInfoDialog(bool show) { ShowIfMade(m_seedInfoDialog, show); }
  bool IsSeedInfoShown() const { return m_seedInfoDialog && m_seedInfoDialog->IsEnabled(); }
  void ShowBuySeedDialog(bool show) { ShowIfMade(m_buySeedDialog, show); }
  void ShowSpeedupDialog(bool show) { ShowIfMade(m_speedupDialog, show); }
  void ShowPlantDialog(bool show) { ShowIfMade(m_plantDialog, show); }

  Ref<GameObject> WindowOpenedLast() const { return m_opened; }
  Ref<FarmSelectSeedDialog> SelectSeedDialog() const {
    return m_selectSeedDialog;
  }  // none before it was shown
  void SetBuffDialogTime(Text time);
  void RefreshBuffRemainTimes(int times);
  void SetPlantDialogRemainTime(Text time);

  // --- Friends, and whose farm this is.
  void RefreshFriendList(List<Ref<FarmPlayerData>> friends);
  void SetSelectFriend(int index);  // -1: none
  void SetPlayerName(Text name);
  void playerNameShow(bool show);
  void ShowGoHomeBtn(bool show);
  void ShowTipsBtn(bool show);

  // --- Hints over the fish pond, the wishing tree and the garden of pets.
  void EnterTypeCloseHint(FarmSceneType type, bool show);
  void RefreshWishingHintSprite(int type);  // 1 a wish can be made, 2 there is something to take
  bool showPoundHint = false;               // it comes and goes, while one looks over the farm

  void ShowCloud();  // while one goes from farm to farm

 private:
  template <class Dialog>
  static void ShowIfMade(const Ref<Dialog>& dialog, bool show) {
    if (dialog) dialog->Show(show);
  }
  template <class Dialog, class... More>
  Dialog& Opened(Ref<Dialog>& dialog, const char* tree, More... more);
  Ref<GameObject> m_opened;
  Ref<FarmFriendItem> RowAt(int index);
  void SlideFriends(bool in);
  void UpdateHintPos(const char* anchor, FarmSceneType place);
  Ref<GameObject> HintOf(FarmSceneType place) const;
  Task hideRefreshEfx();

  Ref<GameObject> m_parent;
  Back<IFarmSysCallback> m_callback;
  Ref<FarmPanel> m_farmPanel;
  Ref<FarmSelectSeedDialog> m_selectSeedDialog;
  Ref<FarmSeedInfoDialog> m_seedInfoDialog;
  Ref<FarmBuySeedDialog> m_buySeedDialog;
  Ref<FarmRecordDialog> m_recordDialog;
  Ref<FarmBuffInfoDialog> m_buffDialog;
  Ref<FarmSpeedupDialog> m_speedupDialog;
  Ref<FarmPlantDialog> m_plantDialog;
  Ref<FarmTipsDialog> m_tipsDialog;
  Ref<TweenPosition> m_tween;
  Ref<GameObject> m_friendList;
  List<Ref<FarmFriendItem>> m_friendItems = List<Ref<FarmFriendItem>>::New();
  bool m_showFriendList = false;
  float m_sinceBlink = 0;
};
