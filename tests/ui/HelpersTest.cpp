// The helpers that all screens share: how they write times, numbers, names and qualities, what they tell of
// items and heroes, and the gate through which one feature leads to another.
#include "abi/ActivityEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Trail.h"
#include "engine/ui/Sprite.h"
#include "game/config/VNLocalDataManager.h"
#include "game/native/model/CardBag.h"
#include "game/pve/campaign/SceneSysPara.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/ui/Code_Util.h"
#include "game/ui/Util.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "tests/Play.h"

using namespace GameClient;
using namespace PubMethod;

namespace {

// Both sides are held as ::Text, so whatever a helper returns is converted before it is compared.
struct Case {
  ::Text is, expected;
};
// The braced list is built from left to right before this runs, so helpers with side effects have
// finished by then. EXPECT_EQ doesn't stop at a mismatch, so the remaining cases are still
// compared.
void Check(std::initializer_list<Case> cases) {
  int number = 0;
  for (const Case& one : cases) EXPECT_EQ(one.is, one.expected) << "case " << number++;
}

class Helpers : public Play {
 protected:
  // A member initializer runs before SetUp, so Play must have made game_client_ and its player by
  // the end of its own constructor.
  Ref<SUserPlayer> player = game_client_->player_;
};

}  // namespace

// --- Times.

TEST_F(Helpers, WriteSpansOfTime) {
  // Negative spans count as zero. 296 is 4 * 60 + 56, so both units show, but from an hour on the
  // seconds are dropped: 3605 is just one hour. From a day on the minutes go too, and a unit that
  // is zero is left out.
  Check({{Span(-5), "0秒"},
         {Span(59), "59秒"},
         {Span(296), "4分56秒"},
         {Span(3605), "1時間"},
         {Span(86399), "23時間59分"},
         {Span(3 * 86400 + 59), "3日"},
         {Span(3 * 86400 + 5 * 3600 + 59), "3日5時間"},
         {TimeLeft(60), "終了まで 1分0秒"}});
}

TEST_F(Helpers, TellHowLongAgoAndWhen) {
  double now = getDateSec();
  // The present moment counts as later, not ago. Only the largest unit is written and the rest is
  // cut off: 3599 seconds are 59 minutes, and three and a half days are three.
  Check({{GetDeltaTime(now), "0秒後"},
         {GetDeltaTime(now - 59), "59秒前"},
         {GetDeltaTime(now - 3599), "59分前"},
         {GetDeltaTime(now + 3600), "1時間後"},
         {GetDeltaTime(now - 86400 * 3.5), "3日前"}});
  // Year and minutes are left out of the range. Weekdays run from 0 for Sunday to 6 for Saturday,
  // and a number past that gives an empty text.
  Check({{GetBeginEndTime({2026, 3, 1, 9}, {2026, 12, 24, 21}), "3月1日9時～12月24日21時"},
         {GetTimeForCollectionMaster({2026, 3, 1}), "3月1日"},
         {GetWeekChinese(0), "日曜日"},
         {GetWeekChinese(6), "土曜日"},
         {GetWeekChinese(7), ""}});
}

// --- Numbers and names.

