/*
 * Shows the artifact's talents page by page and raises one of them with items from the bag or with
 * diamonds; a page can also be reset. m_page and m_talent say what is on show, with m_talent set
 * to -1 when its dialog closes, and m_chosen holds how many of which item are to be used. Touching
 * a talent empties m_chosen and lists the items, Choose changes it and redraws the preview, and
 * Raise sends it off. Levels are read from the client at each drawing, so nothing is raised here;
 * the outcome shows when ArtifactSys calls Refresh.
 */
#include "game/appearance/artifact/ArtifactTalents.h"

#include "abi/AppearanceResults.h"
#include "abi/GrowthRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "game/appearance/artifact/ArtifactSys.h"
#include "game/core/HeldTimer.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using VNCommonFunc::Trigger;
using Widgets::SetText;
using Widgets::Show;

namespace {

constexpr int pages = ArtifactRule::talentPages, ofLine = 5, lastLevel = ArtifactRule::lastTalentLevel;

int Held(int item) {
  return game_client_->item_bag_->getItemCount(item);
}

// Of scrolls; equipment and fragments count where the game has a value for them.
int ExpOf(int item) {
  auto data = getItemData(item);
  if (!data) return 0;
  const SItemData& row = *data->sitem_data_;
  const char* value = row.item_type_ == EItemType_Equipment      ? "GV_WeaponTalentExpByEquip"
                      : row.item_type_ == EItemType_CardFragment ? "GV_WeaponTalentExpByFragment"
                                                                 : nullptr;
  // The value is cut to a whole number before quality multiplies it: 2.5 at quality 3 gives 6, not
  // 7.
  if (value) return TruncateToInt(getGlobalVar(value)) * row.quality_level_;
  return row.item_effect2_ == ArtifactRule::talentExp ? row.item_effect_param2_ : 0;
}

// What the bag holds for talents, the best first.
List<int> Scrolls() {
  auto scrolls = List<int>::New();
  for (auto [sid, stacks] : game_client_->item_bag_->sid_items) {
    if (ExpOf(sid) && Held(sid)) scrolls.Add(sid);
  }
  scrolls.Sort([](int a, int b) { return ExpOf(b) - ExpOf(a); });
  return scrolls;
}

Text EffectOf(int page, int talent, int level) {
  auto row = getWeaponTalentCell(page, talent / ofLine, talent % ofLine);
  if (!row->m_attr_list.Count()) return "";
  // The level is clamped since a closed talent has one below 0; the list can be read at index
  // lastLevel and so needs lastLevel + 1 entries. With m_attr_oper set, 0.05 is shown as 5.
  double value =
      row->m_attr_list[std::clamp(level, 0, lastLevel)]->m_attr_value * (row->m_attr_oper ? 100 : 1);
  return row->m_attr_desc.Replace("{0}", PubMethod::Amount(value));
}

}  // namespace

bool ArtifactTalents::CanRaise(int openPages) {
  if (!openPages || !Scrolls().Count()) return false;
  for (int page = 0; page < openPages; ++page) {
    if (getWeaponTalentLevelAttr(page).Find([](auto& talent) { return talent->m_level < lastLevel; }))
      return true;
  }
  return false;
}

ArtifactTalents::ArtifactTalents(Ref<GameObject> root)
    : m_root(root), m_dialog(root->Find("QuickPanel")), m_question(root->Find("dowerReset")) {
  for (int i = 0; i < pages; ++i) AddBtnMsg(m_root, Str("Page", i), {this, [=, this] { ShowPage(i); }});
  auto cells = m_root->Find("Dower");
  for (int i = 0; i < cells->ChildCount(); ++i)
    AddBtnMsg(cells->Child(i), {this, [=, this] { OnClickTalent(i); }});
  AddBtnMsg(m_root, "Btn_DowerReset", {this, [this] { Reset(); }});
  AddBtnMsg(m_dialog, "Btn_Quick", {this, [this] { Raise(); }});
  AddBtnMsg(m_dialog, "Btn_Money", {this, [this] { RaiseForDiamonds(); }});
  for (const char* close : {"Btn_Close", "Sprite_BlackBg"})
    AddBtnMsg(m_dialog, close, {this, [this] { CloseTalent(); }});
  for (const char* close : {"Btn_Close", "Btn_Close2", "Sprite_BlackBg"})
    AddBtnMsg(m_question, close, {this, [this] { m_question->SetActive(false); }});
  AddBtnMsg(m_question, "Btn_OK", {this, [this] {
                                     m_question->SetActive(false);
                                     // Emptied before it is called, so that a yes runs once and
                                     // may itself set a new one.
                                     std::exchange(m_yes, nullptr)();
                                   }});
}

// --- The tree.

