#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/widgets/Widget.h"

class HttpResponse;
class ScrollBox;
struct Paragraph;

// A web page inside a screen. Here it shows the page's text and its links, without pictures and styles. For a
// page that can't be loaded it shows the address, and tries again when that is touched.
class WebView : public Widget {
 public:
  WebView();
  ~WebView() override;

  static WebView* create(Size size);
  bool init() override;
  virtual bool init(Size size);

  void load(const std::string& address);
  void setScalesToFit(bool on) { _scalesToFit = on; }
  // The callback also comes when a page could not be loaded.
  void onLoaded(std::function<void(WebView*, const std::string& address)> callback) {
    _loaded = std::move(callback);
  }
  bool canGoBack() const { return _history.size() > 1; }
  void goBack();

  void onSizeChanged() override;
  void draw(Canvas& canvas) override;

 private:
  void request();
  void receive(const HttpResponse& response);
  void show();
  void follow(const std::string& link);

  RefPtr<ScrollBox> _sheet;
  std::vector<Paragraph> _page;
  std::vector<std::string> _history;  // the last one is shown
  std::function<void(WebView*, const std::string&)> _loaded;
  bool _scalesToFit = false;
};
