#include "qel/gameplay/lobby/news/view/NewsMediator.h"

#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "host/App.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/ArticlePage.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/lobby/news/NewsEvents.h"
#include "qel/gameplay/lobby/news/controller/NewsSystem.h"
#include "qel/utils/qelAudio.h"

void NewsMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("News_Title"));
  bindWidget<TwoLevelViceButton>("main.btn_questionnaire",
                                 {.text = Strings::get("News_Questionnaire"),
                                  .onClick = [this] { app::openUrl(_newsSystem->getQuestionnaire()); }});
  _titles =
      LuaTableView::placeOn(child("main.titles"), {.cellNumFunc = [this] { return _newsSystem->getNews().size(); },
                                                   .cellTemplate = child("main.clone_title"),
                                                   .fillCell = [this](Node* row, int index) { fillTitle(row, index); },
                                                   .gap = 8});
  mapEventListener(EVT_NEWS_CHANGED, &NewsMediator::refresh);
  refresh();
}

void NewsMediator::refresh() {
  child("main.txt_none")->setVisible(_newsSystem->getNews().empty());
  child("main.btn_questionnaire")->setVisible(!_newsSystem->getQuestionnaire().empty());
  showPage(_page);
}

void NewsMediator::fillTitle(Node* row, int index) {
  row->setText("txt_title", _newsSystem->getNews()[index].title);
  row->child("img_chosen")->setVisible(index == _page);
  ui::onTap(*this, row, [=, this] {
    qelAudio::play("Se_Click_Common_Tab");
    showPage(index);
  });
}

void NewsMediator::showPage(int index) {
  _page = index;
  _titles->reloadData(true);
  if (index >= static_cast<int>(_newsSystem->getNews().size())) return;
  const NewsEntry& entry = _newsSystem->getNews()[index];
  std::vector<std::string> pictures;
  for (const Ref<NewsPicture>& picture : entry.pictures.getAssets())
    if (picture->getState() == NewsDownloadState::kSucces) pictures.push_back(picture->getFullName());
  showArticle(child<ScrollView>("main.page"), entry.content, pictures);
}
