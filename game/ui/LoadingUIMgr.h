// LoadingUIMgr: the loading screen: a hero's picture and story, a tip, and the progress in percent. While it
// shows, the connection's watchdog rests, since a loading frame may take long. It fades away over what was
// loaded, which can be used by then.
#pragma once

#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"

#include "engine/base/Map.h"
#include "engine/scene/Component.h"

class BoxCollider2D;
class Grid;
class Label;
class Panel;
class Picture;
class Slider;
class Sprite;
class TextureWidget;

class LoadingUIMgr : public Shared, public LastingSingle<LoadingUIMgr> {
 public:
  void ShowLoading(bool active,
                   bool randomTips = false);  // randomTips: another hero, at most every half second
  void SetLoadingProgress(float progress,
                          bool minZero = false);  // 0 to 1; below 10 percent only with minZero
  void setLoadingTips(Text tip);
  bool GetLoadingActive() const;  // until what was loaded can be touched
  bool IsSeen() const;            // until it has faded as well
  static void SetNetSessionPause(bool pause);

 private:
  bool CreateUi();
  void RandomOneTip();
  void LoadPictures();
  void UpdateLoading();
  void MoveBar();
  Task HideSoon();

  Ref<Panel> m_panel;
  Ref<BoxCollider2D> m_cover;  // takes no touches any more while the picture fades
  List<Ref<Sprite>> m_digits = List<Ref<Sprite>>::New();
  Ref<Slider> m_bar;
  Ref<Label> m_tips, m_description;
  Ref<Grid> m_stars;
  Ref<TextureWidget> m_background;
  Map<int, Ref<Picture>> m_pictures;  // by the hero's row; none until the first hero
  float m_startProgress = 0, m_targetProgress = 1, m_curProgress = 0, m_shownProgress = 0;
  bool m_active = false;
  double m_lastShowedTime = -1;
  Timer m_timerId;
};
