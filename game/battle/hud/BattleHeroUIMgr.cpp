/*
 * Runs what floats over one ordinary hero: health bars, the name of a called-out skill, the target
 * arrow, the gain of rage and the waiting mark. All of it lives in one tree that is taken from a
 * pool at construction and given back in RemoveHero. SetHeroHp draws new health at once and leaves
 * the start of the drain in m_preHP and m_curHPGray, from which Update moves the grey bar towards
 * m_curHP. Place runs apart from that and keeps the tree over the moving hero. While m_areBarsKept
 * is set, health is stored but not drawn.
 */
#include "game/battle/hud/BattleHeroUIMgr.h"

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextureWidget.h"
#include "game/battle/heroes/BattleHero.h"
#include "game/battle/hud/TakesRoom.h"
#include "game/config/LanguageMap.h"
#include "game/heroes/speech/HeroSpeakDialog.h"
#include "game/native/config/BattleData.h"
#include "game/native/model/BattleUnits.h"
#include "game/resources/ResourcePool.h"
#include "game/scene/plates/PlateOverScene.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"

// The pooled tree comes in as an argument, so that ActiveObject() is called once and each part is
// looked up in the same tree.
BattleHeroUIMgr::BattleHeroUIMgr(Ref<ResourcePool> heroUIPool, Ref<GameObject> heroUI,
                                 Ref<HeroSpeakDialog> speakDialog)
    : BattleUnitUI(New<BattlePopups>(heroUI->Find("Damage"), heroUI->Find("Head")), speakDialog),
      m_heroUIPool(heroUIPool),
      m_heroUI(heroUI),
      m_heroUIHidable(heroUI->Find("Hidable")),
      m_waiting(heroUI->Find("Waiting")),
      m_heroSliderBg(heroUI->Find("Background1")),
      m_skillEffect(heroUI->Find("SkillInfo")),
      m_speedGO(heroUI->Find("SpeedBox")),
      m_HPSliderGreen(heroUI->FindComponent<Slider>("SliderHPGreen")),
      m_HPSliderGray(heroUI->FindComponent<Slider>("SliderHPGray")),
      m_arrow(heroUI->FindComponent<Sprite>("Arrow")) {
  AddStateRow(heroUI);
}

BattleHeroUIMgr::BattleHeroUIMgr(Ref<ResourcePool> heroUIPool, Ref<GameObject> parent, Ref<Camera> gameCamera,
                                 Ref<BattleHero> hero, Ref<HeroSpeakDialog> speakDialog)
    : BattleHeroUIMgr(heroUIPool, heroUIPool->ActiveObject(), speakDialog) {
  // Bind goes first, because the lines below read m_heroEntity.
  Bind(hero, gameCamera);
  m_heroUI->SetParent(parent, false);
  m_heroUI->SetName(Str(m_heroEntity->m_heroID, "HP"));
  bool hasElement = m_heroEntity->m_element != GameClient::ECardArrtibuteType_None;
  bool isMine = m_heroEntity->m_teamIdx == TEAM_IDX::MY_TEAM;
  Widgets::SetSprite(m_heroUI, "Green", isMine ? "bar_green" : "bar_red");
  m_heroUI->FindComponent<Sprite>("Sprite_Element")
      ->SetSpriteName(hasElement ? NameOf(m_heroEntity->m_element) : "");
  Widgets::SetText(m_heroUI, "LevelLabel", ToText(Property("level_")));
  ReadHpAtOnce();
  // Kept for ShowAttack, which doesn't call out the usual skill. A hero without one gets 0.
  auto usual = GameClient::getDefaultSkill(m_heroEntity->m_heroID);
  m_defaultSkillID = usual ? usual->skill_id_ : 0;
  m_skillEffect->SetActive(false);
  ClearTarget();
  ShowWaiting(false);
  HideSpeed();
  ShowHeroUI(true);
  Update(0);  // it is drawn before its next update, and still lies where it served another one
}

void BattleHeroUIMgr::ShowHeroUI(bool show) {
  // A slain hero keeps his bars while m_areBarsKept is set, so that they don't vanish before the
  // blow is seen. One that GetIsDead() reports is hidden in either case.
  bool isFallen =
      m_heroEntity->GetIsDead() || (!m_areBarsKept && GameClient::isSlain(m_heroEntity->m_heroID));
  m_heroUIHidable->SetActive(show && !isFallen);
}

