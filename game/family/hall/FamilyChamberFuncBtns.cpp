/*
 * Shows a card about one member with the actions and posts that the caller allows. The constructor
 * ties the six buttons to the hall's actions by index; SetShowBtns stores the member's id, which
 * the handlers read when touched, fills the card and sizes both panels to their contents. The
 * posts stay hidden until ShowBtns, which therefore has to come after SetShowBtns. What a touch
 * does is left to the hall.
 */
#include "game/family/hall/FamilyChamberFuncBtns.h"

#include "engine/ui/Layout.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/hall/FamilyWidgets.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"

using Widgets::SetText;

// By their actions.
static constexpr const char* buttons[] = {"Button_Chat",    "Button_Appoint", "Button_AddFriend",
                                          "Button_DisMiss", "Button_KickOut", "Button_CheckTeam"};

// m_height is read here once, before anything is resized. SetShowBtns adds to it on each call;
// taking the current height instead would make the card grow every time.
FamilyChamberFuncBtns::FamilyChamberFuncBtns(Ref<GameObject> screen, Back<FamilySysChamber> hall)
    : UIBase("FamilySys/FamilySysChamber/FuncGroup", screen),
      m_hall(hall),
      m_height(m_root->Find("Container")->FindComponent<Sprite>("Sprite_Bg")->GetHeight()),
      m_posts(CellsOf<UIBase>(m_root->Find("Grid"), "FamilySys/FamilySysChamber/AppointBtn")) {
  VNCommonFunc::AddBtnMsg(m_root, "Btn_CloseBg", {this, [this] { Enable(false); }});
  for (int action = 0; action < 6; ++action) {
    // The action is copied into the handler, while m_playerID is read through this at the touch,
    // so one binding serves whichever member the card shows. The order of the names in buttons
    // must match the values of Action.
    VNCommonFunc::AddBtnMsg(
        m_root, buttons[action],
        {this, [=, this] { m_hall->Act(static_cast<FamilySysChamber::Action>(action), m_playerID); }});
  }
  Enable(false);
}

void FamilyChamberFuncBtns::SetShowBtns(const Ref<FamilyMemberData>& member, const List<int>& actions,
                                        const List<MemberLevel>& posts) {
  constexpr int buttonHeight = 62, postHeight = 62, margin = 14;
  Enable(true);
  m_playerID = member->m_playerID;
  for (int action = 0; action < 6; ++action) Widgets::Show(m_root, buttons[action], actions.Contains(action));
  // Has to follow the loop, since the arrangement depends on which buttons are shown now.
  m_root->Find("ButtonPanel")->Get<Layout>()->Reposition();
  m_posts.Show(posts, [this](UIBase& button, MemberLevel post) {
    auto row = FamilySysRankLimitDataMap::Of(post);
    // A post without a row in the table gets an empty label, which also clears what a reused
    // button said before.
    SetText(button.GetRoot(), "Label", row ? row->m_rankName : Text(""));
    VNCommonFunc::ChangeBtnMsg(button.GetRoot(),
                               {this, [=, this] { m_hall->RankAppoint(m_playerID, post); }});
  });
  auto resize = [](const Ref<GameObject>& around, int height) {
    auto background = around->FindComponent<Sprite>("Sprite_Bg");
    background->SetSize(background->GetWidth(), height);
  };
  // Three actions make the card 62 * 3 + 14 = 200 higher than it is bare. The list of posts has no
  // bare height: two posts give 62 * 2 + 14 = 138.
  resize(m_root->Find("Container"), m_height + buttonHeight * actions.Count() + margin);
  resize(m_root->Find("Btns"), postHeight * posts.Count() + margin);
  Widgets::SetName(m_root, "Label_Name", member->m_memberName);
  SetText(m_root, "Label_Time", member->m_enterTime);
  SetText(m_root, "Label_State", member->m_lastLogin);
  SetText(m_root, "Label_Level", Lang(945, {member->m_memberLevel}));  // "Lv.{0}"
  FamilyWidgets::ShowVip(m_root, member->m_vip);
  // A head id below 1 falls back to picture 1: 0 becomes 1, while 7 stays 7. The frame below gets
  // the id unchanged.
  m_root->FindComponent<TextureWidget>("Sprite_Head")
      ->SetMaterial(PubMethod::GetPlayerIconMaterialById(std::max(member->m_head_id, 1)));
  PubMethod::ShowPlayerHeadBox(member->m_head_id, m_root->FindComponent<Sprite>("Sprite_backgroundBox"),
                               m_root->FindComponent<Sprite>("Sprite_levelBox"),
                               m_root->FindComponent<Sprite>("Sprite_vipBoxBackGround"));
}

void FamilyChamberFuncBtns::ShowBtns() {
  Widgets::Show(m_root, "Btns", true);
}

// Hides the posts whether the card goes on or off, so that it doesn't come up for one member with
// the list unfolded for another.
void FamilyChamberFuncBtns::Enable(bool enable) {
  UIBase::Enable(enable);
  Widgets::Show(m_root, "Btns", false);
}
