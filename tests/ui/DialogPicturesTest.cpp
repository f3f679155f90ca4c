// Every dialog that the features share, opened over the lobby of the running game. With PICTURES=FOLDER each
// leaves a picture, to be looked at; without, what can be measured of its looks is still checked.
#include "abi/ClientEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/config/TI18N.h"
#include "game/native/config/HeroData.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/model/CardBag.h"
#include "game/ui/dialogs/BulletinBoardUI.h"
#include "game/ui/dialogs/BuyItemDialogUI.h"
#include "game/ui/dialogs/BuyMultiDialog.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/dialogs/CompositeDialog.h"
#include "game/ui/dialogs/CostMoneyDialog.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/InputWordDialog.h"
#include "game/ui/dialogs/JewelBoxDialog.h"
#include "game/ui/dialogs/OfficialRankUpDialogUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/dialogs/RestraintDialogMgr.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/dialogs/RewardItemTapDialog.h"
#include "game/ui/dialogs/RewardRollDialogUI.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Where the letters of a label lie on the UI's screen.
Rect LettersOf(const Label& label, const Ref<GameObject>& screen) {
  Rect room = label.GetLocalRect();
  Vec2 size = label.GetPrintedSize(), place = PivotOffset(label.GetPivot());
  // The letters may take less than the label's room, and the pivot says how the rest is split. In
  // a room from -100 to 100 with letters 80 wide, a place.x of 0 puts them at -100, 0.5 at -40 and
  // 1 at 20.
  Vec3 low = {room.x + (room.width - size.x) * place.x, room.y + (room.height - size.y) * place.y, 0};
  // Both corners go by way of the world, so the scale of the parents is counted; the size is what
  // lies between them afterwards. Labels are taken to stand upright.
  Vec3 from = screen->ToLocal(label.Owner()->ToWorld(low));
  Vec3 to = screen->ToLocal(label.Owner()->ToWorld(low + Vec3{size.x, size.y, 0}));
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

// Both must reach more than 3 into each other, along x and along y. With a from 0 to 100, a b that
// begins at 97 only touches it (97 + 3 is not below 100), while one at 96 overlaps.
bool Overlap(const Rect& a, const Rect& b) {
  constexpr float touching = 3;  // the air around letters
  return a.x + touching < b.x + b.width && b.x + touching < a.x + a.width &&
         a.y + touching < b.y + b.height && b.y + touching < a.y + a.height;
}

// Whatever can't be read on what is shown below the root: texts beyond the screen or on each other, and those
// that the player can't know.
Text Faults(const Ref<GameObject>& root, const Ref<GameObject>& screen) {
  Text faults = "";
  // Hidden labels and blank texts are left out, as they would bring overlaps that nobody sees.
  List<Ref<Label>> labels = root->All<Label>(false).FindAll(
      [](auto& label) { return label->IsVisible() && !label->GetText().Trim().IsEmpty(); });
  for (int i = 0; i < labels.Count(); ++i) {
    Text text = labels[i]->GetText();
    Rect area = LettersOf(*labels[i], screen);
    // The screen is 1280 by 720 with its origin in the middle.
    if (area.x < -640 || area.y < -360 || area.x + area.width > 640 || area.y + area.height > 360)
      faults = Str(faults, "beyond the screen: ", text, "\n");
    // A text that holds several of these marks is reported once for each.
    for (const char* unknown : {"text not find", "????", "{0}", "_"})
      if (text.Contains(unknown)) faults = Str(faults, "not for players: ", text, "\n");
    // Looking back at the earlier labels alone names each pair once.
    for (int j = 0; j < i; ++j) {
      if (Overlap(area, LettersOf(*labels[j], screen)))
        faults = Str(faults, "on each other: ", text, " and ", labels[j]->GetText(), "\n");
    }
  }
  // Each fault has its line, so a failed comparison with the empty text prints the whole list.
  return faults;
}

}  // namespace

