/*
 * Runs the star chart page, from picking a star to showing it being lit. Enter builds the window
 * once and fills it from the player's record; a tap goes through OnClickStar to the dialog with
 * gains and costs. ActivateStar checks the terms and sends a command, but changes no star itself.
 * The lit stars come in through HandlePlayerStarUpCmd, which queues them, and a timer plays them
 * one by one until EndStarUps draws the new state. m_preStarLevel, kept from the moment of asking,
 * decides whether a level was gained.
 */
#include "game/appearance/starchart/PlayerStarSys.h"

#include "abi/AppearanceResults.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/appearance/lord/PlayerPredefine.h"
#include "game/appearance/starchart/PlayerStarPropertyItem.h"
#include "game/config/LanguageMap.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;

namespace {

constexpr int constellations = 4;

Ref<SUserPlayer> Lord() {
  return game_client_->player_;
}

bool HasRankFor(const SStarImageData& star) {
  return getPlayerGameCard()->game_card_->card_official_rank_ >= star.need_officialRank_;
}
Text RankFor(const SStarImageData& star) {
  constexpr int fromRank = 10742;
  return Lang(fromRank, {CardInfoSystem::RankName(star.need_officialRank_)});
}

// Coins are passed apart from the row, because callers ask for one star's price, for that of many,
// or for none at all.
Terms TermsOf(const SStarImageData& next, double coins) {
  return Terms()
      .Need(HasRankFor(next), RankFor(next))
      .Need(Lord()->player_field_score_ >= next.need_battle_star_,
            LanguageMap::Named("StarSys_LessBattleStar"))
      .Gather(ECostType_Coin, coins);
}

}  // namespace

PlayerStarSys::PlayerStarSys(Ref<GameObject> root) : m_parent(root) {}

// A complete chart goes on showing its last level.
int PlayerStarSys::Level() const {
  // Player level 3 shows chart level 2. At StarMaxLevel two are taken off, which leaves the last
  // picture in place, and level 0 is held at 0.
  int level = Lord()->player_star_level_;
  return std::max(level - (level >= PlayerPredefine::StarMaxLevel ? 2 : 1), 0);
}
int PlayerStarSys::Lit() const {
  // Stars are numbered through all levels: with five to a level, index 12 on chart level 2 leaves
  // 2 lit.
  return Lord()->player_image_index_ - Level() * starsOfLevel;
}

void PlayerStarSys::Enter() {
  // Built at the first call and kept for later ones until Destroy.
  if (!m_ui) {
    m_ui = New<UIBase>("PlayerSys/PlayerStarSys/PlayerStarSys", m_parent);
    auto root = m_ui->GetRoot();
    m_scene =
        New<PlayerStarScene>(root->Find("PlayerStarScene"), Callback<int>{this, &PlayerStarSys::OnClickStar});
    m_valueChangeUi = New<FightingValueChangeUI>("PlayerSys/PowerChange");
    AddBtnMsg(root, "Btn_Property", {this, [this] { OnClickProperty(); }});
    AddBtnMsg(root, "Btn_Activate", {this, [this] { ActivateStar(false); }});
    AddBtnMsg(root, "Btn_ActivateAll", {this, [this] { ActivateStar(true); }});
    AddBtnMsg(root->Find("StarPropertyDialog"), "Sprite_BlackBg",
              {this, [this] { Widgets::Show(m_ui->GetRoot(), "StarPropertyDialog", false); }});
  }
  // Has to come before a star is picked, since it selects the picture in which MoveToStar looks up
  // the star's place.
  Refresh();
  m_starSelect.IsAsLeft() ? OnClickStar(m_starSelect) : ShowUnActivateStar();
  Follow(m_ui->GetRoot(), {this, &PlayerStarSys::Fill});
}

void PlayerStarSys::Update(double time) {
  // Both are null before the first Enter and after Destroy.
  if (m_scene) m_scene->Update();
  if (m_valueChangeUi) m_valueChangeUi->Update(time);
}

