/*
 * Shows the chosen town as rows of facts and a grid of buttons, and passes the presses on to the
 * IFamilyBigWarSys it was given. InitCity must come first, since it stores the data that
 * InitCityData and InitFunctions read. Rows and buttons are pooled: they are made when a town
 * needs more than there are, and are otherwise refilled or hidden. While the page is open it asks
 * for the details again from time to time.
 */
#include "game/family/citywar/FamilyBigWarCityDetail.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Table.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

FamilyBigWarCityDetail::FamilyBigWarCityDetail(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIWarBase(go), m_callback(callback) {
  AddBtnMsg(m_root, "Background", {this, [this] {
                                     if (m_callback) m_callback->MoveCameraToFarNear(false);
                                   }});
}

void FamilyBigWarCityDetail::Enable(bool enable) {
  if (!enable) {
    // Otherwise the next opening would show the buttons of the former town until InitFunctions
    // runs.
    for (auto button : m_functionBtns) button->SetActive(false);
  }
  UIWarBase::Enable(enable);
}

void FamilyBigWarCityDetail::Destroy() {
  // The braces hold copies of the two lists, but a List is a handle to shared contents, so Clear
  // empties the members too.
  for (const auto& pool : {m_statusItems, m_statusItemsWithoutPic}) {
    for (auto row : pool) row->Destroy();
    pool.Clear();
  }
  m_functionBtns.Clear();
  m_townDetailData = nullptr, m_callback = nullptr;
  UIWarBase::Destroy();
}

void FamilyBigWarCityDetail::UpdateSec() {
  constexpr float interval = 10;
  // Counts calls, not measured time: the tenth one that passes CheckUpdate sends the request.
  // While CheckUpdate refuses, the count stands still.
  if (!CheckUpdate() || ++m_timer < interval) return;
  m_timer = 0;
  if (m_townDetailData && m_callback) m_callback->AnsycCityDetailInfo();
}

// --- What there is to know.

void FamilyBigWarCityDetail::InitCityData() {
  auto header = GetGameObjectByName(m_root, "CityName");
  if (!header || !m_townDetailData) return;
  header->SetActive(true);
  if (auto name = header->First<Label>()) name->SetText(m_townDetailData->townName);
}

void FamilyBigWarCityDetail::InitCity(const Ref<FamBigWarTownDetailData>& townDetailData) {
  // The data must not be null, as the list of facts is made from it at once.
  m_townDetailData = townDetailData;
  InitStatus();
}

FamilyBigWarCityDetail::Row FamilyBigWarCityDetail::RowAt(const List<Row>& pool, int index,
                                                          const char* path) {
  // The pool grows by one row at a time, so a caller must count its index up from 0 without gaps.
  // An index beyond the count would skip the making of a row and then read past the end.
  if (index == pool.Count()) {
    auto row = PubMethod::GetInstanceGObyPath(path, GetGameObjectByName(m_root, "Table"));
    pool.Add(New<FamilyBigWayCityStatusItem>(
        row, Callback<>{this, &FamilyBigWarCityDetail::StatusGridReposition}));
  }
  pool[index]->Enable(true);
  return pool[index];
}

void FamilyBigWarCityDetail::InitStatus() {
  GetGameObjectByName(m_root, "Panel_Status")->SetActive(true);
  int pictures = 0, texts = 0, position = 0;
  for (auto desc : FamilyBigWarDataHelper::GenerateTownDescInfoList(m_townDetailData)) {
    bool hasRewards = desc->specialityDic && desc->specialityDic.Count(),
         hasPictures = hasRewards || desc->cardIDs;
    // The two kinds of row come from different templates and can't stand in for each other, so
    // each has its own pool and counter. A list of cards that exists but is empty still takes a
    // row with pictures.
    Row row = hasPictures
                  ? RowAt(m_statusItems, pictures++, "FamilyBigWar/FamilyBigWarCityStatusItemWithItem")
                  : RowAt(m_statusItemsWithoutPic, texts++, "FamilyBigWar/FamilyBigWarCityStatusItem");
    // Rows of both pools lie in one table; the name carries their place in the list of facts,
    // whichever pool they came from.
    row->GetRoot()->SetName(Str("statusItems", position++));
    if (hasRewards) {
      row->InitWithItems(desc);
    } else if (hasPictures) {
      row->InitWithCards(desc);
    } else {
      row->Init(desc);
    }
  }
  // Rows left over from a town with more facts are hidden and kept for later.
  for (int i = pictures; i < m_statusItems.Count(); ++i) m_statusItems[i]->Enable(false);
  for (int i = texts; i < m_statusItemsWithoutPic.Count(); ++i) m_statusItemsWithoutPic[i]->Enable(false);
  StatusGridReposition();
}

void FamilyBigWarCityDetail::StatusGridReposition() {
  constexpr int margin = 30, highest = 389;
  auto table = GetComponentByName<Table>(m_root, "Table");
  if (!table) return;
  // The table must be laid out first, since the height of the background is taken from its
  // content.
  table->Reposition();
  if (auto view = GetComponentByName<ScrollView>(m_root, "ScrollView_Status")) view->ResetPosition();
  // The background grows with the rows up to a limit: a content of 200 gives 230, while 400 would
  // give 430 and is cut to 389.
  if (auto background = GetComponentByName<Sprite>(m_root, "Sprite_StatusBg"))
    background->SetHeight(std::min(static_cast<int>(table->GetContentHeight()) + margin, highest));
}

// --- What one may do.

void FamilyBigWarCityDetail::InitFunctions(const List<int>& funcTypes) {
  GetGameObjectByName(m_root, "Panel_Functions")->SetActive(true);
  auto grid = GetComponentByName<Grid>(m_root, "Grid_Functions");
  for (int i = 0; i < funcTypes.Count(); ++i) {
    // After a town with five functions, one with three refills the first three buttons, and the
    // loop below hides the other two.
    if (i == m_functionBtns.Count())
      m_functionBtns.Add(
          PubMethod::GetInstanceGObyPath("FamilyBigWar/FamilyBigWarFunctionItem", grid->Owner()));
    m_functionBtns[i]->SetActive(true);
    RefreshBtnInfos(m_functionBtns[i], static_cast<EFamilyBigWarTownFunctions>(funcTypes[i]));
  }
  for (int i = funcTypes.Count(); i < m_functionBtns.Count(); ++i) m_functionBtns[i]->SetActive(false);
  grid->Reposition();
}

void FamilyBigWarCityDetail::RefreshBtnInfos(const Ref<GameObject>& button,
                                             EFamilyBigWarTownFunctions function) {
  // Reads the stored town, so InitCity must have run before any button is filled.
  auto info = FamilyBigWarDataHelper::GetBtnInfoByFuncType(function, m_townDetailData->townID);
  auto usual = button->Find("Btn_Choose"), grey = button->Find("Grey");
  usual->SetActive(!info.bGrey);
  grey->SetActive(info.bGrey);
  // A button has two faces, of which one is active; only that one gets the words, the icon and the
  // press.
  auto shown = info.bGrey ? grey : usual;
  Widgets::SetText(shown, "Label_Function", info.btnContent);
  // Some grey buttons name no icon of their own, such as that of eDefend, and keep the usual one.
  if (auto icon = GetComponentByName<Sprite>(shown, "Sprite_FunctionIcon"))
    icon->SetSpriteName(info.bGrey && !info.btnGreyIcon.IsEmpty() ? info.btnGreyIcon : info.btnIcon);
  auto press = [=, this] {
    if (info.bGrey) {
      // A grey button without a reason, such as that of eReward, does nothing when pressed.
      if (!info.greyBtnClickShow.IsEmpty()) Toast(info.greyBtnClickShow);
    } else if (m_callback) {
      m_callback->OnTownFunctions(function);
    }
  };
  // A pooled button may have served another function before, so its handler is replaced; adding
  // one would leave the old action in place.
  ChangeBtnMsg(shown, {this, press});
}
