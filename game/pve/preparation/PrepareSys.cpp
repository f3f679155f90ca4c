/*
 * Runs the screen on which a stage is prepared: it fills the display, leads to the formation,
 * sweeps the stage and buys back daily challenges. EnterSys settles the stage in m_para, and
 * everything after it reads the stage from there. Fights, sweeps and purchases first gather their
 * conditions as Terms; sweeps and purchases then go out as text commands. The result of a sweep
 * comes back through a handler registered in RegisterHandler and opens the result dialog, from
 * which CleanOut can be started again.
 */
#include "game/pve/preparation/PrepareSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/battle/formation/FormationSysPara.h"
#include "game/core/Changes.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Player.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/preparation/FullExpReminder.h"
#include "game/pve/preparation/MopupResultDialog.h"
#include "game/pve/preparation/PrepareSysUI.h"
#include "game/pve/preparation/PrepareSysUIData.h"
#include "game/ui/Say.h"
#include "game/ui/ShownWhile.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/CostMoneyDialog.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

// Serves as the cap where a stage has no daily counter, so such a stage counts as having ten left.
constexpr int mostShown = 10;  // challenges of a stage without a daily limit

// Stages whose daily challenges can't be bought back.
constexpr ESceneType cannotReset[] = {
    ESceneType_Activity,     ESceneType_SkillActivity,    ESceneType_Stone,
    ESceneType_GeneralStore, ESceneType_HardGeneralStory, ESceneType_GeneralStory};

// Can be null, which CleanOut checks; the helpers below use it unchecked and need a player.
Ref<SUserPlayer> Player() {
  return game_client_->player_;
}
int VipValue(EVipFuncType type) {
  return getVipFuncNum(Player()->player_vip_level_, type);
}
int Global(const char* name) {
  return TruncateToInt(getGlobalVar(name));
}
int Vouchers() {
  return game_client_->item_bag_->getItemCount(getMopUpVoucherId());
}
int PriceOf(EBuyCurrencyType what, int stage) {
  std::uint8_t paidWith = ECostType_Money;
  return getPlayerBuyCurrencyCost(what, 0, stage, paidWith);
}

// What one sees of a field: of the campaign its chapter, else a place that is like it.
Text PictureOf(const SFightFieldData& field, FieldEnterType way) {
  // Decided by the way in, before the chapter is looked up, so the valley's picture wins over a
  // chapter's.
  if (way == FieldEnterType::MysteryValley) return "Background_Valley";
  auto chapters = VNLocalDataManager::GetLocalDataMap<FightFieldChapterDataMap>();
  if (auto chapter = chapters ? chapters->getChapterById(field.scene_data_id_) : nullptr)
    return chapter->background;
  // The first matching prefix wins, so the longer names must stand before the shorter: a path
  // starting with Battle_BridgeNight would also match Battle_Bridge.
  constexpr std::pair<const char*, const char*> places[] = {
      {"Battle_BridgeNight", "Background_Night"},  {"Battle_Bridge", "background_Map11"},
      {"Battle_RiverNight", "Background_Night"},   {"Battle_River", "background_Map8"},
      {"Battle_VillageNight", "background_Map10"}, {"Battle_Village", "background_Map5"},
      {"Battle_Fortress", "background_Map9"},      {"Battle_Jungle", "background_Map18"},
      {"Battle_Mist", "Background_River"},         {"Battle_Rain", "Background_River"},
      {"Battle_Night", "background_Map19"},        {"Battle_Wuzhang", "background_Map19"},
      {"Battle_Redcliff", "background_Map12"},     {"Battle_Snow", "background_Map17"},
      {"Battle_Wancheng", "background_Map10"}};
  auto place =
      std::ranges::find_if(places, [&](auto& known) { return field.resPath_.StartsWith(known.first); });
  return place == std::end(places) ? "Background_Camp" : place->second;
}

}  // namespace

PrepareSys::PrepareSys() : SubSysBase(ESubSys::PREPARE) {}

void PrepareSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleMopUpNodeEndCmd, &PrepareSys::HandleMopUpNodeEndCmd);
  On(ServerEvents::handleNewSceneEventNum, &PrepareSys::HandleNewSceneEventNumStatus);
}

void PrepareSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  m_para = Cast<PrepareSysPara>(para);
  // Parameters of another type leave the screen unbuilt.
  if (!m_para) return;
  if (m_para->m_bForward) {
    // Keeps the last forward entry, from which a later way back takes its stage.
    m_last = m_para;
  } else if (m_last) {
    // On the way back the parameters needn't name a stage, so it is taken over from the last
    // forward entry together with the wanted item. Without such an entry they stay as they came.
    m_para->m_sceneData = m_last->m_sceneData;
    m_para->m_fieldData = m_last->m_fieldData;
    m_para->m_enterType = m_last->m_enterType;
    m_para->m_getItemId = m_last->m_getItemId;
    m_para->m_getItemCount = m_last->m_getItemCount;
    m_para->m_leadsBackHere = m_last->m_leadsBackHere;
    VornCore::EnterScene(m_para->m_sceneData->sceneName_);  // the player may have entered another one
  }
  auto screen = PubMethod::OnScreen(PrepareSysUI::path);
  m_prepareSysUI = New<PrepareSysUI>(screen, Ref<PrepareSys>(this));
  // Fill is reached only by way of this call and writes to m_prepareSysUI, so the screen object
  // has to be created first.
  Follow(screen, {this, &PrepareSys::Fill});
  if (m_para->m_enterType == FieldEnterType::HeroField) {
    constexpr int beginAnew = 10836;
    // Captures the field itself and not m_para, so the check keeps to the stage this screen was
    // opened for.
    auto isNext = [field = m_para->m_fieldData] {
      return checkNodeField(field->scene_data_id_, field->scene_node_id_) != EFieldOpenState_NotOpen;
    };
    // When the stage is no longer open, the screen closes by the same way as the back button.
    CloseUnless(screen, isNext, beginAnew, {this, &PrepareSys::BackToLastSys});
  }
  GuideSys::CheckGuide(ESubSys::PREPARE, nullptr, false);
}

void PrepareSys::ExitSys() {
  SubSysBase::ExitSys();
  // The screen may be missing if EnterSys stopped early. m_para and m_last are kept, which lets a
  // return restore the stage.
  if (m_prepareSysUI) m_prepareSysUI->Uninitiate();
  m_prepareSysUI = nullptr;
}

void PrepareSys::BackToLastSys() {
  PubMethod::NormalBackToLastSysCall();
}
void PrepareSys::ShowPowerDialog(bool shows) {
  m_prepareSysUI->ShowPowerDialog(shows);
}

// --- What the screen shows.

PrepareSys::Record PrepareSys::GetRecord() const {
  // Asked for anew on each call and not stored, as sweeps and resets change the numbers. The call
  // fills stars and left in place.
  Record record;
  getUserFieldInfo(m_para->m_fieldData->field_id_, record.stars, record.left);
  return record;
}
// The points are taken in two parts: 1 at the start and 5 at the end make a cost of 6.
int PrepareSys::GetCost() const {
  return m_para->m_fieldData->start_play_point_ + m_para->m_fieldData->end_play_point_;
}
// Limits a wish by what is left today. With a counter, 3 left and a wish for 10 give 3, and a
// negative rest gives 0; with a countId of 0 the wish stands. countNum must not be negative, since
// std::clamp needs its bounds in order.
int PrepareSys::GetShowCountByTodayCount(int countId, int todayCount, int countNum) {
  return countId == 0 ? countNum : std::clamp(todayCount, 0, countNum);
}

// Gathers everything the screen shows into one data object and hands it over at the end. It
// changes nothing else, so it can run again whenever the numbers change.
void PrepareSys::Fill() {
  const SFightFieldData& field = *m_para->m_fieldData;
  Record record = GetRecord();
  auto data = New<PrepareSysUIData>();
  data->ShowStar = m_para->m_enterType != FieldEnterType::HeroField;
  // Also sets FirstInfo, which is passed by reference; the returned list holds the other enemies.
  data->FormationInfoList = GetFieldInfo(data->FirstInfo);
  data->DropDataList = GetRewardDataList();
  data->StarCount = record.stars;
  data->FieldName = field.fieldName_;
  data->FieldDesc = field.fieldDesc_;
  data->FieldPicture = PictureOf(field, m_para->m_enterType);
  data->PlayerPoint =
      TruncateToInt(PubMethod::GetTimeLimtActiveDiscount(ETimeLimitDiscountType_CostPlayerPoint) * GetCost());
  bool isStory =
      field.field_type_ == ESceneType_GeneralStory || field.field_type_ == ESceneType_HardGeneralStory;
  // Story stages show the panel even without a daily counter; others need to be primary and have
  // one.
  data->ShowCostPanel = (field.is_primary_ && field.daily_count_id_) || isStory;
  if (field.is_primary_) {
    int most = GetAddTimesDailyMax(m_para->m_fieldData);
    // With challenges left this reads like "3 / 5". At none left the 0 gets its own colour, which
    // the "[-]" ends before the rest.
    data->ChallengeCount =
        record.left ? Str(record.left, " / ", most) : Str(PrepareSysUI::zeroColor, 0, "[-] / ", most);
  }
  // Challenges are offered for sale on hard stages only, and not before the last one is used.
  data->ShowBuyBtn = field.field_type_ == ESceneType_Hard && record.left == 0;
  FillSweeps(data, record);
  m_prepareSysUI->ShowFieldInfo(true);
  bool isDouble = VornCore::GetInstance()->GetDataMgr()->CheckSetDouble(field.field_type_,
                                                                        m_para->m_sceneData->scene_data_id_);
  m_prepareSysUI->PrepareInfo(data, isDouble);
}

