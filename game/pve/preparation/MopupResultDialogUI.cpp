/*
 * Holds the window's widgets for the sweep results and reports its buttons to the owner, without
 * deciding anything itself. SetNormalData opens and sizes the window, Show brings the boxes in
 * line with a list, and SetCloseBtn switches between skipping and closing. Boxes are kept and
 * reused, so their number follows the longest list so far. Holding an item's icon opens a note
 * beside it, which goes away on release or when the list is dragged.
 */
#include "game/pve/preparation/MopupResultDialogUI.h"

#include "abi/EnumNames.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Table.h"
#include "game/pve/preparation/DropTipsBoxUI.h"
#include "game/pve/preparation/MopupResultBoxUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalUI.h"

namespace {

struct DialogButton {
  const char* name;
  DialogEventType type;
};
// The background and the cross both report CloseBtn, so the owner can't tell them apart.
constexpr DialogButton kButtons[] = {{"Btn_CloseBg", DialogEventType::CloseBtn},
                                     {"Btn_Close", DialogEventType::CloseBtn},
                                     {"Btn_Skip", DialogEventType::CenterBtn},
                                     {"Btn_Left", DialogEventType::LeftBtn},
                                     {"Btn_Right", DialogEventType::RightBtn}};

constexpr int heightWithButtons = 665, heightWithout = 595;

}  // namespace

MopupResultDialogUI::MopupResultDialogUI(Callback<DialogEventType> dialogEventCall, Callback<> continueCall)
    : UIBase("PrewarSys/MopupResultDialog"),
      m_scrollView(m_root->FindComponent<ScrollView>("Panel_MopUpList")),
      m_dropTipsBox(New<DropTipsBoxUI>(m_root->Find("DropTips"))) {
  for (const DialogButton& button : kButtons) {
    VNCommonFunc::AddBtnMsg(m_root, button.name, {this, [=] { dialogEventCall(button.type); }});
  }
  VNCommonFunc::AddBtnMsg(m_root, "Btn_Continue", {this, [=] { continueCall(); }});
  // A note is placed once and wouldn't follow its icon, so dragging the list closes it.
  m_scrollView->dragStarts.Add({this, [this] { m_dropTipsBox->Hide(); }});
}

void MopupResultDialogUI::SetNormalData(MopupButtons buttons, Text left, Text right) {
  Enable(true);
  // The window is taller for either kind of button. Btn_Box below belongs to the left and right
  // pair, while the continue button is left to SetCloseBtn.
  m_root->FindComponent<Sprite>("Sprite_Bg")
      ->SetHeight(buttons == MopupButtons::None ? heightWithout : heightWithButtons);
  Show("Btn_Box", buttons == MopupButtons::LeftAndRight);
  Widgets::SetText(m_root, "Label_Left", left);
  Widgets::SetText(m_root, "Label_Right", right);
  m_scrollView->ResetPosition();
}

void MopupResultDialogUI::SetCloseBtn(bool canUse, bool showContinueBtn) {
  Show("Btn_Close", canUse);
  // The background stays visible and merely stops taking clicks, unlike the buttons around it,
  // which are hidden.
  m_root->FindComponent<BoxCollider2D>("Btn_CloseBg")->SetEnabled(canUse);
  Show("Btn_Skip", !canUse);
  // Continuing has to wait for the end of the list even if it is offered.
  Show("Btn_Continue", canUse && showContinueBtn);
}

// Takes the whole list each time and not just the new entry. Calling it with an empty list clears
// the window.
void MopupResultDialogUI::Show(List<Ref<MopupResultData>> list, bool isDouble) {
  auto panel = m_scrollView->Owner();
  for (int i = 0; i < list.Count(); ++i) {
    // Boxes are created in order, so a missing one is always the next: with two boxes and three
    // entries, only index 2 is new.
    if (i == m_resultBoxList.Count()) {
      auto itemEvent = Callback<Ref<ItemNormalUI>>(this, &MopupResultDialogUI::OnItemEvent);
      m_resultBoxList.Add(New<MopupResultBoxUI>(panel, itemEvent));
      m_resultBoxList[i]->GetRoot()->SetName(Str(i));
    }
    m_resultBoxList[i]->Show(list[i], isDouble);
  }
  // Boxes left from a longer list are disabled and kept for later.
  for (int i = list.Count(); i < m_resultBoxList.Count(); ++i) m_resultBoxList[i]->Enable(false);
  // The table is arranged before scrolling, as the position of the last box depends on it.
  panel->Get<Table>()->Reposition();
  if (list.Count() > 1) {
    m_scrollView->ShowLastOne(true);
  } else {
    m_scrollView->ResetPosition();
  }
  // Any change of the list hides the event line, so ShowEventCountDesc has to be called
  // afterwards.
  Show("RandomEventDes", false);
}

void MopupResultDialogUI::ShowEventCountDesc(int count) {
  // A count of 0 keeps the line hidden, though its text is still set.
  Show("RandomEventDes", count >= 1);
  Text text = Str(Lang(2450), count, Lang(2451));  // "There are", "new events on the map"
  Widgets::SetText(m_root, "RandomEventDes", text);
}

// Its note stands above it, or below it where there is no room.
void MopupResultDialogUI::OnItemEvent(Ref<ItemNormalUI> icon) {
  m_dropTipsBox->Hide();
  // A released icon arrives as null, and an icon may have no data; either way the old note is just
  // closed.
  auto item = icon ? icon->DialogData() : nullptr;
  if (!item) return;
  auto drop =
      PubMethod::GetDropInfoData(item->ItemId, static_cast<GameClient::ERewardType>(item->RewardType));
  if (!drop) return;
  constexpr float aside = 150;
  // The icon sits inside the scrolled list, so its position is converted to the window's own
  // space, where the note is placed.
  Vec3 at = m_root->ToLocal(icon->BoxGO()->Position());
  // The note moves towards the middle: an icon at 200 puts it at 50, one at -80 puts it at 70.
  at.y += at.y > 0 ? -aside : aside;
  m_dropTipsBox->Show(drop, at);
}
