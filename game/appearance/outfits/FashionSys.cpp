/*
 * Keeps the chosen hero and outfit, sends what the player wants done as text commands, and brings
 * the screen up to date when the server answers. The Req methods and purchases leave the outfits'
 * state alone; it is read from the client's bags each time, and the handlers bound in
 * RegisterHandler redraw after it has changed. The screen and the value display exist from
 * EnterSys to ExitSys, so answers that come outside that time have to be tolerated. m_fragNum
 * joins a purchase of fragments to the item event that completes it.
 */
#include "game/appearance/outfits/FashionSys.h"

#include "abi/ActivityEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/motion/Clip.h"
#include "game/appearance/outfits/FashionShowcase.h"
#include "game/appearance/outfits/FashionSysUI.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/import/Appearance.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/GeneralFashionBag.h"
#include "game/native/model/Heroes.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/CompositeDialog.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"

using namespace GameClient;

// The showcase lives as long as the system, unlike the screen, which is made anew at each entry.
FashionSys::FashionSys() : SubSysBase(ESubSys::FashionSys), m_showcase(New<FashionShowcase>()) {}

Ref<FashionSys> FashionSys::GetInstance() {
  return VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<FashionSys>();
}

// --- The screen.

void FashionSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  m_fashionSysUI = New<FashionSysUI>(this);
  m_valueChangeUi = New<FightingValueChangeUI>();
  m_fashionSysUI->InitCardInfos();
  m_fashionSysUI->InitFashionAtt();
  VornCore::EnterCheckSys(ELimitSystemType_GeneralFashion);
}

void FashionSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_valueChangeUi) m_valueChangeUi->Update(time);
}

void FashionSys::ExitSys() {
  // The members are emptied before what they held is destroyed, so calls that come back here
  // meanwhile find null and pass by. The base class leaves last.
  m_showcase->Hide();
  if (auto value = std::exchange(m_valueChangeUi, nullptr)) value->Destroy();
  if (auto ui = std::exchange(m_fashionSysUI, nullptr)) ui->Destroy();
  SubSysBase::ExitSys();
}

void FashionSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleSynthEquip, &FashionSys::HandleSynthFashion);
  // Bought fragments may start a new entry in the bag or raise the count of one that is there, so
  // both events lead to the same handler.
  On(ServerEvents::HandleAddItemCmd, &FashionSys::HandleBuyFrag);
  On(ServerEvents::HandleChangeItemCmd, &FashionSys::HandleBuyFrag);
  On(ServerEvents::HandleFuseAppearaceStoneCmd, &FashionSys::HandleFuseAppearaceStoneCmd);
  On(ServerEvents::handleGeneralFashionAwake, &FashionSys::AckFashionAwake);
  On(ServerEvents::handleGeneralFashionWear, &FashionSys::AckFashionWear);
  On(ServerEvents::handleGeneralFashionCardStateUpdate, &FashionSys::AckFashionStatu);
  On(ServerEvents::handleGeneralFashionSkill, &FashionSys::AckFashionSkill);
}

// --- What each hero wears.

Map<int, Ref<GeneralFashionState>> FashionSys::GetFashionState() {
  return game_client_->general_fashion_bag_->general_fashion_states_;
}

int FashionSys::GetWearFashionID(int cardId) {
  auto state = GetFashionState().Find(cardId);
  // No state gives -1. IsDressedFashion asks for an id above 0, so both 0 and -1 mean that no
  // outfit is worn.
  return state ? state->wear_fashion_ : -1;
}

bool FashionSys::IsDressedFashion(int cardId) {
  return GetWearFashionID(cardId) > 0;
}

Ref<SGeneralFashionData> FashionSys::GetFashionData(int fashionID) {
  return getGeneralFashionData(fashionID);
}

List<Ref<SGeneralFashionData>> FashionSys::GetCardFashions(int cardID) {
  auto fashions = List<Ref<SGeneralFashionData>>::New();
  for (int id : getGeneralFashion_CardFashions(cardID)) {
    // Ids without a record are left out, so the result can be shorter than the configured list and
    // its positions needn't match.
    if (auto fashion = GetFashionData(id)) fashions.Add(fashion);
  }
  return fashions;
}

