/*
 * Turns the battle's reports on one unit into changes of its bars, rising numbers and texts, state
 * icons, a target ring and speech. Bind ties it to a unit first; how the bars look is left to
 * subclasses through SetHeroHp and SetDamage. Health moves in two ways: SetDamage counts a blow as
 * it is shown, while ReadHp takes the unit's own properties and so sets right what the counting
 * missed. What comes back to an attacker gathers in ShowAttackDamage until SumUp tells it in one
 * go. Changes of states go through m_curStates, from which ResetStateIcons redraws the icon rows.
 */
#include "game/battle/hud/BattleUnitUI.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/BattleResults.h"
#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/battle/flow/SkillScene.h"
#include "game/battle/heroes/BattleHero.h"
#include "game/config/LanguageMap.h"
#include "game/heroes/speech/HeroSpeakDialog.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using Number = BattlePopups::Number;

BattleUnitUI::BattleUnitUI(Ref<BattlePopups> popups, Ref<HeroSpeakDialog> speakDialog)
    : m_popups(popups), m_speakDialog(speakDialog) {}

// Besides following the new unit, this clears the states, the sums and the block mark, so nothing
// gathered for an earlier unit shows up on this one.
void BattleUnitUI::Bind(const Ref<BattleHero>& unit, const Ref<Camera>& gameCamera) {
  m_heroEntity = unit->GetHeroEntity();
  m_gameCamera = gameCamera;
  m_popups->Follow(m_heroEntity, gameCamera);
  m_curStates.Clear();
  m_reflected = m_absorbed = 0;
  m_isHeldOff = false;
  ResetStateIcons();
}

// The battle may wait for what it says.
void BattleUnitUI::RemoveHero() {
  ShowHeroUI(false);
  RecyclePopups();
  // A speech that is prepared but not shown is dropped as well, or a later ShowHeroSpeak would
  // still bring it up.
  m_showDialog = false;
  if (m_speakDialog->Owner()->IsActive()) m_speakDialog->End();
}

void BattleUnitUI::Uninitiate() {
  m_popups->Destroy();
  if (m_speakDialog) Destroy(m_speakDialog->Owner());
}

// --- Health.

int BattleUnitUI::Property(const char* name) const {
  // Without a unit this gives 0; fractions are cut off.
  return m_heroEntity ? static_cast<int>(m_heroEntity->GetHeroProperty()->m_propertys.Find(name)) : 0;
}
void BattleUnitUI::ReadHp() {
  if (m_heroEntity) SetHeroHp(Property("hp_"), Property("hp_max_"));
}
// Only the reported half of the pair comes from the message. The other is read from the unit, so
// SetHeroHp gets both numbers each time.
void BattleUnitUI::setUnitPropCmd(const Text& name, double value) {
  if (name == "hp_") SetHeroHp(static_cast<int>(value), Property("hp_max_"));
  if (name == "hp_max_") SetHeroHp(Property("hp_"), static_cast<int>(value));
}
// On coming back the bars are set from the unit's properties, whatever was counted before the
// pause.
void BattleUnitUI::OnApplicationPause(bool paused) {
  if (!paused) ReadHp();
}

void BattleUnitUI::HideField(bool isHidden) {
  m_areBarsKept = isHidden;
  if (!isHidden) m_popups->ShowWhatWaits();
}

// --- Attacks.

Number BattleUnitUI::NumberOf(int damage) const {
  return damage < 0 ? Number::Recovery : Number::Damage;
}

