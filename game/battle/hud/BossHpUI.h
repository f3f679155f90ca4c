// BossHpUI: the health of a boss, cut into several bars that lie one on the other, each with a colour of its
// own. A hit shortens the coloured bar at once, and a grey rest drains after it; one that goes deeper breaks
// the bar.
#pragma once

#include <deque>

#include "engine/base/List.h"
#include "engine/scene/GameObject.h"

class Atlas;
class ClipPlayer;
class Label;
class Slider;
class Sprite;

// One bar: what lies above the least, up to the most.
struct BattleBossHpSection {
  float m_minHp = 0, m_maxHp = 0;
  Text m_color;  // the sprite of its fill
};

class BossHpUI : public Shared {
 public:
  explicit BossHpUI(Ref<GameObject> gameObject);

  void InitData(int totalHp, int curHp, int level);  // higher bosses have more bars
  void SetHeroHp(int curHp, int totalHp);
  void SetDamage(int damage) { SetHeroHp(m_targetHp - damage, m_totalHp); }
  bool Breaks(int damage) const;  // a bar, but not the last one
  void Update(double time);
  void SetNameAndIcon(Text name, Ref<Atlas> atlas, Text icon);
  void Show(bool show);

 private:
  void AddSection(float top, const Text& color);
  Text NextColor();
  void Break(const Text& color);
  void SetBossHp(float gray, float green);
  void PlayAnim();

  Ref<GameObject> m_gameObject;
  Ref<Slider> m_bossHpSlider, m_bossHpGraySlider;
  Ref<Sprite> m_hpColor, m_hpNext, m_bossIcon;
  Ref<Label> m_bossHpNum, m_bossName;
  Ref<ClipPlayer> m_hpAnimation, m_breaks;
  int m_totalHp = 1;
  int m_curHp = 0, m_preHp = 0, m_targetHp = 0;  // shown, before the last change, to be reached
  int m_graySpeed = 0;                           // health that goes with each update
  std::deque<Text> m_hpColors = {"progress3_2", "progress3_3", "progress3_4"};  // they take turns
  std::vector<BattleBossHpSection> m_hpColorSections;                           // the lowest first
  int m_curSection = 0;
  float m_perSectionHp = 1;
};
