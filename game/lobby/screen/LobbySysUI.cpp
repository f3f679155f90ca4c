#include "game/lobby/screen/LobbySysUI.h"

#include "abi/ActivityEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/stage/Particles.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/TweenPosition.h"
#include "game/activities/exchanges/ExpExchangeSys.h"
#include "game/config/SmallTables.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/LobbyTaskWidgets.h"
#include "game/login/ZGPlatform.h"
#include "game/native/model/Player.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/CameraFader.h"
#include "game/scene/ParticleRenderQSetter.h"
#include "game/ui/NormalPlayerHeadUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;

namespace {

using Type = LobbyBtnType;
using Calls = LobbySysCallBack;

// The groups of slots. Their order is that in which all are arranged.
enum Group { NoGroup = -1, Vertical, Horizontal, Top, Top2, Bottom, LeftTop, LeftBottom1, LeftBottom2 };

struct GroupKind {
  const char* slotName;
  const char* parent;  // whose children count; else `count`
  int count;
};
constexpr GroupKind groupKinds[] = {
    {"AnimationOprV_", nullptr, 4},         {"AnimationOprH_", nullptr, 7},
    {"TopPos1_", "Panel_Top", 0},           {"TopPos2_", "ButtonBox_Top2", 0},
    {"BottomPos_", "ButtonBox_Bottom1", 0}, {"ButtonsLeft1_", "Buttons_Left1", 0},
    {"_ButtonsLeft2_", nullptr, 3},         {"_ButtonsLeft3_", nullptr, 3}};

constexpr double secondsBetweenTips = 3, secondsBetweenBubbles = 10;

template <auto call>
void Tell(Calls& to, const Ref<GameObject>& button) {
  if constexpr (std::is_invocable_v<decltype(call), Calls&, const Ref<GameObject>&>) {
    (to.*call)(button);
  } else if constexpr (std::is_invocable_v<decltype(call), Calls&>) {
    (to.*call)();
  } else {
    (to.*call)(button->Name());
  }
}

// Systems whose row names a person, though a button leads there, too.
Text OwnButtonOf(int system) {
  switch (system) {
    case ELimitSystemType_Lottery:
      return "Button_Lottery";
    case ELimitSystemType_Family:
      return "Button_Family";
    case ELimitSystemType_LotteryBox:
      return "Button_LotteryBox";
    default:
      return "";
  }
}

void ShowAnew(const Ref<GameObject>& object) {
  object->SetActive(false);
  object->SetActive(true);
}

void SetActive(const Ref<GameObject>& object, bool active) {
  if (object) object->SetActive(active);
}

}  // namespace

struct LobbySysUI::BtnKind {
  LobbyBtnType type;
  const char* name;
  void (*tell)(LobbySysCallBack& to, const Ref<GameObject>& button);
  int group = NoGroup;
  bool isInMenu = false;  // of the right-hand menu, which can be closed
};