// The bar moves first, by the signed sum: below zero it heals. The number is left out for a sum of
// 0, but the texts for a miss, an immunity or the states still rise. A null list of states is
// allowed.
void BattleUnitUI::ShowAttackedDamage(const Ref<SDamageInfo>& damage, int relation,
                                      const List<Text>& attackedStates) {
  static const Map<int, int> results = {{ESkillResult_MISSING, 1173}, {ESkillResult_IMMUNE, 1174}};
  int sum = damage->damage_sum_, result = damage->damage_result_;
  SetDamage(sum);
  if (sum) {
    // A critical result is asked for first, so a critical healing is shown as Critical and not as
    // Recovery.
    auto kind = result == ESkillResult_CRITICAL ? Number::Critical
                : sum < 0                       ? Number::Recovery
                                                : Number::Damage;
    const SkillScene* scene = SkillScene::GetShown();
    constexpr float smallest = 0.8f, largest = 1.25f, largestOnBoss = 1.7f, ofCrushed = 1.15f;
    constexpr float ofOne = 1.85f, ofMany = 0.78f;  // in a great skill's picture: as there is room
    constexpr std::size_t few = 4;
    float size = 1;
    // Only real damage is scaled; healing keeps size 1. With m_blow at 0.5 a common unit gets 0.8
    // + 0.45 * 0.5 = 1.025, and a boss outside a skill scene 0.8 + 0.9 * 0.5 = 1.25. In a scene
    // with a single target 1.025 becomes about 1.9; two to four targets leave it alone, and five
    // or more shrink it.
    if (sum > 0 && m_heroEntity)
      size = Lerp(smallest, m_heroEntity->m_isBoss && !scene ? largestOnBoss : largest, m_heroEntity->m_blow);
    if (sum > 0 && m_heroEntity && m_heroEntity->m_isCrushed) size *= ofCrushed;
    if (sum > 0 && scene) size *= scene->HowMany() == 1 ? ofOne : scene->HowMany() > few ? ofMany : 1;
    m_popups->ShowNumber(kind, sum, relation, size);
  }
  if (results.Contains(result)) m_popups->ShowText(Lang(results[result]), StateTypeEnum::RealStateType);
  if (!attackedStates) return;
  for (const Text& text : attackedStates) m_popups->ShowText(text, StateTypeEnum::AttackedState);
}

// Called for each result of a strike, so it adds up and shows nothing; SumUp empties the sums.
void BattleUnitUI::ShowAttackDamage(const Ref<SDamageInfo>& damage) {
  m_reflected += damage->damage_back_;
  m_absorbed += damage->absorb_hp_;
  m_isHeldOff |= damage->damage_result_ == ESkillResult_BLOCK;
}

// A hidden unit returns before the sums are emptied, so they wait and may grow until it is seen.
// With 30 reflected and 50 absorbed both numbers rise, and the bar moves once, by SetDamage(-20).
// Equal amounts leave the bar alone.
void BattleUnitUI::SumUp() {
  if (m_heroEntity && m_heroEntity->IsHidden()) return;  // it is told once he is seen again
  int back = std::exchange(m_reflected, 0), absorbed = std::exchange(m_absorbed, 0);
  if (back > 0) m_popups->ShowNumber(Number::Damage, back);
  if (absorbed > 0) m_popups->ShowNumber(Number::Recovery, absorbed);
  if (back != absorbed) SetDamage(back - absorbed);
  if (std::exchange(m_isHeldOff, false))
    m_popups->ShowText(LanguageMap::Named("Block"), StateTypeEnum::RealStateType);
}

// The bar isn't counted down here but read anew, so the unit's properties must already hold the
// result of this damage.
void BattleUnitUI::NormalDamage(int damage) {
  if (damage == 0) return;
  m_popups->ShowNumber(NumberOf(damage), damage);
  ReadHpAtOnce();
}
// The text rises even when the damage is 0 and NormalDamage shows no number.
void BattleUnitUI::ShowStateDamageCmd(int damage, const Text& text) {
  NormalDamage(damage);
  m_popups->ShowText(text, StateTypeEnum::StateDamage);
}
void BattleUnitUI::ShowAttackChange(const Text& text) {
  m_popups->ShowText(text, StateTypeEnum::AttackChange);
}
void BattleUnitUI::SetBeatBackSkill() {
  m_popups->ShowText(LanguageMap::Named("beatBack"), StateTypeEnum::RealStateType);
}
void BattleUnitUI::HandleUnitAttackEndCmd() {
  m_popups->RecycleFaded();
  ReadHp();
}

// --- States.