namespace {

// The tests open one dialog after another and call Look for each, which waits, takes the picture
// and then checks the texts. The fixture is made anew for every test, so what the constructor
// orders is there each time.
class DialogPictures : public Play {
 protected:
  DialogPictures() {
    Do("level 60");
    Do("own 30013 12");
    Do("coin 120000");
  }
  // The dialog is there, and all on it can be read.
  void Look(const char* dialog, const char* picture, double seconds = 0.5) {
    Wait(seconds);
    // Taken before the checks, so that a dialog that fails them leaves its picture too.
    Picture(picture);
    auto screen = core->GetUICameraGO();
    // An ASSERT, because the next line searches below the dialog. It ends Look but not the test,
    // which goes on with its next dialog.
    ASSERT_TRUE(Shown(dialog)) << picture;
    EXPECT_EQ(Faults(screen->Find(dialog), screen), "") << picture;
  }
  static Ref<ItemNormalData> Item(int sid, int count) {
    auto item = PubMethod::GetItemNormalData(sid);
    item->RewardType = ERewardType_Item;
    item->ItemCount = count;
    return item;
  }

  static Ref<PlayerReward> Reward(ERewardType type, int count) { return PlayerReward::Of(type, 0, count); }

  Ref<PublicDialogSys> hub = PublicDialogSys::GetInstance();
};

}  // namespace

TEST_F(DialogPictures, Questions) {
  hub->ShowTextDialog("この名前で始めますか？", nullptr);
  hub->ShowFlashDialog("宝玉が足りません");
  Look("FlashDialog", "toast");
  Wait(3);
  // The content is split at each '|', and the type decides how many parts are needed: BuyPlayPoint
  // takes three, a plain question is one text.
  const std::tuple<TextDialogType, const char*, const char*> texts[] = {
      {TextDialogType::TwoBtn, "この名前で始めますか？", "text"},
      {TextDialogType::ShopRefresh, "宝玉|50", "text-shop"},
      {TextDialogType::BuyPlayPoint, "50|120|2/5", "text-stamina"},
      {TextDialogType::BuyFishVitality, "50|20", "text-fishing"},
      {TextDialogType::BuyFishRod, "50|3000", "text-rod"},
      {TextDialogType::MoneyShow, "宝玉を使って|300|もう一度挑みますか？", "text-money"},
      {TextDialogType::Charge, "この品を買うには|980|円が必要です", "text-charge"}};
  // The dialog isn't closed in between; each call puts its content and type in place of the last.
  for (auto [type, content, picture] : texts) {
    hub->ShowTextDialog(content, nullptr, type);
    Look("TextDialogOfPublic", picture);
  }
  hub->ShowTextDialog("サーバーとの接続が切れました。もう一度つなぎます。よろしければ確認を押してください。",
                      nullptr, TextDialogType::OneBtn, 100, false, false, false, true);
  hub->SetTextBottomConent("本日の残り回数：3");
  Look("TextDialogOfPublic", "text-toggle");

  // The order of the parts belongs to the type as well: ShopRefresh names the currency before the
  // price, BuyPlayPoint the price first and the words of the toggle last.
  const std::tuple<TextDialogType, const char*, const char*> tips[] = {
      {TextDialogType::OneBtn, "宝箱をもう一度開けますか？", "tip"},
      {TextDialogType::ShopRefresh, "diamond|300", "tip-shop"},
      {TextDialogType::BuyPlayPoint, "300|diamond|宝箱を10回開けます|今日は聞かない", "tip-purchase"}};
  for (auto [type, content, picture] : tips) {
    hub->ShowTipDialog(content, nullptr, type);
    Look("TipDialog", picture);
  }
  hub->HideAllDialog();

  CostMoneyDialog::GetInstance()->Refresh(CostMoneyType::Rename, 100, nullptr);
  Look("CostMoneyDialog", "cost");
  Tap("CostMoneyDialog/Btn_Right");
  InputWordDialog::GetInstance()->Show(nullptr, "宣言", "二十文字まで", "いざ勝負");
  Look("InputWordDialog", "input");
  Tap("InputWordDialog/Btn_Close");
  hub->ShowAppRateDialog(nullptr);
  // The stars are numbered from 0, so this is the fourth.
  Tap("Stars/3");
  Look("AppRateDialog", "rating");
  Tap("AppRateDialog/Btn_Close");
  for (auto type :
       {ETipWindownType::DiamondLack, ETipWindownType::GoldMoneyLack, ETipWindownType::VipLack,
        ETipWindownType::PointLack, ETipWindownType::LevelStarLack, ETipWindownType::JingPoLack,
        ETipWindownType::SkillPointLack, ETipWindownType::VipLackOpen, ETipWindownType::RechargeLack}) {
    ResourcesLackSys::ShowJumpOrTipWindow(type);
    // The type is part of the picture's name, so that none overwrites another. The temporary
    // string lives until Look has returned.
    Look("TipWindowDialog", Str("lack-", type).String().c_str(), 0.2);
    Tap("TipWindowDialog/Btn_Left");
  }
  ResourcesLackSys::ShowFunctionWindow(9, {"50", "3"}, {ResourcesLackSys::Icon_Diamond}, "挑戦回数", "");
  Look("TipWindowDialog", "ask-price");
  Tap("TipWindowDialog/Btn_Left");
  // The test makes the board's object from its template itself, and BulletinBoardUI is then set
  // upon it to fill it.
  auto board = PubMethod::GetInstanceGObyPath("LobbySys/BulletinBoard", core->GetUICameraGO());
  auto notice = New<BulletinBoardUI>(board, nullptr);
  notice->SetTitle(TI18N::GetLang(1655));
  notice->SetContent("本日15時より城門の修繕を行います。そのあいだは遊べません。ご迷惑をおかけします。");
  Look("BulletinBoard", "notice");
}

