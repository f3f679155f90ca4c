/*
 * Keeps one display for each unit it has room for in m_units and passes events on to it through
 * the operations of BattleUnitUI. Ordinary heroes get a new display over a pooled tree, while
 * bosses take one of three that are built once and used again. m_bosses and m_bossHPIdxMap are
 * filled and emptied along with m_units, and ResetBossPanel chooses and arranges the boss layout
 * from them. ResetCamera has to come before AddHero, because a unit is given the camera that is
 * set at that moment.
 */
#include "game/battle/hud/BattleHerosUIMgr.h"

#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "engine/ui/TweenAlpha.h"
#include "game/battle/heroes/BattleHero.h"
#include "game/battle/hud/BattleBossSkillTipsDialog.h"
#include "game/battle/hud/BattleHeroUIMgr.h"
#include "game/core/VornCore.h"
#include "game/heroes/speech/HeroSpeakDialog.h"
#include "game/resources/GameResourceMgr.h"
#include "game/resources/ResourcePool.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

constexpr int heroesAhead = 12;

Ref<ResourcePool> MakeHeroPool(const Ref<GameObject>& parent) {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  return New<ResourcePool>(resources->GetResourceByPath<GameObject>("FieldSys/HeroSliderInfo"), heroesAhead,
                           parent);
}

// How far the frames of a layout stand apart from its first one.
constexpr float framePlaces[3][3] = {{0}, {0, 545}, {0, 364, 719}};

}  // namespace

// The initialisers run in the order in which the header declares the members: m_heroSliders must
// stand before the pool that hangs under it, and m_bossPanel before the layouts and tips that are
// looked up in it.
BattleHerosUIMgr::BattleHerosUIMgr(Ref<GameObject> battlePanel, Callback<Ref<GameObject>> guideEvent)
    : m_heroSliders(battlePanel->Find("HeroSliders")),
      m_speakDialogParent(battlePanel->Find("SpeakDialogParent")),
      m_bossPanel(PubMethod::GetInstanceGObyPath("FieldSys/BattleBossInfoPanel", battlePanel)),
      m_heroUIPool(MakeHeroPool(m_heroSliders)),
      m_bossLayouts{m_bossPanel->Find("Boss1"), m_bossPanel->Find("Boss2"), m_bossPanel->Find("Boss3")},
      m_bossSkillTips(New<BattleBossSkillTipsDialog>(m_bossPanel->Find("BossSkillTips"), guideEvent)) {
  for (int slot = 0; slot < static_cast<int>(m_bossUI.size()); ++slot) {
    m_bossUI[static_cast<std::size_t>(slot)] = New<BattleBossUIMgr>(
        battlePanel, m_bossLayouts, m_bossSkillTips, slot, guideEvent, MakeSpeakDialog());
  }
  ResetBossPanel();
}

Ref<HeroSpeakDialog> BattleHerosUIMgr::MakeSpeakDialog() {
  return PubMethod::GetInstanceGObyPath("FieldSys/HeroSpeakDialog", m_speakDialogParent)
      ->GetOrAdd<HeroSpeakDialog>();
}

void BattleHerosUIMgr::Update(double time) {
  TellAll(&BattleUnitUI::Place);
  TellAll(&BattleUnitUI::SumUp);
  // The flag flips with each call: the first moves the bars, the second doesn't, the third does
  // again. Placing comes before this test, or the displays would lag behind running heroes. A grey
  // bar that needs twenty steps thus takes about forty calls.
  if (std::exchange(m_isSkipping, !m_isSkipping)) return;
  TellAll(&BattleUnitUI::Update, time);
}

void BattleHerosUIMgr::ExitHide() {
  HideAllSkillTips();
  // Going through RemoveClientUnitCmd gives the trees back to the pool and empties the boss maps
  // too.
  for (int id : m_units.Keys()) RemoveClientUnitCmd(id);
}

void BattleHerosUIMgr::Uninitiate() {
  // The units go first, so that their trees are back in the pool before it is uninitiated.
  ExitHide();
  for (auto& boss : m_bossUI) boss->Uninitiate();
  m_heroUIPool->Uninitiate();
}

// --- Units.

void BattleHerosUIMgr::AddHero(int heroID, Ref<BattleHero> hero) {
  // An id that is already here keeps its display; a second one would take another tree from the
  // pool.
  if (m_units.Contains(heroID)) return;
  if (hero->GetHeroEntity()->m_isBoss) return AddBoss(heroID, hero);
  m_units.Add(heroID,
              New<BattleHeroUIMgr>(m_heroUIPool, m_heroSliders, m_gameCamera, hero, MakeSpeakDialog()));
}

void BattleHerosUIMgr::AddBoss(int heroID, const Ref<BattleHero>& boss) {
  // The search starts at the number of bosses and walks backwards round the places: with 1 and 2
  // taken it tries 2, then 1, and ends at 0. It must end, since the case without a free place has
  // returned before. Such a boss gets no display.
  int slot = m_bosses.Count(), slots = static_cast<int>(m_bossUI.size());
  if (slot == slots) return EngineLog(LogLevel::Warning, Str("no room for the boss ", heroID));
  while (m_bossHPIdxMap.Values().Contains(slot)) slot = (slot + slots - 1) % slots;
  auto hud = m_bossUI[static_cast<std::size_t>(slot)];
  m_units.Add(heroID, hud);
  m_bosses.Add(heroID, boss);
  m_bossHPIdxMap.Add(heroID, slot);
  // This comes before ResetBossPanel, which already calls SetArrowPos on the new display.
  hud->InitiateBossUI(boss, m_gameCamera);
  ResetBossPanel();
}

