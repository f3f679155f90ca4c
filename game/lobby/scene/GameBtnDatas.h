// GameBtnDatas: what the keys say: a direction on the ground, and whether a mouse button went down with it.
#pragma once

enum class BtnState : std::uint8_t { UP = 0, DOWN = 1, PRESS = 2, UPPRESS = 3 };
enum class BtnType : std::uint8_t { DirType = 0, Mouse0Down = 1, Mouse1Down = 2, TypeMax = 255 };
enum class BtnDir : std::uint8_t { UP, UP_RIGHT, RIGHT, RIGHT_DOWN, DOWN, DOWN_LEFT, LEFT, LEFT_UP, ALL_UP };
enum class AbsDir : std::uint8_t {
  NORTH,
  NORTH_EAST,
  EAST,
  SOUTH_EAST,
  SOUTH,
  SOUTH_WEST,
  WEST,
  NORTH_WEST,
  MAX  // none
};

struct GameBtnDatas {
  AbsDir m_dir = AbsDir::MAX;
  BtnType m_btnType = BtnType::TypeMax;
};

class IInputEventListener {
 public:
  virtual ~IInputEventListener() = default;
  virtual void OnInputKeysEvent(const GameBtnDatas& btnDatas) = 0;
};