void PlayerStarSys::Destroy() {
  // The timer goes first: its callbacks use m_ui and m_scene.
  m_timer.Stop();
  if (auto value = std::exchange(m_valueChangeUi, nullptr)) value->Destroy();
  if (auto ui = std::exchange(m_ui, nullptr)) ui->Destroy();
  m_scene = nullptr;
  m_starUps.clear();
  // Left true, it would make HandlePlayerStarUpCmd queue stars without ever starting to play them.
  m_isPlaying = false;
}

// Until the last star is lit.
bool PlayerStarSys::IsStarLeft() {
  return Lord()->player_star_level_ < PlayerPredefine::StarMaxLevel &&
         getStarImageDataByGuid(Lord()->player_image_index_ + 1);
}

bool PlayerStarSys::CanLight() {
  // The order matters: IsStarLeft reads the player's record, and its success means that the row
  // for the next star exists.
  if (!Lord() || !getPlayerGameCard() || !IsStarLeft()) return false;
  auto next = getStarImageDataByGuid(Lord()->player_image_index_ + 1);
  return TermsOf(*next, next->need_coin_).AreMet();
}

void PlayerStarSys::Refresh() {
  for (const char* button : {"Btn_Activate", "Btn_ActivateAll"})
    Widgets::Show(m_ui->GetRoot(), button, IsStarLeft());
  Widgets::Show(m_ui->GetRoot(), "Label_Complete", !IsStarLeft());
  SetText(m_ui->GetRoot(), "Label_StarCount", Str(Lord()->player_field_score_));
  // Pictures repeat every four levels: chart level 5 shows picture 1.
  m_scene->Refresh(Lit(), Level() % constellations, m_starSelect);
}

void PlayerStarSys::ShowUnActivateStar() {
  ShowDialog(IsStarLeft());
  // The number of stars lit so far is also the index of the next one: 12 % 5 is 2, the third star.
  if (IsStarLeft()) OnClickStar(Lord()->player_image_index_ % starsOfLevel);
}

// --- A star, and all that was gained.

void PlayerStarSys::ShowDialog(bool show) {
  Widgets::Show(m_ui->GetRoot(), "StarInfoDialog", show);
  Widgets::Show(m_ui->GetRoot(), "NoStar", !show);
}

void PlayerStarSys::Fill() {
  SetText(m_ui->GetRoot(), "Label_StarCount", Str(Lord()->player_field_score_));
  auto next = getStarImageDataByGuid(Lord()->player_image_index_ + 1);
  // Zero coins are passed, so that the look of the buttons rests on rank and battle stars; the
  // coin price is looked at when one is pressed.
  bool canLight = next && TermsOf(*next, 0).AreMet();
  LookUsable(m_ui->GetRoot()->Find("Btn_Activate"), canLight);
  LookUsable(m_ui->GetRoot()->Find("Btn_ActivateAll"), canLight, "Btn_Quiet");
  if (m_ui->GetRoot()->Find("StarInfoDialog")->IsActive())
    ShowStarInfo(Level() * starsOfLevel + m_starSelect + 1);
}

void PlayerStarSys::OnClickStar(int index) {
  m_scene->SetSelect(index);
  // Returns before m_starSelect is touched, so the last star picked is still remembered after
  // going back.
  if (index < 0) return ShowDialog(false);
  m_starSelect = index;
  m_scene->MoveToStar(index);
  // Index counts from 0 within the level, star numbers from 1 over all levels: level 2, index 3 is
  // star 14.
  ShowStarInfo(Level() * starsOfLevel + index + 1);
}

// Stars before it have to be paid too.
void PlayerStarSys::ShowCosts() {
  // With 11 stars lit and star 14 picked, the rows of 12, 13 and 14 are added up. For a star
  // already lit the loop doesn't run and both sums stay 0. The rank isn't summed but taken from
  // the picked star.
  int star = Level() * starsOfLevel + m_starSelect + 1, coins = 0, battleStars = 0;
  auto row = m_starSelect < 0 ? nullptr : getStarImageDataByGuid(star);
  // Nothing is picked while lit stars are being played.
  if (!row) return;
  for (int id = Lord()->player_image_index_ + 1; id <= star; ++id) {
    auto before = getStarImageDataByGuid(id);
    coins += before ? before->need_coin_ : 0;
    battleStars += before ? before->need_battle_star_ : 0;
  }
  auto dialog = m_ui->GetRoot()->Find("StarInfoDialog");
  SetText(dialog, "Label_StarCost", RedUnless(battleStars <= Lord()->player_field_score_, battleStars));
  SetText(dialog, "Label_CoinCost", RedUnless(CanPay(ECostType_Coin, coins), coins));
  SetText(dialog, "Label_Rank", RedUnless(HasRankFor(*row), RankFor(*row)));
}

