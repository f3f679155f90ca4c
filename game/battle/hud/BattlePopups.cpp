/*
 * Shows pooled popups over the unit that Follow was given. ShowNumber and ShowText both fetch
 * theirs through Take, which places it over the unit, and then let TakesRoom keep numbers and
 * words apart. While the scene of a great skill is shown, a text other than a lone outcome goes to
 * m_waiting, and ShowWhatWaits later sends it through ShowText again. Popups stay active until
 * Recycle or RecycleFaded gives them back to their pools, so IsSeen has to tell the faded ones
 * from those still being read.
 */
#include "game/battle/hud/BattlePopups.h"

#include <algorithm>

#include "abi/BattleEnums.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/battle/flow/SkillScene.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/hud/TakesRoom.h"
#include "game/core/VornCore.h"
#include "game/native/model/BattleUnits.h"
#include "game/resources/GameResourceMgr.h"
#include "game/resources/ResourcePool.h"
#include "game/scene/plates/PlateOverScene.h"
#include "game/ui/widgets/UISpriteLabel.h"

namespace {

constexpr int copies = 6;

Ref<ResourcePool> MakePool(const char* path, const Ref<GameObject>& parent) {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  return New<ResourcePool>(resources->GetResourceByPath<GameObject>(path), copies, parent);
}

// The table follows the values of StateTypeEnum, 0 to 4, so a new kind needs its colour at the
// same index.
Color ColorOf(StateTypeEnum kind) {
  const Color colors[] = {Color::FromBytes(255, 149, 64), Color::FromBytes(228, 150, 255),
                          Color::FromBytes(201, 209, 214), Color::FromBytes(244, 50, 1),
                          Color::FromBytes(255, 250, 235)};
  return colors[static_cast<int>(kind)];
}

// Each stays until its attack ends, though it has faded.
bool IsSeen(const Ref<GameObject>& popup) {
  return popup->First<ClipPlayer>()->IsPlaying();
}

}  // namespace

// The order of the pools matters: the first three are indexed by Number, and the texts are reached
// with back(). The pool of the texts starts under numbersParent too, but Take moves each popup to
// the parent it is given.
BattlePopups::BattlePopups(Ref<GameObject> numbersParent, Ref<GameObject> textsParent)
    : m_numbersParent(numbersParent),
      m_textsParent(textsParent),
      m_pools{MakePool("FieldSys/CritValueInfo", numbersParent),
              MakePool("FieldSys/DamageValueInfo", numbersParent),
              MakePool("FieldSys/RecoveryValueInfo", numbersParent),
              MakePool("FieldSys/HeroStateType", numbersParent)} {}

void BattlePopups::Follow(Ref<BattleHeroEntity> unit, Ref<Camera> gameCamera) {
  m_unit = unit;
  // Texts still waiting belong to the former unit and would otherwise be told over the new one.
  m_waiting.clear();
  m_gameCamera = gameCamera;
}

// So far above its bar, or above who flies from it; beside a boss, whose weapon and plumes stand high.
Ref<GameObject> BattlePopups::Take(const Ref<ResourcePool>& pool, const Ref<GameObject>& parent, float up) {
  auto popup = pool->ActiveObject();
  popup->SetParent(parent, false);
  // A pooled popup may still have the placement of its last use. Without a unit it stays at this
  // reset placement, only raised by up.
  popup->ResetPlacement();
  if (m_unit) PlaceOverScene(popup, m_gameCamera, m_unit->GetBloodAttachPos() + m_unit->WhereHeGoes());
  constexpr float beside = 170, besideAlone = 250;  // there it is larger
  const SkillScene* scene = SkillScene::GetShown();
  float aside = 0;
  if (m_unit && m_unit->m_isBoss && scene && scene->HowMany() == 1) {
    aside = -besideAlone;
  } else if (m_unit && !m_unit->IsStaged()) {
    // A boss's popup goes to the left by a distance that shrinks with its size there: at 0.8 it is
    // 136 instead of 170.
    aside = m_unit->m_isBoss ? -beside * SizeThere() : BesideFaces(up);
  }
  popup->SetLocalPosition(popup->LocalPosition() + Vec3{aside, up, 0});
  return popup;
}

