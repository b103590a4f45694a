#pragma once

#include <memory>
#include <string>

// Crash reports, sent by a library that is looked for at run time. Where it is missing, nothing happens.
class CrashlyticsSdk {
 public:
  // Made on the first call, from any thread; the library is opened on the engine thread.
  static CrashlyticsSdk* getInstance();
  CrashlyticsSdk();
  ~CrashlyticsSdk();

  // What the reports tell besides the crash. Empty texts are left out.
  void registerUser(const std::string& id, const std::string& name, const std::string& email);
  void set(const std::string& key, const std::string& value);
  void log(const std::string& message);

 private:
  class Reporter;
  std::shared_ptr<Reporter> _reporter;
};
