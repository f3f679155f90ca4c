/*
 * Fills two views of a skill: a dialog with icon, level, type and description, and a small tip
 * with name and text. The dialog first passes the skill through AsItFights, so all it shows
 * belongs to the raised level.
 */
#include "game/heroes/skills/SkillDialog.h"

#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Widget.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/import/Hero.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"

using namespace Widgets;
using GameClient::SSkillData;

// With a shown level of 4 and 2 added, it looks up the record of level 6. If nothing is added or
// there is no such record, the skill itself comes back.
Ref<SSkillData> AsItFights(const Ref<SSkillData>& skill, int cardId) {
  int added = ClientImport::getSkillAddOnAppearace(GameClient::Me(), cardId, skill->skill_id_);
  auto raised =
      added ? GameClient::getSkillData(skill->skill_id_, skill->skill_show_level_ + added) : nullptr;
  return raised ? raised : skill;
}

SkillDialog::SkillDialog(Ref<GameObject> dialogGo) : m_dialog(dialogGo) {
  VNCommonFunc::AddBtnMsg(m_dialog, "Button_CloseSkillDialog", {this, [this] { ShowSkillDialog(false); }});
}

void SkillDialog::RefreshSkillData(Ref<SSkillData> ownSkill, int cardId) {
  auto skill = AsItFights(ownSkill, cardId);
  m_icon.Show(m_dialog->FindComponent<TextureWidget>("Sprite_CardSkillIcon"), skill->skillIcon_, false);
  SetText(m_dialog, "Label_CardSkillName", skill->skillName_);
  SetText(m_dialog, "Label_SkillLevel", Lang(380, {skill->skill_show_level_}));  // "Lv.{0}"
  SetText(m_dialog, "Label_SkillType", Str("(", Lang(skill->isActive_ == 1 ? 381 : 382), ")"));
  SetText(m_dialog, "Label_SkillDescript", skill->getSkillDesc(GameClient::Me(), cardId));
}

// The height is read once, before SetSkillInfo first changes it, and serves as the base for every
// later text.
SkillTips::SkillTips(Ref<GameObject> host)
    : m_tips(host->Find("SkillTips")),
      m_height(m_tips->FindComponent<Widget>("SkillTipsBackground")->GetHeight()) {}

void SkillTips::SetSkillInfo(Text name, Text text, float x, float y, float z) {
  SetText(m_tips, "SkillNameLabel", name);
  SetText(m_tips, "SkillTipsLabel", text);
  // Read after the text is set, since it depends on it. A base of 40 and a label of 60 make 100;
  // starting from the base each time keeps the background from growing with every call.
  int added = m_tips->FindComponent<Label>("SkillTipsLabel")->GetHeight();
  m_tips->FindComponent<Widget>("SkillTipsBackground")->SetHeight(m_height + added);
  m_tips->SetLocalPosition({x, y, z});
  if (auto arrows = m_tips->Find("SkillArrows")) arrows->SetLocalPosition({190, 28, 0});
  m_tips->SetActive(true);
}