const LobbySysUI::BtnKind LobbySysUI::btnKinds[] = {
    {Type::ClickPlayer, "Btn_ClickPlayer", &Tell<&Calls::OnClickPlayer>, LeftBottom2},
    {Type::ActivityTip, "Button_Activity", &Tell<&Calls::OnActivityClick>, Top},
    {Type::OpenFestiActivity, "Button_FestiCarnival", &Tell<&Calls::OnClickFestiCarnival>, Top2},
    {Type::Sortition, "Button_Sortition", &Tell<&Calls::OnClickSortition>, Top2},
    {Type::RewardTip, "Button_Reward", &Tell<&Calls::OnRewardClick>, Top},
    {Type::Lottery, "Button_Lottery", &Tell<&Calls::OnBtnLotteryClick>, Top},
    {Type::BtnVipPrivelege, "Button_vipPrivelege", &Tell<&Calls::OnVipPrivilegeClick>, Top},
    {Type::OpenActivity, "Button_OpenActivity", &Tell<&Calls::OnClickCarnival>, Top2},
    {Type::FirstCharge, "Button_FirstCharge", &Tell<&Calls::OnFirstCharge>, Top},
    {Type::BtnShop, "Button_Shop", &Tell<&Calls::OnBtnShop>},
    {Type::LotteryBox, "Button_LotteryBox", &Tell<&Calls::OnLotteryBoxClick>},
    {Type::FightRank, "Button_FightRank", &Tell<&Calls::OnFightRank>, Top2},
    {Type::WelcomeBack, "Button_WelcomeBack", &Tell<&Calls::OnWelcomeBack>, Top2},
    {Type::TimeGod, "Button_TimeGod", &Tell<&Calls::OnTimeGod>, Top2},
    {Type::SelectRewardGive, "SelectRewardGive", &Tell<&Calls::OnSelectRewardGiveClick>, Top2},
    {Type::LuckyCat, "Button_LuckyCat", &Tell<&Calls::OnLuckyCat>, Top2},
    {Type::Indiana, "Button_Indiana", &Tell<&Calls::OnIndiana>, Top2},
    {Type::Groupon, "Button_Groupon", &Tell<&Calls::OnGroupon>, Top2},
    {Type::RedPacketRebate, "Button_RedPacketRebate", &Tell<&Calls::OnRedPacketRebate>, Top2},
    {Type::DropItemRanking, "Button_DropItemRanking", &Tell<&Calls::OnDropItemRanking>, Top2},
    {Type::OnLineReward, "Button_OnlineReward", &Tell<&Calls::OnOnlineTime>, Top2},
    {Type::BtnRegressPack, "Button_RegressionPack", &Tell<&Calls::OnClickRegressPack>, Top2},
    {Type::RouletteSys, "Button_Roulette", &Tell<&Calls::OnRouletteSysBtnClick>, Top2},
    {Type::TimeLimitedFishing, "Button_TimeLimitedFishing", &Tell<&Calls::OnTimeLimitedFishing>, Top2},
    {Type::TimeLimitLogin, "Button_TimeLimitLogin", &Tell<&Calls::OnTimeLimitLogin>, Top2},
    {Type::ScratchSys, "Button_Scratch", &Tell<&Calls::OnScratch>, Top2},
    {Type::DropItemsExchange, "Button_ChaosFight", &Tell<&Calls::OnDropItemsExchange>, Top2},
    {Type::ChargeSign, "Button_ChargeSign", &Tell<&Calls::OnChargeSign>, Top2},
    {Type::NearBy, "Button_NearBy", &Tell<&Calls::OnNearByClick>, LeftBottom2},
    {Type::Upgrade, "Button_Upgrade", &Tell<&Calls::OnUpgradeClick>, LeftBottom2},
    {Type::BindAccount, "Btn_BindAccount", &Tell<&Calls::OnBindAccount>},
    {Type::Mail, "Button_Mail", &Tell<&Calls::OnMailClick>},
    {Type::Lobi, "Button_Lobi", &Tell<&Calls::OnLobiBtnClick>},
    {Type::Lobi2, "Button_Lobi2", &Tell<&Calls::OnLobi2BtnClick>},
    {Type::FriendTip, "Button_Friend", &Tell<&Calls::OnFriendBtnClick>},
    {Type::Farm, "Button_Farm", &Tell<&Calls::OnFarmBtn>},
    {Type::BtnPK, "Btn_PK", &Tell<&Calls::OnBtnPK>, Bottom},
    {Type::RealTimePvp, "Button_RealTimePvp", &Tell<&Calls::OnRealTimePvp>, Bottom},
    {Type::TeamPvE, "Button_TeamPve", &Tell<&Calls::OnTeamPve>, Bottom},
    {Type::FamilyGodBless, "Button_FamilyGodBless", &Tell<&Calls::OnExitFamily>, Bottom},
    {Type::FamilyRobber, "Button_FamilyRobber", &Tell<&Calls::OnFamilyActivity>, Bottom},
    {Type::FamilyActiveElement, "Button_FamilyActiveElement", &Tell<&Calls::OnFamilyActiveElement>, Bottom},
    {Type::GetPlayerPoint, "Button_GetPlayerPoint", &Tell<&Calls::OnGetPlayerPoint>, Bottom},
    {Type::FamBigWarBattle, "Button_FamBigWarBattle", &Tell<&Calls::OnBtnFamBigWarBattleClick>, Bottom},
    {Type::FamCrossWar, "Button_FamCrossWar", &Tell<&Calls::OnBtnFamCrossWarClick>, Bottom},
    {Type::OpenToggle, "Button_Open", &Tell<&Calls::OnOpenMenuClick>},
    {Type::BattleTip, "Button_Battle", &Tell<&Calls::OnBtnBattleClick>, NoGroup, true},
    {Type::BagTip, "Button_Bag", &Tell<&Calls::ChangeSystem>, NoGroup, true},
    {Type::Family, "Button_Family", &Tell<&Calls::OnBtnFamilyClick>, NoGroup, true},
    {Type::CardTip, "Button_Card", &Tell<&Calls::ChangeSystem>, NoGroup, true},
    {Type::TaskTip, "Button_Task", &Tell<&Calls::ChangeSystem>, NoGroup, true},
    {Type::BtnPvE, "Button_PvE", &Tell<&Calls::OnPveEnterBtn>, NoGroup, true},
    {Type::BtnPvP, "Button_PvP", &Tell<&Calls::OnPvpEnterBtn>, NoGroup, true},
    {Type::Rune, "Button_Rune", &Tell<&Calls::ChangeSystem>, NoGroup, true},
    {Type::PlayerSysTip, "Button_Player", &Tell<&Calls::ChangeSystem>, NoGroup, true},
    {Type::Pet, "Button_Pet", &Tell<&Calls::ChangeSystem>, NoGroup, true},
    {Type::ZeroBtn, "Button_ZeroReward", &Tell<&Calls::OnZeroBtn>},
    {Type::Beauty, "Button_Beauty", &Tell<&Calls::OnBeautyClick>},
};

