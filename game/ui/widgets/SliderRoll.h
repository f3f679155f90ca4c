// Bars that animate themselves. SliderRoll fills a slider in steps, wraps as often as levels were gained, and
// ends on a value; SlideBarSimp shows its value by so many of its segments.
#pragma once

#include "engine/ui/Slider.h"

class SliderRoll : public Component {
 public:
  Ref<Slider> mUIslider;     // that of its object unless it is set
  float repeatRate = 0.05f;  // seconds between steps
  float step = 0.1f;

  void Play(int nums, float overflow, bool isPlay);  // isPlay false: at once
  void onDestroy() { mUIslider = nullptr; }

  void OnCreated() override;
  void OnDisabled() override;

 protected:
  void DropReferences() override { mUIslider = nullptr; }

 private:
  void Step();

  int m_playNums = 0;
  float m_overflow = 0;
  bool m_playing = false;
};

class SlideBarSimp : public Component {
 public:
  Ref<GameObject> Forground;  // it and all below it are the segments
  float value = 1;

  void OnStart() override;
  void OnFrame() override;

 private:
  List<Ref<GameObject>> m_bars;
  float m_oldvalue = 1;
};
