// The lines of the chat, as its windows list them.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/social/chat/ChatDialogTypes.h"

class ChatDialogMgr;

// One line, made from the template of its look. Parts that a template lacks are left out.
class ChatInfoUI : public Shared {
 public:
  ChatInfoUI(Ref<GameObject> list, Ref<ChatInfoData> data, Back<ChatDialogMgr> callback);
  Ref<ChatInfoData> Data() const { return m_data; }
  void Destroy() { m_root->DestroyNow(); }

 private:
  void ShowContent(Back<ChatDialogMgr> callback);
  void ShowSender(Back<ChatDialogMgr> callback);

  Ref<GameObject> m_root;
  Ref<ChatInfoData> m_data;
};

// A whole history. Lines that are shown already keep their objects, so that a new message costs one line.
class ChatHistory {
 public:
  ChatHistory() = default;
  ChatHistory(Ref<GameObject> list, Back<ChatDialogMgr> callback) : m_list(list), m_callback(callback) {}
  void Show(const List<Ref<ChatInfoData>>& infos);

 private:
  Ref<GameObject> m_list;
  Back<ChatDialogMgr> m_callback;
  List<Ref<ChatInfoUI>> m_lines = List<Ref<ChatInfoUI>>::New();
};
