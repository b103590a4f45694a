/*
 * Keeps the game's requests until the test decides what becomes of them. start lists a request and
 * opens it under its index, answer and fail queue a reply for that index, and poll hands the queue
 * to the callbacks. The index is for the test; the game knows a request by the number that start
 * returns, and cancels by it.
 */
#include "tests/support/FakeHttp.h"

#include <gtest/gtest.h>

#include "engine/files/Files.h"
#include "server/base/Form.h"

std::string FakeHttp::Sent::path() const {
  const std::string address = url.substr(0, url.find('?'));
  const size_t scheme = address.find("://");
  // The search begins behind the scheme's own slashes, so that the first one found starts the
  // path.
  const size_t start = address.find('/', scheme == std::string::npos ? 0 : scheme + 3);
  return start == std::string::npos ? "" : address.substr(start);
}

Json FakeHttp::Sent::fields() const {
  return Json::parse(formField(body, "_data"));
}

std::string FakeHttp::Sent::query(const std::string& name) const {
  return formField(url.substr(url.find('?') + 1), name);
}

std::string FakeHttp::headerOf(const Request& request, const std::string& name) {
  for (const std::string& header : request.headers) {
    if (header.starts_with(name + ": ")) return header.substr(name.size() + 2);
  }
  return "";
}

std::vector<FakeHttp::Sent> FakeHttp::sentTo(const std::string& path) const {
  std::vector<Sent> sent = requests;
  std::erase_if(sent, [&path](const Sent& request) { return request.path() != path; });
  return sent;
}

void FakeHttp::answer(const std::string& body, int status) {
  answer(oldest(), body, status);
}

void FakeHttp::answer(size_t index, const std::string& body, int status) {
  EXPECT_TRUE(_open.count(index)) << "No open request " << index;
  Reply reply;
  reply.succeeded = true;
  reply.status = status;
  reply.body = body;
  _answers.emplace_back(index, reply);
}

void FakeHttp::fail() {
  fail(oldest());
}

void FakeHttp::fail(size_t index) {
  EXPECT_TRUE(_open.count(index)) << "No open request " << index;
  Reply reply;
  reply.error = "No answer";
  _answers.emplace_back(index, reply);
}

void FakeHttp::progress(size_t index, int64_t received, int64_t expected) {
  const auto found = _open.find(index);
  if (found == _open.end() || !found->second.progressed) return;
  // A copy, as the callback may cancel its request and so erase the original.
  const auto progressed = found->second.progressed;
  progressed(received, expected);
}

int FakeHttp::start(const Request& request, std::function<void(const Reply&)> done,
                    std::function<void(int64_t, int64_t)> progressed) {
  const size_t index = requests.size();
  requests.push_back({request});
  const int number = newNumber();
  _open[index] = {number, std::move(done), std::move(progressed)};
  if (always) _answers.emplace_back(index, always(request));
  return number;
}

void FakeHttp::cancel(int number) {
  std::erase_if(_open, [number](const auto& request) { return request.second.number == number; });
}

void FakeHttp::poll() {
  // Callbacks may start requests that are answered at once by always. Those replies go into the
  // emptied list and wait for the next poll.
  for (auto& [index, reply] : std::exchange(_answers, {})) {
    const auto found = _open.find(index);
    // Cancelled since its reply was queued, or answered twice.
    if (found == _open.end()) continue;
    const auto done = std::move(found->second.done);
    _open.erase(found);
    // A download goes to its file, as the network would put it there.
    const std::string& file = requests[index].file;
    // The body moves into the file, so the callback gets an empty one.
    if (reply.succeeded && !file.empty()) Files::write(file, std::exchange(reply.body, ""));
    if (done) done(reply);
  }
}

size_t FakeHttp::oldest() const {
  // Skips requests whose reply is already queued, so that two answers in a row go to two requests.
  // With none left it returns an index that isn't open, and the check in answer or fail reports
  // it.
  for (const auto& [index, calls] : _open) {
    const auto answered = [index = index](const auto& answer) { return answer.first == index; };
    if (std::none_of(_answers.begin(), _answers.end(), answered)) return index;
  }
  return requests.size();
}
