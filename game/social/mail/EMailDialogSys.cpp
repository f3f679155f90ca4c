/*
 * Runs the mailbox between the bag of letters, the commands that are sent and the dialog. EnterSys
 * builds the dialog, opens a letter and hands Fill to Follow; events about new and deleted letters
 * lead to OpenOne. m_curEmaiId is what the parts share: EmailBoxClick sets it, Fill marks its row
 * and DialogBtnClick takes its gifts. Gifts are asked for by command and come back through
 * OnRewards, which gathers them while m_awaited is above 0.
 */
#include "game/social/mail/EMailDialogSys.h"

#include "abi/CommonRecords.h"
#include "abi/SocialResults.h"
#include "engine/base/SortBy.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/native/config/ClientData.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/MailBag.h"
#include "game/social/mail/EMailDialogUI.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

constexpr double secondsOfDay = 86400, mailHoursEast = 8;

// Seconds since 1970; the mail itself tells the time of a clock in the east.
double SentAt(const GameMail& mail) {
  // That clock is eight hours ahead, so 08:00 on 1 January 1970 gives 28800 - 28800 = 0.
  return (mail.time_ - DateTime::FromUnix(0)).TotalSeconds() - mailHoursEast * 3600;
}

bool HasGifts(const GameMail& mail) {
  return mail.accessory_.Count() > 0;
}

// Older ones are shown no more, and don't wait for anybody, unless they still hold something.
bool IsKept(const GameMail& mail) {
  // If GV_DaysMailKeep were 7, a letter without gifts would drop out once it is more than 604800
  // seconds old; one with gifts stays however old it is.
  return HasGifts(mail) ||
         SentAt(mail) >= getDateSec() - static_cast<int>(getGlobalVar("GV_DaysMailKeep")) * secondsOfDay;
}

Ref<EmailBoxData> RowOf(const GameMail& mail, bool isSelected) {
  auto row = New<EmailBoxData>();
  row->EmailId = mail.mail_sid_;
  row->SendPerson = mail.sender_;
  row->EmailName = mail.theme_;
  row->SendDate = getDateTime(SentAt(mail)).ToText("yyyy-MM-dd");
  row->IsRead = mail.state_ == MailState::IsRead;
  // Collected means that nothing is attached now, so a letter that came without gifts counts as
  // collected too.
  row->IsCollected = !HasGifts(mail);
  row->IsSelected = isSelected;
  return row;
}

Ref<EMailDetailDialogData> DetailsOf(const GameMail& mail) {
  auto details = New<EMailDetailDialogData>();
  details->Title = mail.theme_;
  details->StartContent = mail.content_head_;
  details->Content = mail.content_;
  details->EndContent = mail.content_end_;
  details->ItemDataList = PubMethod::GetItemNormalDataList(mail.accessory_);
  return details;
}

Ref<MailBag> Bag() {
  return game_client_->mail_bag_;
}

}  // namespace

EMailDialogSys::EMailDialogSys() : SubSysBase(ESubSys::Email) {}

bool EMailDialogSys::CheckMailShow() {
  // This is asked from outside the mailbox as well; without a bag the answer is simply that
  // nothing waits.
  if (!Bag()) return false;
  for (auto [id, mail] : Bag()->game_mails_) {
    // Gifts count even in a letter that has been read. An unread one without gifts must still be
    // kept, or the tip would point to a letter that the list leaves out.
    if (HasGifts(*mail) || (mail->state_ != MailState::IsRead && IsKept(*mail))) return true;
  }
  return false;
}

void EMailDialogSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleNewMailCmd, &EMailDialogSys::OpenOne);
  On(ServerEvents::HandleDelMailCmd, &EMailDialogSys::OpenOne);
  On(ServerEvents::HandleMailAccessoryCmd, &EMailDialogSys::OnRewards);
  On(ServerEvents::HandlePlayerLevelUpCmd, &EMailDialogSys::OnLevelUp);
}

void EMailDialogSys::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  m_emailDialogUI = New<EMailDialogUI>();
  m_emailDialogUI->OnEmailBoxClick = {this, &EMailDialogSys::EmailBoxClick};
  m_emailDialogUI->OnDialogBtnClick = {this, &EMailDialogSys::DialogBtnClick};
  m_emailDialogUI->OnGetAll = {this, &EMailDialogSys::GetAll};
  m_emailDialogUI->OnClose = {this, &EMailDialogSys::Close};
  const std::int64_t left = m_curEmaiId;
  // An emptied order makes Fill take the fresh sorting instead of the places from the last visit.
  if (!m_curEmaiId.IsAsLeft()) m_order.Clear();
  // A count left from an earlier visit would make OpenOne return at once and OnRewards hold back
  // what arrives.
  m_awaited = 0;
  // The letter that was open before is opened again if the bag still has it. This comes before
  // Follow, so that a letter is already chosen when Fill marks the selected row.
  Bag()->getGameMail(left) ? EmailBoxClick(left) : OpenOne();
  Follow(m_emailDialogUI->GetRoot(), {this, &EMailDialogSys::Fill});
}

