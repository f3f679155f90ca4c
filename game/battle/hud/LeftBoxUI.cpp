/*
 * Shows one head of the row and moves it in two ways, a glide by a TweenPosition and a fall by a
 * task. Both share m_onFinish, so whichever starts last replaces the callback of the other.
 * SetData goes through Rest first, which breaks off either movement without calling back.
 */
#include "game/battle/hud/LeftBoxUI.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenPosition.h"
#include "game/battle/hud/LeftBoxUIData.h"
#include "game/ui/pubmethod/Icons.h"

// m_defaultX is read through m_parent, so m_parent must stay declared before it in the class.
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
  constexpr float slidesFor = 0.4f;
  m_tweenPos->SetDuration(slidesFor);
  m_tweenPos->SetOnGameTime(true);  // as fast as the battle
}

// Back in its slot, whatever it was doing.
void LeftBoxUI::Rest() {
  m_bgSprite->StopTask(m_falling);
  m_bgSprite->SetAlpha(1);
  m_boxGO->SetLocalEuler({});
  m_tweenPos->SetEnabled(false);
  // Without a slot the box's own position is its place in the row, and must not be set to zero.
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
  // Counted from m_defaultX, not from where it is now: calling it twice with 10 leaves it 10 away,
  // not 20.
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
  // Emptied before it is called, so that the callback can itself start the next move and set a new
  // one.
  std::exchange(m_onFinish, nullptr)();
}

void LeftBoxUI::Fall(const Callback<>& onFinish) {
  m_onFinish = onFinish;
  m_bgSprite->StopTask(m_falling);
  // The head keeps this other atlas after the fall, until SetData gives it one again.
  if (auto atlas = m_headSprite->GetAtlas())
    m_headSprite->SetAtlas(PubMethod::GetAtlasByAtlasName(atlas->GetPath(), false, true));
  m_tagSprite->Owner()->SetActive(false);
  m_falling = m_bgSprite->StartTask({this, &LeftBoxUI::FallDown});
}

// Its picture is grey by then. It tips over, and drops out of the row.
Task LeftBoxUI::FallDown() {
  constexpr double tipsFor = 0.12, dropsFor = 0.28;
  constexpr float tipped = -24, deep = 70;
  Vec3 place = m_boxGO->LocalPosition();
  for (double passed = 0; passed < tipsFor + dropsFor; passed += Clock::Delta()) {
    float tips = Clamp01(static_cast<float>(passed / tipsFor));
    float drops = Clamp01(static_cast<float>((passed - tipsFor) / dropsFor));
    // Tips fast and then slows: halfway it stands at -18 of -24 degrees. The drop does the
    // opposite, with 17.5 of 70 halfway.
    m_boxGO->SetLocalEuler({0, 0, tipped * tips * (2 - tips)});
    m_boxGO->SetLocalPosition(place - Vec3{0, deep * drops * drops, 0});
    m_bgSprite->SetAlpha(1 - drops);
    co_await NextFrame();
  }
  // Rest stops the task in m_falling, which would be this very one if the number weren't cleared
  // first. Rest also makes the box upright and opaque again, so whoever waits for the callback has
  // to hide it or give it new data there.
  m_falling = -1;
  Rest();
  std::exchange(m_onFinish, nullptr)();
}
