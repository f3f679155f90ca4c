/*
 * Runs the pets' screens: the two lists, the pages of one pet and their dialogs. Touches change
 * the page and the chosen index in m_data, and RefreshChildSys draws what these say. Actions leave
 * as text commands; the handlers bound in RegisterHandler take the answers, bring the record up to
 * date, redraw, and then play effects if that pet is on screen. m_suspense holds newer data back
 * while an effect runs, and m_feeding carries a long press from one answer to the next.
 */
#include "game/pets/keeping/PetSys.h"

#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "abi/PlayerRecords.h"
#include "engine/base/SortBy.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UICamera.h"
#include "game/core/Changes.h"
#include "game/core/Chosen.h"
#include "game/core/DestroyOne.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/native/model/PetBag.h"
#include "game/pets/figures/PetCharacter.h"
#include "game/pets/figures/PetShowDialogMgr.h"
#include "game/pets/keeping/PetBagUI.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetDialogs.h"
#include "game/pets/keeping/PetInfoMainUI.h"
#include "game/pets/keeping/PetPredefine.h"
#include "game/pets/keeping/PetSysPara.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/SystemTraits.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace GameClient;
using Type = PetChildSysType;

// Constructed at program start, which ties the check to this system before any PetSys is entered.
static const RedTip tip(ELimitSystemType_Pet, &PetSys::CheckShowRedTips);

namespace {

// The tabs from left to right.
constexpr Type bagTabs[] = {Type::BagList, Type::BagFragment};
// The order on screen differs from that of the enum, where InfoBase comes before InfoStrengthen.
// Positions and types are therefore translated with TabAt and IndexOf, never cast.
constexpr Type infoTabs[] = {Type::InfoStrengthen, Type::InfoStarUp, Type::InfoBase, Type::InfoAwakening};

// What a pet can still take until it is as high as its master.
double RoomFor(const PetItemData& pet) {
  // What the pet has already gained in its present level is taken off. At level 8 with 30 points,
  // under a level 10 player and with steps of 100 and 120, the room is 190. At the player's level
  // or above the loop adds nothing and the result is 0 or less.
  double room = -pet.curExp;
  for (int level = pet.level; level < game_client_->player_->player_level_; ++level) {
    if (auto step = getPetExpData(level)) room += step->next_exp_;
  }
  return room;
}

constexpr float rollOfLevel = 0.25f;  // seconds for which the bar of experience runs

// An index outside the row, such as -1, gives the fallback instead of reading past the array.
template <int N>
Type TabAt(const Type (&tabs)[N], int index, Type otherwise) {
  return index >= 0 && index < N ? tabs[index] : otherwise;
}
// A type that is not in the row yields N, one past the last tab, so pass a row that holds it.
template <int N>
int IndexOf(const Type (&tabs)[N], Type type) {
  return static_cast<int>(std::find(tabs, tabs + N, type) - tabs);
}

// Depends on the enum: the types of the lists must stay before InfoBase and those of the pet's
// pages from it on.
bool IsBag(Type type) {
  return type < Type::InfoBase;
}

}  // namespace

PetSys::PetSys() : SubSysBase(ESubSys::Pet) {}

// Makes a window the first time it is wanted. Code that merely hides a window tests the Ref
// instead, so as not to create it for that.
template <class UI>
UI& PetSys::Get(Ref<UI>& ui) {
  if (!ui) ui = New<UI>(this);
  return *ui;
}

// Uses none of the screen's own data, so it gives an answer even when EnterSys has not filled
// m_data. Nothing is reported while the system is still closed to the player.
bool PetSys::CheckShowRedTips() {
  if (!PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_Pet, true, true).IsEmpty()) return false;
  for (int item : getAllPetFragIds()) {
    if (New<PetFragmentData>(getItemData(item))->CanSynthesis()) return true;
  }
  return PetDataHelper::GetAllPetItemData().FindIndex([](auto& pet) { return pet->HasRedTips(); }) >= 0;
}

// --- As a system.

void PetSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  // A press left over from an earlier visit must not go on feeding.
  m_feeding = {};
  m_camera = PubMethod::GetInstanceGObyPath("SharePrefab/NormalRenderCamera", nullptr);
  // Has to come before the pet is searched for below, which looks in the list just read.
  m_data.Read();
  if (auto pets = Cast<PetSysPara>(para)) {
    // Only a forward visit brings its own page and pet; otherwise the page and index that m_data
    // holds are used.
    if (pets->m_bForward) {
      m_data.curType = static_cast<Type>(pets->m_childSysType);
      m_data.curPetIndex = m_data.pets.FindIndex([&](auto& pet) { return pet->pid == pets->m_petId; });
    }
    // A pet that has gone since then leaves the list.
    if (!IsBag(m_data.curType) && !m_data.Current()) m_data.curType = Type::BagList;
    Follow(m_camera, {this, &PetSys::Fill});  // which stays, whichever of its screens is seen
    // This and ShowPet act on the pet's window only if it exists already, so they come after the
    // filling has been set up.
    RefreshToggle();
    ShowPet();
  }
  GuideSys::CheckGuide(ESubSys::Pet, nullptr, false);
}

void PetSys::ExitSys() {
  // Timers are stopped before the windows go, as a late one would call Get and build a window
  // again.
  StopFeeding();
  EndCelebrations();
  m_data.Clear();
  DestroyOne(m_bagUI);
  DestroyOne(m_infoUI);
  DestroyOne(m_nameUI);
  DestroyOne(m_decompositionUI);
  DestroyOne(m_synthesisUI);
  DestroyOne(m_levelUpUI);
  DestroyOne(m_exchangeUI);
  DestroyOne(m_cardSelectUI);
  DestroyOne(m_pet);
  DestroyOne(m_camera);
  SubSysBase::ExitSys();
}

void PetSys::RegisterHandler() {
  // Sending a command changes no pet record here; the records move on when these handlers run.
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleActivePetCmd, &PetSys::HandleActivePet);
  On(ServerEvents::HandlePetDecomposeCmd, &PetSys::HandleDecompose);
  On(ServerEvents::HandlePetExpChangeCmd, &PetSys::HandleExpChange);
  On(ServerEvents::HandlePetLevelUpCmd, &PetSys::HandleLevelUp);
  On(ServerEvents::HandlePetStarUpCmd, &PetSys::HandleStarUp);
  On(ServerEvents::HandlePetAwakenRankUpCmd, &PetSys::HandleAwakenRankUp);
  On(ServerEvents::HandlePetRenameCmd, &PetSys::HandleRename);
  On(ServerEvents::HandlePetCombineCardCmd, &PetSys::HandleCombineCard);
  On(ServerEvents::handleChangePetFragment, &PetSys::HandleChangeFragment);
  On(ServerEvents::HandleShowPetIdCmd, &PetSys::HandleShowPet);
}

// --- What is shown.

void PetSys::Fill() {
  // The pages and the tips are drawn from m_data, so it is read before either.
  m_data.Read();
  RefreshChildSys();
  RefreshRedTips();
}

// Until an effect has run, the screen tells nothing newer.
void PetSys::Present(float seconds) {
  // The earlier timer is stopped first; otherwise it would end the suspense in the middle of the
  // newer effect.
  m_presenting.Stop();
  m_suspense.Begin();
  m_presenting = TimerHelper::SetTimer({this, [this] { m_suspense.End(); }}, seconds);
}

void PetSys::RefreshChildSys() {
  if (IsBag(m_data.curType)) {
    if (m_infoUI) m_infoUI->Enable(false);
    if (m_data.curType == Type::BagFragment) {
      m_data.SortFragments();
      return Get(m_bagUI).ShowPetFragment(m_data.fragments);
    }
    m_data.SortPets();
    for (auto pet : m_data.pets) {
      // The red tips are worked out from these two lists, so they are read anew for each pet. The
      // awakening list is left out because AwakeningRedTips is always false.
      pet->RefreshStrengthenNeedList();
      pet->RefreshStarUpNeedList();
    }
    return Get(m_bagUI).ShowPet(m_data.pets);
  }
  auto pet = m_data.Current();
  // With no pet chosen the windows stay as they are.
  if (!pet) return;
  pet->RefreshDataByChildSys(m_data.curType);
  if (m_bagUI) m_bagUI->Enable(false);
  // Get makes the window if need be, which is why the lines after it may use m_infoUI directly.
  Get(m_infoUI).ShowCamera(m_camera);
  m_infoUI->ShowArrows(m_data.pets.Count() > 1);
  m_infoUI->SetData(pet, m_data.curType);
}

