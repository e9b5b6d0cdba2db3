#include "qel/gameplay/social/mailbox/model/MailboxModel.h"

#include <algorithm>
#include <array>

#include "qel/base/config/ConfigReader.h"

void MailboxModel::synchroniz(const Value& mails) {
  if (!mails) return;
  _mailList.clear();
  for (const Value& mail : mails.items()) append(mail);
  for (const auto& [id, mail] : mails.entries()) append(mail);
  sortMailList();
}

void MailboxModel::append(const Value& mail) {
  _mailList.push_back(make<MailboxItem>());
  _mailList.back()->synchroniz(mail);
}

void MailboxModel::synchronizSingleMail(const Value& mail) {
  for (const Ref<MailboxItem>& item : _mailList)
    if (mail && item->getId() == mail["id"].asInt()) item->synchroniz(mail);
}

void MailboxModel::synchronizMails(const Value& mails) {
  for (const auto& [id, mail] : mails.entries()) {
    if (MailboxItem* item = getMailById(Value(id).asInt(-1)))
      item->synchroniz(mail);
    else
      append(mail);
  }
}

void MailboxModel::sortMailList() {
  std::ranges::sort(_mailList, {}, [](const Ref<MailboxItem>& mail) {
    using Order = std::array<int64_t, 6>;
    if (mail->getTopStatus() == MailboxItem::kPinned)
      return Order{0, -mail->getSendTime(), -mail->getExpireTime(), mail->getId()};
    return Order{1,
                 mail->getIsRead(),
                 static_cast<int64_t>(mail->getStatus()),
                 -mail->getTopStatus(),
                 -mail->getSendTime(),
                 mail->getId()};
  });
}

MailboxItem* MailboxModel::getMailById(int64_t id) const {
  const auto found = std::ranges::find(_mailList, id, [](const Ref<MailboxItem>& mail) { return mail->getId(); });
  return found == _mailList.end() ? nullptr : found->get();
}

int MailboxModel::getMaxMailCapacity() const { return ConfigReader::getConfigValue("Mail_MaxNumber").asInt32(); }
