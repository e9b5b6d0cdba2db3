#include "qel/gameplay/events/activity/rewards/blessing/BlessingWordsListMediator.h"

#include "engine/nodes/Image.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/develop/model/Player.h"

void BlessingWordsListMediator::setupView(const Value& data) {
  constexpr int kColumns = 3;
  bindFrame(Strings::get("Bless_Words"));
  if (data["rid"].asText() != _activity->getPlayer()->getRid()) _asker = data["rid"].asText();
  const Value lent = Value::map({{"sent", _activity->getDailyCopyTimes()}, {"most", _activity->getActivityCopyNum()}});
  setText("main.txt_hint", Strings::get(_asker.empty() ? "Bless_ListHint" : "Bless_LendHint", lent));

  Node* grid = child("main.words");
  int place = 0;
  for (BlessingWords* word : _activity->getSortBlessWordsList()) {
    const Ref<Node> card = createCard(*word);
    const int row = place / kColumns, column = place++ % kColumns;
    card->setPosition(static_cast<float>(column) * card->getWidth(),
                      grid->getHeight() - static_cast<float>(row + 1) * card->getHeight());
    grid->addChild(card);
    if (word->getIsNew()) word->setIsNewStr(BlessingWordsStatus::notNew);
  }
  dispatch(Event(EVT_BLESSWORD_ISNEW_REFRESH));
}

Ref<Node> BlessingWordsListMediator::createCard(const BlessingWords& word) {
  const Ref<Node> card = ui::copyOf(child("clone_word"), "word" + std::to_string(word.getIndex()));
  const bool isOwned = word.getIsGet(), canLend = isOwned && !_asker.empty();
  card->child<Image>("icon")->setPicture(IconFactory::createItemPicPath(word.getId()));
  card->setGray(!isOwned);
  card->setText("txt_name", word.getName());
  card->setText("txt_desc", isOwned ? word.getDesc() : Strings::get("BlessDesc_6"));
  card->setText("txt_state", isOwned && !canLend ? Strings::get(word.getIsSend() ? "Bless_Sent" : "Bless_Owned") : "");
  card->child("new")->setVisible(word.getIsNew());
  card->child("btn_lend")->setVisible(canLend);
  ui::onTap(
      *this, card->child("btn_lend"), [this, index = word.getIndex()] { lend(index); }, "Se_Click_Common_2");
  return card;
}

void BlessingWordsListMediator::lend(int index) {
  ActivityScreens::act(*this, *_activity, 102, Value::map({{"rid", _asker}, {"index", index}}), [this](const Value&) {
    ui::toast(*this, "Bless_Lent");
    close();
  });
}
