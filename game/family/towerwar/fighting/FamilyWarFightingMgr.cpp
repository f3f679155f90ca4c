/*
 * Runs the tower war's battlefield for the player: the scene, the tips over its towers, and the
 * windows for towers, line-ups, stages, buffs, revives and the player's own troops. A click on a
 * tower only remembers it and asks the server; its window opens once the data reaches
 * RefreshFamilyWarTowerInfoUI. Challenging and defending both pass through AskForLineUp, the reply
 * with the player's cards, the formation dialog and StartBattle. EnterFighting sets up the screens
 * and Destroy takes them down, while Update renews the countdowns once a second.
 */
#include "game/family/towerwar/fighting/FamilyWarFightingMgr.h"

#include "abi/BattleRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/battle/formation/FormationDialog.h"
#include "game/battle/formation/FormationSysUI.h"
#include "game/config/LanguageMap.h"
#include "game/core/Changes.h"
#include "game/core/DestroyOne.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/family/towerwar/FamilyWarSys.h"
#include "game/family/towerwar/fighting/FamilyWarFightingSceneMgr.h"
#include "game/family/towerwar/fighting/FamilyWarTipsUI.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/import/Hero.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/CardFormation.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/Player.h"
#include "game/social/players/PlayerFormationInfoDialog.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using Belong = EFamilyWarFightingTowerBelong;

namespace {

constexpr int records = 1;  // the second page of the player's own troops

// The screen, made on its first use, and anew when its tree is gone.
template <class Screen, class... Args>
Ref<Screen> Make(Ref<Screen>& screen, const char* tree, Args... args) {
  // The extra arguments count only when the screen is made. One that still stands comes back as it
  // is, neither enabled nor filled again, so callers do both themselves.
  if (!screen || !screen->GetRoot()) {
    auto root = PubMethod::OnScreen(tree);
    screen = New<Screen>(root, args...);
  }
  return screen;
}

// The player's own, whose heroes differ from tower to tower.
Ref<PlayerFormationDialogData> LineUpOf(const FamilyWarFightingTeamData& team) {
  auto data = New<PlayerFormationDialogData>();
  data->HeadData = PubMethod::GetLocalPlayerHead();
  // The head describes the player as a whole; here it must show the strength of this one troop.
  data->HeadData->BattleValue = Str(team.fightNum);
  if (auto family = game_client_->family_data_) data->HeadData->FamilyName = family->family_name_;
  data->ShowAddFriend = false;
  // The team must have been made from a troop record, since the cards are read straight from it.
  // Stars, rank and level come from that record and not from the card bag.
  for (const Ref<FamilyWarCardInfo>& card : team.GetFamilyWarTroopInfo()->cards_) {
    auto row = getCardData(card->card_sid_);
    if (!row) continue;  // the place of one who has fallen
    auto hero = New<NormalCardHeadWithPropertyData>();
    hero->NormalData =
        PubMethod::InTeamOf(game_client_->player_->playerName_,
                            PubMethod::GetNormalCardHeadData(row, card->star_, card->rank_, card->level_));
    hero->Speed = PubMethod::PropertyValue(FormationLogic::PropertyOf(card->card_sid_, "speed_"));
    hero->BattleValue = Str(card->fight_ability_);
    data->CardList.Add(hero);
  }
  return data;
}

}  // namespace

FamilyWarFightingMgr::FamilyWarFightingMgr(Back<FamilyWarSys> system)
    : m_familyWarSys(system), m_sceneMgr(New<FamilyWarFightingSceneMgr>()) {
  m_sceneMgr->OnClickSceneGo = {this, &FamilyWarFightingMgr::OnClickSceneGo};
  // Both events change where towers appear on the screen, so the tips have to be placed again.
  m_sceneMgr->OnRolled = m_sceneMgr->OnMoved = {this, &FamilyWarFightingMgr::RefreshTowerTips};
}

