/*
 * Fills the record of a pet from the game's own data and answers what its next step needs. The
 * constructor copies the plain fields and then runs the Refresh methods, which can later be run
 * one by one after a change. They work from fields already in the record, such as sid, level or
 * protectCardId, so those must be set first. The questions at the end, red tips and terms, look at
 * the lists as last read and do not read them again.
 */
#include "game/pets/keeping/PetItemData.h"

#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Format.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/pets/keeping/PetCommonItemUIBaseData.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetPredefine.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace GameClient;

PetItemData::PetItemData(const Ref<GamePet>& pet) {
  // Without a complete pet the record keeps its defaults: zeros, empty texts and empty lists.
  if (!pet || !pet->game_pet_ || !pet->pet_data_) return;
  const SGamePet& own = *pet->game_pet_;
  const SPetData& row = *pet->pet_data_;
  pid = own.pet_pid_;
  sid = own.pet_sid_;
  fragmentId = row.fragment_id_;
  awakenRank = own.pet_awaken_rank_;
  beHumanAwakenRank_ = row.be_human_awaken_rank_;
  normalAtlas = row.normalAtlas_;
  normalIcon = row.normalIcon_;
  normalRes = row.normalModelRes_;
  humanAtlas = row.humanAtlas_;
  humanIcon = row.humanIcon_;
  humanRes = row.humanModelRes_;
  name = own.petName_;
  level = own.pet_level_;
  starLevel = own.pet_star_level_;
  quality = static_cast<std::uint8_t>(row.quality_);
  decompositionNum = row.dec_monster_soul_num_;
  petSex = row.pet_sex_;
  petElement = row.attribute_type_;
  desc = row.petDesc_;
  curExp = own.pet_exp_;
  type = static_cast<EPetType>(row.pet_type_);
  // With no row for this level needExp stays 0, so whoever divides by it must guard against that.
  if (auto exp = getPetExpData(level)) needExp = exp->next_exp_;
  // Comes before the lists are read, because RefreshStrengthenNeedList falls back on levelMax when
  // there is no player.
  getPetMaxInfo(sid, levelMax, starLevelMax, awakenRankMax);
  // From here on the order matters once: the destinies are looked up with protectCardId, so the
  // protected hero is read before them.
  RefreshProtectCard();
  RefreshStrengthenNeedList();
  RefreshStarUpNeedList();
  RefreshAwakeningNeedList();
  RefreshPropertyDataList(PetChildSysType::InfoStrengthen);
  RefreshDestinyList();
}

// --- Its looks.

Text PetItemData::GetNameWithQuality() const {
  return PetDataHelper::GetNameWithQuality(quality, name);
}
Text PetItemData::GetCardNameWithQuality() const {
  return Str("[", PubMethod::GetQualityStringColor(cardQuality), "]",
             PubMethod::GetRealNameByQuality(cardName, cardQuality));
}
Text PetItemData::GetPetSexSprite() const {
  return PetPredefine::SexSprite(petSex);
}
Text PetItemData::GetPetElementSprite() const {
  return PetPredefine::ElementSprite(petElement);
}

// Pages without a next step are never at their top, hence false for the rest.
bool PetItemData::MaxByType(PetChildSysType type) const {
  switch (type) {
    case PetChildSysType::InfoStrengthen:
      return IsLevelMax();
    case PetChildSysType::InfoStarUp:
      return IsStarLevelMax();
    case PetChildSysType::InfoAwakening:
      return IsAwakenRankMax();
    default:
      return false;
  }
}

bool PetItemData::IsFollow() const {
  auto follower = PetDataHelper::GetPlayerFollowPet();
  return follower && follower->game_pet_ && follower->game_pet_->pet_pid_ == pid;
}

// --- Reading anew.

void PetItemData::RefreshProtectCard() {
  // Starts at 0, so a lookup that writes nothing means that no hero is protected.
  int card = 0;
  getPetCombineCardId(pid, card);
  RefreshProtectCard(card);
}

