// What screens show of items, rewards, costs and heroes, made from the native library's rows and the player's
// bags. Each call makes a new record; a row that is missing leaves it with what is known.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/ui/dialogs/ItemDialogData.h"

struct GameCard;
struct NormalCardHeadData;
struct SpecialItemInfo;

namespace PubMethod {

using GameClient::ECostType;
using GameClient::ERewardType;
using GameClient::PlayerReward;

// --- Item icons. `plan` chooses the icon by the amount: a coin, or a heap of them.
Ref<ItemNormalData> GetItemNormalData(const Ref<PlayerReward>& data, bool isGray = false,
                                      Text plan = "Plan1");
Ref<ItemNormalData> GetItemNormalData(int sId, bool isGray = false);  // with how many the player has
Ref<ItemNormalData> GetItemNormalData(const Ref<SpecialItemInfo>& special, bool isGray = false);
Ref<ItemNormalData> GetItemNormalData(int sId, ECostType costType, int count, bool isGray = false);
Ref<ItemNormalData> GetItemNormalData2(const Ref<PlayerReward>& data, bool isGray = false);  // nameless
List<Ref<ItemNormalData>> GetItemNormalDataList(const List<Ref<PlayerReward>>& rewards, bool isGray = false,
                                                Text plan = "Plan1");
// Equal ones as one, in the order in which each came first; that one's count grows, and its icon with it.
List<Ref<ItemNormalData>> MergeItems(const List<Ref<ItemNormalData>>& items, bool mergesWithoutId = true);

// --- Shared item dialogs; none for what is unknown.
Ref<DropTipsInfoData> GetDropInfoData(int sId, ERewardType rewardType, Text plan = "", int haveCount = 0);
Ref<DropTipsInfoData> GetDropInfoData(int sId, ECostType costType, int haveCount = 0);
Ref<SaleItemDialogData> GetSaleDialogData(int itemId);  // a stack in the bag
Ref<SaleItemDialogData> GetSaleDialogDataBySId(int sId);
Ref<GetPathDialogData> GetPathDialogDataBySId(int sId);
Ref<PathBoxData> GetPathDialogPathBoxData(GameClient::ELimitSystemType limitSystem);
Ref<GetPathDialogData> GetPathDialogDataBySpecialItemInfo(const Ref<SpecialItemInfo>& special);
Ref<GetPathDialogData> GetPathDialogDataByRewardType(ERewardType rewardType);
Ref<GetPathDialogData> GetPathDialogDataByCostType(ECostType costType);
Ref<CompositeDialogData> GetCompositeData(int itemId);
Ref<CompositeDialogData> GetCompositeDataBySId(int sId, int count);

// What an item's effects do, in the markup of labels: what is said of one that has none, or a single effect
// on one line or in columns.
Text GetEquipEffectStringUseForDialog(Text effectNullShow);
Text GetEquipEffectStringUseForDialog(const Ref<GameClient::SEquipEffectData>& effect, bool oneContent);

// --- Amounts.
double GetCountByType(ERewardType rewardType, ECostType costType);  // Max and None when only the other counts
int Owned(int item);  // how many of a kind of item the player has
std::int64_t GetHadMoneyByType(ECostType type);
bool CheckCanCost(ECostType costType, double costValue);  // opens the window that tells what is lacking
int GetSIdById(int id);                                   // the row of a stack in the bag
int GetEItemTypeBySId(int sId);
int GetDropIdBySID(int sId);  // of a gift box, else -1
void MergePlayerReward(const List<Ref<PlayerReward>>& mergeList, const List<Ref<PlayerReward>>& resultList);

// --- Heroes' heads.
Ref<NormalCardHeadData> GetNormalCardHeadData(const Ref<GameClient::SCardData>& cardData, int starLevel,
                                              int quality, int cardLevel, bool isGray = false,
                                              bool useGeneralFashion = false);
Ref<NormalCardHeadData> GetNormalCardHeadData(const Ref<GameCard>& gameCard, bool isGray = false);
// As the hero looks with other stars or at another rank.
Ref<NormalCardHeadData> GetHeadAt(const Ref<GameCard>& gameCard, int starLevel, int quality,
                                  bool isGray = false, bool useGeneralFashion = false);
// The player's hero, or whom it looks like in the fashion that it wears: the head to show.
Ref<GameClient::SCardData> GetWornLook(const Ref<GameClient::SCardData>& hero);
Ref<NormalCardHeadData> GetWearGeneralFashionHeadData(int card_sid, Ref<NormalCardHeadData> head,
                                                      bool isGrey);

}  // namespace PubMethod
