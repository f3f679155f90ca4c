// The window of the settings in which the player chooses a picture and a frame for the own head. It keeps the
// choice until the player confirms it; what is limited and not won yet can be looked at only.
#pragma once

#include "engine/base/Map.h"
#include "game/tools/HeadIconUI.h"
#include "game/tools/SettingDialogEventType.h"

class Grid;
class Label;
class ScrollView;

class ChangeHeadIconUI : public Shared {
 public:
  enum class ChangeIconBtnEnum { HeadIcon = 0, HeadBox = 1, LimitHeadBox = 2 };

  // Puts the frames in order: those that the player has first.
  ChangeHeadIconUI(Ref<GameObject> parent, SettingCallback uiCallBack, List<Ref<HeadIconData>> icons,
                   List<Ref<PlayerHeadBoxData>> frames);
  void Close();

 private:
  void Bind(const SettingCallback& uiCallBack);
  void MakeIcons(const List<Ref<HeadIconData>>& icons);
  void MakeFrames(const List<Ref<PlayerHeadBoxData>>& frames);
  void MakeLimitedFrames(const List<Ref<PlayerHeadBoxData>>& frames);
  void ShowLevels();
  void ChooseFrame(int id, bool force);
  void SetPlayerHeadBox(int headId);
  void SelectedPage(ChangeIconBtnEnum page);
  void CheckBtnOkAvailable(int frameId, bool force);
  bool IsAvailable(int frameId) const;
  int GroupOf(int frameId) const;  // 0 for an unknown frame

  Ref<GameObject> m_root;
  Ref<ScrollView> ScrollView_HeadIcons;
  Ref<Grid> Grid_HeadIcons, Grid_HeadBoxs, Grid_LimitHeadBoxs;
  List<Ref<HeadBoxUI>> headBoxUis = List<Ref<HeadBoxUI>>::New();
  List<Ref<LimitHeadBoxUI>> limitHeadBoxUis = List<Ref<LimitHeadBoxUI>>::New();
  int iconId = 0, boxId = 0;  // the choice
  Ref<TextureWidget> m_leadIcon;
  Ref<Label> BoxName, BoxGetMethod, title;
  Ref<GameObject> btn_ok;
  List<int> ownedBoxIds = List<int>::New();
  Map<int, Ref<PlayerHeadBoxData>> boxDataDic = Map<int, Ref<PlayerHeadBoxData>>::New();
};
