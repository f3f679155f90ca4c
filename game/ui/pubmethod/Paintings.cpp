/*
 * Finds the drawn pictures of heroes by the name of their look and puts them in place of models,
 * or on card backs and heads. The Get functions read a picture from its folder and give none when
 * it is missing, which callers have to expect. ShowAsCard and ShowAsSpeaker take the look from the
 * figure's own name and hand the painting to Show. GetCardColor is the one source of rarity
 * colours for backs, rims and signs.
 */
#include "game/ui/pubmethod/Paintings.h"

#include <map>

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Material.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Theme.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/native/Client.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

namespace PubMethod {

namespace {

// The keys have to match the names that ShowRarity puts together from "rarity_" and the stars.
const Theme::Names rarities{{"rarity_3", "=希"}, {"rarity_4", "=珍"}};

// Read anew each time: who leafs through all heroes would else hold all of their large pictures until he
// leaves.
Ref<Material> Find(const char* folder, const Text& look) {
  Ref<Picture> picture = Assets::ReadPicture(Str(folder, look));
  if (!picture) return nullptr;
  auto painting = New<Material>(look);
  painting->SetMainTexture(picture);
  return painting;
}

// Without a painting nothing is touched, and false lets the caller try another. The figure's own
// renderers go off before the tree is made, so that the new Picture can't be among those switched
// off.
bool Show(const Ref<GameObject>& figure, const Ref<Material>& painting, const char* tree) {
  if (!painting) return false;
  for (const auto& part : figure->All<Renderer>()) part->SetEnabled(false);
  auto shown = GetInstanceGObyPath(tree, figure);
  shown->FindComponent<Renderer>("Picture")->SetSharedMaterial(painting);
  return true;
}

}  // namespace

Ref<Material> GetCardPainting(const Text& look) {
  return Find("Cards/", look);
}
bool HasCardPainting(const Text& look) {
  // Asks only for the file, which spares reading a large picture just to learn that it exists.
  return !Assets::File("pictures", Str("Cards/", look), ".webp").IsNone();
}
Ref<Material> GetBustPainting(const Text& look) {
  return Find("Busts/", look);
}

Ref<Picture> GetCutIn(const Text& look) {
  return Assets::ReadPicture(Str("CutIns/", look));
}

bool IsCutBelow(const Ref<Picture>& beast) {
  // One pixel decides, the middle one of row 0: it has to be more than half opaque, so a faint
  // edge there doesn't count as a cut.
  return beast->GetPixel(beast->GetWidth() / 2, 0).a > 127;
}

Ref<Atlas> GetUnmetAtlas(const GameClient::SCardData& hero) {
  bool hasOutline = !Assets::File("pictures", Str("Outlines/", hero.cardIcon_), ".webp").IsNone();
  return hasOutline ? GetAtlasByAtlasName("Outlines") : GetAtlasByAtlasName(hero.atlasName_, false, true);
}

// The inks are made at the first call and live as long as the program, so the reference may be
// kept. A realm without a row of its own gets the last set.
const Inks& GetInks(GameClient::EForceType realm) {
  using namespace GameClient;
  static const auto mix = [](const char* ink, const char* colour, const char* light) {
    return Inks{Color::FromHex(ink), Color::FromHex(colour), Color::FromHex(light)};
  };
  static const std::map<EForceType, Inks> realms = {{EForceType_Wei, mix("08143c", "2c6cd8", "b8e4ff")},
                                                    {EForceType_Shu, mix("04201c", "1f9c60", "d8ffc0")},
                                                    {EForceType_Wu, mix("2c0610", "e0402c", "ffd070")}};
  static const Inks others = mix("1c0830", "7c34c4", "ffb87c");
  auto found = realms.find(realm);
  return found == realms.end() ? others : found->second;
}

Ref<Picture> GetNotice(const Text& name) {
  // The card keeps its shape of 4 to 5: 720 high makes 576 wide.
  constexpr int width = 1280, height = 720, cardWidth = 576, margin = 36;
  constexpr std::string_view before = "Hero_";
  if (!name.StartsWith(before)) return nullptr;
  // "Hero_Zhaoyun" looks for "Cards/Zhaoyun".
  auto card = Find("Cards/", name.Sub(static_cast<int>(before.size())));
  if (!card) return nullptr;
  auto notice = Assets::ReadPicture("Looks/Background_Camp")->Scaled(width, height);
  notice->Paste(*card->GetMainTexture()->Scaled(cardWidth, height), margin, 0);
  return notice;
}

// Deeper ones than those of letters, so that the silk stays silk.
Color GetCardColor(int firstStars) {
  static const Color colors[] = {Color::FromHex("B4BEC8"), Color::FromHex("48D070"), Color::FromHex("2CA4F0"),
                                 Color::FromHex("C858F0"), Color::FromHex("FFB428")};
  // Clamped, so 4 stars and more share the last colour, and a number below 0 takes the first
  // instead of reading outside the table.
  return colors[std::clamp(firstStars, 0, static_cast<int>(std::size(colors)) - 1)];
}

void ShowCardBack(const Ref<GameObject>& back, int firstStars) {
  back->FindComponent<TextureWidget>("Texture_Silk")->SetColor(GetCardColor(firstStars));
  Widgets::Show(back, "Texture_Silk", firstStars > 0);
  Widgets::Show(back, "Texture_Sealed", firstStars == 0);
  Widgets::Show(back, "Texture_Back", firstStars > 0);  // else one sees through the seal when it is dimmed
}

void ShowRarity(const Ref<GameObject>& head, int firstStars) {
  constexpr int least = 3;
  auto sign = head->Find("Rarity");
  if (!sign) return;
  // Below three stars the sign is only hidden, not removed, so the same head can show it again for
  // another hero.
  sign->SetActive(firstStars >= least);
  sign->Get<Sprite>()->SetSpriteName(Str("rarity_", firstStars));
  sign->FindComponent<Sprite>("Rim")->SetColor(GetCardColor(firstStars));
}

// A garment's look begins with that of the hero who wears it.
Color GetRimColor(const Text& look) {
  for (auto [sid, hero] : GameClient::game_client_->card_bag_->sid_cards_) {
    const Text& own = hero->card_data_->cardRes_;
    // The "_" keeps a hero from claiming another whose name merely begins alike: "Zhaoyun_2"
    // belongs to "Zhaoyun", "Zhaoyunx" doesn't.
    if (look == own || look.StartsWith(Str(own, "_"))) return GetCardColor(hero->card_data_->init_star_);
  }
  return Color::FromHex("d8a848");
}

void ShowAsCard(const Ref<GameObject>& figure) {
  // FrameSilk comes with the card's tree, so it can be coloured only after Show has succeeded.
  if (!figure || !Show(figure, GetCardPainting(figure->Name()), "Paintings/Card")) return;
  figure->FindComponent<MeshRenderer>("FrameSilk")->color = GetRimColor(figure->Name());
}

void ShowAsSpeaker(const Ref<GameObject>& figure) {
  if (!figure || Show(figure, GetBustPainting(figure->Name()), "Paintings/Bust")) return;
  // Tried only when there is no bust. If the head is missing too, Show leaves the model visible.
  Show(figure, Find("Heads/Hero_", figure->Name()), "Paintings/Head");
}

}  // namespace PubMethod
