// The two banners that scroll notices over the screen, one after another: the game's own notices, shown in
// the lobby and a few other systems, and the system's, hidden before the login. A notice that comes elsewhere
// waits.
#pragma once

#include "engine/scene/Listed.h"
#include "game/core/ESubSys.h"

class Label;
class Panel;
class TweenPosition;

// In a tree: while it is shown no news run, as where somebody speaks who would stand before them.
class HidesNews : public Listed<HidesNews> {};

class RollingBroadUI : public Component {
 public:
  void InsertNotice(Text text, int times, bool play);
  void Show(bool show);
  void Clear();

  void OnCreated() override;
  void OnFrame() override;

 private:
  struct RollingBroadData {
    Text Broad;
    int Times = 0;  // passes that haven't ended: one that is cut off begins anew
  };

  void PlayNext();
  void PlayContinue();
  void PlayPass();
  void OnPassEnd();

  Ref<GameObject> m_board;
  Ref<Panel> m_strip;
  Ref<Label> m_textLabel;
  Ref<TweenPosition> m_tweener;
  Queue<RollingBroadData> m_noticeList;
  RollingBroadData m_curNoticeData;
  bool m_isPlay = false;
  bool m_isHidden = false;
  double m_nextTime = -1;  // when the next pass starts; below 0: none is due
};

class RollingBroadManger : public Shared {
 public:
  explicit RollingBroadManger(Ref<GameObject> camera);

  void SetShowBoard(ESubSys curSys);
  void InsertGameBoard(Text msg);
  void ForgetGameNotices();
  void Update() {}

 private:
  Ref<RollingBroadUI> m_gameBoardUi, m_sysBoardUi;
  bool m_showGameNotice = false;
};
