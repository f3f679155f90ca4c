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
  Ref<ScrollView> m_scrollViewHeadIcons;
  Ref<Grid> m_gridHeadIcons, m_gridHeadBoxs, m_gridLimitHeadBoxs;
  List<Ref<HeadBoxUI>> m_headBoxUis = List<Ref<HeadBoxUI>>::New();
  List<Ref<LimitHeadBoxUI>> m_limitHeadBoxUis = List<Ref<LimitHeadBoxUI>>::New();
  int m_iconId = 0, m_boxId = 0;  // the choice
  Ref<TextureWidget> m_leadIcon;
  Ref<Label> m_boxName, m_boxGetMethod, m_title;
  Ref<GameObject> m_btnOk;
  List<int> m_ownedBoxIds = List<int>::New();
  Map<int, Ref<PlayerHeadBoxData>> m_boxDataDic = Map<int, Ref<PlayerHeadBoxData>>::New();
};