LobbySysUI::LobbySysUI(Ref<LobbySysCallBack> callBack, Ref<GameObject> lobbyGO, Ref<GameObject> taskBoxPrefab)
    : m_lobbySysGO(lobbyGO), m_taskBoxPrefab(taskBoxPrefab), m_callBack(callBack) {
  for (const BtnKind& kind : btnKinds) InitSameBtn(kind);
  InitGroups();
  InitPlayerArea();
  InitPanels();
  InitPlatformBtns();
  SetHolidayScreenFxu();
}

LobbySysUI::~LobbySysUI() = default;

void LobbySysUI::InitSameBtn(const BtnKind& kind) {
  auto button = m_lobbySysGO->Find(kind.name);
  if (!button) return EngineLog(LogLevel::Error, Str("btn == null ,       btnName =", kind.name));
  AddBtnMsg(button, {this, [this, &kind](Ref<GameObject> clicked) { OnClick(kind, clicked); }});
  int type = ToInt(kind.type);
  if (auto redTip = button->Find("Sprite_RedTip")) {
    redTip->SetActive(false);
    m_uiRedTips.Set(type, redTip);
  }
  if (auto newTip = button->Find("Sprite_New")) m_uiNewTips.Set(type, newTip);
  if (auto bubble = button->Find("Bubble")) {
    BubbleData data = {bubble, bubble->FindComponent<Label>("Label_Bubble"), Lang(10220)};
    if (data.bubbleLabel) data.bubbleLabel->SetText(data.bubbleContent);
    bubble->SetActive(false);
    m_uiBubbles.Set(type, data);
  }
  m_btnDic.Set(kind.name, button);
  m_lobbyBtnDic.Set(type, button);
  auto collider = kind.isInMenu ? button->Get<BoxCollider2D>() : nullptr;
  if (collider) m_toggleBtnsCollider.Add(collider);
}

void LobbySysUI::OnClick(const BtnKind& kind, const Ref<GameObject>& button) {
  bool menuMoves = kind.type == Type::OpenToggle && m_animation && m_animation->IsPlaying();
  if (!menuMoves) kind.tell(*m_callBack, button);
}

void LobbySysUI::InitGroups() {
  for (const GroupKind& kind : groupKinds) {
    auto parent = kind.parent ? m_lobbySysGO->Find(kind.parent) : nullptr;
    int count = parent ? parent->ChildCount() : kind.count;
    SlotGroup& group = m_groups.emplace_back();
    for (int i = 0; i < count; ++i) {
      auto slot = m_lobbySysGO->Find(Str(kind.slotName, i));
      if (!slot || slot->ChildCount() == 0) continue;
      group.slots.Add(slot);
      group.buttons.Add(slot->Child(0));
    }
  }
  m_top2GoParent = m_lobbySysGO->Find("ButtonBox_Top2");
}