void BattleUnitUI::AddStateRow(const Ref<GameObject>& root) {
  auto atlas = PubMethod::GetAtlasByAtlasName("ShareResources/Icon_Buff_Atlas");
  StateRow row;
  // The icons must all be there, since they are used unchecked; a round label may be missing, and
  // ResetStateIcons then passes it over.
  for (std::size_t i = 0; i < row.icons.size(); ++i) {
    row.icons[i] = root->FindComponent<Sprite>(Str("StateIcon", i));
    row.icons[i]->SetAtlas(atlas);
    row.rounds[i] = row.icons[i]->Owner()->FindComponent<Label>("LevelLabel");
  }
  m_stateRows.push_back(row);
}

void BattleUnitUI::HandleAddStateCmd(const Ref<SkillState>& state, bool isNamed) {
  auto info = New<StateUIInfo>();
  info->Icon = state->state_data_->icon_;
  info->LeftRound = state->state_->left_round_;
  m_curStates.Set(state->state_->state_id_, info);
  ResetStateIcons();
  if (isNamed) m_popups->ShowText(state->state_data_->stateName_, StateTypeEnum::AttackState);
}
void BattleUnitUI::HandleRemoveStateCmd(int stateID) {
  m_curStates.Remove(stateID);
  ResetStateIcons();
}
void BattleUnitUI::HandleStateRoundChangeCmd(int stateID, int leftRound) {
  // A change for a state that isn't kept here is ignored.
  if (auto state = m_curStates.Find(stateID)) state->LeftRound = leftRound;
  ResetStateIcons();
}

// States without an icon are filtered out first, so they leave no gap in a row. With three left,
// slots 0 to 2 are on and 3 to 9 off; from the eleventh on, states are kept but not drawn.
void BattleUnitUI::ResetStateIcons() {
  auto shown =
      m_curStates.Values().FindAll([](const Ref<StateUIInfo>& state) { return !state->Icon.IsEmpty(); });
  for (auto& row : m_stateRows) {
    for (int i = 0; i < MAX_STATE_COUNT; ++i) {
      auto at = static_cast<std::size_t>(i);
      row.icons[at]->Owner()->SetActive(i < shown.Count());
      if (i >= shown.Count()) continue;
      row.icons[at]->SetSpriteName(shown[i]->Icon);
      // A count of 0 or less leaves the label empty.
      if (row.rounds[at]) row.rounds[at]->SetText(shown[i]->LeftRound > 0 ? ToText(shown[i]->LeftRound) : "");
    }
  }
}

// --- The player's choice. In a crowd only a ring tells whom an arrow means.

void BattleUnitUI::SetSkillTarget(const Ref<SSkillTarget>& target) {
  // The ring hangs on the unit's own object, so it goes where the unit goes.
  bool isFoe = target->target_type_ == TargetMark::Foe;
  if (m_heroEntity)
    m_ring = PubMethod::GetInstanceGObyPath(isFoe ? "PositionPoint/Foe" : "PositionPoint/PositionPoint",
                                            m_heroEntity->GetGameObject());
}
void BattleUnitUI::ClearTarget() {
  Destroy(std::exchange(m_ring, nullptr));
}

Text BattleUnitUI::TargetSprite(int targetType) {
  static const Map<int, Text> sprites = {
      {TargetMark::Any, "arrow1_y"}, {TargetMark::Friend, "arrow1_g"}, {TargetMark::Foe, "arrow1_r"}};
  return sprites.Find(targetType, "");
}

// --- What it says.

void BattleUnitUI::SetHeroSpeak(const Text& text, float seconds, const Callback<>& ended) {
  m_showDialog = true;
  m_speakDialog->SetContents(text, seconds, ended);
}
void BattleUnitUI::ShowHeroSpeak() {
  // Taking the flag down here lets each prepared speech be shown once. Bind must have come before,
  // as the camera and the unit are used.
  if (std::exchange(m_showDialog, false)) m_speakDialog->Show(m_gameCamera, m_heroEntity->GetGameObject());
}
