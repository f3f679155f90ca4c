// Stars, ranks and awakening of a hero, his fragments and his destinies.
#include "abi/BattleEnums.h"
#include "abi/EnumNames.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/config/LanguageMap.h"
#include "game/core/Chosen.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/destiny/CardDestinyData.h"
#include "game/heroes/destiny/CardDestinyItemData.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/details/CardInfoSysMainUI.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/heroes/details/CardLeftPanelUI.h"
#include "game/heroes/growth/CardMasterFragmentUI.h"
#include "game/heroes/growth/CardStarUpCheckDialog.h"
#include "game/heroes/growth/GrowthTerms.h"
#include "game/heroes/growth/RankUpDialogs.h"
#include "game/heroes/preview/HeroFigure.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/Client.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

constexpr const char *yellow = "[ffe957]", *gray = "[b2b2b2]";

// A sid of 0 opens nothing, so callers can pass a config field unchecked. The dialog takes 16
// bits, so a sid above 65535 would be cut short.
void ShowItemPath(int itemSid) {
  if (itemSid) PublicDialogSys::GetInstance()->ShowGetPathDialog(static_cast<std::uint16_t>(itemSid));
}

// Besides things they take nothing else.
int CoinsOf(const Terms& terms) {
  // Reads the first price alone, and gives 0 when there is none, so the questions can always print
  // a number.
  return terms.Prices().empty() ? 0 : TruncateToInt(terms.Prices()[0].amount);
}

Ref<RankUpAdditionData> Change(const Text& before, const Text& after) {
  return New<RankUpAdditionData>(before, after);
}

}  // namespace

// --- Stars.

void CardInfoSystem::OnUpStarBtn() {
  auto card = Card();
  if (!card || !m_ui->StarQuestion()) return;
  auto terms = GrowthTerms::OfStar(*card);
  // The terms are captured by value, so the price can still be written if the question is put
  // after this method has returned.
  auto ask = [=, this](const Callback<>& yes) {
    m_ui->StarQuestion()->ShowDialog(yes, ToText(CoinsOf(terms)));
  };
  // The method hands itself over as the callback, so a second run works out card and terms afresh.
  // Only a true answer sends the command, and it returns before the guide step; otherwise the
  // guide moves on.
  if (AskToSpend({"hero's star", ask}, terms, {this, &CardInfoSystem::OnUpStarBtn}))
    return Send(Str("cardStarUp ", m_cardId));
  GuideSys::ExcuteNextGuide();
}

void CardInfoSystem::OnStar(int cardId, std::uint8_t star) {
  if (!m_ui) return;
  // The box is on just while the figure shows off: the returned flag sets it and the callback
  // clears it. The callback tests m_ui again because the UI may be gone by the time it runs.
  bool showsOff = m_figure->ShowOff({this, [this] {
                                       if (m_ui) m_ui->Setbox_bb(false);
                                     }});
  m_ui->Setbox_bb(showsOff);
  PubMethod::PlaySound(AudioType::Card_StarUp);
  HeroSoundMgr::Yo(cardId, false);
  SetLeftPanelData(false);
  m_ui->Left()->SetHeroDataList(GetHeroesDataList());
  m_ui->Left()->OnStarUp();
  Refresh();
  // When the gains have risen, the power may be noted for another request.
  int powerBefore = GetFightingValueChangeUI()->Noted();
  // The dialog waits for this callback, with hero, star and earlier power copied into it, so later
  // changes to the noted power don't alter what it compares.
  SetUpPropInfo({this, [=, this] { ShowStarLevelUpDialog(cardId, star, powerBefore); }});
  SetNumLerper();
  m_figure->SetStar(star);
}

void CardInfoSystem::ShowStarLevelUpDialog(int cardId, int star, int powerBefore) {
  // Expects the star already reached: with star 4 the dialog compares 3 and 4.
  PublicDialogSys::GetInstance()->ShowCardStarLevelUpDialog(cardId, star - 1, star, powerBefore,
                                                            {this, &CardInfoSystem::RollPower});
  GuideSys::ExcuteNextGuide();
}

// --- Fragments.

void CardInfoSystem::ShowFragmentPath(int cardId) {
  // Takes a hero's id, not an item's, and finds the fragment through the hero's config row. An id
  // without a row does nothing.
  if (auto row = getCardData(cardId)) ShowItemPath(row->fragment_id_);
}

void CardInfoSystem::OnAddDebrisBtn() {
  ShowFragmentPath(m_cardId);
}

// The dialog is built on first use and kept. Passing true to SetData plays the opening and forgets
// the last exchange, so no old effect is replayed.
void CardInfoSystem::OnShowMasterFragmentUI() {
  if (!m_masterFragment) {
    auto dialog = PubMethod::OnScreen("CardInfoSys/CardMasterFragmentDialog");
    m_masterFragment = New<CardMasterFragmentUI>(dialog, this);
  }
  m_masterFragment->SetData(m_cardId, true);
  Visit::OpensAgain(m_masterFragment->GetRoot(), {this, &CardInfoSystem::OnShowMasterFragmentUI});
}

