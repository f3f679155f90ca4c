/*
 * Runs the arena's ranking screen: it keeps the list of opponents, fills the scene and the UI from
 * it and from the player's own record, and turns button events into commands. EnterSys starts the
 * wait for the scene and the record, and FinishLoadingCall ends it. OnChallengeList stores each
 * new list in order of place, which the podiums, the boxes and the talk all index alike. Attacks
 * and revenge pass through AttackPlayer, which checks the challenges left and the wait. The scene
 * and the UI go with ExitSys, while the opponents stay for the next visit.
 */
#include "game/pvp/arena/ArenaRankSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ArenaResults.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionEnums.h"
#include "abi/CompetitionRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/battle/formation/FormationSysPara.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/Player.h"
#include "game/pvp/arena/ArenaAtkFiveRuleDialog.h"
#include "game/pvp/arena/ArenaRankSceneMgr.h"
#include "game/pvp/arena/ArenaRankSysUI.h"
#include "game/scene/LevelMgr.h"
#include "game/social/players/PlayerFigure.h"
#include "game/social/rankings/RankingListSysPara.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

#include "game/appearance/lord/PlayerModelInfoData.h"

using namespace GameClient;

namespace {

constexpr const char* sceneName = "Scene_JJCPaihangbang";
constexpr int honouredUpTo = ArenaRule::honouredUpTo, honoursFrom = ArenaRule::honoursFrom;
constexpr int placesOfSlider = 13, firstInSight = 10;  // where the camera begins for the best
constexpr float opponentScale = 0.7f;
constexpr int fightsAtOnce = ArenaRule::fightsAtOnce;

const RedTip tip(ELimitSystemType_Challege, &ArenaRankSys::CheckShowRedTips);

int Figure(const char* name) {
  return TruncateToInt(getGlobalVar(name));
}

int PriceOfChallenge() {
  std::uint8_t currency = 0;
  return getPlayerBuyCurrencyCost(EBuyCurrencyType_ChallegeTime, 0, 0, currency);
}

Ref<PlayerModelInfoData> ModelOfOpponent(const Ref<SChallegeInfo>& info) {
  auto model =
      ModelOf({info->db_player_id_, info->player_pro_, info->fashion_id_, info->wing_id_, info->hair_id_,
               info->hair_color_, info->body_id_, info->body_color_, info->weapon_level_});
  model->UseDefautController = false;
  return model;
}

}  // namespace

ArenaRankSys::ArenaRankSys() : SubSysBase(ESubSys::Arena) {}

int ArenaRankSys::GetArenaBattleValue(EArmyForm lineUp) {
  int value = 0;
  for (auto card : getArmyFormation(lineUp).Values()) value += getUnitZhanLi(card->card_data_->card_sid_);
  return value;
}

// The dot needs a record, a challenge left and no more waiting. It also stays off while CheckOpen
// returns true.
bool ArenaRankSys::CheckShowRedTips() {
  auto own = GameClient::getChallegeInfo();
  if (NewSysOpenDialog::CheckOpen(ELimitSystemType_Challege) || !own || own->challege_remain_times_ <= 0)
    return false;
  return static_cast<int>(own->next_challegable_time_ - getDateSec()) <= 0;
}

// Gives callers a record in every case: before the real one has come they get a fresh one, made
// anew on each call, so nothing written to it lasts. An empty sign is filled with the default text
// in the record itself, so later readers of a real record see that text too.
Ref<SChallegePlayer> ArenaRankSys::GetChallegePlayer() {
  auto own = GameClient::getChallegeInfo();
  if (!own) own = New<SChallegePlayer>();
  if (own->sign_.IsEmpty()) own->sign_ = getHintMessage("Challege_Sign_Content");
  return own;
}

// Decides between honour and attack: a place near enough to the top is honoured, not fought, as
// long as the player's own rank number is honoursFrom or more. Without a record the answer is no.
bool ArenaRankSys::CheckIsWorShip(int place) {
  auto own = GameClient::getChallegeInfo();
  return own && place <= honouredUpTo && own->rank_ >= honoursFrom;
}

