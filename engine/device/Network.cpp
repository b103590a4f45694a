/*
 * Carries HTTP requests over libcurl's multi interface, driven by the thread that polls. Starting
 * one puts a transfer, which owns its curl handle, headers and output file, into a map under its
 * number. A poll moves bytes, marks the transfers that have ended, and then makes the callbacks,
 * which may start or cancel requests. A transfer leaves the multi handle before it is destroyed,
 * whether it was cancelled, has ended or the device goes away.
 */
#include <curl/curl.h>

#include <map>
#include <utility>

#include "engine/device/Devices.h"
#include "engine/device/HttpDevice.h"

namespace {

// An address goes out exactly as given, but for blanks and control characters, which would end or
// forge the request's first line.
std::string sendable(const std::string& url) {
  std::string out;
  for (const char c : url) {
    const auto byte = static_cast<unsigned char>(c);
    char code[4];
    // Taken as unsigned, a UTF-8 byte such as 0xC3 is above the blank and passes; a signed char
    // would be negative here.
    if (byte > ' ' && byte != 0x7F) {
      out += c;
    } else {
      snprintf(code, sizeof code, "%%%02X", byte);
      out += code;
    }
  }
  return out;
}

// One request, from its start until its answer is handed over.
class Transfer {
 public:
  Transfer(const HttpDevice::Request& request, std::function<void(const HttpDevice::Reply&)> done,
           std::function<void(int64_t, int64_t)> progressed)
      : done(std::move(done)),
        progressed(std::move(progressed)),
        _request(request),
        _handle(curl_easy_init()) {
    // Where this fails, _file stays null although a name was given, by which `receive` knows to
    // refuse the body.
    if (!_request.file.empty()) _file = fopen(_request.file.c_str(), "wb");
    prepare();
  }

  ~Transfer() {
    curl_easy_cleanup(_handle);
    curl_slist_free_all(_headers);
    if (_file) fclose(_file);
  }
  // curl holds pointers to this object and into its copy of the request, so it must stay at one
  // address.
  Transfer(const Transfer&) = delete;

  CURL* handle() const { return _handle; }

  void finish(CURLcode result) {
    long status = 0;
    curl_easy_getinfo(_handle, CURLINFO_RESPONSE_CODE, &status);
    // Closing writes out what is still buffered, so a full disk may show only here. The exchange
    // keeps the destructor from closing the file again.
    const bool stored = !_file || fclose(std::exchange(_file, nullptr)) == 0;
    if (result == CURLE_OK && !stored) result = CURLE_WRITE_ERROR;
    // Without a file, a 404 still counts as succeeded and is told by its status; with one,
    // CURLOPT_FAILONERROR has turned it into an error.
    reply.succeeded = result == CURLE_OK;
    reply.status = static_cast<int>(status);
    reply.internalCode = result;
    if (result != CURLE_OK) reply.error = curl_easy_strerror(result);
    finished = true;
  }

  // Tells how far the body is, when that has changed.
  void tellProgress() {
    curl_off_t received = 0, expected = 0;
    curl_easy_getinfo(_handle, CURLINFO_SIZE_DOWNLOAD_T, &received);
    curl_easy_getinfo(_handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &expected);
    if (received == _told) return;
    _told = received;
    const auto call = progressed;  // it may cancel this request
    // The object may be gone once this returns, so nothing of it may be used afterwards.
    call(received, expected);
  }

  bool finished = false;
  HttpDevice::Reply reply;
  std::function<void(const HttpDevice::Reply&)> done;
  std::function<void(int64_t, int64_t)> progressed;

