/*
 * Puts one previewed hero on the screen and sends touches to CardPreviewSys. The constructor
 * builds the root and wires the buttons; each Refresh then fills the left side, head, destinies
 * and skills, and only after that lays out the panel and scrolls it back. The dialogs for a skill
 * and for the properties are made under the root when first asked for and reused afterwards. The
 * same widgets serve one hero after another, so what is hidden or marked for one has to be set
 * again for the next.
 */
#include "game/heroes/preview/CardPreviewSysUI.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Table.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/config/TI18N.h"
#include "game/core/VornCore.h"
#include "game/heroes/destiny/CardDestinyData.h"
#include "game/heroes/list/HeroRedTips.h"
#include "game/heroes/preview/CardPreviewSys.h"
#include "game/heroes/preview/HeroCard.h"
#include "game/native/config/HeroData.h"
#include "game/native/import/Hero.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/Stars.h"

using namespace GameClient;
using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

namespace {

// The cells are looked up as CardSkill0 to CardSkill4 and the rows as PropertyItem0 to
// PropertyItem3. A missing cell is passed over, but the rows have to exist.
constexpr int skillCells = 5, propertyRows = 4;

void ShowStarLevel(const Ref<GameObject>& parent, int level) {
  int count = 0;
  Text icon;
  PubMethod::GetShowStarInfo(level, count, icon);
  ShowStars(parent, count, icon);
}

void ShowProperty(const Ref<GameObject>& row, const CardPreviewPropertyData& data) {
  SetSprite(row, "Sprite_Property", data.icon);
  SetText(row, "Label_PropertyName", data.name);
  SetText(row, "Label_PropertyValue", PubMethod::PropertyValue(data.value));
}

}  // namespace

// The lambdas keep the bare pointer, so system has to live as long as this screen can be touched.
CardPreviewSysUI::CardPreviewSysUI(CardPreviewSys* system)
    : m_root(PubMethod::OnScreen("CardPreviewSys/CardPreviewSys")) {
  AddBtnMsg(m_root, "Button_Left", {this, [=] { system->OnShowNextCard(-1); }});
  AddBtnMsg(m_root, "Button_Right", {this, [=] { system->OnShowNextCard(1); }});
  AddBtnMsg(m_root, "Button_Back", {this, [=] { system->OnBack(); }});
  AddBtnMsg(m_root, "Btn_Property", {this, [=] { system->OnCheckProperty(); }});
  AddBtnMsg(m_root, "Button_Source", {this, [=] { system->OnCheckSource(); }});
  for (int i = 0; i < skillCells; ++i) {
    if (auto cell = m_root->Find(Str("CardSkill", i)))
      AddBtnMsg(cell, {this, [=] { system->OnSelectSkill(i); }});
  }
}

void CardPreviewSysUI::FlashTexture(Ref<Picture> texture) {
  m_root->FindComponent<TextureWidget>("RenderTexture")->SetMainTexture(texture);
}

void CardPreviewSysUI::Refresh(const Ref<GameCard>& card, const List<Ref<SSkillData>>& skills,
                               const std::vector<CardPreviewPropertyData>& properties) {
  // Who isn't owned is shown with his first stars, as his own star level doesn't count yet.
  bool isOwned = PubMethod::CheckCardActived(card->card_data_->card_sid_);
  int star = isOwned ? card->game_card_->card_star_level_ : card->card_data_->init_star_;
  ShowLeft(*card, star);
  ShowHead(card, star, properties);
  ShowDestinies(CardDestinyDataMap::GetDataListByCardId(card->card_data_->card_sid_));
  ShowSkills(skills);
  // Texts and hidden parts change the heights, so the table is laid out before the view goes back
  // to its start.
  m_root->FindComponent<Table>("InfoPanel")->Reposition();
  m_root->FindComponent<ScrollView>("InfoView")->ResetPosition();
}

void CardPreviewSysUI::ShowLeft(const GameCard& card, int star) {
  const SCardData& row = *card.card_data_;
  // For a hero who hasn't joined this is the sum up to his first stars, so the same bar serves
  // joining and rising.
  int needed = HeroRedTips::FragmentsNeeded(card);
  int owned = game_client_->item_bag_->getItemCount(row.fragment_id_);
  auto left = m_root->Find("CardInfoLeftPanel");
  Show(left, "CardStarUp", !isLeaderCard(row.card_sid_));
  // 30 of 80 give 0.375 and the text 30/80. With nothing needed the bar is full and the text is
  // the bare count, which also avoids a division by zero.
  left->FindComponent<Slider>("Slider_Debris")
      ->SetValue(needed ? static_cast<float>(owned) / static_cast<float>(needed) : 1);
  SetText(left, "Label_Debris", needed ? Str(owned, "/", needed) : Str(owned));
  ShowStarLevel(left->Find("CardStars"), star);
  SetText(left, "Label_CardName", card.cardName_);
  SetSprite(left, "Sprite_AttributeIcon", NameOf(static_cast<ECardArrtibuteType>(row.attribute_id_)));
  SetText(left, "Label_CardLocation", row.cardShortDesc_);
}

