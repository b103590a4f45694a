#pragma once

#include <string>

class ServerReply;

// Which of the server's gifts have reached this progress. A reply that brings some has a number, counted up
// by the server; those that got lost are sent again by mail at the next start. The numbers are saved together
// with the gifts, on the device and in the cloud save, so that nothing comes twice.
class Receipts {
 public:
  // After the reply's gifts were granted.
  static void note(const ServerReply& reply);
  // For the server: the highest number that has come, then the lower ones that haven't. "" for a progress
  // that has never been started with this account.
  static std::string text();
  // The server has sent again what was missing up to this number.
  static void settle(int number);
  // The progress goes on with another account, or beside that account's own progress.
  static void forget();

  static constexpr const char* savedKey = "receipts";
};
