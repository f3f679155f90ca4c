#include "game/battle/hud/BattleBossUIMgr.h"

#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Table.h"
#include "engine/ui/TextureWidget.h"
#include "game/battle/heroes/BattleHero.h"
#include "game/native/config/HeroData.h"
#include "game/native/Client.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

// --- The skills, told.

BattleBossSkillTipsDialog::BattleBossSkillTipsDialog(Ref<GameObject> dialog)
    : m_dialog(dialog), m_list(dialog->Find("SkillList")) {
  VNCommonFunc::AddBtnMsg(dialog, "Black", {this, [this] { Show(false); }});
  Show(false);
}

void BattleBossSkillTipsDialog::Show(bool show) {
  if (m_dialog) m_dialog->SetActive(show);
}

void BattleBossSkillTipsDialog::Refresh(const Ref<BattleHero>& boss) {
  auto entity = boss->GetHeroEntity();
  auto skills = entity->m_skills.Values();
  while (m_list->ChildCount() < skills.Count()) {
    if (!PubMethod::GetInstanceGObyPath("FieldSys/SkillItem", m_list)) return;
  }
  for (int i = 0; i < m_list->ChildCount(); ++i) {
    auto row = m_list->Child(i);
    row->SetActive(i < skills.Count());
    if (i >= skills.Count()) continue;
    auto skill = skills[i]->m_skillData;
    row->FindComponent<TextureWidget>("Sprite_Skill")
        ->SetMaterial(PubMethod::GetSkillIcon(skill->skillIcon_, false));
    row->FindComponent<Label>("Label_SkillName")->SetText(skill->skillName_);
    row->FindComponent<Label>("Label_Skill")
        ->SetText(skill->getSkillDesc(GameClient::Me(), entity->m_heroResourceID));
  }
  m_list->Get<Table>()->Reposition();
  m_list->Get<ScrollView>()->ResetPosition();
}

// --- The frame.

BattleBossUIMgr::BattleBossUIMgr(Ref<GameObject> frame, Ref<BattleHero> boss,
                                 Ref<BattleBossSkillTipsDialog> tips)
    : m_frame(frame), m_boss(boss), m_hp(New<BossHpUI>(frame)) {
  auto entity = boss->GetHeroEntity();
  auto numbers = entity->GetHeroProperty();
  auto number = [&](BattleHeroPropertyType type) { return static_cast<int>(numbers->Get(type)); };
  m_hp->InitData(number(BattleHeroPropertyType::hp_max_), number(BattleHeroPropertyType::hp_),
                 number(BattleHeroPropertyType::level_));
  if (auto card = GameClient::getCardData(entity->m_heroResourceID)) {
    m_hp->SetNameAndIcon(entity->m_heroName, PubMethod::GetAtlasByAtlasName(card->atlasName_),
                         card->cardIcon_);
  } else {
    EngineLog(LogLevel::Error,
              Str("Debug : カードデータは見つかりません cardId =", entity->m_heroResourceID));
    m_hp->SetNameAndIcon(entity->m_heroName, nullptr, "");
  }
  VNCommonFunc::AddBtnMsg(frame, "BossSkill", {this, [this, tips] {
                                                 tips->Show(true);
                                                 tips->Refresh(m_boss);
                                               }});
}

void BattleBossUIMgr::ShowStates(const List<Text>& icons) {
  constexpr int most = 10;
  auto shown = icons.FindAll([](const Text& icon) { return !icon.IsEmpty(); });
  for (int i = 0; i < most; ++i) {
    auto sprite = m_frame->FindComponent<Sprite>(Str("StateIcon", i));
    sprite->Owner()->SetActive(i < shown.Count());
    if (i < shown.Count()) sprite->SetSpriteName(shown[i]);
  }
}

// What was just cast is covered; it comes free with the rounds.
void BattleBossUIMgr::HandleCoolDownCmd(const Map<int, int>& roundsLeft) {
  constexpr int most = 6;
  auto skills = m_boss->GetHeroEntity()->m_skills.Values();
  for (int i = 0; i < most; ++i) {
    auto slot = m_frame->Find(Str("BossSkill", i));
    slot->SetActive(i < skills.Count());
    if (i >= skills.Count()) continue;
    auto skill = skills[i]->m_skillData;
    slot->FindComponent<TextureWidget>("Sprite_SkillIcon")
        ->SetMaterial(PubMethod::GetSkillIcon(skill->skillIcon_, false));
    auto left = static_cast<float>(roundsLeft ? roundsLeft.Find(skill->skill_id_) : 0);
    auto rounds = static_cast<float>(skill->cooldown_round_);
    slot->FindComponent<Slider>("BossCDUISlider")->SetValue(rounds < 1 ? 0 : left / rounds);
  }
}
