/*
 * Builds the rows of advice and the panel that lists the tips of one piece of advice. A title item
 * shows its data and passes it to a callback when pressed. The panel looks up the tips by id and
 * adds each to a list of texts or a list of heroes; a text leads to a system, a hero to the card
 * preview. Entries are made in Show and destroyed in OnClose, so a second Show without a close
 * between them would add to the entries already there.
 */
#include "game/guide/SecretaryItems.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/SecretarySysDialog.h"
#include "game/guide/SecretaryTables.h"
#include "game/heroes/preview/CardPreviewPara.h"
#include "game/heroes/training/PracticedSys.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

// Open and locked advice.
static const Theme::Names names{{"XiaoMiShu_Setting_1_1", "Row"},
                                {"XiaoMiShu_Setting_1", "arrow_right"},
                                {"XiaoMiShu_Setting_2_1", "Row_Off"},
                                {"XiaoMiShu_Setting_2", "lock"}};

// --- Advice.

// Whether somebody who follows a recommendation finds what it speaks of.
static bool CanBeFollowed(ELimitSystemType system) {
  // Heroes are worth recommending when at least one in the normal formation can still gain from
  // practice.
  if (system == ELimitSystemType_CardSystem)
    return getArmyFormation(EArmyForm_Normal).Values().FindIndex(&PracticedSys::CanGain) >= 0;
  if (system == ELimitSystemType_Lottery) return PubMethod::CheckRetTips(system);  // a free draw
  return PubMethod::CheckSysOpen(system, true);
}

SecretaryTitleItem::SecretaryTitleItem(Ref<GameObject> parent, Callback<Ref<SecretaryTitleData>> pressed)
    : m_root(PubMethod::GetInstanceGObyPath("SecretarySysDialog/SecretaryTitleItem", parent)) {
  // Reads m_data at the time of the press, so Show can refill the same item without binding the
  // button again.
  AddBtnMsg(m_root, {this, [=, this] { pressed(m_data); }});
}

void SecretaryTitleItem::Show(const Ref<SecretaryTitleData>& data) {
  m_data = data;
  m_root->SetActive(true);
  Widgets::SetText(m_root, "TitleLabel", data->title);
  Widgets::SetText(m_root, "DescLabel", data->desc);
  m_root->FindComponent<Sprite>("icon")->SetSpriteName(data->icon);
  // The mark needs both the table's flag and something to be found there at present.
  m_root->Find("Recommend")->SetActive(data->isRecommend && CanBeFollowed(data->sysType));
  // Advice can lead to a system or to a list of tips; one of them is enough.
  bool leadsOn = data->sysType != ELimitSystemType_None || data->itemList.Count() > 0;
  // With neither, the collider is off and the row can't be pressed. It also keeps its present
  // sprites, as the open and locked looks apply only to rows that lead on.
  m_root->Get<BoxCollider2D>()->SetEnabled(leadsOn);
  if (!leadsOn) return;
  bool isOpen = PubMethod::CheckSysOpen(data->sysType, true);
  m_root->FindComponent<Sprite>("BG")->SetSpriteName(isOpen ? "XiaoMiShu_Setting_1_1"
                                                            : "XiaoMiShu_Setting_2_1");
  m_root->FindComponent<Sprite>("TitlesSprite")
      ->SetSpriteName(isOpen ? "XiaoMiShu_Setting_1" : "XiaoMiShu_Setting_2");
}

// --- Tips.

SecretaryListPanel::SecretaryListPanel(Ref<GameObject> parent, Callback<> closed)
    : m_root(PubMethod::GetInstanceGObyPath("SecretarySysDialog/SecretaryListPanel", parent)),
      m_gridList(m_root->Find("GridList")),
      m_gridCard(m_root->Find("GridCard")),
      m_closed(closed) {
  AddBtnMsg(m_root, "Btn_Close", {this, &SecretaryListPanel::OnClose});
}

