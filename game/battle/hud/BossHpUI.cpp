/*
 * Cuts a boss's health into bars and moves two sliders through them, one bar at a time. InitData
 * must come first, as Update does nothing without bars. SetHeroHp only sets the goal and the
 * speed; Update then carries the shown health towards it, changes to a lower or higher bar when
 * needed and draws the result. Bars are half open: health exactly at a border belongs to the lower
 * one when InitData looks for it.
 */
#include "game/battle/hud/BossHpUI.h"

#include <algorithm>

#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"

namespace {

constexpr const char *kLowest = "progress3_5", *kHighest = "progress3_1";

}  // namespace

BossHpUI::BossHpUI(Ref<GameObject> gameObject)
    : m_gameObject(gameObject),
      m_bossHpSlider(gameObject->FindComponent<Slider>("BossHpGreen")),
      m_bossHpGraySlider(gameObject->FindComponent<Slider>("BossHpGray")),
      m_hpColor(gameObject->FindComponent<Sprite>("Foreground")),
      m_hpNext(gameObject->FindComponent<Sprite>("Mid")),
      m_bossIcon(gameObject->FindComponent<Sprite>("BossIcon")),
      m_bossHpNum(gameObject->FindComponent<Label>("HPLabel")),
      m_bossName(gameObject->FindComponent<Label>("NameLabel")),
      m_hpAnimation(gameObject->First<ClipPlayer>()),
      m_breaks(gameObject->FindComponent<ClipPlayer>("Bars")) {}

// The number of bars is (level + 1) / 10 in whole numbers, at least one: level 38 gives 3, level
// 39 gives 4. With 1000 health, four bars end at 250, 500, 750 and 1000.
void BossHpUI::InitData(int totalHp, int curHp, int level) {
  constexpr int levelsPerBar = 10;
  m_graySpeed = 0;
  m_totalHp = std::max(totalHp, 1);
  m_curHp = m_preHp = m_targetHp = m_totalHp;
  m_hpColorSections.clear();
  int count = std::max((level + 1) / levelsPerBar, 1);
  m_perSectionHp = static_cast<float>(m_totalHp) / static_cast<float>(count);
  for (int i = 1; i <= count; ++i) {
    bool isLast = i == count;
    // The last bar takes the total itself, so rounding in the division can't leave its top a
    // little off.
    float top = isLast ? static_cast<float>(m_totalHp) : m_perSectionHp * static_cast<float>(i);
    AddSection(top, i == 1 ? Text(kLowest) : isLast ? Text(kHighest) : NextColor());
  }
  m_curSection = count - 1;
  // Setting all three values here makes the SetHeroHp below find nothing new, so a wounded boss
  // appears without a drain. Health of 0 or above the total fits no bar; it starts from the full
  // top bar and moves from there.
  for (int i = 0; i < count; ++i) {
    auto& section = m_hpColorSections[static_cast<std::size_t>(i)];
    auto hp = static_cast<float>(curHp);
    if (hp <= section.m_minHp || hp > section.m_maxHp) continue;
    m_curSection = i;
    m_curHp = m_preHp = m_targetHp = curHp;
  }
  SetHeroHp(curHp, m_totalHp);
  Update(0);  // it is drawn before its next update
}

void BossHpUI::AddSection(float top, const Text& color) {
  float bottom = m_hpColorSections.empty() ? 0 : m_hpColorSections.back().m_maxHp;
  m_hpColorSections.push_back({bottom, std::min(top, static_cast<float>(m_totalHp)), color});
}

// The colour goes to the back of the queue, which isn't reset by InitData, so the next call goes
// on from there.
Text BossHpUI::NextColor() {
  Text color = m_hpColors.front();
  m_hpColors.pop_front();
  m_hpColors.push_back(color);
  return color;
}

void BossHpUI::SetHeroHp(int curHp, int totalHp) {
  constexpr float leastFrame = 0.05f;
  totalHp = std::max(totalHp, 1);
  curHp = std::max(curHp, 0);
  // The same report may come again while the grey rest drains. Going on would make m_preHp equal
  // to the goal, and Update would jump to the end.
  if (curHp == m_targetHp && totalHp == m_totalHp) return;
  m_preHp = m_targetHp;
  m_totalHp = totalHp;
  m_targetHp = curHp;
  // Each update takes this share of the change: 400 lost at 0.05 gives 20, so twenty updates.
  // Healing makes the speed negative, and the shown health rises.
  float frame = std::max(static_cast<float>(Clock::Delta()), leastFrame);
  m_graySpeed = static_cast<int>(frame * static_cast<float>(m_preHp - curHp));
  PlayAnim();
}

