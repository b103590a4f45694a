/*
 * Puts wrappers in place of the system calls of SQLite's default VFS, so that one of them fails
 * with a chosen errno. The wrappers share one static countdown: whichever is called next takes the
 * next number. As this state is static, only one object may live at a time.
 */
#pragma once

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <cerrno>

// While it lives, the system fails SQLite's files after so many calls. A full disk can still be read.
class FailingSystem {
 public:
  FailingSystem(int error, int callsBefore, bool forGood) {
    _error = error;
    _callsLeft = callsBefore;
    _forGood = forGood;
    replace("open", openFile);
    replace("write", writeFile);
    replace("pwrite", writeAt);
    replace("pwrite64", writeAt);
    replace("ftruncate", resize);
    replace("read", readFile);
    replace("pread", readAt);
    replace("pread64", readAt);
  }
  // Without a name, SQLite puts back all its own calls at once.
  ~FailingSystem() { sqlite3_vfs_find(nullptr)->xSetSystemCall(sqlite3_vfs_find(nullptr), nullptr, nullptr); }
  static bool hasFailed() { return _callsLeft < 0; }

 private:
  template <class Function>
  static void replace(const char* name, Function function) {
    sqlite3_vfs* system = sqlite3_vfs_find(nullptr);
    system->xSetSystemCall(system, name, reinterpret_cast<sqlite3_syscall_ptr>(function));
  }
  // With callsBefore 2 the count goes to 1 and 0, which pass, then to -1, which fails. From -2 on
  // it fails only with forGood; otherwise the failure was a single one.
  static bool fails() {
    --_callsLeft;
    if (_callsLeft >= 0 || (_callsLeft < -1 && !_forGood)) return false;
    errno = _error;
    return true;
  }
  static int openFile(const char* path, int flags, int mode) {
    return fails() ? -1 : ::open(path, flags, mode);
  }
  static ssize_t writeFile(int file, const void* data, size_t size) {
    return fails() ? -1 : ::write(file, data, size);
  }
  static ssize_t writeAt(int file, const void* data, size_t size, off_t place) {
    return fails() ? -1 : ::pwrite(file, data, size, place);
  }
  // With ENOSPC the count isn't touched, so reads don't bring the failure nearer.
  static bool failsToRead() { return _error != ENOSPC && fails(); }
  static ssize_t readFile(int file, void* data, size_t size) {
    return failsToRead() ? -1 : ::read(file, data, size);
  }
  static ssize_t readAt(int file, void* data, size_t size, off_t place) {
    return failsToRead() ? -1 : ::pread(file, data, size, place);
  }
  static int resize(int file, off_t size) { return fails() ? -1 : ::ftruncate(file, size); }

  static inline int _error, _callsLeft;
  static inline bool _forGood;
};
