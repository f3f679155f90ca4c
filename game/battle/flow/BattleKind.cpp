/*
 * Holds what differs between the modes of battle in one table, which BattleKindOf searches by
 * scene type. Each exit is a function, so the parameters for the next screen are made when a
 * battle is left and not when the table is built. A mode without a line gets the defaults of
 * BattleKind.
 */
#include "game/battle/flow/BattleKind.h"

#include <algorithm>

#include "game/pve/vaults/ActivitySceneSysPara.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/pvp/liveduels/PVPSysPara.h"
#include "game/pvp/mines/MineChangeSysPara.h"

using namespace GameClient;

namespace {

using Exit = Ref<ChangeSysPara>;

// The system is a template argument because the table stores plain function pointers, which cannot
// carry a value with them.
template <ESubSys system>
Exit BackTo() {
  return New<ChangeSysPara>(false, system);
}

template <ActivitySceneType scene>
Exit ToActivityScene() {
  return New<ActivitySceneSysPara>(false, scene);
}

Exit ToDuels() {
  // Read at the time of leaving; with no open duel the type passed on is 0.
  auto duel = PVPNew::PVPSys::m_pvpOpenInfo;
  return New<PVPNew::PVPSysPara>(false, duel ? ToInt(duel->type) : 0, PVPNew::EPVPEnterState::Normal);
}

// The names in a line must follow the order of the fields in BattleKind, or it won't compile. A
// type should have one line, as the search stops at the first. A line without an exit, such as
// that of ESceneType_Conquer, keeps nullptr and so leads to the campaign's map.
const BattleKind kinds[] = {
    {.type = ESceneType_Show, .exit = []() -> Exit { return New<ChangeSysPara>(ESubSys::LOGIN); }},
    {.type = ESceneType_Stone,
     .exit = ToActivityScene<ActivitySceneType::RuneActivityScene>,
     .results = BattleResults::Heroes},
    {.type = ESceneType_GeneralStore,
     .exit = ToActivityScene<ActivitySceneType::ItemActivityScene>,
     .results = BattleResults::Heroes},
    {.type = ESceneType_SkillActivity,
     .exit = BackTo<ESubSys::MysteryValley>,
     .results = BattleResults::Heroes},
    {.type = ESceneType_GeneralStory, .exit = BackTo<ESubSys::HeroFieldSys>, .showsStars = false},
    {.type = ESceneType_HardGeneralStory, .exit = BackTo<ESubSys::HeroFieldSys>, .showsStars = false},
    {.type = ESceneType_FamilyRobber,
     .exit = BackTo<ESubSys::LOBBY>,  // the hall
     .autoFight = AutoFight::Always,
     .canPause = false,
     .canSkip = true,
     .showsStars = false},
    {.type = ESceneType_Dungeon,
     .exit = BackTo<ESubSys::TeamMatchPveSys>,
     .results = BattleResults::Rewards,
     .canPause = false,
     .offersUpgrade = false,
     .retreat = 10843},
    {.type = ESceneType_Challege,
     .exit = BackTo<ESubSys::Arena>,
     .results = BattleResults::Rank,
     .autoFight = AutoFight::Always,
     .canPause = false},
    {.type = ESceneType_Mine,
     .exit = []() -> Exit { return New<MineChangeSysPara>(ESubSys::MineSys); },
     .results = BattleResults::Rewards,
     .canPause = false,
     .retreat = 10845},
    {.type = ESceneType_Expedition,
     .exit = BackTo<ESubSys::Expedition>,
     .results = BattleResults::Rewards,
     .retreat = 10844},
    {.type = ESceneType_FamilyGodBless, .exit = BackTo<ESubSys::LOBBY>, .results = BattleResults::Rewards},
    {.type = ESceneType_Conquer, .autoFight = AutoFight::Locked, .canSkip = true},
    {.type = ESceneType_South, .autoFight = AutoFight::Locked},
    {.type = ESceneType_FamilyWar, .autoFight = AutoFight::Locked, .canSkip = true},
    {.type = ESceneType_FamBigWar, .autoFight = AutoFight::Locked},
    {.type = ESceneType_MatchPvp, .exit = ToDuels, .results = BattleResults::Rewards, .offersUpgrade = false},
};

}  // namespace

const BattleKind& BattleKindOf(ESceneType type) {
  // One shared object serves the modes that have no line, so its own type remains
  // ESceneType_Normal whatever was asked for. Callers get a reference in either case, and it stays
  // valid, since both the table and this object are static.
  static const BattleKind usual;
  auto found = std::ranges::find(kinds, type, &BattleKind::type);
  return found == std::end(kinds) ? usual : *found;
}