// Works out the sweep buttons: how many sweeps fit, whether sweeping is allowed, and whether the
// larger number is offered. These are the display values; CleanOut reckons its own when a button
// is pressed.
void PrepareSys::FillSweeps(const Ref<PrepareSysUIData>& data, const Record& record) const {
  const SFightFieldData& field = *m_para->m_fieldData;
  int level = Player()->player_level_;
  int times =
      GetShowCountByTodayCount(field.daily_count_id_, record.left, Global("GV_NormalSceneMopTimes_1"));
  // A stage that costs nothing skips this, which also avoids dividing by zero. With 45 points and
  // a cost of 6, at most 7 sweeps remain.
  if (GetCost()) times = std::min(times, TruncateToInt(Player()->play_point_) / GetCost());
  // "", "sweeps in a row", "Several sweeps"
  data->CleanTimesContent = times ? Str(Lang(2323), times, Lang(2324)) : Lang(2325);
  data->CleanItemCount = Str(Vouchers());
  // Sweeping needs all three stars on a primary stage.
  data->CanCleanOut = record.stars == 3 && field.is_primary_ == 1;
  // An activity stage asks for more: either the VIP right or the minimum level will do, and
  // sweeping is refused when both are lacking.
  if (m_para->m_enterType == FieldEnterType::ActivityScene && VipValue(EVipFuncType_DungeonMultiMop) < 1 &&
      level < Global("GV_DungeonMopMinLevel")) {
    data->CanCleanOut = false;
  }
  data->SweepsAreOpen = PubMethod::CheckSysOpen(ELimitSystemType_MopUp);
  // Again either condition is enough, but the larger number is further limited to normal scenes
  // below.
  bool isForMany =
      VipValue(EVipFuncType_MaxNormalSceneMopTimes) >= 1 || level >= Global("GV_NormalSceneMopLevel_2");
  data->CleanOutMax = m_para->m_sceneData->scene_type_ == ESceneType_Normal && isForMany;
}

// Splits the enemies into one to show first and the rest. The boss goes first, or the first enemy
// where there is no boss. The chosen one is taken out of the list so that it doesn't appear twice;
// a stage without enemies gives null and an empty list.
List<Ref<FormationInfo>> PrepareSys::GetFieldInfo(Ref<FormationInfo>& firstInfo) const {
  auto others = EnemiesOf(*m_para->m_fieldData);
  firstInfo = others.Find([](auto& enemy) { return enemy->m_boss; });
  if (firstInfo) others.Remove(firstInfo);
  if (!firstInfo && others.Count()) {
    firstInfo = others[0];
    others.RemoveAt(0);
  }
  return others;
}

List<Ref<DropTipsInfoData>> PrepareSys::GetRewardDataList() const {
  auto drops = List<Ref<DropTipsInfoData>>::New();
  for (auto reward : getFightFieldDropItems(m_para->m_fieldData->field_id_)) {
    auto type = static_cast<ERewardType>(reward->reward_type_);
    // Cards and items are looked up without a plan name, the other kinds with "Plan1".
    bool isPlain = type == ERewardType_Card || type == ERewardType_Item;
    // Rewards without a description are left out, so the list may be shorter than the stage's
    // drops.
    if (auto drop = PubMethod::GetDropInfoData(reward->reward_id_, type, isPlain ? "" : "Plan1"))
      drops.Add(drop);
  }
  return drops;
}

// --- The fight.

