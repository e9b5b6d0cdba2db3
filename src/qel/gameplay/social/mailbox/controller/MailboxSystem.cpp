#include "qel/gameplay/social/mailbox/controller/MailboxSystem.h"

#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/social/mailbox/MailboxEvents.h"
#include "qel/gameplay/social/mailbox/service/MailboxService.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"

void MailboxSystem::userInject() {
  UrlEntryManage::setTryEnter("mailboxView",
                              whileAlive([this](URLContext&, const Value& data, const auto&) { tryEnter(data); }));
}

bool MailboxSystem::tryEnter(const Value& data, const Callback<void(Value)>&) {
  const auto unlock = _systemKeeper->isUnlock("MailBox_System");
  if (unlock)
    requestList(true, [this, data] { dispatch(PopupEvent("mailboxView", data)); });
  else
    dispatch(ShowTipEvent(unlock.tip));
  return unlock.isUnlocked;
}

void MailboxSystem::setOpen(bool isOpen) {
  _isOpen = isOpen;
  if (!isOpen) _isListFresh = false;
  if (isOpen && !_isListFresh) requestList(true);
}

void MailboxSystem::listenPush() {
  _service->listenNewMail(whileAlive([this](int, const Value&) { onNewMail(); }));
}

// Called for each new mail. Many may come at once, and one request for their number is enough for all.
void MailboxSystem::onNewMail() {
  if (_isAsking) return;
  if (_isOpen)
    requestList(false);
  else
    requestUnreadMailCount();
}

void MailboxSystem::describeEntry(std::string_view, EntryState& state) {
  if (const int letters = _model.getUnreadCnt() - _gifts; letters > 0) state.mark = std::to_string(letters);
}

void MailboxSystem::requestUnreadMailCount() {
  _isAsking = true;
  _service->requestUnreadCount(whileAlive([this](const Response& response) {
    _isAsking = false;
    if (!response.isSuccess()) return;
    _model.setUnreadCnt(response.data["count"].asInt32());
    _gifts = response.data["gifts"].asInt32(_model.getUnreadCnt());
    dispatch(Event(EVT_REDPOINT_REFRESH));
  }));
}

void MailboxSystem::requestList(bool blockUI, Callback<void()> callback) {
  _service->requestList(blockUI, onSuccess([=, this](const Value& data) {
                          _model.synchroniz(data["mails"]);
                          _isListFresh = true;
                          onChanged();
                          callback();
                        }));
}

void MailboxSystem::requestRead(int64_t id) {
  _service->requestRead(Value::map({{"id", id}}), onSuccess([this](const Value& data) {
                          _model.synchronizMails(data["mails"]);
                          onChanged();
                        }));
}

void MailboxSystem::requestTake(int64_t id) {
  _service->requestTake(Value::map({{"id", id}}), onSuccess([this](const Value& data) {
                          _model.synchronizMails(data["mails"]);
                          onChanged(data["rewards"]);
                        }));
}

void MailboxSystem::requestTakeAll() {
  _service->requestTake({}, onSuccess([this](const Value& data) {
                          _model.synchroniz(data["mails"]);
                          onChanged(data["rewards"]);
                        }));
}

bool MailboxSystem::canDeleteRead() const {
  return std::ranges::any_of(_model.getMailList(),
                             [](const Ref<MailboxItem>& mail) { return mail->getIsRead() && !mail->hasRewardsLeft(); });
}

void MailboxSystem::requestDeleteRead() {
  _service->requestDeleteRead(onSuccess([this](const Value& data) {
    _model.synchroniz(data["mails"]);
    onChanged();
  }));
}

void MailboxSystem::onChanged(const Value& rewards) {
  int waiting = 0, quick = 0;
  _gifts = 0;
  for (const Ref<MailboxItem>& mail : _model.getMailList()) {
    waiting += !mail->getIsRead() || mail->hasRewardsLeft();
    _gifts += mail->hasRewardsLeft();
    quick += mail->getQuickGet() && mail->hasRewardsLeft();
  }
  _model.setUnreadCnt(waiting);
  _model.setOneKeyMailUnreadCnt(quick);
  dispatch(Event(EVT_MAILBOX_CHANGED));
  dispatch(Event(EVT_REDPOINT_REFRESH));
  if (!rewards.empty()) _developSystem->showRewards(rewards);
}