void LobbySysUI::InitPlayerArea() {
  auto area = m_lobbySysGO->Find("Panel_HeroHeadInfo");
  m_playerHead = New<NormalPlayerHeadUI>(area);
  StartCenterIcon1 = m_lobbySysGO->Find("StartCenter1");
  StartCenterIcon2 = m_lobbySysGO->Find("StartCenter2");
  PlayerHeadHint = m_lobbySysGO->Find("ExpechangHint");
  // One click of the player's own head is one visit, also where it is the first of the screen's heads.
  auto ownHead = area->Find("Sprite_HeadIcon"), firstHead = m_lobbySysGO->Find("Sprite_HeadIcon");
  AddBtnMsg(ownHead, {this, [this](Ref<GameObject>) { m_callBack->OnShowSetting(); }});
  auto clickPlayer = m_lobbyBtnDic.Find(ToInt(Type::ClickPlayer));
  if (firstHead != ownHead && !(clickPlayer && firstHead->IsBelow(clickPlayer))) {
    AddBtnMsg(firstHead, {this, [this](Ref<GameObject>) { m_callBack->OnHeadClick(); }});
  }
  if (clickPlayer) {
    m_playerHeadSprite = clickPlayer->FindComponent<TextureWidget>("Sprite_HeadIcon");
    m_playerBoxSpeite = clickPlayer->FindComponent<Sprite>("Sprite_HeadBox");
  }
  HideClickPlayer();
}

void LobbySysUI::InitPanels() {
  m_newSysOpen = m_lobbySysGO->Find("NewSysOpen");
  m_funcSpr = m_newSysOpen->FindComponent<Sprite>("Sprite_Func");
  m_newSysOpen->SetActive(false);
  m_cameraFader = m_lobbySysGO->FindComponent<CameraFader>("CameraFader1");
  m_fadeCollider = m_lobbySysGO->Find("Bg_BoxCollider");
  m_fadeCollider->SetActive(false);
  m_animation = m_lobbySysGO->FindComponent<ClipPlayer>("Panel_Right");

  auto online = m_lobbyBtnDic.Find(ToInt(Type::OnLineReward));
  if (online) m_onlineRewerdRemainTime = online->FindComponent<Label>("Label_RemainTime");
  if (auto duel = m_lobbyBtnDic.Find(ToInt(Type::BtnPK))) {
    m_btnPk = duel->Get<Widget>();
    m_pkRemainTime = duel->FindComponent<Label>("Label_RemainTime");
  }
  m_battleBtn = m_lobbySysGO->Find("Button_Battle");
  m_battleTips = m_lobbySysGO->Find("FightWarning");
  m_battleTipsBg = m_lobbySysGO->FindComponent<Sprite>("Sprite_FightWarning");
  m_battleTipsLabel = m_lobbySysGO->FindComponent<Label>("Label_FightWarning");
  m_battleTips->SetActive(false);

  if (auto strip = m_lobbySysGO->Find("Btn_Show")) {
    btnShowGo = strip->Find("Sprite_Open");
    btnHideGo = strip->Find("Sprite_Close");
    AddBtnMsg(strip, {this, [this](Ref<GameObject> go) { m_callBack->LeftBtnsShowOrHide(go); }});
  }
  BtnsShowAnimatoin = m_lobbySysGO->FindComponent<ClipPlayer>("BtnAnimatoin");

  m_bulletinPanel = m_lobbySysGO->Find("BulletinPanel");
  m_bulletinTexture = m_bulletinPanel->FindComponent<TextureWidget>("Texture_Bulletin");
  AddBtnMsg(m_bulletinPanel, "Btn_Bulletin",
            {this, [this](Ref<GameObject>) { m_callBack->OnNextBulletin(); }});
  Widgets::SetText(m_bulletinPanel, "Label_Btn", Lang(1674));

  m_exitFamilyBtn = m_lobbySysGO->Find("Btn_ExitFamily");
  AddBtnMsg(m_exitFamilyBtn, {this, [this](Ref<GameObject> go) { m_callBack->OnExitFamily(go); }});
  Widgets::SetText(m_lobbySysGO, "LuckyCatLabel", "");
  m_toggleWidget = m_lobbySysGO->FindComponent<Widget>("Button_Open");
  if (m_toggleWidget) m_toggleWidget->SetDepth(closedMenuDepth);
}