// Who stands behind the unit isn't hidden by what is told of it, nor does it seem to be told of him.
float BattlePopups::BesideFaces(float up) const {
  // Needs m_unit, which Take has checked before it calls this.
  constexpr float wide = 84, high = 44;
  if (!m_gameCamera) return 0;
  auto seen = [&](Vec3 point) {
    // A viewport point runs from 0 to 1, so it is scaled to the size of the UI, in whose units
    // wide, high and up are given.
    Vec3 at = m_gameCamera->WorldToViewport(point);
    return Vec2{at.x * ScreenInUI().width, at.y * ScreenInUI().height};
  };
  Vec2 own = seen(m_unit->GetBloodAttachPos() + m_unit->WhereHeGoes()) + Vec2{0, up};
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
    auto other = hero->GetHeroEntity();
    if (other == m_unit || other->GetIsDead() || other->IsHidden()) continue;
    Vec2 away = own - seen(other->GetEffectAttachPos(EffectAttachPoint::FX_Head));
    // The shift leaves the popup exactly 84 from the other's head, on the side where it already
    // is: 30 to the right of it gives 84 - 30 = 54 more, 30 to the left gives -54. The first head
    // that is too near decides, and later heroes aren't looked at.
    if (std::abs(away.x) < wide && std::abs(away.y) < high) return std::copysign(wide, away.x) - away.x;
  }
  return 0;
}

// Of who stands far away it is smaller, or it would hide him.
float BattlePopups::SizeThere() const {
  constexpr float least = 0.72f, figure = 2, near = 0.19f;  // of the picture's height
  if (!m_unit || !m_gameCamera) return 1;
  Vec3 feet = m_unit->GetPosition(), head = feet + Vec3{0, figure, 0};
  float high = m_gameCamera->WorldToViewport(head).y - m_gameCamera->WorldToViewport(feet).y;
  // The figure's height on the screen gives the size: 0.152 of the picture makes 0.152 / 0.19 =
  // 0.8, while 0.1 would make 0.53 and is held at 0.72. It never grows above 1.
  return Clamp(high / near, least, 1.f);
}

void BattlePopups::ShowNumber(Number kind, int amount, int relation, float size) {
  constexpr float overTheBar = 32, higher = 110;  // the heavier the blow, the higher he flies
  if (m_unit && m_unit->IsHidden()) return;
  // A size of 1 or less stays at 32, and 1.5 gives 32 + 55 = 87. This uses the size as it was
  // passed, before SizeThere shrinks it, so that distance doesn't lower the popup.
  float up = overTheBar + higher * std::max(size - 1, 0.f);
  auto popup = Take(m_pools[static_cast<std::size_t>(kind)], m_numbersParent, up);
  size *= SizeThere();
  popup->SetLocalScale({size, size, 1});
  auto digits = popup->FindComponent<UISpriteLabel>("SpriteLabel_Damage");
  bool isOwn = m_unit && m_unit->m_teamIdx == TEAM_IDX::MY_TEAM;
  // Set at each use, since a pooled popup may have last shown a wound of the other side.
  if (kind == Number::Damage) digits->NumPre = isOwn ? "fight_loss_" : "fight_hit_";
  digits->SetText(ToText(std::abs(amount)));
  digits->Reposition();
  if (auto mark = popup->FindComponent<Sprite>("Sprite_Relation")) {
    mark->SetEnabled(relation != EForceRelationType_None);
    mark->SetSpriteName(relation == EForceRelationType_Enhance ? "Strength" : "Weak");
  }
  // The words stand above it, even if they were there before.
  auto words = m_pools.back()->GetActiveObjects();
  // First all words make room, then the number finds its place, and only then do the words settle
  // around it. In another order the number would give way to words that are about to move.
  for (auto word : words) word->Get<TakesRoom>()->MakeRoom();
  popup->Get<TakesRoom>()->StandClear();
  for (auto word : words) word->Get<TakesRoom>()->StandClear();
  // Comes after the scale is set, because CountUp takes the popup's present scale as that of the
  // whole number.
  CountUp(popup, std::abs(amount));
  // The second clip is for a unit that this blow has slain, unless it is a boss or staged.
  bool falls = m_unit && !m_unit->IsStaged() && !m_unit->m_isBoss && GameClient::isSlain(m_unit->m_heroID);
  auto moves = popup->FindComponent<ClipPlayer>("Animation");
  moves->Play(moves->GetClips()[falls ? 1 : 0]->GetName());
}

