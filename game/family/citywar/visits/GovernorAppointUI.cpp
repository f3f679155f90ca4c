/*
 * Lists members with their merit and lets them be made governor or dismissed after a question.
 * GovernorAppointUI::SetData works out how long the next dismissal must wait, fills the items and
 * starts the countdown. UpdateSec then reads the time left, and when it runs out the items change
 * their buttons. An item needs its callback and its data before it can act, and its data before
 * RefreshCD can choose a button.
 */
#include "game/family/citywar/visits/GovernorAppointUI.h"

#include "engine/draw/TextLayout.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/FamilyBigWarDataHolder.h"
#include "game/family/citywar/FamilyBigWarSys.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

// --- A member.

GovernorAppointItem::GovernorAppointItem(Ref<GameObject> go)
    : UIBase(go), m_playerHead(New<NormalPlayerHeadUI>(m_root->Find("PlayerHeadInfo"))) {
  AddBtnMsg(m_root, "Btn_Appoint", {this, [this] { OnAppoint(); }});
  AddBtnMsg(m_root, "Btn_Conge", {this, [this] { OnConge(); }});
  AddBtnMsg(m_root, "Btn_UnConge", {this, [] { Toast(10363); }});  // "Can't be dismissed yet"
}

void GovernorAppointItem::SetData(const Ref<FamBigWarPlayerAppointData>& playerAppointData) {
  // A null record is stored too, so that RefreshCD and PlayerId see that the item stands for
  // nobody.
  m_appointData = playerAppointData;
  if (!m_appointData) return;
  SetText(m_root, "Label_TotalCtb", Str(m_appointData->allMerit));
  SetText(m_root, "Label_CurCtb", Str(m_appointData->curMerit));
  Widgets::Show(m_root, "GovernorTown", m_appointData->governorTownID > 0);
  // "Governor of {0}"
  if (m_appointData->governorTownID > 0)
    SetText(m_root, "Label_GovenorTownName", Lang(10340, {m_appointData->goverTownName}));
  m_playerHead->Show(FamilyBigWarDataHelper::GetNormalPlayerHeadData(m_appointData->playerSimpleData));
}

void GovernorAppointItem::RefreshCD(bool hasCD) {
  if (!m_appointData) return;
  // One of the three buttons shows: Btn_Appoint without a post, Btn_Conge with one, and
  // Btn_UnConge with one while the wait lasts. The wait doesn't hinder an appointment.
  bool governs = m_appointData->governorTownID > 0;
  Widgets::Show(m_root, "Btn_Appoint", !governs);
  Widgets::Show(m_root, "Btn_Conge", governs && !hasCD);
  Widgets::Show(m_root, "Btn_UnConge", governs && hasCD);
}

// Negative ids become 0 as well. An id other than 0 also means that the callback and the record
// are there, and OnAppoint and OnConge rely on that.
std::int64_t GovernorAppointItem::PlayerId() const {
  return m_callback && m_appointData ? std::max<std::int64_t>(m_appointData->playerSimpleData->playerId, 0)
                                     : 0;
}

// Reads the record unchecked, so callers must have had a PlayerId first. The change is handed to
// Ask, not made here.
void GovernorAppointItem::AskToChange(const Text& townName, std::function<void()> change) {
  // "Change the governor? Player: {0} Town: {1} (for..."
  Ask(Lang(10360, {TextLayout::Literal(m_appointData->playerSimpleData->playerName), townName}),
      {this, change});
}

void GovernorAppointItem::OnAppoint() {
  auto war = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<FamilyBigWarSys>();
  auto player = PlayerId();
  if (!player || !war) return;
  // The town selected in the war system serves only for the question; the request itself carries
  // the player. The id is copied, so it stays the one asked about even if the item gets other data
  // meanwhile.
  AskToChange(Holder()->GetTownNameByTownID(war->GetCurrentSelectTownID()),
              [=, this] { m_callback->OnGovernorAppoint(player); });
}

void GovernorAppointItem::OnConge() {
  if (!PlayerId()) return;
  // Copied for the same reason. Here it is the member's own town, whichever one is selected.
  int town = m_appointData->governorTownID;
  AskToChange(m_appointData->goverTownName, [=, this] { m_callback->OnGovernorConge(town); });
}

// --- All of them.

GovernorAppointUI::GovernorAppointUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIWarBase(go),
      m_callback(callback),
      m_governorItems(CellsOf<GovernorAppointItem>(m_root->Find("Grid_Governors"),
                                                   "FamilyBigWar/FamilyBigWarGovernorAppointItem")) {
  SetText(m_root, "Label_CDValue", "");
  AddBtnMsg(m_root, "Btn_Back", {this, [this] { Enable(false); }});
}

void GovernorAppointUI::Enable(bool enable) {
  if (!enable && m_root) Widgets::Show(m_root, "CDTime", false);
  UIWarBase::Enable(enable);
}

void GovernorAppointUI::SetData(const Ref<FamBigWarAppointData>& appointData) {
  if (!appointData) return;
  // Stays 0, meaning no wait, when no earlier dismissal is recorded. With a GovernorCDTime of
  // 3600, a dismissal 600 seconds ago leaves 3000, and one 4000 seconds ago is cut off at 0.
  m_congeLeftTime = 0;
  if (appointData->lastUnSetCharmanTime > 0) {
    auto since = FamilyBigWarDataHelper::GetDuringSeconds(appointData->lastUnSetCharmanTime);
    m_congeLeftTime = std::max<std::int64_t>(Holder()->GovernorCDTime - since, 0);
  }
  m_governorItems.Show(appointData->playerAppointDatas,
                       [this](GovernorAppointItem& item, const Ref<FamBigWarPlayerAppointData>& data) {
                         item.SetCallback(m_callback);
                         item.SetData(data);
                       });
  m_untilConge.Start(static_cast<double>(m_congeLeftTime));
  // Comes after the items have their data, since RefreshCD does nothing without it. UpdateSec
  // follows at once, so the time needn't wait for the next tick to appear.
  RefreshItemsCD();
  UpdateSec();
}

void GovernorAppointUI::RefreshItemsCD() {
  for (int i = 0; i < m_governorItems.Count(); ++i) m_governorItems[i]->RefreshCD(m_congeLeftTime > 0);
}

void GovernorAppointUI::UpdateSec() {
  if (!CheckUpdate()) return;
  // Remembered before the new value overwrites it, so the step from waiting to free is noticed
  // once and the buttons aren't set again on later ticks.
  bool waited = m_congeLeftTime > 0;
  m_congeLeftTime = m_untilConge.Left();
  Widgets::Show(m_root, "CDTime", m_congeLeftTime > 0);
  if (m_congeLeftTime > 0) {
    SetText(m_root, "Label_CDValue", PubMethod::Span(static_cast<int>(m_congeLeftTime)));
  } else if (waited) {
    RefreshItemsCD();
  }
}
