/*
 * Runs the player's page and the settings as one system. EnterSys loads the dialog, and every
 * button in it comes back through OnBtnClick, which turns a setting, opens a panel or sends a text
 * command to the server. The answers arrive in the handlers bound in RegisterHandler, and these
 * update the dialog. m_dialogUI exists only from the end of loading until HideDialog, so whatever
 * may run outside that time has to check it. m_isOnSettings remembers which of the two pages to
 * show.
 */
#include "game/tools/SettingSysDialog.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialResults.h"
#include "engine/motion/Clip.h"
#include "engine/stage/Camera.h"
#include "engine/ui/TextInput.h"
#include "game/activities/exchanges/ExpExchangeSys.h"
#include "game/activities/gifts/ExchangeInfoUI.h"
#include "game/appearance/titles/TitleManagerSys.h"
#include "game/config/PreserveSetting.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/SecretarySysDialog.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/login/SucceedGuideDialog.h"
#include "game/login/XSDKMgr.h"
#include "game/login/ZGPlatform.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/Player.h"
#include "game/resources/AssetBundlePoolMgr.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/social/sharing/FlauntPanel.h"
#include "game/tools/ChangeNameDialog.h"
#include "game/tools/DuelSettingUI.h"
#include "game/tools/HeadIconUI.h"
#include "game/tools/PushSettingUI.h"
#include "game/tools/ServiceUI.h"
#include "game/tools/SettingPanel.h"
#include "game/tools/SettingSysDialogUI.h"
#include "game/tools/SettingSysPara.h"
#include "game/tools/SysSettingDialog.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/CostMoneyDialog.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

// Fetched anew at each use. Callers use the result without a check, so a player has to be there
// while the system runs.
Ref<SUserPlayer> Self() {
  return game_client_->player_;
}

int RenamePrice() {
  return TruncateToInt(getGlobalVar("GV_PlayerReName_Cost"));
}

// How far the player is on the way to the next level.
struct Experience {
  float part = 0;
  Text text = "";
};
// With 300 of 1200 the bar stands at 0.25. Once the experience reaches what the level needs, the
// text with the id atMost replaces the numbers, and the part may be 1 or more. Without a row for
// the level both stay empty.
Experience ExperienceOf(const Ref<SPlayerExpData>& level, int atMost) {
  if (!level) return {};
  int now = TruncateToInt(Self()->player_exp_), next = TruncateToInt(level->next_exp_);
  return {static_cast<float>(Self()->player_exp_ / level->next_exp_),
          now < next ? PubMethod::ASlashB(now, next) : Lang(atMost)};
}

// One word of a command: no blanks, and nothing that would begin another line.
Text AsWord(Text text) {
  std::string word;
  // Carriage returns go first, so that a Windows line end turns into one mark and not two.
  Text lines = text.Replace("\r", "");
  for (char c : lines.View()) {
    // Where char is signed, the bytes of Japanese text in UTF-8 are negative. Without the test for
    // c > 0 they would count as blanks and the text would be lost.
    bool isBlank = c == ' ' || (c > 0 && c < ' ');
    isBlank ? word += "&nbsp" : word += c;
  }
  return Text(word);
}

}  // namespace

SettingSysDialog::SettingSysDialog() : SubSysBase(ESubSys::SettingSys) {}

// --- As a system.

void SettingSysDialog::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(EventMainType::XSDKEvent, this);
  // Runs when the bundle has arrived; the para given to the request comes back as paras[0].
  auto loaded = [this](Ref<Shared> tree, Values paras) {
    Ref<GameObject> camera = VornCore::GetInstance()->GetUICameraGO();
    m_dialogUI = New<SettingSysDialogUI>(PubMethod::GetInstanceGobyPrefab(Cast<GameObject>(tree), camera),
                                         SettingCallback{this, &SettingSysDialog::OnBtnClick});
    auto request = Cast<SettingSysPara>(paras[0].As<Ref<ChangeSysPara>>());
    // The wish is cleared in the para itself, so entering again with the same para doesn't open
    // the dialog for the name a second time.
    ShowSettingSysDialog(request && std::exchange(request->OpenChangeNameDlg, false));  // not on the way back
    // The player's page is built in any case. The settings are then laid over it if they were open
    // last, as m_isOnSettings isn't reset on leaving.
    if (m_isOnSettings) ShowSysSetting();
  };
  VornCore::GetInstance()->GetAssetBundlePoolMgr()->GetAssetBundleByPath("SettingDialog/SettingDialog",
                                                                         {this, loaded}, {para});
}

