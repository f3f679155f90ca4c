/*
 * Runs the page on which the four parts of a hero awaken. The constructor ties a CardAwakeInfoUI
 * to each row and gives them one common dialog; Updata then opens the page and hands each part its
 * own level from the card. GetCardAwakePoint needs no page and answers from the configuration and
 * the terms alone.
 */
#include "game/heroes/awakening/CardAwakePanelUI.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "game/core/Changes.h"
#include "game/heroes/awakening/CardAwakeInfoUI.h"
#include "game/heroes/details/ICardInfoSystem.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;

CardAwakePanelUI::CardAwakePanelUI(Ref<GameObject> page, Back<ICardInfoSystem> callBack)
    : m_page(page), m_dialog(page->Find("CardCheckAwakeDialog")) {
  AddBtnMsg(page, "Button_AwakeBack", {this, [=] { callBack->OnClickBackAwake(); }});
  // The page must hold the objects AwakeItem_0 to AwakeItem_3.
  constexpr int parts = 4;
  for (int i = 0; i < parts; ++i) {
    m_parts.Add(New<CardAwakeInfoUI>(page->Find(Str("AwakeItem_", i)), m_dialog, callBack));
  }
  for (const char* close : {"Button_Close", "Sprite_CloseBg"}) {
    AddBtnMsg(m_dialog, close, {this, [this] { m_dialog->SetActive(false); }});
  }
  SetActive(false);
}

void CardAwakePanelUI::Updata(Ref<GameCard> card, int showAwaken_id) {
  SetActive(true);
  if (!Changes::AreBeingShown()) m_dialog->SetActive(false);  // one that is being read stays open
  // The list needs an entry for each part, since the loop below runs over the parts. Part 0 gets
  // id 1 and levels[0]; a showAwaken_id of 3 marks the part at index 2.
  const auto& levels = card->game_card_->awaken_level_;
  for (int i = 0; i < m_parts.Count(); ++i)
    m_parts[i]->Updata(i + 1, levels[i], card, i + 1 == showAwaken_id);
}

bool CardAwakePanelUI::GetCardAwakePoint(int awakeID, int level, List<int> levels, int fragmentId) {
  if (!PubMethod::CheckSysOpen(ELimitSystemType_GeneralAwake, true)) return false;
  auto row = getSCardAwakenData(awakeID, level);
  // A row without costs counts as nothing to raise, and its terms are not looked at.
  return row && row->getCostItem().Count() &&
         CardAwakeInfoUI::TermsOf(*row, awakeID, levels, fragmentId).AreMet();
}