TEST_F(Helpers, WriteNumbers) {
  Check({{ConvertNumToChinese(0), "零"}, {ConvertNumToChinese(10), "十"}, {ASlashB(3, 10), "3/10"}});
  // Decimals shrink as the number grows, 0.254 keeping two and 15.65 one, while whole digits are
  // never cut. A tiny negative must come out as 0 without a minus sign.
  Check({{Amount(12.0), "12"},
         {Amount(0.254), "0.25"},
         {Amount(-0.001), "0"},
         {Amount(15.65), "15.7"},
         {Amount(1234567.4), "1234567"},
         {PropertyValue(97.3), "97"}});
  // Past ten there is no text at all, which IsNone tells apart from an empty one.
  EXPECT_TRUE(ConvertNumToChinese(11).IsNone());

  List<float> points = {10, 100, 1000};
  // Each point ends an equal share of the slider, here a third, and values run linearly within it.
  // 55 is halfway from 10 to 100, so its place is 1/3 + 1/2 * 1/3 = 0.5. Values beyond the last
  // point stay at 1.
  for (auto [value, place] : {std::pair{0.f, 0.f}, {10, 1 / 3.f}, {55, 0.5f}, {1000, 1}, {1001, 1}}) {
    EXPECT_FLOAT_EQ(GetNolinearSliderValue(value, points), place) << value;
  }
  // A first point of zero makes the first share empty. Dividing by its width would give NaN, which
  // would fail this comparison.
  EXPECT_EQ(GetNolinearSliderValue(0, {0, 5}), 0);
  EXPECT_EQ(GetNolinearSliderValue(7, nullptr), 0);

  // Three different numbers can't be drawn from 5 and 6, so nothing is returned.
  EXPECT_FALSE(GetCertainNumFromRange(3, 5, 6));
  auto both = GetCertainNumFromRange(2, 5, 6);
  // The order of the draw is left open. The sum of 11 still proves that both ends are included and
  // nothing repeats, as 5 + 5 is 10 and 6 + 6 is 12.
  EXPECT_EQ(both[0] + both[1], 11);
}

TEST_F(Helpers, JudgeNamesAndAddresses) {
  // This is neither a byte nor a character count: ASCII letters count one and others two, so 劉備 is
  // 4 though it takes six bytes in UTF-8. The dragon, a surrogate pair in UTF-16, counts 4.
  for (auto [name, length] : {std::pair{"", 0}, {"Liu", 3}, {"劉備", 4}, {"é", 2}, {"🐉", 4}}) {
    EXPECT_EQ(GetStringUtf8Len(name), length) << name;
  }
  EXPECT_TRUE(Checkname("桃園の志"));
  EXPECT_FALSE(Checkname(""));
  // The result is the refusal to show, and an empty text means the name is accepted. Colour markup
  // and line breaks are refused.
  Check({{CheckNameSpecialChar("趙雲"), ""},
         {CheckNameSpecialChar("[ff0000]趙雲"), "使えない文字が含まれています"},
         {CheckNameSpecialChar("趙\n雲"), "使えない文字が含まれています"}});
  // The flag tells whether the address already has parameters: with true the first new one is
  // joined by &, with false it follows directly. Without a list the address stays as it is.
  Check({{CombineUrl(false, "a?", {"p=1", "q=2"}), "a?p=1&q=2"},
         {CombineUrl(true, "a?z=0", {"p=1"}), "a?z=0&p=1"},
         {CombineUrl(true, "a", nullptr), "a"},
         {MD5Encrypt("劉備"), "e2bd116d21e055fa7c64b3120123ed2c"}});
}

TEST_F(Helpers, FindNumbersAndWordsInTexts) {
  // The position is read and written: each call searches from it and leaves it just behind the
  // digits found, 4 after 12 and 8 after 34. With no number left the result is 0 and the position
  // stays.
  int at = 0;
  for (auto [number, then] : {std::pair{12, 4}, {34, 8}, {0, 8}}) {
    EXPECT_EQ(Util::transferString2IntFrom("ab12cd34", at), number);
    EXPECT_EQ(at, then);
  }
  EXPECT_EQ(Util::transferString2DoubleFrom("v1.2.3", 0), 1.2);
  // All arguments come in one text, separated by spaces. In replaceii the inserted text isn't
  // searched again, or replacing a by aa would never end.
  Check({{Util::getTranslate("{0} has {1}", "Lv 5"), "Lv has 5"},
         {Util::getTranslate(" {0} ", nullptr), " {0} "},
         {Util::replaceii("aba", "a", "aa"), "aabaa"}});
  // Only what stands outside the brackets is kept, and empty pieces are dropped. A closing bracket
  // with no opening one before it is ordinary text.
  auto pieces = [](const char* text) { return Join(StringUtlis::Split(text, '(', ')'), "|"); };
  Check({{pieces("ab(cd)ef(gh)ij"), "ab|ef|ij"},
         {pieces("(x)y"), "y"},
         {pieces("a)b(c)d"), "a)b|d"},
         {pieces("a)b"), "a)b"},
         {pieces(""), ""}});
}

