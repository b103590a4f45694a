/*
 * Works through a queue of downloads, one request at a time. start begins a task at once if no
 * request runs; end takes it off the queue, renames or removes its partial file, reports it and
 * begins the next. While _number isn't 0, the front of _tasks is the running task.
 */
#include "engine/net/Downloader.h"

#include "engine/files/Files.h"
#include "engine/net/Http.h"

Downloader* Downloader::create() {
  return make<Downloader>();
}

Downloader::~Downloader() {
  if (_number) Http::device().cancel(_number);
}

void Downloader::start(const Task& task) {
  _tasks.push_back(task);
  if (!_number) begin();
}

void Downloader::begin() {
  const Task& task = _tasks.front();
  HttpDevice::Request request;
  request.url = task.url;
  request.file = Files::writablePath(task.path + ".tmp");
  _received = 0;
  // The destructor cancels the request, so neither call comes without this object.
  _number = Http::device().start(
      request, [this](const HttpDevice::Reply& reply) { end(reply); },
      [this](int64_t received, int64_t expected) {
        // The handler may drop the last reference to this object.
        const RefPtr<Downloader> keep(this);
        // With 100 bytes before and 300 now, this gives 200 and stores 300.
        const int64_t now = received - std::exchange(_received, received);
        if (const auto call = progressed) call(_tasks.front(), now, received, expected);
      });
}

void Downloader::end(const HttpDevice::Reply& reply) {
  const RefPtr<Downloader> keep(this);
  const Task task = _tasks.front();
  _tasks.pop_front();
  // Cleared before the calls, so that a start inside one begins at once.
  _number = 0;

  const std::string part = task.path + ".tmp";
  Failure failure{reply.status, reply.internalCode, reply.error};
  const bool answered = reply.succeeded && reply.status >= 200 && reply.status < 300;
  const bool stored = answered && Files::rename(part, task.path);
  if (!stored) Files::removeFile(part);
  if (answered && !stored) failure.text = "The file can't be written";
  if (!answered && failure.text.empty()) failure.text = "The server answered " + std::to_string(reply.status);

  // The next task may start inside the call, or stand in the list already.
  if (stored) {
    if (const auto call = succeeded) call(task);
  } else if (const auto call = failed) {
    call(task, failure);
  }
  // A handler that called start has set _number already; beginning again would run the same task
  // twice.
  if (!_number && !_tasks.empty()) begin();
}
