// The battle is decided: the heroes rejoice or mourn, and its results are shown (AfterBattle).

#include <algorithm>
#include <vector>

#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/BattleResults.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Particles.h"
#include "game/battle/flow/FieldSys.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/hud/FieldWarnningDialogMgr.h"
#include "game/battle/results/AfterBattle.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/pvp/tournament/ConquerBattleTopSys.h"
#include "game/scene/sound/AudioEventData.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/ui/LevelCap.h"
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

// Each row stands in the gaps of the one before. What the nearest hold at their side needs room at the left.
Vec3 BeforeTheCamera(std::size_t index, std::size_t count) {
  constexpr float nearest = 8.2f, nearestOfMany = 9, betweenRows = 4.2f;
  constexpr float middle = -0.375f, width = 0.435f;  // sideways, for each unit of the distance
  std::size_t inRow = LengthOfRows(count), row = index / inRow,
              inThisRow = std::min(inRow, count - row * inRow);
  float column = static_cast<float>(index % inRow) - static_cast<float>(inThisRow - 1) / 2;
  if (count > inRow && count % inRow == 0) column += row % 2 ? -0.25f : 0.25f;
  if (inThisRow < inRow) column += 0.12f;  // room for what they hold, beside the heads before them
  float distance = (count > inRow ? nearestOfMany : nearest) + static_cast<float>(row) * betweenRows;
  return {(middle + column * width / static_cast<float>(inRow)) * distance, 0, distance};
}

bool HasWings(const Ref<BattleHeroEntity>& hero) {
  return static_cast<bool>(hero->GetGameObject()->Find("PlayerWing"));
}

bool HasHighHat(const Ref<BattleHeroEntity>& hero) {
  auto hats = hero->GetGameObject()->Find("Hat");  // he wears the one that is shown
  if (!hats) return false;
  auto isHigh = [](auto& hat) { return hat->IsActive() && (hat->Find("Plume0") || hat->Find("Horn0")); };
  return hats->Children().FindIndex(isHigh) >= 0;
}

}  // namespace

void FieldSys::HandleFieldResultsCmd(std::uint8_t fieldScore, Ref<FieldReward> rewards, float criRate) {
  constexpr double endDelay = 0.5, bossEndDelay = 5;  // seconds
  GuideSys::ExcuteNextGuide();
  m_endBattleTime =
      m_stateTime + (m_bossCount > 0 && SceneType() != ESceneType_Show ? bossEndDelay : endDelay);
  m_after->Take(fieldScore, rewards, criRate);
  m_battleCharactorMgr->Celebrate(fieldScore != 0);
  EndPause();
  if (m_battleUIMgr) {
    m_battleUIMgr->EnableBattlePanel(false);
    m_battleUIMgr->EnableSetting(false);
  }
  FieldWarnningDialogMgr::GetInstance()->Destroy();
  RestraintDialogMgr::GetInstance()->Destroy();
  ConquerBattleTopSys::Destroy();
}

// Whichever seats they had, nobody hides another or stands behind the results, which lie at the right.
void FieldSys::GatherWinners(bool localWin) {
  std::vector<Ref<BattleHeroEntity>> winners;
  for (auto [id, hero] : m_battleCharactorMgr->GetHeros()) {
    auto entity = hero->GetHeroEntity();
    bool isMine = VNFormationTools::GetTeamIdx(entity->m_teamIdx) == TEAM_IDX::MY_TEAM;
    if (!hero->GetIsDead() && isMine == localWin) {
      winners.push_back(entity);
    } else {
      hero->StateAppear(false);
      entity->Appear(false);  // a sword would stand before the camera
    }
  }
  if (!m_cameraMgr || winners.empty()) return;
  std::ranges::stable_sort(winners, {}, &BattleHeroEntity::m_seatID);
  // Plumes, horns and wings would hide who stands behind them, but a boss hides behind nobody. Wings are
  // wide: they are spread in the middle.
  std::ranges::stable_partition(winners, [](auto& hero) { return !HasHighHat(hero) && !HasWings(hero); });
  std::ranges::stable_partition(winners, &BattleHeroEntity::m_isBoss);
  auto winged = std::ranges::find_if(winners, HasWings);
  std::size_t last = winners.size() - 1;
  if (winged != winners.end()) std::swap(*winged, winners[last - last % LengthOfRows(winners.size()) / 2]);
  auto camera = m_cameraMgr->GetCamera()->Owner();
  Quat view = Quat::FromEuler({0, camera->Euler().y, 0});
  for (std::size_t i = 0; i < winners.size(); ++i) {
    auto& winner = *winners[i];
    float back = HasWings(winners[i]) ? 1.15f : 1;
    Vec3 place = camera->Position() + view * BeforeTheCamera(i, winners.size()) * back;
    winner.m_spawnPosition = {place.x, winner.m_spawnPosition.y, place.z};
    winner.m_spawnRotation = view * Quat::FromEuler({0, 178, 0});  // the light falls on their faces
    winner.SetAtSpawnPosition();
    winner.GetGameObject()->SetRotation(winner.m_spawnRotation);
    for (const Ref<Particles>& joy : winner.GetGameObject()->All<Particles>()) joy->Clear();
  }
}

void FieldSys::BattleEnd() {
  constexpr float quietMusic = 0.1f;
  if (SceneType() == ESceneType_Show && m_fieldSysPara->m_isFilm) return FinishField();
  m_inAddSpeedSkip = false;
  auto core = VornCore::GetInstance();
  PublicDialogSys::GetInstance()->HideTextDialog();
  ChatDialogMgr::GetInstance()->Show(false);
  Clock::SetTimeScale(1);
  if (m_cameraMgr) {
    m_cameraMgr->EnableCamera(true);  // a story may have ended without it
    m_cameraMgr->HandleCameraCmd(BattleView::Winners);
  }
  GatherWinners(m_after->HasWon());
  m_after->Show();
  if (std::exchange(core->needMaxLvExp, false)) TellLevelCap();
  AudioEventData::Send(
      AudioEventData::CreateAudioSetVolumeEvent(core->GetAudioMgr()->CurMusic(), quietMusic));
  PubMethod::PlaySound(m_after->IsVictory() ? AudioType::FightWin : AudioType::FightLose);
  if (!m_after->IsVictory()) m_after->FinishBattleEndShow();
  if (m_battleUIMgr) m_battleUIMgr->ShowAddSpeedSkipPanel(false);
  SetFightSpeed(false, false, true);
}

void FieldSys::ConquerFighterFailed(int fighter_index) {
  if (SceneType() == ESceneType_Conquer)
    ConquerBattleTopSys::HeroFailed(VNFormationTools::GetTeamIdx(fighter_index));
}
