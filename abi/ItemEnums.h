// Enumerations of items, rewards, costs and shops, shared with the native library:
// names and numbers are its own.
#pragma once

#include "engine/base/Enum.h"

namespace GameClient {

// Each enumeration numbers the same things in its own way, so a value can't be cast from one to
// another: money is 0 as a reward and 3 as a cost, an item 4 and 2. Shops and their discounts do
// run in step, from Common to TreasureSys: the discount for refreshing is the shop's number plus
// 14, so Pvp, 5, has 19. For Backflow, 8, that sum would be 22, which is Reborn. EShopType and
// EShopItemType take one byte and the others four, and that width is part of what both sides agree
// on. Max and End are one above the last value in use.
OPEN_ENUM(ERewardType, std::int32_t, ERewardType_Invalid = -1, ERewardType_Money = 0, ERewardType_Coin = 1,
          ERewardType_Soul = 2, ERewardType_Credit = 3, ERewardType_Item = 4, ERewardType_PlayerExp = 5,
          ERewardType_PlayPoint = 6, ERewardType_CardExp = 7, ERewardType_Rune = 8, ERewardType_Card = 9,
          ERewardType_RiskCoin = 10, ERewardType_PvpCoin = 11, ERewardType_ActPoint = 12,
          ERewardType_CardToFrag = 13, ERewardType_Wing = 14, ERewardType_Fashion = 15,
          ERewardType_AppearanceCoin = 16, ERewardType_MineFood = 17, ERewardType_GoldKey = 18,
          ERewardType_SilverKey = 19, ERewardType_FamilyCoin = 20, ERewardType_FamilyContr = 21,
          ERewardType_Stone = 22, ERewardType_SmartName = 23, ERewardType_DungeonCoin = 24,
          ERewardType_Lottery1Ticket = 25, ERewardType_Lottery10Ticket = 26, ERewardType_Pet = 27,
          ERewardType_PetToMonsterSoul = 28, ERewardType_ExpSkill = 29, ERewardType_FarmNormalSeed = 30,
          ERewardType_FarmAdvanceSeed = 31, ERewardType_FamilyPrayCoin = 32, ERewardType_InspectCoin = 33,
          ERewardType_InspectSeniorCoin = 34, ERewardType_BackflowCredit = 35, ERewardType_PetSoul = 36,
          ERewardType_EquipExp = 37, ERewardType_GeneralFashion = 38, ERewardType_MeritPoint = 39,
          ERewardType_CrossMeritPoint = 40, ERewardType_Max = 41)
OPEN_ENUM(ECostType, std::int32_t, ECostType_None = 0, ECostType_Coin = 1, ECostType_Item = 2,
          ECostType_Money = 3, ECostType_Credit = 4, ECostType_HunShi = 5, ECostType_RiskCoin = 6,
          ECostType_PvpCoin = 7, ECostType_FamilyContrib = 8, ECostType_TreasureCoin = 9,
          ECostType_Lottery1Ticket = 10, ECostType_Lottery10Ticket = 11, ECostType_InspectCoin = 12,
          ECostType_InspectSeniorCoin = 13, ECostType_BackflowCredit = 14, ECostType_PetSoul = 15,
          ECostType_Merit = 16, ECostType_CrossMerit = 17, ECostType_Max = 18)
OPEN_ENUM(EBuyType, std::int32_t, EBuyType_None = 0, EBuyType_Money = 1, EBuyType_Ticket = 2,
          EBuyType_Coin = 3, EBuyType_Max = 4)
// What a purchase of counts or currency buys.
OPEN_ENUM(EBuyCurrencyType, std::int32_t, EBuyCurrencyType_Coin = 0, EBuyCurrencyType_PlayPoint = 1,
          EBuyCurrencyType_DungeonTime = 2, EBuyCurrencyType_Expedition = 3,
          EBuyCurrencyType_ChallegeTime = 4, EBuyCurrencyType_LuckActivity = 5,
          EBuyCurrenCyType_HuLaoRebornTime = 6, EBuyCurrencyType_SkillPoint = 7,
          EBuyCurrencyType_MineFood = 8, EBuyCurrencyType_FamilyDonateCoin = 9,
          EBuyCurrencyType_FamilyDonateDiamond = 10, EBuyCurrencyType_Slot = 11,
          EBuyCurrencyType_ExpeditionHp = 12, EBuyCurrencyType_FamilyDonateExtremeDiamond = 13,
          EBuyCurrencyType_TravelChina = 14)
OPEN_ENUM(EItemType, std::int32_t, EItemType_Equipment = 0, EItemType_Prop = 1, EItemType_CardFragment = 2,
          EItemType_OtherFragment = 3, EItemType_GiftBag = 4, EItemType_GiftBagKey = 5,
          EItemType_AllCardFragment = 6, EItemType_PetFragment = 7, EItemType_WingsFragment = 8,
          EItemType_FashionFragment = 9, EItemType_UniversalPetFragment = 10,
          EItemType_GeneralFashionFragment = 11, EItemType_Max = 12)
OPEN_ENUM(EItemEffect, std::int32_t, EItemEffect_None = 0, EItemEffect_CardExpWei = 1,
          EItemEffect_CardExpShu = 2, EItemEffect_CardExpWu = 3, EItemEffect_CardExpEastHan = 4,
          EItemEffect_CardExpReverseHan = 5, EItemEffect_CardExpPlayer = 6, EItemEffect_CardExpNone = 7,
          EItemEffect_CompoundCard = 8, EItemEffect_CompoundEquip = 9, EItemEffect_CompoundSkill = 10,
          EItemEffect_CompoundFashion = 11, EItemEffect_CompoundWing = 12, EItemEffect_CardExp = 13,
          EItemEffect_RuneBox = 14, EItemEffect_WingGift = 15, EItemEffect_FashionGift = 16,
          EItemEffect_PlayerPoint = 17, EItemEffect_GiftBox = 18, EItemEffect_RuneStuffPromote = 19,
          EItemEffect_RuneStuffProtect = 20, EItemEffect_EquipStrengthenExpToken = 21,
          EItemEffect_EquipStrengthenExpEsoterica = 22, EItemEffect_PetExp = 23, EItemEffect_CompoundPet = 24,
          EItemEffect_WeaponExp = 25, EItemEffect_CompoundRunePieces = 26, EItemEffect_PlayerRename = 27,
          EItemEffect_RefreshShop = 28, EItemEffect_ResetScene = 29, EItemEffect_AddVipExp = 30,
          EItemEffect_AddExp = 31, EItemEffect_CompoundGeneralFashion = 32, EItemEffect_HeadFrame = 33,
          EItemEffect_CoinLotteryTicket = 34, EItemEffect_MoneyLotteryTicket = 35,
          EItemEffect_Unique_Skill = 36)
OPEN_ENUM(EItemShowType, std::int32_t, EItemShowType_1 = 0, EItemShowType_2 = 1, EItemShowType_3 = 2)
OPEN_ENUM(ESellType, std::int32_t, ESellType_None = 0, ESellType_Artware = 1)
OPEN_ENUM(EShopType, std::uint8_t, EShopType_Common = 0, EShopType_Mystic = 1, EShopType_Money = 2,
          EShopType_Challege = 3, EShopType_Expedition = 4, EShopType_Pvp = 5, EShopType_Family = 6,
          EShopType_TreasureSys = 7, EShopType_Backflow = 8, EShopType_Merit = 9, EShopType_CrossMerit = 10)
OPEN_ENUM(EShopItemType, std::uint8_t, EShopItemType_Equipment = 0, EShopItemType_Prop = 1,
          EShopItemType_CardFragment = 2, EShopItemType_OtherFragment = 3, EShopItemType_Rune = 4,
          EShopItemType_PetFragment = 5)
OPEN_ENUM(EShopItemMarkType, std::int32_t, EShopItemMarkType_begin = 0, EShopItemMarkType_hot = 1)
// What a time-limited discount applies to.
OPEN_ENUM(ETimeLimitDiscountType, std::int32_t, ETimeLimitDiscountType_BuyCoin = 0,
          ETimeLimitDiscountType_BuyPlayPoint = 1, ETimeLimitDiscountType_CostPlayerPoint = 2,
          ETimeLimitDiscountType_OpenChestL = 3, ETimeLimitDiscountType_OpenChestH = 4,
          ETimeLimitDiscountType_LotteryL = 5, ETimeLimitDiscountType_LotteryH = 6,
          ETimeLimitDiscountType_SkillLevelUp = 7, ETimeLimitDiscountType_RuneStrengthen = 8,
          ETimeLimitDiscountType_RefineAppearace = 9, ETimeLimitDiscountType_ChallengeBuyTime = 10,
          ETimeLimitDiscountType_HardFieldBuyTime = 11, ETimeLimitDiscountType_DyeingFashionL = 12,
          ETimeLimitDiscountType_DyeingFashionH = 13, ETimeLimitDiscountType_RefreshShop_Common = 14,
          ETimeLimitDiscountType_RefreshShop_Mystic = 15, ETimeLimitDiscountType_RefreshShop_Money = 16,
          ETimeLimitDiscountType_RefreshShop_Challege = 17,
          ETimeLimitDiscountType_RefreshShop_Expedition = 18, ETimeLimitDiscountType_RefreshShop_Pvp = 19,
          ETimeLimitDiscountType_RefreshShop_Family = 20, ETimeLimitDiscountType_RefreshShop_TreasureSys = 21,
          ETimeLimitDiscountType_Reborn = 22, ETimeLimitDiscountType_Max = 23)
OPEN_ENUM(ERechargeItemTips, std::int32_t, ERechargeItemTips_None = 0, ERechargeItemTips_Recommend = 1,
          ERechargeItemTips_HotSale = 2, ERechargeItemTips_Max = 3)
OPEN_ENUM(EVipLevel, std::int32_t, EVipLevel_None = 0, EVipLevel_1 = 1, EVipLevel_2 = 2, EVipLevel_3 = 3,
          EVipLevel_4 = 4, EVipLevel_5 = 5, EVipLevel_6 = 6, EVipLevel_7 = 7, EVipLevel_8 = 8,
          EVipLevel_9 = 9, EVipLevel_10 = 10, EVipLevel_11 = 11, EVipLevel_12 = 12, EVipLevel_13 = 13,
          EVipLevel_14 = 14, EVipLevel_15 = 15, EVipLevel_Max = 16)
// Privileges whose amount depends on the VIP level.
OPEN_ENUM(EVipFuncType, std::int32_t, EVipFuncType_MopTicNum = 0, EVipFuncType_BuyPointTime = 1,
          EVipFuncType_BuyCoinTime = 2, EVipFuncType_MultiMop = 3, EVipFuncType_RobEsTime = 4,
          EVipFuncType_DivnationTime = 5, EVipFuncType_FriendNum = 6, EVipFuncType_HardTime = 7,
          EVipFuncType_ChallengeTicNum = 8, EVipFuncType_RChallengeCd = 9, EVipFuncType_MisShop = 10,
          EVipFuncType_MonShop = 11, EVipFuncType_ExpeditionTime = 12, EVipFuncType_ExtraExpReward = 13,
          EVipFuncType_MineTime = 14, EVipFuncType_HuLaoRebornTime = 15, EVipFuncType_SkillPointMax = 16,
          EVipFuncType_BuyMineFoodTime = 17, EVipFuncType_MineProductFactor = 18,
          EVipFuncType_FamilyDonateCoinTime = 19, EVipFuncType_FamilyDonateDiamondTime = 20,
          EVipFuncType_GeneralTime = 21, EVipFuncType_MopExpedition = 22,
          EVipFuncType_ChallegeFailReputation = 23, EVipFuncType_FamilyDonateExtremeTime = 24,
          EVipFuncType_TravelChina = 25, EVipFuncType_MatchPvpExReward = 26,
          EVipFuncType_CRebornRewardAddRate = 27, EVipFuncType_CRebornRewardDisCount = 28,
          EVipFuncType_MopChallege = 29, EVipFuncType_ExpeditionMopup = 30, EVipFuncType_FarmVipAddRate = 31,
          EVipFuncType_VIPTask = 32, EVipFuncType_VIPDes = 33, EVipFuncType_DungeonMultiMop = 34,
          EVipFuncType_MaxNormalSceneMopTimes = 35, EVipFuncType_ChallegeSpeedup = 36,
          EVipFuncType_AutoJoinConquer = 37, EVipFuncType_FamilyWarReliveCount = 38,
          EVipFuncType_FishOneKeyEnable = 39)
OPEN_ENUM(ETreasureChestKeyType, std::int32_t, ETreasureChestKeyType_None = 0,
          ETreasureChestKeyType_GoldKey = 1, ETreasureChestKeyType_SilverKey = 2)
OPEN_ENUM(ELotteryCardType, std::int32_t, ELotteryCardType_None = 0, ELotteryCardType_Coin = 1,
          ELotteryCardType_Money = 2, ELotteryCardType_Activity = 3, ELotteryCardType_Max = 4)
// The kinds of draw that have a limit.
OPEN_ENUM(ECheckLotteryLimitType, std::int32_t, ECheckLotteryLimitType_Begin = 0,
          ECheckLotteryLimitType_LotteryCardCoin = 1, ECheckLotteryLimitType_LotteryCardMoney = 2,
          ECheckLotteryLimitType_LotteryCardAct = 3, ECheckLotteryLimitType_Snatch = 4,
          ECheckLotteryLimitType_Soulbox = 5, ECheckLotteryLimitType_End = 6)

}  // namespace GameClient
