/*
 * Switches a chest between its three looks. The name of the shut sprite is read once, at
 * construction, and the other names are derived from it, so a chest has to be constructed while
 * its sprite is still the shut one.
 */
#include "game/activities/common/RewardChest.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TweenScale.h"
#include "game/ui/VNCommonFunc.h"

// How tables call one as an icon.
static const Theme::Names chestNames{
    {"Treasure", "Chest_Gold"}, {"treasure", "Chest_Gold"}, {"Chest", "Chest_Gold"}};

RewardChest::RewardChest(Ref<GameObject> chest)
    : m_chest(chest), m_shutLook(chest->First<Sprite>()->GetSpriteName()) {}

void RewardChest::WhenTouched(Callback<> touched) {
  VNCommonFunc::ChangeBtnMsg(m_chest, {this, [touched](Ref<GameObject>) { touched(); }});
}

// Built from m_shutLook and not from the current name, or endings would pile up: "Chest_Gold"
// becomes "Chest_Gold_Ready" and then "Chest_Gold_Empty". Light, check mark and beat may be
// absent; the sprite may not.
void RewardChest::SetState(GiftState state) {
  const char* ending = state == GiftState::Open ? "_Ready" : state == GiftState::Empty ? "_Empty" : "";
  m_chest->First<Sprite>()->SetSpriteName(Str(m_shutLook, ending));
  if (auto light = m_chest->Find("FXU_LIGHT02")) light->SetActive(state == GiftState::Open);
  if (auto check = m_chest->Find("Sprite_Emptied")) check->SetActive(state == GiftState::Empty);
  auto beat = m_chest->First<TweenScale>();
  if (!beat) return;
  beat->SetEnabled(state == GiftState::Open);
  if (state == GiftState::Open) {
    beat->PlayForward();
  } else {
    // A beat that is stopped halfway would leave the chest at whatever size it had just then.
    beat->Owner()->SetLocalScale({1, 1, 1});
  }
}

void RewardChest::SetValue(int value) {
  if (auto label = m_chest->First<Label>()) label->SetText(Str(value));
}
