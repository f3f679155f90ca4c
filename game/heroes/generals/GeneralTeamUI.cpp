/*
 * Runs the panel of one team, where a member is chosen, given gifts and promoted, and the two
 * small panels for bonuses and rules. Choosing leads through Select or SelectLord to ShowState,
 * which sets the button, numbers, gifts and figure from the native state. Gifts and promotions
 * leave as text commands; the answers come back through GeneralSys, which calls the public methods
 * here. Between command and answer, isOneKey, m_isOkClick and m_giveId remember what was given and
 * how. OnUpdate drives the held gift, the promotion animation and the closing.
 */
#include "game/heroes/generals/GeneralTeamUI.h"

#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/PveRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/Clock.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/battle/results/AddExpAnim.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/heroes/generals/GeneralSysUI.h"
#include "game/heroes/preview/HeroFigure.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/SliderRoll.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const Theme::Names names{{"General_Title_1", "=知遇"},
                         {"General_Title_2", "=信頼"},
                         {"General_Title_3", "=忠義"},
                         {"General_Title_4", "=腹心"},
                         {"General_Title_5", "=股肱"},
                         {"General_Title_6", "=名将"},
                         {"star_name_0", "=未登用"},
                         {"11", "=昇格"},
                         {"star_7", "Row"},
                         {"star_8", "Row_Off"},
                         {"30401", "Wine"},
                         {"30402", "Saddle"},
                         {"30403", "Sword"}};

constexpr int titles = 6, members = GeneralInitData::members, gifts = 3;
constexpr int lord = GeneralInitData::lord;
// In the order of GiftOf: the first button belongs to foodId1, the last to foodId3.
constexpr const char* giftButtons[] = {"Btn_LowGift", "Btn_MediumGift", "Btn_HigherGift"};

Ref<GameCard> HeroOf(int general) {
  // The player's card lies under his real sid, so 1990 is exchanged for it here. States and
  // commands still go by 1990, which is why m_clickID keeps that number.
  return game_client_->card_bag_->getGameCard(general == lord ? getPlayerCardSid() : general);
}

int MemberOf(const GeneralTeamData& team, int index) {
  int ids[] = {team.genrralId1, team.genrralId2, team.genrralId3};
  // The index counts from 0, while the names in the prefab count from 1.
  return ids[index];
}
int GiftOf(const GeneralTeamData& team, int index) {
  int ids[] = {team.foodId1, team.foodId2, team.foodId3};
  return ids[index];
}
double LoyaltyOf(int gift) {
  // The last digit of the gift's id chooses the variable: an id of 30402 reads GV_GenLoyal2.
  return getGlobalVar(Str("GV_GenLoyal", gift % 10));
}

// One glow for each title.
void ShowGlow(const Ref<GameObject>& root, int stage) {
  // A stage outside 1 to 6 matches no glow and so puts them all out; ShowTitleFux passes 0 for
  // that.
  for (int i = 1; i <= titles; ++i) {
    if (auto glow = root->Find(Str("FXU_TitleEffect_", i))) glow->SetActive(i == stage);
  }
}

}  // namespace

GeneralTeamUI::GeneralTeamUI(Ref<GeneralSysUI> generalUI)
    : UIBase("GeneralSys/GeneralTeamPanel"), m_generalUI(generalUI) {
  // The places are noted once, so that the selection frame can be moved to the chosen member
  // later.
  for (int i = 0; i < members; ++i) m_selectedPos[i] = m_root->Find(Str("member", i + 1))->LocalPosition();
  m_particles = GetComponentByName<SliderRoll>(m_root, "LoyaltySlider");
  BindButtons();
  m_root->Find("FXU_UpGroud")->SetActive(false);
  // The panel stays hidden until the timer in Show opens it, by which time its contents have been
  // filled in.
  m_root->SetActive(false);
}

