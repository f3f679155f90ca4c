/*
 * Works out whether an item can be made from the bag, parts included, and with which coins and
 * steps. Need takes what is owned and lets Make produce the rest, which in turn needs its own
 * materials.
 */
#include "game/items/synthesis/SynthesisPlan.h"

#include "abi/ItemRecords.h"
#include "game/native/Client.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/GameItemBag.h"

using namespace GameClient;

SynthesisPlan::SynthesisPlan(int item) {
  Make(item, 1, List<int>::New());
}

bool SynthesisPlan::Provide(int item, int count) {
  SynthesisPlan tried = *this;
  // The trial gets its own list of steps, so a failed one leaves this plan untouched.
  tried.m_steps = m_steps.Copy();
  tried.Need(item, count, List<int>::New());
  if (tried.m_isPossible) *this = tried;
  return tried.m_isPossible;
}

int SynthesisPlan::Take(int item, int count) {
  int& taken = m_taken[item];
  int owned = game_client_->item_bag_->getItemCount(item);
  // With 5 owned and 3 already taken, a request for 4 gets 2 and returns 2 as missing.
  int now = std::min(count, owned - taken);
  taken += now;
  return count - now;
}

void SynthesisPlan::Need(int item, int count, const List<int>& way) {
  if (int missing = Take(item, count)) Make(item, missing, way.Copy());
}

void SynthesisPlan::Make(int item, int count, List<int> way) {
  auto data = getItemData(item);
  auto fragment = data ? getItemData(data->sitem_data_->fragment_id_) : nullptr;
  bool isMade = data && (data->materials_.Count() || fragment);
  if (!isMade || way.Contains(item)) {  // or made of itself
    m_isPossible = false;
    return;
  }
  way.Add(item);
  for (auto material : data->materials_) Need(material->item_sid_, material->count_ * count, way);
  if (!data->materials_.Count()) {
    // Fragments can't be made, so a shortage ends the plan.
    if (Take(data->sitem_data_->fragment_id_, fragment->sitem_data_->item_effect_param2_ * count)) {
      m_isPossible = false;
    }
  }
  const SItemData& priced = data->materials_.Count() ? *data->sitem_data_ : *fragment->sitem_data_;
  m_coins += static_cast<double>(priced.cost_coin_) * count;
  // Added after the parts have added theirs, so the deepest step comes first.
  m_steps.Add(way);
}