void SecretaryListPanel::Show(const Ref<SecretaryTitleData>& advice) {
  auto table = VNLocalDataManager::GetLocalDataMap<SecretaryItemDataMap>();
  if (!table) return;
  m_root->SetActive(true);
  for (int id : advice->itemList) {
    // Ids without a row in the table are passed over.
    if (auto tip = table->GetTitleDataByID(id)) AddTip(tip);
  }
  // Done once after all the tips are in, since the grids place the children they have at that
  // moment; the scroll views then return to their start.
  for (auto grid : {m_gridList, m_gridCard}) grid->Get<Grid>()->Reposition();
  for (auto scroll : {"ListScroll", "CardScroll"}) m_root->FindComponent<ScrollView>(scroll)->ResetPosition();
}

void SecretaryListPanel::AddTip(const Ref<SecretaryItemData>& tip) {
  // Worked out for each tip, while the lists and headings belong to the whole panel: if one advice
  // held both kinds, its last tip would decide which list is seen.
  bool hasHeroes = tip->cardList.Count() > 0;
  // Each list covers the other.
  m_root->Find("ListScroll")->SetActive(!hasHeroes);
  m_root->Find("CardScroll")->SetActive(hasHeroes);
  // "Recommended heroes", "How to become stronger"
  Widgets::SetText(m_root, "TitleLabel", Lang(hasHeroes ? 2994 : 2996));
  // "Touch a hero to see more", "Begin with what you can do"
  Widgets::SetText(m_root, "DescLabel", Lang(hasHeroes ? 2995 : 2997));
  auto box = PubMethod::GetInstanceGObyPath(
      hasHeroes ? "SecretarySysDialog/SecretaryCardItem" : "SecretarySysDialog/SecretaryListItem",
      hasHeroes ? m_gridCard : m_gridList);
  Widgets::SetText(box, "Title", tip->title);
  Widgets::SetText(box, "Desc", tip->desc);
  // Tips with heroes end here; what follows sets up the button that only the text box has.
  if (hasHeroes) return AddHeroes(box, tip);
  bool leadsOn = tip->sysType != ELimitSystemType_None;
  // A tip without a system is plain reading, so its button and the button's background are hidden.
  for (auto part : {"Btn_Go", "hideBG"}) box->Find(part)->SetActive(leadsOn);
  AddBtnMsg(box, "Btn_Go",
            {this, [system = tip->sysType] { SecretarySysDialog::GetInstance()->Go(system); }});
}

// Only those that the player has can be looked at.
void SecretaryListPanel::AddHeroes(const Ref<GameObject>& box, const Ref<SecretaryItemData>& tip) {
  // The box has a fixed set of places: with 5 places and 3 heroes the last 2 are hidden, and
  // heroes beyond the number of places are not shown.
  auto places = box->Find("Cards")->Children();
  auto owned = List<Ref<GameCard>>::New();
  for (int i = 0; i < places.Count(); ++i) {
    auto place = places[i];
    place->SetActive(i < tip->cardList.Count());
    auto hero = i < tip->cardList.Count() ? VornCore::GetInstance()->card_bag_->getGameCard(tip->cardList[i])
                                          : nullptr;
    // Null for a spare place and for a hero who isn't in the bag. The latter's place stays
    // visible, but gets no icon and no press.
    if (!hero) continue;
    Widgets::SetSprite(place, "Sprite_ItemIcon", hero->card_data_->cardIcon_,
                       PubMethod::GetAtlasByAtlasName(hero->card_data_->atlasName_));
    place->FindComponent<Sprite>("typeIcon")
        ->SetSpriteName(NameOf(static_cast<ECardArrtibuteType>(hero->card_data_->attribute_id_)));
    // The index is taken before the hero is added, so it is the position he is about to get: of A,
    // B and C with B missing, A has 0 and C has 1. The capture relies on List being a shared
    // handle, through which the preview also finds heroes added later.
    auto preview = [owned, index = owned.Count()] {
      PubMethod::ChangeSys(New<CardPreviewPara>(ESubSys::CardPreviewSys, owned, index));
    };
    owned.Add(hero);
    AddBtnMsg(place, {this, preview});
  }
}

void SecretaryListPanel::OnClose(Ref<GameObject>) {
  m_closed();
  m_root->SetActive(false);
  // Both lists are emptied, whichever was in use, so that the next Show starts without old
  // entries.
  m_gridList->DestroyChildren();
  m_gridCard->DestroyChildren();
}
