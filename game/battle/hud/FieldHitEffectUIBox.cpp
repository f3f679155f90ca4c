/*
 * Shows a number that climbs step by step to the highest one given, then stays and fades. SetCount
 * starts two tasks on the box's widget: Appear brings the box into sight, CountUp raises the label
 * and may end in Hide. m_preCount is what is shown and m_maxCount where it goes; m_curCorourine
 * and m_inDelayShow keep either task from being started twice.
 */
#include "game/battle/hud/FieldHitEffectUIBox.h"

#include "engine/ui/TweenAlpha.h"
#include "engine/ui/Widget.h"
#include "game/ui/widgets/UISpriteLabel.h"

namespace {

// A task can be cut short, when the battle's screen is hidden: what says that it runs must not outlive it.
class WhileRunning {
 public:
  explicit WhileRunning(std::function<void()> atEnd) : m_atEnd(std::move(atEnd)) {}
  WhileRunning(const WhileRunning&) = delete;
  WhileRunning& operator=(const WhileRunning&) = delete;
  // Runs when the task ends by itself and also when it is stopped, since its locals are destroyed
  // then too.
  ~WhileRunning() { m_atEnd(); }

 private:
  std::function<void()> m_atEnd;
};

}  // namespace

FieldHitEffectUIBox::FieldHitEffectUIBox(Ref<GameObject> boxGO, bool delayShow, int startShowCount)
    : m_boxGO(boxGO),
      m_mainBox(boxGO->Find("CountBox")),
      m_boxWidget(boxGO->GetOrAdd<Widget>()),
      m_countLabel(boxGO->FindComponent<UISpriteLabel>("SpriteLabel_Count")),
      m_tweenAlpha(m_mainBox->GetOrAdd<TweenAlpha>()),
      m_delayShow(delayShow),
      m_startShowCount(startShowCount) {
  m_tweenAlpha->SetFrom(1);
  m_tweenAlpha->SetTo(0);
  m_tweenAlpha->SetFinished({this, &FieldHitEffectUIBox::RealHide});
}

void FieldHitEffectUIBox::SetCount(int count, bool finishHide) {
  if (!m_boxGO || count <= m_maxCount) return;
  bool isSeen = m_boxGO->Parent()->IsActiveInHierarchy();
  // Only remembered, so that the climb later starts there: after an unseen 5, a visible 8 runs 5,
  // 6, 7, 8.
  if (count < m_startShowCount || !isSeen) return CountUnseen(count);
  m_maxCount = count;
  // Takes back a fade that has already begun.
  m_tweenAlpha->ResetToBeginning();
  m_tweenAlpha->SetEnabled(false);
  m_finishHide = finishHide;
  m_show = true;
  m_boxGO->SetActive(true);
  if (!m_inDelayShow) m_boxWidget->StartTask({this, &FieldHitEffectUIBox::Appear});
  if (m_curCorourine >= 0) {
    // A climb that is still running skips ahead: at 6 on its way to 8, a new 12 ends the loop at
    // its next step and is written at once.
    m_preCount = m_maxCount;
  } else {
    SetRealCount(m_preCount);
    m_curCorourine = m_boxWidget->StartTask({this, &FieldHitEffectUIBox::CountUp});
  }
}

void FieldHitEffectUIBox::CountUnseen(int count) {
  m_preCount = m_maxCount = std::max(count, m_maxCount);
}

Task FieldHitEffectUIBox::CountUp() {
  constexpr double stepSeconds = 0.2;
  std::function<void()> forget = [this] { m_curCorourine = -1; };
  WhileRunning counting(forget);
  while (m_preCount < m_maxCount) {
    SetRealCount(m_preCount + 1);
    co_await Seconds(stepSeconds);
  }
  SetRealCount(m_maxCount);
  co_await NextFrame();
  if (m_finishHide) Hide(false);
}

Task FieldHitEffectUIBox::Appear() {
  m_inDelayShow = true;
  // Stays true while the number is in sight, so further counts don't hide it and let it appear
  // again. If the task was cut short before that, it is false and the next count may start it
  // anew.
  std::function<void()> forget = [this] { m_inDelayShow = m_mainBox && m_mainBox->IsActive(); };
  WhileRunning appearing(forget);
  m_mainBox->SetActive(false);
  co_await (m_delayShow ? Seconds(0.5) : NextFrame());
  m_mainBox->SetActive(true);
  m_countLabel->Reposition();
}

void FieldHitEffectUIBox::SetRealCount(int count) {
  m_preCount = count;
  m_countLabel->SetText(ToText(count));
}

void FieldHitEffectUIBox::Hide(bool isReal) {
  constexpr float staySeconds = 2, fadeSeconds = 1;
  if (!m_boxGO) return;
  StopCoroutine();
  SetRealCount(m_maxCount);
  // RealHide hides the box only while this is false; a SetCount during the fade sets it again.
  m_show = false;
  if (isReal) return RealHide();
  m_tweenAlpha->SetDelay(staySeconds);
  m_tweenAlpha->SetDuration(fadeSeconds);
  m_tweenAlpha->ResetToBeginning();
  m_tweenAlpha->PlayForward();
}

// A number that came during the fade keeps it.
void FieldHitEffectUIBox::RealHide() {
  if (!m_show) {
    m_boxWidget->StopAllTasks();
    m_boxGO->SetActive(false);
  }
  m_inDelayShow = false;
}

void FieldHitEffectUIBox::ClearCount() {
  StopCoroutine();
  // The label isn't touched, but any number above 0 counts as new again.
  m_preCount = m_maxCount = 0;
}

void FieldHitEffectUIBox::StopCoroutine() {
  if (m_boxWidget) m_boxWidget->StopTask(m_curCorourine);
  m_curCorourine = -1;
}

void FieldHitEffectUIBox::Destory() {
  StopCoroutine();
  // SetCount and Hide return early without the box, so late calls do nothing.
  m_boxGO = m_mainBox = nullptr;
  m_boxWidget = nullptr;
  m_countLabel = nullptr;
  m_tweenAlpha = nullptr;
}
