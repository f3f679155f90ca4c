/*
 * Draws the skill page and turns touches into calls on ICardInfoSystem. The owner decides
 * everything: it fills a CardSkillPanelData, and SetSkillPanelData spreads it over the labels,
 * costs and cells. A tap on the upgrade button asks for one level, while holding it starts a chain
 * of timers that goes on as long as the owner agrees. The cells remember the skill ids of the last
 * data, so data must be set before a tap on a cell means anything.
 */
#include "game/heroes/skills/CardSkillPanelUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UICamera.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/details/ICardInfoSystem.h"
#include "game/heroes/skills/CardSkillPanelData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

namespace {

void ShowCost(const Ref<GameObject>& cost, std::int64_t needed, std::int64_t owned) {
  SetText(cost, "Label_HaveCount", Lang(335, {owned}));  // "Owned: {0}"
  SetText(cost, "Label_NeedCount", ToText(needed));
  // Owning exactly what is needed counts as enough.
  cost->FindComponent<Label>("Label_NeedCount")->SetColor(owned < needed ? tooLittle : enough);
}

}  // namespace

CardSkillPanelUI::CardSkillPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack)
    : m_root(PubMethod::GetInstanceGObyPath("CardInfoSys/CardInfoSkillPanel", parent)) {
  AddBtnMsg(m_root, "Button_SkillLevelUp", {this, [=, this] {
                                              auto look =
                                                  m_root->FindComponent<Sprite>("Sprite_SkillLevelUp");
                                              callBack->OnSkillUpgrade(look ? look->GetSpriteName() : Text());
                                            }});
  auto hold = [=, this] {
    if (!callBack->OnSkillHeld()) return;  // the click tells why
    // The hold has already raised a level, so the click that would follow on release is cancelled;
    // otherwise letting go would raise one more.
    UICamera::CancelClick();
    GuideSys::ExcuteNextGuide();
    GoOn(callBack);
  };
  VNCommonFunc::AddLongPressListener(m_root->Find("Button_SkillLevelUp"), {this, hold});
  // Letting go ends the chain at once, even with the next step already waiting in the timer.
  AddBtnMsg(m_root, "Button_SkillLevelUp", {this, [this] { m_held.Stop(); }},
            VNCommonFunc::Trigger::OnRelease, AudioType::MaxCount);
  for (int i = 0; i < std::ssize(m_slots); ++i) {
    m_slots[i].cell = m_root->Find(Str("CardSkill", i));
    // The index is captured but the skill id is read at the moment of the tap, so the listener
    // stays right when ShowSlot puts another skill in the cell.
    AddBtnMsg(m_slots[i].cell, {this, [=, this] { callBack->OnSelectSkill(m_slots[i].skillId); }});
  }
  HideParticle();
}

// Each timer fires once, and a successful step sets the next, at most five levels a second. The
// chain breaks when the pointer is over another widget than at the start, or when OnSkillHeld
// refuses.
void CardSkillPanelUI::GoOn(Back<ICardInfoSystem> callBack) {
  constexpr float between = 0.2f;
  auto raise = [=, this, touched = UICamera::HoveredWidget()] {
    if (UICamera::HoveredWidget() == touched && callBack->OnSkillHeld()) GoOn(callBack);
  };
  m_held = TimerHelper::SetTimer({this, raise}, between);
}

void CardSkillPanelUI::SetSkillPanelData(Ref<CardSkillPanelData> data) {
  Show(m_root, "OpenSkillInfo", data->m_openSkill);
  Show(m_root, "CloseSkillInfo", !data->m_openSkill);
  Show(m_root, "CardSkillMaxLevel", data->m_openSkill && data->m_maxLevel);
  ShowSkill(*data);
  ShowCosts(*data);
  SetSprite(m_root, "Sprite_SkillLevelUp", data->m_skillLevelUpBtnBg);
  // Skills beyond the four cells are not shown; with fewer skills the remaining cells keep what
  // they had.
  for (int i = 0; i < std::ssize(m_slots) && i < data->m_skillDataList.Count(); ++i) {
    ShowSlot(m_slots[i], *data->m_skillDataList[i]);
  }
}

void CardSkillPanelUI::ShowSkill(const CardSkillPanelData& data) {
  SetText(m_root, "Label_Description", Str("[85d8ff]", data.m_skillDesc));
  SetText(m_root, "Label_SkillCostValue", data.m_skillCostValue);
  SetText(m_root, "Label_SkillCoolValue", data.m_skillCoolValue);
  SetText(m_root, "Label_CloseSkillInfo", data.m_closeSkillInfo);
  SetText(m_root, "Label_CardSkillName", data.m_skillName);
  SetText(m_root, "Label_SkillLevelValue", ToText(data.m_skillLevel));
  SetSprite(m_root, "Sprite_SkillType", data.m_skillType);
  SetText(m_root, "Label_SkillType", data.m_skillType);
  m_icon.Show(m_root->FindComponent<TextureWidget>("Sprite_CardSkillIcon"), data.m_skillIcon, false);
  // The data holds the level without the appearance, so it is added here: 5 with 2 added reads
  // "Lv.7 (+2)".
  int level = data.m_skillLevel, added = data.m_addSkillLevel;
  // "Lv.{0} (+{1})", "Lv.{0}"
  SetText(m_root, "Label_SkillLevel", added ? Lang(339, {level + added, added}) : Lang(340, {level}));
}

void CardSkillPanelUI::ShowCosts(const CardSkillPanelData& data) {
  ShowCost(m_root->Find("CoinCost"), data.m_coinNeedCount, data.m_coinHaveCount);
  ShowCost(m_root->Find("SoulCost"), data.m_soulNeedCount, data.m_soulHaveCount);
  // Skills that take no souls show no row for them. This and the other switches come before
  // Reposition, so the grid arranges the rows that are left.
  for (const char* part : {"SoulCost", "Label_SoulCost"}) Show(m_root, part, data.m_soulNeedCount > 0);
  Show(m_root, "CostInfo", data.m_openSkill && !data.m_maxLevel);
  for (const char* part : {"Button_SkillLevelUp", "Label_Hold"}) Show(m_root, part, !data.m_maxLevel);
  if (auto grid = m_root->FindComponent<Grid>("CostInfo")) grid->Reposition();
}

void CardSkillPanelUI::ShowSlot(Slot& slot, const CardSkillData& data) {
  slot.skillId = data.m_skillID;
  slot.icon.Show(slot.cell->FindComponent<TextureWidget>("CardSkillIcon"), data.m_skillIcon,
                 data.m_skillIconGray);
  SetText(slot.cell, "Label_Level", data.m_skillLevel);
  Show(slot.cell, "Label_Level", !data.m_isClose);
}

void CardSkillPanelUI::ReworkSkillToggle(int slot) {
  // A slot number without a cell is ignored, so a skill that sits in none leaves the toggles as
  // they are.
  if (slot >= 0 && slot < std::ssize(m_slots)) m_slots[slot].cell->Get<Toggle>()->SetValue(true);
}

void CardSkillPanelUI::SkillPointValue(Text points, Text time) {
  SetText(m_root, "Label_SkillPointValue", points);
  SetText(m_root, "Label_SkillPointTime", time);
}

void CardSkillPanelUI::StarUpParticle() {
  Replay(m_root->Find("FXU_Upgrade"));
}

void CardSkillPanelUI::HideParticle() {
  // Called from the constructor too, so the effect isn't seen until StarUpParticle replays it.
  Show(m_root, "FXU_Upgrade", false);
}