void CardInfoSystem::OnUseMasterFragment(int count, int masterFragmentID) {
  int owned = game_client_->item_bag_->getItemCount(masterFragmentID);
  if (!owned) return Toast(318);  // "You have no fragments for any hero"
  // Asks for no more than the player owns: a press for ten with 7 in the bag sends 7. With none it
  // has already stopped at the toast.
  VornCore::HandleGMCmd(Str("changeCardFragment ", m_cardId, " ", std::min(count, owned)));
}

void CardInfoSystem::OnFragmentsChanged(int cardId) {
  // News of other heroes is ignored. Passing false keeps the count asked for last, which picks the
  // effect to replay.
  if (m_masterFragment && cardId == m_cardId) m_masterFragment->SetData(m_cardId, false);
}

// --- Official ranks.

Text CardInfoSystem::RankName(int rank) {
  return LanguageMap::Named(NameOf(static_cast<EQualityLevel>(rank)));
}

// Has three outcomes: a true answer sends the command, a false one with the terms met moves the
// guide on, and unmet terms leave the guide where it is.
void CardInfoSystem::OnRankUpBtn() {
  auto card = Card();
  if (!card) return;
  auto terms = GrowthTerms::OfRank(*card);
  auto ask = InWords(Lang(314, {CoinsOf(terms)}));  // "Promote the hero for {0} coins?"
  if (AskToSpend({"rank", ask}, terms, {this, &CardInfoSystem::OnRankUpBtn})) {
    Send(Str("cardOfficialRankUp ", m_cardId));
  } else if (terms.AreMet()) {
    GuideSys::ExcuteNextGuide();
  }
}

void CardInfoSystem::OnRankUp(int cardId) {
  PlayShow();
  // The panels are not refreshed here: OnRankShown is handed to the animation and does that, then
  // opens the dialog. This is why SetUpPropInfo gets no callback below, unlike in OnStar.
  m_ui->Left()->ShowAnimationGo({this, &CardInfoSystem::OnRankShown});
  SetUpPropInfo(nullptr);
  SetNumLerper();
  PubMethod::PlaySound(AudioType::Card_RankUp);
  HeroSoundMgr::Yo(cardId, false);
}

// The unique skill opens by itself, with a level.
void CardInfoSystem::OnSkillOpen(int, std::uint8_t slot) {
  // Only notes the slot, for OnRankShown to announce. Slots from ESkillSlot_MaxNormal up are
  // passed over, and a second skill noted before the dialog replaces the first.
  if (slot < ESkillSlot_MaxNormal) m_openSkillSlot = slot;
}

// Tells what the new rank has brought.
void CardInfoSystem::OnRankShown() {
  RefreshAll();
  auto card = Card();
  if (!card) return;
  const SGameCard& state = *card->game_card_;
  // The card must hold the new rank by now, since the old one is derived from it: rank 5 is
  // compared with 4.
  int rank = state.card_official_rank_, before = rank - 1;
  // Both heads use the present star, so they differ by rank alone.
  auto head = [&](int atRank) { return PubMethod::GetHeadAt(card, state.card_star_level_, atRank); };
  int oldSpeed = getUnitRankProp(m_cardId, before, "speed_"),
      speed = getUnitRankProp(m_cardId, rank, "speed_");
  int oldPower = getUnitRankZhanLi(m_cardId, before), power = Power();
  // Taking the slot puts -1 back, so a skill is announced once and not again at the next rank.
  // Without a skill, icon, name and type stay empty.
  auto opened = card->official_rank_skill_.Find(std::exchange(m_openSkillSlot, -1));
  Text icon = "", name = "", type = "";
  if (opened) {
    icon = opened->skill_data_->skillIcon_;
    name = opened->skill_data_->skillName_;
    type = Lang(opened->skill_data_->isActive_ ? 305 : 304);
  }
  GuideSys::ShowGuideCenterCollider(false);
  // The guide moves on twice: once right after the dialog is opened, at the end of this method,
  // and once more when it closes.
  auto close = [this] {
    GuideSys::ExcuteNextGuide();
    DestinyActiveShowMgr::GetInstance()->Show(nullptr, m_cardId, -1);
  };
  // A loss has its own sign.
  auto gain = [](int text, auto by) { return by < 0 ? ToText(by) : Lang(text, {by}); };
  // A speed going from 100 to 112 is worded by text 302 with 12, while a fall to 97 gives a bare
  // "-3". No change is worded like a gain, with 0.
  PublicDialogSys::GetInstance()->ShowOfficialRankUpDialog(
      {this, close}, static_cast<bool>(opened), head(before), head(rank),
      Change(ToText(oldSpeed), ToText(speed)), Change(ToText(oldPower), ToText(power)),
      Change(RankName(before), RankName(rank)), icon, name, "", type, gain(302, speed - oldSpeed),
      gain(303, power - oldPower));
  GuideSys::ExcuteNextGuide();
}

