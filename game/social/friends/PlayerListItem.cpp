/*
 * Fills a list row with one player and turns touches on it into callbacks that carry the person
 * shown. The constructor wires the toggle and whichever buttons the row has; each Show then stores
 * a new person. The handlers read m_person at the moment of the touch, so a row can be shown again
 * for somebody else without new wiring. ShowPerson needs no PlayerListItem and can fill other
 * trees as well.
 */
#include "game/social/friends/PlayerListItem.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/native/Client.h"
#include "game/social/players/SetVipLevel.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"

using namespace VNCommonFunc;

namespace {

const Theme::Names names{{"friends_button_1", "Row"},
                         {"friends_button_0", "Row_Off"},
                         {"presented_2", "button2_0"},
                         {"presented_3", "check"}};

// Colours of the last-login text: here while the player is online, away otherwise.
const Color here = Color::FromBytes(90, 255, 125), away = Color::FromBytes(130, 160, 180);

Text LastLogin(std::int64_t time) {
  constexpr double secondsOfDay = 86400;
  // Days are cut, not rounded: 36 hours give 1.5 and are told as 1, while 20 hours give 0.83 and
  // count as within a day. So does a time slightly ahead of the clock, as it comes out negative.
  double days = (GameClient::getDateSec() - static_cast<double>(time)) / secondsOfDay;
  return days < 1 ? Lang(1319) : Str(static_cast<int>(days), Lang(1318));  // "within a day", "days ago"
}

}  // namespace

void ShowPerson(const Ref<GameObject>& row, const GameClient::SPlayerFriendInfo& person) {
  auto set = [&](std::initializer_list<const char*> labels, const Text& text) {
    for (const char* name : labels) {
      Widgets::SetText(row, name, text);
    }
  };
  set({"NameLabel", "NameLabelHighlighted", "PlayerNameLabel"}, person.name_);
  set({"LevelLabel"}, Str(person.level_));
  for (const char* icon : {"Icon", "PlayerIcon"}) {
    auto head = GetComponentByName<TextureWidget>(row, icon);
    if (head) head->SetMaterial(PubMethod::GetPlayerIconMaterialById(person.headIcon_id_));
  }
  // Trees name these boxes in two ways, so both are tried: "HeadBox" in the first round,
  // "Sprite_HeadBox" in the second.
  for (const char* before : {"", "Sprite_"}) {
    auto part = [&](const char* name) { return GetComponentByName<Sprite>(row, Str(before, name)); };
    PubMethod::ShowPlayerHeadBox(person.headIcon_id_, part("HeadBox"), part("LevelBox"), part("VipBox"));
  }
  for (auto [first, second] :
       {std::pair{"VipFirstDigit", "VipSecondDigit"}, std::pair{"VipDigit1", "VipDigit2"}}) {
    // The first digit decides whether a pair is filled at all; the second is handed on as it was
    // found.
    auto digit = GetComponentByName<Sprite>(row, first);
    if (digit) SetVipLevel::Execute(person.vip_level_, {digit, GetComponentByName<Sprite>(row, second)});
  }
}

PlayerListItem::PlayerListItem(Ref<GameObject> row) : m_row(row) {
  auto toggle = m_row->Get<Toggle>();
  // The highlight follows each change, but only switching on is reported, and only while a person
  // is stored.
  toggle->changes = {this, [this] {
                       bool on = m_row->Get<Toggle>()->GetValue();
                       SetToggled(on);
                       if (on && m_person) OnChoose(m_person);
                     }};
  // The event is a pointer to a member, so the callback is looked up when the button is touched.
  // An owner may therefore set OnDetail and the others after the row has been made.
  auto on = [&](const char* button, Callback<Person> PlayerListItem::*event) {
    if (m_row->Find(button)) AddBtnMsg(m_row, button, {this, [this, event] { (this->*event)(m_person); }});
  };
  on("ViewPeopleInformationButton", &PlayerListItem::OnDetail);
  on("SendStaminaButton", &PlayerListItem::OnSendStamina);
  on("ReceiveStaminaButton", &PlayerListItem::OnReceiveStamina);
}

void PlayerListItem::SetToggled(bool on) {
  m_row->Find("NameLabel")->SetActive(!on);
  m_row->Find("NameLabelHighlighted")->SetActive(on);
}

void PlayerListItem::Show(const Person& person, bool isFriend, bool isChosen, bool hasUnread) {
  // The order counts: SetValue can run the toggle's handler, and with the former person still
  // stored, a reused row would call OnChoose for him.
  m_person = nullptr;
  m_row->Get<Toggle>()->SetValue(isChosen);
  // Done here as well, so that the labels are right even if the toggle had this value already and
  // reports no change.
  SetToggled(isChosen);
  m_person = person;
  ShowPerson(m_row, *person);
  GetComponentByName<Sprite>(m_row, "OnlineBackground")
      ->SetSpriteName(person->online_ ? "friends_button_1" : "friends_button_0");
  m_row->Find("RedDot")->SetActive(hasUnread && !isChosen);
  m_row->Find("Tips")->SetActive(!isFriend);
  auto lastLogin = GetComponentByName<Label>(m_row, "LastTimeLoginLabel");
  lastLogin->Owner()->SetActive(isFriend);
  lastLogin->SetText(LastLogin(person->last_time_));
  lastLogin->SetColor(person->online_ ? here : away);
  // Must come after m_person is set, since ShowGifts reads the gift state from it.
  ShowGifts(isFriend);
}

// Stamina that one gives, and that waits to be taken.
void PlayerListItem::ShowGifts(bool isFriend) {
  for (const char* name : {"SendStaminaButton", "ReceiveStaminaButton"})
    m_row->Find(name)->SetActive(isFriend);
  if (!isFriend) return;
  GetComponentByName<Button>(m_row, "SendStaminaButton")->SetEnabled(!m_person->is_send_power_);
  auto receive = GetComponentByName<Button>(m_row, "ReceiveStaminaButton");
  Widgets::Show(m_row, "Sprite_Take", !m_person->is_receive_power_);  // then it is a check
  // The disabled button has two looks: with the gift taken it shows the check, with power_num_ at
  // 0 and nothing taken it keeps the usual picture.
  receive->SetSpriteName(ButtonState::Disabled, m_person->is_receive_power_ ? "presented_3" : "presented_2");
  receive->SetEnabled(m_person->power_num_ > 0 && !m_person->is_receive_power_);
}
