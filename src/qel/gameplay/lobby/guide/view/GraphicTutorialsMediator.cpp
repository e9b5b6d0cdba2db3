#include "qel/gameplay/lobby/guide/view/GraphicTutorialsMediator.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/widgets/ScrollViews.h"
#include "foundation/Format.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"

void GraphicTutorialsMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  qelAudio::play("Se_Pop_Common");
  _pages = ConfigReader::getDataByNameIdAndKey("PicGuide", data["id"].asText(), "Pic");
  if (_pages.empty()) return close();
  static constexpr ButtonHandler<GraphicTutorialsMediator> kBtnHandlers[] = {
      {"main.btn_close", &GraphicTutorialsMediator::onClickClose},
      {"main.btn_page_down", &GraphicTutorialsMediator::onClickPageDown},
      {"main.btn_page_up", &GraphicTutorialsMediator::onClickPageUp},
  };
  mapButtonHandlers(kBtnHandlers);
  buildPages();
  refreshView();
  setupClickEnvs();
}

void GraphicTutorialsMediator::buildPages() {
  auto* pageView = child<PageView>("main.panel_page");
  pageView->setTurnHandler(bind(&GraphicTutorialsMediator::onPageTurned));
  for (const Value& page : _pages.items())
    pageView->addPage(make<Image>("asset/lang_tutorials/" + page["pic"].asText()));
  pageView->jumpToPage(0);
}

void GraphicTutorialsMediator::setupClickEnvs() {
  setClickEnv(*this, "graphictutorials.next", child("main.btn_page_up"));
  setClickEnv(*this, "graphictutorials.exit", child("main.btn_close"));
  notifyWaiting(*this, "enter_graphictutorials_view");
}

void GraphicTutorialsMediator::refreshView() {
  setText("main.label_title", Strings::get(_pages[_page - 1]["title"].text()));
  child("main.btn_page_up")->setVisible(_page < getPageCount());
  child("main.btn_page_down")->setVisible(_page > 1);
  if (getPageCount() > 1) refreshPoints();
}

// Draws a point for each page, in a row that ends at the panel's right edge.
void GraphicTutorialsMediator::refreshPoints() {
  constexpr float kGap = 8;
  Node* panel = child("main.panel_point");
  panel->removeAllChildren();
  float right = panel->getWidth();
  for (int page = getPageCount(); page >= 1; --page) {
    const auto point =
        make<Image>(StringFormat("img_graphic_tutorials_point_{}.png", page == _page ? "selected" : "default"));
    point->setTag(page);
    point->setPosition(right - point->getWidth() / 2, panel->getHeight() / 2);
    panel->addChild(point, page);
    right -= point->getWidth() + kGap;
  }
}

void GraphicTutorialsMediator::switchPage(int delta) {
  const int page = std::clamp(_page + delta, 1, getPageCount());
  if (std::exchange(_page, page) == page) return;
  child<PageView>("main.panel_page")->jumpToPage(page - 1);
  refreshView();
}

void GraphicTutorialsMediator::onPageTurned(int index) {
  _page = index + 1;
  refreshView();
}

void GraphicTutorialsMediator::onClickPageUp() {
  qelAudio::play("Se_Click_Next");
  switchPage(1);
}

void GraphicTutorialsMediator::onClickPageDown() {
  qelAudio::play("Se_Click_Next");
  switchPage(-1);
}

void GraphicTutorialsMediator::onClickClose() {
  qelAudio::play("Se_Click_Close_2");
  close();
}
