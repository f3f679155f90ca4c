// The chat's windows: the strip with the newest lines, the window in which one writes, and the choice of
// channels for the strip. They show what they are given and report what is touched.
#pragma once

#include <optional>

#include "game/social/chat/ChatInfoUI.h"
#include "game/ui/UIBase.h"

class ChatDialogMgr;
class ScrollView;
class Table;
class TextInput;
class Toggle;

class ChatDialogMiniUI : public UIBase {
 public:
  explicit ChatDialogMiniUI(Back<ChatDialogMgr> callback);
  void SetPos(Vec3 position) { m_root->SetLocalPosition(position); }
  void AdjuestSize(float height);
  void ShowFriend(bool show) { m_root->Find("Btn_Friend")->SetActive(show); }
  void ShowChatInfo(const List<Ref<ChatInfoData>>& infos);

 private:
  void ScrollToNewest();

  Ref<GameObject> m_list;
  Ref<Table> m_table;
  ChatHistory m_history;
};

class ChatDialogPlusUI : public UIBase {
 public:
  explicit ChatDialogPlusUI(Back<ChatDialogMgr> callback);
  void InitChannelBtns(const std::vector<ChatChannelData>& channels);
  void ShowChatInfo(EChatType channel, const List<Ref<ChatInfoData>>& infos);
  void ShowUnReadBtn(Text text);  // "" hides it
  void LockScreen(bool lock);
  void ShowVoiceRecord(bool show);
  void ClearInput();
  void LeaveInput();

 private:
  struct ChannelButton {
    EChatType channel;
    Ref<GameObject> button;
  };

  void SelectChannelBtn(EChatType channel);

  Back<ChatDialogMgr> m_callback;
  Ref<ScrollView> m_content;
  Ref<Table> m_table;
  Ref<TextInput> m_input;
  ChatHistory m_history;
  std::vector<ChannelButton> m_channels;
  std::optional<EChatType> m_channel;  // that is shown
};

class ChatDialogSettingUI : public UIBase {
 public:
  ChatDialogSettingUI(Back<ChatDialogMgr> callback, const std::vector<ChatChannelData>& channels);
  void SetData();

 private:
  struct Entry {
    EChatType channel;
    Ref<Toggle> toggle;
  };

  void OnChannelSetting();

  Back<ChatDialogMgr> m_callback;
  std::vector<Entry> m_entries;
};