void ArtifactTalents::Open() {
  m_isOpen = true;
  // Both are saved first: ShowPage sets m_talent to -1, and OnClickTalent empties m_chosen by way
  // of ShowTalent.
  const int talent = m_talent.IsAsLeft() ? m_talent : -1;
  const Map<int, int> scrolls = m_chosen;
  ShowPage(m_page);
  if (talent < 0) return;
  OnClickTalent(talent);
  // As many as are still there.
  for (int i = 0; i < m_scrolls.Count(); ++i)
    if (int count = scrolls.Find(m_scrolls[i])) Choose(i, count);
}

void ArtifactTalents::ShowPage(int page) {
  m_page = page;
  m_talent = -1;
  // Levels of another page must not be compared with this one's, or talents would shine as newly
  // opened.
  m_levels.Clear();
  for (int i = 0; i < pages; ++i) {
    Show(m_root->Find(Str("Page", i)), "Checkmark", i == page);
    Show(m_root->Find(Str("Page", i)), "Background", i != page);
  }
  // Hidden before Refresh, which asks whether the dialog is open and would otherwise draw a talent
  // with index -1.
  m_dialog->SetActive(false);
  Refresh(false);
}

// What has opened shines as soon as no dialog hides it.
void ArtifactTalents::Refresh(bool wasRaised) {
  bool isSeen = !m_dialog->IsActive();
  auto cells = m_root->Find("Dower");
  auto talents = getWeaponTalentLevelAttr(m_page);
  auto levels = List<int>::New();
  for (int i = 0; i < cells->ChildCount() && i < talents.Count(); ++i) {
    auto cell = cells->Child(i);
    int level = talents[i]->m_level;
    bool isOpen = level >= 0;
    auto row = getWeaponTalentCell(m_page, i / ofLine, i % ofLine);
    Widgets::SetSprite(cell, "Sprite_Icon", VNPropIconDataMap::IconOf(row->m_attr_name));
    Show(cell, "isOpen", !isOpen);
    Show(cell, "Link", i % ofLine > 0);
    cell->FindComponent<Sprite>("Link")->SetColor(isOpen ? Theme::gold : Color{0.5f, 0.5f, 0.5f, 0.7f});
    Show(cell, "levelBG", isOpen);
    cell->FindComponent<Sprite>("levelBG")->SetSpriteName(level < lastLevel ? "pennant" : "Row_Chosen");
    // Levels count from 0, so 0 reads "1/10".
    SetText(cell, "Label_Level", level < lastLevel ? Text(Str(level + 1, "/10")) : Lang(2100));  // "Full"
    // New means closed when last seen and now at 0. On the first drawing of a page m_levels is
    // empty, so nothing counts as new.
    bool isNew = isSeen && level == 0 && i < m_levels.Count() && m_levels[i] < 0;
    if (!m_levels.Count()) Show(cell, "FXU_Jiesuo", false);  // of the page before
    if (isNew) Widgets::Replay(cell->Find("FXU_Jiesuo"));
    levels.Add(level);
  }
  if (isSeen) {
    // Kept back while the dialog is open: what opens behind it is still unlike m_levels when
    // CloseTalent refreshes, and shines then.
    m_levels = levels;
  } else {
    if (wasRaised) Widgets::Replay(m_dialog->Find("FXU_QuickPanelUp"));
    ShowTalent();
  }
}

void ArtifactTalents::Reset() {
  // getWeaponTalentResetItems fills these in the middle of the chain below, and the Take calls
  // after it read them; this leans on C++17, which finishes each link before the next one's
  // arguments.
  int item = 0, count = 0, money = 0, coins = 0;
  auto info = ArtifactInfoData::Read();
  bool isOpen = m_page < info.OpenPages() || info.IsComplete();
  // "These talents can't be reset"
  auto terms = Terms()
                   .Need(isOpen, Lang(2049))  // "These talents aren't open yet"
                   .Need(getWeaponTalentResetItems(m_page, item, count, money, coins), Lang(2048))
                   .Take(ECostType_Item, count, item)
                   .Take(ECostType_Coin, coins)
                   .Take(ECostType_Money, money);
  // Made after the terms, as it copies the prices by value and they are 0 until then.
  auto ask = [=, this](const Callback<>& yes) {
    m_yes = yes;
    m_question->SetActive(true);
    SetText(m_question, "TreeNameLabel", Lang(2050 + m_page));  // "Formations"
    Widgets::SetPrice(m_question, "MoneyLabel", ECostType_Money, money);
    SetText(m_question, "Desc", Lang(2072, {count, coins}));  // "It also takes {0} items and {1} coins"
  };
  if (AskToSpend({"reset", ask}, terms, {this, &ArtifactTalents::Reset}))
    VornCore::HandleGMCmd(Str("handleWeaponMsg 2 ", m_page));
}

// --- One talent.

