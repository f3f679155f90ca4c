/*
 * Turns server events, changes of subsystem and reports from the chat windows into a display
 * model, a list of lines and outgoing commands. SwitchModel stores the model and shows the strip
 * or the window; both are filled by GetChatInfo, which filters the stored records by m_curModel
 * and m_curChatType, so these must be set before a refresh. The same pass moves m_lastRead, from
 * which the unread count is taken while the window is locked. Links travel the other way: the
 * helpers below write them as markup, and OnClickUrlInLabel takes them apart again.
 */
#include "game/social/chat/ChatDialogMgr.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"
#include "engine/scene/Clock.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/config/PreserveSetting.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/heroes/preview/CardTipsDialogMgr.h"
#include "game/items/runes/FuWenSysDataMgr.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/FamilyEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/native/model/Player.h"
#include "game/native/model/RuneBag.h"
#include "game/social/chat/ChatDialogUI.h"
#include "game/social/chat/ChatRuneDialogUI.h"
#include "game/social/chat/ChatSystem.h"
#include "game/social/chat/SocialTables.h"
#include "game/social/players/RoleClickManager.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

const Theme::Names channelNames{{"system", "notice"}, {"world", "map"}, {"legion", "castle"}};

// Seconds that OnSubmit puts into m_cooling after a line is sent.
constexpr double coolingTime = 5;
// OnSubmit refuses what exceeds this, so 100 itself still passes: 100 plain letters, or 50 that
// count twice.
constexpr int longestLine = 100;  // letters of other scripts count twice
constexpr const char* roomForTag = "\u3000 ";

// The order matters to the settings window: its SetData fills the toggles by position as system,
// world, family. A channel added or moved here has to be matched there.
std::vector<ChatChannelData> Channels() {
  // "System", "World", "Family"
  return {{EChatType_System, Lang(443)}, {EChatType_World, Lang(444)}, {EChatType_Family, Lang(445)}};
}
Text TagOf(EChatType channel) {
  return channel == EChatType_System   ? "system"
         : channel == EChatType_World  ? "world"
         : channel == EChatType_Family ? "legion"
                                       : "";
}

// Which channels the strip shows is kept for the account.
bool IsOnStrip(EChatType channel) {
  // Channels without a setting of their own, such as troop and team, end at false and so stay off
  // the strip.
  auto settings = PreserveSetting::GetInstance();
  return channel == EChatType_System   ? settings->SecondSystemChatOpen.Get()
         : channel == EChatType_World  ? settings->SecondWorldChatOpen.Get()
         : channel == EChatType_Family ? settings->SecondFamilyChatOpen.Get()
                                       : false;
}

bool MaySpeak() {
  return PubMethod::CheckSysOpen(ELimitSystemType_ChatSpeak);
}

bool IsVoice(const ChatMessage& message) {
  return message.sub_type_ == EChatSubType_Voip;
}

// --- Links: "[url=KEY#argument]text[/url]". What a player shows has the key "View" and "KIND|what".

// The argument may hold a player's name, and that any sign that would end the link.
constexpr std::pair<const char*, const char*> signs[] = {
    {"%", "%25"}, {"[", "%5B"}, {"]", "%5D"}, {"#", "%23"}, {"|", "%7C"}};

// The percent sign has to be replaced first, as the codes contain it. "A|B%" becomes "A|B%25" and
// then "A%7CB%25"; with the percent sign last, "%7C" would be spoilt to "%257C".
Text Encoded(Text text) {
  for (auto [sign, code] : signs) text = text.Replace(sign, code);
  return text;
}
// Goes through the table backwards, so that "%25" is undone last. A player's literal "%7C" was
// encoded as "%257C" and comes back as "%7C"; undoing "%25" first would go on to turn it into "|".
Text Decoded(Text text) {
  for (std::size_t i = std::size(signs); i-- > 0;) text = text.Replace(signs[i].second, signs[i].first);
  return text;
}

