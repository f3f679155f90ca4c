/*
 * Turns what is typed and picked on the panel into command lines and runs them in the offline
 * game. Handlers such as OnButtonCard fill blanks with defaults and hand a line to HandleGMCmd,
 * which cuts it at "|", logs each piece through WriteLine and passes it to VornCore. The OnEndEdit
 * handlers run no command: they keep number and name fields in step by writing the matching one
 * into the panel. The costs table serves both kinds, and its order decides the type numbers.
 */
#include "game/tools/developer/GameDebugger.h"

#include <unistd.h>

#include <iterator>

#include "abi/ClientEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/tools/developer/AutoFightScript.h"
#include "game/tools/developer/ClientAddPlayer.h"
#include "game/tools/developer/GameDebuggerPanel.h"
#include "game/ui/Say.h"

using namespace GameClient;

namespace {

// The place in this table is the number typed as cost type, so an entry put in the middle
// renumbers those after it. OnButtonCost appends a space and the count to the command: type 12
// with count 3 is costs[11] and gives "gm settime 1 3".
constexpr struct {
  const char *caption, *command;
  // Picking such an entry by name suggests a count of 1 instead of 9999999.
  bool isTime = false;
} costs[] = {
    // numbered from 1
    {"金币", "gm addCoin"},
    {"钻石", "gm addMoney"},
    {"荣誉", "gm addCredit"},
    {"将军令", "gm addRiskCoin"},
    {"魂石", "gm addSoul"},
    {"武勋", "gm addPvpCoin"},
    {"颜值币", "addAppearanceTicket"},
    {"金探索令", "gm addTreasureKey 1"},
    {"银探索令", "gm addTreasureKey 2"},
    {"秒", "gm settime 0", true},
    {"小时", "gm settime 5", true},
    {"天", "gm settime 1", true},
    {"月", "gm settime 3", true},
    {"军团对决活跃度", "gm add_liveness"},
    {"古迹碎片", "gm addTreasureCoin"},
};
constexpr int costCount = std::size(costs), muchOfIt = 9999999;

int NumberOr(const Text& text, int otherwise) {
  return ParseInt32(text.View()).value_or(otherwise);
}
Text Or(const Text& text, const char* otherwise) {
  return text.IsEmpty() ? Text(otherwise) : text;
}

Map<int, Ref<GameCard>> Heroes() {
  return game_client_->card_bag_->sid_cards_;
}

}  // namespace

// --- The log.

void GameDebugger::HandleGMCmd(Text cmdStr) {
  // Checked once for the whole text, so in an online game not even the first of several commands
  // is logged or run.
  if (game_client_->client_mode_ == EClientMode_Online) {
    return Toast("GM命令只用于单机游戏");
  }
  for (const Text& command : cmdStr.SplitFilled("|")) {
    WriteLine(command);
    VornCore::HandleGMCmd(command);
  }
}

// The file gets every line, while m_logs, which the panel shows, keeps the last 100. Each line
// ends in a newline, so Split yields one piece more than there are lines: 101 lines give 102
// pieces, and the oldest line is cut off up to its newline.
void GameDebugger::WriteLine(Text line) {
  constexpr int most = 100;
  m_fileStream->Write(Str(line, "\n").View());
  m_logs = Str(m_logs, line, "\n");
  while (m_logs.Split("\n").Count() - 1 > most) m_logs = m_logs.Sub(m_logs.Find("\n") + 1);
  m_gameDebuggerUi->SetLog(m_logs);
}

void GameDebugger::ShowMsgDialog(Text msg) {
  m_gameDebuggerUi->ShowMsg(msg);
}

void GameDebugger::Update() {
  Text now = server_time().ToText();
  auto gate = VornCore::GetInstance()->GetDataMgr()->cur_gate_;
  Text server = gate
                    ? Str("服务器名：", gate->server_name_, "(id=", gate->server_id_, ")\nip=", gate->ip_str_)
                    : Text("服务器名：(id=)\nip=");
  m_gameDebuggerUi->SetText("Text_ServerTime", Str("系统时间：", now, "\n", server));
  m_gameDebuggerUi->SetText("Text_DeviceInfo", Str("设备名称：", Device::Name(), "\n最后心跳时间：\n", now));
}

// --- Commands.

void GameDebugger::OnButtonLead(Text level, Text vipLevel) {
  // Each part ends in "|", so either one can be missing: 5000 and 5 give "gm addPlayerexp 5000|gm
  // setVipLevel 5|".
  Text command = level.IsEmpty() ? "" : Str("gm addPlayerexp ", level, "|");
  if (!vipLevel.IsEmpty()) command = Str(command, "gm setVipLevel ", vipLevel, "|");
  HandleGMCmd(command);
}

void GameDebugger::OnButtonCard(Text cardId, Text cardStar, Text cardRank, Text cardLevel) {
  if (cardId.IsEmpty()) return HandleGMCmd("gm addCard 1025");
  // The command takes level, rank and star, the reverse of the parameters. With 1101 alone it
  // becomes "gm addCard 1101 90 23 25".
  HandleGMCmd(
      Str("gm addCard ", cardId, " ", Or(cardLevel, "90"), " ", Or(cardRank, "23"), " ", Or(cardStar, "25")));
}

