// Heroes and lords as their cards draw them. They are known by the model that somebody looks like, so that a
// garment has its own picture; who hasn't been drawn has none. Each picture is let go with what shows it.
#pragma once

#include "engine/scene/GameObject.h"

class Material;

namespace PubMethod {

Ref<Material> GetCardPainting(const Text& look);  // with all that is round him, 4 to 5
Ref<Material> GetBustPainting(const Text& look);  // from head to chest, clear around

// The back of a card (<cardback>): its colour tells how great he is who comes, and a mark that he is here.
Color GetStarColor(int stars);  // of one who begins with so many
void ShowCardBack(const Ref<GameObject>& back, Color color, bool isKnown);

// A figure that a screen shows large is seen as a painting, which moves and turns as he does. Who has none
// stays as he is.
void ShowAsCard(const Ref<GameObject>& figure);
void ShowAsSpeaker(const Ref<GameObject>& figure);

}  // namespace PubMethod