// The result is empty when the id is not in the present list, as can happen once a new list has
// come, so callers test it before use.
ArenaRankSys::Opponent ArenaRankSys::GetChallegeInfo(std::int64_t dbId) const {
  return m_playerList.Find([=](const Opponent& one) { return one->db_player_id_ == dbId; });
}

// --- Coming: the scene and the player's record are awaited, in any order.

void ArenaRankSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::handleRankedArenaChallengeList, &ArenaRankSys::OnChallengeList);
  On(ServerEvents::HandleChallegeLogsCmd, &ArenaRankSys::OnLogs);
  On(ServerEvents::handleShowChallegeUI, &ArenaRankSys::Share);
  On(ServerEvents::handleWorshipReward, &ArenaRankSys::OnWorshipReward);
  On(ServerEvents::handleChallegeInitCmd, &ArenaRankSys::FinishLoadingCall);
  On(ServerEvents::HandleRewardsCmd, &ArenaRankSys::OnRewards);
  On(ServerEvents::HandleChallegeInfoCmd, &ArenaRankSys::OnChallegeInfo);
  On(ServerEvents::handleChallegeMultiFightCmd, &ArenaRankSys::OnMultiFight);
  On(ServerEvents::clearChallegeRefreshCoolDownCmd, &ArenaRankSys::OnRefreshCleared);
}

void ArenaRankSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  m_isInit = m_guideCheck = false;
  m_sceneMgr = New<ArenaRankSceneMgr>();
  VornCore::EnterScene("challege_scene");
  m_para = para;
  m_curOprplayerId = -1;
  // The list outlives a visit, so another account on the same client would otherwise see the
  // opponents and the waiting time of the one before.
  if (m_localPlayerDBId != getPlayerDBId()) ForgetOpponents();
  m_localPlayerDBId = getPlayerDBId();
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  VornCore::HandleGMCmd("challegeInit");
  // A record from earlier is good enough to open with; the scene is then all that is waited for.
  m_finishLoading = static_cast<bool>(GameClient::getChallegeInfo());
  // The empty name tells InitSceneAndUI that the scene was not freshly loaded, so the own podium's
  // recorded start is used and not measured again.
  if (Scenes::LoadedName() == sceneName) return InitSceneAndUI("");
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(sceneName,
                                                               {this, &ArenaRankSys::InitSceneAndUI});
}

// Those of the account before.
void ArenaRankSys::ForgetOpponents() {
  m_playerList = m_playerList.New();
  m_revengeInfoDic.Clear();
  // An empty time means "not known yet" and makes SetNextRefreshTime work it out from the record.
  // The -1 below lies before any clock reading, so the next request is sent.
  m_refreshFinishTime = {};
  m_nextRefreshTime = -1;
}

void ArenaRankSys::InitSceneAndUI(Text loadedScene) {
  if (!m_sceneMgr || m_sysUI) return;  // left meanwhile
  auto root = World::FindAny("CameraParent");
  if (!root) return PubMethod::NormalBackToLastSysCall();
  m_sceneMgr->SetSceneGO(root, {this, &ArenaRankSys::MoveY}, !loadedScene.IsEmpty());
  m_sysUI = New<ArenaRankSysUI>(Ref<IArenaRankEventCall>(this));
  m_userOprRefresh = false;
  Refresh();
  Follow(m_sysUI->GetRoot(), {this, &ArenaRankSys::Fill});
  // Coming back keeps the camera's height and the opponents. That holds for a backward step from
  // another system, and for FORMATION in either direction. Entering from FIELD, or without a para,
  // counts as a new visit, which forgets the height and requests a list.
  bool isBack = m_para && m_para->m_lastSys != ESubSys::FIELD &&
                (!m_para->m_bForward || m_para->m_lastSys == ESubSys::FORMATION);
  if (!isBack) {
    m_height.Forget();
    RequestArenaPlayerList(false);
  }
  // Starts the rhythm of TalkInTurn now, so the first words come five seconds after the screen is
  // built.
  m_randShowTalkTime = Clock::UnscaledTime();
  if (!m_finishLoading) m_finishLoading = static_cast<bool>(GameClient::getChallegeInfo());
  FinishLoadingCall();
}