// The general wording serves both when the table is absent and when it has nothing for this type.
Text WordingOf(ELinkType type) {
  auto table = VNLocalDataManager::GetLocalDataMap<ChatLinkTextDataMap>();
  Text wording = table ? table->GetTextByLinkType(type) : Text("");
  return wording.IsEmpty() ? Lang(423) : wording;  // "{0} shows: {1}"
}

// Null when no shown rune is stored under the key, so callers have to test the result.
Ref<FuWenSysItemData> ShownRune(const Text& key) {
  auto rune = game_client_->show_runes_.Find(key);
  return rune ? New<FuWenSysItemData>(rune, false) : nullptr;
}

// A card's content is its id in digits, and an unknown card has an empty name. An unknown rune
// falls back to the text that came with the link, as do the other kinds.
Text NameOfShown(const LinkBlock& link) {
  if (link.linkType_ == ELinkType_Card) {
    auto card = getCardData(ParseInt32(link.str_content_).value_or(0));
    return card ? card->cardName_ : Text("");
  }
  auto rune = link.linkType_ == ELinkType_Rune ? ShownRune(link.str_content_) : nullptr;
  return rune ? RuneDetails(rune).name : link.getText();
}

// With the general wording, a card with content 12 shown by Ann reads "Ann shows: " and then the
// card's name, wrapped in a link whose argument is the number of the card kind, "|" and 12.
Text LineOf(const LinkBlock& link, const Text& sender) {
  Text markup = Str("[url=View#", ToInt(link.linkType_), "|", Encoded(link.str_content_), "]",
                    NameOfShown(link), "[/url]");
  // The sender goes in last, so a player's name that contains "{1}" is not itself filled with the
  // link.
  return WordingOf(link.linkType_).Replace("{1}", markup).Replace("{0}", TextLayout::Literal(sender));
}

// The server's own words may have markup; what players write shows as it is.
Text ContentOf(const ChatMessage& message) {
  Text content = "";
  if (!message.message_block_) return content;
  for (auto block : message.message_block_) {
    if (auto link = Cast<LinkBlock>(block)) {
      content = LineOf(*link, message.src_name_);
    } else {
      content =
          message.sub_type_ == EChatSubType_System ? block->getText() : TextLayout::Literal(block->getText());
    }
  }
  return content;
}

}  // namespace

ChatDialogMgr::ChatDialogMgr() {
  On(ServerEvents::HandleAddChatMessage, &ChatDialogMgr::HandleAddChatMessage);
  On(ServerEvents::HandlePlayerBaseInfoCmd, &ChatDialogMgr::HandlePlayerBaseInfoCmd);
  On(ServerEvents::handleFamilyLeaveRsp, &ChatDialogMgr::OnFamilyLeft);
  On(ServerEvents::handleFamilyDismissMembersRsp, &ChatDialogMgr::OnDismissed);
  Listen(EventMainType::ChangeSysReal);
}

// The change of subsystem is handled here, but the event still goes on to ServerListener like the
// others, and its result is what the caller gets.
bool ChatDialogMgr::HandleMessage(Ref<GameEvent> evt) {
  if (evt->EvtType == EventMainType::ChangeSysReal) OnSystemChanged();
  return ServerListener::HandleMessage(evt);
}

// Counts by the clock's frame step, not by the argument. The floor of 0 matters in the last frame:
// 0.01 left and a step of 0.03 give 0 instead of -0.02.
void ChatDialogMgr::Update(double) {
  m_cooling = std::max(m_cooling - Clock::Delta(), 0.0);
}

// Until this has run the id is 0, and the player's own lines are laid out like those of others.
// Dismissal from the family and clicks on oneself are recognised by the same id, so call it once
// the id is known.
void ChatDialogMgr::RefreshMyId() {
  m_myDBId = getPlayerDBId();
}

// --- The windows.

void ChatDialogMgr::OnSystemChanged() {
  // The subsystem's row in the table decides: with a row the strip comes back, even if the window
  // was open; without one the windows are destroyed. If there is no table at all, the strip shows
  // in the lobby and hides elsewhere.
  ESubSys system = VornCore::GetInstance()->CurSubSys();
  auto table = VNLocalDataManager::GetLocalDataMap<ChatConfigDataMap>();
  if (!table) return Show(system == ESubSys::LOBBY);
  m_curSysConfigData = table->Find(system);
  m_curSysConfigData ? Show(true) : DestroyRes();
}

