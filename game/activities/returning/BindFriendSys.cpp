/*
 * Ties the player to one messenger friend who is found by a code. The window sends the typed code,
 * OnFound brings the friend's id and leads to the confirming page, and a second command with code
 * and id asks for the bond, which OnBound then shows. GetFriend and NameOf need no window, so
 * other screens can use them too.
 */
#include "game/activities/returning/BindFriendSys.h"

#include "abi/ActivityResults.h"
#include "abi/SocialRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "game/core/SubSysMgr.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/events/ActivityEvents.h"
#include "game/social/friends/NewFriendSystem.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UIIcon.h"

using namespace GameClient;
using namespace VNCommonFunc;

// --- The window: a friend is looked for, then confirmed, then bound.

class BindFriendSysUI : public Shared {
 public:
  explicit BindFriendSysUI(BindFriendSys* owner)
      : m_root(PubMethod::OnScreen("BackflowShopSys/BindFriendSys")) {
    AddBtnMsg(m_root, "btn_exit", {this, [=](Ref<GameObject>) { owner->Close(); }});
    AddBtnMsg(m_root, "btn_find",
              {this, [this](Ref<GameObject>) { VornCore::HandleGMCmd(Str("friendBindQuery ", Code())); }});
    AddBtnMsg(m_root, "btn_cancel", {this, [this](Ref<GameObject>) { ShowPage("UIFind"); }});
    // Sends the code as it stands in the input now, with the id that ShowFound kept last.
    AddBtnMsg(m_root, "btn_bind", {this, [this](Ref<GameObject>) {
                                     VornCore::HandleGMCmd(Str("friendBind ", Code(), " ", m_found));
                                   }});
    ::Text bound = game_client_->bind_friend_open_id_;
    // With a bond already made, the window opens on its result and skips the search.
    bound.IsEmpty() ? ShowPage("UIFind") : ShowBound(bound);
  }
  void Destroy() { std::exchange(m_root, nullptr)->Destroy(); }

  void ShowFound(const ::Text& friendId) {
    auto person = BindFriendSys::GetFriend(friendId);
    // Someone outside the friend list leaves the page and m_found as they were.
    if (!person) return Toast(124);  // "A bond needs someone from your contacts"
    m_found = friendId;
    ShowPage("UIBind");
    m_root->First<UIIcon>()->SetIcon(person);
  }
  void ShowBound(const ::Text& friendId) {
    ShowPage("UIBindInfo");
    ::Text name = BindFriendSys::NameOf(friendId);
    // The name is empty when the bound friend is no longer in the list; the page still shows, with
    // its label untouched.
    if (!name.IsEmpty()) Widgets::SetText(m_root, "lb_bindDes", Lang(125, {name}));  // "You made a bond..."
  }

 private:
  void ShowPage(std::string_view shown) {
    // The comparison with a string_view is by content, so just the named page stays active. A name
    // that is not in this list would hide all three.
    for (const char* page : {"UIFind", "UIBind", "UIBindInfo"}) m_root->Find(page)->SetActive(page == shown);
  }
  ::Text Code() const {
    // Spaces separate the parts of the command, so one inside the code would split it: "AB 12" is
    // sent as "AB12".
    return GetComponentByName<TextInput>(m_root, "input_cdk")->GetValue().Replace(" ", "");
  }

  Ref<GameObject> m_root;
  ::Text m_found = "";
};

// --- The bond.

Ref<BindFriendSys> BindFriendSys::GetIns() {
  return TheOne<BindFriendSys>();
}
BindFriendSys::BindFriendSys() {
  On(ServerEvents::handleFriendBindQueryResult, &BindFriendSys::OnFound);
  On(ServerEvents::handleFriendBind, &BindFriendSys::OnBound);
}

void BindFriendSys::Destroy() {
  Close();
  ServerListener::Destroy();
}

Ref<SPlayerFriendInfo> BindFriendSys::GetFriend(const Text& friendId) {
  // name_ holds the friend's id in this list, not a name to show; NameOf finds that one elsewhere.
  return game_client_->friend_sys_->lumo_friends_.Find(
      [&](auto& person) { return person->name_ == friendId; });
}
Text BindFriendSys::NameOf(const Text& friendId) {
  if (friendId.IsEmpty() || !GetFriend(friendId)) return "";
  auto friends = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<NewFriendSystem>();
  // The friend system may be absent, and then no profile is found either.
  auto profile =
      friends ? friends->LumoFriends.Find([&](auto& one) { return one->openId == friendId; }) : nullptr;
  // A friend without a profile is shown by id, so an empty result still means a stranger.
  return profile ? profile->nickName : friendId;
}

void BindFriendSys::OpenUI() {
  if (!m_ui) m_ui = New<BindFriendSysUI>(this);
}
void BindFriendSys::Close() {
  // The member is cleared before the window is destroyed, so answers that come later find no
  // window and are ignored.
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
}

void BindFriendSys::OnFound(Text friendId, Text, std::int32_t, std::int32_t) {
  if (m_ui) m_ui->ShowFound(friendId);
}
// Refused, nothing is bound.
void BindFriendSys::OnBound(std::int32_t result, Text friendId) {
  if (m_ui && result == ActivityResult::Done) m_ui->ShowBound(friendId);
}