// Called once from the scene's side and once when the record is announced. Whichever comes first
// without its counterpart only sets m_finishLoading; the later one finds the flag and the UI and
// takes the loading screen away. After that m_isInit turns further calls away, so a late answer
// can't move the slider under the player's finger.
void ArenaRankSys::FinishLoadingCall() {
  if (m_isInit) return;
  if (m_finishLoading && m_sysUI) {
    LoadingUIMgr::GetInstance()->ShowLoading(false, true);
    // The guide waits for opponents. If there are none yet, OnChallengeList starts it when they
    // arrive.
    if (m_playerList.Count()) CheckGuide();
    m_isInit = true;
  } else {
    m_finishLoading = true;
  }
  if (!m_sysUI) return;
  int place = GetChallegePlayer()->rank_;
  // A height kept from before wins over the player's place. Otherwise place 1 gives the top, 1,
  // place 4 gives 1 - 3/13, about 0.77, and place 10 about 0.31. With a place outside 1 to 10 the
  // slider is left as it is.
  if (m_height.IsAsLeft()) {
    m_sysUI->SetSliderValue(m_height);
  } else if (place >= 1 && place <= firstInSight)
    m_sysUI->SetSliderValue(1 - static_cast<float>(place - 1) / placesOfSlider);
}

void ArenaRankSys::CheckGuide() {
  // Both the end of loading and each new list lead here; the flag lets the guide start once per
  // visit, until EnterSys clears it.
  if (!std::exchange(m_guideCheck, true)) GuideSys::CheckGuide(ESubSys::Arena, nullptr, false);
}

void ArenaRankSys::ExitSys() {
  SubSysBase::ExitSys();
  // The members are emptied before their objects are destroyed, so a callback that arrives
  // meanwhile finds null and stops. A scene that finishes loading after this is turned away by
  // InitSceneAndUI for the same reason.
  if (auto ui = std::exchange(m_sysUI, nullptr)) ui->Destroy();
  if (auto scene = std::exchange(m_sceneMgr, nullptr)) scene->Destroy();
}

void ArenaRankSys::OnBackBtn() {
  PubMethod::NormalBackToLastSysCall();
}
void ArenaRankSys::OnToRankList() {
  PubMethod::ChangeSys(New<RankingListSysPara>(EBillBoardType_Challege));
}

// --- What shows.

void ArenaRankSys::Fill() {
  SetMainUIData();
  RefreshPlayerUI();
  ShowDots();
}

void ArenaRankSys::Refresh() {
  // A list may arrive while the scene is still loading. It is kept, and InitSceneAndUI calls this
  // again once there are podiums to fill.
  if (!m_sysUI) return;
  auto models = List<Ref<PlayerModelInfoData>>::New();
  auto own = OwnModel(false);
  own->ShowFashion = game_client_->player_ && game_client_->player_->show_appearace_;
  // A player who is on the list himself stands there with his own model, the same one that goes to
  // his own podium, and not with one made from the list's data.
  for (const Opponent& one : m_playerList)
    models.Add(one->db_player_id_ == own->PlayerDBId ? own : ModelOfOpponent(one));
  m_sceneMgr->SetAllPlayer(models);
  m_sceneMgr->SetLocalPlayer(own);
}

