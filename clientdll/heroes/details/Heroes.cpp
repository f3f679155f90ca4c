/*
 * Holds the player's heroes, reckons their figures and power, and changes their level, star, rank
 * and experience. The army also has an entry for heroes he does not own, marked by star 0; Known
 * finds these too, FindHero only the owned. The setters change the hero, show his card anew, and
 * then raise the event and report the deed, so that the client finds the new card when it hears of
 * it. Growth objects add to the figures through functions that they register at start.
 */
#include "clientdll/heroes/details/Heroes.h"

#include <numeric>

#include "abi/BattleEnums.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Levels.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/appearance/outfits/HeroFashions.h"
#include "clientdll/heroes/awakening/Awakening.h"
#include "clientdll/heroes/destiny/Destinies.h"
#include "clientdll/heroes/equipment/Equipment.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Cards.h"

#include "engine/base/RecordTables.h"

#include "clientdll/heroes/details/Heroes.inc"

using namespace GameClient;

namespace {

// The rank at which the skill of each slot opens.
constexpr std::array<int, 4> opensAtRank = {1, 2, 4, 7};

// Where the client finds a hero.
struct HeroPlace {
  Place hero;
  std::array<Place, 4> skills;
  Place uniqueSkill;
  std::array<EquipPlace, 6> pieces;
};
struct HeroPlaces : Shared {
  // Entries of a map stay where they are when others are added, so each hero keeps his place.
  std::map<int, HeroPlace> heroes;
};

int Lord(Game& game) {
  return leaderBegin + game.Player()->player_pro_id_;
}

// Whose row is gone, as on another branch, is kept apart until it is back.
void PassOverMissing(Game& game) {
  auto army = game.Of<Army>();
  auto isMissing = [](const Ref<Hero>& hero) { return !::heroes.Get(hero->sid); };
  // Those set aside earlier go back first: the next line replaces the list of the missing, and
  // they would be lost.
  army->heroes.AddRange(army->missing);
  army->missing = army->heroes.FindAll(isMissing);
  army->heroes.RemoveAll(isMissing);
}

// Every hero that can be had, and the player's own.
void Gather(Game& game) {
  PassOverMissing(game);
  auto army = game.Of<Army>()->heroes;
  for (const Ref<HeroRow>& row : ::heroes.GetAll()) {
    bool isThere = army.FindIndex([&](const Ref<Hero>& hero) { return hero->sid == row->card_sid_; }) >= 0;
    // Heroes that are not to be shown are left out, except the player's own, who is needed in any
    // case.
    if (isThere || (!row->show_flag_ && row->card_sid_ != Lord(game))) continue;
    auto hero = New<Hero>();
    hero->sid = row->card_sid_;
    // Skills start at 1; Show looks up their data at the level less one.
    hero->skills.fill(1);
    for (int slot = 0; slot < equipSlots; ++slot) hero->pieces.Add(New<Piece>());
    army.Add(hero);
  }
}

// Finds a hero whether he is owned or not.
Ref<Hero> Known(Game& game, int sid) {
  return game.Of<Army>()->heroes.Find([=](const Ref<Hero>& hero) { return hero->sid == sid; });
}

double IsOwned(Game& game, int sid) {
  return FindHero(game, sid) ? 1 : 0;
}

// Who is there already comes as fragments.
void Join(Game& game, int sid, double) {
  // Makes sure that there is an entry even if his row has only now appeared.
  Gather(game);
  Ref<Hero> hero = Known(game, sid);
  if (!hero) Throw(Str("there is no hero ", sid).String());
  Ref<HeroRow> row = heroes.Get(sid);
  if (hero->star) {
    Give(game, {ERewardType_Item, row->fragment_id_, static_cast<double>(FragmentsFor(sid))});
    return;
  }
  // From here on he is owned. It has to come before the destinies are checked, as they count only
  // heroes with a star.
  hero->star = row->init_star_;
  Raise::handleAddCard(game.Client(), Show(game, *hero));
  // Naming him drops what was told about him before, so that all his destinies are told.
  CheckDestinies(game, sid);
  // He may start above the lowest star, so what he brings along counts for the deeds at once.
  Reach(game, Deed::HeroLevel, hero->level);
  Reach(game, Deed::HeroStar, hero->star);
  Reach(game, Deed::HeroRank, hero->rank);
}

Kind hero(ERewardType_Card, Kind::none, &IsOwned, &Join);

During back(Moment::Return, &PassOverMissing);

// All heroes are sent, those not owned with star 0. The destinies come last, as the client has to
// know the heroes they name.
During tell(Moment::Arrival, [](Game& game) {
  Gather(game);
  for (Ref<Hero> hero : game.Of<Army>()->heroes) {
    Raise::handleAddCard(game.Client(), Show(game, *hero));
  }
  KeepUpWithPlayer(game);
  TellDestinies(game);
});

}  // namespace