// He looks like another, but moves as he always does.
void FashionSys::ReplaceModle(Ref<GameCard> card, Ref<GameObject> camera, Text rotateColliderName,
                              Ref<CharacterAnimPlayer>& player, List<Text>& clips) {
  auto fashion = GetFashionData(GetWearFashionID(card->card_data_->card_sid_));
  auto looksLike = fashion ? getCardData(fashion->link_card_id_) : nullptr;
  // Without a worn outfit that has a hero to look like, player and clips are left as the caller
  // passed them.
  if (!looksLike) return;
  auto moves = List<Ref<Clip>>::New();
  clips = List<Text>::New();
  for (const char* ending : {"_Panel_Idle", "_Panel_Show"}) {
    auto clip = PubMethod::GetSystemCommonAnimClip(card->card_data_->cardRes_, ending);
    // A missing clip is skipped in both lists, so names and moves keep the same positions. The
    // first one, played below, is the idle clip if there is one, else the show clip.
    if (!clip) continue;
    moves.Add(clip);
    clips.Add(clip->GetName());
  }
  player =
      CharacterAnimPlayer::OfHero(PubMethod::GetRealModelRes(looksLike->cardRes_), moves, rotateColliderName);
  if (player->GetAvatar())
    PubMethod::SetCardStarParticle(player->GetAvatar(), card->game_card_->card_star_level_);
  player->ShowAsCard(camera);
  if (moves.Count()) player->Play(moves[0]);
}
void FashionSys::ReplaceModle(Ref<GameCard> card, Ref<GameObject> camera, Text rotateColliderName,
                              Ref<CharacterAnimPlayer>& player) {
  List<Text> clips;
  ReplaceModle(card, camera, rotateColliderName, player, clips);
}

// Those of the levels that it has reached; later ones take the place of earlier ones.
static void AddSkills(int fashion, const Map<int, int>& bySlot) {
  // An outfit that isn't owned has level 0, so the loop doesn't run and it adds no skills.
  for (int level = 1; level <= FashionSys::GetFashionLvById(fashion); ++level) {
    if (getGeneralFashionDataAwakeType(fashion, level) != E_GeneralFashionAwakeItemType_Skill) continue;
    for (auto [slot, skill] : getGeneralFashionDataAwakeSkill(fashion, level)) bySlot.Set(slot, skill);
  }
}

Map<int, int> FashionSys::GetFashionSkillsByCardID(int cardSid) {
  auto bySlot = Map<int, int>::New();
  auto state = GetFashionState().Find(cardSid);
  if (!state) return bySlot;
  for (int fashion : state->skill_fashions_) {
    // Outfits whose skills aren't in use are passed over. Where two in use fill the same slot, the
    // later one in the list wins, since both write into one map.
    if (ClientImport::isFashionSkillUsed(Me(), fashion)) AddSkills(fashion, bySlot);
  }
  return bySlot;
}

// --- What is chosen.

void FashionSys::SetCurCardId(int cardID, bool refresh) {
  // A value display still running belongs to the former hero, so it is stopped when the choice
  // moves to another.
  if (m_valueChangeUi && cardID != m_curCardId) m_valueChangeUi->Stop();
  m_curCardId = cardID;
  if (!refresh || !m_fashionSysUI) return;
  m_fashionSysUI->InitFashInfos(cardID);
  m_fashionSysUI->OnEnterFashionInfo();
}

void FashionSys::SetCurFashionId(int fashionID) {
  m_curFashionId = fashionID;
  // A purchase still awaited was for the fragments of the outfit chosen before. Its old count must
  // not be compared with those of the new one.
  m_fragNum = nothingBought;
  if (m_fashionSysUI) m_fashionSysUI->ShowFashionInfoUI();
}

void FashionSys::GetFashionIndex(bool next) {
  auto fashions = getGeneralFashion_CardFashions(m_curCardId);
  int count = fashions.Count(), index = fashions.IndexOf(m_curFashionId);
  // Goes round at both ends: of three outfits, next leads from 2 to 0 and previous from 0 to 2. If
  // the chosen one isn't in the list, its index of -1 makes next take the first and previous the
  // last. An empty list is left alone, which also keeps the remainder from dividing by zero.
  if (count) SetCurFashionId(fashions[next ? (index + 1) % count : index > 0 ? index - 1 : count - 1]);
}

