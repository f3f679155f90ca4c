#include "game/battle/flow/BattleKind.h"

#include <algorithm>

#include "abi/BattleEnums.h"
#include "game/family/citywar/FamilyBigWarSys.h"
#include "game/native/model/BattleUnits.h"
#include "game/pve/breakout/BarbarianbreakoutSys.h"
#include "game/pve/vaults/ActivitySceneSysPara.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/pvp/liveduels/PVPSysPara.h"
#include "game/pvp/mines/MineChangeSysPara.h"
#include "game/pvp/tournament/ConquerSys.h"

using namespace GameClient;

namespace {

using Exit = Ref<ChangeSysPara>;

template <ESubSys system>
Exit BackTo(ESubSys) {
  return New<ChangeSysPara>(false, system);
}

Exit ToActivityScene(ActivitySceneType scene) {
  return New<ActivitySceneSysPara>(false, scene);
}

Exit ToDuels(ESubSys) {
  auto duel = PVPNew::PVPSys::m_pvpOpenInfo;
  return New<PVPNew::PVPSysPara>(false, duel ? ToInt(duel->type) : 0, PVPNew::EPVPEnterState::Normal);
}

Exit FromBreakout(ESubSys) {
  bool isReplay = std::exchange(BarbarianbreakoutSys::isSouthReplay, false);
  return isReplay ? New<ChangeSysPara>(ESubSys::Barbarianbreakout) : nullptr;
}

Exit FromConquest(ESubSys from) {
  return std::exchange(ConquerSys::bConquerField, false) ? BackTo<ESubSys::Conquer>(from) : nullptr;
}

Exit FromGreatWar(ESubSys from) {
  FamilyBigWarSys::LockBattleReplay = false;
  bool isKnown = from == ESubSys::FamilyBigWarSys || from == ESubSys::FamCrossWarSys;
  return isKnown ? New<ChangeSysPara>(false, from) : nullptr;
}

const BattleKind kinds[] = {
    {.type = ESceneType_Show, .exit = [](ESubSys) { return New<ChangeSysPara>(ESubSys::LOGIN); }},
    {.type = ESceneType_Stone,
     .exit = [](ESubSys) { return ToActivityScene(ActivitySceneType::RuneActivityScene); },
     .results = BattleResults::Heroes},
    {.type = ESceneType_GeneralStore,
     .exit = [](ESubSys) { return ToActivityScene(ActivitySceneType::ItemActivityScene); },
     .results = BattleResults::Heroes},
    {.type = ESceneType_SkillActivity,
     .exit = BackTo<ESubSys::MysteryValley>,
     .results = BattleResults::Heroes},
    {.type = ESceneType_GeneralStory, .exit = BackTo<ESubSys::HeroFieldSys>, .showsStars = false},
    {.type = ESceneType_HardGeneralStory, .exit = BackTo<ESubSys::HeroFieldSys>, .showsStars = false},
    {.type = ESceneType_FamilyRobber,
     .autoFight = AutoFight::Always,
     .canPause = false,
     .canSkip = true,
     .showsStars = false},
    {.type = ESceneType_Dungeon,
     .exit = BackTo<ESubSys::TeamMatchPveSys>,
     .results = BattleResults::Rewards,
     .canPause = false,
     .offersUpgrade = false},
    {.type = ESceneType_Challege,
     .exit = BackTo<ESubSys::Arena>,
     .results = BattleResults::Rank,
     .autoFight = AutoFight::Always,
     .canPause = false},
    {.type = ESceneType_Mine,
     .exit = [](ESubSys) -> Exit { return New<MineChangeSysPara>(ESubSys::MineSys); },
     .results = BattleResults::Rewards,
     .canPause = false},
    {.type = ESceneType_Expedition, .exit = BackTo<ESubSys::Expedition>, .results = BattleResults::Rewards},
    {.type = ESceneType_FamilyGodBless, .results = BattleResults::Rewards},
    {.type = ESceneType_Conquer,
     .exit = FromConquest,
     .autoFight = AutoFight::Locked,
     .canSkip = true,
     .showsPlayer = false,
     .offersUpgrade = false},
    {.type = ESceneType_South, .exit = FromBreakout, .autoFight = AutoFight::Locked},
    {.type = ESceneType_FamilyWar, .autoFight = AutoFight::Locked, .canSkip = true},
    {.type = ESceneType_FamBigWar,
     .exit = FromGreatWar,
     .autoFight = AutoFight::Locked,
     .showsPlayer = false,
     .offersUpgrade = false},
    {.type = ESceneType_MatchPvp, .exit = ToDuels, .results = BattleResults::Rewards, .offersUpgrade = false},
};

}  // namespace

const BattleKind& BattleKindOf(ESceneType type) {
  static const BattleKind usual;
  auto found = std::ranges::find(kinds, type, &BattleKind::type);
  return found == std::end(kinds) ? usual : *found;
}
