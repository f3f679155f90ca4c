// What stands beside the figure, and the page of its properties.
#include <cmath>

#include "abi/BattleEnums.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/HeroResults.h"
#include "abi/PlayerRecords.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Chosen.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/LazyUpChecker.h"
#include "game/heroes/destiny/CardDestinyData.h"
#include "game/heroes/details/CardInfoLeftPanelData.h"
#include "game/heroes/details/CardInfoSysMainUI.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/heroes/details/CardLeftPanelUI.h"
#include "game/heroes/details/CardPropPanelUI.h"
#include "game/heroes/details/CardPropValueEffectUI.h"
#include "game/heroes/growth/CardUpgradeSys.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/NumLepHelper.h"

using namespace GameClient;

namespace {

constexpr const char *green = "[5aff7d]", *gray = "[b2b2b2]";

// What is added to two digits or more is told in whole numbers.
float Added(float to, float more) {
  // The size of the value decides, not that of the gain: 12.4 on top of 250 is told as 12, on top
  // of 3.5 as 12.4. A gain of 0.3 on 250 becomes 0, which both callers treat as no gain at all.
  return std::abs(to) >= 10 ? std::round(more) : more;
}

// A whole of zero counts as reached and gives 1. The share isn't cut off at 1: 30 of 20 gives 1.5.
float Share(double part, double whole) {
  return whole > 0 ? static_cast<float>(part / whole) : 1;
}

// The fragments on the way to the next star; at the top, those that are left for awakening.
void FillFragments(CardInfoLeftPanelData& data, const GameCard& card) {
  int star = card.game_card_->card_star_level_;
  int owned = game_client_->item_bag_->getItemCount(card.card_data_->fragment_id_);
  data.m_isMaxStar = star >= topStar;
  // A full bar is the rule for a hero with all stars; only the branch below replaces it.
  data.m_debrisSliderValue = 1;
  if (!data.m_isMaxStar) {
    auto row = getCardStarData(static_cast<std::uint8_t>(star));
    // Without a row for this star the words end in "/0" and Share gives a full bar.
    int needed = row ? row->next_fragment_num_ : 0;
    data.m_debrisLabel = Str(owned, "/", needed);
    data.m_debrisSliderValue = Share(owned, needed);
  } else if (data.m_leaderCard) {
    data.m_debrisLabel = Lang(264);  // "All stars"
  } else {
    // The fragment id and the awakening levels are handed on in this branch alone, so for a leader
    // or a hero short of the top star the panel gets neither. The levels are copied one by one
    // into a list of the panel's own.
    data.m_debrisLabel = ToText(owned);
    data.fragment_id_ = card.card_data_->fragment_id_;
    data.awaken_level_ = List<int>::New();
    for (int level : card.game_card_->awaken_level_) data.awaken_level_.Add(level);
  }
}

// Covers what can be told from the hero's own record. The rank's name, the equipment and the rank
// circle are added by SetLeftPanelData, which has the slots at hand.
Ref<CardInfoLeftPanelData> LeftPanelData(const GameCard& card) {
  auto data = New<CardInfoLeftPanelData>();
  data->m_leaderCard = isLeaderCard(card.game_card_->card_sid_);
  data->m_cardName = card.cardName_;
  data->Aptitudes = card.card_data_->talent_;
  data->m_saleIcon = NameOf(static_cast<ECardArrtibuteType>(card.card_data_->attribute_id_));
  FillFragments(*data, card);
  PubMethod::GetShowStarInfo(card.game_card_->card_star_level_, data->m_starCount, data->m_starIcon);
  return data;
}

// Few partners first, pets last.
bool ComesFirst(const Ref<CardDestinyData>& a, const Ref<CardDestinyData>& b) {
  bool hasPetA = a->destinyType == EFateType_Pet, hasPetB = b->destinyType == EFateType_Pet;
  // If just one of the two is a pet's destiny, the other comes first, however many partners it
  // has. Two of a kind with equally many partners count as equal, and the stable sort then leaves
  // them in the order of fate_data.
  return hasPetA == hasPetB ? a->destinyIds.Count() < b->destinyIds.Count() : hasPetB;
}

// Returns the words and writes the bar's share through the reference. A level without a row is the
// highest one and gets a full bar.
Text LeaderExperience(float& share) {
  const SUserPlayer& player = *game_client_->player_;
  auto row = getPlayerExpData(player.player_level_);
  share = row ? Share(player.player_exp_, row->next_exp_) : 1;
  if (!row) return Lang(274);  // "Highest level"
  // Both are cut to whole numbers before they are compared, so the words "full" appear just when
  // the two numbers that would be shown say so: 99.6 of 100 still reads 99/100.
  auto owned = static_cast<std::int64_t>(player.player_exp_),
       needed = static_cast<std::int64_t>(row->next_exp_);
  return owned >= needed ? Lang(273) : Str(owned, "/", needed);  // "Experience is full"
}

}  // namespace