void FashionSys::ResetToggle() {
  if (m_fashionSysUI) m_fashionSysUI->ResetToggle();
}
void FashionSys::ClearPreviewDragTable() {
  if (m_fashionSysUI) m_fashionSysUI->ClearPreviewDragTable();
}

// --- The chosen outfit.

bool FashionSys::IsOwned(int fashionId) {
  return game_client_->general_fashion_bag_->fashions_.Contains(fashionId);
}
int FashionSys::GetFashionLvById(int fashionId) {
  auto fashion = game_client_->general_fashion_bag_->fashions_.Find(fashionId);
  return fashion ? fashion->awake_level_ : 0;
}
bool FashionSys::GetSkillStatu() const {
  return ClientImport::isFashionSkillUsed(Me(), m_curFashionId);
}
FashionSys::Gift FashionSys::GiftOf(int level) const {
  return static_cast<Gift>(getGeneralFashionDataAwakeType(m_curFashionId, level));
}

int FashionSys::GetActiveLvByType(Gift type) const {
  // Searches upward, so the lowest level that gives this type is returned, whatever level the
  // outfit has now. Callers test the result as a condition before they use it as a level.
  for (int level = 1; level <= levels; ++level) {
    if (GiftOf(level) == type) return level;
  }
  return E_GeneralFashionAwakeLevel_None;
}
bool FashionSys::IsActiveByType(Gift type) const {
  int first = GetActiveLvByType(type);
  // A type that no level gives is never active. Without the first test a result of 0 would pass
  // the comparison even for an outfit that isn't owned.
  return first && GetFashionLv() >= first;
}

List<Ref<GeneralFashionProp>> FashionSys::GetWakeLvAttsByLv(int level) const {
  return getGeneralFashionDataAwakeProp(m_curFashionId, level);
}
List<Ref<GeneralFashionProp>> FashionSys::GetWakeLvAtts() const {
  auto properties = getGeneralFashionAwakeProp(m_curFashionId);
  int first = GetActiveLvByType(E_GeneralFashionAwakeItemType_Prop);
  // If the outfit has no properties so far, those of the first level that gives some stand in.
  // Either way they are sorted by rising attr_idx.
  if ((!properties || !properties.Count()) && first) properties = GetWakeLvAttsByLv(first);
  if (properties) properties.Sort([](auto& x, auto& y) { return x->attr_idx - y->attr_idx; });
  return properties;
}

Map<int, int> FashionSys::GetFashionSkillsByLv(int level) const {
  return getGeneralFashionDataAwakeSkill(m_curFashionId, level);
}
Map<int, int> FashionSys::GetFashionSkills() const {
  auto bySlot = Map<int, int>::New();
  AddSkills(m_curFashionId, bySlot);
  return bySlot;
}

int FashionSys::GetTalent() const {
  int level = GetActiveLvByType(E_GeneralFashionAwakeItemType_Talent);
  // -1 stands for an outfit without a talent at any level.
  return level ? getGeneralFashionDataAwakeTalent(m_curFashionId, level) : -1;
}

Ref<SGeneralFashionAwakeData> FashionSys::GetCurFashionAwakeCost() const {
  auto costs = IsOwned(m_curFashionId) ? getGeneralFashionAwakeCost().Find(m_curFashionId) : nullptr;
  // Costs are filed under the level they lead to: at level 2 the row of 3 is looked up. Null means
  // that the outfit isn't owned or that there is no such row.
  return costs ? costs.Find(GetFashionLv() + 1) : nullptr;
}

// --- What the player does with it.

constexpr int notOwned = 10207;

Terms FashionSys::TermsOfAwakening() const {
  auto terms = Terms().Need(IsOwned(m_curFashionId), Lang(notOwned));
  if (auto next = GetCurFashionAwakeCost()) {
    // The costs of the next level are added to the condition of ownership, so one set of terms
    // holds all that awakening asks for.
    for (const auto& cost : next->getRewards()) terms.Take(*cost);
  }
  return terms;
}

