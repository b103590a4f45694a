#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "game/core/Json.h"

// Somebody who appears in dialogs.
class InfoDialogActor : public Ref {
 public:
  static InfoDialogActor* create(const Json& row) { return make<InfoDialogActor>(row); }
  bool init(const Json& row) {
    _id = row["id"].toInt();
    _imagePath = row["image_path"].toText();
    return true;
  }

  int getId() const { return _id; }
  // A portrait in pixel art that looks to the right.
  const std::string& getImagePath() const { return _imagePath; }

 private:
  int _id = 0;
  std::string _imagePath;
};
