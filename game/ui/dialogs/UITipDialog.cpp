/*
 * Fills a question window with one of three bodies and a toggle that is reset each time content is
 * set. Parts of the content may name sprites as well as texts, so callers choose the icon through
 * the content. A click on the toggle goes out through the same report function that the base class
 * was given.
 */
#include "game/ui/dialogs/UITipDialog.h"

#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"

using VNCommonFunc::GetComponentByName;

UITipDialog::UITipDialog(Ref<GameObject> parent, DialogReport report, bool customizeContent,
                         bool manuallyClose)
    : ButtonDialog(EDialogType::TipDialog, "PublicDialog/TipDialog", parent, report,
                   {"Type_Normal", "Type_ShopRefresh", "Type_BuyPlayPoint"}),
      m_report(report) {
  ManuallyClose = manuallyClose;
  if (!m_dialogGO) return;
  if (customizeContent) GetComponentByName<Label>(m_dialogGO, "Label_Content")->SetColor({});
  VNCommonFunc::AddBtnMsg(m_dialogGO, "Toggle", {this, &UITipDialog::OnToggleClick});
}

void UITipDialog::SetContentByType(Text content, TextDialogType type) {
  GetComponentByName<Toggle>(m_dialogGO, "Toggle")->SetValue(false);  // each question asks anew
  // Finds the body first and the sprite inside it, so a sprite of that name in another body isn't
  // changed.
  auto setSprite = [&](Text body, Text name, Text sprite) {
    GetComponentByName<Sprite>(m_dialogGO->Find(body), name)->SetSpriteName(sprite);
  };
  switch (type) {
    case TextDialogType::OneBtn:
    case TextDialogType::TwoBtn:
      ShowBody("Type_Normal");
      return SetLabel("Type_Normal", "Label_Content", content);
    case TextDialogType::ShopRefresh:
      ShowBody("Type_ShopRefresh");
      // Unlike in TextDialogUI, the first part is the name of the cost's sprite and the second is
      // the cost itself.
      if (auto parts = SplitContent(content, 2)) {
        setSprite("Type_ShopRefresh", "Sprite_CostType", parts[0]);
        SetLabel("Type_ShopRefresh", "Label_Cost", parts[1]);
      }
      return;
    case TextDialogType::BuyPlayPoint:
      ShowBody("Type_BuyPlayPoint");
      // Four parts in order: the cost, the sprite's name, the description and the toggle's label.
      // The toggle stands outside the bodies, so its own name is passed in place of a body's.
      if (auto parts = SplitContent(content, 4)) {
        SetLabel("Type_BuyPlayPoint", "Label_Cost", parts[0]);
        setSprite("Type_BuyPlayPoint", "Sprite", parts[1]);
        SetLabel("Type_BuyPlayPoint", "DesLabel", parts[2]);
        SetLabel("Toggle", "Label", parts[3]);
      }
      return;
    // Types that only TextDialogUI handles, such as Charge, end here: the body stays as it was,
    // though the toggle has been reset.
    default:
      EngineLog(LogLevel::Warning, Str("can't solve this type, type = ", ToInt(type)));
  }
}

void UITipDialog::ReverseBtn(bool reverse) {
  PlaceButtons(reverse);
  SetTwoBtnName(Lang(reverse ? 2757 : 2758), Lang(reverse ? 2759 : 2760));
}

void UITipDialog::OnToggleClick(Ref<GameObject>) {
  // Tells only that the toggle was clicked; the new value isn't passed along.
  m_report(EDialogType::TipDialog, DialogEventType::ToggleBtn, nullptr);
}