void ArenaRankSys::HandleLocalRankInfoChange() {
  auto own = GetChallegePlayer();
  auto box = New<ArenaPlayerBoxData>();
  box->BattleValue = Str(GetArenaBattleValue());
  box->DefaulPos = m_sceneMgr->GetLocalPlayerUIPos();
  box->PlayerDBId = m_localPlayerDBId;
  if (auto player = game_client_->player_) box->PlayerName = player->playerName_;
  box->ShowDefend = true;
  box->Rank = own->rank_;
  box->TalkContent = own->sign_;
  m_sysUI->SetLocalPlayerUIData(box);
}

void ArenaRankSys::RefreshPlayerUI() {
  HandleLocalRankInfoChange();
  auto own = GetChallegePlayer();
  auto player = game_client_->player_;
  bool canFightFive = player && getVipFuncNum(player->player_vip_level_, EVipFuncType_MopChallege) > 0;
  auto honoured = List<std::int64_t>::New();
  for (std::int64_t id : own->vec_worship_) honoured.Add(id);
  auto boxes = List<Ref<ArenaPlayerBoxData>>::New();
  // Opponents without a podium get no box, as there would be no place to put it.
  int count = std::min(m_playerList.Count(), m_sceneMgr->MaxPlayerCount());
  for (int i = 0; i < count; ++i) {
    const Opponent& one = m_playerList[i];
    auto box = New<ArenaPlayerBoxData>();
    box->BattleValue = Str(one->fability_);
    box->DefaulPos = m_sceneMgr->GetPlayerUIPos(i);
    box->Index = i;
    box->PlayerDBId = one->db_player_id_;
    box->PlayerName = one->playerName_;
    box->Scale = opponentScale;
    box->Rank = one->sort_index_;
    box->TalkContent = one->declaration_text;
    // The player's own entry gets none of these buttons. For the others, a place open to honours
    // shows the honour button until it has been used, and any other place shows the attack button.
    // Five fights depend only on the VIP level and on standing better than the opponent: rank 5
    // against place 8 passes, because 5 < 8.
    bool isOwn = one->db_player_id_ == m_localPlayerDBId, isHonoured = CheckIsWorShip(one->sort_index_);
    box->AlreadyWarship = !isOwn && honoured.Contains(one->db_player_id_);
    box->ShowAtkFive = !isOwn && own->rank_ < one->sort_index_ && canFightFive;
    box->ShowWarship = !isOwn && isHonoured && !box->AlreadyWarship;
    box->ShowAttack = !isOwn && !isHonoured;
    boxes.Add(box);
  }
  m_sysUI->SetPlayerUIList(boxes);
}

void ArenaRankSys::SetMainUIData() {
  // Has to come first: the remaining refresh time below is measured against m_nextRefreshTime,
  // which this sets.
  SetNextRefreshTime();
  if (!getArmyFormation(EArmyForm_Challege0).Count()) return;
  auto own = GetChallegePlayer();
  double wait = own->next_challegable_time_ - getDateSec(),
         refresh = m_nextRefreshTime - Clock::UnscaledTime();
  // One state shows at a time, the most pressing first: no challenges left, then the wait before
  // the next one, then the wait for new opponents. Seconds are rounded up, so 0.2 left still reads
  // 1 and not 0.
  if (own->challege_remain_times_ == 0) {
    m_sysUI->ShowBuy(PriceOfChallenge());
  } else if (wait > 0) {
    m_sysUI->ShowAttackRemain(static_cast<int>(std::ceil(wait)), Figure("ChallegeCoolDownCost"));
  } else if (refresh > 0) {
    m_sysUI->SetRefreshRemain(static_cast<int>(std::ceil(refresh)), Figure("ChangeChallegeListClearCost"));
  } else {
    m_sysUI->ShowRefresh();
  }
  int left = own->challege_remain_times_, daily = Figure("ChallegeDailyCount");
  // Three left of ten reads "3/10"; with none left the 0 is wrapped in a red colour tag.
  m_sysUI->SetRemainCount(left ? Str(left, "/", daily) : Str("[ff0000]", 0, "[-]/", daily));
}

void ArenaRankSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_sceneMgr) m_sceneMgr->Update();
  if (m_playerList.Count() && m_sysUI) TalkInTurn();
}