void SettingSysDialog::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  // There is nothing to refresh until the bundle has been loaded.
  if (m_deltaTime > 0 && m_dialogUI) RefreshPowerInfoUI();
}

void SettingSysDialog::ExitSys() {
  SubSysBase::ExitSys();
  // Besides its own dialog, the system closes the windows that can be opened from it, since they
  // are kept by other singletons.
  HideDialog();
  PublicDialogSys::GetInstance()->HideAllSysTypeDialog();
  ExpExchangeSys::GetInstance()->CloseWindow();
}

// Copes with a figure or dialog that hasn't been loaded yet. Setting m_dialogUI to null is what
// stops UpdateSys and the handling of messages from using it.
void SettingSysDialog::HideDialog() {
  if (m_player) m_player->UnInstantiate();
  m_player = nullptr;
  Destroy(m_camera);
  m_camera = nullptr;
  if (m_dialogUI) m_dialogUI->HideUI();
  m_dialogUI = nullptr;
  SecretarySysDialog::GetInstance()->Destroy();
  TitleManagerSys::GetInstance()->Destroy();
}

void SettingSysDialog::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleRandomName, &SettingSysDialog::HandleRandomName);
  On(ServerEvents::handlePlayerRenameRsp, &SettingSysDialog::HandlePlayerRename);
  On(ServerEvents::handleChangeHeadIcon, &SettingSysDialog::HandleChangeHeadIcon);
  On(ServerEvents::handleResetApplyPvpSetting, &SettingSysDialog::HandleResetApplyPvpSetting);
  On(ServerEvents::handleRQRequestSwitchRsp, &SettingSysDialog::AckPushInfo);
  On(ServerEvents::handleRQModifySwitchRsp, &SettingSysDialog::AckSwitchStatu);
  On(ServerEvents::handleFeedback, &SettingSysDialog::HandleFeedback);
  On(ServerEvents::handleCdKeyRewards, &SettingSysDialog::HandleCdKeyRewards);
}

bool SettingSysDialog::HandleMessageImpl(Ref<GameEvent> evt) {
  // Without a dialog the other events are dropped here; the handlers below use m_dialogUI without
  // a check of their own.
  if (evt->EvtType != EventMainType::XSDKEvent) return m_dialogUI && SubSysBase::HandleMessageImpl(evt);
  bool isBound = evt->Para.As<Ref<XSDKPara>>()->EventType == XSDKEvent::BindUser;
  // A newly bound account changes the label of its button. The event counts as handled even if no
  // dialog is there to show it.
  if (isBound && m_dialogUI) m_dialogUI->SysSetting->RefreshBindMailBtnLabel();
  return isBound;
}

// --- Buttons.

namespace {

// Turns a setting to its next value. False for buttons that do something else, as below.
bool TurnSetting(SettingDialogEventType type) {
  using Event = SettingDialogEventType;
  // The level goes 0, 1, 2 and back to 0.
  constexpr int roleEffects = 3;
  auto settings = PreserveSetting::GetInstance();
  auto audio = VornCore::GetInstance()->GetAudioMgr();
  auto flip = [](Stored<bool>& value) { value = !value; };
  switch (type) {
    case Event::SetMusic:
      flip(settings->GameMusicOpen);
      // The value has been flipped already, so the sound system gets the new state.
      audio->EnableMusic(settings->GameMusicOpen);
      break;
    case Event::SetSound:
      flip(settings->GameAudioOpen);
      audio->EnableAudio(settings->GameAudioOpen);
      break;
    case Event::World:
      flip(settings->WorldChatOpen);
      break;
    case Event::ArmyGroup:
      flip(settings->ArmyGroupChatOpen);
      break;
    case Event::FriendShip:
      flip(settings->FriendChatOpen);
      break;
    case Event::Queue:
      flip(settings->QueueChatOpen);
      break;
    case Event::ParticleQulity:
      settings->SetOpenParticleEffect(!settings->OpenParticleEffect());
      break;
    case Event::CameraEffect:
      settings->SetOpenCameraEffect(!settings->OpenCameraEffect());
      break;
    case Event::SetOutLine:
      settings->SetOpenOutLine(!settings->OpenOutLine());
      break;
    case Event::RoleEffect:
      settings->SetRoleEffectLevel((settings->RoleEffectLevel() + 1) % roleEffects);
      break;
    default:
      return false;
  }
  return true;
}

}  // namespace

