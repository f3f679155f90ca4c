// What the player sets: picture and frame of the own head, notifications, duels; gift codes; the service.
#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Message.h"
#include "clientdll/Rows.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/returning/Returning.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Login.h"
#include "clientdll/raise/Player.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/tools/HeadFrames.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/tools/Settings.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/tools/Settings.inc"

using namespace GameClient;

namespace {

Table<HeadBackIcon> headFrames("head-frames", {"m_nID"});
Table<GiftCodeRow> giftCodes("gift-codes", {"code"}, {RecordsIn<PlayerReward>("rewards")});

// --- The head.

bool MayWear(Game& game, int frame) {
  // Frames of group 0 come with the VIP level and are never looked up among those gained; frames
  // of other groups must have been gained. A frame without a row can't be worn.
  Ref<HeadBackIcon> row = headFrames.Get(frame);
  if (!row) return false;
  return row->m_nGroupType == 0 ? game.Player()->player_vip_level_ >= row->m_nOpenLv
                                : game.Of<PlayerSettings>()->frames.Contains(frame);
}

Verb changeHeadIcon("changeHeadIcon", [](Game& game, Words& words) {
  int icon = words.Int(), frame = words.Int();
  // The icon has to stay below headFramesApart, because picture and frame share one number. If
  // that were 1000, frame 3 with icon 12 would make 3012, while an icon of 1012 would pass for the
  // next frame.
  if (icon < 1 || icon >= headFramesApart || !MayWear(game, frame)) Refuse();
  game.Player()->headIcon_id_ = frame * headFramesApart + icon;
  game.Player()->frameIcon_id_ = frame;
  game.Show();
  Raise::handleRefreshPlayer(game.Client());
  Raise::handleChangeHeadIcon(game.Client(), game.Player()->headIcon_id_, 1);
});

Use headFrame(EItemEffect_HeadFrame, [](Game& game, const SItemData& item, int count, Words&) {
  auto frames = game.Of<PlayerSettings>()->frames;
  int frame = item.item_effect_param1_;
  // One frame can be had only once, so using several at a time is refused as well as using one
  // that the player already has.
  if (count != 1 || frames.Contains(frame)) Refuse("この額縁はもう持っています");
  frames.Add(frame);
  Raise::handleAddFrameIcon(game.Client(), frame);
});

// --- Notifications and duels.

List<int> Notifications(Game& game) {
  // Switches that were never stored count as on: if only 0 and 1 are stored, the result is 0, 1,
  // 1, 1, 1, 1. The list therefore has at least six entries, and changeSwitch can check its index
  // against the count.
  constexpr int switches = 6;
  auto wanted = game.Of<PlayerSettings>()->notifications;
  while (wanted.Count() < switches) wanted.Add(1);
  return wanted;
}

Verb tellSwitches("RQRequestSwitch", [](Game& game, Words&) {
  List<int> wanted = Notifications(game);
  Raise::handleRQRequestSwitchRsp(game.Client(), wanted.Count(), wanted);
});

Verb changeSwitch("RQModifySwitch", [](Game& game, Words& words) {
  List<int> wanted = Notifications(game);
  int index = words.Int(), value = words.Int();
  if (index < 0 || index >= wanted.Count()) Refuse();
  // Whatever isn't 0 is kept as 1.
  wanted[index] = value != 0;
  Raise::handleRQModifySwitchRsp(game.Client(), 0);
});

// Takes no value but turns the setting over, then tells the client the state it has now.
Verb switchDuels("resetApplyPvpSetting", [](Game& game, Words&) {
  auto player = game.Player();
  player->apply_pvp_setting_ = !player->apply_pvp_setting_;
  game.Show();
  Raise::handleResetApplyPvpSetting(game.Client(), player->apply_pvp_setting_);
});

// --- Gift codes, each once, however it is written; and letters to the service.

Verb tellCodes("playerStrGiftStatus", [](Game& game, Words&) { Raise::handleCdKeyStatus(game.Client(), 1); });

// A letter with the next code, from the second day on.
During tellCode(Moment::NewDay, [](Game& game) {
  // A reference, so that the increment below moves the stored counter on. The first letter brings
  // codes[0] and leaves 1, the next brings codes[1], and once all codes are told no more letters
  // come. A day on which the server is too young uses up no code.
  int& letters = game.Of<PlayerSettings>()->letters;
  auto codes = giftCodes.GetAll();
  if (letters >= codes.Count() || getServerOpenDays(game.Client()) < 2) return;
  SendMail(game, "運営", "引換コードのお知らせ", codes[letters++]->letter, List<Ref<PlayerReward>>::New());
});

// Japanese keyboards write letters of full width, too.
Text Narrow(const Text& typed) {
  std::u16string letters = ToUtf16(typed.View());
  for (char16_t& letter : letters) {
    // The full-width forms lie in the same order as the ASCII characters from '!' to '~', so one
    // shift fits them all: 'Ａ' is U+FF21, less U+FF01 is 0x20, plus 0x21 is 0x41, 'A'. Everything
    // else stays as typed.
    if (letter >= u'！' && letter <= u'～') letter = static_cast<char16_t>(letter - u'！' + u'!');
  }
  return FromUtf16(letters);
}

// What the code gives, and whether it still can: then it has been given.
std::pair<E_ActivateCodeExchangeErrorType, List<Ref<PlayerReward>>> Redeem(Game& game, const Text& typed) {
  // Narrowed first, so that the later steps and the lookup work on plain letters. " ａbc1 " becomes
  // "ABC1", which means that the codes in the table must be in upper case.
  Text code = Narrow(typed).Trim().Upper();
  Ref<GiftCodeRow> row = giftCodes.Get(code);
  // Holds codes in the form made above, so that another way of writing the same code is recognised
  // as used.
  auto used = game.Of<PlayerSettings>()->codes;
  if (!row) return {E_ActivateCodeError_WrongCode, {}};
  if (used.Contains(code)) return {E_ActivateCodeError_Used, {}};
  // Only a code that exists and is new gets here, so mistyped ones are never recorded.
  used.Add(code);
  auto rewards = CopyUntilNull<PlayerReward>(row->rewards);
  Give(game, rewards);
  return {E_ActivateCodeError_None, rewards};
}

// Turns the errors of Redeem into refusals with a text for the player, while activatecode_exchange
// below sends the error's number to the client instead.
Verb useGiftCode("playerStrGift", [](Game& game, Words& words) {
  auto [error, rewards] = Redeem(game, words.Rest());
  if (error == E_ActivateCodeError_WrongCode) Refuse("このコードは使えません");
  if (error == E_ActivateCodeError_Used) Refuse("このコードはもう使われています");
  Raise::handleCdKeyRewards(game.Client(), rewards.Count(), rewards);
});
Verb exchangeCode("activatecode_exchange", [](Game& game, Words& words) {
  auto [error, rewards] = Redeem(game, words.Rest());
  std::vector<std::tuple<std::uint8_t, int, float>> told;
  // After an error there is no list of rewards, hence the test before Count; the message then
  // carries the error and no rewards.
  for (int i = 0; rewards && i < rewards.Count(); ++i)
    told.emplace_back(rewards[i]->reward_type_, rewards[i]->reward_id_, rewards[i]->reward_count_);
  SendMessage(game, MessageCode::GiftCode, static_cast<int>(error), told);
});

// Whoever has played for a week is asked once how he likes it, but not on the day on which he returns from
// weeks elsewhere. There is no page to rate it on.
During askForRating(Moment::Arrival, [](Game& game) {
  constexpr int days = 7, withTexts = 0;
  if (game.Day() < days || DayOfReturn(game) == game.Today()) return;
  // Sets the flag and looks at its former value in one step. It comes after the checks above, so
  // that an arrival which is too early, or on the day of return, doesn't use up the only question.
  if (std::exchange(game.Of<PlayerSettings>()->isRatingAsked, true)) return;
  Text none = "";
  SendMessage(game, MessageCode::RatingPrompt, withTexts, none, none, none, none, none);
});

Verb writeToService("playerFeedback", [](Game& game, Words& words) {
  // The four words are taken and dropped: nothing of the letter is kept, and the client just gets
  // its answer.
  for (int part = 0; part < 4; ++part) words.Word();
  Raise::handleFeedback(game.Client());
});

}  // namespace

// True both for a frame still lying in the bag as an item and for one already used, whose number
// is the item's first parameter. Items that are no head frames give false.
bool HasHeadFrame(Game& game, int item) {
  Ref<SItemData> row = items.Get(item);
  if (!row || row->item_effect_ != EItemEffect_HeadFrame) return false;
  return ItemCount(game, item) || game.Of<PlayerSettings>()->frames.Contains(row->item_effect_param1_);
}

Address getHeadIconData(int nID) {
  return headFrames.At(nID);
}
int getHeadIconDataCount() {
  return headFrames.GetAll().Count();
}
// Counts only the frames gained through items; those that come with the VIP level are not among
// them.
int getGainedFrameIconCount(int local_client_id) {
  return Ask(local_client_id, [](Game& game) { return game.Of<PlayerSettings>()->frames.Count(); });
}
// idex runs from 0 to one less than getGainedFrameIconCount, in the order in which the frames were
// added.
int getGainedFrameIconIDAtIndex(int local_client_id, int idex) {
  return Ask(local_client_id, [=](Game& game) { return game.Of<PlayerSettings>()->frames[idex]; });
}
