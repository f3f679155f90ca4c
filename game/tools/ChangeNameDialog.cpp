/*
 * Runs the window for renaming: it shows a name to start from and the price, and reports button
 * presses through the callback together with whether rename cards were offered. ShowDialog fills
 * everything before it makes the window visible. GetNowShowName both reads the input and remembers
 * it, HideDialog forgets it, and ShowDialog chooses between the remembered name and the one it is
 * given.
 */
#include "game/tools/ChangeNameDialog.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace GameClient;

static const Theme::Names looks{{"32312", "Ticket_Rename"}};

ChangeNameDialog::ChangeNameDialog(Ref<GameObject> root, SettingCallback uiCallBack)
    : m_root(root),
      m_name(root->FindComponent<TextInput>("Input_Name")),
      m_coinLabel(root->FindComponent<Label>("CoinLabel")),
      m_costTypeSprite(root->FindComponent<Sprite>("CostType")) {
  using enum SettingDialogEventType;
  // Names by chance aren't offered: the input takes the dice's place.
  root->Find("Btn_RandomName")->SetActive(false);
  Vec3 place = m_name->Owner()->LocalPosition();
  // Moves the input 40 units to the right of its place in the layout and sets its depth to 0.
  m_name->Owner()->SetLocalPosition({place.x + 40, place.y, 0});
  auto bind = [&](const char* name, SettingDialogEventType meaning) {
    // The callback and the meaning are copied into the handler because bind's own references end
    // with the constructor. m_hasRenameCard is read at the click, so it is the value of the latest
    // ShowDialog.
    VNCommonFunc::AddBtnMsg(root, name, {this, [=, this] { uiCallBack(meaning, {m_hasRenameCard}); }});
  };
  for (const char* button : {"Btn_CloseBgInDialog", "Btn_Close", "Btn_Close2"}) bind(button, CloseDialog);
  bind("Btn_RandomName", RandomName);
  bind("Btn_Confirm", ChangeName);
  root->SetActive(false);
}

void ChangeNameDialog::HideDialog() {
  m_root->SetActive(false);
  m_typed.Forget();
}

// For cards as many as there are and as it takes, else the price in diamonds.
void ChangeNameDialog::ShowDialog(const ChangeNameDialogData& data) {
  RandonNameShow(IsAsLeft() ? m_typed.Get() : data.name);
  m_hasRenameCard = data.useRenameCard;
  int card = TruncateToInt(getGlobalVar("GV_PlayerReName_ItemID"));
  int had = game_client_->item_bag_->getItemCount(card);
  // Cards are used only if the caller asks for them and at least one is there; otherwise diamonds
  // are shown. With 2 cards of 3 needed the price is still in cards, but in the colour for too
  // little.
  if (had > 0 && data.useRenameCard) {
    int needed = TruncateToInt(getGlobalVar("GV_PlayerReName_ItemCost"));
    ShowPrice("ShareResources/Props_Atlas1", "32312", PubMethod::ASlashB(had, needed), had >= needed);
  } else {
    double price = getGlobalVar("GV_PlayerReName_Cost");
    ShowPrice("Share_Atlas", "diamond", Str(price), data.money >= price);
  }
  m_root->SetActive(true);
}

void ChangeNameDialog::ShowPrice(const char* atlas, const char* icon, Text price, bool enough) {
  m_costTypeSprite->SetAtlas(PubMethod::GetAtlasByAtlasName(atlas));
  m_costTypeSprite->SetSpriteName(icon);
  m_coinLabel->SetText(price);
  m_coinLabel->SetColor(Color::FromHex(enough ? "ffd070" : "ff9a80"));
}

void ChangeNameDialog::RandonNameShow(Text name) {
  m_name->SetValue(name);
}
Text ChangeNameDialog::GetNowShowName() {
  // Stores the text as well as returning it, so that ShowDialog can put it back when IsAsLeft()
  // holds.
  return m_typed = m_name->GetValue();
}
