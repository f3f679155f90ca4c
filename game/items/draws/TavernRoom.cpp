/*
 * Seats the hero of the day in the tavern with his picture, name, stars and companion, and runs
 * the talk between him and the hostess. Show sets all of this up only when the guest changes and
 * leaves his sid in m_shown, by which the other methods look him up again when they need him.
 * m_turns is the place in the talk: Show starts it anew, Chat moves it on by one, and WelcomeBack
 * sets it to just after the opening line.
 */
#include "game/items/draws/TavernRoom.h"

#include <algorithm>

#include "abi/HeroRecords.h"
#include "engine/assets/Assets.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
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

// What goes with him. Great ones have a picture of it, of others it is something that is also in their blows;
// most have nothing.
static Ref<Picture> FindCompanion(const Text& model) {
  static const Map<Text, const char*> others = {{"Caiwenji", "Blows/Geese"},
                                                {"Daqiao", "Blows/Lotus"},
                                                {"Diaochan", "Blows/Butterfly"},
                                                {"Guanyu", "Blows/DragonGreen"},
                                                {"Guanyinping", "Blows/DragonGreen"},
                                                {"Huaxiong", "Companions/Sunquan"},
                                                {"Luxun", "Blows/Phoenix"},
                                                {"Machao", "Blows/IronRider"},
                                                {"Xiaoqiao", "Blows/Butterfly"},
                                                {"Zhaoyun", "Blows/DragonGreen"},
                                                {"Zhenji", "Blows/Lotus"},
                                                {"Zhouyu", "Blows/Phoenix"}};
  // A model outside the table falls back to a picture of its own name, so "Abc" asks for
  // "Companions/Abc". ShowCompanion copes with a null picture by hiding the companion.
  const char* other = others.Find(model, nullptr);
  return Assets::ReadPicture(other ? Text(other) : Str("Companions/", model));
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
  // The new sid is stored even while it is compared, because Chat and Tell below already read
  // m_shown. The same guest again changes nothing and doesn't restart the talk. As m_shown begins
  // at 0, a first call with 0 returns here too.
  if (std::exchange(m_shown, heroOfDay) == heroOfDay) return;
  auto hero = heroOfDay ? HeroOf(heroOfDay) : nullptr;
  for (const char* part : {"HeroOfDay", "Words"}) Widgets::Show(m_root, part, static_cast<bool>(hero));
  if (!hero) return;
  const GameClient::SCardData& row = *hero->card_data_;
  Seat(row.cardRes_, PubMethod::GetCardColor(row.init_star_));
  auto letters = m_hero->Find("Name"), stars = m_hero->Find("StarsOfDay");
  // Each label holds one UTF-16 unit of the name. A name of two with four labels fills the first
  // two and hides the rest; what goes beyond the labels isn't shown.
  for (int i = 0; i < letters->ChildCount(); ++i) {
    bool isWritten = i < row.cardName_.Length16();
    letters->Child(i)->SetActive(isWritten);
    if (isWritten) letters->Child(i)->Get<Label>()->SetText(row.cardName_.Sub16(i, 1));
  }
  for (int i = 0; i < stars->ChildCount(); ++i) stars->Child(i)->SetActive(i < row.init_star_);
  Follow(m_hero, {this, &TavernRoom::ShowFragments});
  m_description->ShowHero(*hero);
  // Reset before Chat, so that a new guest is met with the hostess's first line.
  m_turns = 0;
  Chat();
}

// However he holds himself, his face is at the same place.
void TavernRoom::Seat(const Text& model, Color rarity) {
  auto places = CutInMap::Of(model);
  auto picture = m_hero->FindComponent<CutIn>("Texture_Hero");
  picture->Show(PubMethod::GetCutIn(model), places, rarity);
  Vec3 at = picture->Owner()->LocalPosition();
  // Shifts the picture against the offset of the eyes, scaled as the picture is: eyes at 40 with a
  // scale of 0.5 give x = -20. Height and depth stay as they were.
  picture->Owner()->SetLocalPosition({-places.eyes.x * picture->Owner()->LocalScale().x, at.y, at.z});
  m_hero->FindComponent<Widget>("Texture_Rays")->SetColor(rarity);
  ShowCompanion(FindCompanion(model));
  Widgets::Show(m_root, "Texture_Host", model != host);
  Widgets::Show(m_root, "Texture_StandIn", model == host);
}

void TavernRoom::ShowCompanion(const Ref<Picture>& picture) {
  constexpr float widest = 330, highest = 240, asLarge = 1.2f;
  constexpr Vec3 atTable = {-16, -145, 0};
  auto companion = m_hero->FindComponent<TextureWidget>("Texture_Companion");
  companion->Owner()->SetActive(static_cast<bool>(picture));
  if (!picture) return;
  Vec2 size = {static_cast<float>(picture->GetWidth()), static_cast<float>(picture->GetHeight())};
  // The smaller ratio keeps the proportions and fits both limits: 660 x 240 becomes 330 x 120.
  // Small pictures grow as well, 110 x 60 to 330 x 180.
  size = size * std::min(widest / size.x, highest / size.y);
  bool standsAtTable = PubMethod::IsCutBelow(picture);
  // Applied after the fitting, so a companion at the table may pass the limits, up to 396 x 288.
  if (standsAtTable) size = size * asLarge;
  companion->Owner()->SetLocalPosition(standsAtTable ? atTable : Vec3());
  companion->SetMainTexture(picture);
  companion->SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
}

// They talk for a while, then they only drink for a while.
void TavernRoom::Chat() {
  constexpr int isHere = 10899, mayCome = 10925, takeYourTime = 10926;
  constexpr int lines[] = {isHere, mayCome, takeYourTime}, talk = 2 * std::size(lines), silence = 6;
  if (!m_shown) return;
  // A round has 12 turns. On 0, 2 and 4 she says the three lines in order, on 1, 3 and 5 he
  // answers, and on 6 to 11 both are silent. Without a guest the count stands still.
  int turn = m_turns++ % (talk + silence);
  bool isHers = turn % 2 == 0;
  if (turn < talk && isHers) return Tell(lines[turn / 2]);
  // Her words vanish before he answers, and stay hidden through the silence.
  Widgets::Show(m_root, "Words", false);
  if (turn >= talk) return;
  HeroSoundMgr::Answer(m_shown);
  m_hero->FindComponent<ClipPlayer>("Guest")->Play();
}

void TavernRoom::WelcomeBack() {
  constexpr int howWasIt = 10933;
  if (!m_shown) return;
  // This greeting stands in for turn 0, so the next Chat is turn 1, his answer.
  m_turns = 1;
  Tell(howWasIt);
}

void TavernRoom::Tell(int line) {
  Widgets::Show(m_root, "Words", true);
  // Needs a guest, since his name goes into the line; both callers check m_shown first.
  Widgets::SetText(m_root, "Label_HostWords", Lang(line).Replace("{0}", HeroOf(m_shown)->cardName_));
  m_root->FindComponent<ClipPlayer>("Sways")->Play();
}

// Draws bring some of his.
void TavernRoom::ShowFragments() {
  m_hero->FindComponent<FragmentsBar>("Fragments")->Show(*HeroOf(m_shown));
}

void TavernRoom::Present(Ref<GameObject>) {
  auto hero = HeroOf(m_shown);
  // The bar as it was last filled decides: with enough fragments the touch leads on, otherwise it
  // opens his card.
  if (m_hero->FindComponent<FragmentsBar>("Fragments")->IsFull()) return FragmentsBar::LeadOn(*hero);
  CardShowDialog::GetInstance()->Show(hero, nullptr, 0, true);
}
