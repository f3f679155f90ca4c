/*
 * Fills the page of a hero's properties from one CardPropPanelData and reports the button for more
 * experience to the owner. SetCardPropData leads the way: it hands the experience and the property
 * rows to helpers and writes the rest itself. The worn look and the aptitude are not taken from
 * the data but asked for the card CardInfoSystem shows, so that card must already be the one
 * described.
 */
#include "game/heroes/details/CardPropPanelUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Table.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/heroes/details/CardPropPanelData.h"
#include "game/heroes/preview/HeroCard.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/native/import/Hero.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace Widgets;

namespace {

// Percentages are recognised by the displayed name, so the name in the data must match the text of
// Lang exactly, or the sign is missing.
void ShowRow(const Ref<GameObject>& row, const CardPropInfoData& data) {
  // "(must equal the word for...", "(must equal the word for..."
  bool isPercentage = data.m_propName == Lang(333) || data.m_propName == Lang(334);
  Text base = data.m_propBaseValue, added = data.m_propAddValue;
  if (isPercentage) {
    base = Str(base, "%");
    // An empty gain stays empty instead of turning into a lone sign: base 12 with no gain gives
    // "12%" and "".
    if (!added.IsEmpty()) added = Str(added, "%");
  }
  SetSprite(row, "Sprite_PropIcon", data.m_propIcon);
  SetText(row, "Label_PropName", data.m_propName);
  SetText(row, "Label_PropBaseValue", base);
  SetText(row, "Label_PropAddValue", added);
}

}  // namespace

CardPropPanelUI::CardPropPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack)
    : m_root(PubMethod::GetInstanceGObyPath("CardInfoSys/CardInfoPropPanel", parent)),
      m_head(New<NormalCardHeadUI>(m_root->Find("NormalCardHead"))) {
  VNCommonFunc::AddBtnMsg(m_root, "Button_AddFragment", {this, [=] { callBack->OnAddPlayerExp(); }});
}

void CardPropPanelUI::SetCardPropData(Ref<CardPropPanelData> data) {
  ShowExperience(*data);
  m_head->SetData(data->m_cardData, true);
  HeroCard::ShowByTouch(m_head->BoxGO(),
                        PubMethod::GetWornLook(GameClient::getCardData(CardInfoSystem::ShownCard())));
  SetSprite(m_root, "Sprite_ForceType", data->m_forceType);
  SetSprite(m_root, "Sprite_AttackType", data->m_attackType);
  SetText(m_root, "Label_FightNum", data->m_fightNum);
  if (auto power = m_root->FindComponent<UISpriteLabel>("FightNumLabel"))
    power->SetText(data->m_fightNumLabel);
  SetText(m_root, "Label_CommanderGrowth", data->m_commanderGrowth);
  SetText(m_root, "Label_ForceGrowth", data->m_forceGrowth);
  SetText(m_root, "Label_IntelligenceGrowth", data->m_intelligenceGrowth);
  int talent = ClientImport::getGameCardTalent(GameClient::Me(), CardInfoSystem::ShownCard());
  SetText(m_root, "Label_Aptitudes", ToText(talent));
  SetText(m_root, "Label_Description", data->m_description);
  auto description = m_root->FindComponent<Label>("Label_Description");
  // The paper follows the height of the text, so the label must be filled before it is measured: a
  // text 60 high gives a paper of 74.
  if (auto paper = m_root->FindComponent<Widget>("DescriptionWidget"); paper && description) {
    paper->SetHeight(description->GetHeight() + 14);
  }
  ShowProperties(*data);
}

// The player's own hero grows with the player.
void CardPropPanelUI::ShowExperience(const CardPropPanelData& data) {
  Show(m_root, "CardInfo", !data.m_leaderCard);
  Show(m_root, "PlayerInfo", data.m_leaderCard);
  // Both groups hold widgets of the same names, so the search starts in the visible one and not at
  // m_root.
  auto group = m_root->Find(data.m_leaderCard ? "PlayerInfo" : "CardInfo");
  SetText(group, "Label_ExpInfo", data.m_expLabel);
  group->FindComponent<Slider>("Slider_CardExp")->SetValue(data.m_sliderValue);
}

void CardPropPanelUI::ShowProperties(const CardPropPanelData& data) {
  auto grid = m_root->FindComponent<Grid>("CardPropsPanel");
  int count = data.m_propInfoList.Count();
  // Has to come before the loop, which takes a child for each property.
  Provide(grid->Owner(), "CardInfoSys/CardProp", count);
  for (int i = 0; i < count; ++i) ShowRow(grid->Owner()->Child(i), *data.m_propInfoList[i]);
  // The grid is laid out once its rows are filled, and the table around it after that, since it
  // depends on the grid's size.
  grid->Reposition();
  if (auto table = m_root->FindComponent<Table>("PropInfoScrollView")) table->Reposition();
}

void CardPropPanelUI::ShowRedPoint(bool show) {
  if (auto button = m_root->Find("Button_AddFragment")) Show(button, "Sprite_RedTip", show);
}

// Changes the number in both of its displays without new data; the next SetCardPropData overwrites
// it.
void CardPropPanelUI::SetFightNum(int fightNum) {
  SetText(m_root, "Label_FightNum", ToText(fightNum));
  if (auto power = m_root->FindComponent<UISpriteLabel>("FightNumLabel")) power->SetText(ToText(fightNum));
}
