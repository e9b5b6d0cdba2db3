/*
 * Lays out samples on a scrolling page, in rows from the top left. enterWithData makes a tab for
 * each line of kGalleryPages, and the handler of a tab is showPage, which replaces the old page
 * with an empty node and lets the page's function fill it. What that function adds goes through
 * makePlace or beginRow, which share the position _next and the height of the current row. Since y
 * grows upwards, a page is filled downwards from a generous height and moved into place once the
 * used height is known.
 */
#include "dev/gallery/Gallery.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/view/FitView.h"
#include "vosk/Injector.h"

namespace {

constexpr float kGap = 18, kCaptionHeight = 22;

}  // namespace

void Gallery::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  // The tabs gain height alone, while the page takes up the additional width too.
  growWithWindow(*getView(), whileAlive([this](Size more) {
    GameStyle::resizeWidgetByDelta(child("tabs"), 0, more.height);
    GameStyle::resizeWidgetByDelta(child("page"), more.width, more.height);
  }));
  bindWidget<TopInfoWidget>("topinfo_node",
                            {.title = "Gallery",
                             .currencyInfo = {std::string(CurrencyType::kTime), "IR_Power", "IR_Gold", "IR_Diamond"},
                             .onBack = whileAlive([this] { dismiss(); })});
  TabBarData tabs{.onClickTab = onTab(whileAlive([this](int tab) { showPage(tab); }))};
  // Tabs count from 1 and the table from 0: "Icons" at index 10 becomes tab 11, and showPage
  // subtracts the 1 again. Without a known page name the first tab opens.
  int first = 1;
  for (int i = 0; i < kGalleryPageCount; ++i) {
    tabs.btnDatas.push_back({.tabText = std::string(kGalleryPages[i].name)});
    if (data["page"].text() == kGalleryPages[i].name) first = i + 1;
  }
  auto* bar = bindWidget<TabBtnWidget>("tabs", {});
  bar->initTabBtn(std::move(tabs), {.hideBg = true});
  bar->selectTabByTag(first);
  bar->scrollTabPanel(first);
}

void Gallery::showPage(int number) {
  auto* view = child<ScrollView>("page");
  view->removeAllChildren();
  // The page is filled from above. The height that is used decides how far it scrolls.
  constexpr float kRoom = 3000;
  auto page = make<Node>();
  page->setContentSize({view->getWidth(), kRoom});
  view->addChild(page);
  _page = page.get();
  _next = {0, kRoom};
  _rowHeight = 0;
  kGalleryPages[number - 1].show(*this);
  // Closes the last row, whose height would otherwise be missing from the sum below.
  startRow();

  // If the rows use 900, _next.y is 2100 and the height 900. In a view 600 high the container then
  // sits at -300, which shows its top, and the page at -2100, which puts its upper edge at 900. A
  // page shorter than the view gets the view's height, so it still starts at the top.
  float height = std::max(kRoom - _next.y, view->getHeight());
  view->setInnerContainerSize({view->getWidth(), height});
  view->setInnerContainerPosition({0, view->getHeight() - height});
  page->setPosition(0, height - kRoom);
}

// A second call in a row changes nothing, because the row's height is 0 by then. That is why
// beginRow may follow a row that has just ended.
void Gallery::startRow() {
  _next = {0, _next.y - _rowHeight};
  _rowHeight = 0;
}

void Gallery::beginRow(std::string_view headline) {
  startRow();
  auto text = make<Text>(headline, 20);
  text->setLook({.color = {255, 244, 170}, .outline = TextLook::Outline{{20, 26, 48}, 2}});
  text->setAnchorPoint({0, 1});
  text->setPosition(0, _next.y);
  _page->addChild(text);
  _next.y -= 34;
}

// The wider of thing and caption counts, so captions don't run into the next place. A new row
// starts if that width doesn't fit, but not at the start of a row, where it would gain nothing. A
// thing 60 high takes up 78 of the row, or 100 with a caption. The returned node belongs to the
// page and is gone once another page is shown.
Node* Gallery::makePlace(Size size, std::string_view caption) {
  const auto text = make<Text>(caption, 15);
  const float width = std::max(size.width, text->getWidth());
  if (_next.x > 0 && _next.x + width > _page->getWidth()) startRow();
  auto place = make<Node>();
  place->setContentSize(size);
  place->setPosition(_next - Vec2{0, size.height});
  _page->addChild(place);
  if (!caption.empty()) {
    text->setTextColor({214, 224, 246});
    text->setPosition(width / 2, -12);
    place->addChild(text);
  }
  _next.x += width + kGap;
  _rowHeight = std::max(_rowHeight, size.height + kGap + (caption.empty() ? 0 : kCaptionHeight));
  return place.get();
}

Node* Gallery::addTo(Node* place, const Ref<Node>& thing, Vec2 position) {
  thing->setPosition(position);
  place->addChild(thing);
  return thing.get();
}

void Gallery::putView(std::string_view viewName, Size size, const Value& data) {
  Ref<Node> view = getInjector()->createView(viewName);
  // Aligns the upper edges: a view 500 high in a place of 300 goes to -200 and hangs out below.
  // The view is on the page before its mediator gets the data, and that mediator has to be a
  // BaseViewMediator, as the cast doesn't check it.
  addTo(makePlace(size), view, {0, size.height - view->getHeight()});
  static_cast<BaseViewMediator*>(getMediatorOfView(view.get()))->enterWithData(data);
}

// Uses the bounding box, so scale and anchor count. A thing 100 wide that is anchored at its
// centre and stands at 0 has a box from -50, and is moved to 50 to fill its place. Null is skipped
// without leaving a gap.
void Gallery::put(const Ref<Node>& thing, std::string_view caption) {
  if (!thing) return;
  Rect box = thing->getBoundingBox();
  Node* place = makePlace({box.width, box.height}, caption);
  thing->setPosition(thing->getPosition() - Vec2{box.x, box.y});
  place->addChild(thing);
}
