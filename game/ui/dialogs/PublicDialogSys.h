// PublicDialogSys: the dialogs that all features share. A feature asks for one with its content and a
// callback:
//
//   PublicDialogSys::GetInstance()->ShowFlashDialog(TI18N::GetLang(2476));                  a toast
//   PublicDialogSys::GetInstance()->ShowTextDialog(question, {this, &BagSystemUI::OnAnswer});
//
// What callers can count on: one call for each click, with the button pressed (the cross and the background
// are CloseBtn); by then the dialog is hidden, unless it was opened to be closed by hand. Opening a dialog
// hides the other shared ones for good, and whoever asked last gets the clicks. Only a question of the depth
// 10000 or more must be answered: whatever hides it, it comes back, unless it is withdrawn. The question that
// it covered comes back after it.
#pragma once

#include <vector>

#include "abi/EnumNames.h"
#include "engine/base/Callback.h"
#include "game/core/ESubSys.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/ui/dialogs/DialogTypes.h"

class AppRateDialog;
class Atlas;
class BuyCoinDialogSys;
class BuyItemDialogUI;
class CardStarLevelUpDialogUI;
class EquipSynthesisDialog;
class ItemGetPathDialog;
class LookLineupDialog;
class OfficialRankUpDialogUI;
class PlayerVSDialog;
class RewardRuneDialog;
class SaleItemDialogUI;
class TextDialogUI;
class UITipDialog;
struct BuyItemData;
struct NormalCardHeadData;
struct PlayerVSDialogData;
struct Price;
struct RankUpAdditionData;
struct RuneInst;
struct SaleItemDialogData;
enum class ESysTypeDialog : std::int32_t;

class PublicDialogSys : public ServerListener, public Single<PublicDialogSys> {
 public:
  PublicDialogSys();

  // --- Toasts: a short text above everything, which fades by itself. A new one takes the old one's place.
  void ShowFlashDialog(Text content);
  void ShowCanControlFlashDialog(Text content);  // stays until it is hidden
  void HideCanControlFlashDialog();
  void HideFlashDialog();

  // --- Questions.
  void ShowTextDialog(Text content, DialogEventCall dialogEventCall,
                      TextDialogType type = TextDialogType::TwoBtn, int deapth = 100, bool reverse = false,
                      bool customizeContent = false, bool manuallyClose = false, bool showToggle = false,
                      Text btnName = "");
  void ShowTextDialog(Text content, bool bgCloseEnable, DialogEventCall dialogEventCall,
                      TextDialogType type = TextDialogType::TwoBtn, int deapth = 100, Text btnName = "");
  void HideTextDialog();
  void Withdraw(Text content);  // a question that has answered itself
  bool IsAsking() const;
  Ref<TextDialogUI> TextDialog() const { return m_textDialog; }
  void SetTextTwoBtnName(Text left, Text right);
  void SetTextBottomConent(Text content);
  void LetNoKeySayYes();
  void SetTextDialogAtlas(Ref<Atlas> atlas);
  bool GetTextToggleValue() const;

  void ShowTipDialog(Text content, DialogEventCall dialogEventCall,
                     TextDialogType type = TextDialogType::TwoBtn, int deapth = 100, bool reverse = false,
                     bool customizeContent = false, bool manuallyClose = false);
  void HideTipDialog();
  Ref<UITipDialog> TipDialog() const { return m_tipDialog; }

  // --- Items: where one comes from, selling, buying.
  void ShowGetPathDialog(std::uint16_t sId, int needCount = 0, DialogEventCall dialogEventCall = nullptr,
                         bool customOnPathClick = false);
  void ShowGetPathDialog(GameClient::ERewardType rewardType, DialogEventCall dialogEventCall = nullptr,
                         bool customOnPathClick = false);
  void ShowGetPathDialog(GameClient::ECostType costType, DialogEventCall dialogEventCall = nullptr,
                         bool customOnPathClick = false);
  void ShowGetPathDialog(const Price& lacking);  // with how much of it is asked
  void ShowSaleItemDialog(Ref<SaleItemDialogData> saleItemData, DialogEventCall dialogEventCall,
                          int limitCount = 999, bool showCoin = true, int saleCount = 1, int minCount = 1);
  bool GetSaleItemDialogShow() const;
  void ShowBuyItemDialog(Ref<BuyItemData> data, DialogEventCall dialogEventCall);  // answers with the number
  void HideBuyItemDialog();
  void ShowEquipSynthesisDialog(std::uint16_t itemSId, int needItemCount, int cardSId, Text centerBtnName,
                                DialogEventCall dialogEventCall, bool isShowLable = true);