Ref<Hero> FindHero(Game& game, int sid) {
  Ref<Hero> hero = Known(game, sid);
  return hero && hero->star ? hero : nullptr;
}

// Callers use the result without a check, so a hero who is not owned has to end in Refuse.
Ref<Hero> HeroOf(Game& game, int sid) {
  Ref<Hero> hero = FindHero(game, sid);
  if (!hero) Refuse();
  return hero;
}

int FragmentsFor(int sid) {
  // Goes by the star he starts with, not by the one he has now.
  return heroStars.Get(heroes.Get(sid)->init_star_)->exchange_fragment_num_;
}

// Growth objects are globals of several source files, whose order of construction is not fixed. A
// static inside a function is made at its first use, so the list is there for whichever comes
// first.
static std::vector<Growth::Gain>& Gains() {
  static std::vector<Growth::Gain> gains;
  return gains;
}

Growth::Growth(Gain gain) {
  Gains().push_back(gain);
}

// What a hero's talents are the basis of grows by the same share as they.
static void GrowByTalents(const Figures& basis, Figures& gained) {
  // With a basis of 200 strength and 800 attack, a gain of 20 strength adds 800 * 20 / 200 = 80
  // attack. Command works on both defences.
  constexpr std::pair<Property, Property> grows[] = {
      {Command, Defence}, {Command, MagicDefence}, {Strength, Attack}, {Intellect, Magic}};
  for (auto [talent, figure] : grows) {
    // A talent of 0 has no share to pass on and would be a division by zero.
    if (basis[talent]) gained[figure] += basis[figure] * gained[talent] / basis[talent];
  }
}

Figures FiguresOf(Game& game, const Hero& hero) {
  Ref<HeroRow> row = heroes.Get(hero.sid);
  Figures figures = FiguresOf(*row, hero.star, hero.level, hero.rank);
  // Gains are shares of the figures at rank 0, not at the hero's own. They are summed apart from
  // the basis, so two gains of 10 percent make 20, not 21.
  Figures basis = FiguresOf(*row, hero.star, hero.level, 0), gained{};
  for (Growth::Gain gain : Gains()) gain(game, hero, basis, gained);
  // After all gains, because it needs the full sum of what the talents have gained.
  GrowByTalents(basis, gained);
  for (int i = 0; i < std::ssize(figures); ++i) figures[i] += gained[i];
  return figures;
}

std::array<int, 4> SkillsOf(Game& game, const Hero& hero) {
  std::array<int, 4> levels{};
  int gained = SkillLevelsGained(game, hero.sid);
  // Gained levels raise open skills only; a closed one stays 0, which adds no power.
  for (int slot = 0; slot < std::ssize(levels); ++slot)
    levels[slot] = IsOpen(hero, slot) ? hero.skills[slot] + gained : 0;
  return levels;
}

int PowerOf(Game& game, const Hero& hero) {
  return PowerOf(FiguresOf(game, hero), SkillsOf(game, hero));
}

template <class Power>
static int SumOfBestSix(Game& game, Power power) {
  std::vector<int> powers;
  for (const Ref<Hero>& hero : game.Of<Army>()->heroes) powers.push_back(hero->star ? power(*hero) : 0);
  std::sort(powers.rbegin(), powers.rend());
  // Cuts the list to the six best, or fills it up with zeros if there are fewer heroes.
  powers.resize(6);
  return std::accumulate(powers.begin(), powers.end(), 0);
}