// --- The left side.

void CardInfoSystem::SetLeftPanelData(bool toProperties) {
  auto card = Card();
  if (!card || !m_ui) return;
  auto data = LeftPanelData(*card);
  data->m_rankName = RankName(card->game_card_->card_official_rank_);
  // The awakening page is only for a hero with all stars who isn't the leader. Stepping to another
  // hero can break that while the page is open, so the page is changed here, before GetFuncType is
  // handed to the left panel.
  if (IsOn(CardInfoSysFuncType::AwakeCase) && (!data->m_isMaxStar || data->m_leaderCard)) {
    m_ui->SetSelectPanel(CardInfoSysFuncType::PropCase);
  }
  int complete = 0;
  data->m_cardEquipmentDic = GetEquipmentDataDic(complete);
  int slots = data->m_cardEquipmentDic.Count();
  // Empty slots aren't in the dictionary, so they don't hold up the rank: with 4 items there, 4
  // complete ones are enough, and 3 fill the circle to 0.75. No items at all must be caught apart,
  // since Share would call 0 of 0 full.
  data->m_canRankUp = slots && complete == slots;
  data->m_rankUpCircle = slots ? Share(complete, slots) : 0;
  m_ui->Left()->SetLeftPanelData(data, m_ui->GetFuncType());
  // The row describes the step up from the present rank. When there is none, the hero stands at
  // the highest.
  if (auto next = getOfficialRankUp(m_cardId, card->game_card_->card_official_rank_)) {
    m_ui->Left()->SetLevel(next->leader_level_limit_,
                           card->game_card_->card_level_ < next->leader_level_limit_, next->cost_coin_);
  } else {
    m_ui->Left()->SetHighestRank();
  }
  // The equipment page goes without destinies, skill locks and red marks. m_destinies therefore
  // keeps its former content until the left side is filled on another page.
  if (IsOn(CardInfoSysFuncType::EquipCase)) return;
  ShowDestinyNames(card);
  if (toProperties) m_ui->SetSelectPanel(CardInfoSysFuncType::PropCase);
  // An empty text means that nothing bars the skill, so the lock is shown when there is a reason
  // to tell.
  m_ui->ShowUniqueSkillToogleLock(!LazyUpChecker::CheckCardUniqueSkillOpen(card).IsEmpty());
  m_ui->ShowSkillRedTips(m_cardId);
  m_ui->RefreshUniqueSkillToogleRedTip(card);
}

// A destiny below level 1 has no level to look up, so it takes its name from the first row of its
// id. One without a row is left out.
void CardInfoSystem::ShowDestinyNames(const Ref<GameCard>& card) {
  std::vector<Ref<CardDestinyData>> destinies;
  for (auto [id, level] : card->fate_data) {
    auto row = level < 1 ? CardDestinyDataMap::GetFirstDataById(m_cardId, id)
                         : CardDestinyDataMap::GetDataByIdAndLevel(m_cardId, id, level);
    if (row) destinies.push_back(row);
  }
  std::stable_sort(destinies.begin(), destinies.end(), ComesFirst);
  // The destinies and their names are filled in step: a name's place on the left is also its
  // destiny's place in m_destinies.
  m_destinies = List<Ref<CardDestinyData>>::New();
  auto names = List<Text>::New();
  for (const auto& destiny : destinies) {
    m_destinies.Add(destiny);
    // Green from level 1 on, gray before; the closing mark ends the colour, so it can't run on
    // into the next name.
    names.Add(Str(card->fate_data.Find(destiny->destinyId) > 0 ? green : gray, destiny->destinyName, "[-]"));
  }
  // A hero without destinies has nothing to show on that page, so the player is taken to the
  // properties.
  if (!names.Count() && IsOn(CardInfoSysFuncType::DestinyCase)) {
    m_ui->SetSelectPanel(CardInfoSysFuncType::PropCase);
  }
  m_ui->EnableDestinyInfo(names.Count() > 0);
  if (names.Count()) m_ui->SetDestinyInofOnLeft(names);
}