void FamilyWarFightingMgr::EnterFighting() {
  // The panel is made first because ShowMyScore and RefreshRebornTimes do nothing without it.
  Make(m_familyWarFightingPanelUI, "FamilyWar/FamilyWarFightingPanel", Ref<FamilyWarFightingMgr>(this));
  ShowMyScore();
  RefreshRebornTimes();
  m_familyWarSys->ShowFamilyWarScoreInfo(true);
  m_familyWarFightingTowerDataList = m_familyWarSys->GetFamilyWarFightingTowerDataList();
  // One tip for each tower, in the same order: RefreshTowerTips pairs them by index. Tips are only
  // appended here and removed in Destroy, so entering again needs a Destroy before it.
  for (int i = 0; i < m_familyWarFightingTowerDataList.Count(); ++i) {
    Ref<FamilyWarTowerTipsUI> tip;
    // The reference is empty in each round, so Make builds a new screen every time instead of
    // returning the last one.
    m_familyWarTowerTipsUIList.Add(Make(tip, "FamilyWar/FamilyWarTowerTips"));
    tip->Enable(false);
  }
  // Comes last, since OnSceneLoaded goes through the towers and tips gathered above. Until then
  // the tips stay hidden.
  m_sceneMgr->LoadScene({this, &FamilyWarFightingMgr::OnSceneLoaded});
}

void FamilyWarFightingMgr::OnSceneLoaded(Text) {
  RefreshTowers();
  RefreshTowerTips();
  // The flag is cleared as it is read, so the hint appears once for each time it is set.
  if (std::exchange(m_familyWarSys->showFightSceneTips, false)) Toast(982);  // "Touch a tower to attack..."
}

void FamilyWarFightingMgr::Update(double time) {
  // The scene needs every frame; what follows the timer is countdown text, for which once a second
  // is enough.
  if (m_sceneMgr) m_sceneMgr->Update(time);
  m_timer += Clock::Delta();
  if (m_timer < 1) return;
  // Starts again from 0 and drops the surplus: after 1.02 seconds the next round is a full second
  // away, not 0.98.
  m_timer = 0;
  RefreshTowerTips();
  // Set by a click on a tower and cleared when its window closes, so no window is renewed without
  // a tower.
  if (!m_curShowTowerData) return;
  if (m_familyWarTowerInfoUI) m_familyWarTowerInfoUI->RefreshChallengeBtnState(m_curShowTowerData);
  if (m_familyWarTowerInfo4NeutralUI) m_familyWarTowerInfo4NeutralUI->SetTimeStr(m_curShowTowerData);
}

void FamilyWarFightingMgr::Destroy() {
  DestroyOne(m_sceneMgr);
  DestroyOne(m_familyWarFightingPanelUI);
  DestroyOne(m_familyWarStageInfoTipsUI);
  DestroyOne(m_familyWarBuffInfoTipsUI);
  DestroyOne(m_familyWarTowerInfoUI);
  DestroyOne(m_familyWarRebornPanelUI);
  DestroyOne(m_familyWarMyTeamInfoPanelUI);
  for (const auto& tip : m_familyWarTowerTipsUIList) tip->Destroy();
  m_familyWarTowerTipsUIList.Clear();
  DestroyOne(m_familyWarTowerInfo4NeutralUI);
  // Replaced and not cleared: the list came from m_familyWarSys, which may still be using it.
  m_familyWarFightingTowerDataList = m_familyWarFightingTowerDataList.New();
  m_timer = 0;
  m_curShowTowerData = nullptr;
  m_curClickFamilyWarTroopInfo = nullptr;
  // The dialog is a single shared instance that was handed this manager in ShowFormationDialog, so
  // it has to be closed along with it.
  FormationDialog::GetInstance()->Destory();
}

// --- What stands on the battlefield.

void FamilyWarFightingMgr::RefreshTowers() {
  for (const Tower& tower : m_familyWarFightingTowerDataList)
    m_sceneMgr->SetTower(tower, m_familyWarSys->LeftIsMine());
}