// AskToSpend is given this same method to call, so after a yes it can run again from the top with
// terms worked out anew. As long as it returns false, nothing is sent.
void FashionSys::ReqFashionWakeUp() {
  // "The hero's clothes awaken"
  if (!AskToSpend({"fashion", Lang(10818)}, TermsOfAwakening(), {this, &FashionSys::ReqFashionWakeUp}))
    return;
  // Noted before the command goes out, because the answer changes the hero's value and
  // AckFashionAwake then calls Tell for the same hero.
  m_valueChangeUi->Note(m_curCardId);
  VornCore::HandleGMCmd(Str("generalFashionAwake ", m_curFashionId));
}

void FashionSys::ReqWearFashion(bool isWear) {
  constexpr int needsStars = 5549;
  auto card = game_client_->card_bag_->getGameCard(m_curCardId);
  auto fashion = GetCurrFashionData();
  // The hero and the outfit must both be the player's own before stars are compared. A hero with 3
  // stars can't put on an outfit that asks for 4, and nothing is sent.
  if (!card || !fashion || !IsOwned(m_curFashionId)) return Toast(notOwned);
  if (card->game_card_->card_star_level_ < fashion->wear_star_lvl_)
    return Toast(Lang(needsStars, {fashion->wear_star_lvl_}));
  // Here 0 puts the outfit on and 1 takes it off, the other way round from ReqReplaceSkills, where
  // 1 brings the skills into use.
  VornCore::HandleGMCmd(Str("generalFashionWear ", m_curFashionId, " ", isWear ? 0 : 1));
}

void FashionSys::ReqReplaceSkills() {
  m_valueChangeUi->Note(m_curCardId);
  // Sends the opposite of the present state, so the same button lends the skills and takes them
  // back.
  VornCore::HandleGMCmd(Str("generalFashionSkill ", m_curFashionId, " ", GetSkillStatu() ? 0 : 1));
}

Ref<Atlas> FashionSys::AtlasOf(const Ref<SGeneralFashionData>& fashion) {
  // An outfit has no atlas of its own here; that of its fragment's item is used, or null if there
  // is no such item.
  auto fragment = getItemData(fashion->fragment_id_);
  return fragment ? PubMethod::GetAtlasByAtlasName(fragment->itemAtlas_) : nullptr;
}
int FashionSys::QualityOf(const Ref<SGeneralFashionData>& fashion) {
  constexpr int qualities[] = {1, 2, 4, 7, 12};
  int at = fashion->fashion_quality_;
  // Turns an outfit's quality of 1 to 4 into 2, 4, 7 or 12, so 3 gives 7. Values outside that
  // range give 1 instead of reading past the table.
  return at >= 1 && at <= 4 ? qualities[at] : 1;
}

int FashionSys::FragmentsOwned() const {
  auto fashion = GetCurrFashionData();
  return fashion ? game_client_->item_bag_->getItemCount(fashion->fragment_id_) : 0;
}

void FashionSys::SynthesisFashion() {
  constexpr int tooFew = 10204;
  auto fashion = GetCurrFashionData();
  // Too few fragments for even one outfit end it here, before a dialog is built.
  if (!fashion || FragmentsOwned() < fashion->fragment_num_) return Toast(tooFew);
  auto data = PubMethod::GetCompositeDataBySId(fashion->fragment_id_, FragmentsOwned());
  if (!data) return;
  // Has to be set before the dialog gets the data, as it marks the result as an outfit and not a
  // plain item.
  data->ItemData->RewardType = ERewardType_GeneralFashion;
  int fragment = fashion->fragment_id_;
  // The data and the fragment's id are captured by value, so they still exist when the player
  // answers, long after this method has returned.
  auto answer = [=](bool isConfirmed, int count) {
    auto item = isConfirmed ? getItemData(fragment) : nullptr;
    if (!item) return;
    if (data->NoCount) return Toast(tooFew);
    // The command is the one for other things made of fragments, with the fragment's id added at
    // the end.
    VornCore::HandleGMCmd(Str(CompositeDialog::CommandToMake(*item->sitem_data_, count), " ", fragment));
  };
  CompositeDialog::GetInstance()->ShowGeneralFashion(data, {this, answer});
}

