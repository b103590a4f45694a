/*
 * Sends requests through the real network device to a small server that each test starts on a free
 * local port, with a thread of its own. The device gives its answers while it is polled, so a test
 * starts a request and then calls pollUntil(), directly or through answer(). The routes cover an
 * echo of what arrived, a large body, an error status and a reply that does not come. The
 * destructor has to end these parts in order.
 */
#include <httplib.h>

#include <filesystem>
#include <map>
#include <thread>

#include "engine/device/Devices.h"
#include "engine/device/HttpDevice.h"

namespace {

using Request = HttpDevice::Request;
using Reply = HttpDevice::Reply;

// The real network device against a server on this machine.
class NetworkTest : public testing::Test {
 protected:
  NetworkTest() : _network(devices::network()) {
    std::string name = (std::filesystem::temp_directory_path() / "networktest.XXXXXX").string();
    // mkdtemp writes the folder's final name over the X's, so it needs the string's own buffer.
    _folder = mkdtemp(name.data());
    const auto echo = [](const httplib::Request& request, httplib::Response& response) {
      std::string seen = request.method + " " + request.target + "\n" + request.body + "\n";
      // In a fixed order, whichever one the server's library keeps.
      for (const auto& [name, value] : std::multimap(request.headers.begin(), request.headers.end())) {
        // The server's library adds these four itself; they were not sent, and the ports change
        // from run to run.
        if (name != "REMOTE_ADDR" && name != "REMOTE_PORT" && name != "LOCAL_ADDR" && name != "LOCAL_PORT")
          seen += name + ": " + value + "\n";
      }
      response.set_content(seen, "text/plain");
    };
    _server.Get("/echo.*", echo);
    _server.Post("/echo.*", echo);
    _server.Get("/big", [](const httplib::Request&, httplib::Response& response) {
      response.set_content(std::string(3'000'000, 'b'), "application/octet-stream");
    });
    _server.Get("/broken", [](const httplib::Request&, httplib::Response& response) {
      response.status = 503;
      response.set_content("sorry", "text/plain");
    });
    // Holds the request open until the test closes; without the flag its thread would never come
    // back.
    _server.Get("/silent", [this](const httplib::Request&, httplib::Response&) {
      while (!_closing) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    });
    // Binding comes before the thread starts, so the port is known here and the thread only has to
    // listen.
    _port = _server.bind_to_any_port("127.0.0.1");
    _thread = std::thread([this] { _server.listen_after_bind(); });
    while (!_server.is_running()) std::this_thread::yield();
  }
  ~NetworkTest() override {
    // The flag comes first, to release a handler waiting in /silent. The device goes next, before
    // the server it talks to and the folder it writes into. The thread must be joined, since
    // destroying a running std::thread ends the program.
    _closing = true;
    _network = nullptr;
    _server.stop();
    _thread.join();
    std::filesystem::remove_all(_folder);
  }

