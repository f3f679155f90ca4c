/*
 * Makes the shared dialogs when they are first needed and passes their clicks back to the askers.
 * The item dialogs share m_dialogEventCall, which Open sets after hiding what is open; the tip
 * dialog has its own call, and a question carries its answer in m_question. Questions that must be
 * answered also stand in m_waiting, together with an ordinary one they covered, and Update shows
 * the last of these whenever the text window is free. Because HideAllDialog may also hide the
 * dialog being asked for, it has to run before that dialog is filled.
 */
#include "game/ui/dialogs/PublicDialogSys.h"

#include "abi/HeroRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/config/TI18N.h"
#include "game/core/Chosen.h"
#include "game/core/VornCore.h"
#include "game/heroes/growth/CardStarLevelUpDialogUI.h"
#include "game/items/bag/SaleItemDialogUI.h"
#include "game/items/coins/BuyCoinDialogSys.h"
#include "game/items/synthesis/EquipSynthesisDialog.h"
#include "game/native/config/HeroData.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/pvp/liveduels/PlayerVSDialog.h"
#include "game/social/players/LookLineupDialog.h"
#include "game/ui/Price.h"
#include "game/ui/dialogs/AppRateDialog.h"
#include "game/ui/dialogs/BuyItemDialogUI.h"
#include "game/ui/dialogs/ItemGetPathDialog.h"
#include "game/ui/dialogs/OfficialRankUpDialogUI.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RewardRuneDialog.h"
#include "game/ui/dialogs/TextDialogUI.h"
#include "game/ui/dialogs/UITipDialog.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

Ref<GameObject> Screen() {
  return VornCore::GetInstance()->GetUICameraGO();
}

// One for all accounts, since it tells at the login why the last connection ended; none before there is a
// screen. Its template fades whenever it is shown anew.
Ref<GameObject> TheToast() {
  // The reference is allocated and never freed, so no destructor touches the toast when the
  // program ends. While there is no screen it stays empty, and the next call tries again.
  static auto& toast = *new Ref<GameObject>;
  if (toast || !Screen()) return toast;
  toast = PubMethod::OnScreen("PublicDialog/FlashDialog");
  if (toast) toast->SetActive(false);
  return toast;
}
// The fade is a clip on the toast: with its player off, the toast stays as it is until something
// hides it.
void LetFade(const Ref<GameObject>& toast, bool fades) {
  if (auto fading = toast->Get<ClipPlayer>()) fading->SetEnabled(fades);
}
void Write(const Ref<GameObject>& toast, const Text& content) {
  toast->FindComponent<Label>("Label_Content")->SetText(content);
}

}  // namespace

PublicDialogSys::PublicDialogSys() {
  On(ServerEvents::HandleSynthEquip, &PublicDialogSys::OnSynthesis);
  On(ServerEvents::handleMultilevelSynthEquip, &PublicDialogSys::OnSynthesisOfAll);
}

// --- Toasts.

void PublicDialogSys::ShowFlashDialog(Text content) {
  Ref<GameObject> toast = TheToast();
  if (!toast || content.IsEmpty()) return;
  LetFade(toast, true);
  // Off and on again, since the fade starts only when the toast is shown anew; a second text
  // during the first one's fade thus gets its full time.
  toast->SetActive(false);
  Write(toast, content);
  toast->SetActive(true);
}

void PublicDialogSys::ShowCanControlFlashDialog(Text content) {
  Ref<GameObject> toast = TheToast();
  if (!toast) return;
  // Stopped before showing, or the clip would fade this toast too.
  LetFade(toast, false);
  toast->SetActive(true);
  // The last toast has faded.
  if (auto panel = toast->Get<Panel>()) panel->SetAlpha(1);
  if (!content.IsEmpty()) Write(toast, content);
}

void PublicDialogSys::HideCanControlFlashDialog() {
  HideFlashDialog();
  if (Ref<GameObject> toast = TheToast()) LetFade(toast, true);
}

void PublicDialogSys::HideFlashDialog() {
  if (Ref<GameObject> toast = TheToast()) toast->SetActive(false);
}

// --- Questions.

bool PublicDialogSys::Question::Presses() const {
  // Both are needed: depth 10000 with a text presses, while 9999, or 10000 with an empty text,
  // does not. Entries in m_waiting are found by their text.
  constexpr int pressingDepth = 10000;
  return depth >= pressingDepth && !content.IsEmpty();
}