void PrepareSys::ChangeToFormationSys() {
  const SFightFieldData& field = *m_para->m_fieldData;
  auto tellUsedUp = [&] {
    // The notice is for players who can still buy challenges back: the stage's type must allow it
    // and a reset must be left today. Otherwise a short toast has to do.
    bool canReset = !std::ranges::count(cannotReset, field.field_type_) && AreResetsLeft();
    canReset ? Notice(Lang(2328)) : Toast(2327);  // "No challenges left...", "No challenges left today"
  };
  // The fight is possible with at least one challenge left and enough points for both parts of the
  // cost. tellUsedUp is handed over as the way to tell of the missing challenge.
  auto terms =
      Terms()
          .Need(GetShowCountByTodayCount(field.daily_count_id_, GetRecord().left, mostShown) > 0, tellUsedUp)
          .Take(ERewardType_PlayPoint, GetCost());
  // The guide is told of the failure before TellLack shows the reason and ends the attempt.
  if (!terms.AreMet()) GuideSys::WrongGuide();
  if (terms.TellLack()) return;
  auto para = New<FormationSysPara>(true, m_para->m_enterType, Str("requestNode ", field.scene_node_id_),
                                    field.army_formation_id_, m_para->m_getItemId, m_para->m_getItemCount,
                                    m_para->m_formationWarningStr, -1);
  // The way back carries no stage of its own; EnterSys fills it in from m_last.
  if (m_para->m_leadsBackHere) para->m_specialExitSysPara = New<PrepareSysPara>(false);
  para->m_fieldId = field.field_id_;
  PubMethod::ChangeSys(para);
}

// --- The sweep.

void PrepareSys::CleanOut(int times) {
  // Stored before any check or cut, because the result dialog's continue button repeats this
  // number.
  m_Times = times;
  if (!m_para || !Player()) return;
  const SFightFieldData& field = *m_para->m_fieldData;
  int left = GetRecord().left, cost = GetCost();
  // A single sweep stays 1 even with no challenge left, so that the condition below can tell why
  // it fails. More are cut to the rest: 10 wanted with 3 left make 3.
  int count = times == 1 ? 1 : GetShowCountByTodayCount(field.daily_count_id_, left, times);
  // Cuts the number to what the points allow: 20 points at a cost of 6 turn 5 sweeps into 3. It
  // never goes below 1, so a lack of points shows up in the terms and not as an empty sweep. The
  // inner max keeps the upper bound from falling under the lower one.
  if (cost) count = std::clamp(TruncateToInt(Player()->play_point_) / cost, 1, std::max(count, 1));
  // Each sweep uses one voucher, and money replaces those that are missing: 5 sweeps with 3
  // vouchers leave 2 to pay for.
  int missing = std::max(count - Vouchers(), 0);
  // The daily condition passes for stages without a counter. The right to sweep several times is
  // asked for by the wish, so a wish for 10 that was cut to 1 still needs it.
  auto terms = Terms()
                   .Need(PubMethod::CheckSysOpen(ELimitSystemType_MopUp, true),
                         PubMethod::GetUnOpenWarningString(ELimitSystemType_MopUp, true))
                   .Need(times == 1 || VipValue(EVipFuncType_MultiMop) == 1, ETipWindownType::VipLackOpen)
                   .Need(!field.daily_count_id_ || left, Lang(2329))  // "No challenges left today"
                   .Take(ERewardType_PlayPoint, 1.0 * count * cost)
                   .Take(ECostType_Money, std::ceil(getGlobalVar("GV_MopUpItemCostMoneyFactor") *
                                                    getGlobalVar("GV_MopUpItemCostMoney") * missing));
  Question free = {"sweep", Lang(10586, {count, count})};  // "Sweeps {1} times in a row for {0} vouchers"
  // "It also takes {0} vouchers"
  Text vouchers = missing < count ? Str("\n", Lang(10854, {count - missing})) : "";
  Question paid = {"bought sweep", CostMoneyDialog::For(CostMoneyType::CleanOut, terms, vouchers)};
  // The question depends on whether money is needed. The callback starts CleanOut over with the
  // first wish, so vouchers, points and challenges are counted again before anything is sent.
  if (AskToSpend(missing ? paid : free, terms, {this, [=, this] { CleanOut(times); }})) CheckExp(count);
}

// Comes last before sending: the sweep goes out at once, or after the player has agreed to win no
// experience.
void PrepareSys::CheckExp(int count) {
  RemindOfFullExp(2330, {this, [=, this] { SendSweep(count); }});
}

// Sends the request and doesn't wait; the rewards arrive later in HandleMopUpNodeEndCmd. The
// command names the node, while the one for a reset names the field.
void PrepareSys::SendSweep(int count) {
  VornCore::HandleGMCmd(Str("mopUpNode ", m_para->m_fieldData->scene_node_id_, " ", count));
}

