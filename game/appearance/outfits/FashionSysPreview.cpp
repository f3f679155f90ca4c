// What each awakening of an outfit gives, one below the other; grey what is still to come.
#include "abi/AppearanceEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/appearance/outfits/FashionSysUI.h"
#include "game/appearance/starchart/PlayerStarPropertyItem.h"
#include "game/config/LanguageMap.h"
#include "game/native/config/BattleData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using Widgets::SetText;
using Widgets::Show;

namespace {

constexpr Color grey{0.7f, 0.7f, 0.7f, 1};

// "Awakening 3: Attack"
Text At(int level, const Text& what) {
  constexpr int awakening = 10209, gives = 10210;
  return Str(Lang(awakening), level, Lang(gives), what);
}

// Each name must be a label inside the block, since what is found is used without a test.
void TurnGrey(const Ref<GameObject>& block, std::initializer_list<const char*> labels) {
  for (const char* name : labels) block->FindComponent<Label>(name)->SetColor(grey);
}

}  // namespace

void FashionSysUI::ClearPreviewDragTable() {
  auto table = m_root->Find("PreviewPanel")->Find("DragTable");
  for (auto block : table->Children()) ::Destroy(block);
}

// Rebuilds the whole list, so it can be called again after an awakening or for another outfit
// without blocks piling up.
void FashionSysUI::InitPreviewAwake() {
  ClearPreviewDragTable();
  for (int level = 1; level <= FashionSys::levels; ++level) {
    // Levels count from 1 up to and including the last. A level whose gift is none of these three
    // kinds gets no block.
    auto gift = m_sys->GiftOf(level);
    if (gift == E_GeneralFashionAwakeItemType_Prop) AddProperties(level);
    if (gift == E_GeneralFashionAwakeItemType_Skill) AddSkills(level);
    if (gift == E_GeneralFashionAwakeItemType_Talent) AddTalent(level);
  }
  // Must follow the loop, because it looks for its buttons in the blocks just added.
  ShowRevertBtn();
  auto panel = m_root->Find("PreviewPanel");
  // The blocks are placed before the scroll position is reset, so that the reset meets the new
  // contents.
  panel->Find("DragTable")->Get<Layout>()->Reposition();
  panel->FindComponent<ScrollView>("AwakeScroll")->ResetPosition();
}

// Callers make sure that there is something to show before they call this, so a level with nothing
// to show leaves no empty block behind.
Ref<GameObject> FashionSysUI::AddBlock(const char* tree, int level) {
  constexpr int opens = 5567;
  auto block = PubMethod::GetInstanceGObyPath(tree, m_root->Find("PreviewPanel")->Find("DragTable"));
  SetText(block, "lb_unActive", Lang(opens, {GetDesByLv(level)}));
  return block;
}

void FashionSysUI::AddProperties(int level) {
  auto properties = m_sys->GetWakeLvAttsByLv(level);
  if (!properties || !properties.Count()) return;
  auto grid = AddBlock("FashionSys/PreviewPropers", level)->Find("GridProperty");
  for (auto property : properties) {
    Text name = getPropName(property->attr_idx);
    New<PlayerStarPropertyItem>("PlayerSys/PlayerStarSys/PropertyItem", grid)
        ->RefreshWithoutDecimal(VNPropIconDataMap::IconOf(name), At(level, LanguageMap::Named(name)),
                                property->attr_value, m_sys->GetFashionLv() < level);
  }
  grid->Get<Layout>()->Reposition();
}

void FashionSysUI::AddSkills(int level) {
  constexpr int awakening = 10209, opensIt = 10211;
  auto bySlot = m_sys->GetFashionSkillsByLv(level);
  if (!bySlot || !bySlot.Count()) return;
  auto block = AddBlock("FashionSys/PreviewSkills", level);
  ShowSkills(block, bySlot);
  SetText(block, "Label_Requirement", Str(Lang(awakening), level, Lang(opensIt)));
  // Each kind is counted by itself.
  int slot = bySlot.Keys()[0];
  // Slots 2 and 3 are shown as 1 and 2, any other as one more than itself: 0 becomes 1, and 4
  // becomes 5. The first key exists because an empty map has already returned above.
  SetText(block, "Label_Slot", Str(slot == 2 || slot == 3 ? slot - 1 : slot + 1));
  if (auto skills = SkillsOf(bySlot); skills.Count())
    SetText(block, "Label_Place", Str(skills[0]->skill_short_desc_, "の枠"));
  // An awakening that was reached keeps its colours and its button. The request names no level, so
  // the button does the same in whichever block it stands.
  if (m_sys->GetFashionLv() >= level) {
    VNCommonFunc::AddBtnMsg(block, "Btn_convert", {this, [this] { m_sys->ReqReplaceSkills(); }});
    return;
  }
  ::Destroy(block->Find("Btn_convert"));  // it would lend others in its place
  TurnGrey(block, {"Label_SkillLevel", "Label_SkillDescript", "Label_SkillType", "Label_CardSkillName",
                   "Label_Requirement", "Label_Slot"});
}

// One stands beside the skills of each awakening that was reached, and all of them are lent together.
void FashionSysUI::ShowRevertBtn() {
  constexpr int takeBack = 1684, lend = 1149;
  for (auto block : m_root->Find("PreviewPanel")->Find("DragTable")->Children()) {
    auto button = block->Find("Btn_convert");
    // Blocks without the button are passed over; AddSkills takes it out where the level hasn't
    // been reached.
    if (!button) continue;
    button->SetActive(m_sys->IsActiveByType(E_GeneralFashionAwakeItemType_Skill));
    // Once the skills are in use the button offers to take them back, otherwise to lend them.
    // ReqReplaceSkills serves both, so only the wording differs.
    SetText(button, "Label", Lang(m_sys->GetSkillStatu() ? takeBack : lend));
  }
}

void FashionSysUI::AddTalent(int level) {
  constexpr int aptitude = 5566;
  // The aptitude belongs to the outfit and not to the level, so `level` decides only the wording
  // and the colour. Both -1 and 0 mean that no block is added.
  int talent = m_sys->GetTalent();
  if (talent < 1) return;
  auto block = AddBlock("FashionSys/PreviewTalent", level);
  SetText(block, "lb_talentLv", At(level, Lang(aptitude, {talent})));
  if (m_sys->GetFashionLv() < level) TurnGrey(block, {"lb_talentLv", "lb_unActive"});
}
