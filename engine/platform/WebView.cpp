#include "engine/platform/WebView.h"

#include "engine/app/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/nodes/Label.h"

namespace {
constexpr Rgba paper{245, 245, 245, 255};
constexpr Rgba ink{60, 60, 60, 255};
constexpr float fontSize = 24;
constexpr float margin = 20;
}  // namespace

WebView::WebView() = default;
WebView::~WebView() = default;

WebView* WebView::create(Size size) {
  return make<WebView>(size);
}

bool WebView::init() {
  return init(Size());
}

bool WebView::init(Size size) {
  if (!Widget::init()) return false;
  _label = Label::createWithSystemFont("", "Helvetica", fontSize);
  _label->setTextColor(ink);
  _label->setAlign(Align::centre, Align::centre);
  _label->setBreaksAnywhere(true);
  add(_label);
  setContentSize(size);
  setTouchEnabled(true);
  onClick([this](Ref*) { Engine::openAddress(_label->text()); });
  return true;
}

void WebView::onSizeChanged() {
  if (!_label) return;
  _label->setBox({std::max(0.0f, width() - 2 * margin), 0});
  _label->setPosition(width() / 2, height() / 2);
}

void WebView::draw(Canvas& canvas) {
  canvas.fill({{}, contentSize()}, paper);
}

void WebView::load(const std::string& address) {
  _history.push_back(address);
  show();
}

void WebView::goBack() {
  if (!canGoBack()) return;
  _history.pop_back();
  show();
}

void WebView::show() {
  const std::string& address = _history.back();
  _label->setText(address);
  Engine::post(whileAlive(this, [this, address] {
    if (const auto loaded = _loaded) loaded(this, address);
  }));
}
