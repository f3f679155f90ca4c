/*
 * Passes what happens to one boss on to its frame in each layout, and places numbers, arrows and
 * speech over the scene. The constructor collects the frames, InitiateBossUI binds a hero and
 * fills them, and RemoveHero lets go of him again. Health, cooldowns and arrows are written to all
 * frames alike, so they hold the same state whichever layout is showing.
 */
#include "game/battle/hud/BattleBossUIMgr.h"

#include "abi/HeroRecords.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextureWidget.h"
#include "game/battle/heroes/BattleHero.h"
#include "game/battle/hud/BattleBossSkillTipsDialog.h"
#include "game/battle/hud/BossHpUI.h"
#include "game/heroes/speech/HeroSpeakDialog.h"
#include "game/native/config/HeroData.h"
#include "game/scene/plates/PlateOverScene.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"

using namespace GameClient;

BattleBossUIMgr::BattleBossUIMgr(Ref<GameObject> oneTime, Ref<BattleBossSkillTipsDialog> skillTips,
                                 Callback<Ref<GameObject>> guideEvent, Ref<HeroSpeakDialog> speakDialog)
    : BattleUnitUI(New<BattlePopups>(oneTime, oneTime), speakDialog),
      m_oneTime(oneTime),
      m_bossSkillTips(skillTips),
      m_guideEvent(guideEvent) {}

BattleBossUIMgr::BattleBossUIMgr(Ref<GameObject> battlePanel, const Layouts& layouts,
                                 Ref<BattleBossSkillTipsDialog> skillTips, int slotNo,
                                 Callback<Ref<GameObject>> guideEvent, Ref<HeroSpeakDialog> speakDialog)
    : BattleBossUIMgr(battlePanel->Find("BossOneTime"), skillTips, guideEvent, speakDialog) {
  // A boss has no frame in layouts for fewer bosses than its slot needs: slot 0 gets three frames,
  // slot 1 those for two and three, slot 2 only the last. The slot must be below 3, as Breaks
  // needs at least one frame. The layout for one boss is itself the frame; the others hold theirs
  // as children such as Boss01.
  for (int bosses = slotNo + 1; bosses <= static_cast<int>(layouts.size()); ++bosses) {
    auto layout = layouts[static_cast<std::size_t>(bosses - 1)];
    AddFrame(bosses == 1 ? layout : layout->ChildByPath(Str("Boss0", slotNo)));
  }
}

void BattleBossUIMgr::AddFrame(const Ref<GameObject>& root) {
  Frame frame;
  frame.hp = New<BossHpUI>(root);
  for (int i = 0; i < BOSS_SKILL_COUNT; ++i) {
    auto box = root->Find(Str("BossSkill", i));
    // Boxes stay hidden until HandleCoolDownCmd knows how many skills there are.
    box->SetActive(false);
    frame.skills[static_cast<std::size_t>(i)] = {box, box->FindComponent<TextureWidget>("Sprite_SkillIcon"),
                                                 box->FindComponent<Slider>("BossCDUISlider")};
  }
  frame.arrows = {root->Find("Arrow0"), root->Find("Arrow1")};
  for (auto& arrow : frame.arrows) arrow->SetActive(false);
  VNCommonFunc::AddBtnMsg(root, "BossSkill", {this, &BattleBossUIMgr::OnSkillPressed});
  AddStateRow(root);
  m_frames.push_back(frame);
}

void BattleBossUIMgr::InitiateBossUI(Ref<BattleHero> boss, Ref<Camera> gameCamera) {
  // Comes first, as everything below reads the hero.
  Bind(boss, gameCamera);
  m_oneTime->SetActive(true);
  Ref<Atlas> atlas;
  Text icon = "";
  // Without card data the frames are still filled, with no atlas and an empty icon name.
  if (auto card = getCardData(m_heroEntity->m_heroResourceID)) {
    atlas = PubMethod::GetAtlasByAtlasName(card->atlasName_, false, false);
    icon = card->cardIcon_;
  } else {
    EngineLog(LogLevel::Error,
              Str("Debug : カードデータは見つかりません cardId =", m_heroEntity->m_heroResourceID));
  }
  for (auto& frame : m_frames) {
    frame.hp->InitData(Property("hp_max_"), Property("hp_"), Property("level_"));
    frame.hp->SetNameAndIcon(m_heroEntity->m_heroName, atlas, icon);
  }
  // No map means nothing is cooling down; the call is needed here to show the boxes and their
  // icons.
  HandleCoolDownCmd(nullptr);
  SetHpShow(true);
}

void BattleBossUIMgr::RemoveHero() {
  BattleUnitUI::RemoveHero();
  SetHpShow(false);
  m_popups->Follow(nullptr, nullptr);
  // Cleared last. From here on Skills gives an empty list and SetArrowPos hides the arrows, until
  // InitiateBossUI binds the next hero.
  m_heroEntity = nullptr;
}

void BattleBossUIMgr::Place() {
  // Needs a bound hero, as does PlaceSpeech.
  PlaceOverScene(m_oneTime, m_gameCamera, m_heroEntity->GetBloodAttachPos());
  PlaceSpeech();
}