// Leaves m_curModel as it is, which is why the refreshes test the window pointers as well as the
// model.
void ChatDialogMgr::DestroyRes() {
  auto destroy = [](auto& window) {
    // The member is emptied before Destroy runs, so a call that comes back from there finds no
    // window instead of one that is half gone.
    if (auto gone = std::exchange(window, nullptr)) gone->Destroy();
  };
  destroy(m_chatDialogMiniUi);
  destroy(m_chatDialogPlusUi);
  destroy(m_chatDialogSettingUi);
  if (auto gone = std::exchange(m_chatRuneDialogUI, nullptr)) gone->DestroyGo();
}

void ChatDialogMgr::SwitchModel(EChatDialogModel model) {
  // Stored before anything is shown, because the filter and the layout of the lines read it during
  // the refresh below.
  m_curModel = model;
  switch (model) {
    case EChatDialogModel::Mini:
      return ShowMini();
    case EChatDialogModel::Plus:
    // The two open models look alike; they differ in OnClosePlus, where this one ends hidden
    // instead of at the strip.
    case EChatDialogModel::PlusWithoutMini:
      return ShowPlus();
    case EChatDialogModel::Hide:
      // Hiding keeps the windows, so the next switch can use them again; DestroyRes is what lets
      // them go.
      if (m_chatDialogMiniUi) m_chatDialogMiniUi->Enable(false);
      if (m_chatDialogPlusUi) m_chatDialogPlusUi->Enable(false);
      if (m_chatDialogSettingUi) m_chatDialogSettingUi->Enable(false);
  }
}

void ChatDialogMgr::ShowMini() {
  if (m_chatDialogPlusUi) m_chatDialogPlusUi->Enable(false);
  // A window can still be held when its root is gone, so both are tested and a new one is made in
  // either case.
  if (!m_chatDialogMiniUi || !m_chatDialogMiniUi->GetRoot()) m_chatDialogMiniUi = New<ChatDialogMiniUI>(this);
  // Without a row the strip stays at the place and size it already has.
  if (auto place = m_curSysConfigData) {
    m_chatDialogMiniUi->SetPos({place->x, place->y, place->z});
    m_chatDialogMiniUi->AdjuestSize(place->height);
    m_chatDialogMiniUi->ShowFriend(place->showFriend);
  }
  Refresh4Mini();
}

void ChatDialogMgr::ShowPlus() {
  if (!m_chatDialogPlusUi || !m_chatDialogPlusUi->GetRoot()) {
    m_chatDialogPlusUi = New<ChatDialogPlusUI>(this);
    m_chatDialogPlusUi->InitChannelBtns(Channels());
  }
  // Opening starts unlocked. The lock is set after the window is made, so that its knob and
  // m_curIsLocked agree; the refresh then makes the window visible through ShowChatInfo.
  Lock(false);
  Refresh4Plus();
}

void ChatDialogMgr::Refresh4Mini() {
  // While the window is open this does nothing: new choices for the strip show up when SwitchModel
  // goes back to it and fills it again.
  if (m_curModel == EChatDialogModel::Mini && m_chatDialogMiniUi)
    m_chatDialogMiniUi->ShowChatInfo(GetChatInfo());
}

void ChatDialogMgr::Refresh4Plus() {
  if (m_curModel == EChatDialogModel::Hide || !m_chatDialogPlusUi) return;
  // GetChatInfo below marks the newest line as read, so nothing is left for the unread button to
  // announce.
  m_chatDialogPlusUi->ShowUnReadBtn("");
  m_chatDialogPlusUi->ShowChatInfo(m_curChatType, GetChatInfo());
}

void ChatDialogMgr::Refresh() {
  m_curModel == EChatDialogModel::Mini ? Refresh4Mini() : Refresh4Plus();
}

