// HeroCard: a hero's card over the whole height of the window, until the next touch. A touch on his head
// shows it:
//
//   HeroCard::ShowByTouch(m_root->Find("NormalCardHead"), PubMethod::GetWornLook(card->card_data_));
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"

namespace HeroCard {

// Who hasn't been drawn can't be touched there.
void ShowByTouch(const Ref<GameObject>& head, const Ref<GameClient::SCardData>& look);

}  // namespace HeroCard
