/*
 * Opens one shared window for two uses: to tell what is lacking, and to ask a question from the
 * text table. Both static entries look up a row, build a text whose lines are parted by "|" and
 * hand it to Show, which lays out labels and icons. Every button ends in OnBtnClick, which empties
 * and hides the window before it leads elsewhere, sends the event and calls the stored yes
 * callback. Some lacks end in a toast and do not reach the window.
 */
#include "game/ui/dialogs/ResourcesLackSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/PlayerData.h"
#include "game/native/config/RechargeData.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

CLIENT_TABLE(CommonWindowTipsDataMap);

void CommonWindowTipsDataMap::SetMapCsv(List<Text> rows) {
  using Row = CommonWindowTipsData;
  m_tipsDataList = ReadRows<Row>(rows, &Row::id, &Row::type, &Row::title, &Row::description);
}

Ref<CommonWindowTipsData> CommonWindowTipsDataMap::getDataByType(ETipWindownType type) const {
  // Rows without a type hold None too, so searching for it would return some unrelated row.
  if (type == ETipWindownType::None) return nullptr;
  return m_tipsDataList.Find([=](auto& row) { return row->type == type; });
}
Ref<CommonWindowTipsData> CommonWindowTipsDataMap::getDataById(int id) const {
  return m_tipsDataList.Find([=](auto& row) { return row->id == id; });
}

// --- The window.

namespace {

constexpr int refuse = 2923, agree = 2924, cancel = 2927, goThere = 2928;
constexpr float lineHeight = 32;

// No further level grants more.
bool HasHighestVip() {
  auto player = GameClient::game_client_->player_;
  return player && player->player_vip_level_ >= GameClient::highestVip;
}

// The system where what is missing can be had.
GameClient::ELimitSystemType PlaceFor(ETipWindownType lack) {
  switch (lack) {
    case ETipWindownType::DiamondLack:
    case ETipWindownType::VipLack:
    case ETipWindownType::VipLackOpen:
    case ETipWindownType::RechargeLack:
      return GameClient::ELimitSystemType_Charge;
    case ETipWindownType::JingPoLack:
      return GameClient::ELimitSystemType_SkillActivity;
    case ETipWindownType::GoldMoneyLack:
      return GameClient::ELimitSystemType_BuyCoin;
    default:
      return GameClient::ELimitSystemType_None;
  }
}

// Why nothing can be had there now.
Text ClosedAt(GameClient::ELimitSystemType place) {
  constexpr int allTaken = 10850;
  // A lack without a place, such as LevelStarLack, has nothing that could be closed. Its text
  // stays empty and the window may open.
  Text closed = place ? PubMethod::CheckSysOpenWithWarningString(place, true, true) : Text("");
  bool isTaken = place == GameClient::ELimitSystemType_Charge && GameClient::AreAllPacksTaken();
  // The refusal of the system itself goes first. The text for taken packs is used only for Charge,
  // and only when there is no refusal.
  return closed.IsEmpty() && isTaken ? Lang(allTaken) : closed;
}

Text Named(const Text& name, int otherwise) {
  return name.IsEmpty() ? Lang(otherwise) : name;
}

}  // namespace

ResourcesLackSys::ResourcesLackSys() : m_window(PubMethod::OnScreen("CommonTopInfo/TipWindowDialog")) {
  m_window->SetActive(false);
  m_title = m_window->FindComponent<Label>("Label_Title");
  m_left = m_window->Find("Btn_Left")->FindComponent<Label>("Label");
  m_right = m_window->Find("Btn_Right")->FindComponent<Label>("Label");
  m_content = m_window->Find("Con_Comtent");
  m_labelExample = m_window->Find("LabeExample");
  m_spriteExample = m_window->Find("SpriteExample");
  // All three buttons share one handler, which tells them apart by name: only Btn_Right counts as
  // yes.
  for (const char* button : {"Btn_Close", "Btn_Left", "Btn_Right"}) {
    VNCommonFunc::AddBtnMsg(m_window, button, {this, &ResourcesLackSys::OnBtnClick});
  }
}

void ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType tipType, Text selfPara, Text figures,
                                           const Lack& before) {
  constexpr int usedUp = 3414;
  if (tipType == ETipWindownType::None) return;
  auto table = VNLocalDataManager::GetLocalDataMap<CommonWindowTipsDataMap>();
  auto row = table ? table->getDataByType(tipType) : nullptr;
  Lack own(row ? row->title : "", figures);
  bool isWay = !before.what.IsEmpty();
  // When the caller names what the missing thing was to bring, that becomes the headline, and the
  // lack itself moves to a later line.
  const Lack& first = isWay ? before : own;
  // At the highest level the charge screen could not help, so a toast ends the matter. VipLackOpen
  // does not take this path.
  if (tipType == ETipWindownType::VipLack && HasHighestVip())
    return Toast(isWay ? Str(first.InOneLine(), "\n", Lang(usedUp)) : Lang(usedUp));
  Text closed = ClosedAt(PlaceFor(tipType));
  if (!closed.IsEmpty())
    return Toast(Str(first.InOneLine(), "\n", isWay ? Str(own.what, "。") : Text(""), closed));
  auto sale = Terms().NeedLeftToday(GameClient::EBuyCurrencyType_Coin, GameClient::EVipFuncType_BuyCoinTime);
  // Only a lack of coins asks for the purchases left today. If TellLack returns true, the window
  // is not opened.
  if (tipType == ETipWindownType::GoldMoneyLack && sale.For(first).TellLack()) return;
  auto lines = List<Text>::New();
  // With `before`, its figures come first, then the own lack in one line, then the description: up
  // to three lines. Without it, the own figures are followed directly by the description.
  if (!first.figures.IsEmpty()) lines.Add(first.figures);
  if (isWay && !figures.IsEmpty()) lines.Add(own.InOneLine());
  if (row) lines.Add(row->description);
  GetInstance()->Show(row, Join(lines, "|"), nullptr, first.what, selfPara, Lang(cancel), Lang(goThere));
  PublicDialogSys::GetInstance()->HideBuyCoinDialog();
}

void ResourcesLackSys::ShowFunctionWindow(int id, const List<Text>& values, const List<Text>& icons,
                                          Text title, Text selfPara, Text leftBtnName, Text rightBtnName) {
  auto table = VNLocalDataManager::GetLocalDataMap<CommonWindowTipsDataMap>();
  auto row = table ? table->getDataById(id) : nullptr;
  Text text = row ? row->description : "";
  // Each value replaces the mark with its index: with values "30" and "5", "｛0｝ for ｛1｝" becomes
  // "30 for 5". A null list leaves the text as it is.
  for (int i = 0; values && i < values.Count(); ++i) text = text.Replace(Str("｛", i, "｝"), values[i]);
  GetInstance()->Show(row, text, icons, title, selfPara, Named(leftBtnName, refuse),
                      Named(rightBtnName, agree));
  PublicDialogSys::GetInstance()->HideBuyCoinDialog();
}

std::function<void(const Callback<>&)> ResourcesLackSys::Asks(int id, const List<Text>& values,
                                                              const List<Text>& icons, Text title,
                                                              Text selfPara, Text leftBtnName,
                                                              Text rightBtnName) {
  return [=](const Callback<>& yes) {
    ShowFunctionWindow(id, values, icons, title, selfPara, leftBtnName, rightBtnName);
    // Must follow ShowFunctionWindow: its Show calls Clear, which would drop a callback stored
    // earlier.
    GetInstance()->m_yes = yes;
  };
}

void ResourcesLackSys::Hide() {
  if (showed()) GetInstance()->m_window->SetActive(false);
}

bool ResourcesLackSys::showed() {
  return GetInstance()->m_window && GetInstance()->m_window->IsActive();
}