void SettingSysDialog::OnBtnClick(SettingDialogEventType type, Values arguments) {
  // Any turned setting redraws the whole page from the stored values, so no switch has to be
  // updated by itself.
  if (TurnSetting(type)) return ShowSysSetting();
  // Each step returns false for a button that isn't its own, which passes it on to the next.
  // OnSettingsPage is the last and ignores what it doesn't know.
  if (!OnPlayersPage(type, arguments)) OnSettingsPage(type);
}

// ChangeName needs a bool in the arguments, and ChangeHeadIcon the ids of picture and frame in
// this order. Buttons bound by BindButtons carry no arguments, so these two have to be sent in
// another way.
bool SettingSysDialog::OnPlayersPage(SettingDialogEventType type, const Values& arguments) {
  using Event = SettingDialogEventType;
  auto showTitle = [this](Text title) {
    // The title window keeps this callback, and the dialog may be gone by the time it is called.
    if (m_dialogUI) m_dialogUI->ShowTitleLabel(title.IsEmpty() ? Lang(2632) : title);  // "No title"
  };
  switch (type) {
    case Event::ForChangeName:
      ShowChangeNameDialog(PubMethod::CanRenameWithRenameCard());
      break;
    case Event::ChangeName:
      ChangeNameEvt(arguments[0].As<bool>());
      break;
    case Event::RandomName:
      RandomNameEvt();
      break;
    case Event::ForChangeHeadIcon:
      ShowChangeHeadIconDialog();
      break;
    case Event::ChangeHeadIcon:
      ChangeHeadIcon(arguments[0].As<int>(), arguments[1].As<int>());
      break;
    case Event::TitleManaget:
      TitleManagerSys::GetInstance()->Show({this, showTitle});
      break;
    case Event::Flaunt:
      New<FlauntPanel>(m_dialogUI->Find("FlauntPanel"))->Show(PubMethod::GetBattleFightValue());
      break;
    case Event::ExpExchange:
      OpenExpExchange();
      break;
    default:
      return false;
  }
  return true;
}

void SettingSysDialog::OnSettingsPage(SettingDialogEventType type) {
  using Event = SettingDialogEventType;
  switch (type) {
    case Event::Close:
      PubMethod::ToLobby();
      return;
    case Event::CloseDialog:
      return m_dialogUI->HideDialog();
    case Event::ToLogin:
      // Leaves at once, while LogOut below asks the player first.
      m_dialogUI->HideDialog();
      return PubMethod::ToLoginCall(LoginType::ReLogin);
    case Event::LogOut:
      return AskToLogOut(2540);
    case Event::TgPlayerInfo:
      // Entering the system again then stays on the player's page.
      m_isOnSettings = false;
      return m_dialogUI->ShowPlayerInfoDialog();
    case Event::TgSysSetting:
      return ShowSysSetting();

    case Event::Notice:
      return Notice();
    case Event::Assistant:
      return SecretarySysDialog::GetInstance()->Show();
    case Event::BtnPush:
      // Only asks for the switches. The panel is shown when AckPushInfo gets them.
      return VornCore::HandleGMCmd("RQRequestSwitch ");
    case Event::BtnDuel:
      return m_dialogUI->Show("DuelSetting");
    case Event::GiftExchange:
      return m_dialogUI->Show("ExchangeInfo");
    case Event::SubmitGiftExchange:
      return SendGiftMessageEvt();
    case Event::BtnService:
      return m_dialogUI->Show("Support");
    case Event::SubmitServiceForm:
      return SendServiceMessageEvt();
    case Event::BtnRule:
      return m_dialogUI->ShowRule(1);
    case Event::BtnPolicy:
      return m_dialogUI->ShowRule(2);
    case Event::BtnRate:
      return m_dialogUI->ShowRule(3);
    case Event::BtnSucceed:
      // A bound account sees its data for the transfer, any other is led to binding first.
      return Xsdk::ZGPlatform::CheckBindingState() ? SucceedGuideDialog::GetInstance()->ShowSucceedAccount()
                                                   : SucceedGuideDialog::GetInstance()->ShowSucceedGuide();
    case Event::GameAnnouncement:
    case Event::SetVoice:
      return Toast(2544);  // "This is still being prepared"
    default:               // a survey, which nobody holds
      return;
  }
}

// --- The player's page, which is filled once the figure stands.

