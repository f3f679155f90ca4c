/*
 * Finds the AudioType for a name, by a table of game terms or by the enumeration's own names. Both
 * ways give MaxCount for a name they don't know, and as that stands in neither of GameAudioMgr's
 * tables, playing it does nothing.
 */
#include "game/scene/sound/AudioType.h"

#include "engine/base/Map.h"

AudioType AudioTypeConvert::GetAudioTyep(Text str) {
  // Several names may share a sound: LOGIN and CREATE_ROLE both give LoginBG. Unlike the lookup
  // below, this one takes the name as it comes, without trimming it. A new name needs a line here,
  // or it stays silent.
  static const Map<Text, AudioType> sounds = {{"LOGIN", AudioType::LoginBG},
                                              {"CREATE_ROLE", AudioType::LoginBG},
                                              {"LOBBY", AudioType::LobbyBG},
                                              {"PVPSystem1", AudioType::RewardArmyBG},
                                              {"MineSys", AudioType::MineBG},
                                              {"FightFieldMapSys1", AudioType::LobbyBG},
                                              {"PVPSystem", AudioType::PVPSystemBG},
                                              {"Expedition", AudioType::ExpeditionBG},
                                              {"PVPSystem2", AudioType::PeakedRingBG},
                                              {"Arena", AudioType::LobbyBG},
                                              {"ActivityScene", AudioType::LobbyBG},
                                              {"MysteryValley", AudioType::LobbyBG},
                                              {"SwearingPkSys", AudioType::WDBG},
                                              {"Barbarianbreakout", AudioType::BarbarianbreakOutBG},
                                              {"ESceneType_Normal", AudioType::FightBG},
                                              {"ESceneType_Hard", AudioType::FightBG_Hard},
                                              {"ECostType_Coin", AudioType::CostDefault},
                                              {"ECostType_Money", AudioType::CostMoney},
                                              {"OnPress", AudioType::UIPress}};
  return sounds.Find(str, AudioType::MaxCount);
}

AudioType AudioTypeConvert::GetAudioTyepByEnumName(Text str) {
  // What is tested is whether a value was found, not what it is: LoginBG is 0 and still valid.
  // "MineBG" gives 5, which the cast turns back into the type.
  auto value = TableOf(AudioType()).ValueOf(str.Trim(), false);
  return value ? static_cast<AudioType>(*value) : AudioType::MaxCount;
}

bool AudioTypeConvert::IsClearForce(AudioType audioType) {
  // These two are cut off by ClearSound in the middle, while other effects that are playing may
  // finish.
  return audioType == AudioType::FightWin || audioType == AudioType::FightLose;
}