void GeneralTeamUI::BindButtons() {
  AddBtnMsg(m_root, "Button_Back", {this, &GeneralTeamUI::OnBack});
  AddBtnMsg(m_root, "Btn_Left", {this, [this](Ref<GameObject>) { Turn(-1); }});
  AddBtnMsg(m_root, "Bnt_Right", {this, [this](Ref<GameObject>) { Turn(1); }});
  AddBtnMsg(m_root, "Btn_Addition", {this, &GeneralTeamUI::OnMain});
  AddBtnMsg(m_root, "Btn_Rule", {this, &GeneralTeamUI::OnRule});
  AddBtnMsg(m_root, "Btn_OneKeyGive", {this, &GeneralTeamUI::OnOneKey});
  for (int i = 0; i < members; ++i) {
    AddBtnMsg(m_root, Str("member", i + 1), {this, [=, this](Ref<GameObject>) { SelectMember(i); }});
  }
  for (int i = 0; i < gifts; ++i) {
    auto icon = m_root->Find(giftButtons[i])->Find("icon");
    // Press and release are separate, because the time between them is when the gift repeats. The
    // index is captured by value, as the loop variable is gone by then.
    AddBtnMsg(icon, {this, [=, this](Ref<GameObject>) { GiftBtnDown(i); }}, Trigger::OnPress);
    AddBtnMsg(icon, {this, &GeneralTeamUI::GiftBtnUp}, Trigger::OnRelease);
  }
}

// --- The team and who of it is chosen.

void GeneralTeamUI::Show(Ref<GeneralTeamData> data, int clickId) {
  constexpr float untilShown = 0.1f;
  m_generalData = data;
  bool isLord = clickId == lord;
  // Nobody is loyal to himself, nor gives himself gifts.
  Widgets::SetText(m_root, "Label1", Lang(isLord ? 10785 : 1502));  // "Renown", "Loyalty"
  Widgets::SetText(m_root, "Label6", Lang(isLord ? 10786 : 1507));  // "Use all", "Give all"
  m_root->Find("Selected")->SetActive(!isLord);
  for (int i = 0; i < members; ++i) {
    m_root->Find(Str("member", i + 1))->SetActive(!isLord);
    if (!isLord) ShowMember(i);
  }
  if (isLord) {
    SelectLord();
  } else {
    // Stops at the touched member if his card is in the bag. A touch on the second of three ends
    // at 1; if his card is missing, the search runs on to the last place, 2.
    int chosen = 0;
    while (chosen < members - 1 && (MemberOf(*data, chosen) != clickId || !HeroOf(clickId))) ++chosen;
    SelectMember(chosen);
  }
  ShowGiftIcon();
  auto open = [this] {
    // The panel may have been destroyed while the timer ran.
    if (!m_root) return;
    m_root->SetActive(true);
    if (auto clips = m_root->Get<ClipPlayer>()) clips->Play("FXU_GeneralTeamPane_Open");
  };
  m_openTimer = TimerHelper::SetTimer({this, open}, untilShown);
}

void GeneralTeamUI::ShowMember(int index) {
  int id = MemberOf(*m_generalData, index);
  auto member = m_root->Find(Str("member", index + 1));
  auto hero = HeroOf(id);
  // Needs both a card and a native state. A hero with a card but no state keeps his name, in grey,
  // and the other star.
  bool isKnown = hero && GeneralInitData::StateOf(id);
  member->Find("notHave")->SetActive(!hero);
  member->Find("NameLabel")->SetActive(static_cast<bool>(hero));
  member->Get<Sprite>()->SetSpriteName(isKnown ? "star_7" : "star_8");
  if (hero)
    Widgets::SetText(member, "NameLabel",
                     Str(isKnown ? "[ffffff]" : "[c1c1c1]", hero->card_data_->cardName_, "[-]"));
}

void GeneralTeamUI::SelectMember(int index) {
  // While the panel folds up, the test comes before Select so that the chosen id isn't changed any
  // more. The frame moves only when Select accepts the member.
  if (m_isClose || !Select(MemberOf(*m_generalData, index))) return;
  m_root->Find("Selected")->SetLocalPosition(m_selectedPos[index]);
}

bool GeneralTeamUI::Select(int id) {
  constexpr int notHere = 1520;
  if (!id) return false;
  isOneKey = false;
  // The id is set before the card is checked, so it can name a hero whom the player lacks. IsHere
  // is then false and Recipient gives none, so the gift buttons refuse.
  m_clickID = id;
  m_selectedCard = HeroOf(id);
  if (!m_selectedCard) {
    Toast(notHere);
    for (int i = 0; i < gifts; ++i) ShowGift(i, false);
    return false;
  }
  Widgets::SetText(m_root, "TeamNameLabel", m_selectedCard->card_data_->cardName_);
  ShowState();
  return true;
}

