// What a developer sees over the game: the GM console. The program adds this component when it is told to.
#include "engine/scene/Component.h"
#include "game/core/VornCore.h"
#include "game/tools/developer/GameDebugger.h"

namespace {

class DeveloperTools : public Component {
 public:
  void OnFrame() override {
    if (!m_console && VornCore::GetInstance()->GetSubSysMgr()) m_console = New<GameDebugger>();
    if (m_console) m_console->Update();
  }

 protected:
  void DropReferences() override { m_console = nullptr; }

 private:
  Ref<GameDebugger> m_console;
};

}  // namespace

COMPONENT(DeveloperTools);
