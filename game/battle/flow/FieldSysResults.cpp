// The battle is decided: the heroes rejoice or mourn, and its results are shown (AfterBattle).

#include <algorithm>
#include <tuple>
#include <vector>

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/BattleResults.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/stage/Particles.h"
#include "engine/stage/SkinnedRenderer.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/battle/flow/BossEntrance.h"
#include "game/battle/flow/Downfall.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/hud/FieldWarnningDialogMgr.h"
#include "game/battle/results/AfterBattle.h"
#include "game/battle/results/NormalBattleWinPanel.h"
#include "game/config/LanguageMap.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/model/DamageShowInfos.h"
#include "game/native/model/Heroes.h"
#include "game/pvp/tournament/ConquerBattleTopSys.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/RestraintDialogMgr.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

std::size_t LengthOfRows(std::size_t count) {
  if (count == 3) return 2;  // side by side they would touch
  constexpr std::size_t most = 3;
  std::size_t rows = (count + most - 1) / most;
  return (count + rows - 1) / rows;
}

// The second row stands in the gaps of the first, on a step: so all faces are free.
constexpr float nearest = 8.6f, nearestOfMany = 9.6f, betweenRows = 2.7f, stepHeight = 1.3f;
constexpr float middle = -0.345f;  // sideways, for each unit of the distance

Vec3 BeforeTheCamera(std::size_t index, std::size_t count, bool leavesRoom) {
  constexpr float apart = 0.155f, apartOfTwo = 0.22f, closerBehind = 0.85f, wider = 1.13f;  // likewise
  std::size_t inFront = LengthOfRows(count);
  bool isBehind = index >= inFront;
  std::size_t inRow = isBehind ? count - inFront : inFront;
  float column = static_cast<float>(index % inFront) - static_cast<float>(inRow - 1) / 2;
  if (isBehind) column -= inRow == inFront ? 0.5f : 0.1f;  // beside what the nearest hold
  float aside = column * (inFront > 2 ? apart : apartOfTwo) * (isBehind ? closerBehind : 1);
  if (leavesRoom && !isBehind) aside *= wider;
  float distance = count == inFront ? nearest : isBehind ? nearestOfMany + betweenRows : nearestOfMany;
  return {(middle + aside) * distance, isBehind ? stepHeight : 0, distance};
}

bool HasWings(const Ref<BattleHeroEntity>& hero) {
  return static_cast<bool>(hero->GetGameObject()->Find("PlayerWing"));
}

// How far plumes, horns and the like rise above his head.
float HeightOfHat(const Ref<BattleHeroEntity>& hero) {
  auto model = hero->GetGameObject(), head = model->Find("Bip01 Head");
  if (!head) return 0;
  float top = head->Position().y;
  auto include = [&top](const auto& worn) {
    if (worn->Owner()->IsActiveInHierarchy()) top = std::max(top, worn->GetBounds().max.y);
  };
  for (const Ref<SkinnedRenderer>& part : model->All<SkinnedRenderer>()) {
    if (part->Owner()->Name().EndsWith("_Hair")) include(part);
  }
  for (const Ref<MeshRenderer>& hat : head->All<MeshRenderer>()) include(hat);
  return top - head->Position().y;
}

bool IsLord(const Ref<BattleHeroEntity>& hero) {
  return isLeaderCard(hero->m_heroResourceID);
}

// Whoever is large, or wears much, stands behind the others and above them, the largest in the middle. The
// lord stands before all, whatever he wears, and who had fallen kneels there.
float SizeOf(const Ref<BattleHeroEntity>& hero) {
  constexpr float ofBoss = 20, ofLord = -2, ofKneeling = -1;
  return hero->m_isBoss ? ofBoss : IsLord(hero) ? ofLord : hero->IsWounded() ? ofKneeling : HeightOfHat(hero);
}

}  // namespace

void FieldSys::HandleFieldResultsCmd(std::uint8_t fieldScore, Ref<FieldReward> rewards, float criRate) {
  constexpr double endDelay = 0.5;  // seconds
  auto again = [=, this] { HandleFieldResultsCmd(fieldScore, rewards, criRate); };
  if (m_downfall && m_downfall->Delays({this, again})) return;
  GuideSys::ExcuteNextGuide();
  bool hasSeenEnd = m_downfall && m_downfall->IsShown();
  m_endBattleTime = m_stateTime + endDelay;
  m_after->Take(fieldScore, rewards, criRate);
  m_battleCharactorMgr->Celebrate(fieldScore != 0);
  EndPause();
  if (m_story) m_story->Entrance()->Leave();
  if (m_battleUIMgr) {
    m_battleUIMgr->EnableBattlePanel(false);
    m_battleUIMgr->EnableSetting(false);
  }
  FieldWarnningDialogMgr::GetInstance()->Destroy();
  RestraintDialogMgr::GetInstance()->Destroy();
  ConquerBattleTopSys::Destroy();
  bool isToldToEnd = m_story && m_story->HasJustTold() && !m_fieldSysPara->m_isFilm;
  if (hasSeenEnd || isToldToEnd) BattleEnd();  // the field isn't seen once more
}