void SettingSysDialog::ShowSettingSysDialog(bool openChangeNameDlg) {
  auto player = Self();
  // The camera has to exist before the figure, which is placed in front of it when loaded.
  m_camera = PubMethod::GetInstanceGObyPath("SharePrefab/NormalRenderCamera", nullptr);
  Text model = PubMethod::GetPlayerResByProfession(player->player_pro_id_);
  Ref<Clip> idle = PubMethod::GetSystemCommonAnimClip(model, "_Panel_Idle");
  // Runs once the figure is loaded. It holds copies of the clip and the flag, as this method has
  // returned by then.
  auto loaded = [=, this](Ref<Shared>, Values paras) {
    m_player = paras[0].As<Ref<CharacterAnimPlayer>>();
    m_player->SetAvatarPos({}, {}, m_camera);
    m_player->Play(idle);
    ShowPlayer();
    // Comes after ShowPlayer, so the dialog for the name lies over a page that is already filled.
    if (openChangeNameDlg || m_dialogUI->ChangeName->IsAsLeft())
      ShowChangeNameDialog(PubMethod::CanRenameWithRenameCard());
  };
  New<CharacterAnimPlayer>(model, List<Ref<Clip>>{idle}, PubMethod::GetLocalPlayerFashionData(),
                           PubMethod::GetLocalPlayerWingId(), player->show_appearace_, player->player_pro_id_,
                           "Texture_Role", true, "TemplateController",
                           CharacterAnimPlayer::BundleLoadedCallback{this, loaded});
  // The camera's picture is put on the page right away; the figure appears in it later.
  m_dialogUI->ShowTexture(m_camera->First<Camera>());
}

void SettingSysDialog::ShowPlayer() {
  auto player = Self();
  SettingDialogData data;
  auto level = getPlayerExpData(player->player_level_);
  // Without a row for the level the highest card level keeps its default, and the experience is
  // shown as empty.
  if (level) {
    data.LeadMaxLevel = Str(level->card_level_max_);
  }
  Experience experience = ExperienceOf(level, 2537);
  data.ExpSliderValue = experience.part;
  data.LeadExp = experience.text;
  data.LeadLevel = Str(player->player_level_);
  data.VipLevel = player->player_vip_level_;
  data.LeadName = player->playerName_;
  // The stars are those of the player's own card; the call fills both the count and the icon.
  if (auto hero = getPlayerGameCard()) {
    PubMethod::GetShowStarInfo(hero->game_card_->card_star_level_, data.starCount, data.starIcon);
  }
  data.SpriteName = PubMethod::GetPlayerTextureIconById(PubMethod::CheckHeadIconId(player->headIcon_id_));
  m_dialogUI->SetData(data);
}

// How long it takes until the stamina is full.
void SettingSysDialog::RefreshPowerInfoUI() {
  auto level = getPlayerExpData(Self()->player_level_);
  // A level without a row has a limit of 0, so its stamina counts as full.
  if (TruncateToInt(Self()->play_point_) >= (level ? level->play_point_max_ : 0)) {
    return m_dialogUI->ShowPlayPointCD(Lang(2536));  // "Full"
  }
  // Reckoned from the moment at which all points are back, and cut to whole seconds: 90.7 becomes
  // 90.
  TimeSpan left = getAllPointTime() - getLocalDateTime();
  m_dialogUI->ShowPlayPointCD(
      Str(Lang(10442), PubMethod::Span(static_cast<std::int64_t>(left.TotalSeconds()))));  // "Full in"
}

// Called by the exchange window after it has changed the experience, possibly when this dialog is
// gone. Only the bar and its text are redrawn.
void SettingSysDialog::ExpExchangeRefrash() {
  Experience experience = ExperienceOf(getPlayerExpData(Self()->player_level_), 2539);
  if (m_dialogUI) m_dialogUI->RefrashExpSlider(experience.part, experience.text);
}

void SettingSysDialog::OpenExpExchange() {
  // An empty text means that the exchange is open to this player; otherwise it is the reason to
  // show.
  Text refusal = PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_PlayerExpChange, true, true);
  if (!refusal.IsEmpty()) return Toast(refusal);
  ExpExchangeSys::GetInstance()->Show({this, &SettingSysDialog::ExpExchangeRefrash});
}

// --- Another name.

void SettingSysDialog::ShowChangeNameDialog(bool payWithCard) {
  m_dialogUI->ChangeName->ShowDialog({Self()->playerName_, Self()->money_, payWithCard});
}