void BattleBossUIMgr::Update(double time) {
  // While the bars are kept they get no time, in any frame.
  if (m_areBarsKept) return;
  for (auto& frame : m_frames) frame.hp->Update(time);
}

// --- Health.

void BattleBossUIMgr::SetHpShow(bool show) {
  for (auto& frame : m_frames) frame.hp->Show(show);
}
void BattleBossUIMgr::SetHeroHp(int curHp, int totalHp) {
  for (auto& frame : m_frames) frame.hp->SetHeroHp(curHp, totalHp);
}
void BattleBossUIMgr::SetDamage(int damage) {
  for (auto& frame : m_frames) frame.hp->SetDamage(damage);
}

bool BattleBossUIMgr::Breaks(int damage) const {
  // One frame can answer for all, since each gets the same health and damage.
  return m_frames.front().hp->Breaks(damage);
}

// --- Skills. What was just cast is covered; it comes free with the rounds.

List<Ref<SSkillData>> BattleBossUIMgr::Skills() const {
  auto skills = List<Ref<SSkillData>>::New();
  if (!m_heroEntity) return skills;
  // The order of m_skills decides which box a skill gets. Only the first six have one, but the
  // tips dialog receives the whole list.
  for (auto [id, skill] : m_heroEntity->m_skills) skills.Add(skill->m_skillData);
  return skills;
}

void BattleBossUIMgr::HandleCoolDownCmd(const Map<int, int>& leftRounds) {
  auto skills = Skills();
  for (auto& frame : m_frames) {
    for (int i = 0; i < BOSS_SKILL_COUNT; ++i) {
      auto& slot = frame.skills[static_cast<std::size_t>(i)];
      slot.box->SetActive(i < skills.Count());
      if (i >= skills.Count()) continue;
      slot.icon->SetMaterial(PubMethod::GetSkillIcon(skills[i]->skillIcon_, false));
      int rounds = skills[i]->cooldown_round_;
      int left = leftRounds && rounds >= 1 ? leftRounds.Find(skills[i]->skill_id_) : 0;
      // The cover is the share of rounds still to wait: 3 left of 4 give 0.75. A skill without a
      // cooldown gives 0 / 1, so nothing is covered and there is no division by zero.
      slot.coolDown->SetValue(static_cast<float>(left) / static_cast<float>(std::max(rounds, 1)));
    }
  }
}

void BattleBossUIMgr::OnSkillPressed(Ref<GameObject> pressed) {
  // Whichever skill was pressed, the dialog lists all of them. It is already active when Refresh
  // lays out its rows.
  m_bossSkillTips->Show(true);
  m_bossSkillTips->Refresh(Skills(), m_heroEntity->m_heroResourceID);
  m_guideEvent(pressed);
}

// --- The player's choice. A boss of two parts has two arrows.

void BattleBossUIMgr::SetSkillTarget(const Ref<SSkillTarget>& target) {
  BattleUnitUI::SetSkillTarget(target);
  Text sprite = TargetSprite(target->target_type_);
  for (auto& frame : m_frames) {
    for (auto& arrow : frame.arrows) {
      // A target type without a sprite leaves the arrow's last image in place.
      if (!sprite.IsEmpty()) arrow->First<Sprite>()->SetSpriteName(sprite);
    }
  }
  SetArrowPos(true);
}

void BattleBossUIMgr::ClearTarget() {
  BattleUnitUI::ClearTarget();
  SetArrowPos(false);
}

void BattleBossUIMgr::SetArrowPos(bool show) {
  constexpr float down = 80, belowBars = 132;
  // An empty list hides both arrows, so hiding and a missing hero need no branch of their own.
  // With one point only the first arrow shows.
  auto points = show && m_heroEntity ? m_heroEntity->GetArrowPosList() : List<Vec3>::New();
  for (auto& frame : m_frames) {
    for (int i = 0; i < static_cast<int>(frame.arrows.size()); ++i) {
      auto& arrow = frame.arrows[static_cast<std::size_t>(i)];
      arrow->SetActive(i < points.Count());
      if (i >= points.Count()) continue;
      PlaceOverScene(arrow, m_gameCamera, points[i]);
      Vec3 place = arrow->Position();
      // The arrow stands 80 below its point, but never higher than 132 below the top of the
      // screen, where it would cover the bars. With the top at 360 the limit is 228: a point at
      // 340 gives 228 instead of 260, one at 200 gives 120.
      place.y = std::min(place.y - down, ScreenInUI().Top() - belowBars);
      arrow->SetPosition(place);
    }
  }
}

void BattleBossUIMgr::ShowHeroSpeak() {
  // Placed before it is shown, so that the bubble does not appear where it was last.
  PlaceSpeech();
  BattleUnitUI::ShowHeroSpeak();
}

// It stays at the boss, wherever the camera goes: where his head is while he stands, but still.
void BattleBossUIMgr::PlaceSpeech() {
  constexpr float head = 0.67f;
  // About two thirds of the way from the hero's position to the point where his health is
  // attached.
  PlaceOverScene(m_speakDialog->Owner(), m_gameCamera,
                 Lerp(m_heroEntity->GetPosition(), m_heroEntity->GetBloodAttachPos(), head));
}