// What the app's version, the platform and the language decide.
void LobbySysUI::InitPlatformBtns() {
  if (auto versions = VNLocalDataManager::GetLocalDataMap<VersionControlMap>()) {
    bool show =
        versions->VersionCheckShow(EControlType::ControlType_Lobi, Xsdk::ZGPlatform::GetAppVersion(), "");
    ShowLobbyBtn(Type::Lobi, show);
    ShowLobbyBtn(Type::Lobi2, show);
    SetActive(m_lobbySysGO->Find("Btn_Show"), show);
  }
  SetBindUserState();
  if (auto rank = m_lobbyBtnDic.Find(ToInt(Type::FightRank))) {
    auto picture = rank->FindComponent<TextureWidget>("Background");
    auto loaded = [picture](Ref<Shared> material) {
      if (!picture || !material) return;
      picture->SetMainTexture(nullptr);
      picture->SetMaterial(Cast<Material>(material));
    };
    VornCore::GetIntance()->GetResourceMgr()->LoadResCheckUpdate(
        "icon_zhanlipaihang.mat", "LobbySysIcon/icon_zhanlipaihang", AssetType::AT_Material, {this, loaded},
        true);
  }
  auto activity = m_lobbyBtnDic.Find(ToInt(Type::ActivityTip));
  auto effect = activity ? activity->Find("FXU_Background") : nullptr;
  if (effect) {
    PubMethod::ChangeMaterialForParticle(effect->FindComponent<Particles>("FXU_Background1"),
                                         "FXU_Background");
  }
}

void LobbySysUI::SetHolidayScreenFxu() {
  Text effect = PubMethod::GetFestivalResByKey("SCREEN");
  if (effect.IsEmpty()) return;
  m_holidayScreenGo =
      PubMethod::GetInstanceGObyPath("LobbySys/HolidayScreenFxu", VornCore::GetIntance()->GetUICameraGO());
  auto sprite = m_holidayScreenGo ? m_holidayScreenGo->First<Sprite>() : nullptr;
  if (!sprite) return;
  auto shown = PubMethod::GetInstanceGObyPath(Str("ParticleUIPrefab/", effect), sprite->Owner());
  auto order = shown ? shown->First<ParticleRenderQSetter>() : nullptr;
  if (!order) return;
  order->m_useSprite = sprite;
  shown->SetLocalScale({1, 1, 1});
  shown->SetLocalPosition({});
}

void LobbySysUI::Show(bool show) {
  SetActive(m_lobbySysGO, show);
}

void LobbySysUI::Update(double time) {
  UpdateTips(time);
  UpdateBubbles(time);
}

void LobbySysUI::DestroySystem() {
  m_taskBoxPrefab = nullptr;
  m_groups.clear();
  Destroy(m_holidayScreenGo);
  Destroy(m_lobbySysGO);
}

// --- Buttons.

void LobbySysUI::SortNeedRePosBtn(const SlotGroup& group, bool stopTween, bool hideParent) {
  int used = 0;
  for (auto button : group.buttons) {
    if (!button->IsActive()) continue;
    auto tween = stopTween ? button->Get<TweenPosition>() : nullptr;
    if (tween) tween->SetEnabled(false);
    auto slot = group.slots[used++];
    slot->SetActive(true);
    button->SetParent(slot, false);
    button->SetLocalPosition({});
    button->SetLocalScale({1, 1, 1});
  }
  for (int i = used; hideParent && i < group.slots.Count(); ++i) group.slots[i]->SetActive(false);
}

void LobbySysUI::ShowLobbyBtn(LobbyBtnType type, bool show) {
  auto button = m_lobbyBtnDic.Find(ToInt(type));
  if (!button) return;
  button->SetActive(show);
  auto kind =
      std::find_if(std::begin(btnKinds), std::end(btnKinds), [=](auto& one) { return one.type == type; });
  if (kind->group != NoGroup) SortNeedRePosBtn(m_groups[kind->group], false, false);
  if (kind->group == Top2) RePosTop2Parent();
}

void LobbySysUI::RePosTop2Parent() {
  if (m_top2GoParent) m_top2GoParent->SetLocalPosition({162, 0, 0});
}

Ref<GameObject> LobbySysUI::ButtonOf(const Ref<SLimitSystemData>& system) const {
  auto named = m_btnDic.Find(system->npc_name_);
  return named ? named : m_btnDic.Find(OwnButtonOf(system->guid_));
}

void LobbySysUI::HideAllCheckOpenBtn(const Systems& systems) {
  for (auto system : systems) SetActive(ButtonOf(system), false);
}