void PetItemData::RefreshProtectCard(int cardId) {
  // Stored before the card is looked for, so that 0 or less also takes effect. Without a card the
  // picture and name below are left as they were; ask IsProtecting whether they count.
  protectCardId = cardId;
  auto bag = game_client_->card_bag_;
  auto card = cardId >= 1 && bag ? bag->getGameCard(cardId) : nullptr;
  if (!card) return;
  auto head = PubMethod::GetNormalCardHeadData(card);
  cardAtlas = head->atlasName;
  cardIcon = head->Icon;
  cardName = head->CardName;
  cardQuality = static_cast<std::uint8_t>(card->game_card_->card_official_rank_);
}

// The pills, and whatever else the player has that pets eat.
static std::vector<std::uint16_t> Foods() {
  auto pills = getPetExpItems();
  std::vector<std::uint16_t> foods(pills.begin(), pills.end());
  auto bag = game_client_->item_bag_;
  if (!bag) return foods;
  for (auto [sid, stacks] : bag->sid_items) {
    // The count is tested first because an entry may hold no stack. The first stack speaks for the
    // rest, as they share one item id.
    bool isFood = stacks.Count() && stacks[0]->item_data_->sitem_data_->item_effect_ == EItemEffect_PetExp;
    // The pills are in the list already, owned or not; a pill in the bag must not get a second
    // row.
    if (isFood && std::find(foods.begin(), foods.end(), sid) == foods.end())
      foods.push_back(static_cast<std::uint16_t>(sid));
  }
  return foods;
}

void PetItemData::RefreshStrengthenNeedList() {
  auto bag = game_client_->item_bag_;
  // Rows are kept and only set to zero, never removed, so an index into the list still means the
  // same food after a refresh. A food that has been eaten up and is no longer found stays as a
  // grey row with count 0.
  for (auto row : m_strengthenNeedList) {
    row->count = 0;
    row->isGray = true;
  }
  for (std::uint16_t item : Foods()) {
    // Name, icon and quality are read once, when the row is made; later refreshes change just the
    // count and the grey state.
    auto row = m_strengthenNeedList.Find([=](auto& row) { return row->sId == item; });
    if (!row) {
      row = New<PetStrengthenItemData>();
      row->sId = item;
      if (auto data = getItemData(item); data && data->sitem_data_) {
        row->atlasName = data->itemAtlas_;
        row->iconName = data->itemIcon_;
        row->quality = static_cast<std::uint8_t>(data->sitem_data_->quality_level_);
        row->name = data->itemName_;
      }
      m_strengthenNeedList.Add(row);
    }
    // Without a bag the rows still exist, grey and with count 0.
    if (!bag) continue;
    row->count = bag->getItemCount(item);
    row->isGray = row->count < 1;
  }
  auto player = game_client_->player_;
  // Without a player the limit equals levelMax and so adds no restriction of its own.
  levelLimit = player ? player->player_level_ : levelMax;
}

// The items among the costs; what is to be paid in coins is only told.
static void AddCosts(const List<Ref<PetCommonUpItemData>>& needs, const List<Ref<SCostItem>>& costs,
                     int& coins) {
  for (auto cost : costs) {
    if (cost->cost_type_ == ECostType_Coin) coins = cost->cost_item_num_;
    // Coins get no row in the list. They go out through coins, and the Terms methods ask for them
    // separately.
    if (cost->cost_type_ != ECostType_Item) continue;
    needs.Add(
        New<PetCommonUpItemData>(static_cast<std::uint16_t>(cost->cost_item_id_), cost->cost_item_num_));
  }
}