void PetSys::RefreshToggle() {
  if (IsBag(m_data.curType)) {
    // The pet's window is not created for the sake of its toggle; it exists once RefreshChildSys
    // has shown a pet.
    Get(m_bagUI).SetToggle(IndexOf(bagTabs, m_data.curType));
  } else if (m_infoUI) {
    m_infoUI->SetToggle(IndexOf(infoTabs, m_data.curType));
  }
}

void PetSys::RefreshRedTips() {
  if (IsBag(m_data.curType)) {
    auto canSynthesis = [](auto& fragment) { return fragment->CanSynthesis(); };
    auto hasTips = [](auto& pet) { return pet->HasRedTips(); };
    // 0 and 1 are the positions in bagTabs: pets, then fragments.
    Get(m_bagUI).SetRedTipsActive(0, m_data.pets.FindIndex(hasTips) >= 0);
    m_bagUI->SetRedTipsActive(1, m_data.fragments.FindIndex(canSynthesis) >= 0);
  } else if (auto pet = m_data.Current()) {
    Get(m_infoUI).SetRedTipsActive(IndexOf(infoTabs, Type::InfoStrengthen), pet->StrengthenRedTips());
    m_infoUI->SetRedTipsActive(IndexOf(infoTabs, Type::InfoStarUp), pet->StarUpRedTips());
    m_infoUI->SetRedTipsActive(IndexOf(infoTabs, Type::InfoBase), false);
    m_infoUI->SetRedTipsActive(IndexOf(infoTabs, Type::InfoAwakening), pet->AwakeningRedTips());
  }
}

// True when one of this pet's pages is the current one. Handlers ask it after RefreshChildSys,
// which has then made m_infoUI, so they can use that without a test.
bool PetSys::IsShown(int pid) const {
  auto pet = m_data.Current();
  return !IsBag(m_data.curType) && pet && pet->pid == pid;
}

// Stops everything that still belongs to the last success, so that no window of gains opens over
// another pet or the list. Setting m_grownUntil to 0 frees the star and awakening button at once.
void PetSys::EndCelebrations() {
  m_timers.clear();
  m_grownUntil = 0;
  m_presenting.Stop();
  m_suspense.End();
  DestinyActiveShowMgr::GetInstance()->ClearData();
  if (m_levelUpUI) m_levelUpUI->Enable(false);
  if (m_infoUI) m_infoUI->EndFXU();
}

void PetSys::ShowPet() {
  if (!m_infoUI || !m_infoUI->IsEnabled()) return;
  // The old figure goes before the pet is looked up, so none is left standing when there is no
  // current pet.
  DestroyOne(m_pet);
  auto pet = m_data.Current();
  if (!pet) return;
  auto info = New<PetCharacterInfo>();
  info->resName = pet->GetRes();
  PetFactory::CreatePetGo(info, {this, [=, this](Ref<GameObject> model) {
                                   // The model arrives through a callback, possibly after the
                                   // screen was left. With no camera to stand before, it is
                                   // destroyed instead of kept.
                                   if (!m_camera) return Destroy(model);
                                   m_pet = New<PetCharacter>(info, model);
                                   m_pet->SetPos({}, m_camera);
                                 }});
}

void PetSys::PetActing() {
  if (m_pet) m_pet->Acting(nullptr);
}
void PetSys::RotateRole(float x) {
  if (m_pet) m_pet->RotateRoleModel(x);
}

// --- The lists.

void PetSys::OnBack() {
  PubMethod::NormalBackToLastSysCall();
}

void PetSys::OnBagToggle(int index) {
  m_data.curType = TabAt(bagTabs, index, Type::BagList);
  RefreshChildSys();
}