void GameDebugger::OnButtonGetEquipment(Text cardId) {
  if (!cardId.IsEmpty()) HandleGMCmd(Str("gm initCardItem ", cardId));
}

void GameDebugger::OnButtonItem(Text itemId, Text itemCount) {
  if (itemId.IsEmpty()) return HandleGMCmd("gm addItem 30017 1");
  HandleGMCmd(Str("gm addItem ", itemId, " ", NumberOr(itemCount, 999)));
}

void GameDebugger::OnButtonCost(Text costType, Text costCount) {
  if (costType.IsEmpty()) return HandleGMCmd("gm addCoin 10000");
  int type = NumberOr(costType, 0);
  // The parameter costCount hides the constant of that name, hence the "::". Text that is no
  // number has become 0 and ends here too.
  if (type < 1 || type > ::costCount) return;
  HandleGMCmd(Str(costs[type - 1].command, " ", NumberOr(costCount, muchOfIt)));
}

void GameDebugger::OnGuideIndex(Text index) {
  if (!index.IsEmpty()) HandleGMCmd(Str("updatePlayerGuideIndex ", index));
}

void GameDebugger::OnSpecialBattle(Text sceneDataId, Text fieldDataId, Text diffcult) {
  int scene = NumberOr(sceneDataId, 0), field = NumberOr(fieldDataId, 0);
  if (scene < 1 || field < 1) return EngineLog(LogLevel::Error, "输入章节错误");
  AutoFightScript::GetInstance()->SetSpecialState(scene, field, NumberOr(diffcult, 0));
}

void GameDebugger::OnAddPlayer() {
  ClientAddPlayer::Excute();
}

// --- Numbers and names.

void GameDebugger::OnEndEditCardId(Text cardId) {
  auto id = ParseInt32(cardId.View());
  if (!id) return;
  auto hero = Heroes().Find(*id);
  m_gameDebuggerUi->SetInput("CardName", hero ? hero->card_data_->cardName_ : Text("无此武将"));
}

void GameDebugger::OnEndEditCardName(Text cardName) {
  Text name = cardName.Replace(" ", ""), id = "";
  for (auto [sid, hero] : Heroes()) {
    // Once id is filled, later heroes of the same name are passed over. Without a match it stays
    // empty, and that clears CardId below.
    if (id.IsEmpty() && hero->card_data_->cardName_ == name) id = Str(sid);
  }
  m_gameDebuggerUi->SetInput("CardId", id);
  m_gameDebuggerUi->SetInput("CardName", name);
}

void GameDebugger::OnEndEditItemId(Text itemId) {
  auto id = ParseInt32(itemId.View());
  if (!id) return;
  auto item = getItemData(*id);
  m_gameDebuggerUi->SetInput("ItemName", item ? item->itemName_ : Text(""));
}

void GameDebugger::OnEndEditItemName(Text itemName) {
  // Searches the bag, whereas OnEndEditItemId asks the item data. The loop runs to the end, so the
  // last of several matches stays; without a match ItemId keeps its value.
  for (auto [id, item] : game_client_->item_bag_->items_) {
    bool isMeant = item->item_data_->itemName_.Trim() == itemName.Trim();
    if (isMeant) m_gameDebuggerUi->SetInput("ItemId", Str(item->item_data_->sitem_data_->item_sid_));
  }
}

void GameDebugger::OnEndEditCostType(Text costType) {
  auto type = ParseInt32(costType.View());
  if (!type) return;
  bool isKnown = *type >= 1 && *type <= costCount;
  m_gameDebuggerUi->SetText("CostName", isKnown ? costs[*type - 1].caption : "无此货币");
}

void GameDebugger::OnCardName() {
  auto names = List<Text>::New();
  for (auto [sid, hero] : Heroes()) names.Add(hero->card_data_->cardName_);
  // SetInput doesn't report to the console, so the lookup of the number has to be called here.
  auto picked = [this](Text name) {
    m_gameDebuggerUi->SetInput("CardName", name);
    OnEndEditCardName(name);
  };
  m_gameDebuggerUi->ShowPopList(names, {this, picked}, true);
}

void GameDebugger::OnCostName() {
  auto captions = List<Text>::New();
  for (auto& cost : costs) captions.Add(cost.caption);
  m_gameDebuggerUi->ShowPopList(captions, {this, &GameDebugger::OnSelectCostName}, true);
}

void GameDebugger::OnSelectCostName(Text caption) {
  auto* cost = std::find_if(costs, costs + costCount, [&](auto& cost) { return caption == cost.caption; });
  // An unknown caption falls back to the first entry, which keeps the pointer inside the table.
  if (cost == costs + costCount) cost = costs;
  // The distance from the start of the table plus 1 is the type: "天" is at 11, so CostType becomes
  // 12 and CostCount 1.
  m_gameDebuggerUi->SetInput("CostType", Str(cost - costs + 1));
  m_gameDebuggerUi->SetText("CostName", caption);
  m_gameDebuggerUi->SetInput("CostCount", Str(cost->isTime ? 1 : muchOfIt));
}
