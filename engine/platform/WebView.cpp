/*
 * Fetches a page over HTTP and shows it as a column of text views in a scroll box. load() and
 * goBack() change the history and then call request(), which asks for its last address. receive()
 * turns the answer into paragraphs and show() typesets them. The paragraphs are kept, so a new
 * size needs another show() but no new request.
 */
#include "engine/platform/WebView.h"

#include "engine/draw/Canvas.h"
#include "engine/net/Http.h"
#include "engine/platform/Paragraph.h"
#include "engine/scroll/ScrollBox.h"
#include "engine/widgets/TextView.h"

namespace {

constexpr Rgba paper{247, 242, 230, 255};
constexpr Rgba ink{52, 48, 60, 255};
constexpr Rgba headingInk{120, 52, 24, 255};
constexpr Rgba linkInk{24, 84, 190, 255};
constexpr float margin = 30;

TextView* typeset(const Paragraph& paragraph, float width) {
  TextView* view = TextView::create(paragraph.text, "Helvetica", paragraph.isHeading ? 32 : 25);
  view->setTextColor(!paragraph.link.empty() ? linkInk : paragraph.isHeading ? headingInk : ink);
  view->setTextHorizontalAlignment(Align::start);
  view->setTextAreaSize({width, 0});
  view->setAnchor(0, 1);
  return view;
}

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
  _sheet = ScrollBox::create(size);
  add(_sheet);
  setContentSize(size);
  return true;
}

void WebView::onSizeChanged() {
  if (!_sheet) return;
  _sheet->setContentSize(contentSize());
  show();
}

void WebView::draw(Canvas& canvas) {
  canvas.fill({{}, contentSize()}, paper);
}

// --- From page to page --------------------------------------------------------------------------

void WebView::load(const std::string& address) {
  // Loading the address that is already last asks for it again without a second entry, so goBack()
  // doesn't have to pass it twice.
  if (_history.empty() || _history.back() != address) _history.push_back(address);
  request();
}

void WebView::goBack() {
  if (!canGoBack()) return;
  _history.pop_back();
  request();
}

void WebView::follow(const std::string& link) {
  if (link.starts_with("http://") || link.starts_with("https://")) return load(link);
  const std::string& here = _history.back();
  // The search for the end of the host starts behind the two slashes of the scheme. If no slash
  // follows, find() returns npos and substr() takes the whole address.
  const size_t host = here.find("//") + 2;
  if (link.starts_with('/')) load(here.substr(0, here.find('/', host)) + link);
}

void WebView::request() {
  HttpRequest* request = HttpRequest::create(HttpRequest::Type::GET, _history.back());
  request->callback = whileAlive(this, [this](HttpRequest* answered, HttpResponse* response) {
    // The reader may have gone on meanwhile.
    if (answered->url == _history.back()) receive(*response);
  });
  Http::send(request);
}

void WebView::receive(const HttpResponse& response) {
  // A copy, because the callback below may call load() or goBack(), and either can invalidate a
  // reference into the history.
  const std::string address = _history.back();
  if (response.succeeded && response.status == 200) {
    _page = Paragraph::readPage(response.body);
  } else {
    // The paragraph links to its own address. A touch on it thus goes through follow() and load(),
    // which finds the address last in the history and just requests it again.
    _page = {{.text = address, .link = address}};
  }
  show();
  if (const auto loaded = _loaded) loaded(this, address);
}

void WebView::show() {
  constexpr float gap = 16;
  _sheet->removeAll();
  float depth = margin;
  for (const Paragraph& paragraph : _page) {
    TextView* view = typeset(paragraph, std::max(0.0f, width() - 2 * margin));
    if (!paragraph.link.empty()) {
      view->setTouchEnabled(true);
      view->onClick([this, link = paragraph.link](Ref*) { follow(link); });
    }
    // The height of the page is known only after the last view, so the views first hang below 0
    // and are lifted later. Views 40 and 60 high get y -30 and -86, and the depth ends at 162.
    // With an inner height of 192 they move up to 162 and 106.
    view->setPosition(margin, -depth);
    _sheet->add(view);
    depth += view->height() + gap;
  }
  _sheet->setInnerSize({width(), depth + margin});
  // Read back from the box, which may have raised the height to that of the view.
  const float top = _sheet->innerSize().height;
  for (Node* view : _sheet->inner()->children()) view->setY(view->position().y + top);
  // The lowest valid position, which shows the top of the page.
  _sheet->setInnerPosition({0, height() - top});
}
