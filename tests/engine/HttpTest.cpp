/*
 * Sends requests and downloads over a fake network, `http`, which the test answers by hand in
 * whatever order it likes. An answer is kept until the next step and then reaches the callback, so
 * a test answers, steps and compares the log. The downloader uses the same network, one task at a
 * time, and adds files and progress to it.
 */
#include "engine/net/Http.h"

#include "engine/files/Files.h"
#include "engine/net/Downloader.h"
#include "tests/support/EngineTest.h"

namespace {

class HttpTest : public EngineTest {
 protected:
  // The request's url and its answer go to the log.
  void send(const std::string& url) {
    HttpRequest* request = HttpRequest::create(HttpRequest::Type::POST, url);
    request->callback = [this](HttpRequest* sent, HttpResponse* response) {
      EXPECT_EQ(response->request.get(), sent);
      // An entry reads "c answered 500!": url, outcome, then status and body without a space.
      log.push_back(sent->url + " " + (response->succeeded ? "answered " : "failed ") +
                    std::to_string(response->status) + response->body);
    };
    Http::send(request);
  }
  using Log = std::vector<std::string>;
  Log log;
};

class DownloaderTest : public EngineTest {
 protected:
  DownloaderTest() : downloader(Downloader::create()) {
    downloader->succeeded = [this](const Downloader::Task& task) { log.push_back("got " + task.path); };
    downloader->failed = [this](const Downloader::Task& task, const Downloader::Failure& failure) {
      log.push_back(task.path + " failed " + std::to_string(failure.code));
    };
  }
  using Log = std::vector<std::string>;
  Log log;
  RefPtr<Downloader> downloader;
};

}  // namespace

TEST_F(HttpTest, EveryRequestGetsOneAnswerWheneverItComes) {
  expectNoLeaks();
  send("a");
  send("b");
  send("c");
  // The third request is answered first. A status of 500 is still an answer; `succeeded` is false
  // where none came, and the status is then 0.
  http.answer(2, "!", 500);
  http.fail(0);
  EXPECT_EQ(log, Log());
  step();
  EXPECT_EQ(log, (Log{"c answered 500!", "a failed 0"}));
  http.answer("late");
  run(1);
  EXPECT_EQ(log.back(), "b answered 200late");
  EXPECT_EQ(log.size(), 3u);
  // Left open on purpose: it must not leak when the test ends.
  send("never answered");
}

TEST_F(HttpTest, WithoutANetworkAllFail) {
  Http::open(nullptr);
  send("a");
  // Without a network the failure is not told inside send() either, but in a step, and once.
  EXPECT_EQ(log, Log());
  step();
  step();
  EXPECT_EQ(log, Log{"a failed 0"});
}

TEST_F(HttpTest, AnAnswerFindsNoScreenThatIsGone) {
  Node* screen = Node::create();
  scene()->add(screen);
  HttpRequest* request = HttpRequest::create();
  // The screen is gone before the answer comes, and whileAlive keeps the callback from being
  // called.
  request->callback = whileAlive(screen, [](HttpRequest*, HttpResponse*) { ADD_FAILURE(); });
  Http::send(request);
  screen->removeFromParent();
  step();
  http.answer("late");
  step();
}

TEST_F(DownloaderTest, FilesComeOneAfterTheOther) {
  downloader->start({"http://x/1", "1.json", ""});
  downloader->start({"http://x/2", "2.json", ""});
  // The second task waits until the first is done.
  EXPECT_EQ(http.requests.size(), 1u);
  http.answer("one");
  step();
  EXPECT_EQ(log, Log{"got 1.json"});
  EXPECT_EQ(Files::read("1.json"), "one");
  EXPECT_FALSE(Files::exists("1.json.tmp"));

  http.answer("<html>gone</html>", 404);
  step();
  EXPECT_EQ(log.back(), "2.json failed 404");
  // The body of an error page must end up neither under the final name nor under the temporary
  // one.
  EXPECT_FALSE(Files::exists("2.json"));
  EXPECT_FALSE(Files::exists("2.json.tmp"));

  // Paths come from the server too.
  downloader->start({"http://x/3", "../3.json", ""});
  // The path leads out of the folder, so the request is sent without a file to write to. The task
  // fails although the status is 200.
  EXPECT_EQ(http.last().file, "");
  http.answer("three");
  step();
  EXPECT_EQ(log.back(), "../3.json failed 200");
}

TEST_F(DownloaderTest, TheNextOneStartsInsideTheCall) {
  downloader->succeeded = [this](const Downloader::Task& task) {
    log.push_back(task.path);
    if (task.path == "1") downloader->start({"http://x/2", "2", ""});
  };
  downloader->start({"http://x/1", "1", ""});
  // Set before the first answer, so that the request started inside the handler gets its reply
  // without the test.
  http.always = [](const FakeHttp::Request&) { return FakeHttp::Reply{true, 200, 0, "", ""}; };
  http.answer("");
  step();
  step();
  EXPECT_EQ(log, (Log{"1", "2"}));
  EXPECT_EQ(http.requests.size(), 2u);
}

TEST_F(DownloaderTest, ProgressCountsAndADestroyedOneIsSilent) {
  downloader->progressed = [this](const Downloader::Task&, int64_t now, int64_t received, int64_t expected) {
    log.push_back(std::to_string(now) + "/" + std::to_string(received) + "/" + std::to_string(expected));
    // Has to be the last thing the handler does, as it may destroy the downloader that owns this
    // very function.
    if (received == expected) downloader = nullptr;
  };
  downloader->start({"http://x/1", "1", ""});
  http.progress(0, 40, 100);
  http.progress(0, 100, 100);
  step();
  // The first number is what came since the last report: 40, then 100 - 40 = 60. No "got 1"
  // follows.
  EXPECT_EQ(log, (Log{"40/40/100", "60/100/100"}));
  EXPECT_EQ(http.open(), 0u);
}
