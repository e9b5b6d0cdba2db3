#include "qel/base/view/AlertMediator.h"

#include "engine/RichText.h"
#include "engine/Widgets.h"
#include "qel/base/text/Strings.h"

void AlertMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  static constexpr ButtonHandler<AlertMediator> kBtnHandlers[] = {
      {"main.btn_cancel", &AlertMediator::onClickCancel},
      {"main.btn_sure", &AlertMediator::onClickSure},
  };
  mapButtonHandlers(kBtnHandlers);
}

void AlertMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _data = data;
  child<Text>("main.txt_title")->setString(data["title"].text());
  showContent(data["content"].asText());
  showButtons(data["sureBtn"], data["cancelBtn"]);
}

void AlertMediator::showContent(const std::string& content) {
  Node* area = child("main.content");
  Ref<RichText> text = RichText::create(content);
  if (!text) return;
  text->setAlign(TextAlign::kCenter);
  text->renderContent(area->getWidth());
  text->setAnchorPoint({0.5f, 0.5f});
  text->setPosition(area->getWidth() / 2, area->getHeight() / 2);
  area->addChild(text);
}

void AlertMediator::showButtons(const Value& sure, const Value& cancel) {
  auto* sureButton = child<Button>("main.btn_sure");
  auto* cancelButton = child<Button>("main.btn_cancel");
  auto caption = [](const Value& button, std::string_view otherwise) {
    return button.has("btnText") ? button["btnText"].asText() : Strings::get(otherwise);
  };
  sureButton->setTitleText(caption(sure, "Common_OK"));
  cancelButton->setTitleText(caption(cancel, "Common_Cancel"));
  if (cancel.isNothing()) {
    cancelButton->setVisible(false);
    sureButton->setPosition((sureButton->getPosition() + cancelButton->getPosition()) * 0.5f);
  }
}

void AlertMediator::onClickSure() { close(Value::map({{"response", AlertResponse::kOK}})); }
void AlertMediator::onClickCancel() { close(Value::map({{"response", AlertResponse::kCancel}})); }

void AlertMediator::onTouchMaskLayer() {
  if (!_data["notMaskClose"].isOn()) close(Value::map({{"response", AlertResponse::kClose}}));
}
