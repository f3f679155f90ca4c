/*
 * Keeps the player's letters in the Mailbox and mirrors them to the client. SendMail numbers,
 * stores and shows a letter; the client's commands then mark it as read or take what is attached.
 * On arrival the stored letters are shown again, and each new day the old ones with nothing
 * attached are dropped. Welcome letters for newly opened systems go the same way, with the
 * welcomed list keeping them from being sent twice.
 */
#include "clientdll/social/mail/Mail.h"

#include "abi/ActivityEnums.h"
#include "abi/SocialRecords.h"
#include "abi/SocialResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Rows.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Items.h"
#include "clientdll/social/players/People.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/mail/Mail.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/social/mail/Mail.inc"

using namespace GameClient;

namespace {

constexpr double secondsOfDay = 86400;

void Tell(Game& game, const Letter& letter) {
  Raise::handleNewMail(game.Client(), letter.mail, letter.attached.Count(), letter.attached);
}

// Callers use the letter without a test, so they rely on Refuse ending the command when the id is
// unknown.
Ref<Letter> FindLetter(Game& game, std::int64_t id) {
  auto letters = game.Of<Mailbox>()->letters;
  Ref<Letter> letter = letters.Find([=](const Ref<Letter>& letter) { return letter->mail->mail_sid_ == id; });
  if (!letter) Refuse();
  return letter;
}

// The letter is still read after it has left the list, so callers pass a Ref that they hold
// themselves, not one that lives in the list.
void Drop(Game& game, const Ref<Letter>& letter) {
  game.Of<Mailbox>()->letters.Remove(letter);
  Raise::handleDelMail(game.Client(), letter->mail->mail_sid_);
}

Verb modMailState("modMailState", [](Game& game, Words& words) {
  Ref<Letter> letter = FindLetter(game, words.Long());
  letter->mail->state_ = MailState::IsRead;
  Raise::handleModMailState(game.Client(), letter->mail->mail_sid_, MailState::IsRead);
});

// A letter that has given everything is gone, unless nobody has read yet what it was for. Then it lies there
// like one that was read: it doesn't call any more.
Verb getMailAccessory("getMailAccessory", [](Game& game, Words& words) {
  Ref<Letter> letter = FindLetter(game, words.Long());
  // This also stops a second taking: after the first the letter is either gone or has an empty
  // list.
  if (!letter->attached.Count()) Refuse();
  Give(game, letter->attached);
  Raise::handleGetMailAccessoryOK(game.Client(), letter->mail->mail_sid_, letter->attached.Count(),
                                  letter->attached);
  if (letter->mail->state_ == MailState::IsRead) return Drop(game, letter);
  // A new empty list takes the place of the old one, which was just handed to Give and to the
  // client, instead of that one being emptied.
  letter->attached = letter->attached.New();
  letter->mail->state_ = MailState::IsRead;
  // The client is made to forget the letter and gets it anew under the same id, now read and with
  // nothing attached. Both fields must be set before Tell.
  Raise::handleDelMail(game.Client(), letter->mail->mail_sid_);
  Tell(game, *letter);
});

During tell(Moment::Arrival, [](Game& game) {
  for (Ref<Letter> letter : game.Of<Mailbox>()->letters) Tell(game, *letter);
});

During welcome(Moment::NewPlayer, [](Game& game) {
  SendMail(game, "軍師", "旅立ちの祝い",
           Str("乱世へようこそ。ささやかな品を添えました。武将の育成にお使いください。\n"
               "都で出会う君主たちは、人ではなく、みなこのゲームの住人です。君主レベル",
               systems.Get(+ELimitSystemType_Friend)->limit_level_, "から、気軽に声をかけてください。"),
           CopyUntilNull<PlayerReward>(values.Get("Welcome")->rewards));
});

Table<WelcomeRow> welcomes("welcome-letters", {"system"}, {RecordsIn<PlayerReward>("gifts")});

void WelcomeToSystems(Game& game) {
  auto sent = game.Of<Mailbox>()->welcomed;
  for (const Ref<WelcomeRow>& row : welcomes.GetAll()) {
    // The later of the two levels counts: a row for level 10 about a system that opens at 15 is
    // sent from 15 on.
    int level = std::max(row->level, systems.Get(row->system)->limit_level_);
    bool isOpen = game.Player()->player_level_ >= level;
    if (!isOpen || sent.Contains(row->system)) continue;
    // Noted by system, not by row, so of several rows for one system only the first that is open
    // would be sent.
    sent.Add(row->system);
    SendMail(game, row->sender, row->theme, row->content, CopyUntilNull<PlayerReward>(row->gifts));
  }
}
During arrive(Moment::Arrival, &WelcomeToSystems);
During newProgram(Moment::NewProgram, &WelcomeToSystems);

// What nobody has taken yet stays.
During sortOut(Moment::NewDay, [](Game& game) {
  double oldest = game.Now() - getGlobalVar("GV_DaysMailKeep") * secondsOfDay;
  // Drop takes letters out of the list, so the loop walks over a copy. Age and attachments alone
  // decide; an old letter goes even if it was never read.
  for (Ref<Letter> letter : game.Of<Mailbox>()->letters.Copy()) {
    if (letter->mail->time_ < oldest && !letter->attached.Count()) Drop(game, letter);
  }
});

// Of others they tell by names that some no longer have.
During nameOthers(Moment::Return, [](Game& game) {
  for (const Ref<Letter>& letter : game.Of<Mailbox>()->letters) {
    for (const Ref<Person>& person : People()) {
      // People without an older name have an empty text here, which would be nothing to look for.
      if (!person->formerly.IsEmpty())
        letter->mail->content_ = letter->mail->content_.Replace(person->formerly, person->name);
    }
  }
});

}  // namespace

void SendMail(Game& game, const Text& sender, const Text& theme, const Text& content,
              const List<Ref<PlayerReward>>& attached) {
  auto mailbox = game.Of<Mailbox>();
  auto letter = New<Letter>();
  letter->mail = New<SPlayerMail>();
  // The counter is kept in the Mailbox and only rises, so the id of a dropped letter isn't given
  // to another one.
  letter->mail->mail_sid_ = ++mailbox->last_id;
  letter->mail->time_ = static_cast<int>(game.Now());
  letter->mail->sender_ = sender;
  letter->mail->theme_ = theme;
  letter->mail->content_ = content;
  // With null the letter keeps the list it was made with, which is what TellUnseen uses.
  if (attached) letter->attached = attached;
  mailbox->letters.Add(letter);
  Tell(game, *letter);
}

void TellUnseen(Game& game, const Text& sender, const Text& theme, const Text& why, const Rewards& given) {
  // The things are only named in the text and not attached, as taking them from the letter would
  // give them a second time. Having nothing attached, the letter also goes once it is old enough.
  if (!given.Count()) return;
  SendMail(game, sender, theme, Str(why, "次の品は、すでにお手元に届いています。\n\n", InWords(Gathered(given))),
           nullptr);
}
