/*
 * Makes the chat's lines out of templates and keeps a list of them in step with a history.
 * ChatHistory::Show compares the lines it holds with the new list, destroys those that no longer
 * fit and makes a ChatInfoUI for each entry missing at the end. A ChatInfoUI instantiates its
 * template under the list, then fills in the content and, where there is a head, the sender.
 * Touches on links, the voice button and the head are handed to the callback.
 */
#include "game/social/chat/ChatInfoUI.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/social/chat/BubbleText.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ClickUrlInLabel.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace VNCommonFunc;

namespace {

const Theme::Names bubbleNames{{"qipao_xitong", "plate"}, {"qipao_duiwu", "plate"}};

// The constructor indexes this with ToInt(data->type), so the order must stay that of the enum,
// and a new type needs its path at the same position.
constexpr const char* templates[] = {  // by EChatInfoType
    "ChatDialog/ChatInfoSimpleInMini",   "ChatDialog/ChatInfoSimpleInPlus",
    "ChatDialog/ChatInfoComplexInPlusL", "ChatDialog/ChatInfoComplexInPlusR",
    "ChatDialog/ChatInfoVoiceInMini",    "ChatDialog/ChatInfoVoiceInPlusL",
    "ChatDialog/ChatInfoVoiceInPlusR"};

}  // namespace

ChatInfoUI::ChatInfoUI(Ref<GameObject> list, Ref<ChatInfoData> data, Back<ChatDialogMgr> callback)
    : m_root(PubMethod::GetInstanceGObyPath(templates[ToInt(data->type)], list)), m_data(data) {
  if (auto type = GetComponentByName<Sprite>(m_root, "Sprite_Type")) type->SetSpriteName(data->typeName);
  ShowContent(callback);
  ShowSender(callback);
}

void ChatInfoUI::ShowContent(Back<ChatDialogMgr> callback) {
  Ref<Label> content = GetComponentByName<Label>(m_root, "Label_Content");
  SetBubbleText(content, m_data->content);
  if (auto links = content->Owner()->Get<ClickUrlInLabel>()) {
    links->OnClickUrlInLabelEvent = {this, [callback](Text url) { callback->OnClickUrlInLabel(url); }};
  }
  auto bubble = GetComponentByName<Sprite>(m_root, "Sprite_Content");
  if (bubble && m_data->type == EChatInfoType::SimpleInPlus) {
    // Only SimpleInPlus has its plate chosen here; a bubble of another type keeps the sprite of
    // its template.
    bubble->SetSpriteName(m_data->message->chat_type_ == EChatType_System ? "qipao_xitong" : "qipao_duiwu");
  }
  if (m_root->Find("Btn_Voice")) {
    AddBtnMsg(m_root, "Btn_Voice",
              {this, [this, callback] { callback->OnPlayVoiceFile(m_data->message->file_id_); }});
  }
}

void ChatInfoUI::ShowSender(Back<ChatDialogMgr> callback) {
  auto head = GetComponentByName<TextureWidget>(m_root, "Texture_Icon");
  // A template without a head shows no sender at all. One with a head must also have VipNum, whose
  // component is used below without a check.
  if (!head) return;
  const ChatMessage& message = *m_data->message;
  head->SetMaterial(PubMethod::GetPlayerIconMaterialById(message.src_head_icon_));
  PubMethod::ShowPlayerHeadBox(message.src_head_icon_, GetComponentByName<Sprite>(m_root, "Sprite_HeadBox"),
                               nullptr, GetComponentByName<Sprite>(m_root, "Sprite_VIP"));
  Widgets::SetName(m_root, "Label_Name", message.src_name_);
  Widgets::SetText(m_root, "Label_Time", m_data->timeStr);
  GetComponentByName<UISpriteLabel>(m_root, "VipNum")->SetText(Str(message.src_vip_level_));
  AddBtnMsg(head->Owner(), {this, [this, callback] { callback->OnHeroClick(m_data->message->src_id_); }});
}

void ChatHistory::Show(const List<Ref<ChatInfoData>>& infos) {
  // The type counts too, because it decides the template. A change of timeStr alone doesn't
  // rebuild a line.
  auto shows = [](const ChatInfoUI& line, const ChatInfoData& info) {
    return line.Data()->message == info.message && line.Data()->type == info.type;
  };
  // The oldest ones fall away.
  while (m_lines.Count() && !(infos.Count() && shows(*m_lines[0], *infos[0]))) {
    m_lines[0]->Destroy();
    m_lines.RemoveAt(0);
  }
  // With lines A B C and infos B C D, the loop above has destroyed A; B and C match, so same is 2
  // and only D is made. An empty infos leaves no line.
  int same = 0;
  while (same < std::min(m_lines.Count(), infos.Count()) && shows(*m_lines[same], *infos[same])) ++same;
  // Reached when something was taken out of the middle: A B C turning into A C gives same = 1, so
  // B and C go and C is made anew at the end.
  while (m_lines.Count() > same) {
    m_lines.Last()->Destroy();
    m_lines.RemoveAt(m_lines.Count() - 1);
  }
  for (int i = same; i < infos.Count(); ++i) m_lines.Add(New<ChatInfoUI>(m_list, infos[i], m_callback));
}