void FamilyWarFightingMgr::RefreshTowerTips() {
  for (int i = 0; i < m_familyWarTowerTipsUIList.Count(); ++i) {
    const Tower& tower = m_familyWarFightingTowerDataList[i];
    // Without a holder there is no troop count to show. With one, 3 troops of at most 6 give
    // "(3/6)".
    bool isFree = tower->belong() == Belong::None;
    Text troops = isFree ? Text("") : Str("(", tower->teamCountStr(), ")");
    // An open tower shows its troops and a closed one its countdown, followed by the troops if it
    // is held. A free, open tower ends up with an empty text, which hides the tip below.
    Text tips = tower->canChallenge() ? troops
                : isFree              ? tower->challengeCDEndTimeStr()
                                      : Str(tower->challengeCDEndTimeStr(), " ", troops);
    auto tip = m_familyWarTowerTipsUIList[i];
    // True when holder and side agree: with the player's family on the right, an enemy tower gives
    // false == false and counts as left. A free tower gets a value here too, which is why
    // SetHolder also asks isFree.
    bool isLeft = (tower->belong() == Belong::MyTeam) == m_familyWarSys->LeftIsMine();
    tip->SetTips(tips, !tower->canChallenge());
    tip->SetHolder(!isFree && isLeft, !isFree && !isLeft);
    tip->Enable(!tips.IsEmpty());
    tip->SetPos(m_sceneMgr->GetTowerPos(tower));
  }
}

void FamilyWarFightingMgr::ShowMyScore() {
  auto war = m_familyWarSys->GetFamilyWarInfo();
  if (war && m_familyWarFightingPanelUI) m_familyWarFightingPanelUI->SetMyScore(Str(war->my_score_));
}

void FamilyWarFightingMgr::RefreshRebornTimes() {
  auto war = m_familyWarSys->GetFamilyWarInfo();
  auto conf = FamilyWarSystem::getConf();
  if (!m_familyWarFightingPanelUI || !war || !conf) return;
  // More revives can be used than the free ones, as the limit in GetFamilyWarLeftReliveCount is a
  // different one. With 3 free and 5 used the difference is -2, shown as "0/3".
  int left = std::max(conf->free_relive_count_ - war->my_relive_count_, 0);
  m_familyWarFightingPanelUI->SetRebornTimes(Str(left, "/", conf->free_relive_count_));
}

// --- A tower.

void FamilyWarFightingMgr::OnClickSceneGo(Text name) {
  // The scene knows its objects by name only, so the tower is found through the name in its config
  // row. OnGoToTower comes in this way too.
  auto tower =
      m_familyWarFightingTowerDataList.Find([&](const Tower& one) { return one->scenePosName() == name; });
  if (!tower) return;
  // Remembered before the request goes out, because RefreshFamilyWarTowerInfoUI drops data for any
  // tower but this one.
  m_curShowTowerData = tower;
  FamilyWarSystem::sendGetTowerInfoMessage(tower->id());
}

// Closed windows are hidden and kept, so it is not enough that one exists; it must be enabled too.
bool FamilyWarFightingMgr::IsTowerOpen() const {
  return (m_familyWarTowerInfoUI && m_familyWarTowerInfoUI->IsEnabled()) ||
         (m_familyWarTowerInfo4NeutralUI && m_familyWarTowerInfo4NeutralUI->IsEnabled());
}

void FamilyWarFightingMgr::RefreshFamilyWarTowerInfoUI(Tower data) {
  // An answer may come after the player has closed the window or touched another tower; it must
  // not open anything then.
  if (!data || !m_curShowTowerData || data->id() != m_curShowTowerData->id()) return;
  m_sceneMgr->SetTower(data, m_familyWarSys->LeftIsMine());
  if (FormationDialog::GetInstance()->GetFormationSysUi()) {
    // While a defence is being lined up, or the chosen rival still holds the place, the line-up
    // stays.
    if (m_isDefend || IsRivalThere()) return;   // it would cover the line-up, and opens afterwards
    FormationDialog::GetInstance()->Destory();  // the player sees who stands there now
  }
  // Read before either branch enables a window, since afterwards the answer would be true in any
  // case. It tells a first opening from a mere refresh.
  bool isOpen = IsTowerOpen();
  if (data->IsAi()) {
    ShowGuards(data, isOpen);
  } else {
    if (m_familyWarTowerInfo4NeutralUI) m_familyWarTowerInfo4NeutralUI->Enable(false);  // it has been taken
    Make(m_familyWarTowerInfoUI, "FamilyWar/FamilyWarTowerInfo", Ref<FamilyWarFightingMgr>(this),
         Ref<FamilyWarFightingMgr>(this));
    m_familyWarTowerInfoUI->Enable(true);
    m_familyWarTowerInfoUI->SetData(data, !isOpen);
  }
}

