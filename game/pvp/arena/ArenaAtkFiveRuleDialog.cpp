/*
 * Shows a row for each fight, then a summary with the player's rank, and lets the player choose
 * how to go on. Show builds the window if there is none, fills in both sides and the price, and
 * starts AddRows as a task on the window's panel. The two are tied by m_isOver: Show clears it
 * once all data is there, AddRows sets it after the last row, and until then OnClick ignores the
 * buttons.
 */
#include "game/pvp/arena/ArenaAtkFiveRuleDialog.h"

#include "abi/CompetitionRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/config/CompetitionData.h"
#include "game/pvp/arena/ArenaRankSys.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr float secondsOfRow = 0.5f;

struct Side {
  Text name;
  int level, vip, power, head;
};

void ShowSide(const Ref<GameObject>& group, const Side& side) {
  auto sprite = [&](const char* name) { return group->FindComponent<Sprite>(name); };
  PubMethod::ShowPlayerHeadBox(side.head, sprite("Sprite_HeadBox"), sprite("Sprite_LevelBox"),
                               sprite("Sprite_VipBox"));
  auto head = group->FindComponent<TextureWidget>("Sprite_HeadIcon");
  // The texture set before is dropped, so that the portrait comes from the material alone.
  head->SetMainTexture(nullptr);
  head->SetMaterial(PubMethod::GetPlayerIconMaterialById(side.head));
  Widgets::SetName(group, "Label_UserName", side.name);
  Widgets::SetText(group, "Label_PLayerFightValve", Str(side.power));
  Widgets::SetText(group, "Label_UserLevel", Str(side.level));
  // The level is put together from one sprite per digit. Level 12 gives "vip_1" and "vip_2"; level
  // 7 gives "vip_7" in the first place and an empty name in the second.
  bool hasTens = side.vip > 9;
  sprite("Sprite_VipLevel1")->SetSpriteName(Str("vip_", hasTens ? side.vip / 10 : side.vip));
  sprite("Sprite_VipLevel2")->SetSpriteName(hasTens ? Str("vip_", side.vip % 10) : Text(""));
}

// The text of the table comes first; the built-in line steps in both when the table is missing and
// when its entry is empty.
Text DescriptionOfFight() {
  auto words = VNLocalDataManager::GetLocalDataMap<NPCWordInstruction>();
  Text text = words ? words->GetText("ChallegeMultiFight") : Text("");
  return text.IsEmpty() ? Lang(39) : text;  // "A fine victory (one fight of the five)"
}

}  // namespace

void ArenaAtkFiveRuleDialog::Build() {
  m_dialog = PubMethod::OnScreen("ArenaRankSys/ArenaAtkFiveRuleDialog");
  // m_callBack is read at the click and not here, because Build runs once per window while Show
  // may set another callback.
  auto again = [this](bool five) { return Callback<>(this, [this, five] { m_callBack(five); }); };
  const std::pair<const char*, Callback<>> buttons[] = {
      {"Btn_Close", nullptr}, {"Btn_Five", again(true)}, {"Btn_One", again(false)}};
  // Each handler gets its own copy of the callback, as the array is gone when Build returns.
  for (auto& [name, then] : buttons)
    AddBtnMsg(m_dialog, name, {this, [this, then = then] { OnClick(then); }});
}

void ArenaAtkFiveRuleDialog::OnClick(Callback<> then) {
  if (!m_isOver) return;
  // The window goes first, so that a callback which opens it again gets a new one. The callback
  // was passed by value and doesn't depend on the window's buttons.
  Destroy();
  then();
}

void ArenaAtkFiveRuleDialog::Show(const Ref<SChallegeInfo>& rival, Callback<bool> callBack, int atkTimes) {
  m_callBack = callBack;
  if (!m_dialog) Build();
  auto player = game_client_->player_;
  auto arena = getChallegeInfo();
  // If any of the three is missing no rows will come, so the flag is set at once; otherwise the
  // window could not even be closed.
  m_isOver = !rival || !player || !arena;
  if (m_isOver) return;
  Widgets::SetPrice(m_dialog, "NeedMoneyLabel", ECostType_Money, arena->fight_5times_cost_);
  if (arena->left_times <= 0) {  // a single fight can be bought
    for (const char* part : {"Btn_Five", "Sprite_Diamond", "NeedMoneyLabel"})
      m_dialog->Find(part)->SetActive(false);
    auto one = m_dialog->Find("Btn_One");
    // With the other button hidden, this one moves to the middle: x becomes 0 and its height
    // stays.
    one->SetLocalPosition({0, one->LocalPosition().y, 0});
  }
  ShowSide(m_dialog->Find("Mine"), {player->playerName_, player->player_level_, player->player_vip_level_,
                                    ArenaRankSys::GetArenaBattleValue(), player->headIcon_id_});
  ShowSide(m_dialog->Find("There"), {rival->playerName_, rival->player_level_, rival->player_vip_level_,
                                     rival->fability_, rival->head_icon_id_});
  m_dialog->Get<Panel>()->StartTask({this, [this, atkTimes] { return AddRows(atkTimes); }});
}

Task ArenaAtkFiveRuleDialog::AddRows(int fights) {
  auto grid = m_dialog->Find("ListGrid");
  auto view = m_dialog->FindComponent<ScrollView>("ListView");
  Text description = DescriptionOfFight();
  // One turn more than there are fights: with 5, turns 1 to 5 add a fight each and turn 6 adds the
  // summary.
  for (int i = 1; i <= fights + 1; ++i) {
    bool isSummary = i > fights;
    auto row = PubMethod::GetInstanceGObyPath(
        isSummary ? "ArenaRankSys/ArenaAtkFiveRuleItem2" : "ArenaRankSys/ArenaAtkFiveRuleItem", grid);
    row->FindComponent<Sprite>("Rule")->SetSpriteName("judge1");
    Widgets::SetText(row, "IndexLabel", isSummary ? Text("") : Lang(40, {i}));  // "Fight {0}"
    // "Present place: {0}"
    Widgets::SetText(row, "DescLabel", isSummary ? Lang(41, {getChallegeInfo()->rank_}) : description);
    grid->Get<Grid>()->Reposition();
    view->ShowLastOne(!isSummary);
    // The pause follows each fight but not the summary, so five fights take about 2.5 seconds
    // before the buttons answer.
    if (!isSummary) co_await Seconds(secondsOfRow);
  }
  m_isOver = true;
}