void PetItemData::RefreshStarUpNeedList() {
  // Rebuilt from nothing, unlike the foods. If there is no row for this star, the list stays
  // empty.
  m_starUpNeedList.Clear();
  auto row = getSPetStarData(sid, starLevel);
  if (!row) return;
  starUpPlayerLevelLimit = row->level_limit_;
  // The pet's own fragments go in first, ahead of the other items, and only when some are needed.
  // IsFragmentEnough later finds this row by its id.
  if (row->next_need_frag_num_ > 0) {
    m_starUpNeedList.Add(
        New<PetCommonUpItemData>(static_cast<std::uint16_t>(fragmentId), row->next_need_frag_num_));
  }
  AddCosts(m_starUpNeedList, row->getCostItems(), starUpNeedCoin);
}

void PetItemData::RefreshAwakeningNeedList() {
  m_awakeningNeedList.Clear();
  // The row is chosen by the present rank, so awakenRank has to be up to date before this is
  // called.
  if (auto row = getSPetAwakenData(sid, awakenRank))
    AddCosts(m_awakeningNeedList, row->getCostItems(), awakeningNeedCoin);
}

void PetItemData::RefreshPropertyDataList(PetChildSysType type) {
  fightNum = getPetZhanLi(pid);
  // Read the first time and then kept, since it depends on nothing but the pet.
  if (!m_mainPropertyIndexList.Count()) m_mainPropertyIndexList = getGamePetMainPropIndexes(pid);
  // Only the count that the page raises goes up by one. At level 10, star 2 and rank 1 the star
  // page compares with 10, 3, 1; a page without a step compares the pet with itself.
  int nextLevel = level + (type == PetChildSysType::InfoStrengthen ? 1 : 0);
  int nextStar = starLevel + (type == PetChildSysType::InfoStarUp ? 1 : 0);
  int nextRank = awakenRank + (type == PetChildSysType::InfoAwakening ? 1 : 0);
  auto icons = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  for (auto now : getGamePetAllPropsByParam(pid, level, starLevel, awakenRank)) {
    int index = now->prop_index_;
    // Rows are found by property index and updated in place, so anyone holding a row sees the new
    // values. Who needs the old ones takes ClonePropertyDataList first.
    auto row = m_propertyList.Find([=](auto& property) { return property->propIndex == index; });
    if (!row) {
      row = New<PetPropertyItemData>();
      row->propIndex = index;
      // The same key leads to the translated name and to the icon; a missing icon becomes an empty
      // text.
      Text key = getPropName(index);
      row->name = LanguageMap::Named(key);
      auto icon = icons ? icons->GetPropIconData(key) : nullptr;
      row->icon = icon ? icon->m_icon : Text();
      m_propertyList.Add(row);
    }
    row->value = now->prop_value_;
    // The value after the step is written straight into the row through the last argument.
    getGamePetSimplePropByParam(pid, nextLevel, nextStar, nextRank, index, row->nextVaule);
  }
}

void PetItemData::RefreshDestinyList() {
  m_destinyList = PetDataHelper::GetPetDestinyItemData(sid, protectCardId, -1);
}

void PetItemData::RefreshDataByChildSys(PetChildSysType type) {
  // Relies on the order of the enum: what comes before InfoStrengthen has no next step to read.
  if (type < PetChildSysType::InfoStrengthen) return;
  RefreshPropertyDataList(type);
  if (type == PetChildSysType::InfoStrengthen) RefreshStrengthenNeedList();
  if (type == PetChildSysType::InfoStarUp) RefreshStarUpNeedList();
  if (type == PetChildSysType::InfoAwakening) RefreshAwakeningNeedList();
}

// --- Lists.

PetItemData::Properties PetItemData::GetMainPropertyDataList() const {
  auto rows = Properties::New();
  for (int index : m_mainPropertyIndexList) {
    if (auto row = m_propertyList.Find([=](auto& property) { return property->propIndex == index; }))
      rows.Add(row);
  }
  return rows;
}

