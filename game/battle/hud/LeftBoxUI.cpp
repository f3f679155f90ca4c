#include "game/battle/hud/LeftBoxUI.h"

#include "engine/ui/Sprite.h"
#include "engine/ui/TweenPosition.h"
#include "game/battle/hud/LeftBoxUIData.h"

LeftBoxUI::LeftBoxUI(Ref<GameObject> boxGO, Ref<GameObject> parent)
    : m_boxGO(boxGO),
      m_parent(parent ? parent : boxGO),
      m_selectGO(boxGO->Find("SelectBox")),
      m_bgSprite(boxGO->Get<Sprite>()),
      m_headSprite(boxGO->FindComponent<Sprite>("Sprite_Head")),
      m_tagSprite(boxGO->FindComponent<Sprite>("Sprite_Tag")),
      m_tweenPos(boxGO->GetOrAdd<TweenPosition>()),
      m_defaultX(m_parent->LocalPosition().x) {
  m_tweenPos->AddFinished({this, &LeftBoxUI::OnTweenFinish});
  m_tweenPos->SetOnGameTime(true);  // as fast as the battle
}

// Back in its slot, whatever it was doing.
void LeftBoxUI::Rest() {
  m_bgSprite->StopTask(m_fading);
  m_bgSprite->SetAlpha(1);
  m_tweenPos->SetEnabled(false);
  if (!(m_parent == m_boxGO)) m_boxGO->SetLocalPosition({});
}

void LeftBoxUI::SetData(const Ref<LeftBoxUIData>& data) {
  Rest();
  if (!data) return Hide();
  m_id = data->Id;
  m_showAlways = data->ShowAlways;
  m_parent->SetActive(true);
  m_boxGO->SetActive(true);
  m_bgSprite->SetSpriteName(data->MyTeam ? "landui" : "hongdui");
  m_headSprite->SetAtlas(data->HeadAtlas);
  m_headSprite->SetSpriteName(data->HeadIcon);
  m_tagSprite->Owner()->SetActive(!data->StateIcon.IsEmpty());
  m_tagSprite->SetSpriteName(data->StateIcon);
}

void LeftBoxUI::Hide() {
  m_boxGO->SetActive(false);
  m_parent->SetActive(false);
}

void LeftBoxUI::MoveParent(float way) {
  m_parent->SetLocalPosition({m_defaultX + way, m_parent->LocalPosition().y, 0});
}

void LeftBoxUI::PlayTween(Vec3 from, Vec3 to, bool inRow, const Callback<>& onFinish) {
  const Vec3 above = inRow ? Vec3() : Vec3{0, 50, 0};
  m_onFinish = onFinish;
  m_tweenPos->SetFrom(from + above);
  m_tweenPos->SetTo(to + above);
  m_tweenPos->ResetToBeginning();
  m_tweenPos->PlayForward();
}

void LeftBoxUI::OnTweenFinish() {
  if (!m_showAlways) m_tagSprite->Owner()->SetActive(false);
  std::exchange(m_onFinish, nullptr)();
}

void LeftBoxUI::PlayTweenAlpha(const Callback<>& onFinish) {
  m_onFinish = onFinish;
  m_bgSprite->StopTask(m_fading);
  m_fading = m_bgSprite->StartTask({this, &LeftBoxUI::Fade});
}

Task LeftBoxUI::Fade() {
  constexpr int steps = 10;
  for (int i = 1; i <= steps; ++i) {
    m_bgSprite->SetAlpha(1 - static_cast<float>(i) / steps);
    co_await Seconds(0.1);
  }
  co_await NextFrame();
  m_bgSprite->SetAlpha(1);
  std::exchange(m_onFinish, nullptr)();
}
