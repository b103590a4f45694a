/*
 * Fills a stat from its table row, with the grade handed in by the caller, and looks up its text
 * by key at every call.
 */
#include "game/race/records/InfoEventRaceStat.h"

#include "game/core/Json.h"
#include "game/core/TextManager.h"

bool InfoEventRaceStat::init(const Json& row, int grade) {
  _isHidden = row["is_hidden"].toInt() != 0;
  _idx = row["idx"].toInt();
  _grade = grade;
  _value = row["value"].toDouble();
  _typeName = row["type_name"].toText();
  _tendency = row["tendency"].toText();
  _textKey = row["text_key"].toText();
  return true;
}

std::string InfoEventRaceStat::getText() const {
  return TextManager::getInstance()->text(_textKey);
}