void GeneralTeamUI::SelectLord() {
  isOneKey = false;
  m_clickID = lord;
  m_selectedCard = HeroOf(lord);
  Widgets::SetName(m_root, "TeamNameLabel", game_client_->player_->playerName_);
  ShowState();
}

void GeneralTeamUI::ShowState() {
  int vip = static_cast<int>(getGlobalVar("GV_GenVIP"));
  // This is where the button is turned on; ShowGiftIcon can only turn it off, so it has to run
  // after this line.
  m_root->Find("Btn_OneKeyGive")->SetActive(IsHere() && game_client_->player_->player_vip_level_ >= vip);
  auto state = GeneralInitData::StateOf(m_clickID);
  if (!IsHere()) {
    SwitchBtnAdditionType(BtnAdditionType::NotGet);
  } else if (state) {
    bool isFinal = Generals()->IsFinal(state->m_ucStage, state->m_ucCurLoyal, state->m_ucLevel);
    // A general at the very end is full too, so the end is tested first; otherwise the button
    // would offer a promotion that doesn't exist.
    SwitchBtnAdditionType(!isFinal && Generals()->IsFull(*state) ? BtnAdditionType::Evolution
                                                                 : BtnAdditionType::Addition);
  }
  if (state) {
    ChangeGeneralInfo(state->m_ucStage, state->m_ucLevel, state->m_ucCurLoyal, false, true);
  } else {
    // Without a state he is shown as a beginner: stage 1, level 0, no loyalty.
    ChangeGeneralInfo(1, 0, 0, false, true);
  }
  ShowGiftIcon();
  CreateShow();
}

bool GeneralTeamUI::IsHere() const {
  // A card with star level 0 is in the bag but not yet usable, and counts as absent here.
  return m_selectedCard && m_selectedCard->game_card_->card_star_level_ != 0;
}

void GeneralTeamUI::Turn(int direction) {
  // A closing panel and a refused change both give null, and the present team stays.
  auto team = m_isClose ? nullptr : Generals()->GetDataByTeamChange(m_generalData->teamId, direction);
  if (!team) return;
  if (team->genrralId2 == lord) return Show(team, lord);
  int chosen = MemberOf(*team, 0);
  // Goes backwards so that the last assignment is the lowest place: with the second and third
  // here, the second is chosen. If nobody is here, the first member stays chosen.
  for (int i = members - 1; i >= 0; --i) {
    auto hero = HeroOf(MemberOf(*team, i));
    if (hero && hero->game_card_->card_star_level_) chosen = MemberOf(*team, i);
  }
  Show(team, chosen);
}

// --- His numbers.

void GeneralTeamUI::ChangeGeneralInfo(int newStage, int newLevel, int loyal, bool isPlay, bool titleChange) {
  constexpr int greatest = 1509, full = 1510;
  if (!m_root) return;
  auto row = Generals()->GetLevelDataByStageAndLevel(newStage, newLevel);
  int topLoyalty = 0, topLevel = Generals()->GetMaxLvByStage(newStage, topLoyalty);
  Text loyalty = Str(loyal, "/", row->loyalty);
  // A blank row has loyalty 0, so the division is skipped for it. A loyalty of 30 out of 120 fills
  // a quarter of the bar.
  float share = row->loyalty ? static_cast<float>(loyal) / static_cast<float>(row->loyalty) : 0;
  // The very end is tested before the full title, since both hold there. Only this branch also
  // sets the button; for a full title the callers do it.
  if (Generals()->IsFinal(newStage, loyal, newLevel)) {
    SwitchBtnAdditionType(BtnAdditionType::Addition);
    loyalty = Lang(greatest);
    share = 1;
  } else if (newLevel >= topLevel && loyal >= topLoyalty) {
    loyalty = Lang(full);
    share = 1;
  }
  Widgets::SetText(m_root, "Label_LeadLoyalty", loyalty);
  // Must run before m_level is overwritten, as it needs the old level: from 3 to 5 it passes 2.
  // When all was given at once it passes 1, however many levels were gained. The lower bound of 0
  // covers a change to a general of lower level.
  m_particles->Play(isOneKey || m_isOkClick ? 1 : std::max(newLevel - m_level, 0), share, isPlay);
  Widgets::SetText(m_root, "personSpeed", Str("+", row->speed));
  Widgets::SetText(m_root, "teamSpeed", Str("+", row->allspeed));
  Widgets::SetText(m_root, "LevelLabel", Str(newLevel));
  auto title = GetComponentByName<Sprite>(m_root, "TitleSprite");
  // An absent hero gets this title even when titleChange is false.
  if (!IsHere()) {
    title->SetSpriteName("star_name_0");
  } else if (titleChange) {
    title->SetSpriteName(Title(newStage));
  }
  // Kept for the bonus panel, for the next level difference and for the title shown after an
  // animation.
  m_stage = newStage;
  m_level = newLevel;
  ShowTitleFux(newStage);
}

