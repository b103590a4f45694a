/*
 * Sends requests through a fake connection and looks at what would go out, then answers them and
 * looks at what the callback hears. Fields go into the query of a GET or the encoded body of a
 * POST. An answer travels through http.answer() and step() to the callback as a ServerReply, which
 * judges it. Requests that await a reply are held in the shared _vecRequest.
 */
#include "game/core/net/TovHttpNew.h"

#include "game/core/net/RequestKeys.h"
#include "game/shell/account/MovedAccount.h"
#include "tests/support/GameTest.h"

namespace {

using Type = HttpRequest::Type;

class TovHttpNewTest : public GameTest {
 protected:
  // This version shows up as `_version` in the addresses below.
  TovHttpNewTest() { java.answers["GetGameVersion"] = "1.2.3"; }
};

TEST_F(TovHttpNewTest, PathsBelongToTheGameServerUnlessTheyAreAddresses) {
  const std::pair<const char*, const char*> cases[] = {
      {"/v1/event/info", "http://localhost/v1/event/info"},
      {"https://reviews/list", "https://reviews/list"},
      {"http://reviews/list", "http://reviews/list"},
      {"/open?link=http://else", "http://localhost/open?link=http://else"},
  };
  for (const auto& [path, address] : cases) {
    TovHttpNew(Type::GET, path).send();
    EXPECT_EQ(http.last().url, std::string(address) + "?_platform=aos&_lang=en&_version=1.2.3&useridx=0");
  }
}

TEST_F(TovHttpNewTest, PostCarriesItsFieldsAsOneEncodedObject) {
  TovHttpNew request(Type::POST, "/buy");
  request.setData("idx", 3);
  request.setData("name", "a b");
  request.send();
  EXPECT_TRUE(http.last().post);
  // Decoded, this is _data={"idx":3,"name":"a b"}.
  EXPECT_EQ(http.last().body, "_data=%7B%22idx%22%3A3%2C%22name%22%3A%22a%20b%22%7D");
  EXPECT_EQ(FakeHttp::headerOf(http.last(), "Content-Type"), "application/x-www-form-urlencoded");
  EXPECT_EQ(http.last().connectSeconds, 30);
  EXPECT_EQ(http.last().readSeconds, 30);

  // Without fields the body is empty, not an encoded empty object.
  TovHttpNew(Type::POST, "/buy").send();
  EXPECT_EQ(http.last().body, "");
}

TEST_F(TovHttpNewTest, EveryKindOfFieldHasItsForm) {
  TovHttpModelNew number, list, unnamed;
  number.setData("n", 1);
  list.setData("l", std::vector<std::string>{"x", "\"y\""});
  // With an empty name the fields get no key of their own, so in the array below each element is
  // directly the object {"n":1,"l":[...]}.
  unnamed.setData("", {number, list}, true);

  std::vector<TovHttpModelNew> fields(6);
  // A whole double keeps its ".0", which tells it from the integer in "n":1.
  fields[0].setDataDouble("whole", 5);
  fields[1].setData("reals", std::vector<double>{0.5, 0.1});
  fields[2].setData("object", {number}, false);
  fields[3].setDataObjArray("objects", {unnamed, unnamed});
  fields[4].setDataObjArray("none", {});
  fields[5].setData("numbers", std::vector<int>{-1, 2});
  EXPECT_EQ(TovHttpModelNew::object(fields).text(),
            R"({"whole":5.0,"reals":[0.5,0.1],"object":{"n":1},)"
            R"("objects":[{"n":1,"l":["x","\"y\""]},{"n":1,"l":["x","\"y\""]}],"none":[],"numbers":[-1,2]})");
}

TEST_F(TovHttpNewTest, GetAppendsItsFieldsToTheQuery) {
  TovHttpNew request(Type::GET, "/find");
  request.setData("idx", 3);
  // The ampersand has to be encoded, or the value would add a second `useridx` to the query.
  request.setData("name", "a b&useridx=9");
  request.setDataDouble("share", 0.5);
  request.send();
  EXPECT_TRUE(http.last().url.ends_with("&useridx=0&idx=3&name=a%20b%26useridx%3D9&share="))
      << http.last().url;
  EXPECT_EQ(http.last().body, "");
}