// --- Awakening.

void CardInfoSystem::OnAwakeBtn() {
  m_ui->SetSelectPanel(CardInfoSysFuncType::AwakeCase);
}

void CardInfoSystem::OnClickBackAwake() {
  m_ui->SetSelectPanel(CardInfoSysFuncType::PropCase);
}

void CardInfoSystem::OnAwakeUpgrade() {
  GuideSys::ExcuteNextGuide();
}

void CardInfoSystem::SetAwakePanelData(int) {
  // Starts from part 0, whereas OnAwakened shows the part that was just raised.
  if (auto card = Card()) m_ui->SetAwakePanelData(card, 0);
}

void CardInfoSystem::OnAwakened(int result, int cardId, int part, int level) {
  static const Map<int, int> reasons = {
      {AwakeningResult::TooEarly, 3709},         // "This hero can't be awakened yet"
      {AwakeningResult::OthersFirst, 3710},      // "Raise the others first"
      {AwakeningResult::TooFewFragments, 3711},  // "Not enough fragments"
      {AwakeningResult::Missing, 3712},          // "Something that it takes is missing"
      {AwakeningResult::TooFewCoins, 3713},      // "Not enough coins"
      {AwakeningResult::AtTheTop, 3714}};        // "This one is at its highest level"
  // Any result but zero is a refusal: it is told and nothing on screen is refreshed. The cast
  // drops what TellAnswer returns, as this method returns nothing.
  if (result) return void(TellAnswer(result, reasons));
  if (level == 1) {  // which comes by itself, with the last star
    // Level 1 gets no show, sound or power roll; the properties are redrawn only if their panel is
    // the one open.
    if (IsOn(CardInfoSysFuncType::PropCase)) Refresh();
    return;
  }
  PlayShow();
  RollPower();
  HeroSoundMgr::Yo(cardId, false);
  SetLeftPanelData(false);
  if (auto card = Card()) m_ui->SetAwakePanelData(card, part);
}

// --- Destinies.

void CardInfoSystem::SetDestinyPanelData(int) {
  auto card = Card();
  if (!card) return;
  auto rows = List<Ref<CardDestinyItemData>>::New();
  for (const auto& destiny : m_destinies) {
    // A level above 0 counts as joined. Anything else turns name and level gray and takes the
    // detail button away.
    int level = card->fate_data.Find(destiny->destinyId);
    auto row = New<CardDestinyItemData>();
    row->destinyId = destiny->destinyId;
    row->name = Str(level > 0 ? yellow : gray, destiny->destinyName, "[-]");
    row->level = level > 0 ? Lang(270, {level}) : Str(gray, Lang(271), "[-]");  // "Lv.{0}", "Not joined yet"
    row->showDetailBtn = level > 0;
    row->iconList = destiny->GetIconList(level);
    row->description = destiny->GetRealDesc(level);
    rows.Add(row);
  }
  // A hero without destinies leaves the panel as it was, since an empty list is not passed on.
  if (rows.Count()) m_ui->SetDestinyPanelData(rows);
}

// Heroes and pets lead to the source of their fragments, each through its own config row; other
// reward types do nothing.
void CardInfoSystem::OnDestinyCard(ERewardType type, int sid) {
  if (type == ERewardType_Card) ShowFragmentPath(sid);
  auto pet = type == ERewardType_Pet ? getPetData(sid) : nullptr;
  if (pet) ShowItemPath(pet->fragment_id_);
}

void CardInfoSystem::OnShowDestinyDetail(int destinyId) {
  auto card = Card();
  auto rows = card ? CardDestinyDataMap::GetDataListById(m_cardId, destinyId) : nullptr;
  // The first row supplies the name below, so an empty list has to stop here.
  if (!rows || !rows.Count()) return;
  int level = card->fate_data.Find(destinyId);
  auto detail = New<CardDestinyItemDetailData>();
  detail->name = Str(level > 0 ? yellow : gray, rows[0]->destinyName, "[-]");
  for (const auto& row : rows) {
    auto line = New<CardDestinyLevelDesData>();
    line->level = Lang(317, {row->level});  // "Lv.{0}"
    // Each row is given the hero's level, not its own, so one call after another describes a
    // different row against the same progress.
    line->description = row->GetRealDesc(level);
    detail->levelDesList.Add(line);
  }
  m_ui->SetDestinyDetail(detail);
}