Text GeneralTeamUI::Title(int ofStage) const {
  // The card is needed for the sex, by which the title's sprite is chosen.
  return m_selectedCard ? Generals()->GetTitle(ofStage, m_selectedCard->card_data_->card_sex_) : Text("");
}

void GeneralTeamUI::ShowTitleFux(int ofStage) {
  ShowGlow(m_root, IsHere() ? ofStage : 0);
}

// --- Gifts.

Ref<General> GeneralTeamUI::Recipient() const {
  // A state alone isn't enough, the hero must be here too; a null result stops both the single and
  // the held gift.
  return IsHere() ? GeneralInitData::StateOf(m_clickID) : nullptr;
}

void GeneralTeamUI::ShowGiftIcon() {
  if (!m_root) return;
  auto state = Recipient();
  bool takes = state && !Generals()->IsFinal(state->m_ucStage, state->m_ucCurLoyal, state->m_ucLevel);
  for (int i = 0; i < gifts; ++i) ShowGift(i, takes);
  Widgets::Show(m_root, "Label_Hold", takes);
  // Nothing is turned on here, because the button also depends on the VIP level, which ShowState
  // checks.
  if (!takes) Widgets::Show(m_root, "Btn_OneKeyGive", false);
}

void GeneralTeamUI::ShowGift(int index, bool takes) {
  int id = GiftOf(*m_generalData, index);
  Text icons[] = {m_generalData->foodIcon1, m_generalData->foodIcon2, m_generalData->foodIcon3};
  auto button = m_root->Find(giftButtons[index]);
  GetComponentByName<Sprite>(button, "icon")->SetSpriteName(icons[index]);
  auto item = getItemData(id);
  // Grey for any of three reasons: the item has no row, the general takes nothing, or the bag has
  // none. Without a row the labels below are left as they were.
  button->Find("Gray")->SetActive(!item || !takes || !PubMethod::Owned(id));
  if (!item) return;
  Widgets::SetText(button, "number", Str(PubMethod::Owned(id)));
  Widgets::SetText(button, "name", item->itemName_);
}

void GeneralTeamUI::GiftBtnDown(int index) {
  constexpr int notYet = 1516, enough = 1515, none = 1514;
  // Stored before the refusals, as SendGift, HoldGift and GetAddExp all read it instead of taking
  // an argument.
  m_giveId = GiftOf(*m_generalData, index);
  auto state = Recipient();
  if (!state) return Toast(notYet);
  if (!Generals()->TakesGifts(*state)) return Toast(enough);
  if (!PubMethod::Owned(m_giveId)) return Toast(none);
  // Marks this as a single gift, so the answer counts real levels on the bar and may change the
  // title.
  isOneKey = m_isOkClick = false;
  SendGift();
  // Set only after the first gift has gone out; from here on HoldGift repeats it.
  m_giveGift = true;
}

void GeneralTeamUI::GiftBtnUp(Ref<GameObject>) {
  m_giveGift = false;
  // The next press again waits a full second before it repeats, so a short touch gives a single
  // gift.
  m_timer = 1;
}

// Held, a gift is given again and again, until the title is full.
void GeneralTeamUI::HoldGift() {
  constexpr int ranOut = 1517;
  constexpr float between = 0.2f;
  if (!m_giveGift) return;
  m_timer -= Clock::Delta();
  if (m_timer > 0) return;
  // After the first wait the pace is one gift in 0.2 seconds, at most one per frame.
  m_timer = between;
  auto state = Recipient();
  // Stops at the end of the title, not of the whole table, because a promotion has to come in
  // between.
  bool takes = state && !Generals()->IsFull(*state), isOwned = PubMethod::Owned(m_giveId) > 0;
  if (takes && isOwned) return SendGift();
  m_giveGift = false;
  // Still having the gift means that the general was the reason to stop, so no message about
  // running out is due.
  if (isOwned) return;
  Toast(ranOut);
  ShowGiftIcon();
}