void FashionSys::ShowBuyFrag() {
  // To be called while the screen is open; unlike the answers below, this doesn't test for it.
  m_fashionSysUI->ShowBuyFrag();
}
void FashionSys::OnBuyFrag(int count) {
  auto fashion = GetCurrFashionData();
  auto item = fashion ? getItemData(fashion->fragment_id_) : nullptr;
  // The price is multiplied as a double, so a large count can't overflow an int. Too little money
  // ends it before anything is sent.
  if (!item || Terms().Take(ECostType_Money, 1.0 * count * item->sitem_data_->cost_value_).TellLack()) return;
  // The count from before the purchase must be taken ahead of the command, since HandleBuyFrag
  // knows the goods have come by a higher count: 7 noted here and 10 found there means they
  // arrived.
  m_fragNum = FragmentsOwned();
  VornCore::HandleGMCmd(Str("buyItem ", static_cast<std::uint16_t>(fashion->fragment_id_), " ", count));
  if (m_fashionSysUI) m_fashionSysUI->HideBuyFragDialog();
}

// --- Answers.

void FashionSys::AckFashionAwake() {
  constexpr int awakened = 5548;
  Toast(awakened);
  // The message appears even when the screen is closed. This one test covers the value display as
  // well, which is made and dropped along with the screen.
  if (!m_fashionSysUI) return;
  m_fashionSysUI->InitFahsionInfoUI(true);
  m_fashionSysUI->InitPreviewAwake();
  m_valueChangeUi->Tell(m_curCardId);
}

void FashionSys::AckFashionWear(int, int errCode) {
  constexpr int cant = 5544;
  // Too few stars get a message; other errors leave the screen as it is, and 0 refreshes it.
  if (errCode == E_GeneralFashionErrCode_CardStarLimit) return Toast(cant);
  if (!errCode && m_fashionSysUI) m_fashionSysUI->RefreshTgValue();
}

void FashionSys::AckFashionStatu() {
  if (m_fashionSysUI) m_fashionSysUI->RefreshOpenStatu();
}

void FashionSys::AckFashionSkill() {
  constexpr int lent = 5546, takenBack = 5547;
  // The state is read after the server's change, so it tells what has just happened: in use now
  // means lent, otherwise taken back.
  bool isUsed = GetSkillStatu();
  Toast(isUsed ? lent : takenBack);
  if (!m_fashionSysUI) return;
  m_fashionSysUI->ShowRevertBtn();
  m_fashionSysUI->RefreshOpenStatu();
  // Though the value is noted for both directions, a change is told just when the skills come into
  // use.
  if (isUsed) m_valueChangeUi->Tell(m_curCardId);
}

void FashionSys::HandleSynthFashion(int itemSId, int type) {
  if (!m_fashionSysUI) return;
  // The stones go first for any type, because they close the composite dialog and refresh their
  // own. What follows is for outfits, where itemSId is the outfit's id that the showcase takes.
  m_fashionSysUI->Stones()->HandleSynthEquip(itemSId, type);
  if (type != EItemEffect_CompoundGeneralFashion) return;
  m_showcase->Show(itemSId);
  m_fashionSysUI->ShowFashionInfoUI();
}

void FashionSys::HandleBuyFrag(int itemId) {
  constexpr int bought = 10208;
  if (!m_fashionSysUI) return;
  // The event carries the id of an entry in the bag, which must be turned into the item's id
  // before it can be compared with the fragment's.
  int item = PubMethod::GetSIdById(itemId);
  auto fashion = GetCurrFashionData();
  // Fragments gained in other ways are ignored, as no purchase is then awaited, and so are events
  // that come before the count has risen.
  if (fashion && item == fashion->fragment_id_ && m_fragNum != nothingBought &&
      m_fragNum < FragmentsOwned()) {
    // Reset at once, so that a second event for the same purchase doesn't bring the message again.
    m_fragNum = nothingBought;
    Toast(bought);
    m_fashionSysUI->HideBuyFragDialog();
  }
}

void FashionSys::HandleFuseAppearaceStoneCmd(int id, int count) {
  // The stones are reached through the screen. Once it is closed, an answer sends no further
  // fusing of theirs, and what was made up to then stays in the bag.
  if (m_fashionSysUI) m_fashionSysUI->Stones()->HandleFuseAppearaceStoneCmd(id, count);
}