void FamilyWarFightingMgr::ShowGuards(const Tower& data, bool isOpen) {
  constexpr int perHero = 10000;
  Make(m_familyWarTowerInfo4NeutralUI, "FamilyWar/FamilyWarTowerInfo4Neutral",
       Ref<FamilyWarFightingMgr>(this));
  // The data is renewed at each call, while the model below is built only on opening, so a refresh
  // does not load the figure again.
  m_familyWarTowerInfo4NeutralUI->SetData(data);
  if (isOpen) return;
  m_familyWarTowerInfo4NeutralUI->Enable(true);
  int scene = TruncateToInt(getGlobalVar("GV_FamilyWar_Scene_Id"));
  // The guards' battlefield is found from the war's scene and the tower's node in it.
  auto field = getFieldData(getFieldSidBySceneNode(scene, data->nodeId()));
  // The hero's sid is boss_id_ without its last four digits: 10230001 / 10000 gives 1023. A
  // smaller boss_id_ than 10000 would give 0, so it is left out.
  if (field && field->boss_id_ >= perHero) {
    auto model = New<PlayerModelInfoData>();
    if (auto hero = getCardData(field->boss_id_ / perHero))
      model->PlayerRes = PubMethod::GetRealModelRes(hero->cardRes_);
    model->AnimationPathList.Add(Str(model->PlayerRes, "_Panel_Idle"));
    model->UseDefautController = false;
    m_familyWarTowerInfo4NeutralUI->SetModel(model);
  }
}

void FamilyWarFightingMgr::OnCloseTower() {
  m_familyWarTowerInfoUI->Enable(false);
  // With no current tower, an answer still on its way is ignored and Update leaves the windows
  // alone.
  m_curShowTowerData = nullptr;
}
void FamilyWarFightingMgr::OnBackFromGuards() {
  m_familyWarTowerInfo4NeutralUI->Enable(false);
  m_curShowTowerData = nullptr;
}

// --- Troops. In a tower they are known by their places.

Ref<FamilyWarFightingTeamData> FamilyWarFightingMgr::GetFamilyWarFightingTeamDataByIndex(int troopId) const {
  // The number is compared with troopId and is not a position in the list. Nothing is found while
  // no tower is chosen or its troops have not come.
  auto teams = m_curShowTowerData ? m_curShowTowerData->GetTeamDataList() : nullptr;
  if (!teams) return nullptr;
  return teams.Find([=](const Ref<FamilyWarFightingTeamData>& team) { return team->troopId == troopId; });
}

// For whom the player lines up.
bool FamilyWarFightingMgr::IsRivalThere() const {
  // Set by AskForLineUp before the line-up can open, which is the only time this is asked. If the
  // player went for id 7 in place 2 and id 9 stands there now, the answer is false.
  auto rival = m_curClickFamilyWarTroopInfo;
  auto there = GetFamilyWarFightingTeamDataByIndex(rival->troop_id_);
  return there && there->playerDbid == rival->player_id_;
}

void FamilyWarFightingMgr::OnDetails(int troopId) {
  auto team = GetFamilyWarFightingTeamDataByIndex(troopId);
  if (!team) return;
  // Others' line-ups are looked up by player id; the player's own is built from this tower's
  // troop.
  if (!team->isMyself()) return PublicDialogSys::GetInstance()->ShowLineupDialog(team->playerDbid);
  PlayerFormationInfoDialog::GetInstance()->Show(LineUpOf(*team), nullptr);
}

