/*
 * Fills the mailbox screen from ready-made data and passes touches on as callbacks. The
 * constructor finds the parts once and wires the buttons; SetData then fills the list through a
 * pool of cells, and ShowDetail fills the letter beside it. No letter is changed here: what a
 * touch leads to is up to whoever set the callbacks.
 */
#include "game/social/mail/EMailDialogUI.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

namespace {

const Theme::Names names{{"mailbox_1", "mail"}, {"mailbox_2", "scroll"}};

}  // namespace

EmailBoxUI::EmailBoxUI(Ref<GameObject> box) : m_box(box) {
  // The id is read at the touch, so a cell that is reused reports the letter it shows now.
  AddBtnMsg(m_box, {this, [this](Ref<GameObject>) { OnClick(m_emailId); }});
}

void EmailBoxUI::Show(Ref<EmailBoxData> data) {
  m_emailId = data->EmailId;
  Widgets::SetText(m_box, "Label_SentPerson", data->SendPerson);
  Widgets::SetText(m_box, "Label_EMailName", data->EmailName);
  Widgets::SetText(m_box, "Label_SentDate", data->SendDate);
  // Despite its name this sprite follows the gifts: a letter that was read but still holds
  // something shows it. Reading changes Sprite_Mail instead.
  m_box->Find("Sprite_UnRead")->SetActive(!data->IsCollected);
  GetComponentByName<Sprite>(m_box, "Sprite_Mail")->SetSpriteName(data->IsRead ? "mailbox_2" : "mailbox_1");
  m_box->Get<Toggle>()->SetValue(data->IsSelected);
}

EMailDialogUI::EMailDialogUI() : UIBase("EMailDialog/EMailDialog") {
  m_detail = m_root->Find("EmailDetailDialog");
  m_content = GetComponentByName<Label>(m_detail, "Label_EMailContent");
  m_rows = {m_root->Find("Panel_EMailList"), PubMethod::Template("EMailDialog/EmailDialogBox")};
  m_attachments = {m_detail->Find("Panel_AccessoryList"), PubMethod::Template("EMailDialog/Attachment")};
  // OnClose and the others are looked up at the touch, so they can be set after the dialog has
  // been made.
  AddBtnMsg(m_root, "Btn_Close", {this, [this](Ref<GameObject>) { OnClose(); }});
  AddBtnMsg(m_root, "Btn_GetAll", {this, [this](Ref<GameObject>) { OnGetAll(); }});
  AddBtnMsg(m_detail, "Btn_Confirm", {this, [this](Ref<GameObject>) { OnDialogBtnClick(); }});
}

void EMailDialogUI::SetData(List<Ref<EmailBoxData>> rows) {
  m_root->Find("NoMail")->SetActive(rows.Count() == 0);
  m_root->Find("Btn_GetAll")->SetActive(rows.FindIndex([](auto& row) { return !row->IsCollected; }) >= 0);
  m_rows.Show(rows, [this](EmailBoxUI& cell, const Ref<EmailBoxData>& row) {
    cell.Show(row);
    // OnEmailBoxClick has to be set before the cells are filled, or they get an empty callback.
    cell.OnClick = OnEmailBoxClick;
  });
}

// What follows the text moves with its height.
void EMailDialogUI::ShowDetail(Ref<EMailDetailDialogData> data) {
  m_detail->SetActive(true);
  // Measured before the new text goes in, since only the difference moves the bottom. Going from
  // 100 to 160 lowers it by 60, and a next text of 80 raises it by 80, so the moves add up to the
  // right place for whatever text is shown.
  int height = m_content->GetHeight();
  Widgets::SetText(m_detail, "Label_Title", data->Title);
  Widgets::SetText(m_detail, "Label_ContentStart", data->StartContent);
  m_content->SetText(data->Content);
  Widgets::SetText(m_detail, "Label_EMailEND", data->EndContent);
  Ref<GameObject> bottom = m_detail->Find("Bottom");
  Vec3 grown = {0, static_cast<float>(m_content->GetHeight() - height), 0};
  bottom->SetLocalPosition(bottom->LocalPosition() - grown);
  m_detail->Find("Accessory")->SetActive(data->ItemDataList.Count() > 0);
  if (data->ItemDataList.Count())
    m_attachments.Show(data->ItemDataList, [](RewardIcon& icon, auto thing) { icon.Icon()->Show(thing); });
  Widgets::SetText(m_detail, "Label_Confirm", Lang(data->ItemDataList.Count() ? 520 : 79));
  // Comes last, when the texts and the attachments already have their new sizes.
  GetComponentByName<ScrollView>(m_detail, "Panel_Letter")->ResetPosition();
}
