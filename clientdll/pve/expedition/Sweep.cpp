// Sweeps of the expedition: what the battles give first, then the free boxes, then skills node by node, then
// boxes to pay.
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Vip.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/pve/expedition/Expedition.h"
#include "clientdll/raise/Items.h"

using namespace GameClient;
using namespace ExpeditionResult;
using namespace Expedition;

namespace {

// Clears sweepTo, which marks a sweep as under way, but keeps the old end in a local. Free boxes
// are still given here if the client ends the sweep before their step, as find is then still
// FreeBox. Without a sweep the end is 0 and no box is looked for.
void EndSweep(Game& game) {
  auto run = game.Of<ExpeditionRun>();
  int from = run->sweepFrom, to = std::exchange(run->sweepTo, 0);
  bool hasBoxes = to && run->find == FreeBox && FirstWith(&HasFreeBox, from, to) < to;
  run->find = Nothing;
  if (hasBoxes) return GiveFreeBoxes(game, from, to, OfFreeBox);  // which nobody has asked for
  TellWhatIsNext(game);
}

// Takes the battles from the next node up to, but without, the end: from 3 to 6 it gives the
// rewards of 3, 4 and 5, and 6 becomes the next battle. The finds follow in later calls of the
// same command, which recognise the sweep by sweepTo.
void BeginSweep(Game& game) {
  auto player = game.Player();
  int from = player->expedition_node_id_;
  int to =
      std::min(static_cast<int>(Privilege(game, EVipFuncType_ExpeditionMopup)), player->last_expedion_node_);
  if (from >= to || Privilege(game, EVipFuncType_MopExpedition) <= 0) Refuse();
  auto rewards = Rewards::New();
  for (int node = from; node < to; ++node) {
    rewards.AddRange(RewardsOf(game, node));
    // Nodes count from 1, the stars' list from 0. A node without stars still counts as won with
    // one.
    WinStars(game, node, std::max(game.Of<ExpeditionFame>()->starsOf[node - 1], 1));
  }
  Give(game, rewards);
  Advance(game, to);
  auto run = game.Of<ExpeditionRun>();
  run->sweepFrom = from;
  run->sweepSkills = 0;
  run->sweepTo = to;
  Note(game, Deed::Expedition, 0, to - from);
  rewards = Gathered(rewards);
  Raise::handleExpReward(game.Client(), OfSweep, rewards.Count(), rewards);
}

// Each call goes on to the next stop that has something to show and passes over the empty ones.
// With skills at node 4 alone in a sweep from 3 to 6, one call stops at 4; the next searches from
// 5, gets the end, 6, and turns to the paid boxes.
Verb sweep("mopUPExpedition", [](Game& game, Words&) {
  auto run = game.Of<ExpeditionRun>();
  int from = run->sweepFrom, to = run->sweepTo;
  if (!to) return BeginSweep(game);
  if (run->find == FreeBox) {
    // Moved on before the boxes are given, so the next call can't give them again.
    run->find = Skills;
    if (FirstWith(&HasFreeBox, from, to) < to) return GiveFreeBoxes(game, from, to, OfSweptBoxes);
  }
  if (run->find == Skills) {
    // 0 means that no node was looked at yet; otherwise the search starts behind the last one. The
    // end as a result means that none is left.
    run->sweepSkills = FirstWith(&HasSkills, run->sweepSkills ? run->sweepSkills + 1 : from, to);
    if (run->sweepSkills < to) {
      Offer(game);
      return Raise::handleExpRefresh(game.Client(), SkillsSwept);
    }
    run->find = PaidBox;
    if (FirstWith(&HasPaidBox, from, to) < to) return Raise::handleExpRefresh(game.Client(), PaidBoxesSwept);
  }
  EndSweep(game);
});

// Whoever comes back in the midst of a sweep goes on where it was. False when nothing is left of it.
bool TellWhatIsLeft(Game& game) {
  auto run = game.Of<ExpeditionRun>();
  int from = run->sweepFrom, to = run->sweepTo;
  if (run->find == FreeBox) {
    run->find = Skills;
    if (FirstWith(&HasFreeBox, from, to) < to) {
      GiveFreeBoxes(game, from, to, OfFreeBox);
      return true;
    }
  }
  if (run->find == Skills) {
    // Unlike the command this doesn't step on from a node already reached, since its skills may
    // still wait for a choice.
    if (!run->sweepSkills) run->sweepSkills = FirstWith(&HasSkills, from, to);
    if (run->offer.Contains(0)) Offer(game);
    if (run->sweepSkills < to) {
      Raise::handleExpRefresh(game.Client(), SkillsSwept);
      return true;
    }
    run->find = PaidBox;
  }
  while (from < to && !TimesLeft(game, from)) ++from;
  if (from < to) Raise::handleExpRefresh(game.Client(), PaidBoxesSwept);
  return from < to;
}

Verb updateInfo("updateExpInfo", [](Game& game, Words& words) {
  bool isSweeping = game.Of<ExpeditionRun>()->sweepTo, isDone = !words.AtEnd();
  if (!isSweeping) return TellWhatIsNext(game);
  if (isDone || !TellWhatIsLeft(game)) EndSweep(game);
});

}  // namespace

// While skills are offered this is their node, otherwise the start of the sweep; a sweepSkills
// that has reached the end counts as no offer.
int getMopupNode(int local_client_id) {
  return Ask(local_client_id, [](Game& game) -> int {
    auto run = game.Of<ExpeditionRun>();
    bool areSkillsOffered = run->find == Skills && run->sweepSkills && run->sweepSkills < run->sweepTo;
    return areSkillsOffered ? run->sweepSkills : run->sweepFrom;
  });
}
int getMopupEndNode(int local_client_id) {
  return Ask(local_client_id, [](Game& game) { return +game.Of<ExpeditionRun>()->sweepTo; });
}