void ChatDialogMgr::Lock(bool lock) {
  m_curIsLocked = lock;
  if (m_chatDialogPlusUi) m_chatDialogPlusUi->LockScreen(lock);
}

// --- Their lines.

// The settings' names and what they hide don't match; both are as players know them.
bool ChatDialogMgr::IsSwitchedOn(EChatType channel) {
  // For example, with ArmyGroupChatOpen off the world channel counts as switched off. Channels
  // that have no switch, such as troop and team, count as on.
  auto settings = PreserveSetting::GetInstance();
  return channel == EChatType_System   ? settings->WorldChatOpen.Get()
         : channel == EChatType_World  ? settings->ArmyGroupChatOpen.Get()
         : channel == EChatType_Family ? settings->FriendChatOpen.Get()
                                       : true;
}

// The strip judges a message by its own channel, the window by the channel that is chosen there.
// The switch is tested for the chosen channel alone, so system messages still show among the
// world's when the system channel is switched off.
bool ChatDialogMgr::ShowInChannel(const ChatMessage& message) const {
  EChatType type = message.chat_type_;
  if (m_curModel == EChatDialogModel::Hide) return false;
  if (m_curModel == EChatDialogModel::Mini) return IsOnStrip(type);
  if (!IsSwitchedOn(m_curChatType)) return false;
  switch (m_curChatType) {
    case EChatType_World:
      // A message marked with ingore_in_world_ is kept out of this list only; its own channel and
      // the strip can still show it.
      return (type == EChatType_System || type == EChatType_World) && !message.ingore_in_world_;
    case EChatType_System:
    case EChatType_Family:
    case EChatType_Troop:
    case EChatType_Team:
      return type == m_curChatType;
    default:
      return false;
  }
}

// Empty records are passed over, so those who walk the list can use its messages untested.
List<Ref<ChatMessage>> ChatDialogMgr::GetShownMessages() const {
  return game_client_->chat_system_->chat_records_.FindAll(
      [this](auto& message) { return message && ShowInChannel(*message); });
}

// Has a side effect: the newest message listed becomes m_lastRead, or none if the list is empty.
// Whoever only wants to look or count must use GetShownMessages, or the unread lines would be
// taken as read.
List<Ref<ChatInfoData>> ChatDialogMgr::GetChatInfo() {
  auto messages = GetShownMessages();
  m_lastRead = messages.Count() ? messages.Last() : nullptr;
  auto infos = List<Ref<ChatInfoData>>::New();
  for (auto message : messages) infos.Add(GetChatInfoData(message));
  return infos;
}

Ref<ChatInfoData> ChatDialogMgr::GetChatInfoData(const Ref<ChatMessage>& message) const {
  auto info = New<ChatInfoData>();
  info->message = message;
  info->typeName = TagOf(message->chat_type_);
  info->content = ContentOf(*message);
  DateTime written = getDateTime(static_cast<double>(message->time_));
  // Lines of the server's current day show hours, minutes and seconds; older ones show month and
  // day without seconds. The day is the server's, not that of the device.
  info->timeStr = written.ToText(written.Date() == server_time().Date() ? "HH:mm:ss" : "MM/dd HH:mm");
  bool isOwn = message->src_id_ == m_myDBId;
  // The strip has no sides, so own lines and those of others look alike and the sender stands in
  // the text itself. System lines name no sender.
  if (m_curModel == EChatDialogModel::Mini) {
    info->type = IsVoice(*message) ? EChatInfoType::VoiceInMini : EChatInfoType::SimpleInMini;
    Text sender = message->sub_type_ == EChatSubType_System
                      ? Text("")
                      : Lang(424, {TextLayout::Literal(message->src_name_)});  // "{0}:"
    info->content = Str(roomForTag, sender, info->content);
  } else if (message->sub_type_ == EChatSubType_System) {
    info->type = EChatInfoType::SimpleInPlus;
  } else if (IsVoice(*message)) {
    info->type = isOwn ? EChatInfoType::VoiceInPlusR : EChatInfoType::VoiceInPlusL;
  } else {
    info->type = isOwn ? EChatInfoType::ComplexInPlusR : EChatInfoType::ComplexInPlusL;
  }
  return info;
}

