// The pages of a hero's skills, and what raising them takes.
#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "game/config/LanguageMap.h"
#include "game/config/PreserveSetting.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/LazyUpChecker.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/heroes/details/CardInfoSysMainUI.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/heroes/skills/CardSkillPanelData.h"
#include "game/heroes/skills/CardSkillPanelUI.h"
#include "game/heroes/skills/CardUniqueSkillPanelUI.h"
#include "game/heroes/skills/SkillDialog.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/import/Hero.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

namespace {

int AddedLevels(int cardId, int skillId) {
  return ClientImport::getSkillAddOnAppearace(Me(), cardId, skillId);
}

Text SkillType(const SSkillData& skill) {
  return Lang(skill.isActive_ ? 269 : 268);
}

// A passive one is never used, so it costs nothing and knows no pause.
Text CostOf(const SSkillData& skill) {
  if (!skill.isActive_) return "";
  // "Costs {0} rage"
  return skill.cost_angry_ ? Lang(265, {skill.cost_angry_}) : LanguageMap::Named("CardInfoSys_NoCost");
}
Text PauseOf(const SSkillData& skill) {
  if (!skill.isActive_) return LanguageMap::Named("CardInfoSys_Always");
  return skill.cooldown_round_ ? Lang(266, {skill.cooldown_round_})  // "Again {0} turns later"
                               : LanguageMap::Named("CardInfoSys_NoCoolDown");
}

// By how many levels the skills of the later slots stay behind their hero.
int MarginOf(int slot) {
  // Slots other than these two have no margin: their skills may rise as far as the hero's own
  // level. RaiseSkill adds the margin to the level it demands of the hero.
  if (slot != ESkillSlot_3 && slot != ESkillSlot_4) return 0;
  return static_cast<int>(
      getGlobalVar(slot == ESkillSlot_3 ? "GV_LearnSkillLevel_4" : "GV_LearnSkillLevel_5"));
}

}  // namespace

// --- Which skill: a fashion may put another one in a slot, once that is open.

int CardInfoSystem::SkillIn(int slot) const {
  // Gives 0 when there is no hero or the slot is empty, which OnSkillLevelUp takes as "keep the
  // chosen skill". A set flag_ means the slot is still closed, and then its own skill counts even
  // if a replacement exists.
  auto card = Card();
  auto skill = card ? card->official_rank_skill_.Find(slot) : nullptr;
  if (!skill) return 0;
  auto replacement = skill->flag_ ? nullptr : PubMethod::GetCardReplaceSkills(card).Find(slot);
  return replacement ? replacement->skill_id_ : skill->skill_data_->skill_id_;
}

// Finds the record behind m_skillId, which may be a slot's own skill, its replacement or the
// hero's default skill. Null means the hero has no such skill, or no default skill at all; callers
// must check for it.
Ref<UnitSkill> CardInfoSystem::GetUnitSkill(const Ref<GameCard>& card) const {
  if (!card || !card->defualt_skill_) return nullptr;
  auto replacements = PubMethod::GetCardReplaceSkills(card);
  for (auto [key, skill] : card->official_rank_skill_) {
    if (skill->skill_data_->skill_id_ == m_skillId) return skill;
    auto replacement = replacements.Find(key);
    if (!replacement || replacement->skill_id_ != m_skillId) continue;
    // A replacement comes as bare skill data, so it is wrapped to look like a slot's skill. The
    // wrapper is made anew on each call and belongs to no card: changes to it are lost, and its
    // flag_ is not taken from the slot.
    auto found = New<UnitSkill>();
    found->skill_data_ = replacement;
    return found;
  }
  bool isDefault = card->defualt_skill_->skill_data_->skill_id_ == m_skillId;
  return isDefault ? card->defualt_skill_ : nullptr;
}

// The inverse of SkillIn, for both replacements and a slot's own skills. ESkillSlot_Max stands for
// "in no slot", which can be the answer for the default skill.
int CardInfoSystem::GetSkillSlot(const Ref<GameCard>& card, int skillId) const {
  for (auto [slot, skill] : PubMethod::GetCardReplaceSkills(card)) {
    if (skill->skill_id_ == skillId) return slot;
  }
  for (auto [slot, skill] : card->official_rank_skill_) {
    if (skill->skill_data_->skill_id_ == skillId) return slot;
  }
  return ESkillSlot_Max;
}

// --- The page.