void GeneralTeamUI::SendGift() const {
  // With a second number the command gives one gift of that kind; OnOneKey leaves it out to give
  // everything.
  VornCore::HandleGMCmd(Str("useGeneralItem ", m_clickID, " ", m_giveId));
}

void GeneralTeamUI::OnOneKey(Ref<GameObject>) {
  constexpr int enough = 1513, promoteFirst = 1511, none = 1512;
  auto state = m_isClose ? nullptr : GeneralInitData::StateOf(m_clickID);
  if (!state) return;
  // The refusals go from the final to the passing: no more gifts at all, then promotion first,
  // then an empty bag. A later one would mislead where an earlier one holds.
  if (!Generals()->TakesGifts(*state)) return Toast(enough);
  if (Generals()->IsFull(*state)) return Toast(promoteFirst);
  if (!Generals()->GetDataByGeneralId(m_clickID)->HaveGift()) return Toast(none);
  // Must be noted before the command goes out, since the answer is measured against it: 500 before
  // and 180 left afterwards show a gain of 320.
  m_offered = OwnedLoyalty();
  VornCore::HandleGMCmd(Str("useGeneralItem ", m_clickID));
  m_isOkClick = true;
}

Text GeneralTeamUI::GetAddExp(bool isoneKey) const {
  // For a single gift the gain is its fixed value; for all at once it is the difference in the
  // bag.
  return Str(isoneKey ? m_offered - OwnedLoyalty() : static_cast<int>(LoyaltyOf(m_giveId)));
}

int GeneralTeamUI::OwnedLoyalty() const {
  auto team = Generals()->GetDataByGeneralId(m_clickID);
  int sum = 0;
  for (int i = 0; i < gifts; ++i) {
    int gift = GiftOf(*team, i);
    // Counts the whole bag: three gifts worth 10 and one worth 50 make 80. An empty place, id 0,
    // is passed over.
    if (gift) sum += PubMethod::Owned(gift) * static_cast<int>(LoyaltyOf(gift));
  }
  return sum;
}

void GeneralTeamUI::AddExpTweenPos(Text str) {
  if (!m_root) return;
  auto gain = PubMethod::GetInstanceGObyPath("GeneralSys/GeneralAddExp", m_root->Find("AddExp"));
  if (auto digits = gain ? gain->First<AddExpAnim>() : nullptr) digits->Show(str);
}

void GeneralTeamUI::playAddLvFUX() {
  constexpr float shownFor = 1;
  auto glow = m_root ? m_root->Find("FXU_UpGroud") : nullptr;
  // A glow that is still shown is left to finish, and its timer isn't started again.
  if (!glow || glow->IsActive()) return;
  glow->SetActive(true);
  m_levelTimer = TimerHelper::SetTimer({this,
                                        [glow] {
                                          if (glow) glow->SetActive(false);
                                        }},
                                       shownFor);
}

// --- The main button, and a new title.

void GeneralTeamUI::SwitchBtnAdditionType(BtnAdditionType type) {
  // Indexed by the value of the type, so the order must stay that of the enum: NotGet, Addition,
  // Evolution.
  constexpr int texts[] = {1521, 1522, 1523};  // "Where to get", "See the bonuses", "Promote"
  // Kept even without a root, because GeneralSys and OnMain go by it.
  btnType = type;
  if (!m_root) return;
  bool isGreat = type == BtnAdditionType::Evolution;
  GetComponentByName<Sprite>(m_root, "Btn_Addition")->SetSpriteName(isGreat ? "button1" : "button9");
  Widgets::SetText(m_root->Find("Btn_Addition"), "Label2", Lang(texts[static_cast<int>(type)]));
}

void GeneralTeamUI::OnMain(Ref<GameObject>) {
  if (m_isClose || !m_selectedCard) return;
  if (btnType == BtnAdditionType::NotGet) {
    PublicDialogSys::GetInstance()->ShowGetPathDialog(m_selectedCard->card_data_->fragment_id_);
  } else if (btnType == BtnAdditionType::Addition) {
    New<GeneralAdditionPanel>(m_root)->Show(m_stage, m_level, m_selectedCard);
  } else if (auto state = GeneralInitData::StateOf(m_clickID)) {
    // The animation with the next title comes first, and the command is sent when it has ended.
    PlayUpAni(state->m_ucStage + 1, true);
  }
}

