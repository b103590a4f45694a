/*
 * Copies one JSON row of the list of games into the fields by key; init returns true whatever the
 * row holds.
 */
#include "game/shell/ads/InfoMoreGame.h"

#include "game/core/Json.h"

bool InfoMoreGame::init(const Json& row) {
  _idx = row["idx"].toInt();
  _name = row["name"].toText();
  _country = row["country"].toText();
  _countryExcept = row["country_except"].toText();
  _platform = row["platform"].toText();
  _iconFileName = row["file_name"].toText();
  _adsVideoPath = row["ads_video_path"].toText();
  _link = row["link"].toText();
  return true;
}
