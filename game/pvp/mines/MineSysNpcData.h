// MineSysNpcData: what stands in the mines.
#pragma once

namespace MineSysNpcData {
inline constexpr const char* m_pickAxe = "MineSystem/PickAxe";
}