int PowerOfTeam(Game& game) {
  return SumOfBestSix(game, [&](const Hero& hero) { return PowerOf(game, hero); });
}
// The best six are chosen by this gain alone, so they need not be the six of PowerOfTeam. What
// gained talents would add to attacks and defences is not counted.
int PowerGained(Game& game, Growth::Gain gain) {
  return SumOfBestSix(game, [&](const Hero& hero) {
    Figures gained{};
    gain(game, hero, FiguresOf(*heroes.Get(hero.sid), hero.star, hero.level, 0), gained);
    return PowerOf(gained, SkillsOf(game, hero));
  });
}

bool IsOpen(const Hero& hero, int skillSlot) {
  return hero.rank >= opensAtRank[skillSlot];
}

std::array<int, 4> SkillsAt(int level, int rank) {
  std::array<int, 4> levels{};
  for (int slot = 0; slot < std::ssize(levels); ++slot) levels[slot] = rank >= opensAtRank[slot] ? level : 0;
  return levels;
}

// The skill may rise as high as the hero, less a margin for two of the slots: with a margin of 20,
// a hero of level 50 can bring it to 30.
int HighestSkill(int skillSlot, int heroLevel) {
  const char* margin = skillSlot == ESkillSlot_3   ? "GV_LearnSkillLevel_4"
                       : skillSlot == ESkillSlot_4 ? "GV_LearnSkillLevel_5"
                                                   : nullptr;
  return heroLevel - (margin ? static_cast<int>(getGlobalVar(margin)) : 0);
}

// Builds the whole card anew from the hero, so it has to be called after any change that the
// client should see.
Address Show(Game& game, const Hero& hero) {
  HeroPlace& place = game.Of<HeroPlaces>()->heroes[hero.sid];
  Ref<HeroRow> row = heroes.Get(hero.sid);
  auto card = New<SGameCard>();
  card->card_sid_ = hero.sid;
  card->card_level_ = static_cast<std::uint8_t>(hero.level);
  card->card_star_level_ = static_cast<std::uint8_t>(hero.star);
  card->card_official_rank_ = static_cast<std::uint8_t>(hero.rank);
  card->card_exp_ = static_cast<float>(hero.exp);
  card->default_skill_id_ = row->skills[0];
  for (int slot = 0; slot < std::ssize(hero.skills); ++slot) {
    auto skill = New<SUnitSkill>();
    // For a closed skill the flag carries the rank that opens it.
    skill->flag_ = static_cast<std::uint8_t>(IsOpen(hero, slot) ? int{HeroSkill::Open} : opensAtRank[slot]);
    // The row's first skill is the default one, so slot 0 takes the second. Levels count from 0 in
    // the skill data.
    skill->pskill_data_ = getSSkillData(row->skills[slot + 1], hero.skills[slot] - 1);
    card->pskills_[slot] = place.skills[slot].Show(skill);
  }
  auto unique = New<SUnitSkill>();
  unique->flag_ = CanUseUniqueSkill(hero) ? HeroSkill::Open : HeroSkill::Closed;
  // No 1 is taken off here, as the stars already count from 0.
  unique->pskill_data_ = getSSkillData(UniqueSkillOf(hero), hero.uniqueStars);
  card->pskills_[ESkillSlot_5] = place.uniqueSkill.Show(unique);
  card->awaken_level_ = AwakeningOf(hero);
  for (int slot = 0; slot < equipSlots; ++slot) {
    card->pequips_[slot] = place.pieces[slot].Show(hero, slot);
  }
  return place.hero.Show(card);
}

void ShowHeroes(Game& game) {
  for (auto hero : game.Of<Army>()->heroes) {
    if (hero->star) Show(game, *hero);
  }
}

// --- How it grows.

void SetHeroLevel(Game& game, Hero& hero, int level) {
  // The old level is kept to tell whether this step opened the unique skill.
  int old = std::exchange(hero.level, level);
  Show(game, hero);
  Raise::handleCardLevelUp(game.Client(), hero.sid, static_cast<std::uint8_t>(level));
  OpenUniqueSkill(game, hero, old);
  Reach(game, Deed::HeroLevel, level);
}

void SetHeroStar(Game& game, Hero& hero, int star) {
  int old = std::exchange(hero.star, star);
  Show(game, hero);
  Raise::handleCardStar(game.Client(), hero.sid, static_cast<std::uint8_t>(star));
  BeginAwakening(game, hero, old);
  Reach(game, Deed::HeroStar, star);
}

