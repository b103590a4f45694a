/*
 * Checks the bridge to a crash reporting library that is found by name while the game runs. Each
 * test that needs one compiles a small C library whose functions append their arguments to a text,
 * loads it and then lets a CrashlyticsSdk report to it. written() reads that text back, so order,
 * omissions and the final dispose can be compared as one string. The SDK object must be gone
 * before the text is checked for its last entry, and before the fixture closes the library.
 */
#include "game/shell/platform/CrashlyticsSdk.h"

#include <dlfcn.h>

#include "engine/files/Files.h"
#include "tests/support/GameTest.h"

namespace {

class CrashlyticsSdkTest : public GameTest {
 protected:
  ~CrashlyticsSdkTest() override {
    if (_library) dlclose(_library);
  }

  // Builds a reporting library that writes all calls down. Once it is loaded, its bare name finds it too.
  void addLibrary(const std::string& code) {
    const std::string folder = Files::writableFolder();
    // Each call becomes "first second;" at the end of the text. The array is static and so starts
    // out as zeros, which lets the search for its end work from the first call on.
    Files::write("reports.cpp",
                 "#include <cstdio>\n#define API extern \"C\" void\nstatic char log[999];\n"
                 "extern \"C\" const char* written() { return log; }\n"
                 "static void put(const char* a, const char* b) {\n"
                 "  int n = 0;\n"
                 "  while (log[n]) ++n;\n"
                 "  snprintf(log + n, sizeof log - n, \"%s %s;\", a, b);\n}\n" +
                     code);
    // The soname is the name that the loader compares with a bare libcrashlytics.so. Without it
    // the copy loaded from the test's folder would not answer to that name.
    const std::string build = "c++ -shared -fPIC -Wl,-soname,libcrashlytics.so -o " + folder +
                              "libcrashlytics.so " + folder + "reports.cpp";
    ASSERT_EQ(std::system(build.c_str()), 0);
    _library = dlopen((folder + "libcrashlytics.so").c_str(), RTLD_NOW);
    ASSERT_TRUE(_library) << dlerror();
  }
  std::string written() const { return reinterpret_cast<const char* (*)()>(dlsym(_library, "written"))(); }

  // The address of the text serves as the handle. A call to set or log that brings another handle
  // leaves no trace, so the expected string also proves that the handle is passed on.
  static constexpr const char* allButDispose = R"(
    extern "C" void* external_api_initialize() { put("start", ""); return log; }
    API external_api_set(void* handle, const char* key, const char* value) { if (handle == log) put(key, value); }
    API external_api_log(void* handle, const char* text) { if (handle == log) put("log", text); }
    API external_api_set_user_identifier(void*, const char* id) { put("id", id); }
    API external_api_set_user_name(void*, const char* name) { put("name", name); }
    API external_api_set_user_email(void*, const char* mail) { put("mail", mail); })";

 private:
  void* _library = nullptr;
};

// Mixes usable values with empty ones: the user's name, a key and a log line are empty and must
// not reach the library.
void reportAll(CrashlyticsSdk& reports) {
  reports.registerUser("7", "", "kim@example.com");
  reports.set("floor", "30");
  reports.set("", "x");
  reports.log("");
  reports.log("hello");
}

TEST_F(CrashlyticsSdkTest, ReportsGoToTheLibrary) {
  addLibrary(std::string(allButDispose) + "\nAPI external_api_dispose(void*) { put(\"end\", \"\"); }");
  {
    CrashlyticsSdk reports;
    // It is opened with the next frame.
    reports.log("early");
    step();
    reportAll(reports);
  }
  // "early" is missing as it came before the library was opened, and the three empty values are
  // missing too.
  EXPECT_EQ(written(), "start ;id 7;mail kim@example.com;floor 30;log hello;end ;");
}

TEST_F(CrashlyticsSdkTest, AnIncompleteLibraryIsLeftAlone) {
  addLibrary(allButDispose);
  CrashlyticsSdk reports;
  step();
  reportAll(reports);
  // One absent function, dispose, is enough for the library not to be used at all. Even the start
  // is not called.
  EXPECT_EQ(written(), "");
}

// There is nothing to compare: the test passes if reporting without a library neither crashes nor
// throws.
TEST_F(CrashlyticsSdkTest, NobodyMissesTheLibrary) {
  CrashlyticsSdk reports;
  step();
  reportAll(reports);
}

}  // namespace