void ArtifactTalents::OnClickTalent(int index) {
  m_talent = index;
  m_dialog->SetActive(true);
  Show(m_dialog, "FXU_QuickPanelUp", false);  // of the one before
  ShowTalent();
  GuideSys::ExcuteNextGuide();
}

void ArtifactTalents::CloseTalent() {
  m_talent = -1;
  m_dialog->SetActive(false);
  Refresh(false);
}

int ArtifactTalents::Missing() const {
  auto talent = getWeaponTalentLevelAttr(m_page)[m_talent];
  auto row = getWeaponTalentCell(m_page, m_talent / ofLine, m_talent % ofLine);
  // With 100 needed and 30 gathered, 70 are missing; a closed talent is measured by the first
  // level.
  return row->m_attr_list[std::max<int>(talent->m_level, 0)]->m_attr_maxexp - talent->m_curexp;
}

int ArtifactTalents::CoinsOf() const {
  int gained = 0;
  for (auto [item, count] : m_chosen.Get()) gained += count * ExpOf(item);
  // The rate is cut to a whole number first: 2.5 with 30 gained costs 60, not 75.
  return gained * static_cast<int>(getGlobalVar("GV_UpgradeWeaponTalentCoinRate"));
}

void ArtifactTalents::ShowTalent() {
  // A fresh map, so that a choice doesn't carry over to another talent; it is also emptied after a
  // raise, when Refresh comes here.
  m_chosen = Map<int, int>::New();
  auto info = ArtifactInfoData::Read();
  auto talent = getWeaponTalentLevelAttr(m_page)[m_talent];
  bool isOpen = talent->m_level >= 0, isDone = talent->m_level >= lastLevel;
  Show(m_dialog, "open", isOpen && !isDone);
  Show(m_dialog, "local", !isOpen || isDone);
  Widgets::SetSprite(m_dialog, "LvTypeSprite", isDone ? "Winner_1" : "lock");
  // The texts give the nearest reason: done, then the talent before, then the page. Page 2 reads
  // text 2079 for its level.
  bool isPageOpen = info.IsComplete() || m_page < info.OpenPages();
  // "Opens at artifact", "level 2", "(end of that sentence)"
  SetText(m_dialog, "DescLabel",
          isDone       ? Lang(2103)  // "This talent is at its highest"
          : isPageOpen ? Lang(2095)  // "Strengthen the talent before to open it"
                       : Str(Lang(2096), Lang(2075 + 2 * m_page), Lang(2097)));
  ShowScrolls();
}

// With what the chosen scrolls would make of it.
void ArtifactTalents::ShowScrolls() {
  auto talent = getWeaponTalentLevelAttr(m_page)[m_talent];
  auto row = getWeaponTalentCell(m_page, m_talent / ofLine, m_talent % ofLine);
  int level = std::max<int>(talent->m_level, 0), exp = talent->m_curexp, gained = 0;
  for (auto [item, count] : m_chosen.Get()) gained += count * ExpOf(item);
  // The body runs before ++level, so each level's need is taken off before moving on. At level 1
  // with 170 and needs of 100 and 120, one level is filled and 70 stay at level 2.
  for (exp += gained; level < lastLevel && exp >= row->m_attr_list[level]->m_attr_maxexp; ++level)
    exp -= row->m_attr_list[level]->m_attr_maxexp;
  int most = row->m_attr_list[level]->m_attr_maxexp;
  bool isDone = level >= lastLevel;
  Widgets::SetSprite(m_dialog, "SelectedIcon", VNPropIconDataMap::IconOf(row->m_attr_name));
  // "Once it is open (what it gives follows)", "Lv.{0}"
  SetText(m_dialog, "Level", talent->m_level < 0 ? Lang(10778) : Lang(2099, {level + 1}));
  SetText(m_dialog, "Desc", EffectOf(m_page, m_talent, level));
  SetText(m_dialog, "Label_PropertyValue", isDone ? Lang(2100) : Text(Str(exp, "/", most)));  // "Full"
  m_dialog->FindComponent<Slider>("fakeSlider")->SetValue(isDone ? 1 : 1.0f * exp / most);
  int coins = CoinsOf();
  Show(m_dialog, "CoinIcon", coins > 0);
  Widgets::SetPrice(m_dialog, "CoinLabel", ECostType_Coin, coins ? Text(Str(coins)) : Lang(2101));  // "None"

  auto grid = m_dialog->Find("Grid");
  m_scrolls = Scrolls();
  Show(m_dialog, "NoScrolls", !m_scrolls.Count());
  Widgets::Provide(grid, "PlayerSys/ArtifactSys/DowerExpItem", m_scrolls.Count());
  // m_bound counts the cells that have their handlers, so each is bound once; they hold an index
  // into m_scrolls, not an item, and so fit whatever lies there later.
  for (; m_bound < m_scrolls.Count(); ++m_bound) BindScroll(grid->Child(m_bound), m_bound);
  for (int i = 0; i < m_scrolls.Count(); ++i) {
    auto cell = grid->Child(i);
    int item = m_scrolls[i], chosen = m_chosen.Get().Find(item);
    auto shown = PubMethod::GetItemNormalData(item);
    Widgets::SetSprite(cell, "Sprite_Quality", shown->QualityBgName);
    Widgets::SetSprite(cell, "Sprite_ItemIcon", shown->ItemIcon, shown->UseAtlas);
    SetText(cell, "Label_ItemCount", Str(chosen, "/", Held(item)));
    Show(cell, "Panel_Corner", chosen > 0);
  }
  grid->Get<Layout>()->Reposition();
}

