#include "qel/launch/login/view/ServerListMediator.h"

#include "engine/widgets/Widgets.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/launch/login/controller/LoginSystem.h"
#include "qel/launch/login/model/Login.h"
#include "qel/utils/qelAudio.h"

namespace {

const char* markText(ServerMarkType mark) {
  switch (mark) {
    case ServerMarkType::kNew: return "ServerList_New";
    case ServerMarkType::kRecommend: return "ServerList_Recommended";
    case ServerMarkType::kHot: return "ServerList_Hot";
    default: return nullptr;
  }
}

}  // namespace

void NewServerListMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  _exitCallback = data["exitCallback"].asFunction();
  bindWidget<TopInfoWidget>("topinfo_node",
                            {.title = Strings::get("ServerList_Title"), .onBack = [this] { dismiss(); }});
  collectPages();
  _tabs = LuaTableView::placeOn(child("tabs"), {.cellNumFunc = [this] { return _pages.size(); },
                                                .cellTemplate = child("clone_tab"),
                                                .fillCell =
                                                    [this](Node* tab, int index) {
                                                      tab->setText("txt_name", _pages[index].title);
                                                      tab->child("img_chosen")->setVisible(index == _page);
                                                      GameStyle::setBtnClickEffect(
                                                          tab, whileAlive([=, this](Node*, TouchEventType) {
                                                            qelAudio::play("Se_Click_Common_1");
                                                            showPage(index);
                                                          }));
                                                    },
                                                .gap = 8});
  _list = LuaTableView::placeOn(child("list"),
                                {.cellNumFunc = [this] { return _pages.empty() ? 0 : _pages[_page].servers.size(); },
                                 .cellTemplate = child("clone_server"),
                                 .fillCell = [this](Node* cell, int index) { fillCell(cell, index); },
                                 .gap = 8});
  showPage(0);
}

void NewServerListMediator::collectPages() {
  const auto login = getInjector()->getInstance<Login>();
  if (!login->getRecentlyList().empty())
    _pages.push_back({Strings::get("ServerList_Recent"), login->getRecentlyList()});
  if (!login->getRecommendList().empty())
    _pages.push_back({Strings::get("ServerList_Recommended"), login->getRecommendList()});
  for (const ServerGroup& group : login->getServerGroup())
    _pages.push_back({Strings::get("ServerList_Group",
                                   {{"from", group.list.front()->getSecIdx()}, {"to", group.list.back()->getSecIdx()}}),
                      group.list});
}

void NewServerListMediator::showPage(int index) {
  _page = index;
  _tabs->reloadData(true);
  _list->reloadData();
}

void NewServerListMediator::fillCell(Node* cell, int index) {
  const Ref<ServerInfo>& server = _pages[_page].servers[index];
  const bool isChosen = server == _loginSystem->getCurServer();
  static_cast<Panel*>(cell)->setPicture(isChosen ? "bg_cell_yellow.png" : "bg_cell.png");
  cell->child<Image>("img_state")->setPicture(getServerStateImgName(server->getState()));
  cell->setText("txt_name",
                Strings::get("ServerList_Name", {{"index", server->getSecIdx()}, {"name", server->getName()}}));
  const char* mark = markText(server->getMarkType());
  cell->child("mark")->setVisible(mark != nullptr);
  if (mark) cell->setText("mark.txt_mark", Strings::get(mark));
  Node* role = cell->child("role");
  role->removeAllChildren();
  if (server->hasRole()) {
    Ref<IconWidget> head =
        IconFactory::createPlayerIcon(Value::map({{"id", server->getHeadId()}, {"level", server->getLevel()}}));
    head->setScale(0.6f);
    role->addChild(head);
  }
  GameStyle::setBtnClickEffect(cell, whileAlive([=, this](Node*, TouchEventType) { choose(server); }));
}

void NewServerListMediator::choose(const Ref<ServerInfo>& server) {
  qelAudio::play("Se_Click_Common_1");
  _loginSystem->setCurServer(server);
  _exitCallback({});
  dismiss();
}