// Every five seconds one of those in sight has something to say, for three.
void ArenaRankSys::TalkInTurn() {
  constexpr float nearTop = 0.96f, nearBottom = 0.13f;
  constexpr int inSight = 3;
  double elapsed = Clock::UnscaledTime() - m_randShowTalkTime;
  if (elapsed > 3 && elapsed < 5) m_sysUI->ShowTalk(false, -1);
  if (elapsed <= 5) return;
  m_randShowTalkTime = Clock::UnscaledTime();
  float slider = m_sysUI->SliderValue();
  int count = m_playerList.Count();
  // Works out the end of the stretch in sight, as index 0 stands at the top. With 13 opponents and
  // the slider at 0.5, last is 6 + 2 = 8.
  int last = slider > nearTop ? std::min(inSight, count) : static_cast<int>((1 - slider) * count) + 2;
  last = slider < nearBottom ? count : std::min(last, count);
  // The upper end is included on purpose: drawing last itself means the player speaks. For last =
  // 8 the draw is 5 to 8, so 5, 6 and 7 are opponents. The player also speaks in place of an
  // opponent with nothing to say.
  int index = RandomIntIncl(std::max(last - inSight, 0), last);
  if (index < last && !m_playerList[index]->declaration_text.IsEmpty()) {
    m_sysUI->ShowTalk(true, index);
  } else if (!GetChallegePlayer()->sign_.IsEmpty()) {
    m_sysUI->ShowTalk(true, -1);
  }
}

// The boxes stay on their podiums.
void ArenaRankSys::MoveY(bool isDragged) {
  if (!m_sysUI) return;
  for (int i = 0; i < m_playerList.Count(); ++i) m_sysUI->SetPlayerUIPos(i, m_sceneMgr->GetPlayerUIPos(i));
  m_sysUI->SetLocalPlayerUIPos(m_sceneMgr->GetLocalPlayerUIPos());
  // Only a drag is passed on to the slider. When the slider itself started the move it already has
  // the value, and a change it reports back comes through SliderMove with false, so the two don't
  // call each other without end.
  if (isDragged) m_sysUI->SetSliderValue(m_sceneMgr->GetCameraMovePercent());
}
void ArenaRankSys::OnSliderValueChange(float value) {
  // Kept so that coming back to the arena can restore this height.
  m_height = value;
  if (m_sceneMgr) m_sceneMgr->SliderMove(value);
}

// --- Opponents. New ones come only so often.

void ArenaRankSys::RequestArenaPlayerList(bool refreshList) {
  // Asks for a list only when the wait is over or there is none to show; a player who pressed the
  // button too early is told so, while other calls stay silent.
  if (Clock::UnscaledTime() >= m_nextRefreshTime || !m_playerList.Count())
    return VornCore::HandleGMCmd("getChalleges");
  if (m_userOprRefresh) Toast(66);  // "The opponents can't be refreshed yet"
  if (refreshList) Refresh();
}

void ArenaRankSys::SetNextRefreshTime() {
  int interval = Figure("ChangeChallegeListInterval");
  // Worked out from the record only while unknown, so a time set by OnRefreshCleared is not
  // overwritten.
  if (m_refreshFinishTime == DateTime())
    m_refreshFinishTime =
        getDateTime(GetChallegePlayer()->change_challege_list_timestamp_).AddSeconds(interval);
  // An interval of -1 means there is no wait. Otherwise the rest is moved from the server's clock
  // to the local one: 30 seconds left at a local time of 100 gives 130.
  double left = interval == -1 ? 0 : (m_refreshFinishTime - server_time()).TotalSeconds();
  m_nextRefreshTime = left > 0 ? Clock::UnscaledTime() + left : -1;
}

