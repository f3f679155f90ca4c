/*
 * Finds the texts of a battle by its number, and tells how many battles there are.
 */
#include "game/pve/expedition/ExpeditionDegrees.h"

#include "abi/BattleRecords.h"
#include "abi/ExpeditionResults.h"
#include "game/native/config/BattleData.h"
#include "game/ui/Say.h"

namespace {

constexpr int firstText = 559;  // a label and a name for each

// Label and name alternate: node 3 has its label at 559 + 4 = 563 and its name at 564. Nodes
// outside 1 to 15 give "".
Text TextOf(int node, int which) {
  return node >= 1 && node <= ExpeditionDegrees::count ? Lang(firstText + (node - 1) * 2 + which) : "";
}

}  // namespace

Text ExpeditionDegrees::LabelOf(int node) {
  return TextOf(node, 0);
}
Text ExpeditionDegrees::NameOf(int node) {
  return TextOf(node, 1);
}
int ExpeditionDegrees::NodeCount() {
  // Without a row for the scene the number of named battles stands in.
  auto row = GameClient::getSceneData(ExpeditionResult::scene);
  return row ? row->nodeIDMax_ : count;
}