void PublicDialogSys::ShowTextDialog(Text content, DialogEventCall dialogEventCall, TextDialogType type,
                                     int deapth, bool reverse, bool customizeContent, bool manuallyClose,
                                     bool showToggle, Text btnName) {
  Ask({.content = content,
       .answer = dialogEventCall,
       .type = type,
       .depth = deapth,
       .reverse = reverse,
       .customize = customizeContent,
       .manuallyClose = manuallyClose,
       .toggle = showToggle,
       .button = btnName.IsEmpty() ? TI18N::GetLang(2477) : btnName});  // "OK"
}

void PublicDialogSys::ShowTextDialog(Text content, bool bgCloseEnable, DialogEventCall dialogEventCall,
                                     TextDialogType type, int deapth, Text btnName) {
  Ask({.content = content,
       .answer = dialogEventCall,
       .type = type,
       .depth = deapth,
       .closesBeside = bgCloseEnable,
       .button = btnName.IsEmpty() ? TI18N::GetLang(2478) : btnName});  // "OK"
}

// What must be answered lies over the others, which wait below.
void PublicDialogSys::Ask(const Question& question) {
  // An ordinary question goes through HideAllDialog, which also forgets a covered one. A question
  // that presses is hidden too, but its entry in m_waiting brings it back.
  if (!question.Presses()) {
    HideAllDialog();
  } else {
    // To the front, as Update takes from the back. With an ordinary A on the screen and a pressing
    // B asked, m_waiting becomes A, B; once B is answered and removed, A is the last and is shown
    // again. Item dialogs are not hidden, so they are still there after B.
    if (IsAsking() && !m_question.Presses()) m_waiting.insert(m_waiting.begin(), m_question);
    HideQuestion();
  }
  Forget(question.content);  // asked again, it takes its own place
  if (question.Presses()) m_waiting.push_back(question);
  Show(question);
}

void PublicDialogSys::Show(const Question& question) {
  // The customize flag counts only for the question that makes the window; later ones reuse that
  // window until EndQuestion drops it.
  if (!m_textDialog) m_textDialog = New<TextDialogUI>(Screen(), Report(), question.customize);
  m_question = question;
  m_textDialog->ManuallyClose = question.manuallyClose;
  m_textDialog->SetContent(question.content, question.type);
  m_textDialog->SetDeapth(question.depth);
  m_textDialog->ReverseBtn(question.reverse);
  m_textDialog->TakeEnter(question.takesEnter);
  m_textDialog->ShowToggle(question.toggle);
  m_textDialog->BgCloseEnable = question.closesBeside;
  m_textDialog->SetCenterString(question.button);
  if (!question.left.IsEmpty()) m_textDialog->SetTwoBtnName(question.left, question.right);
  if (!question.bottom.IsEmpty()) m_textDialog->SetBottomContent(question.bottom);
}

// Unlike HideQuestion, this also closes a window with ManuallyClose. Entries that press stay in
// m_waiting, so Update asks them again in a new window.
void PublicDialogSys::HideTextDialog() {
  ForgetCovered();
  EndQuestion();
}

void PublicDialogSys::EndQuestion() {
  // Destroyed and dropped, not just hidden: IsAsking is false from here on, and the next Show
  // makes a new window.
  if (m_textDialog) m_textDialog->Destroy();
  m_textDialog = nullptr;
}

void PublicDialogSys::ForgetCovered() {
  std::erase_if(m_waiting, [](auto& asked) { return !asked.Presses(); });
}

// The text is the key, so two questions with the same text count as one, whatever their answers.
bool PublicDialogSys::Forget(const Text& content) {
  return std::erase_if(m_waiting, [&](auto& asked) { return asked.content == content; }) > 0;
}
void PublicDialogSys::Withdraw(Text content) {
  Forget(content);
  // m_question outlives its window, so its text alone does not tell that it is on the screen.
  if (IsAsking() && m_question.content == content) EndQuestion();
}

bool PublicDialogSys::IsAsking() const {
  return m_textDialog && m_textDialog->IsShown();
}

// It waits until nothing else is asked.
void PublicDialogSys::Update() {
  // The entry stays until it is answered, forgotten or withdrawn, so merely hiding the window
  // brings it back at the next call. Show gets a copy and does not depend on changes to m_waiting.
  if (!m_waiting.empty() && !IsAsking()) Show(Question(m_waiting.back()));
}

