/*
 * Queues the growths of equipment pieces and shows them one at a time, the old state beside the
 * new. Tell drops what can't be shown, appends the rest and opens the panel only when it is
 * hidden. From then on the close button drives the queue: each click shows the next entry, or
 * hides the panel once none is left.
 */
#include "game/heroes/equipment/CardInfoWeaponRankUpPanelInfo.h"

#include "abi/CommonRecords.h"
#include "engine/draw/Theme.h"
#include "game/heroes/equipment/EquipLook.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace Widgets;

static const Theme::Names rankUpNames{{"txt_tupochenggong", "=突破成功"},
                                      {"txt_juexingchenggong", "=覚醒成功"}};

CardInfoWeaponRankUpPanelInfo::CardInfoWeaponRankUpPanelInfo(Ref<GameObject> panel) : m_panel(panel) {
  VNCommonFunc::AddBtnMsg(panel, "Btn_CloseBg", {this, [this] { ShowNext(); }});
  panel->SetActive(false);
}

void CardInfoWeaponRankUpPanelInfo::Tell(const Growth& growth) {
  auto& [before, after, type] = growth;
  bool hasGrown = before->level_ != after->level_ || before->star_ != after->star_;
  // Show reads the rows of both states without testing them again, so a growth with a missing row
  // must not get into the queue.
  if (!hasGrown || !EquipLook(before) || !EquipLook(after)) return;
  m_untold.push_back(growth);
  if (!m_panel->IsActive()) ShowNext();
}

void CardInfoWeaponRankUpPanelInfo::ShowNext() {
  m_panel->SetActive(!m_untold.empty());
  if (m_untold.empty()) return;
  Growth next = m_untold.front();
  // The front entry is copied first, because popping destroys it.
  m_untold.pop_front();
  Show(next);
}

void CardInfoWeaponRankUpPanelInfo::Show(const Growth& growth) {
  constexpr int lines = 4;
  auto& [before, after, type] = growth;
  EquipLook looks[] = {EquipLook(before), EquipLook(after)};
  SetSprite(m_panel, "Sprite_Title",
            type == CardEquipType::Awake ? "txt_juexingchenggong" : "txt_tupochenggong");
  for (int i = 0; i < 2; ++i) {
    bool isAwakened = looks[i].IsAwakened();
    ShowEquip(m_panel->Find(Str("Equipment_", i)), looks[i], isAwakened, looks[i].star->display_star_);
    SetText(m_panel, Str("Label_ItemName_", i), looks[i].Name(isAwakened));
  }
  auto attributes = AttributesOf(*before);
  for (int i = 0; i < lines; ++i) {
    auto line = m_panel->Find(Str("Obj_Attribute_", i));
    line->SetActive(i < std::ssize(attributes));
    if (!line->IsActive()) continue;
    const EquipAttribute& old = attributes[i];
    // Lines follow the old attributes and are matched by index, not by position. One that the new
    // state lacks keeps its old number and gets blanks for the rest; one that only the new state
    // has gets no line.
    auto now = after->attrs_.Find(
        [&](const Ref<GameClient::SPropEntity>& property) { return property->attri_index_ == old.index; });
    const char* unit = old.isShare ? "%" : "";
    SetText(line, "Label_Name", Str(old.name, "："));
    SetText(line, "Label_Num_0", Str(old.value, unit));
    SetText(line, "Label_Num_1", now ? Str(old.Written(now->attri_value_), unit) : Text(""));
    SetText(line, "Label_Num_2", now ? old.WithSign(old.Written(now->attri_value_) - old.value) : Text(""));
  }
}
