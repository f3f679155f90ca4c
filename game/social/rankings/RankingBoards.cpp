/*
 * Holds the fixed table of ranking boards and looks a board up by its type. The table is built on
 * the first call and lives until the program ends, so references and pointers into it stay valid.
 * Each entry ties a board to its tab, its request and the field with the player's own rank, so the
 * screen and the system both read from here.
 */
#include "game/social/rankings/RankingBoards.h"
#include "abi/ActivityEnums.h"
#include "abi/CompetitionEnums.h"

#include <algorithm>

using namespace GameClient;

const std::vector<RankingBoard>& RankingBoards() {
  static constexpr const char *main = "RankBtnGrid", *barbarians = "BarbarianRankBtnGrid",
                              *war = "FamWarBtnGrid";
  using Player = SUserPlayer;
  // The arena's entry must stay first, because BoardOf falls back on the front one. The Pvp entry
  // has neither tab nor request: the screen skips its tab, and nothing is sent when it is shown.
  static const std::vector<RankingBoard> boards = {
      {EBillBoardType_Challege, main, "Btn_Challege", "getChallegeTop", 2858, nullptr,
       ELimitSystemType_Challege},
      {EBillBoardType_Ability, main, "Btn_Ability", "getAbilityTop", 2857, &Player::player_ability_sort,
       ELimitSystemType_CardSystem},
      {EBillBoardType_Star, main, "Btn_Star", "getStarTop", 2859, &Player::player_star_sort,
       ELimitSystemType_CardSystem},
      {EBillBoardType_Pvp, main, "", "", 2821, &Player::player_pvp_sort, ELimitSystemType_PvpBottom},
      {EBillBoardType_SixFight, main, "Team_ZhanLi", "getSixFightRankTop", 2860, &Player::player_fight_sort,
       ELimitSystemType_CardSystem},
      {EBillBoardType_Fashion, main, "Btn_Fashion", "getSortTop 6", 2861, &Player::fight_by_fashion_sort_,
       ELimitSystemType_Fashion},
      {EBillBoardType_Wing, main, "Btn_Wing", "getSortTop 7", 2862, &Player::fight_by_wing_sort_,
       ELimitSystemType_Wing},
      {EBillBoardType_Rune, main, "Btn_FuWen", "getSortTop 8", 2863, &Player::fight_by_rune_sort_,
       ELimitSystemType_Rune},
      {EBillBoardType_Family, main, "Btn_Fanily", "getSortTop 9", 2864, &Player::family_sort_,
       ELimitSystemType_Family},
      {EBillBoardType_SouthMember, barbarians, "Btn_SouthMember", "getSortTop 10", 2866,
       &Player::south_member_sort_, 0},
      {EBillBoardType_SouthFamily, barbarians, "Btn_SouthFamily", "getSortTop 11", 2867,
       &Player::south_family_sort_, 0},
      {ENewBillBoardType_FamInspireMerit, war, "Btn_FamWar", "newTopReq 101", 10344, nullptr, 0}};
  return boards;
}

const RankingBoard& BoardOf(int type) {
  auto& boards = RankingBoards();
  // A linear search by type; a type without an entry ends at end() and gets the arena's board, so
  // callers needn't check the result.
  auto at = std::find_if(boards.begin(), boards.end(), [=](auto& board) { return board.type == type; });
  return at == boards.end() ? boards.front() : *at;
}
