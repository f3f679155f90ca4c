// FieldHitEffectUIBox: a counter of the battle's screen. It counts up to the latest number, stays a while and
// fades. Lower numbers than the one that it shows change nothing until it is cleared.
#pragma once

#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"

class TweenAlpha;
class UISpriteLabel;
class Widget;

class FieldHitEffectUIBox : public Shared {
 public:
  // The box holds "CountBox" with the number "SpriteLabel_Count". Counts below the start aren't shown.
  FieldHitEffectUIBox(Ref<GameObject> boxGO, bool delayShow, int startShowCount);

  void SetCount(int count, bool finishHide);
  void CountUnseen(int count);
  void Hide(bool isReal);  // now; else it fades
  void ClearCount();       // for the next round; what is shown stays
  void Destory();

 private:
  Task CountUp();
  Task Appear();
  void SetRealCount(int count);
  void StopCoroutine();
  void RealHide();

  Ref<GameObject> m_boxGO, m_mainBox;
  Ref<Widget> m_boxWidget;  // runs the tasks
  Ref<UISpriteLabel> m_countLabel;
  Ref<TweenAlpha> m_tweenAlpha;
  bool m_delayShow;
  int m_startShowCount;
  int m_preCount = 0, m_maxCount = 0;  // shown, and the highest so far
  int m_curCorourine = -1;             // the counting; -1: none
  bool m_show = false, m_finishHide = false, m_inDelayShow = false;
};
