// Rows of the tables that both sides know by their numbers, and where the numbers of scenes begin and end.
#pragma once

#include <cstdint>

namespace GameClient {

constexpr int LEADER_CARD_BEGIN = 1989;  // a player's own hero is this plus the profession
// What gives heroes experience, and pets.
constexpr std::uint16_t LOWER_EXP_DAN = 30013, MID_EXP_DAN = 30014, ADVANCED_EXP_DAN = 30015,
                        SUPER_EXP_DAN = 30016;
constexpr std::uint16_t LOWER_PET_EXP_DAN = 30055, MID_PET_EXP_DAN = 30056, ADVANCED_PET_EXP_DAN = 30057,
                        SUPER_PET_EXP_DAN = 30058, MONSTER_SOUL = 30059;
constexpr std::uint16_t MOP_UP_VOUCHER = 30017;  // for sweeping a stage
constexpr std::uint16_t REFINING_STONE = 30031, AWAKENING_STONE = 30032;  // for the stars of equipment
constexpr std::uint16_t NORMAL_SCENEID_MAX = 200, HARD_SCENEID_MIN = 201, HARD_SCENEID_MAX = 300;
constexpr std::uint16_t ACTIVITY_SCENEID_MIN = 301, ACTIVITY_SCENEID_MAX = 400;
constexpr std::uint16_t ACTIVITY_SKILL_SCENEID_MIN = 401, ACTIVITY_SKILL_SCENEID_MAX = 450;
constexpr std::uint16_t EXPEDITION_SCENE_ID = 4001;
constexpr std::uint16_t ACT_POINT_ID_MAIN = 1001, ACT_POINT_ID_MAX = 1003;  // the chests of the day
constexpr int firstPet = 2001, firstContestFish = 40900;
constexpr int dungeonScene = 20010;                         // of teams
constexpr int healingSkill = 60022, revivingSkill = 60023;  // on an expedition, for one hero at once

}  // namespace GameClient