TEST_F(TovHttpNewTest, RepliesAreJudged) {
  struct Case {
    const char* body;
    int status;
    bool isSound;
    bool isSuccess;
    int result;
  };
  // Sound means status 200 and readable JSON, successful means a `_result` of 1 or true. The
  // number is kept apart: true succeeds but gives 0, and 30 is sound without being a success.
  const Case cases[] = {
      {R"({"_result":1})", 200, true, true, 1},    {R"({"_result":true})", 200, true, true, 0},
      {R"({"_result":30})", 200, true, false, 30}, {R"({"_event":[]})", 200, true, false, 0},
      {R"({"_result":1})", 500, false, false, 0},  {"<html>", 200, false, false, 0}};
  for (const Case& expected : cases) {
    int calls = 0;
    TovHttpNew(Type::GET, "/x").send([&](const ServerReply& reply) {
      ++calls;
      EXPECT_EQ(static_cast<bool>(reply), expected.isSound) << expected.body;
      EXPECT_EQ(reply.isSuccess(), expected.isSuccess) << expected.body;
      EXPECT_EQ(reply.result(), expected.result) << expected.body;
      EXPECT_EQ(reply.body(), expected.body);
    });
    http.answer(expected.body, expected.status);
    step();
    EXPECT_EQ(calls, 1);
  }
  // Starts as true, so the test also fails if a lost connection is never reported.
  bool isSound = true;
  TovHttpNew(Type::GET, "/x").send([&](const ServerReply& reply) { isSound = static_cast<bool>(reply); });
  http.fail();
  step();
  EXPECT_FALSE(isSound);
}

TEST_F(TovHttpNewTest, OnlyWhatGotNoAnswerIsAskedWithTheSameKey) {
  const auto ask = [this](const char* path) {
    TovHttpNew(Type::POST, path).send();
    return FakeHttp::headerOf(http.last(), RequestKeys::header);
  };
  // Both requests are open at once and must not share a key, although their path is the same.
  const std::string first = ask("/buy"), second = ask("/buy");
  EXPECT_NE(first, second);
  // The failure meets the first request and the answer the second. The first key is therefore free
  // to be used again, but just for the same path and just once: /sell gets another, the next /buy
  // gets `first`, the one after it a fresh key.
  http.fail();
  http.answer("{}");
  step();
  EXPECT_NE(ask("/sell"), first);
  EXPECT_EQ(ask("/buy"), first);
  EXPECT_NE(ask("/buy"), first);
}

TEST_F(TovHttpNewTest, OnlyTheGameServerLearnsTheIdOfWhoAsks) {
  logIn("Kim");
  const auto idSentTo = [this](const char* address) {
    TovHttpNew(Type::GET, address).send();
    return FakeHttp::headerOf(http.last(), movedAccount::idHeader);
  };
  EXPECT_EQ(idSentTo("/x"), "player");
  // The address begins with the same letters as the game server's but names another host, so
  // comparing beginnings is not enough.
  EXPECT_EQ(idSentTo("http://localhost.else/x"), "");
}

TEST_F(TovHttpNewTest, DroppedRepliesReachNobody) {
  expectNoLeaks();
  int calls = 0;
  const auto count = [&](const ServerReply&) { ++calls; };
  TovHttpNew(Type::GET, "/old").send(count);
  TovHttpNew(Type::GET, "/older").send(count);
  // Clearing the list drops both waiting callbacks, while their answers still arrive below. Of
  // three answers one is counted, and the finished request leaves the list by itself.
  TovHttpNew::_vecRequest.clear();
  TovHttpNew(Type::GET, "/new").send(count);
  for (int i = 0; i < 3; ++i) http.answer("{}");
  step();
  EXPECT_EQ(calls, 1);
  EXPECT_TRUE(TovHttpNew::_vecRequest.empty());
}

}  // namespace
