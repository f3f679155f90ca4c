/*
 * Fills up to three slots with the skills of the acting hero and draws their cost, cooldown and
 * rage. A turn is built in steps: SetCurSkillHeroID and SetAngryPoint first, then SetSkils, which
 * clears the slots, then SkillAvailable for the answers, and last HandleCoolDownCmd, which draws
 * them. Pressing a button fades in the tip, and releasing it passes the skill's id to the choose
 * callback and fades the tip out. One tween serves both fades, with m_isPress telling which of
 * them has ended.
 */
#include "game/battle/hud/BattleSkillPanel.h"

#include "abi/BattleResults.h"
#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenAlpha.h"
#include "game/config/LanguageMap.h"
#include "game/native/Client.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/GameClientUnit.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"

using namespace VNCommonFunc;

// The labels are looked up in m_skillTipsGO, so that member must stay declared before them in the
// class: members are initialised in the order of their declaration.
BattleSkillPanel::BattleSkillPanel(Ref<GameObject> battlePanel, Callback<int> choose,
                                   Callback<Ref<GameObject>> guideEvent)
    : m_choose(choose),
      m_guideEvent(guideEvent),
      m_skillPanel(battlePanel->Find("Panel_SkillBtns")),
      m_skillTipsGO(battlePanel->Find("SkillTips")),
      m_skillTipName(m_skillTipsGO->FindComponent<Label>("SkillNameLabel")),
      m_skillTips(m_skillTipsGO->FindComponent<Label>("SkillTipsLabel")),
      m_skillCDLabel(m_skillTipsGO->FindComponent<Label>("Label_CD")),
      m_angryLabel(battlePanel->FindComponent<Label>("Label_AngryNum")),
      m_skillTipsBackground(m_skillTipsGO->FindComponent<Sprite>("SkillTipsBackground")),
      m_tipsAlpha(m_skillTipsGO->GetOrAdd<TweenAlpha>()) {
  for (int i = 0; i < MAX_SKILL_COUNT; ++i) {
    auto box = battlePanel->Find(Str("Button_Skill", i));
    m_slots[static_cast<std::size_t>(i)] = {.box = box,
                                            .button = box->Find("Button_Skill"),
                                            .angryBox = box->Find("Angry_Box"),
                                            .icon = box->FindComponent<TextureWidget>("Sprite_SkillIcon"),
                                            .typeMark = box->FindComponent<Sprite>("Sprite_SkillType"),
                                            .selected = box->FindComponent<Sprite>("Background2"),
                                            .angry = box->FindComponent<Label>("Label_AngryCount"),
                                            .coolDown = box->FindComponent<Label>("CDNum"),
                                            .coolDownBar = box->FindComponent<Slider>("CDUISlider"),
                                            .skill = nullptr};
    // The index is captured by value, and the skill is looked up at the time of the press, so the
    // handlers stay valid when SetSkils refills the slots.
    AddBtnMsg(box, "Button_Skill", {this, [this, i] { SkillPress(i); }}, Trigger::OnPress);
    AddBtnMsg(box, "Button_Skill", {this, [this, i] { SkillRelease(i); }}, Trigger::OnRelease);
  }
  auto angry = battlePanel->Find("Angry");
  for (std::size_t i = 0; i < m_angryGos.size(); ++i) m_angryGos[i] = angry->Find(Str("Sprite", i));
  m_tipsAlpha->AddFinished({this, &BattleSkillPanel::OnTipsAlphaFinish});
  ShowSkill(false);
}

void BattleSkillPanel::ShowSkill(bool show) {
  m_skillPanel->SetActive(show);
  // The assignment is meant: it ends the press and hides the tip with the same false.
  if (!show) m_skillTipsGO->SetActive(m_isPress = false);
}

// --- The skills of a turn.

