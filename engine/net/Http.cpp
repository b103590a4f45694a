/*
 * Hands requests to one shared device and turns its replies into responses for the callers. send
 * copies the request's fields into the device's own form, and the reply reaches the request's
 * callback later. device() sets up NoNetwork when no device is open, so callers need no check.
 */
#include "engine/net/Http.h"

#include "engine/device/HttpDevice.h"

namespace {

// Answers every request with a failure, as a phone in flight mode does.
class NoNetwork : public HttpDevice {
 public:
  // Only queues the callback; poll answers it, so that nothing is called inside start.
  int start(const Request&, std::function<void(const Reply&)> done,
            std::function<void(int64_t, int64_t)>) override {
    _waiting.emplace_back(newNumber(), std::move(done));
    return _waiting.back().first;
  }
  void cancel(int number) override {
    std::erase_if(_waiting, [number](const auto& request) { return request.first == number; });
  }
  void poll() override {
    // The count is taken first, so a request started by a callback waits for the next poll. A
    // callback may also cancel others, hence the second condition.
    for (size_t count = _waiting.size(); count > 0 && !_waiting.empty(); --count) {
      // Taken out before the call, because the callback may change the list.
      const auto done = std::move(_waiting.front().second);
      _waiting.erase(_waiting.begin());
      Reply reply;
      reply.error = "No network";
      done(reply);
    }
  }

 private:
  std::vector<std::pair<int, std::function<void(const Reply&)>>> _waiting;
};

std::unique_ptr<HttpDevice> network;
int connectSeconds = 30;
int readSeconds = 30;

}  // namespace

HttpRequest* HttpRequest::create(Type type, const std::string& url) {
  auto* request = make<HttpRequest>();
  request->type = type;
  request->url = url;
  return request;
}

HttpResponse* HttpResponse::create(HttpRequest* request, bool succeeded, int status,
                                   const std::string& body) {
  auto* response = make<HttpResponse>();
  response->request = request;
  response->succeeded = succeeded;
  response->status = status;
  response->body = body;
  return response;
}

void Http::send(HttpRequest* request) {
  HttpDevice::Request sent;
  sent.post = request->type == HttpRequest::Type::POST;
  sent.url = request->url;
  sent.headers = request->headers;
  sent.body = request->body;
  sent.connectSeconds = connectSeconds;
  sent.readSeconds = readSeconds;
  // The captured reference keeps the request alive until its answer.
  device().start(sent, [keep = RefPtr<HttpRequest>(request)](const HttpDevice::Reply& reply) {
    // A copy, as the callback may replace itself while it runs.
    const HttpRequest::Callback callback = keep->callback;
    if (callback) {
      callback(keep, HttpResponse::create(keep, reply.succeeded, reply.status, reply.body));
    }
  });
}

// Read by send, so requests already on their way keep their old limits.
void Http::setTimeouts(int connect, int read) {
  connectSeconds = connect;
  readSeconds = read;
}

void Http::open(std::unique_ptr<HttpDevice> device) {
  network = std::move(device);
}

void Http::close() {
  network = nullptr;
}

void Http::poll() {
  device().poll();
}

HttpDevice& Http::device() {
  if (!network) network = std::make_unique<NoNetwork>();
  return *network;
}