void PetSys::OnClickPet(int index) {
  if (m_data.curType == Type::BagList) {
    m_data.curPetIndex = index;
    // The page is set before anything is drawn. RefreshChildSys then makes or fills the pet's
    // window, which RefreshToggle and ShowPet need.
    m_data.curType = Type::InfoStrengthen;
    RefreshChildSys();
    RefreshToggle();
    ShowPet();
    RefreshRedTips();
  } else if (auto fragment = PetSysDataHolder::At(m_data.fragments, index)) {
    // In the list of fragments a touch shows the pet that the pieces make, and the page stays.
    PetShowDialogMgr::GetInstance()->ShowBySid(fragment->petSid, false, nullptr);
  }
  GuideSys::ExcuteNextGuide();
}

void PetSys::OnChooseFragment(int index) {
  m_data.curPetFragmentIndex = index;
  if (auto fragment = m_data.CurrentFragment()) Get(m_synthesisUI).SetData(fragment, mostPets);
}
void PetSys::OnGet(int index) {
  if (auto fragment = PetSysDataHolder::At(m_data.fragments, index))
    PublicDialogSys::GetInstance()->ShowGetPathDialog(fragment->sId);
}
void PetSys::OnSynthesis(int num) {
  auto fragment = m_data.CurrentFragment();
  // A number below 1 is not sent.
  if (fragment && num >= 1) VornCore::HandleGMCmd(Str("activePet ", fragment->petSid, " ", num));
}

// Heroes whom a destiny ties to the pet first, then the strongest.
void PetSys::OnGoForSelectCard(int index) {
  m_data.curPetIndex = index;
  auto pet = m_data.Current();
  if (!pet) return;
  auto heroes = List<Ref<PetCardSelectItemData>>::New();
  for (auto [sid, card] : game_client_->card_bag_->GetActivedCards()) {
    // The hero whom the pet protects already is not offered again.
    if (sid == pet->protectCardId) continue;
    auto hero = New<PetCardSelectItemData>();
    hero->normalCardHeadData = PubMethod::GetNormalCardHeadData(card);
    hero->fightVal = getUnitZhanLi(sid);
    hero->occupation = PubMethod::GetCardAttackTypeName(card->card_data_->attack_type_);
    hero->influence = PubMethod::GetForceTypeIcon(card->card_data_->force_type_);
    hero->showCorner = pet->IsDestinyHero(sid);
    heroes.Add(hero);
  }
  // false sorts before true, so tied heroes lead; the minus sign puts greater strength first. Tied
  // heroes of 500 and 800 and an untied one of 900 come out as 800, 500, 900.
  SortBy(heroes, [](auto& hero) { return std::tuple(!hero->showCorner, -hero->fightVal); });
  Get(m_cardSelectUI).SetData(heroes);
  // Keeps the pet's id and not its index, since the list may be in another order by then. If the
  // pet is gone the search gives -1.
  auto again = [this, pid = pet->pid] {
    OnGoForSelectCard(m_data.pets.FindIndex([=](auto& one) { return one->pid == pid; }));
  };
  Visit::OpensAgain(m_cardSelectUI->GetRoot(), {this, again});
}

// The first of the hero's places that is free; the pet in the first one gives way when there is none.
static int PlaceFor(int cardId) {
  auto hero = game_client_->card_bag_->getGameCard(cardId);
  auto pets = getCardCombinePets(cardId);
  for (int place = 0; hero && place < pets.Count(); ++place) {
    // Places count from 0, the level settings from 1. For a hero of level 40 whose places open at
    // 10, 30 and 60, with the first one taken, the result is 1.
    bool isOpen = hero->game_card_->card_level_ >= getGlobalVar(Str("GV_CardOpenPetSlotLevel_", place + 1));
    if (isOpen && pets[place] <= 0) return place;
  }
  return EPetSlot_1;
}
void PetSys::OnSelectCard(int cardId) {
  auto pet = m_data.Current();
  if (pet) VornCore::HandleGMCmd(Str("petCombineCard ", cardId, " ", pet->pid, " ", PlaceFor(cardId)));
}

// --- A pet.

void PetSys::OnInfoBack() {
  // Comes first because HandleDecompose also returns this way, when the pet shown has ceased to
  // exist.
  EndCelebrations();
  m_data.curType = Type::BagList;
  RefreshChildSys();
  RefreshToggle();
  RefreshRedTips();
}
void PetSys::OnInfoToggle(int index) {
  m_data.curType = TabAt(infoTabs, index, Type::InfoBase);
  RefreshChildSys();
}
void PetSys::OnStep(int by) {
  // The running effects belong to the pet that is being left, so they end before the step.
  EndCelebrations();
  m_data.Step(by);
  RefreshChildSys();
  ShowPet();
  RefreshRedTips();
}

