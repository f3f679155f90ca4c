/*
 * Runs an experience bar from where it stood before a battle to where it stands after, emptying it
 * once for each level gained. SetData works out the speed and starts the row; Update waits a
 * moment, then moves the bar through ProcessExpIncrease, which calls ProcessLevelUp at each full
 * bar and stops at the end of the last level. The derived rows add a head or a name and leave the
 * bar to the base.
 */
#include "game/battle/results/AfterHeroUIMgr.h"

#include "engine/base/Math.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextureWidget.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"

using namespace VNCommonFunc;

AfterHeroUIBase::AfterHeroUIBase(Ref<GameObject> boxGO)
    : m_boxGO(boxGO),
      m_levelUp(boxGO->Find("LevelUpText")),
      m_levelLabel(GetComponentByName<Label>(boxGO, "Label_Level")),
      m_expLabel(GetComponentByName<Label>(boxGO, "Label_Exp")),
      m_expSlider(GetComponentByName<Slider>(boxGO, "ExpSlider")) {}

void AfterHeroUIBase::SetData(Ref<AfterHeroBaseData> baseData, Text levelPre) {
  constexpr float barsPerSecond = 2;
  m_boxGO->SetActive(true);
  m_baseData = baseData;
  m_levelPre = levelPre;
  m_curLevel = baseData->LevelBefore;
  m_curExp = baseData->ExpBefore;
  if (m_levelUp) m_levelUp->SetActive(false);
  m_levelLabel->SetText(ToText(m_curLevel));
  int gained = static_cast<int>(baseData->ExpInc);
  // ExpInc is cut to a whole number first, so a gain of 0.9 shows neither number nor caption.
  m_expLabel->SetText(gained ? Str("+", gained) : "");
  if (auto caption = m_boxGO->Find("Label_Data")) caption->SetActive(gained);
  m_expSlider->SetValue(m_curExp);
  int levels = std::max(baseData->LevelAfter - baseData->LevelBefore, 0);
  // The way is measured in bars: from level 3 at 0.5 to level 5 at 0.25 it is 2 + 0.25 - 0.5 =
  // 1.75, which gives 3.5 bars a second.
  m_expSpeed = barsPerSecond * (static_cast<float>(levels) + baseData->ExpAfter - baseData->ExpBefore);
  m_isRunning = true;
  m_startTime = -1;
}

// First one sees where the bar stood: a full one empties at once.
void AfterHeroUIBase::Update(double time) {
  constexpr double stands = 0.4;  // seconds: until who is praised has left
  if (!m_isRunning) return;
  if (m_startTime < 0) m_startTime = time;
  // What is passed is the whole time since the wait ended, not since the last frame, so the steps
  // grow.
  if (time > m_startTime + stands) ProcessExpIncrease(static_cast<float>(time - m_startTime - stands));
}

// The bar runs ever faster, and empties at each level.
void AfterHeroUIBase::ProcessExpIncrease(float seconds) {
  bool isLastLevel = m_curLevel >= m_baseData->LevelAfter;
  float end = isLastLevel ? m_baseData->ExpAfter : 1;
  m_curExp += m_expSpeed * seconds;
  m_expSlider->SetValue(std::min(m_curExp, end));
  // With a speed of zero or less the bar could not climb to its end, so it counts as having
  // arrived.
  if (m_curExp < end && m_expSpeed > 0) return;
  if (isLastLevel) {
    m_expSlider->SetValue(end);
    m_isRunning = false;
  } else {
    ProcessLevelUp();
  }
}

void AfterHeroUIBase::ProcessLevelUp() {
  // What ran past the full bar is dropped, so one frame raises the level by one at most.
  m_curExp = 0;
  m_levelLabel->SetText(Str(m_levelPre, ++m_curLevel));
  if (m_levelUp) m_levelUp->SetActive(true);
}

AfterHeroUIMgr::AfterHeroUIMgr(Ref<GameObject> boxGO)
    : AfterHeroUIBase(boxGO),
      m_cardHead(New<NormalCardHeadUI>(boxGO->Find("HeroHead"))) {}

void AfterHeroUIMgr::SetData(Ref<AfterHaveHeadData> headData) {
  m_cardHead->SetData(headData->CardData, true);
  AfterHeroUIBase::SetData(headData->BaseData, "");
}

AfterMainHeroUIMgr::AfterMainHeroUIMgr(Ref<GameObject> boxGO)
    : AfterHeroUIBase(boxGO),
      m_playerName(GetComponentByName<Label>(boxGO, "Label_PlayerName")),
      m_playerHead(GetComponentByName<TextureWidget>(boxGO, "Sprite_HeadIcon")) {}

void AfterMainHeroUIMgr::SetData(Ref<AfterHeroBaseData> baseData, Text playerName, Ref<Material> headIcon,
                                 Text levelPre) {
  AfterHeroUIBase::SetData(baseData, levelPre);
  m_playerName->SetText(TextLayout::Literal(playerName));
  m_playerHead->SetMaterial(headIcon);
}

void AfterPlayerTextureHeadUIMgr::SetData(Ref<AfterHeroBaseData> baseData, Text playerName,
                                          Ref<Material> headTexture) {
  AfterMainHeroUIMgr::SetData(baseData, playerName, headTexture, Lang(1161));  // "before a level that was..."
}
