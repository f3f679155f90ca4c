/*
 * Copies rows for the expedition, the loyalty and story screens out of the native library's
 * memory. A function asks ClientImport for an address or lets it fill an array of them, then
 * copies what is there into records of the game's own. Single rows that are missing come back as
 * nullptr or, for the expedition, as false.
 */
#include "game/native/config/PveData.h"

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "abi/PveRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Pve.h"

namespace GameClient {

#include "game/native/config/PveData.inc"

namespace {

// The record that the caller gave gets the row's values, or none.
template <class T>
bool Fill(T& record, Address row) {
  // The record is assigned in either case, so what the caller had in it is gone even when the
  // answer is false.
  record = CopyNative<T>(row);
  return row != 0;
}

}  // namespace

Ref<CLoyalField> getLoyalData(int nID) {
  auto row = CopyNative<LoyalField>(ClientImport::getLoyalData(nID));
  if (!row) return nullptr;
  auto field = New<CLoyalField>();
  field->m_nStage = row->m_nStage;
  field->male = row->male;
  field->famale = row->famale;
  field->items = CopySkippingNull<LoyalReward>(row->m_sReard);
  return field;
}

Ref<GeneralData> getLoyalTeamData(int nID) {
  auto row = CopyNative<LoyalTeamField>(ClientImport::getLoyalTeamData(nID));
  if (!row) return nullptr;
  auto data = New<GeneralData>();
  data->groupId = row->m_nGroup;
  data->teamId = row->m_nTeam;
  data->teamName = row->teamName;
  // The record has numbered fields instead of arrays. These tables of pointers let one loop fill
  // them, so i = 1 writes genrralId2, foodId2 and foodIcon2.
  int* generals[] = {&data->genrralId1, &data->genrralId2, &data->genrralId3};
  int* foods[] = {&data->foodId1, &data->foodId2, &data->foodId3};
  Text* icons[] = {&data->foodIcon1, &data->foodIcon2, &data->foodIcon3};
  for (int i = 0; i < 3; ++i) {
    auto gift = CopyNative<GeneralGift>(row->m_sGenGift[i]);
    // A missing gift leaves its three fields as New made them, and the later places keep their
    // numbers: a gift at 2 still goes to genrralId3.
    if (!gift) continue;
    *generals[i] = gift->m_nGeneral;
    *foods[i] = gift->m_nGift;
    *icons[i] = Str(gift->m_nIcon);
  }
  return data;
}

List<Ref<SGeneralStory>> getGeneralStoryList(int scene_type) {
  auto row = CopyNative<GeneralStory>(ClientImport::getGeneralStory(Me(), scene_type));
  if (!row) return nullptr;
  auto stories = List<Ref<SGeneralStory>>::New();
  for (auto story : CopyUntilNull<SGeneralStory>(row->story_list_)) {
    // The first story without a method name ends the list, even if filled rows come after it.
    if (story->method_name_.IsNone()) break;
    stories.Add(story);
  }
  return stories;
}

List<Ref<SGeneralStoryData>> getGStoryFieldList(int index, const List<Ref<SGeneralStory>>& list) {
  // For a list of 3 stories the index may be 0 to 2; anything else, or no list, gives nullptr.
  if (!list || index < 0 || index >= list.Count()) return nullptr;
  auto fields = List<Ref<SGeneralStoryData>>::New();
  for (auto field : CopyUntilNull<SGeneralStoryData>(list[index]->story_data_)) {
    if (field->level_name_.IsNone()) break;
    fields.Add(field);
  }
  return fields;
}

List<Ref<PlayerReward>> getSouthAttackReward(int field_id) {
  std::array<Address, 10> slots{};
  int time = 0, once = 0;
  // Copies takes slots by reference and reads them only after the native call in its other
  // argument has filled them. The call also fills time and once, which aren't passed on.
  return Copies<PlayerReward>(slots, ClientImport::getSouthAttackReward(field_id, time, once, slots));
}

// --- The expedition.

bool getExpeditionSelectInfo(int nIndex, SExpeditionInfo& info) {
  return Fill(info, ClientImport::getExpeditionSelectInfo(Me(), nIndex));
}
bool getExpeditionSkillTable(int nIndex, SExpeditionSkill& info) {
  return Fill(info, ClientImport::getExpeditionSkillTable(Me(), nIndex));
}
bool getExpeditionDropTable(int nIndex, SExpeditionDrop& info) {
  return Fill(info, ClientImport::getExpeditionDropTable(Me(), nIndex));
}
bool getExpeditionBoxTable(int nIndex, int nLv, SExpeditionBox& info) {
  return Fill(info, ClientImport::getExpeditionBoxTable(Me(), nIndex, nLv));
}

bool getExpeditionInfo(int node_id, SExpeditionInfo& info, List<Ref<SCardDisplayInfo>>& cards) {
  std::array<Address, 8> slots{};
  int count = 0;
  bool found = Fill(info, ClientImport::getExpeditionInfo(Me(), node_id, count, slots));
  // Without a row the count isn't used, and cards is still replaced, so the caller doesn't keep
  // those of an earlier node.
  cards = Copies<SCardDisplayInfo>(slots, found ? count : 0);
  return found;
}

List<Ref<PlayerReward>> getExpeditionReward(int node_id, bool& gift_flag) {
  std::array<Address, 8> slots{};
  int flag = 0;
  int count = ClientImport::getExpeditionReward(node_id, slots, flag);
  gift_flag = flag == 1;
  return Copies<PlayerReward>(slots, count);
}

int showExpeditionStarRewardByGuid(int guid, int& cost_star, List<Ref<PlayerReward>>& rewards) {
  std::array<Address, 4> slots{};
  int result = ClientImport::showExpeditionStarRewardByGuid(guid, cost_star, slots);
  // The result tells whether there is a row and not how many rewards it has, so all 4 slots are
  // looked at and the empty ones skipped.
  rewards = Copies<PlayerReward>(slots, result < 1 ? 0 : 4);
  // A result of 3 becomes 1, while 0 and below are passed on as they are.
  return std::min(result, 1);
}

}  // namespace GameClient