void CardPreviewSysUI::ShowHead(const Ref<GameCard>& card, int star,
                                const std::vector<CardPreviewPropertyData>& properties) {
  const SCardData& row = *card->card_data_;
  auto panel = m_root->Find("PropertyPanel");
  auto look = PubMethod::GetWornLook(card->card_data_);
  SetSprite(panel, "Sprite_Icon", look->cardIcon_, PubMethod::GetAtlasByAtlasName(look->atlasName_));
  SetSprite(panel, "Sprite_Quality",
            PubMethod::GetQualityBGName(card->game_card_->card_official_rank_, 1, false));
  HeroCard::ShowByTouch(panel->Find("Sprite_Quality"), look);
  SetText(panel, "Label_Level", ToText(card->game_card_->card_level_));
  SetText(panel, "Label_CardName", card->cardName_);
  SetText(panel, "Label_Aptitudes", ToText(ClientImport::getGameCardTalent(Me(), row.card_sid_)));
  SetSprite(panel, "Sprite_ForceIcon", PubMethod::GetForceTypeIcon(row.force_type_));
  SetSprite(panel, "Sprite_AttackIcon", PubMethod::GetCardAttackTypeName(row.attack_type_));
  SetText(panel, "Label_CardDescript", row.cardDesc_);
  ShowStarLevel(panel, star);
  for (int i = 0; i < propertyRows; ++i) {
    auto line = panel->Find(Str("PropertyItem", i));
    // Rows past the end are switched off, and the check below keeps them from reading properties:
    // with 3 entries row 3 stays hidden and properties[3] isn't touched.
    line->SetActive(i < std::ssize(properties));
    if (line->IsActive()) ShowProperty(line, properties[i]);
  }
}

void CardPreviewSysUI::ShowDestinies(const List<Ref<CardDestinyData>>& destinies) {
  constexpr int notReached = -1;
  // A null list counts as no destinies: the panel is hidden and no rows are asked for.
  int count = destinies ? destinies.Count() : 0;
  auto list = m_root->Find("DestinyList");
  Show(m_root, "DestinyPanel", count > 0);
  Provide(list, "CardPreviewSys/CardPreviewSys_DestinyItem", count);
  for (int i = 0; i < count; ++i) {
    SetText(list->Child(i), "Label_Name", destinies[i]->destinyName);
    SetText(list->Child(i), "Label_Content", destinies[i]->GetRealDesc(notReached));
  }
  list->Get<Table>()->Reposition();
}

void CardPreviewSysUI::ShowSkills(const List<Ref<SSkillData>>& skills) {
  // The part for the unique skill shows only when there are skills for all five cells. Unlike the
  // destinies, the list itself must not be null here; the system makes one even for a hero without
  // skills.
  Show(m_root, "UniqueSkill", skills.Count() >= skillCells);
  for (int i = 0; i < skillCells; ++i) {
    auto cell = m_root->Find(Str("CardSkill", i));
    if (!cell) continue;
    // Drops the mark that a touch left on the cell while another hero was shown.
    if (auto toggle = cell->Get<Toggle>()) toggle->SetValue(false);
    if (i < skills.Count()) {
      SkillIcon().Show(cell->FindComponent<TextureWidget>("CardSkillIcon"), skills[i]->skillIcon_, false);
    }
  }
}

void CardPreviewSysUI::SelectSkill(const Ref<SSkillData>& skill, int cardId) {
  // The dialog hangs under the root; later calls only show it and fill it again.
  if (!m_skillDialog) {
    m_skillDialog = New<SkillDialog>(PubMethod::GetInstanceGObyPath("CardInfoSys/SkillDialog", m_root));
  }
  m_skillDialog->ShowSkillDialog(true);
  m_skillDialog->RefreshSkillData(skill, cardId);
}

void CardPreviewSysUI::ShowProperties(const std::vector<CardPreviewPropertyData>& properties,
                                      const Growth& growth) {
  if (!m_properties) {
    m_properties = PubMethod::GetInstanceGObyPath("CardPreviewSys/PropertyDialog", m_root);
    AddBtnMsg(m_properties, "Btn_Close", {this, [this] { m_properties->SetActive(false); }});
  }
  m_properties->SetActive(true);
  for (auto [name, value] : {std::pair("CommanderGrowth", growth.command),
                             {"ForceGrowth", growth.strength},
                             {"IntelligenceGrowth", growth.intellect}})
    SetText(m_properties->Find(name), "Label_Value", PubMethod::Amount(value));
  // Provide comes first, as the children filled below have to exist; the grid is laid out before
  // the view goes back to its start.
  auto list = m_properties->Find("PropertyList");
  Provide(list, "CardPreviewSys/CardPropertyItem", static_cast<int>(properties.size()));
  for (std::size_t i = 0; i < properties.size(); ++i)
    ShowProperty(list->Child(static_cast<int>(i)), properties[i]);
  list->Get<Grid>()->Reposition();
  m_properties->FindComponent<ScrollView>("PropertyInfo")->ResetPosition();
}