void PrepareSys::HandleMopUpNodeEndCmd(Ref<FromServerData> data) {
  MopUpReward(data->Get<Ref<GameClient::MopUpReward>>(0));
}

void PrepareSys::MopUpReward(Ref<GameClient::MopUpReward> reward) {
  if (reward) {
    bool isDouble = VornCore::GetInstance()->GetDataMgr()->CheckSetDouble(
        m_para->m_fieldData->field_type_, m_para->m_sceneData->scene_data_id_);
    // With a cap of 1 this is simply whether another sweep is possible today. It is read after the
    // sweep and decides whether the dialog offers to continue.
    bool isOneLeft = GetShowCountByTodayCount(m_para->m_fieldData->daily_count_id_, GetRecord().left, 1) > 0;
    // CleanOut becomes the dialog's continue action, so another round passes through all
    // conditions and questions again.
    MopupResultDialog::GetInstance()->Show(reward, isDouble, isOneLeft, m_para->m_getItemId,
                                           m_para->m_getItemCount, {this, &PrepareSys::MopUpDialogClose},
                                           {this, &PrepareSys::CleanOut});
  }
}

void PrepareSys::HandleNewSceneEventNumStatus(Ref<FromServerData> data) {
  // The number is just stored in the dialog, which reads it after adding the extra rewards; it may
  // arrive while the sweeps are still being listed.
  MopupResultDialog::GetInstance()->ShoweventCount(data->Get<int>(0));
}

void PrepareSys::MopUpDialogClose(DialogEventType type) {
  // Skipping and the other buttons are reported here too, but only closing may lead on to the
  // shop.
  if (type != DialogEventType::CloseBtn) return;
  NewSysOpenDialog::CheckLobbyShopDialog({this, [](bool goThere) {
                                            if (goThere) PubMethod::ChangeSys(New<LobbySysPara>(false, -1));
                                          }});
}

// --- Buying back the challenges of a day.

// What is shown is what is paid.
int PrepareSys::GetResetCost() const {
  int price = PriceOf(EBuyCurrencyType_DungeonTime, m_para->m_fieldData->field_id_);
  // The discount is applied before rounding down: a price of 25 at 0.5 costs 12.
  return TruncateToInt(PubMethod::GetTimeLimtActiveDiscount(ETimeLimitDiscountType_BuyPlayPoint) * price);
}

bool PrepareSys::AreResetsLeft() const {
  // Compares the resets used on this field with what the VIP level grants: with 2 granted, the
  // third is refused.
  return getDailyResetTimes(m_para->m_fieldData->field_id_) < VipValue(EVipFuncType_HardTime);
}

// Shared by both ways of buying, so the same limit and price apply to each.
Terms PrepareSys::TermsOfReset() const {
  return Terms().Need(AreResetsLeft(), ETipWindownType::VipLack).Take(ECostType_Money, GetResetCost());
}

// The argument isn't used; each call asks the question.
void PrepareSys::ShowBuyCountDialog(bool) {
  constexpr int question = 9;
  // Used for the text alone; the terms reckon the price again through the same method.
  int price = GetResetCost();
  // "Buy challenges"
  auto ask = ResourcesLackSys::Asks(question, {Str(price), Str(GetAddTimesDailyMax(m_para->m_fieldData))},
                                    {PubMethod::GetIconNameAndAtlas(ECostType_Money, 0).icon}, Lang(2331),
                                    "resetDailyCounter", Lang(2332), Lang(2333));  // "Cancel", "Buy"
  // As with a sweep, the callback goes through the whole question again, so the request is sent
  // only from a pass in which the terms were just checked.
  if (AskToSpend({"tries", ask}, TermsOfReset(), {this, [this] { ShowBuyCountDialog(true); }})) SendReset();
}

void PrepareSys::SendReset() {
  VornCore::HandleGMCmd(Str("resetDailyCounter ", m_para->m_fieldData->field_id_));
}

// Runs before the request and not after its answer: it closes the count dialog, checks the terms
// and then sends the reset. Where something is lacking, TellLack reports it and nothing is sent.
void PrepareSys::ResetChallegeSuccess() {
  ShowChallegeCountDialog(false);
  if (!TermsOfReset().TellLack()) SendReset();
}

void PrepareSys::ShowChallegeCountDialog(bool isShow) {
  // Price and resets used go along even when the dialog is being closed.
  m_prepareSysUI->ShowChallegeCountDialog(
      {GetResetCost(), getDailyResetTimes(m_para->m_fieldData->field_id_), isShow});
}
