/*
 * Plays the arrival of a single drawn thing, or of fragments, on one root that is used again each
 * time. Show resets the root, lets ShowThing or ShowFragments fill in pictures, colours and texts,
 * starts the matching clip and returns how long the caller should wait. Sounds and the final burst
 * are timed beside the clip through After, which keeps their timers in m_moments. Both Show and
 * Hide clear these first, so that no moment of an earlier arrival falls into the next.
 */
#include "game/items/draws/Arrival.h"

#include <algorithm>

#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/TweenAlpha.h"
#include "engine/ui/UIRoot.h"
#include "game/battle/hud/CutIn.h"
#include "game/heroes/list/FragmentsBar.h"
#include "game/items/draws/RewardBoxUI.h"
#include "game/items/draws/ThingUse.h"
#include "game/items/draws/WhoGains.h"
#include "game/native/Client.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/Pieces.h"

using namespace GameClient;

// None in clothes or wings of his own, in which nobody has drawn him.
static Text LookOfLord() {
  const SUserPlayer& lord = *game_client_->player_;
  bool isDressed = PubMethod::IsDressedByPieces(lord.show_appearace_, PubMethod::GetLocalPlayerFashionData(),
                                                PubMethod::GetLocalPlayerWingId());
  return isDressed ? Text("") : PubMethod::GetPlayerResByProfession(lord.player_pro_id_);
}

// The count stands in colour behind the name, which the markup closes again: 3 of a thing end in a
// coloured +3.
static Text WithCount(const Text& name, int count) {
  return Str(name, " [ffd070]+", count, "[-]");
}

float Arrival::Show(const RewardBoxUI& box) {
  constexpr float toSee = 0.45f;  // that he is complete
  const RewardBoxData& data = *box.GetData();
  m_moments.clear();
  // Hide has faded the root out, so it is made opaque again before it is shown.
  TweenAlpha::Fade(*m_root, 1);
  m_root->SetActive(true);
  Widgets::Show(m_root, "Thing", !data.FragmentsOf);
  Widgets::Show(m_root, "Fragments", data.FragmentsOf);
  // FragmentsOf is the id of the hero whose fragments these are; 0 means an ordinary thing.
  data.FragmentsOf ? ShowFragments(box) : ShowThing(data);
  auto player = m_root->Get<ClipPlayer>();
  Text clip = data.FragmentsOf ? "FXU_FragmentsCome" : "FXU_ThingComes";
  player->Play(clip);
  // A clip of 1.5 seconds gives 1.5, or 1.95 if the fragments complete a hero, which leaves time
  // to look at him.
  return player->GetLength(clip) + (box.CompletesHero() ? toSee : 0);
}

void Arrival::ShowThing(const RewardBoxData& data) {
  constexpr float dark = 0.22f, lands = 0.32f, bringer = 0.12f, helps = 0.75f, strikes = 0.4f;
  const ItemNormalData& thing = *data.ItemNormalData;
  Ref<SItemData> row = getItemData(thing.ItemId)->sitem_data_;
  Color colour = thing.QualityColor;
  // The ground is the thing's own colour at 22 percent: a channel of 0.5 becomes 0.11.
  Paint({colour.r * dark, colour.g * dark, colour.b * dark, 1}, colour, Color::FromHex("fffaf0"));
  Widgets::SetSprite(m_root, "Sprite_Thing", thing.ItemIcon, thing.UseAtlas);
  Widgets::SetText(m_root, "Label_ThingName", WithCount(thing.ItemName, thing.ItemCount));
  const ThingUse* use = ThingUse::Of(*row);
  // At most the bringer named by the use stays on; without a use all of them are hidden, also one
  // left from the last arrival.
  for (auto bringer : m_root->Find("Bringers")->Children())
    bringer->SetActive(use && bringer->Name() == use->bringer);
  auto gain = WhoGains(*row, thing.ItemCount);
  // First comes the hero whom WhoGains names. If it finds no gain, a use without a sign falls to
  // the leading hero. In all other cases hero is null and the lord himself stands there.
  auto hero = gain ? gain->hero : use && Text(use->sign).IsEmpty() ? LeadingHero() : nullptr;
  Text look = hero ? hero->card_data_->cardRes_ : LookOfLord();
  Widgets::Show(m_root, "Gains", !look.IsEmpty());
  SoundAfter(lands, "Sound_Draw_Strikes");
  // Follows the strike by 0.12 seconds, so at 0.44, and the two sounds can be told apart.
  if (use) SoundAfter(lands + bringer, use->sound);
  // An empty look has already hidden the figure, so there is nobody to place and no sound for his
  // coming.
  if (look.IsEmpty()) return;
  Stand("Gains", look, colour);
  m_root->FindComponent<CutIn>("Texture_Gains")->Act(helps + strikes);
  SoundAfter(helps, "Sound_Draw_Joins");
}