void PetSys::OnChangeName() {
  Get(m_nameUI).Show();
}
void PetSys::OnChangeName(Text name) {
  constexpr int longest = 12;
  // The first test that fails gives its message and returns, leaving the window open for another
  // try. A length of exactly 12 passes; the window closes once all four tests have been passed.
  int length = PubMethod::GetStringUtf8Len(name);
  if (!length) return Toast(2032);           // "Please enter a name"
  if (length > longest) return Toast(2033);  // "The name is too long"
  Text complaint = PubMethod::CheckNameSpecialChar(name);
  if (!complaint.IsEmpty()) return Toast(complaint);
  if (!PubMethod::Checkname(name)) return Toast(2034);  // "That name can't be used"
  Get(m_nameUI).Enable(false);
  if (auto pet = m_data.Current()) VornCore::HandleGMCmd(Str("petRename ", pet->pid, " ", name));
}

void PetSys::OnDecomposition() {
  auto pet = m_data.Current();
  if (!pet) return;
  // Refused before the question is asked; the command itself goes out from OnDecompos after the
  // player has agreed.
  if (pet->IsProtecting()) return Toast(2031);  // "A pet that protects a hero can't be set free"
  // "Set {0} free?"
  Get(m_decompositionUI).Show(Lang(2028, {pet->GetNameWithQuality()}), getDecomposeRewards(pet->pid));
}
void PetSys::OnDecompos() {
  if (auto pet = m_data.Current()) VornCore::HandleGMCmd(Str("petDecompose ", pet->pid));
}

void PetSys::OnStrengthenItem(int index) {
  auto pet = m_data.Current();
  // Again by the order of the enum: from InfoStarUp on, what is not the star page counts as
  // awakening. The foods of the strengthening page have their own handlers below.
  if (!pet || m_data.curType < Type::InfoStarUp) return;
  auto& needs = m_data.curType == Type::InfoStarUp ? pet->m_starUpNeedList : pet->m_awakeningNeedList;
  auto need = PetSysDataHolder::At(needs, index);
  // Only a thing that is lacking leads to the ways of getting it.
  if (need && !need->IsEnough())
    PublicDialogSys::GetInstance()->ShowGetPathDialog(static_cast<std::uint16_t>(need->sId));
}