TEST_F(Helpers, HandleEffects) {
  // Values within about 0.05 of a whole number snap to it from either side; others such as 2.5 are
  // kept.
  for (auto [is, then] : {std::pair{2.95f, 3.f}, {3.05f, 3}, {2.5f, 2.5f}, {-0.05f, 0}}) {
    EXPECT_EQ(Code_Util::FormateFloat(is), then);
  }
  auto effect = GameObject::Create("Effect");
  auto trail = GameObject::Create("Trail", effect)->Add<Trail>();
  auto picture = GameObject::Create("Picture", effect)->Add<Sprite>();
  EXPECT_EQ(Code_Util::GetAttachNode(effect, "Picture"), picture->Owner());
  // An unknown name gives the effect itself, so a caller still has a node to attach to.
  EXPECT_EQ(Code_Util::GetAttachNode(effect, "none"), effect);
  // Pausing lengthens the trail's time and playing must bring back exactly this value, so it is
  // read before the pause.
  float time = trail->time;
  Code_Util::ParticleSystemPause(effect);
  EXPECT_GT(trail->time, time);
  Code_Util::ParticleSystemPlay(effect);
  EXPECT_EQ(trail->time, time);
  Code_Util::FlipFX(effect);
  EXPECT_EQ(picture->Owner()->LocalScale().x, -1);
  Code_Util::DelayDestoryFX(effect, {"Picture"});
  // No time passes since the call, so the named sprite must be switched off at once.
  EXPECT_FALSE(picture->IsEnabled());

  ::Text file = Str(Paths::Persistent(), "/pieces");
  // With pieces of four bytes, ten leave a short last piece, eight divide evenly and none leave
  // nothing to write. The same file is used each time with shorter contents, so a leftover tail
  // would show.
  for (const char* bytes : {"0123456789", "01234567", ""}) {
    Code_Util::CopyFileFromBytes(bytes, file, 4);
    EXPECT_EQ(Files::Read(file), bytes);
  }
}

// --- Looks.

TEST_F(Helpers, KnowTheLookOfQualities) {
  // The second argument picks the family of pictures and the third turns goods into fragments;
  // combinations without a picture give an empty name. Qualities 9 and 10 share a colour and
  // differ by the plus number, while 12 starts a new colour without one. An unknown force comes
  // back as its own digits.
  Check({{GetQualityBGName(23, 1, false), "settingprofession22"},
         {GetQualityBGName(3, 0, false), ""},
         {GetQualityBGName(3, 0, true), ""},
         {GetQualityBGName(7, 0, false), "settinggoods4"},
         {GetQualityBGName(7, 0, true), "settingfragment4"},
         {GetQualityBGName(7, 2, false), ""},
         {GetQualityBGName(20, 0, false), "settinggoods6"},
         {GetQualityBGName(24, 1, false), ""},
         {GetQualityStringColor(9), "E052FE"},
         {GetQualityStringColor(0), "FFFFFF"},
         {GetRealNameByQuality("趙雲", 10), "趙雲[E052FE]+3"},
         {GetRealNameByQuality("趙雲", 12), "趙雲[FFE957]"},
         {GetForceTypeIcon(2), "country2"},
         {GetForceTypeIcon(9), "9"},
         {GetCardAttackTypeName(4), "career1"},
         {GetCardAttackTypeName(5), "career1"},
         {GetCardAttackTypeName(6), ""}});
  // Five levels fill one row of stars, then the next icon starts. For 23 the count is (23 - 1) % 5
  // + 1 = 3 and the icon (23 - 1) / 5 = 4. Level 0 falls outside this rule, with no stars but icon
  // 1.
  for (auto [level, count, icon] : {std::tuple{0, 0, "star3_1"},
                                    {1, 1, "star3_0"},
                                    {5, 5, "star3_0"},
                                    {6, 1, "star3_1"},
                                    {23, 3, "star3_4"}}) {
    // Starting at -1 shows that level 0 really writes a zero.
    int stars = -1;
    ::Text sprite;
    GetShowStarInfo(level, stars, sprite);
    EXPECT_EQ(stars, count) << level;
    EXPECT_EQ(sprite, icon) << level;
  }
  Check({{GetPlayerIconByProfession(5), "NanZhuJue"}, {GetCirclePlayerIconByProfession(2), "protagonist3"}});
  EXPECT_TRUE(GetSystemCommonAnimClip("Guanyu", "_Panel_Idle"));
}