// A great skill that strikes twice shows half of it first: the second blow makes it whole, and larger.
void BattlePopups::CountUp(const Ref<GameObject>& number, int amount) const {
  constexpr float smaller = 0.75f;
  const SkillScene* scene = SkillScene::GetShown();
  float left = scene ? scene->LeftUntilLastBlow() : 0;
  // Without a scene, or with no blow left to come, the full amount set by ShowNumber stays as it
  // is.
  if (left <= 0) return;
  auto show = [digits = number->FindComponent<UISpriteLabel>("SpriteLabel_Damage").Get(),
               number = number.Get()](int part, Vec3 size) {
    digits->SetText(ToText(part));
    digits->Reposition();
    number->SetLocalScale(size);
  };
  Vec3 whole = number->LocalScale();
  // Halving drops the remainder, so 101 shows 50 first; the second call shows the whole amount,
  // not a sum of halves, and restores the scale.
  show(amount / 2, whole * smaller);
  auto clock = number->Get<TakesRoom>();
  clock->After(left, {clock.Get(), [=] { show(amount, whole); }});
}

void BattlePopups::ShowText(const Text& text, StateTypeEnum kind) {
  constexpr float overTheNumber = 80, inItsPlace = 16, afterTheNumber = 0.25f;  // seconds
  auto isShown = [](const Ref<ResourcePool>& popups) {
    return popups->GetActiveObjects().FindIndex(IsSeen) >= 0;
  };
  if (text.IsEmpty() || (m_unit && m_unit->IsHidden())) return;
  bool isOutcome = kind == StateTypeEnum::RealStateType;  // of the blow: nothing is read before it
  // An outcome stands alone when none of the three number pools has a popup still playing; the
  // last pool, that of the texts, is left out of the search.
  bool isAll = isOutcome && std::none_of(m_pools.begin(), m_pools.end() - 1, isShown);
  // In a scene only a lone outcome is shown at once. Other texts are kept with their kind, so that
  // ShowWhatWaits can repeat the same call.
  if (SkillScene::GetShown() && !isAll) return m_waiting.push_back({text, kind});
  auto popup = Take(m_pools.back(), m_textsParent, isAll ? inItsPlace : overTheNumber);
  if (auto label = popup->FindComponent<Label>("DamageLabel")) {
    constexpr int usual = 26, large = 32, alone = 46, ofBoss = 58;
    bool isBoss = m_unit && m_unit->m_isBoss;
    label->SetText(text);
    label->SetColor(ColorOf(kind));
    // A lone outcome is the whole message, so it gets 46, or 58 for a boss; beside a number it
    // gets 32, and other texts 26.
    label->SetFontSize(isAll ? (isBoss ? ofBoss : alone) : isOutcome ? large : usual);
  }
  popup->Get<TakesRoom>()->StandClear();
  if (auto clips = popup->First<ClipPlayer>()) {
    // An outcome enters its clip a quarter of a second in. The others are set to 0 explicitly,
    // since the clip may have been left elsewhere by the popup's last use.
    clips->Find(clips->GetClip()->GetName())->time = isOutcome ? afterTheNumber : 0;
    clips->Play();
  } else {
    EngineLog(LogLevel::Error, "Debug : animationは見つかりません");
  }
}

void BattlePopups::ShowWhatWaits() {
  // The list is emptied before the loop, because ShowText may add to m_waiting again while a scene
  // is shown. For a slain unit the texts are thus dropped, not kept for later.
  auto waiting = std::exchange(m_waiting, {});
  if (m_unit && GameClient::isSlain(m_unit->m_heroID)) return;
  for (const auto& [text, kind] : waiting) ShowText(text, kind);
}

void BattlePopups::Recycle() {
  // Takes back the popups that are still playing as well, unlike RecycleFaded.
  for (auto& pool : m_pools) pool->InActiveAll();
}

void BattlePopups::RecycleFaded() {
  for (auto& pool : m_pools) {
    for (auto popup : pool->GetActiveObjects()) {
      if (!IsSeen(popup)) pool->InActiveObject(popup);
    }
  }
}

void BattlePopups::Destroy() {
  for (auto& pool : m_pools) pool->Uninitiate();
}
