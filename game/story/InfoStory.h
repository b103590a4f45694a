#pragma once

#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "game/player/Kinds.h"

class Json;

// One comic as its table describes it. A page is a picture with a second one over it that holds the words.
class InfoStory : public Ref {
 public:
  static InfoStory* create(const Json& row) { return make<InfoStory>(row); }
  bool init(const Json& row);

  int getIdx() const { return _idx; }
  // "FLOOR" and "FLOOR_DEVIL" open above the floor of getConditionParams; others have a rule of their own.
  const std::string& getConditionType() const { return _conditionType; }
  int getConditionParams() const { return _conditionParams; }
  // The number of pages.
  int getFileCount() const { return _fileCount; }

  // The player's language if the story has words in it, else English, else Korean.
  std::string getFileLanguage() const;
  std::string getFileNameIcon() const;
  // One for each page, followed by those that the viewer lays over a page.
  std::vector<std::string> getFileNameImage() const;
  std::vector<std::string> getFileNameText() const;
  // A pet in its second skin, for the story about those.
  static std::string getFileNamePet(E_PET pet);
  // The words that appear late, on the page whose words end in `pageWithLateText`.
  std::string getFileNameLateText() const;
  static constexpr const char* pageWithLateText = "d_10_7.png";

  std::string getTextName() const;
  // Tells the player how to open it.
  std::string getTextCondition() const;

 private:
  std::string textFolder() const;
  std::vector<std::string> pages(const std::string& folder, const char* ending) const;

  int _idx = 0;
  std::string _conditionType;
  int _conditionParams = 0;
  std::vector<std::string> _languages;
  std::string _fileName;
  int _fileCount = 0;
};