List<Ref<CardSkillData>> CardInfoSystem::GetCardSkillData(const Ref<GameCard>& card) const {
  // The order of this list matters: the panel puts the first entry in its first cell, the second
  // in the next, and so on.
  auto slots = List<Ref<CardSkillData>>::New();
  auto replacements = PubMethod::GetCardReplaceSkills(card);
  for (auto [slot, skill] : card->official_rank_skill_) {
    bool isClosed = skill->flag_ != HeroSkill::Open;
    // A closed slot shows its own skill, the same choice as in SkillIn, so the id clicked in a
    // cell is one that GetUnitSkill can find.
    auto shown = isClosed ? nullptr : replacements.Find(slot);
    if (!shown) shown = skill->skill_data_;
    int added = AddedLevels(m_cardId, shown->skill_id_);
    auto data = New<CardSkillData>();
    data->m_skillID = shown->skill_id_;
    data->m_skillIcon = shown->skillIcon_;
    // The bare level comes first and the appearance's share behind it in its own colour: level 5
    // with 2 added gives "5[5aff7d]+2", with none added just "5".
    data->m_skillLevel =
        added ? Str(shown->skill_show_level_, "[5aff7d]+", added) : ToText(shown->skill_show_level_);
    data->m_skillIconGray = data->m_isClose = isClosed;
    slots.Add(data);
  }
  return slots;
}

// Redraws the whole page for m_skillId; the argument is ignored. When the skill or the page is not
// there, it returns before touching anything, so what was shown before stays.
void CardInfoSystem::SetSkillPanelData(int) {
  auto card = Card();
  auto unit = GetUnitSkill(card);
  if (!unit || !m_ui->Skills()) return;
  const SSkillData& skill = *unit->skill_data_;
  int slot = GetSkillSlot(card, skill.skill_id_);
  auto price = getSSkillLevelData(slot, static_cast<std::uint8_t>(skill.skill_show_level_));
  bool isMaxLevel = isMaxLevelSkill(m_cardId, slot);
  // A missing price is accepted only at the highest level, where nothing is left to pay for. The
  // needed amounts then stay 0, and the panel hides the costs.
  if (!price && !isMaxLevel) return;

  auto data = New<CardSkillPanelData>();
  data->m_openSkill = unit->flag_ == HeroSkill::Open;
  data->m_maxLevel = isMaxLevel;
  data->m_skillDesc = AsItFights(unit->skill_data_, m_cardId)->getSkillDesc(Me(), m_cardId);
  data->m_skillCostValue = CostOf(skill);
  data->m_skillCoolValue = PauseOf(skill);
  data->m_closeSkillInfo = Lang(267).Replace("[1]", RankName(unit->flag_));  // "Opens at rank [1]"
  data->m_skillName = skill.skillName_;
  data->m_skillIcon = skill.skillIcon_;
  data->m_skillType = SkillType(skill);
  data->m_skillLevel = skill.skill_show_level_;
  data->m_addSkillLevel = AddedLevels(m_cardId, skill.skill_id_);
  data->m_skillLevelUpBtnBg = "button1";
  const SUserPlayer& player = *game_client_->player_;
  data->m_coinHaveCount = static_cast<std::int64_t>(player.coin_);
  data->m_soulHaveCount = static_cast<std::int64_t>(player.soul_);
  if (price) {
    float discount = PubMethod::GetTimeLimtActiveDiscount(ETimeLimitDiscountType_SkillLevelUp);
    // The discount applies to coins only; souls are shown at full price. The cast drops fractions:
    // 125 coins at a discount factor of 0.5 show as 62.
    data->m_coinNeedCount = static_cast<int>(static_cast<float>(price->cost_coin_) * discount);
    data->m_soulNeedCount = price->cost_soul_;
  }
  data->m_skillDataList = GetCardSkillData(card);
  m_ui->Skills()->SetSkillPanelData(data);
  // Comes after the data, so the cells already hold their skills when the toggle of the chosen one
  // is switched on.
  m_ui->Skills()->ReworkSkillToggle(slot);
}

void CardInfoSystem::OnSelectSkill(int skillID) {
  // Must be set first, since the redraw takes the skill from m_skillId and not from an argument.
  m_skillId = skillID;
  SetSkillPanelData(0);
}

// --- Raising one.

void CardInfoSystem::OnSkillUpgrade(Text) {
  // The guide goes a step further only if a request was really sent; a refusal or a detour to
  // buying points counts as not done.
  RaiseSkill() ? GuideSys::ExcuteNextGuide() : GuideSys::Refuse();
}

// Held, the button goes on while there is nothing to tell, and never into buying points.
bool CardInfoSystem::OnSkillHeld() {
  return RaiseSkill(true);
}