void ArenaRankSys::OnChallengeList(List<Opponent> players,
                                   Map<std::int64_t, Map<int, Ref<ChallegeCardInfo>>> cards) {
  m_userOprRefresh = false;
  m_refreshFinishTime = {};  // as the record tells: lists also come unasked, as after an honour
  m_playerList = players;
  // The best place comes first, so an index in the list is also the podium counted from the first.
  m_playerList.Sort(
      [](const Opponent& one, const Opponent& other) { return one->sort_index_ - other->sort_index_; });
  m_playerCardList = cards;
  Refresh();
  CheckGuide();
}

void ArenaRankSys::OnRefreshRankList() {
  m_userOprRefresh = true;
  RequestArenaPlayerList(false);
}

void ArenaRankSys::OnResetRefresh() {
  int price = Figure("ChangeChallegeListClearCost");
  auto ask = [=, this](const Callback<>& yes) {
    // "For (before the price and 107)", "diamonds: end the wait for new opponents?"
    Ask(Str(Lang(106), price, Lang(107)), yes, {this, [this] { m_userOprRefresh = false; }});
  };
  // The method hands itself over as the last argument, so a later run reads the price and builds
  // the terms anew. The command goes out only when AskToSpend returns true. The two purchases
  // below work the same way.
  if (AskToSpend({"rivals", ask}, Terms().Take(ECostType_Money, price),
                 {this, &ArenaRankSys::OnResetRefresh}))
    VornCore::HandleGMCmd("clearChallegeRefreshCooldown");
}

void ArenaRankSys::OnRefreshCleared() {
  // The present time leaves nothing to wait for. An empty time would not do here:
  // SetNextRefreshTime would take it as unknown and work out the old wait again from the record.
  m_refreshFinishTime = server_time();
}

// --- How often one may challenge.

void ArenaRankSys::OnResetAttack() {
  int price = Figure("ChallegeCoolDownCost");
  auto ask = [=, this](const Callback<>& yes) {
    m_sysUI->Check()->ShowDialog(yes, ArenaRankCheckUI::CheckDialogType::ResetChallegeTime, Str(price));
  };
  // The wait is looked at first, so nothing is asked or spent once it has run out by itself.
  if (getDateSec() < GetChallegePlayer()->next_challegable_time_ &&
      AskToSpend({"wait", ask}, Terms().Take(ECostType_Money, price), {this, &ArenaRankSys::OnResetAttack}))
    VornCore::HandleGMCmd("clearChallegeCooldown");
}

void ArenaRankSys::OnBuyAttackCount() {
  int price = PriceOfChallenge();
  auto ask = [=, this](const Callback<>& yes) {
    m_sysUI->Check()->ShowDialog(yes, ArenaRankCheckUI::CheckDialogType::BuyChallegeCount, Str(price));
  };
  auto terms = Terms()
                   .NeedLeftToday(EBuyCurrencyType_ChallegeTime, EVipFuncType_ChallengeTicNum)
                   .Take(ECostType_Money, price);
  if (GetChallegePlayer()->challege_remain_times_ < 1)
    terms.For(Lack(Lang(2329)));  // "No challenges left today"
  if (AskToSpend({"challenge", ask}, terms, {this, &ArenaRankSys::OnBuyAttackCount}))
    VornCore::HandleGMCmd("addChallegeCount");
}

// --- Challenges.

void ArenaRankSys::OnAttack(std::int64_t dbId) {
  m_curOprplayerId = dbId;
  m_curChallengePlayer = GetChallegeInfo(dbId);
  // The command carries the opponent's place as well as the id, and both come from the list on
  // screen. Someone who is no longer on it can't be attacked.
  if (m_curChallengePlayer)
    AttackPlayer(Str("requestChallege ", dbId, " ", m_curChallengePlayer->sort_index_));
}

void ArenaRankSys::OnAtkFive(std::int64_t dbId) {
  m_curOprplayerId = dbId;
  m_curChallengePlayer = GetChallegeInfo(dbId);
  if (m_curChallengePlayer) Challenge(true);
}

