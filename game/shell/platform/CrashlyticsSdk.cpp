/*
 * Loads a crash reporting library at run time and passes it keys, log lines and the user's data.
 * The constructor posts Reporter::open to the engine, and texts that come before it has run are
 * dropped, not kept. The same happens for good when a needed function is missing, as no handle is
 * made then.
 */
#include "game/shell/platform/CrashlyticsSdk.h"

#include "engine/app/Engine.h"
#include "engine/platform/Library.h"

// The library and what it calls a handle.
class CrashlyticsSdk::Reporter {
 public:
  // The body runs before the members are destroyed, so _library is still loaded when _dispose is
  // called.
  ~Reporter() {
    if (_handle) _dispose(_handle);
  }

  void open() {
    _library = std::make_unique<Library>("libcrashlytics.so");
    const auto initialize = _library->find<void*()>("external_api_initialize");
    _dispose = _library->find<void(void*)>("external_api_dispose");
    bool isComplete = initialize && _dispose;
    // The type void() serves only to see that the name exists; call looks it up again with its
    // real parameters.
    for (const char* name : {"external_api_set", "external_api_log", "external_api_set_user_identifier",
                             "external_api_set_user_name", "external_api_set_user_email"})
      isComplete &= _library->find<void()>(name) != nullptr;
    if (isComplete) _handle = initialize();
  }

  template <class... Texts>
  void call(const char* name, const Texts&... texts) const {
    // One empty text drops the whole call, so a key can't be set to an empty value.
    if (!_handle || (texts.empty() || ...)) return;
    // The signature follows from the arguments: the handle, then one C string for each text. It
    // has to match what the library exports under that name.
    _library->find<void(void*, decltype(texts.c_str())...)>(name)(_handle, texts.c_str()...);
  }

 private:
  std::unique_ptr<Library> _library;
  void (*_dispose)(void*) = nullptr;
  void* _handle = nullptr;
};

CrashlyticsSdk* CrashlyticsSdk::getInstance() {
  static CrashlyticsSdk instance;
  return &instance;
}

CrashlyticsSdk::CrashlyticsSdk() : _reporter(std::make_shared<Reporter>()) {
  // The task shares ownership of the reporter, so open has a valid object even if this one is gone
  // first.
  Engine::post([reporter = _reporter] { reporter->open(); });
}

CrashlyticsSdk::~CrashlyticsSdk() = default;

void CrashlyticsSdk::registerUser(const std::string& id, const std::string& name, const std::string& email) {
  _reporter->call("external_api_set_user_identifier", id);
  _reporter->call("external_api_set_user_name", name);
  _reporter->call("external_api_set_user_email", email);
}

void CrashlyticsSdk::set(const std::string& key, const std::string& value) {
  _reporter->call("external_api_set", key, value);
}

void CrashlyticsSdk::log(const std::string& message) {
  _reporter->call("external_api_log", message);
}
