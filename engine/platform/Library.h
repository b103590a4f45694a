#pragma once

#include <string>

// A shared library opened at run time. Anything missing is null, without a message.
class Library {
 public:
  explicit Library(const std::string& fileName);
  ~Library();
  Library(const Library&) = delete;

  template <class Function>
  Function* find(const std::string& name) const {
    return reinterpret_cast<Function*>(address(name));
  }

 private:
  void* address(const std::string& name) const;
  void* _handle = nullptr;
};
