#include "game/items/draws/TavernRoom.h"

#include "abi/HeroRecords.h"
#include "engine/ui/Sprite.h"
#include "game/battle/hud/CutIn.h"
#include "game/core/Changes.h"
#include "game/guide/Figures.h"
#include "game/heroes/list/FragmentsBar.h"
#include "game/heroes/preview/CardShowDialog.h"
#include "game/heroes/preview/HeroDescriptionPanel.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/Client.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Paintings.h"

static constexpr const char* host = "Diaochan";  // on one day of the week she is the guest

static Ref<GameCard> HeroOf(int sid) {
  return GameClient::game_client_->card_bag_->getGameCard(sid);
}

TavernRoom::TavernRoom(Ref<GameObject> root)
    : m_root(root),
      m_hero(root->Find("HeroOfDay")),
      m_description(New<HeroDescriptionPanel>(root->Find("About"))) {
  VNCommonFunc::AddBtnMsg(m_root, "Btn_HeroOfDay", {this, &TavernRoom::Present});
  Widgets::SetText(m_root, "Label_Week",
                   WithFigures(Lang(10900)));  // "One in {n} of the heroes whom diamonds bring"
}

void TavernRoom::Show(int heroOfDay) {
  constexpr float comes = 0.5f;
  if (std::exchange(m_shown, heroOfDay) == heroOfDay) return;
  auto hero = heroOfDay ? HeroOf(heroOfDay) : nullptr;
  for (const char* part : {"HeroOfDay", "Words"}) Widgets::Show(m_root, part, static_cast<bool>(hero));
  if (!hero) return;
  const GameClient::SCardData& row = *hero->card_data_;
  Color rarity = PubMethod::GetCardColor(row.init_star_);
  m_hero->FindComponent<CutIn>("Texture_Hero")
      ->Show(PubMethod::GetCutIn(row.cardRes_), CutInMap::Of(row.cardRes_), rarity);
  m_hero->FindComponent<Widget>("Texture_Rays")->SetColor(rarity);
  m_hero->FindComponent<Widget>("Sprite_Rarity")->SetColor(rarity);
  Widgets::SetText(m_hero, "Label_HeroName", row.cardName_);
  auto stars = m_hero->Find("StarsOfDay");
  for (int i = 0; i < stars->ChildCount(); ++i) stars->Child(i)->SetActive(i < row.init_star_);
  Follow(m_hero, {this, &TavernRoom::ShowFragments});
  m_description->ShowHero(*hero);
  bool isHost = row.cardRes_ == host;
  Widgets::Show(m_root, "Texture_Host", !isHost);
  Widgets::Show(m_root, "Texture_StandIn", isHost);
  m_chats = 0;
  m_comes = TimerHelper::SetTimer({this, [this] { HeroSoundMgr::Yo(m_shown, false); }}, comes);
  Chat();
}

void TavernRoom::Chat() {
  constexpr int isHere = 10899, mayCome = 10925, takeYourTime = 10926;
  constexpr int lines[] = {isHere, mayCome, takeYourTime};
  if (!m_shown) return;
  Widgets::SetText(m_root, "Label_HostWords",
                   Lang(lines[m_chats++ % std::size(lines)], {HeroOf(m_shown)->cardName_}));
  if (!m_comes) HeroSoundMgr::Yo(m_shown, false);
}

// Draws bring some of his.
void TavernRoom::ShowFragments() {
  m_hero->FindComponent<FragmentsBar>("Fragments")->Show(*HeroOf(m_shown));
}

void TavernRoom::Present(Ref<GameObject>) {
  auto hero = HeroOf(m_shown);
  if (m_hero->FindComponent<FragmentsBar>("Fragments")->IsFull()) return FragmentsBar::LeadOn(*hero);
  CardShowDialog::GetInstance()->Show(hero, nullptr, 0, true);
}
