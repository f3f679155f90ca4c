// Used: which buttons and switches a player was shown, which of them were touched, and which commands the
// game took, for who asks what no script ever uses.
#pragma once

#include "engine/play/Differences.h"
#include "engine/scene/GameObject.h"

namespace Used {

void Show(const GameObject& button);  // if a touch reaches it
void Touch(const Ref<GameObject>& button);  // or none
void Ask(const Text& command);
void Learn(const List<Text>& told);  // what others have used, as Tell() says it

Text PlaceOf(const GameObject& button);  // "ShopSys/Btn_Buy"
bool IsTouched(std::string_view place);
Lines Tell();  // "shown ShopSys/Btn_Buy", "touched ShopSys/Btn_Buy", "asked buyItem", in order

}  // namespace Used
