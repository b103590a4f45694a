#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/device/HttpDevice.h"
#include "game/core/Json.h"

// A network that only remembers. Answers arrive with the next frame, in the order in which the test gives
// them; a request without one stays open.
class FakeHttp : public HttpDevice {
 public:
  // A request with what the game put into it.
  struct Sent : Request {
    // The path, without the server's address and the query.
    std::string path() const;
    // The fields of a POST, and one field of a query.
    Json fields() const;
    std::string query(const std::string& name) const;
  };

  // What the header of that name says; "" without it.
  static std::string headerOf(const Request& request, const std::string& name);

  // All that were ever sent, in order; an index below is a place in this list.
  std::vector<Sent> requests;
  const Sent& last() const { return requests.at(requests.size() - 1); }
  // The requests that went to this path.
  std::vector<Sent> sentTo(const std::string& path) const;
  // How many wait for an answer.
  size_t open() const { return _open.size(); }
  bool isOpen(size_t index) const { return _open.contains(index); }

  // Answers the oldest open request.
  void answer(const std::string& body, int status = 200);
  void answer(size_t index, const std::string& body, int status = 200);
  // No answer came, as after a time-out.
  void fail();
  void fail(size_t index);
  void progress(size_t index, int64_t received, int64_t expected);
  // Answers every request by itself from now on.
  std::function<Reply(const Request&)> always;

  int start(const Request& request, std::function<void(const Reply&)> done,
            std::function<void(int64_t, int64_t)> progressed) override;
  void cancel(int number) override;
  void poll() override;

 private:
  struct Calls {
    int number = 0;
    std::function<void(const Reply&)> done;
    std::function<void(int64_t, int64_t)> progressed;
  };
  size_t oldest() const;

  std::map<size_t, Calls> _open;
  std::vector<std::pair<size_t, Reply>> _answers;
};