void SetHeroRank(Game& game, Hero& hero, int rank) {
  int old = std::exchange(hero.rank, rank);
  Show(game, hero);
  for (int slot = 0; slot < std::ssize(opensAtRank); ++slot) {
    // Only what lies between the old and the new rank is new: from rank 2 to 7 these are slots 2
    // and 3, which open at 4 and 7.
    if (opensAtRank[slot] <= old || opensAtRank[slot] > rank) continue;
    Raise::handleSkillOpen(game.Client(), hero.sid, static_cast<std::uint8_t>(slot));
  }
  Raise::handleCardOfficialRankUp(game.Client(), hero.sid, old, rank);
  // Looks at all heroes, since this rank can also complete the destinies of others.
  CheckDestinies(game);
  Reach(game, Deed::HeroRank, rank);
}

// The player's own hero has no growth of his own: his level and experience are copied from the
// player. It may be called when nothing has changed; the level is then not announced.
void KeepUpWithPlayer(Game& game) {
  Ref<Hero> lord = FindHero(game, Lord(game));
  if (!lord) return;
  auto player = game.Player();
  int old = std::exchange(lord->level, player->player_level_);
  lord->exp = player->player_exp_;
  Show(game, *lord);
  if (lord->level != old) {
    Raise::handleCardLevelUp(game.Client(), lord->sid, static_cast<std::uint8_t>(lord->level));
    OpenUniqueSkill(game, *lord, old);
  }
  Raise::handleCardExpChange(game.Client(), lord->sid, static_cast<float>(lord->exp));
}

// What is more at the very last level leads nowhere.
double ExperienceLeft(Game& game, const Hero& hero) {
  if (hero.sid == Lord(game) || hero.level >= HighestLevel()) return 0;
  // The last level of all is left out, as experience there has no use.
  int highest = std::min(levels.Get(game.Player()->player_level_)->card_level_max_, HighestLevel() - 1);
  double left = -hero.exp;
  // Includes the highest level itself, where the bar can still be filled. At level 10 with 30
  // gained, a highest of 12 and steps of 100, 120 and 150, there is room for 340. A hero already
  // above the limit can still fill his present level.
  for (int level = hero.level; level <= std::max(highest, hero.level); ++level) {
    left += heroLevels.Get(level)->next_exp_;
  }
  return std::max(0.0, left);
}

// Climbs as many levels as the amount pays for, up to the limit set by the player's level. At
// level 10 with 30 gained, 200 more and steps of 100 and 120 lead to level 12 with 10 left.
void GiveHeroExp(Game& game, Hero& hero, double amount) {
  int highest = levels.Get(game.Player()->player_level_)->card_level_max_;
  int level = hero.level;
  hero.exp += amount;
  while (level < highest && hero.exp >= heroLevels.Get(level)->next_exp_) {
    hero.exp -= heroLevels.Get(level++)->next_exp_;
  }
  // At the limit the bar stays full and anything beyond it is dropped.
  if (level >= highest) hero.exp = std::min<double>(hero.exp, heroLevels.Get(level)->next_exp_);
  // Set once after the climb, so several levels make a single event.
  if (level != hero.level) SetHeroLevel(game, hero, level);
  Show(game, hero);
  Raise::handleCardExpChange(game.Client(), hero.sid, static_cast<float>(hero.exp));
}

// --- What the client asks.

int getOriginCardSid(int talentCardSid) {
  return talentCardSid;
}
int getTalentCardSid(int originCardSid) {
  return originCardSid;
}
int getGameCardTalent(int local_client_id, int card_sid) {
  Ref<HeroRow> row = heroes.Get(card_sid);
  if (!row) return 0;
  return row->talent_ + Ask(local_client_id, [=](Game& game) { return AptitudeGained(game, card_sid); });
}
int getUnitZhanLi(int local_client_id, int card_sid) {
  return Ask(local_client_id, [=](Game& game) {
    Ref<Hero> hero = Known(game, card_sid);
    // A hero not yet owned is rated as he would be when he joins, without skills or gains.
    return hero && hero->star ? PowerOf(game, *hero) : getAIZhanLi(card_sid);
  });
}
int getAIZhanLi(int card_sid) {
  Ref<HeroRow> row = heroes.Get(card_sid);
  // At his first star, level 1 and rank 1.
  return row ? PowerOf(FiguresOf(*row, row->init_star_, 1, 1)) : 0;
}