// tooEarly is the number of the message that takes the time left, so each caller can word the
// refusal its own way.
void FamilyWarFightingMgr::Challenge(int troopId, int tooEarly) {
  if (!m_curShowTowerData) return;
  if (!m_curShowTowerData->canChallenge())
    return Toast(Lang(tooEarly, {m_curShowTowerData->challengeCDEndTimeStr()}));
  auto team = GetFamilyWarFightingTeamDataByIndex(troopId);
  // A tower that is still closed explains itself above; a troop on its own cooldown is passed over
  // without a message.
  if (team && team->canChallenge()) AskForLineUp(false, team->GetFamilyWarTroopInfo());
}

void FamilyWarFightingMgr::OnDefend(int troopId) {
  if (auto team = GetFamilyWarFightingTeamDataByIndex(troopId))
    AskForLineUp(true, team->GetFamilyWarTroopInfo());
}

// The number has two meanings. With the window of the player's own troops open it is a position in
// that list; otherwise it is a troop's place in the current tower.
void FamilyWarFightingMgr::OnReDefend(int index) {
  if (!m_familyWarMyTeamInfoPanelUI || !m_familyWarMyTeamInfoPanelUI->IsEnabled()) return OnDefend(index);
  auto mine = m_familyWarSys->m_familyWarMyTroopsInfo;
  if (mine && index >= 0 && index < mine->troops_.Count()) AskForLineUp(true, mine->troops_[index]);
}

void FamilyWarFightingMgr::OnGoToTower(int index) {
  // Hidden first, so that the tower's window does not open together with it. The rest acts as a
  // click on the tower in the scene.
  m_familyWarMyTeamInfoPanelUI->Enable(false);
  auto mine = m_familyWarSys->m_familyWarMyTroopsInfo;
  if (!mine || index < 0 || index >= mine->troops_.Count()) return;
  if (auto row = FamilyWarSystem::getFamilyWarTowerConf(mine->troops_[index]->tower_id_))
    OnClickSceneGo(row->tower_scene_pos_name_);
}

// --- The line-up.

void FamilyWarFightingMgr::AskForLineUp(bool isDefend, Ref<FamilyWarTroopInfo> troop) {
  m_isDefend = isDefend;
  // The line-up needs the heroes' present state, so it opens only in handleFamilyWarGetMyCards.
  // What was chosen is kept in these members until then.
  m_needShowFormation = true;
  m_curClickFamilyWarTroopInfo = troop;
  FamilyWarSystem::sendGetMyCardsMessage();
}

void FamilyWarFightingMgr::handleFamilyWarGetMyCards() {
  // Line-up and revive wait for the same reply, and the flags tell which of them asked. Each is
  // cleared as it is read, so a later reply opens nothing by itself.
  if (std::exchange(m_needShowFormation, false)) ShowFormationDialog();
  if (std::exchange(m_asksToRelive, false)) AskToRelive();
}

