#pragma once

#include <string>

enum class E_TABLE;

// What the player has seen of a table whose rows are numbered from 1. Each has a mark in the store; the cloud
// save carries them all as one text, "1,0,1" when the second of three is still to come.
struct SeenMarks {
  E_TABLE table;
  // Of a mark, with the row's number in it.
  const char* key;

  std::string text() const;
  void set(const std::string& text) const;
};