// Counts what stands behind m_lastRead in the present list. With 5 messages and the last read one
// at index 2, 5 - 1 - 2 gives 2; a miss reported as -1 would count all 5.
int ChatDialogMgr::CountUnread() const {
  auto messages = GetShownMessages();
  return messages.Count() - 1 - messages.IndexOf(m_lastRead);
}

// The records go first and the refresh follows, since the lines are read from those records.
void ChatDialogMgr::ForgetFamily() {
  game_client_->chat_system_->Forget(EChatType_Family);
  Refresh();
}
void ChatDialogMgr::OnFamilyLeft(std::int32_t ret) {
  if (ret == FamilyResult::Done) ForgetFamily();
}
void ChatDialogMgr::OnDismissed(std::int32_t, List<std::int64_t> players) {
  // The dismissal of other members leaves the family's lines alone.
  if (players.Contains(m_myDBId)) ForgetFamily();
}

// The lines are read anew from the stored records, so the message has to be among them by now; the
// argument itself serves only the voice queue.
void ChatDialogMgr::HandleAddChatMessage(Ref<ChatMessage> message) {
  if (m_curModel == EChatDialogModel::Mini) return Refresh4Mini();
  if (m_curModel == EChatDialogModel::Hide) return;
  if (!m_curIsLocked || !m_chatDialogPlusUi) {
    Refresh4Plus();
  } else {
    // A locked window is not filled again, as that would scroll the reader away to the end. The
    // count may be 0, when the message belongs to another channel, and the empty text then hides
    // the button.
    int unread = CountUnread();
    m_chatDialogPlusUi->ShowUnReadBtn(unread ? Lang(425, {unread}) : Text(""));  // "{0} new messages"
  }
  if (message->chat_type_ == m_curChatType) AddVoiceAutoPlay(message);
}

void ChatDialogMgr::OnLockScreen() {
  Lock(!m_curIsLocked);
  // Fills the list again only if something was missed; otherwise the reader keeps the present
  // place when unlocking.
  if (!m_curIsLocked && CountUnread()) Refresh4Plus();
}
void ChatDialogMgr::OnUnRead() {
  Lock(false);
  Refresh4Plus();
}

void ChatDialogMgr::OnChannel(EChatType channel) {
  if (!m_chatDialogPlusUi) return;
  // Set before the refresh, which filters by it. The lock is released too, since it held a place
  // in the list that is being left.
  m_curChatType = channel;
  Lock(false);
  Refresh4Plus();
}

void ChatDialogMgr::OnClosePlus() {
  StopAndClearVoiceAutoPlay();
  if (m_curModel == EChatDialogModel::PlusWithoutMini) return SwitchModel(EChatDialogModel::Hide);
  SwitchModel(EChatDialogModel::Mini);
}

void ChatDialogMgr::PutAway() {
  // Without this test a hidden chat would be sent through OnClosePlus, which would bring the strip
  // up.
  if (m_curModel == EChatDialogModel::Plus || m_curModel == EChatDialogModel::PlusWithoutMini) OnClosePlus();
}

void ChatDialogMgr::OnSetting() {
  if (!m_chatDialogSettingUi || !m_chatDialogSettingUi->GetRoot()) {
    auto channels = Channels();
    // Channels() gives a fresh list, so the longer names stay in this window and do not reach the
    // channel buttons.
    for (auto& channel : channels) channel.name = channel.name + Lang(429);  // "shown (behind the name of..."
    m_chatDialogSettingUi = New<ChatDialogSettingUI>(this, channels);
  }
  // Done at each opening, so toggles changed but not confirmed last time go back to what is saved.
  m_chatDialogSettingUi->SetData();
}

void ChatDialogMgr::OnChannelSetting() {
  Refresh4Mini();
}

void ChatDialogMgr::OnFriend() {
  GoTo(ELimitSystemType_Friend);
}

// --- Writing.

