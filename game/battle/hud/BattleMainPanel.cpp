#include "game/battle/hud/BattleMainPanel.h"

#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/battle/hud/LeftBoxUIData.h"
#include "game/config/TI18N.h"
#include "game/core/VornCore.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/GameClientUnit.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

BattleMainPanel::BattleMainPanel(Ref<IBattleUICallBack> callBack)
    : m_callBack(callBack),
      m_root(
          PubMethod::GetInstanceGObyPath("FieldSys/BattleSystem", VornCore::GetIntance()->GetUICameraGO())) {
  auto on = [this](const char* button, auto call) { AddBtnMsg(m_root, button, {this, call}); };
  on("Button_AutoAttack", [this] { m_callBack->OnAutoFight(!m_isAuto); });
  on("Button_BattleSpeed", [this] { m_callBack->OnSetSpeed(); });
  on("Button_Pause", [this] { m_callBack->OnPause(true); });
  on("Button_Skip", [this] { m_callBack->OnSkipBattle(); });
  on("Btn_SkipOp", [this] { m_callBack->SkipOpClick(); });
  on("Btn_Order", [this] { m_callBack->SetLeftPanel(); });
  for (std::size_t i = 0; i < m_slots.size(); ++i) {
    m_slots[i].box = m_root->Find(Str("Button_Skill", i));
    AddBtnMsg(m_slots[i].box, "Button_Skill", {this, [this, i] {
                                                 if (auto skill = m_slots[i].skill)
                                                   m_callBack->OnHeroClickSkill(skill->skill_id_);
                                               }});
  }
  ShowPanel();
}

void BattleMainPanel::Destroy() {
  ::Destroy(m_root);
  m_callBack = nullptr;
}

void BattleMainPanel::Show(std::string_view name, bool show) {
  if (auto object = m_root ? m_root->Find(name) : nullptr) object->SetActive(show);
}
void BattleMainPanel::SetText(std::string_view name, const Text& text) {
  if (auto label = m_root ? m_root->FindComponent<Label>(name) : nullptr) label->SetText(text);
}
void BattleMainPanel::CountUp(std::string_view name, const Text& text) {
  constexpr double shownSeconds = 2;
  SetText(name, text);
  auto label = m_root->FindComponent<Label>(name);
  label->Owner()->SetActive(true);
  label->CancelCalls();
  label->After(shownSeconds, {label.Get(), [box = label->Owner()] { box->SetActive(false); }});
}

// --- The player's turn.

void BattleMainPanel::ShowSkillIcons(bool show) {
  m_isChoosing = show;
  ShowPanel();
}
void BattleMainPanel::SetAutoFight(bool isAuto) {
  m_isAuto = isAuto;
  if (auto button = m_root->FindComponent<Sprite>("Button_AutoAttack")) {
    button->SetColor(isAuto ? Color{1, 0.8f, 0.35f, 1} : Color());
  }
  ShowPanel();
}
void BattleMainPanel::ShowPanel() {
  Show("Panel_SkillBtns", m_isChoosing && !m_isAuto);
}

// The usual one comes first.
void BattleMainPanel::SetSkils(List<Skill> skills, Skill defaultSkill) {
  auto shown = skills.FindAll(
      [&](const Skill& skill) { return skill && skill->skill_id_ != defaultSkill->skill_id_; });
  shown.Insert(0, defaultSkill);
  for (int i = 0; auto& slot : m_slots) {
    slot.skill = i < shown.Count() ? shown[i] : nullptr;
    slot.box->SetActive(static_cast<bool>(slot.skill));
    ++i;
    if (!slot.skill) continue;
    int cost = slot.skill->cost_angry_;
    slot.box->FindComponent<Label>("Label_AngryCount")->SetText(cost ? Str("怒", cost) : Text(""));
    slot.box->Find("Background2")->SetActive(false);
    SkillAvailable(slot.skill, 0);
  }
}

BattleMainPanel::Slot* BattleMainPanel::SlotOf(int skillID) {
  for (auto& slot : m_slots) {
    if (slot.skill && slot.skill->skill_id_ == skillID) return &slot;
  }
  return nullptr;
}

void BattleMainPanel::SkillAvailable(const Skill& skill, int refusal) {
  if (auto slot = SlotOf(skill->skill_id_)) {
    auto icon = slot->box->FindComponent<TextureWidget>("Sprite_SkillIcon");
    icon->SetMaterial(PubMethod::GetSkillIcon(skill->skillIcon_, refusal != 0));
    icon->SetColor(refusal ? Color{0.45f, 0.45f, 0.5f, 1} : Color());
  }
}

void BattleMainPanel::SkillSelected(const Skill& skill) {
  for (auto& slot : m_slots) {
    slot.box->Find("Background2")->SetActive(slot.skill && slot.skill->skill_id_ == skill->skill_id_);
  }
  auto unit = GameClient::getGameUnit(m_hero);
  SetText("SkillNameLabel", skill->skillName_);
  SetText("SkillTipsLabel",
          unit ? skill->getSkillDesc(GameClient::Me(), unit->card_data_->card_sid_) : Text(""));
  int rest = skill->cooldown_round_ - 1;
  SetText("Label_CD", rest < 1 ? TI18N::GetLang(1168) : Str(rest, TI18N::GetLang(1167)));
}

void BattleMainPanel::HandleCoolDownCmd(const Map<int, Map<int, int>>& roundsLeft) {
  auto skills = roundsLeft.Find(m_hero);
  for (auto& slot : m_slots) {
    int left = skills && slot.skill ? skills.Find(slot.skill->skill_id_) : 0;
    auto number = slot.box->FindComponent<Label>("CDNum");
    number->SetText(ToText(left));
    number->Owner()->SetActive(left > 0);
  }
}

void BattleMainPanel::SetRage(int rage) {
  SetText("Label_AngryNum", ToText(rage));
}

// --- The order of turns.

void BattleMainPanel::SetOrder(const List<Ref<LeftBoxUIData>>& waiting, const Ref<LeftBoxUIData>& current) {
  constexpr int places = 8;
  auto units = waiting.Copy();
  if (current) units.Insert(0, current);
  m_order.Clear();
  for (auto unit : units) m_order.Add(unit->Id);
  for (int i = 0; i < places; ++i) {
    auto box = m_root->Find(Str("Turn", i));
    box->SetActive(i < units.Count());
    if (i >= units.Count()) continue;
    auto head = box->FindComponent<Sprite>("Head");
    head->SetAtlas(units[i]->HeadAtlas);
    head->SetSpriteName(units[i]->HeadIcon);
    box->FindComponent<Sprite>("Frame")->SetSpriteName(units[i]->MyTeam ? "settinggoods3" : "settinggoods6");
    auto mark = box->FindComponent<Sprite>("Mark");
    mark->Owner()->SetActive(!units[i]->StateIcon.IsEmpty());
    mark->SetSpriteName(units[i]->StateIcon);
  }
}