// Whichever seats they had, nobody hides another or stands behind the results, which lie at the right.
// Whoever else is there goes unseen, with his grave, and so does what the last blow has left in the air.
void FieldSys::GatherWinners(bool localWin) {
  std::vector<Ref<BattleHeroEntity>> winners;
  for (int id : m_battleCharactorMgr->GetHeroIDList()) {
    auto hero = m_battleCharactorMgr->GetHero(id);
    auto entity = hero->GetHeroEntity();
    bool isMine = VNFormationTools::GetTeamIdx(entity->m_teamIdx) == TEAM_IDX::MY_TEAM;
    if (!hero->GetIsDead() && isMine == localWin) {
      winners.push_back(entity);
    } else {
      RemoveClientUnitCmd(id, UnitRemoval::AtOnce);
    }
  }
  if (m_effectMgr) m_effectMgr->ClearEffects();
  if (!m_cameraMgr || winners.empty()) return;
  auto rank = [](const Ref<BattleHeroEntity>& hero) {
    return std::tuple(!IsLord(hero), !hero->m_isBoss, hero->m_seatID);
  };
  auto best = GreatestDeed().hero;
  Text leader = (best ? best : *std::ranges::min_element(winners, {}, rank))->m_heroName;
  if (m_after->ShowsWinnersInRow()) return LineUpWinners(winners, best, leader);
  std::size_t count = winners.size(), inFront = LengthOfRows(count);
  constexpr float ofBest = -3;  // he stands before all
  std::ranges::stable_sort(winners, {}, [&](auto& hero) { return hero == best ? ofBest : SizeOf(hero); });
  auto front = std::ranges::subrange(winners.begin(), winners.begin() + inFront);
  std::ranges::sort(front, {}, &BattleHeroEntity::m_seatID);
  auto lord = std::ranges::find_if(front, IsLord);
  bool hasWings = lord != front.end() && HasWings(*lord);
  auto middle = front.begin() + inFront / 2;
  if (lord != front.end()) std::iter_swap(lord, middle);
  if (count > inFront) std::swap(winners.back(), winners[(inFront + count) / 2]);
  auto champion = std::ranges::find(winners, best);  // in the middle of his row
  if (champion != winners.end() && !hasWings)
    std::iter_swap(champion, champion < front.end() ? middle : winners.begin() + (inFront + count) / 2);

  auto camera = m_cameraMgr->GetCamera()->Owner();
  Quat view = Quat::FromEuler({0, camera->Euler().y, 0});
  Vec3 ground = Scaled(camera->Position(), {1, 0, 1});
  for (std::size_t i = 0; i < count; ++i) {
    auto& winner = *winners[i];
    // So that all of a boss is in the picture, and nobody stands before a lord's wings.
    float away = winner.m_isBoss && inFront == count ? 1.2f : HasWings(winners[i]) ? 0.95f : 1;
    winner.PlaceAnew(ground + view * BeforeTheCamera(i, count, hasWings) * away,
                     view * Quat::FromEuler({0, 178, 0}));  // the light falls on their faces
    winner.LookTo(camera->Position());
    bool isProud = i < inFront && inFront < count && !winner.IsWounded();
    if (isProud) winner.SetHeroSkillNow("Generic_Proud", m_stateTime);
    for (const Ref<Particles>& joy : winner.GetGameObject()->All<Particles>()) joy->Clear();
  }
  if (!m_battleSecenMgr) return;
  m_battleSecenMgr->ClearAir();
  auto place = m_battleSecenMgr->AddEnvironment("FieldSys/WinnersPlace");
  place->SetPosition(ground + view * Vec3{0, 0, nearestOfMany + betweenRows});
  place->SetRotation(view);
  place->Find("Step")->SetActive(inFront < count);
  BattleSceneMgr::SetBanners(place, leader);
}

