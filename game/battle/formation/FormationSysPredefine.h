// The names of the line-up screen's resources and parts, also for the screens that share them.
#pragma once

namespace FormationSysPredefine {

constexpr const char *m_formationSys = "FormationSys/FormationSys_New",
                     *m_heroInfo = "FormationSys/FormationSys_HeroInfo",
                     *m_heroInSlot = "PVPHeroChooseSys/HeroInSlot",
                     *m_heroInList = "PVPHeroChooseSys/HeroInList",
                     *m_pvpHeroChoose = "PVPHeroChooseSys/PVPHeroChooseSys_New";
constexpr const char *m_formationPanel = "Panel_Formation", *m_heroHead = "MineList",
                     *m_fightNum = "FightNumLabel", *m_heroPanel = "Panel_Hero", *m_panel = "Panel",
                     *m_backBtn = "Button_Back", *m_fightBtn = "Button", *m_label = "Label",
                     *m_check = "Sprite_Check", *m_gray = "Sprite_Gray";

}  // namespace FormationSysPredefine
