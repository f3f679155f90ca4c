/*
 * Turns the state of a FormationLogic into the records that the slot views show. Each slot is
 * first described by itself, while the total strength and the map of placed heroes are gathered.
 * Only then can misplaced heroes be found, the slots be sorted by speed and the order of action be
 * numbered.
 */
#include "game/battle/formation/FormationUiDataHelper.h"

#include "abi/EnumNames.h"
#include "abi/HeroRecords.h"
#include "engine/base/SortBy.h"
#include "game/battle/formation/FormationSlotOpenMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;

// Level -1 marks nobody. It is set before the return, so it holds for an empty slot too, while the
// other fields stay as the caller made them.
void FormationUiDataHelper::GetFormationHeroInfoData(const Ref<GameCard>& card,
                                                     const Ref<FormationHeroInfoData>& data) {
  data->cardLevel = card ? card->game_card_->card_level_ : -1;
  if (!card) return;
  data->m_cardData = PubMethod::GetNormalCardHeadData(card);
  data->attriStr = NameOf(static_cast<ECardArrtibuteType>(card->card_data_->attribute_id_));
}

List<Ref<FormationHeroInfoData>> FormationUiDataHelper::GetHeroInSlotDataList(
    const Ref<FormationLogic>& formationLogic, int& fightNum) {
  fightNum = 0;
  auto slots = List<Ref<FormationHeroInSlotData>>::New();
  auto lineUp = Map<std::uint8_t, Ref<GameCard>>::New();
  const FormationOpr& waiting = formationLogic->GetStartOpr();
  auto openings = VNLocalDataManager::GetLocalDataMap<FormationSlotOpenMap>();
  for (auto [id, slot] : formationLogic->GetSlotDict()) {
    auto data = New<FormationHeroInSlotData>();
    auto card = slot->isEmpty ? nullptr : game_client_->card_bag_->getGameCard(slot->cardId);
    GetFormationHeroInfoData(card, data);
    data->slot = slot;
    data->selectModel = waiting.type;
    // The type is tested first, because the waiting operation names a slot only when it is a Slot
    // operation.
    data->selectEmptySlot =
        waiting.Is(EFormationOprType::Slot) && formationLogic->GetSlotDict()[waiting.Slot()]->isEmpty;
    data->leaderCanOut = formationLogic->GetLeaderCanOutValue(id);
    data->heroOn = id == formationLogic->GetHeroOnSlotId();
    data->enough = formationLogic->SelectedEnough();
    if (card) {
      data->speed = FormationLogic::PropertyOf(slot->cardId, "speed_");
      fightNum += getUnitZhanLi(slot->cardId);
      lineUp.Set(id, card);
    }
    // Only a closed slot looks for its opening condition; without the table or a row for it,
    // openDesc stays untouched.
    auto opening = slot->isOpen || !openings ? nullptr : openings->GetDataBySlotId(id);
    if (opening) data->openDesc = opening->description;
    slots.Add(data);
  }
  auto misplaced = FormationLogic::MisplacedIn(lineUp);
  for (auto data : slots) data->isMisplaced = misplaced.Contains(data->slot->slotId);
  // The negated speed puts the fastest first, and the slot id settles ties: speeds 30, 50 and 50
  // in slots 1, 2 and 3 give the order 2, 3, 1.
  SortBy(slots, [](auto& data) { return std::tuple(-data->speed, data->slot->slotId); });
  auto list = List<Ref<FormationHeroInfoData>>::New();
  for (Ref<FormationHeroInSlotData> data : slots) {
    list.Add(data);
    // The count already includes this slot, so numbering starts at 1; a speed below 0 gets no
    // number.
    if (data->speed >= 0) data->index = Str(Lang(2764), list.Count());  // "Acts"
  }
  return list;
}