TEST_F(Helpers, SplitTheNumberOfAHead) {
  // Zero stands for the player's own head.
  EXPECT_EQ(CheckHeadIconId(0), player->player_pro_id_);
  // Only the low digits choose the portrait, so 1203 and 3 share one; an unknown number falls back
  // to a default.
  Check({{GetPlayerTextureIconById(1203), GetPlayerTextureIconById(3)},
         {GetPlayerTextureIconById(99), "HeadIcon/Nan1"},
         {GetPlayerHeadBoxName(PlayerHeadBoxType::headBox, -150), "protagonist"}});
  player->loginform = 2;
  player->lumovipflag = 5;
  EXPECT_EQ(GetPlayerLumoVipFlagIconName(), "Lumo_3");
  // The flag is still 5, so the login form alone decides that no icon is shown.
  player->loginform = 1;
  EXPECT_EQ(GetPlayerLumoVipFlagIconName(), "");
}

TEST_F(Helpers, FindTheIconsOfAttributes) {
  auto table = New<VNPropIconDataMap>();
  // The first line is the header. A carriage return may trail a row, and atk comes twice so that
  // the lookup below shows the first row winning.
  table->SetMapCsv(
      {"id,name,icon,text,group,shown", "1,atk,a,first,0,1\r", "2,atk,b,second,0,true", "3,def,c,\t,1,2"});
  EXPECT_EQ(table->GetPropIconData("atk")->m_icon, "a");
  EXPECT_FALSE(table->GetPropIconData("Atk"));
  EXPECT_EQ(table->GetPropDesList().Count(), 1);
}

// --- Items, rewards and what the player has.

TEST_F(Helpers, ShowRewards) {
  auto reward = [](ERewardType type, int id, float count) { return PlayerReward::Of(type, id, count); };
  auto hero = GetItemNormalData(reward(ERewardType_Card, 1102, 2.9f));
  Check({{hero->ItemName, "関羽"}, {hero->QualityBgName, "settinggoods4"}});
  // The count is a float in the reward and is cut, not rounded: 2.9 gives 2.
  EXPECT_EQ(hero->ItemCount, 2);
  auto fragment = GetItemNormalData(reward(ERewardType_CardToFrag, 1102, 20));
  EXPECT_TRUE(fragment->IsDebris);
  Check({{fragment->DebrisIcon, "corner1"}, {fragment->BgSprite, "settingfragment"}});
  EXPECT_TRUE(GetItemNormalData2(reward(ERewardType_Card, 1102, 1))->ItemName.IsEmpty());
  // A null reward still gives an object, marked by type -1, so callers must test the type and not
  // the pointer.
  EXPECT_EQ(GetItemNormalData(Ref<PlayerReward>())->RewardType, -1);

  // Equal ones become one, the record itself and no copy of it.
  auto first = reward(ERewardType_Coin, 0, 10);
  auto merged = List<Ref<PlayerReward>>::New();
  // The sum of 10 + 5 is written into the caller's first record, so anyone who needs the separate
  // counts must read them before merging.
  MergePlayerReward({first, reward(ERewardType_Coin, 0, 5), reward(ERewardType_Money, 0, 1)}, merged);
  EXPECT_EQ(merged.Count(), 2);
  EXPECT_EQ(first->reward_count_, 15);
}