void LobbySysUI::SetLobbyAlreadyOpenBtnActive(const Systems& systems) {
  for (auto system : systems) {
    auto type = static_cast<ELimitSystemType>(system->guid_);
    if (auto button = ButtonOf(system)) button->SetActive(PubMethod::CheckSysOpen(type, true));
  }
  for (const SlotGroup& group : m_groups) SortNeedRePosBtn(group, false, true);
}

void LobbySysUI::ShowExitFamilyBtn() {
  SetActive(m_exitFamilyBtn, false);
  if (!IsInFamily()) return;
  bool inHall = LobbySceneMgr::m_curIdx == LevelIdx::FAMILY;
  SetActive(m_exitFamilyBtn, inHall);
  ShowLobbyBtn(Type::FamilyGodBless, !inHall && GetFamilyActiveOpen(1) == 1);
}

void LobbySysUI::ShowPKBtn(int remainTime) {
  HidePKBtn();
  ShowLobbyBtn(Type::BtnPK, true);
  if (m_btnPk) m_btnPk->StartTask({this, [=, this] { return CountPK(remainTime); }});
}

Task LobbySysUI::CountPK(int remainTime) {
  for (int left = remainTime; left >= 1; --left) {
    if (m_pkRemainTime) m_pkRemainTime->SetText(Str(left, Lang(1675)));
    co_await Seconds(1);
  }
  co_await NextFrame();
  HidePKBtn();
}

void LobbySysUI::HidePKBtn() {
  if (m_btnPk) m_btnPk->StopAllTasks();
  ShowLobbyBtn(Type::BtnPK, false);
}

// --- Marks.

void LobbySysUI::SetRedTipActived(LobbyBtnType type, bool actived) {
  SetActive(m_uiRedTips.Find(ToInt(type)), actived);
}

void LobbySysUI::SetNewTipActived(LobbyBtnType type, bool actived) {
  SetActive(m_uiNewTips.Find(ToInt(type)), actived);
}

void LobbySysUI::SetNewBubbleActived(LobbyBtnType type, bool actived) {
  if (!m_uiBubbles.Contains(ToInt(type))) return;
  BubbleData& bubble = m_uiBubbles[ToInt(type)];
  bubble.bubbleGo->SetActive(actived);
  bubble.forceHide = !actived;
}

void LobbySysUI::ShowOnlineRemainTime(Text content) {
  if (m_onlineRewerdRemainTime) m_onlineRewerdRemainTime->SetText(content);
}

void LobbySysUI::onlineRemainTimeActive(bool active) {
  if (!m_onlineRewerdRemainTime) return;
  m_onlineRewerdRemainTime->Owner()->SetActive(active);
  SetRedTipActived(Type::OnLineReward, !active);
}

bool LobbySysUI::OnlineRewardBtnActive() const {
  auto button = m_lobbyBtnDic.Find(ToInt(Type::OnLineReward));
  return button && button->IsActive();
}

void LobbySysUI::UpdateBubbles(double time) {
  if (m_showBubbleTime < 0) m_showBubbleTime = time - secondsBetweenBubbles;
  if (time - m_showBubbleTime <= secondsBetweenBubbles) return;
  m_showBubbleTime = time;
  for (const BubbleData& bubble : m_uiBubbles.Values()) {
    if (bubble.forceHide) continue;
    ShowAnew(bubble.bubbleGo);
    if (bubble.bubbleLabel) bubble.bubbleLabel->SetText(bubble.bubbleContent);
  }
}

// --- Tips beside the battle button.

void LobbySysUI::SetTipsStrList(List<Text> tipsList) {
  TipsList = tipsList;
  if (tipsList.Count() == 0) m_battleTips->SetActive(false);
}

void LobbySysUI::UpdateTips(double time) {
  constexpr int margin = 10;
  if (TipsList.Count() == 0 || m_forceHideBattleTips) return;
  if (m_showStartTime < 0) m_showStartTime = time - secondsBetweenTips;
  if (time - m_showStartTime > secondsBetweenTips) {
    m_showStartTime = time;
    m_battleTipsLabel->SetText(TipsList[RandomInt(0, TipsList.Count())]);
    ShowAnew(m_battleTips);
    m_battleTipsBg->SetHeight(m_battleTipsLabel->GetHeight() + margin);
  }
  // It follows the button while the menu moves, and once after.
  if (!m_animationFinish) SetWarningPosition();
  m_animationFinish = !(m_animation && m_animation->IsPlaying());
}