// --- Properties.

void CardInfoSystem::RefreshPropDic() {
  // Keeps the base apart from what is added to it: a base of 120 and a current value of 150 are
  // stored as 120 and 30. The two together always give the current value. A name that getPropIndex
  // doesn't know is left out.
  std::array<double, UNIT_PROP_MAX> base{}, current{};
  getUnitProps(m_cardId, base, current);
  m_properties.Clear();
  for (const char* name : m_propsInfoList) {
    int i = getPropIndex(name);
    if (i < 0) continue;
    m_properties.Add(name, {static_cast<float>(base[i]), static_cast<float>(current[i] - base[i])});
  }
}

void CardInfoSystem::SetPropPanelData(int) {
  // Comes before the checks, so that m_properties follows the hero even while there is no panel to
  // show it.
  RefreshPropDic();
  auto card = Card();
  if (!card || !m_ui->Properties()) return;
  const SGameCard& state = *card->game_card_;
  auto data = New<CardPropPanelData>();
  data->m_leaderCard = isLeaderCard(m_cardId);
  data->m_cardData = PubMethod::GetNormalCardHeadData(
      card->card_data_, state.card_star_level_, state.card_official_rank_, state.card_level_, false, true);
  data->m_cardData->CardName = PubMethod::GetRealNameByQuality(card->cardName_, state.card_official_rank_);
  data->m_forceType = PubMethod::GetForceTypeIcon(card->card_data_->force_type_);
  data->m_attackType = PubMethod::GetCardAttackTypeName(card->card_data_->attack_type_);
  // Both calls fill m_sliderValue through the reference besides returning the words. The leader's
  // experience is the player's own, another hero's is kept with the hero.
  data->m_expLabel =
      data->m_leaderCard ? LeaderExperience(data->m_sliderValue) : GetExpLabel(card, data->m_sliderValue);
  data->m_fightNumLabel = ToText(Power());
  data->m_description = card->card_data_->cardDesc_;
  data->m_aptitudes = card->card_data_->talent_;
  float command = 0, strength = 0, intellect = 0;
  getCardPropsStarGrowth(m_cardId, state.card_star_level_, command, strength, intellect);
  data->m_commanderGrowth = PubMethod::Amount(command);
  data->m_forceGrowth = PubMethod::Amount(strength);
  data->m_intelligenceGrowth = PubMethod::Amount(intellect);
  data->m_propInfoList = GetPropInfoList();
  m_ui->Properties()->SetCardPropData(data);
  if (m_powerRoll) m_powerRoll->Update();  // it may still be counting
  m_ui->Properties()->ShowRedPoint(false);
}

// The words drop the fractions, the share keeps them: 49.5 of 100 reads 49/100 with a share of
// 0.495. At the highest level there is no row, and the bar is full.
Text CardInfoSystem::GetExpLabel(Ref<GameCard> card, float& share) {
  auto row = getCardExpData(card->game_card_->card_level_);
  float owned = card->game_card_->card_exp_;
  share = row ? Share(owned, row->next_exp_) : 1;
  if (!row) return Lang(275);  // "Highest level"
  return Str(static_cast<std::int64_t>(owned), "/", static_cast<std::int64_t>(row->next_exp_));
}

