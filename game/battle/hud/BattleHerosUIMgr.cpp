#include "game/battle/hud/BattleHerosUIMgr.h"

#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/battle/heroes/BattleHero.h"
#include "game/battle/hud/BattleBossUIMgr.h"
#include "game/scene/PlateOverScene.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

BattleHerosUIMgr::BattleHerosUIMgr(Ref<GameObject> parent, Ref<Camera> gameCamera)
    : m_parent(parent),
      m_gameCamera(gameCamera),
      m_bossPanel(parent->Find("Bosses")),
      m_bossSkillTips(New<BattleBossSkillTipsDialog>(parent->Find("BossSkillTips"))) {}

void BattleHerosUIMgr::AddHero(int heroID, Ref<BattleHero> hero) {
  if (m_plates.Contains(heroID)) return;
  auto plate = New<Plate>();
  plate->hero = hero;
  plate->box = PubMethod::GetInstanceGObyPath("FieldSys/HeroSliderInfo", m_parent);
  if (!plate->box) return;
  plate->hp = plate->box->FindComponent<Slider>("SliderHPGreen");
  plate->hpBefore = plate->box->FindComponent<Slider>("SliderHPGray");
  m_plates.Add(heroID, plate);
  if (hero->GetHeroEntity()->m_isBoss) AddBoss(*plate);
  auto numbers = hero->GetHeroEntity()->GetHeroProperty();
  plate->box->FindComponent<Label>("LevelLabel")
      ->SetText(ToText(static_cast<int>(numbers->Get(BattleHeroPropertyType::level_))));
  SetHp(heroID, numbers->Get(BattleHeroPropertyType::hp_), numbers->Get(BattleHeroPropertyType::hp_max_));
}

void BattleHerosUIMgr::RemoveHero(int heroID) {
  auto plate = m_plates.Find(heroID);
  if (!plate) return;
  Destroy(plate->box);
  m_plates.Remove(heroID);
  if (!plate->boss) return;
  plate->boss->GetFrame()->Destroy();
  OrderBosses();
}

// --- Bosses: frames in place of the bars over their heads, in the order in which they stand.

void BattleHerosUIMgr::AddBoss(Plate& plate) {
  constexpr int most = 3;
  if (m_bossPanel->ChildCount() == most)
    return EngineLog(LogLevel::Warning, "a boss finds no room for its frame");
  auto frame = PubMethod::GetInstanceGObyPath("FieldSys/BossFrame", m_bossPanel);
  if (!frame) return;
  plate.boss = New<BattleBossUIMgr>(frame, plate.hero, m_bossSkillTips);
  for (const char* overHead : {"SliderHPGray", "SliderHPGreen", "LevelLabel"}) {
    plate.box->Find(overHead)->SetActive(false);
  }
  OrderBosses();
}

void BattleHerosUIMgr::OrderBosses() {
  auto bosses =
      m_plates.Values().FindAll([](const Ref<Plate>& plate) { return static_cast<bool>(plate->boss); });
  bosses.Sort([](const auto& a, const auto& b) { return BattleHeroComParer::Compare(a->hero, b->hero); });
  for (auto plate : bosses) plate->boss->GetFrame()->MoveToLast();
  m_bossPanel->Get<Grid>()->Reposition();
}

void BattleHerosUIMgr::HandleCoolDownCmd(const Map<int, Map<int, int>>& roundsLeft) {
  for (auto [id, plate] : m_plates) {
    if (plate->boss) plate->boss->HandleCoolDownCmd(roundsLeft.Find(id));
  }
}
void BattleHerosUIMgr::HideBossTips() {
  m_bossSkillTips->Show(false);
}

// --- Each frame.

void BattleHerosUIMgr::Update(double time) {
  m_time = time;
  for (auto [id, plate] : m_plates) {
    plate->box->SetActive(!plate->hero->GetIsDead());
    Drain(*plate);
    if (plate->boss) plate->boss->Update(time);
    PlaceOverScene(plate->box, m_gameCamera, plate->hero->GetHeroEntity()->GetBloodAttachPos());
    if (plate->speechEnd < 0 || time < plate->speechEnd) continue;
    plate->speechEnd = -1;
    plate->box->Find("SpeakBox")->SetActive(false);
    std::exchange(plate->speechEnded, nullptr)();
  }
}

// --- Health.

void BattleHerosUIMgr::SetHp(int heroID, double hp, double most) {
  auto plate = m_plates.Find(heroID);
  if (!plate) return;
  if (most >= 0) plate->hpMost = std::max(most, 1.);
  double before = plate->hpNow;
  if (hp >= 0) plate->hpNow = std::min(hp, plate->hpMost);
  if (plate->hpNow != before) {
    constexpr double partOfLoss = 0.05;
    plate->hpShown = std::max(before, plate->hpNow);
    plate->hpStep = (plate->hpShown - plate->hpNow) * partOfLoss;
  }
  plate->hp->SetValue(static_cast<float>(plate->hpNow / plate->hpMost));
  if (plate->boss) plate->boss->SetHeroHp(plate->hpNow, plate->hpMost);
}

void BattleHerosUIMgr::Drain(Plate& plate) {
  plate.hpShown = std::max(plate.hpShown - plate.hpStep, plate.hpNow);
  plate.hpBefore->SetValue(static_cast<float>(plate.hpShown / plate.hpMost));
}