// A short touch is one bite. Who moves the list gives nothing.
void PetSys::OnPressStrengthenItem(int index) {
  constexpr float untilHeld = 0.3f;
  auto pet = m_data.Current();
  auto item = pet && m_data.curType == Type::InfoStrengthen
                  ? PetSysDataHolder::At(pet->m_strengthenNeedList, index)
                  : nullptr;
  if (!item) return;
  // Ends an earlier press whose release may not have come.
  StopFeeding();
  // The bite starts at one piece. The level is kept to count the levels gained, and the widget
  // under the finger to notice when it moves away.
  m_feeding = {item->sId, 1, pet->pid, pet->level, UICamera::HoveredWidget()};
  m_feedTimer = TimerHelper::SetTimer({this, &PetSys::AddExp}, untilHeld);
}
void PetSys::OnReleaseStrengthenItem() {
  // A count of 1 means that the timer has not fed yet, so this was a short touch. After the first
  // bite the count is 3 and letting go adds nothing.
  if (m_feeding.count == 1) AddExp();
  StopFeeding();
}
void PetSys::StopFeeding() {
  // An item of 0 marks the end of the press. pid and firstLevel are kept on purpose: the answer to
  // the last bite may come after the release, and HandleExpChange still needs them.
  m_feeding.item = 0;
  m_feeding.touched = nullptr;
  m_feedTimer.Stop();
}
// Each answer leads to the next bite, at a pace at which one can let go.
void PetSys::GoOnFeeding() {
  constexpr float untilMore = 0.5f, between = 0.2f;
  constexpr int second = 3;  // what the second bite takes
  if (!m_feeding.item) return;
  // After the first bite the count is 3, which is not above 3, so the second waits half a second.
  // From 5 on the pause is 0.2 seconds.
  m_feedTimer =
      TimerHelper::SetTimer({this, &PetSys::AddExp}, m_feeding.count > second ? between : untilMore);
}
void PetSys::AddExp() {
  if (!m_feeding.item) return;
  // Checked at each bite, so a finger that has slid off the item or moved the list ends the
  // feeding.
  if (UICamera::HoveredWidget() != m_feeding.touched) return StopFeeding();
  int owned = game_client_->item_bag_->getItemCount(m_feeding.item);
  if (owned < 1) {
    // Taken out and cleared in one go, for the count still has to tell whether anything was eaten.
    // If nothing was, the player is shown how to get the item.
    auto ended = std::exchange(m_feeding, {});
    // "No pet pills left"
    if (ended.count > 1) return Toast(2037);  // it has eaten them all
    return PublicDialogSys::GetInstance()->ShowGetPathDialog(static_cast<std::uint16_t>(ended.item));
  }
  // Copies the item and the pet, because StopFeeding clears the item before the player answers the
  // question below.
  auto feed = [this, item = m_feeding.item, pid = m_feeding.pid](int count) {
    VornCore::HandleGMCmd(Str("useItem ", item, " ", count, " 1 ", pid));
  };
  auto pet = m_data.Find(m_feeding.pid);
  double room = pet ? RoomFor(*pet) : 0;
  // Rounded to the nearest: with items worth 100, room for 240 takes 2, for 250 takes 3, and for
  // 40 takes 0, which leads to the question.
  int ofUse =
      static_cast<int>(std::round(room / getItemData(m_feeding.item)->sitem_data_->item_effect_param1_));
  if (room > 0 && !ofUse) {  // most of it would be lost
    constexpr int question = 10806;
    bool isFirst = m_feeding.count == 1;
    StopFeeding();
    // Asked only at the start of a press. In the middle of one the feeding just stops, since the
    // pet is then as good as full.
    if (isFirst) Ask(Lang(question, {pet->name, std::floor(room)}), {this, [=] { feed(1); }});
    return;
  }
  // The smallest of the wish, the stock and the use, but at least 1. Wishing 5 with 4 owned and 3
  // of use gives 3. Without room one piece is still sent and the answer decides.
  int count = std::min({m_feeding.count, owned, std::max(ofUse, 1)});
  // The wish grows 1, 3, 5 with each bite. It is raised before sending, because GoOnFeeding reads
  // it when the answer comes.
  m_feeding.count += 2;
  feed(count);
}

void PetSys::OnCommonUpBtn() {
  auto pet = m_data.Current();
  if (!pet || Clock::GameTime() < m_grownUntil) return;  // the last step is still being shown
  // Handed to AskToSpend, so the whole check can run again from the top with the state of that
  // moment.
  Callback<> again{this, &PetSys::OnCommonUpBtn};
  if (m_data.curType == Type::InfoStarUp) {
    bool canExchange = game_client_->item_bag_->getItemCount(m_data.GetAllPetFragmentId(pet)) > 0;
    // The exchange is offered only when fragments are what stands in the way and it can help: the
    // player's level suffices and some universal fragments are owned. Otherwise AskToSpend deals
    // with the terms.
    if (pet->HasLevelForStar() && !pet->IsFragmentEnough() && canExchange)
      return ShowPetFragmentExchangeDialog();
    // "The beast gets a star"
    if (AskToSpend({"pet star", Lang(10815)}, pet->TermsOfStar(), again))
      VornCore::HandleGMCmd(Str("petStarUp ", pet->pid));
  } else if (m_data.curType == Type::InfoAwakening) {
    // "The beast awakens"
    if (AskToSpend({"pet awakening", Lang(10816)}, pet->TermsOfAwakening(), again))
      VornCore::HandleGMCmd(Str("petAwakenRankUp ", pet->pid));
  }
}

void PetSys::OnPreview() {
  if (auto pet = m_data.Current()) PetShowDialogMgr::GetInstance()->Show(pet->pid, true, nullptr);
}
void PetSys::OnSetFollow() {
  // The same button sets and clears: -1 is sent when this pet follows already.
  if (auto pet = m_data.Current()) VornCore::HandleGMCmd(Str("petShow ", pet->IsFollow() ? -1 : pet->pid));
}