void Arrival::ShowFragments(const RewardBoxUI& box) {
  constexpr float first = 0.3f, each = 0.07f, full = 0.85f, strikes = 0.75f;
  constexpr int most = 10;
  const RewardBoxData& data = *box.GetData();
  auto hero = game_client_->card_bag_->getGameCard(data.FragmentsOf);
  const Text& look = hero->card_data_->cardRes_;
  const auto& inks = PubMethod::GetInks(static_cast<EForceType>(hero->card_data_->force_type_));
  Paint(inks.ink, inks.colour, inks.light);
  m_root->FindComponent<Widget>("Sprite_WhoseLight")->SetColor(inks.colour);
  m_root->FindComponent<Widget>("Sprite_WhoseHalo")->SetColor(inks.light);
  Stand("Whose", look, inks.light);
  auto places = CutInMap::Of(look);
  auto pieces = m_root->FindComponent<Pieces>("Pieces");
  pieces->SetMainTexture(PubMethod::GetCutIn(look));
  // The eyes are measured from the middle of the picture, the focus from 0 to 1 across it. Eyes in
  // the middle give 0.5, eyes a quarter of the width to the right give 0.75.
  pieces->SetFocus(Vec2{0.5f, 0.5f} + Vec2{places.eyes.x / UIRoot::Width, places.eyes.y / UIRoot::Height});
  int count = data.ItemNormalData->ItemCount;
  Widgets::SetText(m_root, "Label_WhoseName", WithCount(hero->cardName_, count));
  m_root->FindComponent<FragmentsBar>("ToHim")->Show(*hero, count, box.GetLeftOut());
  // There are ten shards, however many fragments came. For 3 fragments shards 0 to 2 are shown,
  // with sounds at 0.30, 0.37 and 0.44 seconds, and the others are hidden. For 15 all ten are
  // shown.
  for (int i = 0; i < most; ++i) {
    Widgets::Show(m_root, Str("Shard", i), i < count);
    if (i < count) SoundAfter(first + each * static_cast<float>(i), Str("Sound_Draw_Joins+", i));
  }
  // A star level above 0 means that the hero has joined already: he is shown whole. Otherwise he
  // is made up of pieces.
  bool isHere = hero->game_card_->card_star_level_ > 0;
  Widgets::Show(m_root, "Texture_Whole", isHere);
  Widgets::Show(m_root, "Pieces", !isHere);
  if (isHere) m_root->FindComponent<CutIn>("Texture_Whole")->Act(strikes);
  // May still be on from an earlier hero, as the root is the same; only BurstOut turns it on.
  Widgets::Show(m_root, "Complete", false);
  if (box.CompletesHero()) After(full, {this, &Arrival::BurstOut});
}

void Arrival::Paint(Color ground, Color colour, Color light) {
  for (auto [part, color] : {std::pair("Ground", ground), {"Colour", colour}, {"Light", light}})
    m_root->FindComponent<Widget>(part)->SetColor(color);
}

void Arrival::Stand(const char* place, const Text& look, Color light) {
  constexpr float face = 330;
  auto places = CutInMap::Of(look);
  auto stands = m_root->Find(place);
  stands->First<CutIn>()->Show(PubMethod::GetCutIn(look), places, light);
  // Shifts the figure against its eyes, so that every face ends up at 330: eyes at 100 put the
  // figure at 230, eyes at -50 at 380.
  stands->SetLocalPosition({face - places.eyes.x, 0, 0});
}

// Swaps the pieces for the whole figure. For a hero who was whole already, only the effect, the
// movement and the sound are new.
void Arrival::BurstOut() {
  constexpr float strikes = 0.3f;
  for (const char* part : {"Complete", "Texture_Whole"}) Widgets::Show(m_root, part, true);
  Widgets::Show(m_root, "Pieces", false);
  m_root->FindComponent<CutIn>("Texture_Whole")->Act(strikes);
  PubMethod::PlaySound("Sound_Draw_Rare");
}

void Arrival::Hide() {
  constexpr float seconds = 0.18f;
  m_moments.clear();
  // Cleared before this check, so that waiting sounds stop even where there is no root. A root
  // that is already hidden needs no fading.
  if (!m_root || !m_root->IsActive()) return;  // chests have none
  m_root->Get<ClipPlayer>()->Stop();
  // Holds the root itself, not this object, since the fade ends 0.18 seconds after Hide has
  // returned.
  auto gone = [root = m_root] { root->SetActive(false); };
  TweenAlpha::Begin(m_root, seconds, 0)->SetFinished({m_root.Get(), gone});
}

void Arrival::After(float seconds, Callback<> call) {
  // The timer is kept so that clearing the list calls it off.
  m_moments.emplace_back(TimerHelper::SetTimer(call, seconds));
}

void Arrival::SoundAfter(float seconds, const Text& sound) {
  After(seconds, {this, [sound] { PubMethod::PlaySound(sound); }});
}