void PlayerStarSys::ShowStarInfo(int star) {
  auto row = getStarImageDataByGuid(star);
  if (!row) return;
  bool isLit = star <= Lord()->player_image_index_;
  ShowDialog(true);
  auto dialog = m_ui->GetRoot()->Find("StarInfoDialog");
  SetText(dialog, "Label_Title", row->image_name_);
  Widgets::Show(dialog, "StarActivate", isLit);
  Widgets::Show(dialog, "StarUnActivate", !isLit);
  Follow(dialog, {this, &PlayerStarSys::ShowCosts});
  std::vector<Property> properties;
  Text name;
  double value = 0;
  // The row hands out its properties by index, through name and value, until it returns false.
  for (int i = 0; row->getImageDataProps(i, name, value); ++i)
    properties.push_back({VNPropIconDataMap::IconOf(name), LanguageMap::Named(name), value});
  ShowProperties("StarInfoDialog", properties);
}

void PlayerStarSys::ShowProperties(const char* dialog, const std::vector<Property>& properties) {
  auto grid = m_ui->GetRoot()->Find(dialog)->Find("PropertyList");
  // The cells have to be there before the loop reaches for them by index, and the grid is laid out
  // once they are filled.
  Widgets::Provide(grid, "PlayerSys/PlayerStarSys/PropertyItem", static_cast<int>(properties.size()));
  for (int i = 0; i < static_cast<int>(properties.size()); ++i) {
    auto& [icon, name, gained] = properties[i];
    New<PlayerStarPropertyItem>(grid->Child(i))->Refresh(icon, name, gained);
  }
  grid->Get<Layout>()->Reposition();
}

void PlayerStarSys::OnClickProperty() {
  std::array<int, 20> types{};
  std::array<double, 20> values{};
  int count = getStarImageAddProps(types, values);
  std::vector<Property> properties;
  // The outer loop sets the order, so the rows follow m_propsInfoList whatever order the values
  // came in; a type that isn't in that list isn't shown.
  for (const char* key : CardInfoSystem::m_propsInfoList) {
    for (int i = 0; i < count; ++i) {
      if (types[i] == getPropIndex(key))
        properties.push_back({VNPropIconDataMap::IconOf(key), LanguageMap::Named(key), values[i]});
    }
  }
  auto root = m_ui->GetRoot();
  Widgets::Show(root, "StarPropertyDialog", true);
  Widgets::Show(root, "NoProperty", properties.empty());
  ShowProperties("StarPropertyDialog", properties);
}

// --- Lighting.

namespace {

// What all stars cost that can be lit now, as far as the coins go.
double PriceOfAll() {
  // Walks on from the next star and stops at the first that rank, battle stars or coins don't
  // allow. With 350 coins and prices of 100, 200 and 300 it returns 300, for two stars. If even
  // the first is out of reach it returns 0.
  double coins = 0;
  int battleStars = 0, rank = getPlayerGameCard()->game_card_->card_official_rank_;
  for (int star = Lord()->player_image_index_ + 1;; ++star) {
    auto row = getStarImageDataByGuid(star);
    if (!row || row->need_officialRank_ > rank) return coins;
    battleStars += row->need_battle_star_;
    if (battleStars > Lord()->player_field_score_) return coins;
    if (!CanPay(ECostType_Coin, coins + row->need_coin_)) return coins;
    coins += row->need_coin_;
  }
}

}  // namespace