List<Ref<CardPropInfoData>> CardInfoSystem::GetPropInfoList() const {
  auto rows = List<Ref<CardPropInfoData>>::New();
  auto icons = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  // The icons decide what can be shown: without their map the list is empty, and a property
  // without an icon gets no row.
  if (!icons) return rows;
  for (auto [name, value] : m_properties) {
    auto icon = icons->GetPropIconData(name);
    if (!icon) continue;
    auto row = New<CardPropInfoData>();
    row->m_propIcon = icon->m_icon;
    row->m_propName = LanguageMap::Named(name);
    row->m_propBaseValue = PubMethod::PropertyValue(value.m_basePropValue);
    float more = Added(value.m_basePropValue, value.m_appendPropValue);
    bool hasMore = more != 0;
    row->m_propAddValue = hasMore ? Str("+", PubMethod::Amount(more)) : Text("");
    // The text is compared, not the number, so a base that would be written as 0 counts as
    // nothing. Such a row is kept only if something is added to it.
    if (hasMore || row->m_propBaseValue != "0") rows.Add(row);
  }
  return rows;
}

// Tells what has risen since the request.
void CardInfoSystem::SetUpPropInfo(Callback<> callback) {
  constexpr float least = 0.1f;
  // The old values are in m_oldProperties, so only m_properties may be read anew before the
  // comparison. Base and addition count together: from 100 + 20 to 110 + 25 is a gain of 15,
  // wherever it came from. Losses and gains below 0.1 aren't told.
  RefreshPropDic();
  auto gains = List<Text>::New();
  for (auto [name, old] : m_oldProperties) {
    CardPropGroups now = m_properties.Find(name);
    float gain = Added(now.m_basePropValue, now.m_basePropValue + now.m_appendPropValue -
                                                old.m_basePropValue - old.m_appendPropValue);
    if (gain >= least) gains.Add(Str(LanguageMap::Named(name), "  + ", PubMethod::Amount(gain)));
  }
  // Makes the present state the start of the next comparison, so no gain is told twice. It has to
  // be a copy, because RefreshPropDic clears and refills m_properties in place.
  m_oldProperties = m_properties.Copy();
  if (m_ui->Gains()) m_ui->Gains()->SetTextList(gains, callback);
}

void CardInfoSystem::SetNumLerper() {
  if (!m_powerRoll) return;
  // Called as the number rolls, when the page may have gone, so the panel is looked up each time
  // and not kept.
  auto show = [this](int power) {
    if (m_ui && m_ui->Properties()) m_ui->Properties()->SetFightNum(power);
  };
  m_powerRoll->Start(GetFightingValueChangeUI()->Noted(), Power(), 1, {this, show});
}

// --- Levels and goods.

// A held button brings them faster than their sounds end. Whoever hears of a level needn't hear of what led
// there.
static bool IsHeard(AudioType sound) {
  return VornCore::GetInstance()->GetAudioMgr()->IsPlaying(sound);
}

// The sound isn't begun again while it still plays, but the voice is asked for at each level.
void CardInfoSystem::OnLevelUp(int cardId) {
  if (!IsHeard(AudioType::Card_LevelUp)) PubMethod::PlaySound(AudioType::Card_LevelUp);
  HeroSoundMgr::Yo(cardId, false);
}

void CardInfoSystem::OnExperience() {
  // Silent during the sound of a level as well as during its own: the level is the greater news.
  if (!IsHeard(AudioType::Card_LevelUp) && !IsHeard(AudioType::Card_GetExp))
    PubMethod::PlaySound(AudioType::Card_GetExp);
}

void CardInfoSystem::OnAddPlayerExp() {
  // Made once and then used for whichever hero is shown; the hero is passed at each showing.
  if (!m_upgrade) m_upgrade = New<CardUpgradeSys>(GetFightingValueChangeUI());
  m_upgrade->ShowCardUpgrade(m_cardId);
  Visit::OpensAgain(m_upgrade->GetRoot(), {this, &CardInfoSystem::OnAddPlayerExp});
  GuideSys::ExcuteNextGuide();
}

void CardInfoSystem::OnRefreshed(int what) {
  // The message carries other codes too; they need no words here.
  if (what != heroIsBought) return;
  Toast(319);  // "Bought"
}