// One at once, then more for as long as it is held; its corner takes them back.
void ArtifactTalents::BindScroll(const Ref<GameObject>& cell, int index) {
  constexpr float interval = 0.1f;
  constexpr int fast = 4, fastest = 10;
  for (auto [button, sign] : {std::pair(cell, 1), {cell->Find("Panel_Corner"), -1}}) {
    auto press = [=, this, sign = sign] {
      m_held = 0;
      auto step = [=, this] {
        Choose(index, sign * std::max(m_held, 1));
        // The steps are 1, 4, 5 and so on up to 10, then 10 for as long as the press lasts.
        m_held = std::clamp(m_held + 1, fast, fastest);
      };
      m_timer = TimerHelper::SetHeldTimer({this, step}, interval);
    };
    AddBtnMsg(button, {this, press}, Trigger::OnPress);
    AddBtnMsg(button, {this, [this] { m_timer.Stop(); }}, Trigger::OnRelease);
  }
}

// No more than there are, or than the talent can take.
void ArtifactTalents::Choose(int index, int by) {
  // ShowScrolls reads the bag anew, so a cell still held may point past the end of a shorter list.
  if (index >= m_scrolls.Count()) return;
  int item = m_scrolls[index];
  auto talent = getWeaponTalentLevelAttr(m_page)[m_talent];
  auto row = getWeaponTalentCell(m_page, m_talent / ofLine, m_talent % ofLine);
  // left becomes the exp that the talent can still take up to its last level, less what is chosen
  // already. worth is at least 1 to keep the division below from failing. That division rounds up:
  // with 250 left and 100 each, 3 go in, though the third is partly wasted.
  int left = -talent->m_curexp, chosen = m_chosen.Get().Find(item), worth = std::max(ExpOf(item), 1);
  for (int level = std::max<int>(talent->m_level, 0); level < lastLevel; ++level)
    left += row->m_attr_list[level]->m_attr_maxexp;
  for (auto [other, count] : m_chosen.Get()) left -= count * ExpOf(other);
  if (by > 0 && (chosen >= Held(item) || left <= 0)) {
    m_timer.Stop();
    return Toast(left <= 0 ? 2103 : 2102);
  }
  by = std::min({by, Held(item) - chosen, (std::max(left, 0) + worth - 1) / worth});
  auto all = m_chosen.Get().Copy();
  // Taking back 4 of 2 stops at 0. The entry stays in the map with that count, which is why Raise
  // skips it.
  all.Set(item, std::max(chosen + by, 0));
  m_chosen = all;
  ShowScrolls();
}

void ArtifactTalents::Raise() {
  int kinds = 0;
  Text list;
  for (auto [item, count] : m_chosen.Get()) {
    if (count < 1) continue;
    ++kinds;
    list = Str(list, " ", item, " ", count);
  }
  // "Choose items to use"
  if (Terms().Need(kinds > 0, Lang(2092)).Take(ECostType_Coin, CoinsOf()).TellLack()) return;
  // Two of item 501 and one of 502 end the command with 2 for the kinds, then 501 2 502 1.
  VornCore::HandleGMCmd(Str("upgradeWeaponTalent ", m_page, " ", m_talent / ofLine, " ", m_talent % ofLine,
                            " 0 ", kinds, " ", list));
}

void ArtifactTalents::RaiseForDiamonds() {
  // A share of a diamond is dropped: 75 missing at a rate of 0.5 cost 37. Working it out here
  // means that the callback, which starts the method again, asks for the current price.
  int price = TruncateToInt(Missing() * getGlobalVar("GV_UpgradeWeaponTalentMoneyRate"));
  if (!AskToSpend({"talent", Lang(2090)}, Terms().Take(ECostType_Money, price),  // "Use diamonds up to..."
                  {this, &ArtifactTalents::RaiseForDiamonds}))
    return;
  VornCore::HandleGMCmd(
      Str("upgradeWeaponTalent ", m_page, " ", m_talent / ofLine, " ", m_talent % ofLine, " 1 0 0"));
}
