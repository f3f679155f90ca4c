/*
 * Passes messages to the client through two callbacks, one for raw bytes and one for lists of
 * numbers.
 */
#include "clientdll/Message.h"

#include "abi/CommonRecords.h"
#include "clientdll/raise/Common.h"
#include "clientdll/raise/Welfare.h"
#include "engine/base/NativeHeap.h"

void SendBytes(Game& game, const std::string& message) {
  Raise::receieveMessageFormServer(game.Client(), message.data(), static_cast<int>(message.size()));
}

void SendNumbers(Game& game, GameClient::EDll2CS message, const std::vector<int>& numbers) {
  // Has to outlive the callback below, which is given only the addresses of the records placed in
  // it.
  NativeHeap memory;
  std::vector<Address> told;
  for (int number : numbers) {
    told.push_back(memory.Place<GameClient::SIntObj>([=](auto& one) { one.m_data = number; }));
  }
  Raise::handleCommonMessage(game.Client(), message, static_cast<int>(told.size()), told);
}