// Serves both for a name that equals the present one and for a refusal by the server.
static constexpr int nameRefused = 2551;

void SettingSysDialog::ChangeNameEvt(bool payWithCard) {
  Text name = m_dialogUI->ChangeName->GetNowShowName();
  Text complaint = PubMethod::CheckNameSpecialChar(name);
  // The message speaks of 6 kanji or kana, so one of these has to count as two in the length: six
  // of them make 12 and still pass.
  constexpr int longest = 12;
  int length = PubMethod::GetStringUtf8Len(name);
  // Asked again at this moment; payWithCard is merely handed on to the repeated call and doesn't
  // decide the price.
  bool hasCard = PubMethod::CanRenameWithRenameCard();
  auto terms = Terms()
                   .Need(complaint.IsEmpty(), complaint)
                   .Need(length > 0, Lang(2545))                  // "Please enter a name"
                   .Need(length <= longest, Lang(2546))           // "A name has at most 6 kanji or kana"
                   .Need(PubMethod::Checkname(name), Lang(2547))  // "The name holds characters that can't..."
                   .Need(name != Self()->playerName_, Lang(nameRefused))
                   .Take(ECostType_Money, hasCard ? 0 : RenamePrice());
  Question question = {"rename", CostMoneyDialog::For(CostMoneyType::Rename, terms)};
  // With a card nothing is spent, so only unmet conditions are told. Without one the player is
  // asked about the money, and the callback runs the whole method again, which reads the name anew
  // and repeats all the checks.
  if (hasCard ? !terms.TellLack()
              : AskToSpend(question, terms, {this, [=, this] { ChangeNameEvt(payWithCard); }}))
    VornCore::HandleGMCmd(Str("updatePlayerName ", name));
}

void SettingSysDialog::RandomNameEvt() {
  // The server draws a name to fit the sex, which follows from the profession. The answer comes to
  // HandleRandomName.
  ESexType sex = PubMethod::GetProfession(Self()->player_pro_id_).isMale ? ESexType_Male : ESexType_Female;
  VornCore::HandleGMCmd(Str("randomName ", static_cast<int>(sex)));
}

void SettingSysDialog::HandleRandomName(Text name) {
  m_dialogUI->ChangeName->RandonNameShow(name);
}

void SettingSysDialog::HandlePlayerRename(Text name, int result) {
  if (result == Renaming::Refused) return Toast(nameRefused);
  // Results other than Refused and Done change nothing, and the dialog stays open.
  if (result != Renaming::Done) return;
  Toast(2550);  // "Name changed"
  m_dialogUI->ChangeName->HideDialog();
  m_dialogUI->ChangeNameShow(name);
  // The name over the player's figure in the lobby is a copy and has to be changed too, if the
  // figure is there.
  if (auto avatar = CommonBuildingsMgr::GetInstance()->getMyPlayerInfo()) {
    avatar->m_playerName = name;
    CommonBuildingsMgr::GetInstance()->RefreshMyHeadUI(avatar);
  }
}

// --- Another head.

namespace {

// Pictures for everybody, and before them the one of the player's profession.
List<Ref<HeadIconData>> PicturesToChoose(const Ref<HeadIconDataMap>& table) {
  auto pictures = table->GetUsableDatas();
  // A profession without a picture of its own leaves the list as it is.
  if (auto own = table->GetDataById(Self()->player_pro_id_)) pictures.Insert(0, own);
  return pictures;
}

List<Ref<PlayerHeadBoxData>> Frames() {
  auto frames = List<Ref<PlayerHeadBoxData>>::New();
  for (int i = 0; i < getHeadIconDataCount(); ++i) {
    auto row = getHeadIconData(i);
    // Gaps in the table are skipped, so the list may be shorter than the count.
    if (!row) continue;
    auto frame = New<PlayerHeadBoxData>();
    frame->id = row->m_nID;
    // Only the part before the first colon names the picture: "a:b" gives "a".
    frame->headBoxName = row->m_pBackIcon.Split(":")[0];
    frame->desc = Lang(2549, {row->m_nOpenLv});  // "From VIP {0}"
    frame->needVipLv = row->m_nOpenLv;
    frame->groupType = row->m_nGroupType;
    frame->vipBoxName = row->m_pVIPIcon;
    frame->levBoxName = row->m_pLvIcon;
    frame->frameName = row->m_pFrameName;
    frame->frameDes = row->m_pFrameDesc;
    frames.Add(frame);
  }
  return frames;
}

}  // namespace

