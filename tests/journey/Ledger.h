#pragma once

#include <cstdlib>
#include <map>
#include <string>

// The gems and costume coins that each feature pays and charges.
class Ledger {
 public:
  void beginDay(int day);
  // What changes between these two goes to the feature's account.
  void open(const std::string& feature);
  void close();
  // Books what has changed since the last look; nothing while no account is open.
  void look();

  // "raid 245/10": the gems and coins that each feature has paid today.
  std::string today() const;
  // For each feature its first day, and the means of the days on which he has visited it.
  void print() const;

 private:
  struct Flow {
    void add(long change) { (change > 0 ? paid : charged) += std::abs(change); }
    long paid = 0;
    long charged = 0;
  };
  struct Day {
    Flow gems, coins;
  };

  // By feature, and then by day.
  std::map<std::string, std::map<int, Day>> _accounts;
  Day* _open = nullptr;
  int _day = 0;
  long _gems = 0;
  long _coins = 0;
};