// True only when the request to raise the skill has been sent. The level is not changed here;
// OnSkillLevelUp does the redrawing once it has risen. With isHeld each refusal is silent, since
// the same check runs again and again while the button is down.
bool CardInfoSystem::RaiseSkill(bool isHeld) {
  auto refuse = [isHeld](const Text& reason) {
    if (!isHeld) Toast(reason);
    return false;
  };
  if (auto locked = NewSysOpenDialog::CheckOpen(ELimitSystemType_SkillLevelUp)) {
    return refuse(PubMethod::GetUnOpenWarningString(locked));
  }
  auto card = Card();
  auto unit = GetUnitSkill(card);
  if (!unit) return false;
  int skillLevel = unit->skill_data_->skill_show_level_;
  int slot = GetSkillSlot(card, m_skillId);
  // Asked before the price is looked up, so that a finished skill gets its message instead of the
  // silent return for a missing price.
  if (isMaxLevelSkill(m_cardId, slot)) return refuse(LanguageMap::Named("SkillUpgrade_MaxLevel"));
  if (unit->flag_) return refuse(Lang(306).Replace("[1]", RankName(unit->flag_)));  // "This skill opens..."
  auto price = getSSkillLevelData(slot, static_cast<std::uint8_t>(skillLevel));
  if (!price) return false;
  // The hero must reach the skill's next level plus the slot's margin. A skill at 10 needs a hero
  // at 11 without a margin, and at 16 with a margin of 5.
  int needed = skillLevel + MarginOf(slot) + 1;
  // "Needs the hero's level {0}"
  auto terms = Terms()
                   .Need(card->game_card_->card_level_ >= needed, Lang(307, {needed}))
                   .Take(ERewardType_Soul, price->cost_soul_)
                   .Gather(ECostType_Coin, price->cost_coin_);
  // Points are kept out of the terms because their lack is no plain refusal: a tap then leads to
  // buying some, while a held button just stops.
  bool hasPoint = game_client_->player_->skill_Point_num_ >= 1;
  // A held button only tests the terms, whereas a tap also tells the player what is lacking. From
  // here on, a missing point can occur only with a tap.
  if (isHeld ? !terms.AreMet() || !hasPoint : terms.TellLack()) return false;
  hasPoint ? Send(Str("skillLevelUp ", m_cardId, " ", slot)) : BuySkillPoints();
  return hasPoint;
}

void CardInfoSystem::OnSkillLevelUp(int cardId, GameClient::ESkillSlot slot) {
  PlayShow();
  // Slots from ESkillSlot_MaxNormal on have no place among the normal skills, so the choice falls
  // back to the first slot and the particle effect is left out.
  if (slot >= ESkillSlot_MaxNormal) {
    slot = ESkillSlot_1;
  } else if (m_ui->Skills()) {
    m_ui->Skills()->StarUpParticle();
  }
  // Looked up again because a replacement may sit in the slot. It has to precede the refresh,
  // which would otherwise draw the page for the skill chosen before.
  if (int skill = SkillIn(slot)) m_skillId = skill;
  if (IsOn(CardInfoSysFuncType::SkillCase)) Refresh();
  if (IsOn(CardInfoSysFuncType::UniqueSkillCase)) {
    Refresh(static_cast<int>(ECardRefreshType::eSkillLevel));
    m_ui->RefreshUniqueSkillToogleRedTip(Card());
  }
  RollPower();
  PubMethod::PlaySound(AudioType::SkillUp);
  HeroSoundMgr::Yo(cardId, false);
}

// --- Skill points: they come back with time, or are bought.

void CardInfoSystem::BuySkillPoints() {
  // Reached from RaiseSkill when everything but a skill point is at hand. The method passes itself
  // on as the callback, so each run works out the cost and the terms afresh.
  std::uint8_t type = ECostType_Money;
  int cost = getPlayerBuyCurrencyCost(EBuyCurrencyType_SkillPoint, 0, 0, type);
  int count = static_cast<int>(getGlobalVar("GV_BuySkillPointIncrease"));
  // "skill points (behind their number)"
  List<Text> lines = {Str("[ffdc5a]", cost, "[-]"), Str("[e0edf3]", count, Lang(308))};
  // "Buy skill points"
  auto ask = ResourcesLackSys::Asks(static_cast<int>(ETipWindownType::SkillPointLack), lines,
                                    {PubMethod::GetIconNameAndAtlas(ECostType_Money, 0).icon}, Lang(309),
                                    "buySkillPoint", Lang(310), Lang(311));  // "Cancel", "Buy"
  auto terms = Terms()
                   .For({Lang(10849), 1, 0})  // "Not enough skill points"
                   .NeedLeftToday(EBuyCurrencyType_SkillPoint, EVipFuncType_BuyPointTime)
                   .Take(ECostType_Money, cost);
  if (AskToSpend({"skill points", ask}, terms, {this, &CardInfoSystem::BuySkillPoints}))
    VornCore::HandleGMCmd("buySkillPoint");
}