void EMailDialogSys::ExitSys() {
  if (auto ui = std::exchange(m_emailDialogUI, nullptr)) ui->Destroy();
  SubSysBase::ExitSys();
}

// Unread ones first, then the newest.
List<Ref<GameMail>> EMailDialogSys::GetShownMails() const {
  auto mails = List<Ref<GameMail>>::New();
  for (auto [id, mail] : Bag()->game_mails_) {
    if (IsKept(*mail)) mails.Add(mail);
  }
  mails.Sort([](auto& one, auto& other) {
    if (one->state_ != other->state_) return one->state_ - other->state_;
    // A negative result puts the first one ahead: of two letters in the same state, the one with
    // the greater time_ gives -1.
    return one->time_ == other->time_ ? 0 : one->time_ > other->time_ ? -1 : 1;
  });
  return mails;
}

void EMailDialogSys::Fill() {
  auto mails = GetShownMails();
  auto isKnown = [this](auto& mail) { return m_order.Contains(mail->mail_sid_); };
  // Equal counts with every id known mean the same set of letters. With 5, 8, 9 in m_order and the
  // letters sorted as 9, 5, 8, the rows stay 5, 8, 9. If one has gone and another has come, the
  // count still fits but the new id is unknown, so the order is made anew.
  bool isAsBefore = mails.Count() == m_order.Count() && mails.FindAll(isKnown).Count() == mails.Count();
  if (isAsBefore) {  // who has been read stays in his place
    SortBy(mails, [this](auto& mail) { return m_order.IndexOf(mail->mail_sid_); });
  } else {
    m_order.Clear();
    for (auto mail : mails) m_order.Add(mail->mail_sid_);
  }
  auto rows = List<Ref<EmailBoxData>>::New();
  for (auto mail : mails) rows.Add(RowOf(*mail, mail->mail_sid_ == m_curEmaiId));
  m_emailDialogUI->SetData(rows);
  if (!rows.Count()) m_emailDialogUI->HideDetail();
}

// Some letter is always open. While all are being emptied the next one is about to go as well.
void EMailDialogSys::OpenOne() {
  if (m_awaited) return;
  auto mails = GetShownMails();
  bool isChosenThere = mails.FindIndex([this](auto& mail) { return mail->mail_sid_ == m_curEmaiId; }) >= 0;
  // A chosen letter that is still listed stays open; otherwise the first in sorted order takes
  // over. With an empty list nothing is opened.
  if (!isChosenThere && mails.Count()) EmailBoxClick(mails[0]->mail_sid_);
}

void EMailDialogSys::OnRewards(List<Ref<PlayerReward>> rewards) {
  // After three letters were asked for, the first two answers are only stored, as the count falls
  // to 2 and 1; the third brings it to 0 and shows everything. If the count is 0 beforehand, the
  // rewards are shown straight away.
  if (m_awaited) {
    m_gains.AddRange(rewards);
    if (--m_awaited) return;
    // m_gains gets a new list, so the next gathering starts empty and leaves the shown rewards
    // alone.
    rewards = std::exchange(m_gains, m_gains.New());
  }
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, true);
}

// The day's quests that were forgotten come with their experience.
void EMailDialogSys::OnLevelUp(Ref<FromServerData> fsData) {
  PubMethod::ShowPlayerLevelUp(fsData, {this, [](bool toLobby) {
                                          if (toLobby) PubMethod::ToLobby(true);
                                        }});
}

void EMailDialogSys::EmailBoxClick(std::int64_t id) {
  m_curEmaiId = id;
  if (auto mail = Bag()->getGameMail(id)) {
    m_emailDialogUI->ShowDetail(DetailsOf(*mail));
  } else {
    Toast(Str("can't find email", id));
  }
  // state_ isn't touched here; the command goes out with each choice, and the rows show whatever
  // state the bag holds.
  VornCore::HandleGMCmd(Str("modMailState ", id));
}

void EMailDialogSys::DialogBtnClick() {
  auto mail = Bag()->getGameMail(m_curEmaiId);
  // Ends any gathering, so that the gifts of this letter are shown by themselves. Answers to
  // GetAll that are still to come are then shown one by one too.
  m_awaited = 0;
  if (mail && HasGifts(*mail)) VornCore::HandleGMCmd(Str("getMailAccessory ", m_curEmaiId));
  m_emailDialogUI->HideDetail();
}

// What all letters bring is shown at once.
void EMailDialogSys::GetAll() {
  auto full = GetShownMails().FindAll([](auto& mail) { return HasGifts(*mail); });
  m_gains.Clear();
  // Set before the commands go out, so that even a prompt answer finds the full count. Without any
  // gifts it is 0 and nothing is sent.
  m_awaited = full.Count();
  for (auto mail : full) VornCore::HandleGMCmd(Str("getMailAccessory ", mail->mail_sid_));
}

void EMailDialogSys::Close() {
  PubMethod::NormalBackToLastSysCall();
}