// For the time when it comes back; the one on the screen is the newest.
void PublicDialogSys::Remember() {
  // If an ordinary A is shown while a pressing B waits, the texts differ and B's entry keeps its
  // own settings.
  if (!m_waiting.empty() && m_waiting.back().content == m_question.content) m_waiting.back() = m_question;
}

// The names go to three places: m_question, the open window and, through Remember, the waiting
// entry, so that a question looks the same when it returns. To be called after ShowTextDialog,
// which replaces m_question.
void PublicDialogSys::SetTextTwoBtnName(Text left, Text right) {
  m_question.left = left;
  m_question.right = right;
  if (m_textDialog) m_textDialog->SetTwoBtnName(left, right);
  Remember();
}

void PublicDialogSys::SetTextBottomConent(Text content) {
  m_question.bottom = content;
  if (m_textDialog) m_textDialog->SetBottomContent(content);
  Remember();
}

void PublicDialogSys::LetNoKeySayYes() {
  m_question.takesEnter = false;
  if (m_textDialog) m_textDialog->TakeEnter(false);
  Remember();
}

void PublicDialogSys::SetTextDialogAtlas(Ref<Atlas> atlas) {
  if (!m_textDialog) {
    m_textDialog = New<TextDialogUI>(Screen(), Report(), false);
  }
  m_textDialog->SetTextAtls(atlas);
}

bool PublicDialogSys::GetTextToggleValue() const {
  // False also when there is no window, so it has to be read before HideTextDialog or Withdraw
  // destroys it.
  return m_textDialog && m_textDialog->GetToggleValue();
}

void PublicDialogSys::ShowTipDialog(Text content, DialogEventCall dialogEventCall, TextDialogType type,
                                    int deapth, bool reverse, bool customizeContent, bool manuallyClose) {
  // The flags customizeContent and manuallyClose count only here, at the first request; the window
  // is kept from then on.
  if (!m_tipDialog) {
    m_tipDialog = New<UITipDialog>(Screen(), DialogReport{this, &PublicDialogSys::TipDialogEvent},
                                   customizeContent, manuallyClose);
  }
  // Before SetContent, because this hides the tip window itself unless that is closed by hand.
  HideAllDialog();
  m_tipDialogEventCall = dialogEventCall;
  m_tipDialog->SetContent(content, type);
  m_tipDialog->SetDeapth(deapth);
  m_tipDialog->ReverseBtn(reverse);
}

void PublicDialogSys::HideTipDialog() {
  if (m_tipDialog) m_tipDialog->HideUI();
}

// --- Clicks go to whoever asked, once everything is hidden.

void PublicDialogSys::DialogEvent(EDialogType dialogType, DialogEventType eventType, Value para) {
  bool isQuestion = dialogType == EDialogType::TextDialog;
  // A question that presses takes only itself away, so the dialogs it lay over stay open; any
  // other click goes through HideAllDialog.
  m_question.Presses() && isQuestion ? HideQuestion() : HideAllDialog();
  if (!isQuestion) return m_dialogEventCall(eventType, para);
  // Copied and forgotten before the call: the answer may ask something new, which replaces
  // m_question, or the same text again, whose new entry must not be removed.
  Question answered = m_question;
  Forget(answered.content);
  answered.answer(eventType, para);
}

void PublicDialogSys::TipDialogEvent(EDialogType, DialogEventType eventType, Value para) {
  HideAllDialog();
  m_tipDialogEventCall(eventType, para);
}

void PublicDialogSys::HideQuestion() {
  // A window with ManuallyClose stays here; HideTextDialog and Withdraw close it all the same.
  if (m_textDialog && !m_textDialog->ManuallyClose) m_textDialog->HideUI();
}

void PublicDialogSys::HideAllDialog() {
  // Covered questions are dropped, while those that press stay in m_waiting and return with
  // Update. The dialogs for runes, official ranks, coins and duels are not touched here.
  ForgetCovered();
  if (m_itemGetPathDialog) m_itemGetPathDialog->HideUI();
  if (m_saleItemDialog) m_saleItemDialog->HideUI();
  if (m_buyItemDialog) m_buyItemDialog->HideUI();
  HideQuestion();
  if (m_tipDialog && !m_tipDialog->ManuallyClose) m_tipDialog->HideUI();
  if (m_equipSynthesisDialog) m_equipSynthesisDialog->HideUI();
  HideCardStarLevelUpDialog();
  if (m_lookLineupDialog) m_lookLineupDialog->HideUI();
  if (m_appRateDialog) m_appRateDialog->HideUI();
}

