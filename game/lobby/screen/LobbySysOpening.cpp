// How the lobby presents a system that has just opened: its icon shows on a dark screen and flies to the
// place of its button, while the others of its group make room.
#include "engine/base/Math.h"
#include "engine/stage/Particles.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenPosition.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/ui/pubmethod/Templates.h"

namespace {
constexpr float iconRests = 1.2f, iconFlies = 0.85f;
constexpr float buttonRests = 1.3f, buttonMoves = 1;

// All that run at one time begin from the start, in local places.
void Move(const Ref<TweenPosition>& tween, Vec3 from, Vec3 to, float delay, float seconds) {
  tween->SetFrom(from);
  tween->SetTo(to);
  tween->SetDelay(delay);
  tween->SetDuration(seconds);
  tween->PlayForward();
  tween->ResetToBeginning();
  tween->SetEnabled(true);
}
}  // namespace

void LobbySysUI::PlayOpen(Text name, Text icon, Callback<> finishCall) {
  auto known = Find(name);
  if (!known) return finishCall();
  auto button = known->object;
  m_finishCall = finishCall;
  m_oprBtnName = name;
  for (const SlotGroup& group : m_groups) {
    int index = group.buttons.IndexOf(button);
    if (index >= 0) return PlayVOrHOpen(group, icon, index);
  }
  PlayCenterTo(button, icon);
}

// To somebody in the town, or to the edge of the screen behind which he is.
void LobbySysUI::PlayOpenAt(const Ref<GameObject>& plate, Text icon, Callback<> finishCall) {
  m_finishCall = finishCall;
  m_oprBtnName = "";
  PlayCenterTo(plate, icon);
}

void LobbySysUI::PlayVOrHOpen(const SlotGroup& group, Text iconName, int index) {
  int slot = 0;
  for (int i = 0; i < group.buttons.Count(); ++i) {
    auto button = group.buttons[i];
    if (i == index) {
      group.slots[slot]->SetActive(true);
      PlayCenterTo(group.slots[slot++], iconName);
    } else if (button->IsActive()) {
      auto place = group.slots[slot++];
      if (button->Parent() != place) PlayMoveToNextPos(button->Parent(), place, button);
    }
  }
}

void LobbySysUI::PlayCenterTo(const Ref<GameObject>& target, Text iconName) {
  ShowNewOpen(true);
  PlayOpenParticle(m_newSysOpenGo01, "ParticleUIPrefab/FXU_NewSysOpen01", m_funcSpr->Owner());
  m_funcSpr->SetSpriteName(iconName);
  auto tween = m_funcSpr->Owner()->GetOrAdd<TweenPosition>();
  tween->SetFinished({this, &LobbySysUI::OpenBtnFinish});
  constexpr float right = 600, top = 330;
  Vec3 place = m_funcSpr->Owner()->Parent()->ToLocal(target->Position());
  place = {Clamp(place.x, -right, right), Clamp(place.y, -top, top), 0};
  Move(tween, {}, place, iconRests, iconFlies);
}

void LobbySysUI::PlayMoveToNextPos(const Ref<GameObject>& from, const Ref<GameObject>& to,
                                   const Ref<GameObject>& btn) {
  btn->SetActive(true);
  to->SetActive(true);
  Move(btn->GetOrAdd<TweenPosition>(), btn->LocalPosition(), to->LocalPosition() - from->LocalPosition(),
       buttonRests, buttonMoves);
}

void LobbySysUI::PlayOpenParticle(Ref<GameObject>& effect, Text path, const Ref<GameObject>& parent) {
  if (!effect) effect = PubMethod::GetInstanceGObyPath(path, parent);
  if (!effect) return;
  PubMethod::DefineChildPosition(effect, parent);
  for (auto particles : effect->All<Particles>()) particles->Play();
}

void LobbySysUI::OpenBtnFinish() {
  m_funcSpr->SetSpriteName("");  // the next one comes when it is dark already
  if (auto button = Find(m_oprBtnName)) {
    button->object->SetActive(true);
    PlayOpenParticle(m_newSysOpenGo02, "ParticleUIPrefab/FXU_NewSysOpen02", button->object);
  }
  for (const SlotGroup& group : m_groups) SortNeedRePosBtn(group, true, true);
  std::exchange(m_finishCall, nullptr)();
}