TEST_F(Helpers, CountWhatThePlayerHas) {
  Do("coin 500");
  Do("own 30013 12");
  double coins = player->coin_;
  EXPECT_EQ(GetCountByType(ERewardType_Coin, ECostType_Max), coins);
  // A cost type other than Max overrules the reward type.
  EXPECT_EQ(GetCountByType(ERewardType_Coin, ECostType_Money), player->money_);
  // The 5 passed in doesn't matter here: for a cost the count shown is what the player owns.
  EXPECT_EQ(GetItemNormalData(30013, ECostType_Item, 5)->ItemCount, 12);
  Check({{GetDropInfoData(30013, ERewardType_Item)->HaveCount, "所持数：12"},
         {GetDropInfoData(30013, ERewardType_Item, "", 3)->HaveCount, "所持数：3"}});
  EXPECT_FALSE(GetDropInfoData(1, ERewardType_Item));
  // The id is cut to sixteen bits, so 70000 becomes 4464.
  EXPECT_EQ(GetSIdById(70000), 70000 - 65536);
  EXPECT_EQ(GetEItemTypeBySId(1), EItemType_Max);

  // Having exactly the price is enough.
  EXPECT_TRUE(CheckCanCost(ECostType_Coin, coins));
  EXPECT_FALSE(CheckCanCost(ECostType_Credit, 0));
  Do("level 7");  // when coins can be bought
  EXPECT_FALSE(CheckCanCost(ECostType_Coin, coins + 1));
  Wait(0.5);
  EXPECT_TRUE(Shown("Con_Comtent"));  // tells what is lacking
}

TEST_F(Helpers, PresentNewHeroesAndThenGoOn) {
  auto item = [](ERewardType type, int id) {
    auto data = New<ItemNormalData>();
    data->RewardType = type;
    data->ItemId = id;
    return data;
  };
  // One counter serves all the calls below, so the expected totals run on.
  int done = 0;
  Callback<> after = {core.Get(), [&] { ++done; }};
  int mine = game_client_->card_bag_->GetActivedCards().Keys()[0];
  CheckHeroInRewards(
      {item(ERewardType_Coin, 0), item(ERewardType_Card, mine), item(ERewardType_CardToFrag, 1)}, after);
  EXPECT_EQ(done, 0);                 // the hero comes first
  Tap("ShowHeroDialog/Btn_CloseBg");  // turns his card
  Wait(3);                            // until his page is complete
  Tap("ShowHeroDialog/Btn_CloseBg");
  // One hero, one dialog: a second one for the fragment would still hold the callback back.
  EXPECT_EQ(done, 1);
  CheckPetInRewards({item(ERewardType_Coin, 0)}, after);
  EXPECT_EQ(done, 2);
  // A null list doesn't run the callback, unlike a list with nothing to present.
  CheckHeroInRewards(nullptr, after);
  EXPECT_EQ(done, 2);
}

// --- The gate.

TEST_F(Helpers, TellWhyASystemIsClosed) {
  const ::Text closed = "この機能は現在メンテナンス中です";
  auto ban = [](int system, const char* reason) {
    auto made = New<KWEMForbiddenSystem>();
    made->system_id_ = static_cast<std::uint8_t>(system);
    made->reason_ = reason;
    return made;
  };
  auto refusal = [] { return ChangeSysCheckOpen(ELimitSystemType_Rune); };
  ::Text locked = refusal();
  EXPECT_FALSE(locked.IsEmpty());
  game_client_->close_system_.Add(ELimitSystemType_Rune);
  EXPECT_EQ(refusal(), closed);
  // This handle shares the client's list, so changes made through it reach the check.
  auto bans = game_client_->kwem_forbid_system_;
  bans.Add(ban(ELimitSystemType_ALL, "all"));
  EXPECT_EQ(refusal(), "all");
  bans.Add(ban(ELimitSystemType_ALL, "all again"));
  EXPECT_EQ(refusal(), "all again");
  // A ban on the system itself beats one on all, wherever it stands. Being put first proves this,
  // since among equal bans the last one wins.
  bans.Insert(0, ban(ELimitSystemType_Rune, "runes"));
  EXPECT_EQ(refusal(), "runes");
  EXPECT_EQ(core->CurSubSys(), ESubSys::LOBBY);
  bans.Clear();
  game_client_->close_system_.Clear();
  // With both lists empty the first reason returns, so no refusal is remembered.
  EXPECT_EQ(refusal(), locked);
}

