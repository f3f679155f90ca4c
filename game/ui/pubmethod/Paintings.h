// Heroes and lords as their cards draw them. They are known by the model that somebody looks like, so that a
// garment has its own picture; who hasn't been drawn has none. Each picture is let go with what shows it.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"

class Atlas;
class Material;
class Picture;

namespace PubMethod {

Ref<Material> GetCardPainting(const Text& look);  // with all that is round him, 4 to 5
bool HasCardPainting(const Text& look);
Ref<Material> GetBustPainting(const Text& look);  // from head to chest, clear around

Ref<Picture> GetCutIn(const Text& look);  // as he casts his great skill, as large as the screen

// Whether a picture of a beast ends at its foot, which then has to be behind something.
bool IsCutBelow(const Ref<Picture>& beast);

// With his head ("Hero_Zhaoyun") as somebody whom the player hasn't met: as a dark outline, or else grey.
Ref<Atlas> GetUnmetAtlas(const GameClient::SCardData& hero);

// What a realm writes with.
struct Inks {
  Color ink, colour, light;
};
const Inks& GetInks(GameClient::EForceType realm);

// As wide as the screen, with his card at the left, for what has no picture of its own under the name
// "Hero_Zhaoyun". None for who hasn't been drawn.
Ref<Picture> GetNotice(const Text& name);

// How rare a hero is tells one colour everywhere: on the back and the rim of his card, in the light round it,
// and on the scroll that holds it. By his first stars; 0 for a thing.
Color GetCardColor(int firstStars);
void ShowCardBack(const Ref<GameObject>& back, int firstStars);  // <cardback>; 0: a seal hides what it is
void ShowRarity(const Ref<GameObject>& head, int firstStars);    // <rarity>, if it has one
Color GetRimColor(const Text& look);                             // gold for lords

// A figure that a screen shows large is seen as a painting, which moves and turns as he does. Who has none
// stays as he is.
void ShowAsCard(const Ref<GameObject>& figure);
void ShowAsSpeaker(const Ref<GameObject>& figure);

}  // namespace PubMethod