  // --- Results and shows.
  void ShowCardStarLevelUpDialog(int cardId, int fromStar, int toStar, int preAbility,
                                 Callback<> call = nullptr);
  void HideCardStarLevelUpDialog();
  // The first request's closeCall serves all, until the dialog is hidden.
  void ShowOfficialRankUpDialog(Callback<> closeCall, bool newSkill, Ref<NormalCardHeadData> preInfo,
                                Ref<NormalCardHeadData> afterInfo, Ref<RankUpAdditionData> strengthData,
                                Ref<RankUpAdditionData> fightNumData, Ref<RankUpAdditionData> rankUpData,
                                Text skillIcon = "", Text skillName = "", Text skillDes = "",
                                Text skillType = "", Text strength = "", Text fightNum = "");
  void HideOfficialRankUpDialog();
  void ShowRewardRuneDialog(Ref<RuneInst> runeInst);
  void ShowAppRateDialog(Callback<int> onClickOK,
                         Callback<int> onClickStar = nullptr);  // stars; a star's index
  void ShowVSDialog(Ref<PlayerVSDialogData> left, Ref<PlayerVSDialogData> right, Callback<> overCall);
  void OutVSDialog(Callback<> overCall);
  void DestroyVSDialog();
  void ShowLineupDialog(std::int64_t p_id);
  void ShowLineupCardTips(Ref<NormalCardHeadData> data, std::int64_t p_Id, std::uint8_t type);

  // --- Small windows that count as systems.
  void ShowSysTypeDialog(ESysTypeDialog type);
  void CloseSysTypeDialog(ESysTypeDialog type);  // a window tells that it has closed
  void ShowBuyCoinDialog();
  void HideBuyCoinDialog();
  List<ESysTypeDialog> GetCurSysDialogOpened() const { return m_curSysDialogOpenList; }
  void HideAllSysTypeDialog();

  void HideAllDialog();
  void EndVisit();  // the player goes on to another system
  void Update();

 private:
  using EDialogType = ::EDialogType;  // not that of a story's steps

  // A question with everything that its window was told. One that presses must be answered.
  struct Question {
    bool Presses() const;

    Text content = "";
    DialogEventCall answer;
    TextDialogType type = TextDialogType::TwoBtn;
    int depth = 100;
    bool reverse = false, customize = false, manuallyClose = false, toggle = false, closesBeside = true,
         takesEnter = true;
    Text button = "", left = "", right = "", bottom = "";  // "": as they are
  };

  void Ask(const Question& question);
  void Show(const Question& question);
  void Remember();
  void HideQuestion();
  void EndQuestion();
  void ForgetCovered();
  bool Forget(const Text& content);
  template <class... What>
  void ShowWays(const DialogEventCall& call, What... what);
  DialogReport Report() { return {this, &PublicDialogSys::DialogEvent}; }
  void Open(DialogEventCall dialogEventCall);
  void DialogEvent(EDialogType dialogType, DialogEventType eventType, Value para);
  void TipDialogEvent(EDialogType dialogType, DialogEventType eventType, Value para);

  void OnSynthesis();
  void OnSynthesisOfAll(std::int32_t item);

  Ref<TextDialogUI> m_textDialog;
  Ref<UITipDialog> m_tipDialog;
  Ref<ItemGetPathDialog> m_itemGetPathDialog;
  Ref<SaleItemDialogUI> m_saleItemDialog;
  Ref<BuyItemDialogUI> m_buyItemDialog;
  Ref<EquipSynthesisDialog> m_equipSynthesisDialog;
  Ref<CardStarLevelUpDialogUI> m_cardStarLevelUpDialog;
  Ref<OfficialRankUpDialogUI> m_officialRankUpDialog;
  Ref<PlayerVSDialog> m_playerVSDialog;
  Ref<LookLineupDialog> m_lookLineupDialog;
  Ref<RewardRuneDialog> m_rewardRuneDialog;
  Ref<AppRateDialog> m_appRateDialog;
  Ref<BuyCoinDialogSys> m_buyCoinDialog;
  DialogEventCall m_dialogEventCall;     // who asked last for one of the dialogs about items
  DialogEventCall m_tipDialogEventCall;  // for the tip dialog
  Question m_question;                   // the last one in the text dialog
  std::vector<Question> m_waiting;  // for an answer, the one that is due last: one was covered by the rest
  List<ESysTypeDialog> m_curSysDialogOpenList = List<ESysTypeDialog>::New();
};