void LobbySysUI::SetWarningPosition() {
  m_battleTips->SetPosition(m_battleBtn->Position());
}

// --- Menus.

float LobbySysUI::Play(const Ref<ClipPlayer>& player, Text clip, bool fast) {
  auto state = player ? player->Find(clip) : nullptr;
  if (!state) return 0;
  state->time = fast ? state->GetLength() : 0;
  player->Play(clip);
  return state->GetLength();
}

float LobbySysUI::ShowMenuBtn(bool show, bool fast) {
  constexpr float settles = 0.5f, jump = 0.1f;
  if (m_toggleWidget) m_toggleWidget->SetDepth(show ? 0 : closedMenuDepth);
  for (auto collider : m_toggleBtnsCollider) collider->SetEnabled(show);
  float length = Play(m_animation, Str("FXU_Anim_LobbySystem_Right_", show ? "Open" : "Close"), fast);
  return (fast && length > 0 ? jump : length) + settles;
}

void LobbySysUI::BtnsShowOrHide(bool IsbtnsShow, bool fast) {
  SetActive(btnShowGo, IsbtnsShow);
  SetActive(btnHideGo, !IsbtnsShow);
  Play(BtnsShowAnimatoin, Str("FXU_LobbyNewButton_", IsbtnsShow ? "Open" : "Close"), fast);
}

// --- The player.

void LobbySysUI::SetPlayerInfo(Ref<NormalPlayerHeadData> data) {
  m_playerHead->Show(data);
  SetActive(PlayerHeadHint, ExpExchangeSys::CheckRedPoint());
  SetActive(StartCenterIcon1, false);
  SetActive(StartCenterIcon2, false);
}

void LobbySysUI::RefreshHeadIcon(int id) {
  m_playerHead->RefreshHeadIcon(PubMethod::GetPlayerIconMaterialById(id, false));
}

void LobbySysUI::RefreshUserName(Text newName) {
  m_playerHead->RefreshUserName(newName);
}

void LobbySysUI::ShowClickPlayer(Ref<Material> headIcon, int boxID) {
  ShowLobbyBtn(Type::ClickPlayer, true);
  if (m_playerHeadSprite) {
    m_playerHeadSprite->SetMainTexture(nullptr);
    m_playerHeadSprite->SetMaterial(headIcon);
  }
  if (!m_playerBoxSpeite) return;
  m_playerBoxSpeite->SetSpriteName(PubMethod::GetPlayerHeadBoxName(PlayerHeadBoxType::headBox, boxID));
  PubMethod::SetPlayerHeadBoxAtlas(boxID, m_playerBoxSpeite, nullptr);
}

// --- News and panels.

void LobbySysUI::SetBulletinTexture(Ref<Picture> picture) {
  if (m_bulletinTexture) m_bulletinTexture->SetMainTexture(picture);
}

void LobbySysUI::CreatTLcenterPrivilrgrPanel() {
  auto panel = PubMethod::GetInstanceGObyPath("LobbySys/TLCenterPrivilege", m_lobbySysGO);
  if (!panel) return;
  AddBtnMsg(panel, "Btn_CloseTL",
            {panel.Get(), [panel = panel.Get()](Ref<GameObject>) { panel->Destroy(); }});
  for (int line = 1; line <= 7; ++line) {
    Widgets::SetText(panel, Str("Label", line), Lang(1675 + line));
  }
}

void LobbySysUI::PlayCameraFade(float fadeFrom, float fadeTo, float duration, Callback<> callBack) {
  if (m_cameraFader) m_cameraFader->PlayCameraFade(fadeFrom, fadeTo, duration, callBack);
}

Ref<BoxCollider2D> LobbySysUI::GetSpecialBoxCollider(int index, Text btnName) const {
  if (index < 0 || index >= m_detailBoxList.Count() || !m_detailBoxList[index]->Active()) return nullptr;
  auto box = m_detailBoxList[index]->BoxGO();
  auto collider = btnName.IsEmpty() ? box->Get<BoxCollider2D>() : box->FindComponent<BoxCollider2D>(btnName);
  return collider && collider->IsEnabled() ? collider : nullptr;
}