 private:
  void prepare() {
    set(CURLOPT_URL, sendable(_request.url).c_str());
    set(CURLOPT_PATH_AS_IS, 1L);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_CONNECTTIMEOUT, static_cast<long>(_request.connectSeconds));
    // The read time-out: so long without a single byte.
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(_request.readSeconds));
    set(CURLOPT_WRITEFUNCTION, &Transfer::receive);
    set(CURLOPT_WRITEDATA, this);
    // An error page is no file.
    if (!_request.file.empty()) set(CURLOPT_FAILONERROR, 1L);
    if (_request.post) {
      set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_request.body.size()));
      set(CURLOPT_POSTFIELDS, _request.body.c_str());
    }
    // What the library would add by itself is taken out first; a header of the request wins.
    for (const char* unasked : {"Accept:", "Expect:", "Content-Type:"}) {
      if (!has(unasked)) _headers = curl_slist_append(_headers, unasked);
    }
    for (const std::string& header : _request.headers) {
      _headers = curl_slist_append(_headers, header.c_str());
    }
    set(CURLOPT_HTTPHEADER, _headers);
  }

  template <class Argument>
  void set(CURLoption option, Argument argument) {
    // This call is variadic and converts nothing, so the argument must already have the option's
    // type: 1L, not 1.
    curl_easy_setopt(_handle, option, argument);
  }

  bool has(const std::string& name) const {
    // Compares without regard to case and with the colon, so that "accept: text/html" matches
    // "Accept:" but "Accept-Language: de" doesn't.
    return std::any_of(_request.headers.begin(), _request.headers.end(), [&name](const std::string& header) {
      return curl_strnequal(header.c_str(), name.c_str(), name.size());
    });
  }

  // Giving back another count than was received makes curl end the transfer with a write error, as
  // after a short fwrite.
  static size_t receive(const char* bytes, size_t, size_t count, Transfer* transfer) {
    if (transfer->_file) return fwrite(bytes, 1, count, transfer->_file);
    if (!transfer->_request.file.empty()) return 0;  // it can't be written
    transfer->reply.body.append(bytes, count);
    return count;
  }

  HttpDevice::Request _request;
  CURL* _handle;
  curl_slist* _headers = nullptr;
  FILE* _file = nullptr;
  int64_t _told = 0;
};

class Network : public HttpDevice {
 public:
  // Further requests wait their turn: a small server drops connections that come all at once.
  Network() : _multi(curl_multi_init()) {
    constexpr long connectionsToAServer = 4;
    curl_multi_setopt(_multi, CURLMOPT_MAX_HOST_CONNECTIONS, connectionsToAServer);
  }

  ~Network() override {
    while (!_transfers.empty()) cancel(_transfers.begin()->first);
    curl_multi_cleanup(_multi);
  }

  int start(const Request& request, std::function<void(const Reply&)> done,
            std::function<void(int64_t, int64_t)> progressed) override {
    const int number = newNumber();
    auto transfer = std::make_unique<Transfer>(request, std::move(done), std::move(progressed));
    curl_multi_add_handle(_multi, transfer->handle());
    _transfers[number] = std::move(transfer);
    return number;
  }

  void cancel(int number) override {
    const auto found = _transfers.find(number);
    if (found == _transfers.end()) return;
    curl_multi_remove_handle(_multi, found->second->handle());
    _transfers.erase(found);
  }

  void poll() override {
    if (_transfers.empty()) return;
    int running = 0;
    curl_multi_perform(_multi, &running);
    int left = 0;
    // A message is valid only until its handle is removed, so this loop just marks transfers and
    // leaves the removal to `tell`.
    while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) {
      if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
    }
    tell();
  }

 private:
  void finish(CURL* handle, CURLcode result) {
    for (const auto& [number, transfer] : _transfers) {
      if (transfer->handle() == handle) transfer->finish(result);
    }
  }

  // A call may start further requests and cancel any.
  void tell() {
    // Walks a copy of the numbers, since callbacks change the map: a request started meanwhile
    // waits for the next poll, a cancelled one is no longer found.
    std::vector<int> numbers;
    for (const auto& [number, transfer] : _transfers) numbers.push_back(number);
    for (const int number : numbers) {
      if (Transfer* transfer = find(number); transfer && transfer->progressed) transfer->tellProgress();
      const Transfer* transfer = find(number);
      if (!transfer || !transfer->finished) continue;
      // Out of the map before `done` runs, so a cancel from inside finds nothing, and the reply
      // lives until the call returns.
      const std::unique_ptr<Transfer> ended = std::move(_transfers[number]);
      curl_multi_remove_handle(_multi, ended->handle());
      _transfers.erase(number);
      if (ended->done) ended->done(ended->reply);
    }
  }

  Transfer* find(int number) const {
    const auto found = _transfers.find(number);
    return found == _transfers.end() ? nullptr : found->second.get();
  }

  CURLM* _multi;
  std::map<int, std::unique_ptr<Transfer>> _transfers;
};

}  // namespace

std::unique_ptr<HttpDevice> devices::network() {
  // Runs once per process, at the first call; if it failed, later calls give null too.
  static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
  return ready == CURLE_OK ? std::make_unique<Network>() : nullptr;
}
