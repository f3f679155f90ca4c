/*
 * Fills one question window that holds seven bodies, of which the type picks one. Content with
 * several figures arrives as a single text, which SplitContent cuts into the number of parts the
 * body needs; the labels are written only when that succeeds. SetContent resets the bottom line
 * and the button names first, so callers set their own after it.
 */
#include "game/ui/dialogs/TextDialogUI.h"

#include "abi/ActivityRecords.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using VNCommonFunc::GetComponentByName;

namespace {

// Players who come back after so many days see what their discount saves.
bool IsReturningPlayer() {
  auto info = VornCore::GetInstance()->backflow_info;
  // The limit itself counts: with level2Days at 7, a player away for 7 days qualifies and one away
  // for 6 doesn't. No record means no.
  return info && info->is_open == 1 && info->logout_days_ >= info->level2Days;
}

}  // namespace

TextDialogUI::TextDialogUI(Ref<GameObject> parent, DialogReport report, bool customizeContent)
    : ButtonDialog(EDialogType::TextDialog, "PublicDialog/TextDialogOfPublic", parent, report,
                   {"Type_Normal", "Type_ShopRefresh", "Type_BuyPlayPoint", "Type_BuyFishvitality",
                    "Type_BuyFishRod", "Type_MoneyShow", "Type_MoneyShow_0"}) {
  if (!m_dialogGO) return;
  if (customizeContent) GetComponentByName<Label>(m_dialogGO, "Label_Content")->SetColor({});
  m_bottomLabel = GetComponentByName<Label>(m_dialogGO, "Label_Bottom");
  m_toggle = GetComponentByName<Toggle>(m_dialogGO, "Toggle0");
  // Hidden until ShowToggle asks for it, as most of the window's questions can do without one.
  if (m_toggle) m_toggle->Owner()->SetActive(false);
}

void TextDialogUI::SetContent(Text content, TextDialogType type) {
  SetBottomContent("");
  SetTwoBtnName(Lang(2746), Lang(2747));  // "No", "Yes"
  ButtonDialog::SetContent(content, type);
}

void TextDialogUI::SetContentByType(Text content, TextDialogType type) {
  if (type != m_shown) return;
  // The body is shown before the split, so after a failed split it is on the screen with the texts
  // it had before.
  auto show = [&](Text body, int parts) {
    ShowBody(body);
    return SplitContent(content, parts);
  };
  // The three parts are the words before the amount, the amount, and the words after it.
  auto showMoney = [&](Text body) {
    auto parts = show(body, 3);
    if (!parts) return;
    SetLabel(body, "Desc1", parts[0]);
    SetLabel(body, "moneyCount", parts[1]);
    SetLabel(body, "Desc2", parts[2]);
  };
  switch (type) {
    case TextDialogType::OneBtn:
    case TextDialogType::TwoBtn:
      ShowBody("Type_Normal");
      return SetLabel("Type_Normal", "Label_Content", content);
    case TextDialogType::ShopRefresh:
    case TextDialogType::ShopRefreshWithRedText:
      // The order is turned round on the way: the second part fills {0} and the first fills {1}.
      if (auto parts = show("Type_ShopRefresh", 2)) {
        // "Refresh the goods for {0} {1}?"
        SetLabel("Type_ShopRefresh", "Label_Cost", Lang(10538, {parts[1], parts[0]}));
      }
      return;
    case TextDialogType::BuyPlayPoint:
      if (auto parts = show("Type_BuyPlayPoint", 3)) {
        if (IsReturningPlayer()) m_dialogGO->Find("Label_Discount")->SetActive(true);
        constexpr int offer = 10536, soldOut = 10783;
        // The third part is a pair such as "3/5", and both halves are read, so it needs the slash.
        // The halves are compared as texts: "3/5" makes the offer, "5/5" says that none are left.
        auto times = parts[2].Split("/");
        bool isLeft = times[0] != times[1];
        SetLabel("Type_BuyPlayPoint", "Label_PlayPoint",
                 isLeft ? Lang(offer, {parts[0], parts[1], parts[2]}) : Lang(soldOut, {parts[2]}));
      }
      return;
    case TextDialogType::BuyFishVitality:
      if (auto parts = show("Type_BuyFishvitality", 2)) {
        // "Restore {1} fishing vigour for {0} gems?"
        SetLabel("Type_BuyFishvitality", "Label_PlayPoint", Lang(10537, {parts[0], parts[1]}));
      }
      return;
    case TextDialogType::BuyFishRod:
      // Two parts are required, but only the second is shown.
      if (auto parts = show("Type_BuyFishRod", 2)) SetLabel("Type_BuyFishRod", "CoinLabel", parts[1]);
      return;
    case TextDialogType::MoneyShow:
      return showMoney("Type_MoneyShow");
    case TextDialogType::Charge:
      return showMoney("Type_MoneyShow_0");
  }
  // Reached only by types without a case above, since each case returns; the window is left as it
  // was.
  EngineLog(LogLevel::Warning, Str("can't solve this type, type = ", ToInt(type)));
}

void TextDialogUI::SetCenterString(Text text) {
  if (m_centerBtnLabel) m_centerBtnLabel->SetText(text);
}

void TextDialogUI::ReverseBtn(bool reverse) {
  PlaceButtons(reverse);
  // The names change together with the places, so each button keeps a label that fits its
  // position.
  SetTwoBtnName(Lang(reverse ? 2748 : 2749), Lang(reverse ? 2750 : 2751));
}

void TextDialogUI::SetBottomContent(Text text) {
  if (m_bottomLabel) m_bottomLabel->SetText(text);
}

void TextDialogUI::ShowToggle(bool showToggle) {
  if (!m_toggle) return;
  m_toggle->Owner()->SetActive(showToggle);
  m_toggle->SetValue(false);
}

bool TextDialogUI::GetToggleValue() const {
  // A window without the toggle answers false, the same as an unticked one.
  return m_toggle && m_toggle->GetValue();
}

void TextDialogUI::SetTextAtls(Ref<Atlas> atlas) {
  if (auto icon = GetComponentByName<Sprite>(m_dialogGO, "Sprite_CostType")) icon->SetAtlas(atlas);
}
