/*
 * Runs the shop window where returning players spend their own currency. The ShopCounter made in
 * the constructor outlives the window and supplies the goods, and requests for new goods or a
 * purchase go through it. Server events come in through OnGoods and OnNews, while the window is
 * redrawn by Fill, which OpenUI hands to Follow.
 */
#include "game/activities/returning/BackflowShopSys.h"

#include "abi/ItemEnums.h"
#include "engine/base/DateTime.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/activities/returning/SummonFriendsSys.h"
#include "game/core/Changes.h"
#include "game/core/Chosen.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/items/shops/ShopCounter.h"
#include "game/items/shops/ShopUI.h"
#include "game/native/Client.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/ui/CellPool.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/VerticalRollLabel.h"

using namespace GameClient;
using namespace VNCommonFunc;

// --- The window.

class BackflowShopSysUI : public Shared {
 public:
  explicit BackflowShopSysUI(BackflowShopSys* owner)
      : m_root(PubMethod::OnScreen("BackflowShopSys/BackflowShopSys")),
        m_goods(m_root->Find("scroll_goods"), PubMethod::Template("BackflowShopSys/FlowShopItem")) {
    AddBtnMsg(m_root, "btn_exit", {this, [=](Ref<GameObject>) { owner->Close(); }});
    AddBtnMsg(m_root, "btn_refresh", {this, [=](Ref<GameObject>) { owner->AskForNewGoods(); }});
    AddBtnMsg(m_root, "btn_addScore", {this, [](Ref<GameObject>) { SummonFriendsSys::GetIns()->OpenUI(); }});
    BindHelp(m_root, "btn_btn_instruction", "backflow_shop");
  }
  Ref<GameObject> GetRoot() const { return m_root; }
  // The leading :: picks the free function; without it the name would find this member, which
  // takes no argument.
  void Destroy() { ::Destroy(m_root); }

  void ShowNews(const List<::Text>& news) {
    auto lines = List<::Text>::New();
    for (const ::Text& line : news) lines.Add(TextLayout::Literal(line));  // they name players
    m_root->First<VerticalRollLabel>()->SetValue(lines);
  }
  void Fill(const Ref<ShopCounter>& counter) {
    int hour = getShopTimeCd(EShopType_Backflow);
    int when = getLocalDateTime().Hour() > hour ? 116 : 115;
    Widgets::SetText(m_root, "lb_freshTime", Str(Lang(when), hour, Lang(117)));  // ":00"
    Widgets::SetText(m_root, "lb_flowScore", Str(PubMethod::GetHadMoneyByType(ECostType_BackflowCredit)));
    m_goods.Update(counter->Goods(), [&](UIContentItem& cell, const Ref<ContentItemData>& good) {
      cell.Show(good);
      // Fill can run many times over the same cells, so the handler is replaced, not added;
      // otherwise a click could also ask for an earlier good. It copies both references, which
      // keeps the counter and the good alive for a later click.
      ChangeBtnMsg(cell.BoxGO(), {this, [=](Ref<GameObject>) { counter->AskToBuy(good); }});
    });
  }

 private:
  // Must stay declared ahead of m_goods, which looks up its scroll area in it: members are built
  // in the order of their declaration.
  Ref<GameObject> m_root;
  CellPool<UIContentItem> m_goods;
};

// --- The shop.

Ref<BackflowShopSys> BackflowShopSys::GetIns() {
  return TheOne<BackflowShopSys>();
}
BackflowShopSys::BackflowShopSys() : m_counter(New<ShopCounter>(EShopType_Backflow)) {
  On(ServerEvents::HandleShopItemsRefreshedCmd, &BackflowShopSys::OnGoods);
  On(ServerEvents::handleBackflowShopTips, &BackflowShopSys::OnNews);
}

void BackflowShopSys::Destroy() {
  // The window goes first, while this object still listens; the base class then finishes.
  Close();
  ServerListener::Destroy();
}

// Whoever still has some of its currency can spend it.
bool BackflowShopSys::IsOpen() {
  return RegressPackSysManager::systemOpen() || PubMethod::GetHadMoneyByType(ECostType_BackflowCredit) > 0;
}

void BackflowShopSys::OpenUI() {
  // Sent ahead of the check below, so calling this with the window open still tells the server but
  // builds nothing new.
  VornCore::HandleGMCmd("commerceAct_singleoperate 57 1");
  // The object can outlast its root, so both are tested; with the root gone a new window is built.
  if (m_ui && m_ui->GetRoot()) return;
  m_ui = New<BackflowShopSysUI>(this);
  // The only way to Fill, so the goods, score and refresh time all depend on it. It reads m_ui and
  // m_counter when it runs, not now.
  Follow(m_ui->GetRoot(), {this, [this] { m_ui->Fill(m_counter); }});
  Visit::OpensAgain(m_ui->GetRoot(), {this, &BackflowShopSys::OpenUI});
}
void BackflowShopSys::Close() {
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
}

void BackflowShopSys::AskForNewGoods() {
  m_counter->AskForNewGoods();
}

void BackflowShopSys::OnGoods(EShopType shop) {
  // The event carries the shop it is about, and those of other shops must not end this counter's
  // waiting.
  if (shop != EShopType_Backflow) return;
  m_counter->StopAsking();
  // BringsNewGoods stands first so that it is called even with the window closed; swapping the two
  // would skip it then.
  if (m_counter->BringsNewGoods() && m_ui) Toast(112);  // "The goods were..."
}
void BackflowShopSys::OnNews(List<Text> news) {
  // News that arrives without a window is dropped, not kept for the next opening.
  if (m_ui) m_ui->ShowNews(news);
}