void FamilyWarFightingMgr::ShowFormationDialog() {
  auto heroes = m_familyWarSys->GetLeftCards();
  auto posts = FormationDialog::Posts::New();
  auto troop = m_curClickFamilyWarTroopInfo;
  // Only when the player changes a defence of their own does the dialog start with its heroes in
  // place. Anyone else's troop, or an attack, starts with empty posts.
  if (m_isDefend && troop && troop->cards_ && troop->player_id_ == getPlayerDBId()) {
    int count = std::min(troop->cards_.Count(), FormationLogic::MAXSLOTNUM);
    for (int i = 0; i < count; ++i) {
      int sid = troop->cards_[i]->card_sid_;
      auto hero = game_client_->card_bag_->getGameCard(sid);
      // The bag may hold the hero under the origin sid only, so that is tried second.
      if (!hero) hero = game_client_->card_bag_->getGameCard(ClientImport::getOriginCardSid(sid));
      // The gap stays: the slot goes by the index, so the heroes behind it keep their own slots.
      if (!hero) continue;
      posts.Set(FormationLogic::slotIds[i], New<CardSlot>(hero, FormationLogic::slotIds[i]));
      // The troop's heroes must be on offer as well, or they could not be kept in the line-up.
      heroes.Set(sid, hero);
    }
  }
  // Either limit may be off, a level below 1 or a rank of 0 or less, and its part is then empty.
  // With both off no condition is shown at all.
  int level = m_familyWarSys->cardLevelLimit, rank = m_familyWarSys->cardRankLimit;
  Text ofLevel = level >= 1 ? Lang(986, {level}) : Text("");  // "Lv.{0} and above"
  // "{0} and above (a rank's colour)"
  Text ofRank =
      rank > 0 ? Lang(987, {LanguageMap::Named(NameOf(static_cast<EQualityLevel>(rank)))}) : Text("");
  // "Heroes who may fight: {0} {1} (one of the two may be empty)"
  Text whoMay = ofLevel.IsEmpty() && ofRank.IsEmpty() ? Text("") : Lang(988, {ofLevel, ofRank});
  // Checked before the windows are hidden, so the player who gets this message still has the tower
  // in front of them.
  if (!heroes.Count()) return Toast(Lang(10775, {whoMay}));  // "None of the heroes who defend no tower..."
  // Windows would lie over the line-up.
  if (m_familyWarTowerInfoUI) m_familyWarTowerInfoUI->Enable(false);
  if (m_familyWarTowerInfo4NeutralUI) m_familyWarTowerInfo4NeutralUI->Enable(false);
  auto dialog = FormationDialog::GetInstance();
  dialog->ShowDialog(EFormationUiType::PVE, FieldEnterType::FamilyWar, heroes, posts, this);
  // Fetched only after ShowDialog, which brings up the screen.
  auto screen = dialog->GetFormationSysUi();
  screen->ShowTips(whoMay);
  screen->SetHeroSkipCheckState(VornCore::GetInstance()->GetDataMgr()->GetSkipHeroOp());
  if (m_isDefend) dialog->OnlyStores();
}

void FamilyWarFightingMgr::StartBattle() {
  auto heroes = FamilyWarSystem::Troop::New();
  for (auto [slot, place] : FormationDialog::GetInstance()->GetSlotDict()) {
    // The server is told the origin sid, whichever form the dialog holds. Slots are sent along, so
    // the places count and not just the heroes.
    if (!place->isEmpty) heroes.Add(slot, ClientImport::getOriginCardSid(place->cardId));
  }
  // "A defence takes six heroes"
  if (m_isDefend && heroes.Count() && heroes.Count() < FormationLogic::MAXSLOTNUM) return Toast(991);
  // An attack needs one hero, a defence a full line-up or none: four heroes may attack but not
  // defend, while an empty defence passes both checks and is sent.
  if (!m_isDefend && !heroes.Count()) return Toast(992);  // "Place at least one hero"
  auto troop = m_curClickFamilyWarTroopInfo;
  if (!troop) return;
  auto send =
      m_isDefend ? &FamilyWarSystem::sendStationTowerMessage : &FamilyWarSystem::sendAttackTowerMessage;
  // Tower and place come from the chosen troop and not from m_curShowTowerData, since a defence
  // can be changed from the player's own list with no tower chosen.
  send(troop->tower_id_, troop->troop_id_, heroes);
}

void FamilyWarFightingMgr::BackToLastSys() {
  // Must go before the request: while the line-up stands, RefreshFamilyWarTowerInfoUI may return
  // before it opens the window.
  FormationDialog::GetInstance()->Destory();
  m_familyWarSys->ReSendGetTowerInfoMessage();  // whose window opens again
}

void FamilyWarFightingMgr::handleFamilyWarAttackTower(Tower tower) {
  // The tower may be missing; the score is shown again all the same.
  if (tower) m_sceneMgr->SetTower(tower, m_familyWarSys->LeftIsMine());
  ShowMyScore();
}
// Others go on fighting while the player reads.
void FamilyWarFightingMgr::handleFamilyWarSyncFieldInfo() {
  // Without the panel the battlefield has not been entered, and there are no towers to draw.
  if (m_familyWarFightingPanelUI) {
    ShowMyScore();
    RefreshTowers();
  }
  if (m_showStage) ShowStages();
  if (m_showBuffInfo) ShowBuffs();
  // Open windows show troops, which are asked for separately; each is filled again when its answer
  // comes.
  if (IsTowerOpen()) m_familyWarSys->ReSendGetTowerInfoMessage();
  if (m_familyWarMyTeamInfoPanelUI && m_familyWarMyTeamInfoPanelUI->IsEnabled()) AskForMyTeam();
}