void BattleHeroUIMgr::RemoveHero() {
  BattleUnitUI::RemoveHero();
  Uninitiate();
  // The tree goes back last: from then on the pool can hand it to another hero, and nothing here
  // may touch it.
  m_heroUIPool->InActiveObject(m_heroUI);
}

// --- Health.

void BattleHeroUIMgr::SetHeroHp(int curHp, int totalHp) {
  // The drain starts from the old value. A wound from 1000 to 600 draws green at 600 and grey at
  // 1000. A healing from 600 to 800 draws both at 600, and the next Update puts both at 800.
  int before = m_curHP;
  bool isSame = curHp == m_curHP && totalHp == m_totalHP;
  // The maximum is set before the clamp that uses it, and is at least 1 because SetBars divides by
  // it.
  m_totalHP = std::max(totalHp, 1);
  m_curHP = Clamp(curHp, 0, m_totalHP);
  if (m_areBarsKept) return;
  m_preHP = before;
  if (!isSame) m_curHPGray = before;
  SetBars(std::min(m_curHP, before), m_curHPGray);
}

void BattleHeroUIMgr::HideField(bool isHidden) {
  // A repeated call must stop here: a second HideField(true) would overwrite m_keptHP with health
  // that has already sunk.
  if (isHidden == m_areBarsKept) return;
  BattleUnitUI::HideField(isHidden);
  if (isHidden) return void(m_keptHP = m_curHP);
  m_preHP = m_curHPGray = m_keptHP;
  m_fallsFrom = Clock::GameTime();
}

void BattleHeroUIMgr::ReadHpAtOnce() {
  m_curHP = m_preHP = m_curHPGray = Property("hp_");
  m_totalHP = Property("hp_max_");
  ReadHp();
}

void BattleHeroUIMgr::SetBars(int green, int grey) {
  auto most = static_cast<float>(m_totalHP);
  m_HPSliderGreen->SetValue(static_cast<float>(green) / most);
  m_HPSliderGray->SetValue(static_cast<float>(grey) / most);
}

// A twentieth of the loss with each step. Healings and scratches show at once.
void BattleHeroUIMgr::Update(double) {
  constexpr float leastFrame = 0.05f, falls = 0.27f;  // seconds
  if (m_areBarsKept) return;
  // Cut to a whole number. A loss of 400 at the least frame gives 20, so grey needs twenty steps.
  // A loss of 10 gives 0 and a healing a negative step: then grey is drawn level with m_curHP.
  int step = static_cast<int>(std::max(Clock::Delta(), leastFrame) * static_cast<float>(m_preHP - m_curHP));
  m_curHPGray = Clamp(m_curHPGray - step, std::min(m_preHP, m_curHP), std::max(m_preHP, m_curHP));
  auto fallen = Clamp01(static_cast<float>(Clock::GameTime() - m_fallsFrom) / falls);
  // After a hidden field green sinks from m_keptHP as well: from 1000 to 400 it stands at 700
  // after 0.135 seconds. When the time is over, or after a healing, nothing is added.
  int green = m_curHP + static_cast<int>((1 - fallen) * static_cast<float>(std::max(m_keptHP - m_curHP, 0)));
  SetBars(green, step >= 1 ? m_curHPGray : m_curHP);
}

void BattleHeroUIMgr::Place() {
  Vec3 point = m_heroEntity->GetBloodAttachPos();
  // The tree is placed before KeepSkillInSight, which reads its new local position.
  PlaceOverScene(m_heroUI, m_gameCamera, point);
  PlaceOverScene(m_speakDialog->Owner(), m_gameCamera, point);
  KeepSkillInSight();
}

// Its name stays where he called it out, while he runs to whom he strikes. The bar of turns covers the upper
// left corner: there it stays below.
void BattleHeroUIMgr::KeepSkillInSight() {
  constexpr float belowBar = 182, besideBar = -150;
  if (!m_skillEffect->IsActive()) m_calledAt = m_heroEntity->GetBloodAttachPos();
  // It is put back on the point each time, so that the offset added below doesn't pile up.
  PlaceOverScene(m_skillEffect, m_gameCamera, m_calledAt);
  Vec3 place = m_skillEffect->LocalPosition(), hero = m_heroUI->LocalPosition() + place;
  // Left of -150 the height is capped: with the point at 140 and an offset of 70 only 42 are
  // added, which makes 182. With the point at 100 the full 70 fit.
  float up = hero.x < besideBar ? std::min(m_skillPlace.y, belowBar - hero.y) : m_skillPlace.y;
  m_skillEffect->SetLocalPosition(place + Vec3{m_skillPlace.x, up, 0});
}