// Also the callback of the dialog shown after five fights, when the list may have changed. The
// opponent is therefore looked up again, and one who now stands on a place open to honours is
// honoured and not attacked.
void ArenaRankSys::Challenge(bool five) {
  if (five) return ChallengeFive();
  Opponent rival = GetChallegeInfo(m_curOprplayerId);
  if (!rival) return;
  if (CheckIsWorShip(rival->sort_index_)) return SendWorship(m_curOprplayerId);
  if (m_curOprplayerId != m_localPlayerDBId) OnAttack(m_curOprplayerId);
}

// The line-up screen sends the command when the player has chosen his heroes.
void ArenaRankSys::AttackPlayer(Text command) {
  auto own = GetChallegePlayer();
  // The count is checked before the wait, so nobody is asked to pay for the end of a wait with no
  // challenge left to use. Either offer ends this call; the command is not kept, so the attack has
  // to be started again afterwards.
  if (own->challege_remain_times_ < 1) return OnBuyAttackCount();
  if (getDateSec() < own->next_challegable_time_) return OnResetAttack();
  PubMethod::ChangeSys(New<FormationSysPara>(true, FieldEnterType::JJC, command, EArmyForm_Challege));
}

void ArenaRankSys::OnRevengeBtn(std::int64_t logId) {
  if (auto rival = m_revengeInfoDic.Find(logId)) m_curChallengePlayer = rival;
  // Takes the same checks as an attack, but names the battle's log and not a place on the list.
  AttackPlayer(Str("revengeChallege ", logId));
}

void ArenaRankSys::ChallengeFive() {
  // Reads the record directly and not through GetChallegePlayer, whose substitute would give a
  // price and a count that mean nothing.
  auto own = GameClient::getChallegeInfo();
  if (!own) return;
  bool waits = getDateSec() < own->next_challegable_time_;
  // A running wait is paid for together with the fights: a cost of 50 and a wait price of 20 make
  // 70. The same sum is checked in the terms and sent with the command.
  int total = own->fight_5times_cost_ + (waits ? Figure("ChallegeCoolDownCost") : 0);
  int times = std::min(own->left_times, fightsAtOnce);
  auto terms = Terms().Need(times > 0, Lang(87)).Take(ECostType_Money, total);  // "No five fights left today"
  // "Fights {0} times in a row"
  if (m_curOprplayerId == m_localPlayerDBId ||
      !AskToSpend({"fights", Lang(88, {times})}, terms, {this, &ArenaRankSys::ChallengeFive}))
    return;
  // Looked up by id after the question, since the list may have been replaced meanwhile; without
  // an entry no command is sent.
  m_curChallengePlayer = GetChallegeInfo(m_curOprplayerId);
  if (!m_curChallengePlayer) return;
  VornCore::HandleGMCmd(Str("challegeMultiFight ", m_curOprplayerId, " ", m_curChallengePlayer->sort_index_,
                            " ", fightsAtOnce, " ", total));
}

void ArenaRankSys::OnMultiFight(int result, int count) {
  if (result != ArenaManyFights::Done) return;
  if (count < 1) return Toast(80);  // "The five fights could not begin"
  ArenaAtkFiveRuleDialog::GetInstance()->Show(m_curChallengePlayer, {this, &ArenaRankSys::Challenge}, count);
}

// --- Honours.

void ArenaRankSys::OnWarship(std::int64_t dbId) {
  m_curOprplayerId = dbId;
  SendWorship(dbId);
}

// Stops praise for oneself and a repeat for the same lord before a command is sent. An id of 0
// skips the comparison with those already praised.
void ArenaRankSys::SendWorship(std::int64_t dbId) {
  if (dbId == m_localPlayerDBId) return Toast(101);  // "You can't praise yourself"
  auto own = GetChallegePlayer();
  for (std::int64_t id : own->vec_worship_) {
    if (dbId && id == dbId) return Toast(102);  // "You praised this lord already"
  }
  VornCore::HandleGMCmd(Str("challegeWorship ", dbId));
}
