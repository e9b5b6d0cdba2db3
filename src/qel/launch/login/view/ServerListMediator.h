#pragma once

#include <vector>

#include "qel/base/view/QelAreaViewMediator.h"

class LoginSystem;
class LuaTableView;
class ServerInfo;

// The list of all servers in groups of ten. Before them come the servers on which the account has played, and the
// recommended ones. A tap on a server chooses it, calls {`exitCallback`} and closes the screen.
class NewServerListMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  struct Page {
    std::string title;
    std::vector<Ref<ServerInfo>> servers;
  };
  void collectPages();
  void showPage(int index);
  void fillCell(Node* cell, int index);
  void choose(const Ref<ServerInfo>& server);

  Inject<LoginSystem> _loginSystem{this};
  std::vector<Page> _pages;
  int _page = 0;
  LuaTableView* _tabs = nullptr;
  LuaTableView* _list = nullptr;
  Value::Function _exitCallback;
};