void ResourcesLackSys::Show(const Ref<CommonWindowTipsData>& row, Text text, const List<Text>& icons,
                            Text title, Text selfPara, Text left, Text right) {
  // Removes the old labels and icons, and also the old yes callback. Otherwise a question closed
  // by Hide could still be answered through the next window.
  Clear();
  m_window->SetActive(true);
  if (row) m_type = row->type;
  m_title->SetText(title);
  m_left->SetText(left);
  m_right->SetText(right);
  m_para = selfPara;

  auto lines = text.Split("|");
  float x = 0;
  int place = 0;
  // Builds the first line from left to right, with x as the running width. For "a#b" with one icon
  // and widths 40, 20 and 60, the label goes to 0, the icon to 40, the second label to 60, and x
  // ends at 120. An icon follows each segment while icons are left, even the last segment.
  for (Text segment : lines[0].Split("#")) {
    x += AddLabel(segment, x, 0);
    if (icons && place < icons.Count()) {
      auto icon = AddChild(m_content, m_spriteExample)->Get<Sprite>();
      icon->Owner()->SetActive(true);
      icon->SetSpriteName(icons[place]);
      icon->Owner()->SetLocalPosition({x, 12, 0});
      x += static_cast<float>(icon->GetWidth());
    }
    ++place;
  }
  // Further lines are centred under the first, whose full width x is known only now. They stand at
  // -32, -64 and so on.
  for (int i = 1; i < lines.Count(); ++i) AddCentred(lines[i], x, static_cast<float>(-i) * lineHeight);
  // Moving the parent by half the width centres the whole block. The height is 30 for one or two
  // lines and 45 for three, so longer texts start higher.
  m_content->SetLocalPosition({-x / 2, 15.f * static_cast<float>(std::max(lines.Count(), 2)), 0});
}

float ResourcesLackSys::AddLabel(Text text, float x, float y) {
  auto label = AddChild(m_content, m_labelExample)->Get<Label>();
  label->Owner()->SetActive(true);
  label->SetText(text);
  label->Owner()->SetLocalPosition({x, y, 0});
  return static_cast<float>(label->GetWidth());
}

void ResourcesLackSys::AddCentred(Text text, float lineWidth, float y) {
  // The width is known only once the label has its text, so it is made at 0 and then moved as the
  // newest child. With a first line of 120 and a width of 80 it goes to 20; a wider line gets a
  // negative x.
  float width = AddLabel(text, 0, y);
  m_content->Child(m_content->ChildCount() - 1)->SetLocalPosition({(lineWidth - width) / 2, y, 0});
}

void ResourcesLackSys::Clear() {
  m_content->DestroyChildren();
  m_yes = nullptr;
}

void ResourcesLackSys::OnBtnClick(Ref<GameObject> button) {
  auto bus = VornCore::GetInstance()->GetEventMgr();
  bool yes = button->Name() == "Btn_Right";
  // The tag and the callback are copied out first: Clear drops m_yes, and whatever GoThere or the
  // event sets off may show the window again with another tag.
  Text para = m_para;
  auto agreed = yes ? m_yes : nullptr;
  Clear();
  m_window->SetActive(false);  // first: where it leads may need the window again
  if (yes) GoThere();
  bus->SendEvent(New<GameEvent>(EventMainType::CommonAlertWinEvent, Values{yes, para}));
  agreed();
}

void ResourcesLackSys::GoThere() {
  // PlaceFor knows no place for this lack, so it has to be handled before the lookup.
  if (m_type == ETipWindownType::PointLack)
    return PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::PowerPoint);
  auto place = PlaceFor(m_type);
  // For lacks without a place, such as SkillPointLack, the right button only closes the window,
  // sends the event and calls the callback.
  if (!place) return;
  // Coins are bought in a window over the screen, which stays.
  if (place != GameClient::ELimitSystemType_BuyCoin)
    VornCore::GetInstance()->GetEventMgr()->SendEvent(
        New<GameEvent>(EventMainType::ResoucesLackSysJumpEvt, nullptr));
  GoTo(place);
}
