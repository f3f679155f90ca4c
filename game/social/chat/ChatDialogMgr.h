// ChatDialogMgr: the chat that floats above other screens. It decides where its windows show, which messages
// each of them lists and how a line reads, sends what the player writes, and does what links in it say. The
// messages themselves are ChatSystem's.
//
// What others wrote is shown as it stands: only links that this client makes, and those of the server's own
// messages, can be touched.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/social/chat/ChatDialogTypes.h"

class ChatDialogMiniUI;
class ChatDialogPlusUI;
class ChatDialogSettingUI;
class ChatRuneDialogUI;
struct ChatConfigData;

class ChatDialogMgr : public ServerListener, public Single<ChatDialogMgr> {
 public:
  ChatDialogMgr();

  void Update(double time);  // each frame
  void Show(bool show) { SwitchModel(show ? EChatDialogModel::Mini : EChatDialogModel::Hide); }
  void SwitchModel(EChatDialogModel model);
  void PutAway();  // back to its strip, if it is open
  void RefreshMyId();
  void Refresh();  // some lines have gone
  static bool IsSwitchedOn(EChatType channel);  // in the settings

  // Voice messages that would be played one after another; nothing plays them.
  void AddVoiceAutoPlay(const Ref<ChatMessage>& message);
  void StopAndClearVoiceAutoPlay() { m_voiceQueue.Clear(); }

  bool HandleMessage(Ref<GameEvent> evt) override;

  // --- What the windows report.
  void OnSetting();
  void OnVoice();
  void OnFace();
  void OnSubmit(Text content);
  void OnLockScreen();
  void OnShowPlus() { SwitchModel(EChatDialogModel::Plus); }
  void OnClosePlus();
  void OnChannel(EChatType channel);
  void OnClickUrlInLabel(Text url);
  void OnHeroClick(std::int64_t player);
  void OnInput();
  void OnChannelSetting();
  void OnFriend();
  void OnUnRead();
  void OnDragStarted() { Lock(true); }
  void OnPlayVoiceFile(Text) { StopAndClearVoiceAutoPlay(); }
  void OnKeyBoard();
  void OnPressRecord() { CheckCanChat(); }
  void OnReleaseRecord() {}

 private:
  // --- The windows.
  void OnSystemChanged();
  void ShowMini();
  void ShowPlus();
  void DestroyRes();
  void Refresh4Mini();
  void Refresh4Plus();
  void Lock(bool lock);

  // --- Their lines.
  bool ShowInChannel(const ChatMessage& message) const;
  void ForgetFamily();  // what its members said
  void OnFamilyLeft(std::int32_t ret);
  void OnDismissed(std::int32_t ret, List<std::int64_t> players);
  List<Ref<ChatMessage>> GetShownMessages() const;
  List<Ref<ChatInfoData>> GetChatInfo();
  Ref<ChatInfoData> GetChatInfoData(const Ref<ChatMessage>& message) const;
  int CountUnread() const;
  void HandleAddChatMessage(Ref<ChatMessage> message);

  bool CheckCanChat();

  // --- What links do, by the keys in their addresses.
  void LinkEventView(Text argument);
  void LinkEventJoinTeam(Text argument);
  void LinkEventClickPlayerName(Text argument);
  void LinkEventJoinFamily(Text) {}
  void LinkEventSendMsg(Text argument);
  void LinkEventJoinBrisko(Text argument);
  void LinkEventCreateBrisko(Text argument);
  void FightingBack(Text argument);
  void ShowRune(const Text& key);
  void HandlePlayerBaseInfoCmd(Ref<GameClient::SChatPlayer> info);

  Ref<ChatDialogMiniUI> m_chatDialogMiniUi;
  Ref<ChatDialogPlusUI> m_chatDialogPlusUi;
  Ref<ChatDialogSettingUI> m_chatDialogSettingUi;
  Ref<ChatRuneDialogUI> m_chatRuneDialogUI;
  Ref<ChatConfigData> m_curSysConfigData;  // none where no row says where the strip stands

  EChatDialogModel m_curModel = EChatDialogModel::Mini;
  EChatType m_curChatType = EChatType_World;
  bool m_curIsLocked = false;   // the window stays where the player reads
  Ref<ChatMessage> m_lastRead;  // the newest one that the window has shown
  std::int64_t m_myDBId = 0;
  double m_cooling = 0;  // seconds until the player may write again
  Queue<Ref<ChatMessage>> m_voiceQueue;
};
