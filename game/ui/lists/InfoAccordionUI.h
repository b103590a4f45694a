#pragma once

#include <map>
#include <string>

#include "engine/base/Ref.h"

// One entry of an accordion, with as many named texts and numbers as its row wants to show.
class InfoAccordionUI : public Ref {
 public:
  static InfoAccordionUI* create() { return make<InfoAccordionUI>(); }
  virtual bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // The title of an inactive entry is grey.
  bool isActive() const { return _isActive; }
  void setIsActive(bool isActive) { _isActive = isActive; }
  // The picture behind the row.
  const std::string& getBoxPath() const { return _boxPath; }
  void setBoxPath(std::string path) { _boxPath = std::move(path); }

  // Set by its key, read as the player sees it.
  const std::string& getTitleText() const { return _titleText; }
  void setTitleText(const std::string& key);

  // What a name got first stays. Unknown names give "" and 0.
  void addText(const std::string& name, const std::string& text) { _texts.emplace(name, text); }
  // Translated, the text is taken as the key of another one.
  std::string getText(const std::string& name, bool translate) const;
  void addValueDouble(const std::string& name, double value) { _values.emplace(name, value); }
  double getValueDouble(const std::string& name) const;

 private:
  int _idx = 0;
  bool _isActive = true;
  std::string _boxPath = "Assets/ui_common/base_box_1_4.png";
  std::string _titleText;
  std::map<std::string, std::string> _texts;
  std::map<std::string, double> _values;
};