void PetSys::ShowPetFragmentExchangeDialog() {
  auto pet = m_data.Current();
  if (!pet) return;
  Get(m_exchangeUI)
      .SetData(New<PetCommonUpItemData>(m_data.GetAllPetFragmentId(pet)),
               New<PetCommonUpItemData>(static_cast<std::uint16_t>(pet->fragmentId)));
}
void PetSys::OnExchangeFragment(int times) {
  auto pet = m_data.Current();
  if (!pet) return;
  int owned = game_client_->item_bag_->getItemCount(m_data.GetAllPetFragmentId(pet));
  if (owned < 1) return Toast(5545);  // "No universal fragments"
  // Never asks for more than is owned: 10 times with 3 fragments sends 3.
  VornCore::HandleGMCmd(Str("changePetFragment ", pet->sid, " ", std::min(owned, times)));
}

// --- Answers.

void PetSys::ShowRewards(List<Ref<PlayerReward>> rewards) {
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
}

void PetSys::HandleActivePet(List<int> pids) {
  // The window closes whatever the answer holds, even when no pet was made.
  if (m_synthesisUI) m_synthesisUI->Enable(false);
  auto made = pids.Count() ? PetDataHelper::GetPetItemDataByPid(pids.Last()) : nullptr;
  if (!made) return;
  // One entry stands for the whole batch, with the kind of the last pet and their number; three
  // new pets show as one reward of 3.
  ShowRewards({PlayerReward::Of(ERewardType_Pet, made->sid, pids.Count())});
}

void PetSys::HandleDecompose(int /*pid*/, List<Ref<PlayerReward>> rewards) {
  ShowRewards(rewards);
  // The freed pet's pages have nothing left to show, so the screen goes back to the list.
  OnInfoBack();
  PubMethod::ResetLocalLobbyPlayerPet();
}

void PetSys::HandleExpChange(int pid, float exp) {
  if (auto pet = m_data.Find(pid)) {
    // Read before curExp is overwritten, as the bar runs from the old value. At least 1, because
    // needExp is 0 where no next level exists and is divided by below.
    float before = pet->curExp, need = std::max(pet->needExp, 1.0f);
    pet->curExp = exp;
    pet->RefreshStrengthenNeedList();
    RefreshChildSys();
    // Levels since the last answer, for the pet being fed; firstLevel then moves up so that they
    // are not counted twice. Pressed at level 7 and now at 9 gives 2, and the bar runs for 0.75
    // seconds.
    int gained = m_feeding.pid == pid ? pet->level - std::exchange(m_feeding.firstLevel, pet->level) : 0;
    if (IsShown(pid)) {
      // At the top level the bar ends full, whatever the points say.
      m_infoUI->ShowExpChange(before / need, pet->IsLevelMax() ? 1 : exp / need, gained);
      Present(rollOfLevel * static_cast<float>(gained + 1));
    }
  }
  GoOnFeeding();
  RefreshRedTips();
}

void PetSys::HandleLevelUp(int pid, std::uint8_t level) {
  if (auto pet = m_data.Find(pid)) {
    // The level is set before the lists are read, as the values after the next step are worked out
    // from it.
    pet->level = level;
    auto row = getPetExpData(level);
    pet->needExp = row ? row->next_exp_ : 0;
    pet->RefreshStrengthenNeedList();
    pet->RefreshPropertyDataList(Type::InfoStrengthen);
  }
  RefreshChildSys();
  RefreshRedTips();
  // The record is up to date by now whether or not the pet is seen; sound and effect are for its
  // open page.
  if (!IsShown(pid)) return;
  PetActing();
  m_infoUI->ShowFXU(Type::InfoStrengthen, false);
  PubMethod::PlaySound(AudioType::Card_LevelUp);
}

// The window with what was gained comes once the effect has run.
void PetSys::ShowGrown(float after, Ref<PetLevelUpDialogData> grown) {
  Present(after);
  // Until then OnCommonUpBtn ignores touches, so a second step cannot start before the window of
  // this one.
  m_grownUntil = Clock::GameTime() + after;
  // Kept in m_timers so that EndCelebrations can drop the window if the player leaves the pet
  // first.
  m_timers.emplace_back(TimerHelper::SetTimer({this, [=, this] { Get(m_levelUpUI).SetData(grown); }}, after));
}