void CardInfoSystem::FreshSkillPoint() {
  auto player = game_client_->player_;
  if (!player || !m_ui) return;
  Text countdown = Lang(277);  // "Full"
  // Zero means that no point is on its way, and the text stays "Full". Otherwise it is the moment
  // of the next point, in seconds.
  if (player->skill_Point_time_) {
    double left = static_cast<double>(player->skill_Point_time_) - getDateSec();
    // Once the moment has passed, the server is asked for the point; the number shown still comes
    // from the player's record as it is now.
    if (left <= 0) VornCore::HandleGMCmd("getSkillPoint");
    // "Next in {0}"
    countdown = Lang(276, {PubMethod::Span(static_cast<std::int64_t>(std::ceil(left)))});
  }
  m_ui->SkillPointValue(ToText(static_cast<int>(player->skill_Point_num_)), countdown, m_cardId);
}

void CardInfoSystem::OnSkillPointsBought() {
  FreshSkillPoint();
  Toast(279);  // "Skill points bought"
}

// --- The unique skill, which grows by stars.

void CardInfoSystem::OnUniqueLockBtn() {
  Toast(LazyUpChecker::CheckCardUniqueSkillOpen(Card()));
}

void CardInfoSystem::SetUniqueSkillPanelData(int changeType) {
  auto card = Card();
  if (!card || !m_ui->UniqueSkill()) return;
  // An empty text from the check means the skill is open. Data can still be null after that, when
  // GetUniqueSkillData finds the slot closed; both cases hide the page and lead back to the
  // properties.
  auto data = LazyUpChecker::CheckCardUniqueSkillOpen(card).IsEmpty() ? GetUniqueSkillData(card) : nullptr;
  m_ui->UniqueSkill()->Show(static_cast<bool>(data));
  if (!data) return m_ui->SetSelectPanel(CardInfoSysFuncType::PropCase);
  m_ui->UniqueSkill()->RefreshData(data, m_cardId, static_cast<ECardRefreshType>(changeType));
}

// Three outcomes: null for a closed slot, data without details for a hero who has no skill in slot
// 5, and filled data otherwise. Only null makes the caller leave the page.
Ref<CardUnqiueSkillData> CardInfoSystem::GetUniqueSkillData(const Ref<GameCard>& card) const {
  auto data = New<CardUnqiueSkillData>();
  auto unit = card->official_rank_skill_.Find(ESkillSlot_5);
  if (!unit) return data;
  if (unit->flag_) return nullptr;
  const SSkillData& skill = *unit->skill_data_;
  int added = AddedLevels(m_cardId, skill.skill_id_), level = skill.skill_show_level_ + added;
  CardUniqueSkillHeadData& head = *data->m_cardSkillHeadData;
  head.m_skillID = skill.skill_id_;
  head.m_skillIcon = skill.skillIcon_;
  // "Lv.{0} (+{1})", "Lv.{0}"
  head.m_skillLevelStr = added ? Lang(339, {skill.skill_show_level_, added}) : Lang(340, {level});
  // Stars run one behind the level, appearance included: level 3 with 1 added is 4, which makes 3
  // stars. Attributes whose row asks for 3 or fewer are then finished.
  head.m_skillStarLevel = level - 1;
  head.m_skillName = skill.skillName_;
  head.m_skillType = SkillType(skill);
  head.m_skillDesc = AsItFights(unit->skill_data_, m_cardId)->getSkillDesc(Me(), m_cardId);
  data->m_cardID = m_cardId;

  // Rows are asked for from 1 upward until one is missing, so a gap in the table would end the
  // list. On the way the highest Level found becomes the maximum of stars.
  for (int i = 0; auto row = getSUniqueSkillCsvData(skill.skill_raw_id_, i + 1); ++i) {
    auto attribute = New<UniqueSkillActiveAttrData>();
    attribute->m_id = row->guid;
    attribute->m_index = i;
    attribute->m_des = row->getDesc();
    attribute->m_finish = head.m_skillStarLevel >= row->Level;
    attribute->m_quality = row->Skill_Quality;
    // Hero, row and user name together keep the key apart for each attribute, also when several
    // players share a device.
    attribute->m_aniKey = Str("unique_skill_active_attr_", m_cardId, "_", row->guid, "_",
                              PreserveSetting::GetInstance()->GetUserName());
    data->m_attrList.Add(attribute);
    head.maxSkillStarLevel = std::max<int>(head.maxSkillStarLevel, row->Level);
  }
  // The next star is the current level, as stars run one behind: at level 4 row 4 is the price.
  // The maximum caps it, so level 6 with 5 stars at most still reads row 5.
  auto price = getSUniqueSkillCsvData(skill.skill_raw_id_, std::min(head.maxSkillStarLevel, level));
  if (!price) return data;
  data->m_costCoin = price->Cost_Coin;
  data->m_costItems = price->getCostItems();
  // Coins join the items as one more entry, so the list alone names the full price.
  auto coins = New<SCostItem>();
  coins->cost_type_ = ECostType_Coin;
  coins->cost_item_num_ = price->Cost_Coin;
  data->m_costItems.Add(coins);
  data->m_quality = price->Skill_Quality;
  return data;
}