// --- The buttons.

void FamilyWarFightingMgr::OnBack() {
  PubMethod::NormalBackToLastSysCall();
}
void FamilyWarFightingMgr::OnExchange() {
  m_familyWarSys->ShowBadgeExchangePanel();
}
void FamilyWarFightingMgr::OnRankList() {
  m_familyWarSys->ShowRankingDialog();
}
void FamilyWarFightingMgr::OnQuestion() {
  m_familyWarSys->ShowQuestionDialog();
}

void FamilyWarFightingMgr::ShowStages() {
  m_familyWarStageInfoTipsUI->SetStageInfo(m_familyWarSys->GetFamilyWarFightingStageDataList());
}

void FamilyWarFightingMgr::OnStage() {
  // Only one of the two is open at a time. This must come before m_showStage is flipped: OnBuff
  // closes the stages if it finds the flag set, and would call back here.
  if (m_showBuffInfo) OnBuff();
  m_showStage = !m_showStage;
  Make(m_familyWarStageInfoTipsUI, "FamilyWar/FamilyWarStageInfoTips")->Enable(m_showStage);
  if (m_showStage) ShowStages();
}

void FamilyWarFightingMgr::OnBuff() {
  // The counterpart of OnStage, and for the same reason it comes before the flag changes.
  if (m_showStage) OnStage();
  m_showBuffInfo = !m_showBuffInfo;
  Make(m_familyWarBuffInfoTipsUI, "FamilyWar/FamilyWarBuffInfoTips")->Enable(m_showBuffInfo);
  if (m_showBuffInfo) ShowBuffs();
}
void FamilyWarFightingMgr::ShowBuffs() {
  auto buffs = m_familyWarSys->GetFamilyWarFightingBuffDataList();
  if (buffs.Count()) return m_familyWarBuffInfoTipsUI->SetBuffInfo(buffs);
  // With no buffs the opening is taken back, flag included, so the next touch on the button tries
  // to open again and does not close. This also happens when the last buff ends while the window
  // is open.
  m_showBuffInfo = false;
  m_familyWarBuffInfoTipsUI->Enable(false);
  Toast(983);  // "Nothing strengthens us now"
}

// --- Revives.

int FamilyWarFightingMgr::GetFamilyWarLeftReliveCount() const {
  auto war = m_familyWarSys->GetFamilyWarInfo();
  auto player = game_client_->player_;
  if (!war || !player) return 0;
  // The limit grows or shrinks with the VIP level and counts free and paid revives together; it
  // never goes below 0.
  return std::max(
      FamilyWarSystem::getFamilyWarMaxReliveCount(player->player_vip_level_) - war->my_relive_count_, 0);
}

// How the heroes are is the server's to say.
void FamilyWarFightingMgr::OnReborn() {
  m_asksToRelive = true;
  FamilyWarSystem::sendGetMyCardsMessage();
}

void FamilyWarFightingMgr::AskToRelive() {
  auto war = m_familyWarSys->GetFamilyWarInfo();
  int left = GetFamilyWarLeftReliveCount();
  // The price depends on how many revives were used already. Without the war's data it is 0, but
  // then left is 0 too and the terms below refuse.
  int price = war ? FamilyWarSystem::getFamilyWarReliveCost(war->my_relive_count_) : 0;
  // Price and count are captured by value, because the callback may run after this method has
  // returned. The answer is kept in m_relive for OnConfirmReborn.
  auto ask = [=, this](const Callback<>& yes) {
    m_relive = yes;
    auto panel =
        Make(m_familyWarRebornPanelUI, "FamilyWar/FamilyWarRebornPanel", Ref<FamilyWarFightingMgr>(this));
    panel->Enable(true);
    panel->SetMoneyCost(price);
    panel->SetContent(Lang(984, {left}));  // "All heroes get their full health back. Revives left: {0}"
  };
  auto heroes = game_client_->card_bag_->GetActivedCards().Keys();
  // Health is a share with 1 as full, so one hero at 0.99 is enough to allow a revive.
  bool isAnyHurt = heroes.FindIndex([this](int hero) { return m_familyWarSys->GetCardHp(hero) < 1; }) >= 0;
  auto terms = Terms()
                   .Need(isAnyHurt, LanguageMap::Named("EFamilyWarErrorCode_Relive_AllCardHealth"))
                   .Need(left > 0, Lang(989))  // "No revives left"
                   .Take(ECostType_Money, price);
  // The request goes out only when AskToSpend returns true. This method is handed over as well, so
  // a repeated run works out price and count afresh.
  if (AskToSpend({"relive", ask}, terms, {this, &FamilyWarFightingMgr::AskToRelive}))
    FamilyWarSystem::sendReliveMessage();
}