void GeneralTeamUI::OnRule(Ref<GameObject>) {
  if (!m_isClose) New<GeneralRulePanel>(m_root)->Show();
}

void GeneralTeamUI::setStage(int lastS, int newS) {
  m_lastStage = lastS;
  m_newStage = newS;
}

void GeneralTeamUI::PlayUpAni(int ofStage, bool isSend) {
  // One animation at a time: a second call is dropped until EndEvolution has emptied the member.
  if (!m_root || m_fuxEvolution) return;
  m_fuxEvolution = PubMethod::GetInstanceGObyPath("GeneralSys/FXU_ChengHaoJinSheng", m_root);
  GetComponentByName<Sprite>(m_fuxEvolution, "ChengHaoTuBiao")->SetSpriteName(Title(ofStage));
  m_isSendUp = isSend;
  if (isSend) isOneKey = false;
  // Leaving is barred until EndEvolution, which still needs the panel and may have a command to
  // send.
  m_root->Find("Button_Back")->Get<BoxCollider2D>()->SetEnabled(false);
}

void GeneralTeamUI::UpdateEvolution() {
  if (!m_fuxEvolution) return;
  auto clips = m_fuxEvolution->Get<ClipPlayer>();
  // Without a clip player it ends on the next update, so the back button can't stay locked.
  if (!clips || !clips->IsPlaying()) EndEvolution();
}

void GeneralTeamUI::EndEvolution() {
  std::exchange(m_fuxEvolution, nullptr)->Destroy();
  m_root->Find("Button_Back")->Get<BoxCollider2D>()->SetEnabled(true);
  // After a touch on the button the promotion is only asked for now, and GeneralSys shows the
  // rewards when the answer comes. Below is the other case, a promotion that the gifts have
  // already brought.
  if (m_isSendUp) return VornCore::HandleGMCmd(Str("upgradeGeneralStage ", m_clickID));
  if (auto state = GeneralInitData::StateOf(m_clickID)) {
    // Catches up on the title that was held back while isOneKey was set, which is why that flag is
    // cleared last.
    GetComponentByName<Sprite>(m_root, "TitleSprite")->SetSpriteName(Title(m_stage));
    ShowTitleFux(state->m_ucStage);
    ShowGiftIcon();
    ShowItemReward(m_lastStage, m_newStage);
    isOneKey = false;
  }
}

void GeneralTeamUI::ShowItemReward(int stage1, int stage2) {
  auto rewards = List<Ref<PlayerReward>>::New();
  // Each stage rewards leaving it, so the new one is not included: from 2 to 4 the items of rows 2
  // and 3 are shown together.
  for (int i = stage1; i < stage2; ++i) rewards.AddRange(Generals()->GetLoyalDataByID(i)->items);
  if (rewards.Count()) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
}

// --- His figure.

void GeneralTeamUI::CreateShow() {
  VornCore::GetInstance()->StopAllCoroutine();
  // The figure and its picture are made once and used again for each member; only the hero in it
  // changes.
  if (!m_figure) {
    m_figure = New<HeroFigure>("RenderTexture");
    m_root->FindComponent<TextureWidget>("RenderTexture")->SetMainTexture(m_figure->GetPicture());
  }
  m_figure->Show(m_selectedCard);
}

void GeneralTeamUI::PlayAnimAndSound() {
  // He speaks only if the figure really begins its show.
  if (m_figure && m_figure->ShowOff(nullptr)) HeroSoundMgr::Yo(m_selectedCard->game_card_->card_sid_, false);
}

void GeneralTeamUI::DropModel() {
  if (m_figure) std::exchange(m_figure, nullptr)->Destroy();
}

// --- Each frame, and the end.

void GeneralTeamUI::OnUpdate() {
  if (!m_root) return;
  HoldGift();
  UpdateEvolution();
  auto clips = m_root->Get<ClipPlayer>();
  // Has to be last, because the steps above still use the panel that is destroyed here.
  if (m_isClose && (!clips || !clips->IsPlaying())) DestroyObject();
}