void PublicDialogSys::EndVisit() {
  HideAllDialog();
  HideTextDialog();
  HideTipDialog();
  HideBuyCoinDialog();
  if (PlaceOfTheOne<ResourcesLackSys>()) ResourcesLackSys::Hide();
}

// What each request begins with: others are hidden, and from now on the clicks are the new caller's.
void PublicDialogSys::Open(DialogEventCall dialogEventCall) {
  // The dialog asked for may itself be open from an earlier request and is hidden too, so callers
  // fill it only after Open.
  HideAllDialog();
  m_dialogEventCall = dialogEventCall;
}

// --- Items. Each dialog is made when it is first asked for.

template <class... What>
void PublicDialogSys::ShowWays(const DialogEventCall& call, What... what) {
  if (!m_itemGetPathDialog) m_itemGetPathDialog = New<ItemGetPathDialog>(Screen(), Report());
  Open(call);
  m_itemGetPathDialog->ShowDialog(what...);
  // Captured by value, since the request has to be repeatable after its caller has returned; it
  // passes through Open again, so the same call gets the clicks.
  Visit::OpensAgain(m_itemGetPathDialog->GetRoot(), {this, [=, this] { ShowWays(call, what...); }});
}

void PublicDialogSys::ShowGetPathDialog(std::uint16_t sId, int needCount, DialogEventCall dialogEventCall,
                                        bool customOnPathClick) {
  ShowWays(dialogEventCall, sId, needCount, customOnPathClick);
}
void PublicDialogSys::ShowGetPathDialog(GameClient::ERewardType rewardType, DialogEventCall dialogEventCall,
                                        bool customOnPathClick) {
  ShowWays(dialogEventCall, rewardType, 0, customOnPathClick);
}
void PublicDialogSys::ShowGetPathDialog(GameClient::ECostType costType, DialogEventCall dialogEventCall,
                                        bool customOnPathClick) {
  ShowWays(dialogEventCall, costType, 0, customOnPathClick);
}
void PublicDialogSys::ShowGetPathDialog(const Price& lacking) {
  int count = TruncateToInt(lacking.amount);
  // An item goes by its id, anything else by its reward type; the cost type serves only where the
  // reward type is ERewardType_Max. No call is given for the clicks.
  if (lacking.cost == GameClient::ECostType_Item) {
    ShowWays(nullptr, static_cast<std::uint16_t>(lacking.item), count, false);
  } else if (lacking.reward != GameClient::ERewardType_Max) {
    ShowWays(nullptr, lacking.reward, count, false);
  } else {
    ShowWays(nullptr, lacking.cost, count, false);
  }
}

void PublicDialogSys::ShowSaleItemDialog(Ref<SaleItemDialogData> saleItemData,
                                         DialogEventCall dialogEventCall, int limitCount, bool showCoin,
                                         int saleCount, int minCount) {
  if (!m_saleItemDialog) {
    m_saleItemDialog = New<SaleItemDialogUI>(Screen(), Report());
  }
  Open(dialogEventCall);
  m_saleItemDialog->SetData(saleItemData, limitCount, showCoin, saleCount, minCount);
}
bool PublicDialogSys::GetSaleItemDialogShow() const {
  return m_saleItemDialog && m_saleItemDialog->GetShow();
}

void PublicDialogSys::ShowBuyItemDialog(Ref<BuyItemData> data, DialogEventCall dialogEventCall) {
  if (!m_buyItemDialog) {
    m_buyItemDialog = New<BuyItemDialogUI>(Screen(), Report());
  }
  Open(dialogEventCall);
  m_buyItemDialog->Refresh(data);
}
void PublicDialogSys::HideBuyItemDialog() {
  if (m_buyItemDialog) m_buyItemDialog->HideUI();
}