void SettingSysDialog::ShowChangeHeadIconDialog() {
  auto table = VNLocalDataManager::GetLocalDataMap<HeadIconDataMap>();
  // Without the table of pictures the dialog doesn't open at all.
  if (table) m_dialogUI->ShowChangeHeadIconDialog(PicturesToChoose(table), Frames());
}

void SettingSysDialog::ChangeHeadIcon(int iconId, int frameId) {
  VornCore::HandleGMCmd(Str("changeHeadIcon ", iconId, " ", frameId));
  // Frame and picture travel as one number: frame 3 with picture 12 makes 312. Picture ids have to
  // stay below 100, or they would run into the frame's digits. The frame is shown at once, while
  // the picture waits for HandleChangeHeadIcon.
  m_dialogUI->SetPlayerHeadBox(frameId * 100 + iconId);
  m_dialogUI->HideDialog();
}

void SettingSysDialog::HandleChangeHeadIcon(int headIcon) {
  m_dialogUI->RefrashHeadIcon(PubMethod::GetPlayerTextureIconById(headIcon));
}

// --- What is set.

void SettingSysDialog::ShowSysSetting() {
  // Set on every redraw, so the settings are also the page that returns after leaving and entering
  // again.
  m_isOnSettings = true;
  auto settings = PreserveSetting::GetInstance();
  // The values are matched by position. Two switches in the wrong order would still compile and
  // show each other's state.
  m_dialogUI->ShowSysSettingDialog(
      {settings->GameMusicOpen, settings->GameAudioOpen, settings->WorldChatOpen, settings->ArmyGroupChatOpen,
       settings->FriendChatOpen, settings->QueueChatOpen, settings->OpenParticleEffect(),
       settings->OpenCameraEffect(), settings->RoleEffectLevel(), settings->OpenOutLine()});
}

void SettingSysDialog::AckPushInfo(List<int> statuses) {
  m_dialogUI->ShowPushInfo(statuses);
}
// The content of the answer isn't needed, as the panel knows which switch was touched last. It
// also asks for the whole list again, which ends in AckPushInfo.
void SettingSysDialog::AckSwitchStatu(Ref<FromServerData>) {
  m_dialogUI->PushSetting->RefreshSingleStatu();
}
void SettingSysDialog::HandleResetApplyPvpSetting() {
  m_dialogUI->DuelSetting->RefreshDuelSetting();
}

// --- Notices, the service, gift codes.

void SettingSysDialog::Notice() {
  Text notice = getBulletinBoard();
  notice.IsEmpty() ? Toast(2548) : m_dialogUI->ShowBulletinBoard(notice);  // "There is no news now"
}

void SettingSysDialog::SendServiceMessageEvt() {
  auto form = m_dialogUI->ServiceForm;
  // "Please enter a mail address and your message"
  if (form->MailAddress().IsEmpty() || form->Content().IsEmpty()) return Toast(10443);
  // "That is no mail address"
  if (!SucceedGuideDialog::CheckMailAddressFormat(form->MailAddress())) return Toast(10444);
  // The server gets address, reply flag, category and message, parted by blanks. Each text
  // therefore goes through AsWord, or a blank in it would shift those behind it. The flag is 0
  // when a reply is wanted and 1 when not. The form keeps its content until HandleFeedback.
  VornCore::HandleGMCmd(Str("playerFeedback ", AsWord(form->MailAddress()),
                            form->WantsReply() ? " 0 " : " 1 ", AsWord(form->Category()), " ",
                            AsWord(form->Content())));
}

void SettingSysDialog::HandleFeedback() {
  m_dialogUI->ServiceForm->ResetServiceForm();
  m_dialogUI->Show("Support", false);
  Toast(10445);  // "Nobody is there: your message didn't arrive"
}

void SettingSysDialog::SendGiftMessageEvt() {
  // The panel stays open after sending; it is closed when the rewards come in.
  Text code = m_dialogUI->GiftExchange->input_code->GetValue();
  // "Please enter a gift code"
  code.IsEmpty() ? Toast(10583) : VornCore::HandleGMCmd(Str("playerStrGift ", code));
}

void SettingSysDialog::HandleCdKeyRewards(List<Ref<PlayerReward>> rewards) {
  // The rewards are shown first, then the panel with the code is hidden behind them.
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, true);
  m_dialogUI->Show("ExchangeInfo", false);
}