void BattleSkillPanel::SetSkils(const List<Skill>& skills, const Skill& defaultSkill) {
  for (auto& slot : m_slots) {
    slot.skill = nullptr;
    // The answers of the last turn are forgotten, so SkillAvailable has to be called after this
    // method, not before.
    slot.available.reset();
    slot.box->SetActive(false);
  }
  std::size_t next = 0;
  Fill(m_slots[next++], defaultSkill);
  for (int i = 0; i < std::min(skills.Count(), MAX_SKILL_COUNT); ++i) {
    // The default skill already has the first slot and isn't repeated. With default 7, a list of
    // 7, 8, 9 fills the slots with 7, 8, 9; a list of 8, 9, 10 gives 7, 8, 9, and 10 finds no
    // slot.
    if (skills[i]->skill_id_ == defaultSkill->skill_id_ || next == m_slots.size()) continue;
    Fill(m_slots[next++], skills[i]);
  }
  m_skillTipsGO->SetActive(false);
  SetSliderValue();
}

void BattleSkillPanel::Fill(Slot& slot, const Skill& skill) {
  // The first slot is the default one, known by its address; it starts as the selected skill.
  bool isDefault = &slot == &m_slots[0];
  int cost = skill->cost_angry_;
  slot.skill = skill;
  slot.box->SetActive(true);
  slot.icon->SetMaterial(PubMethod::GetSkillIcon(skill->skillIcon_, false));
  slot.selected->Owner()->SetActive(isDefault);
  slot.typeMark->SetSpriteName(skill->skillIcon1_);
  slot.angryBox->SetActive(cost != 0);
  // The default skill shows its figure as "X" and the number. The others show it in red when
  // m_angryPoint is below the cost, else in green, so the points must be set before the slots are
  // filled.
  slot.angry->SetText(isDefault ? Str("X", cost)
                                : Str(m_angryPoint < cost ? "[f40c0c]" : "[0cda11]", cost, "[-]"));
  ShowCoolDown(slot, 0);
}

// The pointer leads into m_slots and is null when no slot has the skill; empty slots are passed
// over.
BattleSkillPanel::Slot* BattleSkillPanel::SlotOf(int skillID) {
  for (auto& slot : m_slots) {
    if (slot.skill && slot.skill->skill_id_ == skillID) return &slot;
  }
  return nullptr;
}

BattleSkillPanel::Skill BattleSkillPanel::SkillOf(const Ref<GameObject>& button) const {
  for (auto& slot : m_slots) {
    if (slot.button == button) return slot.skill;
  }
  return nullptr;
}

void BattleSkillPanel::SkillAvailable(const Skill& skill, int available) {
  // Only stored here; the slot is redrawn by the next HandleCoolDownCmd.
  if (auto slot = SlotOf(skill->skill_id_)) slot->available = available;
}

void BattleSkillPanel::SkillSelected(const Skill& skill) {
  // A skill that isn't on the panel leaves the present selection alone, rather than clearing all
  // marks.
  if (!SlotOf(skill->skill_id_)) return;
  for (auto& slot : m_slots)
    slot.selected->Owner()->SetActive(slot.skill && slot.skill->skill_id_ == skill->skill_id_);
}

void BattleSkillPanel::HandleCoolDownCmd(const Map<int, Map<int, int>>& heroCoolDown) {
  auto skills = heroCoolDown.Find(m_curSkillHeroID);
  if (!skills) return;
  for (auto [id, left] : skills) {
    // A skill without an answer yet is left as Fill drew it.
    if (auto slot = SlotOf(id); slot && slot->available) ShowCoolDown(*slot, left);
  }
}

// Grey while it can't be cast, whatever the reason.
void BattleSkillPanel::ShowCoolDown(const Slot& slot, int leftRounds) {
  // A slot without an answer counts as castable, which is what Fill relies on when it draws a
  // fresh slot with 0 rounds left.
  int rounds = slot.skill->cooldown_round_, available = slot.available.value_or(SkillAnswer::CanCast);
  bool isCooling = available == SkillAnswer::CoolsDown && rounds >= 1 && leftRounds >= 1;
  // Cooling needs both the answer and at least one round left, so CoolsDown with 0 rounds isn't
  // grey. An answer other than CanCast and CoolsDown is grey without number or bar.
  bool isGrey = isCooling || (available != SkillAnswer::CanCast && available != SkillAnswer::CoolsDown);
  slot.coolDown->Owner()->SetActive(isCooling);
  slot.coolDown->SetText(ToText(leftRounds));
  // The bar shows the share still to wait: 2 rounds left of 4 give 0.5. The division is reached
  // only with rounds of at least 1.
  slot.coolDownBar->SetValue(isCooling ? static_cast<float>(leftRounds) / static_cast<float>(rounds) : 0);
  slot.icon->SetMaterial(PubMethod::GetSkillIcon(slot.skill->skillIcon_, isGrey));
}

