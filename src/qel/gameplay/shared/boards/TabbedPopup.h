#pragma once

#include <string>
#include <vector>

#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/gameplay/shared/popups/ContentPopup.h"

// A shared popup with tabs, each of which shows a page at "main.page". If there is only one page, there are no tabs and
// the page takes their room.
template <class Content>
class TabbedPopup : public ContentPopup<Content> {
 protected:
  virtual void showPage(size_t index) = 0;

  // Call it first, since it changes the size of the page.
  void showFrame(const std::string& title, size_t pageCount) {
    this->template bindWidget<PopupNormalWidget>("main.bg", {.title = title, .onClose = [this] { this->close(); }});
    if (pageCount > 1) return;
    Node* page = this->child("main.page");
    const float margin = this->child("main")->getWidth() - page->getBoundingBox().right();
    page->setContentSize({page->getBoundingBox().right() - margin, page->getHeight()});
    page->setPosition(margin, page->getPosition().y);
  }

  // Shows a tab for each page, with its `name`, and opens the page with the index `first`.
  template <class Page>
  void showTabs(const std::vector<Page>& pages, size_t first) {
    if (pages.size() == 1) showPage(0);
    if (pages.size() <= 1) return;
    TabBarData bar{.onClickTab = onTab([this](int tab) { showPage(static_cast<size_t>(tab - 1)); })};
    for (const Page& page : pages) bar.btnDatas.push_back({.tabText = page.name});
    auto* tabs = this->template bindWidget<PopTabBtnWidget>("main.tabs");
    tabs->initTabBtn(std::move(bar));
    tabs->selectTabByTag(first < pages.size() ? static_cast<int>(first) + 1 : 1);
  }
};
