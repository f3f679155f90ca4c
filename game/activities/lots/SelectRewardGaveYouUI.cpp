/*
 * Draws the state of the daily gift and passes clicks on to its owner without deciding anything
 * itself. SetData redraws the whole choice from the data it gets, and so runs after a server's
 * answer as well as after a mark. Today's gift is shown apart from the three offers, whose numbers
 * 1 to 3 serve as widget names, click ids and positions in the list of rewards.
 */
#include "game/activities/lots/SelectRewardGaveYouUI.h"

#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/ui/Price.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalData.h"

using namespace VNCommonFunc;
using System = SelectRewardGaveYouSys;

namespace {

constexpr int offers = 3;

void ShowName(const Ref<Label>& label, const Ref<ItemNormalData>& thing) {
  label->SetText(thing->ItemName);
  // A colour with no alpha counts as none, and the label keeps the one it had.
  if (thing->QualityColor.a > 0) label->SetColor(thing->QualityColor);
}

}  // namespace

SelectRewardGaveYouUI::SelectRewardGaveYouUI(Back<System> owner)
    : m_owner(owner),
      m_root(PubMethod::OnScreen("SelectRewardGaveYouSys/SelectRewardGaveYouSys")),
      m_today(m_root->Find("Today")) {
  auto bind = [this](const char* button, theSysBtnType type) {
    AddBtnMsg(m_root, button, {this, [this, type](Ref<GameObject>) { m_owner->OnClickBtn(type); }});
  };
  bind("Button_Close", theSysBtnType::Close);
  bind("Button_Refresh", theSysBtnType::Refresh);
  bind("Button_SelectReward", theSysBtnType::SureSelect);
  bind("Button_GetReward", theSysBtnType::GetReward);
  BindHelp(m_root, "IntroduceBtn", "SelectRewardGaveYouSys1");
  for (int i = 1; i <= offers; ++i) {
    auto offer = m_root->Find(Str("RewardItem_Select", i));
    // The number is captured by value, since i moves on before anyone clicks.
    AddBtnMsg(offer, {this, [this, i](Ref<GameObject>) { m_owner->OnClickBtn(theSysBtnType::Select, i); }});
    m_offers.emplace_back(offer->Find("Con_Item"));
  }
  auto helps = VNLocalDataManager::GetLocalDataMap<NPCWordInstruction>();
  Widgets::SetText(m_root, "Label_Des", helps->GetText("SelectRewardGaveYouSys"));
}

void SelectRewardGaveYouUI::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void SelectRewardGaveYouUI::SetData(const SelectRewardGaveYouSysData& choice) {
  auto show = [this](const char* part, bool shows) { m_root->Find(part)->SetActive(shows); };
  // The choice is open until the server has a number for tomorrow; then the marks and hints make
  // way for the settled offer.
  bool isOpen = choice.tomorrow == GiftOffer::NotChosen;
  // Today's gift has to be there; handleSelectGiveActivity drops empty lists before they get here.
  m_today.Show(System::Rewards{choice.rewards[0]});
  ShowName(GetComponentByName<Label>(m_root, "Label_GetRewardName"), m_today.Things()[0]);
  show("Button_GetReward", choice.today == GiftOffer::NotTaken);
  show("Sprite_getRewardTip", choice.today == GiftOffer::Taken);
  show("Container_SelectReward", choice.tomorrow != GiftOffer::IsLastDay);
  show("Container_ActivityOver", choice.tomorrow == GiftOffer::IsLastDay);
  show("Container_notSelect", isOpen);
  show("Label_Des", isOpen);
  show("Sprite_selected", !isOpen);
  Widgets::SetPrice(m_root, "Label_Cost", GameClient::ECostType_Money, choice.refreshPrice);
  // The offers are drawn from a full list of four, today's and three more; with another count they
  // stay as they were.
  if (choice.rewards.Count() != offers + 1) return;
  for (int i = 1; i <= offers; ++i) {
    auto offer = m_root->Find(Str("RewardItem_Select", i));
    m_offers[i - 1].Show(System::Rewards{choice.rewards[i]});
    ShowName(GetComponentByName<Label>(offer, "Label_OfferName"), m_offers[i - 1].Things()[0]);
    // While open, the mark counts, later the server's number. With mark 2 the second offer is
    // \"Raised_Chosen\" and the others \"Raised\"; with 3 settled, the first two are
    // \"Raised_Off\". Mark 0 fits none.
    bool isChosen = (isOpen ? choice.marked : choice.tomorrow) == i;
    offer->Get<Sprite>()->SetSpriteName(isChosen ? "Raised_Chosen" : isOpen ? "Raised" : "Raised_Off");
  }
}

void SelectRewardGaveYouUI::SetTheSysCountDown(int secondsLeft) {
  Widgets::SetText(m_root, "Label_CountDown", PubMethod::TimeLeft(secondsLeft));
}