bool ChatDialogMgr::CheckCanChat() {
  // The first obstacle found is the one that is told: the right to speak, then the wait, then what
  // the chosen channel asks for. OnPressRecord ignores the result and calls this for the message
  // alone.
  Text refusal = "";
  if (!MaySpeak()) {
    refusal = PubMethod::GetUnOpenWarningString(ELimitSystemType_ChatSpeak, true);
  } else if (m_cooling > 0) {
    refusal = Lang(433);  // "Please wait a little before you write again"
  } else if (m_curChatType == EChatType_Family &&
             !(game_client_->family_data_ && game_client_->family_data_->family_id_)) {
    refusal = Lang(435);  // "Join a family first"
  } else if (m_curChatType == EChatType_System) {
    refusal = Lang(434);  // "You can't write here"
  } else if (m_curChatType == EChatType_Troop && !game_client_->team_info_) {
    refusal = Lang(436);  // "Join a team to write here"
  }
  Toast(refusal);
  return refusal.IsEmpty();
}

// A refused line stays in the input and starts no wait, because clearing and cooling come after
// the sending.
void ChatDialogMgr::OnSubmit(Text content) {
  if (!CheckCanChat()) return;
  if (content.IsEmpty()) return Toast(431);                                   // "Please write something"
  if (PubMethod::GetStringUtf8Len(content) > longestLine) return Toast(432);  // "Too long: 50 characters..."
  Lock(false);                                                                // who speaks sees it
  ChatSystem::sendChat(m_curChatType, content);
  m_chatDialogPlusUi->ClearInput();
  m_cooling = coolingTime;
}

// A player who may not speak yet is told so on touching the input, and loses focus and text at
// once instead of being refused after writing.
void ChatDialogMgr::OnInput() {
  if (MaySpeak()) return;
  Toast(PubMethod::GetUnOpenWarningString(ELimitSystemType_ChatSpeak, true));
  m_chatDialogPlusUi->LeaveInput();
  m_chatDialogPlusUi->ClearInput();
}

void ChatDialogMgr::OnFace() {
  Toast(430);  // "Emojis can't be used yet"
}
void ChatDialogMgr::OnVoice() {
  m_chatDialogPlusUi->ShowVoiceRecord(true);
}
void ChatDialogMgr::OnKeyBoard() {
  m_chatDialogPlusUi->ShowVoiceRecord(false);
}

void ChatDialogMgr::AddVoiceAutoPlay(const Ref<ChatMessage>& message) {
  auto settings = PreserveSetting::GetInstance();
  bool plays = (message->chat_type_ == EChatType_World && settings->WorldChatOpen) ||
               (message->chat_type_ == EChatType_Private && settings->FriendChatOpen) ||
               (message->chat_type_ == EChatType_Family && settings->ArmyGroupChatOpen) ||
               (message->chat_type_ == EChatType_Team && settings->QueueChatOpen);
  if (!IsVoice(*message) || !plays || message->src_id_ == m_myDBId) return;
  m_voiceQueue.Enqueue(message);
  m_voiceQueue.Dequeue();
}

// --- Links.

void ChatDialogMgr::OnClickUrlInLabel(Text url) {
  static const std::pair<const char*, void (ChatDialogMgr::*)(Text)> actions[] = {
      {"View", &ChatDialogMgr::LinkEventView},
      {"JoinTeam", &ChatDialogMgr::LinkEventJoinTeam},
      {"ClickPlayerName", &ChatDialogMgr::LinkEventClickPlayerName},
      {"JoinFamily", &ChatDialogMgr::LinkEventJoinFamily},
      {"SendMsg", &ChatDialogMgr::LinkEventSendMsg},
      {"JoinBrisko", &ChatDialogMgr::LinkEventJoinBrisko},
      {"CreateBrisko", &ChatDialogMgr::LinkEventCreateBrisko},
      {"FightingBack", &ChatDialogMgr::FightingBack}};
  // "View#3|12" splits into "View" and "3|12". Only the second part is passed on, so a "#" inside
  // an argument has to be encoded. Addresses without "#" and unknown keys do nothing.
  auto parts = url.Split("#");
  if (parts.Count() < 2) return;
  for (auto& [key, action] : actions) {
    if (parts[0] == key) return (this->*action)(parts[1]);
  }
}

