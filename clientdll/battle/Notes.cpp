/*
 * Collects what a battle or sweep yields and reports it to the client as one record. The
 * constructor copies the player's money, coins, risk coins and play points as the old figures;
 * gains are then handed out at once while their records pile up in lists; Tell reads the same
 * figures again as the new ones and raises the results. So a Notes has to exist before anything is
 * given, and Tell comes last. Extras from elsewhere wait in Beside, which belongs to the game and
 * not to one Notes.
 */
#include "clientdll/battle/Notes.h"

#include "abi/ItemEnums.h"
#include "clientdll/Game.h"
#include "clientdll/Levels.h"
#include "clientdll/battle/Fight.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Cards.h"

using namespace GameClient;

namespace {

// Kept per game so that the static GainBeside needs no Notes at hand. The constructor of Notes
// empties it, so what was added before then is given but not told.
struct Beside : Shared {
  Rewards gained = Rewards::New();  // that no notes have told yet
};

// Fills at most N places and returns how many it filled: 12 rewards for 10 places give 10, and the
// last two stay out of the record.
template <std::size_t N>
int Put(const Rewards& rewards, std::array<Address, N>& places, NativeMemory& memory) {
  int count = std::min(rewards.Count(), static_cast<int>(N));
  for (int i = 0; i < count; ++i) places[i] = KeepNative(rewards[i], memory);
  return count;
}

}  // namespace

Notes::Notes(Game& game) : m_game(game) {
  auto player = game.Player();
  m_reward->old_money_ = static_cast<std::int64_t>(player->money_);
  m_reward->old_coin_ = static_cast<std::int64_t>(player->coin_);
  m_reward->old_risk_coin_ = player->risk_coin_;
  m_reward->old_play_point_ = player->play_point_;
  game.Of<Beside>()->gained.Clear();
}

void Notes::Gain(const Rewards& rewards) {
  GainApart(rewards);
  Promise(rewards);
}
// Enters the rewards in m_given but not in m_gained: Given() lists them, while Tell and AreEmpty
// pass them over.
void Notes::GainApart(const Rewards& rewards) {
  Give(m_game, rewards);
  m_given.AddRange(rewards);
}
Rewards Notes::Given() const {
  // A list is a handle to shared contents, so without the copy AddRange would lengthen m_given
  // itself with each call.
  Rewards all = m_given.Copy();
  all.AddRange(m_game.Of<Beside>()->gained);
  return all;
}
// Gives nothing: the rewards are merely listed for Tell, and Given() doesn't contain them.
void Notes::Promise(const Rewards& rewards) {
  m_gained.AddRange(rewards);
}
void Notes::GainBeside(Game& game, const Rewards& rewards) {
  Give(game, rewards);
  game.Of<Beside>()->gained.AddRange(rewards);
}
bool Notes::AreEmpty() const {
  return !m_gained.Count() && !m_game.Of<Beside>()->gained.Count();
}

void Notes::GainExp(double player, double hero, const List<int>& heroes) {
  // The shown amount stops at what ExperienceLeft allows: 500 with 120 left reads 120. It is asked
  // before Give below changes the player's experience.
  m_reward->player_inc_exp_ = static_cast<float>(std::min(player, ExperienceLeft(m_game)));
  m_reward->card_inc_exp_ = static_cast<float>(hero);
  auto lord = New<SCardExpReward>();
  lord->card_sid_ = leaderBegin + m_game.Player()->player_pro_id_;
  lord->old_level_ = static_cast<std::uint8_t>(m_game.Player()->player_level_);
  lord->old_exp_ = m_game.Player()->player_exp_;
  Give(m_game, {ERewardType_PlayerExp, 0, player});
  lord->new_level_ = static_cast<std::uint8_t>(m_game.Player()->player_level_);
  lord->new_exp_ = m_game.Player()->player_exp_;
  m_reward->m_card_exp_[0] = KeepNative(lord, m_memory);
  std::size_t count = 1;
  for (int sid : heroes) {
    Ref<Hero> one = FindHero(m_game, sid);
    // The player's own hero already has entry 0. Whoever is passed over here also misses
    // GiveHeroExp, so gains nothing.
    if (!one || sid == lord->card_sid_ || count == std::size(m_reward->m_card_exp_)) continue;
    auto gained = New<SCardExpReward>();
    gained->card_sid_ = sid;
    gained->old_level_ = static_cast<std::uint8_t>(one->level);
    gained->old_exp_ = static_cast<float>(one->exp);
    GiveHeroExp(m_game, *one, hero);
    gained->new_level_ = static_cast<std::uint8_t>(one->level);
    gained->new_exp_ = static_cast<float>(one->exp);
    gained->star_level_ = static_cast<std::uint8_t>(one->star);
    gained->official_rank_ = static_cast<std::uint8_t>(one->rank);
    m_reward->m_card_exp_[count++] = KeepNative(gained, m_memory);
  }
}

// Fills the same entries as GainExp, from 0 on, so a second call or a mix of both overwrites what
// was there.
void Notes::Show(const std::vector<Fighter>& winners, int levels) {
  std::size_t count = 0;
  for (const Fighter& winner : winners) {
    if (count == std::size(m_reward->m_card_exp_)) return;
    auto shown = New<SCardExpReward>();
    shown->card_sid_ = winner.hero;
    shown->old_level_ = static_cast<std::uint8_t>(winner.level);
    shown->new_level_ = static_cast<std::uint8_t>(winner.level + levels);
    if (levels) m_reward->card_inc_exp_ = static_cast<float>(heroLevels.Get(winner.level)->next_exp_);
    shown->star_level_ = static_cast<std::uint8_t>(winner.star);
    shown->official_rank_ = static_cast<std::uint8_t>(winner.rank);
    m_reward->m_card_exp_[count++] = KeepNative(shown, m_memory);
  }
}

void Notes::Tell(int stars, Type type) {
  auto beside = m_game.Of<Beside>()->gained;
  if (type != Fought) m_gained.AddRange(beside);  // sweeps have one list for all
  if (type == Fought) Put(beside, m_reward->m_ex_other_reward_, m_memory);
  // This handle shares its contents with Beside, so clearing it keeps the next notes from telling
  // the same extras again. It has to follow the lines above that read them.
  beside.Clear();
  int count = Put(m_gained, m_reward->m_other_reward_, m_memory);
  auto player = m_game.Player();
  m_reward->new_money_ = static_cast<std::int64_t>(player->money_);
  m_reward->new_coin_ = static_cast<std::int64_t>(player->coin_);
  m_reward->new_risk_coin_ = player->risk_coin_;
  m_reward->new_play_point_ = player->play_point_;
  // These run after the new figures were read, so money they hand out is not in this record.
  for (const auto& tell : first) tell();
  if (worth) stars = worth;
  Raise::handleFieldResults(m_game.Client(), static_cast<std::uint8_t>(stars), count, m_reward, type,
                            static_cast<float>(luck));
}