// Must be called before the record is changed: it copies the old looks and properties, and takes
// the new star or rank as a separate number.
static Ref<PetLevelUpDialogData> BeforeGrowth(const Ref<PetItemData>& pet, bool isAwakening, int level) {
  auto data = New<PetLevelUpDialogData>();
  data->isAwakening = isAwakening;
  data->petData = New<PetCommonItemUIBaseData>(pet);
  data->itemsDataList = pet->ClonePropertyDataList();
  data->newLevel = level;
  return data;
}

void PetSys::HandleStarUp(int pid, std::uint8_t star) {
  Ref<PetLevelUpDialogData> grown;
  if (auto pet = m_data.Find(pid)) {
    grown = BeforeGrowth(pet, false, star);
    // The new star comes before both refreshes, which use it to find the next costs and values.
    pet->starLevel = star;
    pet->RefreshStarUpNeedList();
    pet->RefreshPropertyDataList(Type::InfoStarUp);
    // The star may have used up fragments, so their count in the other list is brought up to date
    // too.
    m_data.CountFragments(pet->fragmentId);
  }
  RefreshChildSys();
  RefreshRedTips();
  if (!IsShown(pid)) return;
  PetActing();
  ShowGrown(m_infoUI->ShowFXU(Type::InfoStarUp, false), grown);
  PubMethod::PlaySound(AudioType::GetReward);
}

void PetSys::HandleAwakenRankUp(int pid, std::uint8_t rank) {
  constexpr float untilItChanges = 1;
  auto pet = m_data.Find(pid);
  // Equal, not greater, so the change is shown once: with a threshold of 3, rank 3 changes the
  // figure and rank 4 does not.
  bool becomesHuman = pet && pet->CanBeHuman() && rank == pet->beHumanAwakenRank_;
  Ref<PetLevelUpDialogData> grown;
  if (pet) {
    grown = BeforeGrowth(pet, true, rank);
    pet->awakenRank = rank;
    pet->RefreshAwakeningNeedList();
    pet->RefreshPropertyDataList(Type::InfoAwakening);
  }
  RefreshChildSys();
  RefreshRedTips();
  // Done even if the page is closed, because the figure in the lobby changes its looks as well.
  if (becomesHuman) PubMethod::ResetLocalLobbyPlayerPet();
  if (!IsShown(pid)) return;
  if (becomesHuman) {
    auto change = [this] {
      ShowPet();
      PetActing();
    };
    // The new figure replaces the old one a second into the effect, and its act waits until then.
    // Without a change of form the present figure acts at once.
    m_timers.emplace_back(TimerHelper::SetTimer({this, change}, untilItChanges));
  } else {
    PetActing();
  }
  ShowGrown(m_infoUI->ShowFXU(Type::InfoAwakening, becomesHuman), grown);
}

void PetSys::HandleRename() {
  PubMethod::ResetLocalLobbyPlayerPet();
}

void PetSys::HandleCombineCard(int cardId, int pid, std::uint8_t /*slot*/) {
  if (m_cardSelectUI) m_cardSelectUI->Enable(false);
  if (auto pet = m_data.Find(pid)) DestinyActiveShowMgr::GetInstance()->Show(nullptr, cardId, pet->sid);
  PubMethod::ResetLocalLobbyPlayerPet();
}

void PetSys::HandleChangeFragment(int /*pid*/, int count) {
  // Without a current pet the dialog would not be made, and the line that uses it below needs it.
  if (!m_data.Current()) return;
  // Opened anew with new item records, so that both amounts are those after the exchange.
  ShowPetFragmentExchangeDialog();
  m_exchangeUI->ShowFXU(count == 1);
}

void PetSys::HandleShowPet(int pid) {
  // Set before the lobby figure and the toggle are refreshed, so that both go by the new follower.
  if (auto player = game_client_->player_) player->Petfllowid = pid;
  PubMethod::ResetLocalLobbyPlayerPet();
  if (auto pet = m_data.Current(); pet && m_infoUI) m_infoUI->SetFollowToggle(pet->IsFollow());
}