TEST_F(DialogPictures, Items) {
  auto ui = core->GetUICameraGO();
  hub->ShowGetPathDialog(30013);
  Look("ItemGetFromDialog", "path-item");
  hub->ShowGetPathDialog(ERewardType_Coin);
  Look("ItemGetFromDialog", "path-coins");
  hub->ShowGetPathDialog(32002);
  Look("ItemGetFromDialog", "path-hero");
  hub->ShowSaleItemDialog(PubMethod::GetSaleDialogDataBySId(30013), nullptr);
  Look("SaleItemDialog", "sale");
  auto item = Item(30013, 12);
  auto buy = New<BuyItemData>();
  buy->QualityBgName = item->QualityBgName;
  buy->ItemIcon = item->ItemIcon;
  buy->ItemName = item->ItemName;
  buy->UseAtlas = item->UseAtlas;
  buy->Quality = 3;
  buy->Count = 3;
  buy->MaxCount = 99;
  buy->Price = 30;
  buy->OwnCount = 12;
  hub->ShowBuyItemDialog(buy, nullptr);
  Look("BuyItemDialog", "buy");
  buy->bExp = true;
  buy->m_Des = "武将の経験値が500増えます";
  hub->ShowBuyItemDialog(buy, nullptr);
  Look("BuyItemDialog", "buy-experience");
  hub->HideAllDialog();

  auto composite = CompositeDialog::GetInstance();
  // Seven pieces at three each allow two, with one left over, at 500 apiece. The same parts serve
  // both dialogs.
  auto parts = New<CompositeDialogData>();
  parts->DebrisData = Item(30013, 7);
  parts->ItemData = Item(30014, 1);
  parts->UseDebrisCount = 3;
  parts->OneCost = 500;
  composite->Show(parts, nullptr);
  Look("CompositeItemDialog", "composite");
  composite->ShowFashion(parts, nullptr);
  Look("CompositeFashionDialog", "composite-fashion");
  composite->Destroy();
  auto several = PubMethod::GetInstanceGObyPath("BuyMultiDialog/BuyMultiDialog", ui);
  auto buySeveral = New<BuyMultiDialog>(several, nullptr, nullptr, nullptr);
  buySeveral->Refresh("釣り竿の購入", "釣り竿が足りません", "釣り竿", 5, 250, ECostType_Money);
  buySeveral->Show(true);
  Look("BuyMultiDialog", "buy-several");
  several->Destroy();

  auto tips = CommonTipsManager::GetInstance();
  tips->showTips(ui, item);
  Look("RewardTips", "tips-item");
  tips->showTips(ui, PubMethod::GetItemNormalData(Reward(ERewardType_Coin, 100)));
  Look("RewardTips", "tips-coins");
  tips->hideTips();
  tips->showTips(ui, Item(30024, 1));
  // For this item the box with the contents comes when the tips are hidden again, hence the look
  // after it.
  tips->hideTips();
  Look("JewelBoxDialog", "gift-bag");
}