void PublicDialogSys::ShowEquipSynthesisDialog(std::uint16_t itemSId, int needItemCount, int cardSId,
                                               Text centerBtnName, DialogEventCall dialogEventCall,
                                               bool isShowLable) {
  if (!m_equipSynthesisDialog) {
    m_equipSynthesisDialog = New<EquipSynthesisDialog>(Screen(), Report(), isShowLable);
  }
  Open(dialogEventCall);
  m_equipSynthesisDialog->ShowDialog(itemSId, needItemCount, cardSId, centerBtnName);
  // Coming back passes no item, so the dialog relies on what it already holds. Open has to set the
  // call again, as another dialog may have taken the clicks meanwhile.
  auto again = [=, this] {
    Open(dialogEventCall);
    m_equipSynthesisDialog->ShowDialog();
  };
  Visit::OpensAgain(m_equipSynthesisDialog->GetRoot(), {this, again});
}

// --- Results and shows.

// What grows with a star: the growth of three properties, then the attributes that the hero has.
static List<Ref<CardPropInfo>> StarProperties(int cardId, int fromStar, int toStar) {
  using GameClient::SAttributeField;
  // Each row pairs a property's name with a pointer to its member, so that one loop below can read
  // the same attribute from the records of both stars.
  constexpr std::pair<const char*, int SAttributeField::*> attributes[] = {
      {"command_", &SAttributeField::m_nCommand},
      {"strengh_", &SAttributeField::m_nStrengh},
      {"intellect_", &SAttributeField::m_nIntellect},
      {"hp_max_", &SAttributeField::m_nHP},
      {"attack_[1]", &SAttributeField::m_nPhy_attack},
      {"attack_[2]", &SAttributeField::m_nMag_attack},
      {"defence_[1]", &SAttributeField::m_nPhy_defence},
      {"defence_[2]", &SAttributeField::m_nMag_defence},
      {"critical_", &SAttributeField::m_nCrit},
      {"anti_critical_", &SAttributeField::m_nAnti_crit},
      {"hit_", &SAttributeField::m_nHit},
      {"dodge_", &SAttributeField::m_nDodge},
      {"anti_defence_[1]", &SAttributeField::m_nAnti_phy_defence},
      {"anti_defence_[2]", &SAttributeField::m_nAnti_mag_defence},
      {"state_hit_", &SAttributeField::m_nStat_hit},
      {"state_dodge_", &SAttributeField::m_nStat_dodge}};
  // Three texts in a row: 2479, 2480 and 2481 for i = 0, 1 and 2.
  constexpr int firstGrowthText = 2479;

  auto rows = List<Ref<CardPropInfo>>::New();
  float before[3] = {}, after[3] = {};
  GameClient::getCardPropsStarGrowth(cardId, fromStar, before[0], before[1], before[2]);
  GameClient::getCardPropsStarGrowth(cardId, toStar, after[0], after[1], after[2]);
  for (int i = 0; i < 3; ++i) {
    rows.Add(New<CardPropInfo>(before[i], after[i], TI18N::GetLang(firstGrowthText + i), &PubMethod::Amount));
  }
  auto old = GameClient::getCardAttrData(cardId, fromStar), now = GameClient::getCardAttrData(cardId, toStar);
  // Unless both stars have a record, the list ends with the three growth rows.
  if (!old || !now) return rows;
  for (auto [name, value] : attributes) {
    // The new star decides: a change from 0 to 5 gives a row, one from 5 to 0 does not.
    if ((*now).*value > 0)
      rows.Add(New<CardPropInfo>((*old).*value, (*now).*value, name, &PubMethod::PropertyValue));
  }
  return rows;
}

// The hero has to be in the bag; otherwise nothing is shown and the given call is not run.
void PublicDialogSys::ShowCardStarLevelUpDialog(int cardId, int fromStar, int toStar, int preAbility,
                                                Callback<> call) {
  auto bag = VornCore::GetInstance()->card_bag_;
  auto hero = bag ? bag->getGameCard(cardId) : nullptr;
  if (!hero) return;
  auto head = [&](int star) {
    return PubMethod::GetHeadAt(hero, star, hero->game_card_->card_official_rank_);
  };
  if (!m_cardStarLevelUpDialog) m_cardStarLevelUpDialog = New<CardStarLevelUpDialogUI>(Screen());
  // The ability after the rise is read here; the one before has to be taken by the caller
  // beforehand.
  m_cardStarLevelUpDialog->ShowDialogUI(head(fromStar), head(toStar),
                                        StarProperties(cardId, fromStar, toStar), preAbility,
                                        GameClient::getUnitZhanLi(cardId), call);
}
void PublicDialogSys::HideCardStarLevelUpDialog() {
  if (m_cardStarLevelUpDialog) m_cardStarLevelUpDialog->HideUI();
}

