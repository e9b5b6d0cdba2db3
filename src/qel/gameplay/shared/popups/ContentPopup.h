#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Base class of the shared popups. A mode fills a struct with the popup's content, and either opens the popup directly,
//
//   showPopup(*this, BuyTimes{.title = ..., .onBuy = ...});
//
// or registers a view of its own: a subclass that makes the struct from its entry data, with the shared layout
// (`.view<ArenaBuyMediator>("ArenaBuyView", BuyTimesMediator::kLayout)`).
template <class Content>
class ContentPopup : public QelPopupViewMediator {
 public:
  struct Parcel : Object {
    explicit Parcel(Content content) : content(std::move(content)) {}
    Content content;
  };

  void enterWithData(const Value& data) override {
    QelPopupViewMediator::enterWithData(data);
    _content = makeContent(data);
    showContent();
  }

 protected:
  virtual Content makeContent(const Value& data) {
    const auto* parcel = data["content"].template asObject<Parcel>();
    return parcel ? parcel->content : Content{};
  }
  virtual void showContent() = 0;

  Content _content;
};

// Returns the data that opens the popup with this content.
template <class Content>
Value toPopupData(Content content) {
  return Value::map({{"content", make<typename ContentPopup<Content>::Parcel>(std::move(content))}});
}

template <class Content>
void showPopup(const Injectable& opener, Content content, PopupDelegate delegate = {}) {
  opener.dispatch(
      PopupEvent(Content::kView, toPopupData(std::move(content)), std::move(delegate), Content::kMaskOpacity));
}