void BattleHerosUIMgr::ShowDamage(int heroID, const Ref<GameClient::SDamageInfo>& damage, bool isCountered) {
  auto plate = m_plates.Find(heroID);
  if (!plate) return;
  SetHp(heroID, std::max(plate->hpNow - damage->damage_sum_, 0.), -1);
  static const Map<int, Text> misses = {{GameClient::ESkillResult_MISSING, "回避"},
                                        {GameClient::ESkillResult_IMMUNE, "無効"},
                                        {GameClient::ESkillResult_BLOCK, "防御"}};
  if (misses.Contains(damage->damage_result_))
    ShowText(heroID, misses[damage->damage_result_], {0.8f, 0.85f, 0.9f, 1});
  if (isCountered) ShowText(heroID, "反撃", {1, 0.87f, 0, 1});
  ShowNumber(heroID, damage->damage_sum_, damage->damage_result_ == GameClient::ESkillResult_CRITICAL);
}

void BattleHerosUIMgr::ShowNumber(int heroID, int damage, bool isCritical) {
  if (damage == 0) return;
  const Color heals = {0.45f, 1, 0.5f, 1}, hurts = {1, 0.95f, 0.85f, 1}, hurtsMuch = {1, 0.55f, 0.2f, 1};
  ShowText(heroID, Str(damage < 0 ? "+" : "", std::abs(damage), isCritical ? "!" : ""),
           damage < 0   ? heals
           : isCritical ? hurtsMuch
                        : hurts);
}

void BattleHerosUIMgr::ShowText(int heroID, const Text& text, Color color) {
  constexpr float shownSeconds = 1, apart = 24;
  auto plate = m_plates.Find(heroID);
  if (!plate || text.IsEmpty()) return;
  auto number = PubMethod::GetInstanceGObyPath("FieldSys/DamageValueInfo", m_parent);
  if (!number) return;
  PlaceOverScene(number, m_gameCamera,
                 plate->hero->GetHeroEntity()->GetEffectAttachPos(EffectAttachPoint::HEAD));
  number->SetLocalPosition(number->LocalPosition() +
                           Vec3{static_cast<float>(++m_numbers % 3 - 1) * apart, 0, 0});
  auto label = number->First<Label>();
  label->SetText(text);
  label->SetColor(color);
  number->DestroyAfter(shownSeconds);
}

// --- Skills and states.

void BattleHerosUIMgr::ShowSkill(int heroID, const Text& name) {
  auto plate = m_plates.Find(heroID);
  if (!plate) return;
  auto label = plate->box->FindComponent<Label>("Label_Skill");
  label->SetText(name);
  label->Owner()->SetActive(true);
}
void BattleHerosUIMgr::HideSkills() {
  for (auto [id, plate] : m_plates) plate->box->Find("Label_Skill")->SetActive(false);
}

void BattleHerosUIMgr::AddState(int heroID, const Ref<GameClient::SkillState>& state) {
  auto plate = m_plates.Find(heroID);
  if (!plate) return;
  plate->states.Set(state->state_->state_id_, state->state_data_->icon_);
  ShowStates(*plate);
  ShowText(heroID, state->state_data_->stateName_, {0.85f, 0.45f, 1, 1});
}
void BattleHerosUIMgr::RemoveState(int heroID, int stateID) {
  auto plate = m_plates.Find(heroID);
  if (!plate) return;
  plate->states.Remove(stateID);
  ShowStates(*plate);
}
void BattleHerosUIMgr::ShowStates(Plate& plate) {
  constexpr int icons = 5;
  auto states = plate.states.Values();
  if (plate.boss) return plate.boss->ShowStates(states);
  for (int i = 0; i < icons; ++i) {
    auto icon = plate.box->FindComponent<Sprite>(Str("StateIcon", i));
    icon->Owner()->SetActive(i < states.Count());
    if (i < states.Count()) icon->SetSpriteName(states[i]);
  }
}

// --- The player's choice.

void BattleHerosUIMgr::SetTargets(const List<Ref<GameClient::SSkillTarget>>& targets) {
  for (auto [id, plate] : m_plates) {
    bool isTarget =
        targets && targets.FindIndex([id = id](const auto& target) { return target->target_id_ == id; }) >= 0;
    plate->box->Find("Arrow")->SetActive(isTarget);
  }
}
void BattleHerosUIMgr::ShowWaiting(int heroID, bool show) {
  if (auto plate = m_plates.Find(heroID)) plate->box->Find("Waiting")->SetActive(show);
}

// --- What they call out: prepared first, shown in its moment.

void BattleHerosUIMgr::SetSpeech(int heroID, Text text, float seconds, Callback<> ended) {
  auto plate = m_plates.Find(heroID);
  if (!plate) return ended();
  plate->speech = text;
  plate->speechSeconds = seconds;
  plate->speechEnded = ended;
}
void BattleHerosUIMgr::ShowSpeech(int heroID) {
  auto plate = m_plates.Find(heroID);
  if (!plate || plate->speech.IsEmpty()) return;
  plate->box->FindComponent<Label>("Label_Speak")->SetText(std::exchange(plate->speech, ""));
  plate->box->Find("SpeakBox")->SetActive(true);
  plate->speechEnd = m_time + plate->speechSeconds;
}