// --- Attacks.

void BattleHeroUIMgr::ShowAttack(const Ref<GameClient::SSkillData>& skill) {
  constexpr int iconWidth = 68;  // with the margins
  // Nothing is called out for these, and a name that is already shown stays.
  if (skill->skill_id_ == m_defaultSkillID || skill->skillName_.IsEmpty()) return;
  m_skillEffect->SetActive(false);  // what moves in it begins anew
  m_skillEffect->SetActive(true);
  auto name = m_skillEffect->FindComponent<Label>("SkillNameLabel");
  name->SetText(LanguageMap::Named(skill->skillName_));
  // Measured after SetText, since the plate follows the new name: 112 printed make a plate of 180.
  int nameWidth = static_cast<int>(name->GetPrintedSize().x);
  m_skillEffect->FindComponent<Sprite>("Plate")->SetWidth(iconWidth + nameWidth);
  m_skillEffect->FindComponent<TextureWidget>("SkillIcon")
      ->SetMaterial(PubMethod::GetSkillIcon(skill->skillIcon_, false));
  // Back to the usual height first, so that StandClear doesn't start from where KeepSkillInSight
  // last put it. The result is read back as the offset for later frames.
  m_skillEffect->SetLocalPosition({0, skillUp, 0});
  m_skillEffect->Get<TakesRoom>()->StandClear();
  m_skillPlace = m_skillEffect->LocalPosition();
  m_calledAt = m_heroEntity->GetBloodAttachPos();
}

void BattleHeroUIMgr::HandleUnitAttackEndCmd() {
  BattleUnitUI::HandleUnitAttackEndCmd();
  HideAttack();
}

// What a hidden hero has gained doesn't rise again when it is shown, nor over the next one that it serves.
void BattleHeroUIMgr::RecyclePopups() {
  BattleUnitUI::RecyclePopups();
  m_heroUI->Find("Angry")->SetActive(false);
}

void BattleHeroUIMgr::ShowAddAngry(int amount) {
  Widgets::SetText(m_heroUI, "Angry", Lang(10706, {amount}));  // "Rage +{0}: rises over who has attacked"
  auto gain = m_heroUI->Find("Angry");
  gain->SetActive(false);  // it rises anew
  gain->SetActive(true);
}

// --- The player's choice.

void BattleHeroUIMgr::SetSkillTarget(const Ref<GameClient::SSkillTarget>& target) {
  constexpr float overBar = 34, overStates = 62;
  BattleUnitUI::SetSkillTarget(target);
  Text sprite = TargetSprite(target->target_type_);
  if (sprite.IsEmpty()) return;
  // The height is chosen now and doesn't follow states that come or go later.
  bool hasStates = m_heroUI->Find("StateIcon0")->IsActive();
  m_arrow->Owner()->SetLocalPosition({0, hasStates ? overStates : overBar, 0});
  m_arrow->SetSpriteName(sprite);
  m_arrow->Owner()->SetActive(true);
}
void BattleHeroUIMgr::ClearTarget() {
  BattleUnitUI::ClearTarget();
  m_arrow->Owner()->SetActive(false);
}
bool BattleHeroUIMgr::IsChosenAt(Vec3 point) const {
  // Only a hero with an arrow over him can be picked.
  return m_arrow->Owner()->IsActive() && IsPlateAt(m_heroUIHidable, point);
}

// Above the states: they fill a second row from the sixth on.
void BattleHeroUIMgr::ShowWaiting(bool show) {
  constexpr float overOneRow = 66.13f, overTwoRows = 94;
  bool hasTwoRows = m_heroUI->Find("StateIcon5")->IsActiveInHierarchy();
  m_waiting->SetLocalPosition({m_waiting->LocalPosition().x, hasTwoRows ? overTwoRows : overOneRow, 0});
  m_waiting->SetActive(show);
  m_heroSliderBg->SetActive(show);
}

void BattleHeroUIMgr::SetSpeed(int place) {
  HideSpeed();
  if (auto number = m_speedGO->FindComponent<Sprite>("Sprite_Speed"))
    number->SetSpriteName(Str("sequence_", place));
}
void BattleHeroUIMgr::HideSpeed() {
  m_speedGO->SetActive(false);
}