void GeneralTeamUI::OnBack(Ref<GameObject>) {
  if (m_isClose) return;
  m_root->Find("RenderTexture")->SetActive(false);
  // The figure goes at once, while the rest of the panel still plays its closing clip.
  DropModel();
  // The screen behind is brought up to date while this panel folds up: speed, red dots and frames
  // may have changed. ShowPanel also switches off the collider that ShowTeam had switched on.
  m_generalUI->UpdateAllSpeed();
  m_generalUI->ShowPanel();
  if (auto clips = m_root->Get<ClipPlayer>()) clips->Play("FXU_GeneralTeamPane_Close");
  m_isClose = true;
  m_clickID.Forget();
}

void GeneralTeamUI::DestroyObject() {
  // Does nothing after OnBack, which has dropped the figure already; it matters when GeneralSys
  // destroys the panel directly.
  DropModel();
  m_generalUI = nullptr;
  Destroy();
}

// --- What his level gives.

namespace {

void CloseSoon(const Ref<GameObject>& panel) {
  constexpr const char* close = "FXU_GeneralTeamPane_Addition_Close";
  auto clips = panel->Get<ClipPlayer>();
  // The panel lives exactly as long as its closing clip. If there is no player or the clip doesn't
  // start, it goes at once.
  if (clips && clips->Play(close)) {
    panel->DestroyAfter(clips->GetLength(close));
  } else {
    panel->Destroy();
  }
}

void Open(const Ref<GameObject>& panel) {
  panel->SetActive(true);
  // The handler gets a plain pointer, so that a button inside the panel doesn't hold a reference
  // that keeps the panel alive.
  AddBtnMsg(panel, "Btn_close", {panel.Get(), [panel = panel.Get()](Ref<GameObject>) { CloseSoon(panel); }});
  if (auto clips = panel->Get<ClipPlayer>()) clips->Play("FXU_GeneralTeamPane_Addition_Open");
}

}  // namespace

GeneralAdditionPanel::GeneralAdditionPanel(Ref<GameObject> parent)
    : UIBase("GeneralSys/AdditionPanel", parent) {}

void GeneralAdditionPanel::Show(int stage, int level, Ref<GameCard> card) {
  Open(m_root);
  ShowGlow(m_root, stage);
  if (!card) return;
  // An unknown stage and level give a blank row: the gains read +0, and its id 0 leads to no next
  // level.
  auto row = Generals()->GetLevelDataByStageAndLevel(stage, level);
  Widgets::SetText(m_root, "NameLabel", card->cardName_);
  Widgets::SetText(m_root, "LevelLabel", Str(level));
  const std::pair<const char*, int> gains[] = {{"HpLabel", row->hp},
                                               {"PhyAtkLabel", row->phyAttack},
                                               {"MagAtkLabel", row->magAttack},
                                               {"PhyDefLabel", row->phyDefence},
                                               {"MagDefLabel", row->magDefence},
                                               {"CritLabel", row->crit},
                                               {"HitLabel", row->hit},
                                               {"DodgeLabel", row->dodge}};
  for (auto [name, gain] : gains) Widgets::SetText(m_root, name, Str("+", gain));
  GetComponentByName<Sprite>(m_root, "TitleSprite")
      ->SetSpriteName(Generals()->GetTitle(stage, card->card_data_->card_sex_));

  auto next = Generals()->GetNextInfoById(row->id);
  // Null and an empty list differ here: null means there is no next level, while an empty list
  // means one without gains, and then "NextInfo" is shown with its lines hidden.
  m_root->Find("MaxLvLabel")->SetActive(!next);
  m_root->Find("NextInfo")->SetActive(static_cast<bool>(next));
  auto lines = m_root->Find("NextInfo")->Children();
  // The prefab sets how many lines there are. With 3 gains the first three are filled and the
  // others hidden; gains beyond the last line aren't shown.
  for (int i = 0; next && i < lines.Count(); ++i) {
    lines[i]->SetActive(i < next.Count());
    if (i >= next.Count()) continue;
    Widgets::SetText(lines[i], "additionLabel", next[i]->infoName);
    Widgets::SetText(lines[i], "NextLabel", Str("+", next[i]->num));
    GetComponentByName<Sprite>(lines[i], "NextAdditionIcon")->SetSpriteName(next[i]->icon);
  }
}

GeneralRulePanel::GeneralRulePanel(Ref<GameObject> parent) : UIBase("GeneralSys/rulePanel", parent) {}

void GeneralRulePanel::Show() {
  Open(m_root);
}