void PlayerStarSys::ActivateStar(bool isAll) {
  constexpr int allStars = 10735;
  int star = Lord()->player_image_index_ + 1;
  auto next = getStarImageDataByGuid(star);
  // At least the next star's price is asked. Otherwise a player who can't pay for a single star
  // would get a price of 0, and the lack of coins would go unnoticed.
  double coins = next ? std::max<double>(isAll ? PriceOfAll() : 0, next->need_coin_) : 0;
  auto terms = IsStarLeft() ? TermsOf(*next, coins) : Terms().Need(false, Lang(2316));  // "All stars are lit"
  // For all stars the question is given this same method to call, so price and terms are worked
  // out afresh then. A single star is lit without a question if nothing is lacking.
  if (isAll ? AskToSpend({"stars", Lang(allStars)}, terms, {this, [this] { ActivateStar(true); }})
            : !terms.TellLack()) {
    // Level and fighting value are noted before the command goes out, as EndStarUps compares the
    // new ones with them.
    m_preStarLevel = Lord()->player_star_level_;
    m_valueChangeUi->Note(getPlayerCardSid());
    // A star's number lights that one, 0 stands for all.
    VornCore::HandleGMCmd(Str("playerImageActive ", isAll ? 0 : star));
  }
  GuideSys::ExcuteNextGuide();
}

void PlayerStarSys::HandlePlayerStarUpCmd(int level, int star) {
  if (!m_ui) return;
  m_starUps.push_back({level, star});
  // Only the first star starts the show; those that arrive during it wait in the queue.
  if (std::exchange(m_isPlaying, true)) return;
  // The old selection would otherwise be marked again by the Refresh at the end.
  m_starSelect = -1;
  m_scene->SetSelect(-1);
  ShowDialog(false);
  Widgets::Show(m_ui->GetRoot(), "BoxCollider", true);
  PlayStarUpAnimation();
}

// There is one timer for the whole show, so a step may ask for one successor only, and Destroy has
// one thing to stop.
void PlayerStarSys::Wait(float seconds, void (PlayerStarSys::*then)()) {
  m_timer = TimerHelper::SetTimer({this, then}, seconds);
}

// Star after star. One that completes a level ends the show: what the hero gains comes into sight.
void PlayerStarSys::PlayStarUpAnimation() {
  constexpr float beforeNext = 0.7f, beforeLevel = 1.5f;
  // Each call takes one star and schedules the next call, so an empty queue is the regular end
  // when no level was completed.
  if (m_starUps.empty()) return EndStarUps();
  auto [level, star] = m_starUps.front();
  m_starUps.pop_front();
  // Star numbers start at 1: star 15 gives 14 % 5 = 4, the last of its level, where 15 % 5 would
  // give the first.
  int index = (star - 1) % starsOfLevel;
  // The view follows the stars only if the player was already close to one; the whole chart stays
  // whole.
  if (m_scene->IsAtStar()) m_scene->MoveToStar(index);
  m_scene->PlayStarActivateParticle(index);
  PubMethod::PlaySound(AudioType::Player_StarUp);
  bool completesLevel = level > m_preStarLevel;
  if (completesLevel) {
    Wait(beforeLevel, &PlayerStarSys::EndStarUps);
  } else {
    Wait(beforeNext, &PlayerStarSys::PlayStarUpAnimation);
  }
}

void PlayerStarSys::EndStarUps() {
  m_isPlaying = false;
  m_starUps.clear();  // those of the next level belong to another picture
  Widgets::Show(m_ui->GetRoot(), "BoxCollider", false);
  // Needed even after every star was played, since a completed level can bring another picture.
  Refresh();
  if (m_scene->IsAtStar()) ShowUnActivateStar();
  int level = Lord()->player_star_level_;
  // From level 2 to 3 the level dialog appears, with the value noted before; without a new level
  // only the change in fighting value is told.
  if (level > m_preStarLevel) {
    PublicDialogSys::GetInstance()->ShowCardStarLevelUpDialog(getPlayerCardSid(), m_preStarLevel, level,
                                                              m_valueChangeUi->Noted());
  } else {
    m_valueChangeUi->Tell(getPlayerCardSid());
    PubMethod::PlaySound(AudioType::JobDone);
  }
}