TEST_F(DialogPictures, Rewards) {
  auto rewards = RewardBoxDialogUIMgr::GetInstance();
  auto items = List<Ref<ItemNormalData>>::New();
  // The counts come from the remainder: 30013 % 7 is 4, which gives 5; the others get 6, 7 and 2.
  for (int sid : {30013, 30014, 30022, 30024}) items.Add(Item(sid, sid % 7 + 1));
  // With true a chest comes before the rewards, so the same dialog is looked at twice, early and
  // two seconds later.
  rewards->ShowDialog(items, true, nullptr);
  Look("RewardBoxDialog", "reward-chest");
  Look("RewardBoxDialog", "reward", 2);
  rewards->SetTips("七日目には武将がもらえます");
  Look("RewardBoxDialog", "reward-tips", 0.1);
  rewards->HideUI();
  // With the four above this makes 13, more than the ten that a page holds.
  for (int i = 0; i < 9; ++i) {
    items.Add(Item(30013 + i % 4, i + 1));
    items[items.Count() - 1]->ItemId += 1000 + i;  // different ones don't merge
  }
  // Stars and title are set before the dialog opens, whereas the tips above went to the open one.
  rewards->ShowStar(2);
  rewards->ShowDialog(items, false, nullptr);
  Look("RewardBoxDialog", "reward-many", 1);
  rewards->HideUI();
  rewards->SetTitle(ERewardBoxDialogTitleType::SynthesisFailure);
  rewards->ShowDialog(items[0], false, nullptr);
  Look("RewardBoxDialog", "reward-failure", 1);
  rewards->HideUI();
  rewards->ShowFailDialog({Reward(ERewardType_Coin, -100)}, "盗賊に銅銭を奪われました", false, nullptr,
                          "Plan1");
  Look("UnRewordBoxDialog", "lost");
  Tap("UnRewordBoxDialog/Button_Confirm");

  auto tap = RewardItemTapDialog::GetInstance();
  tap->SetRewardItems({RewardItemTapDialog::GetNormalItemData(30013, 3, false, false)});
  Look("RewardItemsTapDialog", "reward-tap", 1);
  tap->Destroy();
  auto roll = New<RewardRollDialogUI>(core->GetUICameraGO());
  roll->ShowRewardRollBox(items);
  Look("RewardRollDialog", "reward-roll", 1.5);
  roll->Destroy();
  ServerEvents::ShowClientHint(EHintType_Board, "月下美人が武将「張遼」を手に入れました");
  // The notice scrolls, and letters beyond the screen count as a fault, so this look waits four
  // seconds.
  Look("GameBoardUi", "broadcast", 4);
}

TEST_F(DialogPictures, Heroes) {
  auto hero = [](int star, int rank) {
    return PubMethod::GetNormalCardHeadData(getCardData(1002), star, rank, 20);
  };
  auto pair = [](const char* before, const char* after) { return New<RankUpAdditionData>(before, after); };
  // Both rounds differ in newSkill alone. The gains at the end fit the pairs: 150 - 120 = 30 and
  // 1120 - 980 = 140.
  auto rankUp = [&](bool newSkill) {
    hub->ShowOfficialRankUpDialog(nullptr, newSkill, hero(3, 1), hero(3, 2), pair("120", "150"),
                                  pair("980", "1120"), pair("什長", "百人将"), "70001", "突撃",
                                  "敵一列に物理ダメージを与えます", "発動", "+30", "+140");
  };
  rankUp(false);
  Look("OfficialRankUpDialog", "rank-up");
  rankUp(true);
  Look("OfficialRankUpDialog", "rank-up-skill");
  hub->HideOfficialRankUpDialog();
  // The first key is read outright, so the bag must hold a card; which one doesn't matter.
  hub->ShowCardStarLevelUpDialog(core->card_bag_->sid_cards_.Keys()[0], 1, 2, 580);
  Look("StarLevelUpDialog", "star-up");
  hub->HideAllDialog();
  RestraintDialogMgr::GetInstance()->ShowRestraintDialog(nullptr);
  Look("RestraintDialog", "restraint");
  RestraintDialogMgr::GetInstance()->Destroy();
  auto change = New<FightingValueChangeUI>();
  change->PlayerLerper(950, 1010, 1, 950);
  // The test calls Update itself after each frame, so the number rolls as far as these 36 frames
  // carry it. Look then waits 0 seconds, because a longer wait would bring frames without Update.
  for (int i = 0; i < 36; ++i) {
    World::Frame();
    change->Update();
  }
  Look("FightingValueChangeUI", "power", 0);
}
