#pragma once

#include <functional>
#include <string>

#include "engine/widgets/Widget.h"

class Label;

// A page inside a screen. Here a plain panel with the address stands in its place, which opens the
// system's browser when touched; the page counts as loaded.
class WebView : public Widget {
 public:
  WebView();
  ~WebView() override;

  static WebView* create(Size size);
  bool init() override;
  virtual bool init(Size size);

  void load(const std::string& address);
  void setScalesToFit(bool on) { _scalesToFit = on; }
  void onLoaded(std::function<void(WebView*, const std::string& address)> callback) {
    _loaded = std::move(callback);
  }
  bool canGoBack() const { return _history.size() > 1; }
  void goBack();

  void onSizeChanged() override;
  void draw(Canvas& canvas) override;

 private:
  void show();

  RefPtr<Label> _label;
  std::vector<std::string> _history;  // the last one is shown
  std::function<void(WebView*, const std::string&)> _loaded;
  bool _scalesToFit = false;
};