void ChatDialogMgr::LinkEventView(Text argument) {
  auto parts = argument.Split("|");
  if (parts.Count() < 2) return;
  int kind = ParseInt32(parts[0]).value_or(-1);
  // Runes come first because their key is text and may hold encoded signs; cards and items have
  // plain numbers, which are parsed below.
  if (kind == ToInt(ELinkType_Rune)) return ShowRune(Decoded(parts[1]));
  auto sid = ParseInt32(parts[1]);
  if (kind == ToInt(ELinkType_Card) && sid) CardTipsDialogMgr::ShowTips(*sid, true);
  // Cards end here too, their kind not being that of an item. Unknown items are dropped before any
  // tips are asked for.
  if (kind != ToInt(ELinkType_Item) || !sid || !getItemData(*sid)) return;
  auto tips = CommonTipsManager::GetInstance();
  tips->showTips(VornCore::GetInstance()->GetUICameraGO(), PubMethod::GetItemNormalData(*sid));
  tips->LetGo();
}

void ChatDialogMgr::ShowRune(const Text& key) {
  auto rune = ShownRune(key);
  if (!rune) return;
  // The old dialog goes only once the new rune is found, so a link to an unknown rune leaves the
  // open one standing.
  if (m_chatRuneDialogUI) m_chatRuneDialogUI->DestroyGo();
  m_chatRuneDialogUI = New<ChatRuneDialogUI>(PubMethod::OnScreen("ChatDialog/ChatRuneDialog"));
  m_chatRuneDialogUI->SetDialogInfo(rune);
}

void ChatDialogMgr::LinkEventJoinTeam(Text argument) {
  if (game_client_->team_info_) return Toast(427);  // "You are in a team already"
  VornCore::HandleGMCmd(Str("team_join ", argument));
  Toast(428);  // "You asked to join the team"
}

void ChatDialogMgr::LinkEventClickPlayerName(Text argument) {
  OnHeroClick(ParseInt64(argument).value_or(0));
}
void ChatDialogMgr::LinkEventSendMsg(Text argument) {
  VornCore::HandleGMCmd(argument);
}

void ChatDialogMgr::LinkEventJoinBrisko(Text) {
  PubMethod::JoinTlGroup(PubMethod::GetTlGroupId());
}
void ChatDialogMgr::LinkEventCreateBrisko(Text) {
  auto family = game_client_->family_data_;
  // For anyone but the family's leader the link does nothing and gives no message.
  if (family && family->leader_id_ == m_myDBId) {
    PubMethod::CreateTlGroup(PubMethod::GetTlGroupId());
  }
}

void ChatDialogMgr::FightingBack(Text argument) {
  // The argument 77 makes the command "requestBattleReplay 1 77".
  WatchBattle(Str("requestBattleReplay 1 ", argument));
}

// The first half of opening a player's menu: this sends the request, and HandlePlayerBaseInfoCmd
// shows the menu when the answer comes.
void ChatDialogMgr::OnHeroClick(std::int64_t player) {
  if (player == m_myDBId) return Toast(437);  // "That is yourself"
  VornCore::HandleGMCmd(Str("request_player_base_info ", player));
}

// Copies the answer into the type that showFunctionUI takes. Nothing ties it to a particular
// click, so an answer opens the menu whoever asked for it.
void ChatDialogMgr::HandlePlayerBaseInfoCmd(Ref<SChatPlayer> info) {
  auto player = New<LobbyPlayerInfo>();
  player->m_playerName = info->src_name_;
  player->m_playerLv = info->level_;
  player->m_vipLevel = info->vip_level_;
  player->m_playerType = info->pro_id_;
  player->headIconId = info->head_id_;
  player->faminlyName = info->family_name_;
  player->familyId = info->family_id_;
  player->m_dbPlayerID = info->db_id_;
  RoleClickManager::GetInstance()->showFunctionUI(player, VNEnum::PlayerSceneEnum::Chat, {270, 0, 0});
}
