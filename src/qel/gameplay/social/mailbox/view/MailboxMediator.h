#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class LuaTableView;
class MailboxItem;
class MailboxSystem;

// The mail screen: the list at the left, the opened mail on letter paper at the right.
class MailboxMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onRemove() override;

 private:
  void refresh();
  void fillMail(Node* row, int index);
  void openMail(int64_t id);
  void showLetter(MailboxItem& mail);
  void showWords(const MailboxItem& mail);
  void onClickTakeAll();
  void onClickDeleteRead();

  Inject<MailboxSystem> _mailboxSystem{this};
  LuaTableView* _table = nullptr;
  int64_t _openId = 0;
};