void BattleHerosUIMgr::RemoveClientUnitCmd(int heroID) {
  auto unit = m_units.Find(heroID);
  if (!unit) return;
  unit->RemoveHero();
  m_units.Remove(heroID);
  // An ordinary hero has no entry in the boss maps. The layout is chosen anew only when the last
  // boss has gone or another one comes.
  m_bossHPIdxMap.Remove(heroID);
  // Those who are left keep their places.
  if (m_bosses.Remove(heroID) && !m_bosses.Count()) ResetBossPanel();
}

// The layout for so many bosses, each with its frame where it stands among them. Who has come third and is
// left with one other has a frame only in the largest.
void BattleHerosUIMgr::ResetBossPanel() {
  int count = 0;
  // The highest place in use decides, not the number of bosses: places 1 and 2 give 3. Without
  // bosses it is 0, and no layout is shown.
  for (int slot : m_bossHPIdxMap.Values()) count = std::max(count, slot + 1);
  for (int i = 0; i < static_cast<int>(m_bossLayouts.size()); ++i)
    m_bossLayouts[static_cast<std::size_t>(i)]->SetActive(i + 1 == count);
  auto order = m_bosses.Values();
  order.Sort(&BattleHeroComParer::Compare);
  // With bosses in places 1 and 2 the count is 3: the first in sorted order goes to 0, the other
  // to 364. Places differ and lie below count, so the index stays inside its row of framePlaces.
  for (int place = 0; count > 1 && place < order.Count(); ++place) {
    int slot = m_bossHPIdxMap[order[place]->GetHeroEntity()->m_heroID];
    auto frame = m_bossLayouts[static_cast<std::size_t>(count - 1)]->ChildByPath(Str("Boss0", slot));
    if (frame) frame->SetLocalPosition({framePlaces[count - 1][place], frame->LocalPosition().y, 0});
  }
  for (int slot : m_bossHPIdxMap.Values()) m_bossUI[static_cast<std::size_t>(slot)]->SetArrowPos(false);
}

void BattleHerosUIMgr::HandleUnitDeadCmd(int heroId) {
  Tell(heroId, &BattleUnitUI::ShowHeroUI, false);
}
void BattleHerosUIMgr::HandleUnitReviveCmd(int heroId) {
  // An ordinary hero's display checks GetIsDead() itself, so he must be alive again before this
  // call.
  Tell(heroId, &BattleUnitUI::ShowHeroUI, true);
}

// --- What concerns several units.

void BattleHerosUIMgr::ShowDamage(int attackerID, int targetID, int relation,
                                  const Ref<DamageShowData>& damage, const Ref<SSkillData>& raiseSkill,
                                  const List<Text>& attackedStates) {
  // This has to come first: if the attacker also raises a skill, the last line shows its name,
  // which would otherwise vanish at once.
  Tell(attackerID, &BattleUnitUI::HideAttack);  // by now it has been read
  if (auto hit = damage->damage_info_) {
    Tell(targetID, &BattleUnitUI::ShowAttackedDamage, hit, relation, attackedStates);
    Tell(attackerID, &BattleUnitUI::ShowAttackDamage, hit);
  }
  if (auto text = damage->text_show_)
    Tell(text->unit_id_, &BattleUnitUI::ShowAttackChange, text->effect_show_);
  // Whoever passes raiseSkill must also have filled damage->raise_skill_. Its src_id_ tells who
  // calls the skill out, which needn't be the attacker.
  if (raiseSkill) Tell(damage->raise_skill_->src_id_, &BattleUnitUI::ShowAttack, raiseSkill);
}

void BattleHerosUIMgr::SetSkillTarget(const List<Ref<SSkillTarget>>& targets) {
  // Units that are missing from the list get no call of their own, so all are cleared beforehand.
  TellAll(&BattleUnitUI::ClearTarget);
  for (auto target : targets) Tell(target->target_id_, &BattleUnitUI::SetSkillTarget, target);
}

bool BattleHerosUIMgr::Breaks(int id, int damage) const {
  auto unit = m_units.Find(id);
  return unit && unit->Breaks(damage);
}

int BattleHerosUIMgr::ChosenAt(Vec3 point) const {
  // Where plates overlap, the first in the map's order wins.
  for (auto [id, unit] : m_units) {
    if (unit->IsChosenAt(point)) return id;
  }
  return -1;
}

void BattleHerosUIMgr::HandleCoolDownCmd(const Map<int, Map<int, int>>& heroCoolDown) {
  for (auto [id, skills] : heroCoolDown) Tell(id, &BattleUnitUI::HandleCoolDownCmd, skills);
}

void BattleHerosUIMgr::SetHeroSpeed(const List<std::pair<int, double>>& speeds) {
  // Only the order counts: index 0 becomes place 1, and the second value of a pair isn't read.
  for (int i = 0; i < speeds.Count(); ++i) Tell(speeds[i].first, &BattleUnitUI::SetSpeed, i + 1);
}

void BattleHerosUIMgr::SetHeroSliderPoolActive(bool show) {
  // The parents are switched, so what each unit has chosen to show stays as it was.
  m_heroSliders->SetActive(show);
  m_bossPanel->SetActive(show);
}

void BattleHerosUIMgr::ShowSpeeches(bool show) {
  if (!show) {
    for (const auto& speech : m_speakDialogParent->All<HeroSpeakDialog>()) speech->Interrupt();
  }
  m_speakDialogParent->SetActive(show);
}

void BattleHerosUIMgr::FadeBossPanel(float seconds, float alpha) {
  TweenAlpha::Begin(m_bossPanel, seconds, alpha);
}

void BattleHerosUIMgr::HideAllSkillTips() {
  m_bossSkillTips->Show(false);
}
