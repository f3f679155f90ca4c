/*
 * Builds the data behind item icons, item dialogs and heroes' heads from config records and from
 * what the local player owns. The GetItemNormalData overloads are the base: the dialogs for tips,
 * ways to get an item and compounding embed their result, while the sale dialog fills its item
 * with the same helpers. GetCountByType and Owned supply amounts, from the player's record and the
 * bag. Heads are first filled from the hero's config, then given the look of worn fashion, then
 * the player's own name. Bag ids and config ids are different things here: the former name a
 * stack, the latter a kind of item.
 */
#include "game/ui/pubmethod/Items.h"

#include "abi/ActivityEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/items/bag/SpecialItemInfoDataMap.h"
#include "game/items/chests/LotteryBoxSys.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/import/FamilyWar.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/GeneralFashionBag.h"
#include "game/ui/RewardSpecialShowConfigMap.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace GameClient;

namespace PubMethod {

namespace {

// The frame for things that have no quality of their own, such as heroes and most costs.
constexpr int plainQuality = EQualityLevel_Purple;

// For things that are not fragments. The frame may come out empty, as GetQualityBGName knows only
// the first quality of each colour below red.
void SetQuality(ItemNormalData& data, int quality) {
  data.QualityBgName = GetQualityBGName(quality, 0, false);
  data.QualityColor = GetQualityColor(quality);
}

// Frame, corner mark and background that come with the kind of item.
void SetKind(ItemNormalData& data, const Ref<ItemData>& item) {
  int type = item->sitem_data_->item_type_, quality = item->sitem_data_->quality_level_;
  data.IsDebris = IsDebris(type);
  data.DebrisIcon = DebrisIcon(type);
  data.QualityBgName = GetQualityBGName(quality, 0, IsCardDebris(type));
  data.QualityColor = GetQualityColor(quality);
  data.BgSprite = GetDebrisBg(type);
}

// The mark is drawn from the plain atlas even where the icon itself uses a torn or grey one.
void SetMark(ItemNormalData& data, const Ref<ItemData>& item) {
  data.m_leftNumAtlas = GetAtlasByAtlasName(item->itemAtlas_);
  data.m_leftNumSprit = item->itemIcon_left_;
}

void SetIcon(ItemNormalData& data, const Ref<ItemData>& item, bool isGray) {
  data.UseAtlas = GetAtlasByAtlasName(item->itemAtlas_, IsCardDebris(item->sitem_data_->item_type_), isGray);
  data.ItemIcon = item->itemIcon_;
}

// Looks up a picture by type, plan and ItemCount, so those fields must be filled before the call.
// Without the table or a matching row the icon stays as it was.
void ChooseIconByAmount(ItemNormalData& data, const Text& plan, bool isGray) {
  auto table = VNLocalDataManager::GetLocalDataMap<RewardSpecialShowConfigMap>();
  auto row =
      table ? table->GetShowData(static_cast<ERewardType>(data.RewardType), plan, data.ItemCount) : nullptr;
  if (!row) return;
  // ItemId is an item's id only for ERewardType_Item; for other types the same number could hit an
  // unrelated item, so the type is asked first.
  bool isTorn = data.RewardType == ERewardType_Item && IsCardDebris(GetEItemTypeBySId(data.ItemId));
  data.UseAtlas = GetAtlasByAtlasName(row->Atlas, isTorn, isGray);
  data.ItemIcon = row->Icon;
}

}  // namespace

// --- Item icons.

Ref<ItemNormalData> GetItemNormalData(const Ref<PlayerReward>& reward, bool isGray, Text plan) {
  auto data = New<ItemNormalData>();
  // No reward gives blank data, not null, so the result can be used without a check.
  if (!reward) return data;
  IconLook look = GetIconNameAndAtlas(reward, isGray);
  data->ItemId = reward->reward_id_;
  data->RewardType = reward->reward_type_;
  data->ItemIcon = look.icon;
  data->UseAtlas = look.atlas;
  data->ItemName = look.name;
  // Amounts in rewards may have a fraction; it is dropped here, so 2.9 shows as 2.
  data->ItemCount = TruncateToInt(reward->reward_count_);
  data->BgSprite = "settinggoods";
  // A default that the cases below replace where a quality is known. Heroes and special kinds keep
  // it.
  SetQuality(*data, plainQuality);
  switch (reward->reward_type_) {
    case ERewardType_Item:
      if (auto item = getItemData(reward->reward_id_)) {
        SetKind(*data, item);
        SetMark(*data, item);
      }
      break;
    case ERewardType_CardToFrag: {
      auto card = getCardData(reward->reward_id_);
      auto fragment = card ? getItemData(card->fragment_id_) : nullptr;
      // Frame and background follow the fragment, while ItemId stays the hero's id.
      if (fragment) SetKind(*data, fragment);
      break;
    }
    case ERewardType_Wing:
    case ERewardType_Fashion:
    case ERewardType_Pet:
      // An empty icon means that the record was not found; the default frame then stays instead of
      // the white one that quality 1 would give.
      if (!look.icon.IsEmpty()) SetQuality(*data, GetQualitylevelByPlayerReward(reward));
      break;
  }
  // Comes last because it replaces the icon and atlas set above and chooses by ItemCount.
  if (!plan.IsEmpty()) ChooseIconByAmount(*data, plan, isGray);
  return data;
}

// Shows the amount in the bag, not the amount of some reward. For an unknown item only type, id
// and count are filled.
Ref<ItemNormalData> GetItemNormalData(int sId, bool isGray) {
  auto data = New<ItemNormalData>();
  data->RewardType = ERewardType_Item;
  data->ItemId = sId;
  data->ItemCount = Owned(sId);
  auto item = getItemData(sId);
  if (!item) return data;
  SetKind(*data, item);
  SetMark(*data, item);
  SetIcon(*data, item, isGray);
  // Here the name carries its colour, unlike the one made from a reward: quality 4 gives
  // "[17C6FF]name[-]".
  data->ItemName =
      Str("[", GetQualityStringColor(item->sitem_data_->quality_level_), "]", item->itemName_, "[-]");
  data->cost_money = item->sitem_data_->money_cost;
  return data;
}

// Describes a special kind by how much of it the player has. Costype is set but RewardType is left
// alone, so code that compares RewardType should not rely on it here.
Ref<ItemNormalData> GetItemNormalData(const Ref<SpecialItemInfo>& special, bool isGray) {
  auto data = New<ItemNormalData>();
  if (!special) return data;
  data->Costype = special->CostType;
  data->ItemIcon = special->Icon;
  data->UseAtlas = GetAtlasByAtlasName(special->Atlas, false, isGray);
  data->ItemCount = TruncateToInt(GetCountByType(special->RewardType, special->CostType));
  data->BgSprite = "settinggoods";
  data->ItemName = special->Name;
  SetQuality(*data, special->quality);
  return data;
}

Ref<ItemNormalData> GetItemNormalData(int sId, ECostType costType, int count, bool isGray) {
  // For items the count is not used: the other overload fills in what the bag holds.
  if (costType == ECostType_Item) return GetItemNormalData(sId, isGray);
  auto data = New<ItemNormalData>();
  IconLook look = GetIconNameAndAtlas(costType, sId, isGray);
  data->ItemId = sId;
  data->Costype = costType;
  data->ItemIcon = look.icon;
  data->UseAtlas = look.atlas;
  data->ItemName = look.name;
  data->ItemCount = count;
  data->BgSprite = "settinggoods";
  SetQuality(*data, plainQuality);
  return data;
}

// The look for places without a name. Pets go back to the plain frame, undoing the quality set in
// the call above.
Ref<ItemNormalData> GetItemNormalData2(const Ref<PlayerReward>& reward, bool isGray) {
  auto data = GetItemNormalData(reward, isGray);
  data->ItemName = nullptr;
  if (reward && reward->reward_type_ == ERewardType_Pet) SetQuality(*data, plainQuality);
  return data;
}

List<Ref<ItemNormalData>> GetItemNormalDataList(const List<Ref<PlayerReward>>& rewards, bool isGray,
                                                Text plan) {
  auto list = List<Ref<ItemNormalData>>::New();
  // A null list gives an empty one, so callers can always loop over the result.
  if (!rewards) return list;
  for (auto reward : rewards) list.Add(GetItemNormalData(reward, isGray, plan));
  return list;
}

// Puts items of equal id and type together, keeping the order in which they first came. The sums
// go into the records passed in, not into copies, so the caller's items change too. Items with id
// 0 stay apart unless mergesWithoutId is set.
List<Ref<ItemNormalData>> MergeItems(const List<Ref<ItemNormalData>>& items, bool mergesWithoutId) {
  auto merged = List<Ref<ItemNormalData>>::New();
  for (auto item : items) {
    auto same = merged.Find([&](auto& other) {
      return (item->ItemId || mergesWithoutId) && other->ItemId == item->ItemId &&
             other->RewardType == item->RewardType;
    });
    if (same) {
      same->ItemCount += item->ItemCount;
      // The icon depends on the amount, so it is chosen anew after each addition: 3 and 4 make 7,
      // and the picture for 7 is looked up.
      ChooseIconByAmount(*same, "Plan1", false);
    } else {
      merged.Add(item);
    }
  }
  return merged;
}

// --- Shared item dialogs.

Ref<DropTipsInfoData> GetDropInfoData(int sId, ERewardType rewardType, Text plan, int haveCount) {
  // What comes back differs by type: an unknown item or a type without special info gives null, an
  // unknown hero gives tips without NormalData.
  auto tips = New<DropTipsInfoData>();
  tips->HaveCount = tips->SalePrice = "";
  tips->NeedLevel = "1";
  if (rewardType == ERewardType_Item) {
    auto item = getItemData(sId);
    if (!item) return nullptr;
    auto row = item->sitem_data_;
    tips->NormalData = GetItemNormalData(PlayerReward::Of(rewardType, sId, 0), false, plan);
    // A haveCount of 1 or more is shown as given; 0 or less means that the bag is asked.
    tips->HaveCount = Lang(3597, {haveCount >= 1 ? haveCount : Owned(sId)});  // "Owned: {0}"
    tips->BottomDes = GetEquipEffectStringUseForDialog(item->itemDesc_);
    // Items with no level set keep the "1" from above.
    if (row->need_level_ > 0) tips->NeedLevel = Str(row->need_level_);
    tips->SalePrice = Str(row->sell_coin_);
    return tips;
  }
  if (rewardType == ERewardType_Card) {
    auto card = getCardData(sId);
    if (!card) return tips;
    tips->NormalData = GetItemNormalData(PlayerReward::Of(rewardType, sId, 0));
    tips->BottomDes = card->cardDesc_;
    return tips;
  }
  auto special = GetSpecialItemInfo(rewardType);
  if (!special) return nullptr;
  // Special kinds have no id, and the amount is 0, so a plan picks its icon for 0.
  tips->NormalData = GetItemNormalData(PlayerReward::Of(rewardType, 0, 0), false, plan);
  tips->BottomDes = special->Des;
  return tips;
}

// Items go to the overload for rewards; any other cost needs special info, or the answer is null.
// HaveCount stays empty for those.
Ref<DropTipsInfoData> GetDropInfoData(int sId, ECostType costType, int haveCount) {
  if (costType == ECostType_Item) return GetDropInfoData(sId, ERewardType_Item, "", haveCount);
  auto special = GetSpecialItemInfo(costType);
  if (!special) return nullptr;
  auto tips = New<DropTipsInfoData>();
  tips->NormalData = GetItemNormalData(sId, costType, 0);
  tips->HaveCount = tips->SalePrice = "";
  tips->NeedLevel = "1";
  tips->BottomDes = special->Des;
  return tips;
}

namespace {

Ref<SaleItemDialogData> SaleOf(const Ref<ItemData>& item, int count) {
  if (!item) return nullptr;
  auto sale = New<SaleItemDialogData>();
  // Filled in place, so a new SaleItemDialogData must already hold its ItemNormalData.
  ItemNormalData& data = *sale->ItemNormalData;
  data.ItemId = item->sitem_data_->item_sid_;
  data.ItemCount = count;
  data.ItemName = item->itemName_;
  SetKind(data, item);
  SetMark(data, item);
  SetIcon(data, item, false);
  sale->OnePrice = item->sitem_data_->sell_coin_;
  return sale;
}

}  // namespace

// Takes the id of a stack in the bag and offers only that stack's count; null if there is no such
// stack.
Ref<SaleItemDialogData> GetSaleDialogData(int itemId) {
  auto stack = game_client_->item_bag_->getGameItem(itemId);
  return stack ? SaleOf(stack->item_data_, stack->count_) : nullptr;
}
// Takes the config id and offers everything owned of the item, over all its stacks.
Ref<SaleItemDialogData> GetSaleDialogDataBySId(int sId) {
  return SaleOf(getItemData(sId), Owned(sId));
}

namespace {

void SetOpen(PathBoxData& path, bool isOpen) {
  path.m_openSprite = isOpen ? "arrow7" : "lock";
  path.OpenBgSprite = isOpen ? "setting14_1" : "setting14";
}

// One way to get an item from a field. Difficulty is the drop's scene_type_, and value 1 is the
// one that bears the label for hard fields.
Ref<PathBoxData> PathOf(const Ref<DropPathData>& drop) {
  constexpr int hard = 1;
  auto path = New<PathBoxData>();
  path->SceneId = drop->scene_data_id_;
  path->NodeId = drop->scene_node_id_;
  path->Difficulty = drop->scene_type_;
  path->m_bossNode = drop->fieldicon_ == "Boss";
  path->downContent = drop->fieldName_;
  path->DayliyCountMax = drop->daily_count_max_;
  // Only the title's first word fits here: "3-1 Forest" would become "3-1".
  path->UpContent = drop->sceneTitle_.Split(" ")[0];
  path->m_nodeType = path->Difficulty == hard ? Lang(3596) : "";  // "Elite"
  int state = checkNodeField(path->SceneId, path->NodeId);
  SetOpen(*path, state != EFieldOpenState_NotOpen && state != EFieldOpenState_lackLevel);
  // A hard field also needs its system open. This must follow SetOpen, which sets the same sprite;
  // the background keeps what the field's own state gave it.
  if (path->Difficulty == hard && !CheckSysOpen(ELimitSystemType_FieldHard)) path->m_openSprite = "lock";
  return path;
}

// Systems without a config record are left out. The text goes in only if the dialog has no path at
// all, counting those added before, so fields must be added first.
void AddSystems(GetPathDialogData& dialog, const List<ELimitSystemType>& systems, const Text& otherwise) {
  for (auto system : systems) {
    if (auto path = GetPathDialogPathBoxData(system)) dialog.boxData.Add(path);
  }
  if (dialog.boxData.Count() == 0) dialog.NoPathShow = otherwise;
}

}  // namespace

Ref<GetPathDialogData> GetPathDialogDataBySId(int sId) {
  auto item = getItemData(sId);
  if (!item) return nullptr;
  auto dialog = New<GetPathDialogData>();
  dialog->ItemNormalData = GetItemNormalData(sId);
  // Fields come before systems in the list, and AddSystems relies on that to know if any path
  // exists.
  for (auto drop : getDropPathData(sId)) dialog->boxData.Add(PathOf(drop));
  auto systems = List<ELimitSystemType>::New();
  for (std::uint8_t system : item->sitem_data_->drop_sys_) {
    // The array has a fixed length and a 0 marks the end of the systems in use.
    if (!system) break;
    systems.Add(static_cast<ELimitSystemType>(system));
  }
  AddSystems(*dialog, systems, item->dropDesc_);
  dialog->ShowHeroInfoBtn = item->sitem_data_->item_type_ == EItemType_CardFragment;
  return dialog;
}

// Null if the system has no config record. A closed system still gets its entry, with a lock.
Ref<PathBoxData> GetPathDialogPathBoxData(ELimitSystemType limitSystem) {
  auto system = getLimitSystemData(limitSystem);
  if (!system) return nullptr;
  auto path = New<PathBoxData>();
  path->m_limitSystemType = limitSystem;
  path->UpContent = system->system_name_;
  path->SpriteName = GetSysIcon(system);
  SetOpen(*path, CheckSysOpen(limitSystem));
  return path;
}

// Unlike GetPathDialogDataBySId, which returns null for an unknown item, this gives an empty
// dialog when there is no info.
Ref<GetPathDialogData> GetPathDialogDataBySpecialItemInfo(const Ref<SpecialItemInfo>& special) {
  auto dialog = New<GetPathDialogData>();
  if (!special) return dialog;
  dialog->ItemNormalData = GetItemNormalData(special);
  AddSystems(*dialog, special->dropSysList, special->dropDesc);
  return dialog;
}

Ref<GetPathDialogData> GetPathDialogDataByRewardType(ERewardType rewardType) {
  return GetPathDialogDataBySpecialItemInfo(GetSpecialItemInfo(rewardType));
}
Ref<GetPathDialogData> GetPathDialogDataByCostType(ECostType costType) {
  return GetPathDialogDataBySpecialItemInfo(GetSpecialItemInfo(costType));
}

// Turns a stack's id into the config id. Only that stack's count is passed on, so NoCount is
// judged by it alone.
Ref<CompositeDialogData> GetCompositeData(int itemId) {
  auto stack = game_client_->item_bag_->getGameItem(itemId);
  return stack ? GetCompositeDataBySId(stack->item_data_->sitem_data_->item_sid_, stack->count_) : nullptr;
}

Ref<CompositeDialogData> GetCompositeDataBySId(int sId, int count) {
  auto item = getItemData(sId);
  if (!item) return nullptr;
  auto row = item->sitem_data_;
  int type = row->item_type_;
  // Other kinds cannot be compounded here, and the null tells the caller so.
  if (type != EItemType_Prop && type != EItemType_OtherFragment && type != EItemType_FashionFragment &&
      type != EItemType_GeneralFashionFragment) {
    return nullptr;
  }
  auto dialog = New<CompositeDialogData>();
  dialog->OneCost = row->cost_coin_;
  dialog->UseDebrisCount = row->item_effect_param2_;
  // With 10 needed, 9 sets NoCount and 10 does not.
  dialog->NoCount = count < dialog->UseDebrisCount;
  dialog->DebrisData = GetItemNormalData(sId);
  // The id of what is made. The item's effect decides whether it names a wing, a fashion or
  // another item, so it must not be looked up before the switch.
  int made = row->item_effect_param1_;
  switch (row->item_effect_) {
    case EItemEffect_CompoundWing:
      dialog->ItemData = GetItemNormalData(PlayerReward::Of(ERewardType_Wing, made, 1));
      return dialog;
    case EItemEffect_CompoundFashion:
    case EItemEffect_CompoundGeneralFashion:
      dialog->ItemData = GetItemNormalData(PlayerReward::Of(ERewardType_Fashion, made, 1));
      return dialog;
    default:
      // Any other effect is taken to make an item; if the id names none, there is no dialog.
      if (!getItemData(made)) return nullptr;
      dialog->ItemData = GetItemNormalData(made);
      return dialog;
  }
}

Text GetEquipEffectStringUseForDialog(Text effectNullShow) {
  // "No further effect"
  return Str("[85d8ff]", effectNullShow.IsEmpty() ? Lang(3595) : effectNullShow, "[-]");
}

Text GetEquipEffectStringUseForDialog(const Ref<SEquipEffectData>& effect, bool oneContent) {
  auto words = VNLocalDataManager::GetLocalDataMap<LanguageMap>();
  if (!effect || !words) return "";
  // setPropPer holds a share of one, shown in hundredths: 0.25 becomes 25 before the unit. Other
  // actions show their value as it is.
  bool isShare = effect->action_ == "setPropPer";
  Text name = words->Translate(effect->prop_desc_, true), unit = words->Translate(effect->action_, false);
  Text value = Str(effect->value_ * (isShare ? 100 : 1), unit);
  // The one-piece form joins name and value with spaces; the other puts "|" between them and after
  // the line break, so that they can be split into separate labels.
  return oneContent ? Str("[85d8ff]", name, "[-]      +", value)
                    : Str("[85d8ff]", name, "[-]|+", value, "\n|");
}

// --- Amounts.

double GetCountByType(ERewardType rewardType, ECostType costType) {
  auto player = game_client_->player_;
  if (!player) return 0;
  struct Amount {
    // Enum values are compared with these as plain numbers, so -1 must never be a real type.
    int reward, cost;  // -1 for neither
    double value;
  };
  // The * 1.0 makes a double of the fields that are whole numbers, since braces do not allow that
  // conversion by themselves.
  const Amount amounts[] = {
      {ERewardType_Money, ECostType_Money, player->money_},
      {ERewardType_Credit, ECostType_Credit, player->credit_ * 1.0},
      {ERewardType_Coin, ECostType_Coin, player->coin_},
      {ERewardType_RiskCoin, ECostType_RiskCoin, player->risk_coin_ * 1.0},
      {ERewardType_PvpCoin, ECostType_PvpCoin, player->pvp_coin_ * 1.0},
      {ERewardType_FamilyContr, ECostType_FamilyContrib, player->family_contrib_},
      {-1, ECostType_TreasureCoin, player->treasure_coin_ * 1.0},
      {ERewardType_BackflowCredit, ECostType_BackflowCredit, player->backflow_credit_ * 1.0},
      {ERewardType_AppearanceCoin, -1, player->appearace_ticket_num_},
      {ERewardType_PetSoul, ECostType_PetSoul, player->m_uPetSoulNum * 1.0},
      {ERewardType_FamilyPrayCoin, -1, player->family_pray_coin_ * 1.0},
      {ERewardType_InspectCoin, ECostType_InspectCoin, player->inspect_coin_ * 1.0},
      {ERewardType_InspectSeniorCoin, ECostType_InspectSeniorCoin, player->inspect_seniorcoin_ * 1.0},
      {ERewardType_Lottery1Ticket, ECostType_Lottery1Ticket, player->lottery_ticket1_ * 1.0},
      {ERewardType_Lottery10Ticket, ECostType_Lottery10Ticket, player->lottery_ticket10_ * 1.0},
      {ERewardType_DungeonCoin, -1, player->dungeon_lottery_coin * 1.0},
      {ERewardType_MineFood, -1, player->mine_food_},
      {ERewardType_FarmNormalSeed, -1, player->noraml_farm_seed_},
      {ERewardType_FarmAdvanceSeed, -1, player->advance_farm_seed_}};
  for (const Amount& amount : amounts) {
    // Either type is enough, and the first row that fits wins. A caller who knows only one type
    // must pass a value for the other that stands in no row, as GetHadMoneyByType does with
    // ERewardType_Max.
    if (rewardType == amount.reward || costType == amount.cost) return amount.value;
  }
  // These amounts are not kept in the player's record, so they are asked for only when the table
  // has no match. Keys can be found by reward type only.
  if (rewardType == ERewardType_GoldKey)
    return LotteryBoxSys::GetKeyNumByKeyType(ETreasureChestKeyType_GoldKey);
  if (rewardType == ERewardType_SilverKey)
    return LotteryBoxSys::GetKeyNumByKeyType(ETreasureChestKeyType_SilverKey);
  if (rewardType == ERewardType_CrossMeritPoint || costType == ECostType_CrossMerit)
    return ClientImport::getCrossMeritPoint();
  if (rewardType == ERewardType_MeritPoint || costType == ECostType_Merit)
    return ClientImport::getMeritPoint();
  return 0;
}

int Owned(int item) {
  return game_client_->item_bag_->getItemCount(item);
}

// The fraction is cut off, and a type without an amount gives 0.
std::int64_t GetHadMoneyByType(ECostType type) {
  return static_cast<std::int64_t>(GetCountByType(ERewardType_Max, type));
}

// Only coins and money can be checked; for any other cost the answer is false however much is
// owned. TellLack answers the opposite question, hence the negation.
bool CheckCanCost(ECostType costType, double costValue) {
  if (!game_client_->player_ || (costType != ECostType_Coin && costType != ECostType_Money)) return false;
  return !Terms().Take(costType, costValue).TellLack();
}

int GetSIdById(int id) {
  auto stack = game_client_->item_bag_->getGameItem(id);
  // If the bag no longer has the stack, the config id is read from the low 16 bits of its id:
  // 65606 is 65536 + 70 and gives 70.
  return stack ? stack->item_data_->sitem_data_->item_sid_ : id & 0xffff;
}

int GetEItemTypeBySId(int sId) {
  auto item = getItemData(sId);
  // EItemType_Max stands for an unknown item, so callers can compare the result without a check of
  // their own.
  return item ? item->sitem_data_->item_type_ : ToInt(EItemType_Max);
}

// Only for gift boxes is the first parameter a drop's id; other effects use it differently, so
// they give -1, as unknown items do.
int GetDropIdBySID(int sId) {
  auto item = getItemData(sId);
  return item && item->sitem_data_->item_effect_ == EItemEffect_GiftBox
             ? item->sitem_data_->item_effect_param1_
             : -1;
}

// Adds the first list into the second: 2 of an item there and 3 here make 5. New rewards are put
// in as the same records, not copies, so a later merge into resultList also changes those in
// mergeList. Equal rewards within mergeList are joined as well.
void MergePlayerReward(const List<Ref<PlayerReward>>& mergeList, const List<Ref<PlayerReward>>& resultList) {
  if (!mergeList || !resultList) return;
  for (auto reward : mergeList) {
    auto same = resultList.Find([&](auto& other) {
      return other->reward_id_ == reward->reward_id_ && other->reward_type_ == reward->reward_type_;
    });
    if (same) {
      same->reward_count_ += reward->reward_count_;
    } else {
      resultList.Add(reward);
    }
  }
}

// --- Heroes' heads.

Ref<NormalCardHeadData> GetNormalCardHeadData(const Ref<SCardData>& cardData, int starLevel, int quality,
                                              int cardLevel, bool isGray, bool useGeneralFashion) {
  auto head = New<NormalCardHeadData>();
  head->QualitySprite = GetQualityBGName(quality, 1, false);
  GetShowStarInfo(starLevel, head->StarCount, head->StarIcon);
  head->Level = Str(cardLevel);
  // Without a hero's record the head still has its frame, stars and level, but no picture or name.
  if (!cardData) return head;
  head->CardName = cardData->cardName_;
  head->FirstStars = cardData->init_star_;
  head->atlasName = cardData->atlasName_;
  head->UseAtlas = GetAtlasByAtlasName(cardData->atlasName_, false, isGray);
  head->Icon = cardData->cardIcon_;
  head->Id = cardData->card_sid_;
  // Comes last, because fashion replaces the picture just set. Name, first stars and Id remain the
  // hero's own.
  return useGeneralFashion ? GetWearGeneralFashionHeadData(cardData->card_sid_, head, isGray) : head;
}

Ref<NormalCardHeadData> GetNormalCardHeadData(const Ref<GameCard>& gameCard, bool isGray) {
  auto card = gameCard->game_card_;
  // The hero's official rank serves as the quality that picks the frame.
  return GetHeadAt(gameCard, card->card_star_level_, card->card_official_rank_, isGray, true);
}

// Stars and quality are the caller's and need not be the hero's present ones; the level is read
// from the hero itself.
Ref<NormalCardHeadData> GetHeadAt(const Ref<GameCard>& gameCard, int starLevel, int quality, bool isGray,
                                  bool useGeneralFashion) {
  auto head = GetNormalCardHeadData(gameCard->card_data_, starLevel, quality,
                                    gameCard->game_card_->card_level_, isGray, useGeneralFashion);
  if (!gameCard->cardName_.IsEmpty()) head->CardName = gameCard->cardName_;  // the player's own
  return head;
}

// Goes from the fashion worn to the hero whose record it links to, and falls back to the hero
// given if any step finds nothing. It asks the client's own fashion bag by card_sid_, so the
// answer does not depend on whose hero it is. The hero must not be null.
Ref<SCardData> GetWornLook(const Ref<SCardData>& hero) {
  auto state = game_client_->general_fashion_bag_->general_fashion_states_.Find(hero->card_sid_);
  auto fashion = state && state->wear_fashion_ > 0 ? getGeneralFashionData(state->wear_fashion_) : nullptr;
  auto look = fashion ? getCardData(fashion->link_card_id_) : nullptr;
  return look ? look : hero;
}

// Changes the head passed in and returns that same one. Only icon and atlas are replaced, and an
// unknown hero leaves it untouched.
Ref<NormalCardHeadData> GetWearGeneralFashionHeadData(int card_sid, Ref<NormalCardHeadData> head,
                                                      bool isGrey) {
  auto hero = getCardData(card_sid);
  if (!hero) return head;
  auto card = GetWornLook(hero);
  head->Icon = card->cardIcon_;
  head->atlasName = card->atlasName_;
  head->UseAtlas = GetAtlasByAtlasName(card->atlasName_, false, isGrey);
  return head;
}

}  // namespace PubMethod
