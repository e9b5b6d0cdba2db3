#include "qel/launch/login/view/LaunchPopups.h"

#include "engine/nodes/Actions.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "host/App.h"
#include "qel/assets/widgets/ArticlePage.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/launch/login/controller/LoginSystem.h"

namespace {

// When a download takes this long, the player may go on without it.
constexpr float kPatienceSeconds = 15;

struct Language {
  LanguageEnum id;
  const char* name;
};
constexpr Language kLanguages[] = {
    {LanguageEnum::EN, "English"},
    {LanguageEnum::JA, "日本語"},
    {LanguageEnum::ZH_CN, "简体中文"},
    {LanguageEnum::ZH_TW, "繁體中文"},
};

std::string describe(const Value& progress) {
  return Strings::get("LanguageDownloading", {{"factor1", progress["progress"].asNumber()},
                                              {"factor2", progress["currentSize"].asNumber()},
                                              {"factor3", progress["totalSize"].asNumber()}});
}

}  // namespace

void ServerAnnounceMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const std::string title = data.has("title") ? data["title"].asText() : Strings::get("Login_Announcement");
  bindFrame(title);
  showArticle(child<ScrollView>("main.page"), data["content"].text());
}

void AgreementMediator::enterWithData(const Value&) {
  ServerAnnounceMediator::enterWithData(
      Value::map({{"title", Strings::get("Agreement_Title")}, {"content", Strings::get("Agreement_Text")}}));
  bindWidget<TwoLevelMainButton>(
      "main.btn_accept", {.text = Strings::get("Agreement_Accept"), .onClick = [this] { answer(AlertResponse::kOK); }});
  bindWidget<TwoLevelViceButton>("main.btn_decline", {.text = Strings::get("Agreement_Decline"),
                                                      .onClick = [this] { answer(AlertResponse::kCancel); }});
}

void CommonWebPopupMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  const std::string url = data["url"].asText();
  bindWidget<TopInfoWidget>("topinfo_node", {.title = data["title"].asText(), .onBack = [this] { dismiss(); }});
  setText("main.txt_url", url);
  bindWidget<OneLevelMainButton>("main.btn_open",
                                 {.text = Strings::get("WebPage_Open"), .onClick = [url] { app::openUrl(url); }});
}

void ChangeLanguageMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("ChangeLanguage_Title"));
  int index = 0;
  for (const Language& language : kLanguages) {
    Node* place = child("main.btn_" + std::to_string(index + 1));
    ButtonWidget::Options options{.text = language.name, .onClick = whileAlive([this, index] { choose(index); })};
    if (language.id == LanguageEnv::getCurrentLanguage())
      bindWidget<TwoLevelMainButton>(place, options);
    else
      bindWidget<TwoLevelViceButton>(place, options);
    ++index;
  }
}

void ChangeLanguageMediator::choose(int index) {
  const LanguageEnum language = kLanguages[index].id;
  close();
  if (language == LanguageEnv::getCurrentLanguage()) return;
  _loginSystem->changeLanguage(language);
}

void LanguageLoadingMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  _finishCallback = data["finishCallback"].asFunction();
  mapEventListener(EVT_LANGUAGE_DOWNLOADING, &LanguageLoadingMediator::onProgress);
  mapEventListener(EVT_LANGUAGE_DOWNLOADED, &LanguageLoadingMediator::finish);
  setText("main.frame.desc", describe({}));
  Node* skip = child("main.btn_skip");
  bindWidget<TwoLevelViceButton>(
      skip, {.text = Strings::get("Language_GoOn"), .onClick = bind(&LanguageLoadingMediator::finish)});
  skip->setVisible(false);
  skip->runAction(act::sequence({act::delay(kPatienceSeconds), act::show()}));
}

void LanguageLoadingMediator::onProgress(const Event& event) {
  setText("main.frame.desc", describe(event.getData()));
  child<Bar>("main.bar")->setPercent(event.getData()["progress"].asNumber());
}

void LanguageLoadingMediator::finish() {
  if (Value::Function callback = std::exchange(_finishCallback, {})) callback({});
}

void DownloadLanguagePopup::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("ChangeLanguage_Title"));
  setText("main.desc", describe({}));
  mapEventListener(EVT_LANGUAGE_DOWNLOADING, &DownloadLanguagePopup::onProgress);
}

void DownloadLanguagePopup::onDispose() {
  _loginSystem->stopLanguageDownload();
  QelPopupViewMediator::onDispose();
}

void DownloadLanguagePopup::onProgress(const Event& event) {
  setText("main.desc", describe(event.getData()));
  child<Bar>("main.bar")->setPercent(event.getData()["progress"].asNumber());
}