void FamilyWarFightingMgr::OnCloseReborn() {
  m_familyWarRebornPanelUI->Enable(false);
}

void FamilyWarFightingMgr::OnConfirmReborn() {
  // Runs what AskToRelive stored just before it showed the panel.
  m_relive();
}

void FamilyWarFightingMgr::handleFamilyWarRelive() {
  Toast(990);  // "The heroes are back!"
  if (m_familyWarRebornPanelUI) m_familyWarRebornPanelUI->Enable(false);
  RefreshRebornTimes();
}

// --- The player's own troops and battles.

void FamilyWarFightingMgr::OnMyTeam() {
  auto panel = Make(m_familyWarMyTeamInfoPanelUI, "FamilyWar/FamilyWarMyTeamInfoPanel",
                    Ref<FamilyWarFightingMgr>(this), Ref<FamilyWarFightingMgr>(this));
  panel->Enable(true);
  // Opens on the troops' page, whichever page was left last. This fills the panel with what is
  // known so far and asks for newer data.
  OnToggle(0);
  Follow(panel->GetRoot(), {this, &FamilyWarFightingMgr::FillMyTeam});
}

void FamilyWarFightingMgr::FillMyTeam() {
  auto panel = m_familyWarMyTeamInfoPanelUI;
  panel->SetToggle(m_myTeamPage);
  m_myTeamPage == records ? panel->ShowRecordList(m_familyWarSys->GetFamilyWarRecordItemDataList())
                          : panel->ShowTeamList(m_familyWarSys->GetMyTemaFamilyWarFightingTeamDataList());
  if (auto war = m_familyWarSys->GetFamilyWarInfo()) {
    auto member = game_client_->family_player_;
    std::int64_t family = member ? member->family_id_ : 0;
    // The test on family keeps a player without one from matching a side whose id is 0. Who
    // belongs to neither side sees 0 for score and towers.
    bool isFirst = family && family == war->family_id_1_, isSecond = family && family == war->family_id_2_;
    panel->SetFamilyScore(isFirst ? war->family_score_1_ : isSecond ? war->family_score_2_ : 0);
    panel->SetFamilyTower(isFirst || isSecond ? m_familyWarSys->CalculateTowerNum(family) : 0);
    panel->SetMyScore(war->my_score_);
  }
}
// Asks only for the page in view; the other is asked for when the player turns to it.
void FamilyWarFightingMgr::AskForMyTeam() {
  m_myTeamPage == records ? FamilyWarSystem::sendGetMyBattleLogsMessage()
                          : FamilyWarSystem::sendGetMyTroopsMessage();
}

void FamilyWarFightingMgr::OnBackFromMyTeam() {
  m_familyWarMyTeamInfoPanelUI->Enable(false);
}

void FamilyWarFightingMgr::OnToggle(int index) {
  // Set first, as both calls below choose by it.
  m_myTeamPage = index;
  AskForMyTeam();
  FillMyTeam();
}

void FamilyWarFightingMgr::OnReplay(int index) {
  auto mine = m_familyWarSys->m_familyWarMyBattLogsInfo;
  // The row touched may be older than the present list, so the index is checked against what is
  // there now.
  if (mine && index >= 0 && index < mine->logs_.Count())
    m_familyWarSys->SendBattleReplayCmd(mine->logs_[index]);
}
