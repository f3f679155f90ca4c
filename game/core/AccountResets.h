// What features forget when the player logs in again, and when another server or account is chosen. Each says
// so in its own file:
//
//   static const AtReLogin reset(&LuckyCatSys::ReLoginInit);
#pragma once

class AtReLogin {
 public:
  explicit AtReLogin(void (*reset)());
  static void Run();
};

class AtServerChange {
 public:
  explicit AtServerChange(void (*reset)());
  static void Run();
};
