/*
 * Holds the seven ways in which a winner is shown and finds the one for a model. Of asks CutInMap
 * for the name under `wins` and looks for a pose with just that name. What it returns refers to
 * the table itself, so it stays valid and nobody has to free it.
 */
#include "game/battle/flow/VictorPose.h"

#include <algorithm>

#include "game/battle/tables/CutInMap.h"

// The first pose also serves whoever has no match, so its place in the table matters, while the
// others may stand in any order. In it the watcher is 1 to the right, 1.1 up and 5.8 in front, and
// looks slightly upwards to a point at height 1.72; the first of the fallen lies 1.7 to the right
// and 0.9 behind the winner.
static constexpr VictorPose poses[] = {
    // His weapon goes up.
    {.name = "Raises",
     .movement = "Generic_Exult",
     .turn = 0,
     .eye = {1, 1.1f, 5.8f},
     .sees = {0.8f, 1.72f, 0},
     .fallen =
         {{{{1.7f, 0, -0.9f}, 20}, {{-1.5f, 0, -1.4f}, 160}, {{3.1f, 0, -2.4f}, -70}, {{0.6f, 0, -3}, 100}}}},
    {.name = "Swaggers",
     .movement = "Generic_Swagger",
     .turn = 24,
     .eye = {1.9f, 0.9f, 4.9f},
     .sees = {0.9f, 1.5f, 0},
     .fallen = {{{{1.7f, 0, -0.8f}, -12},
                 {{2.6f, 0, -2.6f}, -20},
                 {{-1.5f, 0, -2}, 30},
                 {{0.9f, 0, -3.2f}, -120}}}},
    {.name = "Salutes",
     .movement = "Generic_Salute",
     .turn = 0,
     .eye = {0.7f, 1.5f, 4.1f},
     .sees = {0.65f, 1.45f, 0},
     .fallen = {{{{2.2f, 0, -2.6f}, 10},
                 {{-1.4f, 0, -2.8f}, 80},
                 {{3.6f, 0, -4}, -30},
                 {{-0.4f, 0, -4.4f}, -150}}}},
    // He is gone already.
    {.name = "Leaves",
     .movement = "Generic_Glance",
     .turn = 128,
     .eye = {1.6f, 1.7f, 5.2f},
     .sees = {0.9f, 1.35f, 0},
     .fallen =
         {{{{2.1f, 0, -1.3f}, 24}, {{-0.9f, 0, -2.4f}, 140}, {{1.4f, 0, -3.2f}, -100}, {{4, 0, -2.8f}, 80}}}},
    {.name = "Treads",
     .movement = "Generic_Tread",
     .turn = -14,
     .eye = {0.9f, 1.2f, 5.6f},
     .sees = {0.9f, 1.6f, 0},
     .fallen =
         {{{{0.25f, 0, -0.4f}, 0}, {{2.3f, 0, -1}, 20}, {{3.2f, 0, -2.6f}, -60}, {{-1.8f, 0, -2}, 170}}}},
    {.name = "Sways",
     .movement = "Generic_Sway",
     .turn = -10,
     .eye = {1, 1.4f, 5.1f},
     .sees = {0.8f, 1.5f, 0},
     .fallen =
         {{{{2.3f, 0, -1.2f}, 15}, {{-1.2f, 0, -2.2f}, 40}, {{3.4f, 0, -3}, -70}, {{0.5f, 0, -3.6f}, -110}}}},
    // In their midst, seen from above.
    {.name = "Stands",
     .movement = "Generic_Proud",
     .turn = 0,
     .eye = {0.6f, 4.6f, 5.6f},
     .sees = {0.6f, 0.95f, 0},
     .fallen =
         {{{{1.8f, 0, 0.3f}, 10}, {{-1.6f, 0, 0.5f}, 100}, {{1, 0, -1.9f}, 20}, {{-1.3f, 0, -1.8f}, 190}}}},
};

const VictorPose& VictorPose::Of(const Text& model) {
  Text wins = CutInMap::Of(model).wins;
  auto own = std::ranges::find_if(poses, [&](const VictorPose& pose) { return wins == pose.name; });
  // A name that no pose has gives "Raises".
  return own == std::end(poses) ? poses[0] : *own;
}