// Copies row by row, because RefreshPropertyDataList overwrites the rows in place. PetSys takes
// such a copy before a star or awakening to show what was gained.
PetItemData::Properties PetItemData::ClonePropertyDataList() const {
  auto copies = Properties::New();
  for (auto row : m_propertyList) {
    auto copy = New<PetPropertyItemData>();
    copy->propIndex = row->propIndex;
    copy->icon = row->icon;
    copy->name = row->name;
    copy->value = row->value;
    copy->nextVaule = row->nextVaule;
    copies.Add(copy);
  }
  return copies;
}

bool PetItemData::IsDestinyHero(int cardId) const {
  return m_destinyList.FindIndex([=](auto& row) { return row->destinyData->cardId == cardId; }) >= 0;
}

PetItemData::Destinies PetItemData::GetActiveDestinyDataList() const {
  return m_destinyList.FindAll([](auto& row) { return row->realLeve > 0; });
}

// --- What the next step takes.

static constexpr int thingsMissing = 2036;

static bool IsLacking(const Ref<PetCommonUpItemData>& need) {
  return !need->IsEnough();
}

// Also true when the step asks for no fragments, as then no row matches. Other missing items do
// not matter here.
bool PetItemData::IsFragmentEnough() const {
  return !m_starUpNeedList.Find([this](auto& need) { return need->sId == fragmentId && IsLacking(need); });
}

// Three things must hold: the pet is below its own top, below the player's level, and at least one
// food is owned. A level 20 pet of a level 20 player shows no tip, however many pills there are.
bool PetItemData::StrengthenRedTips() const {
  return level < levelMax && level < levelLimit &&
         m_strengthenNeedList.Find([](auto& item) { return item->count >= 1; });
}
// The red tip and the button in PetSys both use these terms, so a new condition belongs here and
// not in either of them.
Terms PetItemData::TermsOfStar() const {
  return Terms()
      .Need(HasLevelForStar(), LevelForStarText())
      .Need(!m_starUpNeedList.Find(&IsLacking), Lang(thingsMissing))
      .Take(ECostType_Coin, starUpNeedCoin);
}
Terms PetItemData::TermsOfAwakening() const {
  return Terms()
      .Need(!m_awakeningNeedList.Find(&IsLacking), Lang(thingsMissing))
      .Take(ECostType_Coin, awakeningNeedCoin);
}
bool PetItemData::StarUpRedTips() const {
  // The top is tested first, so a pet with all its stars gives no tip even if its terms would be
  // met.
  return starLevel < starLevelMax && TermsOfStar().AreMet();
}
bool PetItemData::HasLevelForStar() const {
  // Compares the player's level of this moment with the limit read along with the star row. No
  // player counts as too low.
  auto player = game_client_->player_;
  return player && player->player_level_ >= starUpPlayerLevelLimit;
}
Text PetItemData::LevelForStarText() const {
  return Str("君主レベル", starUpPlayerLevelLimit, "から星を上げられます");
}

// --- Fragments.

PetFragmentData::PetFragmentData(const Ref<ItemData>& item) {
  if (!item || !item->sitem_data_) return;
  const SItemData& row = *item->sitem_data_;
  sId = static_cast<std::uint16_t>(row.item_sid_);
  // For a fragment the item's first effect parameter is the pet it makes and the second, below,
  // how many pieces that takes. With 30 needed, 29 are too few and 30 are enough.
  petSid = row.item_effect_param1_;
  atlas = item->itemAtlas_;
  icon = item->itemIcon_;
  name = item->itemName_;
  quality = static_cast<std::uint8_t>(row.quality_level_);
  needCount = row.item_effect_param2_;
  // Counts by sId, so it has to come after that is set.
  RefreshCount();
}

Text PetFragmentData::GetNameWithQuality() const {
  return Format("[{0}]{1}", PubMethod::GetQualityStringColor(quality), name);
}

void PetFragmentData::RefreshCount() {
  count = game_client_->item_bag_->getItemCount(sId);
}