void PublicDialogSys::ShowOfficialRankUpDialog(
    Callback<> closeCall, bool newSkill, Ref<NormalCardHeadData> preInfo, Ref<NormalCardHeadData> afterInfo,
    Ref<RankUpAdditionData> strengthData, Ref<RankUpAdditionData> fightNumData,
    Ref<RankUpAdditionData> rankUpData, Text skillIcon, Text skillName, Text skillDes, Text skillType,
    Text strength, Text fightNum) {
  if (!m_officialRankUpDialog) m_officialRankUpDialog = New<OfficialRankUpDialogUI>(Screen(), closeCall);
  // The dialog itself is captured, since HideOfficialRankUpDialog can clear the field before the
  // icon arrives.
  auto show = [=, dialog = m_officialRankUpDialog](Ref<Material> icon) {
    dialog->ShowDialog(newSkill, preInfo, afterInfo, strengthData, fightNumData, rankUpData, icon, skillName,
                       skillDes, skillType, strength, fightNum);
  };
  PubMethod::GetSkillIcon(skillIcon, false, {m_officialRankUpDialog.Get(), show});
}
void PublicDialogSys::HideOfficialRankUpDialog() {
  // Destroyed, not hidden, so that the next request makes a dialog with its own closeCall.
  if (m_officialRankUpDialog) m_officialRankUpDialog->DestroyUI();
  m_officialRankUpDialog = nullptr;
}

void PublicDialogSys::ShowRewardRuneDialog(Ref<RuneInst> runeInst) {
  if (!m_rewardRuneDialog) m_rewardRuneDialog = New<RewardRuneDialog>(Screen());
  // Added before showing; while the dialog is open, a further rune is handed over without a second
  // Show.
  m_rewardRuneDialog->AddRewardRune(runeInst);
  if (!m_rewardRuneDialog->IsShow()) m_rewardRuneDialog->Show();
}
void PublicDialogSys::ShowAppRateDialog(Callback<int> onClickOK, Callback<int> onClickStar) {
  if (!m_appRateDialog) m_appRateDialog = New<AppRateDialog>();
  HideAllDialog();
  m_appRateDialog->ShowUI(onClickOK, onClickStar);
}
void PublicDialogSys::ShowVSDialog(Ref<PlayerVSDialogData> left, Ref<PlayerVSDialogData> right,
                                   Callback<> overCall) {
  if (!m_playerVSDialog) m_playerVSDialog = New<PlayerVSDialog>(Screen());
  m_playerVSDialog->Show(left, right, overCall);
}
void PublicDialogSys::OutVSDialog(Callback<> overCall) {
  // Without a splash there is nothing to wait for, so the caller goes on at once.
  m_playerVSDialog ? m_playerVSDialog->Out(overCall) : overCall();
}
void PublicDialogSys::DestroyVSDialog() {
  if (m_playerVSDialog) m_playerVSDialog->DestroyRes();
}

void PublicDialogSys::ShowLineupDialog(std::int64_t p_id) {
  if (!m_lookLineupDialog) m_lookLineupDialog = New<LookLineupDialog>();
  m_lookLineupDialog->SetDpid(p_id);
}
void PublicDialogSys::ShowLineupCardTips(Ref<NormalCardHeadData> data, std::int64_t p_Id, std::uint8_t type) {
  if (!m_lookLineupDialog) m_lookLineupDialog = New<LookLineupDialog>();
  m_lookLineupDialog->ShowCardTips(data, p_Id, type);
}

// --- What the server tells of a synthesis.

void PublicDialogSys::OnSynthesis() {
  // A synthesis in one go is handled by OnSynthesisOfAll, so this event shows particles only
  // outside that mode.
  if (m_equipSynthesisDialog && !m_equipSynthesisDialog->IsOneKeySynth())
    m_equipSynthesisDialog->ShowParticle();
}

void PublicDialogSys::OnSynthesisOfAll(std::int32_t item) {
  if (m_equipSynthesisDialog) m_equipSynthesisDialog->OneKeySynthHandle(item);
}
