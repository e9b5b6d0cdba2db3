#include "qel/gameplay/social/mailbox/view/MailboxMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/EmptyNote.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/mailbox/MailboxEvents.h"
#include "qel/gameplay/social/mailbox/controller/MailboxSystem.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

void MailboxMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  const PopupNormalWidget* frame = bindFrame(Strings::get("Mail_Title"));
  bindWidget<ThreeLevelViceButton>("main.btn_delete", {.text = Strings::get("Mail_DeleteRead"),
                                                       .onClick = bind(&MailboxMediator::onClickDeleteRead)});
  bindWidget<ThreeLevelMainButton>(
      "main.btn_all", {.text = Strings::get("Mail_TakeAll"), .onClick = bind(&MailboxMediator::onClickTakeAll)});
  bindWidget<ThreeLevelMainButton>(
      "main.letter.gifts.btn_take",
      {.text = Strings::get("Mail_Take"), .onClick = whileAlive([this] { _mailboxSystem->requestTake(_openId); })});
  _table = LuaTableView::placeOn(
      child("main.list"),
      {.cellNumFunc = whileAlive([this] { return _mailboxSystem->getMailboxModel().getMailList().size(); }),
       .cellTemplate = Ref<Node>(child("clone_mail")),
       .fillCell = bind(&MailboxMediator::fillMail),
       .gap = 4});
  mapEventListener(EVT_MAILBOX_CHANGED, &MailboxMediator::refresh);
  _mailboxSystem->setOpen(true);
  refresh();
  setClickEnv(*this, "mailbox.all_btn", child("main.btn_all"));
  setClickEnv(*this, "mailbox.close_btn", frame->getBtnClose());
  notifyWaiting(*this, "enter_mailbox_view");
}

void MailboxMediator::onRemove() {
  _mailboxSystem->setOpen(false);
  QelPopupViewMediator::onRemove();
}

void MailboxMediator::refresh() {
  const MailboxModel& model = _mailboxSystem->getMailboxModel();
  const auto& mails = model.getMailList();
  // The first mail is open from the start. After that the player chooses.
  if (_openId == 0 && !mails.empty()) return openMail(mails.front()->getId());
  _table->reloadData(true);
  setText("main.txt_count",
          Strings::get("Mail_Count", {{"count", mails.size()}, {"most", model.getMaxMailCapacity()}}));
  child("main.btn_all")->setGray(!_mailboxSystem->canTakeAll());
  child("main.btn_delete")->setGray(!_mailboxSystem->canDeleteRead());
  MailboxItem* mail = model.getMailById(_openId);
  child("main.letter")->setVisible(mail != nullptr);
  showEmptyNote(child("main.paper"), mail ? "" : Strings::get(mails.empty() ? "Mail_Empty" : "Mail_Choose"));
  if (mail) showLetter(*mail);
}

void MailboxMediator::fillMail(Node* row, int index) {
  const MailboxItem& mail = *_mailboxSystem->getMailboxModel().getMailList()[static_cast<size_t>(index)];
  const bool isWaiting = !mail.getIsRead() || mail.hasRewardsLeft();
  row->child<Image>("frame")->setPicture(mail.getId() == _openId ? "bg_rank_row_own.png"
                                         : isWaiting             ? "bg_rank_row_plain.png"
                                                                 : "bg_rank_row_2.png");
  row->child<Image>("icon")->setPicture(mail.getIcon());
  row->setText("txt_title", mail.getTitle());
  row->setText("txt_date", mail.getSendDate());
  row->child("pin")->setVisible(mail.getTopStatus() == MailboxItem::kPinned);
  row->child("red_point")->setVisible(isWaiting);
  ui::onTap(*this, row->child("frame"), [this, id = mail.getId()] {
    qelAudio::play("Se_Click_Common_1");
    openMail(id);
  });
}

void MailboxMediator::openMail(int64_t id) {
  _openId = id;
  const MailboxItem* mail = _mailboxSystem->getMailboxModel().getMailById(id);
  if (mail && !mail->getIsRead()) _mailboxSystem->requestRead(id);
  refresh();
  child<ScrollView>("main.letter.words")->scrollToPercentVertical(0, 0);
}

void MailboxMediator::showLetter(MailboxItem& mail) {
  setText("main.letter.txt_title", mail.getTitle());
  setText("main.letter.txt_sender", mail.getSender());
  setText("main.letter.txt_date", mail.getSendDate());
  showWords(mail);
  mail.sortItemReward();
  Value rewards = Value::list();
  for (const Value& item : mail.getItems())
    if (item["rewardObject"]) rewards.add(item["rewardObject"]);
  child("main.letter.gifts")->setVisible(mail.isItemMailbox());
  child("main.letter.stamp")->setVisible(!mail.isItemMailbox());
  fillRewardRow(*this, child("main.letter.gifts.rewards"), rewards, TextAlign::kLeft);
  child("main.letter.gifts.rewards")->setGray(!mail.hasRewardsLeft());
  child("main.letter.gifts.btn_take")->setVisible(mail.hasRewardsLeft());
  child("main.letter.gifts.txt_taken")->setVisible(!mail.hasRewardsLeft());
}

void MailboxMediator::showWords(const MailboxItem& mail) {
  const std::string address = mail.getAppellation().value_or("Mail_Appellation");
  auto* window = child<ScrollView>("main.letter.words");
  auto* words = window->child<Text>("txt_words");
  words->setString((address.empty() ? "" : Strings::get(address) + "\n") + mail.getWords());
  const float height = std::max(words->getHeight(), window->getHeight());
  window->setInnerContainerSize({window->getWidth(), height});
  words->setPosition(0, height);
}

void MailboxMediator::onClickTakeAll() {
  if (_mailboxSystem->canTakeAll()) return _mailboxSystem->requestTakeAll();
  dispatch(ShowTipEvent(Strings::get("Mail_NothingToTake")));
}

void MailboxMediator::onClickDeleteRead() {
  if (_mailboxSystem->canDeleteRead()) return _mailboxSystem->requestDeleteRead();
  dispatch(ShowTipEvent(Strings::get("Mail_NothingToDelete")));
}
