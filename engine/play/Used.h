// Used: which buttons and switches a player was shown, which of them were touched, which commands the game
// took, and which elements of tree files were seen, for who asks what no script ever uses.
#pragma once

#include "engine/play/Differences.h"
#include "engine/scene/GameObject.h"

namespace Used {

void Show(const GameObject& button);        // if a touch reaches it
void Touch(const Ref<GameObject>& button);  // or none
void Ask(const Text& command);
void See(const std::string& element);
void Learn(const List<Text>& told);  // what others have used, as Tell() says it

Text PlaceOf(const GameObject& button);  // "ShopSys/Btn_Buy"
bool IsTouched(std::string_view place);
Lines Tell();  // "shown ShopSys/Btn_Buy", "touched ShopSys/Btn_Buy", "asked buyItem", "seen
               // objects/X/Y.xml:9", in order

}  // namespace Used