// --- Rage.

void BattleSkillPanel::RefreshAngryMax(int angryMax) {
  m_angryMax = angryMax;
  SetSliderValue();
}

void BattleSkillPanel::SetSliderValue() {
  // A maximum below 1 shows no rage at all; otherwise the maximum doesn't limit the points. There
  // are 30 marks, so 35 points light all of them while the label says 35.
  int points = m_angryMax < 1 ? 0 : m_angryPoint;
  for (int i = 0; i < static_cast<int>(m_angryGos.size()); ++i)
    m_angryGos[static_cast<std::size_t>(i)]->SetActive(i < points);
  m_angryLabel->SetText(ToText(points));
}

// --- What a skill does, told while its button is held.

void BattleSkillPanel::SkillPress(int index) {
  auto skill = m_slots[static_cast<std::size_t>(index)].skill;
  if (!skill) return;
  // The texts are set before the tip appears, so that the former skill's words aren't seen.
  ResizeTips(skill);
  m_isPress = true;
  m_skillTipsGO->SetActive(true);
  Fade(0.1f, 1, 0);
}

void BattleSkillPanel::SkillRelease(int index) {
  constexpr float readSeconds = 2;
  auto slot = m_slots[static_cast<std::size_t>(index)];
  // Cleared before the fade starts, as OnTipsAlphaFinish hides the tip only when no button is
  // held.
  m_isPress = false;
  Fade(1, 0.1f, readSeconds);
  if (slot.skill) m_choose(slot.skill->skill_id_);
  // Told even for a slot without a skill, unlike m_choose, and after the choice has been made.
  m_guideEvent(slot.button);
}

void BattleSkillPanel::Fade(float from, float to, float delay) {
  m_tipsAlpha->SetFrom(from);
  m_tipsAlpha->SetTo(to);
  m_tipsAlpha->SetDelay(delay);
  m_tipsAlpha->SetDuration(0.5f);
  // The tween may still be running or waiting from the other fade, so it is put back to its start
  // before it plays.
  m_tipsAlpha->ResetToBeginning();
  m_tipsAlpha->PlayForward();
}

void BattleSkillPanel::OnTipsAlphaFinish() {
  // The end of the fade-in comes here too while the button is held, and then the tip must stay.
  if (!m_isPress) m_skillTipsGO->SetActive(false);
}

void BattleSkillPanel::ResizeTips(const Skill& skill) {
  constexpr int margins = 35;
  if (auto unit = GameClient::getGameUnit(m_curSkillHeroID)) {
    // One round less than the skill's own figure is told: 3 reads as 2, while 1 or 0 reads as
    // none.
    int rest = skill->cooldown_round_ - 1;
    Text description = skill->getSkillDesc(GameClient::Me(), unit->card_data_->card_sid_);
    m_skillTips->SetText(LanguageMap::Named(description));
    // "None (for a cooldown or a destiny and for what a town lacks)", "turns (behind a number)"
    m_skillCDLabel->SetText(rest < 1 ? Lang(1168) : Str(rest, Lang(1167)));
  }
  m_skillTipName->SetText(LanguageMap::Named(skill->skillName_));
  // Comes last because the height is taken from the labels with their new texts: 60 and 24 give 60
  // + 24 + 35 = 119.
  m_skillTipsBackground->SetHeight(m_skillTips->GetHeight() + m_skillTipName->GetHeight() + margins);
}
