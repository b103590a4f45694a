#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <string>

#include "engine/base/Ref.h"
#include "engine/device/HttpDevice.h"

// Downloads files one after the other. The user owns it; destroying it ends its tasks without calls.
// All callbacks run on the engine thread; the next task may be started inside one.
class Downloader : public Ref {
 public:
  struct Task {
    std::string url;
    std::string path;  // written beside it with ".tmp" added, and renamed when complete
    std::string identifier;
  };
  struct Failure {
    int code = 0;          // 0: no answer; else the HTTP status
    int internalCode = 0;  // of the network library
    std::string text;
  };

  static Downloader* create();
  bool init() { return true; }
  ~Downloader() override;

  void start(const Task& task);

  std::function<void(const Task&)> succeeded;
  // Bytes since the last call, received in all, expected in all (0 or less: unknown).
  std::function<void(const Task&, int64_t now, int64_t received, int64_t expected)> progressed;
  std::function<void(const Task&, const Failure&)> failed;

 private:
  void begin();
  void end(const HttpDevice::Reply& reply);

  std::deque<Task> _tasks;  // the first one runs
  int _number = 0;          // of its request; 0 for none
  int64_t _received = 0;
};