TEST_F(Helpers, KeepOpeningHours) {
  // Each call sets the clock before it asks, so cases in one list don't disturb each other.
  auto at = [](DateTime time, ELimitSystemType system = ELimitSystemType_FamilySouth) {
    Clock::SetLocalNow(time);
    return CheckSpecialOpen(system, nullptr);
  };
  const ::Text days = "毎週火曜日・木曜日・土曜日の0:00～24:00に開放されます";
  // 3 March 2026 is a Tuesday. The cases take the last second of Monday, the first and last of
  // Tuesday, and the first of Wednesday.
  Check({{at({2026, 3, 2, 23, 59, 59}), days},
         {at({2026, 3, 3}), ""},
         {at({2026, 3, 3, 23, 59, 59}), ""},
         {at({2026, 3, 4}), days}});

  // While it is held one may still be kept out.
  EXPECT_EQ(at({2026, 3, 1, 20}, ELimitSystemType_FamilyWar), "軍団に加入してください");

  auto duel = New<PVPNew::PVPOpenInfo>();
  duel->type = PVPNew::EPVPSysType::HuLao;
  duel->limitType = ELimitSystemType_HuLao;
  duel->openTime = {2026, 3, 1, 12};
  duel->closeTime = {2026, 3, 1, 14};
  PVPNew::PVPSys::m_pvpOpenInfo = duel;
  // The closing second itself still counts as open. At 13:00 the other duel is refused because the
  // one record names HuLao as the kind being held.
  Check({{at({2026, 3, 1, 14}, ELimitSystemType_HuLao), ""},
         {at({2026, 3, 1, 14, 0, 1}, ELimitSystemType_HuLao), "開催時間は12:00～14:00です"},
         {at({2026, 3, 1, 13}, ELimitSystemType_DianFeng), "現在は別の対戦が開催中です"}});
}

TEST_F(Helpers, LeadThroughTheGate) {
  // Each system is entered by its own request, and known again by it.
  for (auto system : {ELimitSystemType_FieldHard, ELimitSystemType_Mail, ELimitSystemType_Pet}) {
    EXPECT_EQ(GetELimitSystemType(GetChangeSysPara(system)), system);
  }
  EXPECT_FALSE(GetChangeSysPara(ELimitSystemType_Family));
  // A bare request for the lobby belongs to no system.
  EXPECT_EQ(GetELimitSystemType(New<ChangeSysPara>(ESubSys::LOBBY)), ELimitSystemType_None);
  EXPECT_EQ(GetDialogType(ELimitSystemType_BuyCoin), ToInt(ESysTypeDialog::MoneyToCoin));
  EXPECT_EQ(GetDialogLimitType(ESysTypeDialog::TeamPveEnterDialog), -1);

  EXPECT_TRUE(CheckRetTips(ELimitSystemType_Mail));
  EXPECT_FALSE(CheckRetTips(ELimitSystemType_Family));

  int asked = 0;
  // An empty text only means the request was accepted; the change itself comes later and has to be
  // waited for.
  EXPECT_EQ(ChangeSysCheckOpen(ELimitSystemType_FieldNormal, nullptr, {core.Get(), [&] { ++asked; }}), "");
  When([this] { return core->CurSubSys() == ESubSys::FightFieldMapSys; });
  EXPECT_EQ(asked, 1);
  Wait(1);
  NormalBackToLastSysCall();
  When([this] { return core->CurSubSys() == ESubSys::LOBBY; });

  // The first one means the map as it is; asked for by target and page alone it still gets the whole request.
  ChangeSys(New<ChangeSysPara>(true, ESubSys::FightFieldMapSys, 1), nullptr);
  When([this] { return core->CurSubSys() == ESubSys::FightFieldMapSys; });
  ToLobby();
}

TEST_F(Helpers, AskForAFamilyAtItsDoor) {
  EXPECT_TRUE(CheckFamilyEnter());  // it isn't open yet
  Do("level 60");
  // False tells the caller to stop, as a dialog takes over.
  EXPECT_FALSE(CheckFamilyEnter());
  Wait(0.5);
  EXPECT_TRUE(Shown("FlashDialog"));
}