// Above what each of them has gained (NormalBattleWinPanel), the best one in the middle, nearer than the others.
void FieldSys::LineUpWinners(std::vector<Ref<BattleHeroEntity>> winners, const Ref<BattleHeroEntity>& best,
                             const Text& leader) {
  constexpr float away = 9.8f, nearer = 0.97f, perUnit = 0.001f, behind = 3.2f;
  std::ranges::sort(winners, {}, &BattleHeroEntity::m_seatID);
  auto champion = std::ranges::find(winners, best);
  if (champion != winners.end()) std::iter_swap(champion, winners.begin() + winners.size() / 2);
  auto camera = m_cameraMgr->GetCamera()->Owner();
  Quat view = Quat::FromEuler({0, camera->Euler().y, 0});
  Vec3 ground = Scaled(camera->Position(), {1, 0, 1});
  auto row = List<int>::New();
  int count = static_cast<int>(winners.size());
  for (int i = 0; i < count; ++i) {
    auto& winner = *winners[i];
    float distance = away * (winners[i] == best ? nearer : 1);
    Vec3 place = {NormalBattleWinPanel::PlaceOf(i, count) * perUnit * distance, 0, distance};
    winner.PlaceAnew(ground + view * place, view * Quat::FromEuler({0, 178, 0}));
    winner.LookTo(camera->Position());
    for (const Ref<Particles>& joy : winner.GetGameObject()->All<Particles>()) joy->Clear();
    row.Add(winner.m_heroResourceID);
  }
  m_after->TellRow(row, best ? best->m_prefabName : Text(""));
  if (!m_battleSecenMgr) return;
  m_battleSecenMgr->ClearAir();
  auto place = m_battleSecenMgr->AddEnvironment("FieldSys/WinnersRow");
  place->SetPosition(ground + view * Vec3{0, 0, away + behind});
  place->SetRotation(view);
  BattleSceneMgr::SetBanners(place, leader);
}

void FieldSys::BattleEnd() {
  m_endBattleTime = -1;
  if (m_downfall) m_downfall->End();
  if (SceneType() == ESceneType_Show && m_fieldSysPara->m_isFilm) return FinishField();
  bool isSeen = !std::exchange(m_inAddSpeedSkip, false) && !m_fieldSysPara->m_isFilm;
  auto core = VornCore::GetInstance();
  PublicDialogSys::GetInstance()->HideTextDialog();
  ChatDialogMgr::GetInstance()->Show(false);
  Clock::SetTimeScale(1);
  if (m_cameraMgr) {
    m_cameraMgr->EnableCamera(true);  // a story may have ended without it
    m_cameraMgr->HandleCameraCmd(m_after->ShowsWinnersInRow() ? BattleView::WinnersInRow
                                                              : BattleView::Winners);
  }
  GatherWinners(m_after->HasWon());
  if (m_battleSecenMgr && !m_after->IsVictory()) m_battleSecenMgr->Darken(true);
  core->GetAudioMgr()->PlayFanfare(m_after->IsVictory() ? AudioType::FightWin : AudioType::FightLose,
                                   AudioType::LobbyBG);
  bool haveCheered = SceneType() == ESceneType_Show;  // in the story
  if (m_after->IsVictory() && !haveCheered) PubMethod::PlaySound("BattleSound/Battle_Cheer");
  if (m_battleUIMgr) m_battleUIMgr->ShowAddSpeedSkipPanel(false);
  SetFightSpeed(false, false, true);
  constexpr double praised = 1.05;  // seconds: then he makes way
  bool isPraised = isSeen && m_after->HasWon() && PraiseBest();
  isPraised ? void(m_resultsTime = m_stateTime + praised) : ShowResults();
}

// Who has dealt the most of the player's heroes, when they have won.
FieldSys::Deed FieldSys::GreatestDeed() const {
  Deed best;
  for (auto [id, dealt] : game_client_->damage_show_infos_->client_units_damages_) {
    auto hero = m_battleCharactorMgr->GetHero(id);
    if (!hero || hero->GetHeroEntity()->m_teamIdx != TEAM_IDX::MY_TEAM || dealt->damage_ <= best.dealt)
      continue;
    best = {hero->GetHeroEntity(), dealt->damage_};
  }
  return m_after->HasWon() ? best : Deed();
}

// As he is drawn.
bool FieldSys::PraiseBest() {
  auto [best, dealt] = GreatestDeed();
  if (!best) return false;
  Text reason = Str(LanguageMap::Named("mostDealt"), "　", dealt);
  if (!best->m_isDrawn || !m_battleUIMgr) return false;
  m_battleUIMgr->Praise(*best, reason);
  m_cameraMgr->GetCamera()->Hold(true);  // he hides all who stand there
  return true;
}

void FieldSys::ShowResults() {
  if (m_cameraMgr) m_cameraMgr->GetCamera()->Hold(false);
  m_after->Show();
  if (!m_after->IsVictory()) m_after->FinishBattleEndShow();
}

void FieldSys::ConquerFighterFailed(int fighter_index) {
  if (SceneType() == ESceneType_Conquer)
    ConquerBattleTopSys::HeroFailed(VNFormationTools::GetTeamIdx(fighter_index));
}