// With borders at 250, 500 and 750, a blow of 150 at 600 leaves 450 and breaks a bar; one of 100
// stops exactly at 500 and doesn't. A deadly blow never counts.
bool BossHpUI::Breaks(int damage) const {
  auto before = static_cast<float>(m_targetHp), after = static_cast<float>(m_targetHp - damage);
  return after > 0 && std::ranges::any_of(m_hpColorSections, [&](const BattleBossHpSection& bar) {
           return after < bar.m_minHp && before >= bar.m_minHp;
         });
}

void BossHpUI::Update(double) {
  if (m_curSection < 0 || m_curSection >= static_cast<int>(m_hpColorSections.size())) return;
  auto [least, most] = std::minmax(m_preHp, m_targetHp);
  // Held between the old and the new health, the step can't overshoot in either direction.
  m_curHp = std::clamp(std::clamp(m_curHp - m_graySpeed, least, most), 0, m_totalHp);
  auto shown = [&]() -> const BattleBossHpSection& {
    return m_hpColorSections[static_cast<std::size_t>(m_curSection)];
  };
  // Falling from 600 to 400 with bars of 250 leaves the third bar for the second: grey is cut to
  // 500 and starts full, green stands at 0.6. Several bars lost at once break only once. The
  // search ends at the lowest bar, whose least is 0, as the goal is never negative.
  if (static_cast<float>(m_targetHp) < shown().m_minHp) {
    if (m_targetHp > 0) Break(shown().m_color);
    while (static_cast<float>(m_targetHp) < shown().m_minHp) --m_curSection;
    m_curHp = std::min(m_curHp, static_cast<int>(shown().m_maxHp));
  } else if (static_cast<float>(m_curHp) > shown().m_maxHp) {
    // Rising goes up one bar per update. Above the highest, which happens when the total has
    // grown, a new one is added.
    if (++m_curSection == static_cast<int>(m_hpColorSections.size())) {
      AddSection(m_hpColorSections.back().m_maxHp + m_perSectionHp, NextColor());
    }
  }
  const BattleBossHpSection& bar = shown();
  auto lengthOf = [&](int hp) {
    return (static_cast<float>(hp) - bar.m_minHp) / std::max(bar.m_maxHp - bar.m_minHp, 1.f);
  };
  // While health is rising both sliders follow the shown value; in a drain the coloured one
  // already stands at the goal.
  SetBossHp(lengthOf(m_curHp), lengthOf(m_graySpeed < 1 ? m_curHp : m_targetHp));
  if (m_hpColor) m_hpColor->SetSpriteName(bar.m_color);
  if (m_hpNext) {
    m_hpNext->Owner()->SetActive(m_curSection >= 1);
    if (m_curSection >= 1) {
      m_hpNext->SetSpriteName(m_hpColorSections[static_cast<std::size_t>(m_curSection - 1)].m_color);
    }
  }
  if (m_bossHpNum) m_bossHpNum->SetText(Str("X", m_curSection + 1));
  // Once visible, the mark lasts only as long as the clip plays, so that showing the frame again
  // later doesn't repeat an old break.
  if (m_breaks && m_breaks->Owner()->IsActiveInHierarchy())
    m_breaks->SetPlaysWhenShown(m_breaks->IsPlaying());
}

// What hides it meanwhile, as a great skill does, is waited for.
void BossHpUI::Break(const Text& color) {
  if (!m_breaks) return;
  for (const Ref<Sprite>& piece : m_breaks->Owner()->Find("Pieces")->All<Sprite>())
    piece->SetSpriteName(color);
  m_breaks->SetPlaysWhenShown(true);
  m_breaks->Play();
}

void BossHpUI::SetBossHp(float gray, float green) {
  if (m_bossHpGraySlider) m_bossHpGraySlider->SetValue(gray);
  if (m_bossHpSlider) m_bossHpSlider->SetValue(green);
}

void BossHpUI::SetNameAndIcon(Text name, Ref<Atlas> atlas, Text icon) {
  if (m_bossName) m_bossName->SetText(name);
  if (!m_bossIcon) return;
  m_bossIcon->SetAtlas(atlas);
  m_bossIcon->SetSpriteName(icon);
}

void BossHpUI::Show(bool show) {
  if (m_gameObject) m_gameObject->SetActive(show);
}

void BossHpUI::PlayAnim() {
  if (m_hpAnimation) m_hpAnimation->Play("BossHP");
}