namespace {

Ref<Hero> AtRank(Game& game, int sid, int rank) {
  Ref<Hero> hero = FindHero(game, sid);
  if (!hero) return nullptr;
  // The rank is changed on a copy, so the player's hero stays as he is. Gains that look him up by
  // number, such as those of the destinies, still go by his real rank.
  hero = CopyRecord(hero);
  hero->rank = rank;
  return hero;
}

void Fill(Slots<double, 100> slots, const Figures& figures) {
  // Relies on Figures having 100 entries, as many as the slots.
  for (int i = 0; i < 100; ++i) slots[i] = figures[i];
}

}  // namespace

int getUnitRankZhanLi(int local_client_id, int card_sid, int rank) {
  return Ask(local_client_id, [=](Game& game) {
    Ref<Hero> hero = AtRank(game, card_sid, rank);
    return hero ? PowerOf(game, *hero) : 0;
  });
}
int getUnitRankProp(int local_client_id, int card_sid, int rnak, const char* prop_name) {
  return Ask(local_client_id, [=](Game& game) {
    Ref<Hero> hero = AtRank(game, card_sid, rnak);
    // A name that is not known gives index 0, where the figure is 0.
    return hero ? static_cast<int>(FiguresOf(game, *hero)[PropertyOf(prop_name)]) : 0;
  });
}
int getUnitProps(int local_client_id, int card_sid, Slots<double, 100> base_props,
                 Slots<double, 100> cur_props) {
  return Ask(local_client_id, [=](Game& game) {
    Ref<HeroRow> row = heroes.Get(card_sid);
    if (!row) return -1;
    Ref<Hero> hero = FindHero(game, card_sid);
    // The base has his star and level, but rank 1 and no gains. For a hero not owned both sets are
    // the same.
    Figures base = FiguresOf(*row, hero ? hero->star : row->init_star_, hero ? hero->level : 1, 1);
    Fill(base_props, base);
    Fill(cur_props, hero ? FiguresOf(game, *hero) : base);
    return 0;
  });
}
int getUnitInitProps(int, int card_sid, int& nZhanli, Slots<double, 100> base_props) {
  Ref<HeroRow> row = heroes.Get(card_sid);
  if (!row) return -1;
  Fill(base_props, FiguresOf(*row, row->init_star_, 1, 1));
  nZhanli = getAIZhanLi(card_sid);
  return 0;
}
int getCardPropsStarGrowth(int, int card_sid, int star, float& command, float& strengh, float& intellect) {
  Ref<SAttributeField> row = heroAttributes.Get(card_sid, star);
  if (!row) return -1;
  // What one level adds: figures rise by a twelfth of the row's value per level, so a command of
  // 240 grows by 20.
  command = static_cast<float>(row->m_nCommand / 12.0);
  strengh = static_cast<float>(row->m_nStrengh / 12.0);
  intellect = static_cast<float>(row->m_nIntellect / 12.0);
  return 0;
}
int isMaxLevelSkill(int local_client_id, int card_sid, int skill_slot) {
  return Ask(local_client_id, [=](Game& game) {
    Ref<Hero> hero = FindHero(game, card_sid);
    // Measured against the highest level a hero can ever have, not this hero's present one. A slot
    // out of range counts as not at its highest.
    return hero && skill_slot >= 0 && skill_slot < std::ssize(hero->skills) &&
           hero->skills[skill_slot] >= HighestSkill(skill_slot, HighestLevel());
  });
}
int getSkillDescParams2(int, int lev, int skill_id, int& skill_animation,
                        Slots<double, 8> show_skill_params) {
  Ref<SkillRow> skill = skills.Get(skill_id);
  if (!skill) return 0;
  skill_animation = 0;
  // The client counts levels from 1, the skill data from 0. Only the first of the eight parameters
  // is filled.
  show_skill_params[0] = SkillPower(skill, lev - 1);
  return 1;
}