  std::string root() const { return "127.0.0.1:" + std::to_string(_port); }
  Request get(const std::string& path) const {
    Request request;
    request.url = "http://" + root() + path;
    return request;
  }
  // Sends one request and waits for its reply. If none comes, pollUntil() has noted the failure
  // and an empty Reply lets the test go on.
  Reply answer(const Request& request) {
    std::optional<Reply> reply;
    _network->start(request, [&reply](const Reply& given) { reply = given; });
    EXPECT_FALSE(reply) << "answered inside start";
    pollUntil([&reply] { return reply.has_value(); });
    return reply.value_or(Reply());
  }
  template <class Condition>
  void pollUntil(const Condition& condition) {
    // 5000 turns of at least a millisecond give a reply some five seconds. The condition is looked
    // at before polling, so nothing is polled once it holds.
    for (int i = 0; i < 5000 && !condition(); ++i) {
      _network->poll();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(condition());
  }

  httplib::Server _server;
  std::thread _thread;
  // Set by the test's thread and read by the server's, hence atomic.
  std::atomic<bool> _closing = false;
  int _port = 0;
  std::string _folder;
  std::unique_ptr<HttpDevice> _network;
};

}  // namespace

TEST_F(NetworkTest, SendsExactlyWhatWasGiven) {
  Request request = get("/echo/a/../b?x=1&y=%20ü");
  // The path keeps its dots and the ü goes out as it is. Host is the one header listed, so the
  // device adds no others of its own. The empty line is the missing body.
  EXPECT_EQ(answer(request).body, "GET /echo/a/../b?x=1&y=%20ü\n\nHost: " + root() + "\n");

  // Blanks and line ends can't stand in a request's first line.
  EXPECT_EQ(answer(get("/echo?x=a b\r\nEvil: 1")).body,
            "GET /echo?x=a%20b%0D%0AEvil:%201\n\nHost: " + root() + "\n");

  request.post = true;
  request.url = "http://" + root() + "/echo";
  request.headers = {"Content-Type: text/own", "X-Own: 1"};
  // The length is given because the text would otherwise end at its zero byte. Together it makes
  // 40'004 bytes, the Content-Length expected below.
  request.body = std::string(40'000, 'd') + std::string("\0end", 4);
  const std::string seen = answer(request).body;
  ASSERT_EQ(seen.substr(0, 11), "POST /echo\n");
  // The first line has 11 letters and the body follows it. EXPECT_TRUE keeps a failure from
  // printing both bodies.
  EXPECT_TRUE(seen.substr(11, request.body.size()) == request.body);
  EXPECT_EQ(seen.substr(11 + request.body.size()),
            "\nContent-Length: 40004\nContent-Type: text/own\nHost: " + root() + "\nX-Own: 1\n");
}

TEST_F(NetworkTest, TellsErrorsApart) {
  const Reply broken = answer(get("/broken"));
  // An error status is still a reply: succeeded tells that the exchange worked, status what the
  // server said.
  EXPECT_TRUE(broken.succeeded);
  EXPECT_EQ(broken.status, 503);
  EXPECT_EQ(broken.body, "sorry");

  Request silent = get("/silent");
  // One second, well within the time pollUntil() allows.
  silent.readSeconds = 1;
  const Reply late = answer(silent);
  EXPECT_FALSE(late.succeeded);
  EXPECT_NE(late.error, "");

  Request local;
  local.url = "file:///etc/hostname";
  EXPECT_FALSE(answer(local).succeeded);
  local.url = "";
  EXPECT_FALSE(answer(local).succeeded);
}

TEST_F(NetworkTest, StoresFilesButNoErrorPages) {
  Request request = get("/big");
  request.file = _folder + "/big";
  std::optional<Reply> reply;
  int64_t last = 0;
  int calls = 0;
  const auto progressed = [&](int64_t received, int64_t expected) {
    // The count is the total so far, so it must grow with every call, and no call may come after
    // the reply.
    EXPECT_GT(received, last);
    EXPECT_EQ(expected, 3'000'000);
    EXPECT_FALSE(reply);
    last = received;
    ++calls;
  };
  _network->start(
      request, [&](const Reply& given) { reply = given; }, progressed);
  pollUntil([&] { return reply.has_value(); });
  EXPECT_TRUE(reply->succeeded);
  EXPECT_EQ(last, 3'000'000);
  EXPECT_GT(calls, 1);
  EXPECT_EQ(std::filesystem::file_size(request.file), 3'000'000u);

  request = get("/broken");
  request.file = _folder + "/page";
  const Reply broken = answer(request);
  // With a file to store, the same 503 counts as a failure. The status is still told, and the file
  // stays empty instead of holding the error page.
  EXPECT_FALSE(broken.succeeded);
  EXPECT_EQ(broken.status, 503);
  EXPECT_EQ(std::filesystem::file_size(request.file), 0u);

  request = get("/big");
  request.file = _folder + "/no/such/folder";
  EXPECT_FALSE(answer(request).succeeded);
}

// Replies start and cancel further requests.
TEST_F(NetworkTest, ACancelledRequestIsNeverAnswered) {
  int answered = 0;
  int second = 0;
  const auto cancelSecond = [&](const Reply&) {
    ++answered;
    _network->cancel(second);
    _network->start(get("/echo"), [&](const Reply&) { ++answered; });
  };
  _network->start(get("/echo"), cancelSecond);
  // The number is set before cancelSecond runs, because replies wait for poll(). An answer here
  // would add 100, and the count could no longer stop at 2.
  second = _network->start(get("/silent"), [&](const Reply&) { answered += 100; });
  pollUntil([&] { return answered == 2; });
}
